// What a venue's page loads, and where its tiles lead.
import { recordOf, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { useLoad } from '@/common/page/useLoad'
import { sizedPicture } from '@/common/values/text'
import type { Tile } from '@/components/layout/IconTiles.vue'
import { navigateTo, switchTab } from '@/host'
import type { ReplyOf } from '@/services'
import type { Id } from '@/services/envelope'

/**
 * Starts five separate loads for one venue, so one that fails leaves the others standing. lazy
 * holds for all five, while done is told of the venue alone.
 */
export function useVenue(id: string, lazy: boolean, done: (venue: ReplyOf<'Fun/NewPeripheralFunDetail'>) => void) {
  const venue = useLoad(() => $post('Fun/NewPeripheralFunDetail', { poiid: id, type: 2 }), {
    lazy,
    read: reply => recordOf(reply, 'PoiID'),
    done,
  })
  const pictures = useLoad(() => $post('Fun/PoiImage', { poiid: id, type: 2 }), {
    lazy,
    read: reply => rowsOf(reply).map(one => sizedPicture(one.Image, 750, 544)),
  })
  const vouchers = useLoad(() => $post('Presell/PListShow', { pk_id: id, Page: 1, EndPage: 100, Status: 0 }), {
    lazy,
    read: rowsOf,
  })
  const coupons = useLoad(() => $post('Activity/GetNotReceiveCouponAsync', { iShopId: id }), { lazy, read: rowsOf })
  const cards = useLoad(() => $post('LimitedTimeMembershipCard/GetLimitedTimeMembershipCardsAsync', { iFunId: id }), {
    lazy,
    read: rowsOf,
  })
  // Repeats only what failed: if just the coupons did, one request goes out and the other four
  // keep their content.
  const retry = () => [venue, pictures, vouchers, coupons, cards].forEach(load => load.failed && void load.reload())

  return { venue, pictures, vouchers, coupons, cards, retry }
}

/**
 * The room tile comes first, and only with a hotel id that reads as a number other than 0.
 * Undefined gives NaN and '0' gives 0, so both leave it out; '12' brings it in.
 */
export const venueTiles = (id: string, hotelId?: Id): Tile[] => [
  ...(Number(hotelId)
    ? [
        {
          label: '客房预订',
          icon: 'icon-[ri--hotel-bed-fill]',
          // Opens the hotel under its own id, not the venue's.
          open: () => navigateTo('/pages/main/hotel/details', { id: hotelId }),
        },
      ]
    : []),
  { label: '我的订单', icon: 'icon-[ri--file-list-3-fill]', open: () => navigateTo('/pages/main/supplier/my/index') },
  { label: '共享社群', icon: 'icon-[ri--group-fill]', open: () => switchTab('/pages/tabBar/community/index') },
  {
    label: '期卡订单',
    icon: 'icon-[ri--bank-card-fill]',
    // Passes the venue's id on, whereas the tile for one's own orders opens its page without any.
    open: () => navigateTo('/pages/recreation/alidityCard/list', { id }),
  },
]
