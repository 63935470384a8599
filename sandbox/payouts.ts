// What the back offices take out. Each area answers in its own shape.
import { addDeskJobs } from './desk'
import { done, refuse, totalAmount, yuan } from './endpoint'
import type { OfficeAccount, Role } from './offices'
import { addDays, newestFirst } from './time'
import { table, World } from './world'

export type PayoutChannel = 'wechat' | 'alipay' | 'card' | 'corporate'

/** An office account is one. */
type Earner = Pick<OfficeAccount, 'role' | 'owns'> & {
  /** Names money that is kept apart from the rest, such as a hotel's deposits. */
  pot?: string
}

/** All blank until it is bound. */
const unbound = { name: '', number: '', bank: '', bankCode: '', branch: '' }
type PayoutAccount = typeof unbound

export interface Payout {
  id: number
  earner: string
  channel: PayoutChannel
  amount: number
  created: Date
  state: 'underReview' | 'paid' | 'refused'
  /** After the fee; 0 until it is paid. */
  received: number
  decided?: Date
  remark: string
}

export const FEE_RATE = 0.07
/** The reason that the desk gives. */
export const PAYOUT_REFUSAL = '收款账户实名信息不符'
const channelNames = { wechat: '微信', alipay: '支付宝', card: '银行卡', corporate: '对公账户' }
const roleNames: Partial<Record<Role, string>> = {
  hotel: '酒店',
  recreation: '娱乐商家',
  provider: '服务商',
  supplier: '供应商',
  agent: '区域代理',
}

const keyOf = ({ role, owns }: Earner) => `${roleNames[role]} ${owns}`

const payouts = table<Payout[]>(() => [])
const accounts = table(() => new Map<string, PayoutAccount>())

export const payoutAccount = (world: World, earner: Earner, channel: PayoutChannel) =>
  accounts(world).get(`${keyOf(earner)} ${channel}`) ?? unbound

export function mustBeAlipay(account: string) {
  if (!/^(1[3-9]\d{9}|[^\s@]+@[^\s@]+\.\w+)$/.test(account)) refuse('支付宝账号应为手机号或邮箱')
}

/** Replaces the account of that channel. */
export function bindPayoutAccount(
  world: World,
  earner: Earner,
  channel: PayoutChannel,
  account: Pick<PayoutAccount, 'name' | 'number'> & Partial<PayoutAccount>,
) {
  if (!account.name.trim()) refuse('请填写账户姓名')
  if (channel === 'alipay') mustBeAlipay(account.number)
  if (!account.number.trim()) refuse('请填写收款账号')
  accounts(world).set(`${keyOf(earner)} ${channel}`, { ...unbound, ...account })
  return done('绑定成功')
}

/** Newest first. */
export const payoutsOf = (world: World, earner: Earner) =>
  payouts(world)
    .filter(one => one.earner === keyOf(earner) + (earner.pot ?? ''))
    .sort(newestFirst)

/** What is left of `earned`. A payout leaves the balance when it is asked for, and comes back when it is refused. */
export const payoutBalance = (world: World, earner: Earner, earned: number) =>
  yuan(earned - totalAmount(payoutsOf(world, earner).filter(one => one.state !== 'refused')))

function decide(payout: Payout, state: 'paid' | 'refused', decided: Date) {
  const outcome = state === 'paid' ? { received: yuan(payout.amount * (1 - FEE_RATE)) } : { remark: PAYOUT_REFUSAL }
  Object.assign(payout, { state, decided }, outcome)
}

function addPayout(world: World, earner: Earner, channel: PayoutChannel, amount: number, created = world.now()) {
  const payout: Payout = {
    id: world.nextId(),
    earner: keyOf(earner) + (earner.pot ?? ''),
    channel,
    amount,
    created,
    state: 'underReview',
    received: 0,
    remark: '',
  }
  payouts(world).push(payout)
  return payout
}

/** `money` is the text that was sent; `earned` is all settled income, before any payout. */
export function askPayout(world: World, earner: Earner, channel: PayoutChannel, money: string, earned: number) {
  if (!/^\d+(\.\d{0,2})?$/.test(money)) refuse('提现金额最多保留两位小数')
  if (+money < 2) refuse('提现金额不能低于2元')
  if (+money > 20000 && (channel === 'wechat' || channel === 'alipay')) refuse('单笔提现金额不能高于20000元')
  if (+money > payoutBalance(world, earner, earned)) refuse('可提现金额不足')
  if (channel !== 'wechat' && !payoutAccount(world, earner, channel).number) refuse(`请先绑定${channelNames[channel]}`)
  addPayout(world, earner, channel, +money)
  return done('提现申请已提交，请等待审核')
}

/** Samples for a `seed`: one a week, the second of them refused. */
export function addPastPayouts(world: World, earner: Earner, amounts: number[]) {
  amounts.forEach((amount, index) => {
    const created = new Date(+addDays(world.now(), -7 * (index + 1)) - (index + 1) * 1_037_000)
    decide(addPayout(world, earner, 'wechat', amount, created), index === 1 ? 'refused' : 'paid', addDays(created, 1))
  })
}

addDeskJobs(world =>
  payouts(world)
    .filter(({ state }) => state === 'underReview')
    .map(payout => ({
      group: '提现审核',
      number: `TX${payout.id}`,
      title: `${payout.earner} 提现到${channelNames[payout.channel]}`,
      amount: payout.amount,
      steps: {
        同意提现: () => decide(payout, 'paid', world.now()),
        拒绝提现: () => decide(payout, 'refused', world.now()),
      },
    })),
)
