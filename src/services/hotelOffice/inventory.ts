import type { Acknowledged, Id } from '../envelope'

export interface HotelRoomRow {
  pk_id: Id
  img: string
  name: string
  price: number
  acreage: number
  total?: number
  minroom?: number
  dateTime: string
}

/** What every room form sends. */
export interface RoomFields {
  /** 1 standard, 2 special price, 3 team, 4 meeting. */
  RoomType: string
  RoomName: string
  RoomTotal: string
  Price: Id
  Acreage: string
  /** 0 open, 1 closed. */
  Status: string
  Banner: string[]
}

/** What rooms with beds have besides. */
export interface BedroomFields {
  BedSize: string
  /** A name from `Hotel/ScreenConditions`, as is `Breakfast`. */
  Bedtype: string
  /** A `pk_id` from there. */
  Casement: Id
  Breakfast: string
  /** "1" can be cancelled, "2" can't. */
  CancelStatus: '1' | '2'
  /** "1" sells the room on each day for that night alone, within these hours, and not in `Hotel/RoomList`. */
  IsLastsale: string
  LastsaleStrat: string
  LastsaleEnd: string
  MiniOrder: string
}

export interface HotelRoomRecord extends RoomFields, BedroomFields {
  DatePrice: { day: string; price: number }[]
  Facilities: string[] | string
}

export interface DayRoomRow {
  fk_room_id: Id
  img: string
  name: string
  price: Id
  acreage: number
  num?: Id
  /** 0 open, 1 closed. */
  status: number
}

export interface HotelInventoryEndpoints {
  /**
   * `Action`: 0 adds, 2 saves, 3 loads; 4 lists standard and special-price rooms, 5 team rooms, 6 meeting rooms.
   * A save brings the first and last day of `DatePrice`, both at the usual price. It keeps the prices, numbers and closures
   * of single days, and without `Facilities` the former ones.
   */
  'HotelAdmin/HotelRoom': {
    form: { Action: number; RoomId?: Id; DatePrice?: string; Facilities?: Id[] } & Partial<RoomFields & BedroomFields>
    reply: HotelRoomRow[] | HotelRoomRecord | Acknowledged
  }
  /**
   * `Action`: 1 standard and special price, 2 team, 3 meeting. `KeyWord` is the day. Without the rooms that are closed
   * altogether, or outside their `DatePrice` that day.
   */
  'HotelAdmin/TodayRoom': { form: { Action: number; KeyWord: string }; reply: DayRoomRow[] }
  /** `Number`, like `num`, is how many are still free that day, without those booked; of a hall, in its freest slot. */
  'HotelAdmin/UpdateTodayRoom': {
    form: { RoomId: Id; Price: string; Number: string; STime: string }
    reply: Acknowledged
  }
  /** `RoomStatus` is the day's new `status`. */
  'HotelAdmin/UpdateRoomStatus': { form: { roomId: Id; RoomStatus: number; date: string }; reply: Acknowledged }
}
