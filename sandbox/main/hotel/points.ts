/*
 * Keeps travellers' points for each hotel and sells them through recharge orders.
 * `Integral/AddUserRecharge` only adds an unpaid order; the points arrive when payment runs
 * `onPaid`, which calls `addPoints`. Balances live in one table per world, with at most one entry
 * for a traveller and hotel.
 */
import type { PointsRechargeOffer, PointsRechargeOrder } from '../../../src/services/hotel/points'
import type { Hotel } from '../../data/hotels'
import { offersOf } from '../../data/membership'
import { pageCount, pageOf, refuse, yuan, type Handlers } from '../../endpoint'
import { addOrder, markPaid, myOrder, ordersOf, type Order, type OrderKind } from '../../orders'
import { pageLink, posterPicture } from '../../qr'
import { addDays, timeText } from '../../time'
import { traveller, travellers } from '../../users'
import { seed, table, type World } from '../../world'
import { hotelById } from './stay'

/**
 * Starts empty; an entry appears with the first points a traveller gets at a hotel, and a missing
 * one reads as 0.
 */
const balances = table<{ owner: number; hotel: Hotel; points: number }[]>(() => [])

/** A traveller's points, hotel by hotel. */
export const balancesOf = (world: World, userId: number) => balances(world).filter(({ owner }) => owner === userId)

export const pointsAt = (world: World, userId: number, hotel: Hotel) =>
  balancesOf(world, userId).find(balance => balance.hotel.id === hotel.id)?.points ?? 0

/** Negative `points` are spent; more than there are is refused. */
export function addPoints(world: World, owner: number, hotel: Hotel, points: number) {
  const total = yuan(pointsAt(world, owner, hotel) + points)
  // Tested before anything is written, so a refused spending leaves the balance alone: 50 points
  // less 80 gives -30 and is refused.
  if (total < 0) refuse('积分余额不足')
  // An existing entry is updated in place, because `pointsAt` reads only the first match and would
  // overlook a second one.
  const balance = balancesOf(world, owner).find(one => one.hotel.id === hotel.id)
  if (balance) balance.points = total
  else balances(world).push({ owner, hotel, points: total })
}

export interface RechargeDetails {
  hotel: Hotel
  /**
   * Stored with the order, since the gift is read from it again at payment.
   */
  offer: PointsRechargeOffer
}

/**
 * An offer of 100 with a gift of 20 reads 充100送20.
 */
export const offerName = (offer: PointsRechargeOffer) => `充${offer.iRechargeAmount}送${offer.dUserRatio}`

export const rechargeOrder: OrderKind<RechargeDetails> = {
  name: '积分充值',
  OrderType: 9,
  title: ({ details }) => `${details.hotel.name} ${offerName(details.offer)}`,
  // Has no status of its own: being paid is the whole state, so a second payment is ruled out by
  // `paid` being set. On payment, 100 with a gift of 20 credits 120 points.
  payable: order => !order.paid,
  onPaid: ({ owner, amount, details }, world) =>
    addPoints(world, owner, details.hotel, amount + details.offer.dUserRatio),
  income: () => 'settled',
}

seed(world => {
  const hotel = hotelById(1)
  const offer = offersOf(hotel)[0]!
  const created = addDays(world.now(), -30)
  const recharge = { owner: travellers.regular.id, amount: offer.iRechargeAmount, created, details: { hotel, offer } }
  const order = addOrder(world, rechargeOrder, recharge)
  // Goes through `markPaid` instead of setting `paid` by hand, so that `onPaid` credits the points
  // as well.
  markPaid(world, order, '微信支付')
  // Puts the payment 30 days back, level with the order's creation.
  order.paid!.at = created
})

const rechargeRecord = ({
  id,
  number,
  amount,
  created,
  paid,
  details,
}: Order<RechargeDetails>): PointsRechargeOrder => ({
  Id: id,
  vOrderNo: number,
  vHotelName: details.hotel.name,
  vAactivityName: offerName(details.offer),
  iAmount: amount,
  iGiftAmount: details.offer.dUserRatio,
  dRedPacketAmount: 0,
  dCreateTime: timeText(created),
  iState: paid ? 1 : 0,
})

export const points: Handlers = {
  'Integral/GetUserRechargeSettings': ({ PageNumber, PageSize, iHotelId }, { world }) => {
    const offers = offersOf(hotelById(iHotelId, world))
    // The page count is taken from all offers, not from the page being sent.
    return { Data: pageOf(offers, PageNumber, PageSize), totalPages: pageCount(offers, PageSize) }
  },

  'Integral/AddUserRecharge': ({ iHotelId, iRechargeSettingId, iAmount }, call) => {
    const owner = traveller(call).id
    const hotel = hotelById(iHotelId, call.world)
    const offer = offersOf(hotel).find(one => one.Id === +iRechargeSettingId) ?? refuse('充值活动不存在或已结束')
    // The amount sent must equal the offer's, because `onPaid` credits the order's amount as
    // points.
    if (+iAmount !== offer.iRechargeAmount) refuse('充值金额与活动不符')
    return { Id: addOrder(call.world, rechargeOrder, { owner, amount: +iAmount, details: { hotel, offer } }).id }
  },

  'Integral/PromotionPoster': ({ HotelId }, call) => {
    const { id, name } = hotelById(HotelId, call.world)
    const link = pageLink(call, 'pages/main/hotel-integral/charge', { id })
    return { PromotionPosterImgUrl: posterPicture(name, '充值送积分，多充多送', link) }
  },

  'Integral/GetUserRecharge': ({ Id }, call) => rechargeRecord(myOrder(call, rechargeOrder, { id: Id })),

  'Integral/GetUserRecharges': ({ PageNumber, PageSize }, call) => {
    const recharges = ordersOf(call.world, rechargeOrder, traveller(call).id)
    return { Data: pageOf(recharges, PageNumber, PageSize).map(rechargeRecord) }
  },

  'Integral/GetIntegralBalances': (_, call) =>
    balancesOf(call.world, traveller(call).id).map(balance => ({
      iHotelId: balance.hotel.id,
      vHotelName: balance.hotel.name,
      iTotalAmount: balance.points,
    })),
}
