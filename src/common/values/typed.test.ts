/*
 * Runs typed texts through the readers in `asMeant` and through `phoneDigits`, and compares the
 * results. Each row picks its reader by key. Many rows are near misses, which must come back as
 * typed rather than be guessed at.
 */
import { expect, test } from 'vitest'
import { asMeant, phoneDigits } from './typed'

const readings = { ...asMeant, phone: phoneDigits }

// "20。" loses its full stop as the end of a sentence, but "0。" may be the start of 0.5 and keeps a
// point. A comma before three digits groups thousands, before one or two it is a decimal point.
// The last row has no plus, so its 86 is no country code.
test.each<[as: keyof typeof readings, typed: string, meant: string]>([
  ['name', '张 三', '张三'],
  ['name', '张　三 ', '张三'],
  ['name', '张三。', '张三'],
  ['name', '张三 李四', '张三 李四'],
  ['name', '张 三 李 四', '张 三 李 四'],
  ['name', 'Li Na', 'Li Na'],
  ['number', '440106 19920315 002X', '44010619920315002X'],
  ['number', '６２２２ 0202 0011 2233。', '6222020200112233'],
  ['number', 'H1234567(8)', 'H1234567(8)'],
  ['number', '没有 证件', '没有 证件'],
  ['amount', '５元', '5'],
  ['amount', '￥ 5', '5'],
  ['amount', '80%', '80%'],
  ['rate', '0.38％', '0.38'],
  ['rate', '5%。', '5'],
  ['amount', '5份。', '5'],
  ['amount', '20。', '20'],
  ['amount', '0。', '0.'],
  ['amount', '1,288', '1288'],
  ['amount', '1，288.50元', '1288.50'],
  ['amount', '10。5', '10.5'],
  ['amount', '10,5', '10.5'],
  ['amount', '.5', '.5'],
  ['amount', '5万', '5万'],
  ['amount', '1,28,8', '1,28,8'],
  ['mobile', '+86 138 0013 8000', '13800138000'],
  ['mobile', '013800138000', '13800138000'],
  ['mobile', '13800138000@139.com', '13800138000@139.com'],
  ['mobile', '+1 347 555 0123', '+1 347 555 0123'],
  ['mobile', '2027031014000012', '2027031014000012'],
  ['phone', '１３８-0013-8000', '13800138000'],
  ['phone', '+86 20 8123 0721', '02081230721'],
  ['phone', '0086-755-2688 8888', '075526888888'],
  ['phone', '+86 400 820 8820', '4008208820'],
  ['phone', '86123456-12345', '8612345612345'],
])('as %s, “%s” means “%s”', (as, typed, meant) => {
  expect(readings[as](typed)).toBe(meant)
})
