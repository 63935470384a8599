// The whole road, from the first tap on the home tab to a paid order.
import { App, expect, REGULAR, test, VIP } from '../app'

const HOME = '/pages/tabBar/home/index'
const HOTEL_PAGE = '/pages/main/hotel/details'
const FORM = '/pages/main/hotel/generate'
const CASHIER = '/pages/pay/hotel-confirm'
const PAID = '/pages/main/hotel/payment-success'
const SHOWCASE = '广州云栖江畔酒店'

const room = (app: App, name: string) => app.top.getByRole('article', { name, exact: true })
/**
 * The sum is found by its attribute, so it is not confused with the prices of single nights on the
 * same form.
 */
const total = (app: App) => app.top.locator('main [data-total]')

async function fillGuest(app: App) {
  await app.fill('请填写入住客户姓名', '王小明')
  await app.fill('请填写入住客户联系电话', '13512345678')
}

/** The cashier, the phone's payment and the result page must all name `amount`. */
async function pay(app: App, amount: number) {
  await app.at(CASHIER)
  // The cashier and the result page write the plain number, such as ￥639.8, while the phone's
  // payment dialog writes two decimals, ￥639.80. That is why the amount is passed as a number.
  await app.sees(`合计：￥${amount}立即支付`)
  await app.tap('立即支付')
  await app.tap('下一步')
  await app.answer(`￥${amount.toFixed(2)}`, '确认支付')
  await app.at(PAID)
  await app.sees(`支付金额：￥${amount}支付方式：微信支付`)
}

test('a visitor finds a hotel, signs in on the way, books two nights and pays', async ({ app }) => {
  await app.open(HOME)
  await app.tap('共1晚')
  await app.pickDays(11, 13)
  await app.tap('搜索酒店')
  await app.at('/pages/main/hotel/search')
  await app.tap(SHOWCASE)
  // No user was given at the start, so opening the hotel asks for the sign-in and then continues
  // to that hotel.
  await app.signIn('13512345678')

  await app.at(HOTEL_PAGE, { id: '1' })
  // A new visitor has no stored dismissal, so the offer of cards lies over the rooms and has to be
  // closed first.
  await app.tap('关闭', app.sheet)
  await expect(room(app, '雅致大床房')).toContainText('￥319.90(均价)')
  await app.tap('预订', room(app, '雅致大床房'))
  await expect(total(app)).toHaveText('￥639.80')
  await fillGuest(app)
  await app.tap('预订')
  await pay(app, 639.8)

  await app.tap('查看订单')
  await app.sees('待确认')
  await app.sees('639.8')
  // Neither form nor cashier is left behind to be sent again.
  await app.back()
  await app.at(HOTEL_PAGE)
})

test('a VIP books at the member price, less a coupon', async ({ app }) => {
  await app.open(HOME, { as: VIP })
  await app.tap(SHOWCASE)
  await expect(room(app, '雅致大床房')).toContainText('￥269.91 尊享会员')
  await app.tap('预订', room(app, '雅致大床房'))
  await expect(total(app)).toHaveText('￥269.91')

  await app.tap(/\d+张可用/)
  // The coupon asks for at least 200, which 269.91 meets, and takes off 50: 269.91 − 50 = 219.91.
  await app.card('满200即可用').click()
  await app.at(FORM)
  await expect(total(app)).toHaveText('￥219.91')
  await fillGuest(app)
  await app.tap('预订')
  await pay(app, 219.91)
})

test('walked badly, the road still ends in one order at the right price', async ({ app }) => {
  await app.open(HOME, { as: REGULAR, stored: { User_memberClose: [1] } })
  // Holds the rooms for the first dates until those for 11 to 13 March are on the screen.
  const oldRooms = await app.hold('Hotel/RoomList')
  await app.doubleTap(app.top.getByText(SHOWCASE))

  // The dates change while the rooms load, and the old reply comes last.
  await app.tap('离店')
  await app.pickDays(11, 13)
  await expect(room(app, '雅致大床房')).toContainText('￥319.90')
  await oldRooms()

  await app.doubleTap('预订 在线付', room(app, '雅致大床房'))
  await expect(total(app)).toHaveText('￥639.80')
  // A single back key must lead to the hotel, which shows that the double tap opened one form and
  // not two.
  await app.back()
  await app.at(HOTEL_PAGE)
  await app.tap('预订', room(app, '雅致大床房'))
  await fillGuest(app)

  // The guest cannot know whether this order went through, so the form points to the order list
  // before anything is sent again.
  await app.drop('Order/HotelCreate')
  await app.tap('预订')
  await app.answer('请先核对', '去核对')
  await app.at('/pages/user/order/hotel-order-list', { type: '1' })
  await app.tap('返回')
  await app.sandbox('control/forget-grants')
  await app.doubleTap('预订')

  await app.at(CASHIER)
  await app.doubleTap('立即支付')
  await app.doubleTap('下一步', app.sheet)
  // The payment is cancelled and then made from the same cashier, without a new order.
  await app.answer('￥639.80', '取消')
  await app.tap('关闭')
  await expect(app.sheet).toBeHidden()
  await pay(app, 639.8)

  await app.tap('返回个人中心')
  await app.tap('全部订单')
  // After the lost reply, the double taps and the cancelled payment, one order for this sum must
  // exist.
  await expect(app.cards.filter({ hasText: '639.8' })).toHaveCount(1)
})

test('the last room, sold between form and order, is refused with its reason', async ({ app, context }) => {
  async function toForm(phone: App) {
    await phone.tap('预订', room(phone, '行政江景套房'))
    await fillGuest(phone)
  }
  await app.open(`${HOTEL_PAGE}?id=1`, { as: REGULAR, stored: { User_memberClose: [1] } })
  await toForm(app)

  const rival = new App(await context.newPage())
  // The rival's page shares the browser context, and with it the sign-in and the stored dismissal,
  // so neither is given again. Its order takes the last room without being paid.
  await rival.goTo(`${HOTEL_PAGE}?id=1`)
  await toForm(rival)
  await rival.tap('预订')
  await rival.at(CASHIER)
  await rival.page.close()

  // Twice: the button stays alive.
  for (let tries = 0; tries < 2; tries++) {
    await app.tap('预订')
    await app.answer(/满|售|不足|剩/)
  }
  await app.at(FORM)
})

test('a newcomer’s camera opens a room’s code, and the price above the code is paid', async ({ app, page }) => {
  await app.open(`${HOTEL_PAGE}?id=1&productId=1040`, { as: VIP })
  await app.tap('当面扫码')
  // This room needs two nights and the page stands at one, so no code is made for it.
  await app.answer('该房型需连住2晚')
  await app.tap('关闭')
  await expect(app.sheet).toBeHidden()
  await app.tap('高级双床房')
  await app.tap('当面扫码')
  await expect(app.sheet).toContainText('329.9元')
  const picture = await app.sheet.getByAltText('二维码').getAttribute('src')
  const link = new URL(new URLSearchParams(picture!.split('?')[1]).get('text')!)

  await app.leave()
  // With the storage emptied, the link is opened as on a stranger's phone, and the sign-in has to
  // lead on to the form.
  await page.evaluate(() => localStorage.clear())
  await page.goto(link.href)
  await app.signIn('13512345678')
  await app.at(FORM)
  await fillGuest(app)
  await app.tap('预订')
  await pay(app, 329.9)
  // The sharer's id 1002 comes from the code itself, since nothing else was left on the phone.
  expect(app.sent('Order/HotelCreate')).toMatchObject([{ RoomId: '1020', iShareUserId: '1002' }])
})

test('a last-minute room is booked for tonight, whatever dates were chosen', async ({ app }) => {
  await app.open(HOME, { as: REGULAR, stored: { User_memberClose: [1] } })
  await app.tap('共1晚')
  await app.pickDays(20, 23)
  await app.tap(SHOWCASE)
  await app.tap('预订', app.card(/还有 \d+ 间房/))
  await app.at(FORM, { StartDate: '2027-03-10', EndDate: '2027-03-11' })
  // The amount is read from the form with its currency sign cut off, so this test checks that form
  // and cashier agree, whatever the price is.
  const amount = Number((await total(app).innerText()).slice(1))
  await fillGuest(app)
  await app.tap('预订')
  await pay(app, amount)
})
