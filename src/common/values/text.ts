export const $_mobilePhoneFormat = (text: string) => /^1[3-9]\d{9}$/.test(text)

/** Where a landline will do, too: a text that begins like a mobile number must be a whole one. */
export const mayBePhone = (text: string) => !text.startsWith('1') || $_mobilePhoneFormat(text)

export const $_mailFormat = (text: string) =>
  /^[\w!#$%&'*+/=?^`{|}~-]+(\.[\w!#$%&'*+/=?^`{|}~-]+)*@([a-z\d]([a-z\d-]*[a-z\d])?\.)+[a-z][a-z\d-]*[a-z\d]$/i.test(
    text,
  )

/** An amount of money with at most two decimals. */
export const $_isPriceNumber = (text: string) => /^(0|[1-9]\d{0,10})(\.\d{0,2})?$/.test(text)

/** Two or more Chinese characters, also with a dot within, as in 阿依古丽·买买提. */
export const isChineseName = (text: string) => /^(?=.{2})\p{Script=Han}+(·\p{Script=Han}+)*$/u.test(text)

/** Nothing, a record or list without entries, or only white space. 0 and false are not empty. */
export function $_isEmpty(value: unknown) {
  if (typeof value === 'string') return !value.trim()
  return value == null || (typeof value === 'object' && Object.keys(value).length === 0)
}

/** A template in which a field that the service left out reads as nothing, not as "undefined". */
export const text = (parts: TemplateStringsArray, ...fields: unknown[]) =>
  parts.map((part, index) => part + String(fields[index] ?? '')).join('')

/** "138****8000" */
export const maskMobile = (mobile = '') => String(mobile ?? '').replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

/** An id for this device. */
export function $_getUUID() {
  const id = 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, mark => {
    // The id signs its device in, so it must not be guessable.
    const digit = crypto.getRandomValues(new Uint8Array(1))[0]! % 16
    return (mark === 'x' ? digit : (digit & 3) | 8).toString(16)
  })
  return `vn${id}`
}

/** Writes emoji as character references, which the main service can store. */
export const utf16toEntities = (text: string) =>
  text.replace(/[\u{10000}-\u{10ffff}]/gu, one => `&#${one.codePointAt(0)};`)

/** For typed text that is joined into rich text. */
export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, mark => `&#${mark.charCodeAt(0)};`)

/** The first `style` of a tag is the one that counts, so it takes over the width that the picture was given. */
function asBlockPicture(tag: string) {
  const width = /["';\s](width:\s*[\d.]+(?:px|%))/i.exec(tag)?.[1]
  return `<img style="display:block;max-width:100%${width ? `;${width}` : ''}"${tag.slice('<img'.length)}`
}

/** Editors write each of these on a line of its own. A picture is one, too: see `asBlockPicture`. */
const BLOCKS = [
  'p|div|section|center|blockquote|h[1-6]|hr|br|ul|ol|li|figure|figcaption|img',
  'table|caption|colgroup|col|thead|tbody|tfoot|tr|th|td|html|head|meta|link|body',
].join('|')
/** Not the wide ones with which Chinese paragraphs begin. An endless run would take seconds. */
const BLANKS = '[ \\t\\r\\n]{0,99}'
const AROUND_BLOCKS = new RegExp(`${BLANKS}(</?(?:${BLOCKS})\\b[^<>]*>)${BLANKS}`, 'gi')
/** A link or a span that holds nothing but pictures, and doesn't place or colour them. */
const AROUND_PICTURES = new RegExp(
  `<(a|span)\\b(?![^<>]*(?:display|center|background))[^<>]*>${BLANKS}((?:<img\\b[^<>]*>${BLANKS})+)</\\1>`,
  'gi',
)
/** What word processors write for themselves. Without its end it takes the rest, as in a browser. */
const HIDDEN = /<!--(?:-?>|.*?(--!?>|$))|<(style|title|xml)(?=[\s>]).*?(<\/\2\s*>|$)/gis

/** A service's HTML prepared for `RichText`, which sanitises it; with `stripTags`, its plain text, line by line. */
export function $_setRich(html: string | null | undefined, stripTags = false) {
  const given = String(html ?? '')
    .replaceAll('&lt;br&gt;', '<br>')
    .replace(HIDDEN, '')
  // Without their tags, blocks need what stands between them.
  const rich = (
    stripTags
      ? given
      : given
          // One may lie in the other. The slices of a poster would stand apart.
          .replace(AROUND_PICTURES, '$2')
          .replace(AROUND_PICTURES, '$2')
          .replace(AROUND_BLOCKS, '$1')
          .replace(/(<img\b[^<>]*>)<br\b[^<>]*>/gi, '$1')
  )
    // A tag may hold line ends, too.
    .replace(/<[a-z/!?][^<>]*>|\r?\n/gi, found => (found[0] === '<' ? found : '<br>'))
    .replaceAll('white-space: nowrap', '')
    .replace(/<img\b[^<>]*/gi, asBlockPicture)
  if (!stripTags) return rich
  const plain = rich
    .replace(/<br\b[^<>]*>|<\/(p|div|li|h\d|tr)>/gi, '\n')
    .replace(/<\/t[dh]>/gi, ' ')
    .replace(/<[a-z/!?][^<>]*>|&?nbsp;/gi, '')
  // Editors write typed signs by their names, which the browser knows. In this field a lone "<" begins no tag.
  return new DOMParser().parseFromString(`<textarea>${plain}`, 'text/html').documentElement.textContent.trim()
}

/** Asks the picture service for a cropped copy of this size. */
export const sizedPicture = (address: string | null | undefined, width: number, height: number) =>
  address ? `${address}?x-oss-process=image/resize,m_fill,h_${height},w_${width}/format,jpg` : ''

/** Asks the picture service for an uncropped copy of this height. */
export const pictureOfHeight = (address: string | undefined, height: number) =>
  address ? `${address}?x-oss-process=image/resize,h_${height}/format,jpg` : ''

/** The 18 characters of an identity card; the check digit is not computed. */
export const isIdentityNumber = (text: string) =>
  /^[1-9]\d{5}(18|19|20|3\d)\d\d(0[1-9]|1[0-2])([0-2][1-9]|10|20|30|31)\d{3}[\dXx]$/.test(text)

/**
 * The record's values for the keys of `blank`, as texts, for a form to hold. A missing one keeps the blank's, and a flag
 * that comes as true or false is "1" or "0".
 */
export const asTexts = <Form extends Record<string, string>>(
  blank: Form,
  record: Partial<Record<keyof Form, unknown>>,
) =>
  Object.fromEntries(
    Object.entries(blank).map(([key, empty]) => {
      const value = record[key] ?? empty
      return [key, String(typeof value === 'boolean' ? Number(value) : value)]
    }),
  ) as Form
