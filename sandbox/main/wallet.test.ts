/*
 * Checks who is credited for a purchase, when that money becomes withdrawable, and which
 * withdrawals are refused. Purchases go through the endpoints as the buyer, then markPaid is
 * called on the order itself, and the earner's totals are read through the endpoints as another
 * user. Those totals are compared with a reading taken before the purchase, so earnings that the
 * world already holds don't disturb the result.
 */
import { expect, test } from 'vitest'
import { friends } from '../data/earnings'
import { markPaid, orders, ordersOf } from '../orders'
import { testWorld } from '../testing'
import { travellers } from '../users'
import { hotelOrder, HotelStatus } from './hotel/roomOrder'
import { productById, quote, stayFrom } from './hotel/stay'

const { regular, vip } = travellers

/** Books a night as `guest`; `gain` tells what `earner` has since gained: withdrawable, then unsettled. */
function book(guest: number, earner: number, iShareUserId = 0) {
  const { world, as } = testWorld()
  const before = as(earner)('ManageUser/GetMember')
  const product = productById(1010)
  const stay = stayFrom(world.now())
  const { price } = quote(product, stay)
  const { OrderId } = as(guest)('Order/HotelCreate', {
    HotelId: product.hotel.id,
    RoomId: product.id,
    RatePlanId: product.ratePlanId,
    StartDate: stay.start,
    EndDate: stay.end,
    BookNumber: 1,
    OrderPrice: price,
    GuestName: '周思远',
    GuestMobile: '13512340001',
    iShareUserId,
  })
  // The row of the order table itself, since ordersOf filters and sorts references. A test can
  // write `details.status` on it and the next `gain()` works from the changed state.
  const order = ordersOf(world, hotelOrder).find(one => one.id === OrderId)!
  function gain() {
    const now = as(earner)('ManageUser/GetMember')
    // With a price of 299.9 `reward` is Math.round(8.997) = 9, so the differences are rounded to
    // whole yuan too before the two are compared.
    return [now.CashAmount! - before.CashAmount!, now.UnsettledAmount! - before.UnsettledAmount!].map(Math.round)
  }
  return { order, gain, reward: Math.round(price * 0.03), pay: () => markPaid(world, order, '微信支付') }
}

test('the order of a referred guest earns when it is paid, and can be withdrawn after the stay', () => {
  const { order, gain, reward, pay } = book(friends[0]!.id, regular.id)
  expect(gain()).toEqual([0, 0])
  pay()
  expect(gain()).toEqual([0, reward])
  // Rewards are worked out from the orders at each reading, so the status alone moves the sum from
  // unsettled to withdrawable.
  order.details.status = HotelStatus.stayed
  expect(gain()).toEqual([reward, 0])
})

test('a refund takes the reward back', () => {
  const { order, gain, pay } = book(friends[0]!.id, regular.id)
  pay()
  order.details.status = HotelStatus.refunded
  expect(gain()).toEqual([0, 0])
})

// `earnerOf` puts a sharer before the referrer, unless the sharer is the buyer. In the last row
// vip is both, so the share is passed over.
test.each([
  ['who shared the room earns', friends[0]!.id, vip.id, vip.id, true],
  ['the referrer earns nothing where somebody else shared the room', friends[0]!.id, regular.id, vip.id, false],
  ['nobody earns on an order of their own', vip.id, vip.id, vip.id, false],
])('%s', (_, guest, earner, sharer, earns) => {
  const { gain, reward, pay } = book(guest, earner, sharer)
  pay()
  expect(gain()).toEqual([0, earns ? reward : 0])
})

type Ask = ReturnType<ReturnType<typeof testWorld>['as']>
const sharer = { iShareUserId: vip.id }
const tomorrow = '2027-03-11T00:00:00'

/** What is bought, and what was promised for recommending it: unsettled, or at once withdrawable. */
const shared: [name: string, order: (ask: Ask) => unknown, unsettled: number, withdrawable?: number][] = [
  [
    'a room by a link',
    ask =>
      ask('Order/HotelCreate', {
        ...{ HotelId: 1, RoomId: 1010, RatePlanId: 501_010, BookNumber: 1, OrderPrice: 299.9 },
        ...{ StartDate: '2027-03-11', EndDate: '2027-03-12', GuestName: '周思远', GuestMobile: '13512340001' },
        iShareUserId: friends[1]!.id,
        iWechatShareUserId: vip.id,
      }),
    9,
  ],
  [
    'a venue’s product',
    ask => {
      const { ProductPrices = [] } = ask('Fun/GetFunProduct', { fun_product_id: 7211 })
      // The order carries no date, so the PriceId of the wanted day has to be looked up first.
      const { Id: PriceId } = ProductPrices[0]!.ProductPriceItems.find(one => one.SaleDate === tomorrow)!
      ask('Fun/AddFunOrderAsync', { PriceId, num: 2, ...sharer })
    },
    16,
  ],
  ['a voucher', ask => ask('Presell/AddOrder', { pid: 1, Number: 2, ...sharer }), 19.9],
  [
    'a period card',
    ask =>
      ask('LimitedTimeMembershipCard/AddLimitedTimeMembershipCardOrderAsync', {
        iCardId: 1,
        iNum: 1,
        iSaleUserId: vip.id,
      }),
    20,
  ],
  [
    'a ticket package',
    ask =>
      ask('ZIV_TouristTicket/PlaceOrder', {
        ...{ ProductId: 7411, CheckInTime: '2027-03-11', Quantity: 1, NightQuantity: 1 },
        SaleUserId: vip.id,
      }),
    15,
  ],
  ['a VIP card', ask => ask('VIPCard/AddHotelVIPCardOrderAsync', { iVIPCardId: 13, ...sharer }), 0, 9],
]

test.each(shared)('who shared %s earns what was promised', (_, order, unsettled, withdrawable = 0) => {
  const { world, as } = testWorld()
  const money = () => as(vip.id)('HotelSalesManage/GetMember')
  const before = money()
  order(as(regular.id))
  expect(money()).toEqual(before)
  // `addOrder` pushes to the end of the table, so the last row is the order just placed.
  markPaid(world, orders(world).at(-1)!, '微信支付')
  expect(money().UnsettledAmount - before.UnsettledAmount).toBeCloseTo(unsettled)
  expect(money().CashAmount - before.CashAmount).toBeCloseTo(withdrawable)
})

// The rows follow the order of the checks in CashUser: 2.005 fails on its form before the range is
// looked at, 9999 is within the range but above the balance, and channel 4 stops at the missing
// Alipay account before the amount counts.
test.each([
  ['1.99', 1, '2元至20000元'],
  ['20000.01', 1, '2元至20000元'],
  ['2.005', 1, '两位小数'],
  ['9999', 1, '可提现金额不足'],
  ['10', 4, '请先绑定支付宝账号'],
] as const)('a withdrawal of %s by channel %s is refused', (CashAmount, WithdrawPayType, reason) => {
  const ask = testWorld().as(regular.id)
  expect(() => ask('ManageUser/CashUser', { CashAmount, WithdrawPayType })).toThrow(reason)
})

test('only its owner deletes a record, and the money stays', () => {
  const { as } = testWorld()
  const ask = as(regular.id)
  const { CashAmount } = ask('ManageUser/GetMemberMoneyInfo')
  const { pk_id } = ask('ManageUser/NewProfitDetail', { type: 1 })[0]!
  expect(() => as(vip.id)('ManageUser/DeleteProfit', { pk_id })).toThrow('记录不存在')
  ask('ManageUser/DeleteProfit', { pk_id })
  // `moneyOf` does not consult the deleted ids, so the balance stays.
  expect(ask('ManageUser/GetMemberMoneyInfo').CashAmount).toBe(CashAmount)
})
