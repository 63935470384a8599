// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { deductions, hoursOf } from './productRules'

// Midnight becomes '24:00' only as a closing hour; as an opening hour it stays. Closing at '00:30'
// is kept as it is, and when either text is no time the usual hours replace both.
test.each([
  ['09:00', '22:00', ['09:00', '22:00']],
  ['10:30', '23:45', ['10:30', '23:45']],
  ['10:00', '00:00', ['10:00', '24:00']],
  ['00:00', '24:00', ['00:00', '24:00']],
  ['18:00', '02:00', ['18:00', '02:00']],
  ['18:00', '00:30', ['18:00', '00:30']],
  ['soon', undefined, ['09:00', '22:00']],
])('hours stored as %s to %s are %j', (opens, closes, hours) => {
  expect(hoursOf(opens, closes)).toEqual(hours)
})

// In the first row 50 + 30 + 18 is 98, and 1.3 per cent of 100 adds 1.3. An empty reward counts as
// 0, but '5%' is no number.
test.each([
  [['50', '30', '18'], 100, 99.3],
  [['50', '30', '19'], 100, 100.3],
  [['', '0.1', '0.2'], 10, 0.43],
  [['5%'], 10, Infinity],
])('rewards of %j on %d take %d', ([first_cash = '', second_cash = '', third_cash = ''], whole, taken) => {
  // Compared exactly, so a float residue like that of 0.1 + 0.2 would fail the third row.
  expect(deductions({ first_cash, second_cash, third_cash }, whole)).toBe(taken)
})
