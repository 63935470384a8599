import { text } from '@/common/values/text'
import type { HotelLine } from '@/components/audit/WorkHotelList.vue'
import type { ProviderHotelRow } from '@/services/provider'

export const contactOf = ({ proposer, mobile }: ProviderHotelRow, noMobile = '') =>
  text`${proposer} (${mobile || noMobile})`

/** What the lists say of a hotel that is in business. */
export const tradeLines = (hotel: ProviderHotelRow, noMobile?: string): HotelLine[] => [
  ['开房数', hotel.order_count],
  ['总金额', `￥${hotel.order_amount || 0}`],
  ['联系人', contactOf(hotel, noMobile)],
  ['所属区域', hotel.area],
]
