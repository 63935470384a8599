/*
 * Walks an agent through the office: password reset, sign-in and sign-out, the lists of rebates
 * and customers, and withdrawals to a bank card or wallet. Each test starts with a phone and a
 * sandbox world of its own, so a password changed or money withdrawn in one does not reach the
 * next. The steps go through the page as a person would take them, and `app.sent` then shows which
 * requests really left it. That record lasts for the whole test, also across a fresh `open` or a
 * reload, so its counts include refused attempts.
 */
import { AGENT, expect, HOTEL, test } from '../app'

test('an agent comes from the my tab, resets the password and signs in', async ({ app, page }) => {
  await app.open('/pages/tabBar/my/index', { as: HOTEL })
  // Kept to compare: the hotel's session must outlast a visit to the agent's sign-in page, and is
  // stored again later on.
  const { ManageToken } = await app.storage()
  await app.tap('代理商登录')
  await app.at('/pages/agent/login')
  expect(app.sent('Meituan/AgentInfo')).toEqual([])
  expect(await app.storage()).toMatchObject({ ManageToken })

  await app.tap('忘记密码')
  await app.at('/pages/agent/forget')
  await app.tapFor('获取验证码', '请输入正确的手机格式')
  await app.fill('请输入手机号', AGENT)
  await app.tapFor('获取验证码', '短信发送成功')
  await app.fillAll({ 请输入验证码: '123456', 请输入新密码: 'short' })
  // The locator is looked up anew at each use, so it serves the reset form here and the sign-in
  // form after it.
  const submit = app.top.locator('form .btn')
  await submit.click()
  await app.says('密码至少需要8位字符')
  await app.fill('请输入新密码', 'new-pass1')
  await submit.click()
  await app.at('/pages/agent/login')

  await app.fillAll({ 请输入手机号: AGENT, 请输入密码: 'vennor888' })
  await submit.click()
  await app.answer('账号或密码错误')
  await app.fill('请输入密码', 'new-pass1')
  await app.doubleTap(submit)
  await app.sees('我的区域客人：36')
  // One for the refused password and one for the double tap, whose second half must send nothing.
  expect(app.sent('Meituan/AgentLogin')).toHaveLength(2)

  // Another office was entered meanwhile.
  await app.store({ ManageToken })
  // A reload makes the app read its storage again, and the agent must still be signed in beside
  // the hotel's token.
  await page.reload()
  await app.sees('许志远')
})

for (const [from, stored, leadsTo, query] of [
  ['the phone', {}, '/pages/tabBar/enter/index', {}],
  ["a group's storefront", { groupRegion: 1, groupId: '701' }, '/pages/main/supplier/hotel-list', { id: '701' }],
] as const)
  test(`an agent signs out of ${from}, and nobody gets in again without the password`, async ({ app }) => {
    await app.open('/pages/agent/index', { as: AGENT })
    // Stored in the running app, after `open`: these values decide where signing out leads, to the
    // entry tab or to the storefront of group 701.
    await app.store(stored)
    await app.tap('退出登录')
    await app.answer('是否退出登录')
    await app.at(leadsTo, query)
    // No `as` this time, and `open` clears nothing, so a session that signing out had left behind
    // would let the agent in.
    await app.open('/pages/agent/index')
    await app.at('/pages/agent/login')
    await app.open('/pages/agent/withdrawals/bank-account')
    await app.at('/pages/agent/login')
  })

test('a list goes on when its window grows', async ({ app, page }) => {
  await app.open('/pages/agent/allClient', { as: AGENT })
  const customers = app.top.getByRole('listitem')
  await expect(customers).toHaveCount(20)
  // Nothing is scrolled here. The taller window alone has to make the list fetch the remaining 16
  // of 36.
  await page.setViewportSize({ width: 390, height: 2600 })
  await expect(customers).toHaveCount(36)
})

test('rebates and customers follow the newest filter, and end at the last page', async ({ app }) => {
  await app.open('/pages/agent/index', { as: AGENT })
  await app.sees('已结算收益：为上上周收益统计')
  await app.tap('查看记录', app.top.getByRole('group', { name: '未结算金额' }))
  await expect(app.card('待结算')).toBeVisible()
  expect(app.sent('Meituan/AgentOrders')[0]).toMatchObject({ queryType: '1', queryDate: '1', PageNumber: '1' })
  await app.tap('全部')
  // The request leaves some time after the tap, so the newest one is polled for.
  await expect.poll(() => app.sent('Meituan/AgentOrders').at(-1)).toMatchObject({ queryDate: '5' })
  await app.tap('已结算')
  await expect(app.card('已结算')).toBeVisible()
  await expect(app.card('待结算')).toHaveCount(0)

  await app.back()
  // Holds the unfiltered list, so that its answer comes after that of the month chosen meanwhile.
  // The late answer must not replace or lengthen the 16 rows.
  const release = await app.hold('Meituan/AgentCustomerInfo')
  await app.tap('区域新增的客人')
  await app.tap('本月新增')
  await app.sees('本月新增用户：16人')
  await release()
  await app.scrollToEnd()
  await expect(app.top.getByRole('listitem')).toHaveCount(16)
  await app.sees('136****0000')
  // The held first page, the month's first page and its second. No third is asked for once all 16
  // are there.
  expect(app.sent('Meituan/AgentCustomerInfo').map(form => form.PageNumber)).toEqual(['1', '1', '2'])
})

test('an agent binds a card and withdraws to it', async ({ app }) => {
  await app.open('/pages/agent/index', { as: AGENT })
  await app.tap('提现')
  await app.tap('提现到银行个人账户')
  await app.top.getByLabel('提现金额').fill('1.5')
  // The amount of 1.5 is too low as well, but the missing card is reported first.
  await app.tapFor('提现至银行卡', '请先绑定银行卡！')
  await app.tap('绑定银行卡')
  await app.fillAll({ 请填写银行账户名: '许志远', 请填写提现卡号: '6222 0212 3456' })
  await app.tapFor('绑定', '请选择银行卡')
  await app.tap('中国工商银行')
  await app.tap('绑定')
  await app.answer('绑定成功')
  await app.sees('中国工商银行 (622202123456)')

  await app.tapFor('提现至银行卡', '提现金额必须大于 2 ')
  await app.top.getByLabel('提现金额').fill('100')
  await app.sees('额外扣除 ￥7.00 元服务费')
  await app.doubleTap('提现至银行卡')
  await app.answer('提交成功')
  await expect(app.card('审核中')).toContainText('￥100')
  // The double tap must have led to a single withdrawal.
  expect(app.sent('Meituan/AgentWithdraw')).toMatchObject([{ Amount: '100', BankType: '1' }])
  await app.back()
  await app.back()
  await app.sees('可领取奖励￥1358.69')

  await app.open('/pages/agent/withdrawals/public-add', { as: AGENT })
  await app.fillAll({ 请填写银行对公账户: '远行旅游公司', 请填写开户行: '天河支行', 请填写银行对公卡号: '6222000099' })
  await app.tapFor('绑定', '请选择银行卡')
  await app.tap('中国工商银行')
  await app.tap('绑定')
  await app.answer('绑定成功')
  // Four taps on the button make two requests: those without a bank chosen were stopped in the
  // form. The personal card goes out as type 1, the company's account as type 2.
  expect(app.sent('Meituan/AgentModifyBankInfo')).toMatchObject([{ BankType: '1' }, { BankType: '2' }])
})

test('the wallet form sends no amount that is no number, and needs a tied wallet', async ({ app, page }) => {
  await app.open('/pages/agent/withdrawals/withdrawal-wechat', { as: AGENT })
  for (const [amount, toast] of [
    ['1.2.3', '提现金额必须大于 2 '],
    ['20000.01', '提现金额最多 20000 元'],
  ] as const) {
    await app.top.getByLabel('提现金额').fill(amount)
    await app.tapFor('申请提现至微信钱包', toast)
  }
  // The limit itself is allowed: 20000 passes the form and is turned down for lack of balance, so
  // it is the one request counted below.
  await app.top.getByLabel('提现金额').fill('20000')
  await app.tap('申请提现至微信钱包')
  await app.answer('可提现金额不足')
  expect(app.sent('Meituan/AgentWithdraw')).toHaveLength(1)

  // Replaces the next answer only, so it has to be in place before the reload that asks for it.
  await app.reply('Meituan/AgentInfo', { HasRebates: 5, HasOpenId: 0 })
  await page.reload()
  await app.answer('首次提现需在微信公众号进行！')
  await app.at('/pages/agent/index')
})
