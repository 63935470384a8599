// A flight's fares, and what the fare pages and the booking form do alike with them.
import { shallowReactive } from 'vue'
import { failedWith, messageOf, recordOf, rowsOf, sameId, textsOf, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { noteChange, onDoubt } from '@/common/page/changes'
import { $_showModal } from '@/common/page/messages'
import { backOr } from '@/common/page/openUrl'
import { shieldRows } from '@/common/page/shieldRows'
import { useLoad, type Load } from '@/common/page/useLoad'
import { addDays, dayOf, isPast, type DayRecord } from '@/common/values/dates'
import { text } from '@/common/values/text'
import { usePage } from '@/host'
import { showIndicator } from '@/platform/dialogs'
import type { FormOf } from '@/services'
import type { FlightFare, FlightFareList } from '@/services/flight/booking'

export const FLIGHT_HOME = '/pages/airTicket/home/index'
export const FLIGHT_ORDERS = '/pages/airTicket/order/list'
const SOLD_OUT = '对不起，您预订的航班已经售完，请重新搜索预订'
export const DAY_PASSED = '出发日期已过，请重新选择'

/** Which flight a leg takes. */
export interface LegRoute {
  dpt: string
  arr: string
  date: string
  flightNum: string
  dptCity: string
  arrCity: string
}

export interface Leg extends LegRoute {
  flight: FlightFareList
  fare: FlightFare
}

/** What a fare page hands to the form. A round trip names the outbound day and flight `dptDateString` and `dptNum`. */
export interface FlightChoice extends Partial<LegRoute> {
  dptDate?: DayRecord
  arrDate?: DayRecord
  dptDateString?: string
  arrDateString?: string
  dptNum?: string
  arrNum?: string
  dptFare?: TappedFare
  arrFare?: TappedFare
  dptIndex?: number
  arrIndex?: number
}

/** What tells a fare from the others, and the price that it was tapped at. */
type TappedFare = Pick<FlightFare, 'cabin' | 'Policyid' | 'barePrice'>

export const tappedFare = ({ cabin, Policyid, barePrice }: FlightFare): TappedFare => ({ cabin, Policyid, barePrice })

const idOf = ({ cabin, Policyid }: TappedFare) => text`${cabin} ${Policyid}`

/** The tapped fare among those that were read again, at its present price. A link that names none goes by position. */
export function findFare(fares: FlightFare[], tapped?: TappedFare, index = 0) {
  if (!tapped) return fares[index]
  const same = fares.filter(fare => idOf(fare) === idOf(tapped))
  // There are several where the service does not tell policies apart.
  return same.find(fare => sameId(fare.barePrice, tapped.barePrice)) ?? same[0]
}

export function routesOf(choice: FlightChoice, roundTrip: boolean): LegRoute[] {
  const { dpt = '', arr = '', dptCity = '', arrCity = '' } = choice
  const out = {
    dpt,
    arr,
    dptCity,
    arrCity,
    date: choice.date ?? choice.dptDateString ?? '',
    flightNum: choice.flightNum ?? choice.dptNum ?? '',
  }
  const back = {
    dpt: arr,
    arr: dpt,
    dptCity: arrCity,
    arrCity: dptCity,
    date: choice.arrDateString ?? '',
    flightNum: choice.arrNum ?? '',
  }
  return roundTrip ? [out, back] : [out]
}

export async function askFares({ dpt, arr, date, flightNum }: LegRoute): Promise<Outcome<FlightFareList>> {
  // A flight may lie open overnight.
  if (isPast(date)) return failedWith(DAY_PASSED)
  const reply = await $post('Flight/PriceList', { dpt, arr, date, flightNum })
  if (!reply.ok) return reply
  return recordOf(reply.data, 'code')
    ? { ok: true, data: { ...reply.data, vendors: rowsOf(reply.data.vendors) } }
    : failedWith('')
}

/** The fares of all legs, or the first reason why one cannot be booked. Nothing when one is gone. */
export async function askLegs(
  routes: LegRoute[],
  pick: (fares: FlightFare[], at: number) => FlightFare | undefined,
  inTurn = false,
): Promise<Outcome<Leg[] | undefined>> {
  const asked = inTurn ? [] : routes.map(askFares)
  const legs: Leg[] = []
  for (const [at, route] of routes.entries()) {
    const reply = await (asked[at] ?? askFares(route))
    if (!reply.ok) return reply
    const fare = pick(reply.data.vendors, at)
    if (!fare) return { ok: true, data: undefined }
    legs.push({ ...route, flight: reply.data, fare })
  }
  return { ok: true, data: legs }
}

/** A page cannot stand without its fares: it tells why, and leaves. Without `ask` it shows the empty hint. */
export function useFares<Fares>(ask: (() => Promise<Outcome<Fares | undefined>>) | undefined) {
  const page = usePage()
  const fares: Load<Fares> = useLoad(ask!, {
    lazy: !ask,
    failed(failure) {
      // What the page below shows is no more, and would only lead here again.
      noteChange({ doubtful: true })
      const content = messageOf(failure, fares.answered ? SOLD_OUT : '出现错误！')
      return $_showModal({ content }, () => page.whenOnTop(() => backOr(FLIGHT_HOME)))
    },
  })
  if (!ask) fares.clear()
  return fares
}

/** The rules and the baggage of one fare at a time. `RuleSheet` shows them. */
export function useFareRules() {
  let leg: Leg
  const failed = () => $_showModal({ content: '查询失败！' })
  let baggageAlone = false

  const rules = useLoad(
    () => {
      const { flight, fare, dpt, arr } = leg
      return $post('Flight/SearchRefundOrder', {
        flightNum: flight.shareShowAct ? flight.carrier : flight.code,
        cabin: fare.cabin,
        dpt,
        arr,
        dptDate: text`${flight.date}`.replaceAll('-', ''),
        dptTime: flight.btime,
        maxSellPrice: fare.barePrice,
        minSellPrice: fare.barePrice,
        printPrice: fare.vppr,
        tagName: fare.prtag,
        translate: false,
        sfid: fare.groupid,
        policyId: fare.Policyid,
        needPercentTgqText: false,
        businessExt: fare.businessExt,
        client: fare.domain,
      })
    },
    { lazy: true, indicator: '查询中', done: (): unknown => (state.sheet = 'rules'), failed },
  )

  let depDate: string | undefined
  const baggage = useLoad(
    () => {
      const { flight, fare, dpt, arr } = leg
      const asking = $post('Flight/BaggageRule', {
        airlineCode: flight.carrier,
        cabin: fare.cabin,
        depCode: dpt,
        arrCode: arr,
        saleDate: flight.date,
        depDate: depDate ?? flight.date,
        luggage: fare.luggage ?? '',
      })
      return asking.finally(baggageAlone ? showIndicator('查询中') : undefined)
    },
    {
      lazy: true,
      read: reply => textsOf(reply.specialRules),
      done: (): unknown => baggageAlone && (state.sheet = 'baggage'),
      failed: () => baggageAlone && failed(),
    },
  )

  const state = shallowReactive({
    sheet: undefined as 'rules' | 'baggage' | undefined,
    rules,
    baggage,
    close: (): void => void (state.sheet = undefined),
    open(wanted: Leg, what: 'rules' | 'baggage' | 'both', day?: string) {
      ;[leg, depDate, baggageAlone] = [wanted, day, what === 'baggage']
      baggage.clear()
      if (what !== 'baggage') void rules.reload()
      if (what !== 'rules') void baggage.reload()
    },
  })
  // The pages below a refused order read their fares anew, and the one in the sheet may be gone.
  onDoubt(state.close)
  return state
}

const CABINS = ['经济舱', '头等舱', '商务舱', '经济舱精选', '经济舱y舱', '超值头等舱']

export const returnCabinType = ({ cabinType }: FlightFare) => CABINS.find((_, code) => sameId(cabinType, code)) ?? ''

/** "9.4折", and nothing for a fare without a discount: 0, 10 or none at all. */
export const discountText = ({ discount }: Pick<FlightFare, 'discount'>) =>
  Number(discount) > 0 && Number(discount) < 10 ? `${discount}折` : ''

/** "3-10 周三" */
export function shortDay(day: DayRecord | string) {
  const record = typeof day === 'string' ? dayOf(day) : addDays(day, 0)
  return record.day ? `${record.month}-${record.day} ${record.week}` : ''
}

export const dayNumbers = ({ month, day }: DayRecord) => `${month}月${day}日`

export const useFlights = (form: () => FormOf<'Flight/Search'>) =>
  shieldRows(useLoad(() => $post('Flight/Search', form()), { lazy: true, read: reply => rowsOf(reply.flightInfos) }))
