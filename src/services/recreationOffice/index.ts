import type { Acknowledged, Id, NoFields } from '../envelope'
import type { PresellOrder, RecreationOrderDetail } from '../recreation/orders'
import type { PresellProduct } from '../recreation/presell'

type Paged = { Page: number; PageSize: number }

/** Without the bank of an account, and the branch of a corporate one, the venue can't withdraw to it. */
export interface FunInfo {
  pk_id: Id
  PoiName: string
  headimgurl: string
  /** Free to withdraw. */
  SettledAmount: number
  /** All earnings, as `TotalAmount` of `HotelInfo`. */
  CashAmount: number
  UnsettledAmount: number
  NickName: string
  account_bank_code: string
  account_name: string
  account: string
  account_bank_name: string
  vCorporateAccountBankCode: string
  vCorporateBankName: string
  vCorporateAccountBankName: string
  vCorporateAccount: string
  vCorporateAccountName: string
}

export interface ShopProfile {
  PoiName: string
  City: string
  IdCardi: string
  IdCardf: string
  LoginTel: string
  headimgurl: string
  ServiceTel: string
  Address: string
  Latitude: Id
  Longitude: Id
}

export interface FunProductRow {
  fun_product_id: Id
  ImageUrl: string
  ProductName: string
  MarketPrice: number
  Price: number
  MinNum: Id
  MaxNum: Id
  /** 0 under review, 1 approved, 2 denied. */
  status: number
  /** 1 on sale. */
  ProductStatus: number
  iBuyCount: number
}

export interface PresellListRow extends Pick<
  PresellProduct,
  'pk_id' | 'HeadImg' | 'Product' | 'OriginalPrice' | 'Price' | 'MinBuy' | 'MaxBuy' | 'State'
> {
  iBuyCount: number
}

/**
 * What a venue product's form both loads and sends. `BookAheadMin` and `UseMinute` are minutes; they and `MaxNum` set no
 * limit when empty or 0. A `ClosingTime` of "23:30" is the end of the day.
 */
export type FunProductFields = Record<
  | 'HeadImg'
  | 'first_cash'
  | 'second_cash'
  | 'third_cash'
  | 'inventory'
  | 'OpeningTime'
  | 'ClosingTime'
  | 'ProductName'
  | 'BookAheadMin'
  | 'MinNum'
  | 'MaxNum'
  | 'MarketPrice'
  | 'ProductStatus'
  | 'UseMinute'
  | 'ProductDescription'
  | 'RefundType'
  | 'AdmissionType'
  | 'RefundNote',
  string
>

export interface ShopOrder {
  pk_id: Id
  orderid: Id
  order_no: string
  pro_number: number
  confirm_time: string
  total_amount: Id
  ImageUrl: string
  productName: string
  contact_name: string
  contact_mobile: string
  UseDate?: string
  /** In place of `UseDate`, among the refunds. */
  UseTime?: string
  remark?: string
  statusname: string
}

export interface ShopOrderDetail extends Omit<RecreationOrderDetail, 'ToUseParam'> {
  ImageUrl: string
  /** When it was last redeemed, empty before. In all other records of an order it is the day of the visit. */
  UseDate: string
}

export interface ProductComment {
  ProductCommentID: Id
  headimgurl: string
  realname: string
  ProductName: string
  StartGrade: number
  comment: string
  Image: string[]
  createTime: string
  Reply?: string
}

export interface RecreationInvoiceRequest {
  pkid: Id
  order_id: Id
  name: string
  email: string
  confirm_time: string
}

/** Its times have a "T". `ValidTime` is when its last voucher was redeemed. */
export interface ShopVoucherOrder extends PresellOrder {
  ValidTime?: string
}

export interface RecreationOfficeEndpoints {
  'Fun/ApplicationStatus': { form: { LoginTel: string }; reply: Acknowledged }
  /** `value` is a `VenueClass`. */
  'Fun/NewClass': { form: NoFields; reply: { value: Id; text: string }[] }
  /** `City` holds province, city and district, joined by ",". */
  'Fun/AddProductpois': {
    form: Record<
      | 'PoisName'
      | 'LoginTel'
      | 'Province'
      | 'City'
      | 'Address'
      | 'Latitude'
      | 'Longitude'
      | 'headimgurl'
      | 'ServiceTel'
      | 'Class'
      | 'IdCardi'
      | 'IdCardf'
      | 'BusinessTime'
      | 'Pwd'
      | 'ServiceOpenid'
      | 'CerificationCode',
      Id
    >
    reply: Acknowledged
  }
  'Fun/GetFunMember': { form: { Active?: '0' }; reply: FunInfo }
  'Fun/ShowInfo': { form: NoFields; reply: ShopProfile }
  'Fun/UpdateProductpois': {
    form: { Address: string; Latitude: Id; Longitude: Id; ServiceTel: string; headimgurl?: string }
    reply: Acknowledged
  }
  'Fun/UpdatePwd': { form: { Pwd: string }; reply: Acknowledged }
  /** `begindate`, and `STime` of the vouchers, ask for what is on sale that day; empty, for all. */
  'Fun/FunProuctList': { form: Paged & { begindate: string }; reply: FunProductRow[] }
  /** `Status` -1: all. */
  'Presell/PList': { form: { Page: number; Status: -1; STime: string }; reply: PresellListRow[] }
  /** `type` 1 puts it on sale. */
  'Fun/OffShelfProducts': { form: { fun_product_id: Id; type: number }; reply: Acknowledged }
  /** `Status` 0 puts it on sale. */
  'Presell/UpdatePState': { form: { pk_id: Id; Status: number }; reply: Acknowledged }
  'Fun/SelectPriceById': { form: { fun_product_id: Id }; reply: { day: string; price: number }[] }
  'Fun/FunProductDetails': { form: { fun_product_id: Id }; reply: FunProductFields & { ImageList: string } }
  'Fun/AddFunProduct': {
    form: FunProductFields &
      Record<'fun_product_id' | 'floor_price' | 'Price' | 'start_date' | 'end_date', string> & {
        /** "0" refundable, "1" not. */
        RefundType: '0' | '1'
        /** "0" in a time slot, "1" at any time. */
        AdmissionType: '0' | '1'
        /** Always "1", whatever the venue's class. */
        Class: string
        ImageList: string[]
      }
    reply: Acknowledged
  }
  /** `EndTime` may be "24:00". `MaxBuy` sets no limit when empty or 0. */
  'Presell/AddPresell': {
    form: Record<
      | 'Product'
      | 'HeadImg'
      | 'OriginalPrice'
      | 'Price'
      | 'FirstPrice'
      | 'SecondPrice'
      | 'ThirdPrice'
      | 'MinBuy'
      | 'MaxBuy'
      | 'Inventory'
      | 'ImgList'
      | 'SaleTime'
      | 'SaleEndTime'
      | 'StartTime'
      | 'EndTime'
      | 'ValidStartTime'
      | 'ValidEndTime'
      | 'Refund'
      | 'Telephone'
      | 'ProductDescription'
      | 'Describe'
      | 'pk_id',
      Id
    > & {
      /** The rewards are in yuan ("1") or per cent ("2"). */
      Type: '1' | '2'
      /** "0" on sale, "1" off sale. */
      State: '0' | '1'
    }
    reply: Acknowledged
  }
  /** `type`, and the states that it lists: "1" unpaid (0), "2" to accept (1), "3" to redeem (2, 8), "4" used (3, 9). */
  'Fun/OrderList': { form: Paged & { type: string }; reply: { MallOrderList: ShopOrder[] } }
  /** `type`: "1" open, "2" handled. */
  'Fun/RefundOrderList': { form: Paged & { type: '1' | '2'; Key: string }; reply: { MallOrderList: ShopOrder[] } }
  /** An order: `Status` "2" accepts, "4" refuses. A refund: `status` 1 agrees, 8 refuses. */
  'Fun/ConsumedPois': {
    form:
      | { order_no: string; Status: '2' | '4'; HandleRemark: string }
      | { order_no: string; status: 1 | 8; HandleRemark?: string }
    reply: Acknowledged
  }
  'Fun/UpdatePrice': { form: { pk_id: Id; total_price: string }; reply: Acknowledged }
  /** Redeems all that is left. */
  'Fun/ConfirmReceipt': { form: { orderid: Id }; reply: Acknowledged }
  'Fun/MgrFunOrderDetail': { form: { order_no: string }; reply: ShopOrderDetail }
  /** Redeems `num` more. The app offers it in any state: refuse all but 2 and 8, as for `Fun/ConfirmReceipt`. */
  'Fun/ConfirmReceiptByQrCode': { form: { order_no: string; num: string }; reply: Acknowledged }
  /** `Reply`: "0" unanswered, "1" answered. */
  'Fun/SelectPoiidComment': { form: Paged & { Reply: '0' | '1' }; reply: ProductComment[] }
  'Fun/MerchantReply': { form: { ProductCommentID: Id; comment: string }; reply: Acknowledged }
  'Fun/Funinvoice': { form: Paged & { Key: 1 }; reply: { MallOrderList: RecreationInvoiceRequest[] } }
  'Fun/InvoiceUpdate': { form: { pk_id: Id; external_id: Id }; reply: Acknowledged }
  /** `State`: "-1" all, "0" open, "1" used. */
  'Presell/Getmpresellorders': {
    form: { State: '-1' | '0' | '1'; PageNumber: number; PageSize: number; Name: string }
    reply: { Data: ShopVoucherOrder[] }
  }
  'Presell/GetMpressOrder': { form: { pk_id: Id }; reply: ShopVoucherOrder }
  /** `iUnCheckNum` is how many to redeem now. */
  'Presell/Confirm': { form: { pk_id: Id; iUnCheckNum: string }; reply: Acknowledged }
  /** `Key`: "1" income, "2" withdrawals. */
  'Fun/FunRecord': {
    form: Paged & { Key: string }
    reply: {
      MallOrderList: { confirm_time: string; order_no: string; product: string; status: string; amount: number }[]
    }
  }
  /** 1 offers that way to withdraw. All 0 offer every way. */
  'Fun/CheckFunBankCard': { form: NoFields; reply: Record<'Wechat' | 'PersonBankCard' | 'CorporateBankCard', number> }
  /** `Type`: 1 WeChat, 6 personal card, 5 corporate account. */
  'Fun/FunCashUser': { form: { CashAmount: string; Type: 1 | 5 | 6 }; reply: Acknowledged }
  /** `iBankCardType`: 0 personal card, 1 corporate account, whose `vAccountBankName` is the branch. */
  'Fun/AddbWithdrawalBankCard': {
    form: {
      iBankCardType: 0 | 1
      vAccountName: string
      vAccountNumber: string
      vAccountBankName?: string
      vAccountBankCode: Id
    }
    reply: Acknowledged
  }
}
