// An Alipay account: the band that hands it on to its binding page, and the form that binds it.
import { openWith } from '@/common/page/handOver'
import { navigateBack } from '@/host'
import type { RoutePath } from '@/routes'
import type { PayoutBinding } from './withdrawal'

export function alipayBand(bindingPage: RoutePath, account: string | undefined, holder: string | undefined) {
  const AlipayAccount = account || ''
  // The holder's name counts only together with an account, so without an account both values are
  // empty.
  const AlipayUserName = (account && holder) || ''
  // The binding page gets the pair only if both parts are there; an account without a name opens
  // it with nothing handed over.
  const open = () => openWith(AlipayUserName ? { AlipayAccount, AlipayUserName } : undefined, bindingPage)
  // The account alone decides the wording, whether or not a name is known.
  return account
    ? { title: '支付宝绑定信息', detail: `${AlipayUserName} ${AlipayAccount}`, open }
    : { title: '绑定支付宝账号', detail: '暂无绑定支付宝账号', open }
}

type AlipayBinding = PayoutBinding<'AlipayUserName' | 'AlipayAccount'>

export const bindAlipayBy = (send: AlipayBinding['send'], namePlaceholder = '请填写真实姓名'): AlipayBinding => ({
  fields: [
    { key: 'AlipayUserName', label: '支付宝姓名', placeholder: namePlaceholder, kind: 'name' },
    { key: 'AlipayAccount', label: '支付宝账号', placeholder: '请填写支付宝账号', kind: 'mobile' },
  ],
  // The name is checked before the account, in the order of the fields.
  checks: ({ AlipayUserName, AlipayAccount }) => [
    [AlipayUserName, '请填写支付宝姓名', 'AlipayUserName'],
    [AlipayAccount, '请填写支付宝账号', 'AlipayAccount'],
  ],
  indicator: '提交中',
  send,
  leave: () => navigateBack(),
})
