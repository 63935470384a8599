import { randomUUID } from 'node:crypto'
import { OrderType } from '../../src/services/payment'
import {
  done,
  escapeHtml,
  refuse,
  totalAmount,
  webPage,
  type Call,
  type Fields,
  type Handlers,
  type Resources,
} from '../endpoint'
import { addOrder, markPaid, orders, ordersOf, type Order, type OrderKind } from '../orders'
import { traveller } from '../users'
import { table, type World } from '../world'

/** A payment that is prepared and waits for the payer; one covers both orders of a round trip. */
interface Prepayment {
  prepayid: string
  orders: Order[]
  /** What the payer was asked for. */
  amount: number
  channel: '微信支付' | '支付宝'
  settled?: boolean
}

const prepayments = table(() => new Map<string, Prepayment>())

/** Whatever has expired is over once the table is read. */
const awaitsMoney = (world: World, order: Order) =>
  orders(world).includes(order) && !order.paid && !order.hidden && order.kind.payable(order, world)
const titleOf = (due: Order[]) => due.map(order => order.kind.title(order)).join('、')

function mustAwaitMoney(world: World, order: Order) {
  if (!awaitsMoney(world, order)) refuse(order.paid ? '订单已支付，请勿重复支付' : '订单已取消，无法支付')
}

/** Gives the id under which the played payment finds it. */
export function prepare(world: World, due: Order[], channel: Prepayment['channel']) {
  const prepayid = randomUUID()
  prepayments(world).set(prepayid, { prepayid, orders: due, amount: totalAmount(due), channel })
  return prepayid
}

/** What the messaging app is called with to pay. */
export const signedPayment = (world: World, due: Order[]) => ({
  timeStamp: String(Math.floor(+world.now() / 1000)),
  nonceStr: randomUUID(),
  package: `prepay_id=${prepare(world, due, '微信支付')}`,
  signType: 'MD5',
  paySign: randomUUID(),
})

/** Not once an order was cancelled or paid in another way, or has another price. */
const isOpen = (world: World, { orders, amount }: Prepayment) =>
  orders.every(order => awaitsMoney(world, order)) && totalAmount(orders) === amount

/** Takes the money while the payment is open. Says whether it is taken. */
function settle(world: World, payment?: Prepayment) {
  if (payment && !payment.settled && isOpen(world, payment)) {
    payment.settled = true
    for (const order of payment.orders) markPaid(world, order, payment.channel)
  }
  return payment?.settled ?? false
}

function startPayment(fields: Fields<'Pay/GoPay'>, { world, origin }: Call, mayPay: (order: Order) => boolean) {
  const ofType = orders(world).filter(order => String(order.kind.OrderType) === fields.OrderType && mayPay(order))
  const due = [...new Set(fields.OrderNumber.split(','))].map(
    number => ofType.find(order => order.number === number) ?? refuse('订单不存在'),
  )
  for (const order of due) mustAwaitMoney(world, order)

  const amount = totalAmount(due)
  if (amount === 0) {
    for (const order of due) markPaid(world, order, '无需支付')
    return done('支付成功')
  }
  if (fields.PayChannel === '0') return { prepayid: prepare(world, due, '微信支付'), title: titleOf(due), amount }
  if (fields.PayChannel === '1') return { pay_url: `${origin}/sandbox/pay?prepayid=${prepare(world, due, '支付宝')}` }
  return refuse('暂不支持该支付方式')
}

/** Placed with the partner, so it enters the table only when its payment is asked for. */
const filmOrder: OrderKind<{ partnerNumber: string }> = {
  name: '电影票',
  title: () => '电影票 2 张',
  payable: order => !order.paid,
  onPaid() {},
}

export const payment: Handlers = {
  'Pay/GoPay': (fields, call) => {
    const { id } = traveller(call)
    return startPayment(fields, call, order => order.owner === id)
  },

  'Pay/GoPayNoLogin': (fields, call) =>
    startPayment(fields, call, order => order.kind.OrderType === OrderType.serviceEntry),

  'AgentPay/GoPay': (fields, call) => {
    traveller(call)
    return startPayment(fields, call, order => order.kind.OrderType === OrderType.hotel)
  },

  'Jutk/FilmOrderPay': ({ OrderNo }, call) => {
    const { world } = call
    const owner = traveller(call).id
    const order =
      ordersOf(world, filmOrder).find(one => one.details.partnerNumber === OrderNo) ??
      addOrder(world, filmOrder, { owner, amount: 79.8, details: { partnerNumber: OrderNo || refuse('订单不存在') } })
    if (order.owner !== owner) refuse('订单不存在')
    mustAwaitMoney(world, order)
    return signedPayment(world, [order])
  },
}

function paymentPage(world: World, payment?: Prepayment) {
  if (!payment) return undefined
  const button = `<form method="post" action="/sandbox/pay/submit">
<button name="prepayid" value="${payment.prepayid}">确认付款</button></form>`
  const open = isOpen(world, payment) ? button : '<p>订单已支付、已取消或已改价，请返回应用查看。</p>'
  return webPage(
    '沙盒收银台',
    `<section><h2>${escapeHtml(titleOf(payment.orders))}</h2>
<p>订单编号：${payment.orders.map(order => order.number).join('、')}</p>
<p>金额：<b>￥${totalAmount(payment.orders).toFixed(2)}</b></p>
${payment.settled ? '<p role="status"><b>付款成功</b>，请返回应用查看订单。</p>' : open}</section>
<p>这是模拟的${payment.channel}页面，不会产生真实扣款。</p>`,
  )
}

export const paymentResources: Resources = {
  pay: ({ prepayid = '' }, { world }) => paymentPage(world, prepayments(world).get(prepayid)),

  'pay/submit': ({ prepayid = '' }, { world }) => {
    const payment = prepayments(world).get(prepayid)
    settle(world, payment)
    return paymentPage(world, payment)
  },

  /** Where the stand-in of the phone's payment reports that the payer has agreed. */
  'pay/confirm': ({ prepayid = '' }, { world }) => ({
    json: { paid: settle(world, prepayments(world).get(prepayid)) },
  }),
}
