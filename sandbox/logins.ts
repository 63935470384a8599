// What a phone has stored after someone has signed in on it. Tests start from that.
import { officeAccounts, roles, signInOffice } from './offices'
import { codePartners, codeShops, partnerLogin, shopLogin, withPhone } from './proceeds/accounts'
import { addUser, issueToken, users } from './users'
import type { World } from './world'

type Stored = Record<string, unknown>

function officeLogin(world: World, mobile: string): Stored | undefined {
  const account = officeAccounts(world).find(one => one.mobile === mobile)
  if (!account) return
  const { tokenKey, rightsKey } = roles[account.role]
  const { ManageToken, SubToken, Authoritys } = signInOffice(world, account)
  // Falsy unless the sign-in gave a SubToken and the role has a key for rights; spreading it then
  // adds nothing. The same sub token is stored twice, under its plain name and under the role's
  // key with "Sub" behind it.
  const sub = SubToken && rightsKey && { SubToken, [`${tokenKey}Sub`]: SubToken, [rightsKey]: Authoritys }
  return { ManageToken, [tokenKey]: ManageToken, ...sub }
}

function codeLogin(world: World, mobile: string): Stored | undefined {
  const partner = withPhone(codePartners(world), mobile)
  const shop = withPhone(codeShops(world), mobile)
  // A partner goes before a shop with the same number. With neither, the result is undefined and
  // storedLogin turns to travellers.
  if (partner) {
    const proceedsInfo = partnerLogin(partner)
    return { proceedsInfo, azfToken: proceedsInfo.azfToken }
  }
  const commercialInfo = shop && shopLogin(shop)
  return commercialInfo && { commercialInfo, mzfToken: commercialInfo.mzfToken }
}

/** A number that no other account has is a traveller's. */
export function storedLogin(world: World, mobile: string): Stored {
  const known = officeLogin(world, mobile) ?? codeLogin(world, mobile)
  if (known) return known
  // Asking for an unknown number adds a user to the world, and the next call with that number
  // finds the same one.
  const user = users(world).find(one => one.mobile === mobile) ?? addUser(world, { mobile, nickname: '旅行者' })
  return { LoginUserToken: issueToken(user), UserId: user.id, userPhone: mobile }
}
