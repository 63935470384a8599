// What an order takes from its seller, on which terms, and what it brings.
import { expect, test } from 'vitest'
import { articleById } from '../data/goods'
import { presaleById, venueProductById } from '../data/venues'
import { markPaid, orders, ordersOf, type Order } from '../orders'
import { testWorld } from '../testing'
import { DAY } from '../time'
import { travellers } from '../users'
import type { World } from '../world'
import { flightOrder } from './flight/orders'
import { goodsOrder } from './goods/orders'

/**
 * The function through which one signed-in user sends requests, derived from testWorld so that it
 * follows any change there.
 */
type Ask = ReturnType<ReturnType<typeof testWorld>['as']>

const { regular } = travellers
/**
 * Reads the end of the list, so call it before a further order is placed: that one would then be
 * the newest.
 */
const newest = (world: World) => orders(world).at(-1)!

/**
 * One row of the table below: how to place an order, how to cancel it, and what to measure before
 * and after.
 */
interface Sale {
  name: string
  /** What an order lessens. */
  left(ask: Ask, world: World): unknown
  order(ask: Ask): unknown
  /**
   * Gets the whole order, because the requests name it by number, by id or by both.
   */
  cancel(ask: Ask, order: Order): unknown
}

/**
 * Covers what the two articles share, stock and ordering. They are cancelled through different
 * requests, so each row adds its own cancel.
 */
const goods = (id: number) => ({
  left: (_: Ask, world: World) => articleById(world, id).stock,
  order: (ask: Ask) => ask('ManageUser/SubmitUserCart', { ProductId: id, Num: 2, AddressId: 1 }),
})

const sales: Sale[] = [
  { name: 'goods', ...goods(1), cancel: (ask, { number }) => ask('ManageUser/CancelPOrder', { orderno: number }) },
  {
    name: 'a trip from the mall',
    ...goods(15),
    cancel: (ask, { number }) => ask('ZIV_Exhibition/ClearOrder', { PartnerOrderId: number }),
  },
  {
    name: 'a voucher with a coupon',
    // Watches the voucher's stock and the number of coupons as a pair. The order has to change one
    // of them, and the cancellation must bring both back.
    left: (ask, world) => [presaleById(world, 1).Inventory, ask('Activity/GetActivityCouponsAsync').length],
    order: ask => ask('Presell/AddOrder', { pid: 1, Number: 2, vBuyOrderNo: '27022814000001' }),
    cancel: (ask, { id }) => ask('presell/CancelPresellorder', { pk_id: id }),
  },
  {
    name: 'a deal',
    // Turned into text at once, so that `before` cannot change along with an object the world
    // still holds.
    left: ask => JSON.stringify(ask('Jutk/GetProductInfo', { pid: '101' })),
    order: ask => ask('Jutk/CreateLLYOrder', { product_id: 101, sku_id: 1010, quantity: 2 }),
    cancel: (ask, { id, number }) => ask('jutk/LLYOrderSetNoShow', { orderId: id, orderNo: number }),
  },
]

// Each row gets a fresh world, so no sale sees what another one took.
test.each(sales)('a cancelled order of $name gives back what it took', ({ left, order, cancel }) => {
  const { world, as } = testWorld()
  const ask = as(regular.id)
  const before = left(ask, world)
  order(ask)
  // Without this step an order that took nothing would pass too, since nothing would differ at the
  // end.
  expect(left(ask, world)).not.toEqual(before)
  cancel(ask, newest(world))
  expect(left(ask, world)).toEqual(before)
})

test('a venue earns by its period cards and by supplements, and a hotel by its VIP cards', () => {
  const { world, as } = testWorld()
  const [ask, venue] = [as(regular.id), as('13700000003')]
  // Asks the venue's office anew each time, because the amount is worked out from the orders at
  // the moment of the call.
  const waiting = () => venue('Fun/GetFunMember').UnsettledAmount
  const pay = () => markPaid(world, newest(world), '微信支付')

  const before = waiting()
  ask('LimitedTimeMembershipCard/AddLimitedTimeMembershipCardOrderAsync', { iCardId: 1, iNum: 1 })
  // Placing the order brings nothing yet; the 1080 counts once the card is paid.
  expect(waiting()).toBeCloseTo(before)
  pay()
  expect(waiting()).toBeCloseTo(before + 1080)
  const { number: vOrderNo } = newest(world)
  // Using the card moves its 1080 from waiting to settled. The waiting sum falls back to `before`,
  // and the order appears in Fun/FunRecord, which lists settled orders.
  venue('LimitedTimeMembershipCard/UseLimitedTimeMembershipCard', { vOrderNo })
  expect(waiting()).toBeCloseTo(before)
  expect(venue('Fun/FunRecord', { Key: '1' }).MallOrderList).toContainEqual(
    expect.objectContaining({ product: '温泉 10 次卡', amount: 1080, order_no: vOrderNo }),
  )

  ask('Presell/AddOrder', { pid: 1, Number: 1 })
  pay()
  // Looks for a day that costs extra. On a day without a surcharge there would be no supplement to
  // pay.
  const day = ask('ManageUser/GetRemainingReservationNum', { iPresellId: 1 }).find(one => one.iMakePrice)!
  // The voucher's id is read while it is still the newest order. The reservation then takes that
  // place, so the next pay() settles the supplement.
  ask('ManageUser/AddPreSaleReservationRecord', {
    iPreOrderId: newest(world).id,
    iReservationId: day.Id,
    iReservationNum: 1,
    dReservationTime: day.dReservationDate,
  })
  pay()
  // 199 for the voucher and 60 for the supplement. The card is settled by now and adds nothing
  // here.
  expect(waiting()).toBeCloseTo(before + 199 + 60)

  const hotel = as('13700000000')
  // The sum before the purchase is kept, so that the check rests on the difference of 299 and not
  // on the sample data.
  const { RoomAmount } = hotel('HotelAdmin/Index')
  ask('VIPCard/AddHotelVIPCardOrderAsync', { iVIPCardId: 13 })
  pay()
  expect(hotel('HotelAdmin/Index').RoomAmount).toBeCloseTo(RoomAmount + 299)
  expect(hotel('HotelAdmin/IncomeDetail', { page: 0 })).toContainEqual(
    expect.objectContaining({ roomname: '钻石卡', amount: 299 }),
  )
})

test('a supplier gets the room fees of its hotels month by month, apart from what it withdraws', () => {
  const supplier = testWorld().as('13700000002')
  // Joins two pages of hotels, so that the sum does not stop at the end of the first.
  const hotels = supplier('Supplier/HotelSupplier', { Page: 0 }).concat(supplier('Supplier/HotelSupplier', { Page: 1 }))
  const february = hotels
    .flatMap(({ pk_id }) => supplier('Supplier/HotelSuppCount', { pk_id }))
    .filter(({ months }) => months === 2)
  // Takes the first row of the list, which has to be February's fee, booked as March begins, and
  // not a withdrawal.
  const [latest] = supplier('Supplier/CashDetail', { Page: 0 })
  expect(latest).toMatchObject({ date_creation: '2027-03-01 00:00:00', remark: '2027年2月房费' })
  // The plus turns amounts that arrive as text into numbers; otherwise they would be joined
  // instead of added.
  expect(latest!.amount).toBeCloseTo(february.reduce((sum, { amount }) => sum + +amount, 0))
})

test('an order from two shops is shipped once both have sent their goods', () => {
  const { world, as } = testWorld()
  const [ask, tea, living] = [as(regular.id), as('13700000002'), as('13700000012')]
  const order = ordersOf(world, goodsOrder).find(({ details }) => details.moreLines)!
  markPaid(world, order, '微信支付')
  const { id: pk_id } = order
  // Three views of one order: the buyer's, then those of the two shops. After the first delivery
  // they read 1, 2, 1, so the buyer still waits although one shop is done.
  const states = () => [
    ask('ManageUser/ElseOrderDetail', { orderid: pk_id }).status,
    ...[tea, living].map(shop => shop('Supplier/PorderListWaiting').find(row => row.pk_id === pk_id)?.status),
  ]
  const ship = (shop: Ask) => shop('Supplier/Delivery', { express_code: 'ems', express_no: 'EM123456', pk_id })
  ship(tea)
  expect(states()).toEqual([1, 2, 1])
  // The order as a whole is still open at this point, so the refusal has to come from the shop's
  // own part.
  expect(() => ship(tea)).toThrow('状态已变更')
  ship(living)
  expect(states()).toEqual([2, 2, 2])
})

test('a product keeps to the minutes that its venue has set, and counts what was sold', () => {
  // The hour matters. At 20:00 a lead of 300 minutes reaches 01:00 of the next day, so the 10th
  // can no longer be booked while the 11th can.
  const { world, as } = testWorld('2027-03-10T20:00:00+08:00')
  const [ask, venue] = [as(regular.id), as('13700000003')]
  const sold = () =>
    ask('HotelSalesManage/GetProducts', { iFunId: 721, vSearchValue: '夜场' }).map(({ SaldNum }) => SaldNum)
  const [before] = sold()
  // Sends the product's own details back as an edit; the later spreads override the few fields
  // that the test is about.
  venue('Fun/AddFunProduct', {
    ...venue('Fun/FunProductDetails', { fun_product_id: 7213 }),
    ...{ fun_product_id: '7213', Price: '98', start_date: '2027-03-10', end_date: '2027-03-12' },
    ...{ BookAheadMin: '300', UseMinute: '90', ImageList: [] },
    RefundType: '0',
    AdmissionType: '1',
  })
  // Saving has set review to 0. Clearing it does by hand what the approval job does, so that the
  // product can be ordered again.
  venueProductById(world, 7213).review = undefined
  const { BookAheadMin, ProductPrices = [] } = ask('Fun/GetFunProduct', { fun_product_id: 7213 })
  expect(BookAheadMin).toContain('提前 5 小时')
  const order = (day: number) =>
    ask('Fun/AddFunOrderAsync', { PriceId: ProductPrices[0]!.ProductPriceItems[day]!.Id, num: 2 })
  expect(() => order(0)).toThrow('提前 5 小时')
  const stock = () => venue('Fun/FunProductDetails', { fun_product_id: 7213 }).inventory
  const left = +stock()
  expect(ask('Fun/FunOrderDetail', { orderid: order(1) }).UseMinute).toBe(90)
  // The stock falls when the order is placed, before payment. The number sold, checked last,
  // includes the 2 tickets after markPaid.
  expect(+stock()).toBe(left - 2)
  markPaid(world, newest(world), '微信支付')
  expect(sold()).toEqual([before! + 2])
})

test('a voucher is valid as it was sold, and is redeemed only then', () => {
  const { world, as } = testWorld()
  const [ask, clerk] = [as(regular.id), as('13700000003')]
  const product = presaleById(world, 1)
  Object.assign(product, { ValidStartTime: '2027/03/11 00:00:00', ValidEndTime: '2027/03/12 23:59:59' })
  ask('Presell/AddOrder', { pid: 1, Number: 2 })
  const { id } = newest(world)
  markPaid(world, newest(world), '微信支付')
  // Lengthens the period after the sale. The order must go on showing the 12th, the last day that
  // applied when it was bought.
  product.ValidEndTime = '2027/12/31 23:59:59'
  expect(ask('Presell/OrderInfo', { pk_id: id })).toMatchObject([
    { ValidStartTime: '2027-03-11', ValidEndTime: '2027-03-12' },
  ])

  // Redeems one of the two pieces at a time, so the last attempt still has one left and can fail
  // on the date alone.
  const redeem = () => clerk('Presell/Confirm', { pk_id: id, iUnCheckNum: '1' })
  expect(redeem).toThrow('有效期')
  // Two days on, the clock is inside the period and one piece is redeemed; a further day takes it
  // past the 12th.
  world.advance(2 * DAY)
  redeem()
  world.advance(DAY)
  expect(redeem).toThrow('有效期')
})

test('a refund for one of two passengers leaves the other one’s ticket', () => {
  const { world, as } = testWorld()
  const ask = as(regular.id)
  const ticket = ordersOf(world, flightOrder).find(({ details }) => details.flight === 'CA1310')!
  const refund = () => ask('Flight/ApplyRefund', { orderNo: ticket.number, passengerIds: [1] })

  refund()
  // The passenger has already left the order, so the same request finds nobody to refund.
  expect(refund).toThrow('请选择退款乘机人')
  expect(ask('Flight/RefundSearch', { orderNo: ticket.number })).toMatchObject([{ name: '周子航' }])
  // The refund has split the booking into two rows of 1280. The remaining passenger keeps the
  // original order number.
  expect(ask('ManageUser/FlightOrderList', { Act: 'all' }).filter(row => row.flight_num === 'CA1310')).toMatchObject([
    { express_status_message: '退票审核中', total_amount: 1280 },
    { express_status_message: '出票完成', total_amount: 1280, order_no: ticket.number },
  ])
})

test('the refund of a partly used order leaves its venue the part that was used', () => {
  const { world, as } = testWorld()
  const [ask, venue] = [as(regular.id), as('13700000003')]
  const income = () => venue('Fun/GetFunMember').CashAmount
  const before = income()

  const [price] = ask('Fun/GetFunProduct', { fun_product_id: 7213 }).ProductPrices![0]!.ProductPriceItems
  ask('Fun/AddFunOrderAsync', { PriceId: price!.Id, num: 3 })
  const visit = newest(world)
  markPaid(world, visit, '微信支付')
  // Step 2 takes the paid visit from state 1 to 2, which redemption needs.
  venue('Fun/ConsumedPois', { order_no: visit.number, Status: '2' })
  venue('Fun/ConfirmReceiptByQrCode', { order_no: visit.number, num: '1' })
  ask('Fun/ConfirmFunOrder', { order_no: visit.number, status: 2 })
  // Step 1 accepts the refund the traveller has just asked for and leads from state 5 to 6.
  venue('Fun/ConsumedPois', { order_no: visit.number, status: 1 })
  // One of three tickets was used, so a third of the amount stays: at 98 a ticket, 98 out of 294.
  expect(income()).toBeCloseTo(before + visit.amount / 3)

  ask('Presell/AddOrder', { pid: 1, Number: 2 })
  const voucher = newest(world)
  markPaid(world, voucher, '微信支付')
  venue('Presell/Confirm', { pk_id: voucher.id, iUnCheckNum: '1' })
  // Runs the refund step of the voucher's kind directly, without a request. One of two pieces was
  // redeemed, so 199 stays with the venue.
  voucher.kind.merchantSteps!(voucher, world)['退款']!()
  expect(income()).toBeCloseTo(before + visit.amount / 3 + 199)
})

test('only the deals that are mailed ask for an address', () => {
  const ask = testWorld().as(regular.id)
  const { data } = ask('Jutk/GetLocalGoods', { lid: 1, page: 1, pageSize: 20 }).data!
  for (const { HotelName, Address } of ask('jutk/LLYOrderList', { status: -1 }).Data) {
    // Finds the deal behind an order by its title, which the order shows as HotelName.
    const { product_id: pid } = data.find(({ title }) => title === HotelName)!
    const { booking_show_address } = ask('Jutk/GetProductInfo', { pid: String(pid) }).data!
    // An order with an address must belong to a deal that asks for one, and an order without must
    // not. The name is passed along so that a failure tells which deal it was.
    expect(booking_show_address, HotelName).toBe(Address ? 1 : 0)
  }
})

test('a traveller is told how many publications their page has', () => {
  const ask = testWorld().as(regular.id)
  const { TotalCount = 0 } = ask('ManageUser/GetMember')
  const rowsOn = (Page: number) => ask('ManageUser/MallRecommended', { Page }).length
  const last = Math.ceil(TotalCount / 10)
  // With 23 publications at ten a page, the last page is 3 and holds 23 - 20 = 3 rows, and page 4
  // is empty.
  expect([rowsOn(last), rowsOn(last + 1)]).toEqual([TotalCount - (last - 1) * 10, 0])
})

test('a traveller can neither push the product of someone else, nor see it while it is not on sale', () => {
  const ask = testWorld().as(regular.id)
  // The viewer is told that the product does not exist, not that it is off sale. The second
  // request fails for another reason, ownership, and so has a message of its own.
  expect(() => ask('Presell/ShowPresell', { pid: 32, type: 1 })).toThrow('商品不存在')
  expect(() => ask('ManageUser/PromotingProducts', { pk_id: 1, iProductType: 1 })).toThrow('自己发布')
})
