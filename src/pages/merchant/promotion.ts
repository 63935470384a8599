// What a tab of the workbench loads for the merchant or hotel that it promotes.
import { computed, onScopeDispose, reactive, shallowRef, watch } from 'vue'
import type { Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { showRefusal } from '@/common/page/messages'
import { useLoad, type Load } from '@/common/page/useLoad'
import { usePoster } from '@/common/page/usePoster'
import { useSellers, type Seller, type SellerKind } from '@/components/promotion/sellers'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'

/** What the workbench gives each tab. */
export interface Bench {
  /** Each change asks the tab for its picker. */
  pickerCalls: number
  city: string
  /** Until a merchant tab has located the user. */
  toLocation: boolean
  /** Which kind was last chosen by hand: that one stays on all tabs, and the other kind follows it. */
  picked?: SellerKind
  located(): void
  /** Tells the page the name of what was chosen. */
  named(kind: SellerKind, name: string): void
}

/** Links and codes carry it, so that what they sell is credited to this member. */
export const ownUserId = () => storage.text('UserId')

interface Content<Reply, Data> {
  ask(seller: Id): Promise<Outcome<Reply>>
  read(reply: Reply): Data | undefined
  /** A refusal shows the service's message, unless `quiet`. */
  quiet?: boolean
  /** Runs when a seller was chosen by hand, before its content is asked for. */
  chosen?(): void
  /** Runs when the content has come. */
  done?(): void
  /** Runs before the content is loaded anew behind the open picker. */
  relisted?(): void
}

export function usePromotion<Reply, Data>(kind: SellerKind, bench: Bench, own: Content<Reply, Data>) {
  const ofMerchants = kind === 'merchant'

  const content = useLoad(() => own.ask(seller.value!.id), {
    lazy: true,
    read: own.read,
    done: own.done,
    failed: own.quiet ? undefined : showRefusal,
  })

  /** Neither a late list nor the kind's other tab must bring a bound partner in place of a choice. */
  let hasChosen = bench.picked === kind

  const { seller, picker, list, bound, location } = useSellers({
    area: 'HotelSalesManage',
    kind: () => kind,
    city: () => bench.city,
    askBound: id => $post('HotelSalesManage/GetBindShop', ofMerchants ? { iFunId: id } : { iHotelId: id }),
    located() {
      bench.located()
      void list.reload()
    },
    listed: () => (picker.shown || hasChosen ? loadOffers() : void bound.reload()),
    loadOffers,
  })

  function loadOffers(taken?: Seller, byHand?: boolean) {
    if (byHand) {
      bench.picked = kind
      own.chosen?.()
    }
    if (taken) {
      hasChosen = true
      // A customer must never be shown the former seller's code under the new one's name.
      content.clear()
      bench.named(kind, taken.name)
    }
    if (!seller.value) return void (picker.shown = true)
    if (picker.shown) own.relisted?.()
    void content.reload()
  }

  const loads: Load<unknown>[] = [content, location, list, bound]
  const dropLoads = () => loads.forEach(load => load.clear())
  // A load counts as running until it has been started or cleared.
  dropLoads()
  onScopeDispose(dropLoads)

  watch(() => bench.pickerCalls, picker.open)
  if (ofMerchants)
    watch(
      () => picker.shown,
      shown => shown || (picker.keyword = ''),
    )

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
      refusal: computed(() => loads.find(load => load.failed)?.refusal ?? ''),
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
