import type { Acknowledged, Id } from '../envelope'
import type { HotelPresellRow } from '../hotel/catalogue'

export interface PresellPriceOption {
  Id: Id
  vTitle: string
  iPrice: number
  iInventory: number
}

/** Gift coupons that a venue offers. */
export interface OfferedCoupon {
  vActivityName: string
  iGiftAmount: number
  iGiftNum: number
  ActivityUseProducts?: { Product: string }[]
}

/** A prepaid voucher. Its times read "2027/03/10 14:00:00", its opening hours (`StartTime`, `EndTime`) "09:00". */
export interface PresellProduct extends HotelPresellRow {
  OriginalPrice: number
  SecondPrice: number
  ThirdPrice: number
  /** Addresses joined by ",". */
  ImgList: string
  /** HTML, as is `ProductDescription`. */
  Describe: string
  ProductDescription: string
  Prices: PresellPriceOption[]
  bMultiPrice: number
  /** 0 on sale, 1 off sale, 2 under review, 3 denied. */
  State?: number
  SaleTime: string
  SaleEndTime: string
  ValidStartTime: string
  ValidEndTime: string
  StartTime: string
  EndTime: string
  MinBuy: number | ''
  MaxBuy: number | ''
  bDoubleBuy: string
  bReservation: number
  /** The venue. */
  MID: Id
  PoiName: string
  Address: string
  Latitude: string
  Longitude: string
  Telephone: string
  ActivityCoupons: OfferedCoupon[]
}

export interface PresellReservationDay {
  Id: Id
  iPresellId: Id
  dReservationDate: string
  iRemainingReservationNum: number
  /** The supplement for one voucher. */
  iMakePrice: number
}

export interface PresellReservationRoom {
  Id: Id
  iRoomId: Id
  vRoomName: string
}

export interface PresellEndpoints {
  /** The vouchers of the venue `pk_id`. `EndPage` is the size of a page. `Status`: 0 open, 1 closed. */
  'Presell/PListShow': { form: { pk_id: Id; Page: number; EndPage: number; Status: Id }; reply: PresellProduct[] }
  'Presell/PmInfo': { form: { pk_id: Id }; reply: PresellProduct[] }
  'presell/GetPresellPrice': { form: { iProductId: Id }; reply: PresellPriceOption[] }
  /** Type 0: a voucher, with the index of its option. Type 1: a venue, with the `Id` of its product. */
  'presell/GetProductQRCode': {
    form: { iProductId: Id; iProductType: 0 | 1; current?: Id; Id: Id }
    reply: { ProductQRCode: string }
  }
  /** `vBuyOrderNo` spends the gift coupons of that purchase, one for each voucher as far as they go. */
  'Presell/AddOrder': {
    form: {
      Name: string
      TelPhone: string
      Number: number
      Remark: string
      pid: Id
      iShareUserId: Id
      iPriceId?: Id
      vBuyOrderNo?: string
    }
    reply: { OrderNo: string }
  }
  'Activity/GetNotReceiveCouponAsync': { form: { iShopId: Id }; reply: OfferedCoupon[] }
  'Activity/ReceiveCouponAsync': { form: { iShopId: Id }; reply: Acknowledged }
  'ManageUser/GetRemainingReservationNum': { form: { iPresellId: Id }; reply: PresellReservationDay[] }
  /** A voucher with a `SetMeal` can't be reserved without a row: where there is no choice, answer one with `Id` 0. */
  'ManageUser/GetPreseRooms': {
    form: { iPresellId: Id; dReservationDate: string; iPriceId: Id }
    reply: PresellReservationRoom[]
  }
  /** Answers the reservation's number, and nothing else: its digits arrive as a number. */
  'ManageUser/AddPreSaleReservationRecord': {
    form: {
      iPreOrderId: Id
      iReservationId: Id
      iReservationNum: number
      iRoomId: Id
      iMakePrice: number
      dReservationTime: string
    }
    reply: Id
  }
}
