import { storage } from '@/platform/storage'

const KEY = 'leftPaying'
const HOUR = 3_600_000

interface Place {
  hash: string
  state: unknown
  at: number
}

/**
 * The phone may end the app while a payment app lies over it, and then starts it at its first page. This puts back the
 * address that recalls the payment, so it must run before the app reads its own.
 */
export function recallPayment() {
  const left = storage.get<Place>(KEY)
  if (left && Date.now() - left.at < HOUR) history.replaceState(left.state, '', left.hash)

  function keep() {
    const { hash } = location
    const isPaying = document.hidden && /[?&]paying=/.test(hash)
    storage.set(KEY, isPaying ? ({ hash, state: history.state, at: Date.now() } satisfies Place) : undefined)
  }
  // An iPhone may load the page anew while it is hidden, and end the app after that.
  keep()
  document.addEventListener('visibilitychange', keep)
}
