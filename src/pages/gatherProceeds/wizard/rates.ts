import { isOneOf } from '@/common/calls/reply'
import type { Check } from '@/common/page/forms'
import { text } from '@/common/values/text'
import type { FiledRecord, PaymentCodeRateBounds } from '@/services/onboarding'
import type { ShopKind } from '@/services/proceeds/call'

type Bound = keyof PaymentCodeRateBounds

/** Each is chosen from a dictionary. */
export const rateChoices = {
  zfb_mcc: { label: '商户经营类目', placeholder: '请选择经营类目', missing: '请选择商户经营类目' },
  union_mtype: { label: '银联商户类别', placeholder: '请选择商户类别', missing: '请选择商户类别' },
}

interface RateRow {
  field: string
  name: string
  /** None for a cap, which is in yuan and may be as low as 0. */
  lowest?: Bound
  highest: Bound
  /** Where it is not "请输入" and the name. */
  missing?: string
}

interface RateCard {
  status: string
  title: string
  hint: string
  choice?: keyof typeof rateChoices
  rows: RateRow[]
}

const rate = (field: Bound, name: string, highest: Bound, missing?: string): RateRow => ({
  field,
  name,
  lowest: field,
  highest,
  missing,
})

export function rateCards(kind: ShopKind): RateCard[] {
  const bankCards: RateCard = {
    status: 'yhk_status',
    title: '银行卡支付',
    hint: '银行卡默认费率不可更改',
    choice: 'union_mtype',
    rows: [
      rate('jjk', '借记卡手续费率', 'yhk_top', '请输入借记卡手续费率(%)'),
      { field: 'jjk_limit', name: '借记卡手续费封顶值', highest: 'yhk_fee_limit' },
      rate('djk', '贷记卡手续费率', 'yhk_top'),
    ],
  }
  return [
    {
      status: 'wx_status',
      title: '微信',
      hint: '微信默认费率不可更改',
      rows: [
        rate('wx_fs', '线下反扫码费率', 'wx_top', '请输入线下反扫码费率(%)'),
        rate('wx_xcx', '线下小程序费率', 'wx_top', '请输入线下小程序费率(%)'),
      ],
    },
    {
      status: 'zfb_status',
      title: '支付宝',
      hint: '支付宝默认费率不可更改',
      choice: 'zfb_mcc',
      rows: [rate('zfb', '支付费率', 'zfb_top', '请输入付费率(%)')],
    },
    ...(kind === 2 ? [bankCards] : []),
    {
      status: 'ylysf_status',
      title: kind === 2 ? '银联/云闪付' : '银联二维码支付',
      hint: '默认费率不可更改',
      choice: 'union_mtype',
      rows: [
        rate('ylysf', '小额手续费率', 'ykysf_top'),
        rate('ylysf_large', '大额手续费率', 'ykysf_top'),
        { field: 'ylysf_limit', name: '手续费封顶值', highest: 'ylysf_fee_limit' },
      ],
    },
  ]
}

export const rateLabel = ({ name, lowest }: RateRow) => `${name}(${lowest ? '%' : '元'})`

export const ratePlaceholder = ({ lowest, highest }: RateRow, bounds: PaymentCodeRateBounds) =>
  lowest ? text`请输入${bounds[lowest]}~${bounds[highest]}区间费率` : text`${bounds[highest]}元封顶`

function rowChecks(row: RateRow, typed: string, bounds: PaymentCodeRateBounds): Check[] {
  const [lowest, highest] = [row.lowest ? bounds[row.lowest] : 0, bounds[row.highest]]
  const value = /^\s*(\d+\.?\d*|\.\d+)\s*$/.test(typed) ? Number(typed) : NaN
  return [
    [typed, row.missing ?? `请输入${row.name}`],
    [Number(lowest) <= value && value <= Number(highest), text`${row.name}应在${lowest}~${highest}范围`],
  ]
}

/** Channel by channel, for those that are on. Without `bounds` the rates are fixed, and only the choices count. */
export const rateChecks = (kind: ShopKind, record: FiledRecord, bounds?: PaymentCodeRateBounds) =>
  rateCards(kind)
    .filter(card => isOneOf(record[card.status], 1))
    .flatMap(({ choice, rows }): Check[] => [
      [!choice || record[choice], choice ? rateChoices[choice].missing : ''],
      ...(bounds ? rows.flatMap(row => rowChecks(row, text`${record[row.field]}`, bounds)) : []),
    ])
