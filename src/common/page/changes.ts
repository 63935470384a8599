// How a list or an order hears of what was done on the page above it: paid, cancelled, refunded.
import { onHide, onShow } from '@/host'

let changes = 0

/** `submitOnce` and `usePayment` tell of all that they have done, or may have done. */
export const noteChange = () => void changes++

/** Looks anew when the user comes back from where something was changed. */
export function onChangedElsewhere(look: () => unknown) {
  let seen = changes
  // What is done on the page itself shows there.
  onHide(() => (seen = changes))
  onShow(() => {
    if (seen !== (seen = changes)) look()
  })
}
