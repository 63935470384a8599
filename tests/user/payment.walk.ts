import { expect, REGULAR, test, type App } from '../app'

type Row = Record<string, unknown>
type Keys = { id: string; number: string }
type Fields = Record<string, string>
type Place = [path: string, query?: Fields]

interface Kind {
  /** The list that holds the sample traveller's unpaid order first, and the fields of its id and its number. */
  list: [endpoint: string, form: Fields, id: string, number: string]
  cashiers: string[]
  query(keys: Keys): Fields
  detail: string
  shows: (string | RegExp)[]
  sent(keys: Keys): Fields
  result(keys: Keys): Place
  confirms: (string | RegExp)[]
  button?: string
  order(keys: Keys): Place
  refusal(keys: Keys): Place
  showsDetail: boolean
}

const PAGE = { Page: '1', PageSize: '10' }
const CARD_ORDERS = 'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrdersAsync'
const both = ({ id, number }: Keys) => ({ OrderNumber: number, OrderId: id })

const kinds = {
  hotel: {
    list: ['ManageUser/ManageUserList', { ...PAGE, type: '1' }, 'pk_id', 'order_no'],
    cashiers: ['pay/hotel-confirm', 'main/hotel/order-confirm'],
    query: both,
    detail: 'Order/Detail',
    shows: [/ - 1间/, '入住：2027-03-15', '客户备注：无', /合计：￥\d/],
    sent: keys => ({ ...both(keys), OrderType: '0' }),
    result: keys => ['main/hotel/payment-success', both(keys)],
    confirms: ['订单支付成功！', /支付金额：￥\d/, '支付方式：微信支付'],
    order: ({ id }) => ['user/order/hotel-order-details', { order: id, pay: 'true' }],
    refusal: ({ id }) => ['user/order/hotel-order-details', { order: id, OrderId: id }],
    showsDetail: true,
  },
  deal: {
    list: ['jutk/LLYOrderList', { page: '1', pageSize: '4', status: '0' }, 'BookNumber', 'OrderNumber'],
    cashiers: ['pay/around-confirm', 'travelAround/order-confirm'],
    query: both,
    detail: 'Jutk/LLYOrderDetail',
    shows: ['购买数量：3份', /联系电话：\d+\s*合计：￥59\.7立即支付/],
    sent: keys => ({ ...both(keys), OrderType: '16' }),
    result: keys => ['travelAround/payment-success', both(keys)],
    confirms: ['支付金额：￥59.7支付方式：微信支付'],
    button: '返回订单列表',
    order: () => ['travelAround/orderlist'],
    refusal: () => ['travelAround/orderlist'],
    showsDetail: false,
  },
  ticketPackage: {
    list: ['ZIV_TouristTicket/HotelOrderPage', { OrderStatus: '0' }, 'OrderId', 'OrderNo'],
    cashiers: ['pay/tPackage-confirm'],
    query: ({ id }) => ({ orderId: id }),
    detail: 'ZIV_TouristTicket/HotelOrderDetail',
    shows: ['从化溪谷温泉度假村 - 1间1晚', '客户备注：请安排高楼层', '合计：￥699'],
    sent: ({ number }) => ({ OrderNumber: number, OrderType: '2' }),
    result: ({ id }) => ['ticketPackage/payment-success', { OrderNumber: id }],
    confirms: ['订单支付完成！', '支付金额：￥699', /下单时间：2027-03-10 13:/],
    order: ({ id }) => ['ticketPackage/orderDetail', { orderId: id }],
    refusal: () => ['ticketPackage/orderlist'],
    showsDetail: true,
  },
  venue: {
    list: ['Fun/FunOrderList', { ...PAGE, type: '1' }, 'pk_id', 'order_no'],
    cashiers: ['pay/tiny-confirm', 'recreation/order/confirm'],
    query: ({ id }) => ({ OrderNumber: id }),
    detail: 'Fun/FunOrderDetail',
    shows: ['使用时间：2027-', '套餐数：2 份', '合计：￥476'],
    sent: ({ number }) => ({ OrderNumber: number, OrderType: '4' }),
    result: ({ id }) => ['recreation/order/payment-success', { OrderNumber: id }],
    confirms: ['订单支付完成！', '支付金额：￥476支付方式：微信支付'],
    order: ({ id }) => ['recreation/order/order-details', { OrderNumber: id }],
    refusal: () => ['recreation/order/list'],
    showsDetail: true,
  },
  periodCard: {
    list: [CARD_ORDERS, { iState: '0' }, 'Id', 'vOrderNo'],
    cashiers: ['pay/card-confirm', 'recreation/card-confirm/index'],
    query: ({ id }) => ({ orderid: id }),
    detail: CARD_ORDERS,
    shows: ['健身季卡', '产品单价：899 元', '合计：￥899'],
    sent: ({ number }) => ({ OrderNumber: number, OrderType: '15' }),
    result: ({ id }) => ['recreation/card-success/index', { orderid: id }],
    confirms: ['实付金额：￥899', /下单时间：2027-03-10 13:/],
    order: ({ id }) => ['recreation/card-order/order-details', { orderid: id }],
    refusal: () => ['recreation/cardorder/list'],
    showsDetail: true,
  },
  presell: {
    list: ['Presell/Ulist', { ...PAGE, Status: '-1' }, 'OrderId', 'OrderNo'],
    cashiers: ['pay/presell-confirm', 'recreation/presell-confirm/index'],
    query: ({ number }) => ({ order: number }),
    detail: 'Presell/OrderInfoByNo',
    shows: ['云端酒廊', '合计：￥198'],
    sent: ({ number }) => ({ OrderNumber: number, OrderType: '7' }),
    result: ({ id, number }) => ['recreation/presell-success/index', { order: number, orderid: id }],
    confirms: ['实付金额：￥198'],
    order: ({ id }) => ['recreation/presell-order/details', { id }],
    refusal: () => ['recreation/order/presell-list'],
    showsDetail: true,
  },
  goods: {
    list: ['ManageUser/MallOrderList', { ...PAGE, type: '1' }, 'Id', 'OrderNo'],
    cashiers: ['mall/order/confirm', 'pay/mall-confirm'],
    query: ({ id }) => ({ id }),
    detail: 'ManageUser/ElseOrderDetail',
    shows: ['联系地址：广东省', '合计：￥427.8'],
    sent: ({ number }) => ({ OrderNumber: number, OrderType: '13' }),
    result: ({ id }) => ['mall/order/payment-success', { id }],
    confirms: ['收货地址：广东省', '支付金额：￥427.8'],
    order: ({ id }) => ['user/order/store-order-details', { id }],
    refusal: ({ id }) => ['user/order/store-order-details', { id }],
    showsDetail: true,
  },
  travel: {
    list: ['ZIV_Exhibition/SelectOrder', { ...PAGE, type: '1' }, 'pk_id', 'order_no'],
    cashiers: ['travel/order/order-confirm'],
    query: ({ number }) => ({ OrderNumber: number }),
    detail: 'ZIV_Exhibition/OrderDetails',
    shows: [
      '使用日期：2027-',
      '收件邮箱：xiaoyu@example.com',
      /旅客2证件姓名：周子航证件号：\d+客户备注：无/,
      '合计：￥536',
    ],
    sent: ({ number }) => ({ OrderNumber: number, OrderType: '2' }),
    result: ({ number }) => ['travel/order/payment-success', { OrderNumber: number }],
    confirms: ['订单支付完成！', '支付金额：￥536', /查看订单$/],
    order: ({ number }) => ['travel/order/order-details', { OrderNumber: number }],
    refusal: () => ['travel/order/list'],
    showsDetail: false,
  },
  flight: {
    list: ['ManageUser/FlightOrderList', { Act: '0', key: '0' }, 'order_no', 'order_no'],
    cashiers: ['airTicket/order/confirm'],
    query: ({ number }) => ({ order: number }),
    detail: 'Flight/OrderDetail',
    shows: ['航班价格变动频繁，请尽快支付', '航班号：CZ3401', '乘机人林晓雨：440', '合计：￥860.00'],
    sent: keys => ({ ...both(keys), OrderType: '3' }),
    result: ({ number }) => ['airTicket/order/payment-success', { OrderNumber: number }],
    confirms: ['支付金额：￥860.00支付方式：微信支付'],
    order: () => ['airTicket/order/list'],
    refusal: () => ['airTicket/order/list'],
    showsDetail: false,
  },
} satisfies Record<string, Kind>

const { hotel, flight, goods, presell, periodCard } = kinds
/** Tells the state that `Order/Detail` leaves out. */
const HOTEL_STATE = 'ManageUser/RoomOrderDetail'

async function unpaidOrder(app: App, { list: [endpoint, form, id, number] }: Kind): Promise<Keys> {
  const { auth, LoginUserToken } = await app.sandbox<Fields>('control/sign-in', { mobile: REGULAR })
  const headers = { Authorization: `bearer ${auth}`, LoginUserToken: LoginUserToken! }
  const { Data } = await (await app.page.request.post(`/api/${endpoint}`, { form, headers })).json()
  const [row] = (Array.isArray(Data) ? Data : Object.values(Data).find(Array.isArray)) as Row[]
  return { id: String(row![id]), number: String(row![number]) }
}

const address = ([path, query]: Place) => `/pages/${path}?${new URLSearchParams(query)}`
const open = (app: App, place: Place) => app.open(address(place), { as: REGULAR })
const at = (app: App, [path, query]: Place) => app.at(`/pages/${path}`, query)

async function openSheet(app: App, kind: Kind, cashier = kind.cashiers[0]!) {
  const keys = await unpaidOrder(app, kind)
  await open(app, [cashier, kind.query(keys)])
  await app.tap('立即支付')
  return keys
}

async function leaveForBrowser(app: App) {
  await app.tap('支付宝支付')
  const opened = app.page.context().waitForEvent('page')
  await app.tap('下一步')
  return opened
}

const comeBack = (app: App) => app.page.evaluate(() => dispatchEvent(new Event('focus')))

interface Phone {
  payments: { options: Row; succeed(): void; fail(): void }[]
}

/** A phone whose payment answers only when it is told to. */
async function withPhone(app: App) {
  await app.page.addInitScript(() => {
    const payments: Phone['payments'] = []
    const call = (facility: string, options: Row) =>
      new Promise<boolean>(answer =>
        facility === 'requestPayment'
          ? payments.push({ options, succeed: () => answer(true), fail: () => answer(false) })
          : answer(true),
      )
    Object.assign(window, { payments, VennoraNative: { call } })
  })
  const asked = () => app.page.evaluate(() => (window as unknown as Phone).payments.map(one => one.options))
  return {
    asked,
    async answer(index: number, how: 'succeed' | 'fail') {
      await expect.poll(async () => (await asked()).length).toBeGreaterThan(index)
      await app.page.evaluate(([n, step]) => (window as unknown as Phone).payments[n]![step](), [index, how] as const)
    },
  }
}

for (const [name, kind] of Object.entries<Kind>(kinds)) {
  test(`${name}: is paid on the phone, confirmed, and leads to its order`, async ({ app }) => {
    const keys = await unpaidOrder(app, kind)
    await open(app, [kind.cashiers[0]!, kind.query(keys)])
    for (const text of kind.shows) await app.sees(text)
    await app.pay()

    await at(app, kind.result(keys))
    expect(app.sent('Pay/GoPay')).toEqual([{ ...kind.sent(keys), PayChannel: '0', TradeType: '3', moduleType: '0' }])
    for (const text of [`订单编号：${keys.number}`, ...kind.confirms]) await app.sees(text)
    await app.tap(kind.button ?? '查看订单')
    await at(app, kind.order(keys))
    await expect(app.page.locator('[data-page]')).toHaveCount(1)

    const [result, query] = kind.result(keys)
    await open(app, [result, { ...query, showdetail: '0' }])
    if (kind.showsDetail) await at(app, kind.order(keys))
    else await app.sees(`订单编号：${keys.number}`)
  })

  test(`${name}: a payment in the browser is noticed on return, and never asked for again`, async ({ app }) => {
    const cashier = kind.cashiers.at(-1)!
    const keys = await openSheet(app, kind, cashier)
    const browser = await leaveForBrowser(app)

    await comeBack(app)
    await expect(app.sheet).toBeHidden()
    await expect(app.mask).toBeHidden()
    await at(app, [cashier])

    await browser.getByRole('button', { name: '确认付款' }).click()
    await expect(browser.getByText('付款成功')).toBeVisible()
    await comeBack(app)
    await at(app, kind.result(keys))

    await open(app, [cashier, kind.query(keys)])
    await at(app, kind.result(keys))
  })
}

const inOneWindow = {
  'a room': { toSheet: app => openSheet(app, hotel), result: '/pages/main/hotel/payment-success' },
  'a VIP card': {
    async toSheet(app) {
      await app.open('/pages/main/hotel/details?id=1', { as: REGULAR })
      await app.tap('赠送290元现金券', app.sheet)
      await app.tap('99元 购买使用')
    },
    result: '/pages/member/buy/paySuccess',
  },
} satisfies Record<string, { toSheet(app: App): Promise<unknown>; result: string }>

for (const [what, { toSheet, result }] of Object.entries(inOneWindow))
  test(`${what} is paid for in the app's own window where a browser has no other, and known on the way back`, async ({
    app,
    page,
  }) => {
    await toSheet(app)
    await page.evaluate(() => (window.open = () => null))
    await app.tap('支付宝支付')
    await app.tap('下一步')
    await app.answer('将在浏览器中打开新页面', '打开')
    await page.getByRole('button', { name: '确认付款' }).click()
    await expect(page.getByText('付款成功')).toBeVisible()
    // Past the form that was just sent there.
    await page.goBack()
    await page.goBack()
    await app.at(result)
  })

test('WeChat’s own browser gives the payment’s address for another, and notices what was paid there', async ({
  app,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await app.inWeChat()
  const keys = await openSheet(app, hotel)
  await app.tap('支付宝支付')
  await app.tap('下一步')
  await app.answer('微信中不能打开支付页面，请复制链接，到浏览器中打开并支付', '复制链接')
  await app.says('复制成功')
  await expect(app.sheet).toBeHidden()
  expect(context.pages()).toHaveLength(1)

  const browser = await context.newPage()
  await browser.goto(await app.page.evaluate(() => navigator.clipboard.readText()))
  await browser.getByRole('button', { name: '确认付款' }).click()
  await expect(browser.getByText('付款成功')).toBeVisible()
  await comeBack(app)
  await at(app, hotel.result(keys))
})

test('a card that was paid while the phone had ended the app is known when it loads anew', async ({ app, page }) => {
  const phone = await withPhone(app)
  const { toSheet, result } = inOneWindow['a VIP card']
  await toSheet(app)
  await app.tap('下一步')
  await expect.poll(phone.asked).toHaveLength(1)
  const [{ orderInfo }] = (await phone.asked()) as [{ orderInfo: Fields }]
  await app.sandbox('pay/confirm', { prepayid: orderInfo.prepayid! })
  await page.reload()
  await app.at(result)
})

test('the address recalls a payment until it is cancelled, but not one that is in doubt', async ({ app }) => {
  const phone = await withPhone(app)
  const { number } = await openSheet(app, hotel)
  await app.tap('下一步')
  await phone.answer(0, 'fail')
  await expect.poll(() => app.query()).not.toHaveProperty('paying')

  await app.tap('下一步')
  await expect.poll(phone.asked).toHaveLength(2)
  await comeBack(app)
  await app.page.clock.fastForward(3000)
  await expect(app.mask).toBeHidden()
  await app.tap('下一步')
  await phone.answer(2, 'fail')
  await app.tap('支付宝支付')
  expect(app.query().paying).toContain(number)
})

for (const heard of ['before', 'after'])
  test(`the list below learns of a payment that was made in the browser ${heard} the way back`, async ({ app }) => {
    await app.open('/pages/user/order/hotel-order-list?type=1', { as: REGULAR })
    await app.tap('去支付')
    await app.tap('立即支付')
    const browser = await leaveForBrowser(app)
    const payThere = () => browser.getByRole('button', { name: '确认付款' }).click()
    if (heard === 'before') await payThere()
    const read = app.page.waitForResponse(/ManageUserList/i)
    await app.back()
    await (await read).finished()
    if (heard === 'after') {
      await payThere()
      await app.tap('去支付')
      await app.at('/pages/main/hotel/payment-success')
      await app.back()
    }
    await app.sees('您还没有相关的订单')
  })

test('nothing left to pay goes straight to the result, whatever else the reply holds', async ({ app }) => {
  for (const Data of ['', JSON.stringify({ StatusCode: '0', pay_url: 'https://pay.example/' })]) {
    const keys = await openSheet(app, hotel)
    await app.reply('Pay/GoPay', Data)
    await app.tap('下一步')
    await at(app, hotel.result(keys))
  }
  expect(app.page.context().pages()).toHaveLength(1)
})

test('a cancelled payment leaves the sheet open, and the order information reaches the phone untouched', async ({
  app,
}) => {
  const phone = await withPhone(app)
  const keys = await openSheet(app, kinds.deal)
  await app.reply('Pay/GoPay', { pay_url: '', sign: 'abc' })
  await app.tap('下一步')
  await phone.answer(0, 'fail')

  await app.reply('Pay/GoPay', 'app_id=1&sign=a%2Bb')
  await app.tap('支付宝支付')
  await app.tap('下一步')
  await phone.answer(1, 'succeed')
  await at(app, kinds.deal.result(keys))
  expect(await phone.asked()).toEqual([
    { provider: 'wxpay', orderInfo: { pay_url: '', sign: 'abc' } },
    { provider: 'alipay', orderInfo: 'app_id=1&sign=a%2Bb' },
  ])
})

test('one payment is under way from the tap to the answer, also on a second cashier of the order', async ({ app }) => {
  const phone = await withPhone(app)
  const keys = await openSheet(app, hotel)
  await app.doubleTap('下一步', app.sheet)
  await expect.poll(phone.asked).toHaveLength(1)
  await app.tap('下一步')

  await app.goTo(address([hotel.cashiers[1]!, both(keys)]))
  await at(app, [hotel.cashiers[1]!])
  await app.tap('立即支付')
  await app.tap('下一步')
  await app.says('订单正在支付中，请稍候')
  expect(app.sent('Pay/GoPay')).toHaveLength(1)
})

test('a phone that does not answer frees the cashier, and its late answer still counts', async ({ app }) => {
  const phone = await withPhone(app)
  const keys = await openSheet(app, hotel)
  await app.tap('下一步')
  await expect.poll(phone.asked).toHaveLength(1)
  await comeBack(app)
  await app.page.clock.fastForward(3000)
  await expect.poll(() => app.sent('Order/Detail')).toHaveLength(3)
  await expect(app.mask).toBeHidden()

  const { length } = app.sent('Order/Detail')
  await app.tap('下一步')
  await phone.answer(1, 'fail')
  expect(app.sent('Order/Detail').length, 'the order is asked before it is paid again').toBeGreaterThan(length)
  await phone.answer(0, 'succeed')
  await at(app, hotel.result(keys))
})

test('a list that was opened meanwhile hears of the phone’s late answer', async ({ app }) => {
  const phone = await withPhone(app)
  await openSheet(app, presell)
  await app.tap('下一步')
  await expect.poll(phone.asked).toHaveLength(1)
  await comeBack(app)
  await app.page.clock.fastForward(3000)
  await expect(app.mask).toBeHidden()
  await app.goTo('/pages/recreation/order/presell-list')
  await app.sees('未支付')
  await app.reply('Presell/Ulist', [])
  await phone.answer(0, 'succeed')
  await app.sees('没有找到相关的订单')
})

test('a payment that the phone has reported is confirmed, whatever the order’s state still says', async ({ app }) => {
  for (const [kind, endpoint, unpaid] of [
    [hotel, HOTEL_STATE, { status: 0 }],
    [kinds.venue, kinds.venue.detail, { OrderNo: 'V1', status: 0 }],
  ] as [Kind, string, Row][]) {
    const keys = await openSheet(app, kind)
    await app.reply(endpoint, unpaid, 5)
    await app.tap('下一步')
    await app.answer('微信支付', '确认支付')
    await at(app, kind.result(keys))
    await app.sees(/订单支付(成功|完成)！/)
    // By its address it knows of no payment.
    await app.page.reload()
    await app.sees('暂未查到支付结果')
  }
})

test('a payment that the phone has reported is confirmed, though the service has not heard of it or does not answer', async ({
  app,
}) => {
  const { travel, venue } = kinds
  for (const [kind, spoil] of [
    [travel, () => app.refuse('ZIV_Exhibition/PaymentSituation', '订单尚未支付', 1, Infinity)],
    [venue, () => app.drop(venue.detail, Infinity)],
  ] as [Kind, () => Promise<void>][]) {
    const keys = await openSheet(app, kind)
    await spoil()
    await app.tap('下一步')
    await app.answer('微信支付', '确认支付')
    await at(app, kind.result(keys))
    await app.sees('订单支付完成！查看订单')
    await expect(app.modal).toBeHidden()
  }

  // The order itself says that it is over.
  const phone = await withPhone(app)
  const keys = await openSheet(app, hotel)
  await app.tap('下一步')
  await expect.poll(phone.asked).toHaveLength(1)
  await app.drop(hotel.detail, Infinity)
  await app.reply(HOTEL_STATE, { status: 9 })
  await phone.answer(0, 'succeed')
  await app.answer('订单未能生效，如已扣款请联系客服', '知道了')
  await at(app, hotel.order(keys))
})

test('a payment for an order that was cancelled meanwhile is not called a success, but leads to the hotline', async ({
  app,
  page,
}) => {
  const phone = await withPhone(app)
  const dialled: string[] = []
  page.on('request', request => request.url().startsWith('tel:') && dialled.push(request.url()))
  for (const [kind, button] of [
    [presell, '知道了'],
    [periodCard, '联系客服'],
  ] as [Kind, string][]) {
    const keys = await openSheet(app, kind)
    await app.tap('下一步')
    await expect.poll(phone.asked).toHaveLength(1)
    await app.desk(keys.number, '超时取消')
    await phone.answer(0, 'succeed')
    // A browser dials by a link.
    await page.evaluate(() => Reflect.deleteProperty(window, 'VennoraNative'))
    await app.answer('订单未能生效，如已扣款请联系客服', button)
    await at(app, kind.order(keys))
  }
  await expect.poll(() => dialled).toEqual(['tel:4005550100'])
})

test('a payment that the phone has reported is not kept waiting for a slow state', async ({ app }) => {
  const keys = await openSheet(app, hotel)
  const release = await app.hold(HOTEL_STATE)
  await app.tap('下一步')
  await app.answer('微信支付', '确认支付')
  await at(app, hotel.result(keys))
  await app.sees('订单支付成功！')
  await release()
})

test('a payment of which the service hears late is noticed all the same', async ({ app }) => {
  const keys = await openSheet(app, hotel)
  const browser = await leaveForBrowser(app)
  await browser.getByRole('button', { name: '确认付款' }).click()
  await expect(browser.getByText('付款成功')).toBeVisible()
  await app.reply(HOTEL_STATE, { status: 0 }, 3)
  await comeBack(app)
  await at(app, hotel.result(keys))
})

test('a sheet that is closed while the payment starts stops it', async ({ app }) => {
  const phone = await withPhone(app)
  await openSheet(app, hotel)
  const release = await app.hold('Pay/GoPay')
  await app.tap('下一步')
  await expect(app.mask).toHaveText('支付中')
  await app.back()
  await release()
  await expect(app.mask).toBeHidden()
  await app.tap('立即支付')
  expect(await phone.asked()).toEqual([])
})

test('an order paid in the browser is not paid again when the return went unnoticed', async ({ app }) => {
  const keys = await openSheet(app, hotel)
  const browser = await leaveForBrowser(app)
  await browser.getByRole('button', { name: '确认付款' }).click()
  await expect(browser.getByText('付款成功')).toBeVisible()
  await app.tap('立即支付')
  await app.tap('下一步')
  await at(app, hotel.result(keys))
  await app.sees('支付方式：支付宝支付')
  expect(app.sent('Pay/GoPay')).toHaveLength(1)
})

test('a second tap opens no second payment page, nor does an order of which nothing can be learnt', async ({ app }) => {
  await app.keepMotion()
  await openSheet(app, hotel)
  await app.drop(HOTEL_STATE, Infinity)
  const next = await app.sheet.getByRole('button', { name: '下一步' }).elementHandle()
  await leaveForBrowser(app)
  await next!.dispatchEvent('click')
  await expect(app.sheet).toBeHidden()

  await app.tap('立即支付')
  await app.tapFor('下一步', '网络异常，请稍后再试')
  await expect(app.mask).toBeHidden()
  expect(app.sent('Pay/GoPay')).toHaveLength(1)

  await app.reply(HOTEL_STATE, { status: 0 }, 2)
  await leaveForBrowser(app)
  expect(app.sent('Pay/GoPay')).toHaveLength(2)
})

test('a reply that comes after the traveller has left asks for no money', async ({ app }) => {
  const keys = await openSheet(app, hotel)
  const release = await app.hold('Pay/GoPay')
  await app.tap('下一步')
  await expect(app.mask).toHaveText('支付中')
  await app.back()
  await app.tap('返回')
  await app.at('/pages/tabBar/home/index')
  await release()

  await app.goTo(address([hotel.cashiers[0]!, both(keys)]))
  await app.pay()
  await at(app, hotel.result(keys))
})

test('a lost request and an unsafe payment address end like a refusal', async ({ app }) => {
  for (const spoil of [() => app.drop('Pay/GoPay'), () => app.reply('Pay/GoPay', { pay_url: 'javascript:alert(1)' })]) {
    const keys = await openSheet(app, hotel)
    await spoil()
    await app.tap('下一步')
    await app.answer('出现错误')
    await at(app, hotel.refusal(keys))
  }
})

test('the hotel cashier shows points and offers bargaining where the order allows them', async ({ app }) => {
  const points = app.sheet.getByRole('switch')
  const openWith = async (order: Row) => {
    await app.reply('Order/Detail', { OrderNumber: 'H1', OrderPrice: 100, ...order })
    await open(app, [hotel.cashiers[0]!, { OrderNumber: 'H1', OrderId: '1' }])
    await app.tap('立即支付')
    await expect(app.sheet).toContainText('请选择支付方式')
  }

  await openWith({ iHotelId: 1, iBalanceAmount: 35, OrderType: 4 })
  await app.sees('讨价还价')
  await expect(points).toHaveText('积分支付（35）')
  // They can't pay an order.
  await expect(points).toBeDisabled()
  await expect(points).not.toBeChecked()
  await app.tap('支付宝支付')
  await app.tap('关闭')
  await app.tap('立即支付')
  await expect(app.sheet.getByRole('radio', { name: '支付宝支付' })).toBeChecked()
  expect(await app.storage()).toMatchObject({ buyload: 1 })

  await openWith({ iHotelId: 1, iBalanceAmount: 0, OrderType: 1 })
  await expect(points).toHaveText('积分支付（0）')
  await expect(points).toBeDisabled()
  await expect(app.top).not.toContainText(/讨价还价|undefined/)

  await openWith({ iHotelId: 0, iBalanceAmount: 35 })
  await expect(points).toHaveCount(0)
})

test('an order that cannot be loaded cannot be paid', async ({ app }) => {
  for (const kind of Object.values<Kind>(kinds)) {
    await open(app, [kind.cashiers[0]!])
    if (kind !== flight) await app.answer('订单不存在')
    await app.sees('订单出错了')
    await expect(app.top).not.toContainText('立即支付')
  }
  await app.reply(presell.detail, [])
  await open(app, [presell.cashiers[0]!, { order: 'YS1' }])
  await app.sees('订单出错了')
})

test('on a refusal, a room’s result page confirms all the same; a venue’s and a tour’s lead on', async ({ app }) => {
  const unknown = { id: '1', number: 'X1' }
  await open(app, hotel.result(unknown))
  await app.answer('订单不存在')
  await app.sees(/订单支付成功！.*支付方式：未知/)
  await app.tap('返回个人中心')
  await app.at('/pages/tabBar/my/index')

  for (const kind of [kinds.venue, kinds.travel]) {
    await open(app, kind.result(unknown))
    await app.answer('订单不存在')
    await at(app, kind.order(unknown))
  }
})

test('an order that the service calls unpaid is not confirmed', async ({ app }) => {
  // The sandbox has no payment summary of an unpaid tour.
  await app.reply('ZIV_Exhibition/PaymentSituation', { order_no: 'T1' }, 2)
  for (const kind of Object.values<Kind>(kinds)) {
    const keys = await unpaidOrder(app, kind)
    await open(app, kind.result(keys))
    await app.sees('暂未查到支付结果')
    await expect(app.top).not.toContainText(/支付成功|支付完成/)
    await app.tap(kind.button ?? '查看订单')
    await at(app, kind.order(keys))
  }
})

test('an order that is over is neither paid nor confirmed, but leads to where its state shows', async ({ app }) => {
  for (const kind of [hotel, flight, presell, periodCard] as Kind[]) {
    const keys = await unpaidOrder(app, kind)
    if (kind === hotel) {
      await open(app, hotel.refusal(keys))
      await app.tap('取消订单')
      await app.answer('是否执行此操作')
      await app.answer('订单已取消')
    } else await app.desk(keys.number, '超时取消')
    await open(app, [kind.cashiers[0]!, kind.query(keys)])
    await at(app, kind.refusal(keys))
    await open(app, kind.result(keys))
    await at(app, kind.order(keys))
  }
})

test('a result page waits for a service that hears of the payment late', async ({ app }) => {
  await app.reply('Order/Detail', { OrderNumber: 'H1', PayType: 4 })
  await app.reply('Order/Detail', { OrderNumber: 'H1' })
  await app.reply(HOTEL_STATE, { status: 0 })
  await open(app, hotel.result({ id: '1', number: 'H1' }))
  await app.sees('支付方式：积分支付')

  await app.reply(kinds.venue.detail, { OrderNo: 'V1', status: 1 })
  await app.reply(kinds.venue.detail, { OrderNo: 'V1', status: 0 })
  await open(app, kinds.venue.result({ id: '1', number: 'V1' }))
  await app.sees('订单支付完成！')
})

test('a round trip is one payment over both orders', async ({ app }) => {
  const leg = (flightNum: string, allPrices: number, name: string) => ({
    result: { flightInfo: [{ flightNum }], passengers: [{ name, cardNum: '1' }], passengerTypes: [{ allPrices }] },
  })
  await app.reply(flight.detail, [leg('CZ1', 600.1, '甲'), leg('CZ2', 500.2, '乙')])
  await open(app, [flight.cashiers[0]!, { order: 'A,B' }])
  await app.sees(/CZ1.*CZ2乘机人甲：1\s*合计：￥1100\.30/)
  await expect.poll(() => app.sent('ManageUser/FlightOrderList'), 'the cashier has asked for the state').toHaveLength(1)
  await app.reply('Pay/GoPay', '')
  await app.reply('ManageUser/FlightOrderList', [
    { status: 1, total_amount: 600.1, pay_type: '' },
    { status: 1, total_amount: 500.2 },
  ])
  await app.tap('立即支付')
  await app.tap('下一步')
  await app.sees('订单编号：A,B支付金额：￥1100.30下单时间')
  expect(app.sent('Pay/GoPay')).toMatchObject([{ OrderNumber: 'A,B', OrderId: 'A,B' }])
})

test('the presale result announces the gift coupons of the purchase', async ({ app }) => {
  const keys = await unpaidOrder(app, presell)
  const coupon = { vActivityName: '尝鲜券', iGiftAmount: 15, activityCouponProducts: [{ vProductName: '下午茶' }] }
  await app.reply(presell.detail, [{ OrderNo: keys.number, PayState: 1 }])
  await app.reply('Activity/GetActivityCouponsAsync', [coupon, coupon])
  await open(app, presell.result(keys))
  await expect(app.sheet).toContainText('￥15尝鲜券X2指定下午茶可用')
  expect(app.sent('Activity/GetActivityCouponsAsync')).toMatchObject([{ vBuyOrderNo: keys.number }])
  await app.tap('点击查看')
  await app.at('/pages/member/coupon/select', { type: 'present' })
})

test('the goods cashier follows up a marker of its order when it is shown again', async ({ app }) => {
  const keys = await openSheet(app, goods)
  await app.store({ openOrderStatus: { time: Date.parse('2027-03-11'), OrderNumber: keys.number } })
  await app.lookAway()
  await app.answer('完成支付后，请点击确定按钮')
  await at(app, goods.refusal(keys))
  expect(await app.storage()).not.toHaveProperty('openOrderStatus')
})

test('a film order is signed once, may be tried again, and returns to the partner', async ({ app, baseURL }) => {
  const url = `${baseURL}/sandbox/partner?name=film&order=7`
  const film = (orderNo: string): Place => ['qianZhuPay/qianZhuPay', { orderNo, orderInfoUrl: url }]
  await open(app, film('F1'))
  await app.answer('微信支付', '取消')
  await app.answer('确定取消支付嘛？', '重新支付')
  await app.answer('微信支付', '确认支付')
  await app.at('/pages/web/web', { url })
  expect(app.sent('Jutk/FilmOrderPay')).toHaveLength(1)

  await open(app, film('F1'))
  await app.answer('订单已支付')
  await app.at('/pages/tabBar/home/index')

  await open(app, film('F2'))
  await app.answer('微信支付', '取消')
  await app.answer('确定取消支付嘛？', '坚持取消')
  await app.at('/pages/web/web', { url })
})

test('the bank-card sample goes on only when all four fields are filled', async ({ app }) => {
  await app.open('/pages/main/payment/bank-card-fill')
  for (const field of ['请输入姓名', '请输入身份证号码', '请输入银行预留手机号']) await app.fill(field, '1')
  await expect(app.top.getByRole('button', { name: '下一步' })).toBeDisabled()
  await app.fill('请输入验证码', '1')
  await app.tap('下一步')
  await app.at('/pages/main/payment/succeed')
})
