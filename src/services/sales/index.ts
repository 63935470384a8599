import type { SignInResult } from '../account'
import type { Acknowledged, Id, NoFields } from '../envelope'

export interface SalesMerchant {
  PoiID: Id
  PoiName: string
  /** The hotel that is bound to it; 0 or absent when there is none. */
  iHotelId?: number
}

export interface SalesHotel {
  pk_id: Id
  name: string
  /** The merchant that is bound to it; 0 or absent when there is none. */
  iFunId?: number
}

export interface SalesProduct {
  pk_id: Id
  FunId: Id
  /** 0 a presale voucher; any other a venue's product. */
  ProductType: number
  HeadImg: string
  Product?: string
  /** Stands in for an empty `Product`. */
  vProductName?: string
  Price: number
  UserReward: number
  /** The number sold. The service spells it so. */
  SaldNum: number
  bFavorite: number
}

export interface SalesPoster {
  PromotionPosterImgUrl: string
  ProductName: string
  FunId: Id
  FunName: string
}

/** The traveller's own wallet, which `ManageUser/CashUser` pays out. */
export interface SalesReward {
  /** What may be claimed now. */
  CashAmount: number
  UnsettledAmount: number
  /** Without `CashAmount`, which the page adds to it. */
  SettledAmount: number
}

/** The `SortType` of the products. `favourites` lists only the caller's own. */
export const SalesSort = { newest: 0, reward: 1, sold: 2, favourites: 3 } as const

export const QrCodeClassify = { memberCard: 0, deposit: 1, staff: 2, link: 3 } as const

type ProductForm = { iProductId: Id; iProductType: number }
/** An empty `City` means everywhere. */
type CityForm = { City: string; Class: 0; PageSize: number }

export interface SalesEndpoints {
  /** Also before a region agent's `Base/ForgetPassword`. */
  'HotelSalesManage/SendVerificationCode': { form: { mobile: string }; reply: Acknowledged }
  'HotelSalesManage/Login': {
    form: { CerificationCode: string; UserName: string; LoginType: 3; DeviceNumber: string }
    reply: SignInResult
  }
  'HotelSalesManage/GetMember': { form: NoFields; reply: SalesReward }
  'HotelSalesManage/FindNeighFun': { form: CityForm & { PoiName: string; Page: 1 }; reply: SalesMerchant[] }
  'HotelSalesManage/Select': { form: CityForm & { keywords: string }; reply: SalesHotel[] }
  /** Answers the merchant for `iFunId`, the hotel for `iHotelId`. */
  'HotelSalesManage/GetBindShop': { form: { iFunId: Id } | { iHotelId: Id }; reply: SalesMerchant[] | SalesHotel[] }
  /** Answers all rows at once. */
  'HotelSalesManage/GetProducts': {
    form: { iFunId: Id; Page: 1; SortType: number; vSearchValue: string }
    reply: SalesProduct[]
  }
  'HotelSalesManage/AddFunProductFavoritesAsync': {
    form: ProductForm & { iFunId: Id; iState: 0 | 1 }
    reply: Acknowledged
  }
  'HotelSalesManage/PromotionPoster': { form: ProductForm; reply: SalesPoster }
  'HotelSalesManage/GetProductQRCode': { form: ProductForm; reply: { ProductQRCode: string } }
  'HotelSalesManage/GetHotelQrCode': { form: { HotelId: Id }; reply: { HotelImgUrl: string } }
  /** Answers the address of a picture. */
  'HotelSalesManage/CreateQrCode': {
    form: { HotelId: Id; QrCodeClassify: number; CodeType?: number; QrCodeString?: string }
    reply: string
  }
}
