/*
 * Walks through the shop as a buyer, from the cart and the order form to addresses, points and
 * partner goods. Many tests bend one answer of the service, by holding, losing, refusing or
 * altering it, and watch what the page allows until things are right again. The bending has to be
 * set up before the tap that sends the request. The outcome is read from the screen and often from
 * the forms in app.sent, which show what was really ordered and how often. fillCart gives several
 * tests their common start.
 */
import type { Route } from '@playwright/test'
import { App, expect, REGULAR, test, VIP } from '../app'

/**
 * Ends on the cart page with one row of quantity 1, ticked and ready to settle.
 */
async function fillCart(app: App) {
  await app.open('/pages/tabBar/home/index', { as: VIP })
  await app.tap('好物精选')
  await app.tap('英德红茶礼盒 250g')
  await app.tap('加入购物车')
  // The first tap on 加入购物车 opened the sheet, and the second confirms it. In between, a step below
  // 1 is refused.
  await app.tapFor('减少', '不能再少了哦')
  await app.tapFor('加入购物车', '添加成功')
  await app.tap('购物车')
  await app.top.getByRole('checkbox', { name: '全选' }).click()
}

test('a typed quantity and a new address are what is ordered', async ({ app }) => {
  await fillCart(app)
  // The new quantity is still on its way when settling is tapped. The cart has to stay until the
  // answer is there, and then go on without another tap.
  const release = await app.hold('ManageUser/UpdateUserCart')
  await app.top.getByLabel('数量').fill('-3')
  await app.tap('去结算')
  await app.at('/pages/mall/home/shopping-cart')
  await release()

  await app.at('/pages/mall/order/generate')
  await app.tapFor('提交订单', '请填写联系人姓名')
  // Seven digits, so the form moves on from the missing name to the malformed number.
  await app.fillAll({ 输入收货人姓名: '陈一帆', 请输入手机号码: '1351234' })
  await app.tapFor('提交订单', '请输入正确的手机格式')
  await app.tap('+使用微信地址')
  await app.tap('新增地址')
  await app.fillAll({
    收货人: '陈一帆',
    手机号码: VIP,
    '详细地址：如道路、门牌号、小区、楼栋号、单元室等': '金融街 8 号',
  })
  // The address still lacks its region, so the first save opens the picker. 确定 takes the region
  // shown there, and the second save goes through.
  await app.tap('保存并使用')
  await app.tap('确定')
  await app.tap('保存并使用')
  await app.sees('收货人：陈一帆')
  await app.doubleTap('提交订单')
  await app.pay()
  await app.tap('查看订单')
  await app.sees('504')
  await app.sees('西城区金融街 8 号')
  expect(app.sent('ManageUser/SubmitUserCart')).toHaveLength(1)
})

test('a quantity above what is left goes down to that at once', async ({ app }) => {
  await fillCart(app)
  // The service claims a quantity of 5 with only 2 left. One step down has to land on 2, not on 4,
  // and send a single update.
  await app.alter('ManageUser/UserCartSettle', ({ Products }) => {
    Object.assign(Products[0]!, { iNum: 5, stockNum: 2 })
  })
  await app.tap('去结算')
  await app.tap('减少')
  await expect(app.top.getByLabel('数量')).toHaveValue('2')
  expect(app.sent('ManageUser/UpdateUserCart')).toMatchObject([{ iNum: '2' }])
})

// The refusal arrives after settling was tapped, so the tap has to be given up: the cart stays
// open and shows the last accepted quantity, 1.
test('a refused quantity stops the settling and shows the last one; a swipe deletes the row', async ({ app, page }) => {
  await fillCart(app)
  const release = await app.hold('ManageUser/UpdateUserCart')
  await app.top.getByLabel('数量').fill('999')
  await app.tap('去结算')
  await release()
  await app.says('最多购买50件')
  await expect(app.top.getByLabel('数量')).toHaveValue('1')

  const name = app.top.getByRole('heading', { name: /红茶/ })
  // The resting place is measured before the first swipe, since it is what the row must return to.
  const { x, y } = (await name.boundingBox())!
  // A drag of 80 pixels to the left. The move is split into steps so that the page sees a movement
  // and not a jump.
  const swipe = async () => {
    await page.mouse.move(x + 120, y + 5)
    await page.mouse.down()
    await page.mouse.move(x + 40, y + 5, { steps: 3 })
    await page.mouse.up()
  }
  await swipe()
  // A tap on an open row has to close it. The name back at its old place shows that, and polling
  // allows for the motion.
  await name.click()
  await expect.poll(async () => (await name.boundingBox())!.x).toBe(x)
  // Cancelling comes first: the row has to close and stay, or the second round would find nothing
  // to swipe.
  for (const answer of ['取消', '删除']) {
    await expect.poll(async () => (await name.boundingBox())!.x).toBe(x)
    await swipe()
    await app.tap('删除')
    await app.answer('是否确认删除该产品？', answer)
  }
  await app.sees('购物车是空的')
})

// Address 2 is chosen before the form is opened. The form must start with address 1 and keep it
// when the list is left without a choice.
test('the address of an earlier order does not come back on a return to the form', async ({ app }) => {
  await app.open('/pages/mall/address/shipping-list', { as: REGULAR })
  await app.tap(/林建国/)
  await app.goTo('/pages/mall/order/generate?id=1&cartnum=1')
  await app.tap(/收货人：林晓雨/)
  await app.tap('返回')
  await app.tap('提交订单')
  await app.at('/pages/mall/order/confirm')
  expect(app.sent('ManageUser/SubmitUserCart')).toMatchObject([{ AddressId: '1' }])
})

test('an address stays chosen when the form has to load again on the way back to it', async ({ app, page }) => {
  await app.open('/pages/mall/order/generate?id=1&cartnum=1', { as: REGULAR })
  await app.tap(/收货人：林晓雨/)
  await app.at('/pages/mall/address/shipping-list')
  // The reload wipes what the form kept in memory, so the choice has to reach a form that starts
  // afresh.
  await page.reload()
  await app.tap(/林建国/)
  await app.tap('提交订单')
  await app.at('/pages/mall/order/confirm')
  expect(app.sent('ManageUser/SubmitUserCart')).toMatchObject([{ AddressId: '2' }])
})

test('points are exchanged once, and the balance falls', async ({ app }) => {
  await app.open('/pages/mall/integral/integralList', { as: REGULAR })
  await app.tap('前往兑换')
  await app.tapFor('售罄', '该产品已售罄')
  // Two gifts have this in their names. The price tells which one is meant.
  await app.tap('立即兑换', app.card(/广式早茶券.*90积分/))
  await app.fillAll({ 请填写真实有效姓名: '林晓雨', 请填写联系方式: REGULAR })
  // The label has four characters and is followed by one more, so the number begins at index 5.
  const before = Number((await app.top.getByText(/我的积分/).innerText()).slice(5))
  await app.refuse('MembershipPointOrder/ProductExchangeAsync', '活动已暂停')
  // The first round is refused and the second goes through. Only that one may cost points, as the
  // balance at the end shows.
  for (const refused of [true, false]) {
    await app.tap('兑换')
    await app.answer('是否确认兑换')
    if (refused) await app.answer('活动已暂停')
  }
  await app.at('/pages/mall/integral/orderlist')
  await app.sees('单价：90积分')
  // The order number is the first run of fourteen digits on the page. The sheet opened next has to
  // show the same one.
  const [number] = /\d{14}/.exec(await app.top.innerText())!
  await app.tap('去消费')
  await expect(app.sheet).toContainText(number)
  await app.back()
  await app.back()
  await app.tap('返回')
  await app.sees(`现有积分：${before - 90}`)

  // The spent points come as a negative number beside an empty list, and the way to the orders
  // still has to be there.
  await app.reply('Integral/GetMemberPointForHotels', { PointsAmount: 0, UsedPoints: -before, Data: [] })
  await app.open('/pages/mall/integral/integralList', { as: REGULAR })
  await app.tap(/已消费积分/)
  await app.at('/pages/mall/integral/orderlist')
})

test('partner goods keep their platform, and a missing app gives way to the web page', async ({ app }) => {
  await app.open('/pages/tabBar/home/index', { as: REGULAR })
  await app.tap('聚合商城')
  await app.sees('京选 红茶礼盒')
  await app.refuse('Mall/pdd', '繁忙')
  await app.tap('拼多多')
  await app.answer('繁忙')
  // The other platform was tapped but refused, so the goods shown are still the former ones and
  // their link has to be asked for with the former type.
  await app.tap('京选 红茶礼盒 家庭装')
  await app.at('/pages/web-view/index')
  expect(app.sent('Mall/goodLink')).toMatchObject([{ mtype: 'jd' }])

  await app.tap('返回')
  await app.tap('阿玛尼粉底液')
  await app.tap('淘宝')
  await app.fill('输入商品关键字', '枕头')
  await app.tap('搜索')
  await app.tap('淘趣 酒店枕头 家庭装')
  await app.at('/pages/web-view/index')
  // The search is held before the return, so the card can be visible only if the earlier results
  // were kept.
  const release = await app.hold('Mall/search')
  await app.tap('返回')
  await expect(app.card('淘趣 酒店枕头 家庭装')).toBeVisible()
  await release()
})

test('another platform is asked for one page, however far the last one was read', async ({ app }) => {
  await app.open('/pages/aggregationMall/index', { as: REGULAR })
  // Each poll scrolls once more, which loads further pages until more than 20 cards stand there.
  const read = () => app.scrollToEnd().then(() => app.cards.count())
  await expect.poll(read).toBeGreaterThan(20)
  await app.tap('拼多多')
  await expect(app.card('多多优品')).toBeVisible()
  expect(app.sent('Mall/pdd')).toHaveLength(1)
})

test('a typed quantity that is refused never lets the former one be ordered', async ({ app }) => {
  await app.open('/pages/mall/order/generate?id=1&cartnum=1', { as: REGULAR })
  await app.top.getByLabel('数量').fill('999')
  await app.tapFor('提交订单', '商品加购件数(含已加购件数)已超过库存')
  await expect(app.top.getByLabel('数量')).toHaveValue('1')

  await app.top.getByLabel('数量').fill('4')
  await app.refuse('ManageUser/SubmitUserCart', '繁忙')
  await app.tap('提交订单')
  await app.answer('繁忙')
  await app.tap('提交订单')
  await app.at('/pages/mall/order/confirm')
  // Two forms, both with 4: the try with 999 sent no order, and the refused order kept its
  // quantity for the next try.
  expect(app.sent('ManageUser/SubmitUserCart')).toMatchObject([{ Num: '4' }, { Num: '4' }])
})

test('the order form shows and orders only what was ticked in the cart and is still on sale', async ({ app }) => {
  for (const id of [13, 19]) {
    await app.open(`/pages/mall/details/index?id=${id}`, { as: REGULAR })
    await app.sees('杏仁饼手信礼盒')
    await app.tap('加入购物车')
    await app.tapFor('加入购物车', '添加成功', app.sheet)
  }
  await app.open('/pages/mall/home/shopping-cart', { as: REGULAR })
  await app.top.getByRole('checkbox', { name: '全选' }).click()
  // The rows cost 49 and 98. After the first one has gone, the form and the order both have to say
  // 98.
  await expect(app.top.locator('[data-total]')).toHaveText('￥147')
  // The first row has gone, and the service knows of another one with its article.
  await app.alter('ManageUser/UserCartSettle', ({ Products }) => {
    Products[0]!.Id = 1
  })
  await app.tap('去结算')
  await app.sees('共1件 合计：¥ 98')
  await app.tap('提交订单')
  await app.at('/pages/mall/order/confirm')
  await app.sees('合计：￥98')
})

test('after a quantity without an answer nothing is ordered until the form shows what the service has', async ({
  app,
}) => {
  await fillCart(app)
  await app.tap('去结算')
  // The form has to be loaded before its request is held, so that the hold catches the loading
  // that follows the lost answer.
  await expect(app.top.getByLabel('数量')).toHaveValue('1')
  await app.lose('ManageUser/UpdateUserCart')
  const release = await app.hold('ManageUser/UserCartSettle')
  await app.tap('增加')
  await expect(app.top.getByRole('button', { name: '提交订单' })).toBeHidden()
  await release()
  // The step had reached the service although its answer was lost, so the form shows 2 and not the
  // former 1.
  await expect(app.top.getByLabel('数量')).toHaveValue('2')
})

test('deleted rows leave the cart also when it cannot be loaded again', async ({ app }) => {
  await fillCart(app)
  await app.refuse('ManageUser/GetUserCart', '繁忙')
  // The deletion itself succeeds and only the loading after it fails. The message has to take the
  // place of the rows that no longer exist.
  await app.tap('删除', app.top.locator('.shadow-bar'))
  await app.answer('是否确认删除选中商品？')
  await app.sees('繁忙')
})

// Each row names a page, the position of the tab to tap, and the request that fills its list.
for (const [page, tab, list] of [
  ['mall/home/index', 1, 'ManageUser/SelectProductByClass'],
  ['mall/goods-list/index?id=701', 1, 'ManageUser/SupplierMall'],
  ['aggregationMall/index', 2, 'Mall/vip'],
] as const)
  test(`${page}: another list starts at the tabs, also when it is empty`, async ({ app, page: phone }) => {
    // On a small screen even a short list is long enough to be scrolled.
    await phone.setViewportSize({ width: 320, height: 568 })
    await app.open(`/pages/${page}`, { as: VIP })
    await expect(app.cards.nth(3)).toBeAttached()
    const main = (await app.top.locator('main').boundingBox())!
    let empty = false
    // The flag is read at each request, so one handler can empty the list and later let the real
    // one through.
    const answer = (route: Route) => (empty ? route.fulfill({ json: { StatusCode: 0, Data: [] } }) : route.fallback())
    await app.intercept(list, answer, Infinity)
    // Once from the top and once from the end, where an empty list leaves the page too short to
    // stay scrolled.
    for (const scroll of [() => {}, () => app.scrollToEnd()]) {
      await scroll()
      empty = true
      await app.top.getByRole('tab').nth(tab).click()
      await expect(app.cards).toHaveCount(0)
      await expect.poll(async () => (await app.top.getByRole('tablist').boundingBox())!.y).toBeCloseTo(main.y, 0)
      empty = false
      // The first card has to begin under the tabs, not hidden behind them.
      const below = async () => {
        const bar = (await app.top.getByRole('tablist').boundingBox())!
        return (await app.cards.first().boundingBox())!.y > bar.y + bar.height
      }
      // From the empty list, and from the end of its own.
      for (let tap = 0; tap < 2; tap++) {
        await app.top.getByRole('tab').first().click()
        await expect(app.cards.nth(3)).toBeAttached()
        await expect.poll(below).toBe(true)
        await app.scrollToEnd()
      }
    }
  })

test('a late success closes the sheet of no other article', async ({ app }) => {
  await app.open('/pages/mall/home/index', { as: VIP })
  const release = await app.hold('ManageUser/AddUserCart')
  await app.tap('加入购物车', app.card('英德红茶礼盒'))
  await app.tap('加入购物车')
  // The sheet is closed while its request is still open, and another article's sheet takes its
  // place. The late answer may show its message but must leave that sheet alone.
  await app.back()
  await app.tap('加入购物车', app.card('广式双黄莲蓉月饼'))
  await release()
  await app.says('添加成功')
  await expect(app.sheet).toContainText('已选：广式双黄莲蓉月饼')
})

test('steps dim the number until they are through, and those that still wait end with the login', async ({ app }) => {
  await fillCart(app)
  await app.refuse('ManageUser/UpdateUserCart', '该用户已禁用', -1)
  const release = await app.hold('ManageUser/UpdateUserCart')
  // The first step is sent and held, and the second waits behind it. When the first is refused the
  // second is dropped, so the later step brings the total to two requests, not three.
  for (let taps = 0; taps < 2; taps++) await app.tap('增加')
  await expect(app.top.locator('[aria-busy=true]')).toHaveCSS('opacity', '0.45')
  await release()
  await app.answer('该用户已禁用')
  await expect(app.top.getByLabel('数量')).toHaveValue('1')
  await app.tap('增加')
  await expect(app.top.getByLabel('数量')).toHaveValue('2')
  await expect(app.top.locator('[aria-busy=true]')).toHaveCount(0)
  expect(app.sent('ManageUser/UpdateUserCart')).toHaveLength(2)
})
