// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { toast } from './dialogs'
import { choosePicture, choosePictures } from './pictures'

/** A browser whose album gives `files`, and which redraws each to `bytes`. Gives the most that it had to hold at a time. */
function offer(files: File[], bytes: number) {
  // `now` counts the bitmaps not yet closed and `most` its peak. A bitmap that is never closed
  // leaves `now` above 0.
  const drawn = { now: 0, most: 0 }
  vi.stubGlobal('createImageBitmap', async () => {
    drawn.most = Math.max(drawn.most, ++drawn.now)
    return { width: 8, height: 8, close: () => drawn.now-- }
  })
  vi.stubGlobal(
    'OffscreenCanvas',
    class {
      getContext = () => ({ fillRect() {}, drawImage() {} })
      convertToBlob = async (made: { type: string }) => new Blob(['.'.repeat(bytes)], { type: made.type })
    },
  )
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    // `files` has no setter that takes a plain array, so the property is defined on this one
    // input.
    Object.defineProperty(this, 'files', { value: files })
    // While the album is open, a browser clears away what nothing holds.
    setTimeout(() => document.querySelector('input')?.dispatchEvent(new Event('change')))
  })
  return drawn
}

// At 900 bytes the redrawn JPEG is larger than its 500-byte original and still replaces it, while
// a PNG is replaced only by the smaller 100-byte result.
test.each([
  ['image/jpeg', 900, 'redrawn: a photo tells where it was taken'],
  ['image/png', 900, 'as it is'],
  ['image/png', 100, 'redrawn'],
])('a picture of 500 bytes (%s), which redrawing makes %i, goes out %s', async (type, bytes, how) => {
  const file = new File(['.'.repeat(500)], 'own', { type })
  offer([file], bytes)
  // Compares identity, not content: an untouched picture must come back as the very same File.
  expect((await choosePicture()) !== file).toBe(how.startsWith('redrawn'))
})

test('a photo that neither this browser nor most other phones can draw is left out, and said so', async () => {
  const [heic, drawing] = [new File([''], 'IMG_1.HEIC'), new File([''], 'own', { type: 'image/svg+xml' })]
  offer([heic, drawing], 1)
  // Must follow `offer`, which stubs the same global with one that succeeds. Now both files fail
  // to decode, and only the SVG, which has an image type, is kept.
  vi.stubGlobal('createImageBitmap', () => Promise.reject(new Error('no such format')))
  expect(await choosePictures(9)).toEqual([drawing])
  expect(toast.value?.title).toBe('无法读取这张图片，请换一张')
})

test('of many photos only one at a time is held, since each takes a hundred megabytes', async () => {
  const files = Array.from({ length: 12 }, () => new File(['.'], 'own', { type: 'image/jpeg' }))
  const drawn = offer(files, 1)
  // Twelve files are offered against a limit of nine. The peak of 1 shows that each bitmap is
  // closed before the next is made, and the final 0 that the last one is closed too.
  expect([(await choosePictures(9)).length, drawn]).toEqual([9, { now: 0, most: 1 }])
  expect(document.querySelector('input')).toBeNull()
})
