import type { Acknowledged, Id, NoFields } from '../envelope'

export interface PointsExchangeOrder {
  OrderNo: string
  /** 0 unused, 1 used. */
  IsUsed: number | string
  /** Both with a "T" between date and time. */
  StartDate: string
  ExpriationDate: string
  Number: number
  ImageUrl: string
  ShopName: string
  ShopTel: string
  ProductName: string
  /** Points for one. */
  Price: number
  UserName: string
  LinkTel: string
}

/** `Price` is points for one; `Number` what is left; `PointAmount` the traveller's points at the hotel `ShopId`. */
export interface PointProduct {
  ProductId: Id
  ShopId: Id
  ProductName: string
  ImageUrl: string
  Price: number
  Number: number
  SaledNumber: number
  Stock: number
  ProductNote: string
  PointAmount: number
}

export interface ExchangeEndpoints {
  /** `shopid` is the hotel's id. */
  'MembershipPointOrder/GetMerchantPointProductsAsync': {
    form: { PageNumber: number; PageSize: number; ProductName: ''; shopid: Id }
    reply: { Data?: PointProduct[] }
  }
  'MembershipPointOrder/GetPointProductInfoAsync': { get: true; form: { ProductId: Id }; reply: PointProduct }
  'MembershipPointOrder/ProductExchangeAsync': {
    form: { ShopId: Id; ProductId: Id; UserName: string; LinkTel: string; Number: number }
    reply: Acknowledged
  }
  'Integral/GetMemberPointForHotels': {
    form: NoFields
    reply: { PointsAmount: number; UsedPoints: number; Data: { HotelId: Id; HotelName: string; PointAmount: number }[] }
  }
  /** An empty `iState` asks for all. */
  'MembershipPointOrder/MembershipPointOrders': {
    form: { PageNumber: number; PageSize: number; iState: string }
    reply: { Data: PointsExchangeOrder[] }
  }
}
