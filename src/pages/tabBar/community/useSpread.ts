// What a member can promote of a hotel or merchant.
import { reactive, watch } from 'vue'
import { globalData } from '@/common/app/globalData'
import { isOneOf, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { showRefusal } from '@/common/page/messages'
import { usePagedList } from '@/common/page/usePagedList'
import { useSellers } from '@/components/promotion/sellers'
import { onShow } from '@/host'
import { storage } from '@/platform/storage'
import type { PostKeys, PromotableProduct, PromotableRoom } from '@/services/community'

export const ROOMS = 0
export const PACKAGES = 1

/** A room, voucher or venue product, with the keys of the post that links it. */
export interface Promoted {
  keys: PostKeys
  picture: string
  name: string
  price: number
  reward: number
}

const money = (row: PromotableRoom | PromotableProduct) => ({
  price: row.Price,
  reward: [row.first_ratio, row.UserReward].find(Number) ?? 0,
})
const promotedRoom = (row: PromotableRoom): Promoted => ({
  ...money(row),
  picture: row.ImageUrl,
  name: row.Name,
  keys: { ProductId: row.pk_id, ProductType: 1, HotelId: row.HotelId },
})
const promotedProduct = (row: PromotableProduct): Promoted => ({
  ...money(row),
  picture: row.HeadImg,
  name: row.Product,
  keys: { ProductId: row.pk_id, ProductType: isOneOf(row.ProductType, 0) ? 2 : 3, HotelId: row.FunId },
})

export function useSpread() {
  const state = reactive({
    city: storage.list<string>('cityHistory')[0] ?? '',
    tab: ROOMS,
    bestSold: false,
    keyword: '',
  })

  /** False while the tab's merchant is in question: after a change of tab, or of city. */
  let settled = true
  /** What the search field held when the list began: later pages go on with it. */
  let keyword = ''

  const products = usePagedList<(PromotableRoom | PromotableProduct)[], Promoted>(
    async PageNumber => {
      if (!seller.value || !settled) return { ok: true, data: [] }
      const { id } = seller.value
      return state.tab === ROOMS
        ? $post('HotelCommunityTheme/GetHotelRoomsAsync', {
            HotelId: id,
            PageNumber,
            PageSize: 8,
            name: keyword,
            OrderType: state.bestSold ? 1 : 0,
          })
        : $post('HotelCommunityTheme/GetProducts', {
            iFunId: id,
            PageNumber,
            SortType: state.bestSold ? 2 : 0,
            vSearchValue: keyword,
          })
    },
    {
      lazy: true,
      // The tab tells what they are: either record may bring the other's fields, too.
      rows: reply =>
        state.tab === ROOMS
          ? rowsOf(reply as PromotableRoom[]).map(promotedRoom)
          : rowsOf(reply as PromotableProduct[]).map(promotedProduct),
      endToast: '暂无更多',
      failed: failure => state.tab === PACKAGES && showRefusal(failure),
    },
  )

  /** Also drops the page that is under way, and the merchants that could be chosen. */
  function emptyProducts() {
    settled = false
    list.clear()
    bound.clear()
    void products.restart()
  }

  function showProducts() {
    settled = true
    keyword = state.keyword
    bound.clear()
    void products.restart()
    if (!seller.value) picker.open()
  }

  const { seller, picker, list, bound, location } = useSellers({
    area: 'HotelCommunityTheme',
    kind: () => (state.tab === ROOMS ? 'hotel' : 'merchant'),
    city: () => state.city,
    askBound(id) {
      const where = { City: state.city, PageSize: 30 }
      return state.tab === ROOMS
        ? $post('HotelCommunityTheme/Select', { HotelId: id, ...where })
        : $post('HotelCommunityTheme/FindNeighFun', { iFunId: id, ...where })
    },
    located(city) {
      state.city = city
      showProducts()
    },
    loadOffers: showProducts,
  })

  watch(
    () => state.tab,
    () => {
      state.bestSold = false
      picker.keyword = ''
      emptyProducts()
      void bound.reload()
    },
  )

  // Closed without a choice, the chooser leaves the merchant as it was.
  watch(
    () => picker.shown,
    shown => shown || settled || (seller.value && showProducts()),
  )

  // A city that was chosen, before or on the city page, asks for a merchant of its own.
  let place: string | undefined
  onShow(() => {
    const chosen = globalData.location.now?.address ? globalData.location.now : undefined
    const [before, now] = [place, (place = chosen?.city ?? '')]
    if (before === now) return
    if (!chosen) return state.city ? showProducts() : location.reload()
    location.clear()
    state.city = chosen.city
    if (before === undefined) showProducts()
    else emptyProducts()
    if (seller.value || before !== undefined) picker.open()
  })

  return { state, seller, products, bound, picker, showProducts }
}
