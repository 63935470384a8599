// Whose products one promotes: the hotel or the merchant that was chosen last, which the phone keeps for every such page.
import { computed, reactive, shallowReactive } from 'vue'
import { rowsOf, sameId, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { showRefusal } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { $getLocation, onLateFix } from '@/common/place/getLocation'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import type { SalesHotel, SalesMerchant } from '@/services/sales'
import type { SellerPicker } from './SellerSheet.vue'

export type SellerKind = 'merchant' | 'hotel'

type SellerRecord = SalesHotel | SalesMerchant

export interface Seller {
  id: Id
  name: string
  /** The one of the other kind that is bound to it, if there is one. */
  partner: number
  record: SellerRecord
}

const KEYS = { merchant: 'commerData', hotel: 'hotelData' }

const hotelOf = (record: SalesHotel): Seller => ({
  id: record.pk_id,
  name: record.name,
  partner: Number(record.iFunId),
  record,
})
const merchantOf = (record: SalesMerchant): Seller => ({
  id: record.PoiID,
  name: record.PoiName,
  partner: Number(record.iHotelId),
  record,
})

/** What was asked for tells what came: either record may bring the other's fields, too. */
const sellersIn = (kind: SellerKind, records: SellerRecord[]) =>
  rowsOf(records)
    .map(record => (kind === 'hotel' ? hotelOf(record as SalesHotel) : merchantOf(record as SalesMerchant)))
    .filter(({ id }) => id)

export const storedSeller = (kind: SellerKind): Seller | undefined =>
  sellersIn(kind, [storage.get<SellerRecord>(KEYS[kind])!])[0]

interface Promoter {
  area: 'HotelSalesManage' | 'HotelCommunityTheme'
  kind(): SellerKind
  city(): string
  /** Asks for the one that is bound to the choice of the other kind. */
  askBound(id: Id): Promise<Outcome<SellerRecord[]>>
  located(city: string): void
  listed?(): void
  /** Loads what the chosen one offers, or asks for a choice. `taken` is a new one, by hand or as the other's partner. */
  loadOffers(taken?: Seller, byHand?: boolean): void
}

export function useSellers(own: Promoter) {
  const chosen = shallowReactive({ merchant: storedSeller('merchant'), hotel: storedSeller('hotel') })
  const seller = computed(() => chosen[own.kind()])

  function take(one: Seller, byHand = false) {
    chosen[own.kind()] = one
    storage.set(KEYS[own.kind()], one.record)
    own.loadOffers(one, byHand)
  }

  const read = (records: SellerRecord[]) => sellersIn(own.kind(), records)

  const list = useLoad<SellerRecord[], Seller[]>(
    () => {
      const where = { City: own.city(), Class: 0, PageSize: 30 } as const
      return own.kind() === 'hotel'
        ? $post(`${own.area}/Select`, { ...where, keywords: picker.keyword })
        : $post(`${own.area}/FindNeighFun`, { ...where, PoiName: picker.keyword, Page: 1 })
    },
    { lazy: true, read, done: own.listed, failed: showRefusal },
  )

  const bound = useLoad<SellerRecord[], Seller[]>(
    async () => {
      const id = chosen[own.kind() === 'hotel' ? 'merchant' : 'hotel']?.partner
      return id ? own.askBound(id) : { ok: true, data: [] }
    },
    { lazy: true, read, done: ([partner]) => (partner ? take(partner) : own.loadOffers()) },
  )

  const location = useLoad(async () => ({ ok: true, data: await $getLocation() }) as const, {
    lazy: true,
    indicator: '获取定位中',
    done({ city }) {
      storage.set('cityHistory', [city])
      own.located(city)
    },
  })
  // Another city may have been chosen meanwhile.
  onLateFix(() => location.data && location.data.city === storage.list('cityHistory')[0] && location.reload())

  const picker: SellerPicker = reactive({
    kind: computed(own.kind),
    shown: false,
    keyword: '',
    options: computed(() => (list.data ?? []).map(({ id, name }) => ({ value: id, label: name }))),
    chosen: computed(() => seller.value?.id),
    list,
    open() {
      picker.shown = true
      void list.restart()
    },
    close: () => void (picker.shown = false),
    choose(id: Id) {
      // A late reply would replace this choice.
      bound.clear()
      picker.close()
      const one = list.data!.find(row => sameId(row.id, id))!
      take(one, true)
    },
  })

  return { seller, picker, list, bound, location }
}
