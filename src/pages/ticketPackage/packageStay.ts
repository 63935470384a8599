// The nights of a ticket package, within the calendar's stock and the product's limits.
import { isRecord, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_getManDay } from '@/common/values/dates'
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

export const monthsOf = (calendar?: PackageCalendar) =>
  Object.entries(isRecord(calendar?.Data) ? calendar.Data : {}).map(
    ([heading, days]) => [heading, rowsOf(days)] as const,
  )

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

/** The stay after a tap on a stepper, or the reason why it stays as it is. */
export function stepped(
  calendar: PackageCalendar | undefined,
  stay: PackageStay,
  what: 'rooms' | 'nights',
  step: 1 | -1,
) {
  const most = Number(what === 'rooms' ? stay.checkIn.MaxNum : stay.checkIn.MaxNight)
  const next = { ...stay, [what]: Math.max(1, stay[what] + step) }
  if (step > 0 && most && stay[what] >= most) return AT_MOST
  if (next[what] === stay[what]) return stay
  // Fewer rooms always fit. Without a limit, the service alone judges added ones.
  if (what === 'rooms' && (step < 0 || !most)) return next
  const nights = pricedNights(calendar, next)
  return nights.length === next.nights && nights.every(night => night.Stock >= next.rooms) ? next : NOT_ENOUGH
}
