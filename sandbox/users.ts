import { randomUUID } from 'node:crypto'
import { picture, refuse, type Call } from './endpoint'
import { table, type World } from './world'

export interface User {
  id: number
  /** Empty for someone who came through the messaging app and has not bound one yet. */
  mobile: string
  nickname: string
  avatar: string
  background?: string
  unionId?: string
  /** Who brought them in. */
  referrer: number
  devices: Set<string>
  tokens: Set<string>
  deletion?: { key: string; since: Date }
}

/** The sample travellers. Any other number signs in as a new user who has nothing yet. */
export const travellers = {
  /** Has orders of every kind, earnings and addresses. */
  regular: { id: 1001, mobile: '13800138000', nickname: '林晓雨', avatar: picture('avatar-2') },
  /** Holds a hotel's VIP card and its coupons. */
  vip: { id: 1002, mobile: '13900139000', nickname: '陈一帆', avatar: picture('avatar-1') },
}

const blank = () => ({ referrer: 0, devices: new Set<string>(), tokens: new Set<string>() })

export const users = table<User[]>(() => Object.values(travellers).map(sample => ({ ...blank(), ...sample })))

export function addUser(world: World, known: Pick<User, 'mobile' | 'nickname'> & Partial<User>) {
  const id = world.nextId()
  const user: User = { ...blank(), id, avatar: picture(`avatar-${3 + (id % 4)}`), ...known }
  users(world).push(user)
  return user
}

/** While an account is being deleted, all that it asks is answered with the key to restore it. */
function unlessDeleted(user: User) {
  return user.deletion ? refuse('账号注销中', 12, user.deletion.key) : user
}

export function issueToken(user: User) {
  const token = randomUUID()
  unlessDeleted(user).tokens.add(token)
  return token
}

/** Who calls, for an endpoint that also serves visitors. */
export function visitor({ world, headers }: Call) {
  return users(world).find(user => user.tokens.has(String(headers.loginusertoken)))
}

/** Who calls, for a personal endpoint. */
export function traveller(call: Call) {
  return unlessDeleted(visitor(call) ?? refuse('登录已失效，请重新登录', 9))
}

export const SMS_CODE = '123456'

const codes = table(() => new Set<string>())

export function sendCode(world: World, mobile: string) {
  if (!/^1[3-9]\d{9}$/.test(mobile)) refuse('手机号码不正确')
  codes(world).add(mobile)
  if (!process.env.WALKING) console.log(`SMS to ${mobile}: ${SMS_CODE}`)
}

/** A code serves once, and only for the number that it was sent to. */
export function spendCode(world: World, mobile: string, code: string) {
  if (code !== SMS_CODE || !codes(world).delete(mobile)) refuse('验证码错误或已过期')
}

/** Gives the user a number that is nobody else's, and a new token with it. */
export function bindMobile(world: World, user: User, mobile: string, code: string) {
  if (users(world).some(other => other !== user && other.mobile === mobile)) refuse('该手机号已绑定其他账号')
  spendCode(world, mobile, code)
  user.mobile = mobile
  return { LoginUserToken: issueToken(user) }
}
