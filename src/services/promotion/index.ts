import type { Acknowledged, Id, NoFields } from '../envelope'

export interface RankingEntry {
  img: string
  nickname: string
  user_count: number
  user_amount: number
  /** "2" is a VIP. */
  type: Id
}

export interface DownlineMember {
  img: string
  nickname: string
  child_count: number
  pk_id: Id
  mobile: string
  date_creation: string
  SuperiorNickName?: string
}

/** `Lower…` are those whom the traveller brought, `Promotion…` those whom these brought. */
export interface MemberCustomers {
  LowerMemberCount: number
  PromotionMemberCount: number
  LowerMemberList: DownlineMember[]
  PromotionMemberList: DownlineMember[]
}

export interface PushedProduct {
  pk_id: Id
  /** 1 goods of the mall, 2 a voucher. */
  type: Id
  iProductType: Id
  /** 0 on sale, 1 under review; of a voucher also 2 under review, 3 refused. */
  status: Id
  uid: Id
  headimgurl: string
  nickname: string
  usertype: string
  name: string
  /** HTML: of goods, and `Describe` of a voucher. */
  remark: string
  Describe: string
  imglist: string[]
  img: string
  price: number
  date_creation: string
  comment_num?: number
  good?: number
  mygood: Id
  /** 1 while its publisher, who is asking, may still push it. */
  bSendMsg: number
}

export interface PushComment {
  headimgurl: string
  nickname: string
  usertype: string
  msg: string
  time: string
}

type PushKeys = { pid: Id; type: Id }

export interface PromotionEndpoints {
  /** `type`: "1" by people, "2" by income, "3" both. Incomes need the password, so without it "3" brings none. */
  'ManageUser/RankPopular': {
    form: { Page: number; type: string; PageSize: number; Password?: string }
    reply: { RankByPopularity: RankingEntry[]; RankByIncome: RankingEntry[] }
  }
  'ManageUser/UserPromoteQrCode': {
    form: { CodeType: 0 }
    reply: { BackUrl: string; PromotionPosterImgUrl: string; UserId: Id }
  }
  'ManageUser/HotelQRCode': { form: { HotelId: Id }; reply: { HotelImgUrl?: string } }
  'ManageUser/MyUserCustomer': { form: { Page: number; type: 3; PageSize: 10 }; reply: MemberCustomers }
  /** `queryDate`: 1 this week, 2 last week, 3 this month, 4 last month, 5 all. */
  'Meituan/MemberCustomerCount': {
    form: { queryDate: number }
    reply: { Level1Count: number; Level2Count: number; AllCustomerCount: number }
  }
  'ManageUser/MallRecommended': { form: { Page: number }; reply: PushedProduct[] }
  /** `pk_id` is the publisher's `uid`. */
  'ManageUser/MallRecommenU': { form: { Page: number; pk_id: Id }; reply: PushedProduct[] }
  /** 0 receives pushes, 1 does not. */
  'ManageUser/UserSendState': { form: NoFields; reply: { state: number }[] }
  'ManageUser/UpdateSendState': { form: { type: number }; reply: Acknowledged }
  'ManageUser/PromotingProducts': { form: { pk_id: Id; iProductType: Id; remark: '' }; reply: Acknowledged }
  'Presell/ShowPresell': { form: PushKeys; reply: PushedProduct[] }
  'ManageUser/CommnetsList': { form: PushKeys & { Page: number }; reply: PushComment[] }
  'ManageUser/GiveLike': { form: PushKeys; reply: Acknowledged }
  'ManageUser/GiveNoLike': { form: PushKeys; reply: Acknowledged }
  'ManageUser/UserCommnets': { form: PushKeys & { msg: string }; reply: PushComment }
  'Supplier/MallClass': { form: NoFields; reply: { id: Id; name: string }[] }
  /** `Isvirtual` is always "1", also for what is shipped. */
  'Supplier/AddMall': {
    form: Record<
      'name' | 'img' | 'price' | 'num' | 'OldPrice' | 'Isvirtual' | 'remark' | 'pk_mall_class_id' | 'Notice',
      Id
    > & { imglist: string[] }
    reply: Acknowledged
  }
}
