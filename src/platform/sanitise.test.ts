// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { sanitise } from './sanitise'

// Sizes are judged in px: 2em makes 32, over the 16 allowed to relative font sizes; a bare line
// height of 1.5 makes 24.
test.each([
  ['font-size: 3000px; line-height: 0; color: red', 'color: red;'],
  ['font-size: 2em; text-indent: -9999px', ''],
  ['position: fixed; margin-top: -500px; width: 5000px', ''],
  ['background-image: url(https://elsewhere.test/a.png)', ''],
  ['font-size: 18px; line-height: 1.5', 'font-size: 18px; line-height: 1.5'],
  ['background-image: url(a.png); color: #fff', ''],
  ['background-color: #333; color: #fff', 'background-color: #333; color: #fff'],
])('of a merchant’s style "%s" there stays "%s"', (style, kept) => {
  // An emptied style attribute and a missing one both read as an empty text.
  expect(/style="(.*?)"/.exec(sanitise(`<p style="${style}">早餐</p>`))?.[1] ?? '').toBe(kept)
})
