/*
 * Checks how coupons are gathered into entries, which entries are usable for an order, and which
 * hotels' coupons it is offered.
 */
import { expect, test } from 'vitest'
import type { ActivityCoupon, HotelCashCoupon } from '@/services/hotel/vip'
import { atHotelOf, giftGroups, hotelGroups } from './groups'

/**
 * Coupons made without `fields` differ only in `Id`, so they fall into one group.
 */
const cash = (Id: number, fields: Partial<HotelCashCoupon> = {}) =>
  ({ Id, iHotelId: 1, iCashCouponAmount: 50, iFullCanUser: 0, iCashCouponUseNum: 1, ...fields }) as HotelCashCoupon

test('hotel coupons group by all that decides their use; usable groups lead, the last one first', () => {
  const list = [
    cash(1, { iFullCanUser: 100 }),
    cash(2),
    cash(3, { iHotelId: 2 }),
    cash(4),
    cash(5, { iCashCouponUseNum: 2 }),
  ]
  const shown = hotelGroups(list, 100).map(group => [group.coupons.map(one => one.Id), group.isUsable])
  // The groups arise as 1, 2 with 4, 3, 5. At a price of 100 the threshold of 100 is not passed,
  // so coupon 1 goes last, and the others are turned round.
  expect(shown).toEqual([
    [[5], true],
    [[3], true],
    [[2, 4], true],
    [[1], false],
  ])
  expect(hotelGroups(list).every(group => group.isUsable)).toBe(true)
})

test('an order is offered the coupons of its hotel and those of none', () => {
  // A hotel id of 0 marks a coupon that is not tied to a hotel.
  const all = [cash(1), cash(2, { iHotelId: 2 }), cash(3, { iHotelId: 0 })]
  expect(atHotelOf([cash(1)], all).map(one => one.Id)).toEqual([1, 3])
})

test.each([
  [100, '7', true],
  [99.99, '7', false],
  [500, '8', false],
  [500, undefined, false],
  [undefined, undefined, true],
])('a gift coupon from 100 for product 7, at %s for product %s: %s', (price, product, isUsable) => {
  const gift = { vBuyOrderNo: 'G1', iActivityId: 1, iUseAmount: 100, activityCouponProducts: [{ iProductId: 7 }] }
  // The first gift comes twice, and G2 differs in its order number: two groups, of 2 and 1.
  const list = [gift, { ...gift, vBuyOrderNo: 'G2' }, gift] as ActivityCoupon[]
  expect(giftGroups(list, price, product)).toMatchObject([{ partnum: 2, isUsable }, { partnum: 1 }])
})
