import type { Id, NoFields } from '../envelope'
import type { OfShop, PaymentCodeDictItem, ProceedsCall, ShopKind } from '../proceeds/call'

/** Rates, business data or settlement account. A step sends back every field that it was given, known or not. */
export type FiledRecord = Record<string, Id | undefined>
type Filed<Field extends string> = FiledRecord & Partial<Record<Field, Id>>

/** `id` acts; `sid` is the shop, when that is somebody else. */
export interface FilingActor {
  id: Id
  sid?: Id
}

/** In percent: 0.38 is 0.38 %. */
type Rate = 'wx_fs' | 'wx_xcx' | 'zfb' | 'jjk' | 'djk' | 'ylysf' | 'ylysf_large'
type RateChannel = 'wx' | 'zfb' | 'yhk' | 'ylysf'

/** A channel is on, and its rates show in the form, when its `…_status` is 1. The caps, `…_limit`, are in yuan. */
type ShopRates = Filed<Rate | 'jjk_limit' | 'ylysf_limit' | 'zfb_mcc' | 'union_mtype' | `${RateChannel}_status`>

/**
 * `…_bus_status`: "S" the channel has accepted the shop, "F" refused it.
 * `real_status`, of the owner's real name: 0 to be filed, 1 verified, 2 under review.
 * `auth_status`: 1 once the owner has authorised it by the `qrcode` of `userinfo/getRealNameAuth`.
 */
type SavedRates = ShopRates & Filed<`${RateChannel}_bus_${'status' | 'desc'}` | 'real_status' | 'auth_status'>

/** `region` has their names, joined by ",". Make it from the ids: the one that a form sends back may be outdated. */
type Area = 'province_id' | 'city_id' | 'area_id' | 'region'

/** An `end_date` of "长期" means that there is none. */
type Document = 'credentials' | 'start_date' | 'end_date'

/**
 * Of a micro shop, `name` is its own, and the document its owner's identity card (`photo1`, `photo2`). Of any other,
 * `name` is its company's, the document the licence (`photo1`), and `shortname` its own name.
 */
type BusinessData = Filed<
  | Area
  | Document
  | `reg_${Area | 'address'}`
  | `legal_${Document | 'name' | 'credentials_type' | 'photo_z' | 'photo_f'}`
  | `photo${1 | 2 | 3 | 4 | 5}`
  | 'name'
  | 'shortname'
  | 'address'
  | 'company_type'
  | 'company_industry'
  | 'dealin_type'
  | 'license_type'
  | 'contact_name'
  | 'tel'
  | 'email'
>

/** `settle_type` is always "D1". Without `region` the app finds no branch. */
type SettlementAccount = Filed<
  | Area
  | Document
  | `bank_${'id' | 'name' | 'user' | 'no' | 'tel' | 'branch' | 'code'}`
  | `photo_${'bz' | 'bf' | 'z' | 'f' | 'xk' | 'wts'}`
  | 'account_type'
  | 'card_user'
  | 'credentials_type'
  | 'settle_type'
>

/** The lowest of each rate under its own name, and the highest rates and caps (in yuan). Both ends are allowed. */
export type PaymentCodeRateBounds = Record<
  Rate | 'wx_top' | 'zfb_top' | 'yhk_top' | 'yhk_fee_limit' | 'ykysf_top' | 'ylysf_fee_limit',
  number | string
>

export interface PaymentCodeProvince {
  province_id: Id
  name: string
  list: { city_id: Id; name: string; list: { area_id: Id; name: string }[] }[]
}

/**
 * A picture's path below the service's root, and what was read on it. Each kind of document brings some of these;
 * `time_type` is a licence's last day.
 */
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

/**
 * `getDealinType` lists the 经营类型 (1 is preset), `getCompanyIndustry` the 经营类目, `getZfbMcc` those of Alipay, and
 * `getUnionMtype` UnionPay's 商户类别. No page asks for `getCredentialsValidType`, `getSettleType` and `getWithdrawType`.
 * An id of 0 counts as none, but for `getCredentialsType` and `getAccountType`.
 * The latter's 0 is a corporate account; 1 and 2 are private ones, which the app treats alike.
 */
export type FilingDictionary =
  | 'getDealinType'
  | 'getZfbMcc'
  | 'getCompanyType'
  | 'getCompanyIndustry'
  | 'getLicenseType'
  | 'getCredentialsType'
  | 'getAccountType'
  | 'getUnionMtype'
  | 'getBank'
  | 'getCredentialsValidType'
  | 'getSettleType'
  | 'getWithdrawType'

type Saved<Data> = ProceedsCall<OfShop, Data | null>
type Saving<Data = null> = ProceedsCall<FiledRecord & FilingActor, Data>

export type OnboardingEndpoints = Record<
  `system/${FilingDictionary}`,
  ProceedsCall<NoFields, PaymentCodeDictItem[]>
> & {
  'system/getProvinceData': ProceedsCall<NoFields, PaymentCodeProvince[]>
  /** By the names of bank and city. A branch's id is its interbank code. */
  'system/getBankCode': ProceedsCall<{ bank: string; city: string }, PaymentCodeDictItem[]>

  'userinfo/getLimitRate': ProceedsCall<FilingActor & { m_type?: ShopKind }, PaymentCodeRateBounds>
  'system/getMerchantRate': ProceedsCall<{ merchant_type: ShopKind }, ShopRates>
  'system/getRate': Saved<SavedRates>
  /**
   * A partner sets the rates, `zfb_mcc` and `union_mtype`; a shop itself only these two. All else that comes, such as
   * `real_status`, is the service's own.
   */
  'userinfo/rate': Saving
  'userinfo/presetRate': Saving<{ img: string }>
  'system/getIdentity': Saved<BusinessData>
  'userinfo/identity': Saving
  'system/getAccount': Saved<SettlementAccount>
  /**
   * Also files the shop for review: its `audit_status` becomes "P". One that was accepted before keeps its
   * `merchant_no`, and takes payments meanwhile. When a partner edits such a shop, this doesn't come: the new rates and
   * business data hold at once.
   */
  'userinfo/account': Saving
}
