/*
 * Supplies the coupon page with its entries and with the codes for passing coupons on. Loaded rows
 * are filtered by the tab, then grouped and marked usable against the order's price and product.
 * The hotels of the last order form are kept at module level, so they outlast a single call of
 * `useCoupons`.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { failedWith, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { submitOnce } from '@/common/page/forms'
import { $_showToast, toastRefusal } from '@/common/page/messages'
import { shieldRows } from '@/common/page/shieldRows'
import { useLoad } from '@/common/page/useLoad'
import { isValid } from '@/components/booking/coupons'
import { storage } from '@/platform/storage'
import type { HotelCashCoupon } from '@/services/hotel/vip'
import type { HotelCouponGroup } from '@/store/coupon'
import { atHotelOf, giftGroups, hotelGroups, isGiftValid } from './groups'

/** The hotels of the coupons that the order form offered. A sign-in on the way empties the store, but not this. */
let hotels: Pick<HotelCashCoupon, 'iHotelId'>[] = []

/** The traveller's coupons of both kinds, as the entries of the current tab. The arguments tell of an order form. */
export function useCoupons(candidates: HotelCashCoupon[], price?: number, product?: string) {
  // No candidates but a price means an order form whose coupons were lost, so the remembered
  // hotels stay. No candidates and no price means no order: the list is emptied, and coupons of
  // all hotels show.
  if (candidates.length || price === undefined) hotels = candidates.map(({ iHotelId }) => ({ iHotelId }))

  const tab = ref(0)
  const expired = computed(() => tab.value === 1)

  const options = { lazy: true, failed: () => $_showToast('网络异常，请稍后再试') }
  const hotelCoupons = shieldRows(
    useLoad(() => $post('VIPCard/GetUserVipCashCouponsAsync', { iUserId: storage.text('UserId'), pageSize: 10000 }), {
      ...options,
      read: rowsOf,
    }),
  )
  // The tab is read when the request is made, so a change of tab needs a new load. Hotel coupons
  // are asked for without a tab and divided below.
  const giftCoupons = useLoad(() => $post('Activity/GetActivityCouponsAsync', { iState: tab.value }), {
    ...options,
    read: rowsOf,
  })

  const hotelEntries = computed(() => {
    // As long as the user's own list has no rows, the form's candidates stand in for it.
    const coupons = hotelCoupons.data?.length ? atHotelOf(hotels, hotelCoupons.data) : candidates
    // Tab 0 keeps the coupons for which `isValid` is true, tab 1 the others.
    return hotelGroups(
      coupons.filter(coupon => isValid(coupon) !== expired.value),
      price,
    )
  })
  // Filtered by date as well, so rows loaded for one tab do not show under the other while its own
  // are awaited.
  const giftEntries = computed(() =>
    giftGroups(giftCoupons.data?.filter(coupon => isGiftValid(coupon) !== expired.value) ?? [], price, product),
  )

  return { tab, expired, hotelCoupons, giftCoupons, hotelEntries, giftEntries }
}

/** The code that hands a hotel's coupon on. Each is fetched once. */
export function useCouponCode() {
  /** By issue number. */
  const pictures = reactive(new Map<string, string>())
  const group = shallowRef<HotelCouponGroup>()

  const fetchCode = submitOnce({
    indicator: '二维码生成中...',
    async send({ vHotelName: HotelName, iCashCouponAmount: Amount, vOrderNo: OrderNo }: HotelCouponGroup) {
      const code = await $post('VIPCard/GetCashCouponQRCode', { HotelName, Amount, OrderNo })
      // A successful reply that is not a string is turned into a failure, so `done` stores nothing
      // but strings.
      return code.ok && typeof code.data !== 'string' ? failedWith() : code
    },
    // `asked` is the group that was sent, so a picture is stored under its own order number. It is
    // stored before the group is set, so the layer has both at once.
    done(picture, asked) {
      pictures.set(asked.vOrderNo, picture)
      group.value = asked
    },
    failed: toastRefusal,
    again: true,
  })

  function show(wanted: HotelCouponGroup) {
    // A group whose code must be fetched is not set until the code has come; a failure leaves the
    // former one.
    if (pictures.has(wanted.vOrderNo)) group.value = wanted
    else void fetchCode(wanted)
  }

  return reactive({ group, picture: computed(() => group.value && pictures.get(group.value.vOrderNo)), show })
}
