import { shallowReactive } from 'vue'
import { onShow } from '@/host'
import { storage } from '@/platform/storage'

export interface History<Entry> {
  /** The newest first. */
  entries: Entry[]
  /** Puts it first, in place of the earlier ones that `replaces` picks. */
  add(entry: Entry, replaces: (earlier: Entry) => boolean): void
  clear(): void
}

/** The last `limit` searches or choices, kept on the phone under `key`. */
export function useHistory<Entry>(key: string, limit: number) {
  const stored = () => storage.list<Entry>(key).filter(Boolean)

  const recent: History<Entry> = shallowReactive({
    entries: stored(),

    add(entry, replaces) {
      recent.entries = [entry, ...stored().filter(earlier => !replaces(earlier))].slice(0, limit)
      storage.set(key, recent.entries)
    },

    clear() {
      recent.entries = []
      storage.remove(key)
    },
  })

  // The same page may have lain on the stack a second time.
  onShow(() => (recent.entries = stored()))
  return recent
}
