import type { Directive } from 'vue'

const openers = new WeakMap<HTMLElement, Element | null>()

/** For a sheet or modal: takes the keyboard from the page while it shows, and hands it back to the button that opened it. */
export const vFocus: Directive<HTMLElement> = {
  mounted(box) {
    if (box.contains(document.activeElement)) return
    openers.set(box, document.activeElement)
    box.focus({ preventScroll: true })
  },

  // It is still fading out, and a second Enter would press its button again.
  unmounted(box) {
    const focused = document.activeElement
    if (focused instanceof HTMLElement && box.contains(focused)) focused.blur()
    // Not to a field: that would bring up the phone's keyboard.
    const opener = openers.get(box)
    if (opener instanceof HTMLButtonElement && document.activeElement === document.body)
      opener.focus({ preventScroll: true })
  },
}
