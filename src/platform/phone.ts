import { native } from './native'

/** Starts a call; without a number nothing happens. */
export function makePhoneCall(text: string | number | null | undefined) {
  const number = String(text ?? '').replace(/[^\d+,]/g, '')
  if (!number) return
  const phone = native()
  if (phone) phone.call('dial', { number }).catch(console.warn)
  else Object.assign(document.createElement('a'), { href: `tel:${number}` }).click()
}
