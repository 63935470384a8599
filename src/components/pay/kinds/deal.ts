/*
 * Tells the cashier and the result page how to load, judge and show a local deal order. Both share
 * `source`, so they request the same record and reach the same stage from it. Page links carry
 * `OrderNumber` and `OrderId` on from the query, because `ask` on the next page needs them again.
 */
import { recordOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { accMul } from '@/common/values/money'
import { text } from '@/common/values/text'
import { pageUrl } from '@/host'
import type { LocalDealOrder } from '@/services/deal'
import { OrderType } from '@/services/payment'
import { hasPayType, payTypeText, stageOf, type CashierKind, type OrderSource, type ResultKind } from '../kind'

const source: OrderSource<LocalDealOrder> = {
  ask: ({ OrderNumber = '', OrderId = '' }) => $post('Jutk/LLYOrderDetail', { OrderNo: OrderNumber, OrderId }),
  read: reply => recordOf(reply, 'OrderNumber'),
  // A missing `Status` is replaced by 1 if there is a way of payment: `PayType` 2 gives "paid",
  // and no `PayType` gives "untold". A `Status` of 0 is kept, since `??` only replaces null and
  // undefined.
  stage: order => stageOf(order.Status ?? (hasPayType(order) ? 1 : undefined), 1, 2, 3),
}

/**
 * `OrderPrice` is the price of one, so 3 at 50 come to 150. The summary and the result both use
 * this, which keeps their amounts equal.
 */
const amountOf = (order: Partial<LocalDealOrder>) => accMul(order.OrderPrice, order.RoomNumber)
const orderPage = () => pageUrl('/pages/travelAround/orderlist')

export const dealCashier: CashierKind<LocalDealOrder> = {
  ...source,
  summary: order => ({
    blocks: [
      {
        heading: '订单信息',
        lines: [
          ['套餐名称：', order.HotelName],
          ['购买数量：', text`${order.RoomNumber}份`],
          ['下单时间：', order.CreateDate],
          ['订单编号：', order.OrderNumber],
          ['客户姓名：', order.GuestName],
          ['联系电话：', order.GuestMobile],
          order.idCard && ['身份证：', order.idCard],
          order.Address && ['配送地址：', order.Address],
          order.travelDate && ['预约使用时间：', order.travelDate],
        ],
      },
    ],
    total: amountOf(order),
  }),
  points: order => ({ hotelId: order.iHotelId, balance: order.iBalanceAmount }),
  payable: (_, { OrderNumber = '', OrderId }) => ({ OrderNumber, OrderId, OrderType: OrderType.deal }),
  paidPage: (_, { OrderNumber, OrderId }) => pageUrl('/pages/travelAround/payment-success', { OrderNumber, OrderId }),
  orderPage,
}

export const dealResult: ResultKind<LocalDealOrder> = {
  ...source,
  // The same sign that `stage` falls back on: without a way of payment the payment is not yet
  // visible in the order.
  incomplete: order => !hasPayType(order),
  lines: order => [
    ['订单编号：', order.OrderNumber],
    ['支付金额：', `￥${amountOf(order)}`],
    ['支付方式：', payTypeText(order.PayType)],
    ['下单时间：', order.CreateDate],
  ],
  orderPage,
  orderButton: '返回订单列表',
}
