import type { Acknowledged, Id } from '../envelope'
import type { TravelCatalogueEndpoints } from './catalogue'

export interface TravelOrderBase {
  order_no: string
  /** 0 unpaid, 1 paid, 2 refund under review, 3 order refused (refund it unasked), 4 refunded, 5 used, 6 shipped. */
  status: number | string
  /** 1 when it may be cancelled after payment. */
  RefundType: number | string
  /** 0 until it is reviewed. */
  appraiser: number | string
  /** The supplier's product type; 2 is goods. */
  type: number | string
  PoiName: string
  total_price: number
}

export interface TravelProductOrder extends TravelOrderBase {
  pk_id: Id
  invoiced: number | string
  /** The merchant that issues the invoice. */
  ZIV_ProductPoisId: Id
  ProductName: string
  headimgurl: string
  UseDate: string
  /** The price of one. */
  total_Dprice: number
  number: number
}

export interface TravellingPerson {
  CName?: string
  Certificate_number?: string
  Mobile?: string
}

export interface TravelOrderDetail extends TravelOrderBase {
  ziv_product: string
  UseDate?: string
  num: number
  date_creation: string
  contact_name: string
  contact_mobile: string
  Email?: string
  remark?: string
  Travelling_PeopleList?: TravellingPerson[]
  /** The attraction's `PoiID`, or the goods' id when `type` is 2. */
  ProductPoisId: Id
  address: string
  goodsAddress?: string
  RoomNameList?: { CheckInDate: string; CheckOutDate: string; RoomBaseNight: number; RoomBaseNum: number }[]
  /** Whether the voucher can be sent again. */
  onsuccess?: boolean
}

export interface TravelPaymentSummary {
  order_no: string
  total_price: number
  /** In words. */
  pay_type: string
  date_creation: string
}

/** Whether an order may be reviewed now, and if not, why. */
export interface ReviewCheck {
  success: boolean
  Message?: string
}

export interface TravelEndpoints extends TravelCatalogueEndpoints {
  'ZIV_Exhibition/ResendVoucher': { form: { order_no: string }; reply: Acknowledged }
  'ZIV_Exhibition/Addchaxun': {
    form: { order_on: string; StartGrade: number; comment: string; type: string; imageurl: string[] }
    reply: Acknowledged
  }
  /** `type`: "0" and "4" all, "1" unpaid, "2" to review, "3" not travelled yet. */
  'ZIV_Exhibition/SelectOrder': { form: { Page: number; PageSize: number; type: string }; reply: TravelProductOrder[] }
  'ZIV_Exhibition/OrderDetails': { form: { order_no: string }; reply: TravelOrderDetail }
  'ZIV_Exhibition/PaymentSituation': { form: { order_no: string }; reply: TravelPaymentSummary }
  /** Cancels an unpaid order, requests a paid one's refund, deletes a finished one. `PartnerOrderId` is `order_no`. */
  'ZIV_Exhibition/ClearOrder': { form: { PartnerOrderId: string }; reply: Acknowledged }
  'ZIV_Exhibition/ConfirmReceipt': { form: { orderno: string }; reply: Acknowledged }
  'ZIV_Exhibition/IsProductComment': { form: { order_on: string }; reply: ReviewCheck }
}
