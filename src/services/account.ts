import type { Acknowledged, Id, NoFields } from './envelope'

export interface SignInResult {
  UserId?: Id
  LoginUserToken?: string
  Mobile?: string
  /** Of the silent sign-in: 1 when it knows the device, else 0. */
  Status?: number
}

/**
 * Signs in the traveller who last signed in by phone with one of the device's ids, also after that login has ended.
 * At a sign-out the phone itself forgets them.
 */
interface DeviceSignIn {
  LoginType: 0
  AppClientId?: string
  DeviceNumber?: string
  SaleUserId: Id
}

interface PhoneSignIn {
  LoginType: 3
  OpenId: string
  XcxOpenId: string
  UserName: string
  CerificationCode: string
  DeviceNumber: string
  Unionid: string
  AppClientId: string
  Nickname: string
  Basenickname: string
  Headimgurl: string
  Is_concern: string
  Address: string
  Sex: number
  SaleUserId: Id
}

/** The back office: "0" hotel, "1" provider, "2" supplier, "3" venue. */
export type OfficeType = '0' | '1' | '2' | '3'

/** "6" hotel, "8" provider, "7" supplier, "5" venue, "4" region agent. */
type PasswordOwner = '4' | '5' | '6' | '7' | '8'

/**
 * What the clerk of a hotel may open. The home (`HotelAdmin/Index`) and the guests' deposits, with their withdrawal, need
 * no right.
 */
export type HotelRight =
  /** The rooms of a day. */
  | 'DayHouse_Show'
  /** Publishing rooms. */
  | 'HotelRoomInformation_Show'
  /** The settings, and the partner venues with their vouchers. */
  | 'HotelInfo_Show'
  /** Withdrawals, and their list. */
  | 'CanBePresented_Show'
  | 'MemberList_Show'
  /** Orders and refunds. */
  | 'Order_Show'
  /** All lists of income and withdrawals. */
  | 'ProfitDetails_Show'
  | 'CommentList_Show'
  | 'InvoiceList_Show'
  /** The rewards. */
  | 'HotelManager_Show'

/** What the clerk of a venue may open. The home (`Fun/GetFunMember`) needs no right, the settings are the owner's. */
export type VenueRight =
  /** Vouchers, and their orders. */
  | 'YSCPGL_Show'
  | 'YSCPDD_Show'
  /** Products. Either this or `YSCPGL_Show` opens the lists of both. */
  | 'EntertainmentProduct_Show'
  /** Their orders and refunds. */
  | 'EntertainmentOrder_Show'
  /** Either opens the finances. */
  | 'PutForwardManage_Show'
  | 'YLSJTXSQ_Show'
  | 'CommentManage_Show'
  | 'Invoice_Show'
  /** Withdrawals, and their list. */
  | 'YLSJSYTJ_Show'

export interface BackOfficeSignIn {
  ManageToken?: string
  /** Only for a sub-account, as are its rights. */
  SubToken?: string
  /** `[]` for one without any: who comes without a list may do everything. */
  Authoritys?: (HotelRight | VenueRight)[]
}

export interface AccountEndpoints {
  'Base/SendVerificationCode': { form: { mobile: string }; reply: Acknowledged }
  'Person/Login': { form: DeviceSignIn | PhoneSignIn; reply: SignInResult }
  /** Take only a `Unionid` that your own code exchange has just given out: it proves nothing by itself. */
  'Person/SignIn': { form: { Type: 2; Unionid: string; XcxOpenid: string }; reply: SignInResult }
  /** Comes with both empty after a sign-in by SMS, and then keeps what is there. */
  'Person/ModifyInfo': { form: { HeadImages: string; BaseNickName: string }; reply: { LoginUserToken?: string } }
  'Person/BindUserMobile': { form: { mobile: string; CerificationCode: string }; reply: { LoginUserToken?: string } }
  'Person/Logout': { form: NoFields; reply: Acknowledged }
  /** Deletes the account after seven days, in which it can be restored. */
  'Person/CancelAccount': { form: NoFields; reply: Acknowledged }
  /** Answers the moment of the deletion request: a date-time text or milliseconds. */
  'Person/CancelAccountDetail': { get: true; form: { key: string }; reply: string | number }
  'Person/ResumeAccount': { get: true; form: { key: string }; reply: Acknowledged }
  'Base/Login': { form: { UserName: string; PassWord: string; LoginType: OfficeType }; reply: BackOfficeSignIn }
  'Base/ForgetPassword': {
    form: { ActiveType: PasswordOwner; Mobile: string; Code: string; Password: string }
    reply: Acknowledged
  }
  'HotelAdmin/HotelLogo': { form: { hotelId: Id }; reply: { headimg?: string } }
}
