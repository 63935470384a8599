import { computed, reactive } from 'vue'
import { rowsOf, sameId } from '@/common/calls/reply'
import { $_showToast } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { useProceedsStore, type DictionaryName } from '@/store/proceeds'

/** A dictionary of the service for a form's choices. When it fails it says so, and can be asked for again. */
export function useDictionary(name: DictionaryName, failedToast: string) {
  const store = useProceedsStore()
  const list = useLoad(() => store.getDictionary(name), {
    lazy: true,
    read: rowsOf,
    failed: () => $_showToast(failedToast),
  })
  let attempt = list.reload()
  const reload = () => (attempt = list.reload())
  const rows = computed(() => list.data ?? [])
  const rowOf = (id: unknown) => rows.value.find(row => sameId(row.id, id))

  return reactive({
    rows,
    options: computed(() => rows.value.map(row => ({ value: String(row.id), label: row.name }))),
    loading: computed(() => list.loading),
    failed: computed(() => list.failed),
    refusal: computed(() => list.refusal),
    reload,
    retry: () => list.failed && reload(),
    /** Settles once the list has come, or has failed. */
    arrival: () => attempt,
    /** The id, if the list has it: a saved choice that is no longer offered counts as none. */
    listed: (id: unknown) => rowOf(id)?.id,
    nameOf: (id: unknown) => rowOf(id)?.name,
  })
}

export type Dictionary = ReturnType<typeof useDictionary>
