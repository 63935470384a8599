import type { Acknowledged, Id, NoFields } from './envelope'

/** The operator, as the footer of the user centre names it. */
export interface IcpInfo {
  Year: number | string
  Enterprise: string
  /** The website's filing number. */
  ICP: string
}

export interface AddressFields {
  name: string
  mobile: string
  /** Province, city and district, joined by ",". */
  area: string
  /** Road, number, building. */
  address: string
}

export interface ReceivingAddress extends AddressFields {
  pk_id: Id
}

export interface ProfileEndpoints {
  'ManageUser/GetICP': { get: true; form: NoFields; reply: IcpInfo }
  /** An empty `Mobile` keeps the number. */
  'ManageUser/PersonalInformationEdit': {
    form: { NickName: string; HeaderImageUrl: string; Mobile: string; CerificationCode: string }
    reply: Acknowledged & { LoginUserToken?: string }
  }
  'ManageUser/ReceivingAddressList': { form: NoFields; reply: { AddressList: ReceivingAddress[] } }
  'ManageUser/ReceivingAddressAdd': { form: AddressFields; reply: { addressid: Id } }
  'ManageUser/ReceivingAddressEdit': { form: ReceivingAddress; reply: Acknowledged }
  'ManageUser/ReceivingAddressDelete': { form: { pk_id: Id }; reply: Acknowledged }
}
