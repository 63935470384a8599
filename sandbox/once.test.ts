import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { onceOnly } from '@/common/calls/once'

/** The service finds the first one again, or an unpaid one shows nowhere. */
const harmless = [
  'VIPCard/AddHotelVIPCardOrderAsync',
  'Servicer/JoinPay',
  'userinfo/upgradeAgentType',
  'pay/order',
  'Jutk/FilmOrderPay',
]

/** What adds an order or a payout to its table: by its name, or by the path that it answers. */
function makers() {
  const pieces = readdirSync('sandbox', { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    // Each function or handler of a file is a piece.
    .flatMap(file => readFileSync(`sandbox/${file}`, 'utf8').split(/^(?=[a-z]| {2}')/m))
    .flatMap(code => {
      const [head, name = '', path = name] = /^(?:export )?(?:function|const) (\w+)|^ {2}'(.+?)'/.exec(code) ?? []
      return head ? [{ name: path, body: code.slice(head.length) }] : []
    })
  const found = new Set<string>()
  let makes = /\b(orders|payouts|withdrawals)\b.*\.push\(/
  for (let size = -1; size < found.size; makes = new RegExp(`\\b(${[...found].join('|')})\\(`)) {
    size = found.size
    for (const { name, body } of pieces) if (makes.test(body)) found.add(name)
  }
  return [...found]
}

test('every endpoint that makes an order or a payout stands among what must not happen twice', () => {
  const paths = makers().filter(name => name.includes('/'))
  expect(paths).toEqual(expect.arrayContaining(['Order/HotelCreate', 'Fun/AddFunOrderAsync', 'Servicer/Pay']))
  const listed = [...Object.keys(onceOnly), ...harmless].map(path => path.toLowerCase())
  expect(paths.filter(path => !listed.includes(path.toLowerCase()))).toEqual([])
})
