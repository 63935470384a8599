/*
 * Drives the withdrawal and earnings pages in a browser and checks both what the screen shows and
 * which forms were sent. Tests open a page, usually as REGULAR or VIP, act through the `app`
 * fixture, then read `app.sent` to see what left the page. Replies are held, refused or replaced
 * before the step that asks for them, since a later call would miss the request. The withdrawal
 * tests share small helpers for the amount field, the balance and the staff's decision, and money
 * figures are compared exactly, so they depend on the sandbox's data.
 */
import { expect, REGULAR, test, VIP, type App } from '../app'

const MONEY = 'ManageUser/GetMemberMoneyInfo'
const CHANNELS = '/pages/user/withdrawals/list'
const BINDING = '/pages/user/withdrawals/alipay-add'
const WECHAT = '/pages/user/withdrawals/wechat'
const RECORDS = '/pages/user/my/withdrawals-record'

const amount = (app: App) => app.top.getByRole('textbox', { name: '提现金额' })

/**
 * Each poll scrolls once more and then counts, so pages load one after another until the number
 * fits. It passes the moment the count is reached and does not prove that no further row would
 * follow.
 */
const scrollUntil = (app: App, count: number) =>
  expect.poll(() => app.scrollToEnd().then(() => app.cards.count())).toBe(count)

/**
 * The pattern wants digits, so the placeholder `￥-- 元` does not match and the read waits until a
 * real balance is on screen.
 */
async function balanceShown(app: App) {
  const line = await app.top.getByText(/^可提现金额 ￥[\d.]+ 元$/).innerText()
  return Number(/[\d.]+/.exec(line)![0])
}

/** Plays the platform's staff on the one withdrawal that waits. */
async function review(app: App, step: string) {
  // The lazy match takes the first 14-digit number after 提现到 on the same line. With no such
  // withdrawal on the desk the match is null and the helper throws, so a withdrawal must be
  // submitted first.
  const desk = await (await app.page.request.get('/sandbox/desk')).text()
  await app.sandbox('desk/do', { number: /提现到.*?(\d{14})/.exec(desk)![1]!, step })
}

test.describe('withdrawing', () => {
  test('a traveller binds Alipay, withdraws once, and is paid', async ({ app, page }) => {
    await app.open(CHANNELS, { as: REGULAR })
    await app.tap('提现到支付宝')
    await expect(amount(app)).toBeFocused()
    await app.sees('额外扣除 ￥0.00 元服务费')
    await amount(app).fill('150')
    // The tax here is 7 percent: 150 × 0.07 = 10.50.
    await app.sees('额外扣除 ￥10.50 元税费')
    await app.tap('提现至支付宝')
    await app.says('请先绑定支付宝账号')

    await app.tap('暂无绑定支付宝账号')
    await app.tap('绑定')
    await app.says('请填写支付宝姓名')
    await app.fill('请填写真实姓名', '林晓雨')
    await app.tap('绑定')
    await app.says('请填写支付宝账号')
    await app.fill('请填写支付宝账号', 'lin')
    await app.tap('绑定')
    await app.answer('支付宝账号应为手机号或邮箱')
    // Plus and ampersand have a meaning of their own in form and query encoding. Unescaped, the
    // plus would come back as a space and the ampersand would cut the value short.
    await app.fill('请填写支付宝账号', 'lin+a&b@example.com')
    await app.tap('绑定')
    await app.answer('绑定成功')

    await app.tap('林晓雨 lin+a&b@example.com')
    await expect(app.field('请填写支付宝账号')).toHaveValue('lin+a&b@example.com')
    // A link could otherwise put a stranger's account there.
    await app.at(BINDING)
    expect(app.query()).toEqual({})
    await app.back()
    await app.goTo(`${BINDING}?AlipayUserName=陌生人&AlipayAccount=a@example.com`)
    await app.at(BINDING)
    for (const field of ['请填写真实姓名', '请填写支付宝账号']) await expect(app.field(field)).toHaveValue('')
    await app.back()
    // The amount typed before must outlast both trips to the binding page.
    await expect(amount(app)).toHaveValue('150')

    // The keyboard reaches the form behind the mask and behind the message.
    const release = await app.hold('ManageUser/CashUser')
    const button = app.top.getByRole('button', { name: '提现至支付宝' })
    await amount(app).press('Enter')
    await button.press('Enter')
    await expect(app.mask).toHaveText('提交中')
    await button.press('Enter')
    await release()
    await expect(app.modal).toBeVisible()
    // A dispatched event skips the checks for visibility and cover that a click makes, so it
    // reaches the form although the message lies over it.
    await app.top.locator('form').dispatchEvent('submit')
    await app.answer('提现申请已提交')
    await app.at('/pages/user/withdrawals/success')
    // Matching against an array also compares its length, so a second submission would fail here.
    expect(app.sent('ManageUser/CashUser')).toMatchObject([{ CashAmount: '150', WithdrawPayType: '4' }])

    await app.tap('完成')
    await expect(app.cards.first()).toHaveText(/申请提现：￥150元审核中$/)
    await review(app, '同意提现')
    await page.reload()
    // 150 less the 10.50 tax leaves 139.5, shown without a trailing zero.
    await expect(app.cards.first()).toContainText('实际到账：￥139.5元')
    await app.back()
    await app.at(CHANNELS)
  })

  test('a refused withdrawal shows its reason and gives the money back', async ({ app }) => {
    await app.open(WECHAT, { as: REGULAR })
    const balance = await balanceShown(app)
    await app.tap('全部提现')
    await app.tap('申请提现至微信钱包')
    await app.answer('提现申请已提交')
    expect(app.sent('ManageUser/CashUser')).toMatchObject([{ CashAmount: `${balance}`, WithdrawPayType: '1' }])
    await app.open(WECHAT)
    // The money leaves the balance on submission, before staff decide. Only the refusal below
    // brings it back.
    expect(await balanceShown(app)).toBe(0)

    await review(app, '拒绝提现')
    await app.open(RECORDS)
    await expect(app.cards.first()).toHaveText(/收款账户实名信息不符审核失败$/)
    await app.open(WECHAT)
    expect(await balanceShown(app)).toBe(balance)
  })

  test('an amount outside the limits is not sent, and a refusal leaves the form ready', async ({ app }) => {
    await app.open(WECHAT, { as: REGULAR })
    const button = app.top.getByRole('button', { name: '申请提现至微信钱包' })
    // 9999 lies within the limits but above the balance: it has no toast, and the button is truly
    // disabled. The other two only dim the button, which stays clickable so that it can say why.
    for (const [text, toast] of [
      ['9999', undefined],
      ['1.99', '金额不能低于2元'],
      ['20000.01', '金额不能高于20000元'],
    ] as const) {
      await amount(app).fill(text)
      await expect(button).toHaveClass(/dim/)
      await expect(button).toBeEnabled({ enabled: !!toast })
      // Without `force` the click would wait for the disabled button of the first case until the
      // test timed out.
      await button.click({ force: true })
      await (toast ? app.says(toast) : expect(app.toast).toHaveCount(0))
    }
    await expect(app.top.getByRole('alert')).toHaveText('输入金额超过可提现金额')
    expect(app.sent('ManageUser/CashUser')).toEqual([])

    // 2.005 is above the minimum and within the balance, so the button lights up, and the third
    // decimal is refused only on submitting.
    await amount(app).fill('2.005')
    await expect(button).not.toHaveClass(/dim/)
    await button.click()
    await app.answer('最多保留两位小数')
    await expect(amount(app)).toHaveValue('2.005')
    await amount(app).fill('2')
    await button.click()
    await app.answer('提现申请已提交')
  })

  test('an amount is read as it was meant, once it has been typed', async ({ app }) => {
    await app.open(WECHAT, { as: REGULAR })
    await amount(app).fill('5,0')
    await expect(amount(app)).toHaveValue('5,0')
    await amount(app).fill('￥5元')
    await expect(app.top.getByRole('alert')).toHaveCount(0)
    await app.tap('申请提现至微信钱包')
    await app.answer('提现申请已提交')
    // The currency signs are stripped from what is sent: `￥5元` goes out as `5`.
    expect(app.sent('ManageUser/CashUser')).toMatchObject([{ CashAmount: '5' }])
  })

  test('without a WeChat wallet there is Alipay alone, and a failed load can be tried again', async ({ app }) => {
    await app.open(CHANNELS, { as: VIP })
    await expect(app.top.locator('main').getByRole('button')).toHaveText(['提现到支付宝'])

    const binding = '暂无绑定支付宝账号'
    await app.refuse(MONEY, '系统繁忙')
    await app.open(CHANNELS, { as: REGULAR })
    await expect(app.top.locator('main').getByRole('button')).toHaveText(['提现到支付宝', '重新加载'])
    // The reload succeeds without the refusal being lifted, so one refusal is spent on one request
    // and has to be set again below.
    await app.tap('重新加载')
    await expect(app.top.locator('main').getByRole('button')).toHaveText(['提现到微信', '提现到支付宝'])

    await app.refuse(MONEY, '系统繁忙')
    await app.tap('提现到支付宝')
    await amount(app).fill('5')
    await expect(app.top.getByRole('alert')).toBeVisible()
    await app.sees('可提现金额 ￥-- 元')
    // After a failed load it is unknown whether an account is bound, so the page must not claim
    // that none is.
    await expect(app.top).not.toContainText(binding)
    await app.tap('重新加载')
    await app.sees('额外扣除 ￥0.35 元税费')
    await app.sees(binding)
  })

  test('Alipay, which everybody has, does not wait for word about WeChat', async ({ app }) => {
    const release = await app.hold(MONEY)
    await app.open(CHANNELS, { as: REGULAR })
    await app.tap('提现到支付宝')
    await expect(amount(app)).toBeVisible()
    await app.back()
    await release()
    await app.sees('提现到微信')
  })

  test('the bank-card screens lead to one another, and promise no money', async ({ app }) => {
    await app.open('/pages/user/withdrawals/unionpay')
    await app.tap('全部提现')
    await expect(amount(app)).toHaveValue('100.00')
    // The fee here is 0.7 percent: 100.00 × 0.007 = 0.70.
    await app.sees('额外扣除 ￥0.70 元服务费')
    await app.tap('提现到储蓄卡')
    await app.tap('添加银行卡')
    await app.sees('请绑定持卡人本人的银行卡')
    await app.back()
    await app.tap('招商银行')
    await app.tap('提现至储蓄卡')
    await app.answer('暂不支持提现到银行卡')
    await app.at('/pages/user/withdrawals/unionpay')
  })
})

test.describe('earnings', () => {
  const DETAILS = '/pages/user/my/earning-details'

  test('another period starts anew, and a late page of the former one never shows', async ({ app }) => {
    await app.open(DETAILS, { as: REGULAR })
    await app.sees(/6\s*订单量\s*￥31.22\s*待结算收益/)
    await scrollUntil(app, 6)
    expect(app.sent('Meituan/MemberOrders').map(form => form.PageNumber)).toEqual(['1', '2'])

    const release = await app.hold('Meituan/MemberOrders')
    await app.tap('全部')
    // The held request must be on its way before the period changes, or there would be no late
    // page to arrive.
    await expect.poll(() => app.sent('Meituan/MemberOrders')).toHaveLength(3)
    await app.tap('上月')
    await expect(app.cards.first()).toContainText('岭南茶舍')
    await release()
    await expect(app.cards).toHaveCount(4)
    await app.tap('待结算')
    await app.sees('无相关订单')
    expect(app.sent('Meituan/MemberOrders').at(-1)).toMatchObject({ queryDate: '4', queryType: '1', PageNumber: '1' })
  })

  test('a partner order names its platforms, survives missing fields, and copies its number', async ({ app, page }) => {
    const Data = [
      { OrderNo: '8801', TypeName: '美团饿了么', Time: '2021-05-01T12:30:00', State: '1', ShareLevel: 1 },
      { State: 2, Name: '不知来处' },
    ]
    await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
    await app.reply('Meituan/MemberOrders', { Data, Pages: 1 })
    await app.open(DETAILS, { as: REGULAR })
    await expect(app.cards).toHaveText([
      /2021-05-01 12:30:00已结算\s*饿了么订单\s*美团订单.*推广订单/,
      /^复制不知来处.*自购订单/,
    ])
    await expect(app.cards.locator('img')).toHaveCount(2)
    await app.tap('复制')
    await app.says('复制成功')
    expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('8801')
  })

  test('a deleted reward goes, a refused deletion stays, and paging skips no row', async ({ app }) => {
    const release = await app.hold('ManageUser/NewProfitDetail')
    await app.open('/pages/user/my/new-profit-detail?type=1', { as: REGULAR })
    await app.tap('推广联盟')
    await release()
    await app.sees('累计已结算：￥76.23')
    await app.tap('自营联盟')
    // Its first page, of three, came while the other tab was shown.
    await expect(app.cards.nth(3)).toBeVisible()
    const first = /\d{14}/.exec((await app.cards.first().textContent())!)![0]
    await app.refuse('ManageUser/DeleteProfit', '暂时无法删除')
    await app.tap('删除')
    await app.answer('确定删除这条记录？')
    await app.answer('暂时无法删除')
    await app.sees(first)
    await app.tap('删除')
    await app.answer('确定删除这条记录？')
    await expect(app.top).not.toContainText(first)
    // A deletion moves the later rows up by one, so asking for the next page by number alone would
    // miss a row. Eleven are left of twelve.
    await scrollUntil(app, 11)

    await app.tap('推广联盟')
    await app.sees('累计已结算：￥76.23')
    await app.tap('自营联盟')
    await expect(app.cards).toHaveCount(11)
  })

  test('the settlement page shows what its type asks for', async ({ app }) => {
    await app.open('/pages/user/my/balance?type=1', { as: REGULAR })
    await expect(app.cards.first()).toContainText('提现时间：')
    await app.sees('提现记录')
    await expect(app.top).not.toContainText(/产品名称|推广联盟/)

    await app.open('/pages/user/my/balance?type=2')
    await expect(app.cards.first()).toContainText(/下单时间：.*产品名称：/)
    await app.tap('推广联盟')
    await app.sees('共计：￥37.45')
    // Counting first pages only keeps further pages loaded by scrolling out of the comparison.
    const kinds = app.sent('ManageUser/NewProfitDetail').filter(form => form.Page === '1')
    expect(kinds.map(form => form.type)).toEqual(['2', '3'])
  })

  test('the ring shows the settled share, and none without figures', async ({ app }) => {
    const STATISTICS = '/pages/user/my/earning-statistics'
    await app.reply('ManageUser/ProfitTotal', { SettledAmount: 30, UnsettledAmount: 70, CumulativeAmount: 100 })
    await app.open(STATISTICS, { as: REGULAR })
    // 30 settled of 100 is 0.3 of the circle, and 0.3 × 360 = 108 degrees.
    await expect(app.top.getByRole('figure')).toHaveAttribute('style', / 108deg/)
    await app.refuse('ManageUser/ProfitTotal', '系统繁忙')
    await app.open(STATISTICS)
    await expect(app.top.getByRole('figure')).toHaveAttribute('style', /brand\) 0deg/)
  })
})
