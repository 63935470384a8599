import type { Id, NoFields } from '../envelope'
import type { HotelCardFields, HotelStayForm, OrEmpty, PlaceForm, RoomPackage, RoomRatePlan } from './catalogue'

export interface TeamMeetingHotelRow extends HotelCardFields {
  facilities: string[]
}

export type SpecialRoomHotel = TeamMeetingHotelRow

export interface LastMinuteRoom extends RoomRatePlan {
  /** Today's sale window, as clock times such as "18:00". */
  LastStartTime: string
  LastEndTime: string
}

export interface MeetingRoom {
  RoomId: number
  HotelId?: number
  RatePlanId: number
  Name: string
  ImageUrl?: string
  /** In square metres. */
  Acreage: number
  HasWindow: string
  MinRoomCount: number
  MaxRoomCount: number
  /**
   * For one time slot. Of a team room, for one room and one night: where nights differ, their average in whole cents. Its
   * order brings `Price` × rooms × nights.
   */
  Price: number
  /** Of a meeting room, in its freest slot: refuse an order for one that is taken. */
  RoomStock: number
  /** Empty when it can't be cancelled. */
  Cancel?: string
  SetMeal?: RoomPackage[]
}

export interface TeamRoom extends MeetingRoom {
  BedType: string
}

export interface TeamSearchForm extends PlaceForm {
  SortValue: Id
  /** The name of an area, or of the city when none is chosen. */
  area: string
  maxprice: OrEmpty<number>
  minprice: OrEmpty<number>
  keywords: string
  StartDate: string
  EndDate: string
  hotellevel: Id
  hoteltheme: Id[]
  Page: number
}

/** The pages of these lists count from 1. */
export interface TeamEndpoints {
  /** Picture addresses. */
  'Base/JoinCarousel': { form: NoFields; reply: string[] }
  'Team/LastRoom': { form: PlaceForm & { page: number }; reply: SpecialRoomHotel[] }
  'Team/SpecialRoom': {
    form: PlaceForm & { StartDate: string; EndDate: string; page: number }
    reply: SpecialRoomHotel[]
  }
  'Team/TeamHotel': { form: TeamSearchForm; reply: TeamMeetingHotelRow[] }
  'Team/MeetingHotel': { form: TeamSearchForm; reply: TeamMeetingHotelRow[] }
  'Team/LastDetail': { form: { HotelId: Id }; reply: LastMinuteRoom[] }
  'Team/SpecialDetail': { form: HotelStayForm; reply: RoomRatePlan[] }
  'Team/TeamDetail': { form: HotelStayForm; reply: TeamRoom[] }
  'Team/MeetingDetail': { form: HotelStayForm; reply: MeetingRoom[] }
}
