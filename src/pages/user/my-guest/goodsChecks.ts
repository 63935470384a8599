import type { Check } from '@/common/page/forms'

/** The checks of a new article's typed fields, in their order. */
export const goodsChecks = ({
  name,
  OldPrice,
  price,
  num,
  remark,
}: Record<'name' | 'OldPrice' | 'price' | 'num' | 'remark', string>): Check[] => [
  [name, '产品名称必填'],
  [OldPrice, '请填写产品原价'],
  [+OldPrice > 0, '产品原价必须大于 0 '],
  [price, '请填写产品售价'],
  [+price > 0, '产品售价必须大于 0 '],
  [+OldPrice >= +price, '产品原价不能小于售价'],
  [num, '请填写产品库存'],
  [+num >= 1, '库存不能小于 1'],
  [remark, '请输入产品描述'],
]
