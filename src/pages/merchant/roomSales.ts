import { parsePrices } from '@/common/hotel/roomBooking'
import { sumOf } from '@/common/values/money'
import type { Id } from '@/services/envelope'
import type { RatePlanPrice, RoomRatePlan } from '@/services/hotel/catalogue'

export interface SpecSale extends Pick<RatePlanPrice, 'SpecsId' | 'SpecsName' | 'minBuyNum'> {
  RoomId: Id
  /** One room for the whole stay. */
  total: number
  priced: boolean
}

/** A room's price variants, in the order of their first nights. */
export function specSales({ RoomId, Prices }: Pick<RoomRatePlan, 'RoomId' | 'Prices'>): SpecSale[] {
  const nights: (RatePlanPrice & { RoomId?: Id })[] = parsePrices(Prices)
  return nights
    .filter((night, index) => nights.findIndex(one => one.SpecsId === night.SpecsId) === index)
    .map(first => ({
      ...first,
      RoomId: first.RoomId || RoomId,
      total: sumOf(nights.filter(night => night.SpecsId === first.SpecsId).map(night => night.price)),
      priced: !!Number(first.price),
    }))
}
