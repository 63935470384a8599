// What people type, paste and let the phone fill in.
import { $_mobilePhoneFormat } from './text'

/** Blanks, and the marks without width that come along with copied text. */
const BLANKS = String.raw`[\s\u200b\u200e\u200f\u202a-\u202e\u2060-\u2069]+`
const blanks = new RegExp(BLANKS, 'g')
const blanksAround = new RegExp(`^${BLANKS}|${BLANKS}$`, 'g')
const blanksBehind = new RegExp(`${BLANKS}$`)

/** Keyboards add a blank after a chosen word. With `lines`, a paragraph may begin with some. */
export const trimmed = (text: string, lines?: number) => text.replace(lines ? blanksBehind : blanksAround, '')

/** A Chinese keyboard can write digits, letters and marks as wide as its characters. */
const halfWidth = (text: string) =>
  text.replace(/[\uff01-\uff5e]/g, sign => String.fromCharCode(sign.charCodeAt(0) - 0xfee0))

export const digitsIn = (text: string) => halfWidth(text).replace(/\D/g, '')

/** As it is dialled in the country. Contacts write "+86 138 0013 8000" and "+86 20 8123 0721". */
export function phoneDigits(text: string) {
  const digits = digitsIn(text)
  const [, mobile] = /^(?:0|(?:00)?86)(1[3-9]\d{9})$/.exec(digits) ?? []
  if (mobile) return mobile
  const isWhole = /^\D*\+86/.test(halfWidth(text))
  if (!isWhole && !digits.startsWith('0086')) return digits
  const rest = digits.replace(/^(00)?86/, '')
  if (/^[48]00\d{7}$/.test(rest)) return rest
  if (/^(?![48]00)(10|[2-9]\d)\d{7,9}$/.test(rest)) return `0${rest}`
  // Otherwise it may still be on its way.
  return isWhole ? rest : digits
}

/** "￥5", "5元", "1,288" and "10,5", where one of these units may stand behind. */
function plainNumber(text: string, units: string) {
  const typed = trimmed(text)
  // The full stop of a dictated "5。". But "0。" is the beginning of another amount.
  const sentence = halfWidth(typed).replace(/([1-9]\d*|\D)。$/, '$1')
  const [, number = ''] = RegExp(`^[￥¥]?\\s*([\\d.,。]+)\\s*(${units})?$`).exec(sentence) ?? []
  const plain = number
    .replace('。', '.')
    .replace(/^(\d+),(\d\d?)$/, '$1.$2')
    .replace(/^[1-9]\d{0,2}(,\d{3})+(?!\d|,)/, whole => whole.replaceAll(',', ''))
  return /^(\d+\.?\d*|\.\d+)$/.test(plain) ? plain : typed
}

/** What people type or paste, as they mean it. Whatever can't be read so stays as it is. */
export const asMeant = {
  /** "张 三" and a dictated "张三。" are 张三. Two names stay two, "Li Na" keeps her blank, and 古丽 • 买买提 gets the usual dot. */
  name(text: string) {
    const typed = trimmed(text).replace(/\s*[·•‧・]\s*/g, '·')
    const parts = typed.replace(/[。.，,]$/, '').split(blanks)
    const name = parts.join('')
    return /^[\p{Script=Han}·]+$/u.test(name) && (parts.length === 1 || name.length < 4) ? name : typed
  },
  /** Of a paper, a card or an account, which may be copied in groups. */
  number(text: string) {
    const typed = trimmed(text)
    const number = halfWidth(typed)
      .replace(blanks, '')
      .replace(/[。.,]$/, '')
    return /^[a-z\d()-]*\d[a-z\d()-]*$/i.test(number) ? number : typed
  },
  /** An amount or a stock. Whoever types "80%" for a price means no ￥80. */
  amount: (text: string) => plainNumber(text, '[元块份间张件个次]|元整|块钱|分钟'),
  /** What is asked for in per cent. */
  rate: (text: string) => plainNumber(text, '%'),
  /** A mobile number, where another text may stand as well. */
  mobile(text: string) {
    const number = phoneDigits(text)
    // Another country's number may look like one.
    return /^(?!\D*\+(?!86))[^\p{L}@]+$/u.test(text) && $_mobilePhoneFormat(number) ? number : trimmed(text)
  },
}
