import { settings } from '@/settings'
import { showModal } from './dialogs'
import { request } from './http'

/**
 * In a browser with the sandbox, a small sheet plays what only a phone with its apps can do.
 * Gives true when the user agrees; false when not, and always where there is no sandbox.
 */
export async function playApp(playedApp: string, sheet: { title: string; content?: string; confirmText: string }) {
  return settings.sandbox && showModal({ ...sheet, playedApp, showCancel: true })
}

/** Asks the sandbox in its role as the phone. Gives nothing when it is not there. */
export async function askSandbox<Reply>(path: string, fields: object) {
  const response = settings.sandbox ? await request('POST', `/sandbox/${path}`, fields) : undefined
  return response?.statusCode === 200 ? (response.data as Reply) : undefined
}
