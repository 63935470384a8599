/*
 * Tells the cashier and the result page how to load, judge and show a hotel order, and converts
 * the order a friend is asked to pay into the same shape. The detail reply does not settle the
 * stage for a signed-in user, which takes a second request. `OrderNumber` and `OrderId` travel in
 * the query from page to page, as `ask` sends both.
 */
import { recordOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { isSignedIn } from '@/common/session/session'
import { text } from '@/common/values/text'
import { pageUrl } from '@/host'
import type { FriendPayOrder, HotelOrder } from '@/services/hotel/booking'
import { OrderType } from '@/services/payment'
import { hasPayType, payTypeText, stageOf, type CashierKind, type OrderSource, type ResultKind } from '../kind'

const source: OrderSource<HotelOrder> = {
  ask: ({ OrderNumber = '', OrderId = '' }) => $post('Order/Detail', { OrderNumber, OrderId }),
  read: reply => recordOf(reply, 'OrderNumber'),
  async stage(order, { OrderId: OrderNo = '' }) {
    // A friend reads the order without a login. Its state would ask for one.
    if (!isSignedIn()) return hasPayType(order) ? 'paid' : 'untold'
    const state = await $post('ManageUser/RoomOrderDetail', { OrderNo })
    // The paid states are not consecutive, and whatever is neither listed nor 0 counts as over, 4
    // for example. A failed request gives undefined, which differs from "untold": the stage could
    // not be learned, so nothing may be concluded about payment.
    return state.ok ? stageOf(state.data.status, 1, 2, 3, 7, 11) : undefined
  },
}

/** The order in a reply of `AgentPay/Info`. Of its two sets of names, one may be absent or empty. */
export function readFriendPayOrder(reply: FriendPayOrder) {
  const order = recordOf(reply, 'OrderNumber')
  if (!order) return
  return {
    ...order,
    HotelName: order.Hotel || order.HotelName,
    RoomNumber: Number(order.Number) ? order.Number : order.RoomNumber,
    CreateDate: order.CreateDateTime || order.CreateDate,
    StartDate: order.EnterDate || order.StartDate,
    EndDate: order.LeaveDate || order.EndDate,
    GuestName: order.ContactName || order.GuestName,
    GuestMobile: order.ContactMobile || order.GuestMobile,
    Remark: order.Remarks || order.Remark,
    OrderPrice: Number(order.Price) ? order.Price : order.OrderPrice || 0,
  } as HotelOrder
}

export const hotelCashier: CashierKind<HotelOrder> = {
  ...source,
  summary: order => ({
    blocks: [
      {
        heading: '订单信息',
        title: text`${order.HotelName} - ${order.RoomName} - ${order.RoomNumber}间`,
        lines: [
          ['下单时间：', order.CreateDate],
          ['订单编号：', order.OrderNumber],
          ['入住：', order.StartDate],
          ['离店：', order.EndDate],
          ['客户姓名：', order.GuestName],
          ['联系电话：', order.GuestMobile],
          ['客户备注：', order.Remark || '无'],
        ],
      },
    ],
    total: order.OrderPrice,
  }),
  points: order => ({ hotelId: order.iHotelId, balance: order.iBalanceAmount }),
  payable: (_, { OrderNumber = '', OrderId }) => ({ OrderNumber, OrderId, OrderType: OrderType.hotel }),
  paidPage: (_, { OrderNumber, OrderId }) => pageUrl('/pages/main/hotel/payment-success', { OrderNumber, OrderId }),
  orderPage: ({ OrderId }) => pageUrl('/pages/user/order/hotel-order-details', { order: OrderId, OrderId }),
}

export const hotelResult: ResultKind<HotelOrder> = {
  ...source,
  // The order may load before its way of payment is recorded. `lines` would then show the payment
  // as unknown, which asking once more can avoid.
  incomplete: order => !hasPayType(order),
  lines: order => [
    ['订单编号：', order.OrderNumber],
    ['支付金额：', text`￥${order.OrderPrice}`],
    ['支付方式：', payTypeText(order.PayType)],
    ['下单时间：', order.CreateDate],
  ],
  // Unlike the cashier's link, this one adds `pay` and does not repeat the id as `OrderId`.
  orderPage: ({ OrderId }) => pageUrl('/pages/user/order/hotel-order-details', { order: OrderId, pay: true }),
  showsDetail: true,
  onFailure: 'confirm',
}
