// @vitest-environment jsdom
import { expect, it, vi } from 'vitest'
import type { States } from '@/components/orders/kind'
import { LocalDealOrderStatus } from '@/components/orders/kinds/deal'
import { GoodsOrderStatus } from '@/components/orders/kinds/goods'
import { HotelOrderStatus } from '@/components/orders/kinds/hotel'
import { PeriodCardOrderState } from '@/components/orders/kinds/periodCard'
import { TicketPackageOrderStatus } from '@/components/orders/kinds/ticketPackage'
import { TravelOrderStatus } from '@/components/orders/kinds/travel'
import { RecreationOrderStatus } from '@/components/orders/kinds/venue'
import { storage } from '@/platform/storage'
import type { OrderSource, Stage } from '../kind'
import { dealCashier } from './deal'
import { flightCashier } from './flight'
import { goodsCashier } from './goods'
import { hotelCashier } from './hotel'
import { periodCardCashier } from './periodCard'
import { presellCashier } from './presell'
import { ticketPackageCashier } from './ticketPackage'
import { travelCashier } from './travel'
import { venueCashier } from './venue'

/** What the service answers to a kind that asks for the state. */
let reply: unknown
// Vitest moves this call above the imports, so the kinds load with the replaced `$post`. The
// function reads `reply` only when it is called, and therefore answers with whatever the running
// test assigned last.
vi.mock('@/common/calls/request', () => ({ $post: async () => ({ ok: true, data: reply }) }))

/** For each kind an order in a state, the texts of all states, and the same texts as "due | paid | over". */
const cases: Record<
  string,
  [Pick<OrderSource<never, never>, 'stage'>, order: (state?: string) => unknown, States, stages: string]
> = {
  hotel: [
    hotelCashier,
    status => ({ status }),
    { ...HotelOrderStatus, 9: '未付款已取消' },
    '待付款 | 待确定 已确认 已入住 已完成 已评价 | 已拒单 退款审核中 已退款 拒绝退款 未付款已取消',
  ],
  deal: [
    dealCashier,
    Status => ({ Status }),
    LocalDealOrderStatus,
    '未支付 | 已支付 已支付 已使用 | 退款申请中 已退款',
  ],
  ticketPackage: [
    ticketPackageCashier,
    Status => ({ Status }),
    TicketPackageOrderStatus,
    '未付款 | 未使用 已消费 已发货 | 退款审核中 已拒单 已退款',
  ],
  venue: [
    venueCashier,
    status => ({ status }),
    RecreationOrderStatus,
    '未支付 | 待确认 已确认 已消费 已收货 | 已拒单 退款审核中 已退款 退款失败 退款拒绝 订单已删除 订单已取消',
  ],
  periodCard: [
    periodCardCashier,
    iState => ({ iState }),
    { ...PeriodCardOrderState, 2: '已确认', 8: '已过期' },
    '未付款 | 已付款 已确认 | 已过期 已取消',
  ],
  presell: [
    presellCashier,
    (states = '') => {
      // A key holds both fields: "3,1" becomes `State` "3" and `PayState` "1". Without a state,
      // splitting the empty text leaves `State` empty and `PayState` undefined.
      const [State, PayState] = states.split(',')
      return { State, PayState }
    },
    {
      '0,0': '未支付',
      '0,1': '待消费',
      '1,1': '已消费',
      '3,1': '已退款',
      '5,1': '已过期',
      '6,0': '已取消',
      '7,0': '超时未支付',
    },
    '未支付 | 待消费 已消费 | 已退款 已过期 已取消 超时未支付',
  ],
  goods: [
    goodsCashier,
    status => ({ status }),
    GoodsOrderStatus,
    '未支付 | 待发货 待收货 已收货 已确定 | 退款申请中 退款完成 退款失败 拒绝退款',
  ],
  travel: [
    travelCashier,
    status => ({ status }),
    TravelOrderStatus,
    '未支付 | 已支付 已消费 待收货 | 退款审核中 已拒单 已退款',
  ],
  flight: [
    flightCashier,
    legs => (legs ?? '').split(',').map(status => ({ status })),
    { 0: '待支付', 1: '待出票', 2: '已出票', 7: '已退款', 11: '已改签', '1,0': '返程待支付', '2,11': '返程已改签' },
    '待支付 返程待支付 | 待出票 已出票 | 已退款 已改签 返程已改签',
  ],
}

// Sorts every state of a kind by the stage it gets and compares the result as one text. A state
// added to an imported status table makes its case fail until it is placed in the expected text.
it.each(Object.entries(cases))('%s: each state has its stage', async (_, [kind, order, states, stages]) => {
  // The hotel's `stage` asks for the state only when signed in; otherwise it would judge by
  // `PayType`, which these orders lack.
  storage.set('LoginUserToken', 'token')
  // The same object serves as the argument and as the mocked reply, so kinds that read the order
  // and kinds that ask the service, such as hotel and flight, are tested alike.
  const stageAt = (state?: string) => kind.stage((reply = order(state)) as never, {})
  const found: Partial<Record<Stage, string[]>> = {}
  // Object keys that are whole numbers come first in ascending order, then the others as written,
  // so -1 and "1,0" follow 9 and 11. The expected texts rely on this. A state that turns out
  // "untold" or undefined is collected under a key the comparison does not read, and its missing
  // text fails the test.
  for (const [state, text] of Object.entries(states)) (found[(await stageAt(state))!] ??= []).push(text)
  expect([found.due, found.paid, found.over].map(texts => texts?.join(' ')).join(' | ')).toBe(stages)
  // For flights the empty text still makes one leg, with an empty status, which is why this holds
  // for them too.
  expect(await stageAt(), 'without a state').toBe('untold')
})

// If the hotel did ask, the reply's status 4 would make both its orders "over", so getting
// "untold" and "paid" shows that no state was used. The local deal reaches the same pair because
// its orders have no `Status`.
it('goes by the way of payment where a local deal has no state, or a friend without a login may not ask for it', async () => {
  storage.remove('LoginUserToken')
  reply = { status: 4 }
  for (const { stage } of [hotelCashier, dealCashier] as OrderSource<object>[])
    expect([await stage({}, {}), await stage({ PayType: 2 }, {})]).toEqual(['untold', 'paid'])
})
