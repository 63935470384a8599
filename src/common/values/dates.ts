/** A calendar day; `month` counts from 1. */
export interface DayRecord {
  year: number
  month: number
  day: number
  week?: string
}

export const WEEK_DAYS = ['日', '一', '二', '三', '四', '五', '六']

export const twoDigits = (n: number) => String(n).padStart(2, '0')

/** Reads "2027-3-5", "2027/03/05 08:00" and "2027-03-05T08:00:00.123" as local time. May give an invalid date. */
export function toDate(value: Date | string | number) {
  const parts =
    typeof value === 'string' &&
    /^(\d{4})[-/](\d\d?)[-/](\d\d?)(?:[ T](\d\d?):(\d\d?)(?::(\d\d?)(?:\.\d+)?)?)?$/.exec(value)
  if (!parts) return new Date(value)
  const [year = 0, month = 1, ...rest] = parts.slice(1).map(part => Number(part ?? 0))
  return new Date(year, month - 1, ...rest)
}

export function dayOf(value: Date | string | number): Required<DayRecord> {
  const date = toDate(value)
  return {
    year: date.getFullYear(),
    month: date.getMonth() + 1,
    day: date.getDate(),
    week: `周${WEEK_DAYS[date.getDay()]}`,
  }
}

/** With 0 days it gives the same day with its week-day name. */
export const addDays = ({ year, month, day }: DayRecord, days: number) => dayOf(new Date(year, month - 1, day + days))

/** Today plus `days`: a record, despite its name. */
export const $_getDateStr = (days = 0) => addDays(dayOf(new Date()), days)

/** Whole days from `come` to `leave`, by the calendar: a change of the clocks loses no night. */
export function $_getManDay(come: DayRecord | string, leave: DayRecord | string) {
  const dayNumber = (value: DayRecord | string) => {
    const { year, month, day } = typeof value === 'string' ? dayOf(value) : value
    return Date.UTC(year, month - 1, day) / 86_400_000
  }
  return dayNumber(leave) - dayNumber(come)
}

/** From the earliest day on, whatever order the service keeps its rows in. Those without a day come last. */
export function inDayOrder<Row>(rows: Row[], dayIn: (row: Row) => DayRecord | string | null | undefined) {
  const order = (row: Row) => $_getManDay('1970-01-01', dayIn(row) ?? '') || Infinity
  return [...rows].sort((a, b) => order(a) - order(b) || 0)
}

/** By the calendar. A hotel's day ends later: see `common/hotel/stay.ts`. */
export const isPast = (day: DayRecord | string) => $_getManDay($_getDateStr(), day) < 0

/** Missing parts are today's. */
export function $_formatTime(
  record: Partial<DayRecord>,
  format: '0000-00-00' | '0000.00.00' | '00-00' | '00.00' = '0000-00-00',
) {
  const today = $_getDateStr()
  const parts = [twoDigits(record.month ?? today.month), twoDigits(record.day ?? today.day)]
  if (format.startsWith('0000')) parts.unshift(String(record.year ?? today.year))
  return parts.join(format.includes('.') ? '.' : '-')
}

/** "03月05日" */
export const monthDayText = ({ month, day }: DayRecord) => `${twoDigits(month)}月${twoDigits(day)}日`

/** Whether now lies between two clock times of today, ends included. */
export function $_curTime(from: string, to: string) {
  const today = $_formatTime({})
  return +toDate(`${today} ${from}`) <= Date.now() && Date.now() <= +toDate(`${today} ${to}`)
}

/** "2024-05-03T14:20:00.123" becomes "2024-05-03 14:20:00". What is no time stays. */
export const $_timeAdjust = (text: string | number | null | undefined) =>
  String(text ?? '').replace(/^(\d{4}[/-]\d\d?[/-]\d\d?)[T ]([\d:]+)(\..*)?/, '$1 $2')

/** "2027-03-10T14:00:00" and "2027-03-10 14:00:00" become "2027-03-10". */
export const datePart = (time: string | null | undefined) => String(time ?? '').replace(/[T ].*/, '')

/** Fills the first run of each of y, M, d, h, m and s; one letter writes no leading zero. "NaN" for an invalid date. */
export function getFormatDate(value: Date | string | number = new Date(), pattern = 'yyyy-MM-dd') {
  const date = toDate(value)
  if (Number.isNaN(+date)) return 'NaN'
  const parts = {
    M: date.getMonth() + 1,
    d: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
  }
  return Object.entries(parts).reduce(
    (text, [letter, n]) => text.replace(new RegExp(`${letter}+`), run => (run.length > 1 ? twoDigits(n) : String(n))),
    pattern.replace(/y+/, run => String(date.getFullYear()).slice(-run.length)),
  )
}

export interface Month {
  year: number
  month: number
  /** Empty cells before the 1st, in a week that starts on Sunday. */
  blanks: number
  days: DayRecord[]
}

/** `count` months, from that of `start` on. */
export function monthCells(start: DayRecord, count: number): Month[] {
  return Array.from({ length: count }, (_, index) => {
    const first = new Date(start.year, start.month - 1 + index, 1)
    const { year, month } = dayOf(first)
    const length = new Date(year, month, 0).getDate()
    return {
      year,
      month,
      blanks: first.getDay(),
      days: Array.from({ length }, (_, n) => ({ year, month, day: n + 1 })),
    }
  })
}

/** "2027-3-5" */
export const unpaddedDay = ({ year, month, day }: DayRecord) => `${year}-${month}-${day}`

/** "2027年3月5日" */
export const dayInWords = ({ year, month, day }: DayRecord) => `${year}年${month}月${day}日`
