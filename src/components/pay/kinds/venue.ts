/*
 * Serves the cashier and the payment result of venue orders. Both kinds share `source`, so one
 * request and one reading of the status stand behind both. The order's id travels from page to
 * page in the query, while the number to pay under comes from the loaded order.
 */
import { recordOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { text } from '@/common/values/text'
import { pageUrl } from '@/host'
import { OrderType } from '@/services/payment'
import type { RecreationOrderDetail } from '@/services/recreation/orders'
import { stageOf, type CashierKind, type OrderSource, type ResultKind } from '../kind'

/** The query has the order's id under `OrderNumber`. */
const source: OrderSource<RecreationOrderDetail> = {
  ask: ({ OrderNumber = '' }) => $post('Fun/FunOrderDetail', { orderid: OrderNumber }),
  read: reply => recordOf(reply, 'OrderNo'),
  stage: order => stageOf(order.status, 1, 2, 3, 9),
}

export const venueCashier: CashierKind<RecreationOrderDetail> = {
  ...source,
  summary: order => ({
    blocks: [
      {
        heading: order.ProductName,
        lines: [
          ['下单时间：', order.date_creation],
          ['订单编号：', order.OrderNo],
          order.UseDate && ['使用时间：', order.UseDate],
          ['套餐数：', text`${order.pro_number} 份`],
          ['联系人姓名：', order.UserName],
          ['联系电话：', order.UserMobile],
          ['客户备注：', order.remark || '无'],
        ],
      },
    ],
    total: order.TotalAmount,
  }),
  // Must come from the order: the query's `OrderNumber` is the id, and paying with it would name
  // the wrong thing.
  payable: order => ({ OrderNumber: order.OrderNo, OrderType: OrderType.venue }),
  // The id goes on under the same name, as `ask` and the result's `orderPage` expect it there.
  paidPage: (_, { OrderNumber }) => pageUrl('/pages/recreation/order/payment-success', { OrderNumber }),
  orderPage: () => '/pages/recreation/order/list',
}

export const venueResult: ResultKind<RecreationOrderDetail> = {
  ...source,
  heading: '订单支付完成！',
  lines: order => [
    ['订单编号：', order.OrderNo],
    ['支付金额：', text`￥${order.TotalAmount}`],
    ['支付方式：', order.pay_type],
    ['下单时间：', order.date_creation],
  ],
  orderPage: ({ OrderNumber }) => pageUrl('/pages/recreation/order/order-details', { OrderNumber }),
  showsDetail: true,
  onFailure: 'leave',
}
