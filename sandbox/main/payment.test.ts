/*
 * Checks the payment endpoints together with the pages that play the payer. Each test builds its
 * own world through setUp, starts a payment as the owner and then opens a payment resource with
 * the prepayid it was given. The assertions look at the orders themselves and at the onPaid spy,
 * so they show whether money was taken and not just what was answered.
 */
import { expect, test, vi } from 'vitest'
import type { PaymentForm, PreparedPayment } from '../../src/services/payment'
import { addOrder, type OrderKind } from '../orders'
import { testWorld } from '../testing'
import { travellers } from '../users'
import { paymentResources } from './payment'

function setUp(...amounts: number[]) {
  const { world, as } = testWorld()
  const onPaid = vi.fn()
  // The title holds angle brackets so that the page test can see them escaped.
  const kind: OrderKind = { name: '机票', OrderType: 3, title: () => '<票>', payable: () => true, onPaid }
  const owner = travellers.regular.id
  const due = amounts.map(amount => addOrder(world, kind, { owner, amount, details: {} }))
  // Several orders go out as one comma-separated number, as for a round trip.
  const form = { OrderNumber: due.map(order => order.number).join(), OrderType: 3, PayChannel: '0' } as const
  return {
    as,
    due,
    form,
    onPaid,
    start: (changes?: Partial<PaymentForm>) =>
      as(owner)('Pay/GoPay', { ...form, ...changes }) as PreparedPayment & { pay_url: string },
    open: (path: string, prepayid: string) =>
      paymentResources[path]!({ prepayid }, { world, headers: {}, origin: '', files: [] }),
  }
}

test('an order that costs nothing is paid at once', () => {
  const { start, due } = setUp(0)
  expect(start()).toMatchObject({ StatusCode: 0, Data: null })
  expect(due[0]!.paid?.channel).toBe('无需支付')
})

test('the payment page takes the money only with its button', () => {
  const { start, open, due } = setUp(30)
  const prepayid = new URL(start({ PayChannel: '1' }).pay_url).searchParams.get('prepayid')!
  // The s flag lets the pattern run across the line breaks between title and button.
  expect(open('pay', prepayid)).toEqual({ html: expect.stringMatching(/&#60;票.*确认付款/s) })
  // Merely opening the page must leave the order unpaid.
  expect(due[0]!.paid).toBeUndefined()
  expect(open('pay/submit', prepayid)).toEqual({ html: expect.stringContaining('付款成功') })
  expect(due[0]!.paid?.channel).toBe('支付宝')
})

test('nothing is paid twice', () => {
  const { start, open, onPaid } = setUp(30)
  // Both are prepared before either is settled, since a paid order could not start another.
  const [first, second] = [start(), start()]
  expect(open('pay/confirm', first.prepayid)).toEqual({ json: { paid: true } })
  // Repeating the confirmation still reports paid, but must not call onPaid again.
  expect(open('pay/confirm', first.prepayid)).toEqual({ json: { paid: true } })
  expect(open('pay/confirm', second.prepayid)).toEqual({ json: { paid: false } })
  expect(start).toThrow('订单已支付')
  expect(onPaid).toHaveBeenCalledOnce()
})

test('a round trip is paid whole or not at all', () => {
  const { start, open, due, onPaid, form } = setUp(0.1, 0.2)
  // The first number is sent twice and must count once: 0.1 + 0.2 gives 0.3, not 0.4.
  const { prepayid, amount } = start({ OrderNumber: `${form.OrderNumber},${due[0]!.number}` })
  expect(amount).toBe(0.3)
  // One order that can't be paid must hold back the other as well.
  due[1]!.hidden = true
  expect(open('pay/confirm', prepayid)).toEqual({ json: { paid: false } })
  expect(onPaid).not.toHaveBeenCalled()
  due[1]!.hidden = false
  // Both orders can be paid again, but they now total 0.2 against the 0.3 that was asked for.
  due[1]!.amount = 0.1
  expect(open('pay/confirm', prepayid)).toEqual({ json: { paid: false } })
  due[1]!.amount = 0.2
  // The failed attempts did not use up the prepayment, so it goes through once the price is back.
  open('pay/confirm', prepayid)
  expect(onPaid).toHaveBeenCalledTimes(2)
})

test('an order is paid only under its own type, after a sign-in, and by the endpoint for its kind', () => {
  const { start, as, form } = setUp(30)
  expect(() => start({ OrderType: 13 })).toThrow('订单不存在')
  expect(() => as()('Pay/GoPay', form)).toThrow('登录')
  // Without a sign-in only service entry orders are found, so this one counts as missing.
  expect(() => as()('Pay/GoPayNoLogin', form)).toThrow('订单不存在')
  expect(() => as(travellers.vip.id)('AgentPay/GoPay', form)).toThrow('订单不存在')
})

test('a film order is paid through its signed package, once', () => {
  const { as, open } = setUp()
  const sign = () => as(travellers.regular.id)('Jutk/FilmOrderPay', { OrderNo: 'F1' })
  // The first signing adds the film order; the second finds that same order, now paid.
  expect(open('pay/confirm', sign().package.replace('prepay_id=', ''))).toEqual({ json: { paid: true } })
  expect(sign).toThrow('订单已支付')
})
