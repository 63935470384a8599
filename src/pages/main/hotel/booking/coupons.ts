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

/** The traveller's coupons at a hotel, and those that the order uses. `quote` gives nothing until the price is known. */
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

  /** What the list lacks of the choice. A coupon without a hotel is never in there. */
  const unlisted = computed(
    () => chosen.value?.coupons.filter(one => !own.data?.some(({ Id }) => sameId(Id, one.Id))) ?? [],
  )
  const isOutdated = () => unlisted.value.some(one => Number(one.iHotelId))

  const usable = computed(() => {
    const price = quote()
    if (!price) return 0
    // What is chosen can be changed, also where it would not open the choice.
    return usableCoupons(price, [...(own.data ?? []), ...unlisted.value]).length || (chosen.value?.coupons.length ?? 0)
  })

  onShow(() => {
    const choice = store.takeChoice()
    if (!choice || !('coupons' in choice)) return
    chosen.value = { ...choice }
    // The coupon page's list is newer.
    if (isOutdated()) void own.reload()
  })

  function drop() {
    chosen.value = undefined
    $_showToast('订单信息更新，请重新选择优惠券')
  }
  watch([quote, chosen], ([price, group]) => {
    if (!price || !group) return
    if (!choiceHolds(price, group) || (Number(group.iHotelId) && !sameId(group.iHotelId, hotelId()))) drop()
  })
  // Read since the choice: an order without an answer may have spent some.
  watch(
    () => own.data,
    () => isOutdated() && drop(),
  )

  return reactive({
    chosen,
    usable,
    /** While it isn't known whether there are any. */
    pending: computed(() => own.loading || !quote()),
    failed: computed(() => own.failed),
    getUserCoupon: own.reload,

    toSelectCoupon() {
      if (!usable.value) return void (own.failed && own.reload())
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
