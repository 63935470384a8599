/*
 * Tells the cashier and the result page how to load, judge and show a goods order. The query's
 * `id` runs through all of it: it loads the order, and is passed on to the success page and the
 * order page, which opens the same order again.
 */
import { recordOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { text } from '@/common/values/text'
import { pageUrl, type Query } from '@/host'
import type { GoodsOrderDetail } from '@/services/goods'
import { OrderType } from '@/services/payment'
import { stageOf, type CashierKind, type OrderSource, type ResultKind } from '../kind'

const source: OrderSource<GoodsOrderDetail> = {
  ask: ({ id = '' }) => $post('ManageUser/ElseOrderDetail', { orderid: id }),
  read: reply => recordOf(reply, 'OrderNo'),
  // States 1 to 4 are paid and 0 is due. Any other value is over, so a new paid state must be
  // added here or its orders will no longer count as paid.
  stage: order => stageOf(order.status, 1, 2, 3, 4),
}

const orderPage = ({ id }: Query) => pageUrl('/pages/user/order/store-order-details', { id })

export const goodsCashier: CashierKind<GoodsOrderDetail> = {
  ...source,
  summary: order => ({
    blocks: [
      {
        heading: '订单信息',
        title: order.ProductName,
        lines: [
          ['下单时间：', order.date_creation],
          ['订单编号：', order.OrderNo],
          ['客户姓名：', order.UserName],
          ['联系电话：', order.UserMobile],
          ['联系地址：', order.address],
        ],
      },
    ],
    total: order.TotalAmount,
  }),
  // The query holds only `id`, so the payment's number must come from the loaded order.
  payable: order => ({ OrderNumber: order.OrderNo, OrderType: OrderType.goods }),
  paidPage: (_, { id }) => pageUrl('/pages/mall/order/payment-success', { id }),
  orderPage,
}

export const goodsResult: ResultKind<GoodsOrderDetail> = {
  ...source,
  lines: order => [
    ['订单编号：', order.OrderNo],
    ['客户姓名：', order.UserName],
    ['联系电话：', order.UserMobile],
    ['收货地址：', order.address],
    ['支付金额：', text`￥${order.TotalAmount}`],
    ['下单时间：', order.date_creation],
  ],
  orderPage,
  showsDetail: true,
}
