import { variantsOf } from '@/common/hotel/offers'
import type { Id } from '@/services/envelope'
import type { RatePlanPrice, RoomRatePlan } from '@/services/hotel/catalogue'

export interface SpecSale extends Pick<RatePlanPrice, 'SpecsId' | 'SpecsName' | 'minBuyNum'> {
  RoomId: Id
  /** One room for the whole stay. */
  total: number
  priced: boolean
}

/** A room's price variants, in the order of their first nights. */
export const specSales = ({ RoomId, Prices }: Pick<RoomRatePlan, 'RoomId' | 'Prices'>) =>
  variantsOf(Prices).map(({ first, price }): SpecSale => {
    const night: RatePlanPrice & { RoomId?: Id } = first
    return { ...night, RoomId: night.RoomId || RoomId, total: price, priced: !!Number(night.price) }
  })
