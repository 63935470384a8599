// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { PresellPriceOption as Option } from '@/services/recreation/presell'
import { saleState, voucherBill, wantedOption } from './voucher'

test.each([
  [19.9, 3, undefined, 59.7],
  [19.9, 3, { iUseAmount: 50, iGiftAmount: 5, partnum: 2 }, 49.7],
  [19.9, 1, { iUseAmount: 10, iGiftAmount: 5, partnum: 2 }, 14.9],
  [19.9, 2, { iUseAmount: 50, iGiftAmount: 5, partnum: 2 }, 39.8],
  [3, 1, { iUseAmount: 0, iGiftAmount: 5, partnum: 1 }, 0],
])('%d × %d with %o costs %d', (price, count, coupon, total) => {
  expect(voucherBill(price, count, coupon).total).toBe(total)
})

/**
 * The ids are numbers while the query brings strings, so a match by id has to bridge the two
 * types.
 */
const [weekday, weekend] = [40, 41].map(Id => ({ Id, vTitle: '', iPrice: Id, iInventory: 1 })) as [Option, Option]

// `undefined` and `null` must stay apart: the first means a choice that is gone, the second that
// none was made. An id outranks `current`, so a missing 41 does not fall back to the option in
// place 0.
test.each([
  ['its id, wherever it stands now', [weekend], { iPriceId: '41', current: '1' }, weekend],
  ['an id that has gone off sale', [weekday], { iPriceId: '41', current: '0' }, undefined],
  ['the place in a scanned code', [weekday, weekend], { current: '1' }, weekend],
  ['a place that is no more', [weekday], { current: '1' }, undefined],
  ['a place, without options', [], { current: '1' }, null],
  ['no choice', [weekday], { current: '-1' }, null],
])('the option of an order form: %s', (_, options, query, option) => {
  expect(wantedOption(options, query)).toBe(option)
})

// The rows fix the order of the tests: stock comes first, then `State`, then the start, then the
// end. A sale that starts on the 11th but ended on the 9th is therefore still `coming`.
test.each([
  [5, '2027/03/01', '2027/03/20', 'onSale'],
  [5, '2027/03/11', '2027/03/20', 'coming'],
  [5, '2027/03/01', '2027/03/09', 'ended'],
  [5, '2027/03/11', '2027/03/09', 'coming'],
  [0, '2027/03/11', '2027/03/20', 'soldOut'],
  [5, '2027/03/01', '2027/03/20', 'onSale', 0],
  [5, '2027/03/11', '2027/03/20', 'offSale', 1],
])('on March 10, %d left from %s to %s is %s (State %s)', (Inventory, from, to, state, State?: number) => {
  const sale = { Inventory, State, SaleTime: `${from} 00:00:00`, SaleEndTime: `${to} 23:59:59` }
  // Months count from 0 here, so 2 is March.
  expect(saleState(sale, +new Date(2027, 2, 10, 12))).toBe(state)
})
