/*
 * Tests hotel booking through the same requests that a client sends, from the price shown to the
 * order, its coupons and its payment. `signedIn` builds a world and returns helpers bound to one
 * user, so a test starts with fresh stock, coupons and orders. Where no request fits, a test
 * reaches into the world: it sets an order's status, marks it paid or advances the clock.
 */
import { describe, expect, test } from 'vitest'
import type { HotelOrderForm } from '../../../src/services/hotel/booking'
import type { RatePlanPrice } from '../../../src/services/hotel/catalogue'
import { hotels } from '../../data/hotels'
import { markPaid, ordersOf } from '../../orders'
import { testWorld } from '../../testing'
import { travellers } from '../../users'
import { rechargeOrder } from './points'
import { hotelOrder, HotelStatus } from './roomOrder'

/**
 * Signs in the hotel's side, for requests to `HotelAdmin`.
 */
const HOTEL = '13700000000'
const guest = { GuestName: '林晓雨', GuestMobile: '13800138000' }
/** Thursday and Friday night; the world's clock stands on Wednesday, 14:00. */
const stay = { HotelId: 1, StartDate: '2027-03-11', EndDate: '2027-03-13' }
/**
 * One night, beginning on the day at which the clock stands.
 */
const tonight = { StartDate: '2027-03-10', EndDate: '2027-03-11' }
/**
 * The default rate plan follows from the room: 1010 has 501010. Cases that need another plan
 * override it.
 */
const room = (RoomId: number, OrderPrice: number) => ({ RoomId, RatePlanId: 500_000 + RoomId, OrderPrice })

/**
 * Each call makes a new world, so two calls in one test share no orders. `start` moves the clock
 * for rules that depend on the day or hour.
 */
function signedIn(who: keyof typeof travellers, start?: string) {
  const { world, as } = testWorld(start)
  const ask = as(travellers[who].id)
  // Creates the order and reads it back, so the tests see the amount that the detail request
  // reports. `form` comes last in the spread and overrides the defaults.
  const book = (form: Partial<HotelOrderForm> = {}) =>
    ask(
      'Order/Detail',
      ask('Order/HotelCreate', { ...stay, ...guest, ...room(1010, 639.8), BookNumber: 1, SpecsId: 0, ...form }),
    )
  // Asks again at each call, so it shows the coupons as they are after a booking or a hand-over.
  const coupons = (amount: number) =>
    ask('VIPCard/GetUserVipCashCouponsAsync').filter(coupon => coupon.iCashCouponAmount === amount)
  // Each id is followed by a comma, the last one included. If there are fewer coupons than
  // `count`, it gives those there are.
  const ids = (amount: number, count = 1) =>
    coupons(amount)
      .slice(0, count)
      .map(coupon => `${coupon.Id},`)
      .join('')
  // Takes the first order in the list at the time of the call, so call it after the booking it is
  // meant for.
  return { world, as, ask, book, coupons, ids, newest: () => ordersOf(world, hotelOrder)[0]! }
}

describe('the amount to pay', () => {
  test('a room promises the same reward in the search, on its hotel’s page and to those who promote it', () => {
    const { ask } = signedIn('regular', '2027-03-12T14:00:00+08:00')
    // The search counts pages from 0, the promotion list from 1.
    const [inSearch] = ask('Hotel/select', { city: '广州', page: 0 })
    const [onPage] = ask('Hotel/RoomList', { HotelId: 1 })
    const [toPromote] = ask('HotelCommunityTheme/GetHotelRoomsAsync', { HotelId: 1, PageNumber: 1, PageSize: 8 })
    expect(onPage).toMatchObject({ Price: 339.9, callamount: 10 })
    expect([inSearch!.callamount, toPromote!.UserReward]).toEqual([10, 10])
  })

  // The member pays 639.8 * 0.9 = 575.82, but the full 639.8 when no spec is given. Three rooms
  // cost 3 * 639.8 = 1919.4, whereas five with `RoomType` 4 still cost 2399. The last case has a
  // month without its leading zero.
  test.each([
    ['regular', {}, 639.8],
    ['regular', { BookNumber: 3, OrderPrice: 1919.4 }, 1919.4],
    ['vip', {}, 575.82],
    ['vip', { SpecsId: undefined }, 639.8],
    ['vip', { ...room(1080, 209.9), ...tonight }, 209.9],
    ['vip', { ...room(1101, 599.8), RatePlanId: 501_100 }, 599.8],
    ['vip', { ...room(1120, 2399), RoomType: 4, BookNumber: 5 }, 2399],
    ['regular', { ...room(1040, 939.8), EndDate: '2027-3-13' }, 939.8],
  ] as const)('%s, %o', (who, form, amount) => {
    expect(signedIn(who).book(form).OrderPrice).toBe(amount)
  })

  test("is for a member the spec's rounded average times the nights, which the form shows", () => {
    const { ask, book } = signedIn('vip')
    const threeNights = { ...stay, EndDate: '2027-03-14' }
    const row = ask('Hotel/RoomList', threeNights).find(one => one.RoomId === 1030)!
    // `Prices` is a JSON text with a row for each night and spec, so one spec must be picked
    // before adding up.
    const nights = (JSON.parse(row.Prices!) as RatePlanPrice[]).filter(night => night.SpecsId === 1)
    const sum = (key: 'price' | 'vipPrice') => nights.reduce((total, night) => total + night[key]!, 0)
    const order = book({ ...threeNights, ...room(1030, +sum('price').toFixed(2)), SpecsId: 1 })
    // Rounding the average first can shift the total: a sum of 1000 over three nights gives 333.33
    // * 3 = 999.99. The comparison is approximate because of floating point.
    expect(order.OrderPrice).toBeCloseTo(+(sum('vipPrice') / 3).toFixed(2) * 3, 5)
  })
})

// Each form changes the default booking just enough to break one rule. The message is a part of
// the expected text, as `toThrow` looks for a substring.
test.each([
  [{ OrderPrice: 599.8 }, '房价已变动'],
  [{ StartDate: '2027-03-09' }, '入住日期已过'],
  [{ EndDate: '2027-03-11' }, '离店日期'],
  [{ HotelId: 2 }, '房型不存在'],
  [room(1180, 839.8), '已下架'],
  [{ ...room(1040, 449.9), ...tonight }, '连住2晚'],
  [{ ...room(1030, 699.8), SpecsId: 1, StartDate: '2027-03-10', EndDate: '2027-03-12' }, '提前1天'],
  [{ ...room(1070, 679.8), SpecsId: 1 }, '最少2间'],
  [room(1060, 2599.8), '满房'],
  [room(1080, 419.8), '仅限今晚'],
  [{ ...room(1090, 239.9), ...tonight }, '可售时间'],
])('refuses %o', (form, message) => {
  expect(() => signedIn('regular').book(form)).toThrow(message)
})

// The clock starts at 05:30 on the 11th, and the stay began on the 10th.
test('before 06:00 the night that began yesterday is still sold, and can be paid', () => {
  const { world, ask, book } = signedIn('regular', '2027-03-11T05:30:00+08:00')
  const { OrderNumber } = book({ ...tonight, OrderPrice: 299.9 })
  const pay = () => ask('Pay/GoPay', { OrderNumber, OrderType: 0, PayChannel: '0' })
  expect(pay()).toMatchObject({ amount: 299.9 })
  // One hour in milliseconds, which takes the clock to 06:30, past the limit. The same order can
  // then no longer be paid.
  world.advance(3_600_000)
  expect(pay).toThrow('无法支付')
})

test('the last room is taken for its nights only, until its refund is approved', () => {
  const { world, ask, book, newest } = signedIn('regular')
  // Reads the stock of room 1050 for the default stay unless other dates are given.
  const left = (dates = {}) => ask('Hotel/RoomList', { ...stay, ...dates }).find(row => row.RoomId === 1050)!.RoomStock
  book(room(1050, 1359.8))
  // The stay covers the nights of the 11th and 12th, so those before and after it still have the
  // room.
  expect([left(), left(tonight), left({ StartDate: '2027-03-13', EndDate: '2027-03-14' })]).toEqual([0, 1, 1])
  expect(() => book(room(1050, 1359.8))).toThrow('满房')
  // Set directly, as only the effect of the status on the stock matters here. A requested refund
  // still holds the room.
  newest().details.status = HotelStatus.refunding
  expect(left()).toBe(0)
  hotelOrder.merchantSteps!(newest(), world)['同意退款']!()
  expect(left()).toBe(1)
})

test('a meeting room is taken by slot, and a refused guest room books nothing', () => {
  const { as, ask } = signedIn('regular')
  const meet = (Time: string, OrderPrice: number, more = {}) =>
    ask('Order/MettingOrder', { ...stay, ...guest, ...room(1160, OrderPrice), BookNumber: 1, Time, ...more })
  // A guest room booked along with the meeting room, for one night; two of them cost 715.8.
  const rooms = { MergeId: 1021, RatePlanId: 501_021, MergeStartDate: '2027-03-11', MergeEndDate: '2027-03-12' }
  // The wrong price is that of the guest rooms, but the whole booking must fail. The next line
  // proves it by taking the same slot.
  expect(() => meet('8:00-12:00', 3899.9, { ...rooms, MergeNumber: 2, MergePrice: 1 })).toThrow('房价已变动')
  meet('8:00-12:00', 3899.9, { ...rooms, MergeNumber: 2, MergePrice: 715.8 })
  // The whole day costs three slots, 3 * 3899.9 = 11699.7, and overlaps the morning already taken.
  expect(() => meet('00:00-24:00', 11699.7)).toThrow('已被预订')
  expect(() => meet('14:00-18:00', 3899.9)).not.toThrow()

  // What is left is told of the freest slot.
  as(HOTEL)('HotelAdmin/UpdateTodayRoom', { RoomId: 1160, Price: '3000', Number: '1', STime: '2027-3-11' })
  // With one room set for the day, the morning remains taken and the evening can still be booked
  // at the new price.
  expect(() => meet('8:00-12:00', 3000)).toThrow('已被预订')
  expect(() => meet('20:00-24:00', 3000)).not.toThrow()
})

test('a team room costs each night the same, also across a day with a price of its own', () => {
  const { as, book } = signedIn('regular')
  as(HOTEL)('HotelAdmin/UpdateTodayRoom', { RoomId: 1130, Price: '300.1', Number: '40', STime: '2027-3-12' })
  // Asked without signing in, while the booking below is made by the regular traveller.
  const { Price } = as()('Team/TeamDetail', stay).find(one => one.RoomId === 1130)!
  expect(Price).toBe(285)
  // 285 for each of two nights and three rooms makes 1710, although the 12th has a price of its
  // own.
  expect(book({ ...room(1130, Price * 2 * 3), BookNumber: 3 }).OrderPrice).toBe(1710)
})

describe('coupons', () => {
  test('come off the member price, serve once, and return when the order is closed', () => {
    const { book, coupons, ids, newest } = signedIn('vip')
    const iCashCoupons = ids(50, 2)
    // The member price less two coupons: 575.82 - 100 = 475.82.
    expect(book({ iCashCoupons }).OrderPrice).toBe(475.82)
    expect(coupons(50)).toHaveLength(1)
    expect(() => book({ iCashCoupons })).toThrow('已使用')
    // Closing the order is enough to free its coupons: one was left, and now all three are back.
    newest().details.status = HotelStatus.closed
    expect(coupons(50)).toHaveLength(3)
  })

  // Three exceed the two allowed at once, and the booking stays below the 800 that the coupon of
  // 100 requires. The other two fail for the hotel and the date.
  test.each([
    [50, 3, '单次可用2张'],
    [100, 1, '高于800'],
    [30, 1, '不适用于本酒店'],
    [10, 1, '已过期'],
  ])('of %i yuan, %i of them, are refused', (amount, count, message) => {
    const { book, ids } = signedIn('vip')
    expect(() => book({ iCashCoupons: ids(amount, count) })).toThrow(message)
  })

  test('are handed on once', () => {
    const { as, ask, coupons } = signedIn('vip')
    // Kept before the hand-over, because the coupon then leaves this user's list and its number
    // could not be read again.
    const { vOrderNo } = coupons(100)[0]!
    as(travellers.regular.id)('VIPCard/HandselVipCashCouponAsync', { vOrderNo })
    expect(coupons(100)).toEqual([])
    expect(() => ask('VIPCard/HandselVipCashCouponAsync', { vOrderNo })).toThrow('已被领取')
  })

  test('and the member price come with a free card at once, with another not before it is paid', () => {
    const { ask, book, ids } = signedIn('regular')
    ask('VIPCard/AddHotelVIPCardOrderAsync', { iVIPCardId: 12 })
    // Card 12 is ordered but not paid, so the price is still the full one.
    expect(book().OrderPrice).toBe(639.8)
    ask('VIPCard/AddHotelVIPCardOrderAsync', { iVIPCardId: 11 })
    ask('VIPCard/AddUserVipCashCouponAsync')
    expect(() => ask('VIPCard/AddUserVipCashCouponAsync')).toThrow('没有可领取')
    // Asks for up to nine coupons of 20, but one is there: 575.82 - 20 = 555.82. That the member
    // price applies shows that card 11 took effect without payment.
    expect(book({ iCashCoupons: ids(20, 9) }).OrderPrice).toBe(555.82)
  })
})

test('a paid recharge raises the points that the cashier shows, and is the hotel’s income', () => {
  const { world, as, ask, book } = signedIn('regular')
  // Read before the recharge, as the income is compared with its former value and not with a fixed
  // sum.
  const { RoomAmount } = as(HOTEL)('HotelAdmin/Index')
  ask('Integral/AddUserRecharge', { iHotelId: 1, iRechargeSettingId: 102, iAmount: 500 })
  // The recharge is ordered but unpaid, so the points are still the old ones.
  expect(book().iBalanceAmount).toBe(210)
  markPaid(world, ordersOf(world, rechargeOrder)[0]!, '支付宝')
  // 740 - 210 = 530, so the 500 paid brings 30 points on top. The hotel's income below grows by
  // the 500 alone.
  expect(book().iBalanceAmount).toBe(740)
  expect(as(HOTEL)('HotelAdmin/Index').RoomAmount).toBeCloseTo(RoomAmount + 500)
})

test('the lists page, filter and sort', () => {
  const ask = testWorld().as()
  // 24 rows in pages of ten; a page past the end is empty and not an error. The city is found with
  // 市 here and without it below.
  const pages = [0, 1, 2, 3].map(page => ask('Hotel/NearSale', { city: '广州市', page }))
  expect(pages.map(rows => rows.length)).toEqual([10, 10, 4, 0])
  expect(pages[0]![0]).toMatchObject({ pk_id: 1, price: 299.9 })
  const found = ask('Hotel/select', { city: '广州', CityArea: '天河区', maxPrice: 300, SortValue: 2, page: 0 })
  // Shows the filter and the order at once: nothing above 300, cheapest first.
  expect(found.map(row => row.price)).toEqual([219, 259.9, 299.9])
  expect(ask('Team/MeetingHotel', { city: '广州', area: '广州', hoteltheme: [7], Page: 1 })).toMatchObject([
    { pk_id: 8 },
  ])
})

test('no sample room is given away', () => {
  // Gathers the price of each product of each room in each hotel, so a new sample is covered
  // without a change here.
  const prices = hotels.flatMap(hotel => hotel.rooms.flatMap(({ products }) => products.map(({ price }) => price)))
  expect(Math.min(...prices)).toBeGreaterThan(80)
})
