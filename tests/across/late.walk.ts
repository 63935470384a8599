// What comes late must not push away what a finger is on its way to.
import { setTimeout as pass } from 'node:timers/promises'
import type { Page, Route } from '@playwright/test'
import { expect, REGULAR, test } from '../app'
import { HOTEL_PAGE, stored } from './steps'

/**
 * Stands in `brings` for the rows whose late reply delivers pictures, where there is no text to
 * look for.
 */
const SLIDES = '.van-swipe'

/** The reply that comes last, what it brings, and a control below that. */
const pages: [url: string, late: string, brings: string, control: string][] = [
  ['/pages/tabBar/home/index', 'base/AppCheck', 'text=聚合商城', '话费充值'],
  [HOTEL_PAGE, 'VIPCard/GetHotelVIPCardsAsync', 'text=会员价', '查看更多'],
  ['/pages/recreation/home/index', 'Fun/FunImage', SLIDES, '桑拿.沐足'],
  ['/pages/travel/home/index', 'ZIV_Exhibition/HotProductPois', SLIDES, '周边旅游'],
  ['/pages/mall/home/index', 'ManageUser/HotelVip', 'text=VIP 茶礼大礼包', '默认排序'],
  ['/pages/mall/goods-list/index?id=701', 'Supplier/SupplierRecommend', SLIDES, '个人中心'],
  ['/pages/mall/goods-list/my', 'ManageUser/GetMember', 'text=林晓雨', '我的客户'],
  ['/pages/mall/goods-list/my', 'base/AppCheck', 'text=机票订单', '我的客户'],
]

// The control is measured twice, with the arrival of `brings` between the two. Both looks at
// `brings` are needed: without the first, the late part might already have been counted in
// `before`; without the second, `place` might be read again before anything had moved.
for (const [url, late, brings, control] of pages) {
  test(`${control} stays where it is on ${url} when ${late} answers late`, async ({ app }) => {
    // Has to be set up before the page opens, or the reply could slip through ahead of it.
    const release = await app.hold(late)
    await app.open(url, { as: REGULAR, stored })
    const target = app.top.getByRole('button', { name: control, exact: true }).first()
    // Measured anew at each call, in pixels from the top of the viewport. An element that is not
    // visible has no box, and the test then fails here.
    const place = async () => (await target.boundingBox())!.y
    // Copies that are in the document but hidden do not count, here or after the release.
    await expect(app.top.locator(brings).filter({ visible: true })).toHaveCount(0)
    const before = await place()
    await release()
    await expect(app.top.locator(brings).filter({ visible: true }).first()).toBeVisible()
    // A shift up or down counts alike. From 500, a move to 523 passes and one to 524 fails.
    expect(Math.abs((await place()) - before)).toBeLessThan(24)
  })
}

// The script is stopped at the network, so the review has to be readable while the request for it
// hangs.
test('a review shows its text, and keeps its place, before the script that cleans it is there', async ({
  app,
  page,
}) => {
  // The empty function is only a start value. A promise runs its executor at once, so the real
  // `release` is in place before the route is set up.
  let release = () => {}
  const released = new Promise<void>(resolve => (release = resolve))
  // Requests that match all wait for the same promise. One that comes after the release goes
  // straight on.
  await page.route(/RichText/, route => released.then(() => route.continue()))
  await app.open('/pages/main/hotel/comment?id=1')
  // The last button is measured, since growth in the reviews above it would show in its position.
  const picture = app.top.getByRole('button', { name: '查看图片' }).last()
  const place = async () => (await picture.boundingBox())!.y
  await app.sees('位置很好找')
  const before = await place()
  release()
  // Marks the moment when the script has done its work. Measuring sooner would compare the page
  // with itself.
  await expect(app.top.locator('.rich-text').first()).toBeVisible()
  expect(Math.abs((await place()) - before)).toBeLessThan(24)
})

/** Only where a finger has scrolled to does the browser hold on. */
async function withFinger(page: Page) {
  // The protocol session exists in Chromium alone. Its touches go through the browser's own input
  // handling, which a `scrollTo` from a script does not.
  const finger = await page.context().newCDPSession(page)
  // The points are a rest parameter, so `touchEnd` sends an empty list: no finger is left on the
  // glass.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints })
  return async function flick() {
    await touch('touchStart', { x: 200, y: 750 })
    // Twelve moves, at 700, 650 and so on down to 150. The finger travels up by 600 pixels, which
    // scrolls the list towards its foot.
    for (let y = 700; y > 100; y -= 50) await touch('touchMove', { x: 200, y })
    await touch('touchEnd')
  }
}

test('a list leaves a service that is down in peace, and still heals by scrolling', async ({ app, page }) => {
  let down = true
  // Reads `down` when it answers, not when it is set up, so turning the flag later heals the
  // service without a new handler.
  const answer = (route: Route) => pass(30).then(() => (down ? route.fulfill({ status: 502 }) : route.fallback()))
  await app.intercept('Hotel/NearSale', answer, Infinity)
  await app.open('/pages/tabBar/home/index')
  await app.sees('数据加载失败')
  const flick = await withFinger(page)
  for (let times = 0; times < 3; times++) await flick()

  // Nobody touches the phone.
  await pass(3000)
  // At most four requests pass: room for the one at opening and one for each of the three flicks.
  // The three seconds before this are real time, since `pass` comes from Node and not from the
  // page's clock.
  expect(app.sent('Hotel/NearSale').length).toBeLessThan(5)

  // Lets the page's clock jump by `rest` milliseconds, then goes back to the top so that the flick
  // has a way to travel and reaches the foot afresh.
  async function tryAfter(rest: number) {
    await page.clock.fastForward(rest)
    await app.top.locator('main').evaluate(main => main.scrollTo(0, 0))
    await flick()
  }
  // Some minutes in a tunnel make the rests no longer.
  for (let times = 0; times < 4; times++) await tryAfter(60_000)
  down = false
  // After four more failures, eight seconds must still be enough. A rest that grew with each
  // failure would not be over yet, and no card would come.
  await tryAfter(8_000)
  await expect(app.cards.first()).toContainText('￥')
})

test('a long list stays where a flick to its foot has left it, whenever its next page comes', async ({ app, page }) => {
  await app.open('/pages/tabBar/home/index')
  await expect(app.cards.first()).toBeVisible()
  // Held only once the first cards are there, so that it catches the next page and not the first.
  const release = await app.hold('Hotel/NearSale')
  const list = app.top.locator('main')
  // Both numbers come from one evaluation, hence from the same moment.
  const place = () => list.evaluate(({ scrollTop, scrollHeight }) => ({ scrollTop, scrollHeight }))
  // What is left to scroll: a height of 2000, scrolled by 1200 in a window of 800, leaves 0.
  // Fractions of a pixel can remain, so the test asks for less than 1.
  const toFoot = () => list.evaluate(main => main.scrollHeight - main.scrollTop - main.clientHeight)

  const flick = await withFinger(page)
  await expect(async () => {
    await flick()
    expect(await toFoot()).toBeLessThan(1)
  }).toPass()

  const before = await place()
  await release()
  // Waits for the list to change at all. The exact comparison after it would otherwise pass before
  // the new rows are in.
  await expect.poll(place).not.toEqual(before)
  expect((await place()).scrollTop).toBe(before.scrollTop)
})
