/*
 * Drives the app's frame in a browser: its start, the page stack and how that follows the browser
 * history, the home tab with its list and place, and the pages that show outside content. The
 * tests act through the `app` fixture and then read the top page, the forms sent, the storage or
 * `history.state.depth`. Trouble is staged with aborted routes, held or refused replies and
 * replaced browser functions, which must be in place before the app comes to use them. History
 * moves asynchronously, so its depth is polled rather than read once.
 */
import { setTimeout as pass } from 'node:timers/promises'
import type { Route } from '@playwright/test'
import { expect, REGULAR, test, type App } from '../app'

const HOME = '/pages/tabBar/home/index'
const tab = (app: App, name: string) => app.tap(name, app.top.getByRole('navigation'))

/**
 * Moves one finger through the DevTools protocol, which only Chromium offers, since Playwright's
 * touchscreen has just a tap. Step 0 sends touchStart, steps 1 to 8 send moves, and touchEnd
 * follows. From x 340 to 40, step 2 lies at 340 - 300 * 2 / 8 = 265.
 */
async function drag(app: App, from: [number, number], to: [number, number]) {
  const phone = await app.page.context().newCDPSession(app.page)
  for (let step = 0; step <= 8; step++) {
    const [x, y] = from.map((start, axis) => start + ((to[axis]! - start) * step) / 8) as [number, number]
    await phone.send('Input.dispatchTouchEvent', { type: step ? 'touchMove' : 'touchStart', touchPoints: [{ x, y }] })
  }
  await phone.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

test('the first run: guide, home tab, five tabs; the guide never again', async ({ app, page }) => {
  await page.goto('/')
  // A trial click does not click. It waits until the picture is visible, still and uncovered, so
  // that the drag does not start on a guide that is not ready.
  await app.top.locator('img').first().click({ trial: true })
  await expect(app.top.getByText('进入首页')).toBeHidden()
  await drag(app, [340, 400], [40, 400])
  await expect(app.top.getByText('进入首页')).toBeVisible()
  // Belongs before the tap that leaves the guide: looking through the guide alone must not ask for
  // a token.
  expect(app.sent('token')).toEqual([])

  await app.tap('进入首页')
  await expect(app.cards).toHaveCount(10)
  await expect(page).toHaveTitle('Vennora')
  for (const [name, folder] of Object.entries({
    旅游套票: 'ticketPackage',
    社区: 'community',
    收款码: 'gatherProceeds',
    我的: 'my',
    酒店: 'home',
  })) {
    await tab(app, name)
    await app.at(`/pages/tabBar/${folder}/index`)
  }
  // Home has been shown twice by now, after the guide and as the last of the five tabs. One
  // request proves that coming back did not load it anew.
  expect(app.sent('Hotel/HomeCarousel')).toHaveLength(1)

  await page.goto('/')
  await app.at(HOME)
})

test('a start that has lost its script or its style says so, and can be tried again', async ({ app, page }) => {
  const { length } = await (await page.request.get('/')).text().then(html => html.match(/rel="stylesheet"/g) ?? [])
  // The sources' styles come with the script.
  for (const lost of length ? ['script', 'stylesheet'] : ['script']) {
    const lose = async (route: Route) => {
      // `fallback` passes the request on to routes registered earlier, where `continue` would go
      // straight to the network.
      if (route.request().resourceType() !== lost) return route.fallback()
      // The script has come by then, and waits for the style.
      if (lost === 'stylesheet') await pass(1500)
      await route.abort()
    }
    await page.route('**/*', lose)
    await app.leave()
    await app.goTo('/pages/login/user-login')
    // Anchored at both ends, so the message and the button must be the only text in the body.
    await expect(page.locator('body')).toHaveText(/^网络异常，请稍后再试\s*重新加载$/)
    // Lifted before the tap on the button, as the second attempt would otherwise lose the same
    // file again.
    await page.unroute('**/*', lose)
    await page.getByRole('button', { name: '重新加载' }).click()
    await app.at('/pages/login/user-login')
  }
})

test('a start goes on without a script of somebody else that an ad blocker has stopped', async ({ app, page }) => {
  // Names under .example are reserved and lead to no host, so this script fails to load much as if
  // it had been blocked. It is written into the served page just before the body ends.
  const statistics = '<script crossorigin src="https://statistics.example/count.js"></script>'
  await page.route('/', async route => {
    const response = await route.fetch()
    await route.fulfill({ response, body: (await response.text()).replace('</body>', `${statistics}</body>`) })
  })
  await app.open(HOME)
  await expect(app.cards).toHaveCount(10)
})

test('an installed app asks for consent before anything is requested, with both texts to open before', async ({
  app,
  page,
}) => {
  const asked: string[] = []
  page.on('request', request => /\/api\//.test(request.url()) && asked.push(request.url()))
  // Init scripts run before the page's own, so the app finds the native bridge from its first line
  // on.
  await page.addInitScript(() => Object.assign(window, { VennoraNative: { call: async () => true } }))
  await page.goto('/')
  await app.tap('下一页')
  for (const text of ['《用户协议》', '《隐私政策》']) {
    await app.tap('进入首页')
    await app.tap(text, app.modal)
    // The marks around the title are cut off: 《隐私政策》 is looked for as 隐私政策.
    await app.sees(text.slice(1, -1))
    await app.back()
  }
  await app.tap('进入首页')
  await app.tap('不同意', app.modal)
  await app.at('/pages/firstOpen/index')
  // Checked after both texts were read and consent was refused, but before it is given. Further
  // down the requests are expected, as the hotels need them.
  expect(asked).toEqual([])
  await app.tap('进入首页')
  await app.tap('同意', app.modal)
  await expect(app.cards).toHaveCount(10)
})

test.describe('the page stack', () => {
  test('going back finds a page as it was, also after a reload', async ({ app, page }) => {
    await app.open(HOME)
    // Home has to be drawn before the next address is opened, so that there is a page below to
    // come back to.
    await app.top.waitFor()
    await app.goTo('/pages/login/user-login?url=x')
    await app.fill('请输入手机号', '138 0013 8000')
    await app.tap('《隐私政策》')
    await app.at('/pages/login/policy')
    await app.back()
    await expect(app.field('请输入手机号')).toHaveValue(REGULAR)

    await app.tap('《用户协议》')
    await app.at('/pages/login/agreement')
    // The reload throws away the pages in memory. The way down must come from what outlives it:
    // first the sign-in with its query `url=x`, then home.
    await page.reload()
    await expect(app.top.getByText('一、协议内容及生效')).toBeVisible()
    await app.tap('返回')
    await app.at('/pages/login/user-login', { url: 'x' })
    await app.back()
    await expect(app.cards).toHaveCount(10)
  })

  test('a tab switch winds the history back, so that the back key then leaves the app', async ({ app, page }) => {
    await app.open(HOME)
    await app.tap('去哪儿机票')
    await app.at('/pages/airTicket/home/index')
    await app.goTo('/pages/login/user-login?url=pages/tabBar/community/index')
    await app.signIn(REGULAR)
    await app.at('/pages/tabBar/community/index')
    // Depth 1 is the bottom of the stack. The switch to a tab closes the flights and the sign-in
    // above it, so their entries must no longer lie between this page and the way out.
    await expect.poll(() => page.evaluate(() => history.state.depth)).toBe(1)
    await page.goBack()
    // The favicon's address is the entry before the app's first one, so arriving there means that
    // the app has been left.
    await expect(page).toHaveURL(/favicon/)
  })

  test('the back key works at once after a web view with a history of its own', async ({ app, page }) => {
    // Each page of this host links to its own address with one x more: / leads to /x, and that to
    // /xx. Two clicks thus add two entries to the history, which a frame shares with the page
    // around it.
    await page.route('https://outside.test/**', route =>
      route.fulfill({ contentType: 'text/html', body: `<a href="${route.request().url()}x">next</a>` }),
    )
    await app.open(HOME)
    await app.tap('去哪儿机票')
    await app.goTo('/pages/web-view/index?src=https://outside.test/')
    for (const href of [/\/x$/, /\/xx$/]) {
      const link = app.top.frameLocator('iframe').getByText('next')
      await expect(link).toHaveAttribute('href', href)
      await link.click()
    }
    await expect(app.top.frameLocator('iframe').getByText('next')).toHaveAttribute('href', /xxx$/)
    await app.tap('返回')
    await app.at('/pages/airTicket/home/index')
    // One step must be enough. Had the return from the web view left the frame's two entries in
    // the way, this would land on one of them and home would not show.
    await page.evaluate(() => history.back())
    await app.at(HOME)
  })

  test('the back key works at once where the browser’s list of entries stays behind', async ({ app, page }) => {
    await page.addInitScript(() => {
      // Makes the browser look like Safari to a script that reads the vendor.
      Object.defineProperty(Navigator.prototype, 'vendor', { value: 'Apple Computer, Inc.' })
      const { pushState } = history
      // The first push fixes `navigation.currentEntry` at the entry that was current before it,
      // then puts the real function back and calls it. From then on `history` moves while the
      // navigation API stays behind. The call goes through `history`, because the native function
      // throws without it as `this`.
      history.pushState = (...entry) => {
        Object.defineProperty(navigation, 'currentEntry', { value: navigation.currentEntry })
        history.pushState = pushState
        history.pushState(...entry)
      }
    })
    await app.open(HOME)
    await app.tap('去哪儿机票')
    await app.at('/pages/airTicket/home/index')
    await app.tap('返回')
    await app.at(HOME)
    await page.goBack()
    await expect(page).toHaveURL(/favicon/)
  })

  test('a stack deeper than the browser remembers stays closed', async ({ app, page }) => {
    await app.open(HOME)
    await app.top.waitFor()
    // Chromium keeps 50 entries for a tab, so 55 pages on top of home push home's own entry out.
    // Opening home afterwards cannot just step back to it.
    for (let n = 0; n < 55; n++) await app.goTo(`/pages/login/policy?n=${n}`)
    await app.goTo(HOME)
    await app.at(HOME)
    await expect.poll(() => page.evaluate(() => history.state?.depth)).toBe(1)
    // Reads the addresses before the current entry. An app page among them would be one that the
    // switch to home has closed and that the back key could open again. With no entries at all the
    // joined text is empty and passes.
    const behind = await page.evaluate(() =>
      navigation
        .entries()
        .slice(0, navigation.currentEntry!.index)
        .map(entry => entry.url),
    )
    expect(behind.join()).not.toContain('/pages/')
  })

  test('a reload with a sheet open leaves no dead press of the back key', async ({ app, page }) => {
    await app.open(HOME)
    await app.top.waitFor()
    await app.goTo('/pages/login/manage-login?type=0')
    await app.tap('忘记密码')
    // Home is 1, the sign-in 2 and the open sheet 3. The reload closes the sheet, so the depth
    // must fall to 2; if it stayed at 3, the next press of back would do nothing visible.
    await expect.poll(() => page.evaluate(() => history.state.depth)).toBe(3)
    await page.reload()
    await expect.poll(() => page.evaluate(() => history.state.depth)).toBe(2)
    await app.back()
    await app.at(HOME)
  })

  test('a step back adds no entry, which a browser would skip: the open sheet takes the one just left', async ({
    app,
    page,
  }) => {
    await app.open(HOME)
    await app.top.waitFor()
    await app.goTo('/pages/login/manage-login?type=0')
    await app.tap('忘记密码')
    await expect.poll(() => page.evaluate(() => history.state.depth)).toBe(3)
    await app.goTo('/pages/login/agreement')
    await app.at('/pages/login/agreement')
    // Put in place only once the agreement is open, since opening a page may add an entry. From
    // here on an attempt to push one throws, so the sheet can return at depth 3 only by using an
    // entry that exists.
    await page.evaluate(() => {
      history.pushState = () => {
        throw new Error('no entry may be added here')
      }
    })
    await app.back()
    await expect(app.sheet).toBeVisible()
    await expect.poll(() => page.evaluate(() => history.state.depth)).toBe(3)
    // After the step that brought the sheet back, two more are needed: this one closes it, the
    // next leaves its page for home.
    await app.back()
    await expect(app.sheet).toBeHidden()
    await app.back()
    await app.at(HOME)
  })

  test('back closes the open sheet alone, also where the browser steps over its page', async ({ app, page }) => {
    await app.open(HOME)
    await app.top.waitFor()
    await app.goTo('/pages/login/manage-login?type=0')
    await app.tap('忘记密码')
    await expect.poll(() => page.evaluate(() => history.state.depth)).toBe(3)
    // From depth 3 this lands on home's entry at depth 1, past the one of the sign-in. The app
    // still has to close just the sheet and stay on its page, and the next back must then lead
    // home.
    await page.evaluate(() => history.go(-2))
    await expect(app.sheet).toBeHidden()
    await app.at('/pages/login/manage-login')
    await app.back()
    await app.at(HOME)
  })

  test('an entry that the browser refuses for now is written later, and back leads one page back', async ({
    app,
    page,
  }) => {
    await app.open('/pages/login/user-login')
    await app.top.waitFor()
    await page.evaluate(() => {
      const { pushState } = history
      // Fails once, with the error that browsers raise when entries are added too quickly. The
      // real function is restored before the throw, so a later attempt succeeds. The policy must
      // show all the same.
      history.pushState = () => {
        history.pushState = pushState
        throw new DOMException('too many', 'SecurityError')
      }
    })
    await app.tap('《隐私政策》')
    await app.at('/pages/login/policy')
    await app.back()
    await app.at('/pages/login/user-login')
  })

  test('the app ends above a keyboard that lies over the page', async ({ app, page }) => {
    await app.open('/pages/login/user-login')
    await app.top.waitFor()
    const height = () => app.top.evaluate(top => top.clientHeight)
    // An own property on `visualViewport` hides the real height, and the event is sent by hand.
    // `configurable` lets later calls set another value.
    const report = (left: number) =>
      page.evaluate(value => {
        Object.defineProperty(visualViewport, 'height', { value, configurable: true })
        visualViewport!.dispatchEvent(new Event('resize'))
      }, left)
    await app.field('请输入验证码').focus()
    await report(480)
    // Read once instead of polled: the app has to take the new height while it handles the event.
    expect(await height()).toBe(480)
    await expect(app.field('请输入验证码')).toBeInViewport()
    await report(844)
    expect(await height()).toBe(844)

    // Phones don't always tell when it comes,
    const cover = () => page.evaluate(() => Object.defineProperty(visualViewport, 'height', { value: 480 }))
    await cover()
    await page.evaluate(() => visualViewport!.dispatchEvent(new Event('scroll')))
    expect(await height()).toBe(480)
    await report(844)
    await app.field('请输入验证码').blur()
    // The page's clock is moved by hand here, so that short timers begun by the blur have run out
    // before the next field takes the focus.
    await page.clock.fastForward(300)
    await cover()
    await app.field('请输入手机号').focus()
    // At the moment of the tap the full height still stands. The covered height is expected only a
    // little later, hence the poll on the next line, though no event reports it.
    expect(await height(), 'at the tap').toBe(844)
    await expect.poll(height).toBe(480)

    // nor when it goes.
    for (const gone of ['focusout', 'pageshow', 'visibilitychange']) {
      await report(480)
      await page.evaluate(moment => {
        Object.defineProperty(visualViewport, 'height', { value: 844, configurable: true })
        document.dispatchEvent(new Event(moment, { bubbles: true }))
      }, gone)
      expect(await height(), gone).toBe(844)
    }
  })

  test('a page that was covered before its script came does not act on the page above', async ({ app, page }) => {
    let release = () => {}
    const released = new Promise<void>(resolve => (release = resolve))
    // Holds back the script of the sign-in page, whether it is served as source or built, until
    // the policy page lies on top.
    await page.route(/manage-login[^/]*\.(vue|js)$/, route => released.then(() => route.fallback()))
    await app.open('/pages/login/manage-login?type=0', { stored: { pushHotelToken: 'kept' } })
    await app.top.waitFor()
    await app.goTo('/pages/login/policy')
    await app.at('/pages/login/policy')
    release()
    // Gives the released script time to arrive and run. Without this pause the test could go back
    // before a premature move had any chance to show.
    await page.waitForLoadState('networkidle')
    await app.tap('返回')
    await app.at('/pages/merchantEnter/hotel/hotel-manage')
    // Just one page is left, so the hotel page has taken the place of the sign-in rather than
    // being laid over it.
    await expect(page.locator('[data-page]')).toHaveCount(1)
  })

  test('a link to a tab brings its query, and finds the tab bar that a sheet elsewhere has hidden', async ({ app }) => {
    await app.open(HOME)
    await app.tap('共1晚')
    await expect(app.top.getByRole('navigation')).toBeHidden()
    await app.goTo('/pages/tabBar/community/index')
    await app.at('/pages/tabBar/community/index')
    await expect(app.top.getByRole('navigation')).toBeVisible()
    // Home is already on the stack from the first line, so the query has to reach a tab that
    // stands, not only one that is being opened.
    await app.goTo(`${HOME}?fk_user_id=12`)
    await expect.poll(() => app.storage()).toMatchObject({ SaleUserId: '12' })
  })

  test('a link to a tab whose session has ended leads to the sign-in, which stays', async ({ app }) => {
    // Unlike the home tab, this one asks for no member: a refusal now would end the login before the link is followed.
    await app.open('/pages/tabBar/gatherProceeds/index', { as: REGULAR })
    await app.top.waitFor()
    await app.sandbox('control/end-sessions')
    // Holds the refusal until the link has its entry in the history, which the poll below waits
    // for. Released earlier, the answer could arrive before there was a page to lead away from.
    const release = await app.hold('ManageUser/GetMember')
    await app.goTo('/pages/tabBar/my/index')
    await expect.poll(() => app.page.evaluate(() => history.state?.depth)).toBeGreaterThan(0)
    await release()
    await app.at('/pages/login/user-login')
  })

  test('the keyboard stays within a sheet, and returns to the button that opened it', async ({ app, page }) => {
    await app.open('/pages/login/manage-login?type=0')
    const opener = app.top.getByRole('button', { name: '忘记密码' })
    await opener.press('Enter')
    await page.keyboard.press('Tab')
    await expect(app.sheet.getByPlaceholder('请输入手机号')).toBeFocused()
    // Focus is set from outside the sheet, as a script could do it. The sheet must take it back,
    // and only closing it may return it to the button.
    await opener.focus()
    await expect(opener).not.toBeFocused()
    await page.keyboard.press('Escape')
    await expect(app.sheet).toBeHidden()
    await expect(opener).toBeFocused()
  })

  test('a double tap opens one page', async ({ app }) => {
    await app.open(HOME)
    await app.doubleTap('去哪儿机票')
    await app.at('/pages/airTicket/home/index')
    // One step back must reach home. A second page from the double tap would still lie in between.
    await app.tap('返回')
    await app.at(HOME)
  })

  test('a double tap on the cross of a sheet does not reach what lies under it', async ({ app }) => {
    await app.keepMotion()
    await app.open('/pages/recreation/details/index?id=721', { as: REGULAR })
    await expect(app.sheet).toContainText('立即领取')
    // Its left edge lies over a tile that opens another page.
    await app.top.getByRole('button', { name: '关闭' }).dblclick({ delay: 40, position: { x: 2, y: 16 } })
    await expect(app.sheet).toBeHidden()
    await app.tap('期卡订单')
    await app.at('/pages/recreation/alidityCard/list')
    // A single back has to show the details again, so the second click cannot have left a page of
    // its own between them.
    await app.back()
    await app.at('/pages/recreation/details/index')
  })

  test('an unknown address starts at home, and a page opened alone leads there', async ({ app }) => {
    await app.open('/pages/nowhere')
    await app.at(HOME)
    await app.open('/pages/login/policy')
    await app.tap('返回')
    await app.at(HOME)
  })
})

test.describe('the home tab', () => {
  test('dates are chosen in the calendar; the back key closes it and drops an unfinished choice', async ({ app }) => {
    await app.open(HOME)
    await app.tap('共1晚')
    await expect(app.sheet.getByLabel('2027年3月9日')).toBeDisabled()
    // A second day before the first does not end the stay but starts a new choice: after 9 April,
    // 30 March becomes the check-in, and without a later day 完成 is not offered.
    for (const day of ['2027年4月9日', '2027年3月30日']) await app.tap(day)
    await expect(app.sheet.getByText('完成')).toBeHidden()
    // The button takes its room where the day is tapped.
    const leave = app.sheet.getByLabel('2027年4月9日')
    // Puts the day at the lower edge, the very place that the button takes when it appears. The
    // day must then still be almost wholly visible; the ratio of 0.95 leaves room for rounding.
    await leave.evaluate(day => day.scrollIntoView({ block: 'end' }))
    await leave.click()
    await expect(app.sheet.getByText('完成')).toBeVisible()
    await expect(leave).toBeInViewport({ ratio: 0.95 })
    await app.tap('完成')
    // One night to 31 March and nine more to 9 April make ten. The same line is expected again
    // after an unfinished choice is dropped with back.
    await app.sees('03月30日共10晚04月09日')

    await app.tap('共10晚')
    await app.tap('2027年3月12日')
    await app.back()
    await expect(app.sheet).toBeHidden()
    await app.sees('03月30日共10晚04月09日')
    await expect(app.top.getByRole('navigation')).toBeVisible()
  })

  test.describe('before dawn', () => {
    // At 05:30 on 1 August the day before still counts as today. An hour later, at 06:30, it no
    // longer does, and the tab takes up the new dates when it is shown again.
    test.use({ now: '2027-08-01T05:30:00+08:00' })
    test('the stay starts yesterday, and moves on with the morning', async ({ app, page }) => {
      await app.open(HOME)
      await app.sees('07月31日共1晚08月01日')
      await app.tap('共1晚')
      await expect(app.sheet.getByLabel('2027年7月31日')).toContainText('今天')
      await app.tap('关闭')
      await page.clock.fastForward('01:00:00')
      await tab(app, '社区')
      await tab(app, '酒店')
      await app.sees('08月01日共1晚08月02日')
    })
  })

  test('the list pages on, asks again after a failed page, and starts anew on a pull', async ({ app }) => {
    await app.open(HOME)
    await expect(app.cards).toHaveCount(10)
    // Set after the first ten cards have come, so that it is the request for the next page that
    // fails.
    await app.drop('Hotel/NearSale')
    await expect(async () => {
      // A list already at its end does not scroll any further. The 5 px upwards give each new
      // attempt a movement that the list can react to.
      await app.top.locator('main').evaluate(main => main.scrollBy(0, -5))
      await app.scrollToEnd()
      await expect(app.cards).toHaveCount(24, { timeout: 300 })
    }).toPass({ intervals: [50] })
    // Page 1 stands twice, once for the failed request and once for its repetition. Skipping it
    // would have given 0, 1, 2 and lost ten hotels.
    expect(
      app
        .sent('Hotel/NearSale')
        .map(form => form.page)
        .slice(0, 4),
    ).toEqual(['0', '1', '1', '2'])

    // A pull starts the list anew only from its top, so it is scrolled there before the finger
    // moves down.
    await app.top.locator('main').evaluate(main => main.scrollTo(0, 0))
    await drag(app, [200, 100], [200, 400])
    await expect(app.cards).toHaveCount(10)
  })

  test('a hotel that a later page repeats shows once', async ({ app }) => {
    const page = (first: number) =>
      Array.from({ length: 10 }, (_, index) => ({ pk_id: first + index, name: `店${first + index}` }))
    // The reply without end is set first and must be used last, or no hotel would ever come. The
    // other two hold 1 to 10 and 6 to 15; they share 6 to 10, so twenty rows give fifteen cards.
    for (const rows of [[], page(6), page(1)]) await app.reply('Hotel/NearSale', rows, rows.length ? 1 : Infinity)
    await app.open(HOME)
    await expect(app.cards).toHaveCount(10)
    await app.scrollToEnd()
    await expect(app.cards).toHaveCount(15)
  })

  test('a short list that came while the tab was covered goes on, and offers a failed page again', async ({ app }) => {
    let release = () => {}
    const released = new Promise<void>(resolve => (release = resolve))
    // On a screen this high one card does not fill the list, so the next page has to be asked for
    // without any scrolling.
    await app.page.setViewportSize({ width: 390, height: 1400 })
    await app.refuse('Hotel/NearSale', '繁忙')
    await app.intercept('Hotel/NearSale', async route => {
      await released
      await route.fulfill({ json: { StatusCode: 0, Data: [{ pk_id: 99, name: '孤店' }] } })
    })
    await app.reply('Home/GetIP', null, Infinity)
    await app.reply('Home/GetIP', { city: '广州', lat: 23, lon: 113 })
    await app.open(HOME)
    await expect.poll(() => app.sent('Hotel/NearSale')).toHaveLength(1)
    await tab(app, '社区')
    release()
    // Searched in the whole document, since home is covered by another tab at this moment and is
    // not the top page.
    await expect(app.page.locator('article', { hasText: '孤店' })).toHaveCount(1)
    await tab(app, '酒店')
    await app.sees('繁忙')
    await app.tap('重新加载')
    // A second card shows that the repeated request added to 孤店 instead of stopping there.
    await expect(app.cards.nth(1)).toBeVisible()
  })

  test('a service that is down leaves a page that can be tried again', async ({ app, page }) => {
    await page.route('**/api/{Hotel,Home,base}/**', route => route.abort())
    await app.open(HOME)
    await expect(app.top.getByText('数据加载失败')).toBeVisible()
    await expect(app.mask).toBeHidden()
    await page.unrouteAll()
    await app.sandbox('control/forget-grants')
    await app.tap('重新加载')
    await expect(app.cards).toHaveCount(10)
  })

  test('whoever scrolls down before the hotels come gets one page of them, whole', async ({ app }) => {
    const release = await app.hold('Hotel/NearSale')
    await app.open(HOME)
    await expect.poll(() => app.sent('Hotel/NearSale')).toHaveLength(1)
    await app.scrollToEnd()
    // Two frames let the browser deliver the scroll event and draw once more, so that a
    // superfluous request would have been sent before the hotels are released.
    await app.page.evaluate(() => new Promise(drawn => requestAnimationFrame(() => requestAnimationFrame(drawn))))
    await release()
    await expect(app.cards).toHaveCount(10)
    expect(app.sent('Hotel/NearSale').map(form => form.page)).toEqual(['0'])
  })

  test('a part that did not load says so, and comes once the connection is back', async ({ app, context }) => {
    await app.open(HOME)
    await app.sees('广州云栖江畔酒店')
    await context.setOffline(true)
    await app.tap('筛选')
    const notice = app.page.getByRole('alert').filter({ hasText: '重新加载' })
    await app.tapFor('重新加载', '网络异常，请稍后再试', notice)

    await context.setOffline(false)
    await app.tap('重新加载', notice)
    await expect(notice).toBeHidden()
    // Some browsers start anew for it, and the sheet must be asked for again.
    await expect(async () => {
      // `isVisible` answers at once without waiting. Each attempt therefore taps only if the sheet
      // is not there, and leaves an open one alone.
      if (!(await app.sheet.isVisible())) await app.tap('筛选')
      await expect(app.sheet).toBeVisible({ timeout: 1000 })
    }).toPass()
  })

  test('a page that did not load comes later, and costs nothing that was typed below', async ({ app, context }) => {
    await app.open('/pages/login/user-login')
    await app.fill('请输入手机号', REGULAR)
    await context.setOffline(true)
    await app.tap('《用户协议》')
    await app.tapFor('重新加载', '网络异常，请稍后再试')
    await context.setOffline(false)
    await app.tap('重新加载')
    await app.sees('一、协议内容及生效')
    await app.back()
    // The number was never sent anywhere, so it can still be here only if trying again has kept
    // the page below.
    await expect(app.field('请输入手机号')).toHaveValue(REGULAR)
  })

  test('the device position takes the list to its city', async ({ app, context }) => {
    await context.grantPermissions(['geolocation'])
    await context.setGeolocation({ latitude: 30.25, longitude: 120.16 })
    await app.open(HOME)
    await app.tap('当前位置')
    await app.says('位置更新')
    await expect(app.cards.first()).toContainText('杭州')
  })

  test('a question for the position may be read at leisure, and its answer still counts', async ({ app, page }) => {
    await page.addInitScript(() => {
      // Stores the answer under `agree` instead of giving it, so the question stays open until the
      // test calls it. Neither callback runs before that, however far the clock moves.
      navigator.geolocation.getCurrentPosition = found =>
        Object.assign(window, {
          agree: () => found({ coords: { latitude: 30.25, longitude: 120.16 } } as GeolocationPosition),
        })
    })
    const agree = () => page.evaluate('agree()')
    await app.open('/pages/main/hotel/search')
    await app.sees('定位中')
    // Nine seconds and two more make eleven, with a look away in between. By then the list has
    // settled for 广州 with a single message, and the late answer must still move it to 杭州.
    await page.clock.fastForward(9_000)
    await app.lookAway()
    await page.clock.fastForward(2_000)
    await expect(app.cards.first()).toContainText('广州')
    expect(await app.toasts()).toHaveLength(1)
    await agree()
    await expect(app.cards.first()).toContainText('杭州')

    await app.open(HOME)
    await expect(app.cards.first()).toContainText('广州')
    await app.tap('当前位置')
    await page.clock.fastForward(11_000)
    await agree()
    await expect(app.cards.first()).toContainText('杭州')
    expect(await app.toasts()).toEqual(['位置更新'])

    // Meanwhile a city that was chosen before any position gets its coordinates.
    await app.refuse('Home/GetIP', '定位失败')
    await app.open(HOME)
    await app.tap('定位中...')
    // Held so that the city is chosen while no position is known. Once released, the last request
    // must carry a latitude, although the phone has not answered yet.
    const release = await app.hold('Home/GetIP')
    await app.tap('广州')
    await app.tap('当前位置')
    await release()
    await expect.poll(() => app.sent('Hotel/NearSale').at(-1)!.lat).toBeTruthy()
    await agree()
    await expect(app.cards.first()).toContainText('杭州')
  })

  test('whoever comes by a link is where their network is, when the phone can name no city', async ({
    app,
    context,
    page,
  }) => {
    await context.grantPermissions(['geolocation'])
    await context.setGeolocation({ latitude: 23.12, longitude: 113.25 })
    // The phone still gives coordinates, but no city can be found for them. The place must then
    // come from the network, city and coordinates together: the request carries 30.25, not the
    // phone's 23.12.
    await page.route('**/sandbox/geocode', route => route.abort())
    await app.reply('Home/GetIP', { lon: 120.16, lat: 30.25, city: '杭州', regionName: '浙江' })
    await app.open('/pages/main/hotel/search')
    await expect(app.cards.first()).toContainText('杭州')
    expect(app.sent('Hotel/select')[0]).toMatchObject({ city: '杭州', lat: '30.25' })
    expect(await app.toasts()).toEqual([])

    // The second visit gets no answer from the network in time and falls back to 广州. When the
    // answer does come, the list must not jump to another city under the reader.
    const late = await app.hold('Home/GetIP')
    await app.open('/pages/main/hotel/search')
    await app.says('未能获取到您的位置信息，已为您获取广州数据')
    await late()
    await expect(app.cards.first()).toContainText('广州')
  })

  test('where the network’s address lies in no city, the lists show 广州, and only the phone tells where it is', async ({
    app,
    context,
  }) => {
    await app.reply('Home/GetIP', { lon: 104, lat: 35, city: '' }, Infinity)
    await app.open(HOME, { as: REGULAR })
    await expect(app.cards.first()).toContainText('广州')
    await tab(app, '旅游套票')
    await expect(app.cards.first()).toContainText('从化')
    await app.goTo('/pages/travelAround/list')
    await expect(app.cards.first()).toBeVisible()
    await app.back()
    await tab(app, '酒店')

    await app.tap('广州市')
    await app.tap('杭州')
    await expect(app.cards.first()).toContainText('杭州')
    expect(app.sent('Hotel/NearSale').at(-1), 'not measured from 广州').not.toHaveProperty('lat')

    await app.open('/pages/tabBar/ticketPackage/index')
    await expect(app.cards.first()).toContainText('从化')
    await tab(app, '酒店')
    await context.grantPermissions(['geolocation'])
    await context.setGeolocation({ latitude: 30.25, longitude: 120.16 })
    await app.tap('搜索酒店')
    await expect(app.cards.first()).toContainText('杭州')
    await app.back()
    // The place is shared between pages. What the search learned from the phone must reach both
    // tabs, although each had already been drawn with another city.
    for (const name of ['酒店', '旅游套票']) {
      await tab(app, name)
      await expect(app.cards.first()).toContainText('杭州')
    }
  })

  test('a refused question leaves the place that the network has told meanwhile', async ({ app, page }) => {
    await page.addInitScript(() => {
      // Keeps the error callback as a global `refuse`, so the test can decline after the network
      // has answered.
      navigator.geolocation.getCurrentPosition = (_, refuse) => Object.assign(window, { refuse })
    })
    await app.reply('Home/GetIP', { lon: 120.16, lat: 30.25, city: '杭州', regionName: '浙江' })
    const late = await app.hold('Home/GetIP')
    await app.open(HOME)
    await app.tap('搜索酒店')
    await app.sees('定位中')
    await late()
    // Home lies under the search page by now, so it is found by its own address and not through
    // the top page.
    await expect(page.locator(`[data-page="${HOME}"]`)).toContainText('杭州')
    await page.evaluate('refuse()')
    await expect(app.cards.first()).toContainText('杭州')
  })

  test('partner tiles open only for a traveller with links; a link brings its referrer and its offer', async ({
    app,
  }) => {
    for (const entry of ['美团外卖', '携程联盟', '话费充值']) {
      await app.open(HOME)
      await app.tap(entry)
      await app.at('/pages/login/user-login', { url: HOME })
    }

    // The scene is encoded twice: `fk_user_id%253D12` becomes `fk_user_id%3D12` and then
    // `fk_user_id=12`. The stored referrer 5 has to give way to it, as the 12 in the sent Sid
    // shows.
    await app.open(`${HOME}?exclushow=1&scene=fk_user_id%253D12`, { as: REGULAR, stored: { SaleUserId: 5 } })
    await app.tap('关闭', app.top)
    await expect(async () => {
      await app.tap('美团外卖')
      await expect(app.top).toHaveAttribute('data-page', '/pages/outerLink/filmlink', { timeout: 300 })
    }).toPass()
    await expect(app.top.frameLocator('iframe').getByRole('heading')).toHaveText('美团外卖')
    expect(app.sent('Meituan/GenerateLink')[0]).toMatchObject({ Sid: '{"a":"12","b":1001}', Region: '广东,广州,' })
    expect(await app.storage()).not.toHaveProperty('exclushow')
  })
})

test('a web view shows web addresses only, and takes orders only from the app’s own pages', async ({
  app,
  baseURL,
}) => {
  const show = (address: string) => app.open(`/pages/web-view/index?src=${encodeURIComponent(address)}`)
  await show('javascript:alert(1)')
  await expect(app.top.getByText('未能找到相关数据')).toBeVisible()
  await expect(app.top.locator('iframe')).toHaveCount(0)

  // The message goes out before the word is written, so seeing `sent` proves that the app has been
  // given the order and has not followed it.
  const script = `parent.postMessage({ redirectTo: '/pages/login/policy' }, '*'); document.write('sent')`
  await app.page.route('https://outside.test/**', route =>
    route.fulfill({ contentType: 'text/html', body: `<body><script>${script}</script>` }),
  )
  // `show` encodes the address, which keeps `&b=2` a part of `src` instead of a parameter of the
  // web view.
  await show('https://outside.test/?a=1&b=2')
  await expect(app.top.frameLocator('iframe').getByText('sent')).toBeVisible()
  await app.at('/pages/web-view/index', { src: 'https://outside.test/?a=1&b=2' })

  // A page from the app's own origin is obeyed: it leads on to the sign-in and hands its code
  // over.
  await show(`${baseURL}/hybrid/html/getcode.html?code=abc`)
  await app.at('/pages/login/user-login', { code: 'abc' })
})

test('a picture at full size closes by a click and by Esc, where there are no fingers', async ({ app, page }) => {
  await app.open('/pages/main/hotel/comment?id=1')
  const picture = app.top.getByLabel('图片预览')
  for (const close of [() => page.mouse.click(195, 420), () => page.keyboard.press('Escape')]) {
    await app.tap('查看图片')
    await expect(picture.locator('img').first()).toBeVisible()
    await close()
    await expect(picture).toHaveCount(0)
  }
})

test('the installed app has the phone show outside pages, and goes back once that is over', async ({ app, page }) => {
  await app.open(HOME)
  await page.evaluate(() => {
    // Notes what was asked and returns a promise that stays open until `finish` is called, like a
    // phone that is still showing the page.
    const call = (...asked: unknown[]) => new Promise(finish => Object.assign(window, { asked, finish }))
    Object.assign(window, { VennoraNative: { call } })
  })
  await app.goTo('/pages/outerLink/filmlink?url=https://outside.test/')
  await expect
    .poll(() => page.evaluate(() => Reflect.get(window, 'asked')))
    .toEqual(['showWebPage', { url: 'https://outside.test/' }])
  await app.at('/pages/outerLink/filmlink')
  await expect(app.top.locator('iframe')).toHaveCount(0)
  // Until now the app had to wait on the page without a frame. Settling the promise tells it that
  // the outside page is closed, and it returns home by itself.
  await page.evaluate('finish()')
  await app.at(HOME)
})

test('a newer version is offered at the start', async ({ app }) => {
  await app.reply('home/AppUpdateConfig', { versionCode: '99.0.0', downloadUrl: 'https://example.test/app.apk' })
  await app.open(HOME)
  // Declining must be enough to go on: the hotels are expected right after it.
  await app.answer('V99.0.0', '暂不更新')
  await expect(app.cards).toHaveCount(10)
})
