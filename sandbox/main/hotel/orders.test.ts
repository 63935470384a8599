/*
 * Tests meeting orders through the same calls the app makes: how they are listed, how they hold a
 * slot, and what a paid order refuses. Each test starts from a new `testWorld` with one meeting
 * already booked by `withMeeting`.
 */
import { expect, it } from 'vitest'
import { markPaid, ordersOf } from '../../orders'
import { testWorld } from '../../testing'
import { travellers } from '../../users'
import { hotelOrder } from './roomOrder'
import { productById } from './stay'

const hall = productById(1140)
const meeting = {
  HotelId: 1,
  RoomId: hall.id,
  StartDate: '2027-03-15',
  EndDate: '2027-03-16',
  Time: '8:00-12:00',
  BookNumber: 1,
  OrderPrice: hall.price,
  GuestName: '陈一帆',
  GuestMobile: travellers.vip.mobile,
}

function withMeeting() {
  const { world, as } = testWorld()
  const ask = as(travellers.vip.id)
  ask('Order/MettingOrder', meeting)
  return { world, as, ask, order: ordersOf(world, hotelOrder, travellers.vip.id)[0]! }
}

it('lists a meeting with its slot, and frees the slot when it is cancelled', () => {
  const { ask, order } = withMeeting()
  expect(ask('ManageUser/ManageUserList', { type: '1' })).toMatchObject([
    { order_no: order.number, Hoteltype: 6, RoomType: expect.stringContaining(meeting.Time) },
  ])
  // Starts at 1 because `withMeeting` already took one: a stock of 3 needs two more orders to fill
  // the slot.
  for (let taken = 1; taken < hall.room.stock; taken++) ask('Order/MettingOrder', meeting)
  expect(() => ask('Order/MettingOrder', meeting)).toThrow('该时段已被预订')
  ask('ManageUser/CancelOrder', { orderno: order.number, status: 0 })
  expect(ask('ManageUser/ManageUserList', { type: '5' })).toMatchObject([{ order_no: order.number }])
  expect(() => ask('Order/MettingOrder', meeting)).not.toThrow()
})

it('keeps a paid order from a stale cancel, from deletion and from strangers', () => {
  const { world, as, ask, order } = withMeeting()
  markPaid(world, order, '微信支付')
  // Status 0 is what the app sends when it still shows the order as unpaid.
  expect(() => ask('ManageUser/CancelOrder', { orderno: order.number, status: 0 })).toThrow('订单已支付')
  expect(() => ask('ManageUser/DeleteOrder', { Orderno: order.number })).toThrow('无法删除')
  const stranger = as(travellers.regular.id)
  // Sends the current status, so the refusal comes from the ownership check and not from the stale
  // one.
  expect(() => stranger('ManageUser/CancelOrder', { orderno: order.number, status: 1 })).toThrow('订单不存在')
})
