/*
 * Serves the cashier and the payment result of presell orders, and tells whether a reservation's
 * supplement is paid. Both kinds share `source`, which finds the order by the number that the
 * query has under `order`. The supplement check stands apart from them and searches the
 * reservations of one order.
 */
import { isOneOf, recordOf, rowsOf, sameId } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { text } from '@/common/values/text'
import { pageUrl } from '@/host'
import type { Id } from '@/services/envelope'
import { OrderType } from '@/services/payment'
import type { PresellOrder } from '@/services/recreation/orders'
import { stageOf, type CashierKind, type OrderSource, type ResultKind } from '../kind'

/**
 * `State` is looked at before `PayState`: an order with `State` 2 is over even if its `PayState`
 * is 1, while with 0 or 1 `PayState` decides.
 */
const source: OrderSource<PresellOrder, PresellOrder[]> = {
  ask: ({ order = '' }) => $post('Presell/OrderInfoByNo', { OrderNo: order }),
  read: reply => recordOf(rowsOf(reply)[0], 'OrderNo'),
  // In `State`, 0 is open and 1 used; all others are over.
  stage: order => (Number(order.State) > 1 ? 'over' : stageOf(order.PayState, 1)),
}

export const presellCashier: CashierKind<PresellOrder, PresellOrder[]> = {
  ...source,
  summary: order => ({
    blocks: [
      {
        heading: order.PoiName,
        lines: [
          ['下单时间：', order.Time],
          ['订单编号：', order.OrderNo],
          ['套餐数：', text`${order.Number} 份`],
          ['联系人姓名：', order.UserName],
          ['联系电话：', order.TelPhone],
          ['客户备注：', order.Remark || '无'],
        ],
      },
    ],
    total: order.Price,
  }),
  // The number is the one from the query that `ask` sent, not a field of the loaded order.
  payable: (_, { order = '' }) => ({ OrderNumber: order, OrderType: OrderType.presell }),
  paidPage: ({ OrderId }, { order }) => pageUrl('/pages/recreation/presell-success/index', { order, orderid: OrderId }),
  orderPage: () => '/pages/recreation/order/presell-list',
}

export const presellResult: ResultKind<PresellOrder, PresellOrder[]> = {
  ...source,
  lines: order => [
    ['订单编号：', order.OrderNo],
    ['实付金额：', text`￥${order.Price}`],
    ['下单时间：', order.Time],
  ],
  orderPage: ({ orderid }) => pageUrl('/pages/recreation/presell-order/details', { id: orderid }),
  showsDetail: true,
}

/** The supplement of one of the order's reservations is paid under the reservation's own number. */
export async function isSupplementPaid(iPreOrderId: Id, OrderNumber: string) {
  const reservations = await $post('ManageUser/PreSaleReservationRecords', { iPreOrderId })
  // A failed request gives undefined, not false, so that a caller can tell an unknown state from
  // an unpaid one.
  if (!reservations.ok) return
  // Both conditions must hold for the same row; no reservation with this number gives false.
  return rowsOf(reservations.data).some(one => sameId(one.vOrderNo, OrderNumber) && isOneOf(one.PayState, 1))
}
