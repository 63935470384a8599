// The installed app itself.
import { openInBrowser } from './browser'
import { native } from './native'

export const isAndroid = () => /android/i.test(navigator.userAgent)

export const isIos = () => /iphone|ipad/i.test(navigator.userAgent)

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
  const root = document.documentElement
  view?.addEventListener('resize', () => {
    const height = view.height * view.scale
    const covered = root.clientHeight - height > 40
    root.style.setProperty('--app-height', covered ? `${height}px` : '')
    if (!covered) return
    scrollTo(0, 0)
    document.activeElement?.scrollIntoView({ block: 'nearest' })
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
