/** Holds what the device refuses to keep (private mode, a full disk), at least for this run. */
const unsaved = new Map<string, string>()

function read(key: string) {
  try {
    return unsaved.get(key) ?? localStorage.getItem(key)
  } catch {
    return null
  }
}

const SIGNAL = 'signal'

/** The other tabs of a browser share what is stored. A value that comes and goes at once reaches them as an event. */
export const signalTabs = () => {
  storage.set(SIGNAL, 1)
  storage.remove(SIGNAL)
}

export const onSignal = (heard: () => void) =>
  addEventListener('storage', ({ key, newValue }) => key === SIGNAL && newValue && heard())

/** The device's key-value storage. Lists, records and numbers come back as such. */
export const storage = {
  get<T = unknown>(key: string): T | undefined {
    const text = read(key)
    if (text === null) return undefined
    try {
      return JSON.parse(text) ?? undefined
    } catch {
      return text as T
    }
  },

  /** The value as text; "" when there is none. */
  text(key: string) {
    return String(storage.get(key) ?? '')
  },

  /** The stored list; empty when there is none, or something else. */
  list<T>(key: string): T[] {
    const value = storage.get(key)
    return Array.isArray(value) ? value : []
  },

  /** Setting null or undefined removes the key. */
  set(key: string, value: unknown) {
    if (value == null) return storage.remove(key)
    const text = JSON.stringify(value)
    try {
      localStorage.setItem(key, text)
      unsaved.delete(key)
    } catch {
      unsaved.set(key, text)
    }
  },

  remove(...keys: string[]) {
    for (const key of keys) {
      unsaved.delete(key)
      try {
        localStorage.removeItem(key)
      } catch {
        // A device that keeps nothing has nothing to remove.
      }
    }
  },
}
