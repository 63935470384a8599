/*
 * Calls openMap with a stubbed phone and reads the label back from the query of the address which
 * that phone receives, so encoding is covered too.
 */
import { expect, test, vi } from 'vitest'
import { openMap } from './map'

test.each([
  ['云溪山', '环山路 1 号', '云溪山'],
  [undefined, '环山路 1 号', '环山路 1 号'],
  [undefined, undefined, ''],
])('a place called %s, at %s, is marked on the map with “%s”', (name, address, label) => {
  const call = vi.fn<(facility: string, options: { url: string }) => Promise<void>>(async () => {})
  vi.stubGlobal('window', { VennoraNative: { call } })
  vi.stubGlobal('location', { href: 'https://app.example/' })
  // Not awaited: the address reaches the phone before the first suspension.
  openMap({ lat: '23.1', lng: '113.3', name, address })
  expect(new URL(call.mock.lastCall![1].url).searchParams.get('name')).toBe(label)
})
