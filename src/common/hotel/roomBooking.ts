// What a page with rooms hands to the booking form.
import type { Id } from '@/services/envelope'
import type { OrEmpty } from '@/services/hotel/catalogue'

export const BOOKING_FORM = '/pages/main/hotel/generate'

/**
 * The form's query as it is sent; the form gets each value as text (`RoomBookingTexts`). The last-minute and
 * special-price pages send nothing of members or sharers.
 */
export type RoomBookingQuery = {
  oldPrice?: number
  HotelId: Id
  RoomId: Id
  RatePlanId: Id
  RoomName: string
  StartDate: string
  /** Without leading zeros when the stay was stretched to the room's fewest nights. */
  EndDate: string
  /** One room. It counts only when the nights of `Prices` add up to 0. */
  Price: number
  /** Read it with `variantsOf`, as the lists do. */
  Prices?: string
  ServiceTelephone: string
  ServiceUserName: string
  Telephone: string
  Stock: number
  /** Nights. */
  count: number
  MaxRoomCount: number
  MinRoomCount: number
  Cancel?: string
  RatePlanName: string
  /** The hotel sells VIP cards. */
  memberIsOpen?: boolean
  /** The traveller holds one of them. */
  memberIsVip?: boolean
  minBuyNum?: number
  /** The first night of each of the room's specs, as JSON text. */
  prolist?: string
  /**
   * What a card holder pays for one room. Of a price picked among a listed room's further ones, it is the member price
   * of the first night, if that has one. Empty or 0: there is none.
   */
  vipPrice?: number | string
  /** Absent: the plain rate. */
  SpecsId?: Id
  /** Only of such a price: one room for the whole stay, at the member price when the traveller has one. */
  averageVip?: OrEmpty<number>
  /** The same at the regular price. */
  average?: number
  fk_user_id?: Id
  /** 0 or absent: of `Prices`, only the entries of `SpecsId` count. */
  type?: number
  PInfoDatas?: string
}

export type RoomBookingTexts = { readonly [Key in keyof RoomBookingQuery]?: string }

/** The fewest rooms of an order, of which the service may say 0 or nothing. */
export const atLeastOne = (rooms: number | undefined) => Math.max(1, Number(rooms) || 0)

/** The service names a rate without breakfast just "不含". */
export const breakfastText = (text?: string) => (text === '不含' ? '不含早餐' : text)
