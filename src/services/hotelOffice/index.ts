import type { Acknowledged, Id, NoFields } from '../envelope'
import type { HotelReview } from '../hotel/catalogue'

export interface HotelInfo {
  HotelId: Id
  HotelName: string
  Logo: string
  /** The settled room fees. */
  RoomAmount: number
  TotalAmount: number
  UnsettledAmount: number
  iWeiXinWithDraw: number
  iPersonWithDraw: number
  iCorporateWithDraw: number
  iAlipayWithDraw: number
}

export interface HotelProfile {
  Name: string
  Applicant: string
  Star: string
  Type: string
  Cashback: Id
  Area: string
  Nickname: string
  OpenId: string
  Teamcashback: Id
  Logo: string
  Description: string
  RouteDes: string
  Telephone: string
  CustomerService: string
  CustomerServiceMobile: string
  HoteQRCode: string
  Address: string
  Lat: Id
  Lng: Id
  /** Names, as a list or in one text. */
  Facilities: string[] | string
  Images?: string[]
  Account: string
  AgentUser: string
  AgentUserMobile: string
}

export interface HotelRoomRow {
  pk_id: Id
  img: string
  name: string
  price: number
  acreage: number
  total?: number
  minroom?: number
  dateTime: string
}

/** What every room form sends. */
export interface RoomFields {
  /** 1 standard, 2 special price, 3 team, 4 meeting. */
  RoomType: string
  RoomName: string
  RoomTotal: string
  Price: Id
  Acreage: string
  /** 0 open, 1 closed. */
  Status: string
  Banner: string[]
}

/** What rooms with beds have besides. */
export interface BedroomFields {
  BedSize: string
  Bedtype: string
  Casement: Id
  Breakfast: string
  CancelStatus: string
  IsLastsale: string
  LastsaleStrat: string
  LastsaleEnd: string
  MiniOrder: string
}

export interface HotelRoomRecord extends RoomFields, BedroomFields {
  DatePrice: { day: string; price: number }[]
  Facilities: string[] | string
}

export interface DayRoomRow {
  fk_room_id: Id
  img: string
  name: string
  price: Id
  acreage: number
  num?: Id
  /** 0 open, 1 closed. */
  status: number
}

export interface MerchantRoomOrder {
  orderId: Id
  order_no: string
  total_amount: Id
  CreateDateTime: string
  img: string
  name: string
  enter_date: string
  leave_date: string
  /** Rooms times nights. */
  pro_number: number
  EnterDay: number
  contact_name: string
  contact_mobile: string
  room_number?: string
  /** 1 when its guest has deleted it. */
  del: number
}

export interface GuestDeposit {
  vOrderNo: string
  dCreateTime: string
  vNickName: string
  iTotalAmount: number
  iTotalRefundAmount?: number
  vRoomNum?: string
}

export interface DepositBalances {
  iHotelWithdrawalBalanceAmount: number
  iHotelSettledWithdrawalBalanceAmount: number
  iHotelUnsettledWithdrawalBalanceAmount: number
}

export interface HotelGuestComment extends Omit<HotelReview, 'create' | 'acount'> {
  pk_id: Id
  CreateDateTime: string
}

export interface HotelInvoiceRequest {
  pk_id: Id
  name: string
  email: string
  date_creation: string
}

export interface HotelAmountRow {
  date_creation: string
  remark: string
  trade_no: string
  RoomName: string
  /** 2 is a withdrawal, which has a `status`. */
  type: number
  status: number
  amount: number
}

/** The balance, with the WeChat user and the personal card. */
export interface HotelPurse {
  Money: number
  NickName: string
  Name: string
  UserName: string
  AccountNumber: string
}
export interface HotelCorporatePurse {
  Money: number
  bankname: string
  bankno: string
  username: string
}
export interface HotelAlipayAccount {
  vAlipayUserName: string
  vAlipayAccount: string
}

export interface HotelMemberRow {
  img: string
  nickname: string
  is_concern: Id
  child_count: number
}

export interface HotelMemberCustomers {
  LowerMemberCount: number
  PromotionMemberCount: number
  LowerMemberList: HotelMemberRow[]
  PromotionMemberList: HotelMemberRow[]
}

export type RewardShares = Record<'first_ratio' | 'second_ratio' | 'third_ratio', Id>

export interface RebateRatioSetting extends RewardShares {
  pk_id: Id
  name: string
  service_ratio: number
  platform_ratio: number
  /** 0 while a change may be asked for. */
  StatusCode: number
  Message?: string
}

export interface PartnerMerchantRow {
  pk_id: Id
  PoiName: string
  headimgurl: string
  BusinessTime: string
  Address: string
}

export interface PartnerProductRow {
  pk_id: Id
  MID: Id
  Product: string
  HeadImg: string
  OriginalPrice: number
  Price: number
  MinBuy: Id
  MaxBuy: Id
  BindState: number
}

/** `Active`: 0 loads, 1 binds a personal card, 2 withdraws. `Mode`: 1 WeChat, 2 card, 3 corporate, 4 Alipay. */
type BankForm = {
  Active: 0 | 1 | 2
  UserName?: string
  AccountNumber?: string
  Name?: string
  Money?: Id
  Mode?: 1 | 2 | 3 | 4
}

export interface HotelOfficeEndpoints {
  'HotelAdmin/JoinStatus': { form: { Mobile: string }; reply: Acknowledged }
  'HotelAdmin/Join': {
    form: Record<
      | 'HotelLogoUrl'
      | 'Proposer'
      | 'Mobile'
      | 'MobileCode'
      | 'Password'
      | 'HotelName'
      | 'Cashback'
      | 'HotelLevel'
      | 'HotelType'
      | 'HotelArea'
      | 'Address'
      | 'HotelTel'
      | 'ServicerName'
      | 'ServicerTel'
      | 'ServiceId'
      | 'Teamcashback'
      | 'Lat'
      | 'Lng',
      Id
    >
    reply: Acknowledged
  }
  'HotelAdmin/Index': { form: NoFields; reply: HotelInfo }
  'HotelAdmin/Info': { form: NoFields; reply: HotelProfile }
  'HotelAdmin/SaveChange': {
    form: Record<
      | 'Logo'
      | 'Remark'
      | 'RouteDes'
      | 'Telephone'
      | 'CustomerService'
      | 'CustomerServiceMobile'
      | 'Teamcashback'
      | 'Lat'
      | 'Lng'
      | 'Address'
      | 'HoteQRCode',
      Id
    > & { Facilities: Id[]; Images: string[] }
    reply: Acknowledged & { ManageToken?: string }
  }
  'HotelAdmin/ChangePassword': { form: { NewPassword: string; OldPassword: string }; reply: Acknowledged }
  /** `Action`: 0 adds, 2 saves, 3 loads; 4, 5 and 6 list the standard, team and meeting rooms. */
  'HotelAdmin/HotelRoom': {
    form: { Action: number; RoomId?: Id; DatePrice?: string; Facilities?: Id[] } & Partial<RoomFields & BedroomFields>
    reply: HotelRoomRow[] | HotelRoomRecord | Acknowledged
  }
  /** `Action`: 1 standard, 2 team, 3 meeting. `KeyWord` is the day. */
  'HotelAdmin/TodayRoom': { form: { Action: number; KeyWord: string }; reply: DayRoomRow[] }
  'HotelAdmin/UpdateTodayRoom': {
    form: { RoomId: Id; Price: string; Number: string; STime: string }
    reply: Acknowledged
  }
  'HotelAdmin/UpdateRoomStatus': { form: { roomId: Id; RoomStatus: number; date: string }; reply: Acknowledged }
  /** `Status` 99: the refunds that have been dealt with. Pages count from 0. */
  'HotelAdmin/Order': {
    form: { Status: number; OrderType: 1; KeyWord: string; Page: number }
    reply: MerchantRoomOrder[]
  }
  /** `Status` is the state that it leads to; 98 reminds the guest, 99 changes the amount. */
  'HotelAdmin/OrderHandle': { form: { OrderId: Id; Status: number; KeyWord: string }; reply: Acknowledged }
  'HotelAdmin/GetUserDeposits': {
    form: { PageNumber: number; PageSize: number; iState: number; vSearchValue: string }
    reply: { Data: GuestDeposit[] }
  }
  'HotelAdmin/SetRoomNum': { form: { vOrderNo: string; vRoomNum: string }; reply: Acknowledged }
  'HotelAdmin/RefundUserDeposit': { form: { vSourceOrderNo: string; iTotalAmount: string }; reply: Acknowledged }
  'HotelAdmin/GetHotelWithdrawalBalance': { form: NoFields; reply: DepositBalances }
  'HotelAdmin/HotelDepositWithdrawal': {
    form: { iWithdrawalBalanceAmount: string; HotelWithdrawalBalanceType: number }
    reply: Acknowledged
  }
  'HotelAdmin/Comment': {
    form: { Action: 0; Page: number; IsReply: number } | { ID: Id; Action: 1; ReplyContent: string }
    reply: HotelGuestComment[]
  }
  /** Lists the requests, or with `invoiceId` marks one as done. */
  'HotelAdmin/Invoice': { form: { invoiceId?: Id }; reply: HotelInvoiceRequest[] }
  'HotelAdmin/IncomeDetail': {
    form: { page: number }
    reply: { datetime: string; order_no: string; roomname: string; remark: string; amount: number }[]
  }
  'HotelAdmin/CashDetail': {
    form: { page: number }
    reply: { date_creation: string; statusText: string; remark: string; amount: number }[]
  }
  'HotelAdmin/RoomAmountList': { form: { Page: number }; reply: HotelAmountRow[] }
  'HotelAdmin/TotalAmountList': { form: { Page: number }; reply: HotelAmountRow[] }
  'HotelAdmin/UnsettleList': { form: { Page: number }; reply: HotelAmountRow[] }
  'Hoteladmin/bank': { form: BankForm; reply: HotelPurse & Acknowledged }
  'HotelAdmin/Bank': { form: BankForm; reply: Acknowledged }
  'HotelAdmin/bankWithdrawalShow': { form: NoFields; reply: HotelCorporatePurse }
  'HotelAdmin/GetAlipayAccount': { form: NoFields; reply: HotelAlipayAccount }
  /** `bankname` is the branch. */
  'HotelAdmin/AddbankWithdrawal': {
    form: { Active: 1; username: string; bankname: string; bankCode: Id; bankno: string }
    reply: Acknowledged
  }
  /** `type`: 1 direct members, 2 promoted ones, 3 both with their counts. */
  'HotelAdmin/MyUserCustomer': { form: { Page: number; type: number; PageSize: number }; reply: HotelMemberCustomers }
  'HotelAdmin/RadtioShow': { form: NoFields; reply: RebateRatioSetting }
  'HotelAdmin/AddRebateRatioAsync': {
    form: RewardShares & { Name: string; user_ratio: '0'; pk_id: Id }
    reply: Acknowledged
  }
  'HotelAdmin/HotelPoisList': { form: { Page: number; Status: 1 }; reply: PartnerMerchantRow[] }
  'HotelAdmin/HotelNotShow': { form: { id: Id }; reply: Acknowledged }
  'HotelAdmin/SFun': { form: { Page: number; Status: 1; KeyWord: string }; reply: PartnerMerchantRow[] }
  'HotelAdmin/HotelFunBind': { form: { ID: Id }; reply: Acknowledged }
  'HotelAdmin/HotelFunList': { form: { Page: number; Status: 0; STime: string }; reply: PartnerProductRow[] }
  'HotelAdmin/HotelFunShow': { form: { ID: Id; MID: Id }; reply: Acknowledged }
  'HotelAdmin/HotelFunNotShow': { form: { ID: Id }; reply: Acknowledged }
}
