// How the rows of a room list become what is shown, and what is handed to the booking form.
import { rowsOf, sameId } from '@/common/calls/reply'
import { offeredRoom, type Offer, type OfferedRoom, type Variant } from '@/common/hotel/offers'
import { atLeastOne } from '@/common/hotel/roomBooking'
import { isBeforeDawn, nightsOf, stayForm, type Stay } from '@/common/hotel/stay'
import type { Check } from '@/common/page/forms'
import { $_getDateStr, $_getManDay, addDays } from '@/common/values/dates'
import { accDiv, formatMoney } from '@/common/values/money'
import type { RoomRatePlan } from '@/services/hotel/catalogue'

/** A card of the hotel page. Its "more prices" are the variants of its first package. */
export function roomCard(row: RoomRatePlan): OfferedRoom {
  const hasBreakfast = row.RatePlanName && !/无早|不含/.test(row.RatePlanName)
  const SetMeal = rowsOf(row.SetMeal).map(plan => ({ ...plan, RatePlanId: row.RatePlanId }))
  return { ...offeredRoom({ ...row, SetMeal }), RatePlanName: hasBreakfast ? row.RatePlanName : '无早' }
}

export const variantsIn = ({ SetMeal: [plan] }: OfferedRoom) => plan?.variants ?? []

/** A card lists the variants only where there are several. It can sell one of them when its own price is sold out. */
const isFree = (room: OfferedRoom) =>
  (room.RoomStock > 0 && inStock(room.SetMeal[0])) ||
  (variantsIn(room).length > 1 &&
    variantsIn(room).some(({ variant }) => variant.nights.every(night => night.stock > 0)))

/** All rows of one name make one card, with the prices of the first that is free. */
export function roomCards(reply: RoomRatePlan[]) {
  const rows = rowsOf(reply).map(roomCard)
  return [...new Set(rows.map(row => row.Name))].map(name => {
    const same = rows.filter(row => row.Name === name)
    return same.find(isFree) ?? same[0]!
  })
}

/** A price for the whole stay, per night. */
export const countAverage = (total: number | string | undefined, nights: number) => formatMoney(accDiv(total, nights))

export const totalOf = ({ price, vipPrice }: Variant, member: boolean) => (member && vipPrice) || price

export function offerRules({ terms }: Offer, stay: Stay): Check[] {
  const { iBeforehandBuyDay, iStayDays } = terms ?? {}
  const ahead = Number(iBeforehandBuyDay) || 0
  const needed = ahead - (isBeforeDawn() ? 1 : 0)
  return [
    [!ahead || $_getManDay($_getDateStr(), stay.come) >= needed, `该价格需提前${ahead}天预订`],
    [nightsOf(stay) >= (Number(iStayDays) || 0), `该价格需连住${iStayDays}天`],
  ]
}

/** The stay itself, or one of the room's fewest nights when it is too short. */
export const stretchedStay = ({ MinDay }: RoomRatePlan, stay: Stay): Stay =>
  nightsOf(stay) < Number(MinDay) ? { come: stay.come, leave: addDays(stay.come, Number(MinDay)) } : stay

export const inStock = (offer?: Offer) => Number(offer?.Stock) > 0

/** The same offer among the rows of another stay, if it can be booked there. */
export function sameOffer({ RoomId, RatePlanId, variant, variants }: Offer, reply: RoomRatePlan[]) {
  const SpecsId = variant?.SpecsId ?? 0
  for (const row of rowsOf(reply)) {
    const room = roomCard({ ...row, SpecsId })
    const listed = variants ? room.SetMeal.slice(0, 1) : variantsIn(room)
    const offer = listed.find(one => (one.variant?.SpecsId ?? 0) === SpecsId)
    if (offer && sameId(offer.RoomId, RoomId) && sameId(offer.RatePlanId, RatePlanId) && inStock(offer))
      return { room, offer }
  }
}

const isAlternative = ({ RoomId, SetMeal: [first] }: OfferedRoom, offer: Offer) =>
  offer !== first && sameId(offer.RoomId, RoomId)

/** What every page hands over. */
export const formQuery = (room: OfferedRoom, offer: Offer, stay: Stay) => ({
  HotelId: room.HotelId,
  RoomId: offer.RoomId,
  // A further package goes under the row's rate plan, too, if a room of its own tells it from the first.
  RatePlanId: (isAlternative(room, offer) ? offer : room).RatePlanId,
  RoomName: room.Name,
  ...stayForm(stay),
  Price: offer.Price,
  Prices: offer.Prices,
  Stock: offer.Stock,
  count: nightsOf(stay),
  MaxRoomCount: room.MaxRoomCount,
  MinRoomCount: atLeastOne(room.MinRoomCount),
  Cancel: offer.Cancel,
  RatePlanName: offer.RatePlanName,
  // The plain rate goes without saying.
  ...(offer.variant?.SpecsId && { SpecsId: offer.variant.SpecsId, minBuyNum: offer.variant.first.minBuyNum }),
  ...(Number(room.Type) && { type: room.Type }),
})

/** The hotel page tells the form more. */
export const hotelPageQuery = (room: OfferedRoom, offer: Offer, stay: Stay) => ({
  oldPrice: offer.OldPrice,
  ...formQuery(room, offer, stay),
  RatePlanId: offer.RatePlanId,
  minBuyNum: offer.terms?.minBuyNum ?? 1,
  SpecsId: offer.variant?.SpecsId ?? 0,
  vipPrice: offer.variant?.vipPrice ?? ('' as const),
  averageVip: '' as const,
  average: 0,
})

export function listedRoomQuery(room: OfferedRoom, offer: Offer, stay: Stay, member: boolean) {
  const listed = !offer.variants && offer.variant
  return {
    ...hotelPageQuery(room, offer, stay),
    MinRoomCount: atLeastOne(offer.MinRoomCount || room.MinRoomCount),
    vipPrice: offer.VIPPrice,
    prolist: JSON.stringify(variantsIn(room).map(({ variant }) => variant.first)),
    type: room.Type,
    PInfoDatas: room.PInfoDatas,
    ...(listed && {
      Price: listed.first.price,
      vipPrice: Number(listed.first.vipPrice) || listed.vipPrice,
      averageVip: totalOf(listed, member),
      average: listed.price,
    }),
  }
}
