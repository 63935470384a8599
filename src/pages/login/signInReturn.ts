// Where the sign-in pages lead afterwards.
import { redirectTo, reLaunch, switchTab, type PageUrl } from '@/host'
import { storage } from '@/platform/storage'
import { HOME_TAB } from '@/routes'

export const withLeadingSlash = (url = '') => url.replace(/^pages/i, '/pages') as PageUrl

/** Replaces the sign-in page with the page or tab at `url`; anything else leads home. */
export const leaveFor = (url: PageUrl) => redirectTo(url) || switchTab(url) || switchTab(HOME_TAB)

export function returnFromSignIn(url?: string) {
  if (storage.get('groupRegion')) reLaunch('/pages/main/supplier/hotel-list', { id: storage.text('groupId') })
  else leaveFor(withLeadingSlash(url))
}
