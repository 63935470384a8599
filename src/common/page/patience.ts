import { ref, watch } from 'vue'
import { usePage } from '@/host'
import type { Load } from './useLoad'

/** How long what completes a page may hold up the rest, once the page's own record is there. */
export const PATIENCE = 1000

type Part = Pick<Load<unknown>, 'data' | 'loading'>

/**
 * For what completes a page but is not what it is about. Gives whether one of these `parts` still keeps its room: while
 * it first loads, but only for a moment after the `record` has come.
 */
export function usePatience(record: () => unknown, parts: Part[]) {
  const page = usePage()
  const over = ref(false)
  watch(
    () => !!record(),
    there => there && page.after(PATIENCE, () => (over.value = true)),
    { immediate: true },
  )
  watch(
    () => parts.filter(part => part.data !== undefined).length,
    // It may push away what somebody is about to tap.
    (now, before) => over.value && now > before && page.shield(),
  )
  return (part: Part) => !over.value && part.loading && part.data === undefined
}
