// A hotel's day, from its application to its money, with travellers on the other side of the counter.
import { expect, HOTEL, REGULAR, test } from '../app'
import { HOME, HUB, OFFICE, openOffice, signInHotel } from './steps'

const HOTEL_PAGE = '/pages/main/hotel/details?id=1'
/**
 * The booking and the later review come from this one login, so the order to be reviewed is found
 * in its own list.
 */
const traveller = { as: REGULAR, stored: { User_memberClose: [1] } }

// Submit is tapped with one more thing filled in each time, so each complaint also shows that the
// fields checked before it were accepted. The applicant's number and long password are used again
// for the sign-in at the end.
test('a hotel applies, is approved and signs in to an empty back office', async ({ app }) => {
  const APPLICANT = '13511113333'
  const SUBMIT = '提交申请'
  await app.open('/pages/tabBar/my/index', { as: REGULAR })
  await app.tap('入驻')
  await app.tap('酒店入驻')
  // It has to be set before the next tap, because that tap opens the page which asks for these
  // lists.
  await app.lose('Hotel/ScreenConditions')
  await app.tap('申请入驻')
  await app.tapFor(SUBMIT, '请上传酒店形象图')
  await app.cropPicture()
  // The password has seven characters, one short of the least allowed. It is left in place until
  // the complaint about it has been seen.
  await app.fillAll({ 请填写申请人的姓名: '何山', 请填写申请人的手机号码: APPLICANT, 密码至少需要8位字符: 'seven77' })
  await app.tapFor('获取验证码', '短信发送成功')
  // This wrong code passes the form itself and is turned down only by the answer to the
  // application, after everything else has been filled in.
  await app.fill('请填写手机验证码', '654321')
  await app.tapFor(SUBMIT, '密码至少需要8位字符')
  await app.fillAll({
    密码至少需要8位字符: 'longer-than-sixteen',
    请填写酒店名称: '山间小筑',
    请填写酒店电话: '020-8123 0000',
    请填写客服姓名: '小何',
    请填写客服电话: APPLICANT,
  })
  await app.tapFor(SUBMIT, '请选择酒店所在区域')
  await app.tap('确定')
  await app.tapFor(SUBMIT, '请标注酒店位置')
  await app.tap('请点击标注酒店位置')
  await app.choosePlace()
  // The lists were lost when the page opened.
  await app.tap('酒店类型')
  await app.tap('特色民宿')
  await app.tap(SUBMIT)
  await app.answer('验证码')
  await app.fill('请填写手机验证码', '123456')
  // The application stays unanswered until the release, so both taps fall while it is still under
  // way.
  const release = await app.hold('HotelAdmin/Join')
  await app.doubleTap(SUBMIT)
  await release()
  await app.answer('申请已提交')
  await app.at(HUB)
  // The empty object stands for the try with the wrong code, whose fields do not matter here. An
  // array has to match in length too, so a third form from the double tap would fail. The
  // telephone typed as '020-8123 0000' goes out without its dash and space.
  expect(app.sent('HotelAdmin/Join')).toMatchObject([
    {},
    {
      HotelTel: '02081230000',
      HotelArea: '北京市,北京市,西城区',
      HotelLevel: '',
      HotelType: '5',
      ServiceId: '',
      Cashback: '1.3',
    },
  ])

  await app.tap('酒店入驻')
  await app.tap('查看申请情况')
  // The number has eleven digits and is still refused, so the check looks at more than the length.
  // The field then takes the focus for the correction.
  await app.fill('请输入申请手机号查询', '12511113333')
  await app.tapFor('确定查询', '请输入正确的手机格式')
  await expect(app.field('请输入申请手机号查询')).toBeFocused()
  await app.fill('请输入申请手机号查询', APPLICANT)
  await app.tap('确定查询')
  await app.answer('申请审核中')
  // Nothing on the page changes between the two queries. The second answer can differ only because
  // the service is asked again.
  await app.desk(`RZ${APPLICANT}-hotel`, '通过')
  await app.tap('确定查询')
  await app.answer('审核已通过')

  await app.open(HUB)
  await signInHotel(app, APPLICANT, 'longer-than-sixteen')
  await app.sees(/山间小筑.*￥0已结算房费/)
  await app.tap('订单管理')
  await app.sees('您还没有相关的订单')
  await app.back()

  // The old password may be longer than a new one.
  await app.tap('设置')
  await app.tap('修改密码')
  // The keys are pressed one by one because a length limit on a field cuts typing, but not a value
  // that a script sets at once.
  await app.field('原始密码').pressSequentially('longer-than-sixteen')
  await app.fillAll({ 新密码: 'fresh888', 确认新密码: 'fresh889' })
  await app.tapFor('确定修改', '新密码与确认密码不一样')
  await app.fill('确认新密码', 'fresh888')
  await app.tapFor('确定修改', '修改成功')
})

// One room passes from the hotel to the traveller and back. Its name finds it on every side, and
// each part needs the state left by the one before: no review without a stay, no stay without a
// confirmed order.
test('a room is published and repriced, booked, stayed in and reviewed, and its fee withdrawn', async ({ app }) => {
  test.slow()
  const ROOM = '临江观景房'
  const SAVE = '确认保存'
  await openOffice(app)
  await app.tap('发布房源')
  await app.tap('添加标准房型')
  // Two values are untidy on purpose: '007' has to become 7 rooms and '3a2' has to become 32
  // square metres, as the card shows after the save.
  await app.fillAll({ 请填写房型名称: ROOM, 请填写可售房间数: '007', 请填写房间价格: '300', 请填写房间面积: '3a2' })
  await app.tapFor(SAVE, '请选择有效时间')
  // The two days do not adjoin, so a range would differ from two single days. The form sent later
  // holds just these two.
  for (const day of [10, 20]) await app.tap(`2027年3月${day}日`, app.sheet)
  await app.tap('完成')
  // The refused save itself opens the sheet for what is missing: nothing is tapped between the
  // complaint and the first option.
  for (const complaint of ['请选择床尺寸', '请选择床型', '请选择窗户类型', '请选择早餐类型']) {
    await app.tapFor(SAVE, complaint)
    await app.sheet.getByRole('radio').first().click()
  }
  await app.tapFor(SAVE, '请上传房间图片')
  await app.tap('添加图片')
  await app.cropPicture()
  await app.doubleTap(SAVE)
  await app.answer('保存成功')
  await expect(app.card(ROOM)).toContainText('价格：￥300/间1晚房间面积：32m²可订房间：7')
  // Other forms go to the same address, so only those with Action '0' are compared. One entry for
  // two taps means that a single room was created, and both picked days carry the price of 300.
  expect(app.sent('HotelAdmin/HotelRoom').filter(form => form.Action === '0')).toMatchObject([
    { DatePrice: '[{"day":"2027-03-10","price":"300"},{"day":"2027-03-20","price":"300"}]', RoomId: '' },
  ])

  await app.back()
  await app.tap('当天房源')
  await app.tap(ROOM)
  await app.fill('请输入房间价格', '188')
  await app.tapFor('保存', '修改成功')
  await expect(app.card(ROOM)).toContainText('￥188')
  // The 188 belongs to the current day alone. Another day still has to show the room's price of
  // 300.
  await app.tap('更多日期')
  await app.tap('2027年3月11日')
  await expect(app.card(ROOM)).toContainText('￥300')

  await app.open(HOTEL_PAGE, traveller)
  await app.tap('查看更多')
  // An exact name keeps out articles that merely contain it.
  await app.tap('预订', app.top.getByRole('article', { name: ROOM, exact: true }))
  await app.fillAll({ 请填写入住客户姓名: '王小明', 请填写入住客户联系电话: '13512345678' })
  await app.tap('预订')
  // One night at the changed price: the traveller pays what the hotel has just set, not the 300 of
  // the other days.
  await app.sees('合计：￥188')
  await app.pay()
  await app.at('/pages/main/hotel/payment-success')

  await openOffice(app)
  await app.sees('已结算房费')
  // This reads the storage once and does not wait, so the home has to be on the screen before the
  // first reading.
  const settled = async () => ((await app.storage()).HotelInfo as { RoomAmount: number }).RoomAmount
  const before = await settled()
  await app.tap('订单管理')
  await app.tap('确认订单', app.card(ROOM))
  await app.answer('是否确认订单？')
  await expect(app.card(ROOM)).toHaveCount(0)
  await app.tap('待入住')
  await app.tap('确认入住', app.card(ROOM))
  await app.tapFor('确定', '请输入入住房号')
  await app.fill('请输入住房号', '1208')
  // Both taps on the button fall before the answer, and the room may be checked in only once.
  const release = await app.hold('HotelAdmin/OrderHandle')
  await app.doubleTap('确定')
  await release()
  await expect(app.card(ROOM)).toHaveCount(0)
  // '2' comes from confirming the order and '3' from the check-in. A second '3' would be the
  // double tap.
  expect(app.sent('HotelAdmin/OrderHandle').map(form => form.Status)).toEqual(['2', '3'])
  await app.tap('已入住')
  await expect(app.card(ROOM)).toContainText('入住房号：1208')

  await app.open('/pages/user/order/hotel-order-list', traveller)
  await app.tap('去评价', app.card(ROOM))
  await app.top.getByRole('radio', { name: '4星' }).click()
  await app.top.getByRole('textbox').fill('江景很好看')
  await app.tapFor('提交', '评价成功')

  await openOffice(app)
  await app.tap('评论管理')
  await app.tap('回复', app.card('江景很好看'))
  await app.fill('请输入回复信息', '欢迎再来😀')
  await app.tapFor('发送', '回复成功')
  // The emoji travels as a decimal character reference, since U+1F600 is 128512, and has to be an
  // emoji again in the list of answered reviews.
  expect(app.sent('HotelAdmin/Comment')).toContainEqual(expect.objectContaining({ ReplyContent: '欢迎再来&#128512;' }))
  await app.tap('已回复')
  await expect(app.card('江景很好看')).toContainText('酒店回复：欢迎再来😀')
  await app.back()

  // The home brings its figures up to date after the return, so the amount is polled. It is
  // compared with a small tolerance because sums of money may carry fractions.
  await expect.poll(settled).toBeCloseTo(before + 188)
  // Taken only after the 188 has arrived, as the withdrawal must ask for the whole amount.
  const Money = String(await settled())
  await app.tap('提现')
  await app.tap('提现到银行个人账户')
  await app.tapFor('提现至银行卡', '请先绑定银行卡！')
  await app.tap('绑定银行卡')
  await app.fillAll({ 请填写银行账户名: '何山', 请填写提现卡号: '6222020200001234567' })
  // This complaint opens the list of banks as well, which the next lines read without another tap.
  await app.tapFor('绑定', '请选择银行卡')
  await expect(app.sheet).toContainText('招商银行')
  await expect(app.sheet).not.toContainText('其他银行')
  await app.tap('招商银行')
  await app.tap('绑定')
  await app.answer('绑定成功')
  await app.sees('(何山 6222020200001234567)')
  await app.doubleTap('提现至银行卡')
  await app.answer('提现申请已提交')
  await app.at(`${OFFICE}/manage-finance`, { type: '2' })
  await expect(app.cards.first()).toContainText('审核中')
  // The filter leaves out the other forms sent to this address. Two taps may ask for the money
  // once.
  expect(app.sent('Hoteladmin/bank').filter(form => form.Active === '2')).toMatchObject([{ Money, Mode: '2' }])

  // The home has not been shown since, and still the other channel knows that nothing is left.
  await app.back()
  await app.tap('提现到支付宝')
  await app.sees('可提现金额 ￥0 元')
})

// Of the first deposit of 200, 150 goes back and 50 stays; the second stays whole.
test('a deposit is confirmed and partly refunded, another kept, and the rest withdrawn', async ({ app }) => {
  const DEPOSIT = '27030914000009'
  const KEPT = '27030714000009'
  await openOffice(app)
  await app.tap('押金管理')
  await app.tap('确认订单', app.card(DEPOSIT))
  await app.tapFor('确定', '请填写房号！')
  await app.fill('请输入住房号', '903')
  await app.refuse('HotelAdmin/SetRoomNum', '')
  await app.tap('确定')
  await app.answer('确认失败！')
  // The room number is not typed again: after the refusal the sheet has to keep it for a second
  // try.
  await app.tap('确定')
  await app.answer('确认成功')

  await app.tap('待退款')
  await app.tap('确认退款', app.card(DEPOSIT))
  await app.tapFor('确定', '请填写退款金额！')
  // 201 is one above the deposit of 200. The others are a negative amount, one with two points,
  // one that ends in a point, and one with a foreign sign.
  for (const amount of ['201', '-5', '1.2.3', '0.', '50%']) {
    await app.fill('请输入可退款金额', amount)
    await app.tapFor('确定', '退款金额输入有误！')
  }
  await app.tap('全额退款')
  await expect(app.field('请输入可退款金额')).toHaveValue('200')
  // The button for the full refund only fills in the field, so a smaller amount can still replace
  // its 200.
  await app.fill('请输入可退款金额', '150')
  await app.doubleTap('确定')
  await app.answer('退款成功')
  expect(app.sent('HotelAdmin/RefundUserDeposit')).toMatchObject([{ vSourceOrderNo: DEPOSIT, iTotalAmount: '150' }])
  await app.tap('确认退款', app.card(KEPT))
  await app.refuse('HotelAdmin/RefundUserDeposit', '')
  // Zero is a valid amount, written as '0' or as '0.00'. It closes the case while the hotel keeps
  // everything, and the card then shows no refunded amount.
  await app.fill('请输入可退款金额', '0')
  await app.tap('确定')
  await app.answer('退款失败！')
  await app.fill('请输入可退款金额', '0.00')
  await app.tap('确定')
  await app.answer('退款成功')
  await app.tap('部分退款')
  await expect(app.card(DEPOSIT)).toContainText('已退金额：￥150房号：903')
  await expect(app.card(KEPT)).not.toContainText('已退金额')

  // 80 are left of an earlier deposit.
  await app.tap('押金提现')
  // 80 from before, 50 from the partly refunded deposit and 200 from the kept one make 330.
  await app.sees(/￥330\s*可提现押金/)
  await app.tap('提现到微信')
  // One more than there is, to meet the limit exactly.
  await app.top.getByLabel('提现押金').fill('331')
  await app.tap('押金提现至微信钱包')
  await app.answer('可提现金额不足')
  await app.tap('全部提现')
  await app.tap('押金提现至微信钱包')
  await app.answer('提现申请已提交')
  await app.sees(/￥0\s*可提现押金\s*￥330\s*已提现押金/)
})

test('a sub-account gets only what its rights name, and leaves none of them to the next login', async ({ app }) => {
  await app.open(HUB)
  await signInHotel(app, '13700000010')
  // A refused entry leaves the home open, so the loop needs no way back.
  for (const entry of ['酒店会员', '提现', '设置']) {
    await app.tap(entry)
    await app.answer('您没有此操作的权限！')
  }
  const open = { 已结算房费: 'profit-detail', 退款管理: 'manage-refund', 押金管理: 'cash-pledge' }
  for (const [entry, page] of Object.entries(open)) {
    await app.tap(entry)
    await app.at(`${OFFICE}/${page}`)
    await app.back()
    await app.at(HOME)
  }
  await app.tap('退出登录')
  await app.answer('是否退出登录')
  await app.at(HUB)
  // The full account signs in without the app being opened anew, so rights still held from the
  // sub-account would show. 提现, refused above, has to open now.
  await signInHotel(app, HOTEL)
  await app.tap('提现')
  await app.at(`${OFFICE}/withdrawal-list`)
})

test('a partner’s voucher shows on the hotel’s page once it is switched on', async ({ app }) => {
  const VOUCHER = '高空双人下午茶'
  // It is a click, so it also takes away a tick that is already there.
  const tick = (name: string) => app.top.getByRole('checkbox', { name }).click()
  await openOffice(app)
  await app.tap(/同步管理/)
  // The key is pressed in place of a tap, so the button has to work from the keyboard too.
  await app.top.getByRole('button', { name: '删除' }).press('Enter')
  await app.answer('删除成功')
  await app.sees('暂无联营商家')

  await app.tap('添加联营商家')
  await app.tap('确定同步')
  await app.answer('请选择商家进行绑定')
  await tick('云端酒廊')
  await tick('星聚量贩KTV')
  await app.tap('确定同步')
  await app.answer('星聚量贩KTV绑定失败')
  // This second click takes the refused partner off again. The other one alone is then bound, and
  // the list holds exactly one card.
  await tick('星聚量贩KTV')
  await app.tap('确定同步')
  await app.answer('绑定成功')
  await app.at(`${OFFICE}/presell-list`)
  await expect(app.cards).toHaveText([/云端酒廊/])

  await app.back()
  await app.tap('预售产品')
  const shown = app.card(VOUCHER).getByRole('switch')
  // A switch that the service refuses has to fall back to off, and the next try has to work.
  await app.refuse('HotelAdmin/HotelFunShow', '请稍后再试')
  await shown.click()
  await app.answer('请稍后再试')
  await expect(shown).not.toBeChecked()
  await shown.click()
  await app.answer('已开启')
  await expect(shown).toBeChecked()

  await app.open(HOTEL_PAGE, traveller)
  await app.sees(VOUCHER)
  // The switch of this other product is not touched here, so it must stay off the page.
  await expect(app.top).not.toContainText('双人自助晚餐')
})
