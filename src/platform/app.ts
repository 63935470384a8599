// The installed app itself.
import { openInBrowser } from './browser'
import { native } from './native'

export const isAndroid = () => /android/i.test(navigator.userAgent)

export const isIos = () => /iphone|ipad/i.test(navigator.userAgent)

/** A browser turns with the phone; only the installed app can stay upright. */
export function lockPortrait() {
  native()?.call('lockOrientation', { orientation: 'portrait-primary' }).catch(console.warn)
}

/** The phone downloads and installs, and keeps a forced update on screen. A browser can only open the address. */
export async function installUpdate(url: string, forced: boolean) {
  await (native()?.call('installUpdate', { url, forced }).catch(console.warn) ?? openInBrowser(url))
}

/** Tells when the app leaves the screen and when it comes back. */
export function watchVisibility(changed: (visible: boolean) => void) {
  document.addEventListener('visibilitychange', () => changed(!document.hidden))
}

export function hideKeyboard() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}
