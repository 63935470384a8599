/*
 * Walks through whole purchases on the recreation pages: a product from the choice of city to its
 * review, a voucher option with its reservation, and a period card with its merchant's side.
 * openSpa starts most of them at the same venue with its coupon taken. A table of purchases then
 * runs through one shared test, which compares form, cashier and order list and looks for the
 * sharer's id in the order. Each step builds on the order made before it, so steps can't be
 * swapped freely.
 */
import { App, expect, RECREATION, REGULAR, test, VIP } from '../app'

const VENUE = '/pages/recreation/details/index'

/**
 * sharer is appended to the query as it stands, so it brings its own ampersand, as in
 * &fk_user_id=9. Waiting for the message makes sure that the coupon is there before a test chooses
 * it.
 */
async function openSpa(app: App, as = REGULAR, sharer = '') {
  await app.open(`${VENUE}?id=721${sharer}`, { as, stored: { realName: '林晓雨', Mobile: as } })
  await app.tap('立即领取')
  await app.says('领取成功')
}

test('a product is sent to an address, paid, redeemed and reviewed', async ({ app }) => {
  await app.open('/pages/recreation/home/index', { as: REGULAR })
  // The trip to the other city ends where it began, since the rest of the test needs a venue
  // there.
  for (const [from, to, venue] of [
    ['广州', '深圳', '南山欢唱汇'],
    ['深圳', '广州', '跃动健身'],
  ] as const) {
    await app.tap(from)
    await app.at('/pages/recreation/location/index')
    await app.tap(to)
    await expect(app.card(venue)).toBeVisible()
  }
  await app.tap('桑拿.沐足')
  await app.sees('周边桑拿·沐足')
  await expect(app.card('跃动健身')).toHaveCount(0)
  await app.tap('汤悦温泉水疗', app.card('汤悦温泉水疗'))
  await app.tap('立即领取')
  await app.tap('预订', app.card('草本足浴礼盒'))
  await app.tapFor('2027年3月13日', '当前选择日期未销售')
  await app.tap('2027年3月14日')
  await app.tap('去支付')
  await app.tap('发货')
  await expect(app.top).not.toContainText('请选择地址')
  await app.doubleTap('预订')
  await app.sees('￥88')
  // The expected array has one entry, so the double tap may place only one order.
  expect(app.sent('Fun/AddFunOrderAsync')).toMatchObject([
    { num: '1', address: expect.stringMatching(/^广东省广州市/) },
  ])
  await app.pay()
  await app.sees('订单支付完成')
  const number = (await app.top.innerText()).match(/\d{14}/)![0]
  // The desk has to confirm and redeem the order before the buyer goes on to review it.
  for (const step of ['确认订单', '核销']) await app.desk(number, step)

  await app.tap('查看订单')
  await app.tap('去评价')
  // The tags have to come back as plain text in the list of comments, not as bold type.
  await app.fill('亲，环境舒服吗，写下感受吧~', '<b>很香</b>')
  await app.offerPictures('添加图片', ['food-1'])
  await app.sees('1 / 4')
  await app.tapFor('提交', '评价成功')
  await app.open('/pages/recreation/comment/list?id=721', { as: REGULAR })
  await app.tap('晒图')
  await expect(app.top).not.toContainText('小满')
  await app.sees('<b>很香</b>')

  await app.open('/pages/recreation/order/list?type=6', { as: REGULAR })
  await app.refuse('Fun/ConfirmFunOrderAsync', '稍后再试')
  // The first confirmation is refused and the order stays in the list, so the second round can
  // confirm it and leave the list empty.
  for (const end of ['稍后再试', '']) {
    await app.tap('确认收货')
    await app.answer('是否确认收货？')
    if (end) await app.answer(end)
  }
  await app.sees('您还没有相关的订单')
})

test('an option is bought with a coupon, and a reservation is paid once, after a cancelled try', async ({
  app,
  page,
}) => {
  await openSpa(app, VIP)
  await app.tap('查看更多', app.top.locator('section').filter({ hasText: '超值预售' }))
  await app.tap('江景套房两晚通兑券')
  await app.tapFor('周末两晚', '该产品已售罄')
  await app.tap('平日两晚 含晚餐')
  await app.tap('立即抢购')
  await app.tap('请选择优惠券')
  await app.at('/pages/member/coupon/select')
  // The form loads anew on the way back, and keeps the choice.
  await page.reload()
  await app.tap(/通兑券立减/)
  // The option costs 1399 and the coupon takes off 100.
  await app.sees('1299.00')
  await app.tap('预订')
  await app.sees('￥1299')
  await app.pay()
  await app.sees('通兑券立减X2')

  await app.open('/pages/recreation/order/presell-list', { as: VIP })
  await app.tap('线上预约')
  await app.tap('2027年3月13日')
  await app.tap('江景双床房')
  await app.tap('确定')
  // A look at another day must not move the reservation.
  await app.tap('2027年3月16日')
  await app.tap('关闭')
  await app.tap('确认预约')
  await app.answer('需补差价￥60元', '支付')
  await app.tap('下一步')
  await app.answer('微信支付', '取消')

  // The browser never tells that it was paid, so the reservation is asked.
  const opened = page.context().waitForEvent('page')
  // The listener for the new page is already waiting, as a page that opened before it was set up
  // would be missed.
  await app.tap('支付宝支付')
  await app.tap('下一步')
  const browser = await opened
  await browser.getByRole('button', { name: '确认付款' }).click()
  await expect(browser.getByText('付款成功')).toBeVisible()
  await browser.close()
  // The event plays the user's return to the app, which is the moment to ask whether the payment
  // went through.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await app.at('/pages/recreation/order/presell-list')
  await expect(app.top).not.toContainText('线上预约')
  // There is one reservation for two tries at payment, and it is still on the 13th after the look
  // at the 16th.
  expect(app.sent('ManageUser/AddPreSaleReservationRecord')).toMatchObject([
    { dReservationTime: '2027-3-13', iRoomId: '2' },
  ])
})

test('a period card is bought, and its merchant records a use', async ({ app }) => {
  await openSpa(app, VIP)
  await app.tap('预订', app.card('温泉 10 次卡'))
  await app.doubleTap('提交订单')
  await app.pay()
  await app.sees('订单支付成功')
  await app.open('/pages/recreation/alidityCard/list?id=721', { as: VIP })
  await app.tap('立即使用')
  const code = await app.sheet.locator('img').getAttribute('src')
  // The picture's address carries the content of the code in its text parameter. What follows the
  // # in there is the page that a scan opens.
  const path = new URLSearchParams(code!.split('?')[1]).get('text')!.split('#')[1]!

  expect(app.sent('LimitedTimeMembershipCard/AddLimitedTimeMembershipCardOrderAsync')).toHaveLength(1)

  // Opened without an account, so the merchant has to log in before the card shows.
  await app.open(path)
  await app.answer(/登录/)
  await app.fillAll({ 请输入手机号: RECREATION, 请输入密码: 'vennor888' })
  await app.tap('立即登录')
  await app.sees(/已使用0次\s+剩余10次/)
  // The exact reason stands in Messages, and that is the text expected below, not the general
  // Message.
  await app.intercept('LimitedTimeMembershipCard/UseLimitedTimeMembershipCard', route =>
    route.fulfill({ json: { StatusCode: 1, Message: '操作失败', Messages: ['今日已使用'] } }),
  )
  // A refusal takes nothing away, even if the card can't be read again.
  await app.drop('LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrderAsync', 2)
  await app.tap('确认消费')
  await app.answer('是否确认使用该期卡？')
  await app.answer('今日已使用')
  await app.sees(/已使用0次\s+剩余10次/)
  await app.tap('确认消费')
  await app.answer('是否确认使用该期卡？')
  await app.sees(/已使用1次\s+剩余9次/)
})

/**
 * One way to buy something: how to get from the venue to the order form, and what must stay the
 * same from there on.
 */
interface Road {
  choose(app: App): Promise<void>
  /** What stands in the form, at the cashier and in the list of orders. */
  name: string
  price: number
  orders: string
  sent: [path: string, form: object]
}

/**
 * Each entry pins the id of the choice that was made, so an order for another type, option or card
 * would fail.
 */
const roads: Record<string, Road> = {
  'a product in its dearer type': {
    async choose(app) {
      await app.tap('预订', app.card('夜场温泉门票'))
      await app.tap('尊享票')
      await app.tap('2027年3月12日')
      await app.tap('去支付')
    },
    name: '夜场温泉门票',
    price: 148,
    orders: 'order/list',
    sent: ['Fun/AddFunOrderAsync', { PriceId: '7213102', iShareUserId: '9' }],
  },
  'an option of a voucher, though one before it has gone off sale': {
    // Another option vanishes after the choice. A choice kept by its position would now slip to a
    // neighbour, and iPriceId 42 proves that it didn't.
    async choose(app) {
      await app.tap('查看更多', app.top.locator('section').filter({ hasText: '超值预售' }))
      await app.tap('江景套房两晚通兑券')
      await app.tap('平日两晚 含晚餐')
      await app.desk('XX40', '下架')
      await app.tap('立即抢购')
    },
    name: '平日两晚 含晚餐',
    price: 1399,
    orders: 'order/presell-list',
    sent: ['Presell/AddOrder', { iPriceId: '42', iShareUserId: '9' }],
  },
  'a period card': {
    choose: app => app.tap('预订', app.card('温泉月卡')),
    name: '温泉月卡',
    price: 699,
    orders: 'cardorder/list',
    sent: ['LimitedTimeMembershipCard/AddLimitedTimeMembershipCardOrderAsync', { iCardId: '2', iSaleUserId: '9' }],
  },
}

// The venue is opened with fk_user_id=9, and that 9 has to turn up in the order as iShareUserId
// or, for a card, as iSaleUserId.
for (const [what, { choose, name, price, orders, sent }] of Object.entries(roads))
  test(`${what} is sold as it was shown, for whoever shared the venue`, async ({ app }) => {
    await openSpa(app, REGULAR, '&fk_user_id=9')
    await choose(app)
    await app.sees(name)
    await app.sees(`${price}.00`)
    await app.top.getByRole('button', { name: /^(预订|提交订单)$/ }).click()
    await app.sees(`￥${price}立即支付`)
    const [path, form] = sent
    expect(app.sent(path)).toMatchObject([form])
    await app.open(`/pages/recreation/${orders}`, { as: REGULAR })
    await expect(app.card(name)).toContainText(String(price))
  })

test('a venue is found by name, and each code belongs to its own item', async ({ app, page }) => {
  await app.open('/pages/recreation/search/index', { as: REGULAR })
  await app.fill('关键字', '汤悦')
  await app.tap('汤悦温泉水疗')
  await app.tap('关闭')
  await app.tap('立即加入')
  await expect(app.sheet).toContainText('长按识别进入粉丝互动群')
  const download = page.waitForEvent('download')
  // Holding the button down for 700 ms makes this a long press, which has to save the picture.
  await app.sheet.locator('img').first().click({ delay: 700 })
  await download
  await app.tap('关闭')
  await app.tap('查看更多', app.top.locator('section').filter({ hasText: '超值预售' }))
  await app.tap('当面扫码', app.card('江景套房两晚通兑券'))
  await app.tap('全年通兑')
  await app.tap('生成二维码')
  await app.tap('1699元')
  await app.tap('关闭')
  await app.tap('当面扫码', app.card('夜场温泉门票'))
  await expect(app.sheet).toContainText('夜场温泉门票')
  // One request went out for each item. The ticket sends -1 and not the voucher's 3, so nothing
  // chosen for the first item is carried over.
  expect(app.sent('presell/GetProductQRCode').map(form => form.current)).toEqual(['3', '-1'])
})
