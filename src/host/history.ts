// Keeps the browser's history in step with the page stack. The stack moves at once; the history follows.
import { computed, nextTick, watch, type Ref } from 'vue'
import { HOME_TAB } from '@/routes'
import { parseUrl, type PageUrl } from './address'
import { backTaker, currentPage, navigateBack, navigateTo, reLaunch, restore, stack, switchTab } from './stack'

/** Each entry knows the pages up to it, so that a reload finds the whole stack. */
interface Entry {
  depth: number
  trail: PageUrl[]
  choices?: string
  between?: number
}

const trail = computed(() => stack.value.map(page => page.url))

/** An open sheet or modal has an entry of its own, so that the back key closes it even on the bottom page. */
const wantedDepth = computed(() => stack.value.length + (backTaker.value ? 1 : 0))

let depth = 1
/** The browser's own count, as of our last new entry. */
let length = 0
/** Entries between the current one and the lowest of its depth: those of a frame, and ours above them. */
let between = 0
let winding: ReturnType<typeof setTimeout> | undefined
let later: ReturnType<typeof setTimeout> | undefined

/** See `startHistory`. */
let choices: Ref<string>

/** From a step back until the next tap. A browser's back button skips entries added in between, and leaves the app. */
let untouched = false

const currentEntry = () => (Array.isArray(history.state?.trail) ? (history.state as Entry) : undefined)

/** The address bar's route. A query at the root, as links from outside have it, is meant for the home tab. */
const shownUrl = () => location.hash.slice(1).replace(/^\/\?/, `${HOME_TAB}?`) as PageUrl

function write(how: 'pushState' | 'replaceState', newDepth: number) {
  if (newDepth !== depth) between = 0
  const entry: Entry = { depth: newDepth, trail: trail.value.slice(0, newDepth), choices: choices.value, between }
  history[how](entry, '', `#${entry.trail.at(-1)}`)
  depth = newDepth
  if (how === 'pushState') length = history.length
}

/** A frame in a sheet adds entries of its own. One more of ours above them has the next step back close the sheet. */
export function stayAbove() {
  const added = history.length - length
  if (winding || added <= 0) return
  between += added + 1
  write('pushState', depth)
}

function arriveAt(newDepth: number) {
  clearTimeout(winding)
  winding = undefined
  if (newDepth !== depth) between = 0
  depth = newDepth
  // A sheet that was just told to close still counts until the next tick.
  void nextTick(follow)
}

/** Gives false when no entry lies there. */
function wind(steps: number): boolean {
  // In Safari's private windows `currentEntry` stays behind, so only Chromium is asked for it.
  if (!window.navigation?.currentEntry || navigator.vendor !== 'Google Inc.') {
    history.go(steps - between)
    return true
  }
  // Unlike `go`, this steps over a web view's own entries, and knows how many the browser has forgotten.
  const entries = navigation.entries().filter(entry => entry.sameDocument)
  const here = entries.indexOf(navigation.currentEntry!)
  const target = entries[Math.max(0, Math.min(here + steps, entries.length - 1))]!
  if (target === entries[here]) return false
  // It may forget the oldest one at this very moment.
  navigation.traverseTo(target.key).committed?.catch(() => navigation.entries().includes(target) || wind(steps))
  return true
}

function follow() {
  if (winding) return
  const wanted = wantedDepth.value
  if (depth > wanted && wind(wanted - depth)) {
    // No event comes when the browser drops the step.
    winding = setTimeout(() => arriveAt(wanted), 1500)
    return
  }
  try {
    write('replaceState', Math.min(depth, wanted))
    // The entry that was just left still lies ahead.
    if (depth < wanted && untouched && wind(wanted - depth)) {
      untouched = false
      winding = setTimeout(() => arriveAt(depth), 1500)
      return
    }
    while (depth < wanted) write('pushState', depth + 1)
  } catch {
    // Some browsers take only so many entries in ten seconds.
    clearTimeout(later)
    later = setTimeout(follow, 1000)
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
    // A tab leaves this entry ahead, and a page that takes it must not meet the address once more.
    write('replaceState', depth + 1)
    return arriveAt(depth)
  }
  if (!winding) {
    if (between) between--
    if (entry.depth > depth) entry.trail.slice(stack.value.length).forEach(url => navigateTo(url))
    // Safari goes two steps back from a message that came long after the last tap.
    else if (backTaker.value) backTaker.value()
    else if (entry.depth < depth) navigateBack(depth - entry.depth)
  }
  untouched = entry.depth < depth
  arriveAt(entry.depth)
}

/**
 * Opens the pages of the current address, or `start` when it names none. Pages that a reload finds get back what they
 * were about: the `choices` that the address does not tell. A start at the home tab begins anew.
 */
export function startHistory(start: PageUrl, chosen: Ref<string>) {
  choices = chosen
  const entry = currentEntry()
  if (!restore(entry?.trail ?? [shownUrl()])) restore([start])
  if (entry?.choices && currentPage().route.path !== HOME_TAB) choices.value = entry.choices
  addEventListener('popstate', onPopState)
  addEventListener('click', () => (untouched = false), true)
  watch([trail, wantedDepth, choices], follow)
  arriveAt(entry?.depth ?? 1)
  between = entry?.between ?? 0
}
