import type { Acknowledged, Id } from '../envelope'

interface TicketPackageOrderBase {
  OrderId: Id
  OrderNo: string
  /** 0 unpaid, 1 paid, 2 refund under review, 3 refused, 4 refunded, 5 used, 6 shipped. */
  Status: number | string
  PoiName: string
  CheckInDate: string
  CheckOutDate: string
  /** Rooms. */
  Quantity: number
  NightQuantity: number
  TotalPrice: number
}

export interface TicketPackageOrder extends TicketPackageOrderBase {
  Phone: string
  Image: string
  PackageName: string
  ProductName: string
  /** The price of one room. */
  Price: number
}

export interface TicketPackageOrderDetail extends TicketPackageOrderBase {
  /** "2027-03-10T14:00:00", perhaps with a fraction of a second. */
  DataCreateTime: string
  Name: string
  Contact_mobile: string
  Remarks?: string
}

export interface TicketPackageEndpoints {
  /** `OrderStatus` 99 asks for all. */
  'ZIV_TouristTicket/HotelOrderPage': {
    form: { PageIndex: number; PageSize: number; OrderStatus: number }
    reply: TicketPackageOrder[]
  }
  'ZIV_TouristTicket/HotelOrderDetail': { form: { orderId: Id }; reply: TicketPackageOrderDetail }
  /** Asks for a refund. */
  'ZIV_TouristTicket/CancelHotelOrder': { form: { orderId: Id }; reply: Acknowledged }
  'ZIV_TouristTicket/DeleteHotelOrder': { form: { orderId: Id }; reply: Acknowledged }
}
