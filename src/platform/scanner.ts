import { native } from './native'
import { playInput, tellUnavailable } from './standIn'

/** Reads a code with the camera. Gives its whole text, or nothing when the user cancels. */
export async function scanCode() {
  const phone = native()
  return (
    (phone
      ? await phone.call('scanCode').catch(() => tellUnavailable('扫码'))
      : await playInput('扫码', '二维码的内容')) || undefined
  )
}
