// Whose products a member promotes, and which they are.
import { computed, reactive, watch } from 'vue'
import { globalData } from '@/common/app/globalData'
import { isOneOf, rowsOf, sameId } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { showRefusal } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { usePagedList } from '@/common/page/usePagedList'
import { $getLocation } from '@/common/place/getLocation'
import type { SellerPicker } from '@/components/promotion/SellerSheet.vue'
import { onShow } from '@/host'
import { storage } from '@/platform/storage'
import type { PostKeys, PromotableProduct, PromotableRoom } from '@/services/community'
import type { Id } from '@/services/envelope'
import type { SalesHotel, SalesMerchant } from '@/services/sales'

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

type Seller = SalesHotel | SalesMerchant

const idOf = (seller: Seller) => ('pk_id' in seller ? seller.pk_id : seller.PoiID)
const nameOf = (seller: Seller) => ('pk_id' in seller ? seller.name : seller.PoiName)
const partnerOf = (seller: Seller) => Number('pk_id' in seller ? seller.iFunId : seller.iHotelId)

/** By tab. The sales staff's pages keep their choice under the same keys. */
const KEYS = ['hotelData', 'commerData']
const stored = (tab: number): Seller | undefined => rowsOf([storage.get<Seller>(KEYS[tab]!)!]).find(idOf)

function promoted(row: PromotableRoom | PromotableProduct): Promoted {
  const common = { price: row.Price, reward: row.first_ratio || row.UserReward || 0 }
  return 'FunId' in row
    ? {
        ...common,
        picture: row.HeadImg,
        name: row.Product,
        keys: { ProductId: row.pk_id, ProductType: isOneOf(row.ProductType, 0) ? 2 : 3, HotelId: row.FunId },
      }
    : {
        ...common,
        picture: row.ImageUrl,
        name: row.Name,
        keys: { ProductId: row.pk_id, ProductType: 1, HotelId: row.HotelId },
      }
}

export function useSpread() {
  const state = reactive({
    city: storage.list<string>('cityHistory')[0] ?? '',
    tab: ROOMS,
    bestSold: false,
    keyword: '',
    sellers: [stored(ROOMS), stored(PACKAGES)],
  })
  const seller = computed(() => state.sellers[state.tab])

  /** False while the tab's merchant is in question: after a change of tab, or of city. */
  let settled = true
  /** What the search field held when the list began: later pages go on with it. */
  let keyword = ''

  const products = usePagedList<(PromotableRoom | PromotableProduct)[], Promoted>(
    async PageNumber => {
      if (!seller.value || !settled) return { ok: true, data: [] }
      const id = idOf(seller.value)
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
      rows: reply => rowsOf(reply).map(promoted),
      endToast: '暂无更多',
      failed: failure => state.tab === PACKAGES && showRefusal(failure),
    },
  )

  const found = useLoad<Seller[], Seller[]>(
    () =>
      state.tab === ROOMS
        ? $post('HotelCommunityTheme/Select', { City: state.city, keywords: picker.keyword, Class: 0, PageSize: 30 })
        : $post('HotelCommunityTheme/FindNeighFun', {
            City: state.city,
            PoiName: picker.keyword,
            Class: 0,
            PageSize: 30,
            Page: 1,
          }),
    { lazy: true, read: reply => rowsOf(reply).filter(idOf), failed: showRefusal },
  )

  function take(chosen: Seller) {
    state.sellers[state.tab] = chosen
    storage.set(KEYS[state.tab]!, chosen)
  }

  /** Also drops the page that is under way. */
  function emptyProducts() {
    settled = false
    void products.restart()
  }

  function showProducts() {
    settled = true
    keyword = state.keyword
    partner.clear()
    void products.restart()
    if (!seller.value) picker.open()
  }

  const picker: SellerPicker = reactive({
    kind: computed(() => (state.tab === ROOMS ? 'hotel' : 'merchant')),
    shown: false,
    keyword: '',
    options: computed(() => (found.data ?? []).map(one => ({ label: nameOf(one), value: idOf(one) }))),
    chosen: computed(() => seller.value && idOf(seller.value)),
    list: found,
    open() {
      picker.shown = true
      found.clear()
      void found.reload()
    },
    close: () => void (picker.shown = false),
    choose(id: Id) {
      take(found.data!.find(one => sameId(idOf(one), id))!)
      showProducts()
    },
  })

  /** The hotel or venue that is bound to the choice of the other tab. */
  const partner = useLoad<Seller[], Seller[]>(
    async () => {
      const other = stored(1 - state.tab)
      const id = other && partnerOf(other)
      if (!id) return { ok: true, data: [] }
      const where = { City: state.city, PageSize: 30 }
      return state.tab === ROOMS
        ? $post('HotelCommunityTheme/Select', { HotelId: id, ...where })
        : $post('HotelCommunityTheme/FindNeighFun', { iFunId: id, ...where })
    },
    {
      lazy: true,
      read: reply => rowsOf(reply).filter(idOf),
      done([bound]) {
        if (bound) take(bound)
        showProducts()
      },
    },
  )

  watch(
    () => state.tab,
    () => {
      state.bestSold = false
      picker.keyword = ''
      emptyProducts()
      void partner.reload()
    },
  )

  const location = useLoad(async () => ({ ok: true, data: await $getLocation() }) as const, {
    lazy: true,
    indicator: '获取定位中',
    done({ city }) {
      storage.set('cityHistory', [(state.city = city)])
      showProducts()
    },
  })

  // A place that was chosen, before or on the city page, asks for a merchant of its own.
  let place: string | undefined
  onShow(() => {
    const chosen = globalData.location.now?.address ? globalData.location.now : undefined
    const [before, now] = [place, (place = chosen ? [chosen.city, chosen.lat, chosen.lng].join() : '')]
    if (before === now) return
    if (!chosen) return state.city ? showProducts() : location.reload()
    location.clear()
    state.city = chosen.city
    if (before === undefined) showProducts()
    else emptyProducts()
    if (seller.value || before !== undefined) picker.open()
  })

  return {
    state,
    products,
    partner,
    picker,
    showProducts,
    sellerName: computed(() => seller.value && nameOf(seller.value)),
  }
}
