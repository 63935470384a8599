/*
 * Offers presales and their coupons, takes orders for them and books days against the vouchers
 * bought. An order passes its checks on sale period and stock first, then spends coupons, takes
 * stock and is placed with a release function that can undo both. A paid voucher can later be
 * turned into reservations, which are orders of their own and are limited by the voucher's
 * remaining units and by the places left on the day. Presales, offers and coupons are shared world
 * records that are changed in place, so a refusal must come before the first change.
 */
import type { Id } from '../../../src/services/envelope'
import type { OfferedCoupon } from '../../../src/services/recreation/presell'
import {
  activities,
  presaleById,
  presaleReward,
  presales,
  reservationDays,
  venueById,
  type Activity,
  type Presale,
} from '../../data/venues'
import { done, pageOf, refuse, total, type Call, type Handlers } from '../../endpoint'
import { addOrder, myOrder } from '../../orders'
import { countWithin, placeOrder } from '../../purchase'
import { qrPicture } from '../../qr'
import { dayText, parseDay } from '../../time'
import { traveller, visitor } from '../../users'
import { World } from '../../world'
import { giftCoupons } from '../hotel/vip'
import {
  giveCoupons,
  mustBeValidOn,
  placesLeft,
  presellOrder,
  reservationOrder,
  unreserved,
  validityOf,
} from './presellOrders'
import { saleLink } from './venues'

/**
 * A room's id is its position plus one, and the reservation handler subtracts one again to find
 * the name.
 */
const ROOMS = ['江景大床房', '江景双床房']

/**
 * A visitor who is not signed in is looked up as 0 among the claimers.
 */
const unclaimedOffers = (call: Call, venueId: Id) =>
  activities(call.world).filter(one => one.venueId === +venueId && !one.claimedBy.includes(visitor(call)?.id ?? 0))

const offerRow = (world: World, { name, amount, count, productIds }: Activity): OfferedCoupon => ({
  vActivityName: name,
  iGiftAmount: amount,
  iGiftNum: count,
  ActivityUseProducts: presales(world)
    .filter(one => productIds.includes(one.pk_id))
    .map(({ Product }) => ({ Product })),
})

export function presaleRow(call: Call, presale: Presale) {
  const venue = venueById(call.world, presale.MID)
  return {
    ...presale,
    State: presale.Status,
    bMultiPrice: presale.Prices.length ? 1 : 0,
    PoiName: venue.name,
    Address: venue.address,
    Latitude: String(venue.lat),
    Longitude: String(venue.lng),
    Telephone: presale.Telephone ?? venue.phone,
    ActivityCoupons: unclaimedOffers(call, venue.id).map(one => offerRow(call.world, one)),
  }
}

/** Takes one coupon for each unit, as far as they go, and gives them. */
function spendCoupons(call: Call, vBuyOrderNo: string, presaleId: number, count: number, amount: number) {
  // This is the live list, from which the spent coupons are removed. A coupon must belong to the
  // caller, carry the given order number, cover this presale and have a minimum spend within the
  // total. With three such coupons and two units, two are spent.
  const all = giftCoupons(call.world)
  const spent = all
    .filter(one => one.owner === traveller(call).id && one.vBuyOrderNo === vBuyOrderNo && one.iUseAmount <= amount)
    .filter(one => one.activityCouponProducts.some(product => product.iProductId === presaleId))
    .slice(0, count)
  // Must come before the removal, so a refusal leaves the list alone.
  if (!spent.length) refuse('优惠券不可用')
  // The position is looked up anew each time, because every removal shifts the ones after it.
  for (const coupon of spent) all.splice(all.indexOf(coupon), 1)
  return spent
}

export const presaleCatalogue: Handlers = {
  'Presell/PListShow': ({ pk_id, Status, Page, EndPage }, call) =>
    pageOf(
      presales(call.world).filter(one => +one.MID === +pk_id && (Status === '' || one.Status === +Status)),
      Page,
      EndPage,
    ).map(one => presaleRow(call, one)),

  'Presell/PmInfo': ({ pk_id }, call) => [presaleRow(call, presaleById(call.world, pk_id))],

  'presell/GetPresellPrice': ({ iProductId }, { world }) => presaleById(world, iProductId).Prices,

  'presell/GetProductQRCode': ({ iProductId: id, iProductType, current, Id }, call) => {
    if (+iProductType) return { ProductQRCode: qrPicture(saleLink(call, 'details', { id, productId: Id })) }
    // By its id, since its place is another's once an option before it has gone off sale.
    const option = current && presaleById(call.world, id).Prices[+current]
    return {
      ProductQRCode: qrPicture(
        option
          ? saleLink(call, 'presell-generate', { id, iPriceId: option.Id })
          : saleLink(call, 'presell-details', { id }),
      ),
    }
  },

  'Presell/AddOrder': ({ Name, TelPhone, Number: sent, Remark, pid, iPriceId, vBuyOrderNo, iShareUserId }, call) => {
    traveller(call)
    const presale = presaleById(call.world, pid)
    if (presale.Status || call.world.now() > new Date(presale.SaleEndTime)) refuse('预售已结束')
    if (call.world.now() < new Date(presale.SaleTime)) refuse('预售尚未开始')
    const option = iPriceId
      ? (presale.Prices.find(one => +one.Id === +iPriceId) ?? refuse('所选产品不存在'))
      : undefined
    // A maximum of 0 means no limit of its own, and 99 applies.
    const count = countWithin(sent, +presale.MinBuy, +presale.MaxBuy || 99)
    // Both stocks must suffice: with 10 in the presale and 3 of the option, 4 is refused. Without
    // an option, count stands in and limits nothing.
    if (count > Math.min(presale.Inventory, option?.iInventory ?? count)) refuse('库存不足')
    const price = option?.iPrice ?? presale.Price
    // Runs after the other refusals, since it removes coupons. The minimum spend is held against
    // the full price: two units at 200 count as 400.
    const coupons = vBuyOrderNo ? spendCoupons(call, vBuyOrderNo, presale.pk_id, count, price * count) : []
    const discount = total(coupons, one => one.iGiftAmount)
    // Keeps the presale's stock and the option's in step. A negative number puts units back.
    const take = (units: number) => {
      presale.Inventory -= units
      if (option) option.iInventory -= units
    }
    // Stock is held from the moment of ordering, before payment.
    take(count)
    const details = {
      shop: venueById(call.world, presale.MID),
      presaleId: presale.pk_id,
      optionId: option?.Id,
      product: presale.Product,
      option: option?.vTitle ?? '',
      image: presale.HeadImg,
      price,
      count,
      contact: { name: Name, mobile: TelPhone },
      remark: Remark,
      redeemed: 0,
      online: !!presale.bReservation,
      validity: validityOf(presale),
    }
    // A discount above the price brings the amount to 0, not below. The sharer's reward is worked
    // out from the price before discount.
    const order = placeOrder(call, presellOrder, details, {
      amount: Math.max(0, price * count - discount),
      sharer: +iShareUserId,
      reward: presaleReward(presale, price) * count,
    })
    // Gives back exactly what this order took: its units, and the same coupon records that were
    // spent.
    order.release = () => {
      take(-count)
      giftCoupons(call.world).push(...coupons)
    }
    return { OrderNo: order.number }
  },

  'Activity/GetNotReceiveCouponAsync': ({ iShopId }, call) =>
    unclaimedOffers(call, iShopId).map(one => offerRow(call.world, one)),

  'Activity/ReceiveCouponAsync': ({ iShopId }, call) => {
    const owner = traveller(call).id
    // The list is fixed before the loop, so marking offers as claimed does not disturb it. All
    // open offers of the shop are taken at once.
    const offers = unclaimedOffers(call, iShopId)
    if (!offers.length) refuse('没有可领取的优惠券')
    for (const offer of offers) {
      // This mark is what stops a second claim, as unclaimedOffers leaves the offer out from now
      // on.
      offer.claimedBy.push(owner)
      giveCoupons(call.world, owner, offer, `G${call.world.nextId()}`)
    }
    return done('领取成功')
  },

  'ManageUser/GetRemainingReservationNum': ({ iPresellId }, { world }) =>
    reservationDays(world)
      .filter(one => one.presaleId === +iPresellId)
      .map(one => ({
        Id: one.id,
        iPresellId: one.presaleId,
        dReservationDate: `${one.day}T00:00:00`,
        iRemainingReservationNum: placesLeft(world, one),
        iMakePrice: one.supplement,
      })),

  'ManageUser/GetPreseRooms': ({ iPresellId }, { world }) => {
    const { Prices, Product } = presaleById(world, iPresellId)
    // A presale without options offers one entry with id 0, named after the product.
    return Prices.length
      ? ROOMS.map((vRoomName, index) => ({ Id: index + 1, iRoomId: index + 1, vRoomName }))
      : [{ Id: 0, iRoomId: 0, vRoomName: Product }]
  },

  'ManageUser/AddPreSaleReservationRecord': (
    { iPreOrderId, iReservationId, iReservationNum, iRoomId, dReservationTime },
    call,
  ) => {
    // The voucher must be the caller's own, paid, and still in status 0.
    const voucher = myOrder(call, presellOrder, { id: iPreOrderId })
    if (!voucher.paid || voucher.details.status) refuse('当前订单状态无法预约')
    const day = parseDay(dReservationTime)
    // Compares days, not moments, so a booking for today passes.
    if (dayText(day) < dayText(call.world.now())) refuse('预约日期已过，请重新选择')
    mustBeValidOn(call.world, voucher, day)
    // Id and day must both match, so the places and supplement of another day cannot be used.
    const quota =
      reservationDays(call.world).find(one => one.id === +iReservationId && one.day === dayText(day)) ??
      refuse('该日期不可预约')
    const count = +iReservationNum
    // Written as a negation so that a count which is not a number is refused too.
    if (!(count >= 1 && count <= unreserved(call.world, voucher))) refuse('可预约数量不足')
    if (count > placesLeft(call.world, quota)) refuse('当天剩余名额不足')
    // Room id 0 finds no name in ROOMS, so room stays undefined for presales without options.
    const details = { voucher, shop: voucher.details.shop, day, count, state: 0, room: ROOMS[+iRoomId - 1] }
    // The reservation is an order of its own that charges just the supplement: 50 for each of 2
    // units makes 100.
    return addOrder(call.world, reservationOrder, { owner: voucher.owner, amount: quota.supplement * count, details })
      .number
  },
}
