/*
 * Models two linked kinds of order: a prepaid voucher order for a presale product, and the
 * reservations that spend its vouchers on a chosen day. A reservation refers to its voucher order
 * and nothing is stored the other way, so free vouchers, places left on a day and page rows are
 * worked out from the reservations when asked for. Redeeming, from a reservation or at the
 * counter, goes through redeem, which closes the voucher order and its leftover reservations once
 * the count is reached. Refunding or expiring a voucher order cancels its pending reservations.
 */
import type { Id } from '../../../src/services/envelope'
import { OrderType } from '../../../src/services/payment'
import { shops } from '../../data/shops'
import {
  activities,
  presaleById,
  presales,
  venueById,
  WEEKEND_SUPPLEMENT,
  type Activity,
  type Presale,
} from '../../data/venues'
import { done, pageOf, refuse, total, type Handlers } from '../../endpoint'
import { addSampleOrder, mine, myOrder, ordersOf, type Order, type OrderKind } from '../../orders'
import { addSamples, giveBack, purchaseKind, stateFilter, type Purchase } from '../../purchase'
import { pageLink, showCode } from '../../qr'
import { addDays, dayText, isWithin, parseDay, timeText } from '../../time'
import { seed, type World } from '../../world'
import { giftCoupons } from '../hotel/vip'

/** Stays in state 0 when it is paid, until all its vouchers are redeemed. */
export interface Voucher extends Purchase {
  presaleId: number
  optionId?: Id
  option: string
  /**
   * Runs from 0 to count; redeem caps it there, so count minus redeemed cannot go negative through
   * it.
   */
  redeemed: number
  usedUpAt?: Date
  /** Reserved online, not by phone. */
  online: boolean
  /** As it was sold. The samples have their product's. */
  validity?: ReturnType<typeof validityOf>
}

/** The order's amount is the supplement. */
export interface Reservation extends Pick<Purchase, 'shop'> {
  /**
   * The order object itself, not its id: reservationsOf matches by identity, so a copied voucher
   * order would lose its reservations.
   */
  voucher: Order<Voucher>
  day: Date
  count: number
  state: number
  room?: string
}

const VOUCHER = { open: 0, used: 1, refunded: 3, expired: 5, cancelled: 6, timedOut: 7 }
const RESERVATION = { waiting: 0, booked: 1, cancelled: 2, completed: 3, refused: 4, toRedeem: 5 }
/**
 * A reservation in one of these states still holds its vouchers and its places for the day.
 * Leaving the list, by cancellation or refusal, frees them with no further bookkeeping.
 */
const PENDING = [RESERVATION.waiting, RESERVATION.booked, RESERVATION.toRedeem]

/**
 * Cuts both dates down to day text. The keys keep the product's own names because voucherRow
 * spreads the result straight into its answer.
 */
export const validityOf = ({ ValidStartTime, ValidEndTime }: Presale) => ({
  ValidStartTime: dayText(parseDay(ValidStartTime)),
  ValidEndTime: dayText(parseDay(ValidEndTime)),
})

/**
 * The dates kept with the order win over the product's; the product is looked up just for orders
 * that carry none.
 */
const validityOfOrder = (world: World, { details }: Order<Voucher>) =>
  details.validity ?? validityOf(presaleById(world, details.presaleId))

export function mustBeValidOn(world: World, voucher: Order<Voucher>, day: Date) {
  const { ValidStartTime: first, ValidEndTime: last } = validityOfOrder(world, voucher)
  if (!isWithin([first, last], dayText(day))) refuse(`该订单的有效期为${first}至${last}`)
}

const reservationsOf = (world: World, voucher: Order<Voucher>) =>
  ordersOf(world, reservationOrder).filter(({ details }) => details.voucher === voucher)

/** How many of the vouchers are held by reservations in these states. */
const reserved = (world: World, voucher: Order<Voucher>, states: number[]) =>
  total(
    reservationsOf(world, voucher).filter(({ details }) => states.includes(details.state)),
    ({ details }) => details.count,
  )

/**
 * Completing a reservation also raises redeemed, so the two tallies overlap and the larger is
 * taken instead of their sum. With 3 vouchers, 1 redeemed through a completed reservation and 1
 * booked, it gives 3 - max(1, 1) - 1 = 1.
 */
export const unreserved = (world: World, voucher: Order<Voucher>) =>
  voucher.details.count -
  Math.max(voucher.details.redeemed, reserved(world, voucher, [RESERVATION.completed])) -
  reserved(world, voucher, PENDING)

/**
 * Counts the pending reservations of any owner for this product and day, and stops at 0. From 5
 * places, reservations for 2 and 1 leave 2; a completed or cancelled one takes none.
 */
export const placesLeft = (world: World, quota: { presaleId: number; day: string; places: number }) =>
  ordersOf(world, reservationOrder)
    .filter(
      ({ details }) =>
        details.voucher.details.presaleId === quota.presaleId &&
        dayText(details.day) === quota.day &&
        PENDING.includes(details.state),
    )
    .reduce((left, { details }) => Math.max(0, left - details.count), quota.places)

/**
 * Adds offer.count separate coupons, each with its own id, valid for 60 days from the world's
 * current time. They carry the number of the order that earned them, and a count of 0 adds
 * nothing.
 */
export function giveCoupons(world: World, owner: number, offer: Activity, vBuyOrderNo: string) {
  const products = presales(world).filter(one => offer.productIds.includes(one.pk_id))
  for (let made = 0; made < offer.count; made++)
    giftCoupons(world).push({
      owner,
      Id: world.nextId(),
      vBuyOrderNo,
      iActivityId: offer.id,
      vActivityName: offer.name,
      iUseAmount: offer.threshold,
      iGiftAmount: offer.amount,
      bGift: true,
      dValidStartDate: timeText(world.now(), 'T'),
      dValidEndDate: timeText(addDays(world.now(), 60), 'T'),
      activityCouponProducts: products.map(one => ({ iProductId: one.pk_id, vProductName: one.Product })),
    })
}

/**
 * Shared by the counter step, which passes 1, and by a reservation's redeem step, which passes the
 * reservation's count.
 */
export function redeem(world: World, voucher: Order<Voucher>, count: number) {
  const { details } = voucher
  // Of those that a reservation is for, the counter may have redeemed some.
  details.redeemed = Math.min(details.count, details.redeemed + count)
  // While vouchers remain, the order stays open and its other reservations are left alone. With
  // the last one gone, no pending reservation can be honoured: a waiting one is cancelled, while a
  // booked or arrived one counts as completed.
  if (details.redeemed < details.count) return
  details.status = VOUCHER.used
  for (const { details: reservation } of reservationsOf(world, voucher))
    if (PENDING.includes(reservation.state))
      reservation.state = reservation.state === RESERVATION.waiting ? RESERVATION.cancelled : RESERVATION.completed
}

/**
 * The members written after the spread replace those of the same name from purchaseKind, so they
 * have to stay below it. The empty step table goes with that, since merchantSteps is defined here
 * by hand.
 */
export const presellOrder: OrderKind<Voucher> = {
  ...purchaseKind<Voucher>(
    { name: '预售订单', OrderType: OrderType.presell, unpaidInTime: VOUCHER.timedOut },
    {},
    { waiting: [VOUCHER.open], settled: [VOUCHER.used, VOUCHER.refunded, VOUCHER.expired] },
  ),
  // A refund leaves the share already redeemed: 1 of 3 vouchers used gives 1/3. In any other state
  // the share is the whole, 1.
  kept: ({ details }) => (details.status === VOUCHER.refunded ? details.redeemed / details.count : 1),
  // Each activity of the venue gives its own coupons, so two offers at one venue both apply to the
  // same order.
  onPaid({ owner, number, details }, world) {
    for (const offer of activities(world))
      if (offer.venueId === details.shop.id) giveCoupons(world, owner, offer, number)
  },
  // Returns the steps open to the merchant at this moment, keyed by their label. Building the list
  // changes nothing; the work happens when a returned function is run.
  merchantSteps(order, world): Record<string, () => void> {
    const { status, count, redeemed } = order.details
    // Makes a step that closes the whole order in the given state. Pending reservations are
    // cancelled with it, or they would go on taking places in placesLeft; completed ones keep
    // their state.
    const closeAs = (state: number) => () => {
      order.details.status = state
      giveBack(order)
      for (const { details } of reservationsOf(world, order))
        if (PENDING.includes(details.state)) details.state = RESERVATION.cancelled
    }
    if (status !== VOUCHER.open) return {}
    if (!order.paid) return { 超时取消: closeAs(VOUCHER.timedOut) }
    // Counter redemption is offered while some voucher is neither redeemed nor held. With 3
    // vouchers, 1 redeemed and 2 pending, 1 + 2 < 3 is false and the step is left out, so it
    // cannot use up a voucher promised to a reservation.
    return {
      ...(redeemed + reserved(world, order, PENDING) < count && { 核销一份: () => redeem(world, order, 1) }),
      退款: closeAs(VOUCHER.refunded),
      设为过期: closeAs(VOUCHER.expired),
    }
  },
}

export const reservationOrder: OrderKind<Reservation> = {
  name: '预售预约',
  OrderType: OrderType.supplement,
  title: ({ details }) => `${details.voucher.details.product}（${dayText(details.day)} 预约）`,
  // Once the merchant has refused it or it was cancelled, the supplement can no longer be paid.
  payable: ({ paid, details }) => !paid && details.state === RESERVATION.waiting,
  // Cancels a waiting reservation that has a supplement once its day is over. The day itself is
  // still in time, and a reservation without a supplement is not touched. The day texts compare in
  // date order because the year comes first.
  expire({ amount, details }, world) {
    if (amount && details.state === RESERVATION.waiting && dayText(details.day) < dayText(world.now()))
      details.state = RESERVATION.cancelled
  },
  // Payment alone does not book the day: the state stays waiting until the merchant confirms.
  onPaid() {},
  // Cancelled and refused reservations return undefined and so count as neither settled nor
  // waiting income.
  income({ details: { state } }) {
    if (state === RESERVATION.completed) return 'settled'
    return PENDING.includes(state) ? 'waiting' : undefined
  },
  merchantSteps({ paid, amount, details }, world): Record<string, () => void> {
    const to = (state: number) => () => void (details.state = state)
    if (!PENDING.includes(details.state)) return {}
    // Confirming has to wait for the supplement, unless there is none to pay; refusing is possible
    // before payment too.
    if (details.state === RESERVATION.waiting)
      return { ...((paid || !amount) && { 确认预约: to(RESERVATION.booked) }), 拒绝预约: to(RESERVATION.refused) }
    // Arrival can be recorded just once, from booked, but redeeming and cancelling work both
    // before and after it.
    return {
      ...(details.state === RESERVATION.booked && { 登记到店: to(RESERVATION.toRedeem) }),
      核销() {
        // Set here because redeem touches reservations only when the last voucher goes; with
        // vouchers left over, this one would otherwise stay pending.
        details.state = RESERVATION.completed
        redeem(world, details.voucher, details.count)
      },
      取消预约: to(RESERVATION.cancelled),
    }
  },
}

/**
 * Shared by the voucher row and the reservation records; the records then overwrite the plain day
 * with a date and time.
 */
const reservationSummary = ({ details }: Order<Reservation>) => ({
  dReservationTime: dayText(details.day),
  iReservationNum: details.count,
  iState: details.state,
})

/**
 * Joins the order with its venue and product into the flat shape used by the list and both detail
 * calls. The remaining and unchecked numbers differ: with 3 vouchers, none redeemed and 1 booked,
 * 2 can still be reserved but 3 are unchecked.
 */
export function voucherRow(world: World, order: Order<Voucher>) {
  const { id, number, amount, created, paid, details } = order
  const venue = venueById(world, details.shop.id)
  const product = presaleById(world, details.presaleId)
  return {
    iPresellId: details.presaleId,
    iPriceId: details.optionId ?? 0,
    iRemainingReservationNum: unreserved(world, order),
    MID: venue.id,
    Address: venue.address,
    Latitude: String(venue.lat),
    Longitude: String(venue.lng),
    StartTime: product.StartTime,
    EndTime: product.EndTime,
    ServiceTel: venue.phone,
    pk_id: id,
    OrderId: id,
    OrderNo: number,
    PoiName: details.shop.name,
    Product: details.product,
    SetMeal: details.option,
    HeadImg: details.image,
    Price: amount,
    Number: details.count,
    UserName: details.contact.name,
    TelPhone: details.contact.mobile,
    Remark: details.remark ?? '',
    Time: timeText(created),
    PayState: paid ? 1 : 0,
    State: details.status,
    Del: 1,
    iUnCheckNum: details.count - details.redeemed,
    iCheckNum: details.redeemed,
    ...validityOfOrder(world, order),
    ReservationRecordDtos: reservationsOf(world, order).map(reservationSummary),
    ReservationCount: reserved(world, order, [...PENDING, RESERVATION.completed]),
    bReservation: details.online ? 1 : 0,
    ReservationPhone: product.Telephone ?? venue.phone,
  }
}

export const presellOrders: Handlers = {
  'Presell/Ulist': ({ Status, Name, Page, PageSize }, call) => {
    const listed = mine(call, presellOrder, stateFilter(Status, '-1'))
    // Matches the text in the product, contact name or order number. A blank search matches
    // everything, since every string includes the empty one.
    const found = listed.filter(({ number, details }) =>
      [details.product, details.contact.name, number].some(one => one.includes(Name.trim())),
    )
    return pageOf(found, Page, PageSize).map(order => voucherRow(call.world, order))
  },

  'Presell/OrderInfo': ({ pk_id }, call) => {
    const order = myOrder(call, presellOrder, { id: pk_id })
    // This page draws its code itself.
    if (order.paid && order.details.status === VOUCHER.open)
      showCode(call.world, pageLink(call, 'pages/merchantEnter/recreation/presell-manage-details', { id: order.id }))
    return [voucherRow(call.world, order)]
  },

  'Presell/OrderInfoByNo': ({ OrderNo }, call) => [
    voucherRow(call.world, myOrder(call, presellOrder, { number: OrderNo })),
  ],

  'presell/CancelPresellorder': ({ pk_id }, call) => {
    const order = myOrder(call, presellOrder, { id: pk_id })
    // Cancelling is for orders that can still be paid; a paid one has to end through redemption,
    // refund or expiry.
    if (!presellOrder.payable(order, call.world)) refuse('当前订单状态无法取消')
    order.details.status = VOUCHER.cancelled
    giveBack(order)
    return done('取消成功')
  },

  'ManageUser/PreSaleReservationRecords': ({ iPreOrderId }, call) =>
    reservationsOf(call.world, myOrder(call, presellOrder, { id: iPreOrderId })).map(order => ({
      ...reservationSummary(order),
      dReservationTime: `${dayText(order.details.day)}T00:00:00`,
      Id: order.id,
      vOrderNo: order.number,
      iTotalMakePrice: order.amount,
      PayState: order.paid || !order.amount ? 1 : 0,
      State: order.details.state,
      Del: 1,
    })),
}

seed(world => {
  // Defaults for the samples. Later spreads and keys override them, which is how the unpaid,
  // phone-reserved and used samples below are made.
  const open = { status: VOUCHER.open, redeemed: 0, online: true, paid: true }
  const tea = {
    ...open,
    shop: shops.lounge,
    presaleId: 5,
    product: '高空双人下午茶',
    option: '',
    image: 'food-3',
    price: 198,
  }
  const stay = {
    ...open,
    shop: shops.resort,
    presaleId: 6,
    optionId: 60,
    product: '温泉房通兑券',
    option: '平日 含双早',
    image: 'room-3',
    price: 499,
  }
  const hotPot = {
    ...open,
    shop: shops.hotPot,
    presaleId: 7,
    optionId: 70,
    product: '鲜牛肉火锅套餐',
    option: '四人餐',
    image: 'food-2',
    price: 268,
  }

  // Takes the second sample, the stay with 3 vouchers, so the order of this list matters. Both
  // reservations below hang on it and leave 1 voucher free. If they are created on a Wednesday, 7
  // - 3 gives the coming Sunday, and 13 days more a Saturday.
  const [, voucher] = addSamples(world, presellOrder, () => [
    { ...tea, count: 1, daysAgo: 0, paid: false, remark: '想要靠窗的位置' },
    { ...stay, count: 3, daysAgo: 6 },
    { ...hotPot, count: 2, daysAgo: 13, online: false },
    { ...tea, count: 1, daysAgo: 52, status: VOUCHER.used, redeemed: 1 },
  ])

  // Both are for a weekend, and only the first has paid for that.
  for (const { later, isPaid, state } of [
    { later: 0, isPaid: true, state: RESERVATION.booked },
    { later: 13, isPaid: false, state: RESERVATION.waiting },
  ])
    addSampleOrder(world, reservationOrder, created => ({
      owner: voucher!.owner,
      amount: WEEKEND_SUPPLEMENT,
      created,
      paid: isPaid ? { at: created, channel: '微信支付' } : undefined,
      details: {
        voucher: voucher!,
        shop: voucher!.details.shop,
        day: addDays(created, 7 - created.getDay() + later),
        count: 1,
        state,
      },
    }))
})
