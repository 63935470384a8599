/*
 * Serves the cashier and the payment result of ticket package orders. Both kinds share `source`,
 * whose request takes the order's id from either of two query fields. The loaded order then
 * supplies the stage, the texts and the number to pay under, while the links between the pages
 * carry the id.
 */
import { recordOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_timeAdjust } from '@/common/values/dates'
import { text } from '@/common/values/text'
import { pageUrl } from '@/host'
import { OrderType } from '@/services/payment'
import type { TicketPackageOrderDetail } from '@/services/ticketPackage'
import { stageOf, type CashierKind, type OrderSource, type ResultKind } from '../kind'

/**
 * `orderId` wins if the query has both fields. With only `OrderNumber` '35' the default makes
 * `orderId` '35', which works because `OrderNumber` is bound before it.
 */
const source: OrderSource<TicketPackageOrderDetail> = {
  // The result page has the order's id under `OrderNumber`.
  ask: ({ OrderNumber = '', orderId = OrderNumber }) => $post('ZIV_TouristTicket/HotelOrderDetail', { orderId }),
  read: reply => recordOf(reply, 'OrderNo'),
  stage: order => stageOf(order.Status, 1, 5, 6),
}

export const ticketPackageCashier: CashierKind<TicketPackageOrderDetail> = {
  ...source,
  summary: order => ({
    blocks: [
      {
        title: text`${order.PoiName} - ${order.Quantity}间${order.NightQuantity}晚`,
        lines: [
          ['下单时间：', $_timeAdjust(order.DataCreateTime)],
          ['订单编号：', order.OrderNo],
          ['入住：', order.CheckInDate],
          ['离店：', order.CheckOutDate],
          ['客户姓名：', order.Name],
          ['联系电话：', order.Contact_mobile],
          ['客户备注：', order.Remarks || '无'],
        ],
      },
    ],
    total: order.TotalPrice,
  }),
  // Here `OrderNumber` is the order's real number, unlike the field of that name in the query,
  // which holds the id.
  payable: order => ({ OrderNumber: order.OrderNo, OrderType: OrderType.ticketPackage }),
  // Hands the id on under the name that `ask` falls back to.
  paidPage: (_, { orderId }) => pageUrl('/pages/ticketPackage/payment-success', { OrderNumber: orderId }),
  orderPage: () => '/pages/ticketPackage/orderlist',
}

export const ticketPackageResult: ResultKind<TicketPackageOrderDetail> = {
  ...source,
  heading: '订单支付完成！',
  lines: order => [
    ['订单编号：', order.OrderNo],
    ['支付金额：', text`￥${order.TotalPrice}`],
    ['下单时间：', $_timeAdjust(order.DataCreateTime)],
  ],
  orderPage: ({ OrderNumber }) => pageUrl('/pages/ticketPackage/orderDetail', { orderId: OrderNumber }),
  showsDetail: true,
}
