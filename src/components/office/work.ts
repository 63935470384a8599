// What a clerk does to a row: at once, after a question, or with a text that a prompt asks for.
import { computed, reactive, ref, shallowRef } from 'vue'
import { isRecord, type Outcome } from '@/common/calls/reply'
import { confirms, runChecks, submitOnce, under, type Check } from '@/common/page/forms'
import { $_showToast, showRefusal } from '@/common/page/messages'
import { inModal, inSuccessToast, type OrderAction } from '@/components/orders/actions'
import { showIndicator } from '@/platform/dialogs'

export interface Prompt {
  title: string
  placeholder: string
  inputmode?: 'numeric' | 'decimal'
  maxlength?: number
  lines?: number
  button?: string
  most?: { label: string; value: number | string }
  checks?: (text: string) => Check[]
  /** A cancelled text waits for the next row. */
  keepsText?: boolean
}

export interface WorkAction<Row> extends Pick<
  OrderAction<Row>,
  'label' | 'main' | 'when' | 'open' | 'question' | 'indicator' | 'tell' | 'failed'
> {
  prompt?(row: Row): Prompt
  /** Goes with every step that does not `open` something. */
  send?(row: Row, text?: string): Promise<Outcome<unknown>>
  /** What changes in the row; without it, the row is done with and goes. */
  change?(row: Row, text: string): Partial<Row> | 'remove'
}

export const toasted = (message: string) => $_showToast(message || '操作成功')

export const required =
  (complaint: string) =>
  (text: string): Check[] => [[text.trim(), complaint]]

/** Place `<PromptBox v-if="work.box" v-model="work.text" v-bind="work.box" />` beside the buttons that call `work.act`. */
export function useWork<Row>(
  apply: (row: Row, change: Partial<Row> | 'remove' | 'look') => void,
  id: (row: Row) => unknown = () => '',
  whom: (row: Row) => string = () => '',
) {
  const asked = shallowRef<{ action: WorkAction<Row>; row: Row; prompt: Prompt }>()
  const text = ref('')
  /** The step and the row for which the text waits, when no answer came. */
  let unsent = ''
  const stepOf = ({ label }: WorkAction<Row>, row: Row) => `${label} ${id(row)}`

  const run = submitOnce<unknown, [WorkAction<Row>, Row, string]>({
    again: true,
    async send({ question, indicator, send }, row, typed) {
      if (question && !(await confirms(under(whom(row), question)))) return { ok: false }
      return () => send!(row, typed).finally(indicator ? showIndicator(indicator) : undefined)
    },
    done(reply, { tell = inModal, change, prompt }, row, typed) {
      asked.value = undefined
      if (prompt) text.value = ''
      apply(row, change?.(row, typed) ?? 'remove')
      void tell(isRecord(reply) && typeof reply.Message === 'string' ? reply.Message : '')
    },
    async failed(failure, action, row) {
      // The row may have been done with: the list under the prompt tells.
      if (failure.unanswered) [asked.value, unsent] = [undefined, stepOf(action, row)]
      await (action.failed ?? showRefusal)(failure)
      // Another clerk may have been faster.
      if (!failure.unanswered) apply(row, 'look')
    },
  })

  const box = computed(() => {
    if (!asked.value) return undefined
    const {
      action,
      row,
      prompt: { checks, keepsText, ...look },
    } = asked.value
    return {
      ...look,
      whom: whom(row),
      show: true,
      busy: run.busy,
      onConfirm: () => runChecks(checks?.(text.value) ?? []) && run(action, row, text.value),
      onClose() {
        asked.value = undefined
        if (!keepsText) text.value = ''
      },
    }
  })

  return reactive({
    text,
    box,
    busy: computed(() => run.busy),
    act(action: WorkAction<Row>, row: Row) {
      if (action.open) return void action.open(row)
      if (!action.prompt) return void run(action, row, '')
      if (run.busy) return
      if (unsent && unsent !== stepOf(action, row)) text.value = ''
      unsent = ''
      asked.value = { action, row, prompt: action.prompt(row) }
    },
  })
}

// Steps that hotels and venues word alike.

export const refuseOrder = {
  label: '拒绝订单',
  prompt: (): Prompt => ({ title: '拒绝的原因', placeholder: '请输入拒绝原因', checks: required('请输入拒绝理由') }),
  tell: toasted,
}

export const changePrice = {
  label: '修改价格',
  main: true,
  prompt: (): Prompt => ({ title: '订单金额', placeholder: '请输入修改后的订单金额', inputmode: 'decimal' }),
  change: (_: unknown, total_amount: string) => ({ total_amount }),
  tell: toasted,
}

export const answerReview = {
  label: '回复',
  main: true,
  prompt: (): Prompt => ({
    title: '回复',
    placeholder: '请输入回复信息',
    lines: 4,
    button: '发送',
    checks: required('请输入回复内容'),
  }),
  tell: inSuccessToast('回复成功'),
}

export const dismissInvoice = {
  label: '不再提醒',
  question: '已经开过此发票，不再提醒？',
  tell: inSuccessToast('已处理'),
}
