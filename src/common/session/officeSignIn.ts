// How the back offices are entered and left.
import { failedWith, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { storage } from '@/platform/storage'
import type { BackOfficeSignIn } from '@/services/account'
import type { Id } from '@/services/envelope'
import {
  agency,
  enterRole,
  forgetRole,
  HOTEL_RECORD,
  hotelRole,
  recreationRole,
  subTokenKey,
  userKey,
  VENUE_RECORD,
  VOUCHER_DRAFT,
  type ManageRole,
} from './backOffice'
import { beginPerson, noteLeaving } from './person'
import { forgetProceedsLogin, proceedsRoles, type ProceedsRole } from './proceedsRoles'

/** What waits for a clerk whose login has merely ended. */
const waiting = new Map([
  [hotelRole, [HOTEL_RECORD]],
  [recreationRole, [VENUE_RECORD, VOUCHER_DRAFT]],
])

/** Keeps a sign-in, and gives whether it takes over from another person, who has not signed out. */
export function keepRole(role: ManageRole, UserName: string, { ManageToken, SubToken, Authoritys }: BackOfficeSignIn) {
  const former = storage.text(userKey(role))
  const isSame = former === UserName
  // Somebody else may have signed in meanwhile, on another tab.
  if (isSame) forgetRole(role)
  else leaveRole(role)
  storage.set(role.tokenKey, ManageToken)
  storage.set(subTokenKey(role), SubToken || undefined)
  if (role.authorityKey) storage.set(role.authorityKey, SubToken ? Authoritys : undefined)
  storage.remove('hotelId')
  storage.set(userKey(role), UserName)
  beginPerson(role.tokenKey, UserName)
  return !!former && !isSame
}

/** The region agent's number also fills in the next sign-in. */
export function keepAgency(mobile: string, ManageToken?: string) {
  noteLeaving(agency.tokenKey, storage.text('agentPhone'))
  storage.set('agentPhone', mobile)
  storage.set(agency.tokenKey, ManageToken)
  enterRole(agency)
  beginPerson(agency.tokenKey, mobile)
}

export function keepProceedsLogin(role: ProceedsRole, account: { id: Id }, token: string) {
  forgetProceedsLogin(role)
  storage.set(proceedsRoles[role].account, account)
  storage.set(proceedsRoles[role].token, token)
  beginPerson(role, account.id)
}

/**
 * Asks for a sign-in to the role's back office. The step that it brings makes that office the active one, and gives
 * whether it takes over from another person. It belongs in `done`: who has left the page has given it up.
 */
export async function signInOffice(
  role: ManageRole,
  { UserName, PassWord }: { UserName: string; PassWord: string },
): Promise<Outcome<() => boolean>> {
  const reply = await $post('Base/Login', { UserName, PassWord, LoginType: role.type })
  if (!reply.ok) return reply
  if (!reply.data.ManageToken) return failedWith('获取凭证失败！请重新登录')
  return {
    ok: true,
    data() {
      const takesOver = keepRole(role, UserName, reply.data)
      enterRole(role)
      return takesOver
    },
  }
}

/** For a save that may answer a new token. One that ends after a sign-out signs nobody in again. */
export async function renewingToken<Reply extends { ManageToken?: string }>(
  role: ManageRole,
  save: Promise<Outcome<Reply>>,
) {
  // The save enters its own office when another one was entered last.
  const own = [storage.get('ManageToken'), storage.get(role.tokenKey)]
  const outcome = await save
  const active = storage.get('ManageToken')
  if (outcome.ok && outcome.data.ManageToken && active && own.includes(active))
    storage.set('ManageToken', outcome.data.ManageToken)
  return outcome
}

/** Signs the clerk out of this office alone. Nothing of theirs waits. */
export function leaveRole(role: ManageRole) {
  forgetRole(role)
  storage.remove(userKey(role), ...(waiting.get(role) ?? []))
}
