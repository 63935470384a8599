import { Contacts, PhoneType } from '@capacitor-community/contacts'
import { Media } from '@capacitor-community/media'
import { Capacitor } from '@capacitor/core'
import { FileViewer } from '@capacitor/file-viewer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import { showModal } from '@/platform/dialogs'
import type { Facilities, PhoneContact } from '@/platform/native'
import { giveReason } from './reasons'
import { unavailable } from './refusal'
import { installed } from './settings'

/** Android lets an app write to an album of its own without a permission. */
async function ownAlbum() {
  const name = installed.appName
  const find = async () => (await Media.getAlbums()).albums.find(album => album.name === name)?.identifier
  return (await find()) ?? Media.createAlbum({ name }).then(find)
}

export async function pictureSource() {
  // Not once 拍照 is chosen: the web view opens the camera only soon after a tap.
  await giveReason('camera')
  let source: ReturnType<Facilities['pictureSource']>
  const choices = { 拍照: () => void (source = 'camera'), 从相册选择: () => void (source = 'album') }
  await showModal({ title: '选择图片', showCancel: true, choices })
  return source
}

/** Android keeps what 拍照 has taken, such as identity cards, where other apps can read it on old phones. */
export const removePhotos = () =>
  // Mostly there is nothing.
  Filesystem.rmdir({ path: 'Pictures', directory: Directory.External, recursive: true }).catch(() => {})

export async function savePicture({ dataUrl }: { dataUrl: string }) {
  const albumIdentifier = Capacitor.getPlatform() === 'android' ? await ownAlbum() : undefined
  await Media.savePhoto({ path: dataUrl, albumIdentifier })
}

export async function saveDocument({ name, dataUrl }: { name: string; dataUrl: string }) {
  const { uri } = await Filesystem.writeFile({
    // The name may come from a service, and must not lead out of the folder.
    path: name.replace(/[\\/]|^\.+/g, '_'),
    data: dataUrl.slice(dataUrl.indexOf(',') + 1),
    directory: Directory.Cache,
  })
  await FileViewer.openDocumentFromLocalPath({ path: uri })
}

export async function addContact({ name, remark, mobile, weChat }: PhoneContact) {
  await giveReason('contacts')
  const { contacts } = await Contacts.requestPermissions()
  if (contacts !== 'granted' && contacts !== 'limited') unavailable('The contacts may not be written')
  // For a note, Apple wants an entitlement of its own.
  const noted = Capacitor.getPlatform() === 'ios' ? [] : [remark, weChat && `微信：${weChat}`].filter(Boolean)
  await Contacts.createContact({
    contact: {
      name: { given: name },
      note: noted.join('\n') || undefined,
      phones: [{ type: PhoneType.Mobile, number: mobile }],
    },
  })
}
