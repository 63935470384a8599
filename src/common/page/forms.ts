import { shallowReactive } from 'vue'
import { wasRefused, type Failure, type Once, type Outcome } from '@/common/calls/reply'
import { navigateTo, usePage } from '@/host'
import type { ModalOptions } from '@/platform/dialogs'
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

/** Gives whether the user says yes. A text alone is the content. */
export const confirms = (question: Question) =>
  $_showModal({ ...(typeof question === 'string' ? { content: question } : question), showCancel: true })

const openDone = ({ shownAt }: Once) => !!shownAt && navigateTo(shownAt)

const UNSURE = '网络异常，刚才的提交可能已经成功。请先核对，以免重复提交'

/** Tells whoever has left the page how it ended. */
async function tellLater(outcome: Outcome<unknown>, once: Once) {
  if (outcome.ok) $_showToast(once.done)
  else if (outcome.failure && wasRefused(outcome.failure)) void showRefusal(outcome.failure)
  else if (outcome.failure) {
    const look = await $_showModal({
      content: UNSURE,
      showCancel: !!once.shownAt,
      confirmText: once.shownAt && '去核对',
    })
    if (look) openDone(once)
  }
}

interface Submit<Args extends unknown[], Reply> {
  checks?: (...args: Args) => Check[]
  /** A question that must be confirmed first. */
  question?: Question
  indicator?: BusySign
  send: (...args: Args) => Promise<Outcome<Reply>>
  /** Waits until the page is on top, and is not called once it is closed: what must be stored in any case belongs in `send`. */
  done?: (reply: Reply, ...args: Args) => unknown
  /** The service's message in a modal, when left out. */
  failed?: (failure: Failure, ...args: Args) => unknown
  /**
   * After no answer to what must not happen twice (see `onceOnly`), where it shows on this page: looks anew. When left
   * out, the page is told that it shows again.
   */
  unsure?: (...args: Args) => unknown
  /** For what may be done again after it has succeeded. Otherwise only a failure frees the button. */
  again?: boolean
  /** For what rows do side by side: it runs once for each value of this, and `busy` while any runs. */
  per?: (...args: Args) => unknown
}

/** A submit that runs once: taken at the tap, and held until `done` or `failed` has settled. */
export function submitOnce<Reply, Args extends unknown[] = []>(submit: Submit<Args, Reply>) {
  const { checks, question, send, done, failed = showRefusal, again } = submit
  const page = usePage()
  const showSign = useBusySign(submit.indicator)
  const taken = shallowReactive(new Set())

  async function run(...args: Args) {
    const key = submit.per?.(...args)
    if (taken.has(key) || (checks && !runChecks(checks(...args)))) return
    taken.add(key)
    let spent = false
    try {
      if (question && !(await confirms(question))) return
      const hideSign = showSign()
      const outcome = await send(...args).finally(hideSign)
      spent = outcome.ok && !again
      const unanswered = !outcome.ok && !!outcome.failure && !wasRefused(outcome.failure)
      if (outcome.ok || unanswered) noteChange()
      const { once } = outcome
      if (page.isClosed()) return once && void tellLater(outcome, once)
      // The user may have opened another page meanwhile, which `done` must not replace.
      if (!page.isOnTop()) await new Promise<void>(back => page.whenOnTop(back))
      if (outcome.ok) await done?.(outcome.data, ...args)
      else if (unanswered && once) {
        await $_showModal({ content: UNSURE, confirmText: '去核对' })
        if (!openDone(once)) await (submit.unsure ?? page.showAgain)(...args)
      } else if (outcome.failure) await failed(outcome.failure, ...args)
    } finally {
      if (!spent) taken.delete(key)
    }
  }

  return Object.defineProperty(run, 'busy', { get: () => taken.size > 0 }) as typeof run & { readonly busy: boolean }
}
