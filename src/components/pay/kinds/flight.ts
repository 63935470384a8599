// A round trip is two orders. The pages carry their numbers as one text, and one payment covers both.
import { isOneOf, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { formatMoney, sumOf } from '@/common/values/money'
import { text } from '@/common/values/text'
import { pageUrl } from '@/host'
import type { FlightOrder, FlightOrderDetail } from '@/services/flight'
import { OrderType } from '@/services/payment'
import { askOrder, stageOf, type CashierKind, type OrderSource, type ResultKind, type SummaryBlock } from '../kind'

type Leg = FlightOrderDetail['result']

/**
 * Flight orders number their ways of payment differently from `payTypeText` in `../kind`: 1 is
 * Alipay here but WeChat Pay there, so that function cannot stand in for this table.
 */
const PAY_TYPES: Record<string, string> = { 0: '微信支付', 1: '支付宝', 2: '银联' }

const orderPage = () => pageUrl('/pages/airTicket/order/list')

/** The row of a leg that is not paid, else of the first, with the amount of all legs. */
const payments: OrderSource<FlightOrder, FlightOrder[]> = {
  ask: ({ OrderNumber = '' }) => $post('ManageUser/FlightOrderList', { Act: 'order_status', key: OrderNumber }),
  read(reply) {
    const rows = rowsOf(reply)
    // A leg outside 1 and 2 decides the stage of the whole trip. With statuses 1 and 0 and amounts
    // of 500 and 600, the result is the second row with 1100, which is "due". Without rows `leg`
    // is undefined, and so is the order.
    const leg = rows.find(row => !isOneOf(row.status, 1, 2)) ?? rows[0]
    return leg && { ...leg, total_amount: sumOf(rows.map(row => row.total_amount)) }
  },
  stage: trip => stageOf(trip.status, 1, 2),
}

/**
 * Called straight from `map`, so `at` is the leg's index: the first leg gets the brand tone and
 * later ones the sky tone. A leg without flight details still yields its block, with undefined
 * values.
 */
export function legBlock({ flightInfo }: Leg, at: number): SummaryBlock {
  const [flight] = rowsOf(flightInfo)
  return {
    tag: { text: '起飞时间', tone: at ? 'sky' : 'brand' },
    heading: flight?.deptTime,
    lines: [
      ['起飞城市：', flight?.dptCity],
      ['到达城市：', flight?.arrCity],
      ['航班号：', flight?.flightNum],
    ],
  }
}

const passengerBlock = ({ passengers }: Leg): SummaryBlock => ({
  title: '乘机人',
  lines: rowsOf(passengers).map(({ name, cardNum }) => [text`${name}：`, cardNum]),
})

export const tripTotal = (legs: Leg[]) => formatMoney(sumOf(legs.map(leg => rowsOf(leg.passengerTypes)[0]?.allPrices)))

export const flightCashier: CashierKind<Leg[], FlightOrderDetail[]> = {
  ask: ({ order = '' }) => $post('Flight/OrderDetail', { key: order }),
  // Only a reply that is no array counts as no order. An array without legs is still an order, for
  // which `summary` leaves the total blank. Passengers are taken from the first leg alone, so a
  // round trip does not list them twice.
  read: reply => (Array.isArray(reply) ? rowsOf(rowsOf(reply).map(entry => entry.result)) : undefined),
  failsQuietly: true,
  summary: legs => ({
    notice: '航班价格变动频繁，请尽快支付',
    blocks: [...legs.map(legBlock), ...legs.slice(0, 1).map(passengerBlock)],
    total: legs.length ? tripTotal(legs) : '',
  }),
  payable: (_, { order = '' }) => ({ OrderNumber: order, OrderId: order, OrderType: OrderType.flight }),
  // The details loaded here are not used for the stage. It takes a second request through
  // `payments`, whose failure leaves the stage undefined.
  stage: async (_, { order }) => (await askOrder(payments, { OrderNumber: order })).stage,
  paidPage: (_, { order }) => pageUrl('/pages/airTicket/order/payment-success', { OrderNumber: order }),
  orderPage,
}

export const flightResult: ResultKind<FlightOrder, FlightOrder[]> = {
  ...payments,
  // The number comes from the query because `trip` is the row of one leg, while the query names
  // the whole trip. An unknown `pay_type` drops its line.
  lines(trip, { OrderNumber }) {
    const way = PAY_TYPES[String(trip.pay_type)]
    return [
      ['订单编号：', OrderNumber],
      ['支付金额：', `￥${formatMoney(trip.total_amount)}`],
      way && ['支付方式：', way],
      ['下单时间：', trip.create_datetime],
    ]
  },
  orderPage,
  onFailure: 'quiet',
}
