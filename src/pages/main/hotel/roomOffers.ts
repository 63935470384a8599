// How the rows of a room list become what is shown, and what is handed to the booking form.
import { rowsOf, sameId } from '@/common/calls/reply'
import { atLeastOne, parsePrices } from '@/common/hotel/roomBooking'
import { isBeforeDawn, nightsOf, stayForm, type Stay } from '@/common/hotel/stay'
import type { Check } from '@/common/page/forms'
import { $_getDateStr, $_getManDay, addDays } from '@/common/values/dates'
import { accDiv, formatMoney, sumOf } from '@/common/values/money'
import type { RatePlanPrice, RoomPackage, RoomRatePlan } from '@/services/hotel/catalogue'

/** A card of the hotel page: all rows of one name. Its prices are those of the first row. */
export interface RoomCard extends RoomRatePlan {
  SetMeal: RoomPackage[]
  /** Every night of every spec. */
  priceslist: RatePlanPrice[]
  /** The first night of each spec. */
  prolist: RatePlanPrice[]
}

export function roomCard(row: RoomRatePlan): RoomCard {
  const VIPPrice = formatMoney(row.VIPPrice)
  const SetMeal = rowsOf(row.SetMeal).map((plan, index) => ({
    ...plan,
    VIPPrice,
    RatePlanId: index ? plan.RatePlanId : row.RatePlanId,
  }))
  const priceslist = parsePrices(SetMeal[0]?.Prices)
  const prolist = priceslist.filter(night => night === priceslist.find(one => isOfSpec(one, night)))
  const hasBreakfast = row.RatePlanName && !/无早|不含/.test(row.RatePlanName)
  return { ...row, RatePlanName: hasBreakfast ? row.RatePlanName : '无早', VIPPrice, SetMeal, priceslist, prolist }
}

export function roomCards(reply: RoomRatePlan[]) {
  const cards = new Map<string, RoomCard>()
  for (const card of rowsOf(reply).map(roomCard)) {
    const listed = cards.get(card.Name)
    if (listed) listed.SetMeal.push(...card.SetMeal.slice(0, 1))
    else cards.set(card.Name, card)
  }
  return [...cards.values()]
}

const isOfSpec = (night: RatePlanPrice, spec: RatePlanPrice) => sameId(night.SpecsId ?? 0, spec.SpecsId ?? 0)

/** A price for the whole stay, per night. */
export const countAverage = (total: number | string | undefined, nights: number) => formatMoney(accDiv(total, nights))

/** One room of a spec for the whole stay. A night without a member price costs a member the regular one. */
export function specTotal(room: RoomCard, spec: RatePlanPrice, member = false) {
  const nights = room.priceslist.filter(night => isOfSpec(night, spec))
  return sumOf(nights.map(({ price, vipPrice }) => (member && Number(vipPrice) > 0 ? vipPrice : price)))
}

export function specRules({ iBeforehandBuyDay, iStayDays }: RatePlanPrice, stay: Stay): Check[] {
  const ahead = Number(iBeforehandBuyDay)
  const needed = ahead - (isBeforeDawn() ? 1 : 0)
  return [
    [!ahead || $_getManDay($_getDateStr(), stay.come) >= needed, `该价格需提前${ahead}天预订`],
    [nightsOf(stay) >= (Number(iStayDays) || 0), `该价格需连住${iStayDays}天`],
  ]
}

/** The stay at the room's fewest nights; nothing when it is long enough. */
export function stretchedStay({ MinDay }: RoomRatePlan, stay: Stay): Stay | undefined {
  return nightsOf(stay) < Number(MinDay) ? { come: stay.come, leave: addDays(stay.come, Number(MinDay)) } : undefined
}

/** What the traveller books: a room's first package, or one spec of it. */
export interface Offer {
  room: RoomCard
  spec?: RatePlanPrice
}

export const inStock = ({ room, spec }: Offer) => Number(spec ? spec.stock : room.SetMeal[0]?.Stock) > 0

/** The same offer among the rows of another stay, if it can be booked there. */
export function sameOffer({ room: wanted, spec }: Offer, reply: RoomRatePlan[]) {
  const row = rowsOf(reply).find(one => sameId(one.RoomId, wanted.RoomId) && one.RatePlanId === wanted.RatePlanId)
  if (!row) return
  const room = roomCard(row)
  const offer: Offer = { room, spec: spec && room.prolist.find(one => isOfSpec(one, spec)) }
  return (offer.spec || !spec) && inStock(offer) ? offer : undefined
}

/** What every page hands over of a package. */
export const planQuery = (room: RoomRatePlan, plan: RoomPackage, stay: Stay) => ({
  HotelId: room.HotelId,
  RoomId: plan.RoomId,
  RatePlanId: room.RatePlanId,
  RoomName: room.Name,
  ...stayForm(stay),
  Price: plan.Price,
  Prices: plan.Prices,
  Stock: plan.Stock,
  count: nightsOf(stay),
  MaxRoomCount: room.MaxRoomCount,
  MinRoomCount: atLeastOne(room.MinRoomCount),
  Cancel: plan.Cancel,
  RatePlanName: plan.RatePlanName,
})

/** The hotel page tells the form more. */
const plainRateQuery = (room: RoomRatePlan, plan: RoomPackage, stay: Stay) => ({
  oldPrice: plan.OldPrice,
  ...planQuery(room, plan, stay),
  RatePlanId: plan.RatePlanId || room.RatePlanId,
  minBuyNum: 1,
  SpecsId: 0,
  averageVip: '' as const,
  average: 0,
})

export const lastMinuteQuery = (room: RoomRatePlan, plan: RoomPackage, stay: Stay) => ({
  ...plainRateQuery(room, plan, stay),
  vipPrice: parsePrices(plan.Prices).find(night => !Number(night.SpecsId))?.vipPrice ?? '',
})

/** `offer` is in stock, and was loaded for `stay`. */
export function offerQuery({ room, spec }: Offer, stay: Stay, member: boolean) {
  const plan = room.SetMeal[0]!
  return {
    ...plainRateQuery(room, plan, stay),
    MinRoomCount: atLeastOne(plan.MinRoomCount || room.MinRoomCount),
    prolist: JSON.stringify(room.prolist),
    vipPrice: plan.VIPPrice,
    type: room.Type,
    PInfoDatas: room.PInfoDatas,
    ...(spec && {
      Price: spec.price,
      Stock: spec.stock,
      // A rate that cannot be cancelled must not go under the package's free cancellation.
      Cancel: spec.cancel || plan.Cancel,
      RatePlanName: spec.SpecsName,
      minBuyNum: spec.minBuyNum,
      vipPrice: spec.vipPrice,
      SpecsId: spec.SpecsId,
      // The sums themselves: a rounded average times the nights can miss what is charged by a cent.
      averageVip: specTotal(room, spec, member),
      average: specTotal(room, spec),
    }),
  }
}
