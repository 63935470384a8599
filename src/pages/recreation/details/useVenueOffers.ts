// What opens over a venue's page after a request. Each keeps its item with its reply, and only the newest shows.
import { reactive } from 'vue'
import { isOneOf, rowsOf, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_showModal, showRefusal } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { usePoster } from '@/common/page/usePoster'
import type { FormOf } from '@/services'
import type { PresellProduct } from '@/services/recreation/presell'
import type { PeriodCard, RecreationProduct } from '@/services/recreation/venues'
import { useChosen } from '../chosen'

/** `ask` for one item at a time; `data` is that item with the `reply`. */
function useItemLoad<Item, Reply>(
  ask: (item: Item) => Promise<Outcome<Reply>>,
  indicator: string,
  done?: (reply: Reply) => unknown,
) {
  // Set by open before the load restarts. As the load is lazy, ask is not meant to run before
  // that.
  let item: Item
  const load = useLoad(() => ask(item), {
    lazy: true,
    indicator,
    // The item is stored beside its reply, so later steps can use the one the reply belongs to.
    read: reply => ({ item, reply }),
    done: ({ reply }) => done?.(reply),
    failed: showRefusal,
  })
  function open(wanted: Item) {
    item = wanted
    void load.restart()
  }
  // The load itself is extended and returned, not a copy of it, so its state stays live for the
  // page.
  return Object.assign(load, { open })
}

export function useVenueOffers(venueId: string, reloadVenue: () => unknown) {
  // A product without prices brings up the modal that it is off the shelves, which is handed
  // reloadVenue so that the venue can be read again.
  const days = useItemLoad(
    (product: RecreationProduct) => $post('Fun/GetFunProduct', { fun_product_id: product.ProductId }),
    '查询中',
    reply => rowsOf(reply.ProductPrices).length || $_showModal({ content: '商品已下架！' }, reloadVenue),
  )

  // Each new reply puts the choice back on the first option. current is declared below, which
  // works because this runs only after a reply. The return type is written out because options and
  // current would otherwise be inferred from each other.
  const options = useItemLoad(
    (voucher: PresellProduct) => $post('presell/GetPresellPrice', { iProductId: voucher.pk_id }),
    '查询中',
    (): unknown => (current.value = 0),
  )
  const current = useChosen(() => rowsOf(options.data?.reply), 'Id')

  const face = reactive({ title: '', price: 0 })
  // The poster takes the request itself as its argument, so products, cards and vouchers share one
  // popup.
  const code = usePoster((ask: () => Promise<Outcome<unknown>>) => ask(), undefined, { indicator: '生成中' })
  // The title and price are set before the request starts, so the popup does not open with those
  // of the code shown before.
  function showCode(title: string, price: number, ask: () => Promise<Outcome<unknown>>) {
    Object.assign(face, { title, price })
    code.open(ask)
  }

  // Gives back a function, so nothing is requested until the poster calls it. On success the data
  // is narrowed to the code; a failure passes unchanged.
  const productCode = (form: FormOf<'presell/GetProductQRCode'>) => async () => {
    const outcome = await $post('presell/GetProductQRCode', form)
    return outcome.ok ? { ...outcome, data: outcome.data.ProductQRCode } : outcome
  }
  // The index is the option's place counted from 0, or -1 for a voucher sold at a single price.
  const voucherCode = (voucher: PresellProduct, index = -1) =>
    productCode({ iProductId: voucher.pk_id, iProductType: 0, current: index, Id: '' })

  return {
    days,
    options,
    current,
    face,
    code,
    codeOfProduct: ({ ProductName, VNPrice, ProductId }: RecreationProduct) =>
      showCode(ProductName, VNPrice, productCode({ iProductId: venueId, iProductType: 1, current: -1, Id: ProductId })),
    codeOfCard: ({ vCardName, iPrice, iFunId, Id }: PeriodCard) =>
      showCode(vCardName, iPrice, () =>
        $post('LimitedTimeMembershipCard/GetLimitedTimeMembershipCardQrCode', { iFunId, Id }),
      ),
    // A voucher with several prices gets no code yet: its options open first, and codeOfOption
    // asks for the code of the chosen one.
    codeOfVoucher: (voucher: PresellProduct) =>
      isOneOf(voucher.bMultiPrice, 1)
        ? options.open(voucher)
        : showCode(voucher.Product, voucher.Price, voucherCode(voucher)),
    // Does nothing while there is no option to choose. The voucher is taken from the loaded data,
    // so it matches the options on show.
    codeOfOption() {
      const option = rowsOf(options.data?.reply)[current.value]
      if (option) showCode(option.vTitle, option.iPrice, voucherCode(options.data!.item, current.value))
    },
  }
}
