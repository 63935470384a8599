/*
 * Plays a shop clerk in the back office: signing in and out, the password and profile forms, and
 * the lists of orders, vouchers, refunds and invoices. The first test signs in by hand, the others
 * start with `openShop`, which opens a page with the login in place. Replies are bent with
 * `refuse`, `drop`, `reply` or `intercept` before the step that sends the request, and `app.sent`
 * then shows which forms went out.
 */
import { expect, RECREATION, test } from '../app'
import { numberOn, openShop, SHOP_OFFICE } from './steps'

const HUB = '/pages/tabBar/enter/index'

test('a sub-account sees only its entries, and a sign-out forgets its rights', async ({ app }) => {
  await app.open(HUB)
  await app.tap('餐饮娱乐管理')
  await app.fillAll({ 请输入手机号: '13700000013', 请输入密码: 'vennor888' })
  await app.tap('立即登录')
  await app.at(`${SHOP_OFFICE}/manage`)
  // An array makes the match cover the number and order of the buttons, so an entry beyond these
  // fails as surely as an absent one.
  await expect(app.top.locator('main').getByRole('button')).toHaveText(['', '微商城订单', '预售订单', '退款管理'])
  await app.tap('退出登录')
  await app.answer('是否退出登录')
  await app.at(HUB)
  // Who it was tells whether the next one to sign in is somebody else.
  const kept = Object.keys(await app.storage()).filter(key => /presell|FunInfo|(Manage|Sub)Token/i.test(key))
  // Exact equality, so any other leftover key that fits the pattern fails here, such as
  // `presell_obj` or `ManageToken`.
  expect(kept).toEqual(['pushPresellTokenFormer'])

  // The next clerk's first scan.
  await app.goTo(`${SHOP_OFFICE}/presell-manage-details?id=1`)
  await app.answer(/登录/)
  await app.fillAll({ 请输入手机号: RECREATION, 请输入密码: 'vennor888' })
  await app.tap('立即登录')
  // The id has to survive the detour through the login form.
  await app.at(`${SHOP_OFFICE}/presell-manage-details`, { id: '1' })
})

test('a lost connection keeps the login, and a refusal drops it', async ({ app }) => {
  await app.drop('Fun/GetFunMember')
  await openShop(app, 'manage')
  await app.answer('出现错误')
  await app.at(HUB)
  await app.refuse('Fun/GetFunMember', '账号已停用')
  // With the login gone, this tap would lead to the login form. Getting the server's refusal
  // instead shows that the dropped connection left the login in place.
  await app.tap('餐饮娱乐管理')
  await app.answer('账号已停用')
  await app.at(HUB)
  expect(await app.storage()).not.toHaveProperty('pushPresellToken')
})

test('a new password is the only one that opens the office', async ({ app }) => {
  await openShop(app, 'manage')
  await app.tap('设置')
  await app.tap('修改密码')
  await app.fillAll({ 新密码: 'fresh888', 确认密码: 'fresh888' })
  await app.tapFor('确定修改', '修改成功')
  await app.tap('返回')
  await app.tap('退出登录')
  await app.answer('是否退出登录')
  await app.at(HUB)

  await app.tap('餐饮娱乐管理')
  await app.fillAll({ 请输入手机号: RECREATION, 请输入密码: 'vennor888' })
  await app.tap('立即登录')
  await app.answer('密码')
  // Only the password is typed again, so the phone number has to stay in the form after the failed
  // attempt.
  await app.fill('请输入密码', 'fresh888')
  await app.tap('立即登录')
  await app.sees('汤悦温泉水疗')
})

test('a profile keeps its landline, stays as typed when refused, and sends only a changed picture', async ({ app }) => {
  await openShop(app, 'setting')
  await app.tap('保存修改')
  await app.answer('保存成功')
  // The last number is built like the stored 020-81230721 and is refused all the same: a landline
  // passes only while nobody touches it. The second has 12 digits, one more than the number
  // accepted below.
  for (const wrong of ['', '136111122223', '020-81230722']) {
    await app.fill('请填写客服电话', wrong)
    await app.tapFor('保存修改', '请填写客服电话')
  }
  await app.fill('请填写客服电话', '13611112222')
  await app.refuse('Fun/UpdateProductpois', '稍后再试')
  await app.tap('保存修改')
  await app.answer('稍后再试')
  await app.tap('店铺形象图')
  await app.cropPicture()
  await app.tap('保存修改')
  await app.answer('保存成功')
  // Exactly these places are expected: the untouched save, the refused one and its repetition. A
  // form sent for a wrong number would take one of the places and break the matches below.
  const [untouched, first, second] = app.sent('Fun/UpdateProductpois')
  expect(untouched).toMatchObject({ ServiceTel: '020-81230721' })
  expect(first).not.toHaveProperty('headimgurl')
  expect(second).toMatchObject({ ...first, ServiceTel: '13611112222', headimgurl: expect.stringMatching(/./) })
})

test('an order that is accepted slowly stays on the tab that it has moved to', async ({ app }) => {
  await openShop(app, 'order-list?type=2')
  const number = await numberOn(app, '处理订单')
  // The promise's executor runs at once, so the empty function is replaced before anything can
  // call it.
  let release = () => {}
  const released = new Promise<void>(resolve => (release = resolve))
  // Resolves when the server has accepted the order but the page has not heard of it yet. The tab
  // is changed in that gap, and the reply arrives only after `release()`.
  const accepted = new Promise<void>(resolve => {
    void app.intercept('Fun/ConsumedPois', async route => {
      const response = await route.fetch()
      resolve()
      await released
      await route.fulfill({ response })
    })
  })
  await app.tap('处理订单')
  await app.answer('是否确认订单？')
  await accepted
  await app.tap('已确认')
  await expect(app.card(number)).toContainText('确认消费')
  release()
  await app.says('操作成功')
  // The late success belongs to the tab that was left, so it must not take the card off this one.
  await expect(app.card(number)).toBeVisible()
})

test('a scanned order is redeemed in steps', async ({ app }) => {
  await openShop(app, 'order-list?type=3')
  const number = await numberOn(app, '总数量：3')
  await openShop(app, `pro-manage-details?ToUseParam=${number}`)
  await app.tap('确认消费')
  await app.fill('请填写核销数量', '3')
  await app.back()
  await app.tap('确认消费')
  // The 3 typed before going back must be forgotten, or this tap would redeem the whole order.
  await app.tapFor('确定', '请填写核销数量！')
  await app.fill('请填写核销数量', '1')
  // A refusal takes nothing away, even if the order can't be read again.
  await app.refuse('Fun/ConfirmReceiptByQrCode', '稍后再试')
  await app.drop('Fun/MgrFunOrderDetail', 2)
  await app.tap('确定')
  await app.answer('稍后再试')
  await app.tap('确定')
  await app.answer('核销成功')
  // Of the 3 pieces, 1 is used and 2 remain. The time stops at `14:0`, so any minute from 14:00 to
  // 14:09 fits.
  await app.sees(/待核销：2\s*已核销：1\s*核销时间：2027-03-10 14:0/)
  await app.tap('确认消费')
  await app.tap('全部核销')
  await app.tap('确定')
  await app.answer('核销成功')
  await app.sees('已核销：3')
  await expect(app.top).not.toContainText('确认消费')
})

test('an order leads to its address once it is accepted, and a voucher names the option that was bought', async ({
  app,
}) => {
  await openShop(app, 'order-list?type=2')
  await expect(app.card('处理订单')).not.toContainText('订单详情')
  await app.tap('已消费')
  const number = await numberOn(app, '订单详情')
  await app.reply('Fun/MgrFunOrderDetail', { OrderNo: number, address: '江南大道中 88 号 903 室' })
  await app.tap('订单详情')
  await app.at(`${SHOP_OFFICE}/pro-manage-details`, { ToUseParam: number })
  await app.sees('江南大道中 88 号 903 室')

  const voucher = { pk_id: 1, OrderNo: 'YS1', Product: '自助晚餐', SetMeal: '双人餐', State: 0, PayState: 1 }
  await app.reply('Presell/Getmpresellorders', { Data: [voucher] })
  await openShop(app, 'presell-manage')
  await app.sees('自助晚餐(双人餐)')
  // The details page asks another endpoint, which answers with the voucher itself instead of a
  // list in `Data`.
  await app.reply('Presell/GetMpressOrder', voucher)
  await openShop(app, 'presell-manage-details?id=1')
  await app.sees('自助晚餐(双人餐)')
})

test('a page of unpaid vouchers does not end the list, and only a searched text goes out', async ({ app }) => {
  await openShop(app, 'presell-manage')
  await expect(app.card('未付款')).not.toContainText('确认消费')
  await app.fill('搜索商品名称/用户名称/订单编号', '江景')
  await app.tap('搜索')
  await app.fill('搜索商品名称/用户名称/订单编号', '没有搜')
  await app.intercept(
    'Presell/Getmpresellorders',
    route => {
      const form = new URLSearchParams(route.request().postData()!)
      const paid = { pk_id: 2, Product: '第二页的券', State: 0, PayState: 1 }
      // Page 1 gives index 0, an unpaid row that the tab leaves out. Page 2 gives the paid one,
      // and page 3 finds nothing and falls back to an empty list, which ends the loading.
      const rows = [[{ pk_id: 1, State: 0, PayState: 0 }], [paid]][+form.get('PageNumber')! - 1] ?? []
      return route.fulfill({ json: { StatusCode: 0, Data: { Data: rows } } })
    },
    Infinity,
  )
  await app.tap('待使用')
  await expect(app.cards).toHaveText([/第二页的券/])
  // Keeps the requests of the tab tapped last. The first load went out before any search and would
  // spoil the comparison.
  const asked = app.sent('Presell/Getmpresellorders').filter(form => form.State === '0')
  expect(new Set(asked.map(form => form.Name))).toEqual(new Set(['江景']))
})

test('a refund is refused with the reason that waited, and a search ends with its tab', async ({ app }) => {
  await openShop(app, 'refund')
  await app.tap('拒绝退款')
  await app.tapFor('确定', '请输入拒绝理由')
  await app.fill('请输入拒绝理由', '已过使用日')
  await app.tap('取消')
  await app.tap('查找')
  await app.fill('请输入查询关键字', '夜场')
  await app.tap('确定查询')
  await app.tap('拒绝退款')
  // Nothing is typed this time: the reason has to have outlived both the cancelled sheet and the
  // search.
  await app.tap('确定')
  await app.answer('操作成功')
  await app.sees('您还没有相关的订单')
  await app.tap('已处理')
  await app.sees('退款拒绝')
  // Matching an array also fixes its length, so the empty and the cancelled attempts sent nothing.
  expect(app.sent('Fun/ConsumedPois')).toMatchObject([{ status: '8', HandleRemark: '已过使用日' }])
  expect(app.sent('Fun/RefundOrderList').at(-1)).toMatchObject({ type: '2', Key: '' })
})

test('a price is changed, a refund granted and an invoice settled', async ({ app }) => {
  await openShop(app, 'order-list')
  await app.tap('修改价格', app.card('夜场温泉门票'))
  await app.fill('请输入修改后的订单金额', '88.5')
  await app.tapFor('确定', '修改成功')
  await expect(app.card('夜场温泉门票')).toContainText('合计：￥88.5')

  await openShop(app, 'refund')
  await app.tap('同意退款')
  await app.answer('同意用户退款？')
  await app.answer('操作成功')
  await app.tap('查找')
  await app.fill('请输入查询关键字', '没有查的字')
  await app.tap('取消')
  await app.tap('已处理')
  await app.tap('查找')
  // A text that was typed but never searched does not follow the clerk to the next tab.
  await expect(app.field('请输入查询关键字')).toHaveValue('')
  await app.tap('取消')
  await expect(app.top.locator('[data-status]')).toHaveText(['已退款', '已退款'])

  await openShop(app, 'invoice')
  await app.tap('不再提醒')
  await app.answer('已经开过此发票')
  await app.sees('您还没有发票订单')
})
