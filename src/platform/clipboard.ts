import { showToast } from './dialogs'

/** For where the browser keeps its clipboard from the page: over plain http, and in some web views. */
function copyBySelection(text: string) {
  const field = Object.assign(document.createElement('textarea'), { value: text, readOnly: true })
  field.style.cssText = 'position:fixed;top:0;opacity:0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}

async function write(text: string) {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copyBySelection(text)
  }
}

/** Puts a text on the clipboard and says in a toast how that went. Gives whether it is there. */
export async function copyText(text: string | number | null | undefined, doneText = '复制成功') {
  const copied = !!text && (await write(String(text)))
  showToast({ title: copied ? doneText : '复制失败，请手动复制', icon: 'none', duration: copied ? 1500 : 3000 })
  return copied
}
