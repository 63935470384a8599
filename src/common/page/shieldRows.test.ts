// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { Outcome } from '@/common/calls/reply'
import { currentPage, reLaunch } from '@/host'
import { onTopPage, settle } from '@/host/testing'
import { shieldRows } from './shieldRows'
import { useLoad } from './useLoad'

test.each([
  { what: 'a row went', now: [2, 3], shields: 1 },
  { what: 'one came in', now: [0, 1, 2, 3], shields: 1 },
  { what: 'one was patched', now: [1, 5, 3], shields: 0 },
])('rows that move take no taps, whether read again or changed here: $what', async ({ now, shields }) => {
  reLaunch('/pages/user/my/address')
  const list = onTopPage(() =>
    shieldRows(useLoad(async (): Promise<Outcome<number[]>> => ({ ok: true, data: [1, 2, 3] }))),
  )
  await settle()
  // The first load counts as no move, since the watcher in `shieldRows` needs a length before as
  // well as after.
  const before = currentPage().shields
  expect(before, 'nothing was there to be moved').toBe(0)
  list.change(now)
  await list.reload()
  await settle()
  // Twice, since `change` and `reload` each move the rows: 3 rows become 2 or 4, and then 3 again.
  // The patched list keeps its length of 3, so the watcher does not fire.
  expect(currentPage().shields).toBe(2 * shields)
})
