import type { Id, NoFields } from '../envelope'
import type { OfAccount, PaymentCodeDictItem, ProceedsCall, ShopKind } from '../proceeds/call'

/** Rates, business data or settlement account. A step sends back every field that it was given, known or not. */
export type FiledRecord = Record<string, Id | undefined>

/** `id` acts; `sid` is the shop, when that is somebody else. */
export interface FilingActor {
  id: Id
  sid?: Id
}

/** The lowest of each rate under its own name, and the highest rates and caps. Both ends are allowed. */
export type PaymentCodeRateBounds = Record<
  | 'wx_fs'
  | 'wx_xcx'
  | 'wx_top'
  | 'zfb'
  | 'zfb_top'
  | 'jjk'
  | 'djk'
  | 'yhk_top'
  | 'yhk_fee_limit'
  | 'ylysf'
  | 'ylysf_large'
  | 'ykysf_top'
  | 'ylysf_fee_limit',
  number | string
>

export interface PaymentCodeProvince {
  province_id: Id
  name: string
  list: { city_id: Id; name: string; list: { area_id: Id; name: string }[] }[]
}

/** What the service read on a picture. Each kind of document brings some of these. */
export type OcrResult = Partial<
  Record<
    | 'path'
    | 'path_z'
    | 'path_f'
    | 'no'
    | 'name'
    | 'address'
    | 'start'
    | 'end'
    | 'time_type'
    | 'bank_card_number'
    | 'bank_name',
    string
  >
>

export type FilingDictionary =
  | 'getDealinType'
  | 'getZfbMcc'
  | 'getCompanyType'
  | 'getCompanyIndustry'
  | 'getLicenseType'
  | 'getCredentialsType'
  | 'getCredentialsValidType'
  | 'getAccountType'
  | 'getUnionMtype'
  | 'getBank'
  | 'getSettleType'
  | 'getWithdrawType'

type Saved = ProceedsCall<OfAccount, FiledRecord | null>
type Saving<Data = null> = ProceedsCall<FiledRecord & FilingActor, Data>

export type OnboardingEndpoints = Record<
  `system/${FilingDictionary}`,
  ProceedsCall<NoFields, PaymentCodeDictItem[]>
> & {
  'system/getProvinceData': ProceedsCall<NoFields, PaymentCodeProvince[]>
  /** By the names of bank and city. A branch's id is its interbank code. */
  'system/getBankCode': ProceedsCall<{ bank: string; city: string }, PaymentCodeDictItem[]>

  'userinfo/getLimitRate': ProceedsCall<FilingActor & { m_type?: ShopKind }, PaymentCodeRateBounds>
  'system/getMerchantRate': ProceedsCall<{ merchant_type: ShopKind }, FiledRecord>
  'system/getRate': Saved
  'userinfo/rate': Saving
  'userinfo/presetRate': Saving<{ img: string }>
  'system/getIdentity': Saved
  'userinfo/identity': Saving
  'system/getAccount': Saved
  'userinfo/account': Saving
}
