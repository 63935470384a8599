// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import type { Outcome } from '@/common/calls/reply'
import { navigateTo, reLaunch } from '@/host'
import { goBack, onTopPage, settle } from '@/host/testing'
import { noteChange } from './changes'
import { useLoad } from './useLoad'

const failure = { data: { Message: '出现错误' } }
/**
 * One resolver for each request, in the order of asking: `answers[0]` belongs to the load that
 * `useLoad` starts by itself.
 */
let answers: ((outcome: Outcome<string>) => void)[]
let [done, failed] = [vi.fn(), vi.fn()]

const load = () =>
  onTopPage(() => useLoad(() => new Promise<Outcome<string>>(answer => answers.push(answer)), { done, failed }))

async function answer(at: number, outcome: Outcome<string>) {
  answers[at]!(outcome)
  await settle()
}

beforeEach(() => {
  reLaunch('/pages/main/hotel/search')
  answers = []
  ;[done, failed] = [vi.fn(), vi.fn()]
})

test('only the newest reply counts', async () => {
  const order = load()
  void order.reload()
  await answer(1, { ok: true, data: 'new' })
  // This request holds ticket 1 while `newest` is 2, so its reply is dropped before `done` is
  // reached.
  await answer(0, { ok: true, data: 'old' })
  expect([order.data, done.mock.calls]).toEqual(['new', [['new']]])
})

test('a reply that is older than a change made here does not undo it', async () => {
  const order = load()
  await answer(0, { ok: true, data: 'unpaid' })
  void order.reload()
  // The reload is still under way, so `change` sends a third request, and the reply to the second
  // no longer counts.
  order.change('cancelled')
  await answer(1, { ok: true, data: 'unpaid' })
  expect(order.data).toBe('cancelled')
  await answer(2, { ok: true, data: 'cancelled by now' })
  expect(order.data).toBe('cancelled by now')
})

test('a covered page neither speaks nor gives up: it asks again when it shows', async () => {
  const order = load()
  navigateTo('/pages/main/hotel/comment')
  await answer(0, { ok: false, failure })
  // Still one request: `failed` was not called, and `whenOnTop` holds the repeat back until
  // `goBack`.
  expect([failed.mock.calls.length, answers.length]).toEqual([0, 1])
  await goBack()
  await answer(1, { ok: true, data: 'there' })
  expect(order.data).toBe('there')
})

test('after a change in doubt it looks anew, and fills no form a second time', async () => {
  const order = load()
  await answer(0, { ok: true, data: 'before' })
  noteChange({ by: 0 })
  // A change that is not doubtful causes no request.
  expect(answers).toHaveLength(1)
  navigateTo('/pages/main/hotel/comment')
  noteChange({ by: 0, doubtful: true })
  // Even a doubtful one waits while the page is covered.
  expect(answers).toHaveLength(1)
  await goBack()
  await answer(1, { ok: true, data: 'after' })
  // The load was idle when the doubt came, so the new look runs quiet: it replaces `data` but
  // skips `done`.
  expect([order.data, done.mock.calls]).toEqual(['after', [['before']]])
})
