// The rules of the two product forms.
import { recreationRole } from '@/common/session/backOffice'
import { $_getManDay, twoDigits, type DayRecord } from '@/common/values/dates'
import { accMul, sumOf } from '@/common/values/money'
import { text } from '@/common/values/text'
import { findRoute } from '@/routes'

/** The opening and the closing hour. */
export type Hours = [number, number]

export const USUAL_HOURS: Hours = [9, 22]

export const hourText = (hour: number) => `${twoDigits(hour)}:00`

/** The service stores the end of the day as "23:30" or "00:00". Whoever closes after midnight has an earlier closing hour. */
export function hoursOf(opens: string | undefined, closes: string | undefined): Hours {
  const from = parseInt(text`${opens}`)
  const to = /^(23:30|00:)/.test(text`${closes}`) ? 24 : parseInt(text`${closes}`)
  return from >= 0 && from < 24 && to > 0 && to <= 24 ? [from, to] : USUAL_HOURS
}

const PLATFORM_SHARE = 0.013

/** The rewards and the platform's share of `whole`, which is a price or 100 per cent. One that is no number exceeds any. */
export function deductions(form: Record<'first_cash' | 'second_cash' | 'third_cash', string>, whole: number) {
  const rewards = [form.first_cash, form.second_cash, form.third_cash].map(Number)
  return rewards.some(isNaN) ? Infinity : sumOf([...rewards, accMul(whole, PLATFORM_SHARE)])
}

/** A day that is not set is not compared. */
export const notBefore = (day: DayRecord | undefined, other: DayRecord | undefined) =>
  !day || !other || $_getManDay(other, day) >= 0

/** Where a form goes after a save; never outside the app. */
export const returnRoute = (router: string | undefined) => findRoute(router ?? '')?.path ?? recreationRole.home
