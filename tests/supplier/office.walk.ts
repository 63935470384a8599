/*
 * Walks through a supplier's office, from the application to the daily work on hotels, goods and
 * orders. Actions go through the page, while the app fixture makes chosen service calls fail, wait
 * or answer differently, and plays the platform's desk. The tests then compare the screen with the
 * recorded forms and the stored ManageToken, which stands for the supplier's login. Many steps are
 * tried with a refusal first, to show that a failure changes nothing and that the same step can be
 * repeated.
 */
import { expect, SUPPLIER, test } from '../app'

const OFFICE = '/pages/merchantEnter/supplier'
const HUB = '/pages/tabBar/enter/index'

test('a supplier applies, is passed and signs in', async ({ app }) => {
  // One number ties the test together: it is typed into the form, names the application at the
  // desk and signs the supplier in at the end.
  const Mobile = '13500000099'
  // The agreement fails to load the first time, which is why 重新加载 has to be tapped further down.
  await app.drop('Supplier/Agreement')
  await app.open(`${OFFICE}/index`)
  await app.tap('申请入驻')
  await app.at(`${OFFICE}/supplier-enter`)
  await app.tapFor('申请入驻', '请填写申请人姓名')
  await app.fillAll({ 请填写申请人的姓名: '周明', 请填写申请人的登录手机号码: Mobile })
  await app.tapFor('获取验证码', '短信发送成功')
  await app.fillAll({
    请填写手机验证码: '123456',
    密码至少需要8位字符: 'eight888',
    请填写提现卡号: '6222000011112222',
    请填写收款人姓名: '周小明',
    请填写身份证号码: '44010619920315002X',
  })
  await app.tap('申请入驻')
  await app.fill('输入关键词', '农商')
  // The keyword may match inside a name: 农商 finds both banks, though neither begins with it.
  await expect(app.sheet.getByRole('radio')).toHaveText(['成都农商银行', '常熟农商银行'])
  await app.tap('成都农商银行')
  await app.tapFor('申请入驻', '请同意申请协议')
  await app.tap('查看协议')
  await app.tap('重新加载')
  await expect(app.sheet).toContainText('供应商入驻协议')
  await app.back()
  await app.tap('请同意申请协议')
  await app.tap('申请入驻')
  await app.answer('申请已提交')
  await app.at(HUB)
  // A single entry shows that the taps answered with a hint sent nothing. toEqual also fails on
  // any additional field, so a new field in the form has to be added here.
  expect(app.sent('Supplier/join')).toEqual([
    {
      Proposer: '周明',
      Mobile,
      MobileCode: '123456',
      Password: 'eight888',
      BankName: '成都农商银行',
      BankAccountName: '周小明',
      BankAccount: '6222000011112222',
      moduleType: '0',
    },
  ])

  await app.desk(`RZ${Mobile}-supplier`, '通过')
  await app.open(`${OFFICE}/manage-setting`, { as: Mobile })
  await app.sees(/周小明.*成都农商银行.*6222000011112222/)
})

test('a new name is saved, and a reply without a token keeps the login', async ({ app }) => {
  await app.open(`${OFFICE}/supplier-manage`, { as: SUPPLIER })
  await app.tap('设置')
  const { ManageToken } = await app.storage()
  const name = app.top.getByLabel('供应商名称')
  await name.fill(' 岭南茶庄')
  await app.refuse('Supplier/Info', '名称已被使用')
  await app.tap('保存修改')
  await app.answer('名称已被使用')
  // After a refusal the text stays just as it was typed, with its leading blank. Only the
  // successful save below brings the trimmed name back into the field.
  await expect(name).toHaveValue(' 岭南茶庄')
  await app.tap('保存修改')
  await app.answer('保存成功')
  await expect(name).toHaveValue('岭南茶庄')
  const renewed = await app.storage()
  expect(renewed.ManageToken).not.toBe(ManageToken)
  // The save renews ManageToken, and the token that it replaces has to be found under
  // pushGoodsToken.
  expect(renewed.pushGoodsToken).toBe(ManageToken)

  // A reply of null carries no token. The save still counts as done, and the token from the save
  // before must not be overwritten.
  await app.reply('Supplier/Info', null)
  await app.tap('保存修改')
  await app.answer('提交成功')
  expect((await app.storage()).ManageToken).toBe(renewed.ManageToken)
  await app.back()
  await app.sees(/岭南茶庄.*ID:701/)
})

test('a decision takes the hotel off the waiting list, a refused one does not', async ({ app }) => {
  await app.open(`${OFFICE}/my-service-hotel`, { as: SUPPLIER })
  await expect(app.cards).toHaveCount(3)
  await app.refuse('Supplier/UpdateHotelStatus', '系统繁忙')
  await app.tap('审核')
  await app.fill('备注', '资料不全')
  await app.tap('拒绝')
  await app.answer('系统繁忙')
  // The list may shrink only once the service has accepted the decision, so all three hotels are
  // still there.
  await expect(app.cards).toHaveCount(3)

  await app.tap('审核')
  await app.tap('审核通过')
  await app.answer('审核通过')
  await expect(app.cards).toHaveCount(2)
  expect(app.sent('Supplier/UpdateHotelStatus')).toMatchObject([
    { status: '2', remark: '资料不全' },
    { status: '0', remark: '' },
  ])

  await app.tap('已通过')
  await expect(app.cards).toHaveCount(10)
  await app.scrollToEnd()
  // The first ten come at once, the other three when the end of the list is reached.
  await expect(app.cards).toHaveCount(13)
})

test('hotel income leads from a hotel through a month to its orders', async ({ app }) => {
  await app.open(`${OFFICE}/supplier-hotel`, { as: SUPPLIER })
  await app.tap('广州云栖江畔酒店')
  await app.tap('2027-2月 收入明细')
  await app.at(`${OFFICE}/service-earnings`, { id: '1', year: '2027', month: '2' })
  await expect(app.cards.first()).toContainText('日期：2027-02-27')
})

test('a new price shows at once for ordinary goods, and waits for the platform for VIP goods', async ({ app }) => {
  await app.open(`${OFFICE}/supplier-goods`, { as: SUPPLIER })
  await app.tap('英德红茶礼盒 250g')
  await app.fill('请输入新的卖价', '9')
  await app.tap('保存')
  await app.answer('售价必须大于')
  await app.fill('请输入新的卖价', '158.5')
  await app.tapFor('保存', '修改成功')
  await app.sees('卖价：￥158.5')

  // A price that was typed and cancelled is kept for its own goods: 160 is there again on the
  // second opening, but does not show up for the mooncakes or the VIP goods in between.
  await app.tap('英德红茶礼盒 250g')
  await app.fill('请输入新的卖价', '160')
  await app.tap('取消')
  await app.tap('广式双黄莲蓉月饼')
  await expect(app.sheet.getByRole('textbox')).toHaveValue('')
  await app.tap('取消')
  await app.tap('英德红茶礼盒 250g')
  await expect(app.sheet.getByRole('textbox')).toHaveValue('160')
  await app.tap('取消')

  await app.tap('VIP商品')
  await app.tap('VIP 茶礼大礼包')
  await expect(app.sheet.getByRole('textbox')).toHaveValue('')
  await app.fill('请输入新的卖价', '420')
  await app.tapFor('提交申请', '申请已提交，请等待审核')
  // The old price stays on show, because the 420 is only an application so far.
  await app.sees('卖价：￥399')
  // Neither the 9 that was too low nor the cancelled 160 has reached the service.
  expect(app.sent('Supplier/UpdatePrice').map(form => form.price)).toEqual(['158.5', '420'])
})

test('an order is shipped, another delivered, and the buyer sees it', async ({ app }) => {
  await app.open(`${OFFICE}/goods-earnings`, { as: SUPPLIER })
  await app.tap('发货', app.card('潮汕牛肉丸'))
  await app.fill('请输入快递单号', 'SF999999')
  await app.tap('取消')
  await app.tap('发货', app.card('潮汕牛肉丸'))
  // Unlike the price above, a cancelled parcel number is forgotten, so it cannot end up on a later
  // delivery.
  await expect(app.field('请输入快递单号')).toHaveValue('')
  await app.tapFor('确定', '请选择物流公司')
  await app.tap('顺丰速运')
  await app.fill('请输入快递单号', 'SF123')
  await app.tapFor('确定', '快递单号不能小于 6 位数')
  // Six characters are just enough, where SF123 with its five was turned down.
  await app.fill('请输入快递单号', 'SF1234')
  await app.refuse('Supplier/Delivery', '系统繁忙')
  await app.tap('确定')
  await app.answer('系统繁忙')
  await app.tapFor('确定', '发货成功')
  await expect(app.card('潮汕牛肉丸')).toContainText('待收货')
  // Entry 0 is the refused attempt. Entry 1 shows that the company and number were kept for the
  // second tap.
  expect(app.sent('Supplier/Delivery')[1]).toMatchObject({ express_code: 'shunfeng', express_no: 'SF1234' })

  await app.tap('确认送达')
  await app.answer('商品确认送达？')
  await expect(app.card('速冻虾饺')).toBeHidden()
  await app.tap('已结算')
  await expect(app.card('速冻虾饺')).toBeVisible()

  await app.open('/pages/user/order/store-order-list', { as: '13500000071' })
  await expect(app.card('潮汕牛肉丸')).toContainText('待收货')
})

test('a save that ends after the sign-out does not sign in again', async ({ app }) => {
  await app.open(`${OFFICE}/supplier-manage`, { as: SUPPLIER })
  await app.tap('设置')
  await app.sees('供应商登录信息')
  // With the reply held back, the sign-out overtakes the save. The reply may carry a new
  // ManageToken, and storing it after the sign-out would bring the login back.
  const release = await app.hold('Supplier/Info')
  await app.tap('保存修改')
  await app.back()
  await app.tap('退出登录')
  await app.answer('是否退出登录')
  await app.at(HUB)
  await release()
  await app.tap('供应商入驻')
  await app.sees('查看申请情况')
  expect(await app.storage()).not.toHaveProperty('ManageToken')
})
