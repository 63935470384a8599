/*
 * Sells hotel membership cards and looks after the coupons that come with them. A paid card order
 * is itself the proof of membership; its coupons are issued only when the buyer claims them, which
 * sets the order's claimed flag. Coupons live in one table per world, and whether one is spent is
 * read from the standing bookings instead of being marked on it. Gift coupons for dining and
 * entertainment are kept in a separate table and are only listed here.
 */
import { randomUUID } from 'node:crypto'
import type { ActivityCoupon, HotelCashCoupon, VipCardOrder } from '../../../src/services/hotel/vip'
import type { Hotel } from '../../data/hotels'
import { cards, type Card, type CouponKind } from '../../data/membership'
import { presales } from '../../data/venues'
import { done, pageOf, refuse, type Handlers } from '../../endpoint'
import { addOrder, markPaid, myOrder, ordersOf, type Order, type OrderKind } from '../../orders'
import { pageLink, qrPicture } from '../../qr'
import { addDays, timeText } from '../../time'
import { traveller, travellers } from '../../users'
import { seed, table, type World } from '../../world'
import { standingBookings } from './roomOrder'
import { rewardOf } from './rooms'
import { hotelById } from './stay'

export interface CardOrderDetails {
  card: Card
  /** Whether the card's coupons have been claimed. */
  claimed: boolean
}

export const cardOrder: OrderKind<CardOrderDetails> = {
  name: '酒店会员卡',
  OrderType: 11,
  title: ({ details: { card } }) => `${card.hotel.name} ${card.record.vCardName}`,
  // Two unpaid orders for the same card can exist side by side, since placing one checks only the
  // cards already paid for. Once either is paid, the card is in cardsOf and the other can no
  // longer be paid.
  payable: ({ paid, owner, details }, world) => !paid && !cardsOf(world, owner).includes(details.card),
  // Being paid is all that makes the card the buyer's, for good.
  onPaid: () => {},
  income: () => 'settled',
}

const paidCardOrders = (world: World, userId: number) => ordersOf(world, cardOrder, userId).filter(order => order.paid)

/**
 * Ownership is derived from paid orders on each call, so no separate list of members has to be
 * kept in step.
 */
export const cardsOf = (world: World, userId: number) => paidCardOrders(world, userId).map(order => order.details.card)

export const isMember = (world: World, userId: number, hotel: Hotel) =>
  cardsOf(world, userId).some(card => card.hotel.id === hotel.id)

export interface Coupon {
  id: number
  owner: number
  hotel: Hotel
  /**
   * Shared by all coupons of that kind, so amounts and days must not be changed through a single
   * coupon.
   */
  kind: CouponKind
  issued: Date
  /** Renewed when the coupon changes hands, so that a code serves once. */
  number: string
}

const coupons = table<Coupon[]>(() => [])

/**
 * "C" and the first 15 hexadecimal digits of a random UUID, in capitals: 16 characters in all.
 */
const issueNumber = () => `C${randomUUID().replaceAll('-', '').slice(0, 15).toUpperCase()}`

/**
 * Without days this is the moment of issue, so it says nothing about validity by itself;
 * hasExpired tests for days first.
 */
const endOf = ({ issued, kind }: Coupon) => addDays(issued, kind.days ?? 0)

/**
 * A coupon of 7 days issued on the 1st at noon has expired from noon on the 8th, that moment
 * included. One without days does not expire.
 */
export const hasExpired = (world: World, coupon: Coupon) => !!coupon.kind.days && endOf(coupon) <= world.now()

function unspentCoupons(world: World) {
  // A coupon counts as spent only as long as a standing booking lists its id, so it becomes usable
  // again by itself when that booking drops out of the standing ones.
  const spent = standingBookings(world).flatMap(booking => booking.couponIds)
  return coupons(world).filter(coupon => !spent.includes(coupon.id))
}

/** The hotel coupons that a traveller has not spent, the expired ones included. */
export const couponsOf = (world: World, userId: number) => unspentCoupons(world).filter(({ owner }) => owner === userId)

function issueCoupon(world: World, owner: number, hotel: Hotel, kind: CouponKind, issued: Date) {
  coupons(world).push({ id: world.nextId(), owner, hotel, kind, issued, number: issueNumber() })
}

/**
 * Does not look at the flag itself, so callers must pass only paid orders that are still
 * unclaimed; a second call would issue the coupons again. Kinds with counts 3 and 2 make five
 * separate coupons, each with its own id and number.
 */
function claim(world: World, { owner, details }: Order<CardOrderDetails>, when: Date) {
  details.claimed = true
  for (const kind of details.card.coupons) {
    for (let made = 0; made < kind.count; made++) issueCoupon(world, owner, details.card.hotel, kind, when)
  }
}

const unclaimed = (world: World, userId: number) =>
  paidCardOrders(world, userId).filter(({ details }) => !details.claimed)

/** The dining and entertainment coupons that have not been spent. */
export const giftCoupons = table<(ActivityCoupon & { owner: number })[]>(world =>
  [
    { vActivityName: '自助晚餐立减券', iUseAmount: 150, iGiftAmount: 30, bGift: true },
    { vActivityName: '下午茶尝鲜券', iUseAmount: 100, iGiftAmount: 15, bGift: false },
  ].map((coupon, index) => {
    // The slice gives the first coupon up to two presale products and the second coupon only the
    // latter of them.
    const given = {
      ...coupon,
      owner: travellers.regular.id,
      Id: index + 1,
      iActivityId: index + 1,
      vBuyOrderNo: String(27022814000001 + index),
      activityCouponProducts: presales(world)
        .slice(index, 2)
        .map(row => ({
          iProductId: row.pk_id,
          vProductName: row.Product,
        })),
    }
    return world.keepFresh(given, today => ({
      dValidStartDate: timeText(addDays(today, -10), 'T'),
      dValidEndDate: timeText(addDays(today, 50), 'T'),
    }))
  }),
)

const cardById = (id: string | number) => cards.find(card => card.record.Id === +id) ?? refuse('会员卡不存在或已下架')

seed(world => {
  const owner = travellers.vip.id
  const card = cardById(12)
  const weeksAgo = (today = world.now()) => addDays(today, -20)
  const at = weeksAgo()
  const bought = { owner, amount: card.record.iPrice, created: at, details: { card, claimed: false } }
  // Claimed at once, so this traveller starts with the card's coupons in hand and nothing waiting
  // to be claimed.
  claim(world, addOrder(world, cardOrder, { ...bought, paid: { at, channel: '微信支付' } }), at)
  issueCoupon(world, owner, cardById(21).hotel, { amount: 30, threshold: 150, perOrder: 1, days: 90 }, at)
  // Issued 20 days ago for 7 days, this one ended 13 days ago and serves as the expired sample;
  // the 90-day coupon above still has 70 days to run.
  issueCoupon(world, owner, card.hotel, { amount: 10, threshold: 100, perOrder: 1, days: 7 }, at)
  for (const coupon of coupons(world)) world.keepFresh(coupon, today => ({ issued: weeksAgo(today), owner }))
})

function cardOrderRecord({ id, number, paid, created, details: { card } }: Order<CardOrderDetails>): VipCardOrder {
  // The card's own Id is taken out so that the order's id can fill that field; the card's goes
  // into iVIPCardId. The other two names are picked out only to keep them from the result.
  const { Id, iSystemVIPCardId, vExplain, ...benefits } = card.record
  return {
    ...benefits,
    Id: id,
    vOrderNo: number,
    iVIPCardId: Id,
    vHotelName: card.hotel.name,
    dModifyTime: timeText(paid?.at ?? created, 'T'),
    iState: paid ? 1 : 0,
  }
}

/**
 * dModifyTime carries the end of validity, not a time of change.
 */
const couponRecord = (coupon: Coupon): HotelCashCoupon => ({
  Id: coupon.id,
  iHotelId: coupon.hotel.id,
  vHotelName: coupon.hotel.name,
  iCashCouponAmount: coupon.kind.amount,
  iFullCanUser: coupon.kind.threshold,
  iCashCouponUseNum: coupon.kind.perOrder,
  dCreateTime: timeText(coupon.issued, 'T'),
  dModifyTime: timeText(endOf(coupon), 'T'),
  vOrderNo: coupon.number,
})

export const vip: Handlers = {
  'VIPCard/GetHotelVIPCardsAsync': ({ iHotelId }) =>
    cards.filter(card => card.hotel.id === +iHotelId).map(card => card.record),

  'VIPCard/AddHotelVIPCardOrderAsync': ({ iVIPCardId, iShareUserId }, call) => {
    const owner = traveller(call).id
    const card = cardById(iVIPCardId)
    // Compares card objects, which works because orders hold the very object that cardById finds
    // in the shared list.
    if (cardsOf(call.world, owner).includes(card)) refuse('您已拥有该会员卡')
    const amount = card.record.iPrice
    const promise = { sharer: +iShareUserId, reward: rewardOf(amount, hotelById(card.hotel.id, call.world)) }
    const order = addOrder(call.world, cardOrder, { ...promise, owner, amount, details: { card, claimed: false } })
    // A free card is marked paid on the spot, since no payment would follow to make the buyer a
    // member.
    if (!order.amount) markPaid(call.world, order, '无需支付')
    return { OrderId: order.id, OrderNumber: order.number }
  },

  'VIPCard/GetHotelVIPCardOrderAsync': ({ Id }, call) => cardOrderRecord(myOrder(call, cardOrder, { id: Id })),

  'VIPCard/GetHotelVIPCardOrdersAsync': ({ iHotelId, PageNumber, PageSize, iState, vOrderNo }, call) => {
    const rows = ordersOf(call.world, cardOrder, traveller(call).id)
      .filter(({ details }) => !iHotelId || details.card.hotel.id === +iHotelId)
      .map(cardOrderRecord)
      .filter(row => (!iState || row.iState === +iState) && row.vOrderNo.includes(vOrderNo.trim()))
    return pageOf(rows, PageNumber, PageSize)
  },

  'VIPCard/GetHotelVIPCardCashCouponsAsync': ({ iVIPCardId }, call) =>
    unclaimed(call.world, traveller(call).id)
      .filter(({ details }) => !iVIPCardId || details.card.record.Id === +iVIPCardId)
      .flatMap(({ details }) => details.card.coupons)
      .map(({ amount, count }) => ({
        iCashCouponAmount: amount,
        iCashCouponNum: count,
        iTotalCashCouponAmount: amount * count,
      })),

  'VIPCard/AddUserVipCashCouponAsync': (_, call) => {
    // Covers all of the traveller's paid cards in one go, whichever hotel they belong to. Claiming
    // sets the flag, so a repeated call finds nothing waiting and is refused.
    const waiting = unclaimed(call.world, traveller(call).id)
    if (!waiting.length) refuse('没有可领取的现金券')
    for (const order of waiting) claim(call.world, order, call.world.now())
    return done('领取成功')
  },

  // The booking form asks by hotel and counts every row as usable; the coupon page asks for all and sorts out itself.
  'VIPCard/GetUserVipCashCouponsAsync': ({ iHotelId }, call) =>
    couponsOf(call.world, traveller(call).id)
      .filter(coupon => !iHotelId || (coupon.hotel.id === +iHotelId && !hasExpired(call.world, coupon)))
      .map(couponRecord),

  'VIPCard/GetCashCouponQRCode': ({ OrderNo }, call) => {
    // Only the present owner finds the coupon here, by its current number.
    const coupon = couponsOf(call.world, traveller(call).id).find(one => one.number === OrderNo)
    if (!coupon || hasExpired(call.world, coupon)) refuse('优惠券不存在或已失效')
    const query = { type: 'get', Amount: coupon.kind.amount, OrderNo, HotelName: coupon.hotel.name }
    return qrPicture(pageLink(call, 'pages/member/coupon/select', query))
  },

  'VIPCard/HandselVipCashCouponAsync': ({ vOrderNo }, call) => {
    const receiver = traveller(call).id
    // Searches the coupons of all travellers, because the caller is the receiver and knows only
    // the number that the giver passed on.
    const coupon = unspentCoupons(call.world).find(one => one.number === vOrderNo)
    if (!coupon || hasExpired(call.world, coupon)) refuse('该优惠券已被领取或已失效')
    if (coupon.owner === receiver) refuse('不能领取自己的优惠券')
    coupon.owner = receiver
    // Without a new number the old code would still find the coupon and let someone else take it
    // from the new owner.
    coupon.number = issueNumber()
    return done('领取成功')
  },

  'Activity/GetActivityCouponsAsync': ({ iState, vBuyOrderNo }, call) => {
    const userId = traveller(call).id
    const expired = (coupon: ActivityCoupon) => new Date(coupon.dValidEndDate) <= call.world.now()
    // A state of "1" asks for the expired coupons, and any other value for those still valid. The
    // owner serves only for filtering and is stripped from the rows.
    return giftCoupons(call.world)
      .filter(coupon => coupon.owner === userId && expired(coupon) === (iState === '1'))
      .filter(coupon => !vBuyOrderNo || coupon.vBuyOrderNo === vBuyOrderNo)
      .map(({ owner, ...coupon }) => coupon)
  },
}
