/*
 * Runs prices through salePriceChecks and compares the first complaint that arises.
 */
import { expect, test } from 'vitest'
import { salePriceChecks } from './salePrice'

const tooLow = { modal: '售价必须大于1,2,3级奖励加平台费用' }
const noPrice = '请输入新的卖价'

// With rewards of 17, 17.21 needs 17.215125 and fails, while 17.22 needs 17.21525 and passes.
// '1.2.3' becomes NaN, which is not below the floor, so the pattern catches it.
test.each([
  ['17.21', [10, '5', 2], tooLow],
  ['17.22', [10, '5', 2], undefined],
  ['8', [7.6, 0.1, 0.2], undefined],
  ['', [10, 5, 2], tooLow],
  ['1.2.3', [10, 5, 2], noPrice],
  ['', [0, 0, 0], noPrice],
  ['0', [0, 0, 0], undefined],
] as const)('the price %j with the rewards %j meets %j', (price, [first_cash, second_cash, third_cash], complaint) => {
  const failing = salePriceChecks(price, { first_cash, second_cash, third_cash }).find(([holds]) => !holds)
  expect(failing?.[1]).toEqual(complaint)
})
