// What a booking form and the coupon page must agree on.
import { toDate } from '@/common/values/dates'
import type { HotelCashCoupon } from '@/services/hotel/vip'

const seconds = (time: string) => Math.floor(+toDate(time) / 1000)

/** In seconds. A coupon that ends when it starts, or has no end, never expires. */
export const endOf = ({ dCreateTime, dModifyTime }: Pick<HotelCashCoupon, 'dCreateTime' | 'dModifyTime'>) =>
  !dModifyTime || dModifyTime === dCreateTime || seconds(dModifyTime) === seconds(dCreateTime)
    ? Infinity
    : seconds(dModifyTime)

export const isValid = (coupon: HotelCashCoupon) => endOf(coupon) > Date.now() / 1000

/** The price must be above the threshold, not just reach it, and a coupon gives no change. */
export const fitsPrice = (
  { iFullCanUser, iCashCouponAmount }: Pick<HotelCashCoupon, 'iFullCanUser' | 'iCashCouponAmount'>,
  price: number,
) => (Number(iFullCanUser) || 0) < price && Number(iCashCouponAmount) <= price
