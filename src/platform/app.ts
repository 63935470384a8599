// The app itself: its place on the screen, its start, its updates.
import { openInBrowser } from './browser'
import { native } from './native'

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

/** Starts the app anew, from its first page. */
export function restart() {
  history.replaceState(null, '', location.pathname)
  location.reload()
}
