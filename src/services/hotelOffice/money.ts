import type { Acknowledged, Id, NoFields } from '../envelope'

/** Each `i…WithDraw` is 1 where that way of withdrawal is offered. Without any, the hotel can't withdraw. */
export interface HotelInfo {
  HotelId: Id
  HotelName: string
  Logo: string
  /** What is settled and not yet withdrawn. */
  RoomAmount: number
  /** All earnings: settled, withdrawn or not, and unsettled. */
  TotalAmount: number
  UnsettledAmount: number
  iWeiXinWithDraw: number
  iPersonWithDraw: number
  iCorporateWithDraw: number
  iAlipayWithDraw: number
}

export interface HotelAmountRow {
  date_creation: string
  remark: string
  trade_no: string
  RoomName: string
  /** 2 is a withdrawal, which alone has a `status`. Its `amount` has no minus. */
  type: number
  /** 0 paid out, 1 under review, 2 refused, 3 being paid out, 5 failed. */
  status: number
  amount: number
}

/** `RoomAmount`, with the WeChat user's name and the personal card: `Name` is its bank, `UserName` its holder. */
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

/**
 * `Active`: 0 loads, 1 binds a personal card, 2 withdraws. `Mode`: 1 WeChat, 2 card, 3 corporate, 4 Alipay.
 * The account's fields are those of `HotelPurse`, but with `Mode` 3 `Name` is the branch.
 * A withdrawal goes to the account that is bound, whatever it repeats of it.
 */
type BankForm = {
  Active: 0 | 1 | 2
  UserName?: string
  AccountNumber?: string
  Name?: string
  Money?: Id
  Mode?: 1 | 2 | 3 | 4
}

/** What can be withdrawn, what has been, and what is not settled yet. */
export interface DepositBalances {
  iHotelWithdrawalBalanceAmount: number
  iHotelSettledWithdrawalBalanceAmount: number
  iHotelUnsettledWithdrawalBalanceAmount: number
}

/** 0 WeChat, 1 personal card, 2 corporate account. These are not the codes of `Mode`. */
export type DepositChannel = 0 | 1 | 2

export interface HotelMoneyEndpoints {
  'HotelAdmin/Index': { form: NoFields; reply: HotelInfo }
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
  /** `bankname` is the branch. */
  'HotelAdmin/AddbankWithdrawal': {
    form: { Active: 1; username: string; bankname: string; bankCode: Id; bankno: string }
    reply: Acknowledged
  }
  'HotelAdmin/GetAlipayAccount': { get: true; form: NoFields; reply: HotelAlipayAccount }
  'HotelAdmin/GetHotelWithdrawalBalance': { form: NoFields; reply: DepositBalances }
  'HotelAdmin/HotelDepositWithdrawal': {
    form: { iWithdrawalBalanceAmount: string; HotelWithdrawalBalanceType: DepositChannel }
    reply: Acknowledged
  }
}
