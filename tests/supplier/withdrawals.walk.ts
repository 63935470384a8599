/*
 * Walks through a supplier's withdrawals to a corporate bank account, to Alipay and to a WeChat
 * wallet. The first two need an account bound beforehand, the third a wallet that already exists.
 * The tests enter an amount, meet the hints that hold it back, and then check the payout that was
 * sent and the page on which the form ends. OutChannel tells the ways apart: 4 for the bank, 2 for
 * Alipay, 0 for WeChat.
 */
import { expect, SUPPLIER, test, type App } from '../app'

const OFFICE = '/pages/merchantEnter/supplier'
const FORMS = '/pages/merchantEnter/supplier-withdrawals'

const typeAmount = (app: App, amount: string) => app.top.getByRole('textbox', { name: /提现金额/ }).fill(amount)
/**
 * Supplier/Pay is narrowed to the forms marked supplier, so that other uses of the endpoint do not
 * count as payouts.
 */
const payouts = (app: App) => app.sent('Supplier/Pay').filter(form => form.Active === 'supplier')

test('a supplier binds a corporate account and withdraws to it', async ({ app }) => {
  await app.open(`${OFFICE}/withdrawal-list`, { as: SUPPLIER })
  await app.tap('提现到银行对公账户')
  await typeAmount(app, '21000')
  await app.tapFor('提现到银行对公账户', '请先绑定银行卡！')
  await app.tap('绑定银行卡')
  await app.fillAll({
    请填写开户行: '天河支行',
    请填写银行对公账户: '岭南茶业公司',
    请填写银行对公卡号: '360200123456789012345678901',
  })
  await app.tapFor('绑定', '请选择银行卡')
  await app.tap('招商银行')
  // A number is not accepted as the name of an account, which catches a card number typed into the
  // wrong field.
  await app.fill('请填写银行对公账户', '3602001234567890')
  await app.tapFor('绑定', '银行账户名输入有误')
  await app.fill('请填写银行对公账户', '岭南茶业公司')
  await app.tap('绑定')
  await app.answer('绑定成功')
  expect(app.sent('Supplier/AddbWithdrawalBankCard')).toMatchObject([
    { iBankCardType: '1', vAccountBankName: '天河支行', vAccountBankCode: '1001' },
  ])

  await app.sees('天河支行 360200123456789012345678901')
  // The amount is not typed again: the 21000 from before the binding has to be still in the form.
  await app.tap('提现到银行对公账户')
  await app.answer('提现申请已提交')
  await app.at(`${OFFICE}/mall-withdrawal`)
  await expect(app.cards.first()).toContainText(/审核中.*对公账户.*￥21000/)
  expect(payouts(app)).toMatchObject([{ Money: '21000', OutChannel: '4' }])
  await app.back()
  await app.at(`${OFFICE}/withdrawal-list`)
})

test('Alipay is bound once, and both of its forms end on their own records', async ({ app }) => {
  await app.open(`${FORMS}/alipay`, { as: SUPPLIER })
  await typeAmount(app, '100')
  // The deduction follows the amount as it is typed, here 7 on 100.
  await app.sees('额外扣除 ￥7.00 元税费')
  await app.tapFor('提现至支付宝', '请先绑定支付宝账号')
  await app.tap('绑定支付宝账号')
  await app.fillAll({ 请填写真实姓名: '梁志远', 请填写支付宝账号: 'tea@example.com' })
  await app.tap('绑定')
  await app.answer('绑定成功')
  await app.sees('梁志远 tea@example.com')
  await app.tap('提现至支付宝')
  await app.answer('提现申请已提交')
  await app.at(`${OFFICE}/mall-withdrawal`)

  // This second form asks for no binding, since it uses the account bound through the first. It
  // ends on withdrawal-record, not on mall-withdrawal.
  await app.open(`${OFFICE}/withdrawal-alipay`)
  await typeAmount(app, '50')
  await app.tap('提现至支付宝')
  await app.answer('提现申请已提交')
  await app.at(`${OFFICE}/withdrawal-record`)
  expect(payouts(app).map(form => form.OutChannel)).toEqual(['2', '2'])
})

test('the WeChat form holds its limits, and sends a supplier without a wallet home', async ({ app }) => {
  await app.open(`${FORMS}/withdrawal-wechat`, { as: SUPPLIER })
  // An amount that is no number gets the same hint as one that is too low. The limits are tight:
  // 20000.01 and 1.99 fail, while 2 goes through below.
  for (const [amount, toast] of [
    ['1.2.3', '提现金额必须大于 2'],
    ['20000.01', '提现金额最多 20000 元'],
    ['1.99', '提现金额必须大于 2'],
  ] as const) {
    await typeAmount(app, amount)
    await app.tapFor('申请提现至微信钱包', toast)
  }
  await typeAmount(app, '2')
  await app.tap('申请提现至微信钱包')
  await app.answer('提现申请已提交')
  expect(payouts(app)).toMatchObject([{ Money: '2', OutChannel: '0' }])

  await app.open(`${FORMS}/withdrawal-wechat`, { as: '13700000012' })
  await app.answer('首次提现需在微信公众号进行！')
  await app.at(`${OFFICE}/supplier-manage`)
})
