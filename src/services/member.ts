import type { Id, NoFields } from './envelope'

/** The signed-in traveller. */
export interface MemberInfo {
  UserId: Id
  NickName: string
  Avatar: string
  /** The picture above their community. */
  BackgroundImage?: string
  /** Empty when none is bound. */
  mobile: string
  VIPName: string
  /** 0 is not a VIP. */
  VIPLevel: number
  LowerMemberCount?: number
  PromotionMemberCount?: number
  TotalCount?: number
  /** What can be withdrawn, what has been paid out, and what is not settled yet. */
  CashAmount?: number
  SettledAmount?: number
  UnsettledAmount?: number
  ServerTelephone?: string
  /** "1" an ordinary member, "2" a VIP. */
  VipStatus?: string
  /** Hotel orders that wait for payment, and for the hotel. */
  WaitingPayCount?: number
  WaitConfirmCount?: number
  /** The numbers of goods, travel, flight and recreation orders. */
  Mallcount?: number
  Travelcount?: number
  Planecount?: number
  entertainmentcount?: number
}

export interface MemberEndpoints {
  'ManageUser/GetMember': { form: NoFields; reply: MemberInfo }
}
