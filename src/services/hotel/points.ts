import type { Id, NoFields } from '../envelope'

export interface PointsRechargeOffer {
  Id: number
  iRechargeAmount: number
  /** The bonus, in yuan. */
  dUserRatio: number
  vExplain: string
}

/** 0 unpaid, 1 paid (its points count from then on), 2 approved, 3 cancelled, -1 lapsed. */
export type PointsRechargeState = 0 | 1 | 2 | 3 | -1

export interface PointsRechargeOrder {
  Id: number
  vOrderNo: string
  vHotelName: string
  /** The name of the offer, in the service's spelling. */
  vAactivityName: string
  iAmount: number
  iGiftAmount: number
  dRedPacketAmount: number
  dCreateTime: string
  iState: PointsRechargeState
}

export interface HotelPointsBalance {
  iHotelId: number
  vHotelName: string
  iTotalAmount: number
}

/** `PageNumber` counts from 1. */
export interface PointsEndpoints {
  'Integral/GetUserRechargeSettings': {
    form: { PageNumber: number; PageSize: number; iHotelId: Id }
    reply: { Data: PointsRechargeOffer[]; totalPages: number }
  }
  'Integral/AddUserRecharge': { form: { iHotelId: Id; iRechargeSettingId: Id; iAmount: number }; reply: { Id?: Id } }
  'Integral/PromotionPoster': { form: { HotelId: Id }; reply: { PromotionPosterImgUrl: string } }
  'Integral/GetUserRecharge': { form: { Id: Id }; reply: PointsRechargeOrder }
  'Integral/GetUserRecharges': {
    form: { PageNumber: number; PageSize: number }
    reply: { Data: PointsRechargeOrder[] }
  }
  'Integral/GetIntegralBalances': { form: NoFields; reply: HotelPointsBalance[] }
}
