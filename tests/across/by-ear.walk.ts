// Somebody listens to a screen reader, which clicks and never points.
import { expect, HOTEL, REGULAR, test, type App } from '../app'
import { stored, VENUE_PAGE } from './steps'

/** The names and descriptions that Chromium itself gives to what has this role. */
async function heard({ page }: App, role: string) {
  // The DevTools protocol gives the computed accessibility tree, which the page's own DOM does not
  // offer. It ties this helper to Chromium.
  const reader = await page.context().newCDPSession(page)
  // The query needs a node to start from; the document's root makes it cover the whole page.
  const { root } = await reader.send('DOM.getDocument')
  const { nodes } = await reader.send('Accessibility.queryAXTree', { nodeId: root.nodeId, role })
  await reader.detach()
  // Ignored nodes are not spoken. Name and description are joined by a space, so that one pattern
  // can span both.
  return nodes
    .filter(node => !node.ignored)
    .map(({ name, description }) => `${name?.value} ${description?.value ?? ''}`)
}

const cases: Record<string, { url: string; open?(app: App): Promise<unknown>; role: string; text: RegExp }> = {
  'what an order is about, and its state': {
    url: '/pages/user/my/allOrder',
    role: 'link',
    text: /待付款.*广州云栖江畔酒店/,
  },
  'a field by its placeholder': {
    url: '/pages/login/manage-login?type=0',
    role: 'textbox',
    text: /请输入手机号/,
  },
  'a day’s price': {
    url: VENUE_PAGE,
    // Runs after the page has opened and leads to the days, which the page does not show at first.
    async open(app) {
      await app.tap('立即领取')
      await app.tap('预订', app.card('草本足浴礼盒'))
    },
    role: 'button',
    text: /2027年3月\d+日.*￥\d/,
  },
}

for (const [what, { url, open, role, text }] of Object.entries(cases))
  test(`one hears ${what}`, async ({ app }) => {
    await app.open(url, { as: REGULAR, stored })
    await open?.(app)
    // The tree is a snapshot, so each poll reads it again until at least one entry matches.
    await expect.poll(() => heard(app, role)).toContainEqual(expect.stringMatching(text))
  })

test('a wheel says its units, and which option is chosen', async ({ app }) => {
  await app.open('/pages/merchantEnter/hotel/add-standard-room?id=1050', { as: [REGULAR, HOTEL] })
  await app.tap('是')
  await app.tap('开始时间')
  // `pressed: true` finds an hour only while it is the chosen one. So 00时 counts as hidden once
  // 02时 is chosen, even if the wheel still shows it.
  const hour = (name: string) => app.sheet.getByRole('button', { name, pressed: true })
  await expect(hour('00时')).toBeVisible()
  await app.tap('02时')
  await expect(hour('02时')).toBeVisible()
  await expect(hour('00时')).toBeHidden()
})

test('back from a page, one goes on at what led there, and each filter takes the focus', async ({ app }) => {
  await app.open('/pages/main/hotel/search', { as: REGULAR, stored })
  const hotel = app.top.getByRole('link', { name: '广州榕荫里精品酒店' })
  await hotel.click()
  await app.at('/pages/main/hotel/details')
  await app.back()
  // The locator is resolved again here, so it finds the link in the list as it stands after the
  // return.
  await expect(hotel).toBeFocused()
  for (const title of ['位置区域', '综合筛选']) {
    await app.top.getByRole('button', { name: title }).click()
    await expect(app.sheet).toBeFocused()
  }
})
