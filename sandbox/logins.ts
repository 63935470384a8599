// What a phone has stored after someone has signed in on it. Tests start from that.
import { officeAccounts, roles, signInOffice } from './offices'
import { addUser, issueToken, users } from './users'
import type { World } from './world'

type Stored = Record<string, unknown>

/** Gives nothing for a number that it does not know. */
type Login = (world: World, mobile: string) => Stored | undefined

const officeLogin: Login = (world, mobile) => {
  const account = officeAccounts(world).find(one => one.mobile === mobile)
  if (!account) return
  const { tokenKey, rightsKey } = roles[account.role]
  const { ManageToken, SubToken, Authoritys } = signInOffice(world, account)
  const sub = SubToken && rightsKey && { SubToken, [`${tokenKey}Sub`]: SubToken, [rightsKey]: Authoritys }
  return { ManageToken, [tokenKey]: ManageToken, ...sub }
}

const logins = [officeLogin]

/** Makes another kind of account known. Call it once, at the top level of a module. */
export function addLogin(login: Login) {
  logins.push(login)
}

/** A number that no other account has is a traveller's. */
export function storedLogin(world: World, mobile: string): Stored {
  for (const login of logins) {
    const stored = login(world, mobile)
    if (stored) return stored
  }
  const user = users(world).find(one => one.mobile === mobile) ?? addUser(world, { mobile, nickname: '旅行者' })
  return { LoginUserToken: issueToken(user), UserId: user.id, userPhone: mobile }
}
