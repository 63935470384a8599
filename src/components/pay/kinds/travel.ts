/*
 * Serves the cashier and the payment result of travel orders, which are found by the `OrderNumber`
 * of the query. The cashier loads the full order through `source` and builds its blocks from it,
 * with one for each traveller who has details. The result loads a payment summary instead and goes
 * back to `source` just for the stage, so both judge an order by the same status.
 */
import { isOneOf, recordOf, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { text } from '@/common/values/text'
import { pageUrl } from '@/host'
import { OrderType } from '@/services/payment'
import type { TravellingPerson, TravelOrderDetail, TravelPaymentSummary } from '@/services/travel'
import { askOrder, stageOf, type CashierKind, type OrderSource, type ResultKind, type SummaryBlock } from '../kind'

const source: OrderSource<TravelOrderDetail> = {
  ask: ({ OrderNumber = '' }) => $post('ZIV_Exhibition/OrderDetails', { order_no: OrderNumber }),
  read: reply => recordOf(reply, 'order_no'),
  stage: order => stageOf(order.status, 1, 5, 6),
}

/**
 * A missing detail leaves a falsy entry in `lines`, and a block with nothing else is dropped by
 * the filter in `summary`. The numbering comes before that filter: if the first of two travellers
 * has no details, the other is still 旅客2.
 */
const personBlock = ({ CName, Certificate_number, Mobile }: TravellingPerson, at: number): SummaryBlock => ({
  title: `旅客${at + 1}`,
  lines: [
    CName && ['证件姓名：', CName],
    Certificate_number && ['证件号：', Certificate_number],
    Mobile && ['旅客联系电话：', Mobile],
  ],
})

export const travelCashier: CashierKind<TravelOrderDetail> = {
  ...source,
  summary: order => ({
    blocks: [
      {
        heading: '订单信息',
        title: order.ziv_product,
        lines: [
          ['下单时间：', order.date_creation],
          ['订单编号：', order.order_no],
          // Goods are sent at once.
          !isOneOf(order.type, 2) && order.UseDate && ['使用日期：', order.UseDate],
          ['套餐数：', text`${order.num}份`],
          ['联系人姓名：', order.contact_name],
          ['联系电话：', order.contact_mobile],
          order.Email && ['收件邮箱：', order.Email],
        ],
      },
      // Some products ask nothing of a traveller.
      ...rowsOf(order.Travelling_PeopleList)
        .map(personBlock)
        .filter(one => one.lines.some(Boolean)),
      { lines: [['客户备注：', order.remark || '无']] },
    ],
    total: order.total_price,
  }),
  // Pays under the number from the query, the same one that `ask` sent.
  payable: (_, { OrderNumber = '' }) => ({ OrderNumber, OrderType: OrderType.travel }),
  paidPage: (_, { OrderNumber }) => pageUrl('/pages/travel/order/payment-success', { OrderNumber }),
  orderPage: () => '/pages/travel/order/list',
}

/**
 * `source` is not spread here, since this kind reads another record from another endpoint.
 */
export const travelResult: ResultKind<TravelPaymentSummary> = {
  ask: ({ OrderNumber = '' }) => $post('ZIV_Exhibition/PaymentSituation', { order_no: OrderNumber }),
  read: reply => recordOf(reply, 'order_no'),
  // The payment summary is ignored here: `askOrder` gets the order through `source` with the same
  // query, and its stage is the one that counts.
  stage: async (_, query) => (await askOrder(source, query)).stage,
  heading: '订单支付完成！',
  lines: order => [
    ['订单编号：', order.order_no],
    ['支付金额：', text`￥${order.total_price}`],
    ['支付方式：', order.pay_type],
    ['下单时间：', order.date_creation],
  ],
  orderPage: ({ OrderNumber }) => pageUrl('/pages/travel/order/order-details', { OrderNumber }),
  withoutMyTab: true,
  onFailure: 'leave',
}
