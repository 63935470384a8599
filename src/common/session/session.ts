// The traveller's login: who is signed in on this phone, and the gate before what needs one.
import { sameId } from '@/common/calls/reply'
import { currentPage, navigateTo, redirectTo, reLaunch } from '@/host'
import { storage } from '@/platform/storage'
import { LOGIN_PAGE, MY_TAB } from '@/routes'
import type { SignInResult } from '@/services/account'
import { useUserStore } from '@/store/user'
import { forgetAll, forgetDevice, forgetTraces, forgetTraveller } from './forget'
import { beginPerson, endPerson } from './person'

export const isSignedIn = () => !!storage.get('LoginUserToken')

/** Leaves nothing of the traveller for the next person on this phone. */
export function signOut() {
  const wasSignedIn = isSignedIn()
  forgetAll()
  useUserStore().$reset()
  // Whoever's login had ended before may be signing in anew.
  if (!wasSignedIn) return
  endPerson('LoginUserToken')
  // Not a switch of tabs: they would live on with what they have shown.
  reLaunch(MY_TAB)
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
  if (Mobile) storage.set('userPhone', Mobile)
  const isAnother = beginPerson('LoginUserToken', UserId)
  if (isAnother) forgetTraces()
  if (UserId && storage.get('userPhone')) return isAnother

  const member = await useUserStore().getMemberInfo({ reset: true })
  if (member.ok && member.data.UserId) storage.set('UserId', member.data.UserId)
  if (member.ok && member.data.mobile) storage.set('userPhone', member.data.mobile)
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
