// Whose products a tab of the workbench promotes: the choice of a merchant or hotel, and what is loaded for it.
import { computed, onScopeDispose, reactive, shallowRef, watch } from 'vue'
import { rowsOf, sameId, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { showRefusal } from '@/common/page/messages'
import { useLoad, type Load } from '@/common/page/useLoad'
import { usePoster } from '@/common/page/usePoster'
import { $getLocation } from '@/common/place/getLocation'
import type { SellerPicker } from '@/components/promotion/SellerSheet.vue'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import type { SalesHotel, SalesMerchant } from '@/services/sales'

/** What the workbench gives each tab. */
export interface Bench {
  /** Each change asks the tab for its picker. */
  comhover: boolean
  city: string
  /** Until a merchant tab has located the user. */
  toLocation: boolean
  located(city: string): void
  /** Tells the page the name of what was chosen. */
  named(kind: SellerKind, name: string): void
}

export type SellerKind = 'merchant' | 'hotel'

interface Sellers<Seller> {
  kind: SellerKind
  key: string
  id(seller: Seller): Id
  name(seller: Seller): string
  search(city: string, keyword: string): Promise<Outcome<Seller[]>>
  /** Asks for the one that is bound to the stored choice of the other kind, if there is one. */
  askBound(): Promise<Outcome<unknown>> | undefined
}

export const merchantSellers: Sellers<SalesMerchant> = {
  kind: 'merchant',
  key: 'commerData',
  id: merchant => merchant.PoiID,
  name: merchant => merchant.PoiName,
  search: (City, PoiName) => $post('HotelSalesManage/FindNeighFun', { City, PoiName, Class: 0, PageSize: 30, Page: 1 }),
  askBound() {
    const iFunId = Number(storedSeller(hotelSellers)?.iFunId)
    return iFunId > 0 ? $post('HotelSalesManage/GetBindShop', { iFunId }) : undefined
  },
}

export const hotelSellers: Sellers<SalesHotel> = {
  kind: 'hotel',
  key: 'hotelData',
  id: hotel => hotel.pk_id,
  name: hotel => hotel.name,
  search: (City, keywords) => $post('HotelSalesManage/Select', { City, keywords, Class: 0, PageSize: 30 }),
  askBound() {
    const iHotelId = Number(storedSeller(merchantSellers)?.iHotelId)
    return iHotelId > 0 ? $post('HotelSalesManage/GetBindShop', { iHotelId }) : undefined
  },
}

export function storedSeller<Seller>({ key, id }: Sellers<Seller>) {
  const stored = storage.get<Seller>(key)
  return stored && id(stored) ? stored : undefined
}

/** Links and codes carry it, so that what they sell is credited to this member. */
export const sharerId = () => storage.text('UserId')

interface Content<Seller, Reply, Data> {
  ask(seller: Seller): Promise<Outcome<Reply>>
  read(reply: Reply): Data | undefined
  /** A refusal shows the service's message, unless `quiet`. */
  quiet?: boolean
  /** Runs before the content is loaded anew behind the open picker. */
  relisted?(): void
}

export function usePromotion<Seller extends object, Reply, Data>(
  sellers: Sellers<Seller>,
  bench: Bench,
  own: Content<Seller, Reply, Data>,
) {
  const ofMerchants = sellers.kind === 'merchant'
  const seller = shallowRef(storedSeller(sellers))
  const rows = shallowRef<Seller[]>([])

  const content = useLoad(() => own.ask(seller.value!), {
    lazy: true,
    read: own.read,
    failed: own.quiet ? undefined : showRefusal,
  })

  /** Once the user has asked for the picker, a late list must not bring a bound partner in place of their choice. */
  let choosingByHand = false

  const list = useLoad(() => sellers.search(bench.city, picker.keyword), {
    lazy: true,
    read: rowsOf,
    done(found) {
      rows.value = found
      askingBound = picker.shown || choosingByHand ? undefined : sellers.askBound()
      if (askingBound) void bound.reload()
      else goOn()
    },
    failed: showRefusal,
  })

  let askingBound: Promise<Outcome<unknown>> | undefined
  const bound = useLoad(() => askingBound as Promise<Outcome<Seller[]>>, {
    lazy: true,
    read: reply => rowsOf(reply).filter(sellers.id),
    done([partner]) {
      if (partner) take(partner)
      goOn()
    },
  })

  const location = useLoad(async () => ({ ok: true, data: await $getLocation() }) as const, {
    lazy: true,
    indicator: '获取定位中',
    done({ city }) {
      bench.located(city)
      void list.reload()
    },
  })

  function goOn() {
    if (!seller.value) return void (picker.shown = true)
    if (picker.shown) own.relisted?.()
    void content.reload()
  }

  function take(chosen: Seller) {
    // A customer must never be shown the former seller's code under the new one's name.
    content.clear()
    seller.value = chosen
    storage.set(sellers.key, chosen)
    bench.named(sellers.kind, sellers.name(chosen))
  }

  const loads: Load<unknown>[] = [location, list, bound, content]
  const dropLoads = () => loads.forEach(load => load.clear())

  const picker: SellerPicker = reactive({
    kind: sellers.kind,
    shown: false,
    keyword: '',
    options: computed(() => rows.value.map(row => ({ value: sellers.id(row), label: sellers.name(row) }))),
    chosen: computed(() => seller.value && sellers.id(seller.value)),
    list,
    open() {
      choosingByHand = true
      picker.shown = true
      bound.clear()
      void list.reload()
    },
    close() {
      picker.shown = false
      if (ofMerchants) picker.keyword = ''
    },
    choose(id: Id) {
      // A list that is still under way would go on to replace this choice by a bound partner.
      dropLoads()
      take(rows.value.find(row => sameId(sellers.id(row), id))!)
      picker.close()
      void content.reload()
    },
  })

  // A load counts as running until it has been started or cleared.
  dropLoads()
  onScopeDispose(dropLoads)
  watch(() => bench.comhover, picker.open)

  if (ofMerchants && bench.toLocation) void location.reload()
  else {
    picker.shown = ofMerchants && !seller.value
    void list.reload()
  }

  return {
    seller,
    picker,
    content,
    reload: () => seller.value && content.reload(),
    /** For a `LoadHint`: all that stands between the tab and its content. */
    progress: reactive({
      loading: computed(() => loads.some(load => load.loading)),
      failed: computed(() => loads.some(load => load.failed)),
      reload: () => (content.failed ? content : list).reload(),
    }),
  }
}

/** What a face-to-face code is for. */
export interface FaceToFace {
  title?: string
  price?: number
}

/** A code with the name and price that were asked for together with it. Bind it to a `QrLayer`. */
export function useSaleCode<Asked extends FaceToFace>(ask: (sale: Asked) => Promise<Outcome<unknown>>, field?: string) {
  const sale = shallowRef<Asked>()
  const code = usePoster(ask, field, { indicator: '生成中' })
  return {
    show(asked: Asked) {
      code.close()
      sale.value = asked
      code.open(asked)
    },
    layer: computed(() => ({
      picture: code.picture,
      title: sale.value?.title,
      price: sale.value?.price,
      onClose: code.close,
    })),
  }
}
