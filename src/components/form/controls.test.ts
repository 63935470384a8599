// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { createApp, nextTick, type Component } from 'vue'
import CommentStar from '@/components/review/CommentStar.vue'
import NumberStepper from './NumberStepper.vue'

function draw(component: Component, props: Record<string, unknown>) {
  const root = document.createElement('div')
  createApp(component, props).mount(root)
  return root
}

// In the second row, minus at the minimum reports nothing, two taps give 4 and 6, and the last
// would pass the maximum. The 0.1 step must report exactly 0.3, where plain addition gives
// 0.30000000000000004.
test.each([
  [{ value: 5, min: 1, max: 5 }, '+-', [4]],
  [{ value: 2, min: 2, max: 6, multiple: 2 }, '-+++', [4, 6]],
  [{ value: 2, min: 1, multiple: 3 }, '-', []],
  [{ value: 0.2, step: 0.1 }, '+', [0.3]],
  [{ value: '0', min: '1' }, '-+', [1]],
  [{ value: 3, min: 1, max: 1 }, '-+-', [2, 1]],
  [{ value: 2, disabled: true }, '+-', []],
])('a stepper with %j, tapped %s, reports %j', async (props, taps, reported) => {
  const changes: number[] = []
  const [minus, plus] = draw(NumberStepper, { ...props, onChange: (n: number) => changes.push(n) }).querySelectorAll(
    'button',
  )
  // The `value` prop stays as mounted, so later taps build on the stepper's own count. Each waits
  // for the redraw that the tap before it caused.
  for (const tap of taps) {
    ;(tap === '+' ? plus : minus)!.click()
    await nextTick()
  }
  expect(changes).toEqual(reported)
})

test.each([
  ['4.2', '4星', 1],
  ['4.0', '4星', 0],
  [0.5, '0星', 1],
  ['', undefined, 0],
])('the score %j shows %s and %i half star', (star, whole, halves) => {
  const score = draw(CommentStar, { star })
  // An empty score draws no `role=img` element, hence the undefined label.
  expect(score.querySelector('[role=img]')?.getAttribute('aria-label')).toBe(whole)
  expect([score.querySelectorAll('img').length, score.textContent.trim()]).toEqual([halves, String(star)])
})
