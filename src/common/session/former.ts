// Who has left each login, and the pages that were open then. Another one must not find the former one's orders below.
import { sameId } from '@/common/calls/reply'
import { closeOthers } from '@/host'
import { livingPages, type Page } from '@/host/stack'
import type { Id } from '@/services/envelope'

const former = new Map<string, { who?: Id; pages: Page[] }>()

export const noteFormer = (login: string, who?: Id) => void former.set(login, { who, pages: livingPages.value })

/** Whoever signs in again, and a visitor, go on with what is open. */
export function closeFormerPages(login: string, present?: Id) {
  const left = former.get(login)
  former.delete(login)
  if (left && !sameId(left.who, present) && left.pages.some(page => !page.closed)) closeOthers()
}
