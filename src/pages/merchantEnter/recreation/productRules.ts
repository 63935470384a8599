// The rules of the two product forms.
import type { Check } from '@/common/page/forms'
import { recreationRole } from '@/common/session/backOffice'
import { $_getManDay, isPast, twoDigits, type DayRecord } from '@/common/values/dates'
import { accMul, sumOf } from '@/common/values/money'
import { text } from '@/common/values/text'
import { findRoute } from '@/routes'

/** When it opens and closes, each "HH:mm". */
export type Hours = [string, string]

export const USUAL_HOURS: Hours = ['09:00', '22:00']

export const hourText = (hour: number) => `${twoDigits(hour)}:00`

/** The end of the day may be stored as "00:00". Whoever closes after midnight has an earlier closing hour. */
export function hoursOf(...stored: [string | undefined, string | undefined]): Hours {
  const [opens, closes] = stored.map(time => /^\d\d?:\d\d/.exec(text`${time}`)?.[0].padStart(5, '0'))
  return opens && closes ? [opens, closes === '00:00' ? '24:00' : closes] : USUAL_HOURS
}

const PLATFORM_SHARE = 0.013

/** The rewards and the platform's share of `whole`, which is a price or 100 per cent. One that is no number exceeds any. */
export function deductions(form: Record<'first_cash' | 'second_cash' | 'third_cash', string>, whole: number) {
  const rewards = [form.first_cash, form.second_cash, form.third_cash].map(Number)
  return rewards.some(isNaN) ? Infinity : sumOf([...rewards, accMul(whole, PLATFORM_SHARE)])
}

/** An empty `most`, or 0, is no limit. */
export const mostCheck = (least: string, most: string): Check => [
  !(+most && +most < +least),
  '最多购买份数不能小于最低购买份数',
]

/** A day that is not set is not compared, nor anything with one that has passed. */
export const notBefore = (day: DayRecord | undefined, other: DayRecord | undefined) =>
  !day || !other || isPast(other) || $_getManDay(other, day) >= 0

/** Where a form goes after a save; never outside the app. */
export const returnRoute = (router: string | undefined) => findRoute(router ?? '')?.path ?? recreationRole.home
