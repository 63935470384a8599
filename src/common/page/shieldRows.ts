import { watch } from 'vue'
import { usePage } from '@/host'
import type { Load } from './useLoad'

/**
 * For rows with buttons: when some have come or gone, another may lie under the finger. Gives the same list. `rowsIn` says
 * where they lie, when `data` is not the rows themselves.
 */
export function shieldRows<Rows extends unknown[]>(list: Load<Rows>): Load<Rows>
export function shieldRows<Data>(list: Load<Data>, rowsIn: (data: Data) => unknown[]): Load<Data>
export function shieldRows<Data>(list: Load<Data>, rowsIn = (data: Data) => data as unknown[]) {
  const page = usePage()
  watch(
    () => list.data && rowsIn(list.data).length,
    (now, before) => now && before && page.shield(),
  )
  return list
}
