import { computed, shallowRef } from 'vue'
import { sameId } from '@/common/calls/reply'

/**
 * The place of the chosen row in a list that may be read again: it stays with its row, which `id` names, when one before
 * that has gone. The first row is chosen until another is, and once the chosen one itself has gone.
 */
export function useChosen<Row extends object>(rows: () => Row[], id: keyof Row) {
  const chosen = shallowRef<Row>()
  return computed({
    get() {
      const at = rows().indexOf(chosen.value!)
      const again = () => rows().findIndex(row => sameId(row[id], chosen.value?.[id]))
      return at < 0 ? Math.max(0, again()) : at
    },
    set: index => (chosen.value = rows()[index]),
  })
}
