// Payment of orders, guarded against paying twice. Four files below pages/ take money without this guard:
// qianZhuPay/qianZhuPay.vue, gatherProceeds/payment/index.vue, gatherProceeds/partnership/openAuthority.vue and
// merchantEnter/supplier/components/PayLanding.vue.
import { onScopeDispose, shallowReactive } from 'vue'
import { failedWith, isRecord, sameId, type Failure } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { useBusySign } from '@/common/page/busy'
import { noteChange } from '@/common/page/changes'
import { $_showModal, $_showToast, showRefusal } from '@/common/page/messages'
import { changeAddress, currentPage, NO_CONNECTION, onShow, usePage } from '@/host'
import { parseUrl } from '@/host/address'
import { watchReturn } from '@/platform/app'
import { openInBrowser, safeAddress } from '@/platform/browser'
import { copyText } from '@/platform/clipboard'
import { showIndicator } from '@/platform/dialogs'
import { requestPayment } from '@/platform/payment'
import { isInWeChat } from '@/platform/userAgent'
import { PAYMENT_LAG, type PayChannel, type PaymentForm } from '@/services/payment'

export type PaymentPath = 'Pay/GoPay' | 'Pay/GoPayNoLogin' | 'AgentPay/GoPay'

export type PayableOrder = Pick<PaymentForm, 'OrderNumber' | 'OrderId' | 'OrderType'>

export type PaymentEnd =
  | { state: 'paid' }
  | { state: 'refused'; failure: Failure }
  /** Cancelled, or ended in a way that has been dealt with: there is nothing to tell. */
  | { state: 'dropped' }
  /** The browser never tells how it went. */
  | { state: 'inBrowser' }
  /** The user is back from the payment app, which has not answered and perhaps never will. */
  | { state: 'unanswered'; lateAnswer: Promise<boolean> }

export const PAYMENT_APPS = ['weixin', 'alipay', 'alipays']

/** How long a payment app may take to answer once the user is back. */
const ANSWER_TIME = 3000

/** The service may hear of a payment later still than `PAYMENT_LAG`. */
const ASKED_AGAIN = [2000, 3000, 5000, 10_000]

/** The order numbers whose payment is under way, on whichever page. */
const underWay = new Set<string>()

/** The page that the last payment has opened. */
let resultPage: number | undefined

/** Whether a payment has just opened this page, by its `key`. One that comes by its address, or back in the history, is another. */
export const opensWithPayment = (key: number) => key === resultPage

/** Stops waiting soon after the user's return from the payment app. */
export function awaitAnswer(answer: Promise<boolean>) {
  let stopWatching: () => void
  return new Promise<PaymentEnd>(end => {
    stopWatching = watchReturn(() => setTimeout(() => end({ state: 'unanswered', lateAnswer: answer }), ANSWER_TIME))
    void answer.then(paid => end({ state: paid ? 'paid' : 'dropped' }))
  }).finally(() => stopWatching())
}

async function openPaymentPage(address: unknown): Promise<PaymentEnd> {
  const url = safeAddress(address, PAYMENT_APPS)
  if (!url) return { state: 'refused', failure: failedWith().failure }
  if (isInWeChat()) {
    // WeChat blocks such pages, and on an iPhone hands a browser only the address that the visit began with.
    // Not awaited: the page must notice a payment that was made elsewhere.
    const content = '微信中不能打开支付页面，请复制链接，到浏览器中打开并支付'
    const copy = async () => (await copyText(url)) || $_showModal({ content: url })
    void $_showModal({ content, showCancel: true, confirmText: '复制链接' }, copy)
    return { state: 'inBrowser' }
  }
  return { state: (await openInBrowser(url, PAYMENT_APPS)) ? 'inBrowser' : 'dropped' }
}

/** Pages pay through `usePayment`. `mayAsk` comes right before the phone is asked for money, which false prevents. */
export async function $_payment(
  path: PaymentPath,
  { OrderNumber, OrderId, OrderType, PayChannel }: PayableOrder & { PayChannel: PayChannel },
  mayAsk: () => boolean,
): Promise<PaymentEnd> {
  const numbers = String(OrderNumber).split(',')
  if (numbers.some(number => underWay.has(number))) {
    $_showToast('订单正在支付中，请稍候')
    return { state: 'dropped' }
  }
  numbers.forEach(number => underWay.add(number))
  try {
    const hideIndicator = showIndicator('支付中')
    const outcome = await $post(path, { OrderNumber, PayChannel, TradeType: 3, OrderType, OrderId })
    hideIndicator()
    if (!outcome.ok) return outcome.failure ? { state: 'refused', failure: outcome.failure } : { state: 'dropped' }

    const reply: unknown = outcome.data
    if (isRecord(reply) && sameId(reply.StatusCode, 0)) return { state: 'paid' }
    if (!mayAsk()) return { state: 'dropped' }
    if (isRecord(reply) && reply.pay_url) return await openPaymentPage(reply.pay_url)
    return await awaitAnswer(requestPayment(PayChannel === '1' ? 'alipay' : 'wxpay', asTheServiceGaveIt(reply)))
  } finally {
    numbers.forEach(number => underWay.delete(number))
  }
}

/** The request layer adds the envelope's `Message` to every record; it is no part of what the service signed. */
function asTheServiceGaveIt(reply: unknown) {
  if (!isRecord(reply)) return reply
  const { Message, ...orderInfo } = reply
  return orderInfo
}

interface PaymentOptions<Order> {
  path?: PaymentPath
  /** Asks the service; gives nothing when no answer comes. Without it, a payment in the browser goes unnoticed. */
  isPaid?: (order: Order) => Promise<boolean | undefined>
  /** Once for each order, when the page is on top. The sheet is closed by then. */
  done: (order: Order) => unknown
  /** After the user has closed the service's message. The sheet is still open. */
  refused?: (order: Order) => unknown
  /**
   * For a page that does not tell by itself what was paid. A payment may end in its reload: in a browser with one window,
   * and where the phone ends the app while the payment app is in front.
   */
  recalls?: boolean
  /** For a form that such a reload has emptied: leads on from the order that still seems unpaid, before it is made anew. */
  stillDue?: () => unknown
}

/**
 * A page's payments: `payment.open(order)` shows the sheet, which is placed as
 * `<PaymentPitch :show="payment.show" @click="payment.pay" @close="payment.close" />`.
 * A cancelled payment leaves it open for another try.
 */
export function usePayment<Order extends PayableOrder = PayableOrder>(options: PaymentOptions<Order>) {
  const { path = 'Pay/GoPay', isPaid, done, refused, recalls, stillDue } = options
  const page = usePage()
  const showLooking = useBusySign('加载中')
  const paid = new Set<string>()
  /** Orders that may have been paid without the app being told, by number. */
  const inDoubt = new Map<string, Order>()
  const [OrderNumber, OrderId, OrderType] = (recalls && page.query.paying?.split(' ')) || []
  if (OrderNumber) inDoubt.set(OrderNumber, { OrderNumber, OrderId, OrderType } as unknown as Order)
  let current: Order | undefined
  let busy = false
  let lookingOn = false

  /** What a reload asks for stands in the address. */
  const recall = (paying?: string) => recalls && changeAddress({ paying })

  function doubt(order: Order) {
    inDoubt.set(order.OrderNumber, order)
    noteChange({ by: page.key })
  }

  function finish(order: Order) {
    inDoubt.delete(order.OrderNumber)
    if (paid.has(order.OrderNumber)) return
    paid.add(order.OrderNumber)
    noteChange({ by: page.key })
    payment.close()
    page.whenOnTop(() => {
      recall()
      done(order)
      resultPage = currentPage().key
    })
  }

  /** Gives whether the order is known to be unpaid, as far as it can be known. */
  async function look(order: Order) {
    if (!isPaid || page.isClosed()) return true
    const hide = page.isOnTop() ? showLooking() : undefined
    let answer = await isPaid(order)
    if (answer === false) {
      await page.pause(PAYMENT_LAG)
      answer = await isPaid(order)
    }
    hide?.()
    if (answer) finish(order)
    else if (stillDue && order.OrderNumber === OrderNumber) {
      inDoubt.delete(OrderNumber)
      return void page.whenOnTop(stillDue)
    } else if (answer === undefined && page.isOnTop()) $_showToast(NO_CONNECTION)
    return answer === false
  }

  /** Goes on asking for a while, without keeping the user from the page. */
  async function lookOn() {
    if (lookingOn) return
    lookingOn = true
    for (const later of ASKED_AGAIN) {
      await page.pause(later)
      if (busy || !page.isOnTop()) break
      for (const order of inDoubt.values()) if (await isPaid?.(order)) finish(order)
    }
    lookingOn = false
  }

  async function attempt(order: Order, PayChannel: PayChannel) {
    // Before the reload, the same may have been ordered under another number.
    const doubted = inDoubt.get(order.OrderNumber) ?? inDoubt.get(OrderNumber ?? '')
    if (doubted && !(await look(doubted))) return
    if (paid.has(order.OrderNumber) || !page.isOnTop()) return payment.close()

    // An earlier payment may still be in doubt, and comes back when this one is over.
    const { paying } = parseUrl(currentPage().url).query
    const end = await $_payment(path, { ...order, PayChannel }, () => {
      // A late reply asks for no money once the user has left.
      const isWanted = payment.show && page.isOnTop()
      if (isWanted) recall([order.OrderNumber, order.OrderId, order.OrderType].join(' '))
      return isWanted
    })
    if (end.state === 'dropped' || end.state === 'refused') page.whenOnTop(() => recall(paying))
    switch (end.state) {
      case 'paid':
        return finish(order)
      case 'refused':
        // It may be cancelled by now, or paid: the pages below still offer it for payment.
        noteChange({ by: page.key })
        if (page.isClosed()) return
        await showRefusal(end.failure)
        return page.whenOnTop(() => refused?.(order))
      case 'inBrowser':
        // At once: a second tap would open a second payment page.
        payment.close()
        return doubt(order)
      case 'unanswered':
        doubt(order)
        void end.lateAnswer.then(wasPaid => wasPaid && finish(order))
        await look(order)
        return void lookOn()
    }
  }

  async function alone(step: () => Promise<unknown>) {
    if (busy) return
    busy = true
    await step().finally(() => (busy = false))
  }

  async function onReturn() {
    if (!page.isOnTop() || !inDoubt.size) return
    await alone(() => Promise.all([...inDoubt.values()].map(look)))
    void lookOn()
  }
  onShow(onReturn)
  // Its component may come after the page has shown.
  if (OrderNumber) void onReturn()
  onScopeDispose(watchReturn(onReturn))

  const payment = shallowReactive({
    show: false,

    open(order: Order) {
      if (paid.has(order.OrderNumber)) return $_showToast('订单已支付')
      current = order
      payment.show = true
    },

    close() {
      payment.show = false
    },

    async pay(channel: PayChannel) {
      const order = current
      if (order && payment.show) await alone(() => attempt(order, channel))
    },
  })
  return payment
}
