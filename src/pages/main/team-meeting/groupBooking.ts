// What the team and meeting forms are handed, and what they charge for it.
import type { Stay } from '@/common/hotel/stay'
import type { Check } from '@/common/page/forms'
import { $_getManDay, toDate } from '@/common/values/dates'
import { accAdd, accMul, formatMoney } from '@/common/values/money'
import { bounds, handedRoom, type BookedRoom } from '@/components/booking/room'
import { stayCheck } from '@/components/booking/roomOrder'
import type { Query } from '@/host'
import type { Id } from '@/services/envelope'
import type { MeetingSlot } from '@/services/hotel/booking'
import type { RoomRatePlan } from '@/services/hotel/catalogue'

export type TeamMeetingBookingQuery = {
  HotelId: Id
  HotelName: string
  RatePlanId: Id
  Name: string
  MinRoomCount: number
  MaxRoomCount: number
  StartDate: string
  EndDate: string
  Telephone: string
  ServiceUserName: string
  ServiceTelephone: string
  Cancel?: string
  /** One team room for one night, or the meeting room for one slot. */
  Price: number
  /** Nights. */
  count: number
  RoomId: Id
  /** Only of a meeting room: a `MeetingSlot`. */
  Time?: string
}

const WHOLE_DAY: MeetingSlot = '00:00-24:00'

export const meetingSlots: Record<MeetingSlot, string> = {
  '00:00-24:00': '全天：00:00-24:00',
  '8:00-12:00': '上午：8:00-12:00',
  '14:00-18:00': '下午：14:00-18:00',
  '20:00-24:00': '晚上：20:00-24:00',
}

/** A slot ends on the day of the meeting: "8:00-12:00" at noon. */
export const isOver = (day: string, slot: string) => +toDate(`${day} ${slot.split('-')[1]}`) <= Date.now()

/** A slot that is over is as good as a day that has passed. */
export function slotCheck(day: string, slot: string, toDates: () => unknown): Check {
  const [holds, ...rest] = stayCheck(day, toDates)
  return [holds && !isOver(day, slot), ...rest]
}

/** Nothing when the query names no room, stay or price. Here `price` is the query's: one night's, or one slot's. */
export function groupRoom(query: Query): BookedRoom | undefined {
  const room = handedRoom({ ...query, RoomName: query.Name })
  return room && { ...room, nights: room.nights || $_getManDay(room.order.StartDate, room.order.EndDate) }
}

const times = (amount: number, factor: number) => Number(formatMoney(accMul(amount, factor)))

export const teamAmount = ({ price, nights }: Pick<BookedRoom, 'price' | 'nights'>, rooms: number) =>
  times(times(price, rooms), nights)

/** Guest rooms that are booked along with a meeting room. `Price` is one room's for their whole stay. */
export type AddedRoom = RoomRatePlan & Stay & { countLate: number }

export const addedBounds = (room: Partial<AddedRoom>) => bounds(room.MinRoomCount, room.MaxRoomCount || room.RoomStock)

/** The amounts of the meeting form as it shows them. */
export function meetingAmounts(slotPrice: string, slot: string, added?: { Price: number; count: number }) {
  const meeting = slot === WHOLE_DAY ? formatMoney(accMul(slotPrice, 3)) : slotPrice
  if (!added) return { meeting, total: meeting }
  const rooms = formatMoney(accMul(added.Price, added.count))
  return { meeting, rooms, total: String(accAdd(meeting, rooms)) }
}
