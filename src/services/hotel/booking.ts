import type { Acknowledged, Id, NoFields } from '../envelope'

/** The guest of the traveller's last booking. */
export interface GuestContact {
  RealName?: string
  Mobile?: string
}

export interface RoomStayDetail {
  /** A reply without it holds no room. */
  fk_hotel_id?: number
  fk_room_id: number
  vRoomName: string
  RatePlanId: number
  breakfast: string
  /** Empty when it can't be cancelled. */
  Cancel?: string
  iStockMinNum: number
  /** Most rooms in one order; also serves as the rooms left. */
  iStockMaxNum: number
  /** One room for the whole stay, in the service's spelling. */
  iTotalrice: number
  iVipTotalrice?: number
  hotel_tel?: string
  CustomerServiceName?: string
  CustomerServicePhone?: string
  Prices?: { sale_date: string; iPrice: number; iVipPrice?: number }[]
}

/** What every order form of the hotel area sends. */
interface RoomOrderFields {
  HotelId: Id
  RoomId: Id
  RatePlanId: Id
  RoomName: string
  StartDate: string
  EndDate: string
  BookNumber: number
  /** All rooms for the whole stay, before VIP price and coupons. Refuse an outdated one: the guest saw no other. */
  OrderPrice: number | string
  GuestName: string
  GuestMobile: string
  Remark: string
}

export interface HotelOrderForm extends RoomOrderFields {
  /** Only for team rooms. */
  RoomType?: 4
  OldPrice?: number | string
  /** Who brought the traveller, and earns the reward when `iWechatShareUserId` is 0. */
  iShareUserId?: Id
  /** Who shared the page that the room is booked from. */
  iWechatShareUserId?: Id
  /** Coupon ids, each followed by ",". */
  iCashCoupons?: string
  /** The spec that is ordered, 0 for the plain rate. Without it a card holder, too, pays the regular price. */
  SpecsId?: Id
  PInfoDatas?: string
}

export type MeetingSlot = '00:00-24:00' | '8:00-12:00' | '14:00-18:00' | '20:00-24:00'

/**
 * Makes an unpaid order for the meeting room, which is taken on `StartDate` alone, and unless `MergeId` is 0 another for
 * guest rooms: the `Merge` fields are theirs, and so is `RatePlanId`.
 */
export interface MeetingOrder extends RoomOrderFields {
  TradeType: 0
  /**
   * A `MeetingSlot`. The whole day costs as much as the three others. Orders have no field for it: name it in `RoomType`,
   * `roomname` and `RoomName`, and in the office's `name`.
   */
  Time: string
  MergeId: Id
  MergeName: string
  MergeNumber: number | string
  MergeStartDate: string
  MergeEndDate: string
  MergePrice: number | string
}

/** The two keys that name the order of a room or a VIP card. */
export interface OrderKeys {
  OrderNumber: string
  OrderId: Id
}

interface HotelOrderLines {
  HotelName: string
  RoomName: string
  /** How many rooms. */
  RoomNumber: number
  CreateDate: string
  OrderNumber: string
  StartDate: string
  EndDate: string
  GuestName: string
  GuestMobile: string
  Remark?: string
  /** What is to pay. */
  OrderPrice: number
}

export interface HotelOrder extends HotelOrderLines, OrderKeys {
  /** 1 hotel room, 2 special-price, 4 team, 5 last-minute, 6 meeting room. Unpaid, 4 and 6 stay open for hours. */
  OrderType: number
  /** The traveller's points at the hotel `iHotelId`. */
  iBalanceAmount?: number
  iHotelId?: Id
  HotelTelephone?: string
  /** Once paid: 1 WeChat Pay, 2 Alipay, 3 UnionPay, 4 points. */
  PayType?: number
}

/** The service may fill these names or those of `HotelOrder`: read either. */
export interface FriendPayOrder extends Partial<HotelOrderLines> {
  Hotel?: string
  Number?: number
  CreateDateTime?: string
  EnterDate?: string
  LeaveDate?: string
  ContactName?: string
  ContactMobile?: string
  Remarks?: string
  Price?: number
}

export interface BookingEndpoints {
  'Person/Info': { form: NoFields; reply: GuestContact }
  'ManageUser/GetRoomDetail': {
    form: { fk_room_id: Id; SpecsId?: Id; EndTime: string; StartTime: string }
    reply: RoomStayDetail
  }
  'Order/HotelCreate': { form: HotelOrderForm; reply: OrderKeys }
  'Order/MettingOrder': { form: MeetingOrder; reply: Acknowledged }
  'Order/Detail': { form: OrderKeys; reply: HotelOrder }
  /** Shows the guest to anyone, also without a login: no `OrderNumber` of a hotel order may be guessable. */
  'AgentPay/Info': { form: { OrderNumber: string; OrderId?: Id }; reply: FriendPayOrder }
}
