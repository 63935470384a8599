// What one role shows as a code or a poster, another can follow on a phone of their own.
import { expect, HOTEL, PROVIDER, RECREATION, REGULAR, SHOP, test, VIP, type App } from '../app'
import { HOTEL_PAGE, onOtherPhone, payAtSpa, stored, VENUE_PAGE } from './steps'

const VOUCHER_PAGE = '/pages/recreation/presell-details/index?id=4'
const WORKBENCH = '/pages/merchant/list'
const NEWCOMER = '13511112222'

/** Where the code on screen leads in the app, be it drawn by the service or by the phone. */
async function shownLink(app: App) {
  // More than one such picture can be on the page; the last in document order is taken.
  const code = app.top.locator('img[src*="/sandbox/qr"], img[src*="/sandbox/poster"], [data-text]').last()
  const drawn = await code.getAttribute('data-text')
  // A code without data-text is an image whose address carries the link in its `text` parameter.
  // The page's own address is the base, so a relative src works too.
  const link = drawn ?? new URL((await code.getAttribute('src'))!, app.page.url()).searchParams.get('text')!
  // The app's routes live in the hash: a link ending in #/pages/mall/details/index?id=2 gives
  // /pages/mall/details/index?id=2, which can be opened directly.
  return new URL(link).hash.slice(1)
}

/** A text, or a tap on one of two controls that read alike. */
type Tap = string | ((app: App) => Promise<void>)
/**
 * Limits the tap to the page's main part, for a label that also appears elsewhere on the screen.
 */
const onPage = (text: string) => (app: App) => app.tap(text, app.top.locator('main'))
const inSheet = (text: string) => (app: App) => app.tap(text, app.sheet)

/**
 * `taps` bring the code up. A guest who follows it reads `shows`, and `credits` names whoever showed it. `meanwhile` happens
 * before that.
 */
const codes: [
  name: string,
  from: string,
  taps: Tap[],
  shows: string | RegExp,
  credits?: string,
  meanwhile?: (app: App) => unknown,
][] = [
  ['a hotel’s poster', HOTEL_PAGE, ['分享赚钱'], /广州云栖江畔酒店.*雅致大床房/, 'fk_share_id=1002'],
  ['the poster of a recharge', '/pages/main/hotel-integral/charge?id=1', ['生成海报'], '赠 10 元'],
  [
    'the poster of goods',
    '/pages/mall/details/index?id=2',
    [onPage('分享')],
    /酒店同款羽绒枕.*库存/,
    'fk_user_id=1002',
  ],
  [
    'the code of a voucher’s option',
    VOUCHER_PAGE,
    ['立即领取', '平日两晚 含晚餐', '生成海报', '当面扫码'],
    /平日两晚 含晚餐.*1399/,
    'fk_scan_user_id=1002',
    // The options after this one change their places.
    app => app.desk('XX40', '下架'),
  ],
  [
    'a voucher’s poster',
    VOUCHER_PAGE,
    ['立即领取', '生成海报', inSheet('生成海报')],
    '平日两晚 含晚餐',
    'fk_scan_user_id=1002',
  ],
  [
    'a venue’s code of a period card',
    VENUE_PAGE,
    ['立即领取', '当面扫码'],
    /温泉 10 次卡.*提交订单/,
    'fk_user_id=1002',
  ],
  ['a provider’s invitation', '/pages/merchantEnter/service/partner/promotion-code', [], '服务商教程：298元', 'id=1'],
  ['the workbench’s poster of a product', WORKBENCH, ['生成海报'], '平日两晚 含晚餐', 'fk_scan_user_id=1002'],
  ['the workbench’s code of VIP cards', WORKBENCH, ['会员卡'], /广州云栖江畔酒店.*金卡/, 'fk_share_id=1002'],
]

// The table's expectations depend on the login below: most of its credits name user 1002, so
// another first role would need other numbers.
for (const [name, from, taps, shows, credits, meanwhile] of codes)
  test(`a guest follows ${name}`, async ({ app }) => {
    const commerData = { PoiID: 721, PoiName: '温泉', iHotelId: 1 }
    await app.open(from, { as: [VIP, PROVIDER], stored: { ...stored, commerData } })
    // A plain text is tapped wherever it is found; a function picks its own place for a label that
    // appears twice.
    for (const text of taps) await (typeof text === 'string' ? app.tap(text) : text(app))
    // The link is read before `meanwhile` runs. When the desk then withdraws another option, a
    // code already handed out must still lead to the option it was made for, not to whichever now
    // has its position.
    const link = await shownLink(app)
    await meanwhile?.(app)
    await onOtherPhone(app, link, NEWCOMER)
    await app.sees(shows)
    // Splitting at ? and & compares whole parameters: /p?id=1&x=2 becomes /p, id=1 and x=2. So
    // id=1 is not satisfied by id=12 or by fk_id=1.
    if (credits) expect(link.split(/[?&]/)).toContain(credits)
  })

for (const [name, from, taps] of [
  ['promotion code', '/pages/user/my/promotion-code', []],
  ['staff code', '/pages/merchant/manage', ['二维码管理', '小程序员工二维码生成', '生成二维码']],
] as const)
  test(`whoever signs up by a ${name} becomes a member of its owner`, async ({ app }) => {
    await app.open(from, { as: [VIP, HOTEL], stored: { HotelInfo: { HotelId: 1 } } })
    for (const text of taps) await app.tap(text)
    // The guest arrives by the code but registers later, from another tab of the app. Whoever
    // showed the code must be remembered across those steps.
    await onOtherPhone(app, await shownLink(app))
    await app.sees('推荐酒店')
    await app.page.getByRole('navigation').getByText('我的').click()
    await app.tap('请登录/注册')
    await app.signIn(NEWCOMER)
    await app.sees('135****2222')
    // Back as the owner of the code, whose member list must now hold the newcomer's masked number.
    await onOtherPhone(app, '/pages/user/my/myMember', VIP)
    await app.sees('135****2222')
  })

test('a hotel that applies by a provider’s card waits for that provider’s audit', async ({ app }) => {
  await app.open('/pages/merchantEnter/service/my-card', { as: PROVIDER })
  await onOtherPhone(app, await shownLink(app))
  // Submitting too early is deliberate: the form must name the missing picture. The second early
  // attempt, further down, does the same for the region.
  await app.tapFor('提交申请', '请上传酒店形象图')
  await app.cropPicture()
  await app.fillAll({
    请填写申请人的姓名: '何山',
    请填写申请人的手机号码: NEWCOMER,
    密码至少需要8位字符: 'fresh888',
    请填写酒店名称: '山间小筑',
    请填写酒店电话: '02081230000',
    请填写客服姓名: '小何',
    请填写客服电话: NEWCOMER,
    请填写手机验证码: '123456',
  })
  await app.tapFor('获取验证码', '短信发送成功')
  await app.tapFor('提交申请', '请选择酒店所在区域')
  await app.tap('确定')
  await app.tap('请点击标注酒店位置')
  await app.choosePlace()
  await app.tap('提交申请')
  await app.answer('申请已提交')
  // The desk finds the application by the applicant's phone number, so this must be the number
  // typed into the form.
  await app.desk(`RZ${NEWCOMER}-hotel`, '通过')

  await onOtherPhone(app, '/pages/merchantEnter/service/my-service-hotel', PROVIDER)
  // The desk's approval is not the last step; the hotel must appear with the provider whose card
  // was followed, marked for audit.
  await expect(app.card('山间小筑')).toContainText('审核')

  // Travellers can pass the new hotel on, too.
  await onOtherPhone(app, '/pages/merchantEnter/hotel/hotel-manage', NEWCOMER)
  await app.sees('山间小筑')
  // The new hotel's id is not known beforehand, so it is taken from what its back office stored
  // once the page showed its name.
  const { HotelId } = (await app.storage()).HotelInfo as { HotelId: number }
  await onOtherPhone(app, `/pages/main/hotel/details?id=${HotelId}`, VIP)
  await app.tap('分享赚钱')
  // The closing & keeps one id from passing for another: id=5& is not found in id=51&.
  expect(await shownLink(app)).toContain(`id=${HotelId}&`)
})

/**
 * Each entry places an order as the buyer and must end on the page that shows its code, because
 * the test below reads both the code and the order's address from there.
 */
const orderCodes: Record<string, (app: App) => Promise<unknown>> = {
  async 'a venue’s order'(app) {
    await app.open('/pages/recreation/order/list', { as: REGULAR })
    // The value returned by the payment tells the desk which order to confirm. The buyer looks at
    // the order after that confirmation.
    await app.desk(await payAtSpa(app), '确认订单')
    await app.tap('查看订单')
  },
  async 'a voucher'(app) {
    await app.open('/pages/recreation/presell-generate/index?id=1', { as: REGULAR })
    await app.fill('请输入联系人姓名', '林晓雨')
    await app.tap('增加')
    await app.tap('预订')
    await app.pay()
    // The gift coupons come a moment later, over the page.
    await app.tap('关闭')
    await app.tap('查看订单')
  },
}

for (const [name, showCode] of Object.entries(orderCodes))
  test(`a clerk signs in behind the code of ${name}, and the buyer sees what was redeemed`, async ({ app }) => {
    await showCode(app)
    const link = await shownLink(app)
    // The desk is asked repeatedly until its text contains the very link that the buyer's code
    // holds, so the two must agree to the letter.
    await expect.poll(async () => (await app.page.request.get('/sandbox/desk')).text()).toContain(link)
    // Kept now, because the next step leaves the buyer's page and the address is needed to return
    // to this order.
    const order = new URL(app.page.url()).hash.slice(1)

    // The clerk follows the code without a login. After signing in, 确认消费 is tapped with no further
    // navigation, so the login has to lead back to the scanned order.
    await onOtherPhone(app, link)
    await app.answer(/登录/)
    await app.fillAll({ 请输入手机号: RECREATION, 请输入密码: 'vennor888' })
    await app.tap('立即登录')
    await app.tap('确认消费')
    await app.fill('请填写核销数量', '1')
    await app.tap('确定')
    await app.answer('核销成功')

    await onOtherPhone(app, order, REGULAR)
    // The two kinds of order may word it differently, hence either verb. The 1 is the quantity the
    // clerk entered.
    await app.sees(/已(核销|使用)：1/)
  })

test('what needs the venue’s login finds it, whichever back office was entered last', async ({ app }) => {
  for (const url of [
    '/pages/recreation/card-merchant/index?order_no=1',
    '/pages/merchantEnter/recreation/presell-manage-details?id=1',
    '/pages/merchantEnter/recreation/pro-manage-details?ToUseParam=1',
    '/pages/merchantEnter/recreation/presell-manage',
    '/pages/merchantEnter/recreation/presell-upload?id=1',
  ]) {
    // Both logins are given for each address, so a page that picked the hotel's instead of the
    // venue's would end up asking to sign in.
    await app.open(url, { as: [RECREATION, HOTEL] })
    // A count of 0 for the login question would hold at once on a page still loading. Waiting for
    // the loading notice to go gives the question time to appear.
    await expect(app.top.getByRole('status').filter({ hasText: '数据加载中' })).toHaveCount(0)
    await expect(app.modal.filter({ hasText: '登录' }), url).toHaveCount(0)
    expect(await app.storage(), url).toHaveProperty('pushPresellToken')
  }
})

test('redeeming by hand without the venue’s login leads through that login', async ({ app }) => {
  // Neither role given here is the venue's, so redeeming must first ask for that login and then go
  // on to the venue's orders.
  await app.open('/pages/merchant/manage', { as: [VIP, PROVIDER] })
  await app.tap('手工核销')
  await app.answer(/登录/)
  await app.fillAll({ 请输入手机号: RECREATION, 请输入密码: 'vennor888' })
  await app.tap('立即登录')
  await expect(app.card('江景餐厅双人自助晚餐')).toBeVisible()
})

for (const browser of ['Android 14; MicroMessenger/8.0', 'iPhone; Safari/604.1', 'Macintosh; Safari/604.1'])
  test(`where only the menu of the browser saves a picture, whatever else does says so: ${browser}`, async ({
    app,
  }) => {
    // An init script runs before the page's own scripts, so they see this browser from the start.
    // The value is passed as an argument because the function runs in the page and cannot reach
    // the test's variables.
    await app.page.addInitScript(value => Object.defineProperty(navigator, 'userAgent', { value }), browser)
    await app.open('/pages/travelAround/service')
    const code = app.top.getByAltText('客服二维码')
    const opensMenu = (element: Element) =>
      element.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true, cancelable: true }))
    // dispatchEvent returns false when a listener calls preventDefault. True means that the page
    // leaves the browser's own menu free to open.
    expect(await code.evaluate(opensMenu)).toBe(true)
    // A press of 700 ms is a long one. Where the browser's menu does the saving, the page must not
    // add a message of its own.
    await code.click({ delay: 700 })
    expect(await app.toasts()).toEqual([])

    await app.open('/pages/merchantEnter/service/contract')
    await app.tapFor('下载合同', '请长按图片保存')
  })

test('WeChat’s browser, which downloads nothing, says which one does', async ({ app }) => {
  // The hint must stand alone: a toast beside it would report an outcome for a download that
  // cannot happen here.
  const isTold = async () => {
    await expect(app.modal).toContainText('在浏览器打开')
    expect(await app.toasts()).toEqual([])
  }
  await app.inWeChat()
  await app.open('/pages/merchantEnter/service/share-card?fk_service_id=1')
  await app.tap('添加到通讯录')
  await isTold()

  await app.open('/pages/gatherProceeds/commercial/extract', { as: SHOP })
  // These taps lead through the account form down to the letter of authorisation, whose download
  // must give the same hint.
  for (const text of ['6225********1234', '对公账户', '对私法人账户', '授权书']) await app.tap(text)
  await isTold()
})

test('a code can be scanned in a browser that darkens pages by itself', async ({ app, page }) => {
  await app.open('/pages/recreation/order/presell-list', { as: REGULAR })
  await app.card('待消费').click()
  const code = app.top.getByRole('img', { name: '二维码' })
  await code.waitFor()
  // Taken before darkening is switched on, as the measure for the second picture. The two must
  // match byte for byte, so the code may not change in any pixel.
  const light = await code.screenshot()
  // Forced darkening is reached through the DevTools protocol, which ties this test to Chromium.
  const browser = await page.context().newCDPSession(page)
  await browser.send('Emulation.setAutoDarkModeOverride', { enabled: true })
  expect(await code.screenshot()).toEqual(light)
})
