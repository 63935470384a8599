import { reactive, watch } from 'vue'
import { ipPlaceMayBeIn } from '@/common/place/ipPlace'
import { onPageScroll, usePage } from '@/host'

/** Holds back what the first screen does not show, until the first hotels are on it. */
export function useLightStart(hotels: { loading: boolean }) {
  const page = usePage()
  const position = ipPlaceMayBeIn()
  const start = reactive({
    /** The page is built while the position travels, but laid out after it: the call for the hotels leaves first. */
    shown: !position,
    /** The carousel's later pictures wait, so that the hotels have the line to themselves. */
    picturesHeld: true,
    /** How many hotels are drawn: at first only those that can be on the screen. */
    cards: 2,
  })
  const drawAll = () => (start.cards = Infinity)
  const loadAll = () => (start.picturesHeld = false)

  void position?.then(() => (start.shown = true))
  watch(
    () => hotels.loading,
    () => {
      page.after(50, drawAll)
      page.after(500, loadAll)
    },
    { once: true },
  )
  page.after(3000, loadAll)
  // Further down, two cards would look like the list's end, and a second page would be asked for.
  onPageScroll(drawAll)
  return start
}
