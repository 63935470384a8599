/*
 * Describes shop orders for the list and for the details page, which share the buttons for
 * cancelling, paying and receiving. In the list, a successful cancellation or receipt removes the
 * row. The details page spreads the same objects and replaces `effect`, so that its order stays
 * and gets a new `status` instead. The shared buttons may read only the fields in
 * `GoodsOrderKeys`, since both records must serve them.
 */
import { isOneOf, isUnset } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { text } from '@/common/values/text'
import { navigateTo } from '@/host'
import type { GoodsOrder } from '@/services/goods'
import { inModal, type OrderAction } from '../actions'
import { NO_ORDERS, PageSize, type OrderKind, type States } from '../kind'

export const GoodsOrderStatus: States = {
  0: '未支付',
  1: '待发货',
  2: '待收货',
  3: '已收货',
  4: '已确定',
  5: '退款申请中',
  6: '退款完成',
  7: '退款失败',
  8: '拒绝退款',
}

/** What the actions need of an order, be it a row or the record of the details page. */
type GoodsOrderKeys = Pick<GoodsOrder, 'Id' | 'OrderNo' | 'status'>

/**
 * On the details page its `effect` sets -1, which none of the `when` conditions accepts, so the
 * deleted order has no buttons left.
 */
const cancel: OrderAction<GoodsOrderKeys> = {
  label: '取消订单',
  when: row => isOneOf(row.status, 0),
  question: '是否取消该订单',
  indicator: '执行中...',
  // Cancelling goes by the order number, whereas paying and receiving go by `Id`.
  send: row => $post('ManageUser/CancelPOrder', { orderno: row.OrderNo }),
  effect: 'remove',
  // The list shows this text whatever the reply says; the details page puts `inModal` here and so
  // shows the service's message.
  tell: () => inModal('订单已取消'),
}

const pay: OrderAction<GoodsOrderKeys> = {
  label: '支付',
  main: true,
  when: row => isOneOf(row.status, 0),
  open: row => navigateTo('/pages/mall/order/confirm', { id: row.Id }),
}

const receive: OrderAction<GoodsOrderKeys> = {
  label: '确定收货',
  main: true,
  when: row => isOneOf(row.status, 2),
  question: '是否确定收货',
  indicator: '执行中...',
  send: row => $post('Porder/ConfirmReceipt', { orderid: row.Id }),
  effect: 'remove',
  tell: inModal,
}

export const goodsOrders: OrderKind<GoodsOrder, { mallOrders: GoodsOrder[] }> = {
  name: '商城订单',
  icon: 'icon-[ri--shopping-bag-3-line]',
  id: row => row.Id,
  list: {
    all: '0',
    ask: (Page, type) => $post('ManageUser/MallOrderList', { type, Page, PageSize }),
    rows: reply => reply.mallOrders,
  },
  empty: { title: NO_ORDERS },

  face: row => ({
    heading: text`订单号：${row.OrderNo}`,
    status: GoodsOrderStatus[row.status],
    picture: row.Img ?? '',
    title: row.ProductName,
    lines: [text`数量 x${row.Num}`],
    total: { label: '订单总价：', amount: row.TotalAmount },
  }),
  open: row => navigateTo('/pages/user/order/store-order-details', { id: row.Id }),

  actions: [
    cancel,
    pay,
    receive,
    {
      label: '开发票',
      // Both must hold: 4 with `invoiced` 0 gets the button, 4 with 2 does not.
      when: row => isOneOf(row.status, 4) && isUnset(row.invoiced),
      open: row => navigateTo('/pages/user/order/make-invoice', { id: row.Id, typeid: row.supplierId, type: 1 }),
    },
  ],
}

/** The details page has words of its own, and keeps the order that a list would drop. */
export const goodsDetails: { states: States; actions: OrderAction<GoodsOrderKeys>[] } = {
  states: { ...GoodsOrderStatus, [-1]: '订单已删除', 0: '待付款', 2: '已发货' },
  actions: [{ ...cancel, effect: { status: -1 }, tell: inModal }, pay, { ...receive, effect: { status: 4 } }],
}
