/*
 * Drives a traveller through the order pages with Playwright: the centre that shows one kind of
 * order at a time, the lists of a single kind and the details pages. The helpers on top open a
 * page and locate cards by the state they show; the tests then tap, answer dialogs and go back.
 * What happens on the seller's side comes from `app.sandbox` or `app.desk`, and single replies are
 * replaced, refused, held or dropped by endpoint. Results are checked twice over, in the states on
 * screen and in the requests that `app.sent` has recorded. Within a test the sandbox remembers
 * what was done to an order, so the order of the steps matters.
 */
import type { Locator, Route } from '@playwright/test'
import { App, expect, REGULAR, test, VIP } from '../app'

const CENTRE = '/pages/user/my/allOrder'
const HOTEL_LIST = '/pages/user/order/hotel-order-list'
const HOTEL_DETAILS = '/pages/user/order/hotel-order-details'
const GOODS_LIST = '/pages/user/order/store-order-list'
const GOODS_DETAILS = '/pages/user/order/store-order-details'
const HOTEL_ORDERS = 'ManageUser/ManageUserList'

/**
 * On a list this gives one element per card, in list order, so an array passed to `toHaveText`
 * checks the number of cards too. On a details page it is compared with a single string, which
 * requires exactly one match.
 */
const states = (app: App) => app.top.locator('[data-status]')
/**
 * Locators are evaluated anew on use. Once an order has changed its state, the same call finds the
 * next card in the old state, or none.
 */
const card = (app: App, state: string) =>
  app.cards.filter({ has: app.page.locator('[data-status]').getByText(state, { exact: true }) }).first()
const buttons = (scope: Locator) => scope.locator('footer').getByRole('button')

async function choose(app: App, kind: string) {
  // The name alone would also match buttons such as 取消订单 on the cards. `expanded: false` narrows
  // it to the closed picker, so the picker must not be open already.
  await app.top.getByRole('button', { name: /订单/, expanded: false }).click()
  await app.tap(kind, app.top.getByRole('group'))
}

/**
 * The centre is taken to start on 酒店订单, so that kind is not chosen again. The wait for a card
 * means this can't be used where the first load is refused or the list is empty.
 */
async function openCentre(app: App, kind = '酒店订单') {
  await app.open(CENTRE, { as: REGULAR })
  if (kind !== '酒店订单') await choose(app, kind)
  await expect(app.cards.first()).toBeVisible()
}

/** Opens the details of the card in this state, and gives the order's number. */
async function openDetails(app: App, state: string) {
  await card(app, state).getByRole('link').click()
  // The anchors accept an element that holds the 14 digits alone. `innerText` waits for it, so the
  // details have been rendered by the time this returns.
  return app.top.getByText(/^\d{14}$/).innerText()
}

/**
 * The id makes each row recognisable on screen: `hotelRow(3)` is order H3 of 第3家. With these
 * states the card offers 删除订单, which the paging tests rely on.
 */
const hotelRow = (id: number) => ({
  pk_id: id,
  order_no: `H${id}`,
  status: 5,
  OrderStatus: 6,
  Orderdetailes: { HotelName: `第${id}家` },
})

/**
 * Keeps the caller's array and slices it anew for each request. A test can therefore `splice` or
 * `unshift` rows between two requests to play a list that changes on the server.
 */
async function serveByPages(app: App, rows: object[]) {
  await app.intercept(
    HOTEL_ORDERS,
    route => {
      // The form carries the page as text. Page 2 gives the indexes 10 to 19; of 24 rows, page 3
      // holds the last four and page 4 is empty.
      const page = Number(route.request().postDataJSON().Page)
      return route.fulfill({ json: { StatusCode: 0, Data: rows.slice(page * 10 - 10, page * 10) } })
    },
    Infinity,
  )
}

async function scrollToLastPage(app: App) {
  await expect(async () => {
    // At the very end a further scroll would move nothing and fire no event. Going up 20 pixels
    // first lets each retry reach the end anew, until the toast says that no more pages follow.
    await app.top.locator('main').evaluate(main => main.scrollBy(0, -20))
    await app.scrollToEnd()
    expect(await app.toasts()).toContain('没有更多了！')
  }).toPass()
}

test.describe('a hotel order', () => {
  test('is followed from its payment to its deletion', async ({ app }) => {
    await openCentre(app)
    const newest = app.cards.first()
    await expect(newest).toContainText(
      /广州云栖江畔酒店入住：2027-03-15离开：2027-03-16房型：雅致大床房（无早）房间数：1/,
    )
    await expect(newest).toContainText('合计：￥299.9')
    await app.tap('去支付', newest)
    await app.at('/pages/pay/hotel-confirm')
    // The cashier's address is the source of both keys: the sandbox knows the order by its number,
    // the details page by its id. They must be read before the payment leaves this page.
    const { OrderNumber: number = '', OrderId = '' } = app.query()
    await app.tap('立即支付')
    await app.tap('下一步')
    await app.modal.getByRole('button').last().click()
    await app.at('/pages/main/hotel/payment-success')
    await app.back()
    await expect(states(app).first()).toHaveText('待确定')
    await expect(buttons(newest)).toHaveText(['取消订单', '催促订单'])

    // The same order is worded differently in the two places: after 确认订单 the details say 待入住 while
    // the card says 已确认. The step is taken while the list is open, so the details must read the
    // order afresh, and the list must show the new state on return.
    for (const [step, onDetails, onCard] of [
      ['确认订单', '待入住', '已确认'],
      ['办理入住', '已入住', '已入住'],
    ] as const) {
      await app.sandbox('desk/do', { number, step })
      await newest.getByRole('link').click()
      await app.at(HOTEL_DETAILS, { order: OrderId })
      await expect(states(app)).toHaveText(onDetails)
      await app.back()
      await expect(states(app).first()).toHaveText(onCard)
    }

    // The three targets take different keys: the review wants the order number, the invoice the
    // order id, and a new order only the hotel's id.
    for (const [label, route, query] of [
      ['去评价', '/pages/user/order/hotel-order-comment', { order: number, id: '1', roomid: '1010' }],
      ['开发票', '/pages/user/order/make-invoice', { id: OrderId, typeid: '1', type: '0' }],
      ['再来一单', '/pages/main/hotel/details', { id: '1' }],
    ] as const) {
      await app.tap(label, newest)
      await app.at(route, query)
      await app.back()
    }

    // The same button opened the review page above. With this reply the order counts as reviewed,
    // so the tap only shows a toast and the card turns to 已评价.
    await app.reply('ManageUser/IsRoomOrderComment', { status: 1 })
    await app.tap('去评价', newest)
    await app.says('该订单已评论过!')
    await expect(states(app).first()).toHaveText('已评价')
    await app.tap('删除订单', newest)
    await app.answer(/广州云栖江畔酒店\s入住：2027-03-15\s是否执行此操作/)
    await expect(app.cards).toHaveCount(4)
    // The reload shows that the order is gone from the service as well, not just taken off the
    // list on screen.
    await app.page.reload()
    await expect(states(app)).toHaveText(['待确定', '已确认', '已入住', '已退款'])
  })

  // After a refused refund the booking still stands, so its deletion asks with a warning; after a
  // granted one the plain question is enough.
  for (const [step, state, question] of [
    ['同意退款', '已退款', '是否执行此操作'],
    ['拒绝退款', '拒绝退款', '仍有效的预订删除后无法再查看'],
  ] as const)
    test(`is given up on its own page, and the hotel answers ${step}`, async ({ app }) => {
      await openCentre(app)
      const number = await openDetails(app, '已确认')
      await app.tap('申请退款')
      await app.answer('是否执行此操作')
      await app.answer('已提交退款申请')
      await expect(states(app)).toHaveText('退款审核中')
      await expect(app.top.getByRole('button', { name: '申请退款' })).toBeHidden()
      // Matching against an array of one also checks that a single cancellation was sent.
      expect(app.sent('ManageUser/CancelOrder')).toMatchObject([{ orderno: number, status: '2', type: '1' }])
      // The hotel answers while the details are on top, so the list below has to learn of it on
      // return. The order stays the third card, index 2, as only its state changes.
      await app.sandbox('desk/do', { number, step })
      await app.back()
      await expect(states(app).nth(2)).toHaveText(state)
      await expect(buttons(app.cards.nth(2))).toHaveText(['删除订单'])
      await app.tap('删除订单', app.cards.nth(2))
      // Declined with 暂不, because the next step opens this very order again.
      await app.answer(question, '暂不')
      await openDetails(app, state)
      await expect(states(app)).toHaveText(state)
    })

  test('goes to its own tab after a refusal, when it changed behind the list', async ({ app }) => {
    await app.open(`${HOTEL_LIST}?type=2`, { as: REGULAR })
    const number = await openDetails(app, '待确定')
    await app.sandbox('desk/do', { number, step: '拒单' })
    await app.back()
    await app.tap('取消订单')
    await app.answer('是否执行此操作')
    await app.answer('当前订单状态无法取消')
    // The refused cancellation must still take the row out of this tab, since the order no longer
    // belongs here; it is found as 已拒单 under 退款/售后.
    await expect(states(app)).toHaveCount(0)
    await app.tap('退款/售后')
    await expect(states(app)).toHaveText(['已拒单', '已退款'])
  })

  test('is not offered for payment again after a refused one, when it was cancelled elsewhere', async ({
    app,
    page,
  }) => {
    await app.open(`${HOTEL_LIST}?type=1`, { as: REGULAR })
    await app.tap('去支付')
    await app.tap('立即支付')
    // A second page in the same browser context shares cookies and local storage, so it acts for
    // the same traveller without signing in. The payment sheet of the first page is already open,
    // so only the payment step itself can discover the cancellation.
    const other = new App(await page.context().newPage())
    await other.goTo(`${HOTEL_LIST}?type=1`)
    await other.tap('取消订单')
    await other.answer('是否执行此操作')
    await other.answer('订单已取消')
    await app.tap('下一步')
    await app.answer('订单已取消，无法支付')
    await app.at(HOTEL_DETAILS)
    await app.back()
    await app.sees('您还没有相关的订单')
  })

  test('is not below its own twin once it was paid from there', async ({ app }) => {
    await openCentre(app)
    await openDetails(app, '待付款')
    await app.tap('去支付')
    await app.pay()
    await app.tap('查看订单')
    await app.at(HOTEL_DETAILS)
    await expect(states(app)).toHaveText('待确认')
    // One step back has to reach the centre. If the details page that was opened first were still
    // underneath, the traveller would meet the same order there in its old state.
    await app.back()
    await app.at(CENTRE)
  })

  test('is not offered for payment again just after it was paid, and is unknown to others', async ({ app }) => {
    await openCentre(app)
    await openDetails(app, '待付款')
    await expect(states(app)).toHaveText('未支付')
    await expect(app.top.getByRole('button', { name: '去支付' })).toBeVisible()
    // The order was not paid here; `pay=true` alone makes the page say 待确认 instead of 未支付 and
    // withhold the buttons for paying, cancelling and refunding.
    const address = `${HOTEL_DETAILS}?order=${app.query().order}&pay=true`
    await app.open(address)
    await expect(states(app)).toHaveText('待确认')
    await expect(app.top.getByRole('button', { name: /支付|取消|退款/ })).toHaveCount(0)
    await app.open(address, { as: VIP })
    await expect(app.top.getByText('订单不存在')).toBeVisible()
  })

  test('is deleted on its own page once it is reviewed', async ({ app }) => {
    await openCentre(app)
    await openDetails(app, '已入住')
    await app.refuse('ManageUser/IsRoomOrderComment', '繁忙')
    // After a refusal the order is read anew, and in the sandbox it is not reviewed.
    const readAnew = app.page.waitForResponse(/RoomOrderDetail/i)
    // The wait for the response was set up before this tap, as a quick reply could otherwise pass
    // unnoticed.
    await app.tap('去评价')
    await app.says('该订单不能评论')
    // This reading still calls the order unreviewed. If it ended after the next tap, it could
    // overwrite the 已评论 expected below.
    await (await readAnew).finished()
    // The status is text here and a number in the test of the whole journey; both must count as
    // reviewed.
    await app.reply('ManageUser/IsRoomOrderComment', { status: '1' })
    await app.tap('去评价')
    await expect(states(app)).toHaveText('已评论')
    await app.tap('删除订单')
    await app.answer('是否执行此操作')
    await expect(states(app)).toHaveText('订单已删除')

    // Nothing was changed elsewhere: the page must not ask for an order that is gone.
    const { length } = app.sent('ManageUser/RoomOrderDetail')
    await app.lookAway()
    await expect(app.modal).toBeHidden()
    // Compared with the count taken just before, since the steps above have already asked for this
    // order several times.
    expect(app.sent('ManageUser/RoomOrderDetail')).toHaveLength(length)
  })
})

test.describe('the centre', () => {
  test('shows every kind, with the way to its cashier and its details', async ({ app }) => {
    await openCentre(app)
    // kind, its states, a text of its first card, the cashier and the details with their keys
    for (const [kind, shown, text, cashier, details] of [
      [
        '预售订单',
        '未支付 待消费 待消费 已消费',
        '总价：198',
        'pay/presell-confirm?order=27',
        'presell-order/details?id=',
      ],
      ['周边游订单', '未支付 已支付 退款申请中 已使用', '订单金额：￥59.7', 'pay/around-confirm?OrderId='],
      ['套票订单', '未付款 未使用 已拒单 已消费', '实付：¥', 'pay/tPackage-confirm?orderId=', 'orderDetail?orderId='],
      ['商城订单', '未支付 待发货 待收货 退款申请中 已确定', '数量 x3', 'mall/order/confirm?id=', 'order-details?id='],
      [
        '旅游订单',
        '未支付 已支付 待收货 已消费 已退款',
        '合计：￥536',
        'confirm?OrderNumber=27',
        'details?OrderNumber=27',
      ],
      ['机票订单', '待支付 待出票 出票完成 改签完成 出票完成', '航班：CZ3401', 'confirm?order=27', 'details?order=27'],
      [
        '微商城订单',
        '未支付 待确认 已确认 退款审核中 已消费',
        '￥476',
        'tiny-confirm?OrderNumber=',
        'details?OrderNumber=',
      ],
      [
        '期卡订单',
        '未付款 已付款 已取消',
        '下单时间：2027-03-10 13',
        'card-confirm?orderid=',
        'order-details?orderid=',
      ],
      ['兑换订单', '未使用 未使用 已使用', '总价：600积分'],
    ] as [string, string, string, string?, string?][]) {
      await choose(app, kind)
      // An array given to `toContainText` is matched in order against parts of the texts and
      // tolerates further cards, unlike `toHaveText`, which needs the same number.
      await expect(states(app)).toContainText(shown.split(' '))
      const first = app.cards.first()
      await expect(first).toContainText(text)
      for (const [target, address] of [
        [first.getByRole('button', { name: /支付/ }), cashier],
        [first.getByRole('link'), details],
      ] as const) {
        // Some kinds have no address for the cashier or the details; 兑换订单 has neither, so only its
        // cards are checked.
        if (!address) continue
        await target.click()
        // The question mark is escaped and at least one more digit is required: `confirm?order=27`
        // becomes `confirm\?order=27\d+`. The pattern is not anchored, so the beginning of the
        // path may be left out in the table.
        await expect(app.page).toHaveURL(new RegExp(`${address.replace('?', '\\?')}\\d+`))
        await app.back()
      }
    }
  })

  test('opens on a tab, forgets it with the kind, and never shows a late reply', async ({ app }) => {
    await app.open(`${CENTRE}?type=3`, { as: REGULAR })
    await expect(states(app)).toHaveText(['已确认'])
    await expect(app.top.getByRole('tab', { selected: true })).toHaveText('已确认')
    // Later pages are filtered out because the list may go on loading by itself. What remains must
    // be a single first request, already with the tab from the address.
    expect(app.sent(HOTEL_ORDERS).filter(form => form.Page === '1')).toMatchObject([{ type: '3', PageSize: '10' }])
    // The reply for 商城订单 is held until the traveller is back on 酒店订单. Released then, it is out of
    // date and must not replace the hotel cards.
    const release = await app.hold('ManageUser/MallOrderList')
    await choose(app, '商城订单')
    await choose(app, '酒店订单')
    await release()
    await expect(states(app)).toHaveText(['待付款', '待确定', '已确认', '已入住', '已退款'])
    await expect(app.top.getByRole('tab', { selected: true })).toHaveText('全部')

    // Tapping the current kind opens the picker. Going back must close just that, and leave the
    // centre on screen.
    await app.tap('酒店订单')
    await app.back()
    await expect(app.top.getByRole('group')).toBeHidden()
    await app.at(CENTRE)
  })

  test('keeps its kind over a reload', async ({ app }) => {
    await openCentre(app, '商城订单')
    await app.page.reload()
    await expect(app.top.getByRole('button', { name: '商城订单' })).toBeVisible()
    // Choosing the first kind again has to be remembered too; otherwise the second reload would
    // bring 商城订单 back.
    await choose(app, '酒店订单')
    await app.page.reload()
    await expect(states(app)).toHaveText(['待付款', '待确定', '已确认', '已入住', '已退款'])
  })

  test('a double tap in the picker does not reach the tab that appears below it', async ({ app }) => {
    await app.keepMotion()
    await openCentre(app, '商城订单')
    await app.tap('商城订单')
    // Both clicks land on the same spot, and the first one closes the picker. If the second got
    // through to the tabs, another tab than 全部 would be selected.
    await app.top.getByRole('group').getByText('酒店订单').dblclick({ delay: 30 })
    await expect(app.top.getByRole('group')).toBeHidden()
    await expect(app.top.getByRole('tab', { selected: true })).toHaveText('全部')
  })

  test('drops the last order of a tab when it has moved on', async ({ app }) => {
    await app.open(`${CENTRE}?type=2`, { as: REGULAR })
    // The argument is evaluated first: the details are open before the hotel confirms the order,
    // so the change happens behind the list.
    await app.sandbox('desk/do', { number: await openDetails(app, '待确定'), step: '确认订单' })
    await app.back()
    await expect(app.top.getByText('您还没有相关的订单')).toBeVisible()
  })

  test('pages on without losing a row that a deletion moved up, also while the next page is under way', async ({
    app,
  }) => {
    const rows = Array.from({ length: 24 }, (_, index) => hotelRow(index + 1))
    await serveByPages(app, rows)
    await openCentre(app)
    // Set up only after the first page has arrived, so the request it holds is the one for page 2
    // that the scroll sets off.
    const nextPage = await app.hold(HOTEL_ORDERS)
    await app.scrollToEnd()
    // The first round deletes while page 2 is still held and releases it afterwards; the second
    // has nothing to release and deletes under ordinary conditions.
    for (const release of [nextPage, () => {}]) {
      await app.reply('ManageUser/DeleteOrder', null)
      await app.tap('删除订单', app.cards.nth(1))
      // The row goes before the question is answered, so a request that follows the deletion sees
      // the shorter list. Page 2 used to start with 第11家; now that row is the last of page 1, and
      // simply asking for page 2 would skip it.
      rows.splice(1, 1)
      await app.answer('是否执行此操作')
      // 第3家 is expected in the first round and 第4家 in the second, as each deletion moves the next
      // row up to index 1.
      await expect(app.cards.nth(1)).toContainText(rows[1]!.Orderdetailes.HotelName)
      await release()
    }
    await scrollToLastPage(app)
    await expect(app.cards.locator('h3')).toHaveText(rows.map(row => row.Orderdetailes.HotelName))
  })

  test('does not bring a removed order back while the service still lists it', async ({ app }) => {
    const rows = Array.from({ length: 14 }, (_, index) => hotelRow(index + 1))
    await serveByPages(app, rows)
    await openCentre(app)
    await app.reply('ManageUser/DeleteOrder', null)
    await app.tap('删除订单', app.cards.first())
    await app.answer('是否执行此操作')
    await app.says('删除成功')
    await scrollToLastPage(app)
    // `rows` still holds all 14, so the service keeps sending 第1家. The list must leave it out by
    // itself and show the other 13.
    await expect(app.cards.locator('h3')).toHaveText(rows.slice(1).map(row => row.Orderdetailes.HotelName))
  })

  test('asks for the first page again after a refresh that failed', async ({ app }) => {
    await openCentre(app)
    await scrollToLastPage(app)
    await app.tap('去支付', app.cards.first())
    await app.pay()
    await app.at('/pages/main/hotel/payment-success')
    await app.drop(HOTEL_ORDERS, 2)
    await app.back()
    await expect(app.top.getByRole('button', { name: '重新加载' })).toBeAttached()
    const { length } = app.sent(HOTEL_ORDERS)
    await app.scrollToEnd()
    // After the failed refresh, one scroll to the end may ask once, not over and over.
    await expect.poll(() => app.sent(HOTEL_ORDERS)).toHaveLength(length + 1)
    // Not a tap: scrolling down to the button would ask once more.
    await app.top.getByRole('button', { name: '重新加载' }).dispatchEvent('click')
    // Only the first page holds the order that was just paid. Had the list gone on with a later
    // page instead, this card would still show its old state.
    await expect(states(app).first()).toHaveText('待确定')
  })

  test('keeps all its rows in place on a return, until as many have been read again', async ({ app }) => {
    const rows = Array.from({ length: 24 }, (_, index) => hotelRow(index + 1))
    await serveByPages(app, rows)
    await openCentre(app)
    await scrollToLastPage(app)
    let release = () => {}
    // The executor runs at once, so `release` is the promise's resolver from here on; the empty
    // function above only satisfies the compiler.
    const gate = new Promise<void>(resolve => (release = resolve))
    const slowSecondPage = async (route: Route) => {
      if (route.request().postDataJSON().Page === '2') await gate
      // `fallback` passes the request on to the handler of `serveByPages`, which slices the rows
      // only then, after the gate has opened.
      await route.fallback()
    }
    await app.intercept(HOTEL_ORDERS, slowSecondPage, Infinity)
    await app.cards.nth(20).getByRole('link').click()
    await app.at(HOTEL_DETAILS)
    const firstPage = app.page.waitForResponse(/ManageUserList/i)
    await app.back()
    await (await firstPage).finished()
    await expect.poll(() => app.sent(HOTEL_ORDERS).at(-1)!.Page).toBe('2')
    // Only ten rows have been read again at this point. Cutting the list down to them would take
    // away the place of the 21st card, from which the traveller left.
    await expect(app.cards).toHaveCount(24)
    // One more moves the tenth onto the second page.
    rows.unshift(hotelRow(25))
    // With 第25家 in front, page 2 now runs from 第10家 to 第19家, although 第10家 already came with page
    // 1. The list must show it once.
    release()
    await expect.poll(() => app.sent(HOTEL_ORDERS).at(-1)!.Page).toBe('3')
    await expect(app.top.getByText('数据加载中...')).toBeHidden()
    // The first page was read before 第25家 was added, so that row is not expected; the other 24
    // must be there in order, without a gap or a repeat.
    await expect(app.cards.locator('h3')).toHaveText(rows.slice(1).map(row => row.Orderdetailes.HotelName))
  })

  test('after a refusal it asks again only when it is told to', async ({ app }) => {
    const DEALS = 'Jutk/LLYOrderList'
    await openCentre(app, '周边游订单')
    // They come four to a page.
    await app.refuse(DEALS, '系统繁忙', 1, Infinity)
    await app.scrollToEnd()
    await app.answer('系统繁忙')
    const { length } = app.sent(DEALS)
    // The three moves add up to zero, so the list ends where it began. Waiting for the scroll
    // event after each keeps the browser from merging them into one, and none of them may send a
    // request.
    await app.top.locator('main').evaluate(async main => {
      for (const distance of [-40, 20, 20]) {
        main.scrollBy(0, distance)
        await new Promise(scrolled => main.addEventListener('scroll', scrolled, { once: true }))
      }
    })
    await app.tap('重新加载')
    await app.answer('系统繁忙')
    // The one additional request is that of the tap on 重新加载.
    expect(app.sent(DEALS)).toHaveLength(length + 1)
  })

  test('a slow refresh does not undo what the user did meanwhile', async ({ app }) => {
    await openCentre(app, '周边游订单')
    await app.tap('去支付')
    await app.at('/pages/pay/around-confirm')
    // Read before the refund, delivered after it.
    let read: (deliver: () => Promise<void>) => void
    const older = new Promise<() => Promise<void>>(resolve => (read = resolve))
    // Fetches the real reply at once but hands the test a function to deliver it. Awaiting `older`
    // thus guarantees that the reply was made before the refund was requested.
    await app.intercept('jutk/LLYOrderList', async route => {
      const response = await route.fetch()
      read(() => route.fulfill({ response }))
    })
    await app.back()
    const deliver = await older
    await app.tap('申请退款')
    await app.answer('是否确认申请退款')
    await app.says('退款申请已提交')
    await deliver()
    await expect(app.top.getByText('数据加载中...')).toBeHidden()
    // The late reply still lists this order as paid; the state that the refund has set must
    // survive it.
    await expect(states(app).nth(1)).toHaveText('退款申请中')
  })

  test('a check opens nothing for whoever has left, which a look at another app is not', async ({ app }) => {
    await app.open(`${CENTRE}?type=4`, { as: REGULAR })
    const check = 'ManageUser/IsRoomOrderComment'
    const release = await app.hold(check)
    await app.tap('去评价')
    await openDetails(app, '已入住')
    // The reply arrives while another page is on top, so it must not open the review. The button
    // has to be usable again all the same, hence the check for `dim` after going back.
    await release()
    await app.back()
    await expect(app.top.getByRole('button', { name: '去评价' })).not.toContainClass('dim')
    await app.at(CENTRE)

    const releaseNext = await app.hold(check)
    await app.tap('去评价')
    // This time the traveller stays on the same page and merely looks at another app, so the held
    // reply still leads to the review.
    await app.lookAway()
    await releaseNext()
    await app.at('/pages/user/order/hotel-order-comment')
  })

  test('tells of a refused list of deals, and stops at their page count', async ({ app }) => {
    await openCentre(app)
    await app.refuse('jutk/LLYOrderList', '合作方维护中')
    // Chosen directly rather than through `openCentre`, which would wait for a card that the
    // refusal keeps away.
    await choose(app, '周边游订单')
    await app.answer('合作方维护中')
    await app.tap('重新加载')
    await expect(async () => {
      await app.scrollToEnd()
      expect(await app.toasts()).toContain('没有更多了！')
    }).toPass()
    await expect(app.cards).toHaveCount(5)
    // The refused request, its repetition and the second page: five deals at four to a page end
    // there, and no third page is asked for.
    expect(app.sent('jutk/LLYOrderList').map(form => form.page)).toEqual(['1', '1', '2'])
  })

  test('opens the change of a flight only when the airline allows it', async ({ app }) => {
    await openCentre(app, '机票订单')
    await app.tap('改签', app.cards.last())
    await app.answer('航班已起飞，无法改签')
    await app.tap('改签', app.cards.nth(2))
    await app.at('/pages/airTicket/order/rescheduling')
    // Index 1, because the first search belongs to the flight whose change was refused.
    expect(app.sent('Flight/ChangeSearch')[1]).toMatchObject({ orderNo: app.query().order, changeDate: '2027-03-10' })
  })

  for (const [kind, check, route] of [
    ['旅游订单', 'ZIV_Exhibition/IsProductComment', '/pages/travel/order/order-comment'],
    ['微商城订单', 'Fun/IsProductComment', '/pages/recreation/order/comment'],
  ] as const)
    test(`asks before the review of a ${kind}`, async ({ app }) => {
      await openCentre(app, kind)
      await app.tap('去评价')
      await app.at(route)
      await app.back()
      await app.reply(check, { success: false, Message: '已经评价过' })
      await app.tap('去评价')
      await expect(app.page.getByText('已经评价过')).toBeVisible()
      // The refusal also withdraws the button from the card, so the review can't be tried again
      // from there.
      await expect(card(app, '已消费').getByText('去评价')).toBeHidden()
    })

  test('shows the reservations of a voucher and pays a supplement', async ({ app }) => {
    await openCentre(app, '预售订单')
    const byPhone = app.cards.nth(2)
    await app.tap('线上预约', byPhone)
    await app.tap('查看详情', byPhone)
    await expect(byPhone).toContainText('暂无预约')
    await expect(byPhone).toContainText('预约电话: 020-81230732')
    // 查看详情 works as a switch: the first tap opened the reservations, this one closes them.
    await app.tap('查看详情', byPhone)
    await expect(byPhone).not.toContainText('暂无预约')
    await app.tap(/^订单编号/, byPhone)
    await app.at('/pages/recreation/presell-order/details')
    await app.sees('预约电话: 020-81230732')
    await expect(app.top).not.toContainText('线上预约')
    await app.back()

    const voucher = app.cards.nth(1)
    await app.tap('线上预约', voucher)
    await app.at('/pages/recreation/order/online-booking')
    await app.back()
    await app.tap('查看详情', voucher)
    await expect(voucher).toContainText('2027-03-14 您已线上预约成功 1 份，不可更改或取消！')
    await expect(voucher).toContainText('2027-03-27 您已线上预约 1 份，等待商家确认！')
    await app.tap('去支付', voucher)
    await app.tap('下一步')
    await app.modal.getByRole('button').last().click()
    await app.at('/pages/recreation/order/presell-list')
    expect(app.sent('Pay/GoPay')).toMatchObject([{ OrderType: '10', OrderNumber: expect.stringMatching(/^\d{14}$/) }])
  })
})

test.describe('an action asks first, keeps the order when refused, and runs once', () => {
  const CARD = 'LimitedTimeMembershipCard/CancelLimitedTimeMembershipCardOrderAsync'
  // By kind: the card's state, its button, the question, the endpoint, what is said, and the new state unless it goes.
  const actions: Record<string, [string, string, string, string, string, string?][]> = {
    酒店订单: [['待付款', '取消订单', '是否执行此操作', 'ManageUser/CancelOrder', '订单已取消']],
    商城订单: [
      ['待收货', '确定收货', '是否确定收货', 'Porder/ConfirmReceipt', '收货成功'],
      ['未支付', '取消订单', '是否取消该订单', 'ManageUser/CancelPOrder', '订单已取消'],
    ],
    旅游订单: [
      ['已支付', '取消订单', '是否取消订单？', 'ZIV_Exhibition/ClearOrder', '已提交退款申请，请等待审核'],
      ['待收货', '确认收货', '是否确认收货？', 'ZIV_Exhibition/ConfirmReceipt', '收货成功', '已消费'],
    ],
    微商城订单: [
      ['已确认', '申请退款', '确定要退款？', 'Fun/ConfirmFunOrder', '申请成功'],
      ['已消费', '删除订单', '确定删除该订单？', 'Fun/ConfirmFunOrder', '删除成功'],
    ],
    期卡订单: [
      ['已付款', '删除订单', '确定删除该订单？', CARD, '删除成功'],
      ['未付款', '取消订单', '是否取消订单？', CARD, '取消成功'],
    ],
    预售订单: [['未支付', '取消订单', '是否取消该订单？', 'presell/CancelPresellorder', '取消成功', '已取消']],
    周边游订单: [
      ['已支付', '申请退款', '是否确认申请退款', 'jutk/LLYRefundOrder', '退款申请已提交', '退款申请中'],
      ['未支付', '删除订单', '是否确认删除', 'jutk/LLYOrderSetNoShow', '删除成功'],
    ],
    套票订单: [
      ['未使用', '申请退款', '是否确认申请退款', 'ZIV_TouristTicket/CancelHotelOrder', '退款申请已提交', '退款审核中'],
      ['已拒单', '删除订单', '是否确认删除该订单', 'ZIV_TouristTicket/DeleteHotelOrder', '删除成功'],
    ],
  }

  for (const [kind, steps] of Object.entries(actions))
    test(kind, async ({ app }) => {
      for (const [state, label, question, path, said, next] of steps) {
        await openCentre(app, kind)
        // At the end of the list, where a removal makes the page scroll. The deals come four to a page.
        await app.scrollToEnd()
        // The second page has to be in before the states are noted, because `allTextContents`
        // takes what is there without waiting.
        if (kind === '周边游订单') await expect(app.cards).toHaveCount(5)
        const before = await states(app).allTextContents()
        // Counted from here because two steps of a kind may share an endpoint, as both
        // cancellations of 期卡订单 do.
        const calls = app.sent(path).length
        const button = card(app, state).getByRole('button', { name: label })
        await button.click()
        await expect(app.modal.getByRole('heading')).toHaveText(label)
        await app.answer(question, '暂不')

        await app.refuse(path, '暂时无法办理')
        await button.click()
        await app.answer(question)
        await app.answer('暂时无法办理')
        await expect(states(app)).toHaveText(before)

        const release = await app.hold(path)
        await button.click()
        await app.answer(question)
        // A dispatched event reaches the button even where a real tap would be blocked. While the
        // first request is held, it must not start another.
        await button.dispatchEvent('click')
        await release()
        // Some kinds report success in a toast and others in a dialog, so both are read; a dialog
        // has to be closed before the list is checked.
        const told = async () => [...(await app.toasts()), ...(await app.modal.allTextContents())].join()
        await expect.poll(told).toContain(said)
        if (await app.modal.isVisible()) await app.answer(said)
        // Builds the expected list from the old one: for 预售订单 未支付 becomes 已取消 in its place, while
        // for 酒店订单 待付款 disappears and four of the five states remain. `indexOf` takes the first
        // match, just as `card` does.
        await expect(states(app)).toHaveText(before.toSpliced(before.indexOf(state), 1, ...(next ? [next] : [])))
        // One call was refused and one succeeded. Neither the declined question nor the repeated
        // click may add to them.
        expect(app.sent(path)).toHaveLength(calls + 2)
      }
    })
})

for (const [kind, state, loss] of [
  ['期卡订单', '未付款', '已付款的期卡删除后无法再使用'],
  ['套票订单', '已发货', '仍有效的预订删除后无法再查看，如需退款，请先申请退款'],
] as const)
  test(`${kind}: a deletion says what is lost, in the list and on the order’s own page`, async ({ app }) => {
    await openCentre(app, kind)
    // The 套票订单 needs an order that has been sent out, so an unused one is moved to 已发货 first. The
    // centre is opened again to read the new state.
    if (kind === '套票订单') {
      const [number = ''] = /\d{14}/.exec(await card(app, '未使用').innerText()) ?? []
      await app.desk(number, '发货')
      await openCentre(app, kind)
    }
    await app.tap('删除订单', card(app, state))
    // Declined, as the same order is needed for the question on its own page.
    await app.answer(loss, '暂不')
    await card(app, state).getByRole('link').click()
    await app.tap('删除订单')
    await app.answer(loss, '暂不')
  })

test.describe('the lists of one kind', () => {
  test('hotel orders: no tab is marked for all of them, and the last one leaves the hint', async ({ app }) => {
    await app.open(HOTEL_LIST, { as: REGULAR })
    await expect(app.cards).toHaveCount(5)
    // Without a `type` in the address the list shows all orders, and no tab stands for that here,
    // unlike 全部 among the goods orders.
    await expect(app.top.getByRole('tab', { selected: true })).toHaveCount(0)
    await app.top.getByRole('tab', { name: '待付款' }).click()
    await app.tap('取消订单')
    await app.answer('是否执行此操作')
    await app.answer('订单已取消')
    await expect(app.top.getByText('您还没有相关的订单')).toBeVisible()

    // It has no state text now, and must not pass for a booking that stands.
    await app.tap('退款/售后')
    await expect(states(app)).toHaveText(['', '已退款'])
    await expect(app.cards.first().locator('footer')).toHaveCSS('filter', 'grayscale(1)')
    await expect(app.cards.last().locator('footer')).toHaveCSS('filter', 'none')
  })

  test('goods orders: by group, and on their own page by supplier', async ({ app }) => {
    await app.open(GOODS_LIST, { as: REGULAR })
    await expect(app.top.getByRole('tab', { selected: true })).toHaveText('全部')
    await openDetails(app, '未支付')
    await app.at(GOODS_DETAILS)
    // The goods are grouped under their suppliers, so two supplier headings come before that of
    // the order information.
    await expect(app.top.locator('h3')).toHaveText(['岭南茶舍', '栖居生活馆', '订单信息'])
    await app.tap('取消订单')
    await app.answer('是否取消该订单')
    await app.answer('订单已取消')
    await expect(states(app)).toHaveText('订单已删除')
    await expect(app.top.getByRole('button', { name: '支付' })).toBeHidden()

    await app.open(`${GOODS_LIST}?type=3`)
    await expect(states(app)).toHaveText(['待收货'])
    await openDetails(app, '待收货')
    // Again the wording differs by page: the list calls this order 待收货, its own page 已发货.
    await expect(states(app)).toHaveText('已发货')
    await expect(app.top.getByText('总价：389.7元')).toBeVisible()
    await app.tap('确定收货')
    await app.answer('是否确定收货')
    await app.answer('收货成功')
    await expect(states(app)).toHaveText('已确定')
  })

  for (const [name, list] of Object.entries({
    hotel: HOTEL_LIST,
    goods: GOODS_LIST,
    travel: '/pages/travel/order/list',
    venue: '/pages/recreation/order/list',
  }))
    test(`${name} orders: the list learns of a payment made on the page above`, async ({ app }) => {
      // Evaluated anew at each use: one unpaid order before the payment, none after the return,
      // whatever the button is called in the list at hand.
      const unpaid = app.cards.getByRole('button', { name: /支付/ })
      await app.open(list, { as: REGULAR })
      await expect(unpaid).toHaveCount(1)
      await unpaid.click()
      await app.pay()
      // The kinds have different result pages, so only the common part of their names is checked.
      await expect(app.top).toHaveAttribute('data-page', /success/)
      await app.back()
      await app.at(list)
      await expect(unpaid).toHaveCount(0)
    })

  test('a row may lack its details and a page its order; an ended login leads to the sign-in', async ({ app }) => {
    // A row that is null, one without details and one that is no object at all: the list must
    // still draw a card, with 无 and 0 in place of the absent values.
    await app.reply(HOTEL_ORDERS, [null, { pk_id: 1, Orderdetailes: null }, 'x'])
    await app.open(HOTEL_LIST, { as: VIP })
    await expect(app.cards.first()).toContainText('入住：无离开：无房型：无（无早）房间数：0')
    await app.open(GOODS_DETAILS)
    await expect(app.top.getByText('订单不存在')).toBeVisible()
    await app.open(CENTRE, { stored: { LoginUserToken: 'ended' } })
    // The sign-in page receives the address that was asked for in `url`.
    await app.at('/pages/login/user-login', { url: CENTRE })
  })
})
