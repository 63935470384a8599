import { computed } from 'vue'
import { globalData } from '@/common/app/globalData'
import { getCasualToken, whenGranted } from '@/common/calls/grant'
import { isOneOf, sameId } from '@/common/calls/reply'
import { $post, deviceSignIn } from '@/common/calls/request'
import { askIpPlaceAhead } from '@/common/place/ipPlace'
import { formerKey } from '@/common/session/person'
import { storedReferrer } from '@/common/session/referrer'
import { signIn, withOwner } from '@/common/session/session'
import { startHistory } from '@/host/history'
import { currentPage, stack } from '@/host/stack'
import { lockPortrait, restart } from '@/platform/app'
import { onSignal, storage } from '@/platform/storage'
import { ENTRY_PAGE, HOME_TAB } from '@/routes'
import { settings } from '@/settings'
import { useUserStore } from '@/store/user'
import { checkForUpdate } from './update'

async function signInDevice() {
  const key = ['AppClientId', 'DeviceNumber'].find(name => storage.get(name))
  if (!key) return
  const reply = await $post('Person/Login', { LoginType: 0, [key]: storage.text(key), SaleUserId: storedReferrer() })
  if (!reply.ok) return
  const { Status, LoginUserToken, UserId } = await withOwner(reply.data)
  // Somebody may have signed in by hand or out meanwhile, or the device still stand for a former one.
  const isPresent = sameId(UserId, storage.get('UserId') || UserId)
  if (isOneOf(Status, 1) && LoginUserToken && isPresent) void signIn({ LoginUserToken, UserId }, true)
}

/** Whose pages are open, also while that login has ended. */
const holder = () => storage.get('UserId') ?? storage.get(formerKey('LoginUserToken'))

/** What comes back with the pages that a reload finds: the stay, the places, and whoever shared the hotel. */
const travelChoices = computed({
  get() {
    const { hotelTime, location, circumLocation } = globalData
    const { sharerId, memberShareId } = useUserStore()
    const sharers = { sharerId, memberShareId }
    // A sign-in or sign-out shows by the pages that it opens or closes.
    const of = stack.value && holder()
    return JSON.stringify({ hotelTime, circumLocation, place: location.now, sharers, of })
  },
  set(text) {
    const { place, sharers, of, ...rest } = JSON.parse(text)
    // The back button may lead to what somebody had open before they signed out.
    if (of && !sameId(of, holder())) return
    Object.assign(globalData, rest)
    globalData.location.now = place
    useUserStore().$patch(sharers)
  },
})

/** The steps of a start. Only the position may hold up the home tab, and only for a moment. */
export async function launch() {
  console.info(`${settings.appName} ${settings.versionName} (${settings.versionCode})`)
  lockPortrait()
  onSignal(restart)
  const firstRun = !storage.get('first-open')
  startHistory(firstRun ? ENTRY_PAGE : HOME_TAB, travelChoices)
  // A visit to a group's storefront outlasts a reload, but no start elsewhere.
  if (!stack.value.some(page => page.route.path.startsWith('/pages/main/supplier/')))
    storage.remove('groupRegion', 'groupId')
  if (firstRun) return

  if (!storage.get('auth')) void getCasualToken()
  if (currentPage().route.path === HOME_TAB) askIpPlaceAhead()
  await whenGranted()
  deviceSignIn.underWay = signInDevice().finally(() => (deviceSignIn.underWay = undefined))
  await checkForUpdate()
}
