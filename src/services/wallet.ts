import type { Acknowledged, Id, NoFields } from './envelope'

export interface MemberMoneyInfo {
  /** Whether the traveller may withdraw to a WeChat wallet. */
  IsUserWithDraw?: boolean | number
  CashAmount: number
  /** The fee as a fraction of the amount. The service spells it so. */
  WidthdrawRate: number
  /** Empty when none is bound. */
  AlipayAccount?: string
  AlipayUserName?: string
}

export const WithdrawPayType = { wechat: 1, alipay: 4 } as const

export const WithdrawalStatus = { paid: '0', underReview: '1', refused: '2' } as const

export interface WithdrawalRecord {
  date_creation: string
  amount: number
  status: string
  /** What was paid out, after the fee. */
  cash_pay: number
  /** The reason of a refusal. */
  result: string
}

export interface BankOption {
  BankName: string
  BankCode: Id
}

/** The `type` of `ManageUser/NewProfitDetail`. Settled records are withdrawals that were paid out, with their time. */
export const ProfitKind = { withdrawable: 1, settled: 2, unsettled: 3 } as const

export interface ProfitRecord {
  pk_id: Id
  date_creation: string
  /** The kind of rebate. */
  remark: string
  order_no: string
  ProductName: string
  amount: number
}

export interface ProfitTotals {
  /** Withdrawn or not. */
  SettledAmount: number
  UnsettledAmount: number
  CumulativeAmount: number
  ExtensionCount: number
}

/** `queryDate` */
export const Period = { thisWeek: 1, lastWeek: 2, thisMonth: 3, lastMonth: 4, all: 5 } as const

/** `queryType` */
export const Settlement = { waiting: 1, settled: 2, all: 4 } as const

/** An order on a partner's platform that earns a rebate. */
export interface AllianceOrder {
  OrderNo: string
  Time: string
  /** Holds the platform's name. */
  TypeName: string
  GoodsImg: string
  /** 0 waiting, 1 settled. */
  State: number
  Name: string
  Price: number
  Rebate: number
  /** When the rebate was booked. */
  STime?: string
  IsShare: boolean
  ShareLevel: number
}

export interface CountedPage<Row> {
  Data?: Row[]
  Pages: number
}

export interface AllianceOrderPage extends CountedPage<AllianceOrder> {
  /** Of all pages. */
  AllRebate: number
}

/** Level 0 are the traveller's own orders, 1 those of people they referred, 2 those of people whom these referred. */
export interface RebateSummary {
  AllOrderCount: number
  /** Waiting for settlement. */
  AllRebatesAmount: number
  /** Settled. */
  AllCreditsAmount: number
  Rebate0Amount: number
  Level0Count: number
  Rebate1Amount: number
  Level1Count: number
  Rebate2Amount: number
  Level2Count: number
}

export interface WalletEndpoints {
  'ManageUser/GetMemberMoneyInfo': { form: NoFields; reply: MemberMoneyInfo }
  'ManageUser/CashUser': { form: { CashAmount: string; WithdrawPayType: 1 | 4 }; reply: Acknowledged }
  'ManageUser/BindAlipay': { form: { AlipayUserName: string; AlipayAccount: string }; reply: Acknowledged }
  'ManageUser/CashRecord': { form: { Page: number; PageSize: number }; reply: WithdrawalRecord[] }
  'ManageUser/NewProfitDetail': { form: { Page: number; type: Id; PageSize: number }; reply: ProfitRecord[] }
  /** Only hides the record: balance and totals stay. */
  'ManageUser/DeleteProfit': { form: { pk_id: Id }; reply: Acknowledged }
  'ManageUser/ProfitTotal': { form: NoFields; reply: ProfitTotals }
  'Meituan/MemberRebateOrderCount': { form: { queryDate: number }; reply: RebateSummary }
  'Meituan/MemberOrders': {
    form: { queryDate: number; PageNumber: number; PageSize: number; queryType: number }
    reply: AllianceOrderPage
  }
}
