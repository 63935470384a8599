// A phone's keyboard underlines a word until it is finished. Here a tap comes before that.
import { expect, REGULAR, SHOP, test, type App } from '../app'
import { bindNumber } from './steps'

/** Leaves the word unfinished in the field that has the focus. */
async function compose({ page }: App, text: string) {
  // Playwright's own typing finishes each character, so the composition is set through the
  // DevTools protocol, which needs Chromium. The caret goes to the end of the text, and nothing
  // here commits the word.
  const keyboard = await page.context().newCDPSession(page)
  await keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
}

test('a comment keeps its last word', async ({ app, page }) => {
  await app.open('/pages/tabBar/community/index', { as: REGULAR })
  await app.tap('评论')
  // These letters are typed normally, so only the word after them is unfinished when the tap
  // comes.
  await page.keyboard.type('nice ')
  await compose(app, 'place')
  await app.tap('发送')
  const comments = () => app.sent('HotelCommunityTheme/AddHotelCommunityThemeReplyAsync')
  // The array must match in length too, so the comment has to be sent once, with both words.
  await expect.poll(comments).toMatchObject([{ Content: 'nice place' }])
})

test('an order form has the name that it shows', async ({ app }) => {
  await app.open('/pages/mall/order/generate?id=1&cartnum=1', { as: '13512345678' })
  await app.field('输入收货人姓名').focus()
  await compose(app, 'Anna')
  // The complaint is about the contact, not the name, so the unfinished Anna was accepted.
  await app.tapFor('提交订单', '请填写联系方式')
})

test('a quantity that is composed in wide digits counts once', async ({ app, page }) => {
  await app.open('/pages/mall/order/generate?id=1&cartnum=1', { as: REGULAR })
  const quantity = app.top.getByLabel('数量')
  await quantity.fill('')
  await compose(app, '３')
  // This commits the composed digit. The field must turn it into a plain 3, neither keeping the
  // wide form nor counting it twice as 33.
  await page.keyboard.insertText('３')
  await expect(quantity).toHaveValue('3')
})

test('a branch that was picked from the list replaces what was typed', async ({ app }) => {
  await app.open('/pages/gatherProceeds/commercial/extract', { as: SHOP })
  await app.top.getByRole('button').filter({ hasText: '银行' }).first().click()
  const field = app.field('请选择支行名称')
  await expect(field).toHaveValue(/招商银行/)
  // Emptying the field and composing nan leaves an unfinished text that must not survive the
  // choice: the request has to carry the full name of the picked branch.
  await field.fill('')
  await field.tap()
  await compose(app, 'nan')
  await app.top.getByRole('option', { name: '招商银行深圳市高新支行' }).tap()
  await app.tap('提交')
  await expect.poll(() => app.sent('userinfo/account')).toMatchObject([{ bank_branch: '招商银行深圳市高新支行' }])
})

test('a number that was just bound shows where a letter was refused', async ({ app }) => {
  // The service and the phone's storage both report no number, so the page asks for one to be
  // bound.
  await app.reply('ManageUser/GetMember', { UserId: 1001, mobile: '' })
  await app.open('/pages/mall/order/generate?id=1&cartnum=1', { as: '13512345678', stored: { userPhone: '' } })
  await app.answer('请先绑定手机号后操作')
  await app.tap('取消')
  await app.field('请输入手机号码').focus()
  // A letter has no place in a phone number, but its composition is still open when the order is
  // submitted. The number bound next must show in this same field.
  await compose(app, 'n')
  await app.tap('提交订单')
  await bindNumber(app, '13611112222')
  await expect(app.field('请输入手机号码')).toHaveValue('13611112222')
})

test('the Escape that ends a word leaves its sheet open', async ({ app, page }) => {
  await app.open('/pages/login/manage-login?type=0')
  await app.tap('忘记密码')
  await app.field('请输入验证码').focus()
  await compose(app, 'nan')
  // During a composition Escape belongs to the keyboard. A sheet that closes on every Escape would
  // vanish here.
  await page.keyboard.press('Escape')
  await expect(app.sheet).toBeVisible()
})
