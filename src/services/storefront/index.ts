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
  /** All hotels of the supplier that the hotel `pk_id` belongs to. */
  'Hotel/NearUser': { form: NearForm; reply: HotelSummary[] }
}
