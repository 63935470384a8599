// How a recreation merchant withdraws.
import { $post } from '@/common/calls/request'
import type { Check } from '@/common/page/forms'
import { afterMessage } from '@/common/page/messages'
import { text } from '@/common/values/text'
import {
  accountBand,
  BANK_NOTE,
  cardForm,
  corporateForm,
  reachesMinimum,
  refusedAndBack,
  wechatHeading,
  wechatLimits,
  wechatWithdrawal,
} from '@/components/withdraw/bindings'
import { isWithdrawable, type Entry, type PayoutBinding, type Withdrawal } from '@/components/withdraw/withdrawal'
import { redirectTo } from '@/host'
import type { FunInfo } from '@/services/recreationOffice'

/**
 * Serves the WeChat and corporate withdrawals; the card's `load` asks the same endpoint with
 * `Active` '0'. All three read the balance from `SettledAmount`.
 */
const loadShop = () => $post('Fun/GetFunMember', {})
const done = afterMessage(() => redirectTo('/pages/merchantEnter/recreation/finance', { type: 2 }))

/**
 * Each of the listed account fields must be filled. Before the record is there they are all
 * undefined, so the check fails then as well.
 */
const bankChecks = (entry: Entry, account: unknown[]): Check[] => [
  [isWithdrawable(entry), ''],
  reachesMinimum(entry),
  [account.every(Boolean), '请完善提现银行账户信息'],
]
/**
 * Shared by the card and the corporate account. The WeChat withdrawal builds on `wechatWithdrawal`
 * instead.
 */
const byBank = { active: isWithdrawable, done, loadFailed: refusedAndBack }

/**
 * The keys after the spread win over those of `wechatWithdrawal`, so keep the spread first.
 */
export const shopToWechat: Withdrawal<FunInfo> = {
  ...wechatWithdrawal,
  route: '/pages/merchantEnter/recreation/withdrawal-wechat',
  load: loadShop,
  done,
  purse: info => ({ balance: info?.SettledAmount, texts: { heading: wechatHeading(info?.NickName) } }),
  checks: entry => wechatLimits(entry, '元'),
  // `Type` alone tells the service where the money goes: 1 for WeChat, 6 for the card, 5 for the
  // corporate account. The account's own details are not sent by any of the three.
  send: CashAmount => $post('Fun/FunCashUser', { CashAmount, Type: 1 }),
}

export const shopToCard: Withdrawal<FunInfo> = {
  ...byBank,
  channel: 'card',
  route: '/pages/merchantEnter/recreation-withdrawals/bank-account',
  button: '提现至银行卡',
  load: () => $post('Fun/GetFunMember', { Active: '0' }),
  // The bank code decides whether an account is shown, while `checks` wants all four fields. A
  // record with a code but no holder's name thus shows its account and still cannot be withdrawn
  // to.
  purse: info => ({
    balance: info?.SettledAmount,
    texts: { note: BANK_NOTE },
    account: accountBand(
      '/pages/merchantEnter/recreation-withdrawals/bank-add',
      '暂无银行卡',
      info?.account_bank_code && { title: text`${info.account_name} ${info.account}`, detail: info.account_bank_name },
    ),
  }),
  checks: (entry, info) =>
    bankChecks(entry, [info?.account, info?.account_bank_code, info?.account_bank_name, info?.account_name]),
  send: CashAmount => $post('Fun/FunCashUser', { CashAmount, Type: 6 }),
}

export const shopToCorporate: Withdrawal<FunInfo> = {
  ...byBank,
  channel: 'corporate',
  route: '/pages/merchantEnter/recreation-withdrawals/public-account',
  button: '提现到银行对公账户',
  load: loadShop,
  purse: info => ({
    balance: info?.SettledAmount,
    texts: { note: BANK_NOTE },
    account: accountBand(
      '/pages/merchantEnter/recreation-withdrawals/public-add',
      '暂无绑定银行卡',
      info?.vCorporateAccountBankCode && {
        title: text`${info.vCorporateBankName} ${info.vCorporateAccount}`,
        detail: info.vCorporateAccountName,
      },
    ),
  }),
  // Stricter than the band above, which needs just the bank code: the branch, the holder, the
  // number and the bank's name must be there too.
  checks: (entry, info) =>
    bankChecks(entry, [
      info?.vCorporateAccount,
      info?.vCorporateAccountBankCode,
      info?.vCorporateAccountBankName,
      info?.vCorporateAccountName,
      info?.vCorporateBankName,
    ]),
  send: CashAmount => $post('Fun/FunCashUser', { CashAmount, Type: 5 }),
}

export const shopCardBinding: PayoutBinding<'name' | 'bank' | 'number'> = {
  ...cardForm,
  // `iBankCardType` separates the two bindings that share this endpoint: 0 for a card, 1 for a
  // corporate account. The bank goes only as the code of the picked one, so `bank!` needs a choice
  // to have been made.
  send: ({ name, number }, bank) =>
    $post('Fun/AddbWithdrawalBankCard', {
      iBankCardType: 0,
      vAccountName: name,
      vAccountNumber: number,
      vAccountBankCode: bank!.BankCode,
    }),
}

export const shopCorporateBinding: PayoutBinding<'name' | 'bank' | 'branch' | 'number'> = {
  ...corporateForm,
  // Here `vAccountBankName` is the branch, not the bank; the bank is told by its code.
  send: ({ name, number, branch }, bank) =>
    $post('Fun/AddbWithdrawalBankCard', {
      iBankCardType: 1,
      vAccountName: name,
      vAccountNumber: number,
      vAccountBankName: branch,
      vAccountBankCode: bank!.BankCode,
    }),
}
