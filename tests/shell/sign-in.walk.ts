/*
 * Drives the running app through signing in, signing out and changing accounts, for travellers
 * first and hotel managers after them. A test opens a page with prepared storage, changes or
 * delays chosen server replies, acts through the visible controls, then checks the page reached,
 * the browser storage and the requests recorded. A reply is prepared before the tap or start that
 * asks for it, since a request already under way would miss it. Where two events race, the reply
 * is held and released at a chosen point, which fixes their order.
 */
import { App, expect, HOTEL, REGULAR, SUPPLIER, test, VIP } from '../app'

const HOME = '/pages/tabBar/home/index'
/**
 * The target is encoded as a whole so that its own query stays inside `url`. `more` is appended as
 * it is and must bring its own `&`.
 */
const login = (url: string, more = '') => `/pages/login/user-login?url=${encodeURIComponent(url)}${more}`
/**
 * Without `exact`, the name would also match the button 微信登录, and the click would fail on two
 * matches.
 */
const submit = (app: App) => app.top.getByRole('button', { name: '登录', exact: true }).click()

/** A sign-out whose answer is held back until `release`, while the login has ended and its page is left. */
async function leaveSigningOut(app: App) {
  await app.open('/pages/tabBar/my/index', { as: REGULAR, stored: { AppClientId: 'hers' } })
  await app.tap('设置')
  const release = await app.hold('Person/Logout')
  await app.tap('退出登录')
  await app.answer('是否退出登录')
  // The sessions end on the server while the sign-out is still waiting, so the page that 返回 leads
  // to meets an ended login.
  await app.sandbox('control/end-sessions')
  await app.tap('返回')
  // Handed back uncalled: the caller decides whether the sign-out is answered before or after the
  // next sign-in.
  return release
}

test.describe('a traveller', () => {
  test('is told what is missing, signs in once, and lands on the page that asked', async ({ app, page }) => {
    // `%26` is an ampersand inside the value of `from`. It has to arrive as `a&b`; decoding once
    // too often would cut it to `a`.
    await app.open(login('/pages/login/policy?from=a%26b'), { stored: { SaleUserId: 88 } })
    // Each call expects one complaint, and the step after it cures just that one, so the order of
    // the checks is tested too: phone, code, consent.
    const complains = async (text: string) => {
      await submit(app)
      await app.says(text)
    }
    await complains('请输入正确的手机格式')
    await app.fill('请输入手机号', REGULAR)
    await complains('请输入手机短信验证码')
    // Six digits satisfy the form, so this wrong code gets as far as the server and is refused
    // there.
    await app.fill('请输入验证码', '000000')
    await complains('请先阅读并同意用户协议与隐私政策')
    await app.top.getByRole('checkbox').click()
    await submit(app)
    await app.answer('验证码错误或已过期')

    await app.tap('获取验证码')
    await app.says('短信发送成功')
    await app.fill('请输入验证码', '123456')
    // Keeps the first Enter's request unanswered while the second Enter arrives, the moment at
    // which a double sign-in could happen.
    const release = await app.hold('Person/Login')
    await page.keyboard.press('Enter')
    await page.keyboard.press('Enter')
    await expect(app.mask).toHaveText('登录中')
    // The mask holds against the keyboard too.
    await app.top.getByRole('button', { name: '微信登录' }).press('Enter')
    // Consent is already ticked, so a key press that got through would bring up the dialog about
    // the 微信账号.
    await expect(app.modal).toBeHidden()
    await release()

    await app.at('/pages/login/policy', { from: 'a&b' })
    // Not the silent one of a start.
    const typed = app.sent('Person/Login').filter(({ LoginType }) => LoginType === '3')
    // An array must match in length as well: one request for the refused code, one for the right
    // one, none for the second Enter. The stored number 88 travels as a string.
    expect(typed).toMatchObject([{ SaleUserId: '88' }, { SaleUserId: '88' }])
    expect(await app.storage()).toMatchObject({ UserId: 1001, userPhone: REGULAR })

    // The device is known now: the next start signs it in again by itself.
    await app.store({ LoginUserToken: '' })
    await page.reload()
    await expect.poll(async () => (await app.storage()).LoginUserToken).toBeTruthy()
  })

  test('gets one code per minute, and is told when none was sent', async ({ app, page }) => {
    await app.open(login(HOME))
    await app.fill('请输入手机号', REGULAR)
    // A refused request must not start the minute's wait, or the double click below would find no
    // button to press.
    await app.refuse('Base/SendVerificationCode', '发送过于频繁')
    await app.tap('获取验证码')
    await app.answer('发送过于频繁')
    await app.top.getByText('获取验证码').dblclick()
    // Any count from 50 to 59 will do, as a few seconds may have passed since the click.
    await app.tap(/5\ds后获取/)
    await page.clock.fastForward(60_000)
    await expect(app.top.getByText('获取验证码')).toBeVisible()
    // One request was refused and one came from the double click, whose second click sent nothing.
    expect(app.sent('Base/SendVerificationCode')).toHaveLength(2)
  })

  test('signs in through the messaging app, but not without a token', async ({ app }) => {
    // A target outside the app is not followed; the sign-in ends on the home page instead.
    await app.open(login('https://elsewhere.test/pages'))
    await app.top.getByRole('checkbox').click()
    // A reply that names a user but brings no token has to count as a failure. The second attempt
    // gets the sandbox's own answer and succeeds.
    await app.reply('Person/SignIn', { UserId: 5 })
    await app.tap('微信登录')
    await app.answer('微信账号', '允许')
    await app.answer('登录失败')
    await app.tap('微信登录')
    await app.answer('微信账号', '允许')
    await app.says('登录成功')
    await app.at(HOME)
  })

  test('whose session has ended signs in again and is back where they were', async ({ app }) => {
    await app.open('/pages/user/my/allOrder?index=0', { as: REGULAR, stored: { LoginUserToken: 'ended' } })
    await app.signIn(REGULAR)
    await app.at('/pages/user/my/allOrder', { index: '0' })
    await expect(app.mask).toBeHidden()
  })

  test('is known again by a reply that does not say who they are, and sees until the end that it goes on', async ({
    app,
    page,
  }) => {
    const nameless = () => app.alter('Person/Login', reply => ({ ...reply, UserId: undefined }))
    // The history must outlast the new sign-in, because it is the same traveller who comes back.
    const stored = { LoginUserToken: 'ended', searchHistory: [{ name: '江畔' }] }
    await app.open('/pages/user/my/allOrder?index=0', { as: REGULAR, stored })
    await nameless()
    // This request follows the login's answer. Once it has been sent, the login itself is through,
    // and the mask must still be showing.
    const release = await app.hold('Person/ModifyInfo')
    await app.signIn(REGULAR)
    await expect.poll(() => app.sent('Person/ModifyInfo')).toHaveLength(1)
    await expect(app.mask).toHaveText('登录中')
    await release()
    await app.at('/pages/user/my/allOrder', { index: '0' })
    expect(await app.storage()).toMatchObject({ UserId: 1001, searchHistory: stored.searchHistory })

    // The device's silent sign-in counts as well.
    await nameless()
    await app.store({ LoginUserToken: 'ended' })
    await page.reload()
    await expect(app.cards.first()).toBeVisible()
    await app.at('/pages/user/my/allOrder')
  })

  test('is signed in by no later start after a sign-in that was given up or lost, but after a refused sign-out', async ({
    app,
  }) => {
    // Either id left in storage would let a later start sign the device in, so the checks below
    // look at which of the two remain.
    const ids = async () => Object.keys(await app.storage()).filter(key => /^(DeviceNumber|AppClientId)$/.test(key))
    await app.open(login(HOME))
    await app.lose('Person/Login')
    await app.signIn(REGULAR)
    await app.answer('出现错误')
    expect(await ids()).toEqual([])

    await app.goTo('/pages/merchant/login')
    await app.fillAll({ 请输入手机号: REGULAR, 请输入验证码: '123456' })
    await app.tap('获取验证码')
    // The answer comes after the page has been left, so this sign-in counts as given up and must
    // leave no id.
    const release = await app.hold('HotelSalesManage/Login')
    await submit(app)
    await app.back()
    await release()
    await expect.poll(ids).toEqual([])

    await app.open('/pages/user/my/set', { as: REGULAR, stored: { DeviceNumber: 'hers' } })
    await app.refuse('Person/Logout', '稍后再试')
    // The refusal prepared above is held as well, which gives time to see the mask before it
    // arrives.
    const answerLogout = await app.hold('Person/Logout')
    await app.tap('退出登录')
    await app.answer('是否退出登录')
    await expect(app.mask).toHaveText('退出中')
    await answerLogout()
    await app.answer('稍后再试')
    // The refused sign-out leaves the traveller signed in, so the id stored at the start has to
    // stay.
    expect(await ids()).toEqual(['DeviceNumber'])
  })

  test('whose token has aged is signed in again by the device, whichever reply comes first', async ({ app, page }) => {
    await app.open(login(HOME))
    await app.signIn(REGULAR)
    await app.at(HOME)
    // The server forgets the session while the browser keeps its token, so the next start sends a
    // token that looks good but is refused.
    await app.sandbox('control/end-sessions')
    const release = await app.hold('Person/Login')
    // Waiting begins before the page opens so that the response cannot be missed. The device's
    // login is released after this response has finished, which makes the list's refusal come
    // first.
    const ended = page.waitForResponse(/ManageUserList/i)
    await app.open('/pages/user/my/allOrder?index=0')
    await (await ended).finished()
    await release()
    await expect(app.cards.first()).toBeVisible()
    await app.at('/pages/user/my/allOrder')

    await app.store({ LoginUserToken: '', UserId: '' })
    // With the login held, the page is first that of a visitor; the name may appear after the
    // release.
    const releaseNext = await app.hold('Person/Login')
    await app.open('/pages/tabBar/my/index')
    await app.sees('请登录/注册')
    await releaseNext()
    await app.sees('林晓雨')

    // The partners' links are made out to whoever is signed in, so they wait for it.
    await app.store({ LoginUserToken: '', UserId: '' })
    const releaseLast = await app.hold('Person/Login')
    await app.open(HOME)
    await expect(app.cards.first()).toBeVisible()
    await releaseLast()
    // A tap made before the links are ready leads nowhere, so tap and check are repeated together.
    // The short inner timeout leaves room for many tries within ten seconds.
    await expect(async () => {
      await app.tap('美团外卖')
      await expect(app.top).toHaveAttribute('data-page', '/pages/outerLink/filmlink', { timeout: 300 })
    }).toPass({ timeout: 10_000 })
  })

  test('who signs in by hand is not replaced by the device’s late sign-in', async ({ app }) => {
    await app.open(login(HOME))
    await app.signIn(REGULAR)
    await app.at(HOME)
    await app.store({ LoginUserToken: '', UserId: '' })
    // A real session for the former traveller, used as the device's late reply. Were it accepted,
    // it would work, and the wrong account would be in use.
    const late = await app.sandbox<object>('control/sign-in', { mobile: REGULAR })
    await app.reply('Person/Login', { ...late, Status: 1 })
    const release = await app.hold('Person/Login')
    await app.open(login('/pages/login/policy'))
    await app.top.getByRole('checkbox').click()
    await app.tap('微信登录')
    await app.answer('微信账号', '允许')
    await app.says('登录成功')
    // Read before the release, so these are the values of the sign-in by hand, which the late
    // reply must not overwrite.
    const { LoginUserToken, UserId } = await app.storage()
    await release()
    await app.at('/pages/login/policy')
    expect(await app.storage()).toMatchObject({ LoginUserToken, UserId })
  })

  test('who gives up a slow sign-in and takes another account stays in that one', async ({ app }) => {
    await app.open(login(HOME))
    const release = await app.hold('Person/Login')
    await app.signIn(REGULAR)
    await expect(app.mask).toHaveText('登录中')
    // Leaving the page is what gives the sign-in up; its request is still unanswered.
    await app.tap('返回')
    await app.at(HOME)
    await app.goTo(login('/pages/login/policy'))
    await app.top.getByRole('checkbox').click()
    await app.tap('微信登录')
    await app.answer('微信账号', '允许')
    await app.at('/pages/login/policy')
    const { LoginUserToken, UserId } = await app.storage()

    await release()
    await app.tap('返回')
    await app.at(HOME)
    expect(await app.storage()).toMatchObject({ LoginUserToken, UserId })
    // After a typed sign-in this request follows the login's answer, so an empty list shows that
    // the abandoned one went no further.
    expect(app.sent('Person/ModifyInfo')).toEqual([])
  })

  test('finds nothing of the former traveller below, once that one’s login has ended', async ({ app }) => {
    await app.open('/pages/user/my/allOrder?index=0', { as: REGULAR })
    await app.card('').getByRole('link').click()
    await app.at('/pages/user/order/hotel-order-details')
    await app.store({ LoginUserToken: 'ended' })
    await app.goTo('/pages/user/my/set')
    await app.signIn(VIP)
    await app.at(HOME)
    // One page in the document means that the order and the list opened by the former traveller
    // are gone from below, and going back cannot reach them.
    await expect(app.page.locator('[data-page]')).toHaveCount(1)
    await app.tap('我的')
    await app.sees(/陈一帆/)
  })

  test('in one tab starts the other tabs anew, so that nothing there is ordered in another name', async ({
    app,
    page,
  }) => {
    await app.open('/pages/user/my/address', { as: REGULAR })
    await app.sees('林晓雨')
    // A page of the same context shares its storage with the first tab, as two tabs of one browser
    // do.
    const other = new App(await page.context().newPage())
    await other.goTo(login('/pages/login/policy'))
    await other.signIn(VIP)
    // This looks at the first tab, which nobody touched: the sign-in in the other one has sent it
    // from the address page to the home page.
    await app.at(HOME)
  })

  test('whose account is being deleted leaves that page as a visitor', async ({ app, page }) => {
    const deleted = { StatusCode: 12, Data: 'key' }
    await app.intercept(
      'ManageUser/GetMember',
      route => (route.request().headers().loginusertoken ? route.fulfill({ json: deleted }) : route.fallback()),
      Infinity,
    )
    await app.open('/pages/tabBar/my/index', { as: REGULAR, stored: { AppClientId: 'hers' } })
    await app.sees('距离用户信息删除')
    await app.tap('返回')
    await app.at('/pages/tabBar/my/index')
    expect(Object.keys(await app.storage())).not.toContain('AppClientId')
    await app.tap('酒店', app.top.getByRole('navigation').last())
    // The start after leaving must find a visitor too, not sign the device in and return to the
    // deletion page.
    await page.reload()
    await app.sees('推荐酒店')
    await app.at(HOME)
  })

  test('who turns away from another’s account that is being deleted stays, or becomes, who they are', async ({
    app,
  }) => {
    await app.refuse('ManageUser/GetMember', '账号注销中', 12)
    await app.open('/pages/tabBar/my/index', { as: REGULAR })
    await app.at('/pages/login/delete-detail')
    await app.goTo(login('/pages/login/policy'))
    await app.signIn(VIP)
    await app.at(HOME)

    // Here the account being deleted is not the one signed in. Turning away must leave the VIP,
    // user 1002, with a working login.
    await app.refuse('HotelSalesManage/Login', '账号注销中', 12)
    await app.goTo('/pages/merchant/login')
    await app.fillAll({ 请输入手机号: REGULAR, 请输入验证码: '123456' })
    await submit(app)
    await app.sees('距离用户信息删除')
    await app.tap('返回')
    await app.at(HOME)
    expect(await app.storage()).toMatchObject({ UserId: 1002, LoginUserToken: expect.stringMatching(/./) })

    // This time the device's own sign-in meets the deletion. Nobody is signed in to fall back on,
    // so the traveller becomes a visitor and the id goes, or the next start would end here again.
    await app.refuse('Person/Login', '账号注销中', 12)
    await app.open(HOME, { stored: { LoginUserToken: '', UserId: '', AppClientId: 'hers' } })
    await app.sees('距离用户信息删除')
    await app.tap('返回')
    await app.at(HOME)
    expect(await app.storage()).not.toHaveProperty('AppClientId')
  })

  test('is not thrown off the sign-in page by the late reply to a sign-out', async ({ app }) => {
    const release = await leaveSigningOut(app)
    await app.at('/pages/login/user-login')
    await release()
    await expect.poll(() => app.storage()).not.toHaveProperty('AppClientId')
    await app.signIn(VIP)
    await app.at(HOME)
    await app.tap('我的')
    await app.sees('陈一帆')
  })

  test('is not known by the ids of the former one, whose sign-out is answered late', async ({ app }) => {
    const release = await leaveSigningOut(app)
    // The reverse of the order in the test above: the new traveller is in before the old sign-out
    // is answered, so that answer must not sign them out.
    await app.signIn(VIP)
    await app.at(HOME)
    await release()
    await app.tap('我的')
    await app.sees('陈一帆')
    // The new traveller may have an id of their own; just the former one's is ruled out.
    expect((await app.storage()).AppClientId).not.toBe('hers')
  })

  test('stays signed out when the device’s sign-in ends later', async ({ app, page }) => {
    await app.open('/pages/user/my/set', { as: REGULAR })
    await app.sees('退出登录')
    const { LoginUserToken } = await app.sandbox<{ LoginUserToken: string }>('control/sign-in', { mobile: REGULAR })
    // The token is known beforehand, which lets the handler below tell requests of the new session
    // from those of the old.
    await app.reply('Person/Login', { LoginUserToken, Status: 1 })
    let release = () => {}
    // The promise runs its callback at once, so `release` is the real one before anything can call
    // it.
    const released = new Promise<void>(resolve => (release = resolve))
    await app.intercept(
      'ManageUser/GetMember',
      async route => {
        // Stops the device's sign-in halfway: it has its token but not yet the member's data.
        // Requests with the old token go on, so the settings page stays usable.
        if (route.request().headers().loginusertoken === LoginUserToken) await released
        await route.fallback()
      },
      Infinity,
    )
    await app.store({ AppClientId: 'hers' })
    const asked = page.waitForRequest(request => request.headers().loginusertoken === LoginUserToken)
    await page.reload()
    // The response is not awaited here, since it cannot come before `release` and the test would
    // hang. It is awaited after the sign-out, to be sure that the late reply has arrived.
    const answered = (await asked).response()
    await app.tap('退出登录')
    await app.answer('是否退出登录')
    await app.sees('请登录/注册')
    release()
    await (await answered)?.finished()
    await app.tap('酒店')
    await app.sees('推荐酒店')
    expect(await app.storage()).not.toHaveProperty('LoginUserToken')
  })

  test('does not wake up in the account of whoever had the phone before', async ({ app, page }) => {
    await app.open(login(HOME))
    await app.signIn(REGULAR)
    await app.at(HOME)
    // Just the token goes; whatever the first sign-in stored about the device stays, and must not
    // outlive the change of account.
    await app.store({ LoginUserToken: '' })
    await app.goTo(login(HOME))
    await app.top.getByRole('checkbox').click()
    await app.tap('微信登录')
    await app.answer('微信账号', '允许')
    await app.at(HOME)
    const { UserId } = await app.storage()
    expect(UserId).not.toBe(1001)

    // The last step of a start.
    await Promise.all([page.waitForResponse(/AppUpdateConfig/i), page.reload()])
    // The one request is the typed sign-in at the beginning; the reload has added none.
    expect(app.sent('Person/Login')).toHaveLength(1)
    expect(await app.storage()).toMatchObject({ UserId })
  })

  test('sees the number of a link’s account first, whatever its name, and no history keeps the token', async ({
    app,
    page,
  }) => {
    // The name imitates another phone number and carries 40 line breaks, which could push the real
    // number out of sight.
    const NickName = `林晓雨 138****8000${'\n'.repeat(40)}.`
    await app.open(HOME, { as: REGULAR })
    await app.sees('推荐酒店')
    await app.reply('ManageUser/GetMember', { UserId: 7, NickName, mobile: '13512345678' }, Infinity)
    await app.goTo(login(HOME, '&LoginUserToken=stranger'))
    await expect(app.modal).toContainText('是否登录账号')
    // The masked number must stand right under the title: 13512345678 becomes 135****5678. The
    // name follows on one line, cut after twelve characters.
    expect(await app.modal.innerText()).toMatch(/是否登录账号\n135\*{4}5678\n林晓雨 138\*{4}8…\n/)
    await app.answer('是否登录账号', '取消')
    await app.at('/pages/login/user-login')
    await app.back()
    await app.at(HOME)
    expect(
      await page.evaluate(() =>
        navigation
          .entries()
          .map(entry => entry.url)
          .join(),
      ),
    ).not.toContain('stranger')
    await page.goForward()
    await app.at('/pages/login/user-login')
    // The token could also survive in the state kept with an entry, which the addresses do not
    // show.
    expect(await page.evaluate(() => JSON.stringify(history.state))).not.toContain('stranger')
  })

  for (const entry of ['user-login', 'share-login']) {
    test(`takes a token from a link to ${entry} only after seeing whose it is`, async ({ app, page }) => {
      const { LoginUserToken } = await app.sandbox<{ LoginUserToken: string }>('control/sign-in', { mobile: VIP })
      const link = (token: string) => `/pages/login/${entry}?url=%2Fpages%2Flogin%2Fpolicy&LoginUserToken=${token}`
      // Where a declined link ends: one page is itself a place to sign in and stays, the other
      // passes on to its target.
      const withoutToken = entry === 'user-login' ? '/pages/login/user-login' : '/pages/login/policy'

      // A token that belongs to nobody must vanish from the address too.
      await app.open(link('unknown'), { as: REGULAR })
      await expect(page).not.toHaveURL(/LoginUserToken/)
      await app.open(link(LoginUserToken))
      await app.answer(/139\*{4}9000\s陈一帆/, '取消')
      await expect(page).not.toHaveURL(/LoginUserToken/)
      await app.at(withoutToken)
      // Declining changes nothing for the traveller already signed in, here user 1001.
      expect(await app.storage()).toMatchObject({ UserId: 1001 })

      await app.open(link(LoginUserToken))
      await app.answer('陈一帆')
      await app.at('/pages/login/policy')
      expect(await app.storage()).toMatchObject({ UserId: 1002, userPhone: VIP, LoginUserToken })
    })
  }

  test('sees how long a deleted account can be restored, and why a restore failed', async ({ app }) => {
    await app.reply('Person/CancelAccountDetail', '2027-03-08T12:30:00')
    const release = await app.hold('Person/CancelAccountDetail')
    await app.open('/pages/login/delete-detail?key=gone')
    // Until the deadline is known, the timer shows dashes rather than a wrong time.
    await expect(app.top.getByRole('timer')).toHaveText('--天--时--分--秒')
    await release()
    // Days, hours and minutes are fixed because they follow from the deadline and the page's
    // clock; the seconds are left open as they run on.
    await expect(app.top.getByRole('timer')).toHaveText(/04天\s*22时\s*29分\s*\d\d秒/)
    await app.tap('恢复账号')
    await app.answer('是否确认恢复当前用户')
    await app.answer('没有找到注销申请')
  })
})

test.describe('a hotel manager', () => {
  const HOTEL_HOME = '/pages/merchantEnter/hotel/hotel-manage'
  const ORDERS = '/pages/merchantEnter/hotel/order-list'
  // Unlike in `login`, the target is not encoded, so anything after an `&` becomes a parameter of
  // the sign-in page.
  const manageLogin = (type: number, url = HOTEL_HOME) => `/pages/login/manage-login?type=${type}&url=${url}`

  async function signIn(app: App, mobile: string, password = 'vennor888') {
    await app.fill('请输入手机号', mobile)
    await app.fill('请输入密码', password)
    await app.tap('立即登录')
  }

  /** The next start of the page on top meets an ended login. */
  async function expireLogin(app: App) {
    // The route stands in the hash of the address. Opening it again with dead tokens keeps its
    // parameters, which the return after signing in depends on.
    await app.open(new URL(app.page.url()).hash.slice(1), {
      stored: { ManageToken: 'ended', pushHotelToken: 'ended' },
    })
    await app.answer(/登录/)
  }

  test('resets the password, signs in, and after an ended session comes back to the same page', async ({ app }) => {
    // The target lacks its leading slash and `id` stands beside it, yet the sign-in must lead to
    // the order list with `id` 3.
    await app.open(`${manageLogin(0, ORDERS.slice(1))}&id=3`)
    await app.tap('忘记密码')
    await app.fill('请输入手机号', HOTEL)
    await app.tapFor('获取验证码', '短信发送成功')
    await app.fill('请输入验证码', '123456')
    // Seven characters, one short of the minimum.
    await app.fill('密码至少需要8位字符', 'seven77')
    await app.tap('修改密码')
    await app.says('密码至少需要8位字符')
    await app.fill('密码至少需要8位字符', 'brand-new')
    await app.tap('修改密码')
    await app.says('密码修改成功')
    await expect(app.sheet).toBeHidden()

    // The default password of `signIn` is the one from before the reset, so it must now be
    // refused.
    await signIn(app, HOTEL)
    await app.answer('账号或密码错误')
    await app.top.getByRole('checkbox').click()
    await signIn(app, HOTEL, 'brand-new')
    await app.at(ORDERS, { id: '3' })
    await expireLogin(app)

    await app.at('/pages/login/manage-login', { type: '0' })
    await expect(app.field('请输入手机号')).toHaveValue(HOTEL)
    // The tick was this clerk's, and stands for nobody else.
    for (const [mobile, isKept] of [
      [REGULAR, false],
      [HOTEL, true],
    ] as const) {
      await app.fill('请输入手机号', mobile)
      await expect(app.top.getByRole('checkbox')).toBeChecked({ checked: isKept })
    }
    await signIn(app, HOTEL, 'brand-new')
    await app.at(ORDERS, { id: '3' })
    // The ticked box brings back the number and the tick; the password must not be found anywhere
    // in storage.
    expect(JSON.stringify(await app.storage())).not.toContain('brand-new')
  })

  test('leaves no token of a sub-account behind when the login expires', async ({ app }) => {
    await app.open(manageLogin(0))
    await signIn(app, '13700000010')
    await app.at(HOTEL_HOME)
    const { SubToken } = await app.storage()
    await expireLogin(app)
    await app.at('/pages/login/manage-login')
    // Compares values, not keys, so a copy kept under another name would be noticed.
    expect(Object.values(await app.storage())).not.toContain(SubToken)
  })

  test('whose sign-in is slow sees that, and is not thrown out of the office entered meanwhile', async ({ app }) => {
    await app.open('/pages/tabBar/enter/index', { as: SUPPLIER })
    await app.tap('酒店管理')
    await app.at('/pages/login/manage-login')
    const release = await app.hold('Base/Login')
    await signIn(app, HOTEL)
    // A second tap while the first is unanswered; the count at the end shows that it sent nothing.
    await app.tap('立即登录')
    await expect(app.top.getByRole('button', { name: '立即登录' })).toHaveClass(/dim/)
    await app.back()
    await app.tap('供应商管理')
    await app.at('/pages/merchantEnter/supplier/supplier-manage')

    await release()
    await app.sees('供应的商品')
    const { ManageToken, pushGoodsToken, pushHotelToken } = await app.storage()
    // The supplier's token is the one in use, and the late answer has stored none for the hotel.
    expect([ManageToken, pushHotelToken]).toEqual([pushGoodsToken, undefined])
    expect(app.sent('Base/Login')).toHaveLength(1)
  })

  test('with a sub-account stays one after a visit to another back office', async ({ app }) => {
    await app.open(manageLogin(0))
    await signIn(app, '13700000010')
    await app.at(HOTEL_HOME)
    const { ManageToken, SubToken, hotelAuthoritys } = await app.storage()
    expect(hotelAuthoritys).toEqual(['DayHouse_Show', 'Order_Show', 'ProfitDetails_Show'])

    await app.open(manageLogin(2, ''))
    await signIn(app, SUPPLIER)
    await app.at('/pages/merchantEnter/supplier/supplier-manage')
    // The sub-account belongs to the hotel's office and must not apply in the supplier's.
    expect(await app.storage()).not.toHaveProperty('SubToken')

    await app.open(manageLogin(0, '/pages/login/policy'))
    // No sign-in happens here: the hotel login is taken up again with its sub-account and rights.
    // The requested page is not part of the back office, so the hotel's own start page opens.
    await app.at(HOTEL_HOME)
    expect(await app.storage()).toMatchObject({ ManageToken, SubToken, hotelAuthoritys })
  })
})
