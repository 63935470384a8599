// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { followPlace } from './getLocation'

/**
 * Longitude is fixed, so rows differ only by city and latitude.
 */
const at = (city: string, lat: number) => ({ city, lat, lng: 113.26, address: city })

test.each([
  ['the same place, as a phone names it', at('广州市', 23.12), []],
  ['elsewhere in the city', at('广州市', 23.15), ['refresh']],
  ['another city', at('佛山市', 23.02), ['restart']],
])('what a list does about a position that comes late: %s', (_, found, does) => {
  const done: string[] = []
  const step = (name: string) => vi.fn<() => Promise<void>>(async () => void done.push(name))
  // `sameCity` drops the final 市, so 广州市 matches 广州 here; 23.15 against 23.12 then means a
  // refresh.
  followPlace({ restart: step('restart'), refresh: step('refresh') }, found, at('广州', 23.12))
  // Needs no await: each step pushes its name synchronously when called.
  expect(done).toEqual(does)
})
