import { onScopeDispose } from 'vue'

const LONGEST_SIDE = 1600

async function compress(file: File) {
  try {
    const bitmap = await createImageBitmap(file)
    const scale = Math.min(1, LONGEST_SIDE / Math.max(bitmap.width, bitmap.height))
    const canvas = new OffscreenCanvas(Math.ceil(bitmap.width * scale), Math.ceil(bitmap.height * scale))
    const pen = canvas.getContext('2d')!
    pen.fillStyle = '#fff'
    pen.fillRect(0, 0, canvas.width, canvas.height)
    pen.drawImage(bitmap, 0, 0, canvas.width, canvas.height)
    const smaller = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.82 })
    return smaller.size < file.size ? new File([smaller], 'picture.jpg', { type: smaller.type }) : file
  } catch {
    // A format that this browser cannot draw may still be one that the service takes.
    return file
  }
}

/**
 * Lets the user pick pictures from the album or the camera, compressed. A browser knows no limit: the surplus is dropped.
 * `chosen` hears of a choice at once, since compressing takes a moment.
 */
export async function choosePictures(limit: number, chosen?: () => void) {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*', multiple: limit > 1 })
  await new Promise(answered => {
    input.onchange = input.oncancel = answered
    input.click()
  })
  if (input.files?.length) chosen?.()
  return Promise.all([...(input.files ?? [])].slice(0, limit).map(compress))
}

/** Gives nothing when the user cancels. */
export const choosePicture = async (chosen?: () => void) => (await choosePictures(1, chosen))[0]

/** An address under which a chosen picture shows, until the component that asks for it goes. */
export function useLocalAddresses() {
  const given: string[] = []
  onScopeDispose(() => given.forEach(address => URL.revokeObjectURL(address)))
  return (file: File) => given[given.push(URL.createObjectURL(file)) - 1]!
}
