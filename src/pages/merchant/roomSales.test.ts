/*
 * Checks how a room's nightly prices are summed up for each spec.
 */
import { expect, test } from 'vitest'
import { specSales } from './roomSales'

test('a spec costs the sum of its own nights', () => {
  const nights = [
    [5, 100],
    [7, 0],
    [5, 100],
    [7, 90.1],
    [5, 101],
    [7, 90.2],
  ]
  const Prices = JSON.stringify(nights.map(([SpecsId, price]) => ({ SpecsId, price })))
  // Spec 7 sums 0 + 90.1 + 90.2 to 180.3, yet is not `priced`, because its first night costs 0.
  expect(specSales({ RoomId: 3, Prices })).toMatchObject([
    { SpecsId: 5, RoomId: 3, total: 301, priced: true },
    { SpecsId: 7, RoomId: 3, total: 180.3, priced: false },
  ])
  // Broken JSON gives no variants instead of throwing.
  expect(specSales({ RoomId: 3, Prices: '{' })).toEqual([])
})
