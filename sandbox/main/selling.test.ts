// What an order takes from its seller, and on which terms.
import { expect, test } from 'vitest'
import { articleById } from '../data/goods'
import { presaleById } from '../data/venues'
import { markPaid, orders, ordersOf, type Order } from '../orders'
import { testWorld } from '../testing'
import { DAY } from '../time'
import { travellers } from '../users'
import type { World } from '../world'
import { flightOrder } from './flight/orders'

type Ask = ReturnType<ReturnType<typeof testWorld>['as']>

const { regular } = travellers
const newest = (world: World) => orders(world).at(-1)!

interface Sale {
  name: string
  /** What an order lessens. */
  left(ask: Ask, world: World): unknown
  order(ask: Ask): unknown
  cancel(ask: Ask, order: Order): unknown
}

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
    left: (ask, world) => [presaleById(world, 1).Inventory, ask('Activity/GetActivityCouponsAsync').length],
    order: ask => ask('Presell/AddOrder', { pid: 1, Number: 2, vBuyOrderNo: '27022814000001' }),
    cancel: (ask, { id }) => ask('presell/CancelPresellorder', { pk_id: id }),
  },
  {
    name: 'a deal',
    left: ask => JSON.stringify(ask('Jutk/GetProductInfo', { pid: '101' })),
    order: ask => ask('Jutk/CreateLLYOrder', { product_id: 101, sku_id: 1010, quantity: 2 }),
    cancel: (ask, { id, number }) => ask('jutk/LLYOrderSetNoShow', { orderId: id, orderNo: number }),
  },
]

test.each(sales)('a cancelled order of $name gives back what it took', ({ left, order, cancel }) => {
  const { world, as } = testWorld()
  const ask = as(regular.id)
  const before = left(ask, world)
  order(ask)
  expect(left(ask, world)).not.toEqual(before)
  cancel(ask, newest(world))
  expect(left(ask, world)).toEqual(before)
})

test('a voucher is valid as it was sold, and is redeemed only then', () => {
  const { world, as } = testWorld()
  const [ask, clerk] = [as(regular.id), as('13700000003')]
  const product = presaleById(world, 1)
  Object.assign(product, { ValidStartTime: '2027/03/11 00:00:00', ValidEndTime: '2027/03/12 23:59:59' })
  ask('Presell/AddOrder', { pid: 1, Number: 2 })
  const { id } = newest(world)
  markPaid(world, newest(world), '微信支付')
  product.ValidEndTime = '2027/12/31 23:59:59'
  expect(ask('Presell/OrderInfo', { pk_id: id })).toMatchObject([
    { ValidStartTime: '2027-03-11', ValidEndTime: '2027-03-12' },
  ])

  const redeem = () => clerk('Presell/Confirm', { pk_id: id, iUnCheckNum: '1' })
  expect(redeem).toThrow('有效期')
  world.advance(2 * DAY)
  redeem()
  world.advance(DAY)
  expect(redeem).toThrow('有效期')
})

test('a refund for one of two passengers leaves the other one’s ticket', () => {
  const { world, as } = testWorld()
  const ask = as(regular.id)
  const ticket = ordersOf(world, flightOrder).find(({ details }) => details.flight === 'CA1310')!
  ticket.details.passengers = [...ticket.details.passengers, { id: 2, name: '周子航', cardNum: '1' }]
  ticket.amount *= 2
  const refund = () => ask('Flight/ApplyRefund', { orderNo: ticket.number, passengerIds: [1] })

  refund()
  expect(refund).toThrow('请选择退款乘机人')
  expect(ask('Flight/RefundSearch', { orderNo: ticket.number })).toMatchObject([{ name: '周子航' }])
  expect(ask('ManageUser/FlightOrderList', { Act: 'all' }).filter(row => row.flight_num === 'CA1310')).toMatchObject([
    { express_status_message: '退票审核中', total_amount: 1280 },
    { express_status_message: '出票完成', total_amount: 1280, order_no: ticket.number },
  ])
})

test('a traveller cannot push the product of someone else', () => {
  const ask = testWorld().as(regular.id)
  expect(() => ask('ManageUser/PromotingProducts', { pk_id: 1, iProductType: 1 })).toThrow('自己发布')
})
