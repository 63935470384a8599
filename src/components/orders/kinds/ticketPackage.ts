/*
 * Describes ticket package orders to the shared order views: how a page of them is asked for, how
 * a row is drawn and which buttons it offers. `Status` picks both the status text and the buttons,
 * so changing it after an action also changes what can be done next. Requests and page links carry
 * `OrderId`, while `OrderNo` is only shown.
 */
import { isOneOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { showRefusal } from '@/common/page/messages'
import { text } from '@/common/values/text'
import { navigateTo } from '@/host'
import type { TicketPackageOrder } from '@/services/ticketPackage'
import { STAY_STANDS, toasting } from '../actions'
import { PageSize, type OrderKind, type States } from '../kind'

export const TicketPackageOrderStatus: States = {
  0: '未付款',
  1: '未使用',
  2: '退款审核中',
  3: '已拒单',
  4: '已退款',
  5: '已消费',
  6: '已发货',
}

export const ticketPackageOrders: OrderKind<TicketPackageOrder> = {
  name: '套票订单',
  icon: 'icon-[ri--ticket-2-line]',
  id: row => row.OrderId,
  list: {
    all: '99',
    ask: (PageIndex, filter) =>
      $post('ZIV_TouristTicket/HotelOrderPage', { PageIndex, PageSize, OrderStatus: Number(filter) }),
    // A short page ends the list. When the number of orders is an exact multiple of `PageSize`,
    // the last full page does not count as the end, and one more request, which returns no rows,
    // is needed.
    isLast: ({ rows }) => rows.length < PageSize,
    failed: showRefusal,
  },
  empty: { title: '暂无订单' },

  face: row => ({
    heading: row.PoiName,
    status: TicketPackageOrderStatus[row.Status],
    phone: row.Phone,
    picture: row.Image ?? '',
    title: row.ProductName,
    name: row.PoiName,
    lines: [
      text`${row.CheckInDate}至${row.CheckOutDate}（共${row.Quantity}间${row.NightQuantity}晚）`,
      text`订单号：${row.OrderNo}`,
      text`房价：¥${row.Price}/间`,
    ],
    total: { label: '实付：', sign: '¥', amount: row.TotalPrice },
    footnote: '本产品由要出发周边游提供',
  }),
  open: row => navigateTo('/pages/ticketPackage/orderDetail', { orderId: row.OrderId }),

  actions: [
    {
      label: '删除订单',
      // Leaves out 1 and 2, so an unused order has to go through a refund first, and one under
      // refund review cannot be deleted meanwhile.
      when: row => !isOneOf(row.Status, 1, 2),
      question: '是否确认删除该订单？如需退款，请先申请退款',
      questionFor: row => (isOneOf(row.Status, 6) ? `${STAY_STANDS}，如需退款，请先申请退款` : undefined),
      indicator: '加载中',
      send: row => $post('ZIV_TouristTicket/DeleteHotelOrder', { orderId: row.OrderId }),
      effect: 'remove',
      tell: toasting('删除成功'),
    },
    {
      label: '申请退款',
      // Once the refund is requested, the effect sets `Status` to 2, which fails this test and the
      // deletion's, so both buttons disappear.
      when: row => isOneOf(row.Status, 1, 3, 6),
      question: '是否确认申请退款',
      send: row => $post('ZIV_TouristTicket/CancelHotelOrder', { orderId: row.OrderId }),
      effect: { Status: 2 },
      tell: toasting('退款申请已提交'),
    },
    {
      label: '去支付',
      main: true,
      when: row => isOneOf(row.Status, 0),
      open: row => navigateTo('/pages/pay/tPackage-confirm', { orderId: row.OrderId }),
    },
  ],
}
