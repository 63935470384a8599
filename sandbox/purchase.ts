import { picture, refuse, yuan, type Call } from './endpoint'
import { addOrder, addSampleOrder, type Income, type Order, type OrderKind } from './orders'
import { addDays, dayText, timeText } from './time'
import { traveller, travellers, type User } from './users'
import type { World } from './world'

export interface Shop {
  id: number
  name: string
  phone: string
}

/** What is known of an order of every kind that `purchaseKind` makes. */
export interface Purchase {
  /** In the kind's own codes; every kind starts at 0. */
  status: number
  /** The state before this one. */
  former?: number
  shop: Shop
  product: string
  image: string
  /** Of one. */
  price: number
  count: number
  contact: { name: string; mobile: string }
  remark?: string
  reviewed?: boolean
  /** 2 once an invoice is asked for, 1 once it is issued. */
  invoiced?: number
}

/** The merchant's steps by their label: the states that offer one, and the state that it leads to. */
type Moves = Record<string, [from: number[], to: number | ((former: number) => number)]>

const enter = (details: Purchase, status: number) => void Object.assign(details, { status, former: details.status })

interface OwnKind<Details> extends Pick<OrderKind<Details>, 'name' | 'OrderType' | 'kept'> {
  /** The last day or minute on which it can be paid, such as "2027-03-10" or "2027-03-10 08:30"; else it has a week. */
  until?: (details: Details) => string | undefined
  /** The state of an order that was not paid in time. Without one it goes, as when its buyer gives it up. */
  unpaidInTime?: number
}

/**
 * A kind that waits for its money in state 0 and is in state 1 once it is paid. `earns` has the states of its income.
 */
export function purchaseKind<Details extends Purchase>(
  { until, unpaidInTime, ...own }: OwnKind<Details>,
  moves: Moves = {},
  earns: Partial<Record<Income, number[]>> = {},
): OrderKind<Details> {
  return {
    ...own,
    expire(order, world) {
      // What cost points alone is used from this state.
      if (order.details.status !== 0 || !order.amount) return
      const last = until?.(order.details) ?? dayText(addDays(order.created, 7))
      if (timeText(world.now()).slice(0, last.length) <= last) return
      if (unpaidInTime === undefined) order.hidden = true
      else enter(order.details, unpaidInTime)
      giveBack(order)
    },
    title: ({ details }) => details.product,
    payable: order => order.details.status === 0 && !order.paid,
    onPaid: ({ details }) => void (details.status = 1),
    income: ({ details }) => (['waiting', 'settled'] as const).find(one => earns[one]?.includes(details.status)),
    merchantSteps: ({ details }) =>
      Object.fromEntries(
        Object.entries(moves)
          .filter(([, [from]]) => from.includes(details.status))
          .map(([label, [, to]]) => [
            label,
            () => enter(details, typeof to === 'number' ? to : to(details.former ?? 1)),
          ]),
      ),
  }
}

/** Refuses what the order's state does not allow; `action` ends the message. */
export function mustBeIn({ details }: Order<Purchase>, states: number[], action: string) {
  if (!states.includes(details.status)) refuse(`当前订单状态无法${action}`)
}

export function move(order: Order<Purchase>, from: number[], to: number, action: string) {
  mustBeIn(order, from, action)
  enter(order.details, to)
}

/** For an order that is given up. Only one that was never paid frees what it holds, and only once. */
export function giveBack(order: Pick<Order, 'paid' | 'release'>) {
  if (!order.paid) order.release?.()
  order.release = undefined
}

export function hide(order: Order<Purchase>, from: number[]) {
  mustBeIn(order, from, '删除')
  order.hidden = true
  giveBack(order)
}

/** A filter that is one state, or `all`. */
export const stateFilter = (sent: string, all = '') => (sent === all || sent === '' ? undefined : [Number(sent)])

export function reviewCheck({ details }: Order<Purchase>, used: number) {
  if (details.reviewed) return { success: false, Message: '该订单已评论过!' }
  return details.status === used ? { success: true } : { success: false, Message: '消费后才能评价' }
}

export const SAMPLE_ID_CARD = '440106199203150026'
export const SAMPLE_ADDRESS = '广东省广州市天河区体育西路 103 号 1602 室'

type Sample<Details> = Omit<Details, 'contact'> & {
  daysAgo: number
  /** Unless it is said: whether it has left state 0. */
  paid?: boolean
  /** Unless it is said: price times count. */
  amount?: number
}

/** Orders of the regular traveller, unless they have another buyer; `image` is the name of a picture. */
export function addSamples<Details extends Purchase>(
  world: World,
  kind: OrderKind<Details>,
  samplesOn: (today: Date) => Sample<Details>[],
  { id, nickname, mobile }: Pick<User, 'id' | 'nickname' | 'mobile'> = travellers.regular,
) {
  return samplesOn(world.now()).map((_, index) =>
    addSampleOrder(world, kind, today => {
      const { daysAgo, paid, amount, ...rest } = samplesOn(today)[index]!
      const details = { ...rest, image: picture(rest.image), contact: { name: nickname, mobile } } as unknown as Details
      const created = new Date(+addDays(today, -daysAgo) - (6 + ((daysAgo * 47) % 180)) * 60_000)
      const channel = daysAgo % 2 ? '支付宝' : '微信支付'
      return {
        owner: id,
        amount: amount ?? yuan(details.price * details.count),
        created,
        paid: (paid ?? details.status !== 0) ? { at: new Date(+created + 90_000), channel } : undefined,
        details,
      }
    }),
  )
}

/** A count that a form sends; refused unless it is whole and within the bounds. */
export function countWithin(sent: string, least: number, most: number, unit = '份') {
  const count = Number(sent)
  if (!Number.isInteger(count) || count < Math.max(1, least)) refuse(`最少购买${Math.max(1, least)}${unit}`)
  return count > most ? refuse(most ? `最多购买${most}${unit}` : '库存不足') : count
}

/** A new unpaid order of the caller. Its amount is price times count, unless `terms` have it. */
export function placeOrder<Details extends Purchase>(
  call: Call,
  kind: OrderKind<Details>,
  details: Omit<Details, 'status'>,
  { amount = details.price * details.count, ...terms }: Partial<Pick<Order, 'amount' | 'sharer' | 'reward'>> = {},
) {
  return addOrder(call.world, kind, {
    ...terms,
    owner: traveller(call).id,
    amount: yuan(amount),
    details: { ...details, status: 0 } as Details,
  })
}
