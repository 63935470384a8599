/*
 * Walks through three kinds of travel sale: attraction tickets, local deals and hotel packages. An
 * order starts from a list or a search, takes a day or a package, and goes on to the cashier and
 * the order's own page. Most of the tests disturb that path, by a refused or delayed reply, a
 * reload, a new day or a changed price, and then check that the order sent matches what the
 * traveller chose and saw. The others cover how a traveller's position and a city picked by hand
 * work together, and how the pages lay out.
 */
import type { TravelOrderDetail } from '../../src/services/travel'
import { excess, expect, REGULAR, test, VIP } from '../app'

test('a traveller finds an attraction in another city, orders for three, pays and reviews it', async ({ app }) => {
  await app.open('/pages/travel/home/index', { as: VIP })
  await app.tap('广州')
  await app.tap('深圳')
  await app.sees('深圳国家森林公园')
  await app.tap('搜索目的地/景点')
  await app.fill('关键字/旅游景点', '深圳欢乐')
  await app.tap('深圳欢乐海岸乐园')
  await app.tap('三人同行实名套票')
  await app.tap('预订')

  // As a phone fills them in.
  await app.fillAll({
    请填写联系人姓名: '陈一帆',
    请填写手机号码: `+86 ${VIP}`,
    '用于接收通知信息、电子票': 'chen@example.com ',
  })
  // Names and document numbers share this placeholder, so the fields alternate: 0 is the first
  // traveller's name, 1 their document, 2 the second traveller's name.
  const fields = app.field('请与证件保持一致')
  await fields.first().fill('旅客甲')
  // Three are the least.
  for (const step of ['增加', '减少', '减少']) await app.tap(step)
  await app.tap(/3-13/)
  // Neither the change in the number of travellers nor that of the day may clear what was already
  // typed.
  await expect(fields.first()).toHaveValue('旅客甲')
  await app.tapFor('提交订单', '请填写旅客1证件号')
  for (let index = 1; index < 6; index++) await fields.nth(index).fill(`旅客${index}`)
  // Two quick taps must create one order, which the single entry below confirms.
  await app.doubleTap('提交订单')

  await app.at('/pages/travel/order/order-confirm')
  // The +86, the blanks and the one behind the address are gone from what is sent, and the month
  // has no leading zero. Qunatity is the spelling the service is sent.
  expect(app.sent('ZIV_Exhibition/CreateProduct')).toMatchObject([
    { UseDate: '2027-3-13', Qunatity: '3', PriceType: '2', Mobile: VIP, email: 'chen@example.com' },
  ])
  const { OrderNumber } = app.query()
  await app.pay()
  await app.sees('￥792')
  await app.desk(OrderNumber!, '核销')
  await app.tap('查看订单')
  // The order number has to stay selectable, so that a traveller can copy it.
  await expect(app.top.getByText(/订单编号/).first()).not.toHaveCSS('user-select', 'none')
  await app.tap('去评价')
  await app.tapFor('提交', '评价成功')
  await app.at('/pages/travel/order/order-details')
})

test('a day is never ordered on the terms of another', async ({ app }) => {
  await app.open('/pages/travel/around/generate?id=8221&type=1&roomid=8221', { as: VIP })
  await app.fillAll({ 请填写联系人姓名: '陈一帆', 请填写手机号码: VIP })
  await app.refuse('ZIV_Exhibition/productDetails', '当日不可订', 1, 3)
  await app.tap(/3-13/)
  await app.answer('当日不可订')
  await app.tap(/3-13/)
  await app.answer('当日不可订')
  await app.tap('提交订单')
  await app.answer('当日不可订')
  await app.answer('当日不可订')
  // The terms for the 13th never arrived. Submitting asks for them again, and as they are refused
  // once more, no order may be made on the terms of the day before.
  expect(app.sent('ZIV_Exhibition/CreateProduct')).toEqual([])

  await app.refuse('ZIV_Exhibition/ProductMoneyDay', '暂无价格')
  await app.tap(/更多/)
  await app.tap('2027年4月2日')
  await app.answer('暂无价格')
  const chosen = app.top.getByRole('button', { pressed: true })
  // Without a price for 2 April the choice does not move there, and the 13th stays pressed.
  await expect(chosen).toContainText('3-13')

  // Overnight.
  await app.page.clock.setSystemTime('2027-03-14T09:00:00+08:00')
  // The new day's terms are held back: until they are released, 提交订单 only answers 加载中.
  const terms = await app.hold('ZIV_Exhibition/productDetails')
  await app.tap('提交订单')
  await app.answer('使用日期已过，请重新选择')
  await expect(chosen).toContainText('3-14')
  await app.tapFor('提交订单', '加载中')
  await terms()
  await app.tap('提交订单')
  await app.at('/pages/travel/order/order-confirm')
  expect(app.sent('ZIV_Exhibition/CreateProduct')).toMatchObject([{ UseDate: '2027-3-14' }])
})

test('the tapped one of two tickets is ordered, at its present price, and only for a day that is still on sale', async ({
  app,
}) => {
  await app.refuse('ZIV_Exhibition/productDetails', '今日已停止售票')
  await app.open('/pages/travel/attractions-tickets/details?id=822&type=1', { as: VIP })
  await expect(app.top.getByText('成人票')).toHaveCount(2)
  // Both tickets are called 成人票, so only their place tells them apart. The last one is product
  // 8223, which the order at the end has to name.
  await app.top.getByRole('button', { name: '预订' }).last().click()
  await app.answer('今日已停止售票')
  await app.tap(/3-15/)
  await app.fillAll({ 请填写联系人姓名: '陈一帆', 请填写手机号码: VIP })
  await app.sees('￥234.00')

  // Refuses one order and lets the price calendar hold just the given day afterwards, as if prices
  // or stock had changed in the meantime. The page has to read the calendar again after the
  // refusal.
  const refuse = async (message: string, day: number, price: number) => {
    await app.refuse('ZIV_Exhibition/CreateProduct', message)
    await app.reply('ZIV_Exhibition/ProductMoneyDay', [{ year: 2027, month: 3, day, week: '', price }])
    await app.tap('提交订单')
    await app.answer(message)
  }
  // The 15th is still on sale, so it stays chosen and only its price moves, from 234 to 249.
  await refuse('价格已变动', 15, 249)
  await app.sees('￥249.00')
  // Now only the 16th is left. The chosen 15th disappears, and a new day has to be picked before
  // anything can be sent.
  await refuse('当日已售罄', 16, 239)
  await expect(app.top.getByText('3-15')).toHaveCount(0)
  await app.tapFor('提交订单', '请选择使用日期')
  const terms = await app.hold('ZIV_Exhibition/productDetails')
  await app.tap(/3-16/)
  await terms()
  await app.sees('￥239.00')
  await app.tap('提交订单')
  await app.at('/pages/travel/order/order-confirm')
  // Entries 0 and 1 are the two refused orders.
  expect(app.sent('ZIV_Exhibition/CreateProduct')[2]).toMatchObject({ ProductID: '8223', UseDate: '2027-3-16' })
})

test('refund rules are read as HTML, and a long summary of them leaves the way to the notes in place', async ({
  app,
}) => {
  // The long summary could push 购买须知 out of its row, and the note brings tags that must not show
  // up as text.
  await app.alter('ZIV_Exhibition/productDetails', terms => ({
    ...terms,
    RefundType: '使用日期前一天18:00前可免费取消，逾期收取三成手续费',
    RefundNote: '<p>逾期<b>不退</b></p>',
  }))
  await app.open('/pages/travel/around/generate?id=8221&type=1&roomid=8221', { as: VIP })
  // A ratio of 1 asks for the whole label to be in view, not just a part of it.
  await expect(app.top.getByText('购买须知')).toBeInViewport({ ratio: 1 })
  await app.tap('退改规则')
  // The end of the summary runs straight into the note, and the b tags leave no trace in the text.
  await expect(app.sheet).toContainText('手续费逾期不退')
})

test('a traveller of whom nothing was asked has no card on the cashier, nor on the order', async ({ app }) => {
  // Puts a traveller without any details in front of the others. It changes the reply in place and
  // returns nothing, while the callback for the refund rules returns a new object.
  const lead = ({ Travelling_PeopleList: people }: TravelOrderDetail) => {
    people!.unshift({ CName: '', Mobile: '', Certificate_number: '' })
  }
  // Altered twice, as the order and the cashier each load the details in the loop below.
  await app.alter('ZIV_Exhibition/OrderDetails', lead, 2)
  await app.open('/pages/travel/order/list', { as: REGULAR })
  for (const way of ['星湾欢乐世界', '去支付']) {
    await app.tap(way)
    await expect(app.top.getByText('旅客2')).toBeVisible()
    // The card is left out but its number is not given away: the next traveller is still 旅客2.
    await expect(app.top.getByText('旅客1')).toBeHidden()
  }
})

test('an order that was cancelled without an answer does not go on', async ({ app }) => {
  await app.open('/pages/travel/order/list', { as: REGULAR })
  await app.tap('星湾欢乐世界', app.card('未支付'))
  // The order is cancelled, but the answer never arrives. The page may not trust its old state
  // after the error and has to find out that the order is gone.
  await app.lose('ZIV_Exhibition/ClearOrder')
  await app.tap('取消订单')
  await app.answer('是否取消订单？')
  await app.answer('出现错误')
  await app.sees('订单不存在')
  await app.tap('返回')
  await expect(app.card('未支付')).toHaveCount(0)
})

test('the deals name the city of a traveller whom no site serves', async ({ app }) => {
  // No site is found for the city, so there are no deals, yet the city's name still has to be
  // shown.
  await app.reply('Jutk/getCityId', { data: {} })
  await app.open('/pages/travelAround/list', { as: VIP })
  await app.sees('暂无套餐')
  await app.sees('广州')
})

test('another site can be picked where the services call the traveller’s city by a number', async ({ app }) => {
  // Tried without any site and with one whose own city is a number too. Code that expects a string
  // there would fail, and the picker could not be used.
  for (const site of [{}, { id: 1, city: 440100 }]) {
    await app.reply('Home/GetIP', { lon: 113.3245, lat: 23.1291, city: 440100 })
    await app.reply('Jutk/getCityId', { data: site })
    await app.open('/pages/travelAround/list', { as: VIP })
    await app.tap('440100')
    await app.tap('深圳')
    await expect(app.card('汤悦温泉水疗')).toBeVisible()
  }
})

test('a site that was picked before any position is known still tells how far its deals are', async ({ app }) => {
  await app.refuse('Home/GetIP', '定位失败')
  await app.open('/pages/travelAround/list', { as: VIP })
  await app.tap('获取中..')
  await app.tap('深圳')
  await expect(app.card('汤悦温泉水疗')).toBeVisible()
  // The one request for site 2 carries coordinates, though the first attempt to find the position
  // was refused.
  expect(app.sent('Jutk/GetLocalGoods')).toMatchObject([{ lid: '2', lon: '113.3245', lat: '23.1291' }])
})

test('whoever picks a site by hand neither waits for a slow position nor loses their place to it', async ({
  app,
  page,
}) => {
  // The phone's position neither succeeds nor fails, so whoever waits for it waits for good. An
  // init script is needed because it runs before the page's own code on every load.
  await page.addInitScript(() => (navigator.geolocation.getCurrentPosition = () => {}))
  await app.refuse('Home/GetIP', '定位失败')
  await app.open('/pages/travelAround/list', { as: VIP })
  await app.tap('获取中..')
  const release = await app.hold('Home/GetIP')
  await app.tap('深圳')
  await app.card('汤悦温泉水疗').click()
  // Home/GetIP is still held at this point, so the stores have to be requested without its answer.
  await expect.poll(() => app.sent('Jutk/GetStoreList'), { timeout: 5000 }).toHaveLength(1)
  await release()

  const deals = await app.hold('Jutk/GetLocalGoods')
  await app.back()
  await expect.poll(() => app.sent('Jutk/GetLocalGoods').at(-1)!.lat).toBe('23.1291')
  // The new deals are held back, so a card that shows within a second must come from the list that
  // was there before.
  await expect(app.card('汤悦温泉水疗')).toBeVisible({ timeout: 1000 })
  await deals()
})

test('a traveller picks another site, orders a deal, pays, and asks for a refund', async ({ app }) => {
  await app.refuse('Jutk/getCityId', '繁忙')
  await app.open('/pages/tabBar/home/index', { as: VIP })
  await app.tap('周边美食')
  await app.tap('重新加载')
  await app.tap('广州')
  await app.fill('城市关键字', '深')
  // The selector skips buttons inside an inert part of the page, which cannot be used while
  // something lies over it.
  await app.top.locator('button:not([inert] *)', { hasText: '深圳' }).click()
  await app.tap('汤悦温泉水疗 单人温泉票')
  await app.at('/pages/travelAround/detail')
  // The deal has to open again from its address alone.
  await app.page.reload()
  // Two packages have this name. From now on the chosen one has another place in the list.
  await app.top.getByRole('button', { name: '周末及节假日通用套餐' }).last().click()
  // The chosen 2022 was last and now comes first. Ordering by position would pick 2020, so the
  // choice has to be kept by sku_id.
  const packages = [2022, 2020].map(sku_id => ({ sku_id, sale_price: 109 }))
  // Infinity keeps this reply for all later requests, not just the next one.
  await app.reply('Jutk/GetProductPriceList', { data: packages }, Infinity)
  await app.tap('立即抢购')

  await app.tapFor('减少', '不能再少啦！')
  await app.tap('增加')
  await app.fillAll({ 请输入姓名: '陈一帆', 请输入联系电话: VIP.slice(1) })
  await app.tapFor('提交订单', '请勾选同意周边游用户协议')
  await app.fill('请输入联系电话', VIP.slice(0, -1))
  await app.tapFor('提交订单', '请输入正确的手机格式')
  await app.fill('请输入联系电话', VIP)
  // The click is placed near the left edge, to tick the box without hitting the agreement's link
  // in the same text.
  await app.top.getByText('请确定已阅读同意').click({ position: { x: 20, y: 10 } })
  await app.tap('《联联周边游用户协议》')
  await app.back()
  await app.refuse('Jutk/CreateLLYOrder', '库存不足')
  await app.tap('提交订单')
  await app.answer('库存不足')
  await app.tap('提交订单')
  await app.pay()
  await app.sees('￥218')
  // Entry 0 is the refused order. Two at 109 make the 218 on the cashier.
  expect(app.sent('Jutk/CreateLLYOrder')[1]).toMatchObject({
    locationId: '1',
    sku_id: '2022',
    price: '109',
    quantity: '2',
  })

  await app.tap('返回订单列表')
  await app.tap('申请退款')
  await app.answer('是否确认申请退款')
  await app.sees('退款申请中')
})

test('the stores of a deal page on inside their sheet', async ({ app }) => {
  await app.open('/pages/travelAround/detail?id=104', { as: VIP })
  await app.tap('查看商户')
  // Reaching the eighth store has to load the next page, and the scrolling happens in the sheet,
  // not in the page beneath.
  await app.sheet.getByText('八号店').scrollIntoViewIfNeeded()
  await expect(app.sheet).toContainText('九号店')
})

test('a package across the end of a month costs the same from the calendar to the order', async ({ app }) => {
  await app.open('/pages/tabBar/ticketPackage/index', { as: VIP })
  await app.tap('从化溪谷温泉度假村')
  await app.tap('预订')
  await app.tapFor('2027年3月13日', '该日期暂无产品库存')
  await expect(app.sheet.getByLabel('2027年4月1日')).toContainText('￥729')
  await app.tap('2027年3月30日')

  await app.sees('入住信息')
  await app.tap('多一间')
  await app.tap(/入住时间/)
  // A day can be on sale and still not have enough left for the two rooms chosen above.
  await app.tapFor('2027年3月14日', '没有足够的产品')
  await app.tap('多一晚')
  // The calendar fails to load when it is opened again, yet 31 March must still be there to pick.
  await app.refuse('ZIV_TouristTicket/GetProductCalendarPrice', '繁忙')
  await app.tap(/入住时间/)
  await app.tap('2027年3月31日')
  // Each night has its own price. 1 April costs 729, which leaves 699 for 31 March, and two rooms
  // at 1428 make 2856. Taking the first night's price twice would give 2796.
  await expect(app.top.locator('[data-total]')).toHaveText('¥2856.00')
  await app.fillAll({ 请输入姓名: '陈一帆', 请输入电话: VIP, 请输入身份证号: '44010619920315' })
  await app.tapFor('提交订单', '请输入正确格式的身份证号码')
  await app.fill('请输入身份证号', '44010619920315002X')
  await app.tap('提交订单')
  await app.sees('2856')
  await app.pay()
  await app.tap('查看订单')
  // The second date is the day of departure, so two nights from 31 March end on 2 April.
  await app.sees('2027-03-31至2027-04-02（共2间2晚）')
  await app.sees('2856')
})

test('in larger text, the breakdown of a package does not cover its price', async ({ app, page }) => {
  await page.setViewportSize({ width: 360, height: 740 })
  // The day alone is passed, without a price, so the 1099 has to come from the calendar.
  const day = '{"StockDate":"2027-03-31T00:00:00"}'
  await app.open(`/pages/ticketPackage/confirmOrder?item=${day}&id=741&proid=7414`, { as: VIP })
  await app.enlargeText()
  await app.sees('¥1099.00')
  // The paragraph around the total must not be wider than its room, even on a narrow screen with
  // enlarged text.
  expect(await excess(app.top.locator('p:has(> [data-total])'))).toBe(0)
})

test('a package is ordered as the calendar has its day by now', async ({ app }) => {
  // The address carries an outdated product and a price of 1. Only its date may be used, and the
  // calendar's 1099 has to reach the cashier.
  const former = { StockDate: '2027-03-31T00:00:00', ProductId: 1, Price: 1 }
  const item = encodeURIComponent(JSON.stringify(former))
  await app.open(`/pages/ticketPackage/confirmOrder?item=${item}&id=741&proid=7414`, { as: VIP })
  await app.sees('¥1099.00')
  await app.fillAll({ 请输入姓名: '陈一帆', 请输入电话: VIP })
  await app.tap('提交订单')
  await app.at('/pages/pay/tPackage-confirm')
  await app.sees('￥1099')
})

test('a late position does not replace the city that was chosen for the package tab', async ({ app }) => {
  const release = await app.hold('Home/GetIP')
  await app.open('/pages/tabBar/ticketPackage/index')
  await app.tap('定位中...')
  await app.tap('杭州')
  await release()
  await app.sees('杭州湖畔度假酒店')
  // A single request for 杭州 shows that the position, released after the choice, did not load its
  // own city.
  expect(app.sent('ZIV_TouristTicket/HomePage').map(form => form.City)).toEqual(['杭州'])
})

test('a keyword that was entered before the position is known is searched for around it', async ({ app }) => {
  const release = await app.hold('Home/GetIP')
  await app.open('/pages/tabBar/ticketPackage/index')
  await app.fill('搜索', '溪谷')
  await app.field('搜索').press('Enter')
  await app.sees('从化溪谷温泉度假村')
  await release()
  await expect(app.field('搜索')).toHaveValue('溪谷')
  // The search waited for the position and went out once, with city and keyword together. A
  // separate request for the city alone would make a second entry.
  expect(app.sent('ZIV_TouristTicket/HomePage')).toMatchObject([{ City: '广州', KeyWords: '溪谷' }])
})
