/*
 * Checks initials, with 重, 长 and 厦 read as in city names.
 */
import { expect, test } from 'vitest'
import { $letter } from './letter'

test('a city is filed under the initial of its name', () => {
  const firsts = [...'安北成重长大鄂福广杭济昆拉绵南莆青日深天武厦西扬珠x3', '']
  expect(firsts.map($letter.makePy).join('')).toBe('ABCCCDEFGHJKLMNPQRSTWXXYZX##')
})
