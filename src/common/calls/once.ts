// What must not happen twice: an order, a withdrawal, a redemption, a publication. When no answer comes, nobody knows
// whether it was carried out. `submitOnce` then has the user look before the same form may leave again.
import { presentHolders } from '@/common/session/doors'
import { currentPage, pageUrl, type PageUrl } from '@/host'
import { storage } from '@/platform/storage'
import type { Path } from '@/services'
import { isOneOf, wasRefused, type Once, type Outcome } from './reply'

interface Rule extends Omit<Once, 'shownAt'> {
  shownAt?: Once['shownAt'] | (() => Once['shownAt'])
  /** Whoever left its form, and sends the same from a new one within a minute, gets this order and not a second. */
  isOrder?: boolean
  /** Another of its kind waits for it, whatever the form says, and then has to be sent again. */
  alone?: boolean
  /** For an endpoint that does other things too. */
  when?(form: Record<string, unknown>): boolean
}

const order = (shownAt: PageUrl): Rule => ({ shownAt, done: '订单已提交，可在订单中查看', isOrder: true })
const withdrawal = (shownAt?: PageUrl): Rule => ({ shownAt, done: '提现申请已提交', alone: true })
const redemption: Rule = { done: '核销成功' }
const publication = (shownAt: Rule['shownAt'], when?: Rule['when']): Rule => ({
  shownAt,
  done: '发布成功',
  alone: true,
  when,
})
const isNew = (key: string) => (form: Record<string, unknown>) => !Number(form[key])

const HOTEL_ORDERS = pageUrl('/pages/user/order/hotel-order-list', { type: 1 })
const hotelFees: Rule = {
  ...withdrawal(pageUrl('/pages/merchantEnter/hotel/manage-finance', { type: 2 })),
  when: form => isOneOf(form.Active, 2),
}

/** By endpoint. A page need not know of it. */
export const onceOnly: Partial<Record<Path, Rule>> = {
  'Order/HotelCreate': order(HOTEL_ORDERS),
  'Order/MettingOrder': order(HOTEL_ORDERS),
  'ManageUser/SubmitUserCart': order('/pages/user/order/store-order-list'),
  'MembershipPointOrder/ProductExchangeAsync': order('/pages/mall/integral/orderlist'),
  'ZIV_TouristTicket/PlaceOrder': order('/pages/ticketPackage/orderlist'),
  'ZIV_Exhibition/CreateProduct': order('/pages/travel/order/list'),
  'Jutk/CreateLLYOrder': order('/pages/travelAround/orderlist'),
  'Flight/FlightOrder': order('/pages/airTicket/order/list'),
  'Integral/AddUserRecharge': order('/pages/main/hotel-integral/order-list'),
  'Fun/AddFunOrderAsync': order('/pages/recreation/order/list'),
  'Presell/AddOrder': order('/pages/recreation/order/presell-list'),
  'LimitedTimeMembershipCard/AddLimitedTimeMembershipCardOrderAsync': order('/pages/recreation/cardorder/list'),
  'ManageUser/AddPreSaleReservationRecord': { shownAt: '/pages/recreation/order/presell-list', done: '预约已提交' },

  'ManageUser/CashUser': withdrawal('/pages/user/my/withdrawals-record'),
  'Hoteladmin/bank': hotelFees,
  'HotelAdmin/Bank': hotelFees,
  'HotelAdmin/HotelDepositWithdrawal': withdrawal(),
  'Fun/FunCashUser': withdrawal(pageUrl('/pages/merchantEnter/recreation/finance', { type: 2 })),
  'Servicer/Pay': withdrawal('/pages/merchantEnter/service/withdrawal-record'),
  'Supplier/Pay': {
    ...withdrawal('/pages/merchantEnter/supplier/mall-withdrawal'),
    when: form => form.Active === 'supplier',
  },
  'Meituan/AgentWithdraw': withdrawal('/pages/agent/withdrawal-record'),
  'withdraw/apply': withdrawal(pageUrl('/pages/gatherProceeds/commercial/withdrawalRecord', { user_type: 1 })),
  'withdraw/agentApply': withdrawal(pageUrl('/pages/gatherProceeds/commercial/withdrawalRecord', { user_type: 2 })),

  'Presell/Confirm': redemption,
  'Fun/ConfirmReceipt': redemption,
  'Fun/ConfirmReceiptByQrCode': redemption,
  'LimitedTimeMembershipCard/UseLimitedTimeMembershipCard': redemption,
  'HotelAdmin/RefundUserDeposit': { done: '押金已退' },

  'Presell/AddPresell': publication('/pages/merchantEnter/recreation/product-control', isNew('pk_id')),
  'Fun/AddFunProduct': publication(
    pageUrl('/pages/merchantEnter/recreation/product-control', { current: 1 }),
    isNew('fun_product_id'),
  ),
  'HotelAdmin/HotelRoom': publication('/pages/merchantEnter/hotel/release-room', form => isOneOf(form.Action, 0)),
  'Supplier/AddMall': publication('/pages/user/my/customer'),
  // Not the tab: it would close the form, and what was written with it.
  'HotelCommunityTheme/AddHotelCommunityThemeAsync': publication(
    () => pageUrl('/pages/tabBar/community/userIndex', { id: storage.text('UserId') }),
    isNew('Id'),
  ),
  'HotelCommunityTheme/AddHotelCommunityThemeReplyAsync': { done: '评论成功' },
  'ManageUser/UserCommnets': { done: '评论成功' },
}

const refusedWith = (Message: string) => ({ ok: false, failure: { data: { StatusCode: 1, Message } } }) as const

const CLAIM_WITHIN = 60_000

interface Sending {
  text: string
  outcome: Promise<Outcome<unknown>>
  /** The last page that sent it. */
  asker?: ReturnType<typeof currentPage>
}

/** By who sent it, and what. */
const underWay = new Map<string, Sending>()

/** Each ends the wait for the buyer of an order that no form has passed on. */
const claims = new Set<() => void>()

/** After an order was paid, cancelled or deleted, the same form means another one. */
export const endClaims = () => claims.forEach(end => end())

/** Sends a form once, however often it is submitted while the service is slow. */
export async function sendOnce(
  path: string,
  form: object,
  send: () => Promise<Outcome<unknown>>,
): Promise<Outcome<unknown>> {
  const rule = onceOnly[path as Path]
  if (!rule || rule.when?.(form as Record<string, unknown>) === false) return send()
  const { shownAt, done, isOrder, alone } = rule
  const [asker, holders] = [currentPage(), presentHolders()]
  const text = JSON.stringify(form)
  // A hotel's withdrawals go to two spellings of one endpoint.
  const key = JSON.stringify([path.toLowerCase(), holders, !alone && text])

  const before = underWay.get(key)
  if (before && before.text !== text) {
    const first = await before.outcome
    const wasLeftUndone = !first.ok && (!first.failure || wasRefused(first.failure))
    if (!wasLeftUndone) return refusedWith('上一次提交可能已经成功，请先核对')
  }

  const sending: Sending = before?.text === text ? before : { text, outcome: send() }
  sending.asker = asker
  underWay.set(key, sending)
  const outcome = await sending.outcome
  const release = () => {
    claims.delete(release)
    if (underWay.get(key) === sending) underWay.delete(key)
  }
  if (outcome.ok && isOrder && asker.closed) {
    claims.add(release)
    setTimeout(release, CLAIM_WITHIN)
  } else release()
  // Nobody is told how it ended for somebody else, or twice.
  if (holders !== presentHolders() || (asker.closed && sending.asker !== asker)) return outcome
  return { ...outcome, once: { shownAt: typeof shownAt === 'function' ? shownAt() : shownAt, done } }
}
