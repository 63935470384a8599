// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { FlightFare } from '@/services/flight/booking'
import { afterTap, canFlyOn } from './calendarTaps'
import { findFare } from './fares'
import { CityList, HotCity } from './home/airports'

/**
 * Months count from 1 here, so 6 is June.
 */
const june = (day: number) => ({ year: 2027, month: 6, day })

// A departure tapped after the return drops the return: 20 June clears the 13th, while 13 June
// itself keeps it. A return tapped before the departure becomes the new departure, and the range
// is open again.
test.each([
  ['dpt', 12, 12, 13],
  ['dpt', 13, 13, 13],
  ['dpt', 20, 20, undefined],
  ['arr', 12, 10, 12],
  ['arr', 10, 10, 10],
  ['arr', 8, 8, undefined],
] as const)('with 10 to 13 June, a tap for %s on the %ith gives %i to %s', (end, day, dpt, arr) => {
  const range = afterTap({ dpt: june(10), arr: june(13) }, end, june(day))
  expect([range.dpt.day, range.arr?.day]).toEqual([dpt, arr])
})

// Today itself can be flown on. The last open day is 14 May 2028, one day short of eleven months
// ahead.
test.each([
  [2027, 6, 14, false],
  [2027, 6, 15, true],
  [2028, 5, 14, true],
  [2028, 5, 15, false],
])('on 15 June 2027, a flight on %i-%i-%i: %s', (year, month, day, can) => {
  expect(canFlyOn(june(15), { year, month, day })).toBe(can)
})

test.each([
  ['as it was', 'V1 500, V2 900', 'V2 900', 'V2 900'],
  ['after an earlier one has gone', 'V2 900, V3 900', 'V3 900', 'V3 900'],
  ['at its present price', 'V2 500, V1 510', 'V1 500', 'V1 510'],
  ['not, when only its cabin and price are left', 'V2 500, L1 500', 'V1 500', undefined],
  ['by its price, where policies have no id', 'V 500, V 900', 'V 900', 'V 900'],
  ['by its position, where it has no name', 'V1 500, V2 900', undefined, 'V2 900'],
])('a fare is found %s: %s', (_, list, tapped, found) => {
  // 'V1 500' becomes cabin V, Policyid '1' and price 500. 'V 900' has no second character, so its
  // Policyid is undefined.
  const fareOf = (words: string) => {
    const [id = '', price] = words.split(' ')
    return { cabin: id[0], Policyid: id[1], barePrice: Number(price) } as FlightFare
  }
  // The 1 is the tapped position. It counts only when no fare is passed: otherwise the fourth row
  // would find L1 instead of nothing.
  expect(findFare(list.split(', ').map(fareOf), tapped ? fareOf(tapped) : undefined, 1)).toEqual(found && fareOf(found))
})

// There are 22 groups because no name is filed under I, O, U or V. A city under two letters, such
// as 澳门, counts twice in the 253.
test('the airport table is whole', () => {
  expect([HotCity.length, CityList.length, CityList.flatMap(group => group.cl).length]).toEqual([20, 22, 253])
})
