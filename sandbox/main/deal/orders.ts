/*
 * Defines the deal order kind and its status moves, shows a traveller's orders as rows, and takes
 * requests for refund and deletion. The status in an order's details steers it: a refund request
 * moves 1 or 2 to 5, and the kind's own actions then settle it. Samples are seeded with dates
 * counted back from the world's today.
 */
import { OrderType } from '../../../src/services/payment'
import { shops } from '../../data/shops'
import { done, pageCount, pageOf, type Handlers } from '../../endpoint'
import { mine, myOrder, type Order } from '../../orders'
import { addSamples, hide, move, purchaseKind, SAMPLE_ADDRESS, SAMPLE_ID_CARD, type Purchase } from '../../purchase'
import { addDays, dayText, timeText } from '../../time'
import { seed } from '../../world'

/** Each deal says which of these it asks for. */
export interface Deal extends Purchase {
  idCard?: string
  address?: string
  /** As it was typed. */
  day?: string
}

/**
 * From a tab to the statuses it shows; tab 1 joins 1 and 2. A tab without an entry yields
 * undefined, so mine gets no status list.
 */
const TABS: Record<string, number[]> = { 0: [0], 1: [1, 2], 6: [6] }
const PAY_TYPES = { 微信支付: 1, 支付宝: 2, 无需支付: 0 }

/**
 * Each action names the statuses it starts from and the one it leads to: 核销 takes 1 or 2 to 3.
 * Refusing a refund has a function in place of a number, because the result depends on the former
 * status, which may have been 1 or 2.
 */
export const dealOrder = purchaseKind<Deal>(
  { name: '周边游订单', OrderType: OrderType.deal },
  { 确认预约: [[1], 2], 核销: [[1, 2], 3], 同意退款: [[5], 6], 拒绝退款: [[5], former => former] },
)

/**
 * OrderPrice is the price of one piece, with the count beside it in RoomNumber. An unpaid order
 * has no channel to look up, so PayType passes on its empty paid value; 0 stands for an order that
 * needed no payment.
 */
const row = ({ id, number, created, paid, details }: Order<Deal>) => ({
  BookNumber: String(id),
  OrderNumber: number,
  Status: details.status,
  face_img: details.image,
  HotelName: details.product,
  RoomNumber: details.count,
  OrderPrice: details.price,
  GuestName: details.contact.name,
  GuestMobile: details.contact.mobile,
  idCard: details.idCard,
  Address: details.address,
  travelDate: details.day,
  CreateDate: timeText(created),
  PayType: paid && PAY_TYPES[paid.channel],
  iHotelId: 0,
  iBalanceAmount: 0,
})

export const dealOrders: Handlers = {
  'jutk/LLYOrderList': ({ status, page, pageSize }, call) => {
    // The whole filtered list is kept because the page count needs it as well as the page.
    const listed = mine(call, dealOrder, TABS[status])
    return { Data: pageOf(listed, page, pageSize).map(row), TotalPages: pageCount(listed, pageSize) }
  },

  'Jutk/LLYOrderDetail': ({ OrderId, OrderNo }, call) =>
    row(myOrder(call, dealOrder, { id: OrderId, number: OrderNo })),

  'jutk/LLYRefundOrder': ({ orderId, orderNo }, call) => {
    move(myOrder(call, dealOrder, { id: orderId, number: orderNo }), [1, 2], 5, '申请退款')
    return done('退款申请已提交')
  },

  'jutk/LLYOrderSetNoShow': ({ orderId, orderNo }, call) => {
    // Statuses 1, 2 and 5 are left out, so an order still to be used or waiting for a refund is
    // not among those that may be hidden.
    hide(myOrder(call, dealOrder, { id: orderId, number: orderNo }), [0, 3, 6])
    return done('删除成功')
  },
}

seed(world => {
  // The samples are written out here and not ordered through the catalogue, so they take nothing
  // from its stock.
  const dimSum = { shop: shops.dimSum, product: '荔湾春茶楼 招牌点心三件套', image: 'food-1', price: 19.9 }
  const hotPot = { shop: shops.hotPot, product: '潮牛记火锅 双人鲜切套餐', image: 'food-2', price: 128 }
  const tea = { shop: shops.lounge, product: '云端酒廊 英式下午茶', image: 'food-3', price: 158 }
  const boat = { shop: shops.oldTown, product: '荔水古镇 游船 + 水乡午餐', image: 'sight-4', price: 88 }
  const mooncakes = { shop: shops.tea, product: '岭南茶舍 酥饼礼盒（包邮）', image: 'goods-4', price: 69 }
  // Visit days are set against today to agree with the status: the paid boat trip lies 6 days
  // ahead, while the used hot pot was ordered 16 days ago and visited 11 days ago.
  addSamples(world, dealOrder, today => [
    { ...dimSum, count: 3, status: 0, daysAgo: 0 },
    { ...boat, count: 2, status: 1, daysAgo: 2, idCard: SAMPLE_ID_CARD, day: dayText(addDays(today, 6)) },
    { ...mooncakes, count: 1, status: 5, daysAgo: 7, address: SAMPLE_ADDRESS },
    { ...hotPot, count: 1, status: 3, daysAgo: 16, day: dayText(addDays(today, -11)) },
    { ...tea, count: 1, status: 6, daysAgo: 37 },
  ])
})
