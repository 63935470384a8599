import { watch, type Directive, type Ref } from 'vue'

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
    // A tap on the mask gives it to the layer around the box.
    if (focused instanceof HTMLElement && (box.contains(focused) || focused.contains(box))) focused.blur()
    // Not to a field: that would bring up the phone's keyboard.
    const opener = openers.get(box)
    if (opener instanceof HTMLButtonElement && document.activeElement === document.body)
      opener.focus({ preventScroll: true })
  },
}

/** Back on a page, whoever listens goes on at what they had opened, not at the top. */
export function useFocusBack(frame: Readonly<Ref<HTMLElement | null>>, isOnTop: () => boolean) {
  let left: Element | null = null
  let focusVisible = false

  // At once: the page is about to lose it.
  watch(
    isOnTop,
    back => {
      if (back) return
      left = document.activeElement
      focusVisible = !!left?.matches(':focus-visible')
    },
    { flush: 'sync' },
  )
  watch(
    isOnTop,
    back => {
      if (!back || document.activeElement !== document.body || !(left instanceof HTMLElement)) return
      // A field would bring up the phone's keyboard, and a tab led away from here.
      if (!frame.value!.contains(left) || left.matches('input, textarea, [contenteditable], main ~ nav *')) return
      left.focus({ preventScroll: true, focusVisible })
      // An older browser draws the ring all the same.
      if (!focusVisible && left.matches(':focus-visible')) left.blur()
    },
    { flush: 'post' },
  )
}
