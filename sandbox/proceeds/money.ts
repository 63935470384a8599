/*
 * Answers the calls about money: balances, income, trades, settlements, withdrawals, and the
 * payments for codes and partner levels. No balance is stored. A shop's is worked out from today's
 * trades less today's payouts, a partner's from all it has earned less all its payouts. A
 * withdrawal is appended to the account's `payouts` and waits there for a desk job to pay or
 * refuse it. A customer's payment starts as an order, and once paid it comes back through
 * `addTrade`, which raises the shop's turnover and the partner's earnings together.
 */
import type { PaymentCodeIncome, SettlementRecord } from '../../src/services/proceeds'
import { addDeskJobs } from '../desk'
import { pageOf, refuse, yuan, type Fields, type Handlers } from '../endpoint'
import { prepare, signedPayment } from '../main/payment'
import { addOrder, type OrderKind } from '../orders'
import { pageLink, posterPicture } from '../qr'
import { addDays, daysFrom, dayText, timeText } from '../time'
import { World } from '../world'
import {
  actingAccount,
  actingPartner,
  actingShop,
  addTrade,
  codePartners,
  codeShops,
  filedShop,
  NO_DATA,
  PARTNER_SHARE,
  withId,
  type CodeAccount,
  type CodePartner,
  type CodeShop,
} from './accounts'

/** What the shop keeps of each payment. */
const SHOP_SHARE = 0.9962
/** Percent. */
const WITHDRAW_RATE = 0.6
/**
 * The ids 1 to 3 are also the values of a partner's `level`, so `LEVELS.slice(level)` gives just
 * the levels still to be had.
 */
const LEVELS = [100, 300, 600].map((price, index) => ({ id: index + 1, price, is_show: 1 }))

/**
 * Removes the dust of floating-point sums, as in 0.1 + 0.2, but keeps six decimals, because a
 * partner's share of one payment can be less than a cent.
 */
const exact = (amount: number) => Number(amount.toFixed(6))
const shopsOf = (world: World, partner: CodePartner) => codeShops(world).filter(shop => shop.partnerId === partner.id)
const sum = (amounts: number[]) => exact(amounts.reduce((total, amount) => total + amount, 0))

/** Of one day, or of all time. */
const turnover = (shop: CodeShop, day?: Date) =>
  sum(
    shop.trades
      .filter(trade => trade.status === 'S' && (!day || dayText(trade.at) === dayText(day)))
      .map(trade => trade.amount),
  )

/** What was withdrawn, on one day or ever, less what came back. */
function withdrawn({ payouts }: CodeAccount, day?: Date) {
  // Without a day every date counts. A missing date never does, so a payout that wasn't refused
  // gives nothing back.
  const isThen = (at?: Date) => !!at && (!day || dayText(at) === dayText(day))
  // A payout counts against the day it was asked for, and its return in favour of the day it was
  // refused. 100 asked for on Monday and refused on Tuesday gives 100 for Monday, -100 for Tuesday
  // and 0 over all time.
  return sum(payouts.map(({ at, returned, amount }) => amount * (Number(isThen(at)) - Number(isThen(returned)))))
}

/** What a day has left the shop, which the next one settles to the bank. */
const leftOf = (shop: CodeShop, day: Date) => exact(turnover(shop, day) * SHOP_SHARE - withdrawn(shop, day))

/**
 * Having a `kind` is what tells a shop from a partner, here and in the functions below, so a
 * partner must never get a field of that name. A shop can withdraw only what today has left;
 * earlier days have gone to the bank.
 */
const balanceOf = (world: World, account: CodeShop | CodePartner) =>
  'kind' in account ? leftOf(account, world.now()) : exact(account.earned - withdrawn(account))

const shopRow = (shop: CodeShop) => ({
  merchant_no: shop.merchant_no,
  merchant_type: shop.kind,
  address: String(shop.identity?.address ?? ''),
})

/**
 * A shop's income is its own turnover less the service's part. A partner's is a share of the
 * turnover of all its shops, with a list of those shops for each period.
 */
function incomeOf(world: World, account: CodeShop | CodePartner): PaymentCodeIncome {
  const days = { today: world.now(), yesterday: addDays(world.now(), -1), all: undefined }
  const income: PaymentCodeIncome = { money: balanceOf(world, account), today: 0, yesterday: 0, all: 0 }
  for (const period of ['today', 'yesterday', 'all'] as const) {
    const day = days[period]
    if ('kind' in account) {
      income[period] = exact(turnover(account, day) * SHOP_SHARE)
      continue
    }
    const rows = shopsOf(world, account).map(shop => ({
      ...shopRow(shop),
      uid: shop.id,
      name: shop.name,
      amount: turnover(shop, day),
    }))
    const amount = sum(rows.map(row => row.amount))
    // Only accepted shops are listed. The lists of a single day also leave out shops that sold
    // nothing, while the list of all time keeps them.
    income[`${period}list`] = rows.filter(row => row.merchant_no && (row.amount || !day))
    income[`${period}amount`] = amount
    // A turnover of 1000 earns the partner 1.3.
    income[period] = exact(amount * PARTNER_SHARE)
  }
  if (!('kind' in account)) return income

  // Seven days with today as the last, hence the start six days back.
  const week = daysFrom(addDays(world.now(), -6), 7)
  const series = [{ name: '收益', data: week.map(day => exact(turnover(account, day) * SHOP_SHARE)) }]
  return {
    ...income,
    audit_status: account.review,
    audit_desc: account.reason,
    chart_data: { categories: week.map(day => dayText(day).slice(5)), series },
  }
}

/**
 * `amounts` is added up over the whole ledger, not just the page shown. Without it `money` is left
 * undefined.
 */
function ledgerPage<Row>(rows: Row[], { page, pagesize }: Fields<'trade/list'>, amounts?: number[]) {
  return { data: { rows: pageOf(rows, page, pagesize), money: amounts && sum(amounts).toFixed(2) } }
}

function payoutPage({ payouts }: CodeAccount, fields: Fields<'withdraw/list'>) {
  const rows = payouts.map(({ channel, at, state, fee, amount }) => ({
    typename: channel,
    date: timeText(at),
    statusname: state,
    service_fee: fee.toFixed(2),
    money: (amount - fee).toFixed(2),
  }))
  // Payouts are appended, so the newest is last and the list must be turned round. `toReversed`
  // makes a copy; reversing in place would reorder the account's own payouts, from whose positions
  // the desk numbers its jobs.
  return ledgerPage(
    rows.toReversed(),
    fields,
    payouts.filter(payout => payout.state === '提现成功').map(payout => payout.amount),
  )
}

function withdraw(world: World, account: CodeShop | CodePartner, money: string, channel: string) {
  const amount = Number(money)
  // Written as a negation so that text which is no number is refused too: NaN > 0 is false.
  if (!(amount > 0)) refuse('提现金额不正确')
  // Payouts still waiting already lower the balance, so the same money can't be asked for twice.
  if (amount > balanceOf(world, account)) refuse('余额不足')
  // The fee is worked out once and kept with the payout: 500 at 0.6 percent gives 3.
  account.payouts.push({ at: world.now(), amount, fee: yuan((amount * WITHDRAW_RATE) / 100), channel, state: '处理中' })
  return NO_DATA
}

/** Both lie in the order table, where the played payments find them. They belong to no traveller. */
const levelOrder: OrderKind<{ partner: CodePartner; level: number }> = {
  name: '服务商等级',
  title: ({ details }) => `${'初中高'[details.level - 1]}级服务商`,
  // Once the partner has reached the level by another order, this one can no longer be paid.
  payable: ({ details }) => details.partner.level < details.level,
  onPaid: ({ details }) => void (details.partner.level = details.level),
}

/**
 * The trade takes over the number and amount of the order, and it exists only once the order is
 * paid.
 */
const codeOrder: OrderKind<{ shop: CodeShop; pay_type: string }> = {
  name: '扫码付款',
  title: ({ details }) => `付款给${details.shop.name}`,
  payable: order => !order.paid,
  onPaid: ({ number, amount, details: { shop, pay_type } }, world) =>
    addTrade(world, shop, { number, at: world.now(), amount, pay_type }),
}

const PAYMENT_PAGE = 'pages/gatherProceeds/payment/index'
/**
 * The printed code and the desk link both use this, so both open the payment page with the same
 * fields.
 */
const paymentQuery = (shop: CodeShop, type: string) => ({ type, merchant: shop.merchant_no, name: shop.name })

export const codeMoney: Handlers = {
  'userinfo/info': ({ id }, call) => {
    const account = actingAccount(call, id)
    const money = balanceOf(call.world, account)
    const common = { name: account.name, money, openid: account.openid, app_openid: account.openid }
    if (!('kind' in account))
      return { data: { ...common, agent_type: account.level, withdraw_rate: WITHDRAW_RATE, ...account.alipay } }
    const card = account.account
    // Undefined until the shop has filed its bank account.
    const withdraw_card = card && {
      bank_name: String(card.bank_name),
      bank_no: String(card.bank_no),
      rate: WITHDRAW_RATE,
    }
    return { data: { ...common, merchant_no: account.merchant_no, withdraw_card } }
  },

  'userinfo/income': ({ id }, call) => ({ data: incomeOf(call.world, actingAccount(call, id)) }),

  'userinfo/subUserList': ({ id }, call) => {
    const shops = shopsOf(call.world, actingPartner(call, id))
    const inState = (state: string) =>
      shops
        .filter(shop => shop.review === state)
        .map(shop => ({ ...shopRow(shop), id: shop.id, aname: shop.name, audit_desc: shop.reason }))
    // These two lists are held in variables because their lengths are sent as well.
    const [F, D] = [inState('F'), inState('D')]
    return { data: { Y: inState('Y'), P: inState('P'), F, D, Fc: F.length, Dc: D.length } }
  },

  'system/createCode': ({ id }, call) => {
    const shop = filedShop(call, id)
    // The link in the code carries the merchant number, and `pay/order` finds the shop by it, so a
    // shop without one can't have a code.
    if (!shop.merchant_no) refuse('商户尚未通过审核')
    return {
      data: {
        url: posterPicture(
          shop.name,
          '微信 · 支付宝 · 云闪付',
          pageLink(call, PAYMENT_PAGE, paymentQuery(shop, 'T_JSAPI')),
        ),
      },
    }
  },

  'system/getAgentType': () => ({ data: LEVELS }),

  'userinfo/upgradeAgentType': ({ id, agent_type, pay_type }, call) => {
    const partner = actingPartner(call, id)
    // Levels up to the one held are cut off first, so asking for one of them is refused like an
    // unknown id.
    const level = withId(LEVELS.slice(partner.level), agent_type) ?? refuse('已开通该等级')
    // The prices of the levels already held are taken off: going from level 1 to level 2 costs 300
    // - 100 = 200.
    const amount = level.price - sum(LEVELS.slice(0, partner.level).map(held => held.price))
    const order = addOrder(call.world, levelOrder, { owner: 0, amount, details: { partner, level: level.id } })
    const prepared = {
      prepayid: prepare(call.world, [order], pay_type === '0' ? '微信支付' : '支付宝'),
      title: levelOrder.title(order),
      amount,
    }
    // The two ways to pay get different shapes: JSON text for `0`, the object itself for the rest.
    return { data: pay_type === '0' ? JSON.stringify(prepared) : prepared }
  },

  'pay/order': ({ type, merchant, amount }, { world, origin }) => {
    // The test of `merchant` matters: shops not yet accepted have an empty number, and an empty
    // one in the call would otherwise match the first of them.
    const shop = codeShops(world).find(one => merchant && one.merchant_no === merchant) ?? refuse('商户不存在')
    // The pattern lets through 12, 12. and 12.50 but no sign, exponent or third decimal; the
    // second test refuses 0 and 0.00.
    if (!/^\d+\.?\d{0,2}$/.test(amount) || !Number(amount)) refuse('金额最多保留两位小数')
    const order = addOrder(world, codeOrder, { owner: 0, amount: Number(amount), details: { shop, pay_type: type } })
    // Only `T_JSAPI` is paid within the page and gets signed payment data. Other types get the
    // address of a page to pay on.
    if (type !== 'T_JSAPI')
      return { data: { url: `${origin}/sandbox/pay?prepayid=${prepare(world, [order], '支付宝')}` } }
    // The played payment shows the title and the amount.
    const shown = { title: codeOrder.title(order), amount }
    return { data: { pay_info: { appId: 'wx_sandbox', ...signedPayment(world, [order]), ...shown } } }
  },

  'trade/list': (fields, call) => {
    const rows = actingShop(call, fields.id).trades.map(({ pay_type, at, status, number, amount }) => ({
      pay_type,
      status,
      date: timeText(at),
      trade_no: number,
      amount: amount.toFixed(2),
    }))
    return ledgerPage(rows, fields)
  },

  'bind/settleList': (fields, call) => {
    const shop = actingShop(call, fields.id)
    // The thirty days end with yesterday. Today isn't settled yet, as its money can still be
    // withdrawn.
    const rows = daysFrom(addDays(call.world.now(), -30), 30)
      .filter(day => yuan(leftOf(shop, day)))
      .map((day): SettlementRecord => {
        // What is left is split into a fee of 0.05 percent and the rest: 1000 gives 0.50 and
        // 999.50.
        const amount = leftOf(shop, day)
        // A day is settled on the next one, so yesterday's row carries today's date and is the one
        // still marked `I`.
        const date = dayText(addDays(day, 1))
        return {
          settle_cycle: 'D1',
          date,
          trans_stat: date === dayText(call.world.now()) ? 'I' : 'S',
          card_name: String(shop.account?.bank_user),
          card_no: String(shop.account?.bank_no),
          fee_amt: (amount * 0.0005).toFixed(2),
          trans_amt: (amount * 0.9995).toFixed(2),
        }
      })
    // Days come oldest first and are shown newest first. The total counts only rows already
    // settled.
    return ledgerPage(
      rows.toReversed(),
      fields,
      rows.filter(row => row.trans_stat === 'S').map(row => Number(row.trans_amt)),
    )
  },

  'userinfo/setZfbAccount': ({ id, zfbname, zfbaccount }, call) => {
    actingPartner(call, id).alipay = { zfbname, zfbaccount }
    return NO_DATA
  },

  'withdraw/agentApply': ({ id, withdraw_type, money }, call) => {
    const partner = actingPartner(call, id)
    if (withdraw_type === '1' && !partner.alipay) refuse('请先绑定支付宝账号')
    return withdraw(call.world, partner, money, withdraw_type === '1' ? '支付宝' : '微信')
  },

  'withdraw/apply': ({ id, money }, call) => {
    const shop = actingShop(call, id)
    // The money goes to the filed bank account, so without one there is nowhere to pay it.
    return shop.account ? withdraw(call.world, shop, money, '银行卡') : refuse('请先设置结算账户')
  },

  'withdraw/list': (fields, call) => payoutPage(actingShop(call, fields.id), fields),
  'withdraw/agentList': (fields, call) => payoutPage(actingPartner(call, fields.id), fields),
}

addDeskJobs(world =>
  [...codePartners(world), ...codeShops(world)].flatMap(account =>
    account.payouts.flatMap((payout, index) => {
      // The steps hold the payout itself, so running one changes the account directly. Setting
      // `returned` on a refusal is what gives the money back, because `withdrawn` looks at that
      // date and not at the state.
      const steps = {
        打款: () => void (payout.state = '提现成功'),
        驳回: () => void Object.assign(payout, { state: '提现失败', returned: world.now() }),
      }
      return payout.state === '处理中'
        ? {
            group: '收款码：提现',
            number: `TX${account.phone}-${index + 1}`,
            title: account.name,
            amount: payout.amount,
            steps,
          }
        : []
    }),
  ),
)

// These jobs have no steps, only a link that plays a customer scanning the shop's code. Each
// accepted shop gets one for each of the two ways to pay.
addDeskJobs(world =>
  codeShops(world)
    .filter(shop => shop.merchant_no)
    .flatMap(shop =>
      Object.entries({ T_JSAPI: '微信', A_NATIVE: '支付宝' }).map(([type, payer]) => ({
        group: '收款码：顾客扫码',
        number: `${shop.merchant_no}-${type}`,
        title: `用${payer}付款给${shop.name}`,
        steps: {},
        link: `/#/${PAYMENT_PAGE}?${new URLSearchParams(paymentQuery(shop, type))}`,
      })),
    ),
)
