// How a traveller withdraws.
import { $post } from '@/common/calls/request'
import { afterMessage } from '@/common/page/messages'
import type { RecordView } from '@/components/layout/RecordCard.vue'
import { alipayBand, bindAlipayBy } from '@/components/withdraw/alipay'
import { withinLimits, type Entry, type Withdrawal, type WithdrawalRecords } from '@/components/withdraw/withdrawal'
import { redirectTo } from '@/host'
import { WithdrawalStatus, WithdrawPayType, type MemberMoneyInfo, type WithdrawalRecord } from '@/services/wallet'

export const loadMoney = () => $post('ManageUser/GetMemberMoneyInfo')

/**
 * Both channels share these bounds, for `active` as well as for `checks`.
 */
const limits = (entry: Entry) => withinLimits(entry, 2, 20000)

/**
 * Spread first into each channel, so a field written there would replace the shared one.
 */
const common = {
  load: loadMoney,
  // Looks at the amount alone. A missing Alipay account does not make this false; it shows up in
  // the `checks` of that channel.
  active: (entry: Entry) => limits(entry).every(([holds]) => holds),
  done: afterMessage(() => redirectTo('/pages/user/withdrawals/success')),
}

export const toWechat: Withdrawal<MemberMoneyInfo> = {
  ...common,
  channel: 'wechat',
  route: '/pages/user/withdrawals/wechat',
  button: '申请提现至微信钱包',
  loadsOnce: true,
  // `info` may be undefined, in which case the balance and the rate are undefined too, not 0.
  purse: info => ({ balance: info?.CashAmount, fee: { rate: info?.WidthdrawRate, word: '税费' } }),
  checks: limits,
  send: CashAmount => $post('ManageUser/CashUser', { CashAmount, WithdrawPayType: WithdrawPayType.wechat }),
}

export const toAlipay: Withdrawal<MemberMoneyInfo> = {
  ...common,
  channel: 'alipay',
  route: '/pages/user/withdrawals/alipay',
  button: '提现至支付宝',
  purse: info => ({
    balance: info?.CashAmount,
    fee: { rate: info?.WidthdrawRate, word: '税费', firstWord: '服务费' },
    account: alipayBand('/pages/user/withdrawals/alipay-add', info?.AlipayAccount, info?.AlipayUserName),
  }),
  // The account comes after the limits, so a wrong amount is listed before a missing account.
  // Without `info` this check fails as well.
  checks: (entry, info) => [...limits(entry), [info?.AlipayAccount, '请先绑定支付宝账号']],
  // Same call as for WeChat, told apart by `WithdrawPayType` alone. The account is not sent along.
  send: CashAmount => $post('ManageUser/CashUser', { CashAmount, WithdrawPayType: WithdrawPayType.alipay }),
}

export const alipayBinding = bindAlipayBy(values => $post('ManageUser/BindAlipay', values))

/**
 * The status is turned into a string because `switch` compares strictly, so a number and its text
 * match the same case. A status outside the three gives undefined, and the record then carries no
 * state.
 */
function stateOf({ status, cash_pay, result }: WithdrawalRecord): RecordView['state'] {
  switch (String(status)) {
    case WithdrawalStatus.paid:
      // An absent sum leaves a blank between the signs instead of the word "undefined"; a 0 is
      // still shown.
      return { text: `实际到账：￥${cash_pay ?? ''}元`, tone: 'good' }
    case WithdrawalStatus.underReview:
      return { text: '审核中', tone: 'waiting' }
    // Only a refusal passes on `result`, as the note.
    case WithdrawalStatus.refused:
      return { text: '审核失败', tone: 'bad', note: result }
  }
}

/**
 * The service is asked for 20 records a page, and each row is turned into a card on its own.
 */
export const records: WithdrawalRecords<WithdrawalRecord[], WithdrawalRecord> = {
  ask: Page => $post('ManageUser/CashRecord', { Page, PageSize: 20 }),
  view: row => ({
    title: row.date_creation,
    lines: [{ label: '申请提现', value: `￥${row.amount ?? ''}元` }],
    state: stateOf(row),
  }),
}
