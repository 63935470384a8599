/*
 * Lets a provider list its hotels, decide on those awaiting its audit and take over those without
 * a provider. Each handler first narrows the world's hotel table to what the caller may see, then
 * looks for the requested hotel in that narrowed list, so a hotel outside it is refused. Decisions
 * change state and provider on the shared records directly, and these two fields decide which list
 * a hotel appears in next.
 */
import { done, pageOf, refuse, slice, type Call, type Handlers } from '../../endpoint'
import { timeText } from '../../time'
import { World } from '../../world'
import {
  callingProvider,
  governedBy,
  providerById,
  providerHotels,
  recruitsOf,
  servedBy,
  type ProviderHotel,
} from './providers'

/**
 * Turnover is estimated from the order count: 10 orders show as 3860.
 */
const AVERAGE_ORDER = 386

/**
 * Newest first. toSorted works on a copy, which matters because the list may be the world's own
 * table. A hotel without orders gets no order_amount, since 0 falls through to undefined.
 */
const rows = (world: World, list: ProviderHotel[], page: string) =>
  slice(
    list.toSorted((a, b) => +b.joined - +a.joined),
    page,
  ).map(hotel => ({
    pk_id: hotel.id,
    headimgurl: hotel.picture,
    name: hotel.name,
    order_count: hotel.orders,
    order_amount: hotel.orders * AVERAGE_ORDER || undefined,
    proposer: hotel.contact,
    mobile: hotel.mobile,
    area: hotel.area,
    date_creation: timeText(hotel.joined),
    servicer_name: providerById(world, hotel.provider)?.name ?? '',
  }))

/** The caller's hotels in a state; a waiting hotel is open to every provider. */
function inState(call: Call, wanted: ProviderHotel['state']) {
  const { id } = callingProvider(call)
  // The default makes a hotel without a provider compare as the caller's own, which is how waiting
  // hotels reach everybody.
  return providerHotels(call.world).filter(({ state, provider = id }) => state === wanted && provider === id)
}

export const providerHotelHandlers: Handlers = {
  'Servicer/AuditHotel': ({ Active, Page, HotelId, status, Remakes }, call) => {
    const open = inState(call, 'toAudit')
    // Without Active '1' the request just reads the list; with it, one hotel is decided.
    if (Active !== '1') return rows(call.world, open, Page)
    const hotel = open.find(({ id }) => id === +HotelId) ?? refuse('该酒店已审核')
    if (status === '1') {
      hotel.state = 'passed'
      return done('审核通过')
    }
    if (!Remakes) refuse('请填写拒绝理由')
    // Both fields must change together. If provider stayed set, the waiting hotel would show up
    // for that provider alone.
    Object.assign(hotel, { state: 'waiting', provider: undefined })
    return done('已拒绝该酒店')
  },

  'Servicer/NormalHotel': ({ Page }, call) => rows(call.world, servedBy(call.world, callingProvider(call).id), Page),
  'Servicer/WaitCooperate': ({ page }, call) => rows(call.world, inState(call, 'waiting'), page),
  'Servicer/ContactCooperate': ({ page }, call) => rows(call.world, inState(call, 'takenOver'), page),
  'Servicer/AdministerHotel': ({ Page }, call) => rows(call.world, governedBy(call.world, callingProvider(call)), Page),

  'Servicer/HotelInfo': ({ HotelId, Active }, call) => {
    // Taking over is limited to waiting hotels. Viewing also covers those the caller has already
    // taken over.
    const open = [...inState(call, 'waiting'), ...(Active === '1' ? [] : inState(call, 'takenOver'))]
    const hotel = open.find(({ id }) => id === +HotelId) ?? refuse('该酒店已有服务商')
    if (Active === '1') {
      // Once the state is no longer waiting, the hotel disappears from the other providers' lists,
      // and a second attempt to take it is refused.
      Object.assign(hotel, { state: 'takenOver', provider: callingProvider(call).id })
      return done('操作成功，请尽快联系酒店')
    }
    return {
      HotelLogoUrl: hotel.picture,
      HotelName: hotel.name,
      HotelLevel: hotel.stars > 2 ? `${hotel.stars}星级` : '经济型',
      Cashback: 10,
      Mobile: hotel.mobile,
      HotelTel: hotel.telephone,
      HotelArea: hotel.area,
      Address: hotel.address,
    }
  },

  'Servicer/ServicerHotelList': ({ HotelId, Page }, call) => {
    const { id } = callingProvider(call)
    // HotelId carries a provider's id here. It may be the caller's own or that of a recruit within
    // three steps.
    if (+HotelId !== id && !recruitsOf(call.world, id).some(({ recruit }) => recruit.id === +HotelId))
      refuse('无权查看该服务商')
    return pageOf(servedBy(call.world, +HotelId), Page).map(hotel => ({
      pk_id: hotel.id,
      headimgurl: hotel.picture,
      name: hotel.name,
      ordercount: hotel.orders,
    }))
  },
}
