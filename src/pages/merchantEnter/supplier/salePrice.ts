import type { Check } from '@/common/page/forms'
import { accMul, sumOf } from '@/common/values/money'
import type { SupplierGoodsRow } from '@/services/supplier/office'

const PLATFORM_FEE = 0.0125

type Rewards = Pick<SupplierGoodsRow, 'first_cash' | 'second_cash' | 'third_cash'>

/** A sale pays the three rewards and the platform's fee out of its price. */
export function salePriceChecks(price: string, { first_cash, second_cash, third_cash }: Rewards): Check[] {
  const floor = sumOf([accMul(price, PLATFORM_FEE), first_cash, second_cash, third_cash])
  return [
    [!(Number(price) < floor), { modal: '售价必须大于1,2,3级奖励加平台费用' }],
    [/^(\d+\.?\d*|\.\d+)$/.test(price), '请输入新的卖价'],
  ]
}
