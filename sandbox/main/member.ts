/*
 * Builds the traveller's own page from cards, orders, pushes, referrals and the wallet. It stores
 * nothing: the counts are taken anew from the orders and other records at each call.
 */
import type { Handlers } from '../endpoint'
import { ordersOf } from '../orders'
import { traveller } from '../users'
import { flightOrder } from './flight/orders'
import { boughtVipPack, goodsOrder } from './goods/orders'
import { hotelOrder, HotelStatus } from './hotel/roomOrder'
import { cardsOf } from './hotel/vip'
import { everyPush } from './promotion/pushes'
import { venueOrder } from './recreation/venueOrders'
import { travelOrder } from './travel/orders'
import { moneyOf, referredBy } from './wallet'

export const member: Handlers = {
  'ManageUser/GetMember': (_, call) => {
    const { world } = call
    const { id, nickname, avatar, mobile } = traveller(call)
    // The member level is that of the best hotel card held; prices depend only on the card of the hotel at hand.
    const [best] = cardsOf(world, id)
      .map(card => card.record)
      .sort((a, b) => b.iSystemVIPCardId - a.iSystemVIPCardId)
    // Matters only without a hotel card: the pack then gives level 1 and the name VIP, and having
    // neither gives level 0.
    const hasPack = boughtVipPack(world, id)
    const direct = referredBy(world, id)
    // The second level: those referred by the people whom this traveller referred. With 2 direct
    // referrals who brought 3 and 1 others, the count is 4.
    const indirect = direct.flatMap(user => referredBy(world, user.id))
    // Counts the traveller's hotel orders in one state; unpaid and paid ones are shown apart.
    const bookings = (status: HotelStatus) =>
      ordersOf(world, hotelOrder, id).filter(order => order.details.status === status).length
    // The fields of moneyOf are spread in the middle, so they would replace a field of the same
    // name above them but not one below.
    return {
      UserId: id,
      NickName: nickname,
      Avatar: avatar,
      BackgroundImage: traveller(call).background,
      mobile,
      VIPName: `${best?.vCardName ?? (hasPack ? 'VIP' : '普通')}会员`,
      VIPLevel: best?.iSystemVIPCardId ?? Number(hasPack),
      VipStatus: best || hasPack ? '2' : '1',
      LowerMemberCount: direct.length,
      PromotionMemberCount: indirect.length,
      TotalCount: everyPush(call).length,
      ...moneyOf(world, id),
      ServerTelephone: '020-81230000',
      WaitingPayCount: bookings(HotelStatus.unpaid),
      WaitConfirmCount: bookings(HotelStatus.paid),
      Mallcount: ordersOf(world, goodsOrder, id).length,
      Travelcount: ordersOf(world, travelOrder, id).length,
      Planecount: ordersOf(world, flightOrder, id).length,
      entertainmentcount: ordersOf(world, venueOrder, id).length,
    }
  },
}
