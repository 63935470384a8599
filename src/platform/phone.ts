import { native } from './native'

/** Starts a call, to the first number where there are several; without one nothing happens. */
export function makePhoneCall(text: string | number | null | undefined) {
  const numbers = String(text ?? '').split(/[/／、，;；或\n]/)
  const number = numbers.map(one => one.replace(/[^\d+,]/g, '')).find(Boolean)
  if (!number) return
  const phone = native()
  if (phone) phone.call('dial', { number }).catch(console.warn)
  else Object.assign(document.createElement('a'), { href: `tel:${number}` }).click()
}
