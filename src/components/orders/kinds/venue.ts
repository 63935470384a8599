/*
 * Describes recreation orders to the shared order views, and unlike the plain lists it takes its
 * rows out of `MallOrderList` in the reply. Cancelling, refunding and deleting all build on
 * `giveUp` and take the row away, each with its own condition and question. Many displayed values
 * have two possible source fields, and the first one that is filled wins. Requests use `order_no`,
 * whereas the row's identity and the detail and payment pages use `pk_id`.
 */
import { isOneOf, isUnset } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_showModal } from '@/common/page/messages'
import { sizedPicture, text } from '@/common/values/text'
import { navigateTo } from '@/host'
import type { RecreationOrder } from '@/services/recreation/orders'
import type { ReviewCheck } from '@/services/travel'
import { inSuccessToast, type OrderAction } from '../actions'
import { NO_ORDERS, PageSize, type OrderKind, type States } from '../kind'

export const RecreationOrderStatus: States = {
  0: '未支付',
  1: '待确认',
  2: '已确认',
  3: '已消费',
  4: '已拒单',
  5: '退款审核中',
  6: '已退款',
  7: '退款失败',
  8: '退款拒绝',
  9: '已收货',
  [-1]: '订单已删除',
  [-2]: '订单已取消',
}

/** One endpoint cancels and deletes, with `status` 0, and asks for a refund, with the order's own. */
const giveUp: Omit<OrderAction<RecreationOrder>, 'label'> = {
  indicator: '申请中...',
  send: ({ order_no }) => $post('Fun/ConfirmFunOrder', { order_no, status: 0 }),
  effect: 'remove',
}

/**
 * The check's success leads to the review page. A refusal marks the row with `appraiser` 1, which
 * withdraws this button and by itself satisfies the condition for deletion.
 */
const review: OrderAction<RecreationOrder, ReviewCheck> = {
  label: '去评价',
  main: true,
  when: row => isOneOf(row.status, 3) && isUnset(row.appraiser),
  indicator: '加载中...',
  send: row => $post('Fun/IsProductComment', { order_on: row.order_no }),
  done({ success, Message }, row, apply) {
    if (success)
      return navigateTo('/pages/recreation/order/comment', { id: row.productid || row.pk_id, order: row.order_no })
    apply({ appraiser: 1 })
    return $_showModal({ content: Message || '该订单已评论过!' })
  },
}

export const venueOrders: OrderKind<RecreationOrder, { MallOrderList: RecreationOrder[] }> = {
  name: '微商城订单',
  icon: 'icon-[ri--store-2-line]',
  id: row => row.pk_id,
  list: {
    all: '0',
    ask: (Page, type) => $post('Fun/FunOrderList', { Page, PageSize, type }),
    rows: reply => reply.MallOrderList,
  },
  empty: { type: 'order', title: NO_ORDERS },

  // The `||` fallbacks skip empty strings and zeros as well as absent fields. The total needs
  // `Number` on top, because a text such as "0.00" is truthy: with `total_amount` "0.00" and
  // `total_price` 88 the row shows 88, and with neither it shows 0.
  face: row => ({
    heading: text`订单编号：${row.order_no}`,
    status: RecreationOrderStatus[row.status],
    facts: [text`下单时间：${row.confirm_time || row.date_creation}`, text`总数量：${row.pro_number || row.num}`],
    picture: row.ImageUrl || sizedPicture(row.HeadImg, 160, 160),
    title: row.ProductPoisName || row.FunName,
    lines: [
      text`${row.productName || row.fun_product}`,
      text`姓名：${row.contact_name}`,
      text`手机号码：${row.contact_mobile}`,
    ],
    total: { amount: Number(row.total_amount) ? row.total_amount : row.total_price || 0 },
  }),
  open: row => navigateTo('/pages/recreation/order/order-details', { OrderNumber: row.pk_id }),

  actions: [
    {
      ...giveUp,
      label: '取消订单',
      when: row => isOneOf(row.status, 0),
      question: '是否取消订单？',
      tell: inSuccessToast('取消成功'),
    },
    {
      ...giveUp,
      label: '申请退款',
      when: row => isOneOf(row.status, 1, 2),
      question: '确定要退款？',
      // Has to come after the spread to replace the `send` of `giveUp`. An order in status 2 sends
      // 2 here, where the inherited request would send 0 and so cancel or delete it.
      send: ({ order_no, status }) => $post('Fun/ConfirmFunOrder', { order_no, status }),
      tell: inSuccessToast('申请成功'),
    },
    {
      ...giveUp,
      label: '删除订单',
      // A reviewed order may be deleted in any status. Otherwise it must be consumed or refunded.
      // With 2 unused in status 3 the question warns that those 2 are lost, while status 6 gives
      // no special question.
      when: row => isOneOf(row.status, 3, 6) || isOneOf(row.appraiser, 1),
      question: '确定删除该订单？',
      // What a refund has paid back is not lost.
      questionFor: ({ UnCheckNum, status }) =>
        Number(UnCheckNum) > 0 && !isOneOf(status, 6)
          ? `确定删除该订单？未使用的${UnCheckNum}份删除后无法再使用`
          : undefined,
      tell: inSuccessToast('删除成功'),
    },
    review,
    {
      label: '去支付',
      main: true,
      when: row => isOneOf(row.status, 0),
      open: row => navigateTo('/pages/pay/tiny-confirm', { OrderNumber: row.pk_id }),
    },
    { label: '退款审核中', when: row => isOneOf(row.status, 5) },
  ],
}
