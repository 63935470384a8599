// What a list of rooms sells. A variant and its price are settled here, where the list is read: the sheet, its code, the
// booking form and the order take both from here.
import { asRead, rowsOf, sameId } from '@/common/calls/reply'
import { inDayOrder } from '@/common/values/dates'
import { formatMoney, sumOf } from '@/common/values/money'
import type { RatePlanPrice, RoomPackage, RoomRatePlan } from '@/services/hotel/catalogue'

/** A price variant ("spec") of a package. */
export interface Variant {
  /** 0 is the plain rate. */
  SpecsId: number
  /** Its first night, which also has its name and terms. */
  first: RatePlanPrice
  nights: RatePlanPrice[]
  /** One room for the whole stay. */
  price: number
  /** The same for a card holder, who pays the regular price of a night without another; 0 when no night has one. */
  vipPrice: number
}

/** The entries of a package's `Prices`; none when the text is absent or malformed. */
function parsePrices(text: string | null | undefined) {
  try {
    return rowsOf(asRead(JSON.parse(text ?? '')) as RatePlanPrice[])
  } catch {
    return []
  }
}

/** The variants in a package's `Prices`. With a `Type`, all entries are one. */
export function variantsOf(Prices: string | undefined, Type?: number | string) {
  const entries = parsePrices(Prices)
  const idOf = (night: RatePlanPrice) => Number((Number(Type) ? entries[0]! : night).SpecsId) || 0
  return [...new Set(entries.map(idOf))].map((SpecsId): Variant => {
    const nights = inDayOrder(
      entries.filter(night => idOf(night) === SpecsId),
      night => night.pdate,
    )
    const isMember = ({ vipPrice }: RatePlanPrice) => Number(vipPrice) > 0
    return {
      SpecsId,
      first: nights[0]!,
      nights,
      price: sumOf(nights.map(night => night.price)),
      vipPrice: nights.some(isMember)
        ? sumOf(nights.map(night => (isMember(night) ? night.vipPrice : night.price)))
        : 0,
    }
  })
}

/** A package at one of its variants, if it has any: what is tapped, and booked. */
export interface Offer extends RoomPackage {
  RatePlanId: number
  variant?: Variant
  /** The variant's own. The plain rate goes by the package's, unless it is picked among the others. */
  terms?: RatePlanPrice
  /** Only of the package as it is listed: the same at each of its variants. */
  variants?: VariantOffer[]
}

export type VariantOffer = Offer & { variant: Variant }

export interface OfferedRoom extends RoomRatePlan {
  SetMeal: Offer[]
}

/** Each package of the row at the variant whose price the list shows. */
export function offeredRoom(row: RoomRatePlan): OfferedRoom {
  const SetMeal = rowsOf(row.SetMeal).map((plan, index): Offer => {
    const offerAt = <One extends Variant | undefined>(variant: One, terms?: RatePlanPrice) => ({
      ...plan,
      variant,
      terms,
      RatePlanId: plan.RatePlanId || row.RatePlanId,
      VIPPrice: formatMoney(variant?.vipPrice || row.VIPPrice),
      // A rate that cannot be cancelled must not go under the package's free cancellation.
      Cancel: terms?.cancel || plan.Cancel,
    })
    const all = variantsOf(plan.Prices, row.Type)
    const named = all.find(one => sameId(one.SpecsId, row.SpecsId))
    // The row names the variant of its first package. That of another is told by what it costs.
    const shown = (!index && named) || [named, ...all].find(one => one?.price === Number(plan.Price)) || named
    const variants = all.map(one => ({
      ...offerAt(one, one.first),
      Stock: one.first.stock,
      RatePlanName: one.first.SpecsName,
    }))
    return { ...offerAt(shown, shown?.SpecsId ? shown.first : undefined), variants }
  })
  return { ...row, SetMeal, VIPPrice: SetMeal[0]?.VIPPrice ?? row.VIPPrice }
}
