import { computed, reactive, shallowRef, watch } from 'vue'
import { rowsOf, sameId } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_showToast } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { navigateTo, onShow } from '@/host'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import { useCouponStore, type HotelCouponGroup } from '@/store/coupon'
import { againstOneMore, choiceHolds, usableCoupons, type Quote } from './price'

/** The traveller's coupons at a hotel, and those that the order uses. `quote` gives nothing until there is a room. */
export function useOrderCoupons(hotelId: () => Id, quote: () => Quote | undefined) {
  const store = useCouponStore()
  const chosen = shallowRef<HotelCouponGroup>()

  const own = useLoad(
    () =>
      $post('VIPCard/GetUserVipCashCouponsAsync', {
        iHotelId: hotelId(),
        iUserId: storage.text('UserId'),
        pageSize: 10000,
      }),
    { lazy: true, read: rowsOf, done: coupons => coupons.length && store.SET_COUPONLIST(coupons) },
  )

  const usable = computed(() => {
    const price = quote()
    return price ? usableCoupons(price, own.data ?? []).length : 0
  })

  onShow(() => {
    const choice = store.takeChoice()
    if (choice && 'coupons' in choice) chosen.value = { ...choice }
  })

  watch([quote, chosen, () => own.data], ([price, group, left]) => {
    if (!price || !group) return
    // An order without an answer may have spent some.
    const unspent = !left || group.coupons.every(one => left.some(({ Id }) => sameId(Id, one.Id)))
    if (unspent && choiceHolds(price, group) && (!group.iHotelId || sameId(group.iHotelId, hotelId()))) return
    chosen.value = undefined
    $_showToast('订单信息更新，请重新选择优惠券')
  })

  return reactive({
    chosen,
    usable,
    getUserCoupon: own.reload,

    toSelectCoupon() {
      if (!usable.value) return
      // Another form on the stack may have offered its own since.
      store.SET_COUPONLIST(own.data!)
      navigateTo('/pages/member/coupon/select', { classnum: 0, price: quote()!.base })
    },

    addMemberCoupon() {
      const group = chosen.value!
      if (group.num >= group.coupons.length) return
      const objection = againstOneMore(quote()!, group)
      if (objection) $_showToast(objection)
      else chosen.value = { ...group, num: group.num + 1 }
    },

    minusMemberCoupon() {
      const group = chosen.value!
      if (group.num > 1) chosen.value = { ...group, num: group.num - 1 }
    },
  })
}

export type OrderCoupons = ReturnType<typeof useOrderCoupons>
