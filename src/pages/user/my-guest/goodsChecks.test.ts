/*
 * Feeds typed strings to the checks of a new article and compares the first complaint, so it also
 * fixes their order.
 */
import { expect, test } from 'vitest'
import { goodsChecks } from './goodsChecks'

// Equal prices pass. 'abc' becomes NaN, which fails every comparison and so draws the same
// complaint as zero.
test.each([
  ['100', '100', '1', undefined],
  ['100', '120', '1', '产品原价不能小于售价'],
  ['0.00', '5', '1', '产品原价必须大于 0 '],
  ['abc', '5', '1', '产品原价必须大于 0 '],
  ['100', '-5', '1', '产品售价必须大于 0 '],
  ['100', '5', 'abc', '库存不能小于 1'],
])('a list price of %s, a price of %s and a stock of %s draw the complaint %j', (OldPrice, price, num, complaint) => {
  expect(goodsChecks({ name: '茶', remark: '好茶', OldPrice, price, num }).find(([holds]) => !holds)?.[1]).toBe(
    complaint,
  )
})
