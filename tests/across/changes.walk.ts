// What a back office changes, the traveller sees.
import type { Locator } from '@playwright/test'
import { expect, RECREATION, REGULAR, SUPPLIER, test, VIP, type App } from '../app'
import { openOffice } from '../hotelOffice/steps'
import { openShop } from '../recreationOffice/steps'
import { HOTEL_PAGE, onOtherPhone, payAtSpa, VENUE_PAGE } from './steps'

const STAYS = '/pages/user/order/hotel-order-list'
const VISITS = '/pages/recreation/order/list'

const openSupplier = (app: App, page: string) => app.open(`/pages/merchantEnter/supplier/${page}`, { as: SUPPLIER })

/**
 * Needs an unpaid stay in the list. It waits for the success page, so a caller may open another
 * page at once without cutting the payment short.
 */
async function payForStay(app: App) {
  await app.open(`${STAYS}?type=1`, { as: REGULAR })
  await app.tap('去支付')
  await app.pay()
  await app.at('/pages/main/hotel/payment-success')
}

/** The sample traveller pays for a stay and asks for the money back. Gives the request's card in the back office. */
async function askHotelForRefund(app: App) {
  await payForStay(app)
  await app.open(`${STAYS}?type=2`)
  await app.tap('广州云栖江畔酒店')
  await app.tap('申请退款')
  await app.answer('是否执行此操作')
  await app.answer('已提交退款申请')
  await openOffice(app, 'manage-refund')
  // A locator, not a snapshot: a caller can tap in the card and later check that it has gone.
  return app.card('林晓雨')
}

/** The same for a visit to the spa. */
async function askVenueForRefund(app: App) {
  await app.open(VISITS, { as: REGULAR })
  // The order's number tells this visit from others at the same venue, both in the traveller's
  // list and in the office.
  const number = await payAtSpa(app)
  await app.open(VISITS)
  await app.tap('待确认')
  await app.tap('申请退款', app.card(number))
  await app.answer('确定要退款？')
  await app.says('申请成功')
  await openShop(app, 'refund')
  return app.card(number)
}

interface Change {
  /**
   * Does the whole back-office part and should end on a sign that the change went through, because
   * the traveller's page is opened right afterwards.
   */
  make(app: App): Promise<unknown>
  /** Where the traveller looks, and what that page says afterwards. */
  at: string
  /**
   * A pattern ties a state to its order. With `\s*` only white space may stand between them, and
   * `[^￥]*` stops at the next price, so another order's state further up does not count.
   */
  shows?: string | RegExp
  /** What it said before, and says no more. */
  gone?: string
}

/**
 * Each key completes the test's title after "the traveller sees".
 */
const changes: Record<string, Change> = {
  'a hotel’s reward scheme, once approved': {
    // The pattern below allows no digit between 奖 and 18, so a reward of 118 would not match.
    async make(app) {
      await openOffice(app, 'incentive-system')
      await app.fill('请填写员工推荐奖励', '6')
      await app.tap('提交申请')
      await app.answer('提交成功')
      await app.desk('JL1', '通过')
    },
    at: HOTEL_PAGE,
    shows: /雅致大床房.*?奖\D*18/,
  },
  'a hotel’s answer to a review': {
    async make(app) {
      await openOffice(app, 'manage-comment')
      await app.tap('回复')
      // The emoji must survive the way to the service and back, as the traveller's page is
      // searched for the same text.
      await app.fill('请输入回复信息', '欢迎再来😀')
      await app.tapFor('发送', '回复成功')
    },
    at: '/pages/main/hotel/comment?id=1',
    shows: '欢迎再来😀',
  },
  'a hotel’s new price for an unpaid order, after a reminder': {
    async make(app) {
      await openOffice(app, 'order-list')
      await app.tap('待付款')
      // The reminder goes first, while the order still has its old price; the new price is then
      // set on the same card.
      await app.tap('发送提醒', app.card('林晓雨'))
      await app.answer('是否发送短信提醒？')
      await app.says('提醒已发送')
      await app.tap('修改价格', app.card('林晓雨'))
      await app.fill('请输入修改后的订单金额', '222.5')
      await app.tapFor('确定', '修改成功')
    },
    at: `${STAYS}?type=1`,
    shows: '￥222.5',
  },
  'a hotel’s refusal of a paid order': {
    async make(app) {
      // The hotel can refuse a paid order only if there is one, so the traveller pays first.
      await payForStay(app)
      await openOffice(app, 'order-list')
      await app.tap('拒绝订单', app.card('林晓雨'))
      await app.fill('请输入拒绝原因', '房间维修')
      await app.tapFor('确定', '操作成功')
    },
    at: `${STAYS}?type=5`,
    shows: /已拒单\s*广州云栖江畔酒店/,
  },
  'a refund that the hotel has granted': {
    async make(app) {
      const request = await askHotelForRefund(app)
      await app.tap('同意退款', request)
      await app.answer('全额原路返还', '确定退款')
      // The card leaves the list once the request is settled. Waiting for that keeps the traveller
      // from looking too early.
      await expect(request).toHaveCount(0)
    },
    at: `${STAYS}?type=5`,
    shows: /已退款\s*广州云栖江畔酒店/,
    gone: '退款审核中',
  },
  'a refund that the hotel has refused': {
    async make(app) {
      const request = await askHotelForRefund(app)
      await app.tap('拒绝退款', request)
      await app.fill('请输入退款理由', '已过取消时限')
      await app.tap('确定')
      // No message is awaited after 确定 here, so the vanished card is the only sign that the
      // refusal went through.
      await expect(request).toHaveCount(0)
    },
    at: `${STAYS}?type=5`,
    shows: /拒绝退款\s*广州云栖江畔酒店/,
    gone: '退款审核中',
  },
  'a team room’s new name, price and least number': {
    async make(app) {
      await openOffice(app, 'add-team-room?id=1130')
      // The three values come back in one pattern: the name, then 6 as the least number, then
      // 188.5 as the first price after the name.
      await app.fillAll({ 请填写团房名称: '研学团大床房', 请填写房间价格: '188.5', 请填写最低起订数: '6' })
      await app.tap('确认保存')
      await app.answer('保存成功')
    },
    at: '/pages/main/team-meeting/team-hotel-details?id=1',
    shows: /研学团大床房[^￥]*预订6间以上￥188\.5/,
    gone: '团队大床房',
  },
  'a hotel’s new address': {
    async make(app) {
      await openOffice(app, 'manage-setting')
      await app.tap('广州市天河区临江大道68号')
      await app.choosePlace(/体育西路57号/)
      // Waits until the chosen place stands in the form; saving earlier could send the old
      // address.
      await app.sees('体育西路57号')
      await app.tap('保存修改')
      await app.answer('保存成功')
    },
    at: HOTEL_PAGE,
    shows: '体育西路57号',
    gone: '临江大道68号',
  },
  'an invoice that the hotel has issued': {
    async make(app) {
      await app.open(`${STAYS}?type=4`, { as: REGULAR })
      await app.tap('开发票')
      // The title is filled in by the page, not by the test. Submitting before it is there would
      // send an empty one.
      await expect(app.field('请填写抬头名称')).toHaveValue('林晓雨')
      await app.tap('提交申请')
      // Proves that the order did show 开票中, which gives the later check that it is gone its
      // meaning.
      await app.sees('开票中')
      await openOffice(app, 'invoice')
      await app.tap('不再提醒', app.card('林晓雨'))
      await app.answer('已经开过此发票')
      await expect(app.card('林晓雨')).toHaveCount(0)
    },
    at: `${STAYS}?type=4`,
    shows: '高级双床房',
    gone: '开票中',
  },
  'a venue’s refusal of a paid order': {
    async make(app) {
      await app.open(VISITS, { as: REGULAR })
      const number = await payAtSpa(app)
      await openShop(app, 'order-list?type=2')
      await app.tap('拒绝订单', app.card(number))
      await app.fill('请输入拒绝原因', '当天闭店')
      await app.tapFor('确定', '操作成功')
    },
    at: `${VISITS}?type=5`,
    shows: '已拒单',
  },
  'a refund that the venue has granted': {
    async make(app) {
      // The argument is evaluated first: the request is made and the office opened before the tap
      // takes place.
      await app.tap('同意退款', await askVenueForRefund(app))
      await app.answer('同意用户退款？')
      await app.answer('操作成功')
    },
    at: `${VISITS}?type=5`,
    shows: /已退款[^￥]*汤悦温泉水疗/,
  },
  'a refund that the venue has refused': {
    async make(app) {
      await app.tap('拒绝退款', await askVenueForRefund(app))
      await app.fill('请输入拒绝理由', '已过使用日')
      await app.tap('确定')
      await app.answer('操作成功')
    },
    at: `${VISITS}?type=5`,
    shows: /退款拒绝[^￥]*汤悦温泉水疗/,
  },
  'a product that its venue has taken off the shelf': {
    async make(app) {
      await openShop(app, 'product-control?current=1')
      const shelf = app.card('夜场温泉门票').getByRole('switch')
      await shelf.click()
      // Waits for the switch to turn off before the traveller looks. The other product named below
      // shows that the list has loaded, so the missing one is really missing.
      await expect(shelf).not.toBeChecked()
    },
    at: VENUE_PAGE,
    shows: '草本足浴礼盒',
    gone: '夜场温泉门票',
  },
  'a voucher that its venue has taken off the shelf, at the partner hotel': {
    async make(app) {
      await openShop(app, 'product-control')
      const shelf = app.card('云端双人下午茶').getByRole('switch')
      await shelf.click()
      await expect(shelf).not.toBeChecked()
    },
    at: HOTEL_PAGE,
    shows: '江景餐厅双人自助晚餐',
    gone: '云端双人下午茶',
  },
  'a venue’s answer to a review': {
    async make(app) {
      await openShop(app, 'comment')
      await app.tap('回复')
      // Angle brackets and emoji must come back unchanged; text that was stripped or escaped twice
      // would not match.
      await app.fill('请输入回复信息', '欢迎<再来>😀')
      await app.tapFor('发送', '回复成功')
    },
    at: '/pages/recreation/comment/list?id=721',
    shows: '欢迎<再来>😀',
  },
  'a venue’s new telephone on its order form': {
    async make(app) {
      await openShop(app, 'setting')
      await app.fill('请填写客服电话', '13611112222')
      await app.tap('保存修改')
      await app.answer('保存成功')
    },
    at: '/pages/recreation/card-generate/index?id=1&iFunId=721',
    shows: '13611112222',
  },
  'a hotel’s new telephone on its booking form': {
    async make(app) {
      await openOffice(app, 'manage-setting')
      // The telephone field can be filled only after the form is unfolded.
      await app.tap('展开')
      await app.fill('请填写酒店电话', '02088886666')
      await app.tap('保存修改')
      await app.answer('保存成功')
    },
    at: '/pages/main/hotel/generate?fk_room_id=1010&iHotelId=1&SpecsId=0&StartTime=2027-03-10&EndTime=2027-03-11',
    shows: '02088886666',
  },
  'a supplier’s new name and price': {
    async make(app) {
      await openSupplier(app, 'manage-setting')
      // The present name shows that the form has its data; a value typed before that could be
      // overwritten.
      await app.sees('梁志远')
      await app.top.getByLabel('供应商名称').fill('岭南茶庄')
      await app.tap('保存修改')
      await app.answer('保存成功')
      // The second change is made on another page, so the first must be saved before leaving. One
      // pattern then checks both, the name before the price.
      await openSupplier(app, 'supplier-goods')
      await app.tap('英德红茶礼盒 250g')
      await app.fill('请输入新的卖价', '158.5')
      await app.tapFor('保存', '修改成功')
    },
    at: '/pages/mall/goods-list/index?id=701',
    shows: /岭南茶庄.*￥158\.5/,
  },
}

for (const [name, { make, at, shows = '', gone }] of Object.entries(changes))
  test(`the traveller sees ${name}`, async ({ app }) => {
    await make(app)
    await onOtherPhone(app, at, REGULAR)
    await app.sees(shows)
    // Comes after `sees`, because an absence proves nothing on a page that is still empty.
    if (gone) await expect(app.top).not.toContainText(gone)
  })

test('the traveller sees a hotel’s new pictures, on its page and in the list', async ({ app }) => {
  await openOffice(app, 'manage-setting')
  await app.tap('酒店形象图')
  await app.cropPicture()
  // The first crop was for the logo, this one is for the hotel's other pictures.
  await app.tap('4 / 5')
  await app.cropPicture()
  await app.tap('保存修改')
  await app.answer('保存成功')
  // The addresses are known only after the upload, so they are taken from the first save request.
  const { Logo, Images } = app.sent('HotelAdmin/SaveChange')[0]!
  // An image that is broken or not loaded yet has a natural width of 0, so this asks for a picture
  // that is really drawn, not just for its tag.
  const drawn = (address: string, within: Locator) =>
    expect(within.locator(`img[src*="${address}"]`).first()).not.toHaveJSProperty('naturalWidth', 0)

  await onOtherPhone(app, HOTEL_PAGE, REGULAR)
  const slides = app.top.locator('.van-swipe-item')
  await drawn(Logo!, slides.first())
  // `Images` is joined by ",": of "a,b,c" the last slide must hold "c". Being off screen, it need
  // only be attached, not drawn.
  await expect(slides.last().locator(`img[src*="${Images!.split(',').at(-1)}"]`)).toBeAttached()

  await app.open('/pages/tabBar/home/index')
  // A picture may load only when it comes near the screen, so the card is scrolled there first.
  await app.card('广州云栖江畔酒店').scrollIntoViewIfNeeded()
  await drawn(Logo!, app.card('广州云栖江畔酒店'))
})

test('a hotel that its supplier has passed appears in the storefront', async ({ app }) => {
  await openSupplier(app, 'my-service-hotel')
  const name = '广州云港翼栖酒店'
  await app.tap('审核', app.card(name))
  await app.tap('审核通过')
  await app.answer('审核通过')

  await onOtherPhone(app, '/pages/main/supplier/hotel-list?id=701', REGULAR)
  // `count()` does not wait, and the hotel may be on a later page of the list. Each try scrolls to
  // the end once more, until exactly one card is there.
  await expect(async () => {
    await app.scrollToEnd()
    expect(await app.card(name).count()).toBe(1)
  }).toPass()
})

test('a meeting room is saved, and its afternoon booked', async ({ app }) => {
  await openOffice(app, 'add-meeting-room')
  await app.fillAll({
    请填写会议室名称: '临江议事厅',
    请填写可售数量: '1',
    请填写会议室价格: '800',
    请填写会议室面积: '60',
  })
  // Without days the save is refused with this message; the form stays open and is completed
  // below.
  await app.tapFor('确认保存', '请选择有效时间')
  await app.pickDays(10, 20)
  await app.tap('添加图片')
  await app.cropPicture()
  await app.tap('确认保存')
  await app.answer('保存成功')

  await onOtherPhone(app, '/pages/main/team-meeting/meeting-hotel-details?id=1', REGULAR)
  await app.tap('预订', app.card('临江议事厅'))
  await app.tap('下午：14:00-18:00')
  await app.tap('确定')
  // The booking form fills in the name itself; booking waits for it.
  await expect(app.field('请填写入住客户姓名')).toHaveValue('林晓雨')
  await app.tap('预订')
  await app.answer('价格800元')
  // The card names the afternoon's hours, and the price equals the 800 that was entered for the
  // room.
  await expect(app.card('临江议事厅 14:00-18:00')).toContainText('￥800')

  await openOffice(app, 'order-list')
  await app.tap('待付款')
  await expect(app.card('临江议事厅')).toContainText('林晓雨')
})

test('a room that becomes a last-minute room is sold only between its two clocks', async ({ app, page }) => {
  const LAST_MINUTE = '/pages/main/hotel/rear-cubicle?id=1'
  /** Turns the wheel of hours by a tap on each of these. */
  async function setClock(row: string, hours: string[]) {
    await app.tap(row)
    // The first column holds the hours. The taps go in small steps because a wheel shows only the
    // rows near the chosen one; the last tap counts, so a list ending in "14", "15" gives 15:00.
    for (const hour of hours) await app.sheet.locator('.van-picker-column').first().getByText(hour).click()
    await app.tap('确定')
    await app.sees(`${row}${hours.at(-1)}:00`)
  }
  await openOffice(app, 'add-standard-room?id=1050')
  await app.tap('是')
  await setClock('开始时间', ['02', '04', '06', '08', '10', '12', '14', '15'])
  await setClock('结束时间', ['17'])
  await app.tap('窗户情况')
  await app.tap('无窗')
  await app.tap('确认保存')
  await app.answer('保存成功')

  const room = app.card('行政江景套房')
  await onOtherPhone(app, LAST_MINUTE, REGULAR)
  // Before 15:00 the room is listed with its hours, but not yet on sale.
  await expect(room).toContainText(/可售时间：15:00-17:00.*未开售/)

  // The service and the page each have a clock, and both must move. The sandbox gains 2 ×
  // 3,600,000 ms, two hours, and the page is set to 16:00, which lies between 15:00 and 17:00.
  await app.sandbox('control/advance-clock', { ms: 2 * 3_600_000 })
  await page.clock.setSystemTime('2027-03-10T16:00:00+08:00')
  // Opened again, so that the room's state is worked out with the new time.
  await app.open(LAST_MINUTE)
  await app.tap('行政江景套房')
  await expect(app.sheet).toContainText('无窗')
  await app.tap('预订')
  await expect(app.field('请填写入住客户姓名')).toHaveValue('林晓雨')
  await app.tap('预订')
  await app.at('/pages/pay/hotel-confirm')
})

test('only its publisher pushes a product, and only once', async ({ app }) => {
  const PUSHES = '/pages/user/my-guest/push-list?id=721'
  const button = app.card('江景餐厅双人自助晚餐').getByRole('button', { name: '产品推送' })
  await app.open(PUSHES, { as: [VIP, SUPPLIER] })
  // The product must be there first: a count of 0 would also pass on a page that has not loaded.
  await app.sees('江景餐厅双人自助晚餐')
  await expect(button).toHaveCount(0)

  await app.open(PUSHES, { as: RECREATION })
  await button.click()
  await app.answer('推送该商品给我的好友？')
  await app.says('推送成功')
  await app.open(PUSHES)
  // Again waits for the page's words, so that the button is missing because of the push and not
  // because of loading.
  await app.sees('产品推送')
  await expect(button).toHaveCount(0)
})
