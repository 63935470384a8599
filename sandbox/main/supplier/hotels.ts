/*
 * Lets a supplier accept or refuse hotels that want to join, and shows what the accepted ones
 * bring in. No room order is stored: roomOrders computes them from the supply record and the
 * current time, so lists, monthly sums and payouts rest on the same figures. byMonth groups those
 * orders, and the handlers page and rename the result. The one thing written is a supply's state.
 */
import { SupplierVerdict } from '../../../src/services/supplier/office'
import { cycle, Sale } from '../../data/hotels'
import { done, refuse, slice, total, totalAmount, yuan, type Call, type Handlers } from '../../endpoint'
import { manager } from '../../offices'
import { addDays, dayText, timeText } from '../../time'
import { World } from '../../world'
import { roomsOf } from '../hotel/rooms'
import { hotelById } from '../hotel/stay'
import { suppliesOf, type Supply } from './accounts'

const SHARE = 0.05

/** The room orders that brought the supplier something, newest first: one about every second day. */
function roomOrders(world: World, { hotelId, months }: Supply) {
  const rooms = roomsOf(hotelById(hotelId, world), Sale.regular)
  // A hotel without rooms gets no orders, as there is nothing to pick from. Four months give 60
  // orders, the first dated yesterday and the last 119 days before yesterday's morrow.
  return Array.from({ length: rooms.length && months * 15 }, (_, index) => {
    const { name, products } = cycle(rooms, index + hotelId)
    const paid = addDays(world.now(), -1 - index * 2)
    // Derived from index and hotel id, not chance, so repeated requests on one day show the same
    // times: index 1 of hotel 3 is paid at 17:17:29.
    paid.setHours(9 + ((index * 5 + hotelId) % 13), (index * 17) % 60, (index * 29) % 60)
    const price = products[0]!.price * (1 + (index % 2))
    return {
      paid,
      name,
      price,
      amount: yuan(price * SHARE),
      number: `${dayText(paid).replaceAll('-', '')}${1000 + hotelId}`,
    }
  })
}

function hotelRow(world: World, { hotelId }: Supply) {
  // The name manager means the hotel's contact here and hides the imported function.
  const { id, name, pictures, manager, city, district } = hotelById(hotelId, world)
  return {
    pk_id: id,
    headimgurl: pictures[0],
    name,
    proposer: manager.name,
    mobile: manager.mobile,
    area: `${city.name} ${district}`,
  }
}

const own = (call: Call, state: Supply['state']) => suppliesOf(call.world, manager(call, 'supplier').owns, state)

const ownHotel = (call: Call, state: Supply['state'], id: string) =>
  own(call, state).find(one => one.hotelId === +id) ?? refuse('酒店不存在或已审核')

const workList =
  (state: Supply['state']) =>
  ({ page }: { page: string }, call: Call) =>
    slice(own(call, state), page).map(supply => {
      const row = hotelRow(call.world, supply)
      const orders = roomOrders(call.world, supply)
      return {
        ...row,
        order_count: orders.length,
        order_amount: total(orders, order => order.price),
        supplier_mobile: row.mobile,
        CreateDate: timeText(supply.joined),
      }
    })

const monthOf = ({ paid }: { paid: Date }) => `${paid.getFullYear()}-${paid.getMonth() + 1}`

/**
 * A Set keeps first-seen order and roomOrders runs backwards from yesterday, so the months come
 * out newest first.
 */
const byMonth = (orders: ReturnType<typeof roomOrders>) =>
  [...new Set(orders.map(monthOf))].map(month => {
    const [years, months] = month.split('-').map(Number) as [number, number]
    return { years, months, amount: totalAmount(orders.filter(one => monthOf(one) === month)) }
  })

export const supplierHotels: Handlers = {
  'Supplier/HotelAuditList': workList('waiting'),
  'Supplier/HotelList': workList('passed'),

  'Supplier/UpdateHotelStatus': ({ pk_id, status }, call) => {
    const passed = status === String(SupplierVerdict.pass)
    // Only waiting supplies are searched, so a second verdict on the same hotel is refused. The
    // months count isn't touched: it is 0 for the hotels that start out waiting, so they list no
    // orders once passed.
    ownHotel(call, 'waiting', pk_id).state = passed ? 'passed' : 'rejected'
    return done(passed ? '审核通过' : '已拒绝该酒店')
  },

  'Supplier/HotelSupplier': ({ Page }, call) =>
    slice(own(call, 'passed'), Page).map(supply => {
      const orders = roomOrders(call.world, supply)
      return { ...hotelRow(call.world, supply), HotelAmount: totalAmount(orders) || '', HotelCount: orders.length }
    }),

  'Supplier/HotelSuppCount': ({ pk_id }, call) => byMonth(roomOrders(call.world, ownHotel(call, 'passed', pk_id))),

  // Nobody asks for room fees: each month's are paid out on the first of the next.
  'Supplier/CashDetail': ({ Page }, call) => {
    // The months value counts from 1 while Date counts from 0, so it lands on the first of the
    // following month: 3 gives 1 April, and 12 rolls over to 1 January.
    const dueOn = ({ years, months }: { years: number; months: number }) => new Date(years, months)
    const income = byMonth(own(call, 'passed').flatMap(supply => roomOrders(call.world, supply)))
    const paid = income.filter(month => dueOn(month) <= call.world.now())
    return slice(paid, Page).map(month => ({
      date_creation: timeText(dueOn(month)),
      amount2: month.amount,
      remark: `${month.years}年${month.months}月房费`,
      amount: month.amount,
    }))
  },

  'Supplier/SuppCountMonth': ({ Page, pk_id, year, month }, call) => {
    const orders = roomOrders(call.world, ownHotel(call, 'passed', pk_id))
    // Converting both parts to numbers drops a leading zero, as monthOf writes March as 3, not 03.
    return slice(
      orders.filter(one => monthOf(one) === `${+year}-${+month}`),
      Page,
    ).map(({ paid, number, name, amount }) => ({
      pay_date: timeText(paid),
      trade_no: number,
      RoomType: name,
      StatusString: '已完成',
      amount,
    }))
  },
}
