/*
 * Serves the cashier and the payment result of period card orders. Both kinds spread one `source`,
 * so they load the same record and judge its stage by the same rule. What they show and what goes
 * to payment is then built from that order alone, while the result's link back to the order relies
 * on the `orderid` of the query.
 */
import { failedWith, recordOf, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_timeAdjust } from '@/common/values/dates'
import { text } from '@/common/values/text'
import { pageUrl } from '@/host'
import { OrderType } from '@/services/payment'
import type { PeriodCardOrder } from '@/services/recreation/orders'
import { stageOf, type CashierKind, type OrderSource, type ResultKind } from '../kind'

const source: OrderSource<PeriodCardOrder, PeriodCardOrder[]> = {
  // Without an id the endpoint lists all of the traveller's orders, and the first would be another one.
  ask: async ({ orderid }) =>
    orderid
      ? $post('LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrdersAsync', { Id: orderid })
      : failedWith('订单不存在'),
  // The reply is a list even for a single id, so its first row is the order; an empty list leaves
  // `recordOf` with undefined.
  read: reply => recordOf(rowsOf(reply)[0], 'vOrderNo'),
  stage: order => stageOf(order.iState, 1, 2),
}

export const periodCardCashier: CashierKind<PeriodCardOrder, PeriodCardOrder[]> = {
  ...source,
  summary: order => ({
    blocks: [
      {
        heading: order.vCardName,
        lines: [
          ['下单时间：', $_timeAdjust(order.dCreateTime)],
          ['订单编号：', order.vOrderNo],
          ['数量：', text`${order.iNum} 份`],
          ['产品单价：', text`${order.iPrice} 元`],
          ['联系人姓名：', order.vContactPerson],
          ['联系电话：', order.vContactPhone],
        ],
      },
    ],
    total: order.iTotalPrice,
  }),
  // Payment goes by the order's number, `vOrderNo`, whereas `paidPage` passes on its `Id`; the two
  // are not interchangeable.
  payable: order => ({ OrderNumber: order.vOrderNo, OrderType: OrderType.periodCard }),
  paidPage: order => pageUrl('/pages/recreation/card-success/index', { orderid: order.Id }),
  orderPage: () => '/pages/recreation/cardorder/list',
}

export const periodCardResult: ResultKind<PeriodCardOrder, PeriodCardOrder[]> = {
  ...source,
  lines: order => [
    ['订单编号：', order.vOrderNo],
    ['实付金额：', text`￥${order.iTotalPrice}`],
    ['下单时间：', $_timeAdjust(order.dCreateTime)],
  ],
  orderPage: ({ orderid }) => pageUrl('/pages/recreation/card-order/order-details', { orderid }),
  showsDetail: true,
}
