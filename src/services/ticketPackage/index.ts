import type { Acknowledged, Id } from '../envelope'

export interface TicketPackageSummary {
  PoiPkId: Id
  HeadImgUrl: string
  PoiName: string
  AppMain: string
  SalePrice: number
  OriginalPrice: number
  /** Yuan for whoever shared the package. */
  RecommendRatio: number
  SalesVolume: number
}

/** What the product sheet shows. */
export interface PackageRoom {
  ProductName: string
  Images: string[]
  BedTypeStr: string
  BedSize: string
  BreakfastStr: string
  Area: number | string
  /**
   * 0 空调, 1 冰箱, 2 电脑, 3 窗户, 4 电视, 5 阳台, 6 独立卫生间, 7 洗漱产品, 8 厨房, 9 拖鞋, 10 热水. A list without 3
   * reads "无窗".
   */
  RoomFac?: number[]
  RoomFacStr: string
  ProductDescription: string
}

export interface PackageProduct extends PackageRoom {
  ProductPkId: Id
  RefundTypeStr: string
  Price: number
  OriginalPrice: number
  RecommendRatio: number
  /** 0 only without a rule: it hides the next two. */
  BookAheadMin: number
  BookAheadDay: number
  BookAheadMinTimeStr: string
}

export interface PackageMeal {
  SetMealName: string
  MealPrice: number
  ProductList: PackageProduct[]
}

export interface TicketPackage {
  PoiName: string
  HotelName: string
  Description: string
  Images: string[]
  Address: string
  Phone: string
  Latitude: Id
  Longitude: Id
  MinProduct?: { Price: number; OriginalPrice: number }
  Meal: PackageMeal[]
  /** The codes of `RoomFac`. */
  RoomFacInt: number[]
  Purchase: string
  Traffic: string
  Graphic: string
}

export interface PackageCalendarDay {
  StockDate: string
  DayNum: number
  /** 1 is Monday, 7 Sunday. */
  WeekNum: number
  Stock: number
  Price: number
  ProductId: Id
  MinNum: number
  MinNight: number
  /** For these two, 0 is no limit. */
  MaxNum: number
  MaxNight: number
}

export interface PackageCalendar {
  /** By the month's heading. */
  Data: Record<string, PackageCalendarDay[]>
  RoomDetail: PackageRoom & { RoomId: Id; NeedCredential: boolean; CredentialType: Id }
  PoiName: string
  RefundNote: string
}

export interface TicketPackageOrderBase {
  OrderId: Id
  OrderNo: string
  /** 0 unpaid, 1 paid, 2 refund under review, 3 refused by the seller, 4 refunded, 5 used, 6 shipped. */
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
  PoiPkId: Id
  Address: string
  RefundNote: string
  OrderDetail: {
    ProductName: string
    CheckInTime: string
    CheckOutTime: string
    Quantity: number
    NightQuantity: number
  }[]
  /** Only when asked with `LoadRoom`; its first product is the booked one. */
  Meal?: PackageMeal[]
}

export interface TicketPackageEndpoints {
  'ZIV_TouristTicket/HomePage': {
    form: { PageSize: number; PageIndex: number; KeyWords: string; City: string }
    reply: { ImageList: { ImageUrl: string; PoiPkId: Id }[]; PoiList: TicketPackageSummary[] }
  }
  'ZIV_TouristTicket/GetHotelProducts': { get: true; form: { PoiPkId: Id }; reply: TicketPackage }
  'ZIV_TouristTicket/GetProductCalendarPrice': { form: { PoiPkId: Id; ProductPkId: Id }; reply: PackageCalendar }
  /** `SaleUserId` shared the package and earns its `RecommendRatio`; it is empty when nobody did. */
  'ZIV_TouristTicket/PlaceOrder': {
    form: Record<
      | 'CheckInTime'
      | 'ProductId'
      | 'Quantity'
      | 'NightQuantity'
      | 'Name'
      | 'Phone'
      | 'Remarks'
      | 'RoomId'
      | 'SaleUserId',
      Id
    > & { CredentialType?: Id; Certificate_Number?: string }
    reply: { OrderId: Id }
  }
  /** `OrderStatus` 99 asks for all. */
  'ZIV_TouristTicket/HotelOrderPage': {
    form: { PageIndex: number; PageSize: number; OrderStatus: number }
    reply: TicketPackageOrder[]
  }
  'ZIV_TouristTicket/HotelOrderDetail': { form: { orderId: Id; LoadRoom?: true }; reply: TicketPackageOrderDetail }
  /** Asks for the refund of an order in state 1, 3 or 6. */
  'ZIV_TouristTicket/CancelHotelOrder': { form: { orderId: Id }; reply: Acknowledged }
  /** Also cancels an unpaid order. */
  'ZIV_TouristTicket/DeleteHotelOrder': { form: { orderId: Id }; reply: Acknowledged }
}
