/*
 * Describes one kind of order to the order pages: how its list is fetched, what a card shows of a
 * row, and which buttons the row's `Status` allows. A reply from `ask` is read by `rows` and
 * `isLast`; its rows then feed `face` and the `when` of the buttons. The refund's `effect` sets
 * `Status` to 5, which changes the card's text and takes the refund button away without a new
 * request.
 */
import { isOneOf } from '@/common/calls/reply'
import { $get } from '@/common/calls/request'
import { showRefusal } from '@/common/page/messages'
import { accMul } from '@/common/values/money'
import { text } from '@/common/values/text'
import { navigateTo } from '@/host'
import type { ReplyOf } from '@/services'
import type { LocalDealOrder } from '@/services/deal'
import { toasting } from '../actions'
import type { OrderKind, States } from '../kind'

/**
 * 1 and 2 read alike, and both allow a refund.
 */
export const LocalDealOrderStatus: States = {
  0: '未支付',
  1: '已支付',
  2: '已支付',
  3: '已使用',
  5: '退款申请中',
  6: '已退款',
}

/**
 * Refund and deletion name the order by this pair, under other field names than the row has.
 */
const keysOf = (row: LocalDealOrder) => ({ orderId: row.BookNumber, orderNo: row.OrderNumber })

export const dealOrders: OrderKind<LocalDealOrder, ReplyOf<'jutk/LLYOrderList'>> = {
  name: '周边游订单',
  icon: 'icon-[ri--restaurant-2-line]',
  id: row => row.BookNumber,
  list: {
    all: '-1',
    ask: (page, status) => $get('jutk/LLYOrderList', { page, pageSize: 4, status }),
    rows: reply => reply.Data,
    // Page 2 of 3 goes on, since 2 < 3; page 3 is the last. Because the comparison is negated, a
    // missing `TotalPages` ends the list too.
    isLast: ({ number, reply }) => !(number < reply.TotalPages),
    failed: showRefusal,
  },
  empty: { title: '暂无订单' },

  // `travelDate` is a booked time below status 3 and the time of use at 3, so at most one line
  // shows it; at 5 neither does.
  face: row => ({
    heading: '餐饮套餐',
    status: LocalDealOrderStatus[row.Status],
    facts: [text`订单编号：${row.OrderNumber}`],
    picture: row.face_img ?? '',
    title: row.HotelName,
    lines: [
      text`购买数量：${row.RoomNumber}份`,
      text`姓名：${row.GuestName}`,
      text`电话：${row.GuestMobile}`,
      !!row.idCard && `身份证：${row.idCard}`,
      !!row.Address && `地址：${row.Address}`,
      !!row.travelDate && Number(row.Status) < 3 && `预约使用时间：${row.travelDate}`,
      isOneOf(row.Status, 3) && text`使用时间：${row.travelDate}`,
    ],
    total: { label: '订单金额：', amount: accMul(row.OrderPrice, row.RoomNumber) },
    footnote: '本产品由联联周边游提供购买后，请凭接收到的手机短信根据内容进行预约使用',
  }),

  actions: [
    {
      label: '申请退款',
      when: row => isOneOf(row.Status, 1, 2),
      question: '是否确认申请退款',
      send: row => $get('jutk/LLYRefundOrder', keysOf(row)),
      effect: { Status: 5 },
      tell: toasting('退款申请已提交'),
    },
    {
      label: '删除订单',
      when: row => isOneOf(row.Status, 0, 3, 6),
      question: '是否确认删除',
      send: row => $get('jutk/LLYOrderSetNoShow', keysOf(row)),
      effect: 'remove',
      tell: toasting('删除成功'),
    },
    {
      label: '去支付',
      main: true,
      when: row => isOneOf(row.Status, 0),
      open: row => navigateTo('/pages/pay/around-confirm', { OrderId: row.BookNumber, OrderNumber: row.OrderNumber }),
    },
  ],
}
