import { $baseUrl } from '@/settings'
import { showModal, showToast } from './dialogs'
import { native, type NativeSide } from './native'

/** Schemes that run code or read local things in the app's own name. */
const neverOpened = ['javascript', 'vbscript', 'data', 'blob', 'file', 'filesystem', 'about', 'view-source']

/**
 * An address from outside in a form that is safe to open, or nothing. Web addresses always pass;
 * `apps` lets other apps' schemes pass too: those listed, or any.
 */
export function safeAddress(address: unknown, apps: string[] | 'any' = []) {
  try {
    const { href, protocol } = new URL(String(address))
    const scheme = protocol.slice(0, -1)
    if (scheme === 'http' || scheme === 'https') return href
    if (!neverOpened.includes(scheme) && (apps === 'any' || apps.includes(scheme))) return href
  } catch {
    // Not an address at all.
  }
  return undefined
}

function openWindow(address: string) {
  const opened = window.open(address, '_blank')
  if (opened) opened.opener = null
  return !!opened
}

/** Browsers show no PDF in a sandboxed frame. Within a tap this opens one beside the app, and gives whether it did. */
export const opensPdfBeside = (address: string) =>
  !native() && /^[^?#]+\.pdf\b/i.test(address) && !!safeAddress(address) && openWindow(address)

export const openByPhone = (phone: NativeSide, url: string) =>
  phone.call('openBrowser', { url }).then(
    () => true,
    () => false,
  )

/** In a browser with one window, as messengers have them. The question's own step back in the history would stop it. */
function goOnHere(url: string) {
  setTimeout(() => location.assign(url), 500)
  return true
}

function tellUnopened() {
  showToast({ title: '无法打开该链接', icon: 'none', duration: 2000 })
  return false
}

/** Lays an outside page over the installed app. Settles when the user is back, and tells when it cannot be opened. */
export const showWebPage = (phone: NativeSide, url: string) => phone.call('showWebPage', { url }).catch(tellUnopened)

/** Opens an address in the system browser; the page stays. Gives whether it was opened, and tells when it cannot be. */
export async function openInBrowser(address: unknown, apps?: string[] | 'any') {
  const url = safeAddress(address, apps)
  if (!url) return false
  const phone = native()
  if (phone) return (await openByPhone(phone, url)) || tellUnopened()
  if (openWindow(url)) return true
  // Browsers open windows only within a tap, and an address often comes with a later reply.
  const content = '将在浏览器中打开新页面'
  const agreed = await showModal({ title: '提示', content, showCancel: true, confirmText: '打开' })
  return agreed && (openWindow(url) || (/^https?:/.test(url) ? goOnHere(url) : tellUnopened()))
}

/** An address below the app's own root, or the main service's, made absolute. */
export const absoluteAddress = (address: string) => new URL(address, location.href).href

/** A link that opens a page of the app from outside. The paths of some share cards lack the "/" in front. */
export const webLink = (path: string) => `${absoluteAddress($baseUrl)}#${path.replace(/^\/?/, '/')}`
