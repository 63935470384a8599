import type { Id, NoFields } from '../envelope'

/** A form field that stays empty until the traveller has chosen something. */
export type OrEmpty<T> = T | ''

export interface HomeCarouselItem {
  img: string
  /** An absolute web address, or a hotel id. */
  url: string
}

/** What the cards of all hotel lists show. */
export interface HotelCardFields {
  pk_id: number
  name: string
  headimgurl: string
  star_level: number
  /** How many guests have stayed. */
  sumroom: number
  distance_display: string
  address: string
  /** The lowest price, in yuan. */
  price: number
}

export interface HotelSummary extends HotelCardFields {
  /** 0 to 3 pick the badge; 0 is a self-operated hotel. */
  source: number
  theme: string[]
  /** 0 hides the referral reward `callamount`. */
  bShowReward: number
  callamount: number
}

export interface ScreenOption {
  pk_id: number
  name: string
}

/** Searches send the `pk_id`s: a `Star` as `HotelLevel`, a `Sort` as `SortValue`, where 0 is the usual order. */
export interface HotelScreenConditions {
  Sort: ScreenOption[]
  Star: ScreenOption[]
  Theme: ScreenOption[]
  Facilities: ScreenOption[]
  Bed: ScreenOption[]
  Casement: ScreenOption[]
  Breakfast: ScreenOption[]
}

export interface HotelProfile {
  HotelId: number
  HotelName: string
  Address: string
  /** The description, as HTML. */
  Remark?: string
  CarouselImgList?: string[]
  Facilities?: string[]
  /** Longitude. */
  Coordinate_x?: number | string
  /** Latitude. */
  Coordinate_y?: number | string
  Telephone?: string
  ServiceUserName?: string
  ServiceTelephone?: string
  /** "0" for the platform's own hotel, else the agent who supplies it. */
  external_id?: Id
  /** The name of the supply source. */
  Result?: string
  /** The recreation venue that is linked to the hotel. */
  iFunId?: Id
}

export interface HotelReview {
  headimgurl: string
  basenickname: string
  title: string
  comment_level: number
  /** HTML, as is `reply_content`. Both are sent as typed, with emoji as "&#128512;": escape "<", but no "&". */
  content: string
  imglist?: string[]
  create: string
  reply_content?: string
  /** The number of all reviews of the hotel, on every row. */
  acount: number
}

/** A presale product as the hotel page lists it. */
export interface HotelPresellRow {
  pk_id: number
  HeadImg: string
  Product: string
  Price: number
  /** The referral reward: yuan, or with `Type` 2 a percentage of `Price`. */
  FirstPrice: number
  Type: number
  bShowReward: number
  Inventory: number
}

/** One night of one spec (a price variant); spec 0 is the plain rate. */
export interface RatePlanPrice {
  pdate: string
  price: number
  vipPrice?: number
  /** On every night, the fewest free rooms of the whole stay: the app goes by the first. */
  stock: number
  SpecsId: number
  SpecsName: string
  minBuyNum: number
  cancel?: string
  /** Days that the spec must be booked ahead. */
  iBeforehandBuyDay?: OrEmpty<number> | null
  /** Fewest nights of the spec. */
  iStayDays?: OrEmpty<number> | null
}

/** `Lable` is the service's spelling. */
export interface RoomFact {
  Lable: string
  Text: string
}

export interface RoomPackage {
  /** Each package has its own: with `SpecsId` it tells what is booked. An order's `RatePlanId` may be the row's. */
  RoomId: number
  RatePlanId?: number
  RatePlanName: string
  /** One room for the whole stay, as are the other two prices. */
  Price: number
  VIPPrice?: number | string
  OldPrice?: number
  Stock: number
  /** Empty when it can't be cancelled. */
  Cancel?: string
  MinRoomCount?: number
  /** The JSON text of a `RatePlanPrice[]`: one entry per night and spec. */
  Prices?: string
  ImageList?: string[]
  RoomOverviews?: RoomFact[]
  /** The booking and cancellation rules. */
  SuccessOrCancal?: RoomFact[]
}

export interface RoomRatePlan {
  RoomId: number
  HotelId: number
  /** Of rows with one name, the hotel page sells only the first that is free. Further prices are specs in `Prices`. */
  Name: string
  RatePlanId: number
  /** Tells the breakfast; with "无早" or "不含" in it there is none. */
  RatePlanName: string
  BedType: string
  ImageUrl?: string
  /** One room for the whole stay, as is `VIPPrice`. */
  Price: number
  /** Comes for everybody, though only card holders pay it: without it, no coupon with a threshold is offered. */
  VIPPrice?: number | string
  RoomStock: number
  MinRoomCount: number
  MaxRoomCount: number
  /** Fewest nights. */
  MinDay?: OrEmpty<number> | null
  /** The spec whose price the row shows: its first package's. */
  SpecsId: number
  /** 0: `Prices` holds several specs, of which only the chosen one counts. Any other number: it holds one. */
  Type: number
  /** Goes on to the order unchanged. */
  PInfoDatas?: string
  bShowReward: number
  callamount: number
  VIPCallamount?: number
  /** The same text as the first package's. */
  Prices?: string
  /** The first is what the row sells. It needs `Stock`, unless several specs in its `Prices` sell by their own `stock`. */
  SetMeal: RoomPackage[]
}

/** Days are "YYYY-MM-DD". Before 06:00 the first may be yesterday, whose night is still on sale. */
export interface HotelStayForm {
  HotelId: Id
  StartDate: string
  EndDate: string
}

/** A city that was chosen before any position was known has no coordinates. */
export interface PlaceForm {
  lng?: number | string
  lat?: number | string
  city: string
}

export interface NearSaleForm extends PlaceForm {
  district?: string
  province?: string
  Facilities: Id[]
  HotelTheme: Id[]
  /** From 0. */
  page: number
}

export interface HotelSearchForm extends NearSaleForm {
  SortValue: Id
  /** The name of an area, or of the city when none is chosen. */
  CityArea: string
  maxPrice: OrEmpty<number>
  minPrice: OrEmpty<number>
  keywords: string
  /** Both days are empty until the traveller has chosen a stay, and then mean tonight. */
  StartDate: string
  EndDate: string
  HotelLevel: Id
}

export interface CatalogueEndpoints {
  'Hotel/HomeCarousel': { form: NoFields; reply: HomeCarouselItem[] }
  'Hotel/ScreenConditions': { form: NoFields; reply: HotelScreenConditions }
  'Hotel/NearSale': { form: NearSaleForm; reply: HotelSummary[] }
  'Hotel/select': { form: HotelSearchForm; reply: HotelSummary[] }
  'Hotel/Info': { form: { HotelId: Id }; reply: HotelProfile }
  'Hotel/RoomList': { form: HotelStayForm; reply: RoomRatePlan[] }
  /** `Page` counts from 0; `Item` is the size of a page. */
  'Hotel/CommentList': {
    form: { HotelId: Id; HasImage: 0 | 1 | '0' | '1'; Page: number; Item: number }
    reply: HotelReview[]
  }
  /** `Page` counts from 1; `EndPage` is the size of a page. */
  'Hotel/HotelFunList': { form: { HotelId: Id; Page: number; EndPage: number }; reply: HotelPresellRow[] }
  'ManageUser/HotelPosterQRCode': { form: { HotelId: Id; CodeType: 0 }; reply: { HotelImgUrl?: string } }
  'HotelAdmin/GetRoomQRCode': {
    form: { iHotelId: Id; fk_room_id: Id; StartTime?: string; EndTime?: string; SpecsId?: Id }
    reply: { ProductQRCode: string }
  }
}
