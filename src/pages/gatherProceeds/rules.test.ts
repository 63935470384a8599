/*
 * Checks the rules for typed amounts, upgrade prices and the labels of a terminal, without any
 * page or request.
 */
import { expect, test } from 'vitest'
import { payWayNames, sceneNames } from './commercial/devices'
import { levelsOnSale, priceToPay } from './partnership/levels'
import { afterKey } from './payment/keypad'

// Each key goes through afterKey in turn, starting from an empty amount. Seven characters are the
// most, and a point is refused as the seventh, since no digit could follow it.
test.each([
  ['.5', '0.5'],
  ['00', '0'],
  ['050', '050'],
  ['0.00', '0.00'],
  ['1.2.3', '1.23'],
  ['123456.', '123456'],
  ['1.234567', '1.23456'],
])('the keys %s give %s', (keys, amount) => expect([...keys].reduce(afterKey, '')).toBe(amount))

test('an upgrade costs less by every level held, also one that is not on sale', () => {
  const levels = [
    { id: 1, price: 100.1, is_show: 0 },
    { id: 2, price: 300.3, is_show: 1 },
    { id: 3, price: 600, is_show: 1 },
  ]
  // With level 2 held, level 3 costs 600 - (100.1 + 300.3) = 199.6. With level 3 held nothing is
  // left to buy.
  const prices = (held: number) => levelsOnSale(levels, held).map(level => priceToPay(level, levels, held))
  expect([0, 1, 2, 3].map(prices)).toEqual([[300.3, 600], [200.2, 499.9], [199.6], []])
})

test('a terminal names its channels WeChat first, and only the scenes that are known', () => {
  expect(['A,W', 'A', ''].map(payWayNames)).toEqual(['微信/支付宝', '支付宝', ''])
  expect(['11,1', '3,12', ''].map(sceneNames)).toEqual(['保险费率/线下反扫', '线下小程序', ''])
})
