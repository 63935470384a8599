/*
 * Types the calls that list partner merchants and products for a hotel and change which of them
 * are bound or shown. Both merchant lists share one row type. A product row also carries `MID`,
 * which `HotelAdmin/HotelFunShow` wants beside an `ID`, while `HotelAdmin/HotelFunNotShow` takes
 * the `ID` alone.
 */
import type { Acknowledged, Id } from '../envelope'

export interface PartnerMerchantRow {
  pk_id: Id
  PoiName: string
  headimgurl: string
  BusinessTime: string
  Address: string
}

export interface PartnerProductRow {
  pk_id: Id
  MID: Id
  Product: string
  HeadImg: string
  OriginalPrice: number
  Price: number
  MinBuy: Id
  MaxBuy: Id
  BindState: number
}

/**
 * `Status` is a literal in each list, 1 for merchants and 0 for products, so any other value fails
 * to compile.
 */
export interface HotelPartnerEndpoints {
  'HotelAdmin/HotelPoisList': { form: { Page: number; Status: 1 }; reply: PartnerMerchantRow[] }
  'HotelAdmin/HotelNotShow': { form: { id: Id }; reply: Acknowledged }
  'HotelAdmin/SFun': { form: { Page: number; Status: 1; KeyWord: string }; reply: PartnerMerchantRow[] }
  'HotelAdmin/HotelFunBind': { form: { ID: Id }; reply: Acknowledged }
  'HotelAdmin/HotelFunList': { form: { Page: number; Status: 0; STime: string }; reply: PartnerProductRow[] }
  'HotelAdmin/HotelFunShow': { form: { ID: Id; MID: Id }; reply: Acknowledged }
  'HotelAdmin/HotelFunNotShow': { form: { ID: Id }; reply: Acknowledged }
}
