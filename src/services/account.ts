import type { Acknowledged, Id, NoFields } from './envelope'

export interface SignInResult {
  UserId?: Id
  LoginUserToken?: string
  Mobile?: string
  /** 1 when the silent sign-in knows the device. */
  Status?: number
}

/** Signs in the traveller who last signed in by phone with one of the device's ids. */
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

/** What the clerk of a hotel may open: `CanBePresented_Show` means withdrawals, `HotelManager_Show` rewards. */
export type HotelRight =
  | 'DayHouse_Show'
  | 'HotelRoomInformation_Show'
  | 'HotelInfo_Show'
  | 'CanBePresented_Show'
  | 'MemberList_Show'
  | 'Order_Show'
  | 'ProfitDetails_Show'
  | 'CommentList_Show'
  | 'InvoiceList_Show'
  | 'HotelManager_Show'

/** What the clerk of a venue may open. */
export type VenueRight =
  /** Vouchers, and their orders. */
  | 'YSCPGL_Show'
  | 'YSCPDD_Show'
  | 'EntertainmentProduct_Show'
  | 'EntertainmentOrder_Show'
  /** Either opens the finances. */
  | 'PutForwardManage_Show'
  | 'YLSJTXSQ_Show'
  | 'CommentManage_Show'
  | 'Invoice_Show'
  /** Withdrawals. */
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
  'Person/SignIn': { form: { Type: 2; Unionid: string; XcxOpenid: string }; reply: SignInResult }
  'Person/ModifyInfo': { form: { HeadImages: string; BaseNickName: string }; reply: { LoginUserToken?: string } }
  'Person/BindUserMobile': { form: { mobile: string; CerificationCode: string }; reply: { LoginUserToken?: string } }
  'Person/Logout': { form: NoFields; reply: Acknowledged }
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
