import { $_formatDecimal, accDiv, accMul } from '@/common/values/money'
import type { HotelPresellRow } from '@/services/hotel/catalogue'

/** What recommending a voucher earns, in yuan. */
export const voucherReward = ({ Type, Price, FirstPrice }: HotelPresellRow) =>
  Number(Type) === 2 ? Number($_formatDecimal(accDiv(accMul(Price, FirstPrice), 100), 2)) : FirstPrice
