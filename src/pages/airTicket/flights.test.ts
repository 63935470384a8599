// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { FlightFare } from '@/services/flight/booking'
import { afterTap, canFlyOn } from './calendarTaps'
import { chosenFare } from './fares'
import { CityList, HotCity } from './home/airports'

const june = (day: number) => ({ year: 2027, month: 6, day })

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

test.each([
  [2027, 6, 14, false],
  [2027, 6, 15, true],
  [2028, 5, 14, true],
  [2028, 5, 15, false],
])('on 15 June 2027, a flight on %i-%i-%i: %s', (year, month, day, can) => {
  expect(canFlyOn(june(15), { year, month, day })).toBe(can)
})

const [v, l] = [
  { cabin: 'V', barePrice: 500 },
  { cabin: 'L', barePrice: 580 },
] as [FlightFare, FlightFare]

test.each([
  [[v, l], 1, l, l],
  [[l, v], 1, l, l],
  [[l], 0, v, undefined],
  [[l, v], 1, undefined, v],
])('among %j, position %i marked %j is the fare %j', (fares, index, mark, fare) => {
  expect(chosenFare(fares, index, mark)).toBe(fare)
})

test('the airport table is whole', () => {
  expect([HotCity.length, CityList.length, CityList.flatMap(group => group.cl).length]).toEqual([20, 22, 253])
})
