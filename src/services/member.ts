import type { Id, NoFields } from './envelope'

/** The signed-in traveller. */
export interface MemberInfo {
  UserId: Id
  NickName: string
  Avatar: string
  /** Empty when none is bound. */
  mobile: string
  VIPName: string
  /** 0 is not a VIP. */
  VIPLevel: number
  LowerMemberCount?: number
  PromotionMemberCount?: number
  TotalCount?: number
  CashAmount?: number
  SettledAmount?: number
  UnsettledAmount?: number
  ServerTelephone?: string
}

export interface MemberEndpoints {
  'ManageUser/GetMember': { form: NoFields; reply: MemberInfo }
}
