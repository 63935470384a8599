/*
 * Checks the money side of a booking: what two rooms cost with and without membership, and which
 * coupons that price admits. Room queries run through handedRoom before quoteOf, so the reading of
 * the nights is tested along with the sums. The coupon tests skip the query and build their quotes
 * straight from prices.
 */
import { describe, expect, test } from 'vitest'
import type { RoomBookingTexts } from '@/common/hotel/roomBooking'
import { handedRoom } from '@/components/booking/room'
import type { HotelCashCoupon } from '@/services/hotel/vip'
import type { HotelCouponGroup } from '@/store/coupon'
import { againstOneMore, amountToPay, choiceHolds, couponIds, quoteOf, usableCoupons } from './price'

const stay = { HotelId: '1', RoomId: '2', StartDate: '2027-03-10', EndDate: '2027-3-12' }
/**
 * A member price that is left out vanishes from the JSON text, while a missing spec becomes 0:
 * [199.9] gives {"price":199.9,"SpecsId":0}.
 */
const nights = (...rows: [price: number, vipPrice?: number, SpecsId?: number][]) =>
  JSON.stringify(rows.map(([price, vipPrice, SpecsId = 0]) => ({ price, vipPrice, SpecsId })))

describe('two rooms', () => {
  // Two nights of spec 0 and two of spec 1: for two rooms 1200 (members 1080) against 440.02
  // (members 396.02), so a mix of the specs would show in the sums.
  const specs = nights([300, 270], [300, 270], [100.01, 90.01, 1], [120, 108, 1])

  test.each<[string, RoomBookingTexts, plain: number, member: number]>([
    ['nights add up exactly', { Prices: nights([199.9], [299.8]), Price: '1' }, 999.4, 999.4],
    ['without nights, the one price', { Price: '300', vipPrice: '270' }, 600, 540],
    ['malformed nights', { Prices: '[{', Price: '300' }, 600, 600],
    ['a member price of 0 is none', { Prices: nights([100, 0]), vipPrice: '0.00' }, 200, 200],
    ['a special price is the same for members', { Prices: nights([100, 90], [120, 108]) }, 440, 440],
    ['the plain rate among specs', { Prices: specs, type: '0', SpecsId: '0', vipPrice: '540' }, 1200, 1080],
    ['the same from a page that knows of no specs', { Prices: specs }, 1200, 1200],
    ['from there, a spec that the page has named', { Prices: specs, SpecsId: '1' }, 440.02, 440.02],
    [
      'a member price that only the last night has',
      { Prices: nights([300, 0], [300, 200]), vipPrice: '200' },
      1200,
      1000,
    ],
    [
      'a spec, whatever its average says',
      { Prices: specs, type: '0', SpecsId: '1', vipPrice: '90.01', averageVip: '220.02' },
      440.02,
      396.02,
    ],
    ['a spec without nights', { Price: '220', vipPrice: '90', averageVip: '198' }, 440, 396],
  ])('%s', (_, query, plain, member) => {
    const room = handedRoom({ ...stay, ...query })!
    expect(quoteOf(room, 2, false)).toMatchObject({ plain, base: plain })
    // Where both sums are equal no member price applies, and asMember must be false even for a
    // member.
    expect(quoteOf(room, 2, true)).toMatchObject({ plain, base: member, asMember: member < plain })
  })
})

test('a rate without a most count of rooms is bounded by what is left', () => {
  expect(handedRoom({ ...stay, Price: '300', MinRoomCount: '1', Stock: '5' })).toMatchObject({
    minRooms: 1,
    maxRooms: 5,
  })
})

describe('coupons', () => {
  // Coupons with these equal times must count although both dates are long past, unlike the one
  // below whose second date is in 2021.
  const forEver = { dCreateTime: '2020-01-01T00:00:00', dModifyTime: '2020-01-01T00:00:00' }
  const coupon = (fields: Partial<HotelCashCoupon>) =>
    ({ iCashCouponAmount: 50, iFullCanUser: 0, iCashCouponUseNum: 3, ...forEver, ...fields }) as HotelCashCoupon
  const group = (num: number, fields: Partial<HotelCashCoupon> = {}): HotelCouponGroup => ({
    ...coupon(fields),
    isUsable: true,
    num,
    coupons: [17, 23, 31, 40].map(Id => coupon({ Id })),
  })
  // The member price of 1 admits coupons with a threshold, while isVip false keeps the base at the
  // regular price.
  const at = (price: number, vipPrice = 1, isVip = false) => quoteOf({ price, vipPrice }, 1, isVip)

  test('count as usable above their threshold, at the price that the traveller pays', () => {
    const own = [100, 190, 200].map(iFullCanUser => coupon({ iFullCanUser }))
    own.push(coupon({ dModifyTime: '2021-01-01T00:00:00' }), coupon({ iCashCouponAmount: 201 }))
    // At 200 the thresholds 100 and 190 pass, but 200 itself does not; for a member the base is
    // 180, which leaves the one of 100.
    expect(usableCoupons(at(200, 180), own)).toHaveLength(2)
    expect(usableCoupons(at(200, 180, true), own)).toHaveLength(1)
  })

  test('without a member price, only those without a threshold open the choice, and then any may be taken', () => {
    const own = [0, 100].map(iFullCanUser => coupon({ iFullCanUser }))
    for (const isVip of [false, true]) expect(usableCoupons(at(200, 0, isVip), own)).toEqual([own[0]])
    expect(choiceHolds(at(200, 0), group(1, { iFullCanUser: 100 }))).toBe(true)
  })

  test('one more must leave something to pay, and keep to the limit', () => {
    // Two coupons take off 100, which leaves 0.01 to pay here and nothing at 100.
    expect(againstOneMore(at(100.01), group(1))).toBeUndefined()
    expect(againstOneMore(at(100), group(1))).toBe('优惠金额不能高于订单金额')
    expect(againstOneMore(at(900), group(3))).toBe('该优惠券单次可用3张')
  })

  test('a choice outlives a lower price only while the service would take it', () => {
    // Unlike adding one more, keeping a choice allows a discount equal to the price.
    expect(choiceHolds(at(100), group(2))).toBe(true)
    expect(choiceHolds(at(99.99), group(2))).toBe(false)
    expect(choiceHolds(at(200), group(1, { iFullCanUser: 200 }))).toBe(false)
  })

  test('the first of the group are spent', () => {
    expect(amountToPay(at(299.9), group(2))).toBe(199.9)
    expect(couponIds(group(2))).toBe('17,23,')
    expect(couponIds()).toBe('')
  })
})
