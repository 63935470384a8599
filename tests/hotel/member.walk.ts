import { cards } from '../../sandbox/data/membership'
import { expect, REGULAR, test, VIP, type App } from '../app'

const CREATE = 'VIPCard/AddHotelVIPCardOrderAsync'
const CLAIM = 'VIPCard/AddUserVipCashCouponAsync'
const ORDERS = 'VIPCard/GetHotelVIPCardOrdersAsync'
const RESULT = '/pages/member/buy/paySuccess'
const POINTS = '/pages/main/hotel-integral'

const FREE = 11
const GOLD = 12

function openCard(app: App, id: number, { as = REGULAR, cardId = id } = {}) {
  const member_cardInfo = cards.find(card => card.record.Id === id)!.record
  return app.open(`/pages/member/buy/detail?cardId=${cardId}`, { as, stored: { member_cardInfo } })
}

test.describe('a VIP card', () => {
  test('is chosen at the hotel, paid, and its coupons are claimed', async ({ app }) => {
    await app.open('/pages/main/hotel/details?id=1', { as: REGULAR })
    await app.tap('赠送290元现金券', app.top.getByRole('dialog', { name: '会员卡' }))
    await app.at('/pages/member/buy/detail', { cardId: '12' })
    await app.sees(/会员金卡.*押金100元.*14:00.*优惠说明：仅限/)

    await app.tap('99元 购买使用')
    await app.tap('下一步')
    await app.answer('￥99.00', '确认支付')
    await app.at(RESULT)
    const { OrderNumber, OrderId } = app.query()
    expect(app.sent(CREATE)).toMatchObject([{ iVIPCardId: '12', iNum: '1', iShareUserId: '0' }])
    expect(app.sent('Pay/GoPay')).toMatchObject([{ OrderNumber, OrderId, OrderType: '11', PayChannel: '0' }])
    await app.sees(/实付金额：￥99支付时间：2027-03-10 14:0\d:\d\d/)

    await expect(app.sheet).toContainText(/20元现金券x2.*50元现金券x3.*100元现金券x1.*￥290/)
    await app.tap('立即领取')
    await app.says('领取成功')
    await expect(app.top.getByText('领取优惠券')).toBeHidden()

    await app.tap('查看订单')
    await app.tap(`订单编号：${OrderNumber}`)
    await app.at('/pages/member/order/detail', { orderId: OrderId!, hotelName: '广州云栖江畔酒店' })
    await app.sees(/付款金额：99.*会员卡类型：金卡.*赠送现金卷：\s*290元/)
    await app.back()
    await app.back()
    await app.at('/pages/main/hotel/details')
  })

  test('is credited to whoever shared the hotel', async ({ app }) => {
    await app.open('/pages/main/hotel/details?id=1&iShareUserId=1002', { as: REGULAR })
    await app.tap('赠送290元现金券', app.top.getByRole('dialog', { name: '会员卡' }))
    await app.tap('99元 购买使用')
    await expect.poll(() => app.sent(CREATE)).toMatchObject([{ iShareUserId: '1002' }])
  })

  test('that is free needs no payment; its coupons wait through a refused claim', async ({ app }) => {
    await openCard(app, FREE)
    const release = await app.hold(CREATE)
    const buy = app.top.getByRole('button', { name: '0元 购买使用' })
    await expect(app.top).not.toContainText('优惠说明')
    await buy.click()
    await buy.dispatchEvent('click')
    await release()
    await app.at(RESULT)
    expect(app.sent(CREATE)).toHaveLength(1)
    expect(app.sent('Pay/GoPay')).toEqual([])

    await app.refuse(CLAIM, '活动太火爆')
    await app.tap('立即领取')
    await app.says('活动太火爆')
    await expect(app.sheet).toBeVisible()
    await app.back()
    await app.tap('领取优惠券')
    await app.tap('立即领取')
    await app.says('领取成功')
  })

  test('keeps its one order through a cancelled and a refused payment', async ({ app }) => {
    await openCard(app, GOLD)
    await app.tap('99元 购买使用')
    await app.tap('下一步')
    await app.answer('￥99.00', '取消')

    await app.refuse('Pay/GoPay', '商户暂停收款')
    await app.tap('下一步')
    await app.answer('商户暂停收款')
    await app.says('支付失败，请重新下单')
    await app.tap('关闭')

    await app.tap('99元 购买使用')
    await app.tap('下一步')
    await app.answer('￥99.00', '确认支付')
    await app.at(RESULT)
    expect(app.sent(CREATE)).toHaveLength(1)
    expect(app.sent('Pay/GoPay').map(form => form.OrderId)).toEqual(Array(3).fill(app.query().OrderId))
  })

  test('that was paid in the browser is found paid on return', async ({ app, page }) => {
    await openCard(app, GOLD)
    await app.tap('99元 购买使用')
    await app.tap('支付宝支付')
    await payInBrowser(app)
    await app.at(RESULT)
    await expect(page.getByText('订单支付成功！')).toBeVisible()
  })

  test('opens no sheet without an order', async ({ app }) => {
    await openCard(app, GOLD, { as: VIP })
    await app.tap('99元 购买使用')
    await app.says('您已拥有该会员卡')
    await app.reply(CREATE, null)
    await app.tap('99元 购买使用')
    await app.says('出现错误')
    await expect(app.sheet).toBeHidden()
  })

  test('is still there when the login ended on its page', async ({ app }) => {
    await openCard(app, GOLD)
    await app.sees('会员金卡')
    await app.sandbox('control/end-sessions')
    await app.tap('99元 购买使用')
    await app.signIn(REGULAR)
    await app.at('/pages/member/buy/detail', { cardId: String(GOLD) })
    await app.sees('会员金卡')
  })

  test('is never shown as one card and ordered as another', async ({ app }) => {
    await openCard(app, FREE, { cardId: GOLD })
    await app.at('/pages/tabBar/home/index')
  })

  test('that is no longer free is not confirmed unpaid', async ({ app }) => {
    const member_cardInfo = { ...cards.find(card => card.record.Id === GOLD)!.record, iPrice: 0 }
    await app.open(`/pages/member/buy/detail?cardId=${GOLD}`, { as: REGULAR, stored: { member_cardInfo } })
    await app.tap('0元 购买使用')
    await app.sees('暂未查到支付结果')
    expect(app.sent('VIPCard/GetHotelVIPCardCashCouponsAsync')).toEqual([])
  })

  test('order that cannot be loaded says so', async ({ app }) => {
    await app.open(`${RESULT}?OrderId=404`, { as: REGULAR })
    await app.answer('订单不存在')
    await app.sees('订单出错了')
    expect(app.sent('VIPCard/GetHotelVIPCardCashCouponsAsync')).toEqual([])

    await app.open('/pages/member/order/detail?orderId=404')
    await app.says('网络异常，请稍后再试')
    await expect(app.top).not.toContainText('免押金')
    await app.reply('VIPCard/GetHotelVIPCardOrderAsync', { vOrderNo: 'V1', iHotelDeposit: 0 })
    await app.tap('重新加载')
    await app.sees(/订单编号：V1.*免押金/)
  })

  test('order is found by its number', async ({ app }) => {
    await app.open('/pages/member/order/list', { as: VIP })
    await app.sees(/金卡\(广州云栖江畔酒店\).*订单支付时间：2027-02-18 14:00:\d\d.*总价：99 元/)
    await app.fill('搜索订单编号', 'X1')
    await app.tap('搜索')
    await app.sees('没有找到相关的订单')
    expect(app.sent(ORDERS).at(-1)).toMatchObject({ PageNumber: '1', PageSize: '10', iState: '1', vOrderNo: 'X1' })
    await app.fill('搜索订单编号', '270218')
    await app.page.keyboard.press('Enter')
    await app.sees('总价：99 元')
  })
})

/** From the open sheet with Alipay chosen, through its page, back to the app. */
async function payInBrowser(app: App) {
  const opened = app.page.context().waitForEvent('page')
  await app.tap('下一步')
  const browser = await opened
  await browser.getByRole('button', { name: '确认付款' }).click()
  await expect(browser.getByText('付款成功')).toBeVisible()
  await browser.close()
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
}

test.describe('a points recharge', () => {
  const chosen = (app: App) => app.top.getByRole('radio', { checked: true })

  test('is paid and shows in the balance', async ({ app }) => {
    await app.open(`${POINTS}/charge?id=1`, { as: REGULAR })
    await app.top.getByRole('radio').nth(1).click()
    await expect(chosen(app)).toContainText(/充值 ￥500 赠 30 元\s*说明：到账530积分/)
    await app.tap('充值')
    await app.at(`${POINTS}/order-confirm`)
    const { id } = app.query()
    await app.sees(/充500送30.*赠送积分：30.*金额：￥500/)
    await expect(app.top).not.toContainText('赠送红包')

    await app.tap('立即支付')
    await app.tap('下一步')
    await app.answer('￥500.00', '取消')
    await app.tap('下一步')
    await app.answer('￥500.00', '确认支付')
    await app.at(`${POINTS}/order-list`)
    expect(app.sent('Pay/GoPay')[1]).toMatchObject({ OrderId: id, OrderType: '9' })
    await expect(app.cards.first()).toContainText(/已付款.*充值500元，赠30积分/)

    await app.open(`${POINTS}/balance`)
    await app.sees('充值余额:740')
    await app.tap('前往消费')
    await app.at('/pages/main/hotel/details', { id: '1' })
  })

  test('that was refused is paid later from the list', async ({ app }) => {
    await app.open(`${POINTS}/charge?id=1`, { as: VIP })
    await app.reply('Integral/AddUserRecharge', {})
    await app.tap('充值')
    await app.answer('订单创建失败')
    await app.tap('充值')
    await app.tap('立即支付')
    await app.refuse('Pay/GoPay', '商户暂停收款')
    await app.tap('下一步')
    await app.answer('商户暂停收款')
    await app.at(`${POINTS}/order-list`)

    await app.tap('去支付')
    await app.tap('立即支付')
    await app.tap('支付宝支付')
    await payInBrowser(app)
    await app.at(`${POINTS}/order-list`)
    await app.sees('已付款')
    await expect(app.top.getByText('去支付')).toBeHidden()
    // The list from which the payment started does not stand below.
    await app.back()
    await app.at(`${POINTS}/charge`)
  })

  test('has pages of offers, and a failed turn skips none, whatever follows', async ({ app, page }) => {
    await app.open(`${POINTS}/charge?id=1`, { as: REGULAR })
    await app.top.getByRole('radio').nth(4).click()
    await expect(app.top.getByText('上一页')).toBeHidden()
    await app.refuse('Integral/GetUserRechargeSettings', '系统繁忙')
    await app.tap('下一页')
    await app.answer('系统繁忙')
    await app.top.getByRole('radio').nth(1).click()
    await app.refuse('Integral/AddUserRecharge', '充值活动已调整')
    const reread = page.waitForResponse(/GetUserRechargeSettings/)
    await app.tap('充值')
    await (await reread).finished()
    await app.answer('充值活动已调整')
    await expect(chosen(app)).toContainText('￥500')
    await app.tap('下一页')
    await expect(chosen(app)).toContainText('￥5000')
    await expect(app.top.getByRole('radio')).toHaveCount(2)
    await expect(app.top.getByText('下一页')).toBeHidden()
    await app.tap('上一页')
    await expect(chosen(app)).toContainText('￥200')

    await app.open(`${POINTS}/charge?id=3`)
    await app.sees('暂无充值活动')
    await expect(app.top.locator('main').getByRole('button')).toHaveCount(0)
  })

  test('has a poster that is made once', async ({ app }) => {
    await app.open(`${POINTS}/charge?id=1`, { as: REGULAR })
    await app.refuse('Integral/PromotionPoster', '生成失败')
    await app.tap('生成海报')
    await app.answer('生成失败')
    for (let shown = 0; shown < 2; shown++) {
      await app.tap('生成海报')
      await expect(app.sheet.getByAltText('二维码')).toBeVisible()
      await app.back()
    }
    expect(app.sent('Integral/PromotionPoster')).toMatchObject([{ HotelId: '1' }, { HotelId: '1' }])
  })

  test('can be paid only while it is unpaid', async ({ app }) => {
    const Data = ['0', 1, 2, 3, -1, 7].map((iState, Id) => ({ Id, iState, vHotelName: '酒店' }))
    await app.reply('Integral/GetUserRecharges', { Data })
    await app.open(`${POINTS}/order-list`, { as: VIP })
    const rows = [/未付款.*去支付/, /已付款/, /审核通过/, /取消订单/, /已失效/, /^酒店\s*订单号/]
    await expect(app.cards).toHaveText(rows)
    await expect(app.top.getByText('去支付')).toHaveCount(1)
  })
})

test('a friend sees the order under either set of names, and is sent to the messaging app', async ({ app }) => {
  const common = { OrderNumber: 'H1', RoomName: '大床房' }
  for (const order of [
    { Hotel: '江畔酒店', Number: 2, EnterDate: '2027-03-11', ContactName: '林晓雨', Remarks: '', Price: 599.8 },
    { HotelName: '江畔酒店', RoomNumber: 2, StartDate: '2027-03-11', GuestName: '林晓雨', OrderPrice: 599.8 },
  ]) {
    await app.reply('AgentPay/Info', { ...common, ...order })
    await app.open('/pages/main/share-pay/hotel?OrderNumber=H1&OrderId=7')
    await app.sees(/江畔酒店 - 大床房 - 2间.*入住：2027-03-11.*林晓雨.*客户备注：无.*￥599.8/)
  }
  await app.tap('代为支付')
  await app.answer('请在微信里面进行代支付')
  expect(app.sent('AgentPay/GoPay')).toEqual([])

  await app.open('/pages/main/share-pay/hotel?OrderNumber=H1&OrderId=7')
  await app.answer('订单不存在')
  await app.sees('订单出错了')
})

test('the deposit result follows its query', async ({ app, page }) => {
  await app.open('/pages/main/hotel/guarantee-money-success?typepan=1&price=200')
  await expect(app.top.locator('main')).toContainText(/^支付成功！支付金额：￥200/)
  await app.open('/pages/main/hotel/guarantee-money-success')
  await expect(app.top.locator('main')).toContainText(/^押金支付成功！支付方式：微信支付/)
  await expect(page).toHaveTitle('押金支付成功')
  await app.tap('返回', app.top.locator('main'))
  await app.at('/pages/tabBar/home/index')
})
