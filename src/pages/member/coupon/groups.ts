// Coupons of one kind show as one entry. `price` is that of the order for which one is chosen, if any.
import { rowsOf, sameId } from '@/common/calls/reply'
import { datePart, toDate } from '@/common/values/dates'
import { endOf, fitsPrice } from '@/components/booking/coupons'
import type { ActivityCoupon, HotelCashCoupon } from '@/services/hotel/vip'
import type { GiftCouponGroup, HotelCouponGroup } from '@/store/coupon'

export const isGiftValid = ({ dValidEndDate }: ActivityCoupon) => !dValidEndDate || +toDate(dValidEndDate) > Date.now()

/** In the order of their first rows. */
function grouped<Row>(rows: Row[], keyOf: (row: Row) => unknown[]) {
  const groups = new Map<string, [Row, ...Row[]]>()
  for (const row of rows) {
    const key = keyOf(row).join('-')
    if (groups.has(key)) groups.get(key)!.push(row)
    else groups.set(key, [row])
  }
  return [...groups.values()]
}

/** Leaves out the coupons of other hotels than those of the form's `candidates`. */
export function atHotelOf(candidates: Pick<HotelCashCoupon, 'iHotelId'>[], coupons: HotelCashCoupon[]) {
  if (!candidates.length) return coupons
  return coupons.filter(({ iHotelId }) => !Number(iHotelId) || candidates.some(one => sameId(one.iHotelId, iHotelId)))
}

/** The usable groups come first, the newest of them on top. Of each, the coupon that ends first is spent first. */
export function hotelGroups(list: HotelCashCoupon[], price?: number) {
  const kinds = grouped(list, one => [one.iHotelId, one.iCashCouponAmount, one.iFullCanUser, one.iCashCouponUseNum])
  const groups = kinds.map((coupons): HotelCouponGroup => {
    coupons.sort((a, b) => endOf(a) - endOf(b) || 0)
    const { Id, ...first } = coupons[0]
    return {
      ...first,
      dCreateTime: datePart(first.dCreateTime),
      dModifyTime: datePart(first.dModifyTime),
      isUsable: price === undefined || fitsPrice(first, price),
      num: 1,
      coupons,
    }
  })
  return [...groups.filter(group => group.isUsable).reverse(), ...groups.filter(group => !group.isUsable)]
}

/** Unlike a hotel coupon, a gift coupon is content with a price that just reaches its threshold. */
export function giftGroups(list: ActivityCoupon[], price?: number, productId?: string) {
  return grouped(list, one => [one.vBuyOrderNo, one.iActivityId]).map((coupons): GiftCouponGroup => {
    const [first] = coupons
    const proidlist = rowsOf(first.activityCouponProducts).map(product => product.iProductId)
    const isUsable = price === undefined || (first.iUseAmount <= price && proidlist.some(id => sameId(id, productId)))
    return { ...first, proidlist, partnum: coupons.length, isUsable }
  })
}

export const validity = ({ dCreateTime, dModifyTime, coupons }: HotelCouponGroup) =>
  `${dCreateTime}至${endOf(coupons[0]!) === Infinity ? '长期' : dModifyTime}`
