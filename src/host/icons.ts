const known = new Set<string>()
let sheet: CSSStyleSheet | undefined

/** Makes the classes of these icons work. The build adds a call to each script that names some (scripts/icons.ts). */
export function addIcons(drawings: Record<string, string>) {
  sheet ??= document.head.appendChild(document.createElement('style')).sheet!
  for (const [name, drawing] of Object.entries(drawings)) {
    if (known.has(name)) continue
    known.add(name)
    const svg = `<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 24 24'>${drawing}</svg>`
    sheet.insertRule(`.icon-\\[ri--${name}\\]{--icon:url("data:image/svg+xml,${encodeURIComponent(svg)}")}`)
  }
}
