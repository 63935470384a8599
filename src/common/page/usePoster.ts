import { computed, reactive, ref } from 'vue'
import { isRecord, textsOf, type Outcome } from '@/common/calls/reply'
import { showRefusal } from './messages'
import { useLoad } from './useLoad'

/** A picture that the service makes on request, for a `QrLayer`. Only the newest request shows. `kept`: it is asked for once. */
export function usePoster<Args extends unknown[]>(
  ask: (...args: Args) => Promise<Outcome<unknown>>,
  field?: string,
  { kept = false, indicator = '海报生成中' } = {},
) {
  let asked: Args
  const shown = ref(false)
  const made = useLoad(() => ask(...asked), {
    lazy: true,
    indicator,
    read: reply => textsOf([field && isRecord(reply) ? reply[field] : reply])[0],
    done: () => (shown.value = true),
    failed: showRefusal,
  })
  return reactive({
    picture: computed(() => (shown.value ? made.data : undefined)),
    open(...args: Args) {
      asked = args
      if (kept && made.data) shown.value = true
      else void made.reload()
    },
    close: () => void (shown.value = false),
  })
}
