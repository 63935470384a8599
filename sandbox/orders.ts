import { refuse, yuan, type Call } from './endpoint'
import { timeText } from './time'
import { traveller } from './users'
import { table, type World } from './world'

/** A row of the one order table. What only its kind knows, the state included, lies in `details`. */
export interface Order<Details = unknown> {
  kind: OrderKind<Details>
  id: number
  number: string
  /** The traveller's user id. */
  owner: number
  /** What is to pay, in yuan. */
  amount: number
  created: Date
  paid?: { at: Date; channel: '微信支付' | '支付宝' | '无需支付' }
  /** Deleted by the traveller: gone from their lists. */
  hidden?: boolean
  /** Gives back the stock and the coupons that were set aside for it. */
  release?: () => void
  /** Who shared what was bought, by the id that the order names. */
  sharer?: number
  /** What was promised for recommending it, in yuan. */
  reward?: number
  details: Details
}

/** Money waits until the buyer has had what it was paid for. */
export type Income = 'waiting' | 'settled'

export interface OrderKind<Details = unknown> {
  /** As the merchant desk names it. */
  name: string
  /** The `OrderType` under which the `GoPay` endpoints find it; none when it is paid in another way. */
  OrderType?: number
  /** What was bought, in a few words. */
  title(order: Order<Details>): string
  /** Whether it still waits for its money: false once it is paid or over. */
  payable(order: Order<Details>, world: World): boolean
  /** Ends an unpaid order whose day is over, and frees what it holds. */
  expire?(order: Order<Details>, world: World): void
  /** Moves it on when the money is there. */
  onPaid(order: Order<Details>, world: World): void
  /** What a paid order brings its seller and whoever recommended it: nothing once the money went back. */
  income?(order: Order<Details>, world: World): Income | undefined
  /** The share of its money that stays: less than 1 once the rest was refunded. */
  kept?(order: Order<Details>): number
  /** What the merchant can do with it now, by the label of the button on the desk. */
  merchantSteps?(order: Order<Details>, world: World): Record<string, () => void>
}

const orderTable = table<Order[]>(() => [])

/** As they stand at this moment. */
export function orders(world: World) {
  for (const order of orderTable(world)) if (!order.paid) order.kind.expire?.(order, world)
  return orderTable(world)
}

const numbers = table(() => new Set<number>())

/** Digits alone, as the service's are: the moment to the second, and two more for the place within it. */
export function orderNumber(world: World, created = world.now()) {
  let number = Number(`${timeText(created).slice(2).replace(/\D/g, '')}01`)
  while (numbers(world).has(number)) number++
  numbers(world).add(number)
  return String(number)
}

type NewOrder<Details> = Pick<Order<Details>, 'owner' | 'amount' | 'details'> &
  Partial<Pick<Order<Details>, 'created' | 'paid' | 'sharer' | 'reward'>>

export function addOrder<Details>(world: World, kind: OrderKind<Details>, fields: NewOrder<Details>) {
  const created = fields.created ?? world.now()
  const order: Order<Details> = { ...fields, kind, id: world.nextId(), number: orderNumber(world, created), created }
  orders(world).push(order)
  return order
}

/** An order that is there from the start. Its amount must not hang on the day: somebody may have withdrawn it. */
export const addSampleOrder = <Details>(
  world: World,
  kind: OrderKind<Details>,
  sow: (today: Date) => NewOrder<Details> & Pick<Order, 'created'>,
) => world.keepFresh(addOrder(world, kind, sow(world.now())), sow)

/** Newest first, by their numbers: samples are dated anew each day, and would lie above what was ordered since. */
export const byNumber = (a: Order, b: Order) => +b.number - +a.number

/** The orders of one kind, newest first: all of them, or those that `owner` sees. */
export function ordersOf<Details>(world: World, kind: OrderKind<Details>, owner?: number) {
  return orders(world)
    .filter((order): order is Order<Details> => order.kind === kind)
    .filter(order => owner === undefined || (order.owner === owner && !order.hidden))
    .sort(byNumber)
}

/** The caller's orders of a kind; with `states`, only those that are in one of them. */
export function mine<Details extends { status: number }>(call: Call, kind: OrderKind<Details>, states?: number[]) {
  return ordersOf(call.world, kind, traveller(call).id).filter(order => states?.includes(order.details.status) ?? true)
}

/** One order of the caller. Another user's is as unknown as one that does not exist. */
export function myOrder<Details>(call: Call, kind: OrderKind<Details>, key: { id?: string; number?: string }) {
  const isMeant = ({ id, number }: Order) =>
    (key.id === undefined || key.id === String(id)) && (key.number === undefined || key.number === number)
  return ordersOf(call.world, kind, traveller(call).id).find(isMeant) ?? refuse('订单不存在')
}

/** The paid orders among `sales`, by what has become of their money. */
export function incomeOf<Sale extends Order>(world: World, sales: Sale[]) {
  const that = (is: Income) =>
    sales.flatMap(order => {
      const kept = order.kind.kept?.(order) ?? 1
      if (!order.paid || !kept || order.kind.income?.(order, world) !== is) return []
      return { ...order, amount: yuan(order.amount * kept), reward: yuan((order.reward ?? 0) * kept) }
    })
  return { waiting: that('waiting'), settled: that('settled') }
}

export function markPaid(world: World, order: Order, channel: NonNullable<Order['paid']>['channel']) {
  order.paid = { at: world.now(), channel }
  order.kind.onPaid(order, world)
}
