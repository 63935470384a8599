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

/** Lets the user pick one picture from the album or the camera, compressed. Gives nothing when they cancel. */
export async function choosePicture() {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*' })
  await new Promise(answered => {
    input.onchange = input.oncancel = answered
    input.click()
  })
  const file = input.files?.[0]
  return file && compress(file)
}
