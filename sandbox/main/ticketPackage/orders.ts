/*
 * Defines what a package order is and serves the guest's list, details, cancelling and deleting.
 * The kind given to `purchaseKind` holds the moves between statuses, and the handlers here add the
 * guest's own moves through `move` and `hide`. The catalogue places its orders with this same
 * kind, so a change of statuses affects both. A seed adds sample orders dated relative to today.
 */
import { OrderType } from '../../../src/services/payment'
import { PACKAGE_REFUND, packages, productsOf } from '../../data/packages'
import { shops } from '../../data/shops'
import { done, pageOf, type Handlers } from '../../endpoint'
import { mine, myOrder, type Order } from '../../orders'
import { addSamples, hide, move, purchaseKind, stateFilter, type Purchase } from '../../purchase'
import { addDays, dayText, timeText } from '../../time'
import { seed } from '../../world'

/** `count` is the rooms, `price` one room for the whole stay. */
export interface PackageStay extends Purchase {
  /**
   * Holds the product's name, not its id; the detail call finds the product again by this text.
   */
  room: string
  checkIn: Date
  nights: number
}

/**
 * Each action lists the statuses it may start from, then the one it leads to. A refused refund
 * returns to the former status because guests can ask from 1, 3 or 6: an order at 6 goes to 2,
 * then back to 6, or to 4 if the refund is agreed.
 */
export const ticketPackageOrder = purchaseKind<PackageStay>(
  {
    name: '套票订单',
    OrderType: OrderType.ticketPackage,
    until: ({ checkIn }) => dayText(checkIn),
  },
  { 核销: [[1, 6], 5], 发货: [[1], 6], 拒单: [[1], 3], 同意退款: [[2], 4], 拒绝退款: [[2], former => former] },
  { waiting: [1, 2, 6], settled: [5] },
)

/**
 * Shared by the list and the details so both report an order alike. The day of leaving is not
 * stored but counted from check-in: two nights from the 5th end on the 7th.
 */
const summary = ({ id, number, amount, details }: Order<PackageStay>) => ({
  OrderId: id,
  OrderNo: number,
  Status: details.status,
  PoiName: details.shop.name,
  CheckInDate: dayText(details.checkIn),
  CheckOutDate: dayText(addDays(details.checkIn, details.nights)),
  Quantity: details.count,
  NightQuantity: details.nights,
  TotalPrice: amount,
})

export const ticketPackageOrders: Handlers = {
  'ZIV_TouristTicket/HotelOrderPage': ({ OrderStatus, PageIndex, PageSize }, call) =>
    pageOf(mine(call, ticketPackageOrder, stateFilter(OrderStatus, '99')), PageIndex, PageSize).map(order => {
      // `price` is one room for the stay, whereas `TotalPrice` from `summary` is the amount of the
      // order.
      const { shop, image, product, room, price } = order.details
      return {
        ...summary(order),
        Phone: shop.phone,
        Image: image,
        PackageName: product,
        ProductName: room,
        Price: price,
      }
    }),

  'ZIV_TouristTicket/HotelOrderDetail': ({ orderId, LoadRoom }, call) => {
    const order = myOrder(call, ticketPackageOrder, { id: orderId })
    const { shop, product, room, checkIn, count, nights, contact, remark = '' } = order.details
    // Relies on a package having the same id as its shop. An order for a shop without a package
    // would fail at `offer.id` below.
    const offer = packages.find(one => one.id === shop.id)!
    // Matching by name gives an empty list when no current product bears the stored name.
    const ProductList = productsOf(offer).filter(one => one.ProductName === room)
    return {
      ...summary(order),
      DataCreateTime: timeText(order.created, 'T'),
      Name: contact.name,
      Contact_mobile: contact.mobile,
      Remarks: remark,
      PoiPkId: offer.id,
      Address: offer.address,
      RefundNote: PACKAGE_REFUND,
      OrderDetail: [
        {
          ProductName: room,
          CheckInTime: timeText(checkIn, 'T'),
          CheckOutTime: timeText(addDays(checkIn, nights), 'T'),
          Quantity: count,
          NightQuantity: nights,
        },
      ],
      Meal: LoadRoom ? [{ SetMealName: product, MealPrice: offer.price, ProductList }] : undefined,
    }
  },

  'ZIV_TouristTicket/CancelHotelOrder': ({ orderId }, call) => {
    // Only asks for the refund: status 2 waits until the actions of the order kind lead it to 4 or
    // back.
    move(myOrder(call, ticketPackageOrder, { id: orderId }), [1, 3, 6], 2, '申请退款')
    return done('退款申请已提交')
  },

  'ZIV_TouristTicket/DeleteHotelOrder': ({ orderId }, call) => {
    // Statuses 1 and 2 are left out, so an order still to be used or with a refund under way is
    // not among those that may be hidden.
    hide(myOrder(call, ticketPackageOrder, { id: orderId }), [0, 3, 4, 5, 6])
    return done('删除成功')
  },
}

seed(world => {
  const springs = {
    shop: shops.resort,
    product: '温泉双人套票',
    room: '山景大床房 + 双早 + 温泉',
    image: 'hotel-5',
    price: 699,
  }
  const beach = {
    shop: shops.seaside,
    product: '亲子海滩套票',
    room: '海景双床房 + 三早 + 出海捕鱼',
    image: 'hotel-9',
    price: 1288,
  }
  const samples = [
    { ...springs, count: 1, nights: 1, status: 0, daysAgo: 0, remark: '请安排高楼层' },
    { ...beach, count: 1, nights: 2, status: 1, daysAgo: 3 },
    { ...springs, count: 2, nights: 1, status: 3, daysAgo: 8 },
    { ...beach, count: 1, nights: 2, status: 5, daysAgo: 45 },
  ]
  // Check-in is 14 days after the order was made, so samples stay plausible on any day: 3 days ago
  // gives a stay 11 days ahead, 45 days ago one that began 31 days back, which suits its status 5.
  addSamples(world, ticketPackageOrder, today =>
    samples.map(sample => ({ ...sample, checkIn: addDays(today, 14 - sample.daysAgo) })),
  )
})
