// The back office of a service provider, who wins hotels for the platform and looks after them.
import type { Acknowledged, Id, NoFields } from '../envelope'

export interface ProviderApplication {
  Mobile: string
  MobileCode: string
  Password: string
  /** Province, city and district, joined by ",". */
  HotelArea: string
  UserName: string
  IdNumber: string
  CidFront: string
  CidBack: string
  /** The provider who invited the applicant. */
  ServiceId: string
  OpenId: ''
  Platform: ''
  HeadImgUrl: string
}

/** `HotelCount` is of the hotels served, `ServicerHotelCount` of those in the regions governed (`AgentHotelList`). */
export interface ProviderHomeInfo {
  ID: Id
  Img: string
  Name: string
  Mobile: string
  CashAmount: number
  /** All income so far. */
  TotalAmount: number
  WaitAmount: number
  HotelCount: number
  /** 0 or empty for one who governs no region; 1 can only go on to govern a city. */
  AgentType?: number | string
  ServicerHotelCount: number
  AgentHotelList: { area: string }[]
  /** Against its name, 1 while no WeChat wallet is bound. */
  HasOpenid: number
  /** The bound Alipay account. */
  Account: string
  AccountName: string
}

export interface ProviderProfile {
  Name: string
  IdNumber: string
  Area: string
  CidFront: string
  CidBack: string
  Mobile: string
  Headimgurl: string
  Address: string
  Position: string
}

export interface ProviderHotelRow {
  pk_id: Id
  headimgurl: string
  name: string
  order_count: number
  order_amount?: number
  proposer: string
  mobile: string
  area: string
  date_creation: string
  servicer_name: string
}

export interface CooperationHotelDetail {
  HotelLogoUrl: string
  HotelName: string
  HotelLevel: string
  /** Percent. */
  Cashback: number
  Mobile: string
  HotelTel: string
  HotelArea: string
  Address: string
}

export interface UpgradeCheckResult {
  /** 1 when the provider may apply now. */
  Status: number
  /** HTML. */
  Message: string
}

export const AgentKind = { district: '0', city: '1' } as const
export type AgentKind = (typeof AgentKind)[keyof typeof AgentKind]

export interface ProviderIncome {
  date_creation: string
  order_no: string
  fk_hotel_name: string
  Pro_Name: string
  remark: string
  amount: number
}

interface RecruitReward {
  id: Id
  headimgurl: string
  name: string
  amount: number
  level: string
}

interface ServiceFee {
  UserHead: string
  UserName: string
  amount: number
  HotelName: string
  /** The provider who serves that hotel. */
  Fname: string
  date_creation: string
  trade_no: string
}

interface PartnerSummary {
  ID: Id
  HeadImgurl: string
  Name: string
  /** Providers recruited. */
  SNumber: number
  /** Rewards for them. */
  SFee: number
  /** Rewards not yet claimed. */
  Wating: number
  /** Hotels. */
  Number: number
  ServiceIcome: number
  /** Who recruited this provider. */
  Fname: string
}

interface Recruit {
  pk_id: Id
  headimgurl: string
  name: string
  HotelCount: number
  /** How far down the chain: 1 is direct. */
  L: number
}

export interface ServicerCardInfo {
  ServiceId: Id
  ServiceName: string
  Position: string
  BackImage: string
  UserHeaderImage: string
  Mobile: string
  Wx: string
  Email: string
  Telephone: string
  Address: string
}

export interface ProviderWithdrawal {
  date_creation: string
  cash_pay: number
  pay_date: string
  remark: string
  amount: number
  /** 0 completed, 1 under review, 2 refused. */
  status: number
}

export const ProviderChannel = { wechat: 0, alipay: 2 } as const

type Page = { Page: number }

export interface ProviderEndpoints {
  'Servicer/JoinStatus': { form: { Mobile: string }; reply: Acknowledged }

  /**
   * The order costs 298 yuan, as the form's button says. Its payment opens the account, without a review. A second
   * application may reuse its SMS code.
   */
  'Servicer/JoinPay': { form: ProviderApplication; reply: { OrderNo: string } }

  'Servicer/Index': { form: NoFields; reply: ProviderHomeInfo }
  'Servicer/Info': { form: NoFields; reply: ProviderProfile }
  'Servicer/SaveChange': {
    form:
      | { Email: ''; Position: string; Address: string; Headimgurl: string }
      | { NewPassword: string; OldPassword: string }
    reply: Acknowledged & { ManageToken?: string }
  }

  // These lists count their pages from 0.
  /** `Active` 0 lists; 1 decides, with `status` 1 to pass and 2 to reject. */
  'Servicer/AuditHotel': {
    form: (Page & { Active: 0 }) | { Active: 1; HotelId: Id; status: 1 | 2; Remakes: string }
    reply: ProviderHotelRow[] & Acknowledged
  }
  'Servicer/NormalHotel': { form: Page & { Active: 0 }; reply: ProviderHotelRow[] }
  /** Hotels without a provider, open to all. */
  'Servicer/WaitCooperate': { form: { page: number }; reply: ProviderHotelRow[] }
  /** Those that this provider has taken over. */
  'Servicer/ContactCooperate': { form: { page: number }; reply: ProviderHotelRow[] }
  /** Those in the regions that it governs. */
  'Servicer/AdministerHotel': { form: Page; reply: ProviderHotelRow[] }
  'Servicer/IncomeServicer': { form: { page: number }; reply: ProviderIncome[] }
  'Servicer/IncomeAgent': { form: { page: number }; reply: ProviderIncome[] }
  'Servicer/CashDetail': { form: Page; reply: ProviderWithdrawal[] }

  // These count from 1.
  'Servicer/ServiceFeeList': { form: Page; reply: RecruitReward[] }
  'Servicer/ServiceSonInfo': { form: Page; reply: ServiceFee[] }
  'Servicer/ServiceSon': { form: Page; reply: Recruit[] }
  /** `HotelId` is the id of a provider. */
  'Servicer/ServicerHotelList': {
    form: Page & { HotelId: Id }
    reply: { pk_id: Id; headimgurl: string; name: string; ordercount: number }[]
  }

  /** `Active` 0 reads; 1 takes the hotel over. */
  'Servicer/HotelInfo': { form: { HotelId: Id; Active: 0 | 1 }; reply: CooperationHotelDetail & Acknowledged }
  'Servicer/UpgradeCheck': { form: NoFields; reply: UpgradeCheckResult }
  /** For a city, `Area` means nothing. */
  'Servicer/Upgrade': {
    form: { AgentType: AgentKind; Province: string; City: string; Area: string }
    reply: Acknowledged
  }

  /** A list of one. */
  'Servicer/Sindex': { form: NoFields; reply: PartnerSummary[] }
  'Servicer/ServicerPromoteQrCode': { form: { CodeType: 0 }; reply: { QrCode: string; UserId: Id } }
  'Servicer/Card': { form: { url: string }; reply: { backImage: string; card: string; ServiceId: Id } }
  'Servicer/ServicerLoginCard': { form: { url: string }; reply: ServicerCardInfo }
  'Servicer/ServicerCard': { form: { fk_service_id: string; url: string }; reply: ServicerCardInfo }
  'Servicer/SaveCard': {
    form: { CardMobile: string; WxAccount: string; Email: string; Telephone: string; Address: string }
    reply: Acknowledged
  }

  /** `Money` includes the fee, which the app announces as 7 %. */
  'Servicer/Pay': { form: { Active: 'servicer'; Money: string; OutChannel: 0 | 2 }; reply: Acknowledged }
  /** 3 is a provider, 2 an Alipay account. */
  'Servicer/AddWithdrawalAccount': {
    form: { iClientType: 3; iBankCardType: 2; vAccountName: string; vAccountNumber: string }
    reply: Acknowledged
  }
}
