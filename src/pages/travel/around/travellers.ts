// Whom an order of the travel supplier must name.
import { rowsOf } from '@/common/calls/reply'
import type { Check } from '@/common/page/forms'
import { $_mobilePhoneFormat, isIdentityNumber } from '@/common/values/text'
import type { TravellingPerson } from '@/services/travel'
import type { TravelProductTerms } from '@/services/travel/catalogue'

export type Traveller = Required<TravellingPerson>

/** `PeopleNum` below 0 asks for one traveller per so many units, above 0 for so many per unit. */
export function travellerCount(PeopleNum: string, quantity: number) {
  const rule = Number(PeopleNum)
  const count = [-1, -2, -3].includes(rule) ? Math.ceil(quantity / -rule) : Math.trunc(rule * quantity)
  return Math.max(count || 0, 0)
}

export function askedFields({ BoolCName, BoolMobile, BoolCredential }: TravelProductTerms) {
  return (
    [
      {
        key: 'CName',
        flag: BoolCName,
        label: '姓名',
        placeholder: '请与证件保持一致',
        missing: '姓名',
        kind: 'name',
        holds: Boolean,
      },
      {
        key: 'Mobile',
        flag: BoolMobile,
        label: '手机号',
        placeholder: '请输入手机号',
        missing: '有效手机号',
        kind: 'mobile',
        holds: $_mobilePhoneFormat,
      },
      {
        key: 'Certificate_number',
        flag: BoolCredential,
        label: '证件号码',
        placeholder: '请与证件保持一致',
        missing: '证件号',
        kind: 'number',
        holds: Boolean,
      },
    ] as const
  ).filter(field => field.flag === 'true')
}

/** One type of paper holds for the whole order. A number that begins like no identity card's may be another paper's. */
const isMistyped = (number: string) => /^\d{12}/.test(number) && !isIdentityNumber(number)

export function travellerChecks(travellers: Traveller[], terms: TravelProductTerms, type: string): Check[] {
  const asksCards =
    terms.BoolCredential === 'true' &&
    rowsOf(terms.CredentialdyList).some(({ item, name }) => item === type && /身份证/.test(name))
  return travellers.flatMap((one, index): Check[] => [
    ...askedFields(terms).map(({ key, holds, missing }): Check => [
      holds(one[key].trim()),
      `请填写旅客${index + 1}${missing}`,
    ]),
    [!asksCards || !isMistyped(one.Certificate_number.trim()), `旅客${index + 1}的身份证号码格式错误`],
  ])
}

/** As the service takes them: each key ends in the traveller's position, and what is not asked for is empty. */
export function travellersText(travellers: Traveller[], terms: TravelProductTerms) {
  const asked = askedFields(terms).map(field => field.key)
  const keys = ['CName', 'Mobile', 'Certificate_number'] as const
  return JSON.stringify(
    travellers.map((one, index) =>
      Object.fromEntries(keys.map(key => [key + index, asked.includes(key) ? one[key] : ''])),
    ),
  )
}
