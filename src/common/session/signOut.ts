import { reLaunch } from '@/host'
import { storage } from '@/platform/storage'
import { MY_TAB } from '@/routes'
import { useUserStore } from '@/store/user'
import { forgetAll } from './forget'
import { formerKey, passOn } from './person'
import { isSignedIn } from './session'

/** Leaves nothing of the traveller for the next person on this phone, who begins anew. */
export function signOut() {
  const wasSignedIn = isSignedIn()
  forgetAll()
  useUserStore().$reset()
  // Whoever's login had ended before may be signing in anew.
  if (!wasSignedIn) return
  storage.remove(formerKey('LoginUserToken'))
  passOn()
  // Not a switch of tabs: they would live on with what they have shown.
  reLaunch(MY_TAB)
}
