import type { Id, NoFields } from '../envelope'
import type { SignedPayment } from '../payment'
import type { OfAccount, OfShop, PaymentCodeDictItem, ProceedsCall, ShopKind } from './call'

/** What the phone keeps of a sign-in. `azfToken` is a partner's (`user/login1`), `mzfToken` a shop's (`user/login`). */
export interface ProceedsLogin {
  id: Id
  aname?: string
  merchant_type?: ShopKind
  azfToken?: string
  mzfToken?: string
}

export interface Credentials {
  phone: string
  code: string
  password: string
  repassword: string
}

interface Registration extends Credentials {
  /** 1 a shop, 2 a partner, whose application is only filed. */
  type?: 1 | 2
  /** The partner who creates or invites the shop. */
  id?: Id
  rate_id?: Id
  /** The number of the printed code that led here: it becomes the new shop's, unless a shop has it. */
  rcode?: string
  aname?: string
  /** The mobile number of the shop's partner. */
  dlphone?: string
  merchant_type?: Id
  photo_z?: string
  photo_zimg?: string
  photo_f?: string
  photo_fimg?: string
}

/** `token` is the new shop's `mzfToken`; without it the registration counts as failed. */
type Registering = ProceedsCall<Registration, ProceedsLogin | null> & { reply: { token?: string } }
type SigningIn = ProceedsCall<Omit<Credentials, 'repassword'>, ProceedsLogin>

export interface PaymentCodeAccountInfo {
  name: string
  /** A partner's level, 0 to 3. */
  agent_type?: number
  money: number
  /** The identity on the official account, without which nothing is paid out. */
  openid: string
  /**
   * Bound by `auth/wxapp`. Without it the home asks for that whenever it shows, and a partner can neither withdraw nor
   * raise its level.
   */
  app_openid: string
  zfbname?: string
  zfbaccount?: string
  /** Percent, like the `rate` of a shop's card. */
  withdraw_rate?: number
  withdraw_card?: { bank_name: string; bank_no: string; rate: number }
  merchant_no?: string
}

/** Accepted, under review, refused, incomplete. */
export type PaymentCodeAuditStatus = 'Y' | 'P' | 'F' | 'D'

interface ShopTurnover {
  uid: Id
  name: string
  merchant_no: string
  amount: number
  address: string
  merchant_type: ShopKind
}

interface WeekChart {
  categories: string[]
  series: { name: string; data: number[] }[]
}

export type IncomePeriod = 'today' | 'yesterday' | 'all'

/** Turnover and shops are a partner's; the review state and the chart a shop's. */
export type PaymentCodeIncome = Record<IncomePeriod | 'money', number> &
  Partial<Record<`${IncomePeriod}amount`, number> & Record<`${IncomePeriod}list`, ShopTurnover[]>> & {
    audit_status?: PaymentCodeAuditStatus
    audit_desc?: string
    chart_data?: WeekChart
  }

export interface FiledShop {
  id: Id
  aname: string
  merchant_no: string
  address: string
  merchant_type: ShopKind
  audit_desc: string
}

export interface PartnerLevel {
  id: number
  /** An upgrade costs this, less the prices of all levels up to the one held. */
  price: number
  is_show: number
}

export interface RealName {
  name: string
  mobile: string
  id_card_number: string
}

interface RealNameReview extends RealName {
  /** Must be filled after a refusal, with a `real_status` of 0 in `system/getRate`, or nothing can be corrected. */
  reason: string
  /** The picture's path below the service's root. */
  qrcode: string
}

export interface PaymentCodeDevice {
  id: Id
  uid: Id
  /** 1 a smart terminal, 2 a speaker. */
  type: number
  sn: string
  status: string
  name?: string
  dtype?: string
  model?: string
  tusn?: string
  pay_way?: string
  pay_scene?: string
  rcode?: string
}

export interface TradeRecord {
  /** Contains "T_" for WeChat, "A_" for Alipay, "U_" for UnionPay. */
  pay_type: string
  date: string
  /** Unpaid, paid, failed. */
  status: 'P' | 'S' | 'F'
  trade_no: string
  amount: string
}

export interface SettlementRecord {
  settle_cycle: string
  date: string
  trans_stat: 'I' | 'S' | 'F'
  card_name: string
  card_no: string
  fee_amt: string
  /** What is paid out, after the fee. */
  trans_amt: string
}

export interface ProceedsWithdrawal {
  /** Shown with "提现" behind it, as in "微信提现". */
  typename: string
  date: string
  /** In words, which should hold "处理", "成功" or "失败": they give it its colour. */
  statusname: string
  service_fee: string
  /** What is paid out, after the fee. */
  money: string
}

export interface LedgerPage<Row> {
  rows: Row[]
  /** The total of all pages. */
  money?: string
}

type Ledger<Row> = ProceedsCall<OfAccount & { page: number; pagesize: number }, LedgerPage<Row>>

export type BridgePayment = SignedPayment & { appId: string }

type TerminalForm = Record<'sn' | 'tusn' | 'dev_model_code' | 'dev_model_codename' | 'address', string>

export interface ProceedsEndpoints {
  'user/login': SigningIn
  'user/login1': SigningIn
  'user/getcode': ProceedsCall<{ phone: string }>
  /** Before `user/forget`; all else asks for `user/getcode`. */
  'user/getcode1': ProceedsCall<{ phone: string }>
  /** Only `phone` names the account, so no number may be both a shop's and a partner's. */
  'user/forget': ProceedsCall<Credentials>
  'user/getInfo': ProceedsCall<{ phone: string }, { name: string }>
  'user/register': Registering
  'user/register1': Registering
  'auth/wxapp': ProceedsCall<OfAccount & { access_token: string; openid: string }>

  'userinfo/info': ProceedsCall<OfAccount, PaymentCodeAccountInfo>
  'userinfo/income': ProceedsCall<OfAccount, PaymentCodeIncome>
  'userinfo/subUserList': ProceedsCall<
    OfAccount,
    Record<PaymentCodeAuditStatus, FiledShop[]> & { Fc: number; Dc: number }
  >
  /** `url` is the whole address of a poster's picture. */
  'system/createCode': ProceedsCall<OfShop, { url: string }>
  'system/getAgentType': ProceedsCall<NoFields, PartnerLevel[]>
  /**
   * `pay_type`: "0" WeChat Pay, whose order information it gives; "1" Alipay, which can't pay this. A level that the held
   * ones have paid for is granted at once, with nothing in `data`.
   */
  'userinfo/upgradeAgentType': ProceedsCall<
    OfAccount & { pay_type: '0' | '1'; agent_type: Id; pay_scene: 3; url: string },
    unknown
  >
  /**
   * With the `type` "T_JSAPI" (WeChat) the app needs `pay_info`, with any other `url`. Two customers may send the same
   * call, so each one is an order of its own.
   */
  'pay/order': ProceedsCall<
    Record<'type' | 'openid' | 'merchant' | 'amount' | 'desc', string>,
    { url?: string; pay_info?: BridgePayment }
  >

  'userinfo/setZfbAccount': ProceedsCall<OfAccount & { zfbname: string; zfbaccount: string }>
  /** `withdraw_type`: 1 Alipay, 2 the WeChat wallet. */
  'withdraw/agentApply': ProceedsCall<OfAccount & { withdraw_type: 1 | 2; money: string }>
  /** A shop's. No page leads to its form, `gatherProceeds/commercial/extract`. */
  'withdraw/apply': ProceedsCall<OfAccount & { money: string }>
  'withdraw/list': Ledger<ProceedsWithdrawal>
  'withdraw/agentList': Ledger<ProceedsWithdrawal>
  'trade/list': Ledger<TradeRecord>
  'bind/settleList': Ledger<SettlementRecord>

  /** Offered while a channel that is on has refused the shop (`…_bus_status` "F" in `system/getRate`). */
  'userinfo/busiApplyAgain': ProceedsCall<OfAccount>
  'userinfo/getRealNameAuth': ProceedsCall<OfAccount, RealNameReview>
  'userinfo/realNameAuth': ProceedsCall<OfAccount & RealName>

  'system/getDeviceType': ProceedsCall<NoFields, PaymentCodeDictItem[]>
  'userinfo/getDevice': ProceedsCall<OfAccount, PaymentCodeDevice[]>
  'userinfo/addDevice': ProceedsCall<OfAccount & TerminalForm>
  'userinfo/cancelDevice': ProceedsCall<OfAccount & { did: Id }>
  'bind/codeList': ProceedsCall<OfAccount, { code: string }[]>
  /** `sn` adds a speaker, or `code` a payment code: take its number out of the link that was scanned. */
  'bind/skmBind': ProceedsCall<OfAccount & { sn: string; code: string }>
  'bind/unbindCode': ProceedsCall<OfAccount & { code: string }>
}
