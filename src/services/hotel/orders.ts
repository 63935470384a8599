import type { Acknowledged, Id } from '../envelope'

export interface HotelOrderRow {
  pk_id: Id
  order_no: string
  /**
   * 0 unpaid, 1 paid, 2 confirmed, 3 stayed, 4 refused, 5 refund asked, 6 refunded, 7 finished, 8 refund refused,
   * 11 reviewed. An order that was closed unpaid has any other, such as 9: it shows greyed, without a word.
   */
  OrderStatus: number | string
  /**
   * The category: 1 to pay, 2 to confirm, 3 confirmed, 4 stayed (also when finished or reviewed), 5 refunds (also
   * refused and closed orders), 6 to settle with the hotel.
   */
  status: number | string
  /** 1 hotel room, 2 special-price, 4 team, 5 last-minute, 6 meeting room. */
  Hoteltype: number | string
  HotelId: Id
  headimgurl: string
  hotel_tel: string
  /** The room's name. */
  RoomType: string
  breakfast: string
  total_amount: number
  /** 0 while no invoice is asked for, 2 while it is being made out. */
  invoiced: number | string
  Orderdetailes?: {
    fk_product_id: Id
    HotelName?: string
    enter_date?: string
    leave_date?: string
    pro_number?: number
  }
}

export interface HotelOrderDetail {
  OrderNo: string
  /** Unlike a row's `status`, in the codes of `OrderStatus`. */
  status: number | string
  TotalAmount: number
  HotelId: Id
  HotelName: string
  address: string
  fk_product_id: Id
  roomname: string
  breakfast: string
  Facilities: string[]
  enter_date: string
  leave_date: string
  /** Nights. */
  day: number
  /** Rooms. */
  pro_number: number
  UserName: string
  UserMobile: string
  date_creation: string
  remark: string
}

export interface HotelOrderEndpoints {
  /** `type` is a category, or "0" for all. Pages count from 1. */
  'ManageUser/ManageUserList': { form: { type: string; Page: number; PageSize: number }; reply: HotelOrderRow[] }
  /** Despite its name, `OrderNo` takes the order's id. */
  'ManageUser/RoomOrderDetail': { form: { OrderNo: Id }; reply: HotelOrderDetail }
  /** Closes an unpaid order, asks for the refund of one in 1 or 2. `status` is the `OrderStatus` that was seen. */
  'ManageUser/CancelOrder': { form: { orderno: string; status: number | string; type: 1 }; reply: Acknowledged }
  /** Hides the order from its traveller. Refuse it in 0, 1, 2 and 5. */
  'ManageUser/DeleteOrder': { form: { Orderno: string }; reply: Acknowledged }
}
