// The nights of a ticket package, within the calendar's stock and the product's limits.
import { isRecord, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_getManDay, inDayOrder } from '@/common/values/dates'
import type { Id } from '@/services/envelope'
import type { PackageCalendar, PackageCalendarDay } from '@/services/ticketPackage'

export const NOT_ENOUGH = '没有足够的产品'
const AT_MOST = '不能再加了哦'

export interface PackageStay {
  checkIn: PackageCalendarDay
  rooms: number
  nights: number
}

export const askCalendar = (PoiPkId: Id, ProductPkId: Id) =>
  $post('ZIV_TouristTicket/GetProductCalendarPrice', { PoiPkId, ProductPkId })

/** An iPhone gives the months in any order. Their headings need not tell which comes first. */
export function monthsOf(calendar?: PackageCalendar) {
  const months = Object.entries(isRecord(calendar?.Data) ? calendar.Data : {}).map(([heading, rows]) => {
    const days = rowsOf(rows).filter(day => day.StockDate)
    return [heading, inDayOrder(days, day => day.StockDate)] as const
  })
  return inDayOrder(months, ([, [first]]) => first?.StockDate)
}

export const stayFrom = (checkIn: PackageCalendarDay): PackageStay => ({
  checkIn,
  rooms: Number(checkIn.MinNum) || 1,
  nights: Number(checkIn.MinNight) || 1,
})

/** Fewer than the stay has when the calendar ends before it does, or leaves one of its nights out. */
export function pricedNights(calendar: PackageCalendar | undefined, { checkIn, nights }: PackageStay) {
  const days = monthsOf(calendar).flatMap(([, days]) => days)
  const first = days.findIndex(day => day.StockDate === checkIn.StockDate)
  return first < 0
    ? []
    : days.slice(first, first + nights).filter((day, at) => $_getManDay(checkIn.StockDate, day.StockDate) === at)
}

const hasRooms = (calendar: PackageCalendar | undefined, stay: PackageStay) => {
  const nights = pricedNights(calendar, stay)
  return nights.length === stay.nights && nights.every(night => night.Stock >= stay.rooms)
}

const mostOf = ({ MaxNum, MaxNight }: PackageCalendarDay, what: 'rooms' | 'nights') =>
  Number(what === 'rooms' ? MaxNum : MaxNight) || Infinity

/**
 * The stay from another day on, and whether that has all that was `chosen` by hand. A 1 asks for nothing: each day begins
 * with its least.
 */
export function moved(
  calendar: PackageCalendar | undefined,
  chosen: Omit<PackageStay, 'checkIn'>,
  checkIn: PackageCalendarDay,
) {
  let stay = stayFrom(checkIn)
  let complete = true
  for (const what of ['rooms', 'nights'] as const) {
    const count = chosen[what]
    if (count === 1) continue
    const wanted = { ...stay, [what]: count }
    if (count >= stay[what] && count <= mostOf(checkIn, what) && hasRooms(calendar, wanted)) stay = wanted
    else complete = false
  }
  return { stay, complete }
}

/** The stay after a tap on a stepper, or the reason why it stays as it is. */
export function stepped(
  calendar: PackageCalendar | undefined,
  stay: PackageStay,
  what: 'rooms' | 'nights',
  step: 1 | -1,
) {
  const most = mostOf(stay.checkIn, what)
  const next = { ...stay, [what]: Math.max(1, stay[what] + step) }
  if (step > 0 && stay[what] >= most) return AT_MOST
  if (next[what] === stay[what]) return stay
  // Fewer rooms always fit. Without a limit, the service alone judges added ones.
  if (what === 'rooms' && (step < 0 || most === Infinity)) return next
  return hasRooms(calendar, next) ? next : NOT_ENOUGH
}
