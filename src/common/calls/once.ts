// What must not happen twice: an order, a withdrawal, a redemption, a publication. When no answer comes, nobody knows
// whether it was carried out. `submitOnce` then has the user look before the same form may leave again.
import { $_showModal } from '@/common/page/messages'
import { timesPassed } from '@/common/session/person'
import { pageUrl, type PageUrl } from '@/host'
import { modals } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import type { Path } from '@/services'
import { isOneOf, type Once, type Outcome } from './reply'

interface Rule extends Omit<Once, 'shownAt'> {
  shownAt?: Once['shownAt'] | (() => Once['shownAt'])
  /** For an endpoint that does other things too. */
  when?(form: Record<string, unknown>): boolean
}

const order = (shownAt: PageUrl): Rule => ({ shownAt, done: '订单已提交，可在订单中查看' })
const withdrawal = (shownAt?: PageUrl): Rule => ({ shownAt, done: '提现申请已提交' })
const redemption: Rule = { done: '核销成功' }
const publication = (shownAt: Rule['shownAt'], when?: Rule['when']): Rule => ({ shownAt, done: '发布成功', when })
const coupon: Rule = { shownAt: pageUrl('/pages/member/coupon/select', { type: 'present' }), done: '领取成功' }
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

  'Flight/ApplyChange': { shownAt: '/pages/airTicket/order/list', done: '改签申请已提交' },
  'Flight/ApplyRefund': { shownAt: '/pages/airTicket/order/list', done: '退票申请已提交' },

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

  'VIPCard/AddUserVipCashCouponAsync': coupon,
  'VIPCard/HandselVipCashCouponAsync': coupon,
  'Activity/ReceiveCouponAsync': coupon,
  // A sign-in tells: it leads back to an account that is still to be deleted.
  'Person/ResumeAccount': { shownAt: '/pages/login/user-login', done: '恢复成功' },

  'Presell/Confirm': redemption,
  'Fun/ConfirmReceipt': redemption,
  'Fun/ConfirmReceiptByQrCode': redemption,
  'LimitedTimeMembershipCard/UseLimitedTimeMembershipCard': redemption,
  'HotelAdmin/RefundUserDeposit': { done: '押金已处理' },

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

interface Sender {
  isClosed(): boolean
}

/** The title of the modal that tells how a former submission ended: nobody must take it for their present one. */
export const FORMER = '上一次提交'
const STILL_SENDING = '上一次提交还在处理中，这一次没有提交'

interface Sending {
  kind: string
  from?: Sender
  title?: string
}

const underWay = new Set<Sending>()

/** Whose `submitOnce` is sending at this moment. */
let sender: Sender | undefined

/** Runs a step of `submitOnce`. Nothing is begun for a page that was closed meanwhile. */
export async function sendFrom<Reply>(page: Sender, step: () => Promise<Reply>) {
  if (page.isClosed()) return undefined
  sender = page
  try {
    return step()
  } finally {
    sender = undefined
  }
}

/** Whoever leaves a form before its answer came cannot send another of its kind from a new one. */
export async function sendOnce(
  path: string,
  form: object,
  send: () => Promise<Outcome<unknown>>,
): Promise<Outcome<unknown>> {
  const rule = onceOnly[path as Path]
  if (!rule || rule.when?.(form as Record<string, unknown>) === false) return send()
  // It left after an `await`: `send` must give it as a further step. A walk that meets this fails.
  if (!sender)
    console.error(`${path} must leave at once in a step of submitOnce, which looks whether its page is still open`)
  const { shownAt, done } = rule
  // A hotel's withdrawals go to two spellings of one endpoint.
  const sending: Sending = { kind: `${timesPassed()} ${path.toLowerCase()}`, from: sender }
  for (const one of underWay)
    if (one.kind === sending.kind && one.from !== sending.from) one.title = sending.title = FORMER
  if (sending.title) {
    // Both legs of a round trip come here at once: one modal is enough.
    if (modals.at(-1)?.content !== STILL_SENDING) void $_showModal({ content: STILL_SENDING })
    // Without a `failure`: some forms close after a refusal, and what was typed would be lost.
    return { ok: false }
  }

  underWay.add(sending)
  const outcome = await send().finally(() => underWay.delete(sending))
  return {
    ...outcome,
    once: { shownAt: typeof shownAt === 'function' ? shownAt() : shownAt, done, title: sending.title },
  }
}
