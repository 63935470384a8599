// The keyboard, and the field that somebody types in.

/** What the phone would fill in where somebody is typing: its `autocomplete`, such as "name". */
export const fieldInUse = () =>
  document.activeElement instanceof HTMLInputElement ? document.activeElement.autocomplete : undefined

export function hideKeyboard() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

/**
 * On an iPhone the keyboard lies over the page instead of making it smaller. The app then ends above it, and the field
 * that is typed in stays in sight.
 */
export function stayAboveKeyboard() {
  const view = window.visualViewport
  if (!view) return
  const root = document.documentElement
  // Elsewhere 100vh goes on below the browser's own bars.
  const stylesKnow = CSS.supports('height', '1dvh')

  /** The phone pushes the page up for a field, and may leave it there. Whoever has zoomed in moves it themselves. */
  const pullDown = () => view.scale === 1 && scrollTo(0, 0)

  let measured = 0

  function measure() {
    measured = view!.height
    const height = Math.round(view!.height * view!.scale)
    const covered = root.clientHeight - height > 40
    root.style.setProperty('--app-height', covered || !stylesKnow ? `${height}px` : '')
    pullDown()
    if (covered) document.activeElement?.scrollIntoView({ block: 'nearest' })
  }

  measure()
  view.addEventListener('resize', measure)
  // Some iPhones tell of the keyboard only by this,
  view.addEventListener('scroll', () => (view.scale === 1 && view.height !== measured ? measure() : pullDown()))
  // or not at all. It is measured later: what is being tapped would move away from under the finger.
  addEventListener('focusin', () => setTimeout(measure, 300))
  // A keyboard that goes while another app is in front, or with its field, may not tell, or not in time.
  for (const moment of ['focusout', 'pageshow', 'visibilitychange'])
    addEventListener(moment, () => {
      measure()
      setTimeout(measure, 300)
    })
}
