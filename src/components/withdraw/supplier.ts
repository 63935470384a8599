// The supplier's forms that the region agent's routes place too, and what all the supplier's forms share.
import { isOneOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_showModal, afterMessage } from '@/common/page/messages'
import { supplierRole } from '@/common/session/backOffice'
import { redirectTo } from '@/host'
import { SupplierOutChannel, type SupplierPayInfo } from '@/services/supplier/wallet'
import { refusedAndOut, wechatLimits, wechatWithdrawal } from './bindings'
import { isWithdrawable, type Withdrawal, type WithdrawalChannel } from './withdrawal'

/**
 * The part that the supplier's forms share. They spread it first, so that a form can replace a
 * member such as `done` with its own.
 */
export const supplierPayout = (channel: WithdrawalChannel) => ({
  channel,
  // Reading the account and withdrawing use one endpoint, which tells them apart by `Active`.
  load: () => $post('Supplier/Pay', { Active: 'get' }),
  send: (Money: string) =>
    $post('Supplier/Pay', { Active: 'supplier', Money, OutChannel: SupplierOutChannel[channel] }),
  done: afterMessage(() => redirectTo('/pages/merchantEnter/supplier/mall-withdrawal')),
})

export const toWechatWallet: Withdrawal<SupplierPayInfo> = {
  ...supplierPayout('wechat'),
  ...wechatWithdrawal,
  route: '/pages/merchantEnter/supplier-withdrawals/withdrawal-wechat',
  loaded: ({ HasOpenid }) =>
    isOneOf(HasOpenid, 1) &&
    $_showModal({ content: '首次提现需在微信公众号进行！' }, () => redirectTo(supplierRole.home)),
  // `info` may be missing, hence the optional chaining: the balance is then undefined and the
  // heading asks to have a payee bound.
  purse: info => ({
    balance: info?.supplierTotal,
    texts: {
      heading: `提现金额（${info?.BankAccount ? `收款人：${info.BankAccount}` : '暂无收款人名称，请联系客服绑定'}）`,
    },
  }),
  // Both limits are inclusive: 2 and 20000 pass, 1.99 fails the first check and 20000.01 the
  // second.
  checks: entry => wechatLimits(entry),
}

/**
 * Its own `done` replaces the one from `supplierPayout`, so it ends at the withdrawal record.
 */
export const olderToAlipay: Withdrawal<SupplierPayInfo> = {
  ...supplierPayout('alipay'),
  route: '/pages/merchantEnter/supplier/withdrawal-alipay',
  button: '提现至支付宝',
  loadsOnce: true,
  loadFailed: refusedAndOut,
  purse: info => ({ balance: info?.supplierTotal }),
  active: isWithdrawable,
  // The complaint is empty; the same test also decides `active`.
  checks: entry => [[isWithdrawable(entry), '']],
  indicator: '请求中',
  done: afterMessage(() => redirectTo('/pages/merchantEnter/supplier/withdrawal-record')),
}
