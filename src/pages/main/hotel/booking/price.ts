// What a booking costs. The cashier must ask the same.
import { accMul, accSub } from '@/common/values/money'
import { fitsPrice, isValid } from '@/components/booking/coupons'
import type { BookedRoom } from '@/components/booking/room'
import type { HotelCashCoupon } from '@/services/hotel/vip'
import type { HotelCouponGroup } from '@/store/coupon'

export interface Quote {
  /** All rooms at the regular price: what the order names. */
  plain: number
  /** Whether the traveller pays the member price. */
  asMember: boolean
  /** What coupons are taken off. */
  base: number
  /** Without one, only a coupon without a threshold opens the choice, and then of all that fit the price. */
  hasMemberPrice: boolean
}

export function quoteOf({ price, vipPrice }: Pick<BookedRoom, 'price' | 'vipPrice'>, rooms: number, isVip: boolean) {
  const asMember = isVip && vipPrice > 0
  const base = accMul(asMember ? vipPrice : price, rooms)
  return { plain: accMul(price, rooms), asMember, base, hasMemberPrice: vipPrice > 0 } satisfies Quote
}

const discountOf = (group: HotelCouponGroup, num = group.num) => accMul(group.iCashCouponAmount, num)

export const amountToPay = ({ base }: Quote, chosen?: HotelCouponGroup) => accSub(base, chosen && discountOf(chosen))

export const usableCoupons = ({ base, hasMemberPrice }: Quote, coupons: HotelCashCoupon[]) =>
  coupons.filter(
    coupon => (hasMemberPrice || !Number(coupon.iFullCanUser)) && isValid(coupon) && fitsPrice(coupon, base),
  )

/** Whether a choice may stay, now that the price is this. */
export const choiceHolds = ({ base }: Quote, chosen: HotelCouponGroup) =>
  fitsPrice(chosen, base) && discountOf(chosen) <= base

/** Why one more of the group cannot be used; nothing when it can. */
export function againstOneMore({ base }: Quote, chosen: HotelCouponGroup) {
  if (chosen.num + 1 > chosen.iCashCouponUseNum) return `该优惠券单次可用${chosen.iCashCouponUseNum}张`
  return discountOf(chosen, chosen.num + 1) < base ? undefined : '优惠金额不能高于订单金额'
}

/** As the order takes them: each id followed by ",". */
export const couponIds = (chosen?: HotelCouponGroup) =>
  (chosen?.coupons.slice(0, chosen.num) ?? []).map(coupon => `${coupon.Id},`).join('')
