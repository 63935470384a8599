// A page waits for what it is about. What merely completes it may hang, or get lost, and the page works all the same.
import type { Locator } from '@playwright/test'
import { expect, REGULAR, SHOP, test, type App } from '../app'
import { HOTEL_PAGE, stored, VENUE_PAGE } from './steps'

const TEAM = '/pages/main/team-meeting'
/**
 * The keys are those of the storage, so the object can be handed over as `keeps`. The form then
 * opens filled in, and `order` can follow at once.
 */
const guest = { realName: '王小明', Mobile: '13512345678' }

/**
 * What decides the course is whether there is an `enter`. With it, `from` loads undisturbed and
 * the trouble starts on the way to the next page; without it, the trouble is there before `from`
 * opens.
 */
interface Road {
  /** The page, or the one from which `enter` leads to it. */
  from: string
  enter?(app: App): Promise<unknown>
  as?: string
  /**
   * Laid over the common `stored` entries, so an equal key takes the value given here.
   */
  keeps?: object
  /** What only completes the page. */
  late: string
  /** What the traveller is there for. */
  use(app: App): Promise<unknown>
  /** What `late` then adds, where the page is still open. */
  brings?: string
}

/**
 * Getting as far as the question for a date shows that the venue can be booked while its other
 * part is missing.
 */
async function openCalendar(app: App) {
  await app.tap('立即领取')
  await app.tap('预订', app.card('草本足浴礼盒'))
  await expect(app.sheet).toContainText('请选择日期')
}

async function order(app: App) {
  await app.tap('预订')
  await app.at('/pages/pay/hotel-confirm')
}

const fillIn = (app: App) => app.fillAll({ 请填写入住客户姓名: '王小明', 请填写入住客户联系电话: guest.Mobile })

const roads: Record<string, Road> = {
  'a venue without its cards': {
    from: VENUE_PAGE,
    late: 'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardsAsync',
    use: openCalendar,
    brings: '有效期卡',
  },
  'a venue without its vouchers': {
    from: VENUE_PAGE,
    late: 'Presell/PListShow',
    use: openCalendar,
    brings: '超值预售',
  },
  'a flight order without its state': {
    from: '/pages/airTicket/order/list',
    // The list of flight orders needs the same endpoint that is `late` here. It must have its rows
    // before the reply is held, or there would be nothing to tap.
    enter: app => app.tap('广州 → 北京'),
    late: 'ManageUser/FlightOrderList',
    async use(app) {
      await app.tap('退改签规则说明')
      await expect(app.sheet).toContainText('不得签转')
    },
    brings: '出票完成',
  },
  'a storefront without its name': {
    from: '/pages/main/supplier/hotel-list?id=702',
    late: 'Supplier/GetInfo',
    // Leaves the storefront, so the row has no `brings`: the name would arrive on a page that is
    // no longer in front.
    async use(app) {
      await app.tap('增城白水云舍')
      await app.at('/pages/main/hotel/details')
    },
  },
  "a shop's own rates without the usual ones": {
    from: '/pages/gatherProceeds/selfHelp/businessCarnet?getid=1',
    as: SHOP,
    keeps: { newCommercial: { id: 11 } },
    late: 'system/getMerchantRate',
    async use(app) {
      await app.sees('中式正餐')
      await app.tap('保存并下一步')
      await app.sees('法人信息')
    },
  },
  'the form of a room without the last guest': {
    from: HOTEL_PAGE,
    enter: app => app.tap('预订', app.card('雅致大床房')),
    late: 'Person/Info',
    use: app => fillIn(app).then(() => order(app)),
  },
  'the form of team rooms without the last guest': {
    from: `${TEAM}/team-hotel-details?id=1`,
    enter: app => app.tap('预订', app.card('团队大床房')),
    late: 'Person/Info',
    use: app => fillIn(app).then(() => order(app)),
  },
  'the form of a meeting room without the last guest': {
    from: `${TEAM}/meeting-hotel-details?id=1`,
    // A meeting room wants a part of the day first. That belongs to the way in, since the form
    // comes after it.
    async enter(app) {
      await app.tap('预订', app.card('大宴会厅'))
      await app.tap('晚上：20:00-24:00')
      await app.tap('确定')
    },
    late: 'Person/Info',
    // Ends with a message to answer and not on the payment page, which is why `order` does not
    // serve here.
    async use(app) {
      await fillIn(app)
      await app.tap('预订')
      await app.answer('订单提交成功')
    },
  },
  "a code's room without the cards that one holds": {
    from: '/pages/main/hotel/generate?fk_room_id=1010&iHotelId=1&StartTime=2027-03-11&EndTime=2027-03-13',
    keeps: guest,
    late: 'VIPCard/GetHotelVIPCardOrdersAsync',
    use: order,
  },
  "a code's room without the cards on sale": {
    from: '/pages/main/hotel/generate?fk_room_id=1010&iHotelId=1&StartTime=2027-03-11&EndTime=2027-03-13',
    keeps: guest,
    late: 'VIPCard/GetHotelVIPCardsAsync',
    use: order,
  },
  "gift coupons without the hotels' coupons": {
    from: '/pages/member/coupon/select?type=present',
    late: 'VIPCard/GetUserVipCashCouponsAsync',
    async use(app) {
      await app.tap('点击查看指定使用产品')
      await app.tap(/云端双人下午茶/)
      await app.at('/pages/recreation/presell-details/index')
    },
  },
}

/** A short list asks for its next page at once, and must not meet what is meant for the page above. */
async function comesToRest({ page }: App, rows: Locator) {
  // Idle means that the network has been quiet for half a second, so a further page of the list
  // has been fetched by then. The visible row comes first, as quiet alone could also mean that
  // nothing was asked for yet.
  await expect(rows.first()).toBeVisible()
  await page.waitForLoadState('networkidle')
}

// Each road is walked twice, once with the reply held back and once with it lost.
for (const [name, { from, enter, as = REGULAR, keeps, late, use, brings }] of Object.entries(roads))
  for (const fate of ['hold', 'lose'] as const)
    test(`${name}, ${{ hold: 'which hangs', lose: 'which is lost' }[fate]}`, async ({ app }) => {
      const open = () => app.open(from, { as, stored: { ...stored, ...keeps } })
      // Must be finished before the next line, or the list's own requests would be caught.
      if (enter) await open().then(() => comesToRest(app, app.cards))
      const release = await app[fate](late)
      // Without an `enter`, this is where the page is opened for the first time, with the trouble
      // already set.
      await (enter ?? open)(app)
      await use(app)
      // Only a held reply can be let go. For a lost one there is no such function, and the look
      // for `brings` is skipped with it.
      await release?.()
      if (release && brings) await app.sees(brings)
      // Guards the test itself: had the page never asked for `late`, the road would have been
      // walked without any trouble and proved nothing.
      expect(app.sent(late)).not.toEqual([])
    })

const FARES = '/pages/airTicket/flight-detail/index?dpt=PEK&arr=SHA&date=2027-03-10&flightNum=MF7379&dptDate={"day":10}'

/**
 * `unsaid` is what the page might wrongly claim from an empty answer, `then` what it says once the
 * answer is there. They may be the same text, where its mere presence before the reload would be
 * the fault.
 */
const lost: [from: string, way: string, late: string, unsaid: string, then: string][] = [
  ['/pages/travelAround/list', '荔水古镇 游船 + 水乡午餐', 'Jutk/GetProductPriceList', '已售罄', '立即抢购'],
  ['/pages/recreation/home/index', '跃动健身（天河店）', 'Fun/NewPeripheralFunDetail', '无', '特色介绍'],
  ['/pages/airTicket/order/list', '广州 → 北京', 'ManageUser/FlightOrderList', '去支付', '退票'],
  [FARES, '预订', 'Flight/Passenger', '请填写乘机人姓名 必填', '请填写乘机人姓名 必填'],
  ['/pages/travel/attractions-tickets/index', '云溪山风景区', 'ZIV_Exhibition/NewPeripheralTourDetail', '无', '成人票'],
  ['/pages/mall/integral/list?id=1', '立即兑换', 'MembershipPointOrder/GetPointProductInfoAsync', '兑换', '兑换'],
  ['/pages/tabBar/my/index', '我的会员', 'ManageUser/MyUserCustomer', '我的会员：0人', '我的会员：3人'],
]

for (const [from, way, late, unsaid, then] of lost)
  test(`${way}: nobody says ${unsaid} of what was lost, and it can be asked for again`, async ({ app }) => {
    await app.open(from, { as: REGULAR, stored })
    await comesToRest(app, app.top.getByText(way))
    await app.lose(late)
    await app.tap(way)
    // The whole text has to match. Otherwise 兑换 would also be found in 立即兑换, and 无 in any longer
    // sentence.
    const says = (text: string) => app.top.getByText(text, { exact: true })
    await expect(says('重新加载')).toBeVisible()
    // Comes after the wait for 重新加载, since on a page that is still blank a count of zero would
    // pass at once.
    await expect(says(unsaid).or(says(then))).toHaveCount(0)
    // This second request has to get through, as `then` can only come from its answer.
    await app.tap('重新加载')
    await expect(says(then)).toBeVisible()
  })
