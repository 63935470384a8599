// What somebody has begun ends with them: once the phone has passed to another person, late replies are no answers any
// more (see `exchange`), the pages of the former one close, and other tabs of a browser start anew.
import { sameId } from '@/common/calls/reply'
import { closeOthers } from '@/host'
import { livingPages, type Page } from '@/host/stack'
import { signalTabs } from '@/platform/storage'
import type { Id } from '@/services/envelope'

/** Who has left each login, and the pages that were open then. */
const former = new Map<string, { who: Id; pages: Page[] }>()

let passes = 0

function passOn() {
  passes++
  signalTabs()
}

/** How often the phone has passed to another person. An ended login alone is no such change. */
export const timesPassed = () => passes

/** A login ends, perhaps only for a moment. */
export function noteLeaving(login: string, who?: Id) {
  if (who) former.set(login, { who, pages: livingPages.value })
}

/** A sign-out. Whoever comes next begins anew. */
export function endPerson(login: string) {
  former.delete(login)
  passOn()
}

/** Somebody signs in. Gives whether it is another person than before; the same one, and a visitor, go on with what is open. */
export function beginPerson(login: string, who?: Id) {
  const left = former.get(login)
  former.delete(login)
  if (!left || sameId(left.who, who)) return false
  passOn()
  if (left.pages.some(page => !page.closed)) closeOthers()
  return true
}
