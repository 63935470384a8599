import { Capacitor } from '@capacitor/core'
import { showModal } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { installed } from './settings'

const TITLES = { position: '位置权限说明', camera: '相机权限说明', contacts: '通讯录权限说明' }

const reading: { [What in keyof typeof TITLES]?: Promise<boolean> } = {}

/** Comes before Android's own question, once on each phone. Whoever asks meanwhile waits for the same sentence. */
export async function giveReason(what: keyof typeof TITLES) {
  const key = `reason-${what}`
  if (Capacitor.getPlatform() !== 'android' || storage.get(key)) return
  await (reading[what] ??= showModal({ title: TITLES[what], content: installed.reasons[what], confirmText: '知道了' }))
  storage.set(key, 1)
}
