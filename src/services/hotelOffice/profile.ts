import type { Acknowledged, Id, NoFields } from '../envelope'

export interface HotelProfile {
  Name: string
  Applicant: string
  Star: string
  Type: string
  Cashback: Id
  Area: string
  Nickname: string
  OpenId: string
  /** What a team room brings in place of `Cashback`: from 1.3 percent, which the platform keeps, to 10. */
  Teamcashback: Id
  Logo: string
  /** Plain text, which is saved as `Remark`. The `Remark` that travellers get is HTML. */
  Description: string
  RouteDes: string
  Telephone: string
  CustomerService: string
  CustomerServiceMobile: string
  HoteQRCode: string
  Address: string
  Lat: Id
  Lng: Id
  /** Names, as a list or in one text. */
  Facilities: string[] | string
  Images?: string[]
  Account: string
  AgentUser: string
  AgentUserMobile: string
}

export interface HotelMemberRow {
  img: string
  nickname: string
  is_concern: Id
  child_count: number
}

export interface HotelMemberCustomers {
  LowerMemberCount: number
  PromotionMemberCount: number
  LowerMemberList: HotelMemberRow[]
  PromotionMemberList: HotelMemberRow[]
}

/** Percent of the order, for the member of staff who referred the guest, the manager and the chief administrator. */
export type RewardShares = Record<'first_ratio' | 'second_ratio' | 'third_ratio', Id>

export interface RebateRatioSetting extends RewardShares {
  /** Also of a hotel that has no scheme yet. */
  pk_id: Id
  name: string
  service_ratio: number
  platform_ratio: number
  /** 0 while a change may be asked for. */
  StatusCode: number
  Message?: string
}

export interface HotelProfileEndpoints {
  'HotelAdmin/JoinStatus': { form: { Mobile: string }; reply: Acknowledged }
  /** `HotelLevel` and `HotelType` are `pk_id`s of `Star` and `Theme` in `Hotel/ScreenConditions`. */
  'HotelAdmin/Join': {
    form: Record<
      | 'HotelLogoUrl'
      | 'Proposer'
      | 'Mobile'
      | 'MobileCode'
      | 'Password'
      | 'HotelName'
      | 'Cashback'
      | 'HotelLevel'
      | 'HotelType'
      | 'HotelArea'
      | 'Address'
      | 'HotelTel'
      | 'ServicerName'
      | 'ServicerTel'
      | 'ServiceId'
      | 'Teamcashback'
      | 'Lat'
      | 'Lng',
      Id
    >
    reply: Acknowledged
  }
  'HotelAdmin/Info': { form: NoFields; reply: HotelProfile }
  'HotelAdmin/SaveChange': {
    form: Record<
      | 'Logo'
      | 'Remark'
      | 'RouteDes'
      | 'Telephone'
      | 'CustomerService'
      | 'CustomerServiceMobile'
      | 'Teamcashback'
      | 'Lat'
      | 'Lng'
      | 'Address'
      | 'HoteQRCode',
      Id
    > & { Facilities: Id[]; Images: string[] }
    reply: Acknowledged & { ManageToken?: string }
  }
  'HotelAdmin/ChangePassword': { form: { NewPassword: string; OldPassword: string }; reply: Acknowledged }
  /** `type`: 1 direct members, 2 promoted ones, 3 both with their counts. */
  'HotelAdmin/MyUserCustomer': { form: { Page: number; type: number; PageSize: number }; reply: HotelMemberCustomers }
  'HotelAdmin/RadtioShow': { form: NoFields; reply: RebateRatioSetting }
  'HotelAdmin/AddRebateRatioAsync': {
    form: RewardShares & { Name: string; user_ratio: '0'; pk_id: Id }
    reply: Acknowledged
  }
}
