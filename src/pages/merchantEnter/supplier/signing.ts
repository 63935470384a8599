// Order numbers, signatures and ciphertexts of the hotel-supply interface.
import { Base64, CipherParams, ECB, MD5, TripleDES, Utf8 } from 'crypto-es'
import { formatMoney } from '@/common/values/money'
import type { Id } from '@/services/envelope'
import type { SupplyInterfaceConfig } from '@/services/supplier/supply'

export const md5 = (plain: string) => MD5(plain).toString()

/** Empty when it cannot be opened with this key. */
export function decryptDes(ciphertext: unknown, key: string) {
  if (typeof ciphertext !== 'string') return ''
  try {
    const sealed = new CipherParams({ ciphertext: Base64.parse(ciphertext) })
    return TripleDES.decrypt(sealed, Utf8.parse(key), { mode: ECB }).toString(Utf8)
  } catch {
    return ''
  }
}

export const supplyOrderNumber = (now = new Date()) =>
  [now.getFullYear() - 1900, now.getMonth(), now.getDate(), now.getHours(), now.getMinutes(), now.getSeconds()].join('')

/**
 * The order number of a visit's next pay link. The moments of two visits may read alike (15:01:23 and 15:12:03 are both
 * "15123"), so each begins to count elsewhere.
 */
export const linkOrderNumber = (opened: Date, link: number) =>
  supplyOrderNumber(opened) + String(opened.getDate() + opened.getMinutes() + link).padStart(2, '0')

/** The query of a pay link. It carries the price as it came, and is signed over the price with two decimals. */
export function payLinkQuery(
  { HotelId, MerchantId, Key }: Pick<SupplyInterfaceConfig, 'HotelId' | 'MerchantId' | 'Key'>,
  { Id: RoomId, Price }: { Id: Id; Price: number },
  OrderNo: string,
) {
  const signed = { HotelId, MerchantId, OrderNo, Price: formatMoney(Price), RoomId, Key }
  const sign = md5(
    Object.entries(signed)
      .map(pair => pair.join('='))
      .join('&'),
  )
  return { OrderNo, Price, HotelId, RoomId, MerchantId, sign }
}
