import type { Acknowledged, Id, NoFields } from '../envelope'

export interface LocalDealOrder {
  /** The order's id. */
  BookNumber: Id
  OrderNumber: string
  /** 0 unpaid, 1 and 2 paid, 3 used, 5 refund asked, 6 refunded. */
  Status: number | string
  face_img: string
  /** The deal's name. */
  HotelName: string
  /** The quantity. */
  RoomNumber: number
  /** The price of one. */
  OrderPrice: number
  GuestName: string
  GuestMobile: string
  idCard?: string
  Address?: string
  /** As the buyer typed it. */
  travelDate?: string
  CreateDate: string
  /** 1 WeChat Pay, 2 Alipay, 3 UnionPay, 4 points. */
  PayType?: number | string
  iHotelId?: Id
  iBalanceAmount?: number
}

interface DealAction {
  get: true
  form: { orderId: Id; orderNo: string }
  reply: Acknowledged
}

export interface LocalDealSite {
  /** Never changes: a phone keeps the list of sites for good. */
  id: Id
  city: string
  is_hot: number
}

export interface LocalDealSummary {
  product_id: Id
  face_img: string
  distance: number | string
  title: string
  sale_price: number
  origin_price: number
  sale_amount: number
}

export interface LocalDealProduct {
  product_title: string
  title: string
  loop_img?: { url: string }[]
  face_img: string
  /** 0 needs no booking, 1 online, 2 by telephone, whatever the partner's own code for that is. */
  booking_type: number
  channel_stock: number
  sale_amount: number
  end_time: string
  origin_price: number
  productkey: string
  single_min: number
  single_max: number
  /** These three are 1 when an order needs it. */
  order_show_id_card: number
  order_show_date: number
  booking_show_address: number
}

export interface LocalDealPackage {
  sub_title: string
  sale_price: number
  skukey: string
  sku_id: Id
}

export interface LocalDealStore {
  name: string
  address: string
  distance: number | string
  latitude: Id
  longitude: Id
  phone_number: string
}

export interface LocalDealPage<Row> {
  data?: { data: Row[]; last_page: number }
}

interface Position {
  lon?: Id
  lat?: Id
}

/** Only what `Jutk/get…` answers lies under `data`. */
export interface DealEndpoints {
  'Jutk/getCityId': { get: true; form: Position; reply: { data?: { city: string; id: Id } } }
  'Jutk/GetCitys': { get: true; form: NoFields; reply: { data?: LocalDealSite[] } }
  /** `lid` is the site's id. `sort` asks for the newest, the nearest or the best sold first. */
  'Jutk/GetLocalGoods': {
    get: true
    form: Position & { lid?: Id; page: number; sort: 'new' | 'location' | 'sale'; pageSize: number }
    reply: LocalDealPage<LocalDealSummary>
  }
  'Jutk/GetProductInfo': { get: true; form: { pid: string }; reply: { data?: LocalDealProduct } }
  'Jutk/GetProductPriceList': { get: true; form: { pid: string }; reply: { data?: LocalDealPackage[] } }
  'Jutk/GetProductDetails': { get: true; form: { pid: string }; reply: { data?: { content: string } } }
  'Jutk/GetStoreList': {
    get: true
    form: Position & { pid: string; page: number; pageSize: number }
    reply: LocalDealPage<LocalDealStore>
  }
  /** `locationId` is the site where the buyer is, perhaps empty, and not the deal's. */
  'Jutk/CreateLLYOrder': {
    form: Record<
      | 'productkey'
      | 'skukey'
      | 'shareUerId'
      | 'product_id'
      | 'sku_id'
      | 'locationId'
      | 'customerName'
      | 'customerTel'
      | 'quantity'
      | 'skuName'
      | 'price'
      | 'address'
      | 'idCard'
      | 'travelDate'
      | 'face_img',
      Id
    >
    reply: { OrderId: Id; OrderNo: string }
  }
  /** `status`: -1 all, 0 unpaid, 1 paid, 6 refunded. */
  'jutk/LLYOrderList': {
    get: true
    form: { page: number; pageSize: number; status: number | string }
    reply: { Data: LocalDealOrder[]; TotalPages: number }
  }
  'Jutk/LLYOrderDetail': { form: { OrderNo: string; OrderId: Id }; reply: LocalDealOrder }
  'jutk/LLYRefundOrder': DealAction
  /** Deletes the order, and cancels an unpaid one. */
  'jutk/LLYOrderSetNoShow': DealAction
}
