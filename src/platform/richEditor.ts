import Squire from 'squire-rte'
import { sanitise } from './sanitise'

function cleanFragment(html: string) {
  const template = document.createElement('template')
  template.innerHTML = sanitise(html)
  return document.importNode(template.content, true)
}

/** Read from a copy: the editor's own `getHTML` lifts the resizing handles out, which ends a drag. */
function contentsOf(root: HTMLElement) {
  const copy = document.createElement('template').content.ownerDocument.importNode(root, true)
  copy.querySelector('.squire-image-resize-container')?.remove()
  return sanitise(copy.innerHTML.replaceAll('\u200B', ''))
}

interface Listeners {
  /** Hears only of the user's changes, and gets an empty text when nothing is left. */
  changed(html: string): void
  /** The size of the picture that has the resizing handles; empty when none has. */
  pictureChosen(size: string): void
}

/** Makes `root` editable. */
export function startEditor(root: HTMLElement, html: string, { changed, pictureChosen }: Listeners) {
  const editor = new Squire(root, { blockTag: 'p', addLinks: false, sanitizeToDOMFragment: cleanFragment })
  editor.setHTML(html).moveCursorToEnd()
  const untouched = contentsOf(root)
  let picture: HTMLImageElement | undefined

  const tellSize = () => pictureChosen(picture?.isConnected ? `${picture.width} × ${picture.height}` : '')

  function report() {
    const now = contentsOf(root)
    if (now === untouched) changed(html)
    else changed(root.textContent?.trim() || root.querySelector('img') ? now : '')
    tellSize()
  }

  function choosePicture({ target }: Event) {
    if (target instanceof Element && target.matches('.squire-resize-handle')) return
    picture = target instanceof HTMLImageElement && root.contains(target) ? target : undefined
    tellSize()
  }

  editor.addEventListener('input', report)
  document.addEventListener('click', choosePicture)

  return {
    /** Where the cursor last was. */
    insertPicture(address: string) {
      editor.insertImage(address, { alt: '' })
      report()
    },
    removePicture() {
      // A paragraph with nothing in it could not take the cursor.
      if (picture?.parentNode?.childNodes.length === 1) picture.after(document.createElement('br'))
      picture?.remove()
      report()
    },
    stop() {
      document.removeEventListener('click', choosePicture)
      editor.destroy()
    },
  }
}
