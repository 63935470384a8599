/*
 * Follows a service provider from the application and its fee to hotels, withdrawals, settings,
 * upgrades, income and the shared card. Walks for an existing account start with `openAs`, which
 * opens a page with the login already in place. Some endpoints serve both a list and a decision,
 * so checks and interceptions look at the `Active` field to tell them apart. Late, lost and
 * refused replies are arranged before the tap that triggers them, and `app.sent` shows afterwards
 * what reached the service.
 */
import type { Route } from '@playwright/test'
import { App, expect, PROVIDER, test, VIP } from '../app'

const SERVICE = '/pages/merchantEnter/service'
const HUB = '/pages/tabBar/enter/index'
const CITY_AGENT = '13700000005'
const APPLICANT = '13511112222'

/**
 * Signs in as the ordinary provider unless told otherwise; the income walk passes the city agent
 * instead.
 */
const openAs = (app: App, page: string, as = PROVIDER) => app.open(`${SERVICE}/${page}`, { as })
const amount = (app: App) => app.top.getByLabel('提现金额')

test('an applicant is led through the form, pays the fee and signs in', async ({ app, page }) => {
  const SUBMIT = '提交支付（服务商教程：298元）'
  await app.open(`${SERVICE}/service-enter?id=`)
  // The form names one missing thing at a time, so the complaints below follow its own order of
  // checking and change with it.
  await app.tapFor(SUBMIT, '请上传头像')
  // The listener has to stand before the tap, or the file chooser could open unnoticed.
  const album = page.waitForEvent('filechooser')
  await app.tap('选择图片')
  // The type claims a picture, but the content is eight plain letters that no decoder can read.
  await (await album).setFiles({ name: 'IMG_0001.HEIC', mimeType: 'image/heic', buffer: Buffer.from('ftypheic') })
  await app.says('无法读取这张图片，请换一张')
  await app.cropPicture()
  await app.fillAll({
    请填写申请人的姓名: '陈一帆',
    请填写申请人的登录手机号码: APPLICANT,
    请填写短信验证码: '123456',
    密码至少需要8位字符: 'fresh888',
    请填写您的身份证号码: '44010619900101001X',
  })
  await app.tapFor('获取验证码', '短信发送成功')
  await app.tapFor(SUBMIT, '请选择酒店所在区域')
  await app.tap('确定')
  for (const complaint of ['请上传身份证正面照', '请上传身份证背面照']) {
    await app.tapFor(SUBMIT, complaint)
    await app.cropPicture()
  }
  await app.tapFor(SUBMIT, '请同意申请协议')
  await app.top.getByRole('checkbox').click()

  // Alipay's page never tells how it went.
  const browser = page.context().waitForEvent('page')
  await app.tap(SUBMIT)
  await app.tap('支付宝支付')
  await app.tap('下一步')
  // Closing the payment page stands for a customer who gives up. The app hears nothing of it and
  // has to ask the service once it is looked at again.
  await (await browser).close()
  await app.lookAway()
  await app.answer('申请已提交，尚未完成支付')
  // In both rounds the status is asked for again with the same message, yet the walk answers no
  // dialog: the notice it has already closed must not come up anew and cover the form.
  for (const StatusCode of [0, 1]) {
    await app.refuse('Servicer/JoinStatus', '申请已提交，尚未完成支付', StatusCode)
    const asked = page.waitForResponse(/Servicer\/JoinStatus/i)
    await app.lookAway()
    await (await asked).finished()
  }

  const release = await app.hold('Servicer/JoinPay')
  await app.doubleTap(SUBMIT)
  await release()
  // The application itself succeeds and just the payment fails, once. The second '下一步' then has to
  // go on with what is already filed.
  await app.refuse('Pay/GoPayNoLogin', '支付通道繁忙')
  await app.tap('微信支付')
  await app.tap('下一步')
  await app.answer('支付通道繁忙')
  await app.tap('下一步')
  await app.answer('微信支付', '确认支付')
  await app.answer('服务商申请成功')
  // The first entry belongs to the Alipay attempt, the second to the double tap. Nothing may
  // follow: neither the second tap nor the retry after '支付通道繁忙' files another application.
  const [, application, ...more] = app.sent('Servicer/JoinPay')
  expect(more).toEqual([])
  expect(application).toMatchObject({ ServiceId: '31', HotelArea: '北京市,北京市,西城区', OpenId: '' })
  // Three different addresses show that the portrait and the two sides of the card did not end up
  // in one another's fields.
  expect(new Set([application!.HeadImgUrl, application!.CidFront, application!.CidBack]).size).toBe(3)

  await app.at('/pages/login/manage-login', { type: '1' })
  await app.fill('请输入手机号', APPLICANT)
  await app.top.locator('input[type=password]').fill('fresh888')
  await app.tap('立即登录')
  await app.sees('我服务的酒店（0 家）')
  await app.tap('提现')
  await app.tap('提现到微信')
  await app.answer('首次提现需在微信公众号进行！')
  await app.at(`${SERVICE}/service-manage`)
})

test('a decision takes exactly its hotel off the list; a refused one keeps the remark', async ({ app }) => {
  await openAs(app, 'service-manage')
  await app.tap('我服务的酒店（14 家）')
  await expect(app.cards).toHaveCount(4)
  const second = '江南西青柠旅居'
  await app.tap('审核', app.card(second))
  await app.tapFor('拒绝', '请填写拒绝理由')
  await app.sheet.getByLabel('备注').fill('资料齐全')
  // After this refusal the remark isn't typed again, though the request checked below carries it:
  // the sheet has to stay open with its text.
  await app.refuse('Servicer/AuditHotel', '请稍后再试')
  await app.tap('通过')
  await app.answer('请稍后再试')
  await app.tap('通过')
  await app.answer('审核通过')
  await expect(app.cards).toHaveCount(3)
  // Counting alone would not do: three cards would also remain if the wrong hotel had gone.
  await expect(app.card(second)).toHaveCount(0)
  expect(app.sent('Servicer/AuditHotel').at(-1)).toMatchObject({ Active: '1', status: '1', Remakes: '资料齐全' })

  // This is another hotel's sheet, so the remark for the one just decided must not be found in it.
  await app.tap('审核')
  await expect(app.sheet.getByLabel('备注')).toHaveValue('')
  // With the sheet open, the back key closes the sheet and leaves the page where it is.
  await app.back()
  await expect(app.sheet).toBeHidden()
  await app.tap('已通过')
  await expect(app.cards).toHaveCount(10)
  await app.scrollToEnd()
  await expect(app.cards).toHaveCount(14)
  await app.back()
  await app.tap('我服务的酒店（15 家）')
  await expect(app.cards).toHaveCount(3)
  // The list comes from the same endpoint.
  const decides = (route: Route) => route.request().postData()!.includes('Active=1')
  // A decision is carried out by the service and its reply then cut off, so the app sees an error
  // for something that did happen. Requests for the list pass through with `fallback`. The 9
  // leaves room for them, as they run through this handler too.
  await app.intercept(
    'Servicer/AuditHotel',
    route => (decides(route) ? route.fetch().then(() => route.abort()) : route.fallback()),
    9,
  )
  await app.tap('审核')
  await app.tap('通过')
  await app.answer('出现错误')
  // Three hotels become two despite the error, so the list must have been fetched again instead of
  // being trusted as it stood.
  await expect(app.cards).toHaveCount(2)
  await expect(app.sheet).toBeHidden()
})

test('the sheet shows the hotel that was tapped last, and a take-over needs a yes', async ({ app }) => {
  await openAs(app, 'application-list')
  await expect(app.cards).toHaveCount(9)
  const [first, second] = ['白云山松间度假酒店', '广州东站朗悦酒店']
  await app.refuse('Servicer/HotelInfo', '酒店已下线')
  await app.tap(first)
  await app.answer('酒店已下线')
  // The first hotel's details are held while the second's arrive. Once released, the older reply
  // comes last and must not replace what the sheet shows.
  const release = await app.hold('Servicer/HotelInfo')
  await app.tap(first)
  await app.tap(second)
  await expect(app.sheet).toContainText(second)
  await release()
  await expect(app.sheet).toContainText(second)
  await app.tap('关闭')

  await app.tap('我来服务')
  await app.answer('确定执行此操作？', '取消')
  await app.tap('我来服务', app.card(second))
  await app.answer(`${second}\n确定执行此操作？`)
  await app.answer('操作成功')
  await expect(app.card(second)).toHaveCount(0)
  await expect(app.cards).toHaveCount(8)
  // The same endpoint also delivers the details, so take-overs are picked out by `Active`. One is
  // left, which means that the cancelled question sent nothing.
  expect(app.sent('Servicer/HotelInfo').filter(({ Active }) => Active === '1')).toHaveLength(1)
})

test('Alipay is bound on the way to a withdrawal, which then stands among the records', async ({ app }) => {
  await openAs(app, 'list')
  await app.tap('提现到支付宝')
  await amount(app).fill('100')
  // Seven per cent of 100 is what the form announces as tax.
  await app.sees('额外扣除 ￥7.00 元税费')
  await app.tapFor('提现至支付宝', '请先绑定支付宝账号')
  await app.tap('绑定支付宝账号')
  await app.fillAll({ 请填写真实姓名: '周明远', 请填写支付宝账号: 'zhou@example.com' })
  await app.tap('绑定')
  await app.answer('绑定成功')
  await app.sees('周明远 zhou@example.com')
  // The amount isn't filled in again after the binding; that 100 is sent shows that it survived
  // the detour.
  await app.tap('提现至支付宝')
  await app.answer('提现申请已提交')
  await app.at(`${SERVICE}/withdrawal-record`)
  await expect(app.cards.first()).toContainText(/￥100\s*提现审核中/)
  expect(app.sent('Servicer/Pay')).toMatchObject([{ Active: 'servicer', Money: '100', OutChannel: '2' }])
})

test('the WeChat form checks its limits and leaves the balance to the service', async ({ app }) => {
  await openAs(app, 'withdrawal-wechat')
  const least = '提现金额必须大于 2 元'
  // '1.2.3' is no number and is treated like an empty field, as too little. '20000.01' is one cent
  // above the limit, while exactly 20000 passes below.
  for (const [typed, complaint] of [
    ['1.2.3', least],
    ['20000.01', '提现金额最多 20000 元'],
    ['', least],
  ] as const) {
    await amount(app).fill(typed)
    await app.tapFor('申请提现至微信钱包', complaint)
  }
  await amount(app).fill('20000')
  await app.tap('申请提现至微信钱包')
  await app.answer('可提现金额不足')
  // One request for four taps: the form stopped the first three itself, and the service judged the
  // fourth by the balance.
  expect(app.sent('Servicer/Pay')).toMatchObject([{ Money: '20000', OutChannel: '0' }])
})

test('only a refusal or a sign-out ends the kept login, and both lead to the hub', async ({ app }) => {
  // Reads the storage afresh on each call, so that it can be asked before and after a step.
  const kept = async () => 'pushServiceToken' in (await app.storage())
  // A lost connection says nothing about the login, so the token must stay, although the page
  // gives way to the hub just as after a refusal.
  await app.drop('Servicer/Index')
  await openAs(app, 'service-manage')
  await app.answer('出现错误')
  await app.at(HUB)
  expect(await kept()).toBe(true)

  await app.refuse('Servicer/Index', '账号已停用')
  await openAs(app, 'service-manage')
  await app.answer('账号已停用')
  expect(await kept()).toBe(false)

  // Signs in anew, since the refusal above has removed the token that a sign-out could end.
  await app.open(`${SERVICE}/service-manage`, { as: PROVIDER })
  await app.store({ groupRegion: 1, groupId: '701' })
  await app.tap('退出登录')
  await app.answer('是否退出登录')
  await app.at(HUB)
  expect(await kept()).toBe(false)
})

test('a save takes the new token, or keeps the former when none comes', async ({ app }) => {
  await openAs(app, 'manage-setting')
  const { ManageToken } = await app.storage()
  // A success without data, and therefore without a token. Storing what came would wipe out the
  // former one.
  await app.intercept('Servicer/SaveChange', route => route.fulfill({ json: { StatusCode: 0, Message: '没有变化' } }))
  await app.tap('保存修改')
  await app.answer('没有变化')
  expect(await app.storage()).toMatchObject({ ManageToken })

  await app.tap('修改密码')
  // Seven characters, one short of the minimum; the nine of 'vennor888' get past this check to the
  // next complaint.
  await app.fill('密码至少需要8位字符', 'vennor8')
  await app.tapFor('确定修改', '密码至少需要8位字符')
  await app.fill('密码至少需要8位字符', 'vennor888')
  await app.tapFor('确定修改', '请填写您新的登录密码')
  for (const label of ['新密码', '确认密码']) await app.sheet.getByLabel(label).fill('another888')
  await app.tapFor('确定修改', '密码修改成功')

  await app.fill('请填写职位', '华南总监')
  await app.tap('保存修改')
  await app.answer('保存成功')
  expect(app.sent('Servicer/SaveChange').at(-1)).toMatchObject({ Position: '华南总监', Email: '' })
  const stored = await app.storage()
  // `ManageToken` was read before the changes, so it must differ from the stored one by now, while
  // the provider's own key still holds that earlier value.
  expect(stored.ManageToken).not.toBe(ManageToken)
  expect(stored.pushServiceToken).toBe(ManageToken)
})

test('another kind of agent needs its region anew; a district agent can only ask for a city', async ({ app }) => {
  await openAs(app, 'agent-upgrade')
  await app.tap('马上申请升级')
  await app.tap('市代理')
  await app.tap('提交申请')
  await app.tap('确定')
  await app.sees(/北京市,北京市\s*提交申请/)
  // The city chosen before has no district. Submitting therefore has to open the region picker
  // once more, and the next tap sends the application.
  await app.tap('区代理')
  await app.tap('提交申请')
  await app.tap('确定')
  await app.tap('提交申请')
  await app.answer('申请已提交')
  await app.at(`${SERVICE}/service-manage`)
  // A single entry: the choice made as city agent was never sent.
  expect(app.sent('Servicer/Upgrade')).toMatchObject([
    { AgentType: '0', Province: '北京市', City: '北京市', Area: '西城区' },
  ])
  // Filing the application grants nothing yet; the hotels of the region wait for the approval at
  // the desk.
  await app.sees('代理升级')
  await expect(app.top).not.toContainText('我管辖的酒店')

  await app.desk('DL1', '通过')
  await openAs(app, 'service-manage')
  await app.sees('北京市,北京市,西城区（等1个地区）')
  await app.tap('代理升级')
  await app.tap('马上申请升级')
  // A district agent has one step left, so a single kind is offered and already chosen.
  await expect(app.top.getByRole('group').getByRole('button')).toHaveText(['市代理'])
  await expect(app.top.getByRole('button', { name: '市代理' })).toHaveAttribute('aria-pressed', 'true')

  // With the account still unknown, the form accepts a region of three parts. When the reply
  // reveals a district agent, who can ask for a city only, it has to cut the region to two.
  const release = await app.hold('Servicer/Index')
  await openAs(app, 'agent-upgrade-submit')
  await app.tap('请选择酒店所在位置区域')
  await app.tap('确定')
  await app.sees('北京市,北京市,西城区')
  await release()
  await app.sees(/北京市,北京市\s*提交申请/)
})

test('each income tab pages on its own', async ({ app }) => {
  await openAs(app, 'service-earnings', CITY_AGENT)
  await expect(app.cards).toHaveCount(10)
  await app.tap('代理商收益')
  await app.sees('酒店名：')
  // Scrolls in the second tab only. The single request with page 0 below shows that this did not
  // make the first tab load further.
  await app.scrollToEnd()
  await expect(app.cards).toHaveCount(18)
  await app.tap('服务商收益')
  await expect(app.cards.first()).toBeInViewport()
  expect(app.sent('Servicer/IncomeServicer')).toMatchObject([{ page: '0' }])
})

test('the partner programme explains itself and leads to a recruit’s hotels', async ({ app }) => {
  await openAs(app, 'partner/index')
  await app.tap('说明')
  await app.tap('奖励3000万股权')
  await expect(app.sheet).toBeHidden()
  await app.tap('我的服务商')
  await app.tap('黄嘉怡')
  await expect(app.cards).toHaveCount(3)
  expect(app.sent('Servicer/ServicerHotelList')[0]).toMatchObject({ HotelId: '101', Page: '1' })
})

test('a card can be saved only once it is there, and its link shows it to a visitor', async ({ app, page }) => {
  // The failed load must not leave an empty form with a save button, which could overwrite the
  // real card with blanks.
  await app.refuse('Servicer/ServicerLoginCard', '名片加载失败')
  await openAs(app, 'my-card')
  await app.answer('名片加载失败')
  await app.tap('我的名片', app.top.getByRole('tablist'))
  await app.sees('重新加载')
  await expect(app.top).not.toContainText('保存名片信息')
  await app.tap('重新加载')
  // Emptying the WeChat number is deliberate: the visitor's view must then leave out the whole
  // line, label included.
  await app.fillAll({ 微信号码: '', 服务电话: '020-5555 0199' })
  await app.tap('保存名片信息')
  await app.answer('保存成功')
  const { path } = await app.share()

  // Without the stored login the link is opened as a stranger would open it.
  await page.evaluate(() => localStorage.clear())
  await app.open(`/${path}`)
  await app.sees('020-5555 0199')
  await expect(app.top).not.toContainText('微信：')
  const download = page.waitForEvent('download')
  await app.tap('添加到通讯录')
  expect((await download).suggestedFilename()).toBe('contact.vcf')
})

// Makes one test for each pair of a page and the request that its sharer's id waits for.
for (const [page, asks] of [
  [`${SERVICE}/partner/promotion-code`, 'Servicer/ServicerPromoteQrCode'],
  [`${SERVICE}/my-card`, 'Servicer/Card'],
  ['/pages/user/my/promotion-code', 'ManageUser/UserPromoteQrCode'],
] as const)
  test(`${page} is shared only with the id of its sharer`, async ({ app }) => {
    // As long as this reply is out, sharing has to yield nothing and say so, rather than hand out
    // a link without an id.
    const release = await app.hold(asks)
    await app.open(page, { as: [PROVIDER, VIP] })
    expect(await app.share()).toBeUndefined()
    await app.says('暂时无法分享，请稍后再试')
    await release()
    // Polls, because the page needs a moment after the release to take in the id.
    await expect.poll(async () => (await app.share())?.path).toMatch(/id=\d+$/)
  })

test('the contract tells a saved picture from one that did not come', async ({ app, page }) => {
  await openAs(app, 'contract')
  await app.tapFor('下载合同', '下载成功')
  await page.route('**/contract.jpg', route => route.fulfill({ status: 404 }))
  await app.tap('下载合同')
  // The lookahead rejects the same words followed by an exclamation mark, so a similar notice
  // can't pass for this one.
  await app.answer(/请在公众号上打开(?!！)/)
})
