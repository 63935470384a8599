// Links from one area into another arrive at the thing that was tapped.
import { expect, REGULAR, test, type App } from '../app'
import { HOTEL_PAGE, stored, VENUE_PAGE } from './steps'

const HOME = '/pages/tabBar/home/index'
const FEED = '/pages/tabBar/community/index'
const STORE = '/pages/main/supplier/store?id=701&hotel=1'
const PUSHES = '/pages/user/my/customer'

/** `taps` lead from the page to the one at `to`, below /pages/, which then says `shows`. */
const links: [from: string, taps: (string | RegExp)[], to: string, shows: string | RegExp][] = [
  [HOME, ['好物精选'], 'mall/goods-list/index', /岭南茶舍.*英德红茶礼盒/],
  [HOME, ['淘宝'], 'aggregationMall/list', '淘趣 红茶礼盒'],
  [HOME, ['去哪儿机票', '上海外滩汀澜酒店'], 'main/hotel/details', /上海外滩汀澜酒店.*大床房/],
  [HOTEL_PAGE, ['云端双人下午茶'], 'recreation/presell-details/index', '￥128'],
  [HOTEL_PAGE, ['游玩超低价'], 'recreation/details/index', '汤悦温泉水疗'],
  [HOTEL_PAGE, [/^积分商城/], 'mall/integral/list', '广式早茶券'],
  [VENUE_PAGE, ['立即领取', '客房预订'], 'main/hotel/details', '广州云栖江畔酒店'],
  [VENUE_PAGE, ['立即领取', '期卡订单'], 'recreation/alidityCard/list', '温泉 10 次卡'],
  [FEED, ['共享社区', '江景餐厅双人自助晚餐'], 'recreation/presell-details/index', '￥199'],
  [FEED, ['温泉门票 + 60 分钟精油按摩'], 'recreation/details/index', '￥238'],
  [PUSHES, ['酒店同款羽绒枕', '购买'], 'mall/details/index', /酒店同款羽绒枕.*库存/],
  ['/pages/travel/home/index', ['英德红茶礼盒 250g'], 'mall/details/index', /英德红茶礼盒.*库存/],
  [STORE, ['附近娱乐', '蓝湾恒温泳馆'], 'recreation/details/index', '蓝湾恒温泳馆'],
  [STORE, ['VIP商城', '英德红茶礼盒 250g'], 'mall/details/index', /英德红茶礼盒.*库存/],
  [FEED, ['共享社区', /豪华江景大床房/], 'main/hotel/details', '豪华江景大床房'],
  ['/pages/main/hotel-integral/balance', ['前往消费'], 'main/hotel/details', '广州云栖江畔酒店'],
]

// The taps are joined for the title, so a row with two of them reads as "from: first, second".
for (const [from, taps, to, shows] of links)
  test(`${from}: ${taps.join(', ')}`, async ({ app }) => {
    await app.open(from, { as: REGULAR, stored })
    // One after the other, because a later text may not be there until the earlier tap has done
    // its work.
    for (const text of taps) await app.tap(text)
    // Comes before the look at the text. In the row that taps 蓝湾恒温泳馆 the same words are expected
    // on arrival, so they could otherwise be found on the page that is being left.
    await app.at(`/pages/${to}`)
    await app.sees(shows)
    // Passes too when there is no dialog at all. An arrival that puts a message in front of the
    // page fails here.
    await expect(app.modal).toBeHidden()
  })

const MALL = '/pages/mall/home/index'

/** The picture at `place` of the page's carousel leads to the page at `to`. */
const slides: [from: string, place: number, to: string, shows: string][] = [
  [HOME, 2, 'main/hotel/details', '从化溪谷温泉山庄'],
  [MALL, 0, 'mall/introduce/dealer', '成为经销商'],
  [MALL, 1, 'mall/details/index', '荔水古镇一日游'],
  ['/pages/mall/goods-list/index?id=701', 1, 'mall/details/index', '广式双黄莲蓉月饼'],
  ['/pages/travel/home/index', 1, 'travel/attractions-tickets/details', '云溪山风景区'],
  ['/pages/recreation/home/index', 1, 'recreation/details/index', '跃动健身'],
  ['/pages/tabBar/ticketPackage/index', 1, 'ticketPackage/detail', '双月湾听海度假酒店'],
]

/** The slides turn by themselves, so the tap goes to the picture wherever it stands just now. */
const tapSlide = (app: App, place: number) =>
  app.top.locator('.van-swipe-item').nth(place).locator('img').dispatchEvent('click')

// `place` counts from zero and the title from one, so place 2 is called picture 3.
for (const [from, place, to, shows] of slides)
  test(`${from}: picture ${place + 1} of the carousel`, async ({ app }) => {
    await app.open(from, { as: REGULAR, stored })
    // The event goes straight to the image, without Playwright's checks that it is in view, at
    // rest and uncovered. Those could fail on a picture that has been turned away.
    await tapSlide(app, place)
    await app.at(`/pages/${to}`)
    await app.sees(shows)
    await expect(app.modal).toBeHidden()
  })

// Stands apart from the table because what it leads to is inside a frame, and has to be looked up
// there.
test('a picture of the home tab’s carousel opens an outside page', async ({ app }) => {
  await app.open(HOME, { as: REGULAR })
  await tapSlide(app, 1)
  await app.at('/pages/web-view/index')
  // Locators of the surrounding page do not reach into a framed document, so the way goes through
  // `frameLocator`.
  await expect(app.top.frameLocator('iframe').locator('body')).toContainText('当季出游指南')
})

test('a link to a list’s last tab brings that tab into sight on a narrow phone', async ({ app, page }) => {
  // Set before the page opens, so that its first layout is already the narrow one.
  await page.setViewportSize({ width: 320, height: 640 })
  await app.open('/pages/recreation/order/list?type=5', { as: REGULAR })
  // Being selected is not enough: nine tenths of the tab's area must lie within the viewport. Of a
  // tab 100 pixels wide, at most 10 may be cut off at the side.
  await expect(app.top.getByRole('tab', { name: '退款/售后', selected: true })).toBeInViewport({ ratio: 0.9 })
})
