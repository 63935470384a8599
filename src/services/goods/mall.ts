import type { Acknowledged, Id, NoFields } from '../envelope'
import type { ReceivingAddress } from '../profile'

export interface MallGoodsCard {
  pk_id: Id
  img: string
  name: string
  CommentNum: number
  FavorableRate: string
  newprice: number
  oldprice: number
  stockNum: number
  supplierId: Id
}

export interface MallGoodsDetail {
  pk_id: Id
  Name: string
  Img: string
  Price: number
  oldprice?: number
  /** The reward for recommending it, in yuan. */
  cash?: number
  Stock: number
  Remark: string
  Notice: string
  imglist: string[]
  Mobile: string
  supplierId: Id
}

export interface CartRow {
  Id: Id
  iProductId: Id
  ProductName: string
  ProductImage: string
  /** For one. */
  iPrice: number
  iNum: number
}

export interface SettlementLine extends Omit<CartRow, 'iProductId'> {
  stockNum: number
}

interface GoodsList {
  RecommendHotelList?: MallGoodsCard[]
  suppliername?: string
}

interface Paging {
  Page: number
  PageSize: number
}

/** `pk_id` is the supplier's id, empty from the home banner when the build names no shop for it. */
type SupplierPaging = Paging & { pk_id: Id }

/** "1" the usual order, "2" the highest commission first, "3" by price. */
export type GoodsSort = '1' | '2' | '3'

interface Introduction {
  form: NoFields
  reply: { strhtml: string }
}

export interface MallEndpoints {
  /** `HotelVipList` are the VIP packs, which are goods. `affiliatedId`: 1 to 3 an introduction, 4 goods. */
  'ManageUser/HotelVip': {
    form: Paging
    reply: {
      HotelVipList: MallGoodsCard[]
      VipHomeCarouselList: { img: string; affiliatedId: number; productId: Id }[]
    }
  }
  /** The classes of all goods but the VIP packs. */
  'ManageUser/VipClass': { form: NoFields; reply: { pk_id: Id; name: string }[] }
  /** `type`: 0 the VIP packs, 1 the goods of the class `pk_id`. */
  'ManageUser/SelectProductByClass': { form: Paging & { type: 0 | 1; pk_id?: Id; sort?: GoodsSort }; reply: GoodsList }
  /** `Class` 0 is all classes. */
  'ManageUser/SupplierMall': { form: SupplierPaging & { Class: Id }; reply: GoodsList }
  'Supplier/SupplierKey': { form: SupplierPaging & { Class: 0; Key: string }; reply: GoodsList }
  'Supplier/SupplierRecommend': { form: SupplierPaging; reply: GoodsList }
  'ManageUser/illustration': { form: NoFields; reply: { img: string } }
  'ManageUser/VipDetail': { form: { pk_id: Id }; reply: MallGoodsDetail }
  'Porder/ShareQrCode': { form: { pk_id: Id; imgurl: string }; reply: { imgurl: string } }
  'ManageUser/Distributor': Introduction
  'ManageUser/ServiceProvider': Introduction
  'ManageUser/Agent': Introduction
  'ManageUser/CompanyProfile': Introduction
  'ManageUser/GetUserCart': { form: Paging; reply: { cartList: CartRow[] } }
  'ManageUser/AddUserCart': { form: { iShopId: Id; iProductId: Id; iNum: number }; reply: Acknowledged }
  'ManageUser/UpdateUserCart': { form: { Id: Id; iNum: number } | { DeleteCartIds: Id[] }; reply: Acknowledged }
  /** `productStr`: ids of goods, joined by ",". Each gets a line, in the cart or not, whose `Id` is the cart row's. */
  'ManageUser/UserCartSettle': {
    form: { productStr: string }
    reply: { Address?: ReceivingAddress; Products: SettlementLine[] }
  }
  /** From the cart, only `ShopCartIds` says what is bought; `ProductId` and `Num` are empty. `Area` has no commas. */
  'ManageUser/SubmitUserCart': {
    form: { IsFromCart: boolean; ProductId: Id; Num: Id; ShopCartIds?: string } & (
      { AddressId: Id } | Record<'ContractName' | 'ContractMobile' | 'Area' | 'Address', string>
    )
    /** `type` 1: it has become the travel order `orderNo`. */
    reply: { type: number; orderNo: string; mallOrderId: Id }
  }
}
