/*
 * Defines travel orders and serves what a traveller does with them: listing, details, payment
 * facts, cancelling, receiving goods and reviewing. One kind covers both tickets and mailed goods,
 * told apart by `mailed` and `goodsId`. Payment and handling move an order between the statuses
 * given to `purchaseKind`, and the handlers check the status before they act. Reaching `USED`
 * opens the review, and `reviewed` then takes the order out of the tab of those awaiting one.
 */
import { OrderType } from '../../../src/services/payment'
import type { TravellingPerson } from '../../../src/services/travel'
import { attractions } from '../../data/attractions'
import { shops } from '../../data/shops'
import { done, pageOf, refuse, type Handlers } from '../../endpoint'
import { mine, myOrder, type Order } from '../../orders'
import {
  addSamples,
  hide,
  move,
  mustBeIn,
  purchaseKind,
  reviewCheck,
  SAMPLE_ADDRESS,
  SAMPLE_ID_CARD,
  type Purchase,
} from '../../purchase'
import { addDays, dayText, timeText } from '../../time'
import { travellers } from '../../users'
import { seed } from '../../world'

export interface Trip extends Purchase {
  /**
   * The day of use. Mailed goods carry one as well, but it sets no limit for them.
   */
  day: Date
  /** May be cancelled after payment. */
  refundable: boolean
  /** Goods that are mailed, not a ticket. */
  mailed?: boolean
  /** Of what was bought in the mall. */
  goodsId?: number
  email?: string
  people?: TravellingPerson[]
}

/**
 * The end state of both sorts: a ticket that was used or goods that were received.
 */
const USED = 5
/**
 * From the tab sent as `type` to the statuses it shows. Tab 2 is narrowed further in
 * `SelectOrder`.
 */
const TABS: Record<string, number[]> = { 1: [0], 2: [USED], 3: [1, 6] }

/**
 * A refused refund goes back to 1 and not to a remembered status, because `ClearOrder` asks for
 * refunds from status 1 alone. A refund can be agreed from 2 and also from 3, where the shop
 * turned the order down.
 */
export const travelOrder = purchaseKind<Trip>(
  {
    name: '旅游订单',
    OrderType: OrderType.travel,
    // Mailed goods have no last day, so `undefined` is given for them.
    until: ({ day, mailed }) => (mailed ? undefined : dayText(day)),
  },
  { 核销: [[1], USED], 发货: [[1], 6], 拒单: [[1], 3], 同意退款: [[2, 3], 4], 拒绝退款: [[2], 1] },
  { waiting: [1, 2, 6], settled: [USED] },
)

/**
 * The flags and the status are sent as text, but `type` as a number. It is 2 when `goodsId` is
 * set, which `mailed` alone does not bring about.
 */
const summary = ({ number, amount, details }: Order<Trip>) => ({
  order_no: number,
  status: String(details.status),
  RefundType: details.refundable ? '1' : '0',
  appraiser: details.reviewed ? '1' : '0',
  type: details.goodsId ? 2 : 1,
  PoiName: details.shop.name,
  total_price: amount,
})

export const travelOrders: Handlers = {
  'ZIV_Exhibition/SelectOrder': ({ type, Page, PageSize }, call) => {
    // Tab 2 holds used orders that still await a review, so reviewed ones drop out. This happens
    // before paging, or pages would come out short.
    const listed = mine(call, travelOrder, TABS[type]).filter(order => type !== '2' || !order.details.reviewed)
    return pageOf(listed, Page, PageSize).map(order => {
      // `total_Dprice` is the price of one piece; the whole amount is `total_price` from
      // `summary`.
      const { invoiced = 0, shop, product, image, day, price, count } = order.details
      return {
        ...summary(order),
        pk_id: order.id,
        invoiced,
        ZIV_ProductPoisId: shop.id,
        ProductName: product,
        headimgurl: image,
        UseDate: dayText(day),
        total_Dprice: price,
        number: count,
      }
    })
  },

  'ZIV_Exhibition/OrderDetails': ({ order_no }, call) => {
    const order = myOrder(call, travelOrder, { number: order_no })
    // The defaults turn missing optional details into empty texts and an empty list, so those
    // fields are present in the reply.
    const {
      shop,
      day,
      goodsId,
      mailed,
      status,
      product,
      count,
      contact,
      email = '',
      remark = '',
      people = [],
    } = order.details
    // `ProductPoisId` points to the goods for a mall purchase and to the shop otherwise. The
    // address stays empty when the shop is not an attraction.
    return {
      ...summary(order),
      ziv_product: product,
      UseDate: dayText(day),
      num: count,
      date_creation: timeText(order.created),
      contact_name: contact.name,
      contact_mobile: contact.mobile,
      Email: email,
      remark,
      Travelling_PeopleList: people,
      ProductPoisId: goodsId ?? shop.id,
      address: attractions.find(one => one.id === shop.id)?.address ?? '',
      goodsAddress: mailed ? SAMPLE_ADDRESS : '',
      RoomNameList: [],
      onsuccess: status === 1,
    }
  },

  'ZIV_Exhibition/PaymentSituation': ({ order_no }, call) => {
    const { amount, paid, created } = myOrder(call, travelOrder, { number: order_no })
    // An order without `paid` has no channel to report and is refused. The date below is that of
    // the order, not of the payment.
    const pay_type = paid?.channel ?? refuse('订单尚未支付')
    return { order_no, total_price: amount, pay_type, date_creation: timeText(created) }
  },

  'ZIV_Exhibition/ClearOrder': ({ PartnerOrderId }, call) => {
    const order = myOrder(call, travelOrder, { number: PartnerOrderId })
    // One call serves three wishes. Outside status 1 it hides the order, which counts as
    // cancelling when nothing was paid and as deleting when it was. At status 1 it asks for a
    // refund and the order stays in the list.
    if (order.details.status !== 1) {
      hide(order, [0, 4, USED])
      return done(order.paid ? '订单已删除' : '订单已取消')
    }
    if (!order.details.refundable) refuse('该产品支付后不可取消')
    // Set directly, since the branch above has already made sure that the status is 1.
    order.details.status = 2
    return done('已提交退款申请，请等待审核')
  },

  'ZIV_Exhibition/ConfirmReceipt': ({ orderno }, call) => {
    // Goods sent out are at 6; receiving them leads to `USED`, the status the review calls
    // require.
    move(myOrder(call, travelOrder, { number: orderno }), [6], USED, '确认收货')
    return done('收货成功')
  },

  'ZIV_Exhibition/ResendVoucher': ({ order_no }, call) => {
    // Checks the status without changing it, so a voucher can be asked for repeatedly while the
    // order is at 1.
    mustBeIn(myOrder(call, travelOrder, { number: order_no }), [1], '获取凭证')
    return done('凭证已重新发送，请查收短信')
  },

  'ZIV_Exhibition/Addchaxun': ({ order_on }, call) => {
    const order = myOrder(call, travelOrder, { number: order_on })
    // The same check as in `IsProductComment`, repeated here so that a review sent without asking
    // first meets the same rule.
    const { success, Message } = reviewCheck(order, USED)
    if (!success) refuse(Message!)
    // Takes the order out of tab 2 and sets `appraiser` to '1' in its summary.
    order.details.reviewed = true
    return done('评价成功')
  },

  'ZIV_Exhibition/IsProductComment': ({ order_on }, call) =>
    reviewCheck(myOrder(call, travelOrder, { number: order_on }), USED),
}

seed(world => {
  const { nickname, mobile } = travellers.regular
  // The second person has no mobile number, so the samples also cover an entry with that field
  // missing.
  const people = [
    { CName: nickname, Certificate_number: SAMPLE_ID_CARD, Mobile: mobile },
    { CName: '周子航', Certificate_number: '440104199008210035' },
  ]
  const park = { shop: shops.park, product: '欢乐世界成人一日票', image: 'sight-3', price: 268, people }
  const mountain = { shop: shops.mountain, product: '门票 + 往返索道', image: 'sight-2', price: 145, people }
  const gift = { shop: shops.oldTown, product: '古镇手作糕点伴手礼', image: 'sight-4', price: 59.9, mailed: true }
  const tower = { shop: shops.tower, product: '观景台夜场票', image: 'sight-1', price: 150 }
  const samples = [
    { ...park, status: 0, daysAgo: 0, email: 'xiaoyu@example.com' },
    { ...mountain, status: 1, daysAgo: 2, remark: '希望安排上午的索道' },
    { ...gift, status: 6, daysAgo: 5 },
    { ...tower, status: USED, daysAgo: 18 },
    { ...park, status: 4, daysAgo: 41 },
  ]
  // The day of use is 7 days after the order was made: 2 days ago gives a trip 5 days ahead, 18
  // days ago one that was 11 days back, in keeping with `USED`. Count and `refundable` are the
  // same for all samples.
  addSamples(world, travelOrder, today =>
    samples.map(sample => ({ ...sample, count: 2, refundable: true, day: addDays(today, 7 - sample.daysAgo) })),
  )
})
