// A hotel's team rooms or meeting rooms, and the step from one of them to its form.
import { rowsOf, textsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { atLeastOne } from '@/common/hotel/roomBooking'
import { $_hasLoginUserToken } from '@/common/session/session'
import { useHotel, useStayRooms } from '@/components/hotel-page/hotel'
import { navigateTo, usePage } from '@/host'
import type { RoomPackage } from '@/services/hotel/catalogue'
import type { MeetingRoom, TeamRoom } from '@/services/hotel/team'
import type { TeamMeetingBookingQuery } from './groupBooking'

/**
 * The keys are also part of the form's route: `team` leads to `team-hotel-generate`. Renaming one
 * changes where `openForm` goes.
 */
const kinds = {
  team: { list: 'Team/TeamDetail', beforeDawn: 'yesterday', what: '团房' },
  meeting: { list: 'Team/MeetingDetail', beforeDawn: 'today', what: '会议室' },
} as const

/**
 * One type for both lists: what only a team room has is optional, so code for both must allow for
 * its absence.
 */
export type GroupRoom = MeetingRoom & Partial<TeamRoom>

/** The sheet shows a room's first package, and would call a room that comes without any full. */
function packagesOf(room: GroupRoom): RoomPackage[] {
  const given = rowsOf(room.SetMeal)
  if (given.length) return given
  const { RoomId, Price, RoomStock: Stock, ImageUrl, Acreage, BedType, HasWindow, Cancel } = room
  // Facts without a text get no row: a room that has only its area shows 面积 alone.
  const facts = { 面积: factsLine(Acreage), 床型: BedType, 窗户: HasWindow }
  const RoomOverviews = Object.entries(facts).flatMap(([Lable, Text]) => (Text ? { Lable, Text } : []))
  const SuccessOrCancal = [{ Lable: '订单说明', Text: Cancel || '不可取消' }]
  return [{ RoomId, RatePlanName: '', Price, Stock, ImageList: textsOf([ImageUrl]), RoomOverviews, SuccessOrCancal }]
}

/** "24m² | 双床 | 有窗", without what is not known. */
export const factsLine = (area: number | undefined, ...more: (string | undefined)[]) =>
  textsOf([area && `${area}m²`, ...more]).join(' | ')

export function useGroupHotel(kind: keyof typeof kinds) {
  const { list, beforeDawn, what } = kinds[kind]
  const page = usePage()
  const { id = '' } = page.query
  const rooms = useStayRooms(days => $post(list, { HotelId: id, ...days }), {
    beforeDawn,
    // The page's hotel id is written over any in the row, and `SetMeal` is filled here once, so
    // that what shows a room need not handle an empty one.
    read: (reply: GroupRoom[]) =>
      rowsOf(reply).map((room): GroupRoom => ({ ...room, HotelId: Number(id), SetMeal: packagesOf(room) })),
  })
  const hotel = useHotel(id)

  // `Time` is given for a meeting room's slot; without it the query carries `undefined`.
  async function openForm(room: GroupRoom, Time?: string) {
    // Copied before the wait below, so that dates and nights still belong together if the days
    // change meanwhile.
    const stay = { ...rooms.days, count: rooms.nights }
    // The form has the hotel's name and numbers from here alone.
    if (!hotel.profile.data) await hotel.profile.reload().finally(page.showIndicator('加载中'))
    // Where the hotel's record lacks an id or name, the page's id and an empty name stand in. A
    // `MaxRoomCount` of 0 or none gives way to the stock: with `RoomStock` 4, the form may book up
    // to 4.
    const query: TeamMeetingBookingQuery = {
      HotelId: hotel.info.HotelId ?? id,
      HotelName: hotel.info.HotelName ?? '',
      RatePlanId: room.RatePlanId,
      Name: room.Name,
      MinRoomCount: atLeastOne(room.MinRoomCount),
      MaxRoomCount: Number(room.MaxRoomCount) || room.RoomStock,
      ...stay,
      ...hotel.phones,
      Cancel: room.Cancel,
      Price: room.Price,
      RoomId: room.RoomId,
      Time,
    }
    // The user may have left during the wait; a form must not open over another page then. The
    // navigation is passed as a callback, so the login check decides when it runs.
    if (page.isOnTop()) $_hasLoginUserToken(() => navigateTo(`/pages/main/team-meeting/${kind}-hotel-generate`, query))
  }

  return { hotel, rooms, what, openForm }
}

export type GroupHotel = ReturnType<typeof useGroupHotel>
