// What a supplier's storefront pages have in common.
import { shallowRef } from 'vue'
import { $post } from '@/common/calls/request'
import { loadHotelFilters } from '@/common/hotel/hotelFilters'
import { stayDates } from '@/common/hotel/stay'
import { useShareButton } from '@/common/page/shareButton'
import { useLoad } from '@/common/page/useLoad'
import { onShow, pageUrl, usePage, type PageUrl, type QueryValues } from '@/host'
import { storage } from '@/platform/storage'
import type { RoutePath } from '@/routes'

export const LOCATING = '定位中...'

/** The supplier's record, whose name titles the page; and the stay, the filter lists and the share card. */
export function useStorefront(route: RoutePath, shared: QueryValues) {
  const page = usePage()
  void loadHotelFilters()

  const info = useLoad(() => $post('Supplier/GetInfo', { supplierId: page.query.id ?? '' }), {
    done: ({ Name }) => Name && page.setTitle(Name),
  })

  useShareButton(() => ({
    title: 'Vennor就订 轻松搞定',
    text: '共享酒店预订平台，酒店直连价格最优，“自住省钱，分享挣钱”，快来看看吧。',
    path: pageUrl(route, { fk_user_id: storage.text('UserId'), ...shared }),
  }))

  const stay = shallowRef(stayDates('today'))
  onShow(() => (stay.value = stayDates('today')))
  return { info, stay }
}

export interface BarItem {
  label: string
  icon: string
  opens: PageUrl
  /** Keeps its place without showing. */
  held?: boolean
}

export const hotelsItem = (): BarItem => ({
  label: '酒店',
  icon: 'icon-[ri--hotel-fill]',
  // Read at the tap: a page that was opened meanwhile may have stored another referrer.
  get opens() {
    return pageUrl('/pages/main/supplier/hotel-list', {
      fk_user_id: storage.text('SaleUserId'),
      id: storage.text('groupId'),
    })
  },
})

export const myItem: BarItem = { label: '我的', icon: 'icon-[ri--user-3-fill]', opens: '/pages/main/supplier/my/index' }

/** The community's place is held while it is unknown (`undefined`) whether it may show. */
export const groupBar = (withCommunity: boolean | undefined): BarItem[] => [
  hotelsItem(),
  ...(withCommunity === false
    ? []
    : [
        {
          label: '社区',
          icon: 'icon-[ri--chat-smile-3-fill]',
          opens: '/pages/main/supplier/community/index',
          held: !withCommunity,
        } as const,
      ]),
  { label: '管理', icon: 'icon-[ri--briefcase-4-fill]', opens: '/pages/merchant/manage' },
  myItem,
]
