// How a region agent withdraws.
import { isOneOf, type Outcome } from '@/common/calls/reply'
import { $get, $post } from '@/common/calls/request'
import type { Check } from '@/common/page/forms'
import { $_showModal } from '@/common/page/messages'
import { text } from '@/common/values/text'
import {
  accountBand,
  BANK_NOTE,
  cardForm,
  corporateForm,
  reachesMinimum,
  refusedAndBack,
  wechatLimits,
  wechatWithdrawal,
} from '@/components/withdraw/bindings'
import {
  isWithdrawable,
  type PayoutBinding,
  type Purse,
  type Withdrawal,
  type WithdrawalRecords,
} from '@/components/withdraw/withdrawal'
import { redirectTo } from '@/host'
import type { RoutePath } from '@/routes'
import { AgentBankType, type AgentPayoutAccount, type AgentProfile, type AgentWithdrawal } from '@/services/agent'
import type { BankOption, CountedPage } from '@/services/wallet'

/**
 * Until the profile has loaded, the balance stays undefined; once it is there, a missing or empty
 * HasRebates counts as 0. That keeps "not known yet" apart from "nothing to withdraw".
 */
const agentPurse = (profile?: AgentProfile): Purse => ({
  balance: profile && (profile.HasRebates || 0),
  fee: { rate: 0.07, least: 0.07, word: '服务费' },
})

/**
 * Takes the bank type first and gives back the `send` step, which then needs only the amount. The
 * three ways of withdrawing post to the same address and differ in BankType alone.
 */
const sendTo = (BankType: number) => (Amount: string) => $post('Meituan/AgentWithdraw', { Amount, BankType })

/**
 * Gives a function, so that the modal opens when a withdrawal is done and not while these objects
 * are being built. The move to the records is the modal's callback.
 */
const showRecords = (content: string) => () =>
  $_showModal({ content }, () => redirectTo('/pages/agent/withdrawal-record'))

/**
 * The shared WeChat settings are spread first, so a key written below replaces one of the same
 * name.
 */
export const agentToWechat: Withdrawal<AgentProfile> = {
  ...wechatWithdrawal,
  route: '/pages/agent/withdrawals/withdrawal-wechat',
  load: () => $get('Meituan/AgentInfo'),
  loaded({ HasOpenId }) {
    if (isOneOf(HasOpenId, 0))
      void $_showModal({ content: '首次提现需在微信公众号进行！' }, () => redirectTo('/pages/agent/index'))
  },
  purse: agentPurse,
  checks: entry => wechatLimits(entry),
  send: sendTo(AgentBankType.wechat),
  done: showRecords('申请成功'),
}

/**
 * The account sits under its own key, so that none of its fields can overwrite one of the profile.
 */
type BankPurse = AgentProfile & { bound: AgentPayoutAccount }

/**
 * The first half is the account number itself: it is undefined both before the load and when no
 * account is bound.
 */
const isBound = (info?: BankPurse): Check => [info?.bound.Account, '请先绑定银行卡！']

/**
 * What card and corporate account have in common. The callers spread the result and add route,
 * button and checks themselves.
 */
function toBank(channel: 'card' | 'corporate', bindingPage: RoutePath, unbound: string) {
  const BankType = AgentBankType[channel]
  // Without an account the default `{}` leaves Account undefined, so `accountBand` gets false in
  // place of a title and detail.
  const band = ({ Account, BankName, AccountName }: AgentPayoutAccount = {}) =>
    accountBand(
      bindingPage,
      unbound,
      !!Account && { title: text`${BankName} (${Account})`, detail: text`${AccountName}` },
    )

  return {
    channel,
    async load(): Promise<Outcome<BankPurse>> {
      // Both requests go out together. When both fail, the profile's failure is the one that is
      // passed on.
      const [profile, account] = await Promise.all([
        $get('Meituan/AgentInfo'),
        $get('Meituan/AgentBankInfo', { BankType }),
      ])
      if (!profile.ok) return profile
      return account.ok ? { ok: true, data: { ...profile.data, bound: account.data } } : account
    },
    loadFailed: refusedAndBack,
    purse: (info?: BankPurse): Purse => ({
      ...agentPurse(info),
      account: band(info?.bound),
      texts: { note: BANK_NOTE },
    }),
    active: isWithdrawable,
    send: sendTo(BankType),
    done: showRecords('提交成功'),
  }
}

export const agentToCard: Withdrawal<BankPurse> = {
  ...toBank('card', '/pages/agent/withdrawals/bank-add', '暂无银行卡'),
  route: '/pages/agent/withdrawals/bank-account',
  button: '提现至银行卡',
  // Here the bound account is checked before the minimum; `agentToCorporate` has these two the
  // other way round, so the lists cannot simply be shared.
  checks: (entry, info) => [[isWithdrawable(entry), ''], isBound(info), reachesMinimum(entry)],
}

export const agentToCorporate: Withdrawal<BankPurse> = {
  ...toBank('corporate', '/pages/agent/withdrawals/public-add', '暂无绑定银行卡'),
  route: '/pages/agent/withdrawals/public-account',
  button: '提现到银行对公账户',
  checks: (entry, info) => [[isWithdrawable(entry), ''], reachesMinimum(entry), isBound(info)],
}

/**
 * A bank must have been chosen by now: `bank!` only quiets the type check, and without a bank
 * reading BankCode throws before anything is sent. An empty or absent branch adds no BranchName,
 * as for a card, whose form has no such field.
 */
const bind = (BankType: number, values: { name: string; number: string; branch?: string }, bank?: BankOption) =>
  $post('Meituan/AgentModifyBankInfo', {
    BankType,
    AccountName: values.name,
    Account: values.number,
    BankCode: bank!.BankCode,
    ...(values.branch && { BranchName: values.branch }),
  })

export const agentCardBinding: PayoutBinding<'name' | 'bank' | 'number'> = {
  ...cardForm,
  send: (values, bank) => bind(AgentBankType.card, values, bank),
}

export const agentCorporateBinding: PayoutBinding<'name' | 'bank' | 'branch' | 'number'> = {
  ...corporateForm,
  send: (values, bank) => bind(AgentBankType.corporate, values, bank),
}

export const agentRecords: WithdrawalRecords<CountedPage<AgentWithdrawal>, AgentWithdrawal> = {
  ask: PageNumber => $post('Meituan/AgentWithdrawRecords', { PageNumber, PageSize: 15 }),
  rows: reply => reply.Data,
  endToast: '暂无更多记录',
  // Just one state code, 1, gives the good tone; a row with another code shows as bad, whatever
  // its State text says.
  view: row => ({
    lines: [
      { label: '日期', value: row.Time },
      { label: '实际到账', value: text`${row.Credit}元`, tone: 'price' },
      { label: '到账时间', value: row.ArriveTime, hideWhenEmpty: true },
      { label: '备注', value: row.Note, emptyText: '无' },
    ],
    amount: row.Amount,
    state: { text: row.State, tone: isOneOf(row.StateCode, 1) ? 'good' : 'bad' },
  }),
}
