// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { TravelProductTerms } from '@/services/travel/catalogue'
import { travellerChecks, travellerCount, travellersText } from './travellers'

// Rules -1 to -3 divide and round up: four units at -3 need two travellers. Other rules multiply
// and round down, so 1.5 × 3 gives 4. Text that is no number gives 0, and so does -4, whose
// product is negative.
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

// The keys stay in the text even when their values are blanked. A flag that is absent, as for the
// certificate here, counts like 'false'.
test('what was typed for another day and is no longer asked for goes out empty', () => {
  const terms = { BoolCName: 'true', BoolMobile: 'false' } as TravelProductTerms
  const sent = travellersText([{ CName: '林', Mobile: '138', Certificate_number: '44' }], terms)
  expect(JSON.parse(sent)).toEqual([{ CName0: '林', Mobile0: '', Certificate_number0: '' }])
})

// Only a number that starts with twelve digits is held to the identity card's format, and only
// under that type of paper. The same 17 digits and X pass as a passport number.
test.each([
  ['身份证', '44010619920315002X', true],
  ['身份证', '4401061992031502X', false],
  ['护照', '4401061992031502X', true],
  // Relatives from Hong Kong, Taiwan or abroad.
  ['身份证', 'H01234567', true],
  ['身份证', '01234567', true],
  ['身份证', 'E12345678', true],
  // Typed for another day.
  ['身份证', '4401061992031502X', true, 'false'],
])('under %s, the number %s passes: %s', (type, Certificate_number, passes, BoolCredential = 'true') => {
  // The chosen type is matched against `item`, while `name` tells whether it is an identity card.
  const CredentialdyList = ['身份证', '护照'].map(name => ({ item: name, name }))
  const terms = { BoolCredential, CredentialdyList } as TravelProductTerms
  const checks = travellerChecks([{ CName: '', Mobile: '', Certificate_number }], terms, type)
  expect(checks.every(([holds]) => holds)).toBe(passes)
})
