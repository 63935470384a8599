// What an order kind tells the summary, the cashier and the result page. The kinds themselves lie in kinds/.
import type { Outcome } from '@/common/calls/reply'
import type { PayableOrder } from '@/common/purchase/payment'
import type { PageUrl, Query } from '@/host'
import type { Id } from '@/services/envelope'

type Value = string | number | null | undefined

/** A label and its value. What is falsy is left out: `order.Email && ['收件邮箱：', order.Email]`. */
export type Line = readonly [label: string, value: Value] | false | '' | null | undefined

export interface OrderSource<Order, Reply = Order> {
  ask(query: Query): Promise<Outcome<Reply>>
  /** Nothing when the reply holds no order. See `recordOf`. */
  read(reply: Reply): Order | undefined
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

export interface SummaryKind<Order, Reply = Order> extends OrderSource<Order, Reply> {
  summary(order: Order): Summary
  /** A failed load shows no message, only the hint. */
  failsQuietly?: boolean
}

export interface CashierKind<Order, Reply = Order> extends SummaryKind<Order, Reply> {
  payable(order: Order, query: Query): PayableOrder
  /** Gives nothing when that cannot be told. An order that is found paid goes to its result page. */
  paid(order: Order, query: Query): boolean | Promise<boolean | undefined>
  paidPage(order: Order, query: Query): PageUrl
  /** Where a refused payment ends. */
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
  /** The service says that it has no money for this order: it is asked for once more, and never confirmed. */
  unpaid?(order: Order): boolean
  /** The order does not tell of its payment yet: it is asked for once more, and then confirmed as it is. */
  incomplete?(order: Order): boolean
  /**
   * A failed load shows the message and the hint, unless: "quiet" only the hint; "confirm" the message and the
   * confirmation all the same; "leave" the message, then the order page.
   */
  onFailure?: 'quiet' | 'confirm' | 'leave'
}

/** Loads the order anew and tests it. Gives nothing when it cannot be loaded. */
export async function askWhether<Order, Reply>(
  { ask, read }: OrderSource<Order, Reply>,
  query: Query,
  test: (order: Order) => boolean | Promise<boolean | undefined>,
) {
  const outcome = await ask(query)
  const order = outcome.ok ? read(outcome.data) : undefined
  return order === undefined ? undefined : test(order)
}

const PAY_TYPES: Record<string, string> = { 1: '微信支付', 2: '支付宝支付', 3: '银联', 4: '积分支付' }

/** The `PayType` of a hotel order or a local deal. */
export const payTypeText = (code: Value) => PAY_TYPES[String(code)] ?? '未知'
