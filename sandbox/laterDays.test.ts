// People leave a sandbox running for weeks.
import { expect, test } from 'vitest'
import type { PreparedPayment } from '../src/services/payment'
import { Period } from '../src/services/wallet'
import { attractions } from './data/attractions'
import { packages } from './data/packages'
import { venueProductById } from './data/venues'
import { deskResources } from './desk'
import { flightsOf } from './main/flight/timetable'
import { roomsLeft } from './main/hotel/roomOrder'
import { productById, quote, stayFrom } from './main/hotel/stay'
import { paymentResources } from './main/payment'
import { orders } from './orders'
import { testWorld } from './testing'
import { DAY, parseDay } from './time'
import { travellers } from './users'

/**
 * What testWorld returns: the World proper under its own `world`, which is why `world.world`
 * occurs below, and `as`, which gives a caller of endpoints for one account.
 */
type World = ReturnType<typeof testWorld>
type Ask = ReturnType<World['as']>

const HOUR = DAY / 24
const { regular, vip } = travellers

/** What the samples offer, in figures that hang on no weekday. */
const offers: Record<string, (world: World) => unknown> = {
  'orders to pay': ({ world }) =>
    orders(world)
      .filter(order => order.owner === regular.id && order.kind.payable(order, world))
      .map(order => order.kind.name),
  'a flight to change': ({ as }) => {
    const ask = as(regular.id)
    // Goes from the listed flight orders to one change search for each, so an order that drops out
    // of the list shortens the result as much as a changed `disabled` flag alters it. The change
    // date is fixed and lies beyond the longest run: 99 days after 10 March is 17 June.
    const flights = ask('ManageUser/FlightOrderList', { Act: '2', key: 0 })
    const changes = flights.flatMap(one =>
      ask('Flight/ChangeSearch', { orderNo: one.order_no, changeDate: '2027-12-01' }),
    )
    return changes.map(one => one.changeSearchResult.disabled)
  },
  // Only the numbers of coupons are compared, so their dates may move along with the world's
  // clock.
  coupons: ({ as }) => [
    as(vip.id)('VIPCard/GetUserVipCashCouponsAsync', { iHotelId: 1 }).length,
    as(regular.id)('Activity/GetActivityCouponsAsync', { iState: 0, vBuyOrderNo: '27022814000001' }).length,
  ],
  'a voucher, and days to reserve': ({ as }) => {
    const ask = as(vip.id)
    // Each look places one more order in the same world, so the number of days returned has to be
    // the same for the second order as for the first.
    ask('Presell/AddOrder', { pid: 5, Number: 1 })
    return ask('ManageUser/GetRemainingReservationNum', { iPresellId: 5 }).length
  },
  'days at a venue': ({ as }) =>
    as()('Fun/GetFunProduct', { fun_product_id: 7211 }).ProductPrices!.map(one => one.ProductPriceItems.length),
  'what a payment-code shop can withdraw': ({ as }) => as('13600000011')('userinfo/info', { id: 11 }),
  'the shops of its partner': ({ as }) =>
    as('13600000001')('userinfo/income', { id: 1 }).data!.todaylist?.map(one => one.name),
  'orders behind an agent’s and a traveller’s sums': ({ as }) => [
    as('13700000004')('Meituan/AgentRebateInfo', { queryDate: Period.thisWeek }).Count > 0,
    as(regular.id)('Meituan/MemberOrders', { queryDate: Period.thisWeek, queryType: 0 }).Data!.length > 0,
  ],
}

// The first day counts as the 1st, so advancing by 39 days leads to the 40th. The second case
// needs a clock that starts in the afternoon: from 14:00, four days and 10.1 hours end at 00:06 on
// the 6th day.
test.each([
  ['2nd', DAY],
  ['6th, a Monday, right after midnight', 4 * DAY + 10.1 * HOUR],
  ['10th', 9 * DAY],
  ['40th', 39 * DAY],
  ['100th', 99 * DAY],
])('a world that was looked at on its first day offers the same on the %s', (_, later) => {
  const world = testWorld()
  // A function, because the offers must be worked out afresh after the clock has moved. The name
  // stays beside each figure, so that a failure tells which offer changed.
  const look = () => Object.entries(offers).map(([name, offer]) => [name, offer(world)])
  const first = look()
  world.world.advance(later)
  expect(look()).toEqual(first)
})

/**
 * The day on which a test world starts. The orders below are made for it, so advancing by one DAY
 * puts their day in the past.
 */
const TODAY = '2027-03-10'
const venueProduct = (world: World) => venueProductById(world.world, 7211)

/** How it is ordered for today, and what that takes, where it takes anything. */
const ordered: [name: string, order: (ask: Ask, world: World) => unknown, left?: (world: World) => unknown][] = [
  [
    'a hotel’s night',
    ask => {
      const product = productById(1010)
      const stay = stayFrom(parseDay(TODAY))
      // The price sent is the sandbox's own quote for the same product and stay, so the test holds
      // no figure that would have to follow the tariff.
      return ask('Order/HotelCreate', {
        ...{ HotelId: 1, RoomId: 1010, BookNumber: 1, StartDate: stay.start, EndDate: stay.end },
        ...{ OrderPrice: quote(product, stay).price, GuestName: '周思远', GuestMobile: '13512340001' },
      })
    },
    ({ world }) => roomsLeft(world, productById(1010).room, stayFrom(parseDay(TODAY))),
  ],
  [
    'a flight',
    (ask, { world }) => {
      // The code comes from the timetable of the same world, route and day that the booking tag
      // names; the parts of the tag have to agree with one another.
      const { code } = flightsOf(world, 'CAN', 'PEK', TODAY).at(-1)!
      return ask('Flight/FlightOrder', {
        bookingTag: `CAN|PEK|${TODAY}|${code}|V|0`,
        flightInfo: '{}',
        passengers: JSON.stringify([{ name: '周思远' }]),
      })
    },
  ],
  [
    'a ticket',
    ask => ask('ZIV_Exhibition/CreateProduct', { ProductID: `${attractions[0]!.id}1`, UseDate: TODAY, Qunatity: 1 }),
  ],
  [
    'a ticket package',
    ask =>
      ask('ZIV_TouristTicket/PlaceOrder', {
        ProductId: packages[0]!.id * 10 + 1,
        CheckInTime: TODAY,
        Quantity: 1,
        NightQuantity: 1,
      }),
  ],
  [
    'a venue’s product',
    (ask, world) => {
      // The first item of the first price is taken as today's, and its Id alone tells the order
      // which price and which day are meant.
      const [today] = venueProduct(world).prices[0]!.ProductPriceItems
      return ask('Fun/AddFunOrderAsync', { PriceId: today!.Id, num: 1 })
    },
    world => venueProduct(world).stock,
  ],
]

test.each(ordered)(
  'the unpaid order of %s ends with its day, and with it a payment that has begun',
  (_, order, left) => {
    const world = testWorld()
    const ask = world.as(regular.id)
    // Read before the order takes anything. Where an entry has no `left`, this and the last
    // reading are both undefined, so that comparison speaks only for the hotel's night and the
    // venue's product.
    const before = left?.(world)
    order(ask, world)
    // Relies on new orders being added at the end of the world's list, behind the samples.
    const { number, kind } = orders(world.world).at(-1)!
    // Called twice: on the first day it must begin a payment, and a day later it must throw. It is
    // therefore handed to toThrow uncalled.
    const pay = () =>
      ask('Pay/GoPay', { OrderNumber: number, OrderType: kind.OrderType as 0, PayChannel: '0' }) as PreparedPayment
    const { prepayid } = pay()
    world.world.advance(DAY)
    // The resource is called directly and not over HTTP, so the test builds the Call itself.
    // Confirming a payment that began in time answers `paid: false`, whereas starting another one
    // is refused.
    const call = { world: world.world, headers: {}, origin: '', files: [] }
    expect(paymentResources['pay/confirm']!({ prepayid }, call)).toEqual({ json: { paid: false } })
    expect(pay).toThrow('订单已取消')
    expect(left?.(world)).toBe(before)
  },
)

test('what was ordered on another day still lies above the samples', () => {
  const { world, as } = testWorld()
  const ask = as(regular.id)
  // Reads the first row of the list each time it is called, here only after the clock has moved
  // and the order is a day old.
  const newest = () => ask('Presell/Ulist', { Status: -1 })[0]!.OrderNo
  const { OrderNo } = ask('Presell/AddOrder', { pid: 5, Number: 1 })
  world.advance(DAY)
  expect(newest()).toBe(OrderNo)
})

test('a withdrawal that is refused on another day comes back to the balance', () => {
  const { world, as } = testWorld()
  const shop = as('13600000011')
  const balance = () => shop('userinfo/info', { id: 11 }).data.money
  const before = balance()
  shop('withdraw/apply', { id: 11, money: '100' })
  world.advance(DAY)
  // A day later the balance reads as it did before the withdrawal, although that still waits on
  // the desk. The refusal must therefore add 100 to this figure, not merely bring the first one
  // back.
  expect(balance()).toBe(before)
  // The step is named by the label of its button. For an unknown number or label the desk returns
  // undefined without throwing, and the balance below would then show the mismatch.
  deskResources['desk/do']!({ number: 'TX13600000011-1', step: '驳回' }, { world, headers: {}, origin: '', files: [] })
  expect(balance()).toBe(before + 100)
})
