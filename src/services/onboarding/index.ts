import type { Id, NoFields } from '../envelope'
import type { OfShop, PaymentCodeDictItem, ProceedsCall, ShopKind } from '../proceeds/call'

/** Rates, business data or settlement account. A step sends back every field that it was given, known or not. */
export type FiledRecord = Record<string, Id | undefined>

/** `id` acts; `sid` is the shop, when that is somebody else. */
export interface FilingActor {
  id: Id
  sid?: Id
}

/** In percent: 0.38 is 0.38 %. */
type Rate = 'wx_fs' | 'wx_xcx' | 'zfb' | 'jjk' | 'djk' | 'ylysf' | 'ylysf_large'
type RateChannel = 'wx' | 'zfb' | 'yhk' | 'ylysf'

/** A channel is on, and its rates show in the form, when its `…_status` is 1. The caps, `…_limit`, are in yuan. */
type ShopRates = FiledRecord & Partial<Record<Rate | 'jjk_limit' | 'ylysf_limit' | `${RateChannel}_status`, Id>>

/**
 * `…_bus_status`: "S" the channel has accepted the shop, "F" refused it.
 * `real_status`, of the owner's real name: 0 to be filed, 1 verified, 2 under review.
 */
type SavedRates = ShopRates &
  Partial<Record<`${RateChannel}_bus_${'status' | 'desc'}` | 'real_status' | 'auth_status', Id>>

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

/** What was read on a picture. Each kind of document brings some of these; `time_type` is a licence's last day. */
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
 * An id of 0 counts as none, but for `getCredentialsType` and `getAccountType`.
 * The latter's 0 is a corporate account, 1 and 2 are private ones.
 */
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

type Saved<Filed = FiledRecord> = ProceedsCall<OfShop, Filed | null>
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
  'userinfo/rate': Saving
  'userinfo/presetRate': Saving<{ img: string }>
  /** Also brings the names of its areas, joined by ",": `region` and `reg_region`. */
  'system/getIdentity': Saved
  /** `credentials`, `start_date`, `end_date`, `photo1`: a micro shop's owner's identity card, any other's licence. */
  'userinfo/identity': Saving
  /** Brings `region` too, without which no branch is found. */
  'system/getAccount': Saved
  /** Also files the shop for review: its `audit_status` becomes "P". */
  'userinfo/account': Saving
}
