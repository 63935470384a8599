import type { Id } from '../envelope'

/** 0 all, 1 桑拿.沐足, 2 棋牌.KTV, 3 餐饮.健身, 4 其他. */
export type VenueClass = 0 | 1 | 2 | 3 | 4

export interface VenueCarouselItem {
  PoiID: Id
  PoiName: string
  img: string
  Price?: number
}

export interface VenueSummary {
  PoiID: Id
  PoiName: string
  ImageUrl: string
  Rate: string
  distance: string
  Price: number
  ProductName: string
  type: Id
}

export interface RecreationProduct {
  ProductId: Id
  ProductName: string
  HeadImg: string
  VNPrice: number
  MarketPrice: number
  bShowReward: number
  first_cash: number
  imgs: { ImageUrl: string }[]
  ProductDetailList: {
    productDescription: string
    Refund: { Lable: string; Text: string }[]
    RoomFacList: { Title: string; Text: { RoomFac: string }[] }[]
  }[]
}

export interface DayPriceItem {
  Id: Id
  SaleDate: string
  Price: number
}

export interface ProductPriceType {
  PriceName: string
  ProductPriceItems: DayPriceItem[]
}

/** A product as its order form needs it. */
export interface VenueProductTerms {
  PoiName: string
  ProductName: string
  ProductPrices: ProductPriceType[]
  MinNum: number
  MaxNum: number
  IsSend: boolean
  /** The traveller's address to preselect. */
  AddressId?: Id
  /** A sentence, not the minutes that the merchant gave. */
  BookAheadMin: string
  ServiceTel: string
  PlatformTel: string
  ProductDescription: string
  RefundNote: string
}

export interface VenueDetail {
  PoiID: Id
  PoiName: string
  Address: string
  Latitude: string
  Longitude: string
  Rate: string
  Description: string
  HotelId?: Id
  /** The codes of its fan groups. */
  qrCodeImdArray?: string[]
  List?: RecreationProduct[]
}

export interface VenueReview {
  headimgurl: string
  realname: string
  Rate: string
  comment: string
  Image: string[]
  createTime: string
  Reply?: string
}

export interface PeriodCard {
  Id: Id
  iFunId: Id
  vFunName: string
  vCardName: string
  iPrice: number
  Phone: string
  ServiceTel: string
  CardImages: { url: string }[]
  vDescription: string
  bShowReward: number
  iFirstAwardAmount: number
}

export interface VenueEndpoints {
  /** `SID` only for a known `HotelId`: it narrows the venues to class 2, and `Message` is then the page's title. */
  'Tour/SetHome': { form: { HotelId?: Id }; reply: { SID?: Id; Message?: string } }
  /** `type`: 0 banners, 1 hot picks. `Key` is the city. */
  'Fun/FunImage': {
    form: { Key?: string; type: 0 | 1; Page: number; PageSize: number; Class: VenueClass }
    reply: { VipHomeCarouselList: VenueCarouselItem[] }
  }
  'Fun/FindNeighFun': {
    form: {
      PoiName?: string
      longitude?: Id
      latitude?: Id
      Page: number
      PageSize: number
      City: string
      Class: VenueClass
    }
    reply: VenueSummary[]
  }
  'Fun/PerimeterPoiName': {
    form: { PoiName: string; PageSize: number }
    reply: Pick<VenueSummary, 'PoiID' | 'PoiName' | 'type'>[]
  }
  'Fun/NewPeripheralFunDetail': { form: { poiid: Id; type: 2 }; reply: VenueDetail }
  'Fun/PoiImage': { form: { poiid: Id; type: 2 }; reply: { Image: string }[] }
  /** `HotelId` is the venue's id, as is `poiid`. `NotImage` "1" asks for those with pictures. */
  'Fun/SelectProductComment': {
    form: { HotelId: Id; NotImage: string; Page: number; PageSize: number; type: 2; poiid: Id }
    reply: VenueReview[]
  }
  'Fun/GetFunProduct': { form: { fun_product_id: Id; bIncludePrice?: false }; reply: VenueProductTerms }
  /** `PriceId` names product, day and price. Answers the order's id. */
  'Fun/AddFunOrderAsync': {
    form: {
      PriceId: Id
      contact_name: string
      num: number
      contact_mobile: string
      remark: string
      iShareUserId?: Id
      address?: string
      AddressId?: Id
    }
    reply: Id
  }
  /** `iProductType`: 0 a voucher, 1 a venue's product. */
  'Fun/PromotionPoster': { form: { iProductId: Id; iProductType: 0 | 1 }; reply: { PromotionPosterImgUrl: string } }
  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardsAsync': {
    form: { iFunId: Id; vCardName?: string }
    reply: PeriodCard[]
  }
  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardQrCode': {
    form: { iFunId: Id; Id: Id; iSaleUserId?: Id }
    reply: string
  }
  'LimitedTimeMembershipCard/AddLimitedTimeMembershipCardOrderAsync': {
    form: { iCardId: Id; iNum: number; vContactPerson: string; vContactPhone: string; iSaleUserId: Id }
    reply: { Id: Id }
  }
}
