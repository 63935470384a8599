// The traveller's login: who is signed in on this phone, and the gate before what needs one.
import { resetGlobalData } from '@/common/app/globalData'
import { sameId } from '@/common/calls/reply'
import { currentPage, navigateTo, redirectTo, reLaunch } from '@/host'
import { storage } from '@/platform/storage'
import { LOGIN_PAGE, MY_TAB } from '@/routes'
import type { SignInResult } from '@/services/account'
import { useUserStore } from '@/store/user'
import { forgetTraveller } from './forget'
import { closeFormerPages } from './former'

export const isSignedIn = () => !!storage.get('LoginUserToken')

/** What else the phone keeps of a traveller. A page that stores something personal lists its key here. */
const traces = {
  // These would sign them in again, silently, at the next start.
  device: ['DeviceNumber', 'AppClientId'],
  referral: ['SaleUserId', 'firstAttention'],
  searches: ['searchHistory', 'searchTHistory', 'searchRHistory', 'searchlist'],
  places: ['cityHistory', 'travelHistory', 'recreationHistory', 'circumCityHistory', 'location_now'],
  flights: ['airHistory', 'dpt', 'arr'],
  sales: ['phone', 'commerData', 'hotelData'],
  cards: ['User_memberClose', 'cardorder_no'],
}

/** Leaves nothing of the traveller for the next person on this phone. The back offices' logins are their own, and stay. */
export function signOut() {
  const wasSignedIn = isSignedIn()
  forgetTraveller()
  storage.remove(...Object.values(traces).flat())
  useUserStore().$reset()
  resetGlobalData()
  // Whoever's login had ended before may be signing in anew. Not a switch of tabs: they would live on with what they
  // have shown.
  if (wasSignedIn) reLaunch(MY_TAB)
}

/**
 * Starts a traveller's session. What the reply does not tell about them is asked of the service. `withDeviceIds`: the
 * sign-in sent this device's ids, so they now stand for this traveller and not for a former one.
 */
export async function signIn({ LoginUserToken, UserId, Mobile }: SignInResult, withDeviceIds = false) {
  if (!sameId(UserId, storage.get('UserId'))) {
    forgetTraveller()
    if (!withDeviceIds) storage.remove(...traces.device)
  }
  storage.set('LoginUserToken', LoginUserToken)
  if (UserId) storage.set('UserId', UserId)
  if (Mobile) storage.set('userPhone', Mobile)
  if (UserId) closeFormerPages('LoginUserToken', UserId)
  if (UserId && storage.get('userPhone')) return

  const member = await useUserStore().getMemberInfo({ reset: true })
  if (member.ok && member.data.UserId) storage.set('UserId', member.data.UserId)
  if (member.ok && member.data.mobile) storage.set('userPhone', member.data.mobile)
  closeFormerPages('LoginUserToken', storage.get('UserId'))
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
