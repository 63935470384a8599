// What must not happen twice, when the service has done it and its answer is lost.
import { expect, RECREATION, REGULAR, SUPPLIER, test, VIP, type App } from '../app'
import { HOTEL_PAGE, stored } from './steps'

const WALLET = '/pages/user/withdrawals/wechat'
const VOUCHERS = '/pages/merchantEnter/recreation/presell-manage'

/**
 * Starts on the hotel's page. Both pages have a button of the same name, so the route is awaited
 * in between; the second tap then sends the order. Its outcome is left to the caller, who may have
 * held or lost the answer.
 */
async function bookRoom(app: App) {
  await app.top.getByRole('article', { name: '雅致大床房', exact: true }).getByRole('button', { name: '预订' }).click()
  await app.at('/pages/main/hotel/generate')
  await app.tap('预订')
}

async function withdraw(app: App) {
  await app.top.getByRole('textbox', { name: '提现金额' }).fill('20')
  await app.tap('申请提现至微信钱包')
}

/**
 * `submit` ends with the tap that sends, and `shows` checks the place to which the app leads for a
 * look at what became of it.
 */
const doors: Record<
  string,
  { endpoint: string; submit(app: App): Promise<unknown>; shows(app: App): Promise<unknown> }
> = {
  'a room': {
    endpoint: 'Order/HotelCreate',
    async submit(app) {
      await app.open(HOTEL_PAGE, { as: REGULAR, stored })
      await bookRoom(app)
    },
    async shows(app) {
      await app.at('/pages/user/order/hotel-order-list', { type: '1' })
      await expect(app.card('雅致大床房')).toContainText('待付款')
    },
  },
  'a withdrawal': {
    endpoint: 'ManageUser/CashUser',
    async submit(app) {
      await app.open(WALLET, { as: REGULAR })
      await withdraw(app)
    },
    async shows(app) {
      await app.at('/pages/user/my/withdrawals-record')
      await app.sees('申请提现：￥20元')
    },
  },
  'a redemption': {
    endpoint: 'Presell/Confirm',
    async submit(app) {
      await app.open(VOUCHERS, { as: RECREATION })
      await app.tap('确认消费')
      await app.tap('全部核销')
      await app.tap('确定')
    },
    async shows(app) {
      await expect(app.sheet).toBeHidden()
      await app.at(VOUCHERS)
    },
  },
  'a post': {
    endpoint: 'HotelCommunityTheme/AddHotelCommunityThemeAsync',
    async submit(app) {
      await app.open('/pages/tabBar/community/publish', { as: VIP })
      await app.top.getByRole('textbox').first().fill('江边的早晨')
      await app.tap('提交')
    },
    async shows(app) {
      await app.at('/pages/tabBar/community/userIndex')
      await app.sees('江边的早晨')
      // Back on the form, the text is still there, so a post that had not arrived could be sent
      // again without typing it anew.
      await app.back()
      await expect(app.top.getByRole('textbox').first()).toHaveValue('江边的早晨')
    },
  },
}

for (const [name, { endpoint, submit, shows }] of Object.entries(doors))
  test(`${name} whose answer is lost is looked for before it can be sent again`, async ({ app }) => {
    // Has to be set before the form is sent, as it catches the next call. The service carries that
    // call out, and only its answer is dropped.
    await app.lose(endpoint)
    await submit(app)
    await app.answer('请先核对', '去核对')
    await shows(app)
    // Counts the requests that left the page, so a silent second try would show up here.
    expect(app.sent(endpoint)).toHaveLength(1)
  })

test('who leaves while a withdrawal is sent cannot send another until its answer came', async ({ app }) => {
  await app.open('/pages/merchantEnter/supplier/withdrawal-list', { as: SUPPLIER })
  await app.tap('提现到微信')
  await app.sees('可提现金额')
  // Set only once the balance is on screen: the hold catches a single call, and the balance comes
  // from this same endpoint.
  const release = await app.hold('Supplier/Pay')
  await withdraw(app)
  await expect(app.mask).toHaveText('提交中')
  await app.tap('返回')
  // The new form loads its balance from the same endpoint.
  await app.tap('提现到微信')
  await withdraw(app)
  await app.answer('上一次提交还在处理中，这一次没有提交')
  // The first call has been waiting all along. It goes through now, and its result is told on the
  // second form.
  await release()
  await app.answer(/^上一次提交\s*提现申请已提交/)
  // Calls for the balance go to this endpoint too, so only those that ask for a payout are
  // counted.
  expect(app.sent('Supplier/Pay').filter(({ Active }) => Active === 'supplier')).toHaveLength(1)
})

test('a lost answer is told to whoever has left its form', async ({ app }) => {
  await app.open('/pages/user/withdrawals/list', { as: REGULAR })
  await app.lose('ManageUser/CashUser')
  // The order matters: the route added last runs first. The call waits here and then falls back to
  // the one that loses its answer. The other way round, the hold would never see the call, and
  // `release` would wait for ever.
  const release = await app.hold('ManageUser/CashUser')
  await app.tap('提现到微信')
  await withdraw(app)
  await app.tap('返回')
  await release()
  await app.answer('请先核对', '去核对')
  await app.at('/pages/user/my/withdrawals-record')
  await app.tap('返回')
  await app.at('/pages/user/withdrawals/list')
})

test('who leaves a slow order, and cancels it, gets a new one from the same form', async ({ app }) => {
  await app.open(HOTEL_PAGE, { as: REGULAR, stored })
  const release = await app.hold('Order/HotelCreate')
  await bookRoom(app)
  await app.tap('返回')
  await release()
  await app.says('订单已提交，可在订单中查看')
  // `goTo` keeps the app running, and with it whatever it remembers of the first order. `open`
  // would start it anew and prove nothing.
  await app.goTo('/pages/user/order/hotel-order-list?type=1')
  await app.tap('取消订单', app.card('雅致大床房'))
  await app.answer('是否执行此操作')
  await app.answer('订单已取消')
  await app.tap('返回')
  await bookRoom(app)
  await app.at('/pages/pay/hotel-confirm')
  // Two requests are right here: the second order must not be taken for a repeat of the first,
  // which was cancelled.
  expect(app.sent('Order/HotelCreate')).toHaveLength(2)
})
