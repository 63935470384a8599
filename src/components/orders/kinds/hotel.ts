/*
 * Describes hotel orders for the list and for the details page. Two codes run side by side: the
 * card's text comes from `OrderStatus`, while the list's buttons go mainly by `status`; the
 * details page uses `OrderStatus` alone. The shared actions therefore carry no `when`, and each
 * place adds its own on spreading them. In the list a cancelled or deleted order goes; on the
 * details page `effect` gives it a new `OrderStatus`, from which its text and buttons follow.
 */
import { isOneOf, isUnset } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_showToast } from '@/common/page/messages'
import { pictureOfHeight, text } from '@/common/values/text'
import { navigateTo } from '@/host'
import { makePhoneCall } from '@/platform/phone'
import type { ReplyOf } from '@/services'
import type { HotelOrderRow } from '@/services/hotel/orders'
import { inModal, inSuccessToast, STAY_STANDS, toasting, type OrderAction } from '../actions'
import { NO_ORDERS, PageSize, type OrderKind, type States } from '../kind'

export const HotelOrderStatus: States = {
  0: '待付款',
  1: '待确定',
  2: '已确认',
  3: '已入住',
  4: '已拒单',
  5: '退款审核中',
  6: '已退款',
  7: '已完成',
  8: '拒绝退款',
  11: '已评价',
}

/**
 * A type that has no entry, 3 for instance, leaves the card's heading empty.
 */
const products: States = { 1: '酒店', 2: '特价房', 4: '团房', 5: '尾房', 6: '会议室' }

/**
 * These values are not the codes of `HotelOrderStatus`: 待付款 is '1' here but 0 there, and 已入住 is
 * '4' here but 3 there.
 */
export const hotelCategories = [
  { label: '待付款', value: '1', icon: 'icon-[ri--wallet-3-line]' },
  { label: '待确认', value: '2', icon: 'icon-[ri--time-line]' },
  { label: '已确认', value: '3', icon: 'icon-[ri--checkbox-circle-line]' },
  { label: '已入住', value: '4', icon: 'icon-[ri--hotel-bed-line]' },
  { label: '退款/售后', value: '5', icon: 'icon-[ri--refund-2-line]' },
]

/**
 * A missing text and the two words for no breakfast give the same note; 双早 would become (双早).
 */
export const breakfastNote = (breakfast?: string) =>
  !breakfast || ['无早', '不含'].includes(breakfast) ? '（无早）' : `(${breakfast})`

/** What the actions need of an order, be it a row or the record of the details page. */
type HotelOrderKeys = Pick<HotelOrderRow, 'pk_id' | 'order_no' | 'OrderStatus' | 'HotelId' | 'Orderdetailes'>

/**
 * Spread first, so that what an action states itself wins over it.
 */
const asking = { question: '是否执行此操作', indicator: '执行中...' }

/**
 * Needs a `when` from whoever spreads it; without one the button would show on every order. The
 * details page also uses it as 申请退款 for 1 and 2, with the same call: `send` passes the current
 * `OrderStatus` along.
 */
const cancel: OrderAction<HotelOrderKeys> = {
  ...asking,
  label: '取消订单',
  send: row => $post('ManageUser/CancelOrder', { orderno: row.order_no, status: row.OrderStatus, type: 1 }),
  effect: 'remove',
  tell: inModal,
}

const pay: OrderAction<HotelOrderKeys> = {
  label: '去支付',
  main: true,
  open: row => navigateTo('/pages/pay/hotel-confirm', { OrderNumber: row.order_no, OrderId: row.pk_id }),
}

/**
 * Submits no review: it asks the service whether one may still be written. A `status` of 0 leads
 * to the review page. With another, `OrderStatus` becomes 11, whereupon `awaitsReview` fails and
 * the button goes.
 */
const review: OrderAction<HotelOrderKeys, ReplyOf<'ManageUser/IsRoomOrderComment'>> = {
  label: '去评价',
  main: true,
  send: row => $post('ManageUser/IsRoomOrderComment', { Orderno: row.order_no }),
  done({ status, Message }, { order_no: order, HotelId: id, Orderdetailes }, apply) {
    if (isOneOf(status, 0))
      return navigateTo('/pages/user/order/hotel-order-comment', { order, id, roomid: Orderdetailes?.fk_product_id })
    apply({ OrderStatus: 11 })
    $_showToast(Message || '该订单已评论过!')
  },
  failed: toasting('出错了'),
}

const remove: OrderAction<HotelOrderKeys> = {
  ...asking,
  label: '删除订单',
  // 8 is a refused refund, so the stay still stands and the sharper question is put. With
  // `undefined` the usual `question` from `asking` applies.
  questionFor: row => (isOneOf(row.OrderStatus, 8) ? STAY_STANDS : undefined),
  send: row => $post('ManageUser/DeleteOrder', { Orderno: row.order_no }),
  effect: 'remove',
  tell: inSuccessToast('删除成功'),
}

const callHotel = (row: HotelOrderRow) => makePhoneCall(row.hotel_tel)
/**
 * Both codes count: 4 with 3 still awaits a review, 4 with 11 has had one. 再来一单 depends on this as
 * well, and disappears together with 去评价.
 */
const awaitsReview = (row: HotelOrderRow) => isOneOf(row.status, 4) && !isOneOf(row.OrderStatus, 11)

export const hotelOrders: OrderKind<HotelOrderRow> = {
  name: '酒店订单',
  icon: 'icon-[ri--hotel-line]',
  id: row => row.pk_id,
  list: { all: '0', ask: (Page, type) => $post('ManageUser/ManageUserList', { type, Page, PageSize }) },
  empty: { type: 'order', title: NO_ORDERS },

  // `Orderdetailes` may be null. Title and dates then read 无, which `nameOf` skips, so a question
  // calls the order by its heading, such as 特价房.
  face: ({ Orderdetailes: stay, ...row }) => ({
    heading: products[row.Hoteltype] ?? '',
    status: HotelOrderStatus[row.OrderStatus],
    // Cancelled before it was paid.
    faded: isOneOf(row.status, 5) && !HotelOrderStatus[row.OrderStatus],
    picture: pictureOfHeight(row.headimgurl, 214),
    title: stay?.HotelName || '无',
    lines: [
      text`入住：${stay?.enter_date || '无'}`,
      text`离开：${stay?.leave_date || '无'}`,
      text`房型：${row.RoomType || '无'}${breakfastNote(row.breakfast)}`,
      text`房间数：${stay?.pro_number || 0}`,
    ],
    total: { label: '合计：', amount: row.total_amount },
  }),
  open: row => navigateTo('/pages/user/order/hotel-order-details', { order: row.pk_id }),

  actions: [
    { ...cancel, when: row => isOneOf(row.status, 1, 2, 3) },
    { ...pay, when: row => isOneOf(row.status, 1) },
    { label: '催促订单', when: row => isOneOf(row.status, 2), open: callHotel },
    {
      label: '开发票',
      // Once `invoiced` is 2, the mere label 开票中 stands among the buttons instead.
      when: row => isOneOf(row.status, 4) && isUnset(row.invoiced),
      // The invoice page also serves shop orders, which pass `type` 1 and the supplier as
      // `typeid`; here these are 0 and the hotel.
      open: ({ pk_id: id, HotelId: typeid, hotel_tel: tel }) =>
        navigateTo('/pages/user/order/make-invoice', { id, typeid, type: 0, tel }),
    },
    {
      label: '再来一单',
      when: awaitsReview,
      open: row => navigateTo('/pages/main/hotel/details', { id: row.HotelId }),
    },
    { ...review, when: awaitsReview },
    { ...remove, when: row => isOneOf(row.OrderStatus, 3, 4, 6, 7, 8, 11) },
    { label: '联系酒店', when: row => isOneOf(row.status, 6), open: callHotel },
    { label: '开票中', when: row => isOneOf(row.status, 4) && isOneOf(row.invoiced, 2) },
  ],
}

/** The details page has words of its own, and keeps the order that a list would drop. */
export const hotelDetails: { states: States; actions: OrderAction<HotelOrderKeys>[] } = {
  states: {
    ...HotelOrderStatus,
    [-2]: '订单已取消',
    [-1]: '订单已删除',
    0: '未支付',
    1: '待确认',
    2: '待入住',
    11: '已评论',
  },
  actions: [
    { ...cancel, when: order => isOneOf(order.OrderStatus, 0), effect: { OrderStatus: -2 } },
    { ...pay, when: order => isOneOf(order.OrderStatus, 0) },
    { ...cancel, label: '申请退款', when: order => isOneOf(order.OrderStatus, 1, 2), effect: { OrderStatus: 5 } },
    { ...review, when: order => isOneOf(order.OrderStatus, 3), failed: toasting('该订单不能评论') },
    { ...remove, when: order => isOneOf(order.OrderStatus, 11), effect: { OrderStatus: -1 } },
  ],
}
