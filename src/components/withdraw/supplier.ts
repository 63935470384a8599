// The supplier's forms that the region agent's routes place too, and what all the supplier's forms share.
import { isOneOf, messageOf, type Failure } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import type { Check } from '@/common/page/forms'
import { $_showModal } from '@/common/page/messages'
import { supplierRole } from '@/common/session/backOffice'
import { toHub } from '@/components/office/office'
import { redirectTo } from '@/host'
import { storage } from '@/platform/storage'
import { SupplierOutChannel, type SupplierPayInfo } from '@/services/supplier/wallet'
import { afterMessage, type Entry, type Withdrawal, type WithdrawalChannel } from './withdrawal'

const leaveOffice = (failure: Failure) =>
  $_showModal({ content: messageOf(failure) }, () => {
    storage.remove('ManageToken')
    toHub()
  })

export const supplierPayout = (channel: WithdrawalChannel) => ({
  channel,
  load: () => $post('Supplier/Pay', { Active: 'get' }),
  send: (Money: string) =>
    $post('Supplier/Pay', { Active: 'supplier', Money, OutChannel: SupplierOutChannel[channel] }),
  done: afterMessage(() => redirectTo('/pages/merchantEnter/supplier/mall-withdrawal')),
})

export const isPayable = ({ amount, covered }: Entry) => amount > 0 && covered

export const reachesMinimum = ({ amount }: Entry): Check => [amount >= 2, '提现金额必须大于 2 ']

/** Whether the balance covers the amount is left to the service. */
export const toWechatWallet: Withdrawal<SupplierPayInfo> = {
  ...supplierPayout('wechat'),
  route: '/pages/merchantEnter/supplier-withdrawals/withdrawal-wechat',
  button: '申请提现至微信钱包',
  loadsOnce: true,
  unfocused: true,
  loaded: ({ HasOpenid }) =>
    isOneOf(HasOpenid, 1) &&
    $_showModal({ content: '首次提现需在微信公众号进行！' }, () => redirectTo(supplierRole.home)),
  loadFailed: leaveOffice,
  purse: info => ({
    balance: info?.supplierTotal,
    texts: {
      heading: `提现金额（${info?.BankAccount ? `收款人：${info.BankAccount}` : '暂无收款人名称，请联系客服绑定'}）`,
    },
  }),
  checks: entry => [reachesMinimum(entry), [entry.amount <= 20000, '提现金额最多 20000 元']],
}

export const olderToAlipay: Withdrawal<SupplierPayInfo> = {
  ...supplierPayout('alipay'),
  route: '/pages/merchantEnter/supplier/withdrawal-alipay',
  button: '提现至支付宝',
  loadsOnce: true,
  loadFailed: leaveOffice,
  purse: info => ({ balance: info?.supplierTotal }),
  active: isPayable,
  checks: entry => [[isPayable(entry), '']],
  indicator: '请求中',
  done: afterMessage(() => redirectTo('/pages/merchantEnter/supplier/withdrawal-record')),
}
