import type { Id } from '../envelope'

export interface PoiKeys {
  PoiID: Id
  /** The supplier's product type; 2 is goods of the mall. */
  type: number | string
}

export interface HotPushItem extends PoiKeys {
  PoiName: string
  Image: string
  newprice?: number
  oldprice?: number
}

export interface TravelPoiCard extends PoiKeys {
  PoiName: string
  ImageUrl: string
  Rate: string
  distance: string
  City: string
  /** The lowest selling price, not what the supplier is paid. */
  SettlementPrice: number
  Price: number
  ProductName: string
}

interface Labelled {
  Lable: string
  Text: string
}

export interface TravelPackage {
  ProductId: Id
  type: number | string
  RoomID: Id
  ProductName: string
  /** The booking notice, in words. */
  BookAheadMin: string
  VNPrice: number
  imgs: { ImageUrl: string }[]
  RoomDetailList: {
    RoomDetail: Labelled[]
    productDescription: string
    Refund: Labelled[]
    RoomFacList: { Title: string; Text: { RoomFac: string }[] }[]
  }[]
}

export interface TravelPoiDetail {
  PoiName: string
  Rate?: string
  CommentCount: number
  Address: string
  Latitude: string
  Longitude: string
  Description: string
  List?: TravelPackage[]
}

export interface TravelDayPrice {
  year: number
  month: number
  day: number
  week: string
  price: number
}

/** `past` is true on the days that can be booked. */
export interface TravelPriceMonth {
  year: number
  month: number
  week: number
  arr: { key: number; day: number; past: boolean; price: number }[]
}

export interface TravelProductTerms {
  PoiName: string
  ProductName: string
  RefundType: string
  RefundNote: string
  BookAheadMin: string
  ProductDescription: string
  MinNum?: number
  MaxNum?: number
  PriceType: Id
  /** Travellers to describe: "0" none; "-1", "-2", "-3" one per 1, 2, 3 units, rounded up; above 0 so many per unit. */
  PeopleNum: string
  /** These four are set when they are "true". */
  BoolCName: string
  BoolMobile: string
  BoolCredential: string
  BoolEmail: string
  CredentialdyList: { item: string; name: string }[]
}

export interface NearbyFilter {
  city?: string
  City?: string
  PoiName?: string
  Tags?: string
  /** 2 asks for attraction tickets; the `type` of a row is another code. */
  ProductType?: 2
}

interface Paging {
  Page: number
  PageSize: number
}

export interface TravelCatalogueEndpoints {
  'ZIV_Exhibition/HotProductPois': {
    form: { Key: string }
    reply: { VipHomeCarouselList: (PoiKeys & { img: string })[] }
  }
  'ZIV_Exhibition/NewGitTour': { form: Paging; reply: HotPushItem[] }
  'ZIV_Exhibition/FindNeighPosition': {
    form: NearbyFilter & Paging & { latitude?: Id; longitude?: Id }
    reply: TravelPoiCard[]
  }
  'ZIV_Exhibition/PerimeterPoiName': {
    form: { PoiName: string; PageSize: number }
    reply: (PoiKeys & { PoiName: string })[]
  }
  'ZIV_Exhibition/PerimeterLabel': {
    form: { City: string }
    reply: { CityImage: string; CityPinYin: string; List: { Label: string }[] }[]
  }
  'ZIV_Exhibition/PoiImage': { form: { poiid: string; type: string }; reply: { list: { Image: string }[] } }
  'ZIV_Exhibition/NewPeripheralTourDetail': {
    form: { poiid: string; type: string; ProductType: string; date: string }
    reply: TravelPoiDetail
  }
  /** Only days that can be booked, from `date` or the next one on sale: the app preselects the first. */
  'ZIV_Exhibition/ProductMoneyDay': { form: { ProductID: string; date: string; type: string }; reply: TravelDayPrice[] }
  'ZIV_Exhibition/ProductMoneyMonth': { form: { ProductID: string; type: string }; reply: TravelPriceMonth[] }
  'ZIV_Exhibition/productDetails': { form: { ProductID: string; CheckInDate: string }; reply: TravelProductTerms }
  /**
   * `Travelling_PeopleListString` is a JSON list whose keys end in the traveller's position: `CName0`, `Mobile0`,
   * `Certificate_number0`. `PartnerOrderId` is the order's number, elsewhere `order_no`.
   */
  'ZIV_Exhibition/CreateProduct': {
    form: Record<
      | 'UseDate'
      | 'email'
      | 'CName'
      | 'Mobile'
      | 'Remark'
      | 'ProductID'
      | 'credentialType'
      | 'Travelling_PeopleListString'
      | 'RoomID',
      string
    > & { PriceType: Id; Qunatity: number }
    reply: { PartnerOrderId: string }
  }
}
