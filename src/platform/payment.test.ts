/*
 * Checks payByBridge when its bridge arrives late, and canPay before an order exists. Both run on
 * stubbed globals, and canPay's refusals are read from the shared toast state.
 */
import { expect, test, vi } from 'vitest'
import { toast } from './dialogs'
import { canPay, payByBridge } from './payment'

// With the sandbox, a missing bridge is played instead of awaited.
vi.mock('@/settings', () => ({ settings: { sandbox: false } }))

test('a payment that is asked for before the bridge is there waits for it, and is made once', async () => {
  // The stubbed window stays the same object, so a bridge added to it later is visible to the
  // waiting call.
  const [window, document] = [{}, new EventTarget()]
  vi.stubGlobal('window', window)
  vi.stubGlobal('document', document)
  const signed = { appId: 'a', timeStamp: '1', nonceStr: 'n', package: 'p', signType: 'MD5', paySign: 's' }
  const paid = payByBridge(signed)

  const invoke = vi.fn<(name: string, fields: object, answered: (answer: object) => void) => void>((_, __, answered) =>
    answered({ err_msg: 'get_brand_wcpay_request:ok' }),
  )
  // The bridge must be in place before the event, since payByBridge reads it from the window on
  // waking. The second event must not pay again.
  Object.assign(window, { WeixinJSBridge: { invoke } })
  for (let times = 0; times < 2; times++) document.dispatchEvent(new Event('WeixinJSBridgeReady'))

  expect(await paid).toBe(true)
  expect(invoke).toHaveBeenCalledExactlyOnceWith('getBrandWCPayRequest', signed, expect.any(Function))
})

test.each([
  ['wxpay', {}, '请在 App 中使用微信支付'],
  ['wxpay', { VennoraNative: {} }, undefined],
  ['alipay', {}, '暂时无法使用支付宝'],
  ['alipay', { VennoraNative: {} }, '暂时无法使用支付宝'],
] as const)('before an order is made for %s in %j, it is told where that can be paid', (provider, window, says) => {
  vi.stubGlobal('window', window)
  // The toast outlives a case, so an earlier refusal would otherwise show up where none is
  // expected.
  toast.value = undefined
  expect(canPay(provider)).toBe(!says)
  expect(toast.value).toEqual(says && expect.objectContaining({ title: says }))
})
