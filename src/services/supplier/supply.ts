// The interface through which another merchant's system sells a supplier's rooms.
import type { Acknowledged, Id } from '../envelope'

type Turnover = `${'WxPay' | 'AliPay'}${'Today' | 'Yesday'}${'Total' | 'PayTotal'}`

/** A `…PayTotal` is the instant discount within its turnover. */
export interface SupplyInterfaceConfig extends Record<Turnover, number> {
  /** -1 while no hotel is supplied. */
  HotelId: number
  HotelName?: string
  RoomList?: { Id: Id; Price: number }[]
  ApiIsEnable: boolean
  NotifyUrl: string
  MerchantId: string
  /** Signs pay links; never shown. */
  Key: string
}

/** `sign`: the MD5 of `HotelId=…&MerchantId=…&OrderNo=…&Price=199.00&RoomId=…&Key=…`, though `Price` is sent as 199. */
export type SupplyPayFields = Partial<Record<'OrderNo' | 'Price' | 'HotelId' | 'RoomId' | 'MerchantId' | 'sign', Id>>

export interface SupplyPayAddress {
  data?: { url?: string }
}

export interface SupplyDemoHotel {
  HotelId: Id
  HotelName: string
  LogoUrl: string
  Remark: string
}

export interface SupplyDemoRoom {
  RoomId: Id
  RoomName: string
  /** Joined by ",". */
  Img: string
  BedType: string
  RatePlanName: string
  Price: number
}

export interface SupplyPriceCheck {
  SaleDate: string
  Price: number
}

/** The JSON body of `HotelSupply/CreateOrder`, which answers `{ data, msg }` without an envelope. */
export interface SupplyOrder {
  MerchantId: string
  OrderNo: string
  HotelId: Id
  RoomId: Id
  TotalPrice: number
  /** The MD5 of `OrderNo`, `HotelId`, `RoomId`, `TotalPrice` and the key, joined by "&". */
  sign: string
  Contact: { Name: string; Mobile: string }
  RoomPrices: { CheckInDate: string; Price: number; RoomCount: number }[]
}

/** `data` is Triple-DES ciphertext in Base64. */
type Sealed = { data?: string }
/** `sign` is the MD5 of `MerchantId`, the fields in the order given here, and the key, joined by "&". */
type Signed<Fields> = Fields & { MerchantId: string; sign: string }

export interface HotelSupplyEndpoints {
  /** Saves a `HotelId` above 0; with any other it only reads. */
  'HotelSupply/SaveApiConfig': { form: { UserId: Id; HotelId: Id }; reply: SupplyInterfaceConfig }
  'HotelSupply/ChangeApiNotifyUrl': { form: { UserId: Id; NotifyUrl: string }; reply: Acknowledged }
  /**
   * WeChat may return the buyer while they are still paying. So let it return to a page of your own, which leads on to
   * `Return_Url` once it is paid, and to the same with `type=0` once it can't be paid any more.
   */
  'HotelSupply/supplyWxPayLink': {
    get: true
    form: SupplyPayFields & { PayType: 1; Return_Url: string }
    reply: SupplyPayAddress
  }
  /** Sends no `Return_Url`. Do the same with `<main root>#/pages/merchantEnter/supplier/supplyPay-alipay?type=1`. */
  'HotelSupply/supplyAliPayLink': { get: true; form: SupplyPayFields; reply: SupplyPayAddress }
  'HotelSupply/HotelInfoList': { get: true; form: { MerchantId: string }; reply: { data?: SupplyDemoHotel[] } }
  'HotelSupply/GetRoomPrice': { form: Signed<{ HotelId: Id; SaleDate: string }>; reply: Sealed }
  'HotelSupply/CheckRoomPrice': {
    form: Signed<{ HotelId: Id; RoomId: Id; Price: number; CheckDate: string }>
    reply: Sealed
  }
  'HotelSupply/OrderPayNotify': {
    form: Signed<{ OrderNo: string; TotalPrice: number; PayTime: string }>
    reply: Acknowledged
  }
}
