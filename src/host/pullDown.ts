import { ref, type Ref } from 'vue'

const TRIGGER = 56
const TURNING = 500

/** Whether the element, or anything that it lies in, is scrolled: a drag down then scrolls that back. */
const isScrolled = (element: Element | null): boolean =>
  !!element && (element.scrollTop > 0 || isScrolled(element.parentElement))

/** Turns a drag down from the top of `scroller` into a refresh. */
export function usePullDown(scroller: Readonly<Ref<HTMLElement | null>>, refresh: () => void) {
  const distance = ref(0)
  const refreshing = ref(false)
  let start: Touch | undefined

  function release(pulled: boolean) {
    if (!start) return
    start = undefined
    refreshing.value = pulled
    distance.value = pulled ? TRIGGER : 0
    if (!pulled) return
    refresh()
    setTimeout(() => {
      refreshing.value = false
      distance.value = 0
    }, TURNING)
  }

  const listeners = {
    touchstartPassive({ touches, target }: TouchEvent) {
      if (!refreshing.value && !isScrolled(target as Element)) start = touches[0]
    },
    touchmovePassive({ touches: [touch] }: TouchEvent) {
      if (!start || !touch) return
      const down = touch.clientY - start.clientY
      const sideways = Math.abs(touch.clientX - start.clientX) > Math.max(down, 8)
      if (sideways || scroller.value!.scrollTop > 0) release(false)
      else distance.value = Math.min(Math.max(down - 8, 0) / 2, TRIGGER * 1.5)
    },
    touchend: () => release(distance.value >= TRIGGER),
    touchcancel: () => release(false),
  }

  return { distance, refreshing, listeners }
}
