/*
 * Walks through the supply of hotel rooms: a supplier sets a hotel and a callback address, copies
 * payment links for the rooms, and buyers open those links in the same browser. The link travels
 * through the real clipboard, and app.leave separates the supplier's visit from the buyer's.
 * HotelSupply/SaveApiConfig both reads and saves the settings, so the recorded HotelId values tell
 * which of the two took place. The last tests cover the demo client and replies that fail or come
 * back empty.
 */
import { expect, SUPPLIER, test } from '../app'

const OFFICE = '/pages/merchantEnter/supplier'

// The tests read copied links with navigator.clipboard.readText, which the browser refuses without
// this permission.
test.use({ permissions: ['clipboard-read', 'clipboard-write'] })

test('WeChat’s own browser says where a copied link of 支付宝 can be paid', async ({ app }) => {
  await app.inWeChat()
  await app.open(`${OFFICE}/supplyPay-alipay?OrderNo=1`)
  await app.answer('请点右上角“…”，选择“在浏览器打开”，再用支付宝支付')
  // The hint comes in place of the payment, so no payment link may be requested.
  expect(app.sent('HotelSupply/supplyAliPayLink')).toEqual([])
})

for (const [channel, endpoint, turnover] of [
  ['微信', 'supplyWxPayLink', /今日成交额：\s*微\s信：299.9/],
  ['支付宝', 'supplyAliPayLink', /支付宝：299.9.*昨日成交额/],
] as const) {
  test(`a buyer pays a copied link with ${channel} and returns`, async ({ app, page }) => {
    await app.open(`${OFFICE}/supplier-manage`, { as: SUPPLIER })
    await app.tap('供应酒店管理')
    await app.at(`${OFFICE}/supplyData`, { id: '701' })
    await app.sees('请变更酒店id')
    await app.tap('变更')
    await app.fill('请填写酒店id', '1')
    await app.tapFor('保存', '更新成功')
    await app.tapFor('299.9元', '复制成功', app.top.getByRole('group', { name: channel }))
    const link = await page.evaluate(() => navigator.clipboard.readText())

    await app.leave()
    // The price is part of what is signed: with 299.9 turned into 1, the link has to be rejected.
    await page.goto(link.replace('Price=299.9', 'Price=1'))
    await app.answer('签名错误')
    await app.sees('签名错误')
    await app.leave()
    // commit returns as soon as the navigation has begun to load, without waiting for the load
    // event of the payment page.
    await page.goto(link, { waitUntil: 'commit' })
    await page.getByRole('button', { name: '确认付款' }).click()
    await app.answer('支付完成！请手动返回应用')
    // Both visits asked for a payment, the altered link and the true one, but only the second was
    // paid.
    expect(app.sent(`HotelSupply/${endpoint}`)).toHaveLength(2)

    await app.open(`${OFFICE}/supplyData?id=701`)
    await app.sees(turnover)
  })
}

test('each guest can pay the link they got, and whoever got a room’s link for both channels pays once', async ({
  app,
  page,
}) => {
  await app.open(`${OFFICE}/supplyData?id=701`, { as: SUPPLIER })
  await app.tap('变更')
  await app.fill('请填写酒店id', '1')
  await app.tapFor('保存', '更新成功')
  const links: string[] = []
  // The first and third links are for the same room over different channels and share one order.
  // The fourth repeats room and channel of the first, and has to be a new order for the next
  // guest.
  for (const [channel, room] of [
    ['微信', 0],
    ['微信', 1],
    ['支付宝', 0],
    ['微信', 0],
  ] as const) {
    await app.doubleTap(app.top.getByRole('group', { name: channel }).getByRole('button').nth(room))
    await app.says('复制成功')
    links.push(await page.evaluate(() => navigator.clipboard.readText()))
  }

  const [first, otherRoom, otherChannel, nextGuest] = links
  // The link for the other channel is left out here, because paying the first one must already
  // have settled it.
  for (const link of [first, otherRoom, nextGuest]) {
    await app.leave()
    await page.goto(link!, { waitUntil: 'commit' })
    await page.getByRole('button', { name: '确认付款' }).click()
    await app.answer('支付完成')
  }
  await app.leave()
  await page.goto(otherChannel!)
  await app.answer('订单已支付')
})

test('what was typed and not saved changes nothing', async ({ app }) => {
  const release = await app.hold('HotelSupply/SaveApiConfig')
  await app.open(`${OFFICE}/supplyData?id=701`, { as: SUPPLIER })
  await app.tap('修改')
  // As long as the settings have not arrived, 修改 opens nothing that could be filled in and saved
  // over them.
  await expect(app.sheet).toBeHidden()
  await release()

  await app.tap('变更')
  await app.fill('请填写酒店id', '99999')
  await app.tap('保存')
  await app.answer('酒店不存在')
  await app.back()
  await app.goTo('/pages/merchantEnter/supplier/withdrawal-list')
  await app.at(`${OFFICE}/withdrawal-list`)
  await app.back()
  // The refused 99999 is sent once and is not repeated when the page is shown again.
  await expect.poll(() => app.sent('HotelSupply/SaveApiConfig').map(form => form.HotelId)).toEqual(['-1', '99999', ''])

  await app.tap('修改')
  await app.fill('请填写成功回调', 'nowhere')
  // Going back submits the callback address as well. 'nowhere' is refused and dropped, while the
  // valid address below is kept without a tap on 保存.
  await app.back()
  await app.answer('回调地址须以')
  await expect(app.sheet).toBeHidden()
  await app.tap('请点击修改填写回调地址')
  await app.fill('请填写成功回调', ' https://example.com/paid ')
  await app.back()
  await app.sees('https://example.com/paid')
})

test('the demo client orders and pays a room, and tells what goes wrong', async ({ app }) => {
  await app.open(`${OFFICE}/supplierFroogle`, { as: SUPPLIER })
  await app.tap('广州云栖江畔酒店')
  await app.refuse('HotelSupply/CheckRoomPrice', '房价已变动')
  await app.tap('预订')
  await app.answer('房价已变动')

  await app.drop('HotelSupply/CreateOrder')
  await app.tap('预订')
  await app.answer('出现错误')
  // An error status may still carry a message, and that is shown instead of the general 出现错误 that
  // follows a lost connection.
  await app.intercept('HotelSupply/CreateOrder', route => route.fulfill({ status: 400, json: { msg: '库存不足' } }))
  await app.tapFor('预订', '库存不足')

  await app.tap('预订')
  await app.answer(/订单号：\d{14}，是否支付？/)
  await app.says('支付成功')
  expect(app.sent('HotelSupply/OrderPayNotify')).toMatchObject([
    { TotalPrice: '299.9', PayTime: expect.stringMatching(/^2027-03-10 14:\d\d:\d\d$/) },
  ])
})

test('a saved hotel whose reply is empty is read back, with the callback address', async ({ app }) => {
  await app.open(`${OFFICE}/supplyData?id=701`, { as: SUPPLIER })
  await app.sees('请变更酒店id')
  await app.tap('修改')
  await app.fill('请填写成功回调', 'https://example.com/paid')
  await app.tapFor('保存', '修改成功')
  await app.reply('HotelSupply/SaveApiConfig', null)
  await app.tap('变更')
  await app.fill('请填写酒店id', '1')
  await app.tapFor('保存', '更新成功')
  await app.sees('https://example.com/paid')
  // The opening reads with -1 and the save sends 1. Since its reply was null, another -1 has to
  // fetch the hotel and the callback address.
  expect(app.sent('HotelSupply/SaveApiConfig').map(form => form.HotelId)).toEqual(['-1', '1', '-1'])
})
