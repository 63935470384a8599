import { nextTick, shallowReactive, watch } from 'vue'
import { rowsOf, sameId, wasRefused, type Failure, type Outcome } from '@/common/calls/reply'
import { onPageScroll, onReachBottom, usePage } from '@/host'
import { nearBottom } from '@/host/page'
import type { Id } from '@/services/envelope'
import { useBusySign, type BusySign } from './busy'
import { $_showToast } from './messages'

interface ListOptions<Reply, Row> {
  /** The number of the first page; 1 when left out. */
  first?: 0 | 1
  /** Where the rows lie, when the reply is not the list itself. */
  rows?: (reply: Reply) => Row[] | undefined
  /** An empty page always ends the list. This says what else does: a short page, or the last of a page count. */
  isLast?: (page: { rows: Row[]; number: number; reply: Reply }) => boolean
  /** What tells a row from the others. Needed for `remove` and `patch`. */
  id?: (row: Row) => Id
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
  /** Empties the list and asks for the first page: for another tab, keyword or filter. */
  restart(): Promise<void>
  /** Asks for the first page; the rows stay until it is there. For whoever is at the top, such as after a pull. */
  replace(): Promise<void>
  /** Reads as many rows again as are shown, and replaces them only then, so that nothing moves under the finger. */
  refresh(): Promise<void>
  next(): Promise<void>
  remove(id: Id): void
  patch(id: Id, changes: Partial<Row>): void
}

type RowOf<Reply> = Reply extends (infer Row extends object)[] ? Row : never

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
  /** Rows that went since the last page came. */
  let removed = 0
  /** The service may still list them. */
  let removedIds: Id[] = []
  /** True from a refresh until its reply is in, also across a failure. */
  let stale = false
  /** What a refresh has read so far, and how many rows it is to read. */
  let fresh: Row[] = []
  let enough = 0
  /** A refusal would come again, with its message, at each scroll to the end. */
  let refused = false
  let lastSkipped = ''

  const isRow = (row: Row, wanted: Id) => sameId(id?.(row), wanted)
  const atEnd = () =>
    scroller ? !!scroller()?.clientHeight && nearBottom({ scroller: scroller() }) : page.nearBottom()

  async function load(number: number): Promise<void> {
    if (page.isClosed()) return
    const ticket = ++newest
    Object.assign(list, { loading: true, failed: false })
    const outcome = await ask(number).finally(showSign())
    if (ticket !== newest || page.isClosed()) return
    list.loading = false

    if (!outcome.ok) {
      list.failed = true
      refused = !outcome.failure || wasRefused(outcome.failure)
      if (!outcome.failure) return
      // A page that is covered says nothing. It asks again when it is shown.
      if (page.isOnTop()) options.failed?.(outcome.failure)
      else page.whenOnTop(() => ticket === newest && list.next())
      return
    }
    const rows = rowsOf(rowsIn(outcome.data))
    options.loaded?.(outcome.data, number)
    const kept = keep ? rows.filter(keep) : rows
    const anew = stale && number === first
    const before = anew ? [] : stale ? fresh : list.rows
    // One more row at the top moves the last of each page onto the next.
    const known = id ? [...(stale ? [] : removedIds), ...before.map(id)] : []
    const added = kept.filter(row => !known.some(one => isRow(row, one)))
    const read = [...before, ...added]

    list.more = rows.length > 0 && !options.isLast?.({ rows, number, reply: outcome.data })
    if (anew || added.length) lastSkipped = ''
    // A service that ignores the page number would be asked for ever.
    if (list.more && !added.length) list.more = lastSkipped !== (lastSkipped = JSON.stringify(rows))
    nextPage = number + 1
    pageSize = Math.max(pageSize, rows.length)

    if (stale && list.more && read.length < enough) {
      fresh = read
      return load(nextPage)
    }
    list.rows = read
    if (stale) [removed, removedIds, stale] = [0, [], false]
    if (list.more && !added.length) return load(nextPage)
    fillScreen()
  }

  /** Rows that do not fill the screen leave nothing to scroll. */
  function fillScreen() {
    page.whenOnTop(async () => {
      await nextTick()
      if (atEnd() && active() && !list.failed) void list.next()
    })
  }
  // A tab that was hidden when its short first page came.
  watch(active, shown => shown && fillScreen())

  function askOn() {
    if (stale) return load(first)
    // Each removal moved a row up into the pages that were already read.
    nextPage = Math.max(first, nextPage - Math.ceil(removed / pageSize))
    removed = 0
    return load(nextPage)
  }

  /**
   * What is still under way is asked for anew: a refresh would bring a changed row back as it was, and the next page
   * may lack the row that a removal moved up.
   */
  function changeRows(rows: Row[]) {
    list.rows = rows
    if (list.loading && (stale || removed)) void askOn()
  }

  const list: PagedList<Row> = shallowReactive({
    rows: [],
    loading: true,
    more: false,
    failed: false,

    restart() {
      Object.assign(list, { rows: [], more: true })
      return list.replace()
    },

    replace() {
      ;[stale, enough] = [true, 0]
      return load(first)
    },

    refresh() {
      ;[stale, enough] = [true, list.rows.length]
      return load(first)
    },

    async next() {
      if (!list.loading && (list.more || list.failed)) await askOn()
    },

    remove(wanted) {
      const rest = list.rows.filter(row => !isRow(row, wanted))
      removed += list.rows.length - rest.length
      removedIds.push(wanted)
      changeRows(rest)
      fillScreen()
    },

    patch(wanted, changes) {
      changeRows(list.rows.map(row => (isRow(row, wanted) ? { ...row, ...changes } : row)))
    },
  })

  // A list that shrinks scrolls too, upwards: the end toast must not replace the one that tells of the removal.
  let scroll = { top: 0, down: true }
  if (endToast) onPageScroll(top => (scroll = { top, down: top > scroll.top }))

  function reachEnd() {
    if (!active() || list.loading || (list.failed && refused)) return
    if (list.more || list.failed) void list.next()
    else if (endToast && list.rows.length && scroll.down) $_showToast(endToast)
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
