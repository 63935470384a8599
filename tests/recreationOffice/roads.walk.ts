/*
 * Follows three long roads from beginning to end: a shop from its application to its first login,
 * a voucher from draft to redemption, and a product from upload to the withdrawal of its money.
 * Each changes sides on the way: `openShop` opens a page as the clerk, `traveller` as the buyer,
 * and `app.desk` or `approveNewest` gives the approval in between. The steps build on what the
 * earlier ones left on the server, so their order matters.
 */
import { expect, REGULAR, test } from '../app'
import { addPicture, approveNewest, editorOf, openShop, pickPeriod, SHOP_OFFICE } from './steps'

/**
 * The stored name and phone number spare the orders below from typing them.
 */
const traveller = { as: REGULAR, stored: { realName: '林晓雨', Mobile: REGULAR } }

test('a shop applies, is approved and signs in to an empty back office', async ({ app }) => {
  const APPLICANT = '13512340000'
  // Set before the page opens, so the form's first attempt to load fails and has to be repeated by
  // hand.
  await app.refuse('Fun/NewClass', '稍后再试')
  await app.open(`${SHOP_OFFICE}/index`)
  await app.tap('申请入驻')
  await app.tap('重新加载')
  // The form names one gap at a time, in a fixed order. Every attempt from here on therefore
  // expects the next complaint, and the step after it fills just that gap.
  await app.tapFor('提交申请', '请上传店铺形象图')
  await app.cropPicture()
  await app.fillAll({
    请填写申请店名: '听雨茶馆',
    请填写申请人的登录手机号码: APPLICANT,
    请填写短信验证码: '123456',
    密码至少需要8位字符: 'fresh888',
    请填写客服电话: '135123400001',
  })
  await app.tapFor('获取验证码', '短信发送成功')
  await app.tapFor('提交申请', '请选择店铺所在区域')
  await app.tap('确定')
  await app.tapFor('提交申请', '请标注店铺详细位置')
  await app.tap('请点击标注所在位置')
  await app.choosePlace()
  await app.tapFor('提交申请', '请选择店铺类型')
  await app.tap('棋牌KTV')
  // The number typed above has 12 digits. It is found out only now, because the gaps before it in
  // the order were reported first.
  await app.tapFor('提交申请', '请填写客服电话')
  await app.fill('请填写客服电话', '0571-87654321')
  for (const side of ['身份证正面照', '身份证背面照']) {
    await app.tapFor('提交申请', `请上传${side}`)
    await app.tap(side)
    await app.cropPicture()
  }
  await app.tapFor('提交申请', '请同意申请协议')
  await app.top.getByRole('checkbox').click()

  await app.refuse('Fun/AddProductpois', '系统繁忙')
  await app.tap('提交申请')
  await app.answer('系统繁忙')
  const release = await app.hold('Fun/AddProductpois')
  // The two taps fall while the reply is held, and only one form may go out.
  await app.doubleTap('提交申请')
  await release()
  await app.answer('申请已提交')
  await app.at('/pages/tabBar/enter/index')
  const [refused, ...accepted] = app.sent('Fun/AddProductpois')
  // The first form was refused and the second accepted. Equality with a list of one shows that the
  // refusal changed nothing in the form and that the double tap sent it once.
  expect(accepted).toEqual([refused])
  expect(refused).toMatchObject({ Province: '北京市', City: '北京市,北京市,西城区', Class: '2', BusinessTime: '09:00' })
  // The hyphen of 0571-87654321 is dropped on sending.
  expect(refused).toMatchObject({ ServiceTel: '057187654321' })
  // Three different addresses: no picture has taken the place of another.
  expect(new Set([refused!.headimgurl, refused!.IdCardi, refused!.IdCardf]).size).toBe(3)

  await app.tap('餐饮娱乐入驻')
  await app.tap('查看申请情况')
  await app.fill('请输入申请手机号查询', APPLICANT)
  await app.tap('确定查询')
  await app.answer('申请审核中')
  await app.tap('取消')
  await app.desk(`RZ${APPLICANT}-recreation`, '通过')
  await app.open('/pages/tabBar/enter/index')
  await app.tap('餐饮娱乐管理')
  await app.fillAll({ 请输入手机号: APPLICANT, 请输入密码: 'fresh888' })
  await app.tap('立即登录')
  await app.sees('听雨茶馆')
  await app.tap('产品管理')
  await app.sees('暂无产品')
})

test('a half-written voucher is published, bought three times and redeemed in two ways', async ({ app }) => {
  // Triples the time limit, as this road is the longest.
  test.slow()
  await openShop(app, 'manage')
  await app.tap('预售产品')
  await app.tapFor('发布', '请先上传产品主图')
  await app.cropPicture()
  await app.fillAll({
    请输入产品名称: '春日汤泉券',
    '请输入产品原价（不能小于销售价）': '150',
    请输入产品销售价: '100',
  })
  await app.tap('请选择预售时间')
  await pickPeriod(app, 10, 20)
  await editorOf(app, '套餐内容').pressSequentially('汤泉一次')
  await addPicture(app, '添加图片')
  await app.back()
  await app.at(`${SHOP_OFFICE}/manage`)
  // Empties the page's memory, so what the form shows afterwards can only come from storage.
  await app.page.reload()

  await app.tap('预售产品')
  await app.sees('2027-03-10到2027-03-20')
  await expect(editorOf(app, '套餐内容')).toHaveText('汤泉一次')
  await app.fillAll({ '剩余数量（必须大于 0）': '5', 请填写联系电话: '020-88886666', 请输入直邀奖励金额: '99' })
  await app.tapFor('发布', '请选择有效时间')
  await pickPeriod(app, 10, 19)
  // The validity would end on the 19th, a day before the sale does.
  await app.tapFor('发布', '有效结束时间不能小于预售结束时间')
  await app.tap('2027-03-10到2027-03-19')
  await pickPeriod(app, 10, 31)
  await app.tapFor('发布', '请填写下购买须知')
  await editorOf(app, '购买须知').pressSequentially('提前预约')
  await app.tapFor('发布', '1,2,3级奖励加平台收取总和不能大于销售价')
  // The rewards and the platform's share may not exceed the price of 100. A reward of 99 left 1
  // for the rest and was refused, while 98.7 leaves 1.3 and passes.
  await app.fill('请输入直邀奖励金额', '98.7')
  await app.refuse('Presell/AddPresell', '系统繁忙')
  await app.tap('发布')
  await app.answer('系统繁忙')
  // The draft outlives a refusal and is removed only after the success below.
  expect(await app.storage()).toHaveProperty('presell_obj.ProductName', '春日汤泉券')
  const release = await app.hold('Presell/AddPresell')
  await app.doubleTap('发布')
  await release()
  await app.answer('请等待审核')
  await app.at(`${SHOP_OFFICE}/manage`)
  expect(await app.storage()).not.toHaveProperty('presell_obj')
  const sent = { SaleTime: '2027-03-10', ValidEndTime: '2027-03-31 23:59:59', EndTime: '22:00', pk_id: '0', State: '0' }
  expect(app.sent('Presell/AddPresell')).toMatchObject([sent, sent])
  const id = await approveNewest(app, 'Presell/PList')

  await app.open(`/pages/recreation/presell-details/index?id=${id}`, traveller)
  await app.sees('汤泉一次')
  await app.tap('立即领取')
  await app.tap('立即抢购')
  await app.tap('增加')
  await app.tap('增加')
  await app.tap('预订')
  // Two taps on top of the first piece make 3, at 100 each.
  await app.sees('￥300')
  await app.pay()
  await app.sees(/支付(成功|完成)/)
  await app.open('/pages/recreation/order/presell-list', traveller)
  await app.tap('春日汤泉券')
  const code = await app.top.getByRole('img', { name: '二维码' }).getAttribute('data-text')

  // Cuts the code's address behind the office's path, which leaves the page and its query, just
  // what `openShop` takes.
  await openShop(app, code!.split(`${SHOP_OFFICE}/`)[1]!)
  await app.tap('确认消费')
  await app.tapFor('确定', '请填写核销数量！')
  // Three pieces were bought, so 4 is one too many. The others are not whole positive numbers.
  for (const wrong of ['0', '-1', '1.5', 'x', '4']) {
    await app.fill('请填写核销数量', wrong)
    await app.tapFor('确定', '核销数量输入有误！')
  }
  await app.fill('请填写核销数量', '1')
  const confirm = await app.hold('Presell/Confirm')
  await app.doubleTap('确定', app.sheet)
  await confirm()
  await app.answer('核销成功')
  await app.sees(/待核销：2\s*已核销：1/)

  await openShop(app, 'presell-manage')
  await app.tap('待使用')
  await app.tap('确认消费', app.card('春日汤泉券'))
  await app.tap('全部核销')
  await app.refuse('Presell/Confirm', '系统繁忙')
  for (const answer of ['系统繁忙', '核销成功']) {
    await app.tap('确定')
    await app.answer(answer)
  }
  await expect(app.card('春日汤泉券')).toHaveCount(0)
  await app.tap('已消费')
  await expect(app.card('春日汤泉券')).toContainText(/已使用.*已核销：3.*核销时间：2027-03-10 14/)
  // The double tap counted once, and the 2 remaining pieces went out twice because the first
  // attempt was refused.
  expect(app.sent('Presell/Confirm').map(form => form.iUnCheckNum)).toEqual(['1', '2', '2'])
})

test('a product is published, ordered, used and reviewed, and its money withdrawn', async ({ app }) => {
  await openShop(app, 'manage')
  // Remembers the balance from before the sale, so that the sums below hold whatever amount the
  // shop starts with.
  const settled = Number(/￥([\d.]+)\s*可结算/.exec(await app.top.getByText('可结算').locator('..').innerText())![1])
  await app.tap('上传产品')
  await app.tap('点击添加产品主图')
  await app.cropPicture()
  await app.fillAll({
    请输入产品名称: '玫瑰汤泉',
    '请输入产品原价（不能小于销售价）': '150',
    请输入产品销售价: '120',
    最低购买份数: '1',
    '剩余数量（必须大于 0）': '9',
  })
  await app.tapFor('确认保存', '请选择销售时间')
  await app.tap('请选择销售日期')
  await pickPeriod(app, 10, 20)
  await addPicture(app, '添加图片')
  for (const field of ['产品描述', '退改说明']) await editorOf(app, field).pressSequentially('到店即用')
  await app.tap('确认保存')
  await app.answer('请等待审核')
  await app.at(`${SHOP_OFFICE}/manage`)
  await approveNewest(app, 'Fun/FunProuctList')

  await app.open('/pages/recreation/details/index?id=721', traveller)
  await app.tap('立即领取')
  await app.tap('预订', app.card('玫瑰汤泉'))
  await app.tap('2027年3月12日')
  await app.tap('去支付')
  await app.tap('预订')
  await app.pay()
  await app.sees('订单支付完成')

  await openShop(app, 'manage')
  await app.tap('微商城订单')
  await app.tap('处理订单', app.card('玫瑰汤泉'))
  await app.answer('是否确认订单？')
  // An accepted order leaves the tab for new ones and has to be looked for under the next.
  await expect(app.card('玫瑰汤泉')).toHaveCount(0)
  await app.tap('已确认')
  await app.tap('确认消费', app.card('玫瑰汤泉'))
  await app.answer('该订单确定消费？')
  await app.answer('核销成功')

  await app.open('/pages/recreation/order/list?type=4', traveller)
  await app.tap('去评价', app.card('玫瑰汤泉'))
  await app.fill('亲，环境舒服吗，写下感受吧~', '花香很足')
  await app.tapFor('提交', '评价成功')

  await openShop(app, 'comment')
  await app.tap('回复', app.card('花香很足'))
  await app.tapFor('发送', '请输入回复内容')
  // The angle brackets must come out as plain characters in the list, not be taken for a tag.
  await app.fill('请输入回复信息', '欢迎<再来>')
  await app.tapFor('发送', '回复成功')
  await app.tap('已评论')
  await expect(app.card('花香很足')).toContainText('酒店回复：欢迎<再来>')

  await openShop(app, 'manage')
  // The product was sold for 120, which is added to the balance in full.
  await app.sees(`￥${settled + 120}可结算`)
  await app.tap('提现')
  await app.tap('提现到银行对公账户')
  await app.tap('全部提现')
  await app.tapFor('提现到银行对公账户', '请完善提现银行账户信息')
  await app.tap('绑定银行卡')
  await app.fillAll({
    请填写开户行: '天河支行',
    请填写银行对公账户: '汤悦公司',
    请填写银行对公卡号: '6222020200112233',
  })
  await app.tapFor('绑定', '请选择银行卡')
  await app.tap(/工商银行/)
  await app.tap('绑定')
  await app.answer(/成功/)
  await app.sees('汤悦公司')
  const release = await app.hold('Fun/FunCashUser')
  await app.doubleTap('提现到银行对公账户')
  await release()
  await app.answer(/提/)
  await app.at(`${SHOP_OFFICE}/finance`, { type: '2' })
  await app.sees(`￥${settled + 120}`)
  // One withdrawal of the whole sum, despite the double tap.
  expect(app.sent('Fun/FunCashUser')).toMatchObject([{ CashAmount: String(settled + 120), Type: '5' }])
  await app.back()
  await app.back()
  // The balance is asked for again on the way back, otherwise the old sum would still stand here.
  await app.sees('￥0可结算')
})
