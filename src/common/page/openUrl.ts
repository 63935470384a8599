import {
  currentPage,
  isAlone,
  navigateBack,
  navigateTo,
  redirectTo,
  reLaunch,
  switchTab,
  type PageUrl,
  type QueryValues,
} from '@/host'
import { openInBrowser } from '@/platform/browser'

const moves = new Map<unknown, (url: PageUrl) => boolean>([
  ['switchTab', switchTab],
  ['redirectTo', redirectTo],
  ['reLaunch', reLaunch],
  ['navigateBack', () => navigateBack()],
])

/** Opens an address that is only known at run time: a page of the app, or a web address in the system browser. */
export function openUrl(url = '', mode?: string | number) {
  if (String(mode) === '-1') return
  if (mode) (moves.get(mode) ?? navigateTo)(url as PageUrl)
  else if (/^[/.]/.test(url))
    navigateTo(new URL(url, `app://app${currentPage().route.path}`).href.slice('app://app'.length) as PageUrl)
  else void openInBrowser(url)
}

/** One page back; a page that stands alone gives way to `fallback`. */
export const backOr = (fallback: PageUrl, query?: QueryValues) =>
  isAlone() ? switchTab(fallback) || redirectTo(fallback, query) : navigateBack()
