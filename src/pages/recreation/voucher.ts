// The rules of a presale voucher.
import { datePart, toDate } from '@/common/values/dates'
import { accMul, accSub } from '@/common/values/money'
import { text } from '@/common/values/text'
import type { PresellProduct } from '@/services/recreation/presell'
import type { GiftCouponGroup } from '@/store/coupon'

export const validityText = (voucher: PresellProduct) =>
  `有效期：${datePart(voucher.ValidStartTime)} 到 ${datePart(voucher.ValidEndTime)}`

export type SaleState = 'onSale' | 'coming' | 'ended' | 'soldOut'

export function saleState(
  { Inventory, SaleTime, SaleEndTime }: Pick<PresellProduct, 'Inventory' | 'SaleTime' | 'SaleEndTime'>,
  now: number,
): SaleState {
  if (Inventory <= 0) return 'soldOut'
  if (+toDate(text`${SaleTime}`) > now) return 'coming'
  return +toDate(text`${SaleEndTime}`) < now ? 'ended' : 'onSale'
}

/** One coupon for each unit, as far as they go; none below their threshold. */
export function voucherBill(
  price: number,
  count: number,
  coupon?: Pick<GiftCouponGroup, 'iUseAmount' | 'iGiftAmount' | 'partnum'>,
) {
  const amount = accMul(price, count)
  const holds = !!coupon && coupon.iUseAmount <= amount
  const discount = holds ? accMul(coupon.iGiftAmount, Math.min(count, coupon.partnum)) : 0
  return { amount, holds, discount, total: Math.max(0, accSub(amount, discount)) }
}
