// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { TravelProductTerms } from '@/services/travel/catalogue'
import { travellerCount, travellersText } from './travellers'

test.each([
  ['0', 4, 0],
  ['-1', 3, 3],
  ['-2', 3, 2],
  ['-3', 3, 1],
  ['-3', 4, 2],
  ['2', 3, 6],
  ['1.5', 3, 4],
  ['many', 3, 0],
  ['-4', 3, 0],
])('the rule %s asks %i units for %i travellers', (rule, quantity, count) => {
  expect(travellerCount(rule, quantity)).toBe(count)
})

test('what was typed for another day and is no longer asked for goes out empty', () => {
  const terms = { BoolCName: 'true', BoolMobile: 'false' } as TravelProductTerms
  const sent = travellersText([{ CName: '林', Mobile: '138', Certificate_number: '44' }], terms)
  expect(JSON.parse(sent)).toEqual([{ CName0: '林', Mobile0: '', Certificate_number0: '' }])
})
