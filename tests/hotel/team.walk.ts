/*
 * Walks a guest through booking team rooms and meeting rooms, from a hotel's list of rooms over
 * the order form to payment. A team order goes from the form to the cashier, while a meeting
 * order, with or without guest rooms, ends in the order list and is paid from there. The helpers
 * at the top share those steps, and `bookHall` leaves the app on the meeting form. Held, refused
 * or canned replies are set up before the tap that sends the request. The clock matters
 * throughout, since a night or a slot can pass while a form is open.
 */
import { expect, REGULAR, test, type App } from '../app'

const AREA = '/pages/main/team-meeting'
const TEAM_HOTEL = `${AREA}/team-hotel-details`
const TEAM_FORM = `${AREA}/team-hotel-generate`
const MEETING_HOTEL = `${AREA}/meeting-hotel-details`
const MEETING_FORM = `${AREA}/meeting-hotel-generate`
const CONFIRM = `${AREA}/team-order-confirm`
const CASHIER = '/pages/pay/hotel-confirm'
const ORDERS = '/pages/user/order/hotel-order-list'
const SHOWCASE = '广州云栖江畔酒店'
const NAME = '请填写入住客户姓名'
const MOBILE = '请填写入住客户联系电话'

/**
 * `getByRole` matches a name as a substring, so several articles may fit, and `first()` avoids a
 * strict mode error.
 */
const row = (app: App, name: string) => app.top.getByRole('article', { name }).first()
const total = (app: App) => app.top.locator('[data-total]')
const openHotel = (app: App, path: string) => app.open(`${path}?id=1`, { as: REGULAR })

/**
 * `come` and `leave` are days of the month: 11 and 13 give a `StartDate` of 2027-03-11 and two
 * nights.
 */
async function chooseDates(app: App, come: number, leave: number) {
  await app.tap('离店')
  await app.pickDays(come, leave)
}

/**
 * `slot` must be given as its label reads, hours included. Confirming without a slot is refused,
 * so the tap on it has to come first.
 */
async function bookHall(app: App, name: string, slot: string) {
  await app.tap('预订', row(app, name))
  await app.tap(slot)
  await app.tap('确定')
  await app.at(MEETING_FORM)
}

/** The page must ask for `amount`, and the service must have taken just that. */
async function pay(app: App, amount: number) {
  // A number prints without trailing zeros, so 1431.6 looks for ￥1431.6 here even where the form
  // shows ￥1431.60.
  await app.sees(`合计：￥${amount}立即支付`)
  await app.pay()
  await app.at('/pages/main/hotel/payment-success')
  await app.sees(`支付金额：￥${amount}支付方式：微信支付`)
}

test.describe('team rooms', () => {
  test('a block goes from the list to the paid order', async ({ app }) => {
    // Seeded into storage before the page loads, and compared at the end to show that the guest
    // typed into the form did not replace it.
    const stored = { realName: '王小明', Mobile: '13512345678' }
    await app.open(`${AREA}/team-list`, { as: REGULAR, stored })
    await app.tap(SHOWCASE)
    await app.at(TEAM_HOTEL, { id: '1' })
    await chooseDates(app, 11, 13)
    await expect(row(app, '团队大床房')).toContainText(/m² \| 大床 \| 有窗\[多间优惠\]预订3间以上￥269.9起/)
    await app.tap('预订', row(app, '团队大床房'))

    // `count` is the number of nights, 11 to 13, and `MinRoomCount` the smallest block that can be
    // booked.
    await app.at(TEAM_FORM, { HotelName: SHOWCASE, count: '2', MinRoomCount: '3' })
    await expect(app.field(NAME)).toHaveValue('林晓雨')
    // The form starts at the minimum of 3 rooms, so this tap changes nothing: 269.9 × 3 rooms × 2
    // nights = 1619.4. One more room makes 269.9 × 4 × 2 = 2159.2.
    await app.tap('减少')
    await expect(total(app)).toHaveText('￥1619.4')
    await app.tap('增加')
    await expect(total(app)).toHaveText('￥2159.2')

    // A lone space counts as no name. Name and phone are both wrong here, and the name is told
    // first; the phone gets its turn once the name is filled.
    await app.fill(NAME, ' ')
    await app.fill(MOBILE, '12345678901')
    await app.tap('预订')
    await app.says('请填写姓名')
    await app.fill(NAME, '林')
    await app.tap('预订')
    await app.says('请输入正确的手机格式')
    await app.fill(MOBILE, REGULAR)
    await app.tap('预订')
    await app.at(CASHIER)
    // `toMatchObject` also compares the length of an array, so this proves that the two rejected
    // attempts sent no order.
    expect(app.sent('Order/HotelCreate')).toMatchObject([
      {
        RoomType: '4',
        RoomId: '1130',
        StartDate: '2027-03-11',
        BookNumber: '4',
        OrderPrice: '2159.2',
        GuestName: '林',
      },
    ])
    await pay(app, 2159.2)
    expect(await app.storage()).toMatchObject(stored)
  })

  test('the form outlasts a refusal and a visit to the cashier, but not its night', async ({ app }) => {
    // Held before the hotel opens, so the form must have `HotelName` in its address while this
    // reply is still outstanding. Its late arrival must not disturb the form either.
    const late = await app.hold('Hotel/Info')
    await openHotel(app, TEAM_HOTEL)
    await app.tap('预订', row(app, '团队大床房'))
    await app.at(TEAM_FORM, { HotelName: SHOWCASE })
    await late()
    await app.fill('有无特殊要求', '同一楼层')
    // The special request typed above has to survive this refusal and the later return from the
    // cashier; it is read back there as the customer's note.
    await app.refuse('Order/HotelCreate', '房间不足')
    await app.tap('预订')
    await app.answer('房间不足')
    await app.tap('预订')
    await app.at(CASHIER)
    // Kept for comparison, because booking again after coming back must create a new order and not
    // reopen this one.
    const first = app.query().OrderNumber
    await app.back()
    await app.tap('预订')
    await app.at(CASHIER)
    await app.sees('客户备注：同一楼层')
    expect(app.query().OrderNumber).not.toBe(first)
    await app.back()
    // The form was opened for the night of 10 March. On the morning of the 11th that night is
    // gone, so booking leads back to the hotel.
    await app.page.clock.setSystemTime('2027-03-11T09:00:00+08:00')
    await app.tap('预订')
    await app.answer('入住日期已过')
    await app.at(TEAM_HOTEL, { id: '1' })
  })

  test('a visitor signs in first; a bare row is booked from its sheet with its texts intact', async ({ app }) => {
    // The space, `&`, `=` and `#` would cut or alter the name if it went into the form's address
    // unencoded.
    const Name = '双床 A&B=#1'
    // A row with few fields: `MinRoomCount` 0 must reach the form as 1, and without cancellation
    // terms the room reads as not cancellable.
    const bare = { RoomId: 7, RatePlanId: 8, Name, Price: 100, RoomStock: 2, MinRoomCount: 0 }
    // `Infinity` keeps the reply in force for repeated requests, since the hotel page is shown
    // both before and after signing in.
    await app.reply('Team/TeamDetail', [bare, { ...bare, Name: '套房', RoomStock: 0 }], Infinity)
    await app.open(`${TEAM_HOTEL}?id=1`)
    await expect(row(app, '套房')).toContainText('满房')
    await expect(row(app, '套房').getByRole('button', { name: '预订' })).toHaveCount(0)
    await app.tap('预订', row(app, Name))
    // Signing in returns to the hotel and not to the form, so the room has to be tapped once more.
    await app.signIn(REGULAR)
    await app.at(TEAM_HOTEL, { id: '1' })

    await app.tap(Name)
    await expect(app.sheet).toContainText(/订单说明\s*不可取消.*￥100/)
    await app.tap('预订')
    await app.at(TEAM_FORM, { Name, MinRoomCount: '1' })
    await app.sees('订单说明不可取消')
    // From 1 room, the first tap gives 2 and the second is stopped by `RoomStock` 2, so one night
    // costs 100 × 2 = 200.
    await app.tap('增加')
    await app.tap('增加')
    await expect(total(app)).toHaveText('￥200')
  })

  test('the order screen shows an order by its number, and pays only with its id', async ({ app }) => {
    await openHotel(app, TEAM_HOTEL)
    await app.tap('预订', row(app, '团队大床房'))
    await app.at(TEAM_FORM)
    await app.tap('预订')
    await app.at(CASHIER)
    // Both come from the cashier's address. The steps below open the order screen with the number
    // alone and then with both.
    const { OrderNumber, OrderId } = app.query()

    await app.open(`${CONFIRM}?OrderNumber=${OrderNumber}`)
    await app.sees(/团队大床房 3间.*共计：1 晚.*客户备注：无/)
    await app.tap('立即支付')
    await app.tap('下一步')
    await app.tap('关闭')
    await expect(app.sheet).toBeHidden()
    // Without `OrderId` the payment steps can be tapped through, but no request for payment may go
    // out.
    expect(app.sent('Pay/GoPay')).toEqual([])

    await app.open(`${CONFIRM}?OrderNumber=${OrderNumber}&OrderId=${OrderId}`)
    // Three rooms for one night: 269.9 × 3 = 809.7.
    await pay(app, 809.7)

    await app.open(`${CONFIRM}?OrderNumber=${OrderNumber}`)
    await app.answer('该订单已支付或已取消')
    await app.sees('订单出错了')
    await expect(app.top).not.toContainText('立即支付')
  })
})

test.describe('meeting rooms', () => {
  test('a whole day with guest rooms goes from the list to two paid orders', async ({ app }) => {
    await app.open(`${AREA}/meeting-list`, { as: REGULAR })
    await app.tap(SHOWCASE)
    await app.at(MEETING_HOTEL, { id: '1' })
    await app.tap('董事会议室')
    await app.tap('预订')
    await app.tap('确定')
    await app.says('请选择会议时间')
    await app.tap('全天：00:00-24:00')
    await app.tap('确定')
    await app.at(MEETING_FORM, { Time: '00:00-24:00', RoomId: '1140' })
    await expect(total(app)).toHaveText('￥1799.70')

    await app.tap('是否需要预订房间')
    await expect(app.sheet).toContainText(/入住3\.10\s*1晚\s*离店3\.11/)
    // The chooser starts with one night, and this room is let for at least two, so the tap is
    // refused until the dates change.
    await app.tap('预订', row(app, '亲子家庭房'))
    await app.says('该房型需连住2晚')
    await chooseDates(app, 15, 17)
    await app.tap('更多价格', row(app, '高级双床房'))
    await app.tap('关闭')
    // Closed and opened again on purpose: the dates and the unfolded prices must still be there,
    // as the plan is looked up without tapping 更多价格 again.
    await app.tap('是否需要预订房间')
    const plan = row(app, '高级双床房').getByRole('listitem').last()
    await expect(plan).toContainText('￥715.8')
    await app.tap('预订', plan)
    // The plan's ￥715.8 already covers both nights, so two rooms cost 715.8 × 2 = 1431.6. With the
    // hall at 1799.7 the total is 3231.3.
    await app.tap('增加')
    await app.sees(/￥1431\.60\s*2027\.3\.15 至 2027\.3\.17\s*2晚 2间/)
    await expect(app.top).not.toContainText('是否需要预订房间')
    await expect(total(app)).toHaveText('￥3231.3')

    await app.tap('预订')
    await app.answer('价格1799.70元。同时预订了酒店房间2间2晚, 价格1431.60元。请在后台对两笔订单进行付款')
    await app.at(ORDERS, { type: '1' })
    // Each order is paid by itself. The list is opened anew after each payment, because `pay` ends
    // on the success page. `as const` keeps the pairs as tuples, so that `amount` is typed as a
    // number.
    for (const [name, amount] of [
      ['董事会议室', 1799.7],
      ['高级双床房', 1431.6],
    ] as const) {
      await app.tap('去支付', app.cards.filter({ hasText: name }))
      await pay(app, amount)
      await app.open(`${ORDERS}?type=1`)
    }
  })

  test('a slot alone is ordered once; when it is taken, the refusal leads back to the hotel', async ({ app }) => {
    await openHotel(app, MEETING_HOTEL)
    await bookHall(app, '大宴会厅', '晚上：20:00-24:00')
    // One character is too short here, though the team form takes the same name; two letters pass.
    await app.fill(NAME, '林')
    await app.tap('预订')
    await app.says('请输入真实用户姓名!')
    await app.fill(NAME, 'Li')
    // Both clicks run in one call inside the browser, so the second comes before the page has had
    // a chance to react to an awaited reply. Just one order may follow.
    await app.top
      .getByRole('button', { name: '预订', exact: true })
      .evaluate((button: HTMLElement) => [button.click(), button.click()])
    await app.answer(/订单提交成功\s*您预订了会议室一间 价格3899.9元。\s*确定/)
    await app.at(ORDERS, { type: '1' })
    // The fields of the guest room order are sent even when no room was added; `MergeNumber` then
    // still goes out as 1.
    const none = { MergeId: '0', MergeName: '', MergeStartDate: '', MergeEndDate: '', MergePrice: '' }
    expect(app.sent('Order/MettingOrder')).toMatchObject([
      { ...none, MergeNumber: '1', BookNumber: '1', OrderPrice: '3899.9', Time: '20:00-24:00', TradeType: '0' },
    ])

    // The panel is as it was left, and keeps its slot for the next room.
    await app.back()
    await app.tap('关闭')
    await app.tap('预订', row(app, '大宴会厅'))
    await app.tap('确定')
    await app.at(MEETING_FORM, { Time: '20:00-24:00' })
    // The same hall, day and slot were ordered a moment ago, so this time the service refuses.
    await app.tap('预订')
    await app.answer('该时段已被预订')
    await app.at(MEETING_HOTEL, { id: '1' })
    await expect(app.sheet).toBeHidden()
  })

  test('a day that has passed while the form lay open is not ordered', async ({ app }) => {
    await openHotel(app, MEETING_HOTEL)
    await bookHall(app, '多功能厅', '晚上：20:00-24:00')
    // As with the team form, the day passes while the form is open. The check comes before the
    // request, so nothing is sent.
    await app.page.clock.setSystemTime('2027-03-11T09:00:00+08:00')
    await app.tap('预订')
    await app.answer('入住日期已过')
    await app.at(MEETING_HOTEL, { id: '1' })
    expect(app.sent('Order/MettingOrder')).toEqual([])
  })

  test('a slot that is over is neither offered nor ordered, but that of another day is', async ({ app }) => {
    await openHotel(app, MEETING_HOTEL)
    await app.tap('预订', row(app, '多功能厅'))
    await expect(app.sheet.getByRole('radio', { name: '上午' })).toBeDisabled()
    await app.tap('下午：14:00-18:00')
    await app.tap('确定')
    await app.at(MEETING_FORM)
    // The route stands after the `#`. It is kept so that the form can be reached directly once its
    // slot is over.
    const form = app.page.url().split('#')[1]!
    await app.back()
    // Exactly the end of the 14:00-18:00 slot, which already counts as over. The open panel, the
    // reopened panel and the form are each tried with it.
    await app.page.clock.setSystemTime('2027-03-10T18:00:00+08:00')
    await app.tap('确定')
    await app.says('请选择会议时间')
    await app.tap('关闭')
    await app.tap('预订', row(app, '多功能厅'))
    await expect(app.sheet.getByRole('radio', { checked: true })).toHaveCount(0)
    await app.goTo(form)
    await app.tap('预订')
    await app.answer('入住日期已过')
    await app.at(MEETING_HOTEL, { id: '1' })
    expect(app.sent('Order/MettingOrder')).toEqual([])
    // The morning slot was disabled for today, but for 11 March it must be open again.
    await chooseDates(app, 11, 12)
    await bookHall(app, '多功能厅', '上午：8:00-12:00')
  })

  test('who leaves a slow order can send no other until it has been told of', async ({ app }) => {
    await openHotel(app, MEETING_HOTEL)
    await bookHall(app, '多功能厅', '晚上：20:00-24:00')
    // The order stays unanswered while the guest goes back and submits once more. That second
    // attempt is turned down without a request, and the outcome of the first is told when it
    // arrives.
    const late = await app.hold('Order/MettingOrder')
    await app.tap('预订')
    await app.back()
    await app.tap('确定')
    await app.at(MEETING_FORM)
    await app.tap('预订')
    await app.answer('上一次提交还在处理中，这一次没有提交')
    await late()
    await app.answer(/^上一次提交\s*订单已提交，可在订单中查看/)
    expect(app.sent('Order/MettingOrder')).toHaveLength(1)
  })

  test('the code of a meeting room leads a guest to where it can be booked', async ({ app }) => {
    await openHotel(app, MEETING_HOTEL)
    await app.tap('多功能厅')
    await app.tap('当面扫码')
    const picture = await app.top.locator('img[src*="/sandbox/qr"]').getAttribute('src')
    // The link is encoded in the picture's `text` parameter, so splitting at `?` leaves it whole.
    // The part after its `#` is the route to open.
    await app.open(new URLSearchParams(picture!.split('?')[1]).get('text')!.split('#')[1]!)
    await bookHall(app, '多功能厅', '晚上：20:00-24:00')
  })

  test('the chooser starts with the night of the meeting, and ends with the rooms of the dates that it shows', async ({
    app,
  }) => {
    await openHotel(app, MEETING_HOTEL)
    await chooseDates(app, 12, 14)
    // This holds the list for 12 to 13 March, the single night that the chooser starts with even
    // though the hotel was set to 12 to 14.
    const late = await app.hold('Hotel/RoomList')
    await bookHall(app, '多功能厅', '下午：14:00-18:00')
    await app.tap('是否需要预订房间')
    await expect(app.sheet).toContainText(/入住3\.12\s*1晚\s*离店3\.13/)
    await app.reply('Hotel/RoomList', [])
    await chooseDates(app, 15, 16)
    await expect(app.sheet).toContainText('2027-03-15 到 2027-03-16 暂无房间')
    // The list for the first dates arrives after that for 15 to 16 March, and must not put its
    // rooms under the newer dates.
    await late()
    await expect(app.sheet.getByRole('article')).toHaveCount(0)
  })
})

test.describe('before dawn', () => {
  test.use({ now: '2027-03-10T03:00:00+08:00' })

  // At three in the morning the team list still starts with the night of the 9th, whereas the
  // meeting list starts with the 10th.
  for (const [path, endpoint, hint] of [
    [TEAM_HOTEL, 'Team/TeamDetail', '2027-03-09 到 2027-03-10 暂无团房'],
    [MEETING_HOTEL, 'Team/MeetingDetail', '2027-03-10 到 2027-03-11 暂无会议室'],
  ] as const) {
    test(`an empty list reads ${hint}`, async ({ app }) => {
      await app.reply(endpoint, [])
      await openHotel(app, path)
      await app.sees(`${hint}您可以选择其他日期进行预订`)
      await app.sees('请选择3月9日入住')
    })
  }
})

for (const [kind, steps] of [
  ['team', []],
  ['meeting', ['2027年3月12日', '上午：8：00 - 12：00', '确定']],
] as const) {
  test(`the sample ${kind} room leads to a form that has nothing to book`, async ({ app }) => {
    await app.open(`${AREA}/${kind}-hotel-room`)
    for (const step of ['预订', ...steps]) await app.tap(step)
    await app.at(`${AREA}/${kind}-hotel-generate`)
    await app.sees('未能找到相关数据')
    // The message is awaited first, because a count of 0 would also hold on a page that is still
    // loading.
    await expect(total(app)).toHaveCount(0)
  })
}
