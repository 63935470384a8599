// Another app comes to the front for a moment, to look something up. What was begun here is still there.
import { expect, PARTNER, REGULAR, SHOP, test, VIP, type App } from '../app'
import { PARTNER_HOME, SHOP_HOME } from '../proceeds/steps'
import { stored } from './steps'

/**
 * `begin` leaves something half done, and `holds` says how to recognise it. The key completes the
 * title of the test. `holds` must only look and not change anything, since it runs both before and
 * after the look away.
 */
const cases: Record<string, { url: string; begin(app: App): Promise<unknown>; holds(app: App): Promise<unknown> }> = {
  'a keyword for partner goods': {
    url: '/pages/aggregationMall/search',
    begin: app => app.fill('输入商品关键字', '枕头'),
    holds: app => expect(app.field('输入商品关键字')).toHaveValue('枕头'),
  },
  'a keyword for packages in a chosen city': {
    url: '/pages/tabBar/ticketPackage/index',
    // The hotel of the new city is awaited before the keyword is typed, so that typing does not
    // fall into the change of city.
    async begin(app) {
      await app.tap('广州')
      await app.tap('杭州')
      await app.sees('杭州湖畔度假酒店')
      await app.fill('搜索', '湖畔')
    },
    holds: app => expect(app.field('搜索')).toHaveValue('湖畔'),
  },
  'how many of an article': {
    url: '/pages/mall/details/index?id=1',
    // One tap on the plus makes 2 out of the 1 it begins with. Had the sheet started over, the
    // field would show 1 again.
    async begin(app) {
      await app.tap('加入购物车')
      await app.tap('增加')
    },
    holds: app => expect(app.sheet.getByLabel('数量')).toHaveValue('2'),
  },
  'marks in the filter of a hotel list': {
    url: '/pages/main/hotel/search',
    // Takes the first control that can be marked, whichever that is, and never confirms the
    // filter: the mark lives in the open sheet.
    async begin(app) {
      await app.tap('综合筛选')
      await app.sheet.locator('[aria-pressed]').first().click()
    },
    // Exactly one. None would mean that the mark was lost, and the sheet itself must still be
    // there to be searched.
    holds: app => expect(app.sheet.locator('[aria-pressed=true]')).toHaveCount(1),
  },
}

for (const [what, { url, begin, holds }] of Object.entries(cases))
  test(`a look at another app keeps ${what}`, async ({ app }) => {
    await app.open(url, { as: VIP })
    await begin(app)
    // Shows that `begin` has taken effect, so that a failure after `lookAway` can be put down to
    // looking away.
    await holds(app)
    await app.lookAway()
    await holds(app)
  })

// Two stays are in play: 11 to 13, two nights, for the whole search, and 15 to 18, three nights,
// for one hotel's page. After the reload each must come back in its own place.
test('pages that the phone has dropped meanwhile are about the same city and nights again', async ({ app, page }) => {
  await app.open('/pages/tabBar/home/index', { as: VIP })
  await app.tap('广州')
  await app.tap('杭州')
  await app.tap('共1晚')
  await app.pickDays(11, 13)
  await app.tap('搜索酒店')
  await app.tap('龙井问茶山居')
  await app.sees('2晚')
  // For this hotel alone.
  await app.tap('离店')
  await app.pickDays(15, 18)
  await app.sees('3晚')
  // A reload stands for the dropped pages: whatever was held in memory is gone, for this page and
  // for those beneath it.
  await page.reload()
  await app.sees('3晚')
  await app.back()
  // The hotel is opened afresh from the list, so it takes the two nights of the search and not the
  // three chosen on its former page.
  await app.tap('龙井问茶山居')
  await app.sees('2晚')
  await app.back()
  await app.sees('龙井问茶山居')
  await app.back()
  await app.sees('2晚')
  await app.sees('杭州')
  // A start at the home tab is a new search.
  await page.reload()
  await app.sees('共1晚')
  await app.sees('广州')
})

// The sheet stays open across midnight, so the days already drawn in it have to be worked out
// again.
test('a calendar that lies open overnight knows the new day', async ({ app, page }) => {
  await app.open('/pages/tabBar/home/index')
  await app.tap('共1晚')
  const day = (number: number) => app.sheet.getByRole('button', { name: `2027年3月${number}日` })
  await expect(day(10)).toHaveText(/今天.*入住/)
  // Moves the date without firing timers, which leaves the return to the app as the occasion to
  // notice the new day.
  await page.clock.setSystemTime('2027-03-11T09:00:00+08:00')
  await app.lookAway()
  await expect(day(11)).toHaveText(/今天.*入住/)
  await expect(day(10)).toBeDisabled()
})

test('whoever takes up the phone again finds what is on sale at that hour, and the income of that day', async ({
  app,
  page,
}) => {
  // Two clocks must agree, the service's and the page's. The first is advanced by a difference,
  // which is read from the page and so has to be taken before the page's own clock is set. From
  // 20:00 to 21:00 that is 3,600,000 ms.
  async function returnAt(time: string) {
    await app.sandbox('control/advance-clock', { ms: Date.parse(time) - (await page.evaluate(() => Date.now())) })
    await page.clock.setSystemTime(time)
    await app.lookAway()
  }
  await app.open('/pages/main/hotel/rear-cubicle?id=1', { as: [VIP, SHOP, PARTNER] })
  await expect(app.card('限时甩卖双床房')).toContainText('未开售')
  await app.tap('限时甩卖双床房')
  await expect(app.sheet).toContainText('满房')
  await returnAt('2027-03-10T21:00:00+08:00')
  // Tapped in the sheet that was open before the sale began: it has to change from 满房 to bookable
  // without being opened again.
  await app.tap('预订', app.sheet)
  await app.at('/pages/main/hotel/generate')

  await app.goTo(SHOP_HOME)
  await app.sees('今日收益(元)193.7609')
  await app.goTo(PARTNER_HOME)
  await app.sees('今日收益(元)0.2528')
  await returnAt('2027-03-11T09:00:00+08:00')
  await app.sees('昨日收益(元)0.2528')
  // The shop's page lay beneath the partner's when the day changed, and must have turned its
  // income into yesterday's as well.
  await app.back()
  await app.sees('昨日收益(元)193.7609')
})

test('after a reload, a hotel’s stay still ends with its page, and its sharer still gets the order', async ({
  app,
  page,
}) => {
  // The sharer is planted in storage as the number 1002 and is expected in the order as the text
  // '1002'.
  await app.open('/pages/tabBar/home/index', { as: REGULAR, stored: { ...stored, SaleUserId: 1002 } })
  await app.tap('广州云栖江畔酒店')
  await app.tap('离店')
  await app.pickDays(15, 17)
  await app.tap('预订', app.card('雅致大床房'))
  await app.at('/pages/main/hotel/generate')
  await page.reload()
  await app.fillAll({ 请填写入住客户姓名: '王小明', 请填写入住客户联系电话: '13512345678' })
  await app.tap('预订')
  await app.pay()
  // The array has one entry, so exactly one order may have been sent. Fields that are not named
  // here are ignored.
  expect(app.sent('Order/HotelCreate')).toMatchObject([{ StartDate: '2027-03-15', iShareUserId: '1002' }])

  await app.tap('返回个人中心')
  await app.tap('酒店')
  await app.tap('共1晚')
  // A new stay, from 20 to 21. The hotel must open with it, and not with the 15th that was chosen
  // on its earlier page.
  await app.pickDays(20, 21)
  await app.tap('广州云栖江畔酒店')
  await app.sees(/入住\s*03.20/)
})
