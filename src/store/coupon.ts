import { defineStore } from 'pinia'
import { storage } from '@/platform/storage'
import type { ActivityCoupon, HotelCashCoupon } from '@/services/vip'

export type Coupon = HotelCashCoupon | ActivityCoupon

/** An order form offers its candidates, the coupon page chooses, and the form takes the choice when shown again. */
export const useCouponStore = defineStore('coupon', {
  state: () => ({
    couponList: storage.get<Coupon[]>('COUPON_list') ?? null,
    couponInfo: storage.get<Coupon>('COUPON_info') ?? null,
    /** True from the choice until the form has taken it. */
    couponChoice: false,
  }),

  actions: {
    SET_COUPONLIST(coupons: Coupon[] | null) {
      this.couponList = coupons
      storage.set('COUPON_list', coupons)
    },
    SET_COUPONINFO(coupon: Coupon | null) {
      this.couponInfo = coupon
      storage.set('COUPON_info', coupon)
    },
    SET_COUPONCHOICE(chosen: boolean) {
      this.couponChoice = chosen
    },

    forget() {
      this.SET_COUPONLIST(null)
      this.SET_COUPONINFO(null)
      this.SET_COUPONCHOICE(false)
    },
  },
})
