/*
 * Defines the order kind for things bought with points and lists a traveller's orders of that kind
 * by state and page. An order has a single move, from unused to used. Its expiry is not stored but
 * worked out from the creation time at each listing.
 */
import { shops } from '../../data/shops'
import { pageOf, type Handlers } from '../../endpoint'
import { mine, type OrderKind } from '../../orders'
import { addSamples, purchaseKind, stateFilter, type Purchase } from '../../purchase'
import { addDays, timeText } from '../../time'
import { seed } from '../../world'

/**
 * The note on each gift also speaks of 90 days in its text, so the two have to change together.
 */
const VALID_DAYS = 90

/** Bought with points, which its `price` counts: 0 is unused, 1 used. */
export const exchangeOrder: OrderKind<Purchase> = {
  ...purchaseKind({ name: '兑换订单' }, { 核销: [[0], 1] }),
  // Placed after the spread so that it replaces whatever purchaseKind supplies. The points are
  // taken before the order is placed, so there is nothing to pay later.
  payable: () => false,
}

export const exchangeOrders: Handlers = {
  'MembershipPointOrder/MembershipPointOrders': ({ iState, PageNumber, PageSize }, call) => ({
    Data: pageOf(mine(call, exchangeOrder, stateFilter(iState)), PageNumber, PageSize).map(
      ({ number, created, details }) => ({
        OrderNo: number,
        IsUsed: details.status,
        StartDate: timeText(created, 'T'),
        ExpriationDate: timeText(addDays(created, VALID_DAYS), 'T'),
        Number: details.count,
        ImageUrl: details.image,
        ShopName: details.shop.name,
        ShopTel: details.shop.phone,
        ProductName: details.product,
        Price: details.price,
        UserName: details.contact.name,
        LinkTel: details.contact.mobile,
      }),
    ),
  }),
}

seed(world => {
  const samples = [
    { shop: shops.resort, product: '双人早茶套餐', image: 'food-1', price: 200, count: 3, status: 0, daysAgo: 3 },
    { shop: shops.seaside, product: '海景双人下午茶', image: 'food-3', price: 680, count: 1, status: 0, daysAgo: 15 },
    { shop: shops.resort, product: '陈年红茶礼盒', image: 'goods-1', price: 500, count: 1, status: 1, daysAgo: 48 },
  ]
  // Amount 0 matches what a real exchange records; the sample prices are points, so the first one
  // cost 3 × 200 = 600.
  addSamples(world, exchangeOrder, () => samples.map(sample => ({ ...sample, amount: 0, paid: false })))
})
