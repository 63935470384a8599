/*
 * Plays both sides of a shop's payment code: customers who type an amount and pay, and the shop
 * that looks after its records, channels, terminals and codes. Customer walks either follow a link
 * from the sandbox's desk or open the payment page directly. Many of them are about timing, and
 * bend the service's replies with `hold`, `drop`, `intercept` and `replyData` before the page
 * asks. Answers set up for the same path are used newest first, so they are written in reverse.
 */
import { App, expect, SHOP, test } from '../app'
import { AREA, followCode, isInSight, replyData, SHOP_HOME } from './steps'

/**
 * Takes the amount key by key, so '.5' presses '.' and then '5'. A character without a button of
 * exactly that name makes the click time out.
 */
async function press(app: App, keys: string) {
  for (const key of keys) await app.top.getByRole('button', { name: key, exact: true }).click()
}

test('a customer follows the poster and pays once; the shop sees it in its chart and records', async ({
  app,
  page,
}) => {
  await app.open(SHOP_HOME, { as: SHOP })
  // The chart's figure before the sale. It grows to 293.3809 below, by 99.62 for a payment of 100,
  // which leaves 0.38 as the fee.
  await expect(app.top.locator('figcaption')).toContainText('193.7609')
  await followCode(app, '用微信付款给海风小馆')
  await app.tap('付款')
  await press(app, '100')
  await app.tap('添加备注')
  await app.fill('最多输入10个字', '三号桌')
  await app.tap('确定')
  // The note itself now serves as the button, and opening it again must bring the text back for
  // editing.
  await app.tap('三号桌')
  await expect(app.field('最多输入10个字')).toHaveValue('三号桌')
  await page.mouse.click(20, 20)
  // The order's reply stays out during the double tap, which leaves time for a second order to
  // slip through; the single entry checked below rules that out.
  const release = await app.hold('pay/order')
  await app.doubleTap('付款')
  await release()
  await app.answer('￥100.00', '确认支付')
  await app.at(`${AREA}/payment/payment-success`, { money: '100' })
  expect(app.sent('pay/order')).toMatchObject([{ amount: '100', desc: '三号桌', moduleType: '1' }])

  await app.open(SHOP_HOME)
  await expect(app.top.locator('figcaption')).toContainText('293.3809')
  await app.tap('交易订单明细')
  await expect(app.card('微信')).toContainText(/成功.*100.00元/)
  await app.scrollToEnd()
  await expect(app.cards).toHaveCount(13)
})

test('two thumbs on the keypad lose no digit, and the keyboard types too', async ({ app, page }) => {
  await app.open(`${AREA}/payment/index?type=T_JSAPI&merchant=6666000100000011`)
  // Playwright's own `tap` puts down and lifts one finger at a time. Overlapping touches need the
  // raw protocol.
  const thumbs = await page.context().newCDPSession(page)
  const [one, two] = await Promise.all(
    ['1', '2'].map(async (name, id) => {
      const { x, y } = (await app.top.getByRole('button', { name, exact: true }).boundingBox())!
      // A point 20 pixels inside the key's corner; the index serves as id, by which the browser
      // tells the fingers apart.
      return { x: x + 20, y: y + 20, id }
    }),
  )
  // The second finger goes down before the first is lifted. Both digits must count, in the order
  // of touching, to give the 12 at the start of 1234.
  for (const [type, ...touchPoints] of [
    ['touchStart', one],
    ['touchStart', one, two],
    ['touchEnd', two],
    ['touchEnd'],
  ] as const)
    await thumbs.send('Input.dispatchTouchEvent', { type, touchPoints: touchPoints.map(point => point!) })
  await app.top.getByRole('button', { name: '3', exact: true }).press('Enter')
  await app.top.getByRole('button', { name: '4', exact: true }).tap()
  await app.sees('实付金额：￥1234')
})

test('the keys leave the amount in sight, also with the phone on its side', async ({ app, page }) => {
  // A phone in landscape has little height, and this is where the keypad could slide over the
  // amount.
  await page.setViewportSize({ width: 640, height: 288 })
  await app.open(`${AREA}/payment/index?type=T_JSAPI&merchant=6666000100000011`)
  expect(await isInSight(app.top.getByText('实付金额：'))).toBe(true)
})

test('the browser leaves only for a safe address', async ({ app, page }) => {
  await app.open(SHOP_HOME)
  await followCode(app, '用支付宝付款给海风小馆')
  await press(app, '.5')
  // Serves one reply only. The first tap gets a script in place of a web address and must end in
  // an error, while the second gets the sandbox's own order.
  await replyData(app, 'pay/order', { url: 'javascript:alert(1)' })
  await app.tap('付款')
  await app.answer('出现错误')
  await app.tap('付款')
  // Looked up on `page`, since the browser has left the app by now. The typed '.5' arrives as
  // 0.50.
  await expect(page.getByText('￥0.50')).toBeVisible()
})

test('the bridge gets the six signed fields, and only its "ok" counts as paid', async ({ app, page }) => {
  // The bridge has to exist before the app's scripts run. It notes the names of the fields it is
  // handed and answers 'cancel' first, then 'ok'.
  await page.addInitScript(() => {
    const answers = ['get_brand_wcpay_request:cancel', 'get_brand_wcpay_request:ok']
    const asked: string[][] = []
    const invoke = (_: string, fields: object, answered: (answer: object) => void) => {
      asked.push(Object.keys(fields))
      answered({ err_msg: answers.shift() })
    }
    Object.assign(window, { asked, WeixinJSBridge: { invoke } })
  })
  const asked = () => page.evaluate(() => Reflect.get(window, 'asked'))
  await app.open(`${AREA}/payment/index?type=T_JSAPI&merchant=6666000100000011`)
  await press(app, '8')
  await app.tap('付款')
  // Compares names and order of the fields. It polls because the bridge is called after the
  // order's reply, some time after the tap.
  await expect.poll(asked).toEqual([['appId', 'timeStamp', 'nonceStr', 'package', 'signType', 'paySign']])
  // No key is pressed in between: the amount has to survive the cancelled attempt.
  await app.tap('付款')
  await app.at(`${AREA}/payment/payment-success`)
  // Two calls mean that the cancelled one did not already lead to the success page.
  expect(await asked()).toHaveLength(2)
})

test('a shop gets its own token back, applies again for a channel and files its real name', async ({ app }) => {
  await app.open(SHOP_HOME, { as: SHOP, stored: { mzfToken: 'of a shop that registered since' } })
  await replyData(app, 'userinfo/getRealNameAuth', { reason: '请扫码授权' })
  // Set up after the reply above, so the drop comes first: the page fails once, and '重新加载' then
  // finds the reason '请扫码授权'.
  for (const path of ['system/getRate', 'userinfo/getRealNameAuth']) await app.drop(path)
  await app.tap('交易通道')
  await app.tap('重新加载')
  await app.sees('描述：请扫码授权')
  await app.tap('重新申请')
  await app.answer('是否重新申请入驻?')
  await app.says('申请已提交')
  await app.desk(`TD${SHOP}`, '通过')
  await app.tap('去认证')
  // A lone blank has to count as no name.
  await app.fill('请输入姓名', ' ')
  await app.tapFor('提交', '请输入实名人')
  await app.fill('请输入姓名', '林晓')
  await app.tapFor('提交', '请输入联系电话')
  await app.fillAll({ 请输入联系电话: SHOP, 请输入身份证号码: '440305199003070011' })
  await app.tap('提交')
  await app.sees(/实名认证\s*审核中/)
  await expect(app.top).not.toContainText('失败')

  await app.desk(`SM${SHOP}`, '驳回')
  await app.lookAway()
  await app.tap('去认证')
  await expect(app.field('请输入身份证号码')).toHaveValue('440305199003070011')
  await app.fill('请输入身份证号码', '440305199003070012')
  await app.tap('提交')
  await app.sees(/实名认证\s*审核中/)
  // The second filing. Just the number was typed anew, so the name must have come back from the
  // first one.
  expect(app.sent('userinfo/realNameAuth')[1]).toMatchObject({ name: '林晓', id_card_number: '440305199003070012' })

  // Back at the till, a lost connection doesn't take away the code that customers pay by.
  await app.drop('userinfo/info', 2)
  await app.back()
  await app.says('获取用户信息失败')
  await app.sees('生成收款码')
})

test('a terminal is added, although its models come late', async ({ app }) => {
  // Held before the page opens, so the field is tapped while no model is known. An empty list must
  // not be passed off as "no match" then.
  const release = await app.hold('system/getDeviceType')
  await app.open(`${AREA}/commercial/addFacility`, { as: SHOP })
  await app.fillAll({
    请输入终端硬件序列号: 'N9-77',
    请输入终端21号文编号: '00001',
    请输入终端发放地址: '海德三道15号',
  })
  await app.field('请选择终端型号代号').click()
  await expect(app.top).not.toContainText('无匹配项')
  await release()
  await app.tap('P2 Lite')
  await app.tap('提交')
  await app.tap('查看设备')
  await expect(app.card('P2 Lite')).toBeVisible()
})

test('the details show the device that was tapped, although the list has changed', async ({ app }) => {
  await app.open(`${AREA}/commercial/facilityList`, { as: SHOP })
  await app.sees('智能POS-手持终端')
  // From here the list holds another device under id 999. The details must admit that the tapped
  // one is gone rather than show whatever stands in its place.
  await replyData(app, 'userinfo/getDevice', [{ id: 999, uid: 11, type: 1, tusn: '别的终端' }])
  await app.tap('详情')
  await app.sees('未能找到相关数据')

  // The list that the return asks for is read before the unbinding, and arrives after it.
  let deliver = () => {}
  const delivery = new Promise<void>(resolve => (deliver = resolve))
  // The reply is fetched at once but handed over later, so it still contains the speaker that is
  // unbound in the meantime.
  await app.intercept('userinfo/getDevice', async route => {
    const response = await route.fetch()
    await delivery
    await route.fulfill({ response })
  })
  // Listening begins before the step back that causes the request. Waiting for its end below makes
  // sure that the outdated list has really arrived before the cards are checked.
  const older = app.page.waitForResponse(/getDevice/)
  await app.back()
  await app.tap('解绑')
  await app.answer('是否确认解绑该音响设备？')
  await app.says('解绑成功')
  deliver()
  await (await older).finished()
  for (const tab of ['收款码', '终端列表']) await app.tap(tab)
  await expect(app.cards).toHaveText([/智能POS/])
})

test('two codes are unbound side by side', async ({ app }) => {
  await replyData(app, 'bind/codeList', [{ code: 'A' }, { code: 'B' }])
  await app.open(`${AREA}/commercial/facilityList`, { as: SHOP })
  await app.tap('收款码')
  // The empty handler leaves the call unanswered, so the first unbinding is still under way when
  // the second is confirmed.
  await app.intercept('bind/unbindCode', () => {})
  for (const code of ['A', 'B']) {
    await app.tap('解绑', app.card(code))
    await app.answer(`${code}\n是否确认解绑该收款码？`)
  }
  await expect.poll(() => app.sent('bind/unbindCode')).toMatchObject([{ code: 'A' }, { code: 'B' }])
})

test('a payment that comes between two pages of records shows no row twice', async ({ app }) => {
  // Numbers the rows from `first`: page(0, 10) yields 0 to 9 and page(9, 3) yields 9 to 11. Row 9
  // is in both, as if a new payment had pushed it down, so 13 rows have to come out as 12 cards.
  const page = (first: number, count: number) => ({
    rows: Array.from({ length: count }, (_, index) => ({ trade_no: first + index, pay_type: 'T_JSAPI', status: 'S' })),
  })
  // The newest answer is used first.
  await replyData(app, 'trade/list', page(9, 3))
  await replyData(app, 'trade/list', page(0, 10))
  await app.open(`${AREA}/commercial/transactionDetail`, { as: SHOP })
  await app.sees('订单编号9')
  await app.scrollToEnd()
  await app.sees('订单编号11')
  await expect(app.cards).toHaveCount(12)
})
