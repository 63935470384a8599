// The installed app itself.
import { openInBrowser } from './browser'
import { native } from './native'

export const isAndroid = () => /android/i.test(navigator.userAgent)

/** An iPad's browser calls itself a Macintosh, which has no touch screen. */
export const isIos = () =>
  /iphone|ipad/i.test(navigator.userAgent) || (/macintosh/i.test(navigator.userAgent) && navigator.maxTouchPoints > 0)

/** In the browser that the messaging app opens links with. */
export const isInWeChat = () => /micromessenger/i.test(navigator.userAgent)

/** Where nothing but the browser's own menu on a picture puts it in the album. */
export const savesByMenu = () => isInWeChat() || (isIos() && !native())

/** A browser turns with the phone; only the installed app can stay upright. */
export function lockPortrait() {
  native()?.call('lockPortrait').catch(console.warn)
}

/** The phone downloads and installs, and keeps a forced update on screen. A browser can only open the address. */
export async function installUpdate(url: string, forced: boolean) {
  await (native()?.call('installUpdate', { url, forced }).catch(console.warn) ?? openInBrowser(url))
}

/** Tells when the app leaves the screen and when it comes back. */
export function watchVisibility(changed: (visible: boolean) => void) {
  document.addEventListener('visibilitychange', () => changed(!document.hidden))
}

/**
 * Tells when the user is back from another app or window, perhaps twice. A window that lay beside ours never hid it,
 * so focus counts too. Gives the function that stops watching.
 */
export function watchReturn(returned: () => void) {
  const watching = new AbortController()
  const tell = () => document.hidden || returned()
  window.addEventListener('focus', tell, { signal: watching.signal })
  document.addEventListener('visibilitychange', tell, { signal: watching.signal })
  return () => watching.abort()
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

/** Starts the app anew, from its first page. */
export function restart() {
  history.replaceState(null, '', location.pathname)
  location.reload()
}

export function hideKeyboard() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}
