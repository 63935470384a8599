import { refuse } from './endpoint'

export const DAY = 86_400_000

const two = (n: number) => String(n).padStart(2, '0')

/** "2027-03-10" */
export const dayText = (date: Date) => `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`

/** "2027-03-10 14:00:00", or with `separator` "T" as some endpoints write it. */
export const timeText = (date: Date, separator = ' ') =>
  `${dayText(date)}${separator}${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`

export function addDays(date: Date, days: number) {
  const moved = new Date(date)
  moved.setDate(moved.getDate() + days)
  return moved
}

/** So much before `moment`, but still on its day. */
export const earlierOn = (moment: Date, ms: number) => new Date(Math.max(+moment - ms, +parseDay(dayText(moment))))

/** Reads a day with or without leading zeros, and with or without a time after it. */
export function parseDay(text: string) {
  const [year = NaN, month = NaN, day = NaN] = text.split(/[-/ T]/).map(Number)
  const date = new Date(year, month - 1, day)
  return date.getMonth() === month - 1 && date.getDate() === day ? date : refuse('日期格式不正确')
}

export const daysBetween = (from: string, to: string) => Math.round((+parseDay(to) - +parseDay(from)) / DAY)

/** `count` days from `first` on. */
export const daysFrom = (first: Date, count: number) =>
  Array.from({ length: count }, (_, index) => addDays(first, index))

/** The first and the last moment count as within. */
export const isWithin = <Moment extends string | Date>([first, last]: [Moment, Moment], moment: Moment) =>
  first <= moment && moment <= last

interface Dated {
  id: number
  created: Date
}

/** For `sort`. Of two rows from the same moment, the higher id is the newer. */
export const newestFirst = (a: Dated, b: Dated) => +b.created - +a.created || b.id - a.id

export const isWeekend = (day: Date) => day.getDay() % 6 === 0
