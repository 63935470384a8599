import type { Acknowledged, Id, NoFields } from '../envelope'

export interface SupplierHomeInfo {
  ID: Id
  Name: string
  AvatarUrl: string
  CashAmount: number
  /** Withdrawn so far. */
  TotalAmount: number
  WaitAmount: number
}

export interface SupplierProfile {
  /** The holder of the payout account. */
  BankAccount: string
  BankName: string
  BankAccountNumber: string
  Name: string
  Mobile: string
}

export interface SupplierApplication {
  Proposer: string
  Mobile: string
  MobileCode: string
  Password: string
  BankName: string
  BankAccountName: string
  /** Here it is the card number. */
  BankAccount: string
}

interface SuppliedHotel {
  pk_id: Id
  headimgurl: string
  name: string
  proposer: string
  mobile: string
  area: string
}

export interface JoinedHotelRow extends SuppliedHotel {
  order_count: number
  order_amount: number
  /** The number that is shown; `mobile` is the one that is dialled. */
  supplier_mobile: string
  CreateDate: string
}

export interface HotelIncomeSummary extends SuppliedHotel {
  HotelAmount?: number | string
  HotelCount: number
}

export interface HotelIncomeMonth {
  years: Id
  months: Id
  amount: number
}

export interface HotelIncomeOrder {
  pay_date: string
  trade_no: string
  RoomType: string
  StatusString: string
  amount: number
}

export const SupplierVerdict = { pass: 0, reject: 2 } as const

export interface SupplierGoodsRow {
  pk_id: Id
  img: string
  name: string
  price: number | string
  OldPrice: number
  /** What one sale pays to the three levels of referrers. */
  first_cash: number | string
  second_cash: number | string
  third_cash: number | string
}

export const DeliveryType = { courier: 0, supplier: 1 } as const

export interface SupplierGoodsOrderRow {
  pk_id: Id
  order_no: string
  product_name: string
  total_price: number
  pro_number: number
  date_creation: string
  contact_name: string
  contact_mobile: string
  address: string
  /** The supplier's income. */
  amount: number
  /** Of this supplier's part: 1 and 8 wait to be shipped, 2 and 3 are. The buyer's is 2 once all parts are shipped. */
  status: Id
  iDeliveryType: Id
}

export interface CourierOption {
  code: string
  name: string
}

type Paged<Row> = { form: { Page: number }; reply: Row[] }

export interface SupplierOfficeEndpoints {
  'Supplier/JoinStatus': { form: { Mobile: string }; reply: Acknowledged }
  'Supplier/Agreement': { form: NoFields; reply: string }
  'Supplier/join': { form: SupplierApplication; reply: Acknowledged }
  'Supplier/Index': { form: NoFields; reply: SupplierHomeInfo }
  /** `Active` 0 reads the profile; 1 saves the name and answers a new token. */
  'Supplier/Info': {
    form: { Active: 0 } | { Active: 1; Name: string }
    reply: SupplierProfile & Acknowledged & { ManageToken?: string }
  }
  'Supplier/ChangePassword': { form: { NewPassword: string; OldPassword: string }; reply: Acknowledged }

  'Supplier/HotelAuditList': { form: { page: number }; reply: JoinedHotelRow[] }
  'Supplier/HotelList': { form: { page: number }; reply: JoinedHotelRow[] }
  'Supplier/UpdateHotelStatus': { form: { pk_id: Id; status: 0 | 2; remark: string }; reply: Acknowledged }
  'Supplier/HotelSupplier': Paged<HotelIncomeSummary>
  'Supplier/HotelSuppCount': { form: { pk_id: Id }; reply: HotelIncomeMonth[] }
  'Supplier/SuppCountMonth': { form: { Page: number; pk_id: Id; year: Id; month: Id }; reply: HotelIncomeOrder[] }

  'Supplier/MallList': Paged<SupplierGoodsRow>
  'Supplier/VipGoodList': Paged<SupplierGoodsRow>
  /** For VIP goods only a request, which the platform decides. */
  'Supplier/UpdatePrice': { form: { pk_id: Id; price: string }; reply: Acknowledged }
  /** What is not yet settled, shipped or not. */
  'Supplier/PorderListWaiting': Paged<SupplierGoodsOrderRow>
  /** What is settled. Refunded orders stand in neither list, or they would read as income. */
  'Supplier/PorderListOver': Paged<SupplierGoodsOrderRow>
  /** The service spells the field so. */
  'Supplier/Express': { form: NoFields; reply: { Date?: CourierOption[] } }
  'Supplier/Delivery': { form: { express_code: string; express_no: string; pk_id: Id }; reply: Acknowledged }
  /** Settles only this supplier's part, though `orderno` names the whole order. */
  'Supplier/ConfirmReceipt': { form: { iDeliveryType: Id; orderno: string }; reply: Acknowledged }
}
