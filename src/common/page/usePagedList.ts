import { nextTick, onScopeDispose, shallowReactive, watch } from 'vue'
import { refusalIn, rowsOf, sameId, wasRefused, wholeText, type Failure, type Outcome } from '@/common/calls/reply'
import { onPageScroll, onReachBottom, onResize, usePage } from '@/host'
import { nearBottom, nextPaint } from '@/host/page'
import type { Id } from '@/services/envelope'
import { useBusySign, type BusySign } from './busy'
import { onDoubt } from './changes'
import { $_showToast } from './messages'

interface ListOptions<Reply, Row> {
  /** The number of the first page; 1 when left out. */
  first?: 0 | 1
  /** Where the rows lie, when the reply is not the list itself. */
  rows?: (reply: Reply) => Row[] | undefined
  /** An empty page always ends the list. This says what else does: a short page, or the last of a page count. */
  isLast?: (page: { rows: Row[]; number: number; reply: Reply }) => boolean
  /**
   * What tells a row from the others, so that none shows twice. Needed for `remove` and `patch`. Money records have no
   * id: where they name their order, the whole row serves; where they don't, give none: two equal ones can both be
   * right.
   */
  id?: (row: Row) => Id | undefined
  /** For what else a page's reply brings. */
  loaded?: (reply: Reply, number: number) => unknown
  /** Rows that fail it are left out; a page of which none is left does not end the list. */
  keep?: (row: Row) => boolean
  /** What scrolls the list, when it is not the page: a column, or the `scroller` of a `BottomSheet`. */
  scroller?: () => HTMLElement | null | undefined
  /** Shown when the user scrolls to the end of a complete list. */
  endToast?: string
  indicator?: BusySign
  /** Silent when left out. */
  failed?: (failure: Failure) => unknown
  /** Waits for the first `restart`, and counts as loading until then. */
  lazy?: boolean
  /** For lists that share a page under tabs: whether this one is on screen. */
  active?: () => boolean
}

export interface PagedList<Row> {
  rows: Row[]
  loading: boolean
  /** Whether another page may follow. */
  more: boolean
  /** Whether the last request failed; `next` then asks for the same page again. */
  failed: boolean
  /** What the service said for that, if it refused. */
  refusal: string
  /** Empties the list and asks for the first page: for another tab, keyword or filter. */
  restart(): Promise<void>
  /** Asks for the first page; the rows stay until it is there. For whoever is at the top, such as after a pull. */
  replace(): Promise<void>
  /** Reads as many rows again as are shown, and replaces them only then, so that nothing moves under the finger. */
  refresh(): Promise<void>
  next(): Promise<void>
  remove(id: Id): void
  /** `moves` says that the service lists the row elsewhere from now on, although it stays in sight. */
  patch(id: Id, changes: Partial<Row>, moves?: boolean): void
}

const FIRST_REST = 1000
const LONGEST_REST = 8000

export type RowOf<Reply> = Reply extends (infer Row extends object)[] ? Row : never

/** The same for the same rows, whatever their order. */
const textIn = (rows: object[]) => rows.map(wholeText).sort().join()

/** A list that grows as the page scrolls. Only its newest request may fill it. `ListFoot` draws its state. */
export function usePagedList<Reply, Row extends object = RowOf<Reply>>(
  ask: (page: number) => Promise<Outcome<Reply>>,
  options: ListOptions<Reply, Row> = {},
) {
  const {
    first = 1,
    rows: rowsIn = reply => reply as Row[],
    id,
    keep,
    scroller,
    endToast,
    active = () => true,
  } = options
  const page = usePage()
  const showSign = useBusySign(options.indicator)
  let newest = 0
  let nextPage: number = first
  let pageSize = 1
  /** Rows that the service has dropped from the list since the last page came. */
  let removed = 0
  /** The service may still list them. */
  let removedIds: Id[] = []
  /** What is, or was last, under way: it is repeated after a failure. */
  let request = readAnew
  /** A refresh that has stood back for the next page. */
  let owed = false
  /** A refusal would come again, with its message, at each scroll to the end. */
  let refused = false
  /**
   * Scrolling heals a list, but after a failure only once it has rested. What then takes the skeleton's place is lower, so
   * that the browser scrolls by itself, and many phones would keep a service from getting up.
   */
  const rest = { ms: FIRST_REST, until: 0, isAwaited: false }

  /** The row's own is made once: it may be its whole text. */
  function isAmong(ids: (Id | undefined)[], row: Row) {
    const own = id?.(row)
    return ids.some(one => sameId(own, one))
  }
  const isRow = (row: Row, wanted: Id) => sameId(id?.(row), wanted)
  const idsOf = (rows: Row[]) => (id ? rows.map(id) : [])
  const atEnd = () =>
    scroller ? !!scroller()?.clientHeight && nearBottom({ scroller: scroller() }) : page.nearBottom()

  /** Reads pages from `number` on until they have `enough` rows. Only then these show: below the others, or in their place. */
  async function load(number: number, enough = (read: Row[]) => read.length > 0) {
    if (page.isClosed()) return
    const ticket = ++newest
    Object.assign(list, { loading: true, failed: false })
    const hideSign = showSign()
    const below = request === readOn
    let read: Row[] = []
    let before: Row[] = []
    let more = true

    for (; more && !(read.length && enough(read)); number++) {
      const outcome = await ask(number)
      if (ticket !== newest || page.isClosed()) return hideSign()
      if (!outcome.ok) {
        hideSign()
        return fail(outcome.failure)
      }
      const rows = rowsOf(rowsIn(outcome.data))
      options.loaded?.(outcome.data, number)
      // One more row at the top moves the last of each page onto the next.
      const known = [...(below ? [...removedIds, ...idsOf(list.rows)] : []), ...idsOf(read)]
      const added = rows.filter(row => (!keep || keep(row)) && !isAmong(known, row))
      // A service that ignores the page number would be asked for ever, also where it mixes its rows.
      const repeats = !added.length && textIn(rows) === textIn(before)
      more = rows.length > 0 && !repeats && !options.isLast?.({ rows, number, reply: outcome.data })
      read = [...read, ...added]
      before = rows
      pageSize = Math.max(pageSize, rows.length)
    }
    hideSign()
    nextPage = number
    removed = 0
    rest.ms = FIRST_REST
    if (!below) {
      removedIds = []
      // Another row may lie under the finger now.
      if (list.rows.length && !`${idsOf(read)},`.startsWith(`${idsOf(list.rows)},`)) page.shield()
    }
    Object.assign(list, { rows: below ? [...list.rows, ...read] : read, more, loading: false })
    if (owed) void list.refresh()
    fillScreen()
  }

  function fail(failure?: Failure) {
    const ticket = newest
    Object.assign(list, { loading: false, failed: true, refusal: refusalIn(failure) })
    refused = !failure || wasRefused(failure)
    rest.until = performance.now() + rest.ms
    if (!failure) return
    // A page that is covered says nothing. It asks again when it is shown.
    if (page.isOnTop()) options.failed?.(failure)
    else page.whenOnTop(() => ticket === newest && list.next())
  }

  /** Rows that do not fill the screen leave nothing to scroll. Until they are drawn, their height is a guess. */
  function fillScreen() {
    page.whenOnTop(async () => {
      for (const moment of [nextTick, nextPaint]) {
        await moment()
        if (atEnd() && active() && !list.failed) void list.next()
      }
    })
  }
  // A tab that was hidden when its short first page came.
  watch(active, shown => shown && fillScreen())
  onResize(fillScreen)

  function readOn() {
    request = readOn
    // Each removal moved a row up into the pages that were already read, and the last of them may have come after it.
    return load(removed ? Math.max(first, nextPage - Math.ceil(removed / pageSize) - 1) : nextPage)
  }

  function readAnew() {
    request = readAnew
    owed = false
    const shown = idsOf(list.rows)
    const isShown = (row: Row) => isAmong(shown, row)
    // What came in above must not push the last rows out from under the reader.
    return load(first, read => read.length >= list.rows.length + Math.max(0, read.findIndex(isShown)))
  }

  const list: PagedList<Row> = shallowReactive({
    rows: [],
    loading: true,
    more: false,
    failed: false,
    refusal: '',

    restart() {
      rest.ms = FIRST_REST
      Object.assign(list, { rows: [], more: true })
      return list.replace()
    },

    replace() {
      request = list.replace
      return load(first)
    },

    async refresh() {
      if (list.loading && request === readOn) owed = true
      else await readAnew()
    },

    async next() {
      if (list.failed) {
        rest.ms = FIRST_REST
        return request()
      }
      // The page that the user waits for goes first.
      if (list.loading && request === readAnew && list.more) owed = true
      else if (list.loading || !list.more) return
      await readOn()
    },

    remove(wanted) {
      page.shield()
      const others = list.rows.filter(row => !isRow(row, wanted))
      removed += list.rows.length - others.length
      removedIds.push(wanted)
      list.rows = others
      // The next page may lack the row that moved up.
      if (list.loading) void request()
      else fillScreen()
    },

    patch(wanted, changes, moves) {
      list.rows = list.rows.map(row => (isRow(row, wanted) ? { ...row, ...changes } : row))
      if (moves) removed++
      // A reply that is under way would bring the row back as it was, or lack the one that moved up.
      if (list.loading && (moves || request !== readOn)) void request()
    },
  })
  onDoubt(() => newest > 0 && list.refresh())
  // The page may outlive its list, as under tabs. No reply is the newest then.
  onScopeDispose(() => (newest = NaN))

  // A list that shrinks scrolls too, upwards: the end toast must not replace the one that tells of the removal.
  let scroll = { top: 0, down: true }
  if (endToast) onPageScroll(top => (scroll = { top, down: top > scroll.top }))

  function reachEnd() {
    if (!active()) return
    if (list.failed) healByScrolling()
    else if (list.more) void list.next()
    else if (endToast && !list.loading && list.rows.length && scroll.down) $_showToast(endToast)
  }

  function healByScrolling() {
    const left = rest.until - performance.now()
    if (refused || rest.isAwaited) return
    if (left > 0) {
      rest.isAwaited = true
      page.after(left, () => {
        rest.isAwaited = false
        if (list.failed && page.isOnTop() && atEnd()) reachEnd()
      })
    } else {
      rest.ms = Math.min(rest.ms * 2, LONGEST_REST)
      void request()
    }
  }

  if (!scroller) onReachBottom(reachEnd)
  else {
    watch(scroller, element => {
      element?.addEventListener('scroll', () => atEnd() && reachEnd(), { passive: true })
      fillScreen()
    })
  }

  if (!options.lazy) void list.restart()
  return list
}
