// One order for each leg, or none at all.
import { endClaims } from '@/common/calls/once'
import { failedWith, messageOf, rowsOf, sameId, type Failure, type Once, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { accMul, sumOf } from '@/common/values/money'
import { text } from '@/common/values/text'
import type { FlightPassenger } from '@/services/flight/booking'
import type { Leg } from '../fares'

export interface Party {
  passengers: FlightPassenger[]
  contact: string
  contactMob: string
}

export const AMPLE = 99

/** The fewest seats of any leg; 0 when none tells. */
export function seatLimit(legs: Leg[]) {
  const counts = legs
    .map(({ fare }) => (fare.cabinCount === 'A' ? AMPLE : parseInt(String(fare.cabinCount))))
    .filter(count => count >= 0)
  return counts.length ? Math.min(...counts) : 0
}

export const feesOf = (legs: Leg[]) => sumOf(legs.flatMap(({ flight }) => [flight.arf, flight.tof]))

export const tripPrice = (legs: Leg[], passengers: number) =>
  accMul(sumOf([feesOf(legs), ...legs.map(leg => leg.fare.barePrice)]), passengers)

const NO_ORDER = '生成订单失败'

const orWith = ({ failure, once }: { failure?: Failure; once?: Once }, fallback: string): Outcome<never> => ({
  ok: false,
  failure: failure && { data: { ...failure.data, Message: messageOf(failure, fallback) } },
  once,
})

const clock = (time: string) => text`${time}`.replace(':', '')

async function orderLeg(
  { flight, fare, flightNum, dptCity, arrCity }: Leg,
  { passengers, ...contact }: Party,
): Promise<Outcome<string>> {
  const { barePrice, price, basePrice, businessExt, cabin, policyType, wrapperId } = fare
  const check = await $post('Flight/PriceCheck', {
    ticketPrice: fare.vppr,
    barePrice,
    price,
    basePrice,
    businessExt,
    carrier: flight.carrier,
    flightNum,
    cabin,
    tag: fare.prtag,
    from: flight.depCode,
    to: flight.arrCode,
    policyType,
    wrapperId,
    startTime: flight.date,
    client: fare.domain,
    policyId: fare.Policyid,
    dptTime: flight.btime,
  })
  if (!check.ok) return orWith(check, 'BK校验失败')

  const { extInfo, priceInfo, expressInfo, bookingTag, flightInfo } = check.data
  const [adult] = rowsOf(priceInfo?.priceTag?.ADU)
  const [child] = rowsOf(priceInfo?.priceTag?.CHI)
  const [invoiceType] = Object.keys(expressInfo?.invoiceType ?? {})
  const [checked] = rowsOf(flightInfo)
  const isChild = (one: FlightPassenger) => sameId(one.age_type, 1)
  if (!extInfo || !adult || !invoiceType || !checked || (!child && passengers.some(isChild)))
    return failedWith(NO_ORDER)

  const order = await $post('Flight/FlightOrder', {
    ...contact,
    fuelTax: flight.tof,
    constructionFee: flight.arf,
    productTag: extInfo.tag,
    flyFund: false,
    isUseBonus: false,
    printPrice: adult.viewPrice,
    yPrice: extInfo.ticketPirce,
    contactPreNum: 86,
    invoiceType,
    sjr: '',
    address: '',
    xcd: '',
    xcdMethod: '',
    bxInvoice: '',
    bookingTag,
    passengerCount: passengers.length,
    qt: extInfo.qt,
    clientSite: extInfo.clientId,
    flightInfo: JSON.stringify({
      flightNum,
      flightType: 1,
      stopInfo: 0,
      deptAirportCode: flight.depCode,
      arriAirportCode: flight.arrCode,
      deptCity: dptCity,
      arriCity: arrCity,
      deptDate: flight.date,
      deptTime: clock(flight.btime),
      arriTime: clock(flight.etime),
      cabin: extInfo.cabin,
      childCabin: checked.childCabin || 'Y',
    }),
    passengers: JSON.stringify(
      passengers.map(one => ({
        name: one.username,
        ageType: one.age_type,
        cardType: one.card_type,
        cardNo: one.card_no,
        sex: one.sex,
        birthday: one.birthday,
        passengerPriceTag: isChild(one) ? child!.tag : fare.prtag,
        bx: false,
        flightDelayBx: false,
        tuipiaoBx: false,
      })),
    ),
  })
  if (!order.ok) return orWith(order, NO_ORDER)
  return order.data.order_no ? { ...order, data: order.data.order_no } : failedWith(NO_ORDER)
}

/** Gives the order numbers, joined by ",". When a leg fails, the other's order is deleted, whoever still watches. */
export async function orderTrip(legs: Leg[], party: Party): Promise<Outcome<string>> {
  const numbers: string[] = []
  const outcomes = await Promise.all(
    legs.map(async leg => {
      const outcome = await orderLeg(leg, party)
      if (outcome.ok) numbers.push(outcome.data)
      return outcome
    }),
  )
  const failed = outcomes.find(outcome => !outcome.ok)
  if (!failed) return { ok: true, data: numbers.join(','), once: outcomes[0]?.once }
  await Promise.all(numbers.map(key => $post('ManageUser/FlightOrderList', { Act: 'delete', key })))
  endClaims()
  return failed
}
