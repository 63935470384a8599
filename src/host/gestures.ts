import type { Directive } from 'vue'
import { savesByMenu } from '@/platform/userAgent'

/** Makes a card with a `@click` a link, which the keyboard and screen readers can open too. `false` leaves it plain. */
export const vLink: Directive<HTMLElement, unknown> = {
  mounted(card, { value }) {
    if (value === false) return
    Object.assign(card, { role: 'link', tabIndex: 0 })
    card.addEventListener('keydown', ({ key, target }) => key === 'Enter' && target === card && card.click())
  },
}

const HOLD_TIME = 500
const SLACK = 10

type Hold = (press: PointerEvent) => unknown

const longPresses = new WeakMap<HTMLElement, Hold>()

/**
 * Half a second without moving. The tap that ends it does nothing, and no menu of the browser opens, but for the one on a
 * picture where nothing else saves it. WeChat's also reads a code.
 */
export const vLongPress: Directive<HTMLElement, Hold> = {
  mounted(element, { value }) {
    if (savesByMenu() && (element.matches('img') || element.querySelector('img'))) return
    longPresses.set(element, value)
    element.style.cssText += ';-webkit-touch-callout:none;-webkit-user-select:none;user-select:none'
    element.addEventListener('contextmenu', event => event.preventDefault())
    element.addEventListener('pointerdown', start => {
      const press = new AbortController()
      const { signal } = press
      const timer = setTimeout(() => {
        // On the window: what the press opens may lie under the finger by the time that it lifts.
        addEventListener('click', click => click.stopPropagation(), { capture: true, signal })
        if (element.isConnected) longPresses.get(element)!(start)
      }, HOLD_TIME)
      const moved = ({ x, y }: PointerEvent) => Math.hypot(x - start.x, y - start.y) > SLACK && clearTimeout(timer)
      const lifted = () => {
        clearTimeout(timer)
        setTimeout(() => press.abort(), 100)
        addEventListener('pointerdown', () => press.abort(), { capture: true, signal })
      }
      addEventListener('pointermove', moved, { signal })
      addEventListener('pointerup', lifted, { signal })
      addEventListener('pointercancel', lifted, { signal })
    })
  },
  updated: (element, { value }) => void longPresses.set(element, value),
}
