// One order for each leg, or none at all.
import { failedWith, messageOf, rowsOf, sameId, type Failure, type Once, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { noteChange } from '@/common/page/changes'
import { timesPassed } from '@/common/session/person'
import { accMul, sumOf } from '@/common/values/money'
import { text } from '@/common/values/text'
import type { FormOf } from '@/services'
import type { FlightOrder } from '@/services/flight'
import type { FlightPassenger, OrderedFlight, OrderedPassenger } from '@/services/flight/booking'
import type { Leg } from '../fares'

/**
 * `checkLeg` takes the passengers out and spreads all the rest into the order form, so a field
 * added here is also sent with the order.
 */
export interface Party {
  passengers: FlightPassenger[]
  contact: string
  contactMob: string
}

/**
 * Stands in for a cabinCount of 'A', which gives no number. A leg that tells a smaller count still
 * decides the minimum.
 */
export const AMPLE = 99

/** The fewest seats of any leg; 0 when none tells. */
export function seatLimit(legs: Leg[]) {
  // Counts of 'A' and '3' become 99 and 3, which gives 3. A count that cannot be read becomes NaN,
  // fails the comparison and is dropped, whereas a real 0 stays and limits the trip to 0.
  const counts = legs
    .map(({ fare }) => (fare.cabinCount === 'A' ? AMPLE : parseInt(String(fare.cabinCount))))
    .filter(count => count >= 0)
  return counts.length ? Math.min(...counts) : 0
}

/**
 * The fees of one passenger over all legs; `tripPrice` multiplies by the passengers. With fees of
 * 70 on each of two legs and bare prices of 400 and 500, two passengers pay (140 + 900) × 2 =
 * 2080.
 */
export const feesOf = (legs: Leg[]) => sumOf(legs.flatMap(({ flight }) => [flight.arf, flight.tof]))

export const tripPrice = (legs: Leg[], passengers: number) =>
  accMul(sumOf([feesOf(legs), ...legs.map(leg => leg.fare.barePrice)]), passengers)

const NO_ORDER = '生成订单失败'

/**
 * Puts the message to show into the failure and keeps its other fields. `unanswered` has to
 * survive this, since `order` and `orderTrip` decide by it; `once` passes through untouched.
 */
const orWith = ({ failure, once }: { failure?: Failure; once?: Once }, fallback: string): Outcome<never> => ({
  ok: false,
  failure: failure && { ...failure, data: { ...failure.data, Message: messageOf(failure, fallback) } },
  once,
})

/**
 * Replaces the first colon only: "08:35" becomes "0835".
 */
const clock = (time: string) => text`${time}`.replace(':', '')

/** Gives what the order of a leg says, once its price holds. */
async function checkLeg(
  { flight, fare, flightNum, dptCity, arrCity }: Leg,
  { passengers, ...contact }: Party,
): Promise<Outcome<FormOf<'Flight/FlightOrder'>>> {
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
  // A child price is demanded only when a child travels. This is what allows `child!` in the
  // passenger list below.
  if (!extInfo || !adult || !invoiceType || !checked || (!child && passengers.some(isChild)))
    return failedWith(NO_ORDER)

  const form = {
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
    } satisfies OrderedFlight),
    passengers: JSON.stringify(
      passengers.map((one): OrderedPassenger => ({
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
  }
  return { ok: true, data: form }
}

async function orderLeg(form: FormOf<'Flight/FlightOrder'>): Promise<Outcome<string>> {
  const order = await $post('Flight/FlightOrder', form)
  if (!order.ok) return orWith(order, NO_ORDER)
  // An answer without an order number counts as a failure, though the call itself went well. On
  // success the spread keeps `once`, which `orderTrip` reads.
  return order.data.order_no ? { ...order, data: order.data.order_no } : failedWith(NO_ORDER)
}

/**
 * Undefined means that the list could not be read, which differs from an empty list: without a
 * list from before, `order` does not look for a lost order at all.
 */
async function askUnpaid() {
  const orders = await $post('ManageUser/FlightOrderList', { Act: '0', key: 0 })
  return orders.ok ? rowsOf(orders.data) : undefined
}

/** The order that a lost answer told of: the only one for its flight, day and passengers that was not there `before`. */
async function findOrder({ flight, flightNum }: Leg, { passengers }: Party, before: FlightOrder[]) {
  const known = before.map(row => row.order_no)
  const orders = (await askUnpaid())?.filter(
    ({ order_no, flight_num, dept_time }) =>
      !known.includes(order_no) && flight_num === flightNum && text`${dept_time}`.startsWith(flight.date),
  )
  // With two candidates it cannot be told which one is ours, and a wrong guess could get a
  // stranger's trip deleted by `orderTrip`. So anything but exactly one match gives nothing.
  if (orders?.length !== 1) return undefined
  const { order_no: key } = orders[0]!
  const details = await $post('Flight/OrderDetail', { key })
  const names = details.ok ? rowsOf(rowsOf(details.data)[0]?.result?.passengers).map(one => one.name) : []
  // The number of names must agree as well, or an order for these passengers and one more would
  // pass.
  return names.length === passengers.length && passengers.every(one => names.includes(one.username)) ? key : undefined
}

const HALF_TRIP = '往返行程未能完整提交，订单中可能留有其中一程，请先核对'

/** Gives the step that orders each leg once all prices hold. That one gives the order numbers, joined by ",". */
export async function checkTrip(legs: Leg[], party: Party) {
  // The unpaid orders are read before any order is placed, so that a new one can be told from
  // those already there. A single leg skips this, having no second order to undo.
  const [before, ...checks] = await Promise.all([
    legs.length > 1 ? askUnpaid() : undefined,
    ...legs.map(leg => checkLeg(leg, party)),
  ])
  // Positions match those of `legs` only when no check was refused. `order` relies on that, and
  // `orderTrip` is handed out in that case alone.
  const forms = checks.flatMap(check => (check.ok ? check.data : []))
  const refused = checks.find(check => !check.ok)
  // The pages show prices that are no more.
  if (refused) noteChange({ doubtful: true })

  async function order(form: (typeof forms)[number], at: number) {
    const outcome = await orderLeg(form)
    // Only an order whose answer was lost may exist all the same. A plain refusal is passed on as
    // it is.
    if (outcome.ok || !outcome.failure?.unanswered || !before) return outcome
    const data = await findOrder(legs[at]!, party, before)
    return data ? { ...outcome, ok: true as const, data } : outcome
  }

  /** When a leg fails, the other's order is deleted, whoever still watches. */
  async function orderTrip(): Promise<Outcome<string>> {
    // Remembered before the orders go out and compared before deleting, to notice that the session
    // has changed hands meanwhile.
    const begun = timesPassed()
    const orders = await Promise.all(forms.map(order))
    // Another try may have had to wait for the slower one alone.
    const title = orders.find(one => one.once?.title)?.once?.title
    // Gives the orders one common title, the first that is found, or undefined when none has any.
    for (const { once } of orders) if (once) once.title = title
    const numbers = orders.flatMap(one => (one.ok ? one.data : []))
    const failed = orders.find(one => !one.ok)
    if (!failed) return { ok: true, data: numbers.join(','), once: orders[0]?.once }
    if (legs.length === 1) return failed
    // Nothing goes out in the name of whoever has the phone now.
    if (begun !== timesPassed()) return { ok: false }
    const deletions = await Promise.all(numbers.map(key => $post('ManageUser/FlightOrderList', { Act: 'delete', key })))
    // Clean means that each deletion succeeded and no failed order is still in doubt. If the
    // outbound leg was ordered and deleted but the return leg went unanswered, that return order
    // may exist, so the trip is not clean.
    const isClean = deletions.every(one => one.ok) && !orders.some(one => !one.ok && one.failure?.unanswered)
    if (isClean || !failed.once) return failed
    const data = failed.failure?.data ?? {}
    // Marked as unanswered, even if the leg itself was plainly refused, because what remains of
    // the trip is unknown. HALF_TRIP goes along as the text for that doubt.
    return { ok: false, failure: { data, unanswered: true }, once: { ...failed.once, unsure: HALF_TRIP } }
  }
  // Either the first refusal or the function itself, uncalled: nothing is ordered until the caller
  // runs it.
  return refused ?? orderTrip
}
