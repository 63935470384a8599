// The buttons of an order, in a list or on its own page, and the one way in which they run.
import { isRecord, type Failure, type Outcome } from '@/common/calls/reply'
import { noteChange } from '@/common/page/changes'
import { confirms, submitOnce, under, type Question } from '@/common/page/forms'
import { $_showModal, $_showToast, showRefusal, showSuccess } from '@/common/page/messages'
import { onLeave } from '@/host'
import { showIndicator } from '@/platform/dialogs'

/** What becomes of the shown order: it goes, it is loaded again, or these fields change. */
export type Effect<Row> = 'remove' | 'reload' | Partial<Row>

/** With neither `open` nor `send` it is only a label among the buttons. */
export interface OrderAction<Row, Reply = unknown> {
  label: string
  /** Always shown when left out. */
  when?(row: Row): boolean
  /** Drawn as the order's next step. */
  main?: boolean
  /** For a button that asks nothing of the service. */
  open?(row: Row): unknown

  /** Must be confirmed first. A text alone stands under the button's name. */
  question?: Question
  /** In place of `question`, where it gives one. */
  questionFor?(row: Row): Question | undefined
  indicator?: string
  /** Lets touches through while the indicator shows. */
  unmasked?: boolean
  send?(row: Row): Promise<Outcome<Reply>>
  effect?: Effect<Row>
  /** Reports the success; gets the reply's `Message`, which may be empty. */
  tell?(message: string): unknown
  /** Holds the effect back until the user has closed what `tell` shows. */
  tellFirst?: boolean
  /** In place of `effect` and `tell`, where the reply decides what follows. */
  done?(reply: Reply, row: Row, apply: (effect: Effect<Row>) => void): unknown
  /** The service's message in a modal, when left out. */
  failed?(failure: Failure): unknown
}

/** Asked before an order is deleted whose stay still stands. */
export const STAY_STANDS = '确定删除该订单？仍有效的预订删除后无法再查看'

const DONE = '操作成功'

export const inModal = (message: string) => $_showModal({ content: message || DONE })

export const inSuccessToast =
  (fallback = DONE) =>
  (message: string) =>
    showSuccess(message || fallback)

export const toasting = (text: string) => () => $_showToast(text)

export const actionsOf = <Row>(actions: OrderAction<Row>[], row: Row) =>
  actions.filter(action => action.when?.(row) ?? true)

/**
 * Gives the function that runs an action on an order, one at a time; its `busy` says that one is under way.
 * `apply` is called only after a success, and must find the row by its id: the list may have changed meanwhile.
 * Where there are several orders, the questions begin with the `name` of theirs, since they cover it.
 */
export function useOrderActions<Row>(
  apply: (row: Row, effect: Effect<Row>) => void,
  name: (row: Row) => string = () => '',
) {
  let left = false
  onLeave(() => (left = true))

  return submitOnce<unknown, [OrderAction<Row>, Row]>({
    again: true,

    async send({ label, open, question, questionFor, indicator, unmasked, send, done }, row) {
      open?.(row)
      const asked = questionFor?.(row) ?? question
      // Beside 确定, 取消 could be taken for 取消订单.
      const usual = { title: label, cancelText: '暂不' }
      if (!send || (asked && !(await confirms(under(name(row), asked), usual)))) return { ok: false }
      left = false
      return async () => {
        const outcome = await send(row).finally(indicator ? showIndicator(indicator, !unmasked) : undefined)
        // A mere check that the user did not wait for must not take them elsewhere when they come back.
        return done && !asked && left ? { ok: false } : outcome
      }
    },

    async done(reply, { effect, tell, tellFirst, done }, row) {
      const told = tell?.(isRecord(reply) && typeof reply.Message === 'string' ? reply.Message : '')
      if (tellFirst) await told
      if (effect) apply(row, effect)
      await done?.(reply, row, decided => apply(row, decided))
    },

    failed(failure, { failed = showRefusal }) {
      // The order may be in another state than it shows. Without an answer, `submitOnce` has told of it.
      if (!failure.unanswered) noteChange({ doubtful: true })
      return failed(failure)
    },
  })
}

/**
 * Some of a kind's buttons by their labels, in this order, each with what differs here. One that the kind lacks needs
 * `open` or `send`.
 */
export const pickActions = <Row>(
  { actions }: { actions: OrderAction<Row>[] },
  changes: Record<string, Partial<OrderAction<Row>>>,
) =>
  Object.entries(changes).map(([label, own]): OrderAction<Row> => {
    const action = actions.find(one => one.label === label)
    if (!action && !own.open && !own.send) throw new Error(`No order button "${label}"`)
    return { ...action, label, ...own }
  })
