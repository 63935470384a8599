import { onScopeDispose } from 'vue'
import { showIndicator, showToast } from './dialogs'
import { native } from './native'
import { isAndroid } from './userAgent'

const LONGEST_SIDE = 1600

/** Gives a JPEG. */
export async function redraw(picture: Blob, longestSide: number, quality: number) {
  const bitmap = await createImageBitmap(picture)
  const scale = Math.min(1, longestSide / Math.max(bitmap.width, bitmap.height))
  const canvas = new OffscreenCanvas(Math.ceil(bitmap.width * scale), Math.ceil(bitmap.height * scale))
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  pen.drawImage(bitmap, 0, 0, canvas.width, canvas.height)
  bitmap.close()
  return canvas.convertToBlob({ type: 'image/jpeg', quality })
}

async function compress(file: File) {
  try {
    const redrawn = await redraw(file, LONGEST_SIDE, 0.82)
    // A photo tells where it was taken; a redrawn one doesn't.
    const goesOut = redrawn.size < file.size || file.type === redrawn.type
    return goesOut ? new File([redrawn], 'picture.jpg', { type: redrawn.type }) : file
  } catch {
    // A format that this browser cannot draw may still be one that the service takes, but few other phones show this one.
    if (!/image\/hei[cf]|\.hei[cf]$/i.test(`${file.type} ${file.name}`)) return file
    showToast({ title: '无法读取这张图片，请换一张', icon: 'none', duration: 2000 })
    return undefined
  }
}

interface Choosing {
  albumOnly?: boolean
}

/** Lets the user pick pictures from the album or the camera, compressed. A browser knows no limit: the surplus is dropped. */
export async function choosePictures(limit: number, { albumOnly }: Choosing = {}) {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*', multiple: limit > 1 })
  const phone = isAndroid() && !albumOnly && native()
  if (phone) {
    const source = await phone.call('pictureSource')
    if (!source) return []
    input.toggleAttribute('capture', source === 'camera')
  }
  // One that stands nowhere is cleared away while the album is open, and never answers.
  input.hidden = true
  document.body.append(input)
  await new Promise(answered => {
    input.onchange = input.oncancel = answered
    input.click()
  })
  input.remove()
  // It takes a phone seconds. The mask keeps a form from leaving without its pictures.
  const hideIndicator = showIndicator('图片处理中')
  const pictures: File[] = []
  // One after another: each takes a hundred megabytes while it is drawn.
  for (const file of [...(input.files ?? [])].slice(0, limit)) {
    const picture = await compress(file)
    if (picture) pictures.push(picture)
  }
  // The indicator of an upload takes its place without a blink.
  setTimeout(hideIndicator)
  return pictures
}

/** Gives nothing when the user cancels. */
export const choosePicture = async (how?: Choosing) => (await choosePictures(1, how))[0]

/** An address under which a chosen picture shows, until the component that asks for it goes. */
export function useLocalAddresses() {
  const given: string[] = []
  onScopeDispose(() => given.forEach(address => URL.revokeObjectURL(address)))
  return (file: File) => given[given.push(URL.createObjectURL(file)) - 1]!
}
