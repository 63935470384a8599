// How a supplier withdraws to an account that is bound in the app.
import { text } from '@/common/values/text'
import { alipayBand } from '@/components/withdraw/alipay'
import { accountBand, BANK_NOTE, reachesMinimum, refusedAndBack } from '@/components/withdraw/bindings'
import { supplierPayout } from '@/components/withdraw/supplier'
import {
  isWithdrawable,
  withinLimits,
  type Entry,
  type Withdrawal,
  type WithdrawalChannel,
} from '@/components/withdraw/withdrawal'
import type { SupplierPayInfo } from '@/services/supplier/wallet'

/**
 * loadFailed follows the spread, so it holds even if supplierPayout brings one of its own.
 */
const common = (channel: WithdrawalChannel) => ({
  ...supplierPayout(channel),
  loadFailed: refusedAndBack,
})

const alipayLimits = (entry: Entry) => withinLimits(entry, 2, 20000)

export const toSupplierAlipay: Withdrawal<SupplierPayInfo> = {
  ...common('alipay'),
  route: '/pages/merchantEnter/supplier-withdrawals/alipay',
  button: '提现至支付宝',
  // The info may still be undefined here, hence the optional chaining: balance and account are
  // then built from undefined.
  purse: info => ({
    balance: info?.supplierTotal,
    fee: { rate: 0.07, word: '税费', firstWord: '服务费' },
    account: alipayBand('/pages/merchantEnter/supplier-withdrawals/alipay-add', info?.AliAccount, info?.AliAccountName),
  }),
  // Looks at the amount alone. An unbound account leaves this true and is caught by the last of
  // the checks.
  active: entry => alipayLimits(entry).every(([holds]) => holds),
  checks: (entry, info) => [...alipayLimits(entry), [info?.AliAccount, '请先绑定支付宝账号']],
}

const bankTexts = { note: BANK_NOTE }

export const toSupplierCard: Withdrawal<SupplierPayInfo> = {
  ...common('card'),
  route: '/pages/merchantEnter/supplier-withdrawals/bank-account',
  button: '提现至银行卡',
  // The account band gets its title and detail only with a card number; otherwise it gets false,
  // as the double negation turns an empty or undefined number into a boolean. The same test
  // narrows info, so the texts can read it without optional chaining.
  purse: info => ({
    balance: info?.supplierTotal,
    texts: bankTexts,
    account: accountBand(
      '/pages/merchantEnter/supplier-withdrawals/bank-add',
      '暂无银行卡',
      !!info?.BankAccountNumber && {
        title: text`${info.BankAccount} (${info.BankAccountNumber})`,
        detail: text`${info.BankName}`,
      },
    ),
  }),
  active: isWithdrawable,
  // The first check repeats the active condition and has an empty text. The bound card is asked
  // for before the minimum amount.
  checks: (entry, info) => [
    [isWithdrawable(entry), ''],
    [info?.BankAccountNumber, '请先绑定银行卡！'],
    reachesMinimum(entry),
  ],
}

export const toSupplierCompany: Withdrawal<SupplierPayInfo> = {
  ...common('corporate'),
  route: '/pages/merchantEnter/supplier-withdrawals/public-account',
  button: '提现到银行对公账户',
  // What tells that a company account is bound is its bank code, not its account number, here as
  // well as in checks.
  purse: info => ({
    balance: info?.supplierTotal,
    texts: bankTexts,
    account: accountBand(
      '/pages/merchantEnter/supplier-withdrawals/public-add',
      '暂无绑定银行卡',
      !!info?.vCorporateAccountBankCode && {
        title: text`${info.vCorporateBankName} ${info.vCorporateAccount}`,
        detail: text`${info.vCorporateAccountName}`,
      },
    ),
  }),
  active: isWithdrawable,
  // Unlike for the card, the minimum amount comes before the bound account, so an amount that is
  // too small is met first.
  checks: (entry, info) => [
    [isWithdrawable(entry), ''],
    reachesMinimum(entry),
    [info?.vCorporateAccountBankCode, '请先绑定银行卡！'],
  ],
}
