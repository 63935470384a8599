// Where the parts of a pushed product lead.
import { isOneOf } from '@/common/calls/reply'
import { navigateTo, type QueryValues } from '@/host'
import type { PushedProduct } from '@/services/promotion'

/** Goods and vouchers are numbered apart. */
export const idOfPushed = (row: PushedProduct) => `${row.type} ${row.pk_id}`

const isVoucher = (row: PushedProduct) => isOneOf(row.type, 2)

/**
 * Status 3 counts as refused for vouchers alone; goods with that status are not.
 */
export const isRefused = (row: PushedProduct) => isVoucher(row) && isOneOf(row.status, 3)
export const isUnderReview = (row: PushedProduct) =>
  isOneOf(row.status, 1) || (isVoucher(row) && isOneOf(row.status, 2))
export const descriptionOf = (row: PushedProduct) => (isVoucher(row) ? row.Describe : row.remark)

/**
 * `router` stands after the spread, so a `router` in `query` cannot replace it.
 */
export const openVoucherForm = (query: QueryValues) =>
  navigateTo('/pages/merchantEnter/recreation/presell-upload', { ...query, router: '/pages/user/my/customer' })

export const buyPushed = (row: PushedProduct) =>
  navigateTo(isVoucher(row) ? '/pages/recreation/presell-details/index' : '/pages/mall/details/index', {
    id: row.pk_id,
  })

/**
 * A refused voucher goes back to its form, and a row with status 0 opens its details. For other
 * rows nothing happens: one with status 1, which is under review, stays closed.
 */
export function openPushed(row: PushedProduct) {
  if (isRefused(row)) openVoucherForm({ id: row.pk_id })
  else if (isOneOf(row.status, 0)) navigateTo('/pages/user/my-guest/push-details', { type: row.type, id: row.pk_id })
}
