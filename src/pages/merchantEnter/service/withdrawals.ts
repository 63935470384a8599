// How a service provider withdraws.
import { isOneOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_showModal, afterMessage } from '@/common/page/messages'
import { alipayBand } from '@/components/withdraw/alipay'
import { wechatLimits, wechatWithdrawal } from '@/components/withdraw/bindings'
import { withinLimits, type Entry, type Withdrawal } from '@/components/withdraw/withdrawal'
import { redirectTo } from '@/host'
import { ProviderChannel, type ProviderHomeInfo } from '@/services/provider'
import { loadProviderHome, toProviderHome } from './provider'

const FEE_RATE = 0.07

/**
 * One list of checks serves both the active state and the complaints on sending, so the two cannot
 * drift apart.
 */
const limits = (entry: Entry) => withinLimits(entry, 2, 20000)
/**
 * The channel is fixed first; what comes back takes the amount as text and serves as the send of a
 * withdrawal.
 */
const payTo = (OutChannel: 0 | 2) => (Money: string) => $post('Servicer/Pay', { Active: 'servicer', Money, OutChannel })
const done = afterMessage(() => redirectTo('/pages/merchantEnter/service/withdrawal-record'))

/**
 * The spread comes first, so the entries below replace those of the same name in wechatWithdrawal.
 */
export const providerToWechat: Withdrawal<ProviderHomeInfo> = {
  ...wechatWithdrawal,
  route: '/pages/merchantEnter/service/withdrawal-wechat',
  load: loadProviderHome,
  // With HasOpenid at 1 the modal shows, and the provider goes home once its promise resolves.
  // Otherwise this is just false.
  loaded: info =>
    isOneOf(info.HasOpenid, 1) && $_showModal({ content: '首次提现需在微信公众号进行！' }).then(toProviderHome),
  purse: info => ({ balance: info?.CashAmount, fee: { rate: FEE_RATE, word: '税费' } }),
  checks: entry => wechatLimits(entry, '元'),
  send: payTo(ProviderChannel.wechat),
  done,
}

export const providerToAlipay: Withdrawal<ProviderHomeInfo> = {
  channel: 'alipay',
  route: '/pages/merchantEnter/service/alipay',
  button: '提现至支付宝',
  load: loadProviderHome,
  purse: info => ({
    balance: info?.CashAmount,
    fee: { rate: FEE_RATE, word: '税费', firstWord: '服务费' },
    account: alipayBand('/pages/merchantEnter/service/alipay-add', info?.Account, info?.AccountName),
  }),
  // A missing account does not count here; it comes up in checks, after the limits on the amount.
  active: entry => limits(entry).every(([holds]) => holds),
  checks: (entry, info) => [...limits(entry), [info?.Account, '请先绑定支付宝账号']],
  send: payTo(ProviderChannel.alipay),
  done,
}
