// The bank account to which a shop's money is settled.
import { isOneOf } from '@/common/calls/reply'
import type { Check } from '@/common/page/forms'
import type { PaymentCodeDictItem, ShopKind } from '@/services/proceeds/call'
import { blankFields, type DocumentFields } from './fields'

const ofCard = [
  'bank_name',
  'bank_id',
  'province_id',
  'city_id',
  'area_id',
  'bank_user',
  'bank_no',
  'bank_tel',
  'photo_bz',
  'photo_bf',
  'credentials_type',
] as const
const ofHolder = ['card_user', 'credentials', 'photo_z', 'photo_f', 'start_date', 'end_date'] as const
const ofCompany = ['account_type', 'bank_branch', 'bank_code', 'photo_xk', 'photo_wts'] as const

/** The fields of a company are absent from a micro shop's. */
export type SettlementForm = Record<
  (typeof ofCard | typeof ofHolder | typeof ofCompany)[number] | 'settle_type',
  string
>

export const blankSettlement = (kind: ShopKind): SettlementForm => ({
  ...blankFields(...ofCard, ...ofHolder, ...(kind === 2 ? ofCompany : [])),
  settle_type: 'D1',
})

export const settlementPictures = (kind: ShopKind): Record<string, string> => ({
  photo_bz: 'bankimg1',
  photo_bf: 'bankimg2',
  photo_z: 'idcardocrimg1',
  photo_f: 'idcardocrimg2',
  ...(kind === 2 && { photo_xk: 'photo_xkimg', photo_wts: 'photo_wtsimg' }),
})

export const holderDocument: DocumentFields = {
  front: 'photo_z',
  back: 'photo_f',
  name: 'card_user',
  number: 'credentials',
  start: 'start_date',
  end: 'end_date',
}

export const isCorporate = (account_type: unknown) => isOneOf(account_type, 0)
export const isPrivate = (account_type: unknown) => isOneOf(account_type, 1, 2)

export function dropOtherType(form: SettlementForm, account_type: unknown) {
  if (isCorporate(account_type)) Object.assign(form, blankFields(...ofHolder))
  if (isPrivate(account_type)) Object.assign(form, blankFields('bank_branch', 'bank_code'))
}

export function settlementChecks(kind: ShopKind, form: SettlementForm): Check[] {
  // No card belongs to a corporate account. A micro shop's record may bring that type too, and has a card.
  const cardless = kind === 2 && isCorporate(form.account_type)
  const card: Check[] = [
    [cardless || form.photo_bz, '请上传银行卡正面图片'],
    [cardless || form.photo_bf, '请上传银行卡反面图片'],
    [form.bank_user, '请填写户名'],
    [form.bank_no, '请输入银行卡号'],
    [+form.province_id !== 0, '请选择开户行所在地'],
  ]
  const holder: Check[] = [
    [form.bank_tel, '请输入预留手机号'],
    [kind === 1 || form.photo_wts, '请上传企业授权结算书图片'],
    [form.credentials_type, '请选择证件类型'],
    [form.photo_z, '请上传身份证正面图片'],
    [form.photo_f, '请上传身份证反面图片'],
    [form.card_user, '请填写持卡人姓名'],
    [form.credentials, '请输入证件号'],
    [form.start_date, '请选择证件有效起始时间'],
    [form.end_date, '请选择证件有效截止时间'],
  ]
  const branch: Check[] = [
    [form.bank_branch, '请填写支行名称'],
    [form.bank_code, '请填写支行联行号'],
    [form.photo_xk, '请上传开户许可证'],
  ]
  if (kind === 1) return [...card, ...holder]
  const { account_type } = form
  return [
    [account_type, '请选择账户类型'],
    ...card,
    ...(isCorporate(account_type) ? branch : isPrivate(account_type) ? holder : []),
  ]
}

/** The bank of exactly the recognised name; else the first whose name holds it, or for a micro shop the last. */
export function recognisedBank(banks: PaymentCodeDictItem[], name: string | undefined, kind: ShopKind) {
  const holding = banks.filter(bank => name && String(bank.name).includes(name))
  return holding.find(bank => bank.name === name) ?? holding.at(kind === 2 ? 0 : -1)
}
