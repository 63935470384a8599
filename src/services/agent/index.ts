import type { Acknowledged, Id, NoFields } from '../envelope'
import type { AllianceOrder, CountedPage } from '../wallet'

export interface AgentProfile {
  ImgUrl?: string
  Name: string
  LevelName: string
  TotalCustomer: number
  /** What may be withdrawn now. */
  HasRebates: number
  WaitRebates: number
  /** What has been withdrawn. */
  Credit: number
  /** 0 while no WeChat wallet is tied to the agent. */
  HasOpenId: number
}

export interface AgentRebateSummary {
  Count: number
  WaitRebate: number
  /** Settled; for this week, what the week before last earned. The service spells it so. */
  hasRebate: number
}

/** The `queryDate` of the customer lists: other codes than those of `Period`. */
export const Joined = { today: 1, yesterday: 2, thisMonth: 3, ever: 5 } as const

export interface AgentCustomer {
  Id: Id
  Name: string
  Imgurl: string
  Mobile: string
}

export const AgentBankType = { card: 1, corporate: 2, wechat: 3 } as const

export interface AgentPayoutAccount {
  /** Empty when none is bound. */
  Account?: string
  BankName?: string
  AccountName?: string
}

export interface AgentWithdrawal {
  Time: string
  Amount: number
  /** What was paid out, after the fee. */
  Credit: number
  ArriveTime?: string
  Note?: string
  State: string
  /** 1 when it has been paid. */
  StateCode: number
}

type Paging = { PageNumber: number; PageSize: number }

export interface AgentEndpoints {
  'Meituan/AgentLogin': {
    form: { UserName: string; PassWord: string; Code: '' }
    reply: { ManageToken?: string; Messages?: string[] }
  }
  'Meituan/AgentInfo': { get: true; form: NoFields; reply: AgentProfile }
  'Meituan/AgentRebateInfo': { form: { queryDate: number }; reply: AgentRebateSummary }
  'Meituan/AgentOrders': { form: Paging & { queryDate: number; queryType: number }; reply: CountedPage<AllianceOrder> }
  'Meituan/AgentCustomerInfo': {
    form: Paging & { queryDate: number }
    reply: CountedPage<AgentCustomer> & { Count: number }
  }
  'Meituan/AgentBankInfo': { get: true; form: { BankType: number }; reply: AgentPayoutAccount }
  'Meituan/AgentModifyBankInfo': {
    form: { BankType: number; AccountName: string; Account: string; BankCode: Id; BranchName?: string }
    reply: Acknowledged
  }
  /** `Amount` includes the fee, which the app announces as 7 %. */
  'Meituan/AgentWithdraw': { form: { Amount: string; BankType: number }; reply: Acknowledged }
  'Meituan/AgentWithdrawRecords': { form: Paging; reply: CountedPage<AgentWithdrawal> }
}
