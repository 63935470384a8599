// Keeps the browser's history in step with the page stack. The stack moves at once; the history follows.
import { computed, nextTick, watch } from 'vue'
import { HOME_TAB } from '@/routes'
import { parseUrl, type PageUrl } from './address'
import { backTaker, navigateBack, navigateTo, reLaunch, restore, stack, switchTab } from './stack'

/** Each entry knows the pages up to it, so that a reload finds the whole stack. */
interface Entry {
  depth: number
  trail: PageUrl[]
}

const trail = computed(() => stack.value.map(page => page.url))

/** An open sheet or modal has an entry of its own, so that the back key closes it even on the bottom page. */
const wantedDepth = computed(() => stack.value.length + (backTaker.value ? 1 : 0))

let depth = 1
let winding: ReturnType<typeof setTimeout> | undefined

const currentEntry = () => (Array.isArray(history.state?.trail) ? (history.state as Entry) : undefined)

/** The address bar's route. A query at the root, as links from outside have it, is meant for the home tab. */
const shownUrl = () => location.hash.slice(1).replace(/^\/\?/, `${HOME_TAB}?`) as PageUrl

function write(how: 'pushState' | 'replaceState') {
  const entry: Entry = { depth, trail: trail.value.slice(0, depth) }
  history[how](entry, '', `#${entry.trail.at(-1)}`)
}

function arriveAt(newDepth: number) {
  clearTimeout(winding)
  winding = undefined
  depth = newDepth
  // A sheet that was just told to close still counts until the next tick.
  void nextTick(follow)
}

/** Gives false when there is no entry left to go back to. */
function windBack(steps: number): boolean {
  if (!window.navigation?.currentEntry) {
    history.go(-steps)
    return true
  }
  // Unlike `go`, this steps over a web view's own entries, and knows how many the browser has forgotten.
  const earlier = navigation.entries().slice(0, navigation.currentEntry!.index)
  const [target] = earlier.filter(entry => entry.sameDocument).slice(-steps)
  if (!target) return false
  // It may forget the oldest one at this very moment.
  navigation.traverseTo(target.key).committed?.catch(() => navigation.entries().includes(target) || windBack(steps))
  return true
}

function follow() {
  if (winding) return
  const wanted = wantedDepth.value
  if (depth > wanted && windBack(depth - wanted)) {
    // No event comes when the browser drops the step.
    winding = setTimeout(() => arriveAt(wanted), 1500)
    return
  }
  depth = Math.min(depth, wanted)
  write('replaceState')
  while (depth < wanted) {
    depth++
    write('pushState')
  }
}

function onPopState() {
  const entry = currentEntry()
  if (!entry) {
    // An address typed or followed while the app runs.
    const url = shownUrl()
    // A tab reads its query, such as a referrer, only when it loads.
    const openTab = Object.keys(parseUrl(url).query).length ? reLaunch : switchTab
    if (!navigateTo(url)) openTab(url)
    return arriveAt(depth + 1)
  }
  if (!winding) {
    const pages = stack.value.length
    if (entry.depth > depth) entry.trail.slice(pages).forEach(url => navigateTo(url))
    else if (entry.depth < pages) navigateBack(pages - entry.depth)
    else backTaker.value?.()
  }
  arriveAt(entry.depth)
}

/** Opens the pages of the current address, or `start` when it names none. */
export function startHistory(start: PageUrl) {
  const entry = currentEntry()
  if (!restore(entry?.trail ?? [shownUrl()])) restore([start])
  addEventListener('popstate', onPopState)
  watch([trail, wantedDepth], follow)
  arriveAt(entry?.depth ?? 1)
}
