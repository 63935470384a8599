/*
 * Pins down how ciphertexts are read, what a pay link's query holds and that link numbers do not
 * collide. Dates are passed in, so the order numbers are the same on each run.
 */
import { expect, test } from 'vitest'
import { pageUrl } from '@/host'
import { decryptDes, linkOrderNumber, payLinkQuery, supplyOrderNumber } from './signing'

const KEY = 'ABCDEFGHIJKLMNOPQRSTUVWX'

test.each([
  ['D7Y4BH9EWXruOb2VE20erA==', KEY, '海景房'],
  ['D7Y4BH9EWXruOb2VE20erA==', '', ''],
  ['', KEY, ''],
  [undefined, KEY, ''],
])('the ciphertext %j under the key %j reads %j', (ciphertext, key, plain) => {
  expect(decryptDes(ciphertext, key)).toBe(plain)
})

test('a pay link carries the price as it came and is signed over two decimals', () => {
  // Months count from 0 and nothing is padded: 126, 11, 5, 9, 3 and 7 join to 126115937.
  const OrderNo = supplyOrderNumber(new Date(2026, 11, 5, 9, 3, 7))
  const query = payLinkQuery({ HotelId: 12, MerchantId: 'M5', Key: 'K9' }, { Id: 51, Price: 199 }, OrderNo)
  expect(pageUrl('/pages/merchantEnter/supplier/supplyPay-alipay', query).split('?')[1]).toBe(
    'OrderNo=126115937&Price=199&HotelId=12&RoomId=51&MerchantId=M5&sign=c8c8c09e8bfce9f4ab6f187c7f811958',
  )
})

// Both moments read 12611515123. The endings start at 5 + 1 and at 5 + 12, so they run from 06 to
// 10 and from 17 to 21, ten different numbers.
test('two visits whose moments read alike give their links other numbers', () => {
  const visits = [new Date(2026, 11, 5, 15, 1, 23), new Date(2026, 11, 5, 15, 12, 3)]
  const numbers = visits.flatMap(opened => [0, 1, 2, 3, 4].map(link => linkOrderNumber(opened, link)))
  expect(new Set(numbers).size).toBe(10)
})
