import Squire from 'squire-rte'
import { sanitise } from './sanitise'

function cleanFragment(html: string) {
  const template = document.createElement('template')
  template.innerHTML = sanitise(html)
  return document.importNode(template.content, true)
}

/** Makes `root` editable. `changed` hears only of the user's changes, and gets an empty text when nothing is left. */
export function startEditor(root: HTMLElement, html: string, changed: (html: string) => void) {
  const editor = new Squire(root, { blockTag: 'p', sanitizeToDOMFragment: cleanFragment })
  editor.setHTML(html)
  const untouched = editor.getHTML()
  function report() {
    const now = editor.getHTML()
    if (now === untouched) changed(html)
    else changed(root.textContent?.trim() || root.querySelector('img') ? sanitise(now) : '')
  }
  editor.addEventListener('input', report)
  return {
    /** Where the cursor last was. */
    insertPicture(address: string) {
      editor.insertImage(address, { alt: '' })
      report()
    },
    stop: () => editor.destroy(),
  }
}
