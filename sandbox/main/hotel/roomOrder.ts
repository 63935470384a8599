import type { MeetingSlot } from '../../../src/services/hotel/booking'
import { Sale, type Product, type Room, type Variant } from '../../data/hotels'
import { total } from '../../endpoint'
import { ordersOf, type OrderKind } from '../../orders'
import type { World } from '../../world'
import { roomId, stockOn, tonight, type Stay } from './stay'

/** The codes of `OrderStatus`. The app has no text for `closed`, an order that was cancelled before it was paid. */
export const HotelStatus = {
  unpaid: 0,
  paid: 1,
  confirmed: 2,
  stayed: 3,
  rejected: 4,
  refunding: 5,
  refunded: 6,
  finished: 7,
  refundRefused: 8,
  closed: 9,
  reviewed: 11,
} as const
export type HotelStatus = (typeof HotelStatus)[keyof typeof HotelStatus]

export interface HotelOrderDetails {
  status: HotelStatus
  /** Leads to the room and the hotel; `room.sale` is the order's `Hoteltype`. */
  product: Product
  variant: Variant
  stay: Stay
  rooms: number
  /** Only of a meeting room, which is taken on the first day of the stay, and left on it. */
  slot?: MeetingSlot
  guest: { name: string; mobile: string }
  remark: string
  couponIds: number[]
  /** 2 once an invoice is asked for, 1 once it is issued. */
  invoiced?: number
  /** Given at check-in. */
  roomNumber?: string
}

const merchantMoves: Partial<Record<HotelStatus, Record<string, HotelStatus>>> = {
  [HotelStatus.paid]: { 确认订单: HotelStatus.confirmed, 拒单: HotelStatus.rejected },
  [HotelStatus.confirmed]: { 办理入住: HotelStatus.stayed },
  [HotelStatus.refunding]: { 同意退款: HotelStatus.refunded, 拒绝退款: HotelStatus.refundRefused },
  [HotelStatus.refundRefused]: { 办理入住: HotelStatus.stayed },
}

export const staysMade: HotelStatus[] = [HotelStatus.stayed, HotelStatus.finished, HotelStatus.reviewed]
const undone: HotelStatus[] = [HotelStatus.closed, HotelStatus.rejected, HotelStatus.refunded]

export const hotelOrder: OrderKind<HotelOrderDetails> = {
  name: '酒店订单',
  OrderType: 0,
  title: ({ details: { product, rooms } }) => `${product.hotel.name} ${product.room.name} ${rooms}间`,
  payable: ({ details }) => details.status === HotelStatus.unpaid,
  expire({ details }, world) {
    if (details.status === HotelStatus.unpaid && details.stay.start < tonight(world))
      details.status = HotelStatus.closed
  },
  onPaid: ({ details }) => void (details.status = HotelStatus.paid),
  income({ details: { status } }) {
    if (undone.includes(status)) return undefined
    return staysMade.includes(status) ? 'settled' : 'waiting'
  },
  merchantSteps: ({ details }) =>
    Object.fromEntries(
      Object.entries(merchantMoves[details.status] ?? {}).map(([label, next]) => [
        label,
        () => void (details.status = next),
      ]),
    ),
}

/** The bookings that hold their rooms and coupons: setting an order's status is all it takes to free both. */
export const standingBookings = (world: World) =>
  ordersOf(world, hotelOrder)
    .map(order => order.details)
    .filter(({ status }) => !undone.includes(status))

export const WHOLE_DAY = '00:00-24:00'
export const partsOfDay: MeetingSlot[] = ['8:00-12:00', '14:00-18:00', '20:00-24:00']

/** How many are free for the whole stay; of a meeting room on its first day, in `slot` or else in the freest. */
export function roomsLeft(world: World, room: Room, stay: Stay, slot?: MeetingSlot): number {
  if (slot === WHOLE_DAY) return Math.min(...partsOfDay.map(part => roomsLeft(world, room, stay, part)))
  const days = room.sale === Sale.meeting ? [stay.start] : stay.nights
  return Math.max(0, Math.min(...days.map(day => stockOn(room, day) - roomsBooked(world, room, day, slot))))
}

export function roomsBooked(world: World, room: Room, day: string, slot?: MeetingSlot): number {
  if (room.sale === Sale.meeting && !slot)
    return Math.min(...partsOfDay.map(part => roomsBooked(world, room, day, part)))
  const holds = (booking: HotelOrderDetails) =>
    slot ? booking.stay.start === day && [slot, WHOLE_DAY].includes(booking.slot!) : booking.stay.nights.includes(day)
  return total(
    standingBookings(world).filter(booking => roomId(booking.product.room) === roomId(room) && holds(booking)),
    booking => booking.rooms,
  )
}
