// How a traveller withdraws.
import { $post } from '@/common/calls/request'
import type { RecordView } from '@/components/layout/RecordCard.vue'
import {
  afterMessage,
  withinLimits,
  type Entry,
  type PayoutBinding,
  type Withdrawal,
  type WithdrawalRecords,
} from '@/components/withdraw/withdrawal'
import { navigateBack, navigateTo, redirectTo } from '@/host'
import { WithdrawalStatus, WithdrawPayType, type MemberMoneyInfo, type WithdrawalRecord } from '@/services/wallet'

export const loadMoney = () => $post('ManageUser/GetMemberMoneyInfo')

const limits = (entry: Entry) => withinLimits(entry, 2, 20000)

const common = {
  load: loadMoney,
  active: (entry: Entry) => limits(entry).every(([holds]) => holds),
  done: afterMessage(() => redirectTo('/pages/user/withdrawals/success')),
}

export const toWechat: Withdrawal<MemberMoneyInfo> = {
  ...common,
  channel: 'wechat',
  route: '/pages/user/withdrawals/wechat',
  button: '申请提现至微信钱包',
  loadsOnce: true,
  purse: info => ({ balance: info?.CashAmount, fee: { rate: info?.WidthdrawRate, word: '税费' } }),
  checks: limits,
  send: CashAmount => $post('ManageUser/CashUser', { CashAmount, WithdrawPayType: WithdrawPayType.wechat }),
}

function alipayBand(info: MemberMoneyInfo | undefined) {
  const AlipayAccount = info?.AlipayAccount || ''
  const AlipayUserName = (AlipayAccount && info?.AlipayUserName) || ''
  const open = () => navigateTo('/pages/user/withdrawals/alipay-add', { AlipayAccount, AlipayUserName })
  return AlipayAccount
    ? { title: '支付宝绑定信息', detail: `${AlipayUserName} ${AlipayAccount}`, open }
    : { title: '绑定支付宝账号', detail: '暂无绑定支付宝账号', open }
}

export const toAlipay: Withdrawal<MemberMoneyInfo> = {
  ...common,
  channel: 'alipay',
  route: '/pages/user/withdrawals/alipay',
  button: '提现至支付宝',
  purse: info => ({
    balance: info?.CashAmount,
    fee: { rate: info?.WidthdrawRate, word: '税费', firstWord: '服务费' },
    account: alipayBand(info),
  }),
  checks: (entry, info) => [...limits(entry), [info?.AlipayAccount, '请先绑定支付宝账号']],
  send: CashAmount => $post('ManageUser/CashUser', { CashAmount, WithdrawPayType: WithdrawPayType.alipay }),
}

export const alipayBinding: PayoutBinding<'AlipayUserName' | 'AlipayAccount'> = {
  fields: [
    { key: 'AlipayUserName', label: '支付宝姓名', placeholder: '请填写真实姓名' },
    { key: 'AlipayAccount', label: '支付宝账号', placeholder: '请填写支付宝账号' },
  ],
  checks: ({ AlipayUserName, AlipayAccount }) => [
    [AlipayUserName, '请填写支付宝姓名', 'AlipayUserName'],
    [AlipayAccount, '请填写支付宝账号', 'AlipayAccount'],
  ],
  indicator: '提交中',
  send: values => $post('ManageUser/BindAlipay', values),
  leave: () => navigateBack(),
}

function stateOf({ status, cash_pay, result }: WithdrawalRecord): RecordView['state'] {
  switch (String(status)) {
    case WithdrawalStatus.paid:
      return { text: `实际到账：￥${cash_pay ?? ''}元`, tone: 'good' }
    case WithdrawalStatus.underReview:
      return { text: '审核中', tone: 'waiting' }
    case WithdrawalStatus.refused:
      return { text: '审核失败', tone: 'bad', note: result }
  }
}

export const records: WithdrawalRecords<WithdrawalRecord[], WithdrawalRecord> = {
  ask: Page => $post('ManageUser/CashRecord', { Page, PageSize: 20 }),
  view: row => ({
    title: row.date_creation,
    lines: [{ label: '申请提现', value: `￥${row.amount ?? ''}元` }],
    state: stateOf(row),
  }),
}
