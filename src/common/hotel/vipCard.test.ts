// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { VipCardBenefits } from '@/services/hotel/vip'
import { cardBenefits, cardPicture, cardTip } from './vipCard'

/**
 * Checks the wording that a traveller reads of a VIP card, and the picture chosen by its grade.
 * Each row casts just the fields it needs to the full type, so a text that begins to read another
 * field finds it undefined here.
 */
const card = (fields: object) => fields as VipCardBenefits

// A rate of 100 gives 10 tenths, and 0 or a missing rate falls back to 10, so these rows read as
// no discount; 88.8 gives 8.88.
test.each([
  ['房价优惠', { iDiscountRate: 100 }, '无'],
  ['房价优惠', { iDiscountRate: '100' }, '无'],
  ['房价优惠', {}, '无'],
  ['房价优惠', { iDiscountRate: 0 }, '无'],
  ['房价优惠', { iDiscountRate: 90 }, '门市价9折'],
  ['房价优惠', { iDiscountRate: 88.8 }, '门市价8.88折'],
  ['住店押金', { iHotelDeposit: '0' }, '免押金'],
  ['住店押金', { iHotelDeposit: 300 }, '押金300元'],
  ['延迟退房', { dLateCheckOutTime: '13:30:00' }, '13:30'],
  ['延迟退房', { dLateCheckOutTime: null }, ''],
])('%s of %j reads "%s"', (label, fields, expected) => {
  expect(cardBenefits.find(benefit => benefit.label === label)!.text(card(fields))).toBe(expected)
})

test.each([
  [{ iTotalCashCouponAmount: 200, iDiscountRate: 85 }, '赠送200元现金券'],
  [{ iTotalCashCouponAmount: '0', iDiscountRate: 85 }, '享受8.5折优惠'],
  [{ iTotalCashCouponAmount: 0, iDiscountRate: 100 }, '享受10折优惠'],
  [{ iTotalCashCouponAmount: 0, iDiscountRate: 0 }, '享受10折优惠'],
])('%j is advertised as "%s"', (fields, expected) => {
  expect(cardTip(card(fields))).toBe(expected)
})

// Grades 1 to 4 have faces of their own; 5 falls back to 0.
test('an unknown grade gets the plain face', () => {
  const faces = [0, 1, 4, 5].map(iSystemVIPCardId => cardPicture({ iSystemVIPCardId }).split('/').at(-1))
  expect(faces).toEqual(['card-0.jpg', 'card-1.jpg', 'card-4.jpg', 'card-0.jpg'])
})
