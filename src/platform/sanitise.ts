import DOMPurify from 'dompurify'

const TEXT =
  'p div span section br hr b strong i em u s small sub sup font center blockquote h1 h2 h3 h4 h5 h6 ul ol li'
const TABLES_AND_PICTURES = 'table thead tbody tr th td figure figcaption img'

/** Whether it is a length within the bounds, which are given in px; `other` are the values without a number that pass. */
const between = (least: number, most: number, other?: RegExp) => (value: string) => {
  const [, number, unit = 'em'] = /^([\d.]+)(px|pt|r?em|%)?$/.exec(value) ?? []
  const px = Number(number) * { px: 1, pt: 4 / 3, em: 16, rem: 16, '%': 0.16 }[unit]!
  return (px >= least && px <= most) || !!other?.test(value)
}

/** Styles that dress text, at sizes that a text can have. None can load something or lift an element over others. */
const harmless: [name: RegExp, passes: (value: string, node: HTMLElement) => boolean][] = [
  [/^(color|font-(weight|style)|text-align|text-decoration-(line|color|style))$/, () => true],
  // Not what is left of a gradient or a picture.
  [/^background-color$/, value => !/^(transparent|initial|inherit|unset|rgba\(.+, 0\))?$/.test(value)],
  // Relative sizes above 1 would multiply through nested elements.
  [/^font-size$/, value => between(10, /(px|pt|rem)$/.test(value) ? 36 : 16, /^(small|medium|(x-)?large)$/)(value)],
  [/^line-height$/, between(16, 64, /^normal$/)],
  [/^text-indent$/, between(0, 64)],
  [/^display$/, value => /^(block|inline|inline-block)$/.test(value)],
  [/^(max-)?width$/, (value, node) => node.tagName === 'IMG' && /^[\d.]+(px|%)$/.test(value)],
]

/** White, and what looks like it, in a style or in the `color` of a `font`. */
const WHITE = /^(white|#?fff(fff)?|rgba?\(25\d, 25\d, 25\d\b.*)$/i
const GROUND = '[style*="background" i]'
/** A white layer through which one sees the ground that it lies on. */
const FAINT = /^rgba\(25\d, 25\d, 25\d, 0\.[0-4]\d*\)$/

function groundOf(node: Element | null): string {
  const ground = node?.closest<HTMLElement>(GROUND)
  const color = ground?.style.backgroundColor ?? 'white'
  return FAINT.test(color) ? groundOf(ground!.parentElement) : color
}

DOMPurify.addHook('afterSanitizeAttributes', node => {
  if (!(node instanceof HTMLElement)) return
  for (const name of Array.from(node.style)) {
    const value = node.style.getPropertyValue(name)
    const passes = harmless.some(([names, test]) => names.test(name) && test(value, node))
    if (!passes || node.style.getPropertyPriority(name)) node.style.removeProperty(name)
  }
  if (!WHITE.test(node.style.color || node.getAttribute('color') || '')) return
  // Its ground may have been a picture. What has a ground of its own further in stays white there.
  if (!WHITE.test(groundOf(node))) return
  node.style.color = ''
  node.removeAttribute('color')
  for (const inner of node.querySelectorAll<HTMLElement>(GROUND)) inner.style.color ||= 'white'
})

/** Keeps only what shows text and pictures. What one user wrote for others (`byUser`) keeps no picture and no style. */
export function sanitise(html: string, byUser = false) {
  return DOMPurify.sanitize(html, {
    ALLOWED_TAGS: (byUser ? TEXT : `${TEXT} ${TABLES_AND_PICTURES}`).split(' '),
    ALLOWED_ATTR: byUser ? [] : ['src', 'alt', 'style', 'color', 'align', 'colspan', 'rowspan'],
    ADD_ATTR: (name, tag) => name === 'width' && tag === 'img',
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  })
}
