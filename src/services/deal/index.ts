import type { Acknowledged, Id } from '../envelope'

export interface LocalDealOrder {
  /** The order's id. */
  BookNumber: Id
  OrderNumber: string
  /** 0 unpaid, 1 and 2 paid, 3 used, 5 refund asked, 6 refunded. */
  Status: number | string
  face_img: string
  /** The deal's name. */
  HotelName: string
  /** The quantity. */
  RoomNumber: number
  /** The price of one. */
  OrderPrice: number
  GuestName: string
  GuestMobile: string
  idCard?: string
  Address?: string
  travelDate?: string
  CreateDate: string
  /** 1 WeChat Pay, 2 Alipay, 3 UnionPay, 4 points. */
  PayType?: number | string
  iHotelId?: Id
  iBalanceAmount?: number
}

interface DealAction {
  form: { orderId: Id; orderNo: string }
  reply: Acknowledged
}

export interface DealEndpoints {
  /** GET. `status`: -1 all, 0 unpaid, 1 paid, 6 refunded. */
  'jutk/LLYOrderList': {
    form: { page: number; pageSize: number; status: number | string }
    reply: { Data: LocalDealOrder[]; TotalPages: number }
  }
  'Jutk/LLYOrderDetail': { form: { OrderNo: string; OrderId: Id }; reply: LocalDealOrder }
  /** GET. */
  'jutk/LLYRefundOrder': DealAction
  /** GET. Deletes the order. */
  'jutk/LLYOrderSetNoShow': DealAction
}
