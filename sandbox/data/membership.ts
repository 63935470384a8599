/*
 * Derives from the hotel catalogue what members can buy: cards with coupon bundles, and recharges
 * that credit bonus points. The cards are built once, as the module loads, by crossing the hotels
 * with the three grades, while the offers are computed at each call. Both depend on `memberRate`:
 * a hotel without one has no cards and, unless it is hotel 1, no offers.
 */
import type { PointsRechargeOffer } from '../../src/services/hotel/points'
import type { VipCard } from '../../src/services/hotel/vip'
import { total } from '../endpoint'
import { hotels, type Hotel } from './hotels'

export interface CouponKind {
  amount: number
  threshold: number
  /** Most coupons of this kind in one order. */
  perOrder: number
  /** Days of validity; none for a coupon that never expires. */
  days?: number
}

export interface Card {
  hotel: Hotel
  record: VipCard
  coupons: (CouponKind & { count: number })[]
}

const small = { amount: 20, threshold: 100, perOrder: 1 }
const medium = { amount: 50, threshold: 200, perOrder: 2, days: 180 }
const large = { amount: 100, threshold: 800, perOrder: 1, days: 180 }

const grades = [
  { name: '银卡', price: 0, deposit: 200, checkOut: '13:00:00', bundle: [[small, 1]] },
  {
    name: '金卡',
    price: 99,
    deposit: 100,
    checkOut: '14:00:00',
    bundle: [
      [small, 2],
      [medium, 3],
      [large, 1],
    ],
  },
  {
    name: '钻石卡',
    price: 299,
    deposit: 0,
    checkOut: '16:00:00',
    bundle: [
      [medium, 6],
      [large, 4],
    ],
  },
] as const

/** A card's id is ten times its hotel's, plus its grade: 11 is the free card of hotel 1. */
export const cards = hotels.flatMap(hotel =>
  grades.flatMap(({ name, price, deposit, checkOut, bundle }, index): Card[] => {
    if (!hotel.memberRate) return []
    // Spreading gives each card coupon entries of its own instead of the shared constants. Gold
    // holds 2 of 20, 3 of 50 and 1 of 100, so 290 in all.
    const coupons = bundle.map(([kind, count]) => ({ ...kind, count }))
    const record: VipCard = {
      Id: hotel.id * 10 + index + 1,
      iSystemVIPCardId: index + 1,
      vCardName: name,
      iPrice: price,
      iTotalCashCouponAmount: total(coupons, ({ amount, count }) => amount * count),
      iDiscountRate: hotel.memberRate,
      iHotelDeposit: deposit,
      dLateCheckOutTime: checkOut,
      iUpgradeIntegral: index * 500,
      vExplain: price ? `仅限${hotel.name}使用，长期有效；特价房、尾房与团队房不参与会员折扣。` : '',
    }
    return [{ hotel, record, coupons }]
  }),
)

const bonusByAmount = { 200: 10, 500: 30, 1000: 80, 2000: 200, 3000: 330, 5000: 600, 10000: 1500 }

export function offersOf(hotel: Hotel): PointsRechargeOffer[] {
  // Whole-number keys come out in ascending order however they are written, so the cut keeps the
  // smallest amounts: 200, 500 and 1000 for a hotel with cards. An amount added in between shifts
  // the ids of those after it.
  return Object.entries(bonusByAmount)
    .slice(0, hotel.id === 1 ? undefined : hotel.memberRate ? 3 : 0)
    .map(([amount, bonus], index) => ({
      Id: hotel.id * 100 + index + 1,
      iRechargeAmount: +amount,
      dUserRatio: bonus,
      vExplain: `到账${+amount + bonus}积分，可用于本店客房与餐饮消费`,
    }))
}
