// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { saleState, voucherBill } from './voucher'

test.each([
  [19.9, 3, undefined, 59.7],
  [19.9, 3, { iUseAmount: 50, iGiftAmount: 5, partnum: 2 }, 49.7],
  [19.9, 1, { iUseAmount: 10, iGiftAmount: 5, partnum: 2 }, 14.9],
  [19.9, 2, { iUseAmount: 50, iGiftAmount: 5, partnum: 2 }, 39.8],
  [3, 1, { iUseAmount: 0, iGiftAmount: 5, partnum: 1 }, 0],
])('%d × %d with %o costs %d', (price, count, coupon, total) => {
  expect(voucherBill(price, count, coupon).total).toBe(total)
})

test.each([
  [5, '2027/03/01', '2027/03/20', 'onSale'],
  [5, '2027/03/11', '2027/03/20', 'coming'],
  [5, '2027/03/01', '2027/03/09', 'ended'],
  [5, '2027/03/11', '2027/03/09', 'coming'],
  [0, '2027/03/11', '2027/03/20', 'soldOut'],
])('on March 10, %d left from %s to %s is %s', (Inventory, from, to, state) => {
  const sale = { Inventory, SaleTime: `${from} 00:00:00`, SaleEndTime: `${to} 23:59:59` }
  expect(saleState(sale, +new Date(2027, 2, 10, 12))).toBe(state)
})
