// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { sendOnce } from '@/common/calls/once'
import { failedWith, type Outcome } from '@/common/calls/reply'
import { currentPage, navigateBack, navigateTo, reLaunch, useBackKey } from '@/host'
import { goBack, onTopPage, settle } from '@/host/testing'
import { modals } from '@/platform/dialogs'
import { onDoubt } from './changes'
import { submitOnce } from './forms'

/**
 * Drives `submitOnce` together with `sendOnce` on a real page stack, with each answer held back
 * until the test gives it. So a test can leave the form, cover it or open a second one while a
 * call still runs. What the user is told is read from the open modals, and the three spies show
 * whether the page looked anew, closed its layers or went on. A modal left open would reach into
 * the next test, which is why the tests close theirs.
 */
const FORM = '/pages/main/hotel/comment'
const lost = { ok: false, failure: { data: { Message: '出现错误' }, unanswered: true } } as const

/**
 * The resolvers of the calls in the order they were sent, so its length also tells how many
 * submissions really went out.
 */
let answers: ((outcome: Outcome<unknown>) => void)[]
let [looked, closed, done] = [vi.fn(), vi.fn(), vi.fn()]

/** A form over a list. It orders something, unless another `path` is given. */
function openForm(path = 'Fun/AddFunOrderAsync') {
  navigateTo(FORM)
  return onTopPage(() => {
    useBackKey(() => true, closed)
    onDoubt(looked)
    const call = () => new Promise<Outcome<unknown>>(answer => answers.push(answer))
    // `again` frees the form after a success, so a blocked second submission here is the work of
    // `sendOnce` and not of the form's own lock.
    return submitOnce({ send: () => sendOnce(path, {}, call), done, again: true })
  })
}

async function answer(at: number, outcome: Outcome<unknown>) {
  answers[at]!(outcome)
  await settle()
}

const said = () => modals.map(({ content }) => content)

async function closeModal() {
  modals[0]!.answer(false)
  await settle()
}

beforeEach(async () => {
  reLaunch('/pages/main/hotel/search')
  answers = []
  ;[looked, closed, done] = [vi.fn(), vi.fn(), vi.fn()]
})

// With `left` the first form is closed before the second opens; otherwise it stays below it in the
// stack.
test.each([
  { left: true, ended: { ok: true, data: {} }, says: '订单已提交，可在订单中查看' },
  { left: false, ended: { ok: true, data: {} }, says: '订单已提交，可在订单中查看' },
  { left: false, ended: failedWith('房价已变动'), says: '房价已变动' },
] as const)(
  'who goes on from a form before its answer cannot send another until then, and is not misled by it: %o',
  async ({ left, ended, says }) => {
    void openForm()()
    await settle()
    if (left) navigateBack()
    const second = openForm()
    void second()
    await settle()
    // The second submission ends at once with this notice: one call was sent, not two.
    expect([answers.length, said()]).toEqual([1, ['上一次提交还在处理中，这一次没有提交']])
    await closeModal()

    await answer(0, ended)
    expect(modals).toMatchObject([{ title: '上一次提交', content: says }])
    await closeModal()
    // An order that ends after its page was closed counts as doubtful even when it succeeded, so
    // the page now open looks anew.
    if (left) expect(looked, 'what the new form shows is older than the answer').toHaveBeenCalledOnce()
    void second()
    await settle()
    expect(answers).toHaveLength(2)
    // Settles the second submission too, so that nothing is pending when the next test starts.
    await answer(1, { ok: true, data: {} })
  },
)

/** Leaves a form before its answer, and opens it anew up to its question. */
async function askAgain() {
  void openForm()()
  await settle()
  navigateBack()
  navigateTo(FORM)
  const sent = vi.fn(async () => ({ ok: true, data: {} }) as const)
  const second = onTopPage(() => submitOnce({ question: '是否确认兑换', send: sent }))
  void second()
  return { sent, second }
}

// The answer arrives while the question is open, so the closed form leaves its address in
// `endedBehind`. The second form has the same address and therefore stops despite the yes. Its
// next run clears the mark and sends.
test('whoever was asked whether to send the same again reads first how the former one has ended', async () => {
  const { sent, second } = await askAgain()
  await answer(0, { ok: true, data: {} })
  modals[0]!.answer(true)
  await settle()
  expect(modals).toMatchObject([{ title: '上一次提交', content: '订单已提交，可在订单中查看' }])
  expect(sent).not.toHaveBeenCalled()
  await closeModal()
  void second()
  modals[0]!.answer(true)
  await settle()
  expect(sent).toHaveBeenCalledOnce()
})

test('a former submission of whose end nothing is told does not stop the one that is being confirmed', async () => {
  const { sent } = await askAgain()
  // Without a `failure` there is nothing to tell, so `endedBehind` stays unset and the yes counts.
  await answer(0, { ok: false })
  modals[0]!.answer(true)
  await settle()
  expect(sent).toHaveBeenCalledOnce()
})

// Both legs belong to one submission, so `sendOnce` lets them through. The second run stops at the
// form's lock, which a success keeps without `again`.
test('two orders of one submission pass, but no second submission after its success', async () => {
  navigateTo(FORM)
  const both = onTopPage(() =>
    submitOnce({
      async send() {
        const legs = [1, 2].map(() => sendOnce('Flight/FlightOrder', {}, async () => ({ ok: true, data: {} })))
        return (await Promise.all(legs)).find(leg => !leg.ok) ?? { ok: true, data: {} }
      },
      done,
    }),
  )
  await both()
  await both()
  expect(done).toHaveBeenCalledOnce()
})

test('a later step is not taken for a page that was closed meanwhile, and whoever left is told so', async () => {
  navigateTo(FORM)
  let checked!: () => void
  const order = vi.fn(async () => ({ ok: true, data: {} }) as const)
  const submit = onTopPage(() =>
    submitOnce({
      async send() {
        await new Promise<void>(resolve => (checked = resolve))
        // Giving the order back as a further step lets `submitOnce` check first whether the page
        // is still there.
        return order
      },
    }),
  )
  void submit()
  navigateBack()
  checked()
  await settle()
  expect([order.mock.calls.length, said()]).toEqual([0, ['已离开页面，内容未提交']])
  await closeModal()
})

interface Ending {
  what: string
  path?: string
  outcome: Outcome<unknown>
  closes: boolean
  looks: boolean
  says?: RegExp
}

// Layers close just for an order without an answer, since sending it again could double it. Any
// failed order makes the page look anew, as its price or stock may be gone; the path `any` is no
// order, so there a plain refusal changes nothing.
test.each([
  { what: 'no answer to an order', outcome: lost, closes: true, looks: true, says: /请先核对/ },
  { what: 'a refused order', outcome: failedWith('房价已变动'), closes: false, looks: true, says: /房价已变动/ },
  { what: 'an order whose refusal was told on the way', outcome: { ok: false }, closes: false, looks: true },
  { what: 'no answer', path: 'any', outcome: lost, closes: false, looks: true, says: /出现错误/ },
  { what: 'a refusal', path: 'any', outcome: failedWith('验证码错误'), closes: false, looks: false, says: /验证码/ },
] as Ending[])('after $what the page shows what holds', async ({ path, outcome, closes, looks, says }) => {
  void openForm(path)()
  await settle()
  await answer(0, outcome)
  expect(said()).toEqual(says ? [expect.stringMatching(says)] : [])
  expect([closed.mock.calls.length, looked.mock.calls.length]).toEqual([Number(closes), Number(looks)])
  if (says) await closeModal()
})

test('who has left is told of a refusal', async () => {
  void openForm('any')()
  await settle()
  navigateBack()
  await answer(0, failedWith('暂不能退款'))
  expect(said()).toEqual(['暂不能退款'])
  await closeModal()
})

// The page is covered, not closed, so `done` is held back until the user returns, and the page
// opened meanwhile is not replaced.
test('what follows a success waits until the page is on top again', async () => {
  void openForm()()
  await settle()
  navigateTo('/pages/login/policy')
  await answer(0, { ok: true, data: {} })
  expect(done).not.toHaveBeenCalled()
  await goBack()
  expect([done.mock.calls.length, currentPage().route.path]).toEqual([1, FORM])
})
