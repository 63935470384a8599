// The page stack and its five moves. A move gives false, and changes nothing, when its route is not one it may take.
import { computed, shallowReactive, shallowRef } from 'vue'
import { indicatorStage, modals, type Indicator } from '@/platform/dialogs'
import { hideKeyboard } from '@/platform/keyboard'
import { preview } from '@/platform/preview'
import { findRoute, HOME_TAB, type Route } from '@/routes'
import { pageUrl, parseUrl, type PageUrl, type Query, type QueryValues } from './address'

export type Moment = 'show' | 'ready' | 'hide' | 'reachBottom' | 'pullDown' | 'scroll' | 'resize'

export interface Page {
  readonly key: number
  /** Its route and query, as a reload opens it. */
  url: PageUrl
  readonly route: Route
  readonly query: Query
  title: string
  /** True from the moment it is taken off the stack. */
  closed: boolean
  readonly indicators: Indicator[]
  /** What the back key closes before the page itself, the last one first. */
  readonly backTakers: (() => void)[]
  /** Its open sheets and popups. */
  readonly covers: { hidesTabBar?: boolean }[]
  /** Counts the turns of its shield; see `usePage`. */
  shields: number
  readonly listeners: Set<{ moment: Moment; listener: (scrollTop: number) => unknown }>
  /** Sends its share card. */
  share?: () => unknown
  /** A pull from its top refreshes it. */
  pullsDown?: boolean
  scroller?: HTMLElement
  /** Holds its sheets and popups, above its title bar. */
  readonly layer: HTMLElement
}

let lastKey = 0

function createPage(url: string): Page | undefined {
  const { path, query } = parseUrl(url)
  const route = findRoute(path)
  return (
    route &&
    shallowReactive<Page>({
      key: ++lastKey,
      url: url as PageUrl,
      route,
      query,
      title: route.title,
      closed: false,
      indicators: shallowReactive([]),
      backTakers: shallowReactive([]),
      covers: shallowReactive([]),
      shields: 0,
      listeners: new Set(),
      layer: document.createElement('div'),
    })
  )
}

export const stack = shallowRef<Page[]>([])

/** Tab pages live on behind the stack, until `reLaunch` or `closeOthers`. */
const tabPages = shallowRef<Page[]>([])

/** In the order of their making: moving a mounted page in the document would lose its scroll position. */
export const livingPages = computed(() =>
  [...new Set([...tabPages.value, ...stack.value])].sort((a, b) => a.key - b.key),
)

export const currentPage = () => stack.value.at(-1)!

/** Changes the top page's address, and so what a reload finds: a secret goes, a choice comes. Its `query` stays. */
export function changeAddress(values: QueryValues) {
  const page = currentPage()
  page.url = pageUrl(page.route.path, { ...parseUrl(page.url).query, ...values })
}

/** Whether there is no page to go back to. */
export const isAlone = () => stack.value.length === 1

function setStack(pages: Page[], keptTabs = tabPages.value) {
  const before = livingPages.value
  tabPages.value = [...new Set([...keptTabs, ...pages.filter(page => page.route.isTabBar)])]
  stack.value = pages
  for (const page of before) page.closed = !livingPages.value.includes(page)
  indicatorStage.current = currentPage().indicators
  preview.value = undefined
  hideKeyboard()
  return true
}

/** The living tab page of an address, or a new one. */
function tabPage(url: string) {
  const page = tabPages.value.find(tab => tab.route.path === parseUrl(url).path) ?? createPage(url)
  return page?.route.isTabBar ? page : undefined
}

function stackOn(below: Page[], url: PageUrl) {
  const page = createPage(url)
  return !!page && !page.route.isTabBar && setStack([...below, page])
}

export function navigateTo(path: PageUrl, query?: QueryValues) {
  return stackOn(stack.value, pageUrl(path, query))
}

/** The same page may come with a key more or less, such as an order with the way in which it was paid. */
function isTwin(page: Page, url: PageUrl) {
  const { path, query } = parseUrl(url)
  const present = parseUrl(page.url).query
  return page.route.path === path && Object.keys(query).every(key => (present[key] ?? query[key]) === query[key])
}

/** Replaces the current page. A replaced tab leaves the home tab below, so that the back key does not quit the app. */
export function redirectTo(path: PageUrl, query?: QueryValues) {
  const url = pageUrl(path, query)
  const below = currentPage().route.isTabBar ? [tabPage(HOME_TAB)!] : stack.value.slice(0, -1)
  // Such as the page that asked for a sign-in: the fresh one stays, and back must not lead to its twin.
  if (below.length && isTwin(below.at(-1)!, url)) below.pop()
  return stackOn(below, url)
}

export function switchTab(path: PageUrl) {
  const page = tabPage(path)
  return !!page && setStack([page])
}

export function reLaunch(path: PageUrl, query?: QueryValues) {
  const page = createPage(pageUrl(path, query))
  return !!page && setStack([page], [])
}

/** Leaves the current page alone, as if a link had opened it. */
export const closeOthers = () => setStack([currentPage()], [])

/** A page that was opened alone, by a link, goes back to the home tab. */
export function navigateBack(count = 1) {
  if (!isAlone()) return setStack(stack.value.slice(0, Math.max(1, stack.value.length - count)))
  return !currentPage().route.isTabBar && switchTab(HOME_TAB)
}

/** Builds the stack from addresses, as a reload finds them. A page loads only when it first comes to the top. */
export function restore(urls: string[]) {
  const pages = urls.flatMap(url => createPage(url) ?? [])
  return pages.length > 0 && setStack(pages)
}

/** What takes the back key in place of the stack: a modal, else the top page's open sheet. */
export const backTaker = computed(() => {
  const modal = modals[0]
  return modal ? () => modal.answer(!modal.showCancel) : stack.value.at(-1)?.backTakers.at(-1)
})

export function pressBack() {
  if (backTaker.value) backTaker.value()
  else navigateBack()
}
