// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { choosePicture } from './pictures'

test.each([
  ['image/jpeg', 900, 'redrawn: a photo tells where it was taken'],
  ['image/png', 900, 'as it is'],
  ['image/png', 100, 'redrawn'],
])('a picture of 500 bytes (%s), which redrawing makes %i, goes out %s', async (type, bytes, how) => {
  vi.stubGlobal('createImageBitmap', async () => ({ width: 8, height: 8 }))
  vi.stubGlobal(
    'OffscreenCanvas',
    class {
      getContext = () => ({ fillRect() {}, drawImage() {} })
      convertToBlob = async (made: { type: string }) => new Blob(['.'.repeat(bytes)], { type: made.type })
    },
  )
  const files = [new File(['.'.repeat(500)], 'own', { type })]
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    Object.defineProperty(this, 'files', { value: files })
    this.dispatchEvent(new Event('change'))
  })
  expect((await choosePicture()) !== files[0]).toBe(how.startsWith('redrawn'))
})
