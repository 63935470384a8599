/*
 * Walks a partner's account through the browser, from registration and approval to buying levels,
 * withdrawing, resetting a password and signing out. The shared steps fill the forms, while `app`
 * plays the outside: it holds, refuses, drops or replaces replies of the service and decides
 * applications at the desk. Such a reply has to be arranged before the tap that asks for it. What
 * was sent is then read from `app.sent`, and what the browser keeps from `app.storage`.
 */
import { expect, PARTNER, SHOP, test } from '../app'
import { AREA, enterCredentials, fillSlots, PARTNER_HOME, SHOP_HOME, signInWith } from './steps'

const TAB = '/pages/tabBar/gatherProceeds/index'

test('a partner registers, is approved, signs in, binds the messaging app and buys a level', async ({ app }) => {
  await app.open(TAB)
  await app.tap('我是服务商')
  await app.tap('新用户注册')
  await app.at(`${AREA}/login/register`)
  await enterCredentials(app, '13611112222')
  await app.tap('下一步')
  await fillSlots(app, '身份证反面')
  // Arranged before the picture is offered, so that this upload fails; the complaint on '确认' then
  // proves that the slot stayed empty.
  await app.refuse('user/upfile', '图片过大')
  await app.offerPictures('身份证正面')
  await app.answer('图片过大')
  await app.tapFor('确认', '请上传身份证正面照片')
  await fillSlots(app, '身份证正面')
  await app.tap('确认')
  await app.answer('已经提交审核中')
  await app.at(TAB)
  // 'secret' is the password typed in the first step and 'uploads' part of the pictures'
  // addresses; neither may outlive the registration in storage.
  expect(JSON.stringify(await app.storage())).not.toMatch(/secret|uploads/)

  await app.tap('我是服务商')
  await signInWith(app, '13611112222', 'secret')
  await app.says(/审核中/)
  // The desk lists the application under 'SQ' and the phone number. The same credentials are
  // turned away before this approval and accepted after it.
  await app.desk('SQ13611112222', '通过')
  await signInWith(app, '13611112222', 'secret')
  await app.at(PARTNER_HOME)
  await app.tap('确定')
  await app.answer('微信', '允许')
  await app.says('绑定成功！')
  await app.sees('未开通')
  await app.tapFor('小微商户进件', '需开通服务商等级后解锁操作')

  await app.tap('立即开通')
  await app.top.getByRole('radio', { name: '中级服务商' }).click()
  await app.sees('实付：￥300')
  // Holding the reply keeps the first order under way while the second tap of the pair lands.
  const release = await app.hold('userinfo/upgradeAgentType')
  await app.doubleTap('去支付')
  await release()
  await app.answer('￥300.00', '取消')
  // The array has one entry, so the double tap must have sent one order. This has to be checked
  // before the payment by Alipay below, which may ask again.
  expect(app.sent('userinfo/upgradeAgentType')).toMatchObject([
    { agent_type: '2', pay_type: '0', url: expect.stringMatching(/^http.*#\/pages/) },
  ])
  await app.tap('支付宝支付')
  await app.tap('去支付')
  await app.answer('支付宝', '确认支付')
  await app.tap('返回首页')
  await app.sees(/中级服务商\s*已开通/)
})

test('a level that the held ones have paid for costs nothing, and is granted at once', async ({ app }) => {
  // Gives the levels 1, 2 and 3 the prices 1000, 2000 and 3000, so the difference of 0 shown for
  // level 2 has to come from what is already held.
  const levels = [1, 2, 3].map(id => ({ id, price: id * 1000, is_show: 1 }))
  await app.intercept('system/getAgentType', route => route.fulfill({ json: { StatusCode: 0, data: levels } }))
  await app.open(`${AREA}/partnership/openAuthority?agent_type=2`, { as: PARTNER })
  await app.sees('支付差价：￥0')
  // No order comes back, hence there is no payment to confirm and the sheet has to report success
  // straight away.
  await app.reply('userinfo/upgradeAgentType', null)
  await app.tap('去支付')
  await expect(app.sheet).toContainText('开通成功')
})

test('a partner binds Alipay, withdraws once and signs out, while the shop stays signed in', async ({ app }) => {
  await app.open(TAB, { as: [PARTNER, SHOP] })
  await app.tap('我是服务商')
  await app.sees('初级服务商')
  await app.tap('提现')
  await app.tap('提现至支付宝')
  await app.tapFor('立即提现', '请先绑定支付宝账号')
  await app.tap('去绑定')
  await app.tapFor('绑定', '请输入姓名')
  await app.fillAll({ 请输入姓名: '陈立', 请输入支付宝账号: 'chen@example.com' })
  // With the refreshed account held back, the form has to drop its "not bound" notice on the
  // strength of the binding alone.
  const bound = await app.hold('userinfo/info')
  await app.tapFor('绑定', '绑定成功！')
  await expect(app.top).not.toContainText('未绑定支付宝账号')
  await bound()
  await app.sees('当前绑定账号：陈立 chen@example.com')
  await app.fill('最低提现金额为100元', '1000')
  await app.sees('额外扣除 ￥6.00 元手续费')
  // The refused attempt must leave the form usable: the amount isn't typed again for the next one.
  // Together with the double tap that makes two requests, not three.
  await app.refuse('withdraw/agentApply', '系统维护中')
  await app.tap('立即提现')
  await app.answer('系统维护中')
  await app.doubleTap('立即提现')
  await expect(app.card('支付宝提现')).toContainText(/处理中.*￥994.00/)
  expect(app.sent('withdraw/agentApply')).toHaveLength(2)

  await app.back()
  // 1286.5321 less 1000 leaves 286.5321: the fee of 6.00 comes out of the payout (994.00), not on
  // top of it. Without `exact`, the old balance would match too, as it contains the same digits.
  await expect(app.top.getByText('286.5321', { exact: true })).toBeVisible()
  await app.tap('退出')
  await app.answer('是否退出当前账号？')
  await app.says('账号已退出')
  // The filter keeps the keys of both logins, and sorting makes the order of storage irrelevant.
  // Just the shop's pair may be left.
  expect(
    Object.keys(await app.storage())
      .filter(key => /Info$|zfToken$/.test(key))
      .sort(),
  ).toEqual(['commercialInfo', 'mzfToken'])
  await app.at(`${AREA}/login/login`)
})

test('the withdrawal form never shows the balance of the account that was loaded before', async ({ app }) => {
  await app.open(SHOP_HOME, { as: [PARTNER, SHOP] })
  // Waits until the shop's account has arrived; leaving earlier, there would be no former balance
  // that could show up.
  await app.sees('生成收款码')
  await app.goTo(`${AREA}/partnership/extract`)
  await app.sees('可提现余额1286.5321元')
})

test('a lost connection keeps the login, a refusal ends it', async ({ app, page }) => {
  await app.drop('userinfo/info')
  await app.open(PARTNER_HOME, { as: PARTNER })
  await app.says('获取用户信息失败')
  // While the account is still on its way, both entries have to answer with a notice instead of
  // opening a dialog or judging by missing data.
  const release = await app.hold('userinfo/info')
  await app.tap('重新加载')
  for (const entry of ['提现', '小微商户进件']) await app.tapFor(entry, '正在获取用户信息')
  await expect(app.top.getByRole('dialog')).toHaveCount(0)
  await release()
  await app.sees('Hi 陈立~')
  // The counterpart of the dropped call above: here the service did answer, and its "no" removes
  // the token.
  await app.refuse('userinfo/info', '账号已停用')
  await page.reload()
  await app.at(`${AREA}/login/login`)
  expect(await app.storage()).not.toHaveProperty('azfToken')
})

test('after a reset, the password that worked is the one remembered, and only in the keychain', async ({
  app,
  page,
}) => {
  // An init script runs again on each full page load and would put '123456' back. The walk from
  // the reset to the last check therefore has to stay within one document.
  await page.addInitScript(phone => {
    const keychain = new Map([[`partner:${phone}`, '123456']])
    const call = async (facility: string, options?: { name: string; password: string }) => {
      if (facility === 'keepPassword') keychain.set(options!.name, options!.password)
      if (facility === 'readPassword') return keychain.get(options!.name)
    }
    Object.assign(window, { VennoraNative: { call } })
  }, PARTNER)
  // The remembered account carries no password, so the one that appears in the field must come
  // from the keychain.
  await app.open(`${AREA}/login/login`, { stored: { accountlist: [{ account: PARTNER }] } })
  await app.fill('请输入手机号码', PARTNER)
  await expect(app.field('请输入密码')).toHaveValue('123456')
  await app.tap('忘记密码')
  await app.at(`${AREA}/login/forget`)
  await enterCredentials(app, PARTNER)
  await app.tap('确认')
  await app.at(`${AREA}/login/login`)
  await signInWith(app, PARTNER, 'secret')
  await app.tap('退出')
  await app.answer('是否退出当前账号？')
  await app.fill('请输入手机号码', PARTNER)
  await expect(app.field('请输入密码')).toHaveValue('secret')
  expect(JSON.stringify(await app.storage())).not.toContain('secret')
})

test('a page without what it needs gives way', async ({ app }) => {
  // Keys are the pages opened without login or earlier steps, values the pages they have to end
  // on.
  for (const [from, to] of Object.entries({
    'partnership/reviewList': 'login/login',
    'partnership/setIicenseRate': 'login/login',
    'login/commercialRegister?type=1&role=1': 'login/login',
    'commercial/facilityList': 'login/commercialLogin',
    'partnership/qrcodeSet': 'selfHelp/inlet',
    'login/papers': 'login/register',
  })) {
    await app.open(`${AREA}/${from}`)
    await app.at(`${AREA}/${to}`)
  }
  // Landing elsewhere isn't enough: the two lists must not even have been requested.
  expect([...app.sent('userinfo/subUserList'), ...app.sent('userinfo/getDevice')]).toEqual([])
})

test('the back key on a bought level leads home, not to a spent pay button', async ({ app }) => {
  await app.open(PARTNER_HOME, { as: PARTNER })
  await app.tap('提升等级')
  await app.tap('去支付')
  await app.answer('￥200.00', '确认支付')
  await expect(app.sheet).toContainText('开通成功')
  // It is asked for on each show, and after the purchase; and each time once more, since the service has not heard of it.
  const replies = [await app.hold('userinfo/info'), await app.hold('userinfo/info')]
  const former = { agent_type: 1, app_openid: 'bound' }
  // Set up after the two holds, these answers are used before them: two calls hear of the level
  // from before the purchase, later ones wait for their release.
  await app.intercept('userinfo/info', route => route.fulfill({ json: { StatusCode: 0, data: former } }), 2)
  await app.back()
  await app.at(PARTNER_HOME)
  await expect.poll(() => app.sent('userinfo/info')).toHaveLength(5)
  // Checked while the held replies are still out, so the outdated level 1 must not bring the
  // upgrade button back.
  await expect(app.top).not.toContainText('提升等级')
  for (const release of replies) await release()
  await app.sees('中级服务商')
})

test('a reload of the second step goes back to the first, which stands only once', async ({ app, page }) => {
  await app.open(`${AREA}/login/login`)
  await app.tap('新用户注册')
  await app.at(`${AREA}/login/register`)
  await enterCredentials(app, '13611112222')
  await app.tap('下一步')
  await app.at(`${AREA}/login/papers`)
  await page.reload()
  await app.at(`${AREA}/login/register`)
  // One step back must reach the login page; if the reload had added a second entry for the first
  // step, this would land on it again.
  await app.back()
  await app.at(`${AREA}/login/login`)
})
