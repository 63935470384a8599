import type { Acknowledged, Id } from '../envelope'
import type { ReviewCheck } from '../travel'

/** An order of a venue's product. Of each pair of optional names a row carries one; the first holds. */
export interface RecreationOrder {
  pk_id: Id
  order_no: string
  /**
   * 0 unpaid, 1 paid, 2 confirmed, 3 used, 4 refused, 5 to 8 refund asked, made, failed, refused, 9 received,
   * -1 deleted, -2 cancelled.
   */
  status: number | string
  /** 0 until it is reviewed. */
  appraiser: number | string
  invoiced: number | string
  productid?: Id
  fun_ProductPoisId: Id
  contact_name: string
  contact_mobile: string
  confirm_time?: string
  date_creation?: string
  pro_number?: number
  num?: number
  ImageUrl?: string
  HeadImg?: string
  ProductPoisName?: string
  FunName?: string
  productName?: string
  fun_product?: string
  total_amount?: number
  total_price?: number
  UnCheckNum?: number
}

export interface RecreationOrderDetail {
  OrderNo: string
  status: number | string
  appraiser: number | string
  ProductId: Id
  /** HTML. */
  ProductDescription: string
  PoiID: Id
  ProductPoisName: string
  address?: string
  UseMinute: number
  UseDate: string
  CheckNum: number
  UnCheckNum: number
  /** The picture of the code that the merchant scans. */
  ToUseParam: string
  ProductName: string
  pro_number: number
  UserName: string
  UserMobile: string
  remark?: string
  TotalAmount: number
  /** In words. */
  pay_type: string
  date_creation: string
}

export interface PeriodCardOrder {
  Id: Id
  vOrderNo: string
  iFunId: Id
  /** 1 for `iTimes` uses, 2 month, 3 quarter, 4 half year, 5 year. */
  iCardType: number
  iTimes: number
  /** 1 when its uses are counted. */
  iUseTimeType: number
  iUsedTimes: number
  iUnUsedTimes: number
  dValidStartDate: string
  dValidEndDate: string
  /** 0 unpaid, 1 paid and good for use, since nothing confirms a card (2), 8 expired, 9 cancelled. */
  iState: number | string
  /** With a "T" between date and time. */
  dCreateTime: string
  iNum: number
  CardImages: { url: string }[]
  vFunName: string
  vCardName: string
  vContactPerson: string
  vContactPhone: string
  iPrice: number
  iTotalPrice: number
}

export interface PresellReservationSummary {
  dReservationTime: string
  iReservationNum: number
  /** 0 waiting for the merchant, 1 booked, 2 cancelled, 3 completed, 4 refused, 5 to redeem. */
  iState: number | string
}

export interface PresellReservation extends PresellReservationSummary {
  Id: Id
  vOrderNo: string
  /** The supplement, payable while `PayState` is 0, `Del` 1 and `State` 0. */
  iTotalMakePrice: number
  PayState: number | string
  State: number | string
  Del: number | string
}

export interface PresellOrder {
  pk_id: Id
  OrderId: Id
  OrderNo: string
  PoiName: string
  Product: string
  SetMeal: string
  HeadImg: string
  /** The total. */
  Price: number
  Number: number
  UserName: string
  TelPhone: string
  Remark?: string
  Time: string
  /** 0 unpaid, 1 paid. */
  PayState: number | string
  /**
   * 0 open until the last voucher is used, 1 used, 2 to 4 refund asked, made, refused, 5 expired (the venue keeps
   * the money), 6 cancelled, 7 not paid in time.
   */
  State: number | string
  /** 1 while it may be paid. */
  Del: number | string
  iUnCheckNum: number
  iCheckNum: number
  ValidStartTime: string
  ValidEndTime: string
  ReservationRecordDtos: PresellReservationSummary[]
  /** Vouchers reserved so far. */
  ReservationCount: number
  /** 1 reserved online, 0 by phone. */
  bReservation: number | string
  ReservationPhone: string
  iPresellId: Id
  iPriceId: Id
  iRemainingReservationNum: number
  /** The venue. */
  MID: Id
  Address: string
  Latitude: string
  Longitude: string
  /** Opening hours: "09:00". */
  StartTime: string
  EndTime: string
  ServiceTel: string
}

export interface RecreationOrderEndpoints {
  /** The orders that are sent: `status` 3 to receive, 9 received. */
  'Fun/GetFunOrdersAsync': { form: { PageNumber: number; PageSize: number; status: number }; reply: RecreationOrder[] }
  'Fun/ConfirmFunOrderAsync': { form: { pk_id: Id }; reply: Acknowledged }
  'Fun/AddComment': {
    form: { type: 2; imageurl: string[]; StartGrade: number; comment: string; ProductID: Id; order_on: string }
    reply: Acknowledged
  }
  /** The address of the code that the merchant scans. */
  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrderQrCode': { form: { vOrderNo: string }; reply: string }
  /** By these two the venue's clerk (`ManageToken`) looks up and uses a card, and only one of that venue. */
  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrderAsync': {
    form: { vOrderNo: string }
    reply: PeriodCardOrder[]
  }
  'LimitedTimeMembershipCard/UseLimitedTimeMembershipCard': { form: { vOrderNo: string }; reply: PeriodCardOrder }
  /** `type`: "0" all, "1" unpaid, "2" to confirm, "3" confirmed, "4" used, "5" refusals and refunds (4 to 8). */
  'Fun/FunOrderList': {
    form: { Page: number; PageSize: number; type: string }
    reply: { MallOrderList: RecreationOrder[] }
  }
  'Fun/FunOrderDetail': { form: { orderid: Id }; reply: RecreationOrderDetail }
  /** With `status` 0 it cancels an unpaid order or deletes a finished one; with the order's own it asks a refund. */
  'Fun/ConfirmFunOrder': { form: { order_no: string; status: number | string }; reply: Acknowledged }
  'Fun/IsProductComment': { form: { order_on: string }; reply: ReviewCheck }
  /** A page, with `Id` a list of that one order, or with `dValidDate` the paid cards: "" valid that day, 8 expired. */
  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrdersAsync': {
    form:
      | { PageNumber: number; PageSize: number; iState: number | string }
      | { Id: Id }
      | { dValidDate: string; iState: 8 | '' }
    reply: PeriodCardOrder[]
  }
  /** `iState` 9 cancels. It also comes for paid cards: refuse it, or refund them. */
  'LimitedTimeMembershipCard/CancelLimitedTimeMembershipCardOrderAsync': {
    form: { Id: Id; iState: 9 | ''; bDelete: true | '' }
    reply: Acknowledged
  }
  /** `Status`: -1 all, 0 not used yet, 1 used. */
  'Presell/Ulist': {
    form: { Status: number | string; Page: number; PageSize: number; Name: string }
    reply: PresellOrder[]
  }
  'Presell/OrderInfo': { form: { pk_id: Id }; reply: PresellOrder[] }
  'Presell/OrderInfoByNo': { form: { OrderNo: string }; reply: PresellOrder[] }
  'presell/CancelPresellorder': { form: { pk_id: Id }; reply: Acknowledged }
  'ManageUser/PreSaleReservationRecords': { form: { iPreOrderId: Id }; reply: PresellReservation[] }
}
