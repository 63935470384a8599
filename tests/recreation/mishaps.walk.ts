/*
 * Drives the recreation pages in a browser through bad moments: replies that are refused, held
 * back, lost or altered, stock that changes, payments that are broken off. A test opens a page,
 * arranges a fault for one service path and then taps as a user would. It ends on what the screen
 * shows and, often, on the forms that app.sent recorded. Order matters here: a fault has to be in
 * place before the tap or page load that sends its request.
 */
import { App, expect, RECREATION, REGULAR, test, VIP } from '../app'

const CARD_ORDERS = 'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrdersAsync'
const USE_CODE = 'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrderQrCode'
const RESERVE = 'ManageUser/AddPreSaleReservationRecord'

/**
 * The guest's name and phone are stored beforehand, with the phone equal to the account. Tests
 * that need another guest, or none, call app.open themselves.
 */
const open = (app: App, page: string, as = REGULAR) =>
  app.open(`/pages/recreation/${page}`, { as, stored: { realName: '林晓雨', Mobile: as } })

test('a venue tells of refusals, and a late reply never stands under another item', async ({ app }) => {
  await app.refuse('Activity/ReceiveCouponAsync', '已领完')
  await open(app, 'details/index?id=721')
  await app.tap('立即领取')
  await app.answer('已领完')
  await app.tapFor('立即领取', '领取成功')

  await app.refuse('presell/GetPresellPrice', '价格调整中')
  await app.tap('查看更多', app.top.locator('section').filter({ hasText: '超值预售' }))
  await app.tap('当面扫码', app.card('江景套房两晚通兑券'))
  await app.answer('价格调整中')

  const release = await app.hold('Fun/GetFunProduct')
  await app.tap('预订', app.card('草本足浴礼盒'))
  // The first tap may have laid a sheet over the list, and dispatchEvent sends the click without
  // the checks for visibility and cover that a real one makes.
  await app.card('夜场温泉门票').getByRole('button', { name: '预订' }).dispatchEvent('click')
  await app.tap('2027年3月11日')
  await release()
  await app.tap('去支付')
  // All three values belong to the ticket, which was opened last. Had the held reply won, the
  // address would carry the foot bath's id and price.
  await app.at('/pages/recreation/generate/index', { id: '7213', moneyid: '7213001', money: '98' })
})

test('the order form takes a chosen address once, and a late usual one does not replace it', async ({ app }) => {
  // This catches the form's own request for the usual address. The list page asks the same path
  // later and gets the reply set below, so the two answers arrive in reverse order.
  const release = await app.hold('ManageUser/ReceivingAddressList')
  await open(app, 'generate/index?id=7212&moneyid=7212001&money=68')
  await app.tap('发货')
  await app.tapFor('预订', '请填写收货地址')
  const other = { pk_id: 99, name: '周海', mobile: '13911112222', area: '广东省,深圳市,南山区', address: '海德三道8号' }
  await app.reply('ManageUser/ReceivingAddressList', { AddressList: [other] })
  await app.tap('请选择地址')
  await app.tap(/海德三道8号/)
  await app.at('/pages/recreation/generate/index')
  await release()

  await app.tap('自取')
  await expect(app.field('请输入联系人姓名')).toHaveValue('林晓雨')
  await app.fill('请输入联系人姓名', '周小海')
  await app.refuse('Fun/AddFunOrderAsync', '库存不足')
  await app.tap('预订')
  await app.answer('库存不足')
  await app.tap('发货')
  await app.tap(/海德三道8号/)
  await app.at('/pages/mall/address/shipping-list')
  // Going back without a pick must leave the address chosen earlier in place.
  await app.back()
  await app.tap('预订')
  await app.at('/pages/pay/tiny-confirm')
  const form = {
    contact_name: '周海',
    contact_mobile: '13911112222',
    AddressId: '99',
    address: '广东省深圳市南山区海德三道8号',
  }
  // toMatchObject compares the array's length too, so exactly two orders went out. The second
  // takes name and phone from the address, and joins the area without its commas to the street.
  expect(app.sent('Fun/AddFunOrderAsync')).toMatchObject([{ contact_name: '周小海' }, form])
  expect(app.sent('Fun/AddFunOrderAsync')[0]).not.toHaveProperty('AddressId')
  // The next room is not booked for whom this was sent to.
  expect(await app.storage()).toMatchObject({ realName: '林晓雨', Mobile: REGULAR })
})

test('an address that was chosen elsewhere and then deleted fills no order form', async ({ app }) => {
  await app.open('/pages/mall/address/shipping-list', { as: REGULAR })
  await app.tap(/林晓雨/)
  await app.at('/pages/tabBar/home/index')
  await app.goTo('/pages/user/my/address')
  // The list holds two addresses. Both go, since one that is left could fill the form as the usual
  // address and hide a remembered pick.
  for (const left of [1, 0]) {
    await app.tap('删除')
    await app.answer('是否删除该地址')
    await expect(app.top.getByRole('listitem')).toHaveCount(left)
  }
  await app.goTo('/pages/recreation/generate/index?id=7212&moneyid=7212001&money=68')
  await app.tap('发货')
  await app.sees('请选择地址')
})

// The empty name is a case of its own: a form that fills whatever is blank would write over a
// field that somebody has just cleared.
for (const typed of ['周小海', ''])
  test(`a late usual address, while somebody is in the field with the name "${typed}"`, async ({ app }) => {
    const release = await app.hold('ManageUser/ReceivingAddressList')
    await app.open('/pages/recreation/generate/index?id=7212&moneyid=7212001&money=68', { as: REGULAR })
    await app.fill('请输入联系人姓名', typed)
    await release()
    // The phone field shows that the late address did arrive. Without this wait the next check
    // could pass too early.
    await expect(app.field('请收入手机号码')).toHaveValue(REGULAR)
    await expect(app.field('请输入联系人姓名')).toHaveValue(typed)
    await app.tap('发货')
    await app.sees('天河区')
    await app.tap('预订')
    await app.at('/pages/pay/tiny-confirm')
    // A delivery goes to the person of the address, so the typed name counts for nothing here.
    expect(app.sent('Fun/AddFunOrderAsync')).toMatchObject([{ contact_name: '林晓雨', AddressId: '1' }])
  })

test('a usual address takes the place of no guest that the phone keeps', async ({ app }) => {
  const release = await app.hold('ManageUser/ReceivingAddressList')
  const stored = { realName: '王小明', Mobile: '13512345678' }
  await app.open('/pages/recreation/generate/index?id=7212&moneyid=7212001&money=68', { as: REGULAR, stored })
  await release()
  await app.tap('预订')
  await app.at('/pages/pay/tiny-confirm')
  const pair = { contact_name: stored.realName, contact_mobile: stored.Mobile }
  // Name and phone are checked as a pair, because a form that took one from storage and the other
  // from the address would mix two people.
  expect(app.sent('Fun/AddFunOrderAsync')).toMatchObject([pair])
})

/** Two vouchers, less the coupon that their page gives away. */
async function orderWithCoupon(app: App) {
  await open(app, 'presell-details/index?id=1', VIP)
  await app.tapFor('立即领取', '领取成功')
  await app.tap('立即抢购')
  await app.tap('增加')
  await app.tap('请选择优惠券')
  await app.tap(/美食尝鲜券/)
  await app.sees('378.00')
}

test('a coupon rests while the amount is below its threshold', async ({ app }) => {
  await orderWithCoupon(app)
  await app.tap('减少')
  await app.sees('199.00')
  // The coupon stays chosen but is worth 0 at 199, so raising the quantity brings its 20 yuan back
  // (398 - 20 = 378) without another choice.
  await app.sees('已选：优惠0元')
  await app.tap('增加')
  await app.sees('378.00')
  await app.tap('减少')
  await app.sees('199.00')
  await app.tap('预订')
  await app.at('/pages/pay/presell-confirm')
  expect(app.sent('Presell/AddOrder')[0]).not.toHaveProperty('vBuyOrderNo')
})

test('a coupon that rests does not hide one that fits', async ({ app }) => {
  await app.alter('Activity/GetActivityCouponsAsync', coupons => {
    const activityCouponProducts = [{ iProductId: 1, vProductName: '' }]
    // The copy has a threshold of 100 and covers product 1, so it fits a single voucher at 199,
    // where the first coupon rests.
    coupons.push({ ...coupons[0]!, vBuyOrderNo: '2', iUseAmount: 100, activityCouponProducts })
  })
  await orderWithCoupon(app)
  await app.tap('减少')
  // With another coupon that fits, the row invites a choice instead of telling of 0 yuan off.
  await app.sees('请选择优惠券')
  await app.tap('增加')
  await app.sees('已选：优惠20元')
})

test('a reward in per cent is told in yuan, and a former price of 0 is none', async ({ app }) => {
  // FirstPrice is a percentage here: 199 × 4.45 / 100 = 8.8555, which the pages show as 8.85, cut
  // off and not rounded up to 8.86.
  const voucher = { pk_id: 1, Product: '晚餐', Price: 199, OriginalPrice: 0, Type: '2', FirstPrice: 4.45, Inventory: 5 }
  for (const path of ['Presell/PmInfo', 'Presell/PListShow']) await app.reply(path, [voucher], Infinity)
  for (const page of [
    'presell-details/index?id=1',
    'presell-list/index?id=721&type=recreation',
    'details/index?id=721',
  ]) {
    await open(app, page)
    await app.sees(/推荐奖(励：?)?￥8.85/)
    await expect(app.top.locator('del')).toHaveCount(0)
  }
})

test('a product without an upper limit is sold in any number', async ({ app }) => {
  await open(app, 'generate/index?id=7214&moneyid=7214001&money=168')
  await app.tap('增加')
  await app.tap('增加')
  // Three at 168 make 504. A missing limit that was read as 0 would have stopped the count.
  await app.sees('504.00')
  await app.tap('预订')
  await app.at('/pages/pay/tiny-confirm')
  expect(app.sent('Fun/AddFunOrderAsync')).toMatchObject([{ num: '3' }])
})

test('a city without venues says so', async ({ app }) => {
  for (const path of ['Fun/FunImage', 'Fun/FindNeighFun']) await app.reply(path, [], Infinity)
  await open(app, 'home/index')
  await app.sees('未能找到相关数据')
  await app.sees('暂无推荐')
  await app.tap('更多')
  await app.at('/pages/recreation/more/index')
})

test('picks that were refused are asked for again, and a card tells only what is known', async ({ app }) => {
  await app.refuse('Fun/FunImage', '稍后再试', 1, 2)
  await app.reply('Fun/FindNeighFun', [{ PoiID: 1, PoiName: '新店', Price: 68, Rate: '', distance: null }])
  await open(app, 'home/index')
  // The pattern is anchored at both ends, so an empty rating or a null distance that left any text
  // on the card would fail it.
  await expect(app.card('新店')).toHaveText(/^\s*新店\s*￥68起\s*$/)
  await app.sees('稍后再试')
  await app.tap('重新加载')
  await app.sees('陶然手作工坊')
})

// At a price of 19.90 the first total tells the least quantity and the second tells the step: 1
// then 2, 2 then 3, or 2 then 4. An empty MinBuy counts as one.
for (const [rule, terms, totals] of [
  ['without a least quantity is sold one by one', { MinBuy: '' }, ['19.90', '39.80']],
  ['with one is sold in any number above it', { MinBuy: 2, bDoubleBuy: 'False' }, ['39.80', '59.70']],
  ['for two is sold in pairs', { MinBuy: 2, bDoubleBuy: 'True' }, ['39.80', '79.60']],
] as const)
  test(`a voucher ${rule}`, async ({ app }) => {
    await app.reply('Presell/PmInfo', [{ pk_id: 1, Product: '晚餐', Price: 19.9, MaxBuy: 6, ...terms }])
    await open(app, 'presell-generate/index?id=1')
    await app.sees(totals[0])
    await app.tap('增加')
    await app.sees(totals[1])
  })

test('an option that is off sale opens no form, and a refused order keeps its sharer', async ({ app }) => {
  await open(app, 'presell-details/index?id=4&fk_scan_user_id=9')
  await app.tapFor('立即领取', '领取成功')
  await app.tap('平日两晚 含晚餐')
  // The option goes off sale after it was picked, so this page still offers it and the next step
  // has to find out.
  await app.desk('XX42', '下架')
  await app.tap('立即抢购')
  await app.sees('该产品已下架')
  await app.back()
  await expect(app.top.getByRole('radio', { name: '含晚餐' })).toHaveCount(0)
  await app.tap('立即抢购')
  await app.refuse('Presell/AddOrder', '库存不足')
  await app.tap('预订')
  await app.answer('库存不足')
  // The sharer's id has to survive the refused order, or another try from this page would go out
  // without it.
  await app.at('/pages/recreation/presell-details/index', { fk_scan_user_id: '9' })
})

test('a venue’s order whose refund was refused can still be used', async ({ app }) => {
  await open(app, 'order/list?type=5')
  // The desk is told by this fourteen-digit number which order to act on. If the card shows none,
  // exec returns null and the test throws here.
  const number = /\d{14}/.exec((await app.card('退款审核中').textContent())!)![0]
  await app.desk(number, '拒绝退款')
  // Nothing stands in for a code that hasn't come.
  await app.page.route(/sandbox\/qr/, route => route.abort(), { times: 1 })
  await app.tap('中包欢唱 3 小时')
  await app.sees('退款拒绝')
  await app.tap('重新加载')
  const code = app.top.getByAltText('二维码')
  await expect(code).toBeVisible()
  // A picture that failed to load can still count as visible, but its natural width is 0.
  await expect(code).not.toHaveJSProperty('naturalWidth', 0)
})

test('a sale opens while its page is open', async ({ app, page }) => {
  await open(app, 'presell-details/index?id=8')
  await expect(app.top.getByRole('button', { name: '2027/03/13 开售' })).toBeDisabled()
  // 68 hours are 2 days and 20 hours, enough to run past the opening. Nothing reloads the page, so
  // its own countdown has to free the button.
  await page.clock.fastForward(68 * 3_600_000)
  await expect(app.top.getByRole('timer')).toHaveText('00天: 00时: 00分: 00秒')
  await expect(app.top.getByRole('button', { name: '立即抢购' })).toBeEnabled()
})

test('a day without an option drops the room, and each reservation is made once', async ({ app }) => {
  await open(app, 'order/presell-list')
  const order = { pk_id: 1, iPresellId: 4, SetMeal: '', iRemainingReservationNum: 2, ReservationCount: 0 }
  await app.reply('Presell/OrderInfo', [order])
  // Three replies are ready although two requests are expected, so a needless third one would
  // succeed and be caught by the count at the end.
  await app.reply(RESERVE, '27031014000001', 3)
  await app.refuse('Pay/GoPay', '支付通道维护中', 1, 3)
  await app.tap('线上预约')
  await app.tapFor('确认预约', '请选择预约日期')
  await app.tap('增加')

  // Without a room the day's sheet is just closed, and the summary has to go straight from the
  // date to the sum, with no room left over from the day before.
  async function choose(day: number, room?: string) {
    await app.tap(`2027年3月${day}日`)
    if (room) await app.tap(room)
    await app.tap(room ? '确定' : '关闭')
    await app.sees(`3月${day}日 ${room ?? '应付'}`)
    await app.tap('确认预约')
    await app.answer('需补差价￥120元', '支付')
  }
  // The third round repeats the first. It has to find that reservation again, although another day
  // came in between, and go straight to the payment.
  for (const [day, room] of [[13, '江景双床房'], [14], [13, '江景双床房']] as const) {
    await choose(day, room)
    await app.tap('下一步')
    await app.answer('支付通道维护中')
    await app.tap('关闭')
  }
  // Three payments were tried, but only two reservations went out. The day without a room is sent
  // with an iRoomId of 0.
  expect(app.sent(RESERVE)).toMatchObject([
    { dReservationTime: '2027-3-13', iRoomId: '2' },
    { dReservationTime: '2027-3-14', iRoomId: '0' },
  ])
})

test('the back key during a slow reservation asks for no money', async ({ app }) => {
  await open(app, 'order/presell-list')
  await app.tap('线上预约')
  await app.tap('2027年3月13日')
  await app.tap('江景大床房')
  await app.tap('确定')
  await app.tap('确认预约')
  await app.answer('需补差价', '支付')
  // The hold comes after the supplement was agreed to, so the back key is pressed while the
  // reservation itself is under way.
  const release = await app.hold(RESERVE)
  await app.tap('下一步')
  await app.back()
  await release()
  await expect(app.mask).toHaveCount(0)
  expect(app.sent('Pay/GoPay')).toEqual([])

  await app.tap('确认预约')
  await app.answer('需补差价', '支付')
  await app.tap('下一步')
  await app.answer('微信支付', '确认支付')
  await app.at('/pages/recreation/order/presell-list')
  // The abandoned try did make its reservation, so the second try pays for that one instead of
  // making another.
  expect(app.sent(RESERVE)).toHaveLength(1)
})

async function chooseDay(app: App) {
  await app.tap('2027年3月13日')
  await app.tap('江景大床房')
  await app.tap('确定')
}

/**
 * Stops at 下一步, as each caller has its own end: a refusal, a lost answer or a payment. The
 * supplement must be the sum on the screen, since the question repeats it.
 */
async function reserve(app: App, supplement = 60) {
  await app.tap('确认预约')
  await app.answer(`需补差价￥${supplement}元`, '支付')
  await app.tap('下一步')
}

test('a refused reservation is offered at its new supplement, and one without an answer is looked for', async ({
  app,
}) => {
  await open(app, 'order/presell-list')
  await app.tap('线上预约')
  await chooseDay(app)
  // The new price is set after the day was chosen at 60, so the page learns of the 80 only when it
  // asks again.
  await app.alter('ManageUser/GetRemainingReservationNum', days => {
    for (const day of days) if (day.iMakePrice === 60) day.iMakePrice = 80
  })
  await app.refuse(RESERVE, '补差价已变动')
  await reserve(app)
  await app.answer('补差价已变动')
  await app.sees('补差价：80元')
  // The sheet is still open, but nobody has agreed to the new one.
  await app.tap('下一步')
  // The user agreed to 60, so a tap on the open sheet has to ask again at 80. Declining sends no
  // reservation.
  await app.answer('需补差价￥80元', '取消')

  await app.lose(RESERVE)
  await reserve(app, 80)
  await app.answer('请先核对', '去核对')
  await app.at('/pages/recreation/order/presell-list')
  await app.back()
  await app.sees('补差价：60元')
  await reserve(app)
  await app.answer('微信支付', '确认支付')
  await app.at('/pages/recreation/order/presell-list')
  // These are the refused one and the lost one. The last round found the lost reservation and paid
  // for it.
  expect(app.sent(RESERVE)).toHaveLength(2)
})

test('whoever gives up a payment in a browser’s only window finds the reservation that stands', async ({
  app,
  page,
}) => {
  await open(app, 'order/presell-list')
  await app.tap('温泉房通兑券(平日 含双早)')
  await app.tap('线上预约')
  await chooseDay(app)
  await app.tap('确认预约')
  await app.answer('需补差价', '支付')
  // A window.open that returns null is what a blocked popup gives. The payment then has to take
  // over the app's only window.
  await page.evaluate(() => (window.open = () => null))
  await app.tap('支付宝支付')
  await app.tap('下一步')
  await app.answer('将在浏览器中打开新页面', '打开')
  await expect(page.getByRole('button', { name: '确认付款' })).toBeVisible()
  await page.goBack()
  await app.says('预约已提交，若尚未支付，请在预约明细中支付')
  await app.at('/pages/recreation/order/presell-list')
  const voucher = app.card('温泉房通兑券')
  await app.tap('查看详情', voucher)
  // One has stood there before.
  await expect(voucher.getByRole('button', { name: '去支付' })).toHaveCount(2)
})

test('a reservation that is being paid while the phone ends the app is not made anew', async ({ app, page }) => {
  await open(app, 'order/presell-list')
  await app.tap('线上预约')
  await chooseDay(app)
  await reserve(app)
  await expect(app.modal).toContainText('微信支付')
  // The reload ends the app in mid-payment: what was in memory is gone, so the reservation has to
  // be known from elsewhere.
  await page.reload()
  await app.says('预约已提交，若尚未支付，请在预约明细中支付')
  await app.at('/pages/recreation/order/presell-list')
})

test('after a lost order, its form gives up the coupon that it spent, and the page below is sold out', async ({
  app,
}) => {
  await orderWithCoupon(app)
  // The stock drops to 0 after the form was opened, so it shows only once the page below reads the
  // voucher anew.
  await app.alter('Presell/PmInfo', ([voucher]) => [{ ...voucher!, Inventory: 0 }], Infinity)
  await app.lose('Presell/AddOrder')
  await app.tap('预订')
  await app.answer('请先核对', '去核对')
  await app.at('/pages/recreation/order/presell-list')
  await app.back()
  // The full 398, twice 199: the lost order may have spent the coupon, so the form must not count
  // on it again.
  await app.sees('398.00')
  await app.back()
  await expect(app.top.getByRole('button', { name: '售罄' })).toBeDisabled()
})

test('the card orders are replaced on return and after a cancel, also by nothing', async ({ app }) => {
  await open(app, 'cardorder/list?type=2')
  await app.tap('健身季卡')
  await app.sees('期卡类型：季度卡')
  await app.back()
  // One request came from opening the list and one from the return. Polling is needed because the
  // second may go out after the page is back.
  await expect.poll(() => app.sent(CARD_ORDERS).filter(form => form.PageNumber === '1')).toHaveLength(2)
  await expect(app.cards).toHaveCount(1)
  await app.tap('取消订单')
  await app.answer('是否取消订单？')
  await app.sees('您还没有相关的订单')
  await expect(app.cards).toHaveCount(0)
})

test('a clerk who does not see the card takes no use off it', async ({ app }) => {
  const card = 'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrderAsync'
  const use = app.top.getByRole('button', { name: '确认消费' })
  await app.drop(card)
  await app.open('/pages/recreation/card-merchant/index?order_no=88', { as: RECREATION })
  await expect(app.top.getByRole('button', { name: '重新加载' })).toBeVisible()
  // As long as the card can't be read there is no button for a use, so nothing can be taken off a
  // card that the clerk hasn't seen.
  await expect(use).toHaveCount(0)
  await app.reply(card, [{ vOrderNo: '88', vCardName: '温泉月卡' }])
  await app.tap('重新加载')
  await app.sees('温泉月卡')
  await expect(use).toBeVisible()
})

test('valid cards tell of a missing code, and never read as expired', async ({ app }) => {
  await open(app, 'alidityCard/list?id=721')
  await app.refuse(USE_CODE, '期卡已冻结')
  await app.tap('立即使用')
  await app.answer('期卡已冻结')
  await app.reply(USE_CODE, '')
  await app.tap('立即使用')
  // Any text will do, but there has to be one: an empty code is a failure too, although the
  // request itself succeeded.
  await app.answer(/./)
  await expect(app.sheet).toHaveCount(0)

  await app.refuse(CARD_ORDERS, '系统繁忙')
  await app.tap('已失效')
  await expect.poll(() => app.sent(CARD_ORDERS)[1]).toMatchObject({ dValidDate: '2027/3/10', iState: '8' })
  // The refusal must also clear the valid cards, or they would stand under the expired tab.
  await expect(app.cards).toHaveCount(0)
})

test('a hotel that is named late turns the home to its class', async ({ app }) => {
  let answer = () => {}
  // A promise runs its executor at once, so answer already holds the resolver when it is called
  // below. Until then the intercepted reply waits.
  const asked = new Promise<void>(go => (answer = go))
  await app.intercept('Tour/SetHome', async route => {
    await asked
    await route.fulfill({ json: { StatusCode: 0, Message: '江畔酒店', Data: { SID: 'H7' } } })
  })
  await open(app, 'home/index?HotelId=1')
  // The home without a hotel has to be seen first, or the later change of class would go untested.
  await expect(app.card('跃动健身')).toBeVisible()
  answer()
  await app.sees('周边棋牌·KTV')
  await expect(app.card('星聚量贩KTV')).toBeVisible()
  await expect(app.card('跃动健身')).toHaveCount(0)
})

test('the rooms that a refusal names can be reserved, but not overnight', async ({ app }) => {
  await open(app, 'order/presell-list')
  await app.tap('线上预约')
  // The reply counts as a refusal by its StatusCode of 1, yet its Data names a room that can still
  // be taken.
  const Data = [{ Id: 5, iRoomId: 77, vRoomName: '候补房' }]
  await app.intercept('ManageUser/GetPreseRooms', route =>
    route.fulfill({ json: { StatusCode: 1, Message: '部分房型已满', Data } }),
  )
  await app.tap('2027年3月13日')
  await app.answer('部分房型已满')
  await app.tap('候补房')
  await app.tap('确定')
  await app.sees('应付：1张券')
  // The clock moves to the morning of the 14th while the form still holds the 13th, so the day has
  // to be checked again at the tap.
  await app.page.clock.setSystemTime('2027-03-14T09:00:00+08:00')
  await app.tapFor('确认预约', '预约日期已过，请重新选择')
})

test('a voucher opens from all of its body but the buttons, and a tab searches for the typed text', async ({ app }) => {
  await open(app, 'order/presell-list')
  await app.tap('查看详情')
  await expect(app.top.getByRole('button', { name: '查看详情', expanded: true })).toBeVisible()
  await app.top
    .getByText('预约明细：')
    .first()
    .click({ position: { x: 10, y: 5 } })
  await app.at('/pages/recreation/presell-order/details')
  await app.back()

  await app.fill('搜索商品名称/用户名称/订单编号', '套房')
  await app.tap('未消费')
  await expect.poll(() => app.sent('Presell/Ulist').at(-1)).toMatchObject({ Status: '0', Name: '套房' })
  // A single first page for this tab means that the typed text and the tab didn't each start a
  // search.
  expect(app.sent('Presell/Ulist').filter(form => form.Status === '0' && form.Page === '1')).toHaveLength(1)
})

test('a voucher that was used up on its page is so in the list, where what was open stays open', async ({ app }) => {
  await open(app, 'order/presell-list')
  await app.tap('查看详情', app.card('温泉房通兑券'))
  await app.tap('鲜牛肉火锅套餐(四人餐)')
  const number = /\d{14}/.exec(await app.top.getByText('消费编号：').innerText())![0]
  await app.desk(number, '核销一份')
  await app.desk(number, '核销一份')
  await app.lookAway()
  await app.sees('已核销：2')
  await app.back()
  await expect(app.card('鲜牛肉火锅套餐')).toContainText('已消费')
  // Details that were open have to stay open, so the list can't take in the change by starting
  // from scratch.
  await expect(app.card('温泉房通兑券').getByRole('button', { name: '查看详情', expanded: true })).toBeVisible()
})

test('a reservation that stood before is not taken for the one whose answer was lost', async ({ app }) => {
  await open(app, 'order/presell-list')
  await app.tap('线上预约')
  // The service has another one for this day, which is still to be paid.
  await app.tap('2027年3月27日')
  await app.tap('江景大床房')
  await app.tap('确定')
  // The intercept answers by itself, so the service never gets this request, unlike in the test
  // where only the answer is lost.
  await app.intercept(RESERVE, route => route.fulfill({ status: 500 }))
  await reserve(app)
  await app.answer('请先核对', '去核对')
  await app.at('/pages/recreation/order/presell-list')
  await app.back()
  await reserve(app)
  await app.answer('微信支付', '确认支付')
  await app.at('/pages/recreation/order/presell-list')
  // Both tries were sent. The older unpaid reservation for the same day must not pass for the one
  // that failed, or the user would pay for the wrong one.
  expect(app.sent(RESERVE)).toHaveLength(2)
})
