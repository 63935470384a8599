/*
 * Serves the bank list to forms and binds the payout account that a form sends. The handler finds
 * the calling office and refuses when there is none, while bindSentAccount takes the office as
 * given and checks only the sent fields.
 */
import type { Id } from '../../../src/services/envelope'
import { refuse, type Fields, type Handlers } from '../../endpoint'
import { officeCaller, type OfficeAccount } from '../../offices'
import { bindPayoutAccount } from '../../payouts'
import { World } from '../../world'

const banks = Object.entries({
  中国工商银行: 1002,
  中国农业银行: 1005,
  中国银行: 1026,
  中国建设银行: 1003,
  招商银行: 1001,
  交通银行: 1020,
  其他银行: 1058,
}).map(([BankName, BankCode]) => ({ BankName, BankCode }))

/**
 * The code may arrive as text, so '1002' is turned into 1002 before comparing; a code outside the
 * list is refused.
 */
export const bankCoded = (code: Id) => banks.find(bank => bank.BankCode === +code) ?? refuse('请选择银行')

/** Binds an account that a form sends with these names. */
export function bindSentAccount(world: World, account: OfficeAccount, fields: Fields<'Fun/AddbWithdrawalBankCard'>) {
  // The sent number is the index: '1' gives corporate, and '3' finds nothing and is refused.
  const channel = (['card', 'corporate', 'alipay'] as const)[+fields.iBankCardType] ?? refuse('账户类型不正确')
  const { vAccountName: name, vAccountNumber: number, vAccountBankCode: bankCode, vAccountBankName: branch } = fields
  // An empty code skips the lookup and leaves the bank empty instead of being refused.
  const bank = bankCode && bankCoded(bankCode).BankName
  return bindPayoutAccount(world, account, channel, { name, number, bank, bankCode, branch })
}

export const banking: Handlers = {
  'Hoteladmin/BankList': () => banks,

  'base/AddBWithdrawalBankCard': (fields, call) =>
    bindSentAccount(call.world, officeCaller(call) ?? refuse('请先登录'), fields),
}
