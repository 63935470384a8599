import type { Acknowledged, Id, NoFields } from './envelope'

export interface SignInResult {
  UserId?: Id
  LoginUserToken?: string
  Mobile?: string
  /** 1 when the silent sign-in knows the device. */
  Status?: number
}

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

export interface BackOfficeSignIn {
  ManageToken?: string
  /** Only for a sub-account, as are its rights. */
  SubToken?: string
  Authoritys?: string[]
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
  'Person/CancelAccountDetail': { form: { key: string }; reply: string | number }
  'Person/ResumeAccount': { form: { key: string }; reply: Acknowledged }
  'Base/Login': { form: { UserName: string; PassWord: string; LoginType: string }; reply: BackOfficeSignIn }
  'Base/ForgetPassword': {
    form: { ActiveType: string; Mobile: string; Code: string; Password: string }
    reply: Acknowledged
  }
  'HotelAdmin/HotelLogo': { form: { hotelId: Id }; reply: { headimg?: string } }
}
