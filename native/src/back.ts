import { App } from '@capacitor/app'
import { backTaker, currentPage, isAlone, pressBack, stack } from '@/host/stack'
import { ENTRY_PAGE } from '@/routes'

/** Gives false when there is nothing left to close. */
function goBack() {
  if (!stack.value.length) return false
  const { isTabBar, path } = currentPage().route
  if (!backTaker.value && isAlone() && (isTabBar || path === ENTRY_PAGE)) return false
  pressBack()
  return true
}

export function watchBackKey() {
  void App.addListener('backButton', () => goBack() || App.minimizeApp())
}

const EDGE = 20
const STROKE = 80

/** An iPhone has no back key: a swipe in from the left edge does the same. */
export function watchEdgeSwipe() {
  let start: Touch | undefined
  const listening = { capture: true, passive: true }
  addEventListener(
    'touchstart',
    ({ touches, target }) => {
      // What is pulled itself, such as the lowest price or a picture's frame, may lie at the edge.
      const pulled = (target as Element).closest('[role=slider], .cropper-container')
      start = touches.length === 1 && !pulled ? touches[0] : undefined
    },
    listening,
  )
  addEventListener(
    'touchend',
    ({ changedTouches: [end] }) => {
      if (!start || !end || start.clientX > EDGE) return
      const [across, down] = [end.clientX - start.clientX, Math.abs(end.clientY - start.clientY)]
      if (across > STROKE && across > 2 * down) goBack()
    },
    listening,
  )
}
