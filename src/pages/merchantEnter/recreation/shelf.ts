/*
 * Brings product rows and voucher rows into one shape, so that the same list can show either. The
 * fields are renamed one for one, and both get their lines from `productLines`. The state takes
 * more work: a product's comes from two fields, a voucher's from one number. A number that neither
 * knows ends as 'off'.
 */
import { isOneOf } from '@/common/calls/reply'
import { productLines } from '@/components/office/office'
import type { Id } from '@/services/envelope'
import type { FunProductRow, PresellListRow } from '@/services/recreationOffice'

/** What the two kinds of product have in common. */
export interface Shelved {
  id: Id
  picture: string
  name: string
  lines: string[]
  price: number
  sold: number
  state: 'on' | 'off' | 'review' | 'denied'
}

/**
 * The review outcome outranks the shelf switch: a `status` of 0 or 2 decides alone, and only
 * otherwise does `ProductStatus` count.
 */
export const ofProduct = (row: FunProductRow): Shelved => ({
  id: row.fun_product_id,
  picture: row.ImageUrl,
  name: row.ProductName,
  lines: productLines(row.MarketPrice, row.Price, row.MinNum, row.MaxNum),
  price: row.Price,
  sold: row.iBuyCount,
  state: isOneOf(row.status, 0)
    ? 'review'
    : isOneOf(row.status, 2)
      ? 'denied'
      : isOneOf(row.ProductStatus, 1)
        ? 'on'
        : 'off',
})

/**
 * `State` is the position in this list, so its order matters: 2 gives 'review', and 7 finds
 * nothing and gives 'off'.
 */
export const ofVoucher = (row: PresellListRow): Shelved => ({
  id: row.pk_id,
  picture: row.HeadImg,
  name: row.Product,
  lines: productLines(row.OriginalPrice, row.Price, row.MinBuy, row.MaxBuy),
  price: row.Price,
  sold: row.iBuyCount,
  state: (['on', 'off', 'review', 'denied'] as const)[Number(row.State)] ?? 'off',
})
