/*
 * Checks that the hotel's office and the travellers' pages agree on the same data. Each test takes
 * a fresh world, acts through the office or as a guest, and then reads the result through the
 * handlers of the other side or of both. The first covers a round trip of rooms and profile, the
 * second the introduction's text and picture, the third a booked meeting.
 */
import { expect, test } from 'vitest'
import type { HotelOrderRow } from '../../../src/services/hotel/orders'
import type { HotelRoomRecord, HotelRoomRow } from '../../../src/services/hotelOffice/inventory'
import { screenConditions } from '../../data/hotels'
import { testWorld } from '../../testing'
import { travellers } from '../../users'

/**
 * Signs in to the office of the hotel that guests see as HotelId 1.
 */
const HOTEL = '13700000000'

test('a hotel’s rooms and profile look the same to travellers after they were saved untouched', () => {
  const { as } = testWorld()
  const [office, guest] = [as(HOTEL), as()]
  // Beyond the days that the form of an endless sale shows.
  const stay = { HotelId: 1, StartDate: '2027-08-11', EndDate: '2027-08-12' }
  // Called before and after the saving, so that a field lost on the way shows up as a difference.
  const seen = () => [
    guest('Hotel/Info', stay),
    guest('Hotel/RoomList', stay),
    guest('Team/SpecialDetail', stay),
    guest('Team/LastDetail', stay),
    guest('Team/TeamDetail', stay),
    guest('Team/MeetingDetail', stay),
  ]
  const before = seen()

  const MEETINGS = 6
  // Actions 4 to 6 list the three tabs, standard, team and meeting, so rooms of each kind make the
  // round trip.
  for (const Action of [4, 5, MEETINGS])
    for (const { pk_id: RoomId } of office('HotelAdmin/HotelRoom', { Action }) as HotelRoomRow[]) {
      // Action 3 reads the record that Action 2 then sends back. Of DatePrice only the two ends go
      // back, as saveRoom reads no more.
      const room = office('HotelAdmin/HotelRoom', { Action: 3, RoomId }) as HotelRoomRecord
      const { RoomType, RoomName, RoomTotal, Price, Acreage, Status, Banner } = room
      office('HotelAdmin/HotelRoom', {
        ...(Action === MEETINGS ? { RoomType, RoomName, RoomTotal, Price, Acreage, Status, Banner } : room),
        Action: 2,
        RoomId,
        DatePrice: JSON.stringify([room.DatePrice[0], room.DatePrice.at(-1)]),
        Facilities: [],
      })
    }
  // The profile is read as Description but saved as Remark, and its facilities are read as names
  // but saved as ids.
  const { Description: Remark, Images = [], ...profile } = office('HotelAdmin/Info')
  const Facilities = screenConditions.Facilities.filter(one => profile.Facilities.includes(one.name))
  office('HotelAdmin/SaveChange', { ...profile, Remark, Images, Facilities: Facilities.map(one => one.pk_id) })
  expect(seen()).toEqual(before)
})

test('an introduction that is written anew keeps its picture', () => {
  const { as } = testWorld()
  const { Images = [], ...profile } = as(HOTEL)('HotelAdmin/Info')
  as(HOTEL)('HotelAdmin/SaveChange', { ...profile, Images, Remark: '江边\n<b>安静</b>', Facilities: [] })
  // Two lines become two paragraphs, the typed tag arrives escaped, and the former picture follows
  // them.
  expect(as()('Hotel/Info', { HotelId: 1 }).Remark).toMatch(/^<p>江边<\/p><p>&#60;b&#62;.*<\/p><p><img [^>]+><\/p>$/)
})

test('a meeting stands in the hotel’s list with its hours, and takes no night', () => {
  const { as } = testWorld()
  const guest = as(travellers.vip.id)
  guest('Order/MettingOrder', {
    HotelId: 1,
    RoomId: 1140,
    StartDate: '2027-03-15',
    EndDate: '2027-03-16',
    Time: '8:00-12:00',
    BookNumber: 1,
    OrderPrice: 599.9,
    GuestName: '陈一帆',
    GuestMobile: travellers.vip.mobile,
  })
  // The booking ends on the 16th, yet a meeting leaves on its start day with 0 nights.
  expect(as(HOTEL)('HotelAdmin/Order', { Status: 0, KeyWord: '', Page: 0 })[0]).toMatchObject({
    name: '董事会议室 8:00-12:00',
    leave_date: '2027-03-15',
    pro_number: 1,
    EnterDay: 0,
  })
  const [{ pk_id, Orderdetailes }] = guest('ManageUser/ManageUserList', { type: '1' }) as [HotelOrderRow]
  expect(Orderdetailes).toMatchObject({ leave_date: '2027-03-15' })
  expect(guest('ManageUser/RoomOrderDetail', { OrderNo: pk_id })).toMatchObject({ leave_date: '2027-03-15', day: 0 })
})
