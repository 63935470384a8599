/*
 * Drives orders of many kinds through payment, cancellation, refund and the merchant's steps,
 * using the same requests as the app and the desk. A table gives each kind its own requests and
 * expected states, and two shared tests run over every row. `setUp` builds a fresh world per test,
 * so no order carries over. The last tests cover reservations, which depend on a voucher and so
 * don't fit the table.
 */
import { describe, expect, test } from 'vitest'
import type { PreparedPayment } from '../src/services/payment'
import { deskResources } from './desk'
import { dealOrder } from './main/deal/orders'
import { flightOrder } from './main/flight/orders'
import { goodsOrder } from './main/goods/orders'
import { paymentResources } from './main/payment'
import { periodCardOrder } from './main/recreation/periodCardOrders'
import { presellOrder, reservationOrder } from './main/recreation/presellOrders'
import { venueOrder } from './main/recreation/venueOrders'
import { ticketPackageOrder } from './main/ticketPackage/orders'
import { travelOrder } from './main/travel/orders'
import { ordersOf, type Order, type OrderKind } from './orders'
import { testWorld } from './testing'
import { travellers } from './users'

type Ask = ReturnType<ReturnType<typeof testWorld>['as']>

/**
 * Gives one test its own world, an unpaid order of the kind and the people who act on it. The
 * resources are called directly with a hand-made `call`, so no server is needed.
 */
function setUp(kind: OrderKind) {
  const { world, as } = testWorld()
  const call = { world, headers: {}, origin: '', files: [] }
  // Takes the first order that can still be paid. The sample data must have one, and it must also
  // be the first row of the traveller's list, because `listed` reads that row.
  const order = ordersOf(world, kind).find(one => kind.payable(one, world))!
  const start = (ask: Ask) =>
    ask('Pay/GoPay', { OrderNumber: order.number, OrderType: kind.OrderType as 0, PayChannel: '0' }) as PreparedPayment
  const ask = as(travellers.regular.id)
  return {
    world,
    order,
    ask,
    stranger: as(travellers.vip.id),
    start,
    // Every payment begins with a new `Pay/GoPay` request, whose `prepayid` is then confirmed as
    // the payment page would do.
    pay: () => paymentResources['pay/confirm']!({ prepayid: start(ask).prepayid }, call),
    // Gives undefined when the order does not offer the step at that moment, which the tests use
    // to show that a step is out of turn. Another order, such as a voucher, can be passed in place
    // of the default.
    desk: (step: string, { number }: Order = order) => deskResources['desk/do']!({ number, step }, call),
  }
}

interface Case {
  kind: OrderKind
  /** The state of the newest order, as its list tells it. */
  listed(ask: Ask): unknown
  cancel(ask: Ask, order: Order): unknown
  /** What the traveller can ask for once it is paid. */
  refund?(ask: Ask, order: Order): unknown
  /**
   * Compared with `toBe`, so the type counts as well: travel orders list "1" where goods orders
   * list 1.
   */
  paid: unknown
  /** The merchant's steps from there, each with the state that it leads to. */
  steps: Record<string, unknown>
}

/**
 * Each list request must use a filter that still shows the order in every state its case goes
 * through, or `listed` would read another row or none. Steps run in the order they are written.
 * For goods the listed state goes 1, 2, 5, back to 2 when the refund is refused, then 3 and 4.
 */
const cases: Case[] = [
  {
    kind: goodsOrder,
    listed: ask => ask('ManageUser/MallOrderList', { type: '5' }).mallOrders[0]!.status,
    cancel: (ask, { number }) => ask('ManageUser/CancelPOrder', { orderno: number }),
    paid: 1,
    steps: { 发货: 2, 登记退款申请: 5, 拒绝退款: 2, 物流签收: 3, 完成订单: 4 },
  },
  {
    kind: travelOrder,
    listed: ask => ask('ZIV_Exhibition/SelectOrder', { type: '0' })[0]!.status,
    cancel: (ask, { number }) => ask('ZIV_Exhibition/ClearOrder', { PartnerOrderId: number }),
    // The same request as `cancel`: on an unpaid order it gives the order up, on a paid one it
    // asks for the refund.
    refund: (ask, { number }) => ask('ZIV_Exhibition/ClearOrder', { PartnerOrderId: number }),
    paid: '1',
    steps: { 同意退款: '4' },
  },
  {
    kind: flightOrder,
    listed: ask => ask('ManageUser/FlightOrderList', { Act: 'all', key: 0 })[0]!.status,
    cancel: (ask, { number }) => ask('ManageUser/FlightOrderList', { Act: 'delete', key: number }),
    paid: 1,
    steps: { 出票: 2, 登记退票申请: 11, 同意退款: 7 },
  },
  {
    kind: venueOrder,
    listed: ask => ask('Fun/FunOrderList', { type: '0' }).MallOrderList[0]!.status,
    cancel: (ask, { number }) => ask('Fun/ConfirmFunOrder', { order_no: number, status: 0 }),
    refund: (ask, { number }) => ask('Fun/ConfirmFunOrder', { order_no: number, status: 1 }),
    paid: 1,
    steps: { 拒绝退款: 8, 核销: 3 },
  },
  {
    kind: periodCardOrder,
    listed: ask => ask('LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrdersAsync')[0]!.iState,
    cancel: (ask, { id }) =>
      ask('LimitedTimeMembershipCard/CancelLimitedTimeMembershipCardOrderAsync', { Id: id, iState: 9 }),
    paid: 1,
    steps: {},
  },
  {
    kind: presellOrder,
    // Two fields are joined into one text, so that a single comparison checks both: "1/0" is paid
    // and not yet redeemed.
    listed: ask => ask('Presell/Ulist', { Status: -1 }).map(row => `${row.PayState}/${row.State}`)[0],
    cancel: (ask, { id }) => ask('presell/CancelPresellorder', { pk_id: id }),
    paid: '1/0',
    steps: { 核销一份: '1/1' },
  },
  {
    kind: dealOrder,
    listed: ask => ask('jutk/LLYOrderList', { status: -1 }).Data[0]!.Status,
    cancel: (ask, { id, number }) => ask('jutk/LLYOrderSetNoShow', { orderId: id, orderNo: number }),
    refund: (ask, { id, number }) => ask('jutk/LLYRefundOrder', { orderId: id, orderNo: number }),
    paid: 1,
    steps: { 同意退款: 6 },
  },
  {
    kind: ticketPackageOrder,
    listed: ask => ask('ZIV_TouristTicket/HotelOrderPage', { OrderStatus: 99 })[0]!.Status,
    cancel: (ask, { id }) => ask('ZIV_TouristTicket/DeleteHotelOrder', { orderId: id }),
    refund: (ask, { id }) => ask('ZIV_TouristTicket/CancelHotelOrder', { orderId: id }),
    paid: 1,
    steps: { 同意退款: 4 },
  },
]

describe.each(cases)('$kind.name', ({ kind, listed, cancel, refund, paid, steps }) => {
  test('is paid and then moved on, each step only in its turn', () => {
    const { ask, order, pay, desk } = setUp(kind)
    // Before payment none of the steps may be on offer. Period cards have no steps, so for them
    // this loop checks nothing.
    for (const step of Object.keys(steps)) expect(desk(step)).toBeUndefined()
    expect(pay()).toEqual({ json: { paid: true } })
    expect(listed(ask)).toBe(paid)
    // Travel orders are left out because their cancel request is also their refund request, and so
    // is accepted once they are paid.
    if (kind !== travelOrder) expect(() => cancel(ask, order)).toThrow('当前订单状态')
    if (refund) {
      refund(ask, order)
      // The second request must fail, which shows that the first one moved the order out of the
      // paid state.
      expect(() => refund(ask, order)).toThrow('当前订单状态')
    }
    // Where a refund was asked for above, the steps start from that state and not from `paid`.
    for (const [step, state] of Object.entries(steps)) {
      expect(desk(step)).toBeDefined()
      expect(listed(ask)).toBe(state)
    }
  })

  test('is its owner’s alone, and cannot be paid once cancelled', () => {
    const { ask, stranger, order, start } = setUp(kind)
    // The stranger tries while the order can still be paid and cancelled, so the refusal can only
    // come from the ownership check and not from the state.
    expect(() => start(stranger)).toThrow('订单不存在')
    expect(() => cancel(stranger, order)).toThrow('订单不存在')
    cancel(ask, order)
    expect(() => start(ask)).toThrow('订单已取消')
  })
})

// A Monday, a Saturday and a Sunday, so the world starts both within the week and on either day of
// the weekend.
test.each(['2027-03-08', '2027-03-13', '2027-03-14'])(
  'on %s, the reservations of a new world cost what the calendar says',
  today => {
    const { as, world } = testWorld(`${today}T14:00:00+08:00`)
    const ask = as(travellers.regular.id)
    const { id, details } = ordersOf(world, reservationOrder)[0]!.details.voucher
    const calendar = ask('ManageUser/GetRemainingReservationNum', { iPresellId: details.presaleId })
    const records = ask('ManageUser/PreSaleReservationRecords', { iPreOrderId: id })
    // Finds the calendar's price for the day of each reservation. A day that the calendar lacks
    // gives undefined, which equals no price, so the test fails then too.
    const said = records.map(one => calendar.find(day => day.dReservationDate === one.dReservationTime)?.iMakePrice)
    expect(records.map(one => one.iTotalMakePrice)).toEqual(said)
    // The sample has one reservation that still waits for its supplement and one that has paid it,
    // in this order.
    expect(records.map(one => one.PayState)).toEqual([0, 1])
  },
)

test('a reservation is confirmed only after its supplement, and redeems its voucher', () => {
  const { ask, order, pay, desk, world } = setUp(reservationOrder)
  const { voucher } = ordersOf(world, reservationOrder)[0]!.details
  // Asks again at each call, because the record changes with every step below.
  const record = () =>
    ask('ManageUser/PreSaleReservationRecords', { iPreOrderId: voucher.id }).find(one => one.Id === order.id)
  expect(record()).toMatchObject({ PayState: 0, Del: 1, State: 0, iTotalMakePrice: 60 })
  // The desk does not offer the confirmation while the supplement of 60 is unpaid.
  expect(desk('确认预约')).toBeUndefined()
  pay()
  desk('确认预约')
  desk('核销')
  expect(record()).toMatchObject({ PayState: 1, iState: 3 })

  // Of the three vouchers one is still held by the other reservation.
  expect(desk('核销一份', voucher)).toBeDefined()
  expect(desk('核销一份', voucher)).toBeUndefined()
  // One voucher was redeemed with the reservation and one by the desk, so 2 are used and 3 - 2 = 1
  // is left. With one left, the order's own `State` stays 0.
  expect(ask('Presell/OrderInfo', { pk_id: voucher.id })[0]).toMatchObject({ State: 0, iCheckNum: 2, iUnCheckNum: 1 })
})
