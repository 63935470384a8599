/*
 * Drives the flight pages in a browser from search to payment, change and refund, and judges them
 * by what a traveller sees and by the calls that were sent. A test scripts the service's replies
 * through `app` before the tap that causes the call, since one set up later could miss it. Where a
 * call is held, the function handed back lets its answer through, and the test acts in between.
 * The helpers at the top lead to a filled form: each relies on the right page being on top and
 * leaves the submit to its caller.
 */
import type { FlightFare } from '../../src/services/flight/booking'
import { App, excess, expect, REGULAR, test, VIP } from '../app'

/**
 * Needs the booking form on top and comes back to it. The default `by` matches the prompt of a
 * form that lists nobody yet; once somebody is listed, callers pass '新增' instead. The first tap on
 * 添加 is meant to fail, which shows that a day of birth is required even when the card number
 * contains one.
 */
async function addPassenger(app: App, name: string, by: string | RegExp = /请填写乘机人姓名/) {
  await app.tap(by)
  await app.fillAll({ 与乘机证件一致: name, 请填写证件号码: '44010619880808002X' })
  await app.tapFor('添加', '乘机人出生日期不能为空')
  await app.tap(/出身日期/)
  // The picker is confirmed untouched, so the day can only come from the card number: in 440106
  // 19880808 002X the eight digits after the first six give 1988-08-08.
  await app.tap('确定')
  await app.sees('1988-08-08')
  await app.tap('添加')
  await app.at('/pages/airTicket/flight-booking/index')
}

/** Fills in the form that is on top. */
async function fillForm(app: App) {
  await addPassenger(app, '陈一帆')
  // Adding puts a passenger in the list but does not choose them for this flight; this tap does. A
  // second tap would take the choice back.
  await app.tap('陈一帆')
  await app.fill('接收航班短信 必填', VIP)
}

/** Fills in the form for a round trip, out at 15:50. */
async function fillTrip(app: App, backAt = '10:45') {
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('往返')
  await app.tap('搜索')
  // Both legs are listed on one page, so the tap is confined to the region of its own leg.
  await app.tap('15:50', app.top.getByRole('region', { name: '去程' }))
  // The phone number is filled in here, before the walk to the passenger page and back, and is not
  // filled in again. The form therefore has to keep it while another page lies on top.
  await bookReturn(app, backAt)
  await addPassenger(app, '陈一帆')
  await app.tap('陈一帆')
}

/**
 * Starts on the results with the outward flight already picked, and ends on the form with the
 * phone number filled in but nobody chosen. The caller adds a passenger, or just taps one that the
 * account already has.
 */
async function bookReturn(app: App, at: string) {
  await app.tap(at, app.top.getByRole('region', { name: '返程' }))
  await app.tap('下一步')
  await app.tap('预订')
  await app.fill('接收航班短信 必填', VIP)
}

test('a traveller books one way for the right person, and changes the ticket for a fee', async ({ app }) => {
  await app.open('/pages/tabBar/home/index', { as: VIP })
  await app.tap('去哪儿机票')
  await app.tap('搜索')
  await app.tap(/3-12/)
  await app.tap('08:30')
  await app.tap(/Vennor机票专享/)
  await expect(app.sheet).toContainText('起飞前2小时之前 ￥120/人')
  await expect(app.sheet).toContainText('免费托运行李 20 公斤')
  await expect(app.sheet).not.toContainText('起飞后')
  await app.tap('预订')

  await addPassenger(app, '陈一帆')
  await app.tap('陈一帆')
  await app.fillAll({ '请填写姓名 必填': '陈先生', '接收航班短信 必填': VIP })
  // The newest passenger comes first in the list, and must not take the chosen one's place.
  await addPassenger(app, '周子航', '新增')
  await app.tap('周子航')
  // Takes out the passenger chosen last, whose button is the last one. Without an `answer` the
  // dialog is confirmed. Enter is used in place of a tap, so the button has to work from the
  // keyboard too.
  const remove = async (answer?: string) => {
    await app.top.getByRole('button', { name: '删除' }).last().press('Enter')
    await app.answer('将从账号中删除', answer)
  }
  // Three rounds: called off, refused by the service, and carried out. After the refusal the
  // passenger must still be on the form, as nothing was deleted.
  await remove('取消')
  await app.refuse('Flight/Passenger', '系统繁忙')
  await remove()
  await app.answer('系统繁忙')
  await app.sees('周子航 成人票')
  await remove()
  await app.says('删除成功')
  await app.doubleTap('提交订单')
  await app.at('/pages/airTicket/order/confirm')
  // `more` catches orders beyond the first, so a double tap that sent two would fail here. Arrays
  // in toMatchObject must agree in length, which also rules out a second passenger in the order.
  const [sent, ...more] = app.sent('Flight/FlightOrder')
  expect([sent!.contact, JSON.parse(sent!.passengers!), more]).toMatchObject(['陈先生', [{ name: '陈一帆' }], []])

  // The order number is taken from the address now, because paying leaves this page and the desk
  // needs the number afterwards.
  const { order } = app.query()
  await app.pay()
  await app.sees('订单支付成功')
  await app.desk(order!, '出票')
  await app.tap('查看订单')
  await app.tap('北京 → 上海')
  await app.tap('改签')
  await app.tap('改签查询')
  await expect(app.sheet).toContainText('3月10日 周三')
  // Without a flight picked in the sheet the change must not go on.
  await app.tapFor('改签', '请选择改签时间')
  await app.tap('17:40')
  await app.tap('改签')
  await app.answer('请支付改签费用')
  await app.tap('下一步')
  await app.answer('￥180.00', '确认支付')
  await app.sees('改签完成')
  // One step back from the finished change must skip the payment and land on the order, which has
  // to show the new flight already.
  await app.back()
  await app.at('/pages/airTicket/order/details')
  await app.sees(/改签完成.*航班号：CZ3581/)
})

test('a flight is ordered for the passengers that the service has, whatever the form still shows', async ({ app }) => {
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('搜索')
  await app.tap('18:15')
  await app.tap('预订')
  for (const name of ['周子航', '陈一番']) {
    // The prompt of the empty form is there for the first passenger only.
    await addPassenger(app, name, name === '周子航' ? undefined : '新增')
    await app.tap(name)
  }
  await app.fill('接收航班短信 必填', VIP)

  await app.tap(/陈一番 成人票/)
  await app.fill('与乘机证件一致', '陈一帆')
  // Holds the answer to the correction, so the form below still shows the old name when the
  // traveller returns to it. The hold must be in place before the tap on 修改.
  const correct = await app.hold('Flight/Passenger')
  await app.tap('修改')
  await app.back()
  await app.sees('陈一番')
  // A second hold on the same call, this time for the deletion. The first passenger's removal
  // stays unanswered until the end of the test.
  const remove = await app.hold('Flight/Passenger')
  await app.top.getByRole('button', { name: '删除' }).first().press('Enter')
  await app.answer('将从账号中删除')
  // Submitting asks the service who the passengers are. With that question refused the form cannot
  // know, so it must say so and send no order.
  await app.refuse('Flight/Passenger', '系统繁忙', 1, 2)
  await app.tap('提交订单')
  await correct()
  await app.answer('乘机人信息未能确认')
  expect(app.sent('Flight/FlightOrder')).toEqual([])
  await app.tap('提交订单')
  await app.at('/pages/airTicket/order/confirm')
  // The deletion's answer is still held at this point, so the form has not been told of it. That
  // the order has one passenger, under the corrected name, shows that the service's list was used.
  expect(JSON.parse(app.sent('Flight/FlightOrder')[0]!.passengers!)).toMatchObject([{ name: '陈一帆' }])
  await remove()
})

test('no address names the passenger who is edited, and the form below leads there again after a reload', async ({
  app,
  page,
}) => {
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('搜索')
  await app.tap('18:15')
  await app.tap('预订')
  await addPassenger(app, '陈一帆')
  // Chooses the passenger and then opens them for editing. It works a second time only because the
  // reload has forgotten the choice; otherwise the first tap would undo it.
  const edit = async () => {
    await app.tap('陈一帆')
    await app.tap(/陈一帆 成人票/)
    await expect(app.field('与乘机证件一致')).toHaveValue('陈一帆')
  }
  await edit()
  // The address is decoded first, as a name in it would be percent-encoded and slip past the
  // pattern. The history state is included because it also outlives a reload.
  const kept = await page.evaluate(() => decodeURIComponent(location.href) + JSON.stringify(history.state))
  expect(kept).not.toMatch(/陈一帆|44010619880808002X/)
  // With nothing in the address to say who was being edited, the reloaded page cannot be rebuilt
  // and has to give way to the booking form.
  await page.reload()
  await app.at('/pages/airTicket/flight-booking/index')
  await edit()
  await app.back()
  // Going forward reaches the same editing entry again, and must end on the form as the reload
  // did.
  await page.goForward()
  await app.at('/pages/airTicket/flight-booking/index')
})

test('a passenger of 90 keeps their day of birth', async ({ app }) => {
  const item = JSON.stringify({ passenger_id: 1, username: '陈奶奶', birthday: '1937-02-03' })
  await app.open(`/pages/airTicket/add-passenger/index?Act=modify&item=${item}`, { as: VIP })
  // Confirming an untouched picker returns the saved day only if its years reach back to 1937. A
  // shorter range would silently move the birthday to its earliest year.
  await app.tap(/出身日期/)
  await app.tap('确定')
  await app.sees('1937-02-03')
})

test('only an identity card needs the number of one', async ({ app }) => {
  await app.open('/pages/airTicket/add-passenger/index', { as: VIP })
  // Seventeen characters, one short of an identity card's eighteen. Under the type 其他 the same
  // number passes, and the next complaint is about the day of birth.
  await app.fillAll({ 与乘机证件一致: '陈一帆', 请填写证件号码: '4401061988080800X' })
  await app.tapFor('添加', '请输入正确格式的身份证号码')
  await app.tap('身份证')
  await app.tap('其他')
  await app.tapFor('添加', '乘机人出生日期不能为空')

  // Saved before the form judged it.
  const saved = { passenger_id: 1, username: '陈一帆', card_type: 'NI', card_no: '4401', age_type: 0, sex: 1 }
  // The birthday is valid, so the four-digit number is all that can stop the order. The check at
  // the submit has to name the passenger, since the form may hold several.
  await app.reply('Flight/Passenger', [{ ...saved, birthday: '1988-08-08' }])
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('搜索')
  await app.tap(/3-12/)
  await app.tap('08:30')
  await app.tap('预订')
  await app.tap('陈一帆')
  await app.tapFor('提交订单', '乘机人陈一帆的身份证号码格式错误')
})

test('nobody flies twice, and what was saved with blanks is tidied', async ({ app }) => {
  // Blanks in the name and the number, and full-width digits ００２. Once tidied, both equal those of
  // `twin`, and only then can the two be recognised as one person.
  const one = {
    passenger_id: 1,
    username: '陈 一帆',
    card_type: 'NI',
    card_no: '440106 19880808 ００２X',
    age_type: 0,
    sex: 1,
  }
  const twin = { ...one, passenger_id: 2, username: '陈一帆', card_no: '44010619880808002X' }
  // The third passenger has the twin's number under another name and is accepted below, so a
  // shared number alone does not make two passengers the same. The reply is set for good because
  // the submit asks for the list again.
  await app.reply('Flight/Passenger', [one, twin, { ...twin, passenger_id: 3, username: '周子航' }], Infinity)
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('搜索')
  await app.tap('18:15')
  await app.tap('预订')
  // The pattern is anchored, so it finds the first chip only if the blank in the saved name is
  // already gone on the page.
  const chips = app.top.getByRole('button', { name: /^(陈一帆|周子航)$/ })
  for (const at of [0, 1, 2]) await chips.nth(at).click()
  await app.fill('接收航班短信 必填', VIP)
  await app.tapFor('提交订单', '同一乘机人不能重复购票')
  // The twin is in the middle; tapping it again takes it out and leaves one of the pair.
  await chips.nth(1).click()
  await app.tap('提交订单')
  await app.at('/pages/airTicket/order/confirm')
  expect(JSON.parse(app.sent('Flight/FlightOrder')[0]!.passengers!)).toMatchObject([
    { name: '陈一帆', cardNo: '44010619880808002X' },
    { name: '周子航' },
  ])
})

test('a couple is told that a change moves one of them, and the other keeps the ticket', async ({ app }) => {
  const ONE = '每次只改签一位乘机人'
  await app.open('/pages/airTicket/order/list', { as: REGULAR })
  // In another order than they come for the change.
  await app.reply('Flight/RefundSearch', [
    { id: 2, name: '周子航' },
    { id: 1, name: '林晓雨' },
  ])
  const disabled = true
  // Two replies have the first passenger barred, so the sheet names the second. The query after 关闭
  // gets an unaltered reply and names the first, who is then moved.
  await app.alter(
    'Flight/ChangeSearch',
    ([first, ...others]) => [{ ...first!, changeSearchResult: { disabled } }, ...others],
    2,
  )
  await app.tap('改签', app.card('CA1310'))
  await app.sees('在此申请按自愿改签收费')
  await app.tap('改签查询')
  await expect(app.sheet, 'the first who may').toContainText(`${ONE}：周子航`)
  await app.tap('关闭')
  await app.tap('改签查询')
  await expect(app.sheet).toContainText(`${ONE}：林晓雨`)
  await app.tap('17:40')
  await app.tap('改签')
  await app.answer('请支付改签费用')
  await app.tap('下一步')
  await app.answer('￥180.00', '确认支付')
  await expect(app.card('CZ3581')).toContainText('改签完成')

  // One of the two has left this order, so the sheet has nobody to single out and the notice must
  // be gone. This flight costs nothing more, and the change succeeds without a payment.
  await app.tap('改签', app.card('CA1310'))
  await app.tap('改签查询')
  await app.tap('09:10')
  await expect(app.sheet).not.toContainText(ONE)
  await app.tap('改签')
  await app.answer('改签成功')
  await expect(app.card('CZ3523')).toContainText('改签完成')
  // The old flight disappears from the list only when both passengers have been moved off it.
  await expect(app.top).not.toContainText('CA1310')
})

test('an issued ticket is refunded for the passenger who was ticked alone', async ({ app }) => {
  await app.open('/pages/airTicket/order/list', { as: REGULAR })
  await app.sees('MF8382')
  await app.scrollToEnd()
  // Waits until the list has done its paging, so that the hold below catches the call made by the
  // refund page and not one for more rows.
  await expect.poll(() => app.sent('ManageUser/FlightOrderList'), 'the list has reached its end').toHaveLength(2)
  const release = await app.hold('ManageUser/FlightOrderList')
  await app.tap('退票', app.card('CA1310'))
  await app.tapFor('确定退款', '请选择退款乘机人')
  await app.sees('在此申请按自愿退票收费')
  // Measured while the flight's details are still on their way. They must not push the names down
  // when they arrive, or a tap could hit the wrong passenger.
  const place = await app.top.getByText('林晓雨').boundingBox()
  await release()
  await app.sees(/广州 → 北京.*航班：CA1310/)
  expect(await app.top.getByText('林晓雨').boundingBox()).toEqual(place)
  await app.tap('林晓雨')
  await app.tap('周子航')
  await app.tap('确定退款')
  await app.answer('是否确认为林晓雨、周子航退票？', '取消')
  // Unticks the second passenger. The cancelled dialog has kept both choices, and it must have
  // sent nothing: the one refund below is for id 1 alone.
  await app.tap('周子航')
  await app.tap('确定退款')
  await app.answer('是否确认为林晓雨退票？')
  await app.answer('退票申请已提交')
  expect(app.sent('Flight/ApplyRefund')).toMatchObject([{ passengerIds: '1' }])
  await app.tap('退改单')
  await expect(app.card('CA1310')).toContainText('退票审核中')
})

test('a round trip with a refused leg leaves no order, and the next try is one payment', async ({ app }) => {
  // No refusal is scripted here; the 20:35 return is one that the service itself turns down.
  await fillTrip(app, '20:35')
  await app.tap('提交订单')
  await app.answer('占座失败')

  await app.tap('返回')
  await app.at('/pages/airTicket/flight-double-detail/index')
  await app.tap('返回')
  await bookReturn(app, '10:45')
  // The passenger was saved with the first attempt, so choosing them is enough.
  await app.tap('陈一帆')
  await app.tap('提交订单')
  await app.pay()
  await app.tap('查看订单')
  // The list of texts must match in number as well, so a leg left over from the refused attempt
  // would show as a third order.
  await expect(app.top.locator('[data-status]')).toHaveText(['待出票', '待出票'])
  expect(app.sent('Pay/GoPay')).toHaveLength(1)
})

test('the form orders the fare that was tapped after an earlier one has sold out', async ({ app }) => {
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('搜索')
  await app.tap('18:15')
  await app.sees('经济舱y舱')
  // Set after the page has drawn its fares, so it affects the reading made for the form. With the
  // first fare gone, a form that went by position would take the wrong one.
  await app.alter('Flight/PriceList', ({ vendors }) => {
    vendors.shift()
  })
  // Another one has the same cabin and price.
  await app.tap('预订', app.card('剩6张'))
  await fillForm(app)
  await app.tap('提交订单')
  await app.at('/pages/airTicket/order/confirm')
  expect(app.sent('Flight/PriceCheck')).toMatchObject([{ cabin: 'L', policyId: '2' }])
})

test('a fare that has moved opens at its present price, and one that was replaced after the page was read anew', async ({
  app,
}) => {
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('搜索')
  await app.tap('21:40')
  await app.sees('￥740')
  await app.tap('预订')
  // The fare is still the same one, only dearer, so the form opens and shows 750 in place of 740.
  await app.sees('￥750')
  await app.back()
  await app.tap('预订', app.card('￥1110'))
  // Here the fare itself has been replaced. The form must not open on a different one unasked; the
  // page reads its fares again and offers ￥1120 for a new tap.
  await app.answer('航班已经售完')
  await app.tap('预订', app.card('￥1120'))
  await app.at('/pages/airTicket/flight-booking/index')
  await app.sees('￥1120')
})

test('a round trip that is left while one leg is slow and the other refused leaves no order', async ({ app }) => {
  await fillTrip(app)
  await app.refuse('Flight/FlightOrder', '占座失败')
  // Both legs are sent together: one is refused at once and the other waits. Its later success
  // would leave half a trip behind.
  const release = await app.hold('Flight/FlightOrder')
  await app.tap('提交订单')
  await expect.poll(() => app.sent('Flight/FlightOrder')).toHaveLength(2)
  await app.back()
  await app.at('/pages/airTicket/flight-double-detail/index')
  await app.tap('预订')
  await app.tap('陈一帆')
  await app.fill('接收航班短信 必填', VIP)
  await app.tap('提交订单')
  // While the earlier submit is unsettled, a new one is turned away so that the trip cannot be
  // ordered twice.
  await app.answer('这一次没有提交')
  await release()
  await app.answer(/^上一次提交\s*占座失败/)
  // The two '0' calls read the order list, and 'delete' removes the leg that went through.
  await expect.poll(() => app.sent('ManageUser/FlightOrderList').map(({ Act }) => Act)).toEqual(['0', '0', 'delete'])

  // The same trip is not made up with the deleted leg.
  await app.tap('提交订单')
  await app.at('/pages/airTicket/order/confirm')
  await app.sees('合计：')
})

test('a search that was left open overnight is for today', async ({ app }) => {
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.sees('3月10日')
  await app.page.clock.setSystemTime('2027-03-12T09:00:00+08:00')
  // Neither a tap nor a reload is made, so the new date has to come from the page looking at the
  // clock again.
  await app.lookAway()
  await app.sees('3月12日')
})

test('a flight that was left open overnight is neither priced nor taken', async ({ app }) => {
  await app.open('/pages/airTicket/home/index', { as: REGULAR })
  await app.tap('搜索')
  await app.tap('18:15')
  await app.tap('预订')
  await app.sees('经济舱')
  await app.page.clock.setSystemTime('2027-03-11T09:00:00+08:00')
  await app.tap('提交订单')
  await app.answer('出发日期已过')

  // Counted after the refused submit, so that any price reading caused by the tap on the outdated
  // flight would show as a difference.
  const { length } = app.sent('Flight/PriceList')
  await app.back()
  await app.back()
  await app.at('/pages/airTicket/flight-list/index')
  await app.tap('18:15')
  await app.answer('出发日期已过')
  await app.at('/pages/airTicket/flight-list/index')
  expect(app.sent('Flight/PriceList')).toHaveLength(length)

  await app.open('/pages/airTicket/order/list')
  await app.tap('改签', app.card('CA1310'))
  await app.tap('改签查询')
  await app.tap('17:40')
  // The clock moves on after the flight was picked, so the check has to be made at the change
  // itself and not just when the sheet opens.
  await app.page.clock.setSystemTime('2027-03-12T09:00:00+08:00')
  await app.tap('改签')
  await app.answer('出发日期已过')
  expect(app.sent('Flight/ApplyChange')).toEqual([])
})

test('a round trip without answers is paid as one, and one that may be half is told of', async ({ app }) => {
  await fillTrip(app)
  await app.drop('Flight/FlightOrder')
  await app.tap('提交订单')
  await app.answer('订单中可能留有其中一程', '去核对')
  // The warning can only say that a leg may be left. Here the list turns out empty, and the
  // traveller can go back and submit again.
  await app.sees('暂无此类订单')
  await app.tap('返回')

  // One for each leg. Neither order is answered, yet the submit has to find both and go on to a
  // single payment; two orders in the end show that none was sent twice.
  for (let leg = 0; leg < 2; leg++) await app.lose('Flight/FlightOrder')
  await app.tap('提交订单')
  await app.pay()
  await app.tap('查看订单')
  await expect(app.top.locator('[data-status]')).toHaveText(['待出票', '待出票'])
})

test('a leg that was ordered is not deleted in the name of the next person', async ({ app }) => {
  await fillTrip(app)
  const release = await app.hold('Flight/FlightOrder')
  await app.tap('提交订单')
  await expect.poll(() => app.sent('Flight/FlightOrder')).toHaveLength(2)
  await app.goTo('/pages/user/my/set')
  await app.tap('退出登录')
  await app.answer('是否退出登录')
  await app.sees('请登录/注册')
  // The answers arrive with nobody signed in. Cleaning up now, or after the next sign-in, would
  // act for the wrong account, so the only list call allowed is the reading with '0'.
  await release()
  await app.tap(/登录\/注册/)
  await app.signIn(REGULAR)
  await app.sees('林晓雨')
  expect(app.sent('ManageUser/FlightOrderList')).toMatchObject([{ Act: '0' }])
})

/** Answers with what the first fare of a flight was before. */
const showFormer = (app: App, former: Partial<FlightFare>, times = 1) =>
  app.alter('Flight/PriceList', ({ vendors }) => void Object.assign(vendors[0]!, former), times)

test('a fare that has changed since shows on the form, and on the page below', async ({ app }) => {
  // Two replies carry the old price, one for the page and one for the form. The form adds 70 to
  // the fare: 700 shows as 770, and the present 790 as 860.
  await showFormer(app, { barePrice: 700 }, 2)
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('搜索')
  await app.tap('18:15')
  await app.tap('预订')
  await fillForm(app)
  await app.sees('￥770')
  const reread = await app.hold('Flight/PriceList')
  await app.tap('提交订单')
  await app.answer('票价已变动')
  const confirmed = await app.hold('Flight/Passenger')
  // Submitted while 770 still shows. The new price arrives before the passengers are confirmed, so
  // the order must stop once more: the traveller has not agreed to 860 yet.
  await app.tap('提交订单')
  await reread()
  await app.sees('￥860')
  await confirmed()
  await app.answer('票价已变动')
  await app.tap('提交订单')
  await app.at('/pages/airTicket/order/confirm')
  await app.tap('返回')
  await app.sees('￥790')

  // The page already shows 790, but the form must open at what the service says at that moment.
  await showFormer(app, { barePrice: 700 })
  await app.tap('预订')
  await app.sees('￥700')
})

test('a fare that was replaced under the form leads back to the page below, which has the new one', async ({ app }) => {
  // Another policy number makes this a different fare and not a dearer one, so the form has no new
  // price to offer and must lead back.
  await showFormer(app, { Policyid: 99, barePrice: 700 }, 2)
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('搜索')
  await app.tap('18:15')
  await app.tap('预订')
  await fillForm(app)
  await app.tap('提交订单')
  await app.answer('该舱位已售完')
  await app.tap('提交订单')
  await app.answer('航班已经售完')
  await app.tap('预订', app.card('￥790'))
  await app.sees('￥790')
})

test('the marked day searches again, and a range that is begun anew leaves the labels in place', async ({ app }) => {
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('搜索')
  // The first search is already counted. Each tap on the day that is already marked must add
  // exactly one.
  for (const searches of [2, 3]) {
    await app.tap(/3-10/)
    await expect.poll(() => app.sent('Flight/Search')).toHaveLength(searches)
  }

  await app.back()
  await app.tap('往返')
  await app.tap('搜索')
  await app.tap(/去程/)
  await app.tap('2027年3月20日')
  await app.sees('选择返程')
  const day = (number: number) => app.sheet.getByRole('button', { name: `2027年3月${number}日` })
  // The newly tapped day is not labelled while the return is still to be chosen: 去程 stays on the
  // 10th, and the 20th has its bare number.
  await expect(day(10)).toContainText('去程')
  await expect(day(20)).toHaveText('20')
})

test('a refund names only the passengers who still show', async ({ app }) => {
  const passenger = (id: number, name: string) => ({ id, name, refundSearchResult: { refundRuleInfo: {} } })
  await app.open('/pages/airTicket/order/list', { as: REGULAR })
  // The reply set last is used first. The page therefore opens with both passengers and finds only
  // this one when it is read again.
  await app.reply('Flight/RefundSearch', [passenger(2, '周子航')])
  await app.reply('Flight/RefundSearch', [passenger(1, '林晓雨'), passenger(2, '周子航')])
  await app.drop('Flight/ApplyRefund')
  await app.tap('退票', app.card('CA1310'))
  await app.tap('林晓雨')
  await app.tap('确定退款')
  await app.answer('为林晓雨退票')
  await app.answer('请先核对', '去核对')
  await app.back()
  await expect(app.top).not.toContainText('林晓雨')
  // The vanished passenger was ticked. That tick must go with them, or the refund would be sent
  // for somebody who is no longer shown.
  await app.tapFor('确定退款', '请选择退款乘机人')
  await app.tap('周子航')
  await app.tap('确定退款')
  await app.answer('为周子航退票')
  await expect.poll(() => app.sent('Flight/ApplyRefund')).toMatchObject([{ passengerIds: '1' }, { passengerIds: '2' }])
})

test('a long passport name leaves its number room', async ({ app }) => {
  const passengers = [{ name: 'MAXIMILIAN ALEXANDER/VON HOHENBERG ZU LANGENSTEIN', cardNum: 'C01X00T478' }]
  await app.reply('Flight/OrderDetail', [{ result: { passengers } }])
  await app.open('/pages/airTicket/order/confirm?order=1', { as: REGULAR })
  const number = await app.top.getByText('C01X00T478').boundingBox()
  // A taller box would mean that the name has squeezed the number onto a second line.
  expect(number!.height).toBeLessThan(30)
})

test('a long name stands whole on its chip, and a tap on it moves nothing', async ({ app }) => {
  const name = '阿卜杜热合曼'
  await app.reply('Flight/RefundSearch', [{ id: 1, name, refundSearchResult: { refundRuleInfo: {} } }])
  await app.open('/pages/airTicket/order/refund-query?order=1', { as: REGULAR })
  const chip = app.top.getByRole('button', { name })
  const place = await chip.boundingBox()
  await chip.click()
  // Waits for the pressed state, so that the box measured next is that of the chosen chip.
  await expect(chip).toHaveAttribute('aria-pressed', 'true')
  expect(await chip.boundingBox()).toEqual(place)
  expect(await excess(app.top.getByText(name))).toBe(0)
})

test('on the smallest phones, hours and minutes fit between the times of a flight, also in larger text', async ({
  app,
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 })
  // Gives the first flight a duration with both hours and minutes, the longest form that has to
  // fit.
  await app.alter('Flight/Search', ({ flightInfos }) => {
    flightInfos![0]!.flightTimes = '2小时10分钟'
  })
  await app.open('/pages/airTicket/home/index', { as: VIP })
  await app.tap('搜索')
  expect(await excess(app.top.getByText('2小时10分钟'))).toBe(0)
  await app.enlargeText()
  expect(await excess(app.top.getByText('2小时10分钟'))).toBe(0)
})
