// Who may enter the back offices, and who is calling.
import { randomUUID } from 'node:crypto'
import type { BackOfficeSignIn } from '../src/services/account'
import { shops } from './data/shops'
import { done, refuse, type Call } from './endpoint'
import { table, type World } from './world'

/** `type` is the `LoginType` of `Base/Login`, `reset` the `ActiveType` of a password reset. */
export const roles = {
  hotel: { type: '0', expiry: 6, reset: '6', tokenKey: 'pushHotelToken', rightsKey: 'hotelAuthoritys' },
  provider: { type: '1', expiry: 8, reset: '8', tokenKey: 'pushServiceToken', rightsKey: undefined },
  supplier: { type: '2', expiry: 7, reset: '7', tokenKey: 'pushGoodsToken', rightsKey: undefined },
  recreation: { type: '3', expiry: 5, reset: '5', tokenKey: 'pushPresellToken', rightsKey: 'presellAuthoritys' },
  /** Signs in at an endpoint of its own. */
  agent: { type: undefined, expiry: 10, reset: '4', tokenKey: 'meituanToken', rightsKey: undefined },
}
export type Role = keyof typeof roles

export interface OfficeAccount {
  role: Role
  mobile: string
  password: string
  /** The id of its hotel, venue, provider, shop of the mall or agency. */
  owns: number
  /** Only a sub-account has a list. */
  rights?: BackOfficeSignIn['Authoritys']
}

export const SAMPLE_PASSWORD = 'vennor888'

const samples: Omit<OfficeAccount, 'password'>[] = [
  { role: 'hotel', mobile: '13700000000', owns: 1 },
  { role: 'hotel', mobile: '13700000010', owns: 1, rights: ['DayHouse_Show', 'Order_Show', 'ProfitDetails_Show'] },
  { role: 'provider', mobile: '13700000001', owns: 1 },
  { role: 'provider', mobile: '13700000005', owns: 2 },
  { role: 'supplier', mobile: '13700000002', owns: shops.tea.id },
  { role: 'supplier', mobile: '13700000012', owns: shops.living.id },
  { role: 'recreation', mobile: '13700000003', owns: shops.spa.id },
  { role: 'recreation', mobile: '13700000013', owns: shops.spa.id, rights: ['EntertainmentOrder_Show', 'YSCPDD_Show'] },
  { role: 'agent', mobile: '13700000004', owns: 1 },
]

/** An approved application adds its account. */
export const officeAccounts = table<OfficeAccount[]>(() => samples.map(one => ({ ...one, password: SAMPLE_PASSWORD })))

export const officeTokens = table(() => new Map<string, OfficeAccount>())

/** Former tokens stay good. */
export function issueOfficeToken(world: World, account: OfficeAccount) {
  const token = randomUUID()
  officeTokens(world).set(token, account)
  return token
}

export function signInOffice(world: World, account: OfficeAccount) {
  const ManageToken = issueOfficeToken(world, account)
  return { ManageToken, ...(account.rights && { SubToken: randomUUID(), Authoritys: account.rights }) }
}

export function changePassword(account: OfficeAccount, former: string, fresh: string) {
  if (former !== account.password) refuse('原密码不正确')
  if (fresh.length < 8) refuse('新密码至少需要8位字符')
  account.password = fresh
  return done('密码修改成功')
}

/** Who calls, for an endpoint that serves several roles or none. */
export const officeCaller = ({ world, headers }: Call) => officeTokens(world).get(String(headers.managetoken))

/** Who calls, for an endpoint of one back office. Another role's token is as good as none. */
export function manager(call: Call, role: Role) {
  const account = officeCaller(call)
  return account?.role === role ? account : refuse('登录已失效，请重新登录', roles[role].expiry)
}
