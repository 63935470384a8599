// What a page, or a component in it, can ask of the host. A page's setup is its "load".
import { inject, onScopeDispose, watch, type Component, type InjectionKey } from 'vue'
import { showIndicator } from '@/platform/dialogs'
import type { RoutePath } from '@/routes'
import { currentPage, type Moment, type Page } from './stack'

export const PAGE: InjectionKey<Page> = Symbol('page')

export type PageLoader = (path: RoutePath) => Promise<Component>

const REACH_BOTTOM = 150

export function nearBottom({ scroller }: { scroller?: Element | null }) {
  return !!scroller && scroller.scrollHeight - scroller.scrollTop - scroller.clientHeight <= REACH_BOTTOM
}

export const nextPaint = () => new Promise(painted => requestAnimationFrame(() => setTimeout(painted)))

export function announce(page: Page, moment: Moment, scrollTop = 0) {
  for (const one of [...page.listeners]) if (!page.closed && one.moment === moment) one.listener(scrollTop)
}

export function usePage() {
  const page = inject(PAGE)!
  const timers = new Set<ReturnType<typeof setTimeout>>()
  onScopeDispose(() => timers.forEach(clearTimeout))

  /** A timer that ends with the page. Gives the function that stops it. */
  function after(ms: number, step: () => unknown) {
    const timer = setTimeout(() => page.closed || step(), ms)
    timers.add(timer)
    return () => clearTimeout(timer)
  }

  /** Runs a move once this page is on top: made from below, it would take away the page that the user is looking at. */
  function whenOnTop(move: () => unknown) {
    if (page.closed) return
    if (currentPage() === page) return void move()
    const entry = { moment: 'show' as const, listener: () => page.listeners.delete(entry) && move() }
    page.listeners.add(entry)
  }

  return {
    key: page.key,
    query: page.query,
    /** Its route with its query. */
    url: page.url,
    layer: page.layer,
    /** On this page, also while another lies over it. Gives the function that hides it. */
    showIndicator: (title: string) => showIndicator(title, true, page.indicators),
    isClosed: () => page.closed,
    isOnTop: () => currentPage() === page,
    nearBottom: () => nearBottom(page),
    setTitle: (title: string) => void (page.title = title),
    scrollTo: (top: number, behavior?: ScrollBehavior) => page.scroller?.scrollTo({ top, behavior }),
    scrollBy: (distance: number) => page.scroller?.scrollBy(0, distance),

    after,
    /** Never ends on a page that was closed meanwhile. */
    pause: (ms: number) => new Promise<void>(over => after(ms, over)),
    whenOnTop,
    /** Takes no taps for a moment: a form calls it when its next step takes the place of the last one. */
    shield: () => void page.shields++,
    closeLayers: () => [...page.backTakers].reverse().forEach(close => close()),
    /** For leaving the page a moment after a toast. */
    leaveAfter: (ms: number, move: () => unknown) => after(ms, () => whenOnTop(move)),

    every(ms: number, step: () => unknown) {
      const timer = setInterval(() => (page.closed ? clearInterval(timer) : step()), ms)
      timers.add(timer)
      return () => clearInterval(timer)
    },
  }
}

function on<Listener extends (scrollTop: number) => unknown = () => unknown>(moment: Moment) {
  return (listener: Listener) => {
    const { listeners } = inject(PAGE)!
    const entry = { moment, listener }
    listeners.add(entry)
    onScopeDispose(() => listeners.delete(entry))
  }
}

/** Right after the load, on each return to the page, and when the app comes back to the screen. */
export const onShow = on('show')
/** Once, after the first show. */
export const onReady = on('ready')
export const onHide = on('hide')
/** When another page takes its place. A look at another app, which `onHide` hears of too, is no leaving. */
export function onLeave(listener: () => unknown) {
  const page = inject(PAGE)!
  onHide(() => currentPage() === page || listener())
}
export const onUnload = (listener: () => void) => onScopeDispose(listener)
export const onReachBottom = on('reachBottom')
/** Has the page refresh when it is pulled from its top. The indicator turns for half a second. */
export function onPullDown(listener: () => unknown) {
  inject(PAGE)!.pullsDown = true
  on('pullDown')(listener)
}
/** When its frame is another height, as after a turn of the phone. */
export const onResize = on('resize')
export const onPageScroll = on<(scrollTop: number) => unknown>('scroll')

/** Gives the title bar its share button. */
export function onShare(share: () => unknown) {
  inject(PAGE)!.share = share
}

function listWhile<Entry>(when: () => boolean, list: Entry[], entry: Entry) {
  watch(
    when,
    (holds, _, onCleanup) => {
      if (!holds) return
      list.push(entry)
      onCleanup(() => list.splice(list.indexOf(entry), 1))
    },
    { immediate: true },
  )
}

/** While `when` holds, the back key runs `close` and the page stays. `BottomSheet` and `PopupBox` do this themselves. */
export const useBackKey = (when: () => boolean, close: () => void) => listWhile(when, inject(PAGE)!.backTakers, close)

/** While `when` holds, the page is out of reach of the keyboard and of screen readers, as a mask keeps it from fingers. */
export const useCover = (when: () => boolean, hidesTabBar?: boolean) =>
  listWhile(when, inject(PAGE)!.covers, { hidesTabBar })
