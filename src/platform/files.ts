// Putting things on the phone. A browser downloads them.
import { settings } from '@/settings'
import { absoluteAddress, safeAddress } from './browser'
import { showModal, showToast } from './dialogs'
import { endAfter } from './http'
import { native, type NativeSide, type PhoneContact } from './native'
import { tellUnavailable } from './standIn'
import { isInWeChat, savesByMenu } from './userAgent'

/** `told`: the user knows what else to do. */
export type Saving = 'saved' | 'badStatus' | 'noConnection' | 'notSaved' | 'told'

function download(file: Blob, name: string) {
  const href = URL.createObjectURL(file)
  Object.assign(document.createElement('a'), { href, download: name }).click()
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
}

/** WeChat's own browser downloads nothing, and never says so. Gives whether the user was told of another one. */
function toldToLeaveWeChat() {
  if (!isInWeChat()) return false
  void showModal({ title: '提示', content: '微信中不能保存，请点右上角“…”，选择“在浏览器打开”' })
  return true
}

export const dataUrlOf = (file: Blob) =>
  new Promise<string>((read, failed) => {
    const reader = Object.assign(new FileReader(), { onload: () => read(String(reader.result)), onerror: failed })
    reader.readAsDataURL(file)
  })

async function save(
  address: string,
  name: string,
  keep: (phone: NativeSide, dataUrl: string) => Promise<void>,
): Promise<Saving> {
  if (toldToLeaveWeChat()) return 'told'
  // The installed app's own pictures have a scheme of their own on iOS.
  const url = address && safeAddress(absoluteAddress(address), [location.protocol.slice(0, -1)])
  const signal = endAfter(settings.networkTimeout)
  // A picture that shows already was cached without leave to read it, where its store gives that only to who asks.
  const response = url && (await fetch(url, { signal, cache: 'reload' }).catch(() => undefined))
  if (!response) return 'noConnection'
  if (!response.ok) return 'badStatus'
  try {
    const [file, phone] = [await response.blob(), native()]
    if (phone) await keep(phone, await dataUrlOf(file))
    else download(file, name)
    return 'saved'
  } catch {
    return 'notSaved'
  }
}

/** To the album. */
export async function savePicture(address: string): Promise<Saving> {
  if (!savesByMenu()) return save(address, 'Vennora', (phone, dataUrl) => phone.call('savePicture', { dataUrl }))
  showToast({ title: '请长按图片保存', icon: 'none', duration: 2000 })
  return 'told'
}

/** The phone also opens it. */
export const saveDocument = (address: string, name: string) =>
  save(address, name, (phone, dataUrl) => phone.call('saveDocument', { name, dataUrl }))

export function contactCard({ name, remark, mobile, weChat }: PhoneContact) {
  const field = (value: string) =>
    String(value ?? '')
      .replace(/[\\,;]/g, '\\$&')
      .replace(/[\r\n]+/g, '\\n')
  return [
    'BEGIN:VCARD',
    'VERSION:3.0',
    `FN:${field(name)}`,
    `TEL:${field(mobile)}`,
    `NOTE:${field(remark)}`,
    `X-WECHAT:${field(weChat)}`,
    'END:VCARD',
  ].join('\r\n')
}

export function addContact(contact: PhoneContact) {
  const phone = native()
  if (phone) phone.call('addContact', contact).catch(() => tellUnavailable('通讯录'))
  else if (!toldToLeaveWeChat()) download(new Blob([contactCard(contact)], { type: 'text/vcard' }), 'contact.vcf')
}
