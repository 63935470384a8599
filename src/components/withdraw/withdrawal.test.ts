// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest'
import { createApp, h, type VNode } from 'vue'
import { failedWith } from '@/common/calls/reply'
import { openWith } from '@/common/page/handOver'
import { currentPage, reLaunch } from '@/host'
import { announce, PAGE } from '@/host/page'
import { modals, toast } from '@/platform/dialogs'
import { refusedAndBack } from './bindings'
import PayoutBindForm from './PayoutBindForm.vue'
import { entryOf, feeHint, withinLimits, type PayoutBinding, type Withdrawal } from './withdrawal'
import WithdrawForm from './WithdrawForm.vue'

// jsdom has no IntersectionObserver. This one never calls back, so nothing that waits for an
// element to come into view will run.
vi.stubGlobal(
  'IntersectionObserver',
  class {
    observe() {}
    disconnect() {}
  },
)

// Each row has the typed text, the balance and the first complaint, where undefined means that
// every check holds. The limits come before the balance: 20000.01 of 150 is told about the
// maximum, while 150.01 of 150 passes both limits and draws the empty complaint. So do a malformed
// number and an unknown balance.
test.each([
  ['2', 30000, undefined],
  ['20000', 30000, undefined],
  ['2.005', 30000, undefined],
  ['150', '150.00', undefined],
  ['', 30000, '金额不能低于2元'],
  ['1.99', 30000, '金额不能低于2元'],
  ['20000.01', 30000, '金额不能高于20000元'],
  ['20000.01', 150, '金额不能高于20000元'],
  ['150.01', 150, ''],
  ['1.2.3', 150, ''],
  ['5', undefined, ''],
])('"%s" of a balance of %s draws the complaint %j', (text, balance, complaint) => {
  // Takes the first check that fails, so the order of the checks is tested too.
  expect(withinLimits(entryOf(text, balance), 2, 20000).find(([holds]) => !holds)?.[1]).toBe(complaint)
})

// 5 yuan at 0.007 would cost 0.035, which the least fee lifts to 0.07; 20 yuan cost 0.14, which is
// above it. An amount of zero or less costs nothing, even where a least fee is set.
test.each([
  [150, 0.07, undefined, '10.50'],
  [2, undefined, undefined, '0.00'],
  [5, 0.007, 0.07, '0.07'],
  [20, 0.007, 0.07, '0.14'],
  [0, 0.007, 0.07, '0.00'],
  [-5, 0.07, undefined, '0.00'],
])('%s yuan at a rate of %s and at least %s cost %s', (amount, rate, least, fee) => {
  expect(feeHint({ rate, least, word: '税费' }, amount, true)).toBe(`额外扣除 ￥${fee} 元税费`)
})

// What the travellers' walks do not reach: the forms as the back offices set them.
const settle = () => new Promise(resolve => setTimeout(resolve))
const ok = async <Data>(data: Data) => ({ ok: true, data }) as const
let unmount = () => {}

/**
 * Puts a form on a page of its own with the list page below it, so that there is somewhere to go
 * back to. The route is the same for every test, whatever `way.route` says.
 */
async function open(form: () => VNode, handed?: object) {
  reLaunch('/pages/merchantEnter/hotel/withdrawal-list')
  openWith(handed, '/pages/merchantEnter/hotel/withdrawal-alipay')
  const root = document.createElement('div')
  // The page's layer joins the document as well, so that the queries also find what is rendered
  // there.
  document.body.replaceChildren(root, currentPage().layer)
  // The app is mounted by hand, so it must be given the page that its components belong to.
  const app = createApp(form).provide(PAGE, currentPage())
  app.mount(root)
  unmount = () => app.unmount()
  await settle()
}

/**
 * Sends the event to the form itself, without a button. It throws if no form is rendered.
 */
function submit() {
  document.querySelector('form')!.dispatchEvent(new Event('submit'))
  return settle()
}

// The list of modals is shared by the whole module, and a leftover would upset the next test's
// count.
afterEach(() => {
  unmount()
  modals.length = 0
})

test('a form for the whole balance has no field and sends the balance as it was loaded', async () => {
  const send = vi.fn(() => ok({}))
  const way: Withdrawal<{ Money: string }> = {
    channel: 'wechat',
    route: '/pages/merchantEnter/hotel/withdrawal-wechat',
    button: '申请提现至微信钱包',
    load: () => ok({ Money: '820.50' }),
    loadsOnce: true,
    wholeBalance: true,
    purse: info => ({ balance: info?.Money, texts: { heading: '提现到微信' } }),
    checks: ({ amount }) => [[amount >= 2, '提现金额必须大于 2 元']],
    send,
    done() {},
  }
  await open(() => h(WithdrawForm<{ Money: string }>, { way }))
  expect(document.querySelector('input, .dim')).toBeNull()
  // The anchor at the start shows that nothing comes before the heading.
  expect(document.body.textContent).toMatch(/^提现到微信￥820.50可提现金额 ￥820.50 元申请/)
  await submit()
  // The amount stays the string '820.50', with its last zero, although the checks see it as a
  // number. The loaded account goes along as the second argument.
  expect(send).toHaveBeenCalledExactlyOnceWith('820.50', { Money: '820.50' })
})

test('a form words itself, may leave the keyboard shut, and lets its page load the account anew', async () => {
  let money = 120
  const way: Withdrawal<number> = {
    channel: 'card',
    route: '/pages/gatherProceeds/commercial/extract',
    button: '确认提现',
    // Reads `money` at each call, so a reload picks up the later 80.
    load: () => ok(money),
    loadsOnce: true,
    unfocused: true,
    purse: balance => ({ balance, texts: { placeholder: '最低100元', balance: text => `可提现余额${text}元` } }),
    checks: () => [],
    indicator: '请求中',
    // Never settles, so the indicator is still up when the test looks for it.
    send: () => new Promise(() => {}),
    done() {},
  }
  const slot = ({ reload }: { reload: () => unknown }) => h('a', { onClick: reload })
  await open(() => h(WithdrawForm<number>, { way }, slot))
  expect(document.querySelector('input')!.placeholder).toBe('最低100元')
  // With no element focused, jsdom names the body as the active one.
  expect(document.activeElement).toBe(document.body)
  money = 80
  document.querySelector('a')!.click()
  // There is no wait after the click: the pause inside `submit` gives the reload time to finish
  // too.
  await submit()
  expect(document.body.textContent).toContain('可提现余额80元')
  expect(JSON.stringify(currentPage().indicators)).toContain('请求中')
})

test('a form that is shown again drops its account until it knows which one is bound by now', async () => {
  // `way` has no `loadsOnce`, so another show asks for the account again.
  const load = vi.fn(() => ok({ Card: '1111' }))
  const way: Withdrawal<{ Card: string }> = {
    channel: 'card',
    route: '/pages/merchantEnter/hotel/withdrawal-bank',
    button: '提现至银行卡',
    load,
    purse: () => ({ balance: 100 }),
    checks: () => [],
    send: () => ok({}),
    done() {},
  }
  await open(() => h(WithdrawForm<{ Card: string }>, { way }))
  const show = () => announce(currentPage(), 'show')
  show()
  await settle()
  expect(document.querySelector('form')).toBeTruthy()
  // From here on the request hangs, which holds the form in the state between asking and knowing.
  load.mockReturnValue(new Promise(() => {}))
  show()
  await settle()
  expect(document.querySelector('form')).toBeNull()
})

test('a form that twice got no balance, with a look at another app between, goes back one page', async () => {
  const way: Withdrawal<unknown> = {
    channel: 'card',
    route: '/pages/merchantEnter/hotel/withdrawal-bank',
    button: '提现至银行卡',
    load: async () => failedWith(),
    loadFailed: refusedAndBack,
    purse: () => ({ balance: 100 }),
    checks: () => [],
    send: () => ok({}),
    done() {},
  }
  await open(() => h(WithdrawForm<unknown>, { way }))
  // The first modal is still unanswered when the second show fails, so the count goes from 1 to 2.
  for (const told of [1, 2]) {
    announce(currentPage(), 'show')
    await settle()
    expect(modals).toHaveLength(told)
  }
  // Goes through a copy, since answering may change the list itself.
  for (const modal of [...modals]) {
    modal.answer(true)
    await settle()
  }
  // Both refusals began on the form's page. The first answer leaves it, and `refusedAndBack` then
  // finds another page on top and does not go back again.
  expect(currentPage().route.path).toBe('/pages/merchantEnter/hotel/withdrawal-list')
})

test('a binding without a bank opens the bank sheet, which a keyword narrows, and sends the chosen bank', async () => {
  const banks = [
    { BankName: '中国银行', BankCode: 1026 },
    { BankName: '招商银行', BankCode: 1001 },
  ]
  const send = vi.fn(() => ok({}))
  const binding: PayoutBinding<'holder' | 'bank'> = {
    fields: [
      { key: 'holder', label: '银行账户', placeholder: '请填写银行账户名' },
      { key: 'bank', label: '提现银行', placeholder: '请选择提现的银行', banks: () => ok(banks), searchable: true },
    ],
    checks: ({ bank }) => [[bank, '请选择银行卡', 'bank']],
    send,
    leave() {},
  }
  // The holder is handed over, so only the bank is missing.
  await open(() => h(PayoutBindForm<'holder' | 'bank'>, { binding }), { holder: '林晓雨' })
  // This submission fails at the bank's check, and the search field used next belongs to the sheet
  // that it opens.
  await submit()
  expect(toast.value?.title).toBe('请选择银行卡')
  const keyword = document.querySelector<HTMLInputElement>('[role=search] input')!
  keyword.value = '招商'
  keyword.dispatchEvent(new Event('input'))
  await settle()
  // Takes the first option left. Without the narrowing that would be 中国银行, and the expectation
  // below would fail.
  document.querySelector<HTMLElement>('[role=radio]')!.click()
  await submit()
  // The values hold just the bank's name; its whole record, with the code, comes as the second
  // argument.
  expect(send).toHaveBeenCalledExactlyOnceWith({ holder: '林晓雨', bank: '招商银行' }, banks[1])
  expect(modals[0]?.content).toBe('提交成功')
})
