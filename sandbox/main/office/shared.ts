import { refuse, yuan } from '../../endpoint'
import { orders, type Order, type OrderKind } from '../../orders'
import { World } from '../../world'

/** Guests of the sample orders in the back offices. They are none of the sample travellers. */
export const guestAt = (index: number) => ({
  name: ['周立', '吴静', '郑海', '孙悦', '马骁', '朱琳'][index % 6]!,
  mobile: `1350000${String(2000 + index)}`,
})

export const GUEST = 9001

export const PAYOUT_STATES = { underReview: '审核中', paid: '已提现', refused: '已拒绝' }

/** Every order of these kinds, also those that their buyer has deleted; the newest first. */
export const everyOrder = <Details>(world: World, ...kinds: OrderKind<Details>[]) =>
  (orders(world).filter(order => kinds.includes(order.kind)) as Order<Details>[]).sort(
    (a, b) => +b.created - +a.created || b.id - a.id,
  )

export const aboveZero = (sent: string) => (+sent > 0 ? yuan(+sent) : refuse('金额必须大于0'))
