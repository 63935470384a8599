/*
 * Browser tests walk through a member's pages: the my tab, the settings, shipping addresses, and
 * the reviews and invoices that follow a purchase. A test opens a path through the `app` fixture,
 * works the page by its labels, then checks what is shown, which requests went out or what the
 * storage holds. Replies are bent per request path with calls such as `hold`, `refuse` or `lose`,
 * and these must stand before the step that triggers the request. Steps within a test build on
 * each other, since the session and the saved records carry over.
 */
import { expect, REGULAR, test, VIP, type App } from '../app'

const MY = '/pages/tabBar/my/index'
const LOGIN = '/pages/login/user-login'
const ADDRESSES = '/pages/user/my/address'
const STREET = '详细地址：如道路、门牌号、小区、楼栋号、单元室等'
const NEWCOMER = '13500135000'

/** Asks the main service as the traveller who is signed in. */
async function ask<Row>(app: App, path: string, form: Record<string, string | number>) {
  // Both tokens are read anew at each call, so a page must have signed someone in first. The
  // reply's status is not checked, and `Row` is only a cast.
  const { auth, LoginUserToken } = await app.storage()
  const headers = { Authorization: `bearer ${auth}`, LoginUserToken: String(LoginUserToken) }
  return (await (await app.page.request.post(`/api/${path}`, { form, headers })).json()).Data as Row
}

/**
 * Confining the tap to the navigation landmark keeps the same words elsewhere on the page from
 * being matched.
 */
const toTab = (app: App, text: string) => app.tap(text, app.top.getByRole('navigation'))

/**
 * Enters by way of the my tab, so that a later `back` lands there. That tab masks the number as
 * 138****8000, so seeing it in full means the settings are showing.
 */
async function openSettings(app: App, stored?: Record<string, unknown>) {
  await app.open(MY, { as: REGULAR, stored })
  await app.tap('设置')
  await app.sees(REGULAR)
}

test.describe('the my tab', () => {
  test('sends a visitor to the sign-in, and shows them as a member afterwards', async ({ app }) => {
    await app.open(MY)
    await app.sees('普通：*****')
    await app.sees('版权所有 © 2027')
    await app.tap('《隐私政策》')
    await app.at('/pages/login/policy')
    await app.back()
    // Must be read before the sign-in: a visitor's view of the tab asks for no member at all.
    expect(app.sent('ManageUser/GetMember')).toEqual([])

    await app.tap('待确认')
    // The sign-in page is handed the tab's path without its leading slash, and the visitor ends up
    // there again afterwards.
    await app.at(LOGIN, { url: 'pages/tabBar/my/index' })
    await app.signIn(REGULAR)
    await app.at(MY)
    await app.sees('手机号：138****8000')

    // Starts with the label that led to the sign-in before. Each round returns to the tab, where
    // the next label is found.
    for (const [label, path, query] of [
      ['待确认', '/pages/user/my/allOrder', { type: '2' }],
      ['未结算', '/pages/user/my/balance', { type: '2' }],
      ['优惠券', '/pages/member/coupon/select', { type: 'present' }],
      ['入驻', '/pages/tabBar/enter/index', {}],
    ] as const) {
      await app.tap(label)
      await app.at(path, query)
      await app.back()
    }
  })

  test('calls the customer service of a member, and the hotline for whoever has none of their own', async ({
    app,
    page,
  }) => {
    const calls = async (number: string) => {
      // Listening starts before the tap, because a request made during the tap would otherwise be
      // missed.
      const call = page.waitForRequest(/^tel:/)
      await app.tap('客服')
      expect((await call).url()).toBe(`tel:${number}`)
    }
    await app.open(MY)
    await calls('4005550100')
    await app.open(MY, { as: REGULAR })
    // The name arrives with the member record, which also holds the service number, so tapping
    // before it shows could dial the hotline instead.
    await app.sees('林晓雨')
    await calls('02081230000')
    // Only the telephone is blanked. The tab is then opened again to load the altered record, and
    // the number falls back to the one a visitor gets.
    await app.alter('ManageUser/GetMember', member => ({ ...member, ServerTelephone: '' }))
    await app.open(MY, { as: REGULAR })
    await app.sees('林晓雨')
    await calls('4005550100')
  })

  test('never asks a member to sign in because their record was lost', async ({ app, page }) => {
    // One call spoils one request: the reload below succeeds without anything being undone, and
    // the second loss has to be arranged again.
    const lost = () => app.drop('ManageUser/GetMember')
    await lost()
    await app.open(MY, { as: REGULAR })
    await expect(app.top.getByRole('button', { name: '重新加载' })).toBeVisible()
    await expect(app.top).not.toContainText('请登录')
    await expect(app.top.getByText('￥').filter({ visible: true })).toHaveCount(0)
    await app.tap('重新加载')
    await app.sees('林晓雨')

    await app.tap('《用户协议》')
    await lost()
    // Waiting for the failure keeps the next checks from passing on a page that has not yet lost
    // its refresh. The listener is set up before `back`, which sets off the request.
    await Promise.all([page.waitForEvent('requestfailed', request => /GetMember$/.test(request.url())), app.back()])
    // The name and amount from the earlier load must survive the failed refresh. The `s` flag lets
    // the pattern run across line breaks.
    await app.sees(/林晓雨.*￥180/s)
    await app.tap('提现')
    await app.at('/pages/user/withdrawals/list')
  })

  test('shows no amounts while the member is on the way', async ({ app }) => {
    const release = await app.hold('ManageUser/GetMember')
    await app.open(MY, { as: REGULAR })
    // Waiting for this label first matters, since a page still blank would also show no amounts.
    await expect(app.top.getByText('可提现')).toBeVisible()
    await expect(app.top.getByText('￥').filter({ visible: true })).toHaveCount(0)
    await release()
    await expect(app.top.getByText('￥180', { exact: true })).toBeVisible()
  })

  test('binds a number and shows it at once', async ({ app }) => {
    await app.open(MY, { as: '' })
    await app.tap('绑定手机号')
    await app.fill('请输入手机号', NEWCOMER)
    await app.tap('获取验证码')
    await expect(app.sheet).toContainText('s后获取')
    await app.fill('请输入验证码', '123456')
    await app.tap('绑定')
    await app.sees('手机号：135****5000')
    // One member request has to serve the whole test, so the new number may not cost a second one.
    expect(app.sent('ManageUser/GetMember')).toHaveLength(1)
  })

  test('offers waiting coupons only once', async ({ app }) => {
    const path = 'VIPCard/GetHotelVIPCardCashCouponsAsync'
    // The reply repeats without end, so coupons would be offered again if the page asked again.
    // The single request counted below shows that it does not.
    await app.reply(path, [{ iCashCouponAmount: 20, iCashCouponNum: 2, iTotalCashCouponAmount: 40 }], Infinity)
    await app.open(MY, { as: VIP })
    await expect(app.sheet).toContainText('20元现金券')
    await app.back()
    await app.tap('设置')
    await app.sees(VIP)
    await app.back()
    // Polling for the third member request lets the return to the tab get going before the coupon
    // requests are counted; a count taken at once could pass too early.
    await expect.poll(() => app.sent('ManageUser/GetMember')).toHaveLength(3)
    expect(app.sent(path)).toHaveLength(1)
    await expect(app.sheet).toBeHidden()
  })

  test('has an older form, which opens flight orders before a sign-in and shows a VIP’s number', async ({ app }) => {
    const OLDER = '/pages/mall/goods-list/my'
    await app.open(OLDER)
    await app.tap('推广排名')
    await app.answer('系统升级，敬请期待！')
    // Only the list's own call sends a visitor to the sign-in.
    const answer = await app.hold('ManageUser/FlightOrderList')
    // While the list's answer is held, the order page can be seen to open for a visitor. The
    // sign-in follows only after the release.
    await app.tap('机票订单')
    await app.at('/pages/airTicket/order/list')
    await answer()
    await app.at(LOGIN)

    await app.open(OLDER)
    await app.tap('待付款')
    // The way back names the my tab, although the tap was made on the older page.
    await app.at(LOGIN, { url: 'pages/tabBar/my/index' })

    await app.reply('base/AppCheck', { check: false })
    await app.reply('ManageUser/GetMember', { UserId: 7, VipStatus: 2, WaitingPayCount: 3, WaitConfirmCount: 0 })
    await app.open(OLDER, { as: VIP })
    await app.sees('VIP:7')
    // A count of 3 stands beside its label, while a count of 0 must leave no digit: only white
    // space may lie between 待确认 and 已确认.
    await app.sees(/待付款\s*3\s*待确认\s*已确认/)
    await expect(app.top).not.toContainText('其他订单')
    await app.tap('已结算')
    await app.at('/pages/user/my/new-profit-detail', { type: '2' })
  })
})

test.describe('the settings', () => {
  test('change avatar, name and number', async ({ app }) => {
    await openSettings(app)
    // The refusal covers one upload, so the same picture step succeeds the second time.
    await app.refuse('ManageUser/HotelUpload', '图片过大')
    await app.offerPictures('头像')
    await app.says('上传失败')
    await app.offerPictures('头像')
    await expect(app.top.locator('main img')).toHaveAttribute('src', /upload/)

    await app.tap('昵称')
    await app.fill('请输入昵称', '小雨')
    await app.tap('确定')
    await app.tap('昵称')
    // Confirming an empty nickname must not wipe the one just entered; the save below still sends
    // 小雨.
    await app.fill('请输入昵称', '')
    await app.tap('确定')
    await app.tap('保存信息')
    await app.says('修改成功')
    // An array given to `toMatchObject` must match in length too, so this also proves that a
    // single save was sent.
    expect(app.sent('ManageUser/PersonalInformationEdit')).toMatchObject([{ NickName: '小雨', Mobile: '' }])

    // A friend's number stays.
    await app.store({ Mobile: REGULAR, integralTel: REGULAR, customerTel: '13512345678' })
    // Kept for comparison: binding another number must also replace the login token.
    const before = await app.storage()
    await app.tap('更换绑定')
    // The sheet is submitted three times: without a number it complains about the format, without
    // a code the code is rejected, and with both it closes.
    await app.tap('更换')
    await app.says('请填写正确的手机格式')
    await app.fill('请输入手机号', NEWCOMER)
    await app.tap('更换')
    await app.answer('验证码错误或已过期')
    await app.tap('获取验证码')
    await expect(app.sheet).toContainText('s后获取')
    await app.fill('短信验证码', '123456')
    await app.tap('更换')
    await expect(app.sheet).toBeHidden()
    await app.sees(NEWCOMER)
    const after = await app.storage()
    expect(after).toMatchObject({
      userPhone: NEWCOMER,
      Mobile: NEWCOMER,
      integralTel: NEWCOMER,
      customerTel: '13512345678',
    })
    expect(after.LoginUserToken).not.toBe(before.LoginUserToken)

    await app.tap('检查更新')
    await app.says('暂无新版本')

    await app.back()
    // A reload discards what the page held in memory, so name, number and avatar must come from
    // what was saved.
    await app.page.reload()
    await app.sees(/小雨.*135\*{4}5000/s)
    const avatar = app.top.locator('img[src*=upload]')
    // An image that is still loading or broken has a natural width of 0, so a matching `src` alone
    // would not show that the picture arrives.
    await expect.poll(() => avatar.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBeGreaterThan(0)
  })

  test('show the new number also when the answer to its binding is lost', async ({ app }) => {
    await openSettings(app)
    await app.tap('更换绑定')
    await app.fill('请输入手机号', NEWCOMER)
    await app.tapFor('获取验证码', '短信发送成功')
    await app.fill('短信验证码', '123456')
    // The page reports an error although the number has changed, so it must show the new number
    // once the sheet is cancelled.
    await app.lose('ManageUser/PersonalInformationEdit')
    await app.tap('更换')
    await app.answer('出现错误')
    await app.tap('取消')
    await app.sees(NEWCOMER)
    await app.back()
    await expect.poll(async () => (await app.storage()).userPhone).toBe(NEWCOMER)
  })

  test('a sign-out leaves nothing for the next person', async ({ app }) => {
    // Must outlive the sign-out, whereas every entry of `personal` must be gone after it.
    const kept = { ManageToken: 'office' }
    const personal = {
      Mobile: REGULAR,
      realName: '林晓雨',
      SaleUserId: 5,
      searchHistory: ['江畔'],
      cityHistory: ['深圳'],
    }
    await app.open(LOGIN, { stored: { ...kept, ...personal } })
    await app.signIn(REGULAR)
    await app.at('/pages/tabBar/home/index')
    // Stored again after the sign-in, so that these entries are surely present when the sign-out
    // runs.
    await app.store(personal)
    // Moves the stay from 10 March to 20 March. The last check can then tell that the sign-out
    // also reset the dates chosen on the home tab.
    await app.tap(/03月10日/)
    await app.tap('2027年3月20日')
    await app.tap('2027年3月22日')
    await app.tap('完成')
    await app.sees('03月20日')
    await toTab(app, '我的')
    await app.tap('设置')

    // A refused sign-out must leave everything as it was: the user's id and the personal entries
    // are still stored.
    await app.refuse('Person/Logout', '系统繁忙')
    await app.tap('退出登录')
    await app.answer('是否退出登录')
    await app.answer('系统繁忙')
    expect(await app.storage()).toMatchObject({ UserId: 1001, ...personal })

    await app.tap('退出登录')
    await app.answer('是否退出登录')
    await app.sees('请登录/注册')
    // A single page remains, so there is none beneath it to go back to and see the member's data.
    await expect(app.page.locator('[data-page]')).toHaveCount(1)
    await expect(app.top.getByText('￥0', { exact: true })).toHaveCount(3)
    // `toEqual` fails on any extra entry with a value, so a personal key that is left behind shows
    // up here even if nobody listed it.
    expect(await app.storage()).toEqual({ ...kept, auth: expect.any(String), 'first-open': '开启' })
    await toTab(app, '酒店')
    await app.sees('03月10日')
  })

  test('a sign-out holds when its answer is lost, and when the login had expired', async ({ app }) => {
    await openSettings(app, { DeviceNumber: 'vn-1' })
    await app.lose('Person/Logout')
    await app.tap('退出登录')
    await app.answer('是否退出登录')
    await app.sees('请登录/注册')
    // The lost answer must not surface as an error dialog; the member is simply signed out.
    await expect(app.modal).toHaveCount(0)
    expect(await app.storage()).not.toHaveProperty('DeviceNumber')

    await openSettings(app, { DeviceNumber: 'vn-1' })
    // Ends the session on the server while the page still holds its token, so the sign-out is
    // attempted with an expired login.
    await app.sandbox('control/end-sessions')
    await app.tap('退出登录')
    await app.answer('是否退出登录')
    await app.sees('请登录/注册')
    expect(await app.storage()).not.toHaveProperty('DeviceNumber')

    await openSettings(app, { DeviceNumber: 'vn-1' })
    // As a late reply to the page below leaves it.
    await app.store({ LoginUserToken: '' })
    await app.tap('退出登录')
    await app.answer('是否退出登录')
    await app.sees('请登录/注册')
  })

  test('delete the account, which can be taken back', async ({ app }) => {
    await openSettings(app, { AppClientId: 'vn-1' })
    await app.tap('申请注销')
    // Declining the question must send nothing, which is checked before the deletion is confirmed.
    await app.answer('是否确认删除该账号', '取消')
    expect(app.sent('Person/CancelAccount')).toEqual([])
    await app.tap('申请注销')
    await app.answer('是否确认删除该账号？请先提现余额。7天内重新登录可以恢复')
    await app.says('注销申请已提交')
    // Sorted because the order of the stored keys does not matter here.
    expect(Object.keys(await app.storage()).sort()).toEqual(['auth', 'first-open'])

    await app.tap('请登录/注册')
    await app.signIn(REGULAR)
    await app.at('/pages/login/delete-detail')
    await app.tap('恢复账号')
    await app.answer('是否确认恢复当前用户')
    // Restoring the account does not sign its owner in, so a second sign-in is needed before the
    // name shows.
    await app.tap('请登录/注册')
    await app.signIn(REGULAR)
    await app.sees('林晓雨')
  })
})

test('keeps shipping addresses', async ({ app }) => {
  // These characters have a meaning of their own in addresses and form bodies, so a missing
  // encoding would cut or change the street.
  const street = 'A&B 座 #3 = 50% ?'
  await app.open(ADDRESSES, { as: NEWCOMER })
  await app.tap('添加新地址')
  await app.tap('添加')
  await app.says('请填写收货人')
  await app.fill('收货人', '周舟')
  await app.fill('手机号码', '12345678901')
  await app.tap('添加')
  await app.says('请填写正确的手机号码')
  await expect(app.field('手机号码')).toBeFocused()
  await app.fill('手机号码', NEWCOMER)
  await app.tap('添加')
  // The tap on 添加 opened the region sheet instead of saving. Its starting choice is taken, and the
  // next tap complains about the street.
  await app.tap('确定', app.sheet)
  await app.sees('北京市 北京市 西城区')
  await app.tap('添加')
  await app.says('请填写详细地址')
  await app.fill(STREET, street)

  // Holding the reply leaves the first request open during the second tap, which must not add the
  // address twice.
  const release = await app.hold('ManageUser/ReceivingAddressAdd')
  await app.tap('添加')
  await app.tap('添加')
  await release()
  await expect(app.top.getByRole('listitem')).toContainText([`北京市,北京市,西城区${street}`])
  expect(app.sent('ManageUser/ReceivingAddressAdd')).toHaveLength(1)

  await app.tap('编辑')
  await expect(app.field(STREET)).toHaveValue(street)
  // The address reaches the form without passing through the page's query.
  expect(app.query()).toEqual({})
  await app.tap('北京市 北京市 西城区')
  // A mouse drags the wheel by two provinces, and turns it back by one.
  const { mouse } = app.page
  const { x, y } = (await app.sheet.getByText('北京市').first().boundingBox())!
  await mouse.move(x, y)
  await mouse.down()
  // The drag is split into six moves of 15 pixels. From the first province it goes two on, to the
  // third, and the wheel then steps back to the second, 天津市.
  await mouse.move(x, y - 90, { steps: 6 })
  await mouse.up()
  await mouse.wheel(0, -100)
  await app.tap('确定', app.sheet)
  // The form stays open after the refusal with its new region intact, so submitting again is
  // enough.
  await app.refuse('ManageUser/ReceivingAddressEdit', '暂不配送')
  await app.tap('提交')
  await app.says('暂不配送')
  await app.tap('提交')
  await expect(app.top.getByRole('listitem')).toContainText(['天津市,天津市,和平区'])

  await app.refuse('ManageUser/ReceivingAddressDelete', '地址使用中')
  await app.tap('删除')
  await app.answer('是否删除该地址')
  await app.answer('地址使用中')
  await app.tap('删除')
  await app.answer('是否删除该地址')
  await app.says('删除成功')
  await expect(app.top.getByRole('listitem')).toHaveCount(0)
})

test('the list never offers the old address for editing', async ({ app }) => {
  // A locator is looked up at each use, so it can be made before the page is open and follows the
  // list as it reloads.
  const first = app.top.getByRole('listitem').first()
  async function moveTo(street: string) {
    await app.tap('编辑')
    await app.fill(STREET, street)
    await app.tap('提交')
    // Returns only once the list shows the new street, so the next 编辑 acts on a refreshed entry.
    await expect(first).toContainText(street)
  }

  await app.open(ADDRESSES, { as: REGULAR })
  await moveTo('花城大道 8 号')
  await app.tap('编辑')
  const release = await app.hold('ManageUser/ReceivingAddressList')
  await app.back()
  // While the refreshed list is on its way the old one may stay visible, but `inert` keeps it from
  // being tapped.
  await expect(app.top.locator('main ul')).toHaveAttribute('inert')
  await release()
  await app.tap('编辑')
  await expect(app.field(STREET)).toHaveValue('花城大道 8 号')

  // If the refresh fails, the old entries must vanish until a reload succeeds, or they could be
  // opened for editing.
  await app.refuse('ManageUser/ReceivingAddressList', '系统繁忙')
  await app.back()
  await expect(first).toBeHidden()
  await app.tap('重新加载')
  await expect(first).toContainText('花城大道 8 号')
})

test.describe('after a stay', () => {
  const INVOICE = '/pages/user/order/make-invoice'

  type Stay = { pk_id: number; order_no: string; HotelId: number; OrderStatus: number; invoiced: number }
  const stays = (app: App) => ask<Stay[]>(app, 'ManageUser/ManageUserList', { type: 4, Page: 1, PageSize: 20 })

  async function freshStay(app: App) {
    // The tab is opened first because `stays` needs the stored tokens. The unary plus accepts
    // numbers that come as text. With no suitable stay the result is undefined despite the `!`,
    // and the callers' destructuring throws.
    await app.open(MY, { as: REGULAR })
    return (await stays(app)).find(stay => +stay.OrderStatus === 3 && !+stay.invoiced)!
  }

  test('a review with pictures joins the hotel’s list', async ({ app }) => {
    const { order_no, HotelId, pk_id } = await freshStay(app)
    await app.open(`/pages/user/order/hotel-order-comment?order=${order_no}&id=${HotelId}&roomid=1010`)
    await app.top.getByRole('radio', { name: '4星' }).click()
    await app.top.getByRole('textbox').fill('很安静😀')
    // The tile's label counts the pictures so far, and after the fourth the tile disappears.
    for (const tile of ['添加图片', '1 / 4', '2 / 4', '3 / 4']) await app.offerPictures(tile)
    const pictures = app.top.getByRole('button', { name: '查看图片' })
    await expect(pictures).toHaveCount(4)
    await expect(app.top).not.toContainText('/ 4')
    // Read before the deletion, since the saved review must hold these addresses without the first
    // one.
    const addresses = await pictures.locator('img').evaluateAll(all => all.map(img => img.getAttribute('src')))
    await app.tap('删除图片')
    await app.sees('3 / 4')

    await app.refuse('ManageUser/RoomOrderComment', '系统繁忙')
    await app.tap('提交')
    await app.answer('系统繁忙')
    // A double tap may send only one request. With the refused attempt before it, that makes the
    // two counted below.
    await app.doubleTap('提交')
    await app.says('评价成功')
    await app.at(MY)
    expect(app.sent('ManageUser/RoomOrderComment')).toHaveLength(2)

    const [newest] = await ask<object[]>(app, 'Hotel/CommentList', { HotelId, Page: 0, Item: 1 })
    // The emoji comes back as a numeric character reference: code point 128512 is 😀.
    expect(newest).toMatchObject({ comment_level: 4, content: '很安静&#128512;', imglist: addresses.slice(1) })
    expect((await stays(app)).find(stay => stay.pk_id === pk_id)).toMatchObject({ OrderStatus: 11 })
  })

  test('an invoice goes to a saved title or a new one', async ({ app }) => {
    const { pk_id, HotelId } = await freshStay(app)
    await app.open(`${INVOICE}?id=${pk_id}&typeid=${HotelId}&type=0`)
    await expect(app.top.getByLabel('邮箱')).toHaveValue('xiaoyu@example.com')
    await app.tap('企业')
    await expect(app.top.getByLabel('开户银行')).toHaveValue('工商银行天河支行')
    await app.tap('新增')
    // The rows follow the order in which the form checks its fields: each submission stops at the
    // first gap, focuses it, and the round then fills it.
    for (const [complaint, label, text] of [
      ['请填写抬头名称！', '发票抬头', '远山咨询'],
      ['请填写纳税人识别号！', '税号', '91440101X'],
      ['请填写正确的邮箱地址！', '邮箱', 'bill@example.com'],
    ] as const) {
      await app.tap('提交申请')
      await app.says(complaint)
      await expect(app.top.getByLabel(label)).toBeFocused()
      await app.top.getByLabel(label).fill(text)
    }
    await app.tap('提交申请')
    await app.at('/pages/user/order/hotel-order-list', { type: '4' })
    // The empty bank name shows that 新增 cleared the details taken from the saved title, and the id
    // of 0 marks a title not saved before.
    expect(app.sent('ManageUser/AddInvoiceNew')).toMatchObject([
      { name: '远山咨询', subordinate: '2', UserInvoiceId: '0', bank_name: '', fk_hotel_id: `${HotelId}` },
    ])
    expect((await stays(app)).find(stay => stay.pk_id === pk_id)).toMatchObject({ invoiced: 2 })

    await app.open(`${INVOICE}?id=${pk_id}&typeid=${HotelId}&type=0`)
    await expect(app.top.getByLabel('邮箱')).toHaveValue('xiaoyu@example.com')
    await app.tap('企业')
    await expect(app.top.getByRole('button', { pressed: true })).toHaveText('远山咨询')
    // A correction replaces what was saved. Another company gets a title of its own.
    for (const [label, text, title] of [
      ['发票抬头', '远山设计', /[1-9]/],
      ['税号', '91440101Y', /^0$/],
    ] as const) {
      // The edits add up. Changing the name keeps the saved title's non-zero id, while changing
      // the tax number sends 0. Both requests are refused because the order already has an
      // invoice, so the form stays open for the next round.
      await app.top.getByLabel(label).fill(text)
      await app.tap('提交申请')
      await app.answer('该订单已申请过发票')
      expect(app.sent('ManageUser/AddInvoiceNew').at(-1)!.UserInvoiceId).toMatch(title)
    }
  })

  test('saved titles that come late leave a typed one alone', async ({ app }) => {
    await app.open(MY, { as: REGULAR })
    const goods = await ask<{ mallOrders: { Id: number; status: number }[] }>(app, 'ManageUser/MallOrderList', {})
    // Held before the form opens, so that a name can be typed while the saved titles are still
    // outstanding.
    const release = await app.hold('ManageUser/UserInvoiceList')
    await app.open(`${INVOICE}?id=${goods.mallOrders.find(order => order.status === 4)!.Id}&typeid=701&type=1`)
    await app.fill('请填写抬头名称', '周舟')
    await release()
    // Seeing the saved title proves that the late list has arrived; the typed name must still be
    // the one submitted.
    await app.sees('林晓雨')
    await app.fill('请填写收件邮箱', 'zhou@example.com')
    await app.tap('提交申请')
    await app.at('/pages/user/order/store-order-list', { type: '5' })
    expect(app.sent('ManageUser/AddInvoiceNew')).toMatchObject([{ name: '周舟', UserInvoiceId: '0' }])
  })

  test('a hotel that invoices itself takes no request, but a call', async ({ app, page }) => {
    // Every row gets the same hotel, so it does not matter which order's invoice button is tapped.
    await app.alter('ManageUser/ManageUserList', rows => rows.map(row => ({ ...row, HotelId: 6 })))
    await app.open('/pages/user/order/hotel-order-list?type=4', { as: REGULAR })
    await app.tap('开发票')
    const notice = app.top.getByRole('alert')
    await expect(notice).toContainText('开发票，请直接联系酒店')
    // The form is blocked as a whole, while the call button in the notice still works.
    await expect(app.top.locator('form')).toHaveAttribute('inert')
    const call = page.waitForRequest(/^tel:/)
    await notice.getByRole('button').click()
    expect((await call).url()).toBe('tel:02055500101')
    await app.tap('返回')
    await app.at('/pages/user/order/hotel-order-list')
  })
})
