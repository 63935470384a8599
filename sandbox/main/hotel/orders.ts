/*
 * Lists a traveller's hotel orders, shows one in detail, and cancels or deletes it. Orders are
 * fetched through `mine` and `myOrder`, which tie them to the caller. Cancelling only moves the
 * status, and that alone decides whether rooms and coupons are still held.
 */
import { done, pageOf, refuse, type Handlers } from '../../endpoint'
import { mine, myOrder, type Order } from '../../orders'
import { timeText } from '../../time'
import { type World } from '../../world'
import { hotelOrder, HotelStatus, type HotelOrderDetails } from './roomOrder'
import { hotelById } from './stay'

const { unpaid, paid, confirmed, stayed, rejected, refunding, refunded, finished, refundRefused, closed, reviewed } =
  HotelStatus

/**
 * Groups the statuses under the numbers the order list filters by. The `Record` type makes a new
 * status fail to compile until it is placed here.
 */
const CATEGORIES: Record<HotelStatus, number> = {
  [unpaid]: 1,
  [paid]: 2,
  [confirmed]: 3,
  [stayed]: 4,
  [finished]: 4,
  [reviewed]: 4,
  [rejected]: 5,
  [refunding]: 5,
  [refunded]: 5,
  [refundRefused]: 5,
  [closed]: 5,
}
/**
 * Orders still in progress, which therefore cannot be deleted.
 */
const OPEN: HotelStatus[] = [unpaid, paid, confirmed, refunding]

/** With its slot, when it is a meeting's. */
export const roomName = ({ product, slot }: Pick<HotelOrderDetails, 'product' | 'slot'>) =>
  [product.room.name, slot].filter(Boolean).join(' ')

/**
 * A chosen variant, recognised by a non-zero id, names its own breakfast; otherwise the product's
 * applies.
 */
const breakfastOf = ({ product, variant }: HotelOrderDetails) => (variant.id ? variant.name : product.breakfast)

const stayLines = ({ product, stay, rooms }: HotelOrderDetails) => ({
  HotelName: product.hotel.name,
  fk_product_id: product.id,
  enter_date: stay.start,
  leave_date: stay.end,
  pro_number: rooms,
})

/** The room as it was booked, and the hotel as it can be reached now. */
const placeOf = (world: World, { product }: HotelOrderDetails) => ({
  room: product.room,
  hotel: hotelById(product.hotel.id, world),
})

function row(world: World, { id, number, amount, details }: Order<HotelOrderDetails>) {
  const { hotel, room } = placeOf(world, details)
  // Carries both the exact `OrderStatus` and its group in `status`. A meeting shows the room's
  // picture, other orders the hotel's.
  return {
    pk_id: id,
    order_no: number,
    OrderStatus: details.status,
    status: CATEGORIES[details.status],
    Hoteltype: room.sale,
    HotelId: hotel.id,
    headimgurl: details.slot ? room.pictures[0] : hotel.pictures[0],
    hotel_tel: hotel.telephone,
    RoomType: roomName(details),
    breakfast: breakfastOf(details),
    total_amount: amount,
    invoiced: details.invoiced ?? 0,
    Orderdetailes: stayLines(details),
  }
}

export const hotelOrders: Handlers = {
  'ManageUser/ManageUserList': ({ type, Page, PageSize }, call) => {
    // Type 0 lists every group. The group number is turned into text because `type` arrives as
    // text.
    const listed = mine(call, hotelOrder).filter(
      order => type === '0' || String(CATEGORIES[order.details.status]) === type,
    )
    return pageOf(listed, Page, PageSize).map(order => row(call.world, order))
  },

  'ManageUser/RoomOrderDetail': ({ OrderNo }, call) => {
    const { number, amount, created, details } = myOrder(call, hotelOrder, { id: OrderNo })
    const { hotel, room } = placeOf(call.world, details)
    // A meeting reports 0 days, although its stay holds one entry in `nights`.
    return {
      ...stayLines(details),
      OrderNo: number,
      status: details.status,
      TotalAmount: amount,
      HotelId: hotel.id,
      address: hotel.address,
      roomname: roomName(details),
      breakfast: breakfastOf(details),
      Facilities: [room.bed, `${room.area}㎡`, ...hotel.facilities.slice(0, 2)].filter(Boolean),
      day: details.slot ? 0 : details.stay.nights.length,
      UserName: details.guest.name,
      UserMobile: details.guest.mobile,
      date_creation: timeText(created),
      remark: details.remark,
    }
  },

  'ManageUser/CancelOrder': ({ orderno, status }, call) => {
    const { details } = myOrder(call, hotelOrder, { number: orderno })
    if (details.status === unpaid) {
      // Nothing was paid, so the order closes at once, and with that status it no longer holds its
      // rooms.
      details.status = closed
      return done('订单已取消')
    }
    if (details.status !== paid && details.status !== confirmed) refuse('当前订单状态无法取消')
    // Its owner saw it unpaid, and did not mean to ask for a refund.
    if (status === String(unpaid)) refuse('订单已支付，请在订单详情中申请退款')
    // The rooms stay held while the refund is pending; they are freed when it is agreed to, not
    // here.
    details.status = refunding
    return done('已提交退款申请，请等待酒店审核')
  },

  'ManageUser/DeleteOrder': ({ Orderno }, call) => {
    const order = myOrder(call, hotelOrder, { number: Orderno })
    if (OPEN.includes(order.details.status)) refuse('当前订单状态无法删除')
    // The order is marked, not removed, and its status stays as it was.
    order.hidden = true
    return done('删除成功')
  },
}
