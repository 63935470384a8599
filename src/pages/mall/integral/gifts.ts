/*
 * Loads the gift that a page's query names, and leads from it to the order form while there is
 * stock.
 */
import { recordOf } from '@/common/calls/reply'
import { $get } from '@/common/calls/request'
import { $_showToast } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { navigateTo, usePage } from '@/host'
import type { PointProduct } from '@/services/exchange'

export const EXCHANGE_ORDERS = '/pages/mall/integral/orderlist'

/** The good that the page's query names. */
export function useGift() {
  const { id: ProductId = '' } = usePage().query
  return useLoad(() => $get('MembershipPointOrder/GetPointProductInfoAsync', { ProductId }), {
    read: reply => recordOf(reply, 'ProductId'),
  })
}

export function exchange(gift: PointProduct) {
  // A missing `Number` also ends in the sold-out toast, since `undefined > 0` is false.
  if (gift.Number > 0) navigateTo('/pages/mall/integral/affirmOrder', { id: gift.ProductId })
  else $_showToast('该产品已售罄')
}
