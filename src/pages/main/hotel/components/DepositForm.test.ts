// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { createApp, nextTick } from 'vue'
import DepositForm from './DepositForm.vue'

test('a chip fills the amount, and only the very same text marks it', async () => {
  const root = document.createElement('div')
  createApp(DepositForm).mount(root)
  const input = root.querySelector('input')!
  const marked = () => root.querySelector('[aria-pressed=true]')?.textContent.trim()

  root.querySelectorAll('button')[2]!.click()
  await nextTick()
  expect([input.value, marked()]).toEqual(['300', '￥300'])

  // The last two rows name no chip, so marked() must be undefined: 1000.00 equals 1000 as a
  // number, but not as text.
  for (const [typed, chip] of [['1000', '￥1000'], ['1000.00'], ['']]) {
    input.value = typed!
    // Setting the value from script fires no event, so the form would not hear of it.
    input.dispatchEvent(new Event('input'))
    await nextTick()
    expect(marked()).toBe(chip)
  }
})
