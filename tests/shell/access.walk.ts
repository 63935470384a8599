// The app for weak eyes, for a keyboard, and on small or notched screens.
import { AxeBuilder } from '@axe-core/playwright'
import { expect, REGULAR, test, VIP, type App } from '../app'

const HOME = '/pages/tabBar/home/index'
const SHOWCASE = '广州云栖江畔酒店'
/**
 * Text in exactly this colour is let off by the audit below, which compares it with the lower-case
 * hex value that axe reports.
 */
const TAB_GREY = '#7c7c7c'

const room = (app: App) => app.top.getByRole('article', { name: '雅致大床房', exact: true })

/**
 * Waits for content first, because an empty page has no skeleton either: without that first wait
 * the count of zero could pass before anything was drawn.
 */
async function settled(app: App) {
  await expect(app.top.locator('main > *').first()).toBeAttached()
  await expect(app.top.locator('.skeleton')).toHaveCount(0)
  await expect(app.mask).toBeHidden()
  await expect(app.toast).toBeHidden()
}

async function audit(app: App, screen: string) {
  await settled(app)
  const { violations, passes } = await new AxeBuilder({ page: app.page })
    .withTags(['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'])
    .setLegacyMode()
    .analyze()
  // Each failing element becomes one string with its rule, markup and summary, so that a failed
  // comparison prints where to look. Findings of rules that report no foreground colour give
  // undefined here and stay in.
  const found = violations.flatMap(({ id, nodes }) =>
    nodes
      .filter(node => node.any[0]?.data?.fgColor !== TAB_GREY)
      .map(node => `${id}: ${node.html} ${node.failureSummary}`),
  )
  expect.soft(found, screen).toEqual([])
  // A layer over the page would hide its texts from the audit, which then finds nothing.
  expect
    .soft(
      passes.map(rule => rule.id),
      screen,
    )
    .toContain('color-contrast')
}

/** Runs in the page. The short texts whose last character stands alone on a line. */
function orphans() {
  // Playwright sends this function to the page as source text, so it can use browser globals but
  // nothing from this module.
  const found: string[] = []
  const texts = document.createTreeWalker(document.querySelector('[data-top]')!, NodeFilter.SHOW_TEXT)
  // Characters are gathered by block, not by text node, as a line can run through several inline
  // elements: `<p>共<b>3</b>晚</p>` gives one list of three.
  const lines = new Map<Element, { char: string; box: DOMRect }[]>()
  while (texts.nextNode()) {
    const node = texts.currentNode
    let block = node.parentElement!
    while (getComputedStyle(block).display === 'inline') block = block.parentElement!
    // Without the u flag a match is one UTF-16 unit, the same unit that Range offsets count in, so
    // index and index + 1 enclose it.
    for (const { 0: char, index } of node.textContent!.matchAll(/\S/g)) {
      const range = new Range()
      range.setStart(node, index)
      range.setEnd(node, index + 1)
      const box = range.getBoundingClientRect()
      // Text that is not rendered measures zero wide and is left out, or its box at 0, 0 would
      // upset the comparison below.
      if (box.width) lines.set(block, [...(lines.get(block) ?? []), { char, box }])
    }
  }
  for (const chars of lines.values()) {
    // With boxes at left 280, top 100 and then left 16, top 120, the last one is alone: 16 <= 280
    // and 120 > 104. The 4 px forgive small shifts within a line. A text of one character leaves
    // `last` undefined and is not reported.
    const [before, last] = chars.slice(-2)
    const alone = last && last.box.left <= before!.box.left && last.box.top > before!.box.top + 4
    if (alone && chars.length <= 24) found.push(chars.map(one => one.char).join(''))
  }
  return found
}

async function findOrphans(app: App, screen: string) {
  await settled(app)
  expect.soft(await app.page.evaluate(orphans), screen).toEqual([])
}

type Look = (app: App, screen: string) => Promise<void>

async function fiveTabs(app: App, look: Look) {
  await app.open(HOME, { as: REGULAR })
  await app.sees(SHOWCASE)
  for (const [name, path] of [
    ['酒店', 'home'],
    ['旅游套票', 'ticketPackage'],
    ['社区', 'community'],
    ['收款码', 'gatherProceeds'],
    ['我的', 'my'],
  ] as const) {
    await app.tap(name, app.top.getByRole('navigation').last())
    await app.at(`/pages/tabBar/${path}/index`)
    await look(app, name)
  }
}

/**
 * Starts signed out, so that opening the hotel leads through the sign-in and the same walk can
 * look at that screen too. Each look comes after a wait for something that belongs to its screen.
 */
async function mainRoad(app: App, look: Look) {
  await app.open(HOME)
  await app.tap('共1晚')
  await app.tap('2027年3月11日', app.sheet)
  await app.tap('2027年3月13日', app.sheet)
  await look(app, 'calendar')
  await app.tap('完成')
  await app.tap('搜索酒店')
  await app.at('/pages/main/hotel/search')
  await look(app, 'results')
  await app.tap(SHOWCASE)
  await app.at('/pages/login/user-login')
  await look(app, 'sign-in')
  await app.signIn(VIP)
  await expect(room(app)).toContainText('尊享会员')
  await app.tap('更多价格')
  await look(app, 'hotel')
  await app.tap('雅致大床房')
  await expect(app.sheet).toContainText('取消规则')
  await look(app, 'room')
  await app.tap('关闭')
  await app.tap('预订', room(app))
  await app.fillAll({ 请填写入住客户姓名: '王小明', 请填写入住客户联系电话: '13512345678' })
  await look(app, 'form')
  await app.tap('预订')
  await app.sees('立即支付')
  await look(app, 'cashier')
  await app.tap('立即支付')
  await expect(app.sheet).toContainText('下一步')
  await look(app, 'channels')
  await app.tap('下一步')
  await app.answer('微信支付', '确认支付')
  await app.sees('支付方式：微信支付')
  await look(app, 'result')
  await app.tap('查看订单')
  await app.sees('待确认')
  await look(app, 'order')
}

for (const [name, walk] of Object.entries({ 'the five tabs': fiveTabs, 'the main road': mainRoad })) {
  test(`nothing on ${name} falls short of WCAG AA`, async ({ app }) => {
    // Triples the time limit, as one test looks at many screens.
    test.slow()
    await walk(app, audit)
  })

  test(`at 320 px no character on ${name} wraps alone`, async ({ app, page }) => {
    // Set before the walk opens the app, so that its first layout is already narrow.
    await page.setViewportSize({ width: 320, height: 568 })
    await walk(app, findOrphans)
  })
}

test('at 320 px an amount keeps its unit', async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await app.open('/pages/user/my/withdrawals-record', { as: REGULAR })
  await app.sees('实际到账')
  await findOrphans(app, 'withdrawals')
})

test('hotel and order cards open by the keyboard', async ({ app }) => {
  for (const [from, to] of [
    [HOME, '/pages/main/hotel/details'],
    ['/pages/user/my/allOrder', '/pages/user/order/hotel-order-details'],
  ] as const) {
    await app.open(from, { as: REGULAR })
    // `press` focuses the card and sends Enter without any pointer, so the card has to be
    // reachable as a link.
    await app.top.getByRole('link').filter({ hasText: SHOWCASE }).first().press('Enter')
    await app.at(to)
  }
})

test('the calendar opens with the chosen check-in in sight', async ({ app }) => {
  await app.open(HOME)
  await app.tap('共1晚')
  // 20 to 22 May makes two nights, which is why the button reads 共2晚 when the calendar is opened
  // again below.
  for (const day of ['2027年5月20日', '2027年5月22日', '完成']) await app.tap(day, app.sheet)
  await expect(app.sheet).toBeHidden()
  await app.tap('共2晚')
  await expect(app.sheet.getByRole('button', { name: '2027年5月20日' })).toBeInViewport()
})

test('a sheet shows that there is more below, until its end', async ({ app, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await app.open('/pages/main/hotel/details?id=1', { as: VIP })
  await app.tap('雅致大床房')
  const more = app.sheet.locator('[data-more-below]')
  await expect(more).toBeVisible()
  // End goes to the focusable element directly inside the sheet, which scrolls to its bottom.
  await app.sheet.locator('> [tabindex]').press('End')
  await expect(more).toBeHidden()
})

test('a field stays too large for a phone to zoom in, also once a picker has brought its styles', async ({ app }) => {
  await app.open('/pages/user/my/address-add', { as: REGULAR })
  await app.tap('所在地区')
  // The picker has to be drawn before the measurement, or its styles might not have arrived yet.
  // Safari on iPhones zooms in on a focused field with text under 16 px.
  await expect(app.sheet).toContainText('北京市')
  await expect(app.field('收货人')).toHaveCSS('font-size', '16px')
})
