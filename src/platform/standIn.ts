import { reactive } from 'vue'
import { settings } from '@/settings'
import { showModal, showToast, type ModalOptions } from './dialogs'
import { request } from './http'

const tell = (title: string) => void showToast({ title, icon: 'none', duration: 2000 })

/** For a facility that is missing or has failed: the user must not be left wondering. Gives nothing. */
export const tellUnavailable = (what: string) => tell(`暂时无法使用${what}`)

/** For one that no browser has. */
export const tellAppHas = (what: string) => tell(`请在 App 中使用${what}`)

/**
 * In a browser with the sandbox, a small sheet plays what only a phone with its apps can do.
 * Gives true when the user agrees; false when not, and where there is no sandbox.
 */
export async function playApp(
  playedApp: string,
  sheet: Pick<ModalOptions, 'title' | 'content' | 'confirmText' | 'field'>,
) {
  if (settings.sandbox) return showModal({ ...sheet, playedApp, showCancel: true })
  tellAppHas(playedApp)
  return false
}

/** The same with a text to type. Gives nothing when the user cancels. */
export async function playInput(playedApp: string, title: string) {
  const field = reactive({ text: '' })
  return (await playApp(playedApp, { title, field })) ? field.text : undefined
}

/** Asks the sandbox in its role as the phone. Gives nothing when it is not there. */
export async function askSandbox<Reply>(path: string, fields: object) {
  const response = settings.sandbox ? await request('POST', `/sandbox/${path}`, fields) : undefined
  return response?.statusCode === 200 ? (response.data as Reply) : undefined
}
