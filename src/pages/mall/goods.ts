// What the pages of the mall share.
import { shallowReactive } from 'vue'
import { rowsOf, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { runChecks } from '@/common/page/forms'
import { $_showToast, toastRefusal } from '@/common/page/messages'
import { useLoad, type Load } from '@/common/page/useLoad'
import { usePagedList } from '@/common/page/usePagedList'
import { accMul, sumOf } from '@/common/values/money'
import { navigateTo, usePage } from '@/host'
import { hideKeyboard } from '@/platform/keyboard'
import type { ReplyOf } from '@/services'
import type { Id } from '@/services/envelope'
import type { CartRow, MallGoodsCard } from '@/services/goods/mall'

export const MALL_HOME = '/pages/mall/home/index'
export const CART = '/pages/mall/home/shopping-cart'
export const ORDER_FORM = '/pages/mall/order/generate'

export const openGoods = (id: Id) => navigateTo('/pages/mall/details/index', { id })

export const goodsRows = (reply: { RecommendHotelList?: MallGoodsCard[] }) => reply.RecommendHotelList

/** All of it: nobody turns its pages. */
export const askCart = () => $post('ManageUser/GetUserCart', { Page: 1, PageSize: 100 })

export const useGoodsClasses = (done?: (tabs: { label: string; value: Id }[]) => unknown) =>
  useLoad(() => $post('ManageUser/VipClass'), {
    read: reply => rowsOf(reply).map(({ name, pk_id }) => ({ label: name, value: pk_id })),
    done,
  })

/** A supplier's goods; the page takes the supplier's name. */
export function useShopGoods(
  ask: (paging: {
    Page: number
    PageSize: number
    pk_id: string
  }) => Promise<Outcome<ReplyOf<'ManageUser/SupplierMall'>>>,
) {
  const page = usePage()
  return usePagedList(Page => ask({ Page, PageSize: 10, pk_id: page.query.id ?? '' }), {
    rows: goodsRows,
    id: goods => goods.pk_id,
    loaded: reply => page.setTitle(reply.suppliername || '我的商品'),
  })
}

/** The quantity after a step within the stock; nothing, and a toast, when there is none. */
export function steppedQuantity(quantity: number, step: 1 | -1, stock: number) {
  const holds = step > 0 ? Number(stock) > quantity : quantity > 1
  if (!runChecks([[holds, step > 0 ? '没有更多库存了哦' : '不能再少了哦']])) return undefined
  // What lies between would be refused.
  return step < 0 && stock >= 1 && stock < quantity ? Number(stock) : quantity + step
}

export function withinStock(quantity: number, stock: number) {
  if (quantity > Number(stock)) $_showToast({ title: '商品加购件数(含已加购件数)已超过库存', duration: 2500 })
  return !(quantity > Number(stock))
}

export const amountOf = (lines: Pick<CartRow, 'iNum' | 'iPrice'>[]) =>
  sumOf(lines.map(line => accMul(line.iPrice, line.iNum)))

/** Saves the quantities of `cart`, one after the other, each reckoned from what holds by then. */
export function useCartSaves<Row extends Pick<CartRow, 'Id' | 'iNum'>>(cart: Load<Row[]>) {
  /** Whether all were taken; nothing once a login has ended: what still waits must not go out with the next one. */
  let queue = Promise.resolve<boolean | undefined>(true)
  /** The row of each change that is not through. */
  const waiting = shallowReactive<(Id | undefined)[]>([])

  function inTurn(change: () => Promise<boolean | undefined>, row?: Id) {
    // A refusal that the user has seen does not stop a later tap.
    const before = waiting.length ? queue : Promise.resolve(true)
    waiting.push(row)
    queue = before
      .then(async allTaken => (allTaken === undefined ? undefined : await change()) && allTaken)
      .finally(() => waiting.shift())
  }

  return {
    save: ({ Id }: Row, wanted: (row: Row) => number | undefined) =>
      inTurn(async () => {
        const row = cart.data?.find(one => one.Id === Id)
        const iNum = row && wanted(row)
        if (iNum === undefined) return !!row
        const saved = await $post('ManageUser/UpdateUserCart', { Id, iNum }, undefined, toastRefusal)
        if (saved.ok) cart.change(cart.data?.map(one => (one.Id === Id ? { ...one, iNum } : one)))
        // It may have been taken, and the service's quantity is what will be ordered: nothing shows until that is known.
        else if (saved.failure?.unanswered) await cart.restart()
        return saved.ok || (saved.failure ? false : undefined)
      }, Id),

    isSaving: ({ Id }: Row) => waiting.includes(Id),

    /** For a quantity that the page itself has refused. */
    refuse: () => inTurn(async () => false),

    /**
     * Leaves the field, so that what was typed is saved too. Gives whether all that was under way was taken. The button
     * that asks must not take the focus at the press (`@mousedown.prevent`), or a quick refusal is over before its click.
     */
    async settled() {
      hideKeyboard()
      return !waiting.length || queue
    },
  }
}
