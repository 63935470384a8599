/*
 * Describes travel product orders to the shared order views, from the list request to the buttons
 * of each state. Cancelling and deleting are the same request, kept in `clear`, and differ only in
 * when they are offered and what they ask. Actions that keep the row patch its fields instead, and
 * since the buttons are chosen from those fields, the patch also settles which of them remain.
 * Requests and most page links identify the order by `order_no`; invoicing uses `pk_id`.
 */
import { isOneOf, isUnset } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_showToast } from '@/common/page/messages'
import { text } from '@/common/values/text'
import { navigateTo } from '@/host'
import type { ReviewCheck, TravelProductOrder } from '@/services/travel'
import { inModal, inSuccessToast, toasting, type OrderAction } from '../actions'
import { NO_ORDERS, PageSize, type OrderKind, type States } from '../kind'

export const TravelOrderStatus: States = {
  0: '未支付',
  1: '已支付',
  2: '退款审核中',
  3: '已拒单',
  4: '已退款',
  5: '已消费',
  6: '待收货',
}

/**
 * The part common to cancelling and deleting. It has no label, so whoever spreads it must add one,
 * together with its own `when` and question.
 */
const clear: Omit<OrderAction<TravelProductOrder>, 'label'> = {
  indicator: '提交中',
  send: row => $post('ZIV_Exhibition/ClearOrder', { PartnerOrderId: row.order_no }),
  effect: 'remove',
  tell: inModal,
  tellFirst: true,
}

const review: OrderAction<TravelProductOrder, ReviewCheck> = {
  label: '去评价',
  main: true,
  when: row => isOneOf(row.status, 5) && isUnset(row.appraiser),
  send: row => $post('ZIV_Exhibition/IsProductComment', { order_on: row.order_no }),
  // The request only checks whether a review may be written. Success opens the review page and
  // leaves the row as it is. Otherwise the row is marked as reviewed, so that `when` no longer
  // offers the button, and the service's message is shown, or the fixed text if it is empty.
  done({ success, Message }, row, apply) {
    if (success) return navigateTo('/pages/travel/order/order-comment', { id: row.order_no, type: row.type })
    apply({ appraiser: '1' })
    $_showToast(Message || '该订单已评论过!')
  },
  failed: toasting('出错了'),
}

export const travelOrders: OrderKind<TravelProductOrder> = {
  name: '旅游订单',
  icon: 'icon-[ri--landscape-line]',
  id: row => row.order_no,
  list: { all: '0', ask: (Page, type) => $post('ZIV_Exhibition/SelectOrder', { Page, PageSize, type }) },
  empty: { type: 'order', title: NO_ORDERS },

  face: row => ({
    heading: row.PoiName,
    status: TravelOrderStatus[row.status],
    picture: row.headimgurl ?? '',
    errorImage: 'travel',
    title: row.ProductName,
    name: text`${row.PoiName} ${row.ProductName}`,
    lines: [
      text`订单编号：${row.order_no}`,
      text`使用日期：${row.UseDate}`,
      text`￥${row.total_Dprice}\u2003数量：${row.number}`,
    ],
    total: { label: '合计：', amount: row.total_price },
  }),
  open: row => navigateTo('/pages/travel/order/order-details', { OrderNumber: row.order_no }),

  actions: [
    {
      ...clear,
      label: '取消订单',
      // An unpaid order can be cancelled whatever its `RefundType`, but a paid one only with
      // `RefundType` 1: status 1 with `RefundType` 2 gets no button.
      when: row => isOneOf(row.status, 0) || (isOneOf(row.status, 1) && isOneOf(row.RefundType, 1)),
      question: '是否取消订单？',
    },
    { ...clear, label: '删除订单', when: row => isOneOf(row.status, 4, 5), question: '是否删除订单？' },
    {
      label: '开发票',
      when: row => isOneOf(row.status, 5) && isUnset(row.invoiced),
      open: ({ pk_id: id, ZIV_ProductPoisId: typeid }) =>
        navigateTo('/pages/user/order/make-invoice', { id, typeid, type: 2 }),
    },
    review,
    {
      label: '确认收货',
      main: true,
      // Confirming sets the status to 5, which hides this button and makes the order eligible for
      // deletion, and for an invoice and a review where those are still unset.
      when: row => isOneOf(row.status, 6),
      question: '是否确认收货？',
      send: row => $post('ZIV_Exhibition/ConfirmReceipt', { orderno: row.order_no }),
      effect: { status: '5' },
      tell: inSuccessToast(),
    },
    {
      label: '去支付',
      main: true,
      when: row => isOneOf(row.status, 0),
      open: row => navigateTo('/pages/travel/order/order-confirm', { OrderNumber: row.order_no }),
    },
  ],
}
