// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { PackageCalendar, PackageCalendarDay } from '@/services/ticketPackage'
import { moved, stepped } from './packageStay'

const day = (StockDate: string, Stock: number) => ({ StockDate, Stock, MaxNum: 3, MaxNight: 3 }) as PackageCalendarDay
/**
 * `c` has a stock of 1, so a stay across April 1 holds one room at most.
 */
const [a, b, c, d] = [day('2027-03-30', 5), day('2027-03-31', 5), day('2027-04-01', 1), day('2027-04-02', 5)] as const
/** The night of April 3 is not on sale. */
const e = day('2027-04-04', 5)
const calendar = { Data: { 3: [a, b], 4: [c, d, e] } } as unknown as PackageCalendar

// Two rooms from March 31 cannot gain a night, as April 1 has one left. From April 2 the next day
// in the list is April 4, two days on, so it does not count as the second night. With `MaxNum` 0
// there is no limit, and a second room passes although the stock is 1. Going from three nights to
// two is still refused when the remaining nights lack rooms, while a count already at 1 returns
// the stay before any stock is read.
test.each([
  [b, 1, 1, 'nights', 1, { nights: 2 }],
  [b, 2, 1, 'nights', 1, '没有足够的产品'],
  [b, 1, 2, 'rooms', 1, '没有足够的产品'],
  [d, 1, 1, 'nights', 1, '没有足够的产品'],
  [e, 1, 1, 'nights', 1, '没有足够的产品'],
  [a, 3, 1, 'rooms', 1, '不能再加了哦'],
  [a, 1, 3, 'nights', 1, '不能再加了哦'],
  [{ ...c, MaxNum: 0 }, 1, 1, 'rooms', 1, { rooms: 2 }],
  [a, 1, 1, 'rooms', -1, { rooms: 1 }],
  [b, 2, 3, 'nights', -1, '没有足够的产品'],
  [b, 2, 2, 'nights', -1, { nights: 1 }],
  [c, 3, 1, 'nights', -1, { nights: 1 }],
] as const)('from %j with %i rooms and %i nights, %s by %i gives %j', (checkIn, rooms, nights, what, step, outcome) => {
  const stay = { checkIn, rooms, nights }
  // A string is the whole outcome, a refusal; an object holds just the field that the step
  // changes.
  expect(stepped(calendar, stay, what, step)).toEqual(typeof outcome === 'string' ? outcome : { ...stay, ...outcome })
})

// These headings are not integer keys, so the object keeps them as written, January first. The
// second night is found only if the months are sorted by their days.
test('a stay goes over the end of a month, whichever month the reply begins with', () => {
  const [checkIn, next] = [day('2027-12-31', 5), day('2028-01-01', 5)]
  const months = { Data: { '2028年1月': [next], '2027年12月': [checkIn] } } as unknown as PackageCalendar
  const stay = { checkIn, rooms: 1, nights: 1 }
  expect(stepped(months, stay, 'nights', 1)).toEqual({ ...stay, nights: 2 })
})

const least = (MinNum: number, MinNight: number) => ({ MinNum, MinNight })
// Rooms are tried before nights, and a refused count falls back to the day's least without
// stopping the other: with `MaxNum` 2, three rooms become 1 but the two nights stay. A chosen 1 is
// skipped, so a least of 2 replaces it and the stay still counts as complete.
test.each([
  ['what was chosen stays', [2, 2], a, {}, [2, 2], true],
  ['so does what is the least there', [2, 1], a, least(2, 1), [2, 1], true],
  ['what was never raised follows the day', [1, 1], a, least(2, 2), [2, 2], true],
  ['what was lowered to one, too', [1, 2], a, least(2, 1), [2, 2], true],
  ['fewer than the least are refused', [2, 1], a, least(3, 1), [3, 1], false],
  ['more than the most', [3, 2], a, { MaxNum: 2 }, [1, 2], false],
  ['more than there are', [3, 1], c, { MaxNum: 0 }, [1, 1], false],
  ['a night that is not on sale', [3, 2], d, {}, [3, 1], false],
] as const)('on another day, %s', (_, [rooms, nights], day, terms, [keptRooms, keptNights], complete) => {
  // The terms go onto a copy, so the shared days keep their limits for the other rows. The
  // calendar still finds the copy, by its `StockDate`.
  const checkIn = { ...day, ...terms }
  expect(moved(calendar, { rooms, nights }, checkIn)).toEqual({
    stay: { checkIn, rooms: keptRooms, nights: keptNights },
    complete,
  })
})
