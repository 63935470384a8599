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
