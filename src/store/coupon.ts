import { defineStore } from 'pinia'
import { whenTravellerGoes } from '@/common/session/forget'
import { storage } from '@/platform/storage'
import type { ActivityCoupon, HotelCashCoupon } from '@/services/hotel/vip'

export type Coupon = HotelCashCoupon | ActivityCoupon

/** Hotel coupons of one kind, with the fields of the first. Its dates are days, without a time. */
export interface HotelCouponGroup extends Omit<HotelCashCoupon, 'Id'> {
  isUsable: boolean
  /** How many of them the order uses. */
  num: number
  coupons: HotelCashCoupon[]
}

/** The gift coupons of one purchase and activity, with the fields of the first. */
export interface GiftCouponGroup extends ActivityCoupon {
  isUsable: boolean
  /** The products that they pay for. */
  proidlist: number[]
  /** How many there are. */
  partnum: number
}

export type CouponGroup = HotelCouponGroup | GiftCouponGroup

/** An order form offers its candidates, the coupon page chooses, and the form takes the choice when shown again. */
export const useCouponStore = defineStore('coupon', {
  state: () => ({
    couponList: storage.get<Coupon[]>('COUPON_list') ?? null,
    couponInfo: storage.get<CouponGroup>('COUPON_info') ?? null,
    /** True from the choice until the form has taken it. */
    couponChoice: false,
  }),

  actions: {
    SET_COUPONLIST(coupons: Coupon[] | null) {
      this.couponList = coupons
      storage.set('COUPON_list', coupons)
    },
    SET_COUPONINFO(coupon: CouponGroup | null) {
      this.couponInfo = coupon
      storage.set('COUPON_info', coupon)
    },
    SET_COUPONCHOICE(chosen: boolean) {
      this.couponChoice = chosen
    },

    /** The choice that was just made, once. */
    takeChoice() {
      const chosen = this.couponChoice && this.couponInfo
      this.SET_COUPONCHOICE(false)
      return chosen || undefined
    },

    forget() {
      this.SET_COUPONLIST(null)
      this.SET_COUPONINFO(null)
      this.SET_COUPONCHOICE(false)
    },
  },
})

whenTravellerGoes(() => useCouponStore().forget())
