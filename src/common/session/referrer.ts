// Who brought the traveller here. Share cards and scanned codes carry that user's id.
import { pageUrl, type PageUrl, type Query, type QueryValues } from '@/host'
import { decode } from '@/host/address'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import { useUserStore } from '@/store/user'

/** The query with the pairs of its `scene`, which scanned codes carry encoded twice. The scene wins. */
export function withScene(query: Query): Query {
  const pairs = decode(query.scene ?? '')
    .split('&')
    .map(pair => pair.split('='))
  return { ...query, ...Object.fromEntries(pairs.filter(([, value]) => value)) }
}

/** The first of them that is a user id. Phones take text right behind a link for a part of it, and so of its last value. */
export const firstUserId = (...ids: (Id | undefined)[]) =>
  ids.map(id => /^\d+/.exec(String(id))?.[0]).find(id => Number(id) > 0)

/** Stores the referrer in place of a former one, which stays when there is no id. */
export function replaceReferrer(id: Id | undefined) {
  const referrer = firstUserId(id)
  if (referrer) storage.set('SaleUserId', referrer)
}

/** Stores the referrer only when there is none yet. */
export function $_getSaleUserId(id: Id | undefined) {
  if (!Number(storage.get('SaleUserId'))) replaceReferrer(id)
}

export const storedReferrer = () => storage.get<Id>('SaleUserId') || 0

/** Whoever shared the page becomes the referrer, also of a hotel order. */
export function replaceReferrerAndSharer(id: Id | undefined) {
  replaceReferrer(id)
  useUserStore().SET_SHARERID(firstUserId(id))
}

/** The path of a share card: the page, with this user as its sharer. */
export const sharedPath = (path: PageUrl, query?: QueryValues) =>
  pageUrl(path, { ...query, fk_user_id: storage.text('UserId') })
