// Clerks whose calls are late, lost or overtaken: by another clerk, by a new order, or by a visit to another office.
import { expect, HOTEL, PARTNER, PROVIDER, RECREATION, SUPPLIER, test, type App } from '../app'
import { OFFICE, openOffice } from '../hotelOffice/steps'
import { enterCredentials, PARTNER_HOME } from '../proceeds/steps'
import { openShop, SHOP_OFFICE } from '../recreationOffice/steps'

/**
 * The reply is an HTTP 500 without a body, so the page has no StatusCode or Message to read and
 * must take its failure path. Call it before the tap that sends the request.
 */
const breakDown = (app: App, path: string) => app.intercept(path, route => route.fulfill({ status: 500 }))

/**
 * Expects the binding form to be open and filled in already. The last line looks for the name and
 * account that the test typed, so both places must change together.
 */
async function bindAlipay(app: App) {
  await app.tap('绑定')
  await app.answer('绑定成功')
  await app.sees('何山 he@example.com')
}

test('a hotel binds its own account after a visit to a venue’s office, and sees what it has left', async ({ app }) => {
  await app.open(`${OFFICE}/withdrawal-alipay`, { as: [HOTEL, RECREATION] })
  await app.tap('绑定支付宝账号')
  await app.fillAll({ 请填写姓名: '何山', 请填写支付宝账号: 'he@example.com' })
  // The form is left half done while the other office opens. Waiting for the venue's name makes
  // sure that office has loaded before the way back, so its login has had its chance to disturb
  // the hotel's.
  await app.goTo(`${SHOP_OFFICE}/manage`)
  await app.sees('汤悦温泉水疗')
  await app.back()

  const { pushHotelToken } = await app.storage()
  // With the hotel's token emptied, the first tap must end in the notice about an expired login.
  // The token is put back before the second tap, which has to succeed from the same form without
  // typing again.
  await app.store({ pushHotelToken: '' })
  await app.tap('绑定')
  await app.answer('凭证失效，请重新登录！')
  await app.store({ pushHotelToken })
  await bindAlipay(app)
  // 绑定 was tapped twice, yet one request may be on record: the attempt without a token must not
  // count as a second binding.
  expect(app.sent('base/AddBWithdrawalBankCard')).toHaveLength(1)

  // The clerk gets no clear outcome here, so the page must send them to check instead of inviting
  // another try. The balance of 0 at the end shows that the money had in fact gone out.
  await app.lose('HotelAdmin/Bank')
  await app.top.getByRole('button', { name: '提现到支付宝', exact: true }).click()
  await app.answer('请先核对', '去核对')
  await app.at(`${OFFICE}/manage-finance`)
  await app.tap('返回')
  await app.sees('可提现金额 ￥0 元')
})

test('what was typed for one order is not offered for the next', async ({ app }) => {
  await openOffice(app, 'order-list')
  await app.tap('待付款')
  const typed = app.field('请输入修改后的订单金额')
  // Round 0 reopens the same order and finds 88 still there; round 1 opens the second order and
  // must find an empty field. Each round sets up its own failure, because a price that was
  // accepted would leave nothing to keep.
  for (const next of [0, 1]) {
    await app.tap('修改价格', app.cards.first())
    await typed.fill('88')
    await breakDown(app, 'HotelAdmin/OrderHandle')
    await app.tap('确定')
    await app.answer('出现错误')
    await app.tap('修改价格', app.cards.nth(next))
    await expect(typed).toHaveValue(next ? '' : '88')
    await app.tap('取消')
  }
})

// Each entry describes one list screen. `field` is the request property that carries the search
// text, and `open` takes the app as an argument because that exists only once a test runs.
for (const [name, { open, search, endpoint, field, tab }] of Object.entries({
  'a hotel’s deposits': {
    open: (app: App) => openOffice(app, 'cash-pledge'),
    search: '关键字搜索',
    endpoint: 'HotelAdmin/GetUserDeposits',
    field: 'vSearchValue',
    tab: '待退款',
  },
  'a venue’s vouchers': {
    open: (app: App) => openShop(app, 'presell-manage'),
    search: '搜索商品名称/用户名称/订单编号',
    endpoint: 'Presell/Getmpresellorders',
    field: 'Name',
    tab: '已消费',
  },
}))
  test(`a search among ${name} that was emptied ends with its tab`, async ({ app }) => {
    await open(app)
    await app.fill(search, '没有这个')
    await app.tap('搜索')
    // The list must be seen empty first. Otherwise the card expected at the end could be one left
    // from before the search.
    await expect(app.cards).toHaveCount(0)
    await app.tap('清除')
    await app.tap(tab)
    await expect(app.cards.first()).toBeVisible()
    // The last request counts, since an earlier one rightly carried 没有这个. An emptied search must
    // be sent as an empty string under the new tab.
    expect(app.sent(endpoint).at(-1)).toMatchObject({ [field]: '' })
  })

test('a home that was shown stays when its connection is lost', async ({ app }) => {
  await openOffice(app)
  await app.tap('发票管理')
  await app.at(`${OFFICE}/invoice`)
  // Set after the home has loaded once, so the loss hits the refresh on the way back. The error is
  // reported, but the entries shown before must still work.
  await app.drop('HotelAdmin/Index')
  await app.back()
  await app.answer('出现错误')
  await app.tap('发票管理')
  await app.at(`${OFFICE}/invoice`)
})

test('counts follow another clerk, and a redemption that ended late', async ({ app }) => {
  // The wait starts before the page opens, or the response could pass unnoticed. Its first row
  // supplies the id for the details page.
  const loaded = app.page.waitForResponse(/Getmpresellorders/)
  await openShop(app, 'presell-manage')
  const [{ pk_id }] = (await (await loaded).json()).Data.Data
  await openShop(app, `presell-manage-details?id=${pk_id}`)
  await app.sees('待核销：3')
  await app.tap('确认消费')
  // Plays another clerk: the service redeems 1 of the 3, while this page hears a refusal. The
  // replacement needs the body to contain exactly iUnCheckNum=3; with any other count it changes
  // nothing and the totals below no longer add up.
  await app.intercept('Presell/Confirm', async route => {
    await route.fetch({ postData: route.request().postData()!.replace('iUnCheckNum=3', 'iUnCheckNum=1') })
    await route.fulfill({ json: { StatusCode: 1, Message: '核销数量不足' } })
  })
  await app.tap('全部核销')
  await app.tap('确定')
  await app.answer('核销数量不足')
  await app.fill('请填写核销数量', '1')
  await app.tap('确定')
  await app.answer('核销成功')
  // Of 3 pieces, one went by the altered request and one by the clerk's own, which leaves 1 open
  // and 2 redeemed.
  await app.sees(/待核销：1\s*已核销：2/)

  await openShop(app, 'manage')
  await app.tap('预售订单')
  await app.tap('确认消费')
  await app.fill('请填写核销数量', '1')
  // The order is left and opened again while the answer is held, so the new page first reads 1 and
  // 2. Once released, the late success must bring that page to 0 and 3 without another visit.
  const release = await app.hold('Presell/Confirm')
  await app.tap('确定')
  await app.back()
  await app.tap('返回')
  await app.tap('预售订单')
  await app.sees(/待核销：1\s*已核销：2/)
  await release()
  await app.says('核销成功')
  await app.sees(/待核销：0\s*已核销：3/)
})

test('a refused redemption leaves the clerk where they were, far down the list', async ({ app }) => {
  const rows = Array.from({ length: 25 }, (_, index) => ({
    pk_id: index + 1,
    OrderNo: `第${index + 1}单`,
    State: 0,
    PayState: 1,
    Number: 2,
    iUnCheckNum: 2,
    iCheckNum: 0,
  }))
  await app.intercept(
    'Presell/Getmpresellorders',
    route => {
      // Pages count from 1: page 1 gives rows 0 to 9, page 3 gives the last 5, and page 4 would be
      // empty, which ends the list.
      const page = Number(new URLSearchParams(route.request().postData()!).get('PageNumber'))
      return route.fulfill({ json: { StatusCode: 0, Data: { Data: rows.slice(page * 10 - 10, page * 10) } } })
    },
    Infinity,
  )
  await openShop(app, 'presell-manage')
  // Reaching the end may load ten more rows and move the end further down, so scrolling repeats
  // until the last card is in view. The short timeout keeps a failed round from using up the
  // test's time.
  await expect(async () => {
    await app.scrollToEnd()
    await expect(app.card('第25单')).toBeInViewport({ timeout: 500 })
  }).toPass()
  await app.tap('确认消费', app.card('第25单'))
  await app.refuse('Presell/Confirm', '核销数量不足')
  await app.fill('请填写核销数量', '1')
  await app.tap('确定')
  await app.answer('核销数量不足')
  await app.tap('取消')
  // Being in the list is not enough: a reload from page 1 or a jump to the top would push this
  // card out of view.
  await expect(app.card('第25单')).toBeInViewport()
})

test('a step of a filing that got no answer stays as typed', async ({ app }) => {
  await app.open(PARTNER_HOME, { as: PARTNER })
  await app.tap('查看资料')
  const rate = app.top.getByLabel('线下反扫码费率')
  // The stored rate must have arrived before typing, or its late arrival could overwrite the 0.5.
  await expect(rate).toHaveValue('0.38')
  await rate.fill('0.5')
  await breakDown(app, 'userinfo/rate')
  // Both the saving and the fresh reading of the rate fail. The typed value is checked after that
  // second request was answered, when the page has had its chance to fall back to 0.38.
  await breakDown(app, 'system/getRate')
  const lookedAnew = app.page.waitForResponse(/system\/getRate/)
  await app.tap('保存并下一步')
  await lookedAnew
  await app.answer('出现错误')
  await expect(rate).toHaveValue('0.5')
})

test('who leaves a slow registration goes on filing the shop that was opened meanwhile', async ({ app }) => {
  await app.open(PARTNER_HOME, { as: PARTNER })
  await app.sees('已开通')
  await app.tap('营业执照进件')
  await app.fill('请输入商户名称', '海风二店')
  await enterCredentials(app, '13633334444')
  const release = await app.hold('user/register1')
  await app.tap('创建')
  await app.tap('返回')
  await app.tap('查看资料')
  await expect(app.top.getByLabel('线下反扫码费率')).toHaveValue('0.38')
  await release()
  // A reload drops what the page held in memory. Seeing 0.38 again means that the late
  // registration did not put the new shop in place of the one being filed.
  await app.page.reload()
  await expect(app.top.getByLabel('线下反扫码费率')).toHaveValue('0.38')
})

for (const [path, as, endpoint] of [
  [`${OFFICE}/manage-finance`, HOTEL, 'HotelAdmin/IncomeDetail'],
  [`${OFFICE}/profit-detail`, HOTEL, 'HotelAdmin/RoomAmountList'],
  [`${SHOP_OFFICE}/finance`, RECREATION, 'Fun/FunRecord'],
  ['/pages/merchantEnter/service/partner/service-charge', PROVIDER, 'Servicer/ServiceSonInfo'],
] as const)
  test(`an order that moved onto the next page of ${endpoint} shows once`, async ({ app }) => {
    // Order 9 ends the first page and, pushed down by a new order, starts the second. Further
    // requests get an empty list.
    const pages = [
      [10, 9],
      [9, 8],
    ]
    await app.intercept(
      endpoint,
      route => {
        // The same text goes into order_no and trade_no, so one kind of row serves all four
        // screens whichever of the two they read.
        const rows = (pages.shift() ?? []).map(order => ({ order_no: `单${order}`, trade_no: `单${order}`, amount: 5 }))
        return route.fulfill({
          json: { StatusCode: 0, Data: path.startsWith(SHOP_OFFICE) ? { MallOrderList: rows } : rows },
        })
      },
      Infinity,
    )
    await app.open(path, { as })
    // 单8 comes only with the second page, so the count of 单9 is taken after both pages have
    // arrived.
    await app.sees('单8')
    await expect(app.top.getByText('单9')).toHaveCount(1)
  })

test('a question that covers the card names whom it concerns', async ({ app }) => {
  for (const [open, step, whom] of [
    [() => openOffice(app, 'manage-refund'), '同意退款', '马骁 ￥639.8'],
    [() => openOffice(app, 'manage-refund'), '拒绝退款', '马骁 ￥639.8'],
    [() => openShop(app, 'order-list?type=3'), '确认消费', '郑海 ￥294'],
    [() => openShop(app, 'presell-manage'), '确认消费', '周立 ￥597'],
    [() => app.open('/pages/merchantEnter/supplier/goods-earnings', { as: SUPPLIER }), '发货', '陈小满 ￥236'],
    [() => app.open('/pages/merchantEnter/supplier/goods-earnings', { as: SUPPLIER }), '确认送达', '陈小满 ￥179.7'],
  ] as const) {
    await open()
    await app.tap(step)
    // The question may be a modal or a sheet, so either will do. `step` labels a failure with the
    // button that was tapped.
    await expect(app.modal.or(app.sheet), step).toContainText(whom)
  }
})
