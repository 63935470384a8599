// The home and the forms against lost connections, refusals and late replies.
import { expect, REGULAR, test } from '../app'
import { HOME, HUB, OFFICE, openOffice } from './steps'

test('a lost connection keeps the login; a refusal drops it', async ({ app }) => {
  // Set before the office opens, because its home asks for this at once. The failure leads to the
  // hub, yet the next entry needs no password.
  await app.drop('HotelAdmin/Index')
  await openOffice(app)
  await app.answer('出现错误')
  await app.at(HUB)
  await app.tap('酒店管理')
  await app.tap('发票管理')
  await app.at(`${OFFICE}/invoice`)
  // Going back loads the home again and meets this refusal. The password field that follows proves
  // that the login is gone.
  await app.refuse('HotelAdmin/Index', '酒店已停用')
  await app.back()
  await app.answer('酒店已停用')
  await app.tap('酒店管理')
  await expect(app.field('请输入密码')).toBeVisible()
})

test('a place is what was tapped on the map and confirmed, and the map’s own steps cost none of the user’s', async ({
  app,
  page,
}) => {
  // `poiaddress` is pasted in as a JavaScript expression, not as a value. A fixed text therefore
  // needs its own quotes, and the map page can work the address out at each tap.
  const post = (poiaddress: string) =>
    `parent.postMessage({ module: 'locationPicker', latlng: { lat: 23.1, lng: 113.3 }, poiaddress: ${poiaddress} }, '*')`
  // The first tap tells 花城大道1号, and the second 花城大道11号.
  const tapped = post(`'花城大道' + location.hash.slice(1) + '号'`)
  // The first page moves on by itself after loading, and each tap appends a 1 to the hash: `#1`,
  // then `#11`. These steps all add to the browser's history. The empty message after each tap
  // must not erase the place just told.
  const pages = {
    '**/sandbox/map?*': `<script>onload = () => setTimeout(() => (location = 'https://map.test/'))</script>`,
    'https://map.test/': `<button onclick="location.hash += 1; ${tapped}; parent.postMessage({}, '*')">地图</button>`,
  }
  // The charset is stated because the bodies hold Chinese text.
  for (const [address, body] of Object.entries(pages))
    await page.route(address, route => route.fulfill({ contentType: 'text/html; charset=utf-8', body }))

  await openOffice(app)
  await app.goTo(`${OFFICE}/manage-setting`)
  // Confirming comes last, since it alone changes the address. Each round starts by tapping the
  // old address, which shows that going back and closing left it as it was.
  for (const close of [() => app.back(), () => app.tap('关闭'), () => app.tap('确定')]) {
    await app.tap('广州市天河区临江大道68号')
    const map = app.sheet.frameLocator('iframe').getByRole('button')
    await map.click()
    await map.click()
    // Sent by the page itself and not by the map's frame, so the chosen place must stay.
    await page.evaluate(post(`'别处'`))
    await expect(app.sheet).toContainText('花城大道11号')
    await close()
    await expect(app.sheet).toHaveCount(0)
  }
  await app.sees('花城大道11号')
  // A single step back has to reach the home, whatever the map added to the history.
  await app.back()
  await app.at(HOME)
})

test('the profile keeps what was typed after a refusal, and the login after a save without a token', async ({
  app,
}) => {
  const token = async () => (await app.storage()).ManageToken
  // The conditions are refused once, so the form has to be brought in with the reload button.
  await app.refuse('Hotel/ScreenConditions', '系统繁忙')
  await openOffice(app, 'manage-setting')
  await app.tap('重新加载')
  await app.tap('展开')
  const first = await token()
  // Just above the upper limit of 10. The part with this field is folded before saving, so the
  // failed check must unfold it to be able to focus the field. Exactly 10 passes.
  await app.fill('请录入不少于1.3%－10%的佣金', '10.01')
  await app.tap('收起')
  await app.tapFor('保存修改', '团房佣金比例在 1.3% - 10% 之间')
  await expect(app.field('请录入不少于1.3%－10%的佣金')).toBeFocused()
  await app.fillAll({ '请录入不少于1.3%－10%的佣金': '10', 请填写客服经理姓名: '新经理' })
  await app.refuse('HotelAdmin/SaveChange', '请稍后再试')
  await app.tap('保存修改')
  await app.answer('请稍后再试')
  await expect(app.field('请填写客服经理姓名')).toHaveValue('新经理')

  // This canned reply has no token and saves nothing. The form is then filled again from
  // `HotelAdmin/Info`, which brings the old name back, and the stored token must remain.
  await app.reply('HotelAdmin/SaveChange', { Message: '已收到' })
  const refill = await app.hold('HotelAdmin/Info')
  await app.tap('保存修改')
  await refill()
  await app.answer('已收到')
  await expect(app.field('请填写客服经理姓名')).not.toHaveValue('新经理')
  expect(await token()).toBe(first)

  await app.fill('请填写客服经理姓名', '新经理')
  // Now the save itself succeeds and only the refill fails: what was typed stays in the field, and
  // the new token is stored.
  await app.refuse('HotelAdmin/Info', '系统繁忙')
  await app.tap('保存修改')
  await app.answer('保存成功')
  await expect(app.field('请填写客服经理姓名')).toHaveValue('新经理')
  expect(await token()).not.toBe(first)
})

/**
 * Made to trip the checks: `MiniOrder` 9 exceeds `RoomTotal` 8, and `Casement` 0 matches no window
 * type. The tests below reuse it, some with fields replaced.
 */
const room = {
  RoomName: '会务团房',
  RoomTotal: 8,
  MiniOrder: 9,
  Price: 260,
  Acreage: 25.567,
  DatePrice: ['2027-03-12', '2027-03-13', '2027-03-14'].map(day => ({ day, price: 260 })),
  BedSize: '1.35米',
  Bedtype: '榻榻米',
  Casement: 0,
  Breakfast: '三早',
  CancelStatus: 2,
  Status: 1,
  Facilities: '免费停车场,泳池',
  Banner: ['/sandbox/pictures/room-1.jpg'],
}

test('an edited room has no form until its record is there, and goes back as it came', async ({ app }) => {
  // Ids count from 1, so 泳池 is 2 and 免费停车场 is 3. 停车场, with id 1, is part of the latter's name but
  // must not be selected, which is why `2,3` is expected below.
  const lists = (...names: string[]) => names.map((name, index) => ({ pk_id: index + 1, name }))
  await app.reply('Hotel/ScreenConditions', {
    Sort: [],
    Casement: lists('有窗'),
    Facilities: lists('停车场', '泳池', '免费停车场'),
  })
  // The record fails to load first, and no save button may show until the reload succeeds, or an
  // empty form could be sent over the room.
  await app.refuse('HotelAdmin/HotelRoom', '系统繁忙')
  await openOffice(app, 'add-team-room?id=7')
  await app.answer('系统繁忙')
  await expect(app.top).not.toContainText('确认保存')
  await app.reply('HotelAdmin/HotelRoom', room)
  await app.tap('重新加载')
  await app.sees(/2027-03-12到2027-03-14.*1\.35米.*榻榻米.*三早/)

  await app.tapFor('确认保存', '请选择窗户类型')
  await app.tap('有窗')
  await app.tapFor('确认保存', '最低起订不能大于可售数')
  const count = app.field('请填写可售房间数')
  // A leading zero is not accepted: 0 alone leaves the field empty, and 010 typed key by key ends
  // as 10. That also satisfies the minimum order of 9.
  await count.clear()
  await count.press('0')
  await expect(count).toHaveValue('')
  await count.pressSequentially('010')
  await app.refuse('HotelAdmin/HotelRoom', '请稍后再试')
  await app.tap('确认保存')
  await app.answer('请稍后再试')
  // The same endpoint loads and saves, so the last request is the save. Three days at one price go
  // out as the first and the last only, and the acreage keeps its three decimals.
  expect(app.sent('HotelAdmin/HotelRoom').at(-1)).toMatchObject({
    Action: '2',
    RoomId: '7',
    RoomType: '3',
    RoomTotal: '10',
    Acreage: '25.567',
    CancelStatus: '2',
    Status: '1',
    Facilities: '2,3',
    DatePrice: '[{"day":"2027-03-12","price":260},{"day":"2027-03-14","price":260}]',
  })
})

test('until six, a hotel can still put the night on sale that guests still book', async ({ app, page }) => {
  await app.reply('HotelAdmin/HotelRoom', room)
  await openOffice(app, 'add-standard-room?id=7')
  await app.sees('可售时间')
  // The clock moves after the form has opened, so the calendar must work out its first day when
  // tapped. At two in the morning of the 12th that is still the 11th.
  await page.clock.setSystemTime('2027-03-12T02:00:00+08:00')
  await app.tap(/^可售时间/)
  await expect(app.sheet.getByLabel('2027年3月11日')).toBeEnabled()
})

test('a last-minute room on sale needs an end after its start, also where the times came with seconds', async ({
  app,
}) => {
  const SAVE = '确认保存'
  // Equal times fail, as the start must be before the end. The seconds must not upset the
  // comparison or the display.
  const clocks = { LastsaleStrat: '22:30:00', LastsaleEnd: '22:30:00' }
  await app.reply('HotelAdmin/HotelRoom', { ...room, Casement: 1, Status: 0, IsLastsale: true, ...clocks })
  await openOffice(app, 'add-standard-room?id=7')
  await app.tapFor(SAVE, '尾房开始时间必须早于结束时间')
  await app.tap('关闭')
  await app.tap(SAVE)
  // Room 7 exists only in the canned record, so this answer from the service shows that the form's
  // own checks were passed.
  await app.answer('房型不存在')
  await app.tap('开启')
  await app.tap('结束时间')
  // Only the hour is changed; the minutes stay at 30, which gives 23:30.
  await app.tap('23时')
  await app.tap('确定')
  await app.sees('开始时间22:30结束时间23:30')
  await app.tap(SAVE)
  await app.answer('房型不存在')
})

test('a late save of one room’s day leaves the popup of the next open; a closed day sells nothing', async ({ app }) => {
  await openOffice(app, 'today-room')
  await app.tap('雅致大床房')
  await app.fill('请输入房间价格', '199')
  // The first room's save is held while its popup is closed and another room's is opened. On
  // release the first card takes the new price, and the popup still open can be filled in.
  const release = await app.hold('HotelAdmin/UpdateTodayRoom')
  await app.tap('保存')
  await app.back()
  await app.tap('高级双床房')
  await release()
  await expect(app.card('雅致大床房')).toContainText('￥199')
  await app.fill('请输入房间价格', '')
  await app.tapFor('保存', '房价不能为空')
  await app.back()

  const onSale = app.card('雅致大床房').getByRole('switch')
  await onSale.click()
  await expect(onSale).not.toBeChecked()
  // `RoomStatus` 1 goes out when the switch is turned off, and the date has no leading zeros.
  expect(app.sent('HotelAdmin/UpdateRoomStatus')).toMatchObject([{ RoomStatus: '1', date: '2027-3-10' }])
  await app.open('/pages/main/hotel/details?id=1', { as: REGULAR, stored: { User_memberClose: [1] } })
  await app.tap('查看更多')
  await expect(app.top.getByRole('article', { name: '雅致大床房', exact: true })).toContainText('满房')
})

test('a new price does not put a room back on sale that was booked meanwhile', async ({ app }) => {
  const TODAY = 'HotelAdmin/TodayRoom'
  // One room with `num` left. Changing the number between steps plays the part of guests who book
  // meanwhile.
  const withLeft = (num: number) => [{ fk_room_id: 7, name: '临江房', price: 300, num, status: 0 }]
  await app.reply(TODAY, withLeft(2))
  await openOffice(app, 'today-room')
  await app.sees('剩余房间：2')
  // Tapping a card reads the list again first. When that fails, the popup stays shut; when it
  // works, it shows the 1 room left and not the 2 on the card.
  await app.drop(TODAY)
  await app.tap('临江房')
  await app.answer('出现错误')
  await expect(app.sheet).toBeHidden()

  await app.reply(TODAY, withLeft(1))
  await app.tap('临江房')
  await expect(app.field('请输入房间数量')).toHaveValue('1')
  await app.fill('请输入房间价格', '188')
  await app.refuse(TODAY, '系统繁忙')
  await app.tap('保存')
  await app.answer('系统繁忙')
  // Saving reads the list again too. The user changed only the price, so the current 0 is sent and
  // not the 1 in the field. A number typed by the user, as 3 below, is sent as it is.
  await app.reply(TODAY, withLeft(0))
  await app.reply('HotelAdmin/UpdateTodayRoom', { Message: '修改成功' }, 2)
  await app.tapFor('保存', '修改成功')
  await app.sees('￥188/间1晚房间面积：m²剩余房间：0')

  await app.reply(TODAY, withLeft(0))
  await app.tap('临江房')
  await app.fill('请输入房间数量', '3')
  await app.tapFor('保存', '修改成功')
  expect(app.sent('HotelAdmin/UpdateTodayRoom')).toMatchObject([{ Price: '188', Number: '0' }, { Number: '3' }])
})

test('the next morning each list of today is that of the new day, and no popup of the old one is left', async ({
  app,
}) => {
  // The clock is set before looking away, so that the page finds the new day on its return.
  const wakeOn = async (day: string) => {
    await app.page.clock.setSystemTime(`${day}T09:00:00+08:00`)
    await app.lookAway()
  }
  await openOffice(app, 'today-room')
  await app.tap('雅致大床房')
  await expect(app.field('请输入房间价格')).toBeVisible()
  // Saving waits for this read, so the day changes in the middle of it. The save must still carry
  // 10 March, the day its popup was opened for.
  const release = await app.hold('HotelAdmin/TodayRoom')
  await app.tap('保存')
  await wakeOn('2027-03-11')
  await app.sees('2027年3月11日')
  await expect(app.sheet).toBeHidden()
  await release()
  await app.says('修改成功')
  expect(app.sent('HotelAdmin/UpdateTodayRoom')).toMatchObject([{ STime: '2027-3-10' }])
  // Polled, because the request for the new day may follow a little later. This list sends its day
  // as `KeyWord`, the other as `STime`.
  await expect.poll(() => app.sent('HotelAdmin/TodayRoom').at(-1)).toMatchObject({ KeyWord: '2027-3-11' })

  await openOffice(app, 'presell-manage')
  await app.sees('2027年3月11日')
  await wakeOn('2027-03-12')
  await app.sees('2027年3月12日')
  await expect.poll(() => app.sent('HotelAdmin/HotelFunList').at(-1)).toMatchObject({ STime: '2027-3-12' })
})

test('until six in the morning a hotel can close the night before, though its list opens on the new day', async ({
  app,
}) => {
  await app.page.clock.setSystemTime('2027-03-11T02:00:00+08:00')
  await openOffice(app, 'today-room')
  await app.sees('2027年3月11日')
  await app.tap('更多日期')
  // The night of the 10th can still be chosen at two in the morning of the 11th, though it is not
  // the day first shown.
  await app.tap('2027年3月10日')
  await app.card('雅致大床房').getByRole('switch').click()
  await expect.poll(() => app.sent('HotelAdmin/UpdateRoomStatus')).toMatchObject([{ date: '2027-3-10' }])
})

test('a share of 0 counts as filled, and a scheme under review cannot be sent again', async ({ app }) => {
  await openOffice(app, 'incentive-rule')
  await app.tap('自定义奖励')
  await expect(app.field('请填写总管理员奖励')).toHaveValue('0')
  await app.fillAll({ 请填写员工推荐奖励: '0.125', 请填写经理管理奖励: '0.125' })
  // The two new shares add 0.125 + 0.125 = 0.25, and the untouched 0 adds nothing but does not
  // block the submission.
  await app.sees('合计：1.55%')
  await app.tap('提交申请')
  await app.answer('提交成功')
  await app.at(HOME)
  await app.back()
  await app.tap('自定义奖励')
  await app.sees('审核中')
  await expect(app.top).not.toContainText('提交申请')
})
