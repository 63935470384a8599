// The rules of a presale voucher.
import { isOneOf, sameId } from '@/common/calls/reply'
import { datePart, toDate } from '@/common/values/dates'
import { accMul, accSub } from '@/common/values/money'
import { text } from '@/common/values/text'
import type { Query } from '@/host'
import type { PresellPriceOption, PresellProduct } from '@/services/recreation/presell'
import type { GiftCouponGroup } from '@/store/coupon'

export const validityText = (voucher: PresellProduct) =>
  `有效期：${datePart(voucher.ValidStartTime)} 到 ${datePart(voucher.ValidEndTime)}`

export type SaleState = 'onSale' | 'coming' | 'ended' | 'soldOut' | 'offSale'

export function saleState(
  { Inventory, SaleTime, SaleEndTime, State }: Pick<PresellProduct, 'Inventory' | 'SaleTime' | 'SaleEndTime' | 'State'>,
  now: number,
): SaleState {
  if (Inventory <= 0) return 'soldOut'
  if (isOneOf(State, 1)) return 'offSale'
  if (+toDate(text`${SaleTime}`) > now) return 'coming'
  return +toDate(text`${SaleEndTime}`) < now ? 'ended' : 'onSale'
}

/**
 * The option that an order form was opened for: by its id, or by its place, as in older codes. It is `undefined` once it
 * has gone off sale, and `null` where none was chosen.
 */
export function wantedOption(options: PresellPriceOption[], { iPriceId, current }: Query) {
  if (iPriceId) return options.find(one => sameId(one.Id, iPriceId))
  return current && options.length && +current >= 0 ? options[+current] : null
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
