// What an order kind tells the summary, the cashier and the result page. The kinds themselves lie in kinds/.
import { isOneOf, type Outcome } from '@/common/calls/reply'
import type { PayableOrder } from '@/common/purchase/payment'
import type { PageUrl, Query } from '@/host'
import type { Id } from '@/services/envelope'

type Value = string | number | null | undefined

/** A label and its value. What is falsy is left out: `order.Email && ['收件邮箱：', order.Email]`. */
export type Line = readonly [label: string, value: Value] | false | '' | null | undefined

/**
 * "over" is what was cancelled, refused, refunded, or changed in a way that its own page tells. What is "untold" can
 * be paid, and is confirmed after a payment.
 */
export type Stage = 'due' | 'paid' | 'over' | 'untold'

/** In every kind, an order waits for its money in state 0 and in no other. */
export const stageOf = (state: unknown, ...paid: number[]): Stage =>
  state == null || state === '' ? 'untold' : isOneOf(state, 0) ? 'due' : isOneOf(state, ...paid) ? 'paid' : 'over'

export const isSettled = (stage?: Stage) => stage === 'paid' || stage === 'over'

export interface OrderSource<Order, Reply = Order> {
  ask(query: Query): Promise<Outcome<Reply>>
  /** Nothing when the reply holds no order. See `recordOf`. */
  read(reply: Reply): Order | undefined
  /** Nothing when it takes another call, which gets no answer. */
  stage(order: Order, query: Query): Stage | Promise<Stage | undefined>
}

export interface SummaryBlock {
  heading?: string
  /** Beside the heading. */
  tag?: { text: string; tone: 'brand' | 'sky' }
  /** What was bought. */
  title?: string
  lines: Line[]
}

export interface Summary {
  /** In place of "订单提交成功，请及时支付订单". */
  notice?: string
  blocks: SummaryBlock[]
  /** In place of "合计：". */
  totalLabel?: string
  total: Value
}

export interface SummaryKind<Order, Reply = Order> extends Omit<OrderSource<Order, Reply>, 'stage'> {
  summary(order: Order): Summary
  /** A failed load shows no message, only the hint. */
  failsQuietly?: boolean
}

export interface CashierKind<Order, Reply = Order> extends SummaryKind<Order, Reply>, OrderSource<Order, Reply> {
  payable(order: Order, query: Query): PayableOrder
  paidPage(order: Order, query: Query): PageUrl
  /** Where a refused payment ends, and the cashier of an order that is over. */
  orderPage(query: Query): PageUrl
  /** For the sheet's points row. */
  points?(order: Order): { hotelId?: Id; balance?: number }
}

export interface ResultKind<Order, Reply = Order> extends OrderSource<Order, Reply> {
  /** In place of "订单支付成功！". */
  heading?: string
  lines(order: Partial<Order>, query: Query): Line[]
  orderPage(query: Query): PageUrl
  /** In place of "查看订单". */
  orderButton?: string
  withoutMyTab?: boolean
  /** Whether `showdetail` in the query leads straight to the order page. */
  showsDetail?: boolean
  /** The order does not tell of its payment yet: it is asked for once more, and then confirmed as it is. */
  incomplete?(order: Order): boolean
  /**
   * A failed load shows the message and the hint, unless: "quiet" only the hint; "confirm" the message and the
   * confirmation all the same; "leave" the message, then the order page.
   */
  onFailure?: 'quiet' | 'confirm' | 'leave'
}

export async function askOrder<Order, Reply>({ ask, read, stage }: OrderSource<Order, Reply>, query: Query) {
  const outcome = await ask(query)
  const order = outcome.ok ? read(outcome.data) : undefined
  return { outcome, stage: order && (await stage(order, query)) }
}

const PAY_TYPES: Record<string, string> = { 1: '微信支付', 2: '支付宝支付', 3: '银联', 4: '积分支付' }

/** Whether a hotel order or a local deal has a way of payment, as only a paid one does. */
export const hasPayType = ({ PayType }: { PayType?: Value }) => Number(PayType) > 0

/** The `PayType` of a hotel order or a local deal. */
export const payTypeText = (code: Value) => PAY_TYPES[String(code)] ?? '未知'
