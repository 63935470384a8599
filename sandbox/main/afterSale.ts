/*
 * Takes reviews of hotel stays and requests for invoices, both only for orders that have reached a
 * fitting state. A request marks its order and joins a list kept for each world, from which the
 * desk makes its jobs; `settleInvoice` takes it off again and marks the order as done. Because a
 * request holds the order itself, that mark shows wherever the order is read. Invoice titles are
 * stored for each traveller, apart for persons and companies, and are filled in or updated by the
 * requests.
 */
import type { InvoiceTitle } from '../../src/services/afterSale'
import { addDeskJobs } from '../desk'
import { done, refuse, type Call, type Handlers } from '../endpoint'
import { myOrder, type Order, type OrderKind } from '../orders'
import { timeText } from '../time'
import { traveller, travellers } from '../users'
import { table, World } from '../world'
import { goodsOrder } from './goods/orders'
import { reviews } from './hotel/catalogue'
import { hotelOrder, HotelStatus } from './hotel/roomOrder'
import { venueOrder } from './recreation/venueOrders'
import { travelOrder } from './travel/orders'

/** The one hotel that issues its invoices itself. */
const SELF_INVOICING_HOTEL = 6

const titles = table<(InvoiceTitle & { owner: number; company: boolean })[]>(() => {
  const { id: owner, nickname } = travellers.regular
  return [
    { owner, company: false, UserInvoiceId: 1, name: nickname, email: 'xiaoyu@example.com' },
    {
      owner,
      company: true,
      UserInvoiceId: 2,
      name: '广州青禾设计有限公司',
      number: '91440101MA00000X0A',
      email: 'finance@example.com',
      bank_name: '工商银行天河支行',
      account: '3602000000000000001',
      address: '广州市天河区花城大道 18 号',
      phone: '020-81230800',
    },
  ]
})

function myTitles(call: Call, company: boolean) {
  const { id } = traveller(call)
  return titles(call.world).filter(title => title.owner === id && title.company === company)
}

/**
 * Typed as plain numbers so that it can be searched for any status and joined with the states in
 * `invoiceable`.
 */
const STAYED: number[] = [HotelStatus.stayed, HotelStatus.finished]

/**
 * Gives the obstacle as text, or undefined when a review may be written. An order already reviewed
 * is caught first, as it would otherwise be told that the stay is still to come.
 */
function whyNoReview(status: HotelStatus) {
  if (status === HotelStatus.reviewed) return '该订单已评论过!'
  return STAYED.includes(status) ? undefined : '入住后才能评价'
}

/** By `InvoiceOrderType`: the kind, and the states in which it has been used. */
const invoiceable: Record<string, [OrderKind<{ status: number; invoiced?: number }>, number[]]> = {
  0: [hotelOrder, [...STAYED, HotelStatus.reviewed]],
  1: [goodsOrder, [4]],
  2: [travelOrder, [5]],
  3: [venueOrder, [3, 9]],
}

/** Until the merchant has dealt with them. */
const invoiceRequests = table<
  { id: number; order: Order<{ invoiced?: number }>; name: string; email: string; at: Date }[]
>(() => [])

export function requestInvoice(
  world: World,
  order: Order<{ invoiced?: number }>,
  name: string,
  email: string,
  at = world.now(),
) {
  // Put in front, so the newest request is listed first. The order is held by reference, which
  // settling depends on.
  invoiceRequests(world).unshift({ id: world.nextId(), order, name, email, at })
}

// Most merchants have no office to issue them in.
addDeskJobs(world =>
  invoiceRequests(world).map(({ id, order, name }) => ({
    group: '发票申请',
    number: `FP${id}`,
    title: `${order.kind.title(order)}（${name}）`,
    amount: order.amount,
    steps: { 开具发票: () => void settleInvoice(world, invoiceRequests(world), String(id)) },
  })),
)

export const afterSale: Handlers = {
  'ManageUser/IsRoomOrderComment': ({ Orderno }, call) => {
    const Message = whyNoReview(myOrder(call, hotelOrder, { number: Orderno }).details.status)
    return { status: Message ? 1 : 0, Message }
  },

  'ManageUser/RoomOrderComment': ({ Orderno, CommentLevel, CommentPic, RoomOrderComment }, call) => {
    const { details } = myOrder(call, hotelOrder, { number: Orderno })
    // The same test that IsRoomOrderComment answers with, repeated because a review can be posted
    // without asking first.
    const obstacle = whyNoReview(details.status)
    if (obstacle) refuse(obstacle)
    const { avatar, nickname } = traveller(call)
    reviews(call.world).push({
      id: call.world.nextId(),
      hotelId: details.product.hotel.id,
      headimgurl: avatar,
      basenickname: nickname,
      title: details.product.room.name,
      comment_level: +CommentLevel,
      content: RoomOrderComment,
      imglist: CommentPic.split(',').filter(Boolean),
      create: timeText(call.world.now()),
    })
    // Closes the order to a second review, while `invoiceable` still lists this state, so an
    // invoice can be requested afterwards.
    details.status = HotelStatus.reviewed
    return done('评价成功')
  },

  'ManageUser/UserInvoiceList': (_, call) => {
    const listed = (ofCompany: boolean) => myTitles(call, ofCompany).map(({ owner, company, ...title }) => title)
    return { UserInvoiceList: listed(false), EnterpriseInvoiceList: listed(true) }
  },

  'ManageUser/IsSelfOperatedHotel': ({ pk_id }) =>
    +pk_id === SELF_INVOICING_HOTEL ? done('酒店自营') : refuse('非自营酒店'),

  'ManageUser/AddInvoiceNew': (fields, call) => {
    const { id: owner } = traveller(call)
    // An unknown type throws inside refuse, so the destructuring only ever sees a pair. For type
    // 3, an order in state 3 or 9 passes the check below, and one in state 4 is refused.
    const [kind, used] = invoiceable[fields.orderType] ?? refuse('该订单不支持开票')
    const order = myOrder(call, kind, { id: fields.fk_order_id })
    const { details } = order
    if (!used.includes(details.status)) refuse('订单完成后才能开票')
    if (details.invoiced) refuse('该订单已申请过发票')
    // 2 means requested and 1, set by settleInvoice, means dealt with. Both are truthy, so the
    // check above turns down a second request even after the first is settled.
    details.invoiced = 2

    const { name, number, email, bank_name, account, address, phone } = fields
    const typed = { name, number, email, bank_name, account, address, phone }
    requestInvoice(call.world, order, name, email)
    const company = fields.subordinate === '2'
    // Searched only among the caller's own titles of the same sort, so another traveller's id, or
    // a personal title's id sent for a company, matches nothing and leads to a new title. A match
    // is overwritten in place and keeps its id and owner.
    const known = myTitles(call, company).find(title => title.UserInvoiceId === +fields.UserInvoiceId)
    if (known) Object.assign(known, typed)
    else titles(call.world).unshift({ ...typed, owner, company, UserInvoiceId: call.world.nextId() })
    return done('申请成功')
  },
}

/**
 * Hands out the request objects themselves in a new array, so they can be passed on to
 * settleInvoice as `own`.
 */
export const invoicesFor = (world: World, orders: { id: number }[]) =>
  invoiceRequests(world).filter(request => orders.some(order => order.id === request.order.id))

/**
 * `own` bounds what the caller may settle, while the removal is made in the world's full list. The
 * entry is found there by identity, so `own` must be read anew from the same world just before:
 * for a request already removed, indexOf would give -1 and splice would take out the last one.
 */
export function settleInvoice(world: World, own: ReturnType<typeof invoicesFor>, id: string) {
  const all = invoiceRequests(world)
  const request = own.find(one => one.id === +id) ?? refuse('发票申请不存在')
  all.splice(all.indexOf(request), 1)
  request.order.details.invoiced = 1
  return done('已处理')
}
