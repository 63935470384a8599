import { onScopeDispose } from 'vue'
import { usePage } from '@/host'
import { useRootStore } from '@/store/root'

export const $hideLoading = () => useRootStore().request_hide_loading()

/** Raises the layer that blocks all below the title bar; gives the function that lowers it. @public */
export function $showLoading() {
  useRootStore().request_show_loading()
  return $hideLoading
}

/** What shows while a call runs: the loading indicator with this text, or `$showLoading`. */
export type BusySign = string | (() => () => void)

/** Gives a function that shows `sign` and returns the one that hides it. What still shows goes with the page. */
export function useBusySign(sign?: BusySign) {
  const page = usePage()
  const shown = new Set<() => void>()
  onScopeDispose(() => shown.forEach(hide => hide()))

  return () => {
    const hide = typeof sign === 'string' ? page.showIndicator(sign) : sign?.()
    if (hide) shown.add(hide)
    return () => void (hide && shown.delete(hide) && hide())
  }
}
