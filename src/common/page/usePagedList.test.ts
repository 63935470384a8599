// @vitest-environment jsdom
import { beforeEach, expect, test } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import { currentPage, reLaunch } from '@/host'
import { onTopPage, settle } from '@/host/testing'
import { usePagedList } from './usePagedList'

interface Row {
  id: number
}

const PAGE_SIZE = 3
let stored: number[]
/**
 * The page numbers in the order of asking. `openTwoPages` empties it, so that a test sees what
 * follows.
 */
let asked: number[]
/** That of the component which shows the list. */
let shown: EffectScope

/** What the service answers: a page of three rows. */
const page = (number: number): Row[] => stored.slice((number - 1) * PAGE_SIZE, number * PAGE_SIZE).map(id => ({ id }))

/**
 * Running inside `shown` ties the list to a scope that a test can stop while the page stays open.
 */
const listed = (answer = page, lazy = false) =>
  onTopPage(() =>
    shown.run(() =>
      usePagedList(
        async number => {
          asked.push(number)
          // The reply holds what the service had when it was asked.
          const data = answer(number)
          // Holds the reply back, so that a test can change `stored` or the list while the request
          // is under way.
          await settle()
          return { ok: true, data }
        },
        { id: row => row.id, lazy },
      ),
    )!,
  )
const idsOf = ({ rows }: { rows: Row[] }) => rows.map(row => row.id)

beforeEach(() => {
  reLaunch('/pages/main/hotel/search')
  stored = [1, 2, 3, 4, 5, 6, 7, 8, 9]
  asked = []
  shown = effectScope()
})

async function openTwoPages(answer = page) {
  const list = listed(answer)
  await expect.poll(() => list.loading).toBe(false)
  await list.next()
  asked = []
  return list
}

test('a list that waits for its first refresh loads with it', async () => {
  const list = listed(page, true)
  // The list counts as loading from the start, but `request` is not `readOn`, so `refresh` reads
  // at once. With no rows shown, one page is enough.
  await list.refresh()
  expect(idsOf(list)).toEqual([1, 2, 3])
})

test('a row that has moved onto the next page shows once', async () => {
  const list = await openTwoPages()
  stored.unshift(0)
  await list.next()
  // Page 3 is now 6, 7, 8, of which 6 is already shown.
  expect(idsOf(list)).toEqual([1, 2, 3, 4, 5, 6, 7, 8])
})

test.each([
  { what: 'a removal', late: false, shows: [1, 3, 4, 5, 6, 7] },
  { what: 'a removal that is heard of after the last page', late: true, shows: [1, 3, 4, 5, 6, 8, 9, 7] },
  { what: 'a row that stays, but is listed elsewhere now', moves: true, shows: [1, 2, 3, 4, 5, 6, 7] },
])('the next page lacks no row after $what', async ({ late, moves, shows }) => {
  const list = await openTwoPages()
  stored = stored.filter(id => id !== 2)
  if (late) await list.next()
  if (moves) list.patch(2, {}, true)
  else list.remove(2)
  // With one row gone, reading resumes ceil(1 / 3) + 1 = 2 pages back. That is page 1 as a rule:
  // 1, 3, 4 and then 5, 6, 7 add just the 7. In the late case it is page 2, since page 3 has
  // already given 8 and 9, and 7 lands behind them.
  await list.next()
  expect(idsOf(list).slice(0, shows.length)).toEqual(shows)
})

test('a removal while the next page is under way has that asked for anew', async () => {
  const list = await openTwoPages()
  const next = list.next()
  stored = stored.filter(id => id !== 2)
  list.remove(2)
  // This promise belongs to the superseded request; the poll waits for the one that `remove`
  // started.
  await next
  await expect.poll(() => list.loading).toBe(false)
  expect(idsOf(list)).toContain(7)
  expect(idsOf(list)).not.toContain(2)
})

test.each([
  ['', () => page(1)],
  [', also where it mixes its rows', () => (asked.length % 2 ? page(1) : page(1).reverse())],
])('a service that ignores the page number is not asked for ever%s', async (_, answer) => {
  const list = await openTwoPages(answer)
  await list.next()
  // A page without new rows ends the list only when it repeats the reply before it, so it takes
  // two of them. `textIn` sorts, so reversed rows count as the same.
  expect([list.more, asked.length < 3, idsOf(list)]).toEqual([false, true, [1, 2, 3]])
})

test.each([
  { came: [], shows: [1, 2, 3, 4, 5, 6] },
  { came: [-1, 0], shows: [-1, 0, 1, 2, 3, 4, 5, 6, 7] },
])('a refresh holds every row that was shown, when $came came in above', async ({ came, shows }) => {
  const list = await openTwoPages()
  stored = [...came, ...stored]
  const refresh = list.refresh()
  expect(idsOf(list)).toEqual([1, 2, 3, 4, 5, 6])
  await refresh
  // With two rows above, the six shown need 6 + 2 = 8 rows read. Two pages give 6, so a third is
  // read and 7 shows too.
  expect(idsOf(list)).toEqual(shows)
})

test.each([
  { when: 'before', order: [3, 1, 2, 3] },
  { when: 'after', order: [1, 3, 1, 2, 3] },
])('the next page goes first when it is wanted $when a refresh begins', async ({ when, order }) => {
  const list = await openTwoPages()
  const steps = when === 'before' ? [list.next, list.refresh] : [list.refresh, list.next]
  steps.forEach(step => void step())
  // The refresh is owed until page 3 is in, and then has nine rows to cover, hence pages 1, 2 and
  // 3. The leading 1 of the second case is the refresh that `next` cut short.
  await expect.poll(() => asked).toEqual(order)
  expect(idsOf(list)).toHaveLength(9)
})

test('a list that is shown no more reads no further', async () => {
  const list = await openTwoPages()
  const refresh = list.refresh()
  shown.stop()
  await refresh
  // Stopping the scope makes `newest` NaN, which equals no ticket, so the loop ends after page 1.
  expect(asked).toEqual([1])
})

test('what was patched during a refresh is not brought back as it was', async () => {
  const list = await openTwoPages()
  const refresh = list.refresh()
  stored[0] = 10
  // The reply under way still holds the old row, so `patch` has the refresh start over.
  list.patch(1, { id: 10 })
  await refresh
  await expect.poll(() => list.loading).toBe(false)
  expect(idsOf(list)[0]).toBe(10)
})

test.each([
  { what: 'a row above went', now: [2, 3, 4, 5, 6, 7], shields: 1 },
  { what: 'one came in above', now: [0, 1, 2, 3, 4, 5, 6], shields: 1 },
  { what: 'the rows are the same', now: [1, 2, 3, 4, 5, 6], shields: 0 },
  { what: 'one came in below', now: [1, 2, 3, 4, 5, 6, 7], shields: 0 },
])('a refresh keeps taps off the rows that have moved: $what', async ({ now, shields }) => {
  const list = await openTwoPages()
  stored = now
  const before = currentPage().shields
  await list.refresh()
  // Only the rows that were shown are compared. With 7 added below, six rows are still enough, so
  // page 3 is not even read.
  expect(currentPage().shields - before).toBe(shields)
})
