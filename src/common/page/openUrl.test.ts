// @vitest-environment jsdom
import { expect, test, vi } from 'vitest'
import { restore, stack } from '@/host/stack'
import { openUrl } from './openUrl'

/**
 * Checks where `openUrl` leads from a stack of two pages, the second on top. Each row names the
 * address, the mode and the stack that must remain.
 */
const [FIRST, SECOND, POLICY, MY] = ['main/hotel/search', 'login/user-login', 'login/policy', 'tabBar/my/index'].map(
  path => `/pages/${path}`,
)

// A relative address resolves against the page on top. `navigateBack` ignores the address, and
// `-1` does nothing. A move that does not suit its page, such as `switchTab` to the policy, leaves
// the stack alone.
test.each([
  [POLICY, undefined, [FIRST, SECOND, POLICY]],
  ['./policy?a=1', undefined, [FIRST, SECOND, `${POLICY}?a=1`]],
  [POLICY, 'redirectTo', [FIRST, POLICY]],
  [POLICY, 'reLaunch', [POLICY]],
  [POLICY, 'navigateBack', [FIRST]],
  [POLICY, '-1', [FIRST, SECOND]],
  [MY, 'switchTab', [MY]],
  [MY, undefined, [FIRST, SECOND]],
  [POLICY, 'switchTab', [FIRST, SECOND]],
  ['/pages/nowhere', 'reLaunch', [FIRST, SECOND]],
])('%s by %s leaves %j', (url, mode, pages) => {
  restore([FIRST!, SECOND!])
  openUrl(url, mode)
  expect(stack.value.map(page => page.url)).toEqual(pages)
})

test('only a web address goes to the browser', () => {
  const open = vi.spyOn(window, 'open').mockReturnValue({} as Window)
  for (const address of ['javascript:alert(1)', 'https://example.test/a', '']) openUrl(address)
  expect(open.mock.calls).toEqual([['https://example.test/a', '_blank']])
})
