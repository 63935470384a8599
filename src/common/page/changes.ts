// How pages hear that what they show may have changed: paid, cancelled, refunded on another page, or nobody knows.
import { shallowRef, watch } from 'vue'
import { usePage } from '@/host'

interface Change {
  /** The page that made it. */
  by?: number
  /** No answer came, or one that says that the page shows something else than the service has. */
  doubtful?: boolean
  /** No answer came: it may have been carried out. */
  unanswered?: boolean
}

const last = shallowRef<Change>()

/** `submitOnce` and `usePayment` tell of all that they have done, or may have done. */
export const noteChange = (change: Change) => void (last.value = change)

/** Runs `look` after such a change, once the page is on top. */
function after(concerns: (change: Change) => boolean | undefined, look: () => unknown) {
  const page = usePage()
  let waits = false
  watch(
    last,
    change => {
      if (waits || !concerns(change!)) return
      waits = true
      page.whenOnTop(() => {
        waits = false
        look()
      })
    },
    { flush: 'sync' },
  )
}

/** Looks anew after what was done on another page. What is done on the page itself shows there. */
export function onChangedElsewhere(look: () => unknown) {
  const { key } = usePage()
  after(({ by, doubtful }) => !doubtful && by !== key, look)
}

/** Looks anew after a change in doubt, on whichever page. `useLoad` and `usePagedList` do so themselves. */
export const onDoubt = (look: () => unknown) => after(change => change.doubtful, look)

/** Runs only after no answer: for what may no longer be shown then, such as the counts that are left to redeem. */
export const onUnanswered = (look: () => unknown) => after(change => change.unanswered, look)
