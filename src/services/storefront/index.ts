import type { Id } from '../envelope'
import type { HotelSummary, PlaceForm } from '../hotel/catalogue'

export interface StorefrontInfo {
  Name: string
  /** How its hotels are drawn: 1 as rows, 2 as wide cards. */
  styleType: number
}

type NearForm = Pick<PlaceForm, 'lat' | 'lng'> & { pk_id: Id }

export interface StorefrontEndpoints {
  'Base/Share': { form: { url: string }; reply: { AppId?: string } }
  'Supplier/GetInfo': { form: { supplierId: Id }; reply: StorefrontInfo }
  /** The service spells the field so. */
  'Supplier/hotelHeadImgList': { form: { iSupplierId: Id }; reply: { vHottelHeadImgurl: string }[] }
  /** `pk_id` is the supplier; `page` counts from 0. */
  'Hotel/NearUserBySupplierId': { form: NearForm & { page: number }; reply: HotelSummary[] }
  /** `pk_id` is a hotel, and the reply those that are tied to it. */
  /** The hotels of the same supplier. */
  'Hotel/NearUser': { form: NearForm; reply: HotelSummary[] }
}
