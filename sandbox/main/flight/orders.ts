/*
 * Keeps flight orders and answers the requests to list, show, change and refund them. An order
 * moves through the airline's states, by the steps given to `purchaseKind` or by the handlers
 * here, and `row` translates its state for the client. Changes and refunds concern single
 * passengers, so both go through `splitOff`, which moves those who leave into an order of their
 * own. A change with a fee waits in a `changeFeeOrder`, whose `onPaid` calls the same `rebook`
 * that a free change calls at once.
 */
import type { ChangeFlightSegment } from '../../../src/services/flight'
import { OrderType } from '../../../src/services/payment'
import { done, refuse, slice, yuan, type Call, type Handlers } from '../../endpoint'
import { addOrder, mine, myOrder, ordersOf, type Order, type OrderKind } from '../../orders'
import { addSamples, hide, mustBeIn, purchaseKind, SAMPLE_ID_CARD, type Purchase } from '../../purchase'
import { addDays, dayText, timeText } from '../../time'
import { travellers } from '../../users'
import { seed, type World } from '../../world'

/** One leg. Its `status` is the airline's state. */
export interface Ticket extends Purchase {
  flight: string
  from: string
  to: string
  /** "2027-03-10 08:30" */
  departure: string
  passengers: { id: number; name: string; cardNum: string }[]
}

/**
 * A state that a step or handler below can set needs an entry in `STATES`, because `row` reads it
 * without a check.
 */
const TICKETED = 2
const CANCELLED = 12
const REFUNDING = 30
const REFUNDED = 39
const CHANGED = 42

/** For each of the airline's states, the order's own and its text. */
const STATES: Record<number, [status: number, text: string]> = {
  0: [0, '待支付'],
  1: [1, '待出票'],
  [TICKETED]: [2, '出票完成'],
  [CANCELLED]: [12, '订单取消'],
  [REFUNDING]: [11, '退票审核中'],
  [REFUNDED]: [7, '退款完成'],
  [CHANGED]: [11, '改签完成'],
}

/**
 * The keys are the client's tabs, the values the airline's states. Tab 11 also holds refunded
 * orders, though `row` gives those the status 7. A cancelled order is in no tab.
 */
const TABS: Record<string, number[]> = { 0: [0], 1: [1], 2: [TICKETED], 11: [REFUNDING, REFUNDED, CHANGED] }
const PAY_TYPES = { 微信支付: 0, 支付宝: 1, 无需支付: null }
const RULES =
  '<p>起飞前 2 小时以前：退票收取票面价的 20%，改签收取 10%。</p><p>此后：退票收取 50%，改签收取 30%。不得签转。</p>'

/**
 * Each step lists the states it may start from, then the one it leads to: 登记退票申请 takes a ticketed
 * or a changed order to `REFUNDING`.
 */
export const flightOrder = purchaseKind<Ticket>(
  { name: '机票订单', OrderType: OrderType.flight, until: ({ departure }) => departure, unpaidInTime: CANCELLED },
  {
    超时取消: [[0], CANCELLED],
    出票: [[1], TICKETED],
    出票失败并退款: [[1], REFUNDED],
    登记改签: [[TICKETED], CHANGED],
    登记退票申请: [[TICKETED, CHANGED], REFUNDING],
    同意退款: [[REFUNDING], REFUNDED],
    拒绝退款: [[REFUNDING], TICKETED],
  },
)

export const ticketOffice = { id: 751, name: '机票服务中心', phone: '020-81230751' }

/** The first is free, the second costs a fee. */
const changesOn = (changeDate: string, { from, to }: Ticket): ChangeFlightSegment[] =>
  [
    {
      startTime: '09:10',
      endTime: '11:20',
      flightNo: 'CZ3523',
      cabin: '经济舱',
      cabinCode: 'V',
      gqFee: 0,
      upgradeFee: 0,
    },
    {
      startTime: '17:40',
      endTime: '19:55',
      flightNo: 'CZ3581',
      cabin: '明珠经济舱',
      cabinCode: 'W',
      gqFee: 60,
      upgradeFee: 120,
    },
  ].map(one => ({
    ...one,
    changeDate,
    uniqKey: changeDate + one.flightNo,
    startPlace: `${from}机场`,
    endPlace: `${to}机场`,
    dptTerminal: 'T2',
    arrTerminal: 'T1',
  }))

/**
 * What `rebook` needs once the fee is paid. `ticket` and `passenger` are the very objects of the
 * order, since they are later compared by identity.
 */
interface Change {
  ticket: Order<Ticket>
  passenger: Ticket['passengers'][number]
  to: ChangeFlightSegment
}

/**
 * Splits the passenger off first, so that the new flight and state do not touch those who stay.
 * `from` and `to` are kept, as a change never alters the route.
 */
function rebook(world: World, { ticket, passenger, to }: Change) {
  const { details } = splitOff(world, ticket, [passenger])
  Object.assign(details, { status: CHANGED, flight: to.flightNo, departure: `${to.changeDate} ${to.startTime}` })
}

const changeFeeOrder: OrderKind<Change> = {
  name: '机票改签费',
  OrderType: OrderType.flightChange,
  title: ({ details }) => `改签至 ${details.to.flightNo}`,
  // Judges the ticket as it is now, not as it was on application. The fee cannot be paid once the
  // ticket has left `TICKETED`, the passenger has moved to another order or the new flight has
  // departed. Both times are written like "2027-03-10 08:30", so comparing the texts compares the
  // times.
  payable: ({ details: { ticket, passenger, to } }, world) =>
    ticket.details.status === TICKETED &&
    ticket.details.passengers.includes(passenger) &&
    `${to.changeDate} ${to.startTime}` > timeText(world.now()),
  onPaid: ({ details }, world) => rebook(world, details),
}

/** The order of these passengers alone: one of their own, when others stay on the ticket. */
function splitOff(world: World, order: Order<Ticket>, leaving: Ticket['passengers']) {
  const { owner, created, paid, details } = order
  // Nobody would stay, so nothing is split. Callers must go on with the returned order, which may
  // be this one or a new one.
  if (leaving.length === details.passengers.length) return order
  // Of two passengers at 1280 each, one who leaves takes 1280 along, and an order of 2560 keeps
  // 1280.
  const amount = yuan(details.price * leaving.length)
  // Copied before `details` is changed below. The copy has the old status until the caller sets
  // another.
  const theirs = { ...details, passengers: leaving, count: leaving.length }
  // `filter` makes a new array, so a list shared between orders, as the samples share `alone`,
  // stays as it was.
  details.passengers = details.passengers.filter(one => !leaving.includes(one))
  details.count = details.passengers.length
  order.amount = yuan(order.amount - amount)
  return addOrder(world, flightOrder, { owner, amount, created, paid, details: theirs })
}

/**
 * Takes one order number or several joined by commas.
 */
const legsOf = (call: Call, numbers: string) => numbers.split(',').map(number => myOrder(call, flightOrder, { number }))

/**
 * Gives both states: `status` is the order's own and `express_status` the airline's, so a changed
 * order has 11 and 42. An order not yet paid has no `pay_type`.
 */
function row({ number, amount, created, paid, details }: Order<Ticket>) {
  const [status, text] = STATES[details.status]!
  return {
    order_no: number,
    dept_city: details.from,
    arri_city: details.to,
    dept_time: details.departure,
    flight_num: details.flight,
    create_datetime: timeText(created),
    total_amount: amount,
    pay_type: paid ? PAY_TYPES[paid.channel] : null,
    status,
    express_status: details.status,
    express_status_message: text,
  }
}

export const flightOrders: Handlers = {
  'ManageUser/FlightOrderList': ({ Act, key }, call) => {
    // `key` has three meanings: order numbers for `order_status`, a single number for `delete`,
    // and otherwise the place where the slice starts, which is 0 if the text is no number.
    if (Act === 'order_status') return legsOf(call, key).map(row)
    if (Act !== 'delete') return slice(mine(call, flightOrder, TABS[Act]), +key || 0).map(row)
    hide(myOrder(call, flightOrder, { number: key }), [0, CANCELLED, REFUNDED])
    return done('删除成功')
  },

  'Flight/OrderDetail': ({ key }, call) =>
    legsOf(call, key).map(({ amount, details }) => ({
      result: {
        flightInfo: [
          { deptTime: details.departure, dptCity: details.from, arrCity: details.to, flightNum: details.flight },
        ],
        passengers: details.passengers,
        passengerTypes: [{ allPrices: amount }],
        contacterInfo: { mobile: details.contact.mobile },
        other: { tgqMsg: RULES },
      },
    })),

  'Flight/ChangeSearch': ({ orderNo, changeDate }, call) => {
    const order = myOrder(call, flightOrder, { number: orderNo })
    mustBeIn(order, [TICKETED], '改签')
    // The date becomes part of each `uniqKey` and of the new departure, which is compared as text,
    // so its form matters.
    if (!/^\d{4}-\d\d-\d\d$/.test(changeDate)) refuse('改签日期不正确')
    // After departure each passenger still gets an answer, but with the reason and no flights to
    // choose from.
    const disabled = order.details.departure < timeText(call.world.now())
    return order.details.passengers.map(({ id }) => ({
      id,
      changeSearchResult: {
        disabled,
        disableReason: disabled ? '航班已起飞，无法改签' : '',
        tgqReasons: disabled ? [] : [{ code: 1, changeFlightSegmentList: changesOn(changeDate, order.details) }],
      },
    }))
  },

  'Flight/ApplyChange': ({ orderNo, passengerIds, startDate, uniqKey }, call) => {
    const ticket = myOrder(call, flightOrder, { number: orderNo })
    mustBeIn(ticket, [TICKETED], '改签')
    // One change is for one passenger: "1,2" equals no single id and is refused.
    const passenger =
      ticket.details.passengers.find(({ id }) => String(id) === passengerIds) ?? refuse('请选择改签乘机人')
    // The list is built anew from the date, so the key given by the search finds its segment
    // again: 2027-03-20 and CZ3581 make "2027-03-20CZ3581".
    const to = changesOn(startDate, ticket.details).find(one => one.uniqKey === uniqKey) ?? refuse('航班不存在或已取消')
    // A new application hides the earlier fee orders of this ticket, whichever passenger they were
    // for. This must come before `addOrder`, or the new fee order would be hidden too.
    for (const former of ordersOf(call.world, changeFeeOrder)) former.hidden ||= former.details.ticket === ticket
    // CZ3523 costs 0 + 0 and is rebooked at once; CZ3581 costs 60 + 120 = 180.
    const amount = to.gqFee + to.upgradeFee
    if (!amount) {
      rebook(call.world, { ticket, passenger, to })
      return done('改签成功')
    }
    // The ticket itself stays unchanged until this fee is paid.
    const fee = addOrder(call.world, changeFeeOrder, {
      owner: ticket.owner,
      amount,
      details: { ticket, passenger, to },
    })
    return done('改签申请已提交，请支付改签费用', { change_order_no: fee.number })
  },

  'Flight/RefundSearch': ({ orderNo }, call) => {
    const order = myOrder(call, flightOrder, { number: orderNo })
    mustBeIn(order, [TICKETED, CHANGED], '退票')
    return order.details.passengers.map(({ id, name }) => ({
      id,
      name,
      refundSearchResult: { refundRuleInfo: { tgqText: RULES } },
    }))
  },

  'Flight/ApplyRefund': ({ orderNo, passengerIds }, call) => {
    const order = myOrder(call, flightOrder, { number: orderNo })
    mustBeIn(order, [TICKETED, CHANGED], '退票')
    // Ids are compared whole, so "12" does not select passenger 2.
    const leaving = order.details.passengers.filter(({ id }) => passengerIds.split(',').includes(String(id)))
    if (!leaving.length) refuse('请选择退款乘机人')
    // The state is set on the order that `splitOff` returns, so passengers who stay keep theirs.
    splitOff(call.world, order, leaving).details.status = REFUNDING
    return done('退票申请已提交')
  },
}

seed(world => {
  const alone = [{ id: 1, name: travellers.regular.nickname, cardNum: SAMPLE_ID_CARD }]
  const couple = [...alone, { id: 2, name: '周子航', cardNum: '440106199008080017' }]
  // `on` turns a distance in days and a time into a departure, so the samples move with today: on
  // 2027-03-10, `on(5, '10:40')` gives "2027-03-15 10:40".
  const legsOn = (on: (days: number, time: string) => string) => [
    { flight: 'CZ3401', from: '广州', to: '成都', departure: on(12, '08:30'), price: 860, status: 0, daysAgo: 0 },
    { flight: 'MU5302', from: '广州', to: '上海', departure: on(9, '13:05'), price: 740, status: 1, daysAgo: 1 },
    {
      flight: 'CA1310',
      from: '广州',
      to: '北京',
      departure: on(5, '10:40'),
      price: 1280,
      status: TICKETED,
      daysAgo: 4,
      passengers: couple,
    },
    { flight: 'HU7302', from: '深圳', to: '三亚', departure: on(20, '16:20'), price: 620, status: CHANGED, daysAgo: 7 },
    {
      flight: 'MF8382',
      from: '杭州',
      to: '广州',
      departure: on(-16, '19:15'),
      price: 690,
      status: TICKETED,
      daysAgo: 24,
    },
  ]
  // A leg that names no passengers gets `alone`, and `count` is taken from the list so that the
  // two agree.
  addSamples(world, flightOrder, today =>
    legsOn((days, time) => `${dayText(addDays(today, days))} ${time}`).map(({ passengers = alone, ...leg }) => ({
      ...leg,
      shop: ticketOffice,
      product: `${leg.from} - ${leg.to} ${leg.flight}`,
      image: 'sight-1',
      count: passengers.length,
      passengers,
    })),
  )
})
