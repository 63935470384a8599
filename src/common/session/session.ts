// The traveller's login: who is signed in on this phone, and the gate before what needs one.
import { recordOf, sameId } from '@/common/calls/reply'
import { sendRequest } from '@/common/calls/request'
import { currentPage, navigateTo, redirectTo } from '@/host'
import { storage } from '@/platform/storage'
import { LOGIN_PAGE } from '@/routes'
import type { SignInResult } from '@/services/account'
import type { MemberInfo } from '@/services/member'
import { storeNumber, useUserStore } from '@/store/user'
import { forgetDevice, forgetTraces, forgetTraveller } from './forget'
import { beginPerson } from './person'

export const isSignedIn = () => !!storage.get('LoginUserToken')

/** The reply to a sign-in may lack whose it is, and what becomes of the former one's pages depends on that. Its token tells. */
export async function withOwner(session: SignInResult): Promise<SignInResult & Partial<MemberInfo>> {
  if (session.UserId || !session.LoginUserToken) return session
  const reply = await sendRequest('POST', 'ManageUser/GetMember', {}, session.LoginUserToken)
  const owner = reply.ok ? recordOf(reply.data as MemberInfo, 'UserId') : undefined
  const { UserId = session.UserId, mobile, NickName }: Partial<MemberInfo> = owner ?? {}
  return { ...session, UserId, Mobile: session.Mobile || mobile, mobile, NickName }
}

/**
 * Starts a traveller's session, and gives whether another one had the phone before. What the reply does not tell about
 * them is asked of the service. `withDeviceIds`: the sign-in sent this device's ids, so they now stand for this traveller.
 */
export async function signIn({ LoginUserToken, UserId, Mobile }: SignInResult, withDeviceIds = false) {
  if (!sameId(UserId, storage.get('UserId'))) {
    forgetTraveller()
    if (!withDeviceIds) forgetDevice()
  }
  storage.set('LoginUserToken', LoginUserToken)
  if (UserId) storage.set('UserId', UserId)
  if (Mobile) storeNumber(Mobile)
  const isAnother = beginPerson('LoginUserToken', UserId)
  if (isAnother) forgetTraces()
  if (UserId && storage.get('userPhone')) return isAnother

  const member = await useUserStore().getMemberInfo({ reset: true })
  if (member.ok && member.data.UserId) storage.set('UserId', member.data.UserId)
  return isAnother
}

/** Takes a new token of the same traveller, when the reply brings one. */
export function renewToken({ LoginUserToken }: { LoginUserToken?: string }) {
  if (LoginUserToken) storage.set('LoginUserToken', LoginUserToken)
}

/** Runs `callback` for a signed-in traveller; anyone else gets the sign-in page on top. */
export function $_hasLoginUserToken<Result>(callback: () => Result) {
  if (isSignedIn()) return callback()
  const { route, url } = currentPage()
  if (route.path !== LOGIN_PAGE) navigateTo(LOGIN_PAGE, { url })
  return undefined
}

/** For a page that only a traveller may load: gives false, and replaces it with the sign-in page, for anyone else. */
export function requireSignIn() {
  if (!isSignedIn()) redirectTo(LOGIN_PAGE, { url: currentPage().url })
  return isSignedIn()
}
