/*
 * Keeps a traveller's earnings and withdrawals and answers the endpoints that show or move that
 * money. Rewards are derived from the orders at each reading and joined with stored past rewards
 * and rebates; `moneyOf` subtracts the withdrawals, so no balance is stored that could drift from
 * its rows. A withdrawal enters as under review through CashUser and is decided by a desk job,
 * which changes its status in place. The seed gives the regular traveller a history, and the
 * handlers find their user with `traveller(call)` before they read or write.
 */
import {
  Period,
  ProfitKind,
  Settlement,
  WithdrawalStatus,
  WithdrawPayType,
  type ProfitRecord,
} from '../../src/services/wallet'
import { friends, partnerOrders, referredStays } from '../data/earnings'
import { addDeskJobs } from '../desk'
import { done, pageCount, pageOf, picture, refuse, totalAmount, yuan, type Fields, type Handlers } from '../endpoint'
import { incomeOf, orderNumber, orders, type Order } from '../orders'
import { FEE_RATE, mustBeAlipay, PAYOUT_REFUSAL } from '../payouts'
import { addDays, earlierOn, newestFirst, timeText } from '../time'
import { addUser, traveller, travellers, users, type User } from '../users'
import { seed, table, type World } from '../world'
import { rewardOf } from './hotel/rooms'
import { productById, quote, stayFrom } from './hotel/stay'

/** A line of a traveller's books. */
interface Entry {
  id: number
  owner: number
  created: Date
  number: string
  title: string
  /**
   * In yuan, and positive for a withdrawal too: `moneyOf` does the subtracting.
   */
  amount: number
}

interface Earning extends Entry {
  settled: boolean
}

export interface Rebate extends Earning {
  platform: string
  price: number
  level: 0 | 1 | 2
  picture: string
}

interface Withdrawal extends Entry {
  status: (typeof WithdrawalStatus)[keyof typeof WithdrawalStatus]
  reason?: string
}

export const pastRewards = table<Earning[]>(() => [])
const rebates = table<Rebate[]>(() => [])
const withdrawals = table<Withdrawal[]>(() => [])
/**
 * By user id. No entry means that no account is bound, and CashUser then refuses the Alipay
 * channel.
 */
const alipayAccounts = table(() => new Map<number, { AlipayUserName: string; AlipayAccount: string }>())
/** Deleting a record takes it off its list; the money stays. */
const deleted = table(() => new Set<number>())

function entry(world: World, owner: number, created = world.now()) {
  // Orders take their ids from `nextId` as well. `deleted` is one set for rewards and withdrawals
  // alike, so an id used twice would hide both rows.
  return { id: world.nextId(), owner, created, number: orderNumber(world, created) }
}

/**
 * `filter` makes a new array, so sorting it leaves the table in its own order.
 */
const own = <Row extends Entry>(rows: Row[], userId: number) =>
  rows.filter(row => row.owner === userId).sort(newestFirst)

const settled = (earning: Earning) => earning.settled
const unsettled = (earning: Earning) => !earning.settled

export const referredBy = (world: World, userId: number) => users(world).filter(user => user.referrer === userId)

/** Who shared what was bought goes before who brought the buyer in. Nobody earns on an order of their own. */
const earnerOf = (world: World, { owner, sharer }: Order) =>
  sharer && sharer !== owner ? sharer : (users(world).find(user => user.id === owner)?.referrer ?? 0)

/** Read from the orders of every kind, so a reward follows its order. */
function rewardsOf(world: World, userId: number) {
  // Orders without a reward are left out first; `incomeOf` then drops the unpaid and the fully
  // refunded. It returns copies whose reward is scaled by the share kept: 9 yuan with half kept
  // becomes 4.5. Here `settled` is a list of orders and hides the predicate of that name.
  const { waiting, settled } = incomeOf(
    world,
    orders(world).filter(order => order.reward),
  )
  // The owner becomes whoever earns, not the buyer, and the amount becomes the reward, not the
  // price. `includes` compares by identity, which works because both lists hold the same copies.
  const earned = [...waiting, ...settled].map((order): Earning => ({
    id: order.id,
    owner: earnerOf(world, order),
    created: order.created,
    number: order.number,
    title: order.kind.title(order),
    amount: order.reward!,
    settled: settled.includes(order),
  }))
  return own([...pastRewards(world), ...earned], userId)
}

const earningsOf = (world: World, userId: number) => [...rewardsOf(world, userId), ...own(rebates(world), userId)]

const paidOut = (world: World, userId: number) =>
  own(withdrawals(world), userId).filter(({ status }) => status === WithdrawalStatus.paid)

/** A withdrawal leaves the balance when it is asked for, and comes back when it is refused. */
export function moneyOf(world: World, userId: number) {
  const earnings = earningsOf(world, userId)
  const taken = own(withdrawals(world), userId).filter(({ status }) => status !== WithdrawalStatus.refused)
  // `CashAmount` counts withdrawals under review as gone, while `SettledAmount` holds only those
  // paid, before the fee. With 300 settled, 100 paid out and 50 under review, they are 150 and
  // 100.
  return {
    CashAmount: yuan(totalAmount(earnings.filter(settled)) - totalAmount(taken)),
    SettledAmount: totalAmount(paidOut(world, userId)),
    UnsettledAmount: totalAmount(earnings.filter(unsettled)),
  }
}

function profitsOf(world: World, userId: number, kind: number): ProfitRecord[] {
  // Settled here means money already paid out, so that kind lists withdrawals; the others list
  // rewards, without the rebates. A kind that is neither settled nor withdrawable gets the
  // unsettled rewards.
  const rows: Entry[] =
    kind === ProfitKind.settled
      ? paidOut(world, userId)
      : rewardsOf(world, userId).filter(kind === ProfitKind.withdrawable ? settled : unsettled)
  return rows
    .filter(row => !deleted(world).has(row.id))
    .map(({ id, created, number, title, amount }) => ({
      pk_id: id,
      date_creation: timeText(created),
      remark: kind === ProfitKind.settled ? '收益提现' : '推荐奖励',
      order_no: number,
      ProductName: title,
      amount,
    }))
}

/** Weeks begin on Monday. */
export function inPeriod(world: World, period: number) {
  const now = world.now()
  // `(getDay() + 6) % 7` counts the days since Monday, 0 for Monday and 6 for Sunday. On Wednesday
  // 10 March 2027 it is 2, so `week(0)` is 8 March and `week(-1)` is 15 March. Days below 1 roll
  // back into the month before.
  const week = (ago: number) =>
    new Date(now.getFullYear(), now.getMonth(), now.getDate() - ((now.getDay() + 6) % 7) - 7 * ago)
  const month = (ago: number) => new Date(now.getFullYear(), now.getMonth() - ago)
  const spans: Record<number, [Date, Date]> = {
    [Period.thisWeek]: [week(0), week(-1)],
    [Period.lastWeek]: [week(1), week(0)],
    [Period.thisMonth]: [month(0), month(-1)],
    [Period.lastMonth]: [month(1), month(0)],
  }
  const span = spans[period]
  // The start belongs to the span and the end does not, so a row at midnight on Monday falls in
  // one week only. A period without a span lets every row through.
  return ({ created }: { created: Date }) => !span || (span[0] <= created && created < span[1])
}

const rebatesIn = (world: World, userId: number, period: number) =>
  own(rebates(world), userId).filter(inPeriod(world, period))

/** One page of the rebates in a state of `Settlement`. */
export function rebatePage(all: Rebate[], { queryType, PageNumber, PageSize }: Fields<'Meituan/MemberOrders'>) {
  // The query arrives as text, hence the `+`. A value that is neither all nor settled selects the
  // unsettled rows.
  const rows = all.filter(row => +queryType === Settlement.all || row.settled === (+queryType === Settlement.settled))
  // The page count and the total cover all matching rows; only `Data` is cut to the page.
  return {
    Pages: pageCount(rows, PageSize),
    AllRebate: totalAmount(rows),
    Data: pageOf(rows, PageNumber, PageSize).map(row => ({
      OrderNo: row.number,
      Time: timeText(row.created, 'T'),
      TypeName: row.platform,
      GoodsImg: row.picture,
      State: Number(row.settled),
      Name: row.title,
      Price: row.price,
      Rebate: row.amount,
      STime: timeText(addDays(row.created, row.settled ? REBATE_DAYS : 0), 'T'),
      IsShare: row.level > 0,
      ShareLevel: row.level,
    })),
  }
}

const hasWechatWallet = (user: User) => !!user.unionId || user.id === travellers.regular.id

export const REBATE_DAYS = 7

seed(world => {
  const owner = travellers.regular.id
  for (const friend of friends) addUser(world, { referrer: owner, ...friend })
  const ago = (days: number, index: number, today = world.now()) =>
    earlierOn(addDays(today, -days), (index + 1) * 1_037_000)
  // Only `created` is worked out anew for a later day, with the same `days` and `index`. The id,
  // number and amount stay, so the balance does not shift under withdrawals already made.
  const earned = <Row extends object>(days: number, index: number, row: Row) =>
    world.keepFresh({ ...entry(world, owner, ago(days, index)), ...row }, today => ({
      created: ago(days, index, today),
    }))

  referredStays.forEach(([days, productId, nights, settled], index) => {
    const product = productById(productId)
    const title = `${product.hotel.name} ${product.room.name} 1间`
    const amount = rewardOf(quote(product, stayFrom(ago(days, index), nights)).price, product.hotel)
    pastRewards(world).push(earned(days, index, { title, amount, settled }))
  })

  partnerOrders.forEach(([days, platform, title, price, amount, level, image], index) => {
    const bought = { platform, title, price, amount, level, picture: image ? picture(image) : '' }
    // Set once, and still right later because the row's date moves along with today: `days`
    // remains its age.
    rebates(world).push(earned(days, index, { ...bought, settled: days >= REBATE_DAYS }))
  })

  const asked = (days: number, amount: number) => ({ ...entry(world, owner, ago(days, 5)), amount })
  // These take 180 from the balance, 100 and 80, as the refused one does not count. CashRecord
  // shows 93 received for the 100, after the fee of 7.
  withdrawals(world).push(
    { ...asked(36, 100), title: '提现到微信', status: WithdrawalStatus.paid },
    { ...asked(15, 80), title: '提现到微信', status: WithdrawalStatus.refused, reason: PAYOUT_REFUSAL },
    { ...asked(14, 80), title: '提现到微信', status: WithdrawalStatus.paid },
  )
})

addDeskJobs(world =>
  withdrawals(world)
    .filter(({ status }) => status === WithdrawalStatus.underReview)
    .map(withdrawal => ({
      group: '提现审核',
      number: withdrawal.number,
      title: `${users(world).find(user => user.id === withdrawal.owner)?.nickname} ${withdrawal.title}`,
      amount: withdrawal.amount,
      steps: {
        // The amount left the balance when it was asked for, so the status is all that changes.
        // The row then drops out of the jobs, which list only what is under review.
        同意提现: () => void (withdrawal.status = WithdrawalStatus.paid),
        拒绝提现: () => void Object.assign(withdrawal, { status: WithdrawalStatus.refused, reason: PAYOUT_REFUSAL }),
      },
    })),
)

export const wallet: Handlers = {
  'ManageUser/GetMemberMoneyInfo': (_, call) => {
    const user = traveller(call)
    return {
      IsUserWithDraw: hasWechatWallet(user),
      CashAmount: moneyOf(call.world, user.id).CashAmount,
      WidthdrawRate: FEE_RATE,
      ...alipayAccounts(call.world).get(user.id),
    }
  },

  'ManageUser/BindAlipay': (fields, call) => {
    const { id } = traveller(call)
    const AlipayUserName = fields.AlipayUserName.trim() || refuse('请填写支付宝姓名')
    // Trimmed before the check, whose pattern admits no spaces.
    const AlipayAccount = fields.AlipayAccount.trim()
    mustBeAlipay(AlipayAccount)
    alipayAccounts(call.world).set(id, { AlipayUserName, AlipayAccount })
    return done('绑定成功')
  },

  'ManageUser/CashUser': (fields, call) => {
    const { world } = call
    const user = traveller(call)
    const toWechat = +fields.WithdrawPayType === WithdrawPayType.wechat
    // Past this line, not WeChat means Alipay.
    if (!toWechat && +fields.WithdrawPayType !== WithdrawPayType.alipay) refuse('暂不支持该提现方式')
    if (toWechat && !hasWechatWallet(user)) refuse('该账号未绑定微信')
    if (!toWechat && !alipayAccounts(world).has(user.id)) refuse('请先绑定支付宝账号')
    // Turns away an empty text, signs and exponents before the conversion, so `amount` can't be
    // NaN. "5." passes and counts as 5.
    if (!/^\d+(\.\d{0,2})?$/.test(fields.CashAmount)) refuse('提现金额最多保留两位小数')
    const amount = +fields.CashAmount
    if (amount < 2 || amount > 20000) refuse('单笔提现金额须在2元至20000元之间')
    // Requests under review are already subtracted: with 100 available, asking for 60 leaves 40
    // for the next request.
    if (amount > moneyOf(world, user.id).CashAmount) refuse('可提现金额不足')
    const title = toWechat ? '提现到微信' : '提现到支付宝'
    withdrawals(world).push({ ...entry(world, user.id), title, amount, status: WithdrawalStatus.underReview })
    return done('提现申请已提交，请等待审核')
  },

  'ManageUser/CashRecord': ({ Page, PageSize }, call) =>
    pageOf(own(withdrawals(call.world), traveller(call).id), Page, PageSize).map(
      ({ created, amount, status, reason }) => ({
        date_creation: timeText(created),
        amount,
        status,
        cash_pay: status === WithdrawalStatus.paid ? yuan(amount - +(amount * FEE_RATE).toFixed(2)) : 0,
        result: reason ?? '',
      }),
    ),

  // Three a page, however many are asked for: the list must read on by itself until it fills the screen.
  'ManageUser/NewProfitDetail': ({ Page, type }, call) =>
    pageOf(profitsOf(call.world, traveller(call).id, +type), Page, '3'),

  'ManageUser/DeleteProfit': ({ pk_id }, call) => {
    const { id } = traveller(call)
    // Gathers only what this caller can still see, so another user's record and one already
    // deleted are both refused.
    const listed = Object.values(ProfitKind).flatMap(kind => profitsOf(call.world, id, kind))
    if (!listed.some(record => record.pk_id === +pk_id)) refuse('记录不存在')
    // Stored as a number, because `profitsOf` looks up numeric ids and a text would never match.
    deleted(call.world).add(+pk_id)
    return done('删除成功')
  },

  'ManageUser/ProfitTotal': (_, call) => {
    const { id } = traveller(call)
    const earnings = earningsOf(call.world, id)
    // Everything earned, with withdrawals not subtracted. `SettledAmount` is therefore settled
    // earnings here, but money paid out in `moneyOf`.
    return {
      SettledAmount: totalAmount(earnings.filter(settled)),
      UnsettledAmount: totalAmount(earnings.filter(unsettled)),
      CumulativeAmount: totalAmount(earnings),
      ExtensionCount: referredBy(call.world, id).length,
    }
  },

  'Meituan/MemberRebateOrderCount': ({ queryDate }, call) => {
    const rows = rebatesIn(call.world, traveller(call).id, +queryDate)
    const at = (level: number) => rows.filter(row => row.level === level)
    // The two overall amounts split the rows by state, whereas the amounts by level add both
    // states together.
    return {
      AllOrderCount: rows.length,
      AllRebatesAmount: totalAmount(rows.filter(unsettled)),
      AllCreditsAmount: totalAmount(rows.filter(settled)),
      Rebate0Amount: totalAmount(at(0)),
      Level0Count: at(0).length,
      Rebate1Amount: totalAmount(at(1)),
      Level1Count: at(1).length,
      Rebate2Amount: totalAmount(at(2)),
      Level2Count: at(2).length,
    }
  },

  'Meituan/MemberOrders': (fields, call) =>
    rebatePage(rebatesIn(call.world, traveller(call).id, +fields.queryDate), fields),
}
