// What a tap does in the calendar of a round trip.
import { $_getManDay, type DayRecord } from '@/common/values/dates'

export type End = 'dpt' | 'arr'

/** Without `arr`, the return day is still to be chosen. */
export interface DayRange {
  dpt: DayRecord
  arr?: DayRecord
}

export function afterTap({ dpt, arr }: DayRange, end: End, day: DayRecord): DayRange {
  if (end === 'arr' && $_getManDay(dpt, day) >= 0) return { dpt, arr: day }
  return { dpt: day, arr: end === 'dpt' && arr && $_getManDay(day, arr) >= 0 ? arr : undefined }
}

/** From today until the day before the same day of the twelfth month. */
export function canFlyOn(today: DayRecord, day: DayRecord) {
  const lastMonth = (day.year - today.year) * 12 + day.month - today.month === 11
  return $_getManDay(today, day) >= 0 && !(lastMonth && day.day >= today.day)
}
