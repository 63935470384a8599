// Who brought the traveller here. Share cards and scanned codes carry that user's id.
import type { Query } from '@/host'
import { decode } from '@/host/address'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'

/** The query with the pairs of its `scene`, which scanned codes carry encoded twice. The scene wins. */
export function withScene(query: Query): Query {
  const pairs = decode(query.scene ?? '')
    .split('&')
    .map(pair => pair.split('='))
  return { ...query, ...Object.fromEntries(pairs.filter(([, value]) => value)) }
}

/** The first of them that is a user id. */
export const firstUserId = (...ids: (Id | undefined)[]) => ids.find(id => Number(id) > 0)

/** Stores the referrer in place of a former one. No id never erases one. */
export function replaceReferrer(id: Id | undefined) {
  if (firstUserId(id)) storage.set('SaleUserId', id)
}

/** Stores the referrer only when there is none yet. */
export function $_getSaleUserId(id: Id | undefined) {
  if (!Number(storage.get('SaleUserId'))) replaceReferrer(id)
}

export const storedReferrer = () => storage.get<Id>('SaleUserId') || 0
