/*
 * Runs the order desk of a recreation venue: lists of visits and vouchers, redemption, refund
 * steps, price changes, review replies and invoices. Handlers reach orders through ordersAtVenue
 * or orderAtVenue, which keep to the venue of the calling manager, so an order of another venue is
 * refused as not found. The numeric status in an order's details decides what may happen next, and
 * it is tested before anything is changed. The seed at module level fills a world with sample
 * visits and vouchers of one shop, which the same handlers then serve.
 */
import { shops } from '../../data/shops'
import { done, pageOf, picture, refuse, type Call, type Handlers } from '../../endpoint'
import { addSampleOrder, type Order, type OrderKind } from '../../orders'
import { move, mustBeIn, type Purchase } from '../../purchase'
import { addDays, timeText } from '../../time'
import { seed, type World } from '../../world'
import { invoicesFor, requestInvoice, settleInvoice } from '../afterSale'
import { aboveZero, everyOrder, GUEST, guestAt } from '../office/shared'
import { mustBeValidOn, presellOrder, redeem, voucherRow, type Voucher } from '../recreation/presellOrders'
import { usedOf, venueOrder, visitDetail, type Visit } from '../recreation/venueOrders'
import { venueReviews } from '../recreation/venues'
import { myVenue } from './profile'

/**
 * A state without an entry, such as 1 or 2, reaches the list with an empty statusname.
 */
const STATE_NAMES: Record<number, string> = { 3: '已消费', 6: '已退款', 7: '退款失败', 8: '退款拒绝', 9: '已收货' }

/** By the code of a step: the state that it needs, and the one that it leads to. */
const STEPS: Record<string, [number, number]> = { 2: [1, 2], 4: [1, 4], 1: [5, 6], 8: [5, 8] }

/**
 * Asks of the details no more than a shop, so one call can mix kinds of order that have little
 * else in common, as the books in money.ts do.
 */
export function ordersAtVenue<Details extends Pick<Purchase, 'shop'>>(call: Call, ...kinds: OrderKind<Details>[]) {
  const { id } = myVenue(call)
  return everyOrder(call.world, ...kinds).filter(order => order.details.shop.id === id)
}

/**
 * The key may be an order number or an id, since requests send either. A key that is not numeric
 * becomes NaN, which equals no id. One kind is searched at a time, so a voucher is not found among
 * the visits.
 */
const orderAtVenue = <Details extends Purchase>(call: Call, kind: OrderKind<Details>, key: string) =>
  ordersAtVenue(call, kind).find(order => order.number === key || order.id === +key) ??
  refuse('订单不存在或不属于本商家')

/**
 * Filters before it pages, so that Page and PageSize count matching rows. Without a Key the search
 * text is '', which each string includes, and the states alone decide.
 */
const listOf = (
  call: Call,
  states: number[],
  { Page, PageSize, Key = '' }: { Page: string; PageSize: string; Key?: string },
) => ({
  MallOrderList: pageOf(
    ordersAtVenue(call, venueOrder).filter(
      ({ number, details }) =>
        states.includes(details.status) &&
        [number, details.product, details.contact.name, details.contact.mobile].some(one => one.includes(Key.trim())),
    ),
    Page,
    PageSize,
  ).map(({ id, number, amount, created, details }) => ({
    pk_id: id,
    orderid: id,
    order_no: number,
    pro_number: details.count,
    confirm_time: timeText(created),
    total_amount: amount,
    ImageUrl: details.image,
    productName: details.product,
    contact_name: details.contact.name,
    contact_mobile: details.contact.mobile,
    UseDate: details.day,
    UseTime: details.day,
    remark: details.remark,
    statusname: STATE_NAMES[details.status] ?? '',
  })),
})

/**
 * Accepts a whole number from 1 up to `left`. With 3 bought and 1 used, `left` is 2: '2' passes,
 * while '3', '0', '1.5' and an empty text are refused.
 */
const countUpTo = (sent: string, left: number) =>
  Number.isInteger(+sent) && +sent > 0 && +sent <= left ? +sent : refuse('核销数量不正确')

/**
 * Without a count the whole visit is used up; with one, that many are added to what usedOf
 * reports. Of 3 tickets with 1 used, a count of '2' gives 3 and leads to state 3, while '1' gives
 * 2 and leaves the state alone, so the last ticket can follow later.
 */
function useUp(world: World, order: Order<Visit>, count?: string) {
  const { details } = order
  mustBeIn(order, [2, 8], '核销')
  const used = usedOf(details)
  details.redeemed = count === undefined ? details.count : used + countUpTo(count, details.count - used)
  details.redeemedAt = world.now()
  if (details.redeemed === details.count) details.status = 3
  return done('核销成功')
}

/**
 * Stretches the bare days of voucherRow to cover the first and the last day in full. ValidTime
 * stays undefined until usedUpAt is set.
 */
function officeVoucherRow(world: World, order: Order<Voucher>) {
  const row = voucherRow(world, order)
  const { usedUpAt } = order.details
  return {
    ...row,
    ValidStartTime: `${row.ValidStartTime}T00:00:00`,
    ValidEndTime: `${row.ValidEndTime}T23:59:59`,
    ValidTime: usedUpAt && timeText(usedUpAt, 'T'),
  }
}

const myReviews = (call: Call, { id } = myVenue(call)) => venueReviews(call.world).filter(one => one.venueId === id)

seed(world => {
  const add = <Details extends Purchase>(
    kind: OrderKind<Details>,
    index: number,
    isPaid: boolean,
    ownOn: (today: Date) => Omit<Details, 'shop' | 'contact'>,
  ) =>
    addSampleOrder(world, kind, today => {
      // Each index lies a day further back: index 0 was created yesterday, index 4 five days ago.
      const created = addDays(today, -1 - index)
      const own = ownOn(today)
      return {
        owner: GUEST,
        amount: own.price * own.count,
        created,
        paid: isPaid ? { at: created, channel: '微信支付' } : undefined,
        details: { ...own, shop: shops.spa, contact: guestAt(index) } as unknown as Details,
      }
    })
  // Sixteen visits: five with states of their own, then eleven in state 3. Index 1, in state 0, is
  // the unpaid one. The count runs 1, 2, 3 and starts again, so index 2 has 3 tickets at 98, an
  // amount of 294.
  for (const [index, status] of [1, 0, 2, 5, 6, ...Array<number>(11).fill(3)].entries()) {
    const order = add(venueOrder, index, status > 0, () => ({
      status,
      productId: 7213,
      product: '夜场温泉门票',
      image: picture('pool-2'),
      price: 98,
      count: 1 + (index % 3),
    }))
    if (index === 5) requestInvoice(world, order, '朱琳', 'zhulin@example.com', order.created)
  }
  // A voucher is in state 0 both before and after payment, so isPaid cannot come from the state as
  // it does for visits. Index 0 is paid and unused, index 1 unpaid, index 2 paid with all 3
  // redeemed.
  for (const [index, status] of [0, 0, 1].entries())
    add(presellOrder, index, index !== 1, today => ({
      status,
      presaleId: 1,
      product: '江景餐厅双人自助晚餐',
      option: '',
      image: picture('dining-1'),
      price: 199,
      count: 3,
      redeemed: status * 3,
      usedUpAt: status ? addDays(today, -1) : undefined,
      online: true,
    }))
})

/**
 * The type sent to Fun/OrderList is mostly the state plus one: type 1 lists state 0 and type 2
 * state 1. Types 3 and 4 each gather two states.
 */
export const counterHandlers: Handlers = {
  'Fun/OrderList': (fields, call) => listOf(call, { 3: [2, 8], 4: [3, 9] }[fields.type] ?? [+fields.type - 1], fields),

  'Fun/RefundOrderList': (fields, call) => listOf(call, fields.type === '1' ? [5] : [6, 7, 8], fields),

  'Fun/ConsumedPois': ({ order_no, Status, status }, call) => {
    // An unknown code is refused before an order is looked up. Codes 1 and 8 both start from state
    // 5 and lead to 6 or 8, so after one of them the other no longer finds the state it needs.
    const [from, to] = STEPS[Status || status] ?? refuse('参数不正确')
    move(orderAtVenue(call, venueOrder, order_no), [from], to, '操作')
    return done('操作成功')
  },

  'Fun/UpdatePrice': ({ pk_id, total_price }, call) => {
    const order = orderAtVenue(call, venueOrder, pk_id)
    // The state is tested before the amount is touched. The new total replaces order.amount alone;
    // details.price keeps the price of one ticket.
    mustBeIn(order, [0], '修改价格')
    order.amount = aboveZero(total_price)
    return done('修改成功')
  },

  'Fun/ConfirmReceipt': ({ orderid }, call) => useUp(call.world, orderAtVenue(call, venueOrder, orderid)),

  'Fun/ConfirmReceiptByQrCode': ({ order_no, num }, call) =>
    useUp(call.world, orderAtVenue(call, venueOrder, order_no), num),

  'Fun/MgrFunOrderDetail': ({ order_no }, call) => {
    const order = orderAtVenue(call, venueOrder, order_no)
    const { image, redeemedAt } = order.details
    // These keys come after the spread so that they win. UseDate is the moment of the latest
    // redemption here, not the booked day as in listOf, and is empty before the first one.
    return { ...visitDetail(call, order), ImageUrl: image, UseDate: redeemedAt ? timeText(redeemedAt) : '' }
  },

  'Fun/SelectPoiidComment': ({ Reply, Page, PageSize }, call) =>
    pageOf(
      myReviews(call).filter(one => !!one.Reply === (Reply === '1')),
      Page,
      PageSize,
    ).map(one => ({ ...one, ProductCommentID: one.id, ProductName: one.product, StartGrade: Math.floor(+one.Rate) })),

  'Fun/MerchantReply': ({ ProductCommentID, comment }, call) => {
    // Reviews with a reply are passed over, so a second reply, an unknown id and a review of
    // another venue end in the same refusal.
    const review = myReviews(call).find(one => one.id === +ProductCommentID && !one.Reply) ?? refuse('该评论已回复')
    review.Reply = comment
    return done('回复成功')
  },

  'Fun/Funinvoice': ({ Page, PageSize }, call) => ({
    MallOrderList: pageOf(invoicesFor(call.world, ordersAtVenue(call, venueOrder)), Page, PageSize).map(
      ({ id, order, name, email, at }) => ({ pkid: id, order_id: order.id, name, email, confirm_time: timeText(at) }),
    ),
  }),

  'Fun/InvoiceUpdate': ({ pk_id }, call) =>
    settleInvoice(call.world, invoicesFor(call.world, ordersAtVenue(call, venueOrder)), pk_id),

  'Presell/Getmpresellorders': ({ State, Name, PageNumber, PageSize }, call) => {
    // A State below zero, such as -1, turns the test of the state off.
    const found = ordersAtVenue(call, presellOrder).filter(
      ({ number, details }) =>
        (+State < 0 || details.status === +State) &&
        [number, details.product, details.contact.name].some(one => one.includes(Name.trim())),
    )
    return { Data: pageOf(found, PageNumber, PageSize).map(order => officeVoucherRow(call.world, order)) }
  },

  'Presell/GetMpressOrder': ({ pk_id }, call) => officeVoucherRow(call.world, orderAtVenue(call, presellOrder, pk_id)),

  'Presell/Confirm': ({ pk_id, iUnCheckNum }, call) => {
    const order = orderAtVenue(call, presellOrder, pk_id)
    // Payment needs its own test, because an unpaid voucher is in state 0 as well and would pass
    // the next line.
    if (!order.paid) refuse('订单尚未支付')
    mustBeIn(order, [0], '核销')
    mustBeValidOn(call.world, order, call.world.now())
    redeem(call.world, order, countUpTo(iUnCheckNum, order.details.count - order.details.redeemed))
    // The status was 0 a few lines above, so a different value here comes from redeem. This must
    // stay after that call; a voucher that is still in state 0 gets no usedUpAt.
    if (order.details.status) order.details.usedUpAt = call.world.now()
    return done('核销成功')
  },
}
