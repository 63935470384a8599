// The phone's payment: WeChat Pay and Alipay.
import type { PreparedPayment, SignedPayment } from '@/services/payment'
import type { BridgePayment } from '@/services/proceeds'
import { settings } from '@/settings'
import { native } from './native'
import { askSandbox, playApp, tellAppHas, tellUnavailable } from './standIn'

export type Provider = 'wxpay' | 'alipay'

const APPS = { wxpay: '微信支付', alipay: '支付宝' }

/** Whether an order's information can be paid with here. Tells the user when not. Alipay has only a web page. */
export function canPay(provider: Provider) {
  if (settings.sandbox || (native() && provider === 'wxpay')) return true
  if (provider === 'wxpay') tellAppHas(APPS.wxpay)
  else tellUnavailable(APPS.alipay)
  return false
}

/** Gives whether it was paid; a cancelled payment is a failed one. The order information goes on untouched. */
export async function requestPayment(provider: Provider, orderInfo: unknown) {
  const phone = native()
  if (!phone) return playPayment(provider, Object(orderInfo))
  return phone.call('requestPayment', { provider, orderInfo }).catch(() => !!tellUnavailable(APPS[provider]))
}

async function playPayment(provider: Provider, info: Partial<PreparedPayment & SignedPayment>) {
  const agreed = await playApp(APPS[provider], {
    title: info.amount ? `￥${Number(info.amount).toFixed(2)}` : '向 Vennora 付款',
    content: info.title,
    confirmText: '确认支付',
  })
  if (!agreed) return false
  const prepayid = info.prepayid ?? new URLSearchParams(info.package).get('prepay_id')
  return !!(await askSandbox<{ paid: boolean }>('pay/confirm', { prepayid }))?.paid
}

declare global {
  interface Window {
    WeixinJSBridge?: { invoke(name: string, fields: object, answered: (answer?: { err_msg?: string }) => void): void }
  }
}

/** Pays within the messaging app's own browser, once its bridge is there. Gives whether it was paid. */
export async function payByBridge(payment: BridgePayment) {
  if (!window.WeixinJSBridge) {
    if (settings.sandbox) return playPayment('wxpay', payment)
    await new Promise(ready => document.addEventListener('WeixinJSBridgeReady', ready, { once: true }))
  }
  const { appId, timeStamp, nonceStr, signType, paySign } = payment
  const fields = { appId, timeStamp, nonceStr, package: payment.package, signType, paySign }
  return new Promise<boolean>(paid =>
    window.WeixinJSBridge!.invoke('getBrandWCPayRequest', fields, answer =>
      paid(answer?.err_msg === 'get_brand_wcpay_request:ok'),
    ),
  )
}
