import type { Acknowledged, Id, NoFields } from '../envelope'
import type { OrderKeys } from './booking'

/** What a card gives its holder. */
export interface VipCardBenefits {
  vCardName: string
  /** 0 for a free card, which needs no payment. */
  iPrice: number
  iTotalCashCouponAmount: number
  /** The room price in percent of the rack rate. */
  iDiscountRate: number
  iHotelDeposit: number
  /** "HH:MM:SS" */
  dLateCheckOutTime: string
  iUpgradeIntegral: number
}

export interface VipCard extends VipCardBenefits {
  Id: number
  /** The grade: sorts the cards and picks their picture. */
  iSystemVIPCardId: number
  vExplain?: string
}

export interface VipCardOrder extends VipCardBenefits {
  Id: number
  vOrderNo: string
  iVIPCardId: number
  vHotelName: string
  /** The time of payment, with a blank or a "T" in it. */
  dModifyTime: string
  /** 0 unpaid, 1 paid. */
  iState: number
}

/** One denomination of the coupons that come with a card. */
export interface VipCardCouponGrant {
  iCashCouponAmount: number
  iCashCouponNum: number
  iTotalCashCouponAmount: number
}

export interface HotelCashCoupon {
  Id: number
  iHotelId: number
  vHotelName: string
  iCashCouponAmount: number
  /** The price must be above it. */
  iFullCanUser: number
  /** Most coupons of this kind in one order. */
  iCashCouponUseNum: number
  /** Valid from, as "YYYY-MM-DDTHH:MM:SS". */
  dCreateTime: string
  /** Valid until; for ever when it equals `dCreateTime`. */
  dModifyTime: string
  /** The issue number. Whoever sends it gets the coupon, so it must not be guessable. */
  vOrderNo: string
}

/** A gift coupon for dining and entertainment. */
export interface ActivityCoupon {
  Id: number
  /** The purchase that earned it. */
  vBuyOrderNo: string
  iActivityId: number
  vActivityName: string
  /** The price must be at least this. */
  iUseAmount: number
  iGiftAmount: number
  dValidStartDate: string
  dValidEndDate: string
  /** Whether it may be handed on. */
  bGift: boolean
  /** The coupon is good for these alone. */
  activityCouponProducts: { iProductId: number; vProductName: string }[]
}

export interface VipEndpoints {
  'VIPCard/GetHotelVIPCardsAsync': { form: { iHotelId: Id; iState: 1 }; reply: VipCard[] }
  'VIPCard/AddHotelVIPCardOrderAsync': { form: { iVIPCardId: Id; iNum: 1; iShareUserId: Id }; reply: OrderKeys }
  'VIPCard/GetHotelVIPCardOrderAsync': { form: { Id: Id }; reply: VipCardOrder }
  /** `PageNumber` counts from 1. */
  'VIPCard/GetHotelVIPCardOrdersAsync': {
    form: { iHotelId?: Id; PageNumber?: number; PageSize: number; iState: 1; vOrderNo?: string }
    reply: VipCardOrder[]
  }
  /** The coupons that wait to be claimed: of one card, or of all that the traveller holds. */
  'VIPCard/GetHotelVIPCardCashCouponsAsync': { form: { iVIPCardId?: Id }; reply: VipCardCouponGrant[] }
  /** Claims all that wait. */
  'VIPCard/AddUserVipCashCouponAsync': { form: NoFields; reply: Acknowledged }
  /** The unspent ones; those that have expired only without `iHotelId`. */
  'VIPCard/GetUserVipCashCouponsAsync': {
    form: { iHotelId?: Id; iUserId: Id; pageSize: number }
    reply: HotelCashCoupon[]
  }
  /** Answers the address of a picture. */
  'VIPCard/GetCashCouponQRCode': {
    form: { HotelName: string; Amount: number | string; OrderNo: string }
    reply: string
  }
  /** The receiver's call: the coupon becomes theirs, and can't be taken by that number again. */
  'VIPCard/HandselVipCashCouponAsync': { form: { vOrderNo: string }; reply: Acknowledged }
  /** `iState` 0 asks for the unused coupons, which also come without it, 1 for the expired ones. */
  'Activity/GetActivityCouponsAsync': { form: { iState?: number; vBuyOrderNo?: string }; reply: ActivityCoupon[] }
}
