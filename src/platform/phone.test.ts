/*
 * Feeds makePhoneCall texts as people write them and checks the one number that is dialled: blanks
 * go, a leading "+" stays, a second number is ignored.
 */
import { expect, test, vi } from 'vitest'
import { makePhoneCall } from './phone'

test.each([
  ['020-38808888/38809999', '02038808888'],
  ['前台、客服：400 820 8820', '4008208820'],
  ['+86 138 0013 8000', '+8613800138000'],
  [38808888, '38808888'],
])('of %s, the phone dials %s', (text, number) => {
  const call = vi.fn<(facility: string, options: object) => Promise<void>>(async () => {})
  vi.stubGlobal('window', { VennoraNative: { call } })
  makePhoneCall(text)
  expect(call).toHaveBeenCalledExactlyOnceWith('dial', { number })
})
