/*
 * Handles orders for venue products, from payment through confirmation, use and receipt to refund,
 * as numbered states. The step table given to purchaseKind holds the merchant's moves, while the
 * handlers make the customer's own moves through move and hide. Both sides work on the same status
 * field, so a new state has to be fitted into the table, the tabs and the handlers together. Rows
 * and details are built from the order when it is read, with usedOf deciding how much of it counts
 * as used.
 */
import { OrderType } from '../../../src/services/payment'
import type { RecreationOrder } from '../../../src/services/recreation/orders'
import { shops } from '../../data/shops'
import { venueProducts } from '../../data/venues'
import { done, pageOf, type Call, type Handlers } from '../../endpoint'
import { mine, myOrder, type Order } from '../../orders'
import { addSamples, giveBack, hide, move, purchaseKind, reviewCheck, type Purchase } from '../../purchase'
import { pageLink, qrPicture } from '../../qr'
import { dayText, timeText } from '../../time'
import { seed } from '../../world'

export interface Visit extends Purchase {
  productId: number
  /**
   * The day the price was sold for, as text. It also serves as the order's until value, and the
   * detail page falls back to the creation day when it is missing.
   */
  day?: string
  /** Where it is sent; empty when it is used at the venue. */
  address?: string
  /**
   * Matters for partly used orders; once the status is used or received, usedOf ignores it and
   * takes the full count.
   */
  redeemed?: number
  redeemedAt?: Date
}

const CANCELLED = -2
const USED = 3
const REFUNDED = 6
const RECEIVED = 9
/**
 * Page tab to order states. Cancelled (-2) and received (9) orders belong to no tab here, and a
 * type outside 1 to 5 yields undefined instead of a list.
 */
const TABS: Record<string, number[]> = { 1: [0], 2: [1], 3: [2], 4: [USED], 5: [4, 5, 6, 7, 8] }

/**
 * Each step names the states it may start from and the state it leads to. A refused refund (8) can
 * still be redeemed, and a failed one (7) can be agreed to again, so neither is a dead end.
 */
export const venueOrder = purchaseKind<Visit>(
  {
    name: '微商城订单',
    OrderType: OrderType.venue,
    until: ({ day }) => day,
    unpaidInTime: CANCELLED,
    // A refunded order for 2 with 1 used keeps 1/2. usedOf is declared further down, which works
    // because this function runs after the module has loaded.
    kept: ({ details }) => (details.status === REFUNDED ? usedOf(details) / details.count : 1),
  },
  {
    确认订单: [[1], 2],
    拒单: [[1], 4],
    核销: [[2, 8], USED],
    登记收货: [[USED], 9],
    同意退款: [[4, 5, 7], REFUNDED],
    退款失败: [[5], 7],
    拒绝退款: [[5], 8],
  },
  { waiting: [1, 2, 5, 8], settled: [USED, RECEIVED, REFUNDED] },
)

/**
 * An order for 2 with 1 redeemed gives 1 in state 2, but 2 once its status is used or received.
 */
export const usedOf = ({ status, count, redeemed = 0 }: Visit) =>
  status === USED || status === RECEIVED ? count : redeemed

/**
 * The unchecked number is filled in for state 2 alone and is 0 elsewhere, unlike in visitDetail,
 * which works it out in any state.
 */
const row = ({ id, number, amount, created, details }: Order<Visit>): RecreationOrder => ({
  pk_id: id,
  order_no: number,
  status: details.status,
  appraiser: details.reviewed ? 1 : 0,
  invoiced: details.invoiced ?? 0,
  productid: details.productId,
  fun_ProductPoisId: details.shop.id,
  contact_name: details.contact.name,
  contact_mobile: details.contact.mobile,
  confirm_time: timeText(created),
  pro_number: details.count,
  UnCheckNum: details.status === 2 ? details.count - usedOf(details) : 0,
  ImageUrl: details.image,
  ProductPoisName: details.shop.name,
  productName: details.product,
  total_amount: amount,
})

export function visitDetail(call: Call, { number, amount, created, paid, details }: Order<Visit>) {
  // The product may no longer be found; the description and duration then fall back to empty text
  // and 0, while name, price and picture data come from the order.
  const product = venueProducts(call.world).find(one => one.id === details.productId)
  return {
    OrderNo: number,
    appraiser: details.reviewed ? 1 : 0,
    ProductId: details.productId,
    PoiID: details.shop.id,
    ProductPoisName: details.shop.name,
    address: details.address,
    ProductDescription: product?.description ?? '',
    UseMinute: product?.lasts ?? 0,
    UseDate: details.day ?? dayText(created),
    CheckNum: usedOf(details),
    UnCheckNum: details.count - usedOf(details),
    ToUseParam: qrPicture(pageLink(call, 'pages/merchantEnter/recreation/pro-manage-details', { ToUseParam: number })),
    status: details.status,
    ProductName: details.product,
    pro_number: details.count,
    UserName: details.contact.name,
    UserMobile: details.contact.mobile,
    remark: details.remark ?? '',
    TotalAmount: amount,
    pay_type: paid?.channel ?? '未支付',
    date_creation: timeText(created),
  }
}

export const venueOrders: Handlers = {
  'Fun/FunOrderList': ({ type, Page, PageSize }, call) => ({
    MallOrderList: pageOf(mine(call, venueOrder, TABS[type]), Page, PageSize).map(row),
  }),

  'Fun/GetFunOrdersAsync': ({ status, PageNumber, PageSize }, call) =>
    pageOf(
      mine(call, venueOrder, [+status]).filter(order => order.details.address),
      PageNumber,
      PageSize,
    ).map(row),

  'Fun/ConfirmFunOrderAsync': ({ pk_id }, call) => {
    // Receipt can be confirmed only from the used state, the same move as the merchant's own
    // receipt step.
    move(myOrder(call, venueOrder, { id: pk_id }), [USED], RECEIVED, '确认收货')
    return done('收货成功')
  },

  'Fun/FunOrderDetail': ({ orderid }, call) => visitDetail(call, myOrder(call, venueOrder, { id: orderid })),

  'Fun/ConfirmFunOrder': ({ order_no, status }, call) => {
    const order = myOrder(call, venueOrder, { number: order_no })
    // One call serves three actions: any status but '0' asks for a refund, while '0' cancels or
    // deletes depending on the order's state.
    if (status !== '0') {
      move(order, [1, 2], 5, '申请退款')
      return done('申请成功')
    }
    // A paid order that is still open is refused here too: its owner saw it unpaid and meant to cancel it.
    if (order.details.status <= 2 && order.details.status !== CANCELLED) {
      move(order, [0], CANCELLED, '取消')
      giveBack(order)
      return done('取消成功')
    }
    // Reached by cancelled orders and those above state 2. The list names the finished states, so
    // an order in the middle of a refund, such as 5, is not among them.
    hide(order, [CANCELLED, USED, 6, 9])
    return done('删除成功')
  },

  'Fun/IsProductComment': ({ order_on }, call) => reviewCheck(myOrder(call, venueOrder, { number: order_on }), USED),
}

seed(world => {
  const spa = { shop: shops.spa, productId: 7211, product: '温泉门票 + 60 分钟精油按摩', image: 'venue-1', price: 238 }
  const gym = { shop: shops.gym, productId: 7221, product: '私教体验课', image: 'venue-2', price: 99 }
  const karaoke = { shop: shops.karaoke, productId: 7231, product: '中包欢唱 3 小时', image: 'venue-3', price: 168 }
  // The statuses 0, 1, 2, 5 and 3 put one sample under each of the five tabs.
  addSamples(world, venueOrder, () => [
    { ...spa, count: 2, status: 0, daysAgo: 0, remark: '周六下午到店' },
    { ...karaoke, count: 1, status: 1, daysAgo: 1 },
    { ...gym, count: 1, status: 2, daysAgo: 3 },
    { ...karaoke, count: 1, status: 5, daysAgo: 8 },
    { ...spa, count: 1, status: USED, daysAgo: 20 },
  ])
})
