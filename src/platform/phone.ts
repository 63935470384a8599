import { native } from './native'

/** So many digits, of which any may stand apart, and no further one right behind them. */
const digits = (count: string) => String.raw`(?: ?\d){${count}}?(?!\d)`

const NUMBERS = [
  // A country's number first, for China, for Hong Kong and Macao, and for all others.
  String.raw`(?:(?:\+|00) ?86 ?|86 )0?[1-9]\d{1,2}${digits('7,8')}`,
  String.raw`(?:(?:\+|00) ?85[23]|85[23] )${digits('8')}`,
  String.raw`(?:\+|00) ?[1-9](?: ?\d){6,14}`,
  // Mobile, service, with an area (also a hotline's), and of the same town.
  String.raw`1[3-9]${digits('9')}`,
  String.raw`[48]00${digits('7')}`,
  String.raw`1010${digits('4')}`,
  String.raw`0\d{2,3}${digits('7,8')}`,
  String.raw`0\d{2,3} ?\d{3,6}(?!\d)`,
  String.raw`[2-9]\d{2,3} ?\d{4}(?!\d)`,
]
const NUMBER = new RegExp(String.raw`(?<!\d)(?:${NUMBERS.join('|')})`)

/** The first number of a text, which may go on with an extension, its hours or another number. */
function firstNumber(text: string) {
  // Wide signs become plain ones, hours and marks such as "①" go, and whatever groups digits becomes one blank.
  const plain = text
    .replace(/\p{No}/gu, ' ')
    .normalize('NFKC')
    .replace(/(?<!\d)\d\d?:\d\d(?!\d)/g, ':')
    .replace(/\((\+?\d[\d -]{0,8})\)(?=[ -]*[(\d])/g, ' $1 ')
    .replace(/(?<=\d)[ \t\p{Cf}.·•一ー─━\u2010-\u2015\u2212-]+(?=\d)/gu, ' ')
  const [number] = NUMBER.exec(plain) ?? /^[\d ]+$/.exec(plain) ?? /\d{3,}/.exec(plain) ?? []
  return number?.replaceAll(' ', '')
}

/** Starts a call, to the first number where there are several; without one nothing happens. */
export function makePhoneCall(text: string | number | null | undefined) {
  const number = firstNumber(String(text ?? ''))
  if (!number) return
  const phone = native()
  if (phone) phone.call('dial', { number }).catch(console.warn)
  else Object.assign(document.createElement('a'), { href: `tel:${number}` }).click()
}
