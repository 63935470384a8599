// Pictures at full size, to swipe through and zoom. This is the state; the host draws it.
import { shallowRef } from 'vue'

export const preview = shallowRef<{ pictures: string[]; start: number }>()

/** `start` is the position of the picture that shows first. A tap or the back key closes it. */
export function previewPictures(pictures: string[], start = 0) {
  if (pictures.length) preview.value = { pictures, start }
}
