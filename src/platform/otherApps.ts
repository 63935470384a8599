// Leaving for another app, or for an outside page in this one's window.
import { openByPhone, openInBrowser, safeAddress } from './browser'
import { native } from './native'

/** How long another app may take to come to the front. */
const APP_START = 1500

/** Opens another app by its address; gives false when there is none. A browser tells that only by staying in front. */
export async function openApp(address: unknown) {
  const url = safeAddress(address, 'any')
  const phone = native()
  if (url && phone) return openByPhone(phone, url)
  if (!url || /^https?:/.test(url)) return openInBrowser(url)
  const frame = Object.assign(document.createElement('iframe'), { src: url, hidden: true })
  document.body.append(frame)
  return new Promise<boolean>(opened => {
    document.addEventListener('visibilitychange', () => opened(true), { once: true })
    setTimeout(() => opened(document.hidden), APP_START)
  }).finally(() => frame.remove())
}

/** Hands the window to an outside page, so that going back does not come here again. The installed app stays. */
export async function leaveApp(address: unknown, apps?: string[]) {
  const url = safeAddress(address, apps)
  if (!url || native()) return openInBrowser(url, apps)
  location.replace(url)
  return true
}
