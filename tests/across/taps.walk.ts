// Hasty thumbs, with motion on: what a tap brings in or takes away moves nothing under the second one.
import type { Locator } from '@playwright/test'
import { expect, REGULAR, test, type App } from '../app'
import { VENUE_PAGE } from './steps'

/** Touches one spot twice. `across`: how far to its right end. `before` the second touch, something may have to happen. */
async function tapTwice({ page }: App, target: Locator, { across = 0.5, before = async () => {} } = {}) {
  // It stands still, and nothing lies over it.
  await target.click({ trial: true })
  // The box is measured once, before the first touch, so the second lands on the same spot even if
  // the target has moved or gone by then.
  const { x, y, width, height } = (await target.boundingBox())!
  const thumb = await page.context().newCDPSession(page)
  // Raw touch events ask nothing of the page, whereas a second `click` on the locator would look
  // the target up again and wait until it can be hit.
  const touch = async () => {
    const touchPoints = [{ x: x + width * across, y: y + height / 2 }]
    await thumb.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints })
    await thumb.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  }
  await touch()
  await before()
  await touch()
}

/** The thumbs of a busy machine are slower. */
const slowShield = ({ page }: App) =>
  page.addStyleTag({ content: '[class*=shield] { animation-duration: 2s !important }' })

const cross = (app: App) => app.top.getByRole('button', { name: '删除图片' }).first()

/**
 * The key ends the test's title, `hurry` goes as far as the double tap (and confirms where
 * needed), and `holds` checks what is left afterwards.
 */
const cases: Record<string, { url: string; hurry(app: App): Promise<unknown>; holds(app: App): Promise<unknown> }> = {
  'reserves the room that was meant, and names it': {
    url: '/pages/recreation/order/presell-list',
    async hurry(app) {
      await app.tap('线上预约', app.card('温泉房通兑券'))
      await app.tap('2027年3月20日')
      await tapTwice(app, app.sheet.getByRole('checkbox', { name: '江景大床房' }))
      await app.tap('确定')
    },
    holds: app => app.sees('江景大床房应付'),
  },
  'turns two months, also when the first has six weeks': {
    url: VENUE_PAGE,
    async hurry(app) {
      await app.tap('立即领取')
      await app.tap('预订', app.card('草本足浴礼盒'))
      await app.tap('下个月')
      // Here both touches must count: from March the single tap leads to April, and these two to
      // May and June. May 2027 begins on a Saturday, so its 31 days reach into six weeks.
      await tapTwice(app, app.sheet.getByRole('button', { name: '下个月' }))
    },
    holds: app => expect(app.sheet).toContainText('2027年 6月'),
  },
  'fetches a poster anew, and leaves it open': {
    url: '/pages/mall/details/index?id=2',
    async hurry(app) {
      // Used up after one request: the first poster fails, which brings up the button to load it
      // again, and the next request gets through.
      await app.page.route(/sandbox\/poster/, route => route.abort(), { times: 1 })
      await app.tap('分享', app.top.locator('main'))
      await tapTwice(app, app.sheet.getByRole('button', { name: '重新加载' }))
    },
    holds: app => app.sheet.getByAltText('二维码').click(),
  },
  'takes one picture off a post': {
    url: '/pages/tabBar/community/publish',
    async hurry(app) {
      await app.offerPictures('添加图片', ['room-1', 'room-2', 'room-3'])
      await tapTwice(app, cross(app))
    },
    holds: app => app.sees('2/9'),
  },
  'takes one picture off a review': {
    url: '/pages/recreation/order/comment',
    async hurry(app) {
      // Each round taps the tile by the count it shows and waits for the next count, so no upload
      // overtakes another. Three pictures less one leave "2 / 4".
      for (const [tile, then] of [
        ['添加图片', '1 / 4'],
        ['1 / 4', '2 / 4'],
        ['2 / 4', '3 / 4'],
      ] as const) {
        await app.offerPictures(tile)
        await app.sees(then)
      }
      await tapTwice(app, cross(app))
    },
    holds: app => app.sees('2 / 4'),
  },
  'files a post, and stays on its tab': {
    url: '/pages/tabBar/community/index',
    async hurry(app) {
      await app.tap('编辑', app.card('编辑'))
      await tapTwice(app, app.sheet.getByRole('button', { name: '提交' }), {
        across: 0.95,
        // The second touch waits until the sheet has left the document, so it falls on whatever
        // lies beneath the button's right end.
        before: () => app.sheet.waitFor({ state: 'detached' }),
      })
    },
    holds: app => app.at('/pages/tabBar/community/index'),
  },
  'goes to a letter of the cities, and chooses none': {
    url: '/pages/main/location/index?merchant=1',
    hurry: app => tapTwice(app, app.top.getByRole('button', { name: 'C', exact: true })),
    holds: app => app.at('/pages/main/location/index'),
  },
}

for (const [name, { url, hurry, holds }] of Object.entries(cases))
  test(`a double tap ${name}`, async ({ app }) => {
    // This has to come before `open`, since an init script runs only in documents loaded after it.
    // The slower shield is a style tag in the loaded document, so it has to come after.
    await app.keepMotion()
    await app.open(url, { as: REGULAR })
    await slowShield(app)
    await hurry(app)
    await holds(app)
  })

test('a page takes no hasty tap when it stands at last, however long its frame was empty', async ({ app, page }) => {
  await app.keepMotion()
  await app.open('/pages/tabBar/my/index')
  let arrive = () => {}
  const arrived = new Promise<void>(resolve => (arrive = resolve))
  // Holds back the code of the sign-in page until `arrive()` is called, so that its frame stands
  // empty for as long as the test likes.
  await page.route(/user-login[^/]*\.(vue|js)$/, route => arrived.then(() => route.fallback()))
  await app.tap('请登录/注册')
  await app.at('/pages/login/user-login')
  // The shield of the empty frame has to be over first. Only then is the next one slowed down, to
  // be still there when the content arrives.
  await expect(app.top.locator('[class*=shield]')).toBeHidden()
  await slowShield(app)
  arrive()
  const agreement = app.top.getByRole('button', { name: '《用户协议》' })
  await agreement.waitFor()
  // Without `force`, the click would wait until nothing covers the button, and would then rightly
  // open the agreement.
  await agreement.click({ force: true })
  await app.at('/pages/login/user-login')
})
