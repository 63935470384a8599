const BOX = 24

const known = new Set<string>()
/** Those that have no rule yet: a name and its drawing. */
let waiting: [string, string][] = []
let sheet: CSSStyleSheet | undefined

const classOf = (name: string) => `.icon-\\[ri--${name}\\]`

/** A browser builds a whole document for each SVG picture, so the icons that came together share one strip. */
function drawStrip() {
  const icons = waiting
  waiting = []
  const cells = icons.map(([, drawing], at) => `<g transform='translate(${at * BOX})'>${drawing}</g>`).join('')
  const svg = `<svg xmlns='http://www.w3.org/2000/svg' preserveAspectRatio='none' viewBox='0 0 ${icons.length * BOX} ${BOX}'>${cells}</svg>`

  sheet ??= document.head.appendChild(document.createElement('style')).sheet!
  // The prefixed names are the ones that old and new browsers both know.
  const picture = `url("data:image/svg+xml,${encodeURIComponent(svg)}") 0/${icons.length * 100}% 100% no-repeat`
  sheet.insertRule(`${icons.map(([name]) => classOf(name))}{-webkit-mask:${picture}}`, sheet.cssRules.length)
  for (const [at, [name]] of icons.entries()) {
    const place = at && (at / (icons.length - 1)) * 100
    sheet.insertRule(`${classOf(name)}{-webkit-mask-position:${place}% 0}`, sheet.cssRules.length)
  }
}

/** Makes the classes of these icons work. The build adds a call to each script that names some (scripts/icons.ts). */
export function addIcons(drawings: Record<string, string>) {
  for (const icon of Object.entries(drawings)) {
    if (known.has(icon[0])) continue
    known.add(icon[0])
    if (waiting.push(icon) === 1) queueMicrotask(drawStrip)
  }
}
