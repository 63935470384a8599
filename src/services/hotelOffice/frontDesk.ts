import type { Acknowledged, Id } from '../envelope'
import type { HotelReview } from '../hotel/catalogue'

export interface MerchantRoomOrder {
  orderId: Id
  order_no: string
  total_amount: Id
  CreateDateTime: string
  img: string
  name: string
  enter_date: string
  leave_date: string
  /** Rooms times nights. */
  pro_number: number
  EnterDay: number
  contact_name: string
  contact_mobile: string
  room_number?: string
  /** 1 keeps an order out of the unpaid ones. */
  del: number
}

export interface GuestDeposit {
  vOrderNo: string
  dCreateTime: string
  vNickName: string
  iTotalAmount: number
  iTotalRefundAmount?: number
  vRoomNum?: string
}

/** 1 awaits its room number, 2 its refund, 3 was partly refunded, 4 wholly. */
export type DepositState = 1 | 2 | 3 | 4

export interface HotelGuestComment extends Omit<HotelReview, 'create' | 'acount'> {
  pk_id: Id
  CreateDateTime: string
}

export interface HotelInvoiceRequest {
  pk_id: Id
  name: string
  email: string
  date_creation: string
}

export interface HotelFrontDeskEndpoints {
  /**
   * `Status` is an `OrderStatus` of the traveller's orders, but 2 also lists 8, whose guests still come, and 3 also 7 and
   * 11; 99 lists 6 and 8. `KeyWord` finds order numbers, and guests by name or mobile. Pages count from 0.
   */
  'HotelAdmin/Order': {
    form: { Status: number; OrderType: 1; KeyWord: string; Page: number }
    reply: MerchantRoomOrder[]
  }
  /**
   * `Status` is the state that it leads to, but 6 also refuses a paid order, which becomes 4; either way the money goes
   * back. 98 reminds the guest, 99 changes the amount. `KeyWord` is the reason, with 3 the room number, with 99 the amount.
   */
  'HotelAdmin/OrderHandle': {
    form: { OrderId: Id; Status: 2 | 3 | 6 | 8 | 98 | 99; KeyWord: string }
    reply: Acknowledged
  }
  'HotelAdmin/GetUserDeposits': {
    form: { PageNumber: number; PageSize: number; iState: DepositState; vSearchValue: string }
    reply: { Data: GuestDeposit[] }
  }
  'HotelAdmin/SetRoomNum': { form: { vOrderNo: string; vRoomNum: string }; reply: Acknowledged }
  /** The hotel can withdraw what it keeps: with "0" the whole deposit, which then is in state 3. */
  'HotelAdmin/RefundUserDeposit': { form: { vSourceOrderNo: string; iTotalAmount: string }; reply: Acknowledged }
  'HotelAdmin/Comment': {
    form: { Action: 0; Page: number; IsReply: number } | { ID: Id; Action: 1; ReplyContent: string }
    reply: HotelGuestComment[]
  }
  /** Lists the requests, or with `invoiceId` marks one as done. */
  'HotelAdmin/Invoice': { form: { invoiceId?: Id }; reply: HotelInvoiceRequest[] }
}
