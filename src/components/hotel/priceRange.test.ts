// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { NO_STAR_PRICE } from '@/common/hotel/hotelFilters'
import { rangeOf, starPriceOf } from './priceRange'

// An upper end of 850 means no bound, so "0-850" reads like no range. Handles both at 850 are
// pushed apart to "800-850", which asks for 800 to 999999.
test.each([
  ['', '', 0, 999999, '星级价格'],
  ['0-850', '', 0, 999999, '星级价格'],
  ['300-850', '', 300, 999999, '￥300以上 '],
  ['800-0', '', 800, 999999, '￥800以上 '],
  ['600-800', '', 600, 800, '￥600-800 '],
  ['0-50', '', 0, 50, '￥50以下 '],
  ['150-400', '五星/豪华', 150, 400, '￥150-400 五星/豪华 '],
  ['', '五星/豪华', 0, 999999, '五星/豪华 '],
  [rangeOf([0, 0]), '', 0, 50, '￥50以下 '],
  [rangeOf([850, 850]), '', 800, 999999, '￥800以上 '],
])('the range "%s" with the star "%s" asks for %i to %i', (rangeValue, starName, StartPrice, EndPrice, label) => {
  // Compares these three fields only; `selectPrice` shows through the label.
  expect(starPriceOf({ ...NO_STAR_PRICE, rangeValue, starName })).toMatchObject({
    StartPrice,
    EndPrice,
    starPriceName: label,
  })
})
