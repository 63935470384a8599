/*
 * Fixes, in plain numbers, what the team and meeting forms charge and the room bounds they offer.
 */
import { expect, test } from 'vitest'
import { addedBounds, meetingAmounts, teamAmount } from './groupBooking'

test.each([
  [199.5, 3, 2, 1197],
  [19.9, 3, 3, 179.1],
  [100, 1, 1, 100],
])('team rooms at %d: %d rooms for %d nights cost %d', (price, rooms, nights, amount) => {
  expect(teamAmount({ price, nights }, rooms)).toBe(amount)
})

test.each([
  ['296', '00:00-24:00', undefined, { meeting: '888.00', total: '888.00' }],
  ['296', '8:00-12:00', undefined, { meeting: '296', total: '296' }],
  ['296', '8:00-12:00', { Price: 88, count: 2 }, { meeting: '296', rooms: '176.00', total: '472' }],
  ['19.9', '00:00-24:00', { Price: 0.1, count: 3 }, { meeting: '59.70', rooms: '0.30', total: '60' }],
])('a meeting room at %s for %s with %o', (price, slot, added, amounts) => {
  expect(meetingAmounts(price, slot, added)).toEqual(amounts)
})

test('guest rooms without bounds of their own go from one to the stock', () => {
  expect(addedBounds({ RoomStock: 4 })).toEqual({ minRooms: 1, maxRooms: 4 })
  expect(addedBounds({ RoomStock: 9, MinRoomCount: 2, MaxRoomCount: 3 })).toEqual({ minRooms: 2, maxRooms: 3 })
})
