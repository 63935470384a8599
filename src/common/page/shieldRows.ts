import { watch } from 'vue'
import { usePage } from '@/host'
import type { Load } from './useLoad'

/** For rows with buttons: when some have come or gone, another may lie under the finger. Gives the same list. */
export function shieldRows<Rows extends unknown[]>(list: Load<Rows>) {
  const page = usePage()
  watch(
    () => list.data?.length,
    (now, before) => now && before && page.shield(),
  )
  return list
}
