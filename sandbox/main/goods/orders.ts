/*
 * Keeps the mall's goods orders, from payment through shipping to receipt or refund. An order can
 * hold articles of several shops: the purchase is itself the first line, the others are in
 * `moreLines`, and `linesOf` joins them for sums, names and groups. The steps given to
 * `purchaseKind` and the handlers move the status, which also decides the tab, the text shown and
 * whether the reward is waiting or settled.
 */
import { OrderType } from '../../../src/services/payment'
import { shops } from '../../data/shops'
import { done, pageOf, picture, total, yuan, type Handlers } from '../../endpoint'
import { mine, myOrder, ordersOf, type Order } from '../../orders'
import { addSamples, giveBack, move, purchaseKind, SAMPLE_ADDRESS, type Purchase } from '../../purchase'
import { timeText } from '../../time'
import { seed, type World } from '../../world'

export interface Line extends Pick<Purchase, 'shop' | 'product' | 'image' | 'price' | 'count'> {
  isVipPack?: boolean
  /** Has left its shop, perhaps while the order waits for another shop. */
  shipped?: boolean
}

/** The purchase itself is the first line of the order. */
export interface Goods extends Purchase, Line {
  address: string
  moreLines?: Line[]
}

/**
 * Lies outside `STATUS_TEXTS`, whose index is the status, so the detail page falls back to 已取消.
 */
const CANCELLED = -1
const REFUNDED = 6
const STATUS_TEXTS = [
  '未支付',
  '待发货',
  '待收货',
  '已收货',
  '已确定',
  '退款申请中',
  '退款完成',
  '退款失败',
  '拒绝退款',
]
/**
 * Keys are the client's tabs, values the statuses. Status 8 is listed with the refunds, although
 * its goods are still to be shipped.
 */
const TABS: Record<string, number[]> = { 1: [0], 2: [1], 3: [2], 4: [5, 6, 7, 8] }
/**
 * Paid and not yet sent: 8 is an order whose refund was refused before it was shipped.
 */
export const TO_SHIP = [1, 8]
export const EARNS = { waiting: [...TO_SHIP, 2, 3], settled: [4] }

/**
 * A refused refund depends on the status before the request: 1 becomes 8, while 2 and 3 are
 * restored.
 */
export const goodsOrder = purchaseKind<Goods>(
  { name: '商城订单', OrderType: OrderType.goods, unpaidInTime: CANCELLED },
  {
    发货: [TO_SHIP, 2],
    物流签收: [[2], 3],
    完成订单: [[3], 4],
    登记退款申请: [[1, 2, 3], 5],
    同意退款: [[5, 7], REFUNDED],
    退款失败: [[5], 7],
    // What was shipped stays so.
    拒绝退款: [[5], former => (former === 1 ? 8 : former)],
  },
  // The reward waits for a refund that is only asked for, too.
  { ...EARNS, waiting: [...EARNS.waiting, 5] },
)

/**
 * Use this wherever the whole order counts, as the fields of `Goods` alone describe just its first
 * article.
 */
export const linesOf = (goods: Goods): Line[] => [goods, ...(goods.moreLines ?? [])]

/**
 * A pack in any line counts, and a refund that is merely requested does not end it; only a
 * completed one does.
 */
export const boughtVipPack = (world: World, userId: number) =>
  ordersOf(world, goodsOrder, userId).some(
    ({ paid, details }) => paid && details.status !== REFUNDED && linesOf(details).some(line => line.isVipPack),
  )

const summary = ({ number, amount, details }: Order<Goods>) => ({
  OrderNo: number,
  status: details.status,
  ProductName: linesOf(details)
    .map(line => line.product)
    .join('、'),
  Num: total(linesOf(details), line => line.count),
  TotalAmount: amount,
})

/**
 * Groups by shop name, in the order in which the shops first appear among the lines.
 */
const supplierGroups = (lines: Line[]) =>
  [...new Set(lines.map(line => line.shop.name))].map(SupplierName => ({
    SupplierName,
    ProductList: lines
      .filter(line => line.shop.name === SupplierName)
      .map(({ image, product, count, price }) => ({ img: image, ProductName: product, pro_number: count, price })),
  }))

export const goodsOrders: Handlers = {
  'ManageUser/MallOrderList': ({ type, Page, PageSize }, call) => {
    // Needed for a `type` without a tab, where no statuses are passed to `mine`.
    const listed = mine(call, goodsOrder, TABS[type]).filter(order => order.details.status !== CANCELLED)
    return {
      mallOrders: pageOf(listed, Page, PageSize).map(order => ({
        ...summary(order),
        Id: order.id,
        Img: order.details.image,
        invoiced: order.details.invoiced ?? 0,
        supplierId: order.details.shop.id,
      })),
    }
  },

  'ManageUser/ElseOrderDetail': ({ orderid }, call) => {
    // Details and receipt find the order by id, cancelling and the payment status by number.
    const order = myOrder(call, goodsOrder, { id: orderid })
    const { status, contact, address } = order.details
    return {
      ...summary(order),
      Status: STATUS_TEXTS[status] ?? '已取消',
      SupplierGroups: supplierGroups(linesOf(order.details)),
      UserName: contact.name,
      UserMobile: contact.mobile,
      address,
      date_creation: timeText(order.created),
    }
  },

  'ManageUser/CancelPOrder': ({ orderno }, call) => {
    const order = myOrder(call, goodsOrder, { number: orderno })
    // Only an unpaid order can be cancelled here. The move stands before `giveBack`, so that
    // nothing is given back unless the move succeeds.
    move(order, [0], CANCELLED, '取消')
    giveBack(order)
    return done('订单已取消')
  },

  'Porder/ConfirmReceipt': ({ orderid }, call) => {
    // Accepts an order that is still on its way, too, so 2 can go straight to 4, where the reward
    // is settled.
    move(myOrder(call, goodsOrder, { id: orderid }), [2, 3], 4, '确认收货')
    return done('收货成功')
  },

  POrderStatus: ({ order_no }, call) => ({ status: myOrder(call, goodsOrder, { number: order_no }).paid ? 1 : 0 }),
}

seed(world => {
  const tea = { shop: shops.tea, product: '英德红茶礼盒 250g', image: 'goods-1', price: 168 }
  const pillow = { shop: shops.living, product: '酒店同款羽绒枕', image: 'goods-2', price: 129.9 }
  const suitcase = { shop: shops.living, product: '20 英寸轻便登机箱', image: 'goods-3', price: 399 }
  const mooncakes = { shop: shops.tea, product: '广式双黄莲蓉月饼', image: 'goods-4', price: 138 }
  // The first sample has two shops and so needs an `amount` of its own, 168 + 2 * 129.9 = 427.8.
  // Its extra line calls `picture` itself, while the first lines give just the image's name.
  const samplesOn = () => [
    {
      ...tea,
      moreLines: [{ ...pillow, image: picture(pillow.image), count: 2 }],
      amount: yuan(tea.price + pillow.price * 2),
      count: 1,
      status: 0,
      daysAgo: 0,
    },
    { ...suitcase, count: 1, status: 1, daysAgo: 1 },
    { ...pillow, count: 3, status: 2, daysAgo: 4 },
    { ...tea, count: 2, status: 5, daysAgo: 9 },
    { ...mooncakes, count: 2, status: 4, daysAgo: 26 },
  ]
  addSamples(world, goodsOrder, () => samplesOn().map(sample => ({ ...sample, address: SAMPLE_ADDRESS })))
})
