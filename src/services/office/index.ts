/*
 * Types the calls that fetch an agreement and the bank options, and the one that adds a withdrawal
 * account.
 */
import type { Acknowledged, Id } from '../envelope'
import type { BankOption } from '../wallet'

export interface OfficeEndpoints {
  'Servicer/Agreement': { form: Record<never, never>; reply: string }
  'Hoteladmin/BankList': { form: Record<never, never>; reply: BankOption[] }
  /** `iBankCardType`: 0 personal card, 1 corporate account, 2 Alipay. `iClientType` 2 is a hotel. */
  'base/AddBWithdrawalBankCard': {
    /**
     * Bank name and code are optional whatever `iBankCardType` says, so the compiler won't notice
     * when one is left out.
     */
    form: {
      vAccountName: string
      vAccountNumber: string
      vAccountBankName?: string
      vAccountBankCode?: Id
      iBankCardType: Id
      iClientType: Id
    }
    reply: Acknowledged
  }
}
