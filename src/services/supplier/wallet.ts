import type { Acknowledged, Id } from '../envelope'

export const SupplierOutChannel = { wechat: 0, card: 1, alipay: 2, corporate: 4 } as const

export const SupplierAccountKind = { card: 0, corporate: 1, alipay: 2 } as const

export interface SupplierPayInfo {
  /** What may be withdrawn now. */
  supplierTotal: number | string
  /** 1 while no WeChat wallet is bound. */
  HasOpenid: number
  /** The holder of the personal card, and the payee of the wallet. */
  BankAccount?: string
  BankAccountNumber?: string
  BankName?: string
  AliAccount?: string
  AliAccountName?: string
  /** Without it the corporate account counts as unbound. */
  vCorporateAccountBankCode?: string
  vCorporateBankName?: string
  vCorporateAccount?: string
  vCorporateAccountName?: string
}

export interface MallWithdrawalRow {
  date_creation: string
  codestatus: string
  /** What was credited. */
  amount: number
  /** Where the money went. */
  remark: string
  /** What was asked for. */
  samount: number
}

export interface RoomFeeWithdrawalRow {
  date_creation: string
  /** What was credited. */
  amount2: number
  remark: string
  amount: number
}

export interface SupplierWalletEndpoints {
  /** `Money` includes the fee, which the app announces as 7 % for Alipay. */
  'Supplier/Pay': {
    form: { Active: 'get' } | { Active: 'supplier'; Money: string; OutChannel: number }
    reply: SupplierPayInfo & Acknowledged
  }
  'Supplier/AddbWithdrawalBankCard': {
    form: {
      iBankCardType: number
      iClientType?: 0
      vAccountName: string
      vAccountNumber: string
      /** Of a corporate account, the branch. */
      vAccountBankName?: string
      vAccountBankCode?: Id
    }
    reply: Acknowledged
  }
  'Supplier/MallTx': { form: { Page: number }; reply: MallWithdrawalRow[] }
  'Supplier/CashDetail': { form: { Page: number }; reply: RoomFeeWithdrawalRow[] }
}
