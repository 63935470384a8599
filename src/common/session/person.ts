// What somebody has begun ends with them: once the phone has passed to another person, late replies are no answers any
// more (see `exchange`), the pages of the former one close, and other tabs of a browser start anew.
import { sameId } from '@/common/calls/reply'
import { closeOthers } from '@/host'
import { signalTabs, storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'

/** Under which the phone keeps who has left a login: the next one may sign in on another tab, or after a restart. */
export const formerKey = (login: string) => `${login}Former`

let passes = 0

/** The traveller's sign-out, and somebody else's sign-in at any login. The sign-out of an office ends that login only. */
export function passOn() {
  passes++
  signalTabs()
}

/** How often the phone has passed to another person. An ended login alone is no such change. */
export const timesPassed = () => passes

/** A login ends, perhaps only for a moment. */
export function noteLeaving(login: string, who?: Id) {
  if (who) storage.set(formerKey(login), who)
}

/** Somebody signs in. Gives whether it is another person than before; the same one, and a visitor, go on with what is open. */
export function beginPerson(login: string, who?: Id) {
  const left = storage.get<Id>(formerKey(login))
  storage.remove(formerKey(login))
  if (!left || sameId(left, who)) return false
  passOn()
  closeOthers()
  return true
}
