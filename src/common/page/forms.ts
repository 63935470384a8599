import { shallowReactive } from 'vue'
import { FORMER, sendFrom } from '@/common/calls/once'
import { failedWith, GENERAL_ERROR, messageOf, type Failure, type Once, type Outcome } from '@/common/calls/reply'
import { currentPage, navigateTo, usePage } from '@/host'
import { announce } from '@/host/page'
import { modals, type ModalOptions } from '@/platform/dialogs'
import { useBusySign, type BusySign } from './busy'
import { noteChange } from './changes'
import { $_showModal, $_showToast, showRefusal } from './messages'

/** What must hold; the toast (or modal) when it does not; and the field to focus, or a step to take, after that. */
export type Check = [
  holds: unknown,
  complaint: string | { modal: string },
  after?: { focus(): void } | (() => unknown) | null,
]

/** Stops at the first check that fails and complains about it. An empty complaint fails silently. */
export function runChecks(checks: Check[]) {
  const failing = checks.find(([holds]) => !holds)
  if (!failing) return true
  const [, complaint, after] = failing
  const goOn = () => (typeof after === 'function' ? after() : after?.focus())
  if (typeof complaint !== 'string') void $_showModal({ content: complaint.modal }, goOn)
  else if (complaint) $_showToast(complaint, goOn)
  else goOn()
  return false
}

export type Question = string | Pick<ModalOptions, 'title' | 'content' | 'confirmText' | 'cancelText' | 'danger'>

const optionsOf = (question: Question) => (typeof question === 'string' ? { content: question } : question)

/** Gives whether the user says yes. A text alone is the content, under what `usual` says. */
export const confirms = (question: Question, usual?: Partial<ModalOptions>) =>
  $_showModal({ ...usual, ...optionsOf(question), showCancel: true })

/** The question, under what it is about: it covers the row that was tapped. */
export function under(name: string, question: Question) {
  const asked = optionsOf(question)
  return { ...asked, content: [name, asked.content].filter(Boolean).join('\n') }
}

const UNSURE = '网络异常，刚才的提交可能已经成功。请先核对，以免重复提交'

async function tellUnsure({ title, shownAt, unsure = UNSURE }: Once, failure: Failure, showCancel: boolean) {
  // A service that has broken down may say why. That does not tell whether it was done.
  const words = messageOf(failure)
  const content = words === GENERAL_ERROR ? unsure : `${unsure}\n${words}`
  if ((await $_showModal({ title, content, showCancel, confirmText: '去核对' })) && shownAt) navigateTo(shownAt)
}

/** Tells whoever has left the page, or gone on from it, how it ended. */
function tellLater(outcome: Outcome<unknown>) {
  const { once } = outcome
  const title = once?.title
  if (outcome.ok) return once && (title ? $_showModal({ title, content: once.done }) : $_showToast(once.done))
  const { failure } = outcome
  if (once && failure?.unanswered) return tellUnsure(once, failure, !!once.shownAt)
  return failure && $_showModal({ title, content: messageOf(failure) })
}

/** The form that somebody had left, when its end had to wait behind an open modal. */
let endedBehind: string | undefined

interface Submit<Args extends unknown[], Reply> {
  checks?: (...args: Args) => Check[]
  /** A question that must be confirmed first. */
  question?: Question | ((...args: Args) => Question)
  indicator?: BusySign
  /** For what leads on by its `done`, such as a sign-in: the indicator stays until that has settled. */
  leadsOn?: boolean
  /**
   * Gives what came of it. What waits for something else first, such as an upload, gives a further step instead: that is
   * not taken for a page that was closed meanwhile.
   */
  send: (...args: Args) => Promise<Outcome<Reply> | (() => Promise<Outcome<Reply>>)>
  /** Waits until the page is on top, and is not called once it is closed: what must be stored in any case belongs in `send`. */
  done?: (reply: Reply, ...args: Args) => unknown
  /** The service's message in a modal, when left out. */
  failed?: (failure: Failure, ...args: Args) => unknown
  /** For what may be done again after it has succeeded. Otherwise only a failure frees the button. */
  again?: boolean
  /** For what rows do side by side: it runs once for each value of this, and `busy` while any runs. */
  per?: (...args: Args) => unknown
}

/**
 * A submit that runs once: taken at the tap, and held until `done` or `failed` has settled. After a success it never runs
 * again, unless `again` says so.
 */
export function submitOnce<Reply, Args extends unknown[] = []>(submit: Submit<Args, Reply>) {
  const { checks, question, send, done, failed = showRefusal, again } = submit
  const page = usePage()
  const showSign = useBusySign(submit.indicator)
  const taken = shallowReactive(new Set())

  async function sendInSteps(args: Args): Promise<Outcome<Reply>> {
    let outcome = await sendFrom(page, () => send(...args))
    if (typeof outcome === 'function') outcome = (await sendFrom(page, outcome)) ?? failedWith('已离开页面，内容未提交')
    return outcome ?? { ok: false }
  }

  async function run(...args: Args) {
    const key = submit.per?.(...args)
    if (taken.has(key) || (checks && !runChecks(checks(...args)))) return
    taken.add(key)
    let spent = false
    let hideSign: (() => void) | undefined
    try {
      endedBehind = undefined
      if (question && !(await confirms(typeof question === 'function' ? question(...args) : question))) return
      // They were asked whether to send the same again, and are told now how the first has ended.
      if (endedBehind === page.url) return
      hideSign = showSign()
      const outcome = await sendInSteps(args)
      if (!outcome.ok || !submit.leadsOn) hideSign()
      spent = outcome.ok && !again
      const { once } = outcome
      const failure = outcome.ok ? undefined : outcome.failure
      // What was refused of these was offered at a price, or from a stock, that is no more. And who has left did not wait:
      // the page that is open now may be older than the answer.
      const doubtful = failure?.unanswered || (!!once && (!outcome.ok || page.isClosed()))
      if (outcome.ok || doubtful) noteChange({ by: page.key, doubtful, unanswered: failure?.unanswered })
      if (page.isClosed()) {
        if (outcome.ok) announce(currentPage(), 'show')
        if (once && modals.length && (outcome.ok || failure)) {
          once.title = FORMER
          endedBehind = page.url
        }
        return tellLater(outcome)
      }
      // What may be sent again stays open, with what was typed.
      if (failure?.unanswered && once) page.closeLayers()
      // The user may have opened another page meanwhile, which `done` must not replace.
      if (!page.isOnTop()) {
        if (once?.title) void tellLater(outcome)
        await new Promise<void>(back => page.whenOnTop(back))
      }
      if (outcome.ok) await done?.(outcome.data, ...args)
      else if (failure?.unanswered && once) await tellUnsure(once, failure, false)
      else if (failure) await failed(failure, ...args)
    } finally {
      hideSign?.()
      if (!spent) taken.delete(key)
    }
  }

  return Object.defineProperty(run, 'busy', { get: () => taken.size > 0 }) as typeof run & { readonly busy: boolean }
}
