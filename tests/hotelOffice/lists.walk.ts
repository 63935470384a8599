/*
 * Walks through the lists of the hotel office: orders, refunds, shops, members, today's rooms and
 * bindings. Requests are held, refused or answered by hand, and the tests then compare both the
 * cards on screen and the form fields that were sent. Much of it concerns what a list keeps or
 * drops when a tab, a page or a reply changes. Requests that follow a tap or a scroll without a
 * visible sign are polled for.
 */
import { expect, test } from '../app'
import { openOffice } from './steps'

test('unpaid orders are reached behind a page of deleted ones, and keep their row when repriced', async ({ app }) => {
  await openOffice(app, 'order-list')
  await expect(app.cards.first()).toContainText('待确定')
  await app.intercept(
    'HotelAdmin/Order',
    route => {
      // `Page` is the index into `rows`: page 0 holds only a deleted order, page 1 the real one
      // and page 2 nothing. The list must read on although its first page shows no card.
      const page = Number(new URLSearchParams(route.request().postData()!).get('Page'))
      const rows = [[{ orderId: 1, del: 1 }], [{ orderId: 2, name: '后页的房', pro_number: 4, EnterDay: 2 }], []]
      return route.fulfill({ json: { StatusCode: 0, Data: rows[page] } })
    },
    3,
  )
  await app.tap('待付款')
  // `pro_number` counts rooms times nights, so 4 over 2 nights reads as 2 rooms. An array in
  // `toHaveText` also fixes the number of cards at one.
  await expect(app.cards).toHaveText([/后页的房.*2 间\s2 晚/])

  await app.tap('修改价格')
  await app.fill('请输入修改后的订单金额', '99')
  await app.reply('HotelAdmin/OrderHandle', { Message: '修改成功' })
  await app.tapFor('确定', '修改成功')
  await expect(app.cards).toHaveText([/总金额￥99/])
})

test('an order that was confirmed without an answer leaves the list', async ({ app }) => {
  await openOffice(app, 'order-list')
  // The number identifies the order even when the list moves, which `first()` would not.
  const number = /\d{14}/.exec((await app.cards.first().textContent())!)![0]
  // The confirmation gets no answer, so the user sees an error. The order must leave the list all
  // the same.
  await app.lose('HotelAdmin/OrderHandle')
  await app.tap('确认订单', app.card(number))
  await app.answer('是否确认订单？')
  await app.answer('出现错误')
  await expect(app.card(number)).toHaveCount(0)
})

test('a search ends with its tab among orders, and lasts among refunds', async ({ app }) => {
  const last = () => app.sent('HotelAdmin/Order').at(-1)
  await openOffice(app, 'order-list')
  await app.tap('查找')
  await app.fill('关键字：电话/订单号/姓名', '13500002001')
  await app.tap('确定查询')
  await expect(app.cards).toHaveText([/吴静/])
  await app.tap('已入住')
  // Changing the tab clears the keyword here, while the refunds below keep theirs when the tab
  // changes.
  await expect.poll(last).toMatchObject({ Status: '3', KeyWord: '' })

  await openOffice(app, 'manage-refund')
  await app.tap('查找')
  await app.fill('请输入查询关键字', '马骁')
  await app.tap('确定查询')
  await expect(app.top.getByRole('button', { name: '查找', exact: true })).toHaveText('查找马骁')
  await expect(app.cards).toHaveText([/房间数：1客人姓名：马骁/])
  await app.tap('拒绝退款')
  await app.fill('请输入退款理由', '已过时限')
  await app.tap('取消')
  // Opened again after a cancel to show that the typed reason is kept.
  await app.tap('拒绝退款')
  await expect(app.field('请输入退款理由')).toHaveValue('已过时限')
  await app.back()
  await app.tap('同意退款')
  // Backing out of the question sends nothing, so the check below finds a single request.
  await app.answer('全额原路返还', '取消退款')
  await app.tap('同意退款')
  await app.answer('全额原路返还', '确定退款')
  await app.answer('操作成功')
  expect(app.sent('HotelAdmin/OrderHandle')).toMatchObject([{ Status: '6', KeyWord: '' }])
  await app.tap('已处理')
  await expect(app.cards).toHaveText([/马骁/])
})

test('the next page of shops goes out with the text of the last search', async ({ app }) => {
  const shops = Array.from({ length: 10 }, (_, index) => ({ pk_id: index + 1, PoiName: `店${index}` }))
  await app.reply('HotelAdmin/SFun', shops)
  await openOffice(app, 'presell-bind')
  await expect(app.cards).toHaveCount(10)
  // Typed but never searched for, so page 2 must still go out with the empty keyword of page 1.
  await app.fill('娱乐商家id号或娱乐商家的名称', '温泉')
  await app.scrollToEnd()
  await expect.poll(() => app.sent('HotelAdmin/SFun')[1]).toMatchObject({ Page: '2', KeyWord: '' })
})

test('each column of members pages by itself', async ({ app }) => {
  await openOffice(app, 'member')
  await expect(app.page).toHaveTitle('酒店会员（总数：29）')
  const direct = app.top.locator('main .overflow-y-auto').first()
  // Scrolling brings in further rows, so scroll and count are repeated until all 23 are there. The
  // other column holds the remaining 6 of the 29.
  await expect(async () => {
    await direct.evaluate(column => column.scrollTo(0, column.scrollHeight))
    expect(await direct.locator('article').count()).toBe(23)
  }).toPass()
  await expect(app.cards).toHaveCount(29)
  // Only the scrolled column may have asked for this page.
  expect(app.sent('HotelAdmin/MyUserCustomer').filter(form => form.Page === '1')).toMatchObject([{ type: '3' }])
})

test('a slow switch takes no second tap, holds up no other room, and closes the chosen day', async ({ app }) => {
  await openOffice(app, 'today-room')
  await app.tap('更多日期')
  await app.tap('2027年3月12日')
  const [slow, other] = ['雅致大床房', '高级双床房'].map(name => app.card(name).getByRole('switch'))
  const release = await app.hold('HotelAdmin/UpdateRoomStatus')
  // The second tap of the double click must be ignored while the first request is held; the two
  // dates at the end stand for one request per room.
  await slow!.dblclick()
  await other!.click()
  await expect(other!).not.toBeChecked()
  await expect(slow!).toHaveAttribute('aria-busy', 'true')
  await expect(other!).toHaveAttribute('aria-busy', 'false')
  // Leaving the tab and returning must not lose the pending switch, which stays checked until its
  // reply.
  for (const tab of ['团队房', '标准']) await app.tap(tab)
  await expect(slow!).toBeChecked()
  await release()
  await expect(slow!).not.toBeChecked()
  expect(app.sent('HotelAdmin/UpdateRoomStatus').map(form => form.date)).toEqual(['2027-3-12', '2027-3-12'])
})

test('a refused binding is told while another is under way, and no success follows', async ({ app }) => {
  await openOffice(app, 'presell-bind')
  for (const name of ['云端酒廊', '星聚量贩KTV']) await app.top.getByRole('checkbox', { name }).click()
  // One binding stays open while the other is refused. The refusal must be told at once, without
  // waiting for both.
  const release = await app.hold('HotelAdmin/HotelFunBind')
  await app.tap('确定同步')
  await app.answer('星聚量贩KTV绑定失败')
  await expect(app.mask).toHaveCount(0)
  await release()
  await app.tap('确定同步')
  await app.answer('星聚量贩KTV绑定失败')
})

test('a withdrawal form is not drawn without its balance', async ({ app }) => {
  await app.refuse('Hoteladmin/bank', '系统繁忙')
  await openOffice(app, 'withdrawal-bank')
  // Awaited before the form is counted, because a page still loading has no form either.
  await expect(app.modal.getByText('系统繁忙')).toBeVisible()
  await expect(app.top.locator('form')).toHaveCount(0)
})
