// The forms with which the back offices bind an account. Each role sends them to an endpoint of its own.
import { isOneOf, rowsOf, type Failure } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import type { Check } from '@/common/page/forms'
import { showRefusal } from '@/common/page/messages'
import { backOrHub, toHub } from '@/components/office/office'
import { currentPage, navigateTo } from '@/host'
import { storage } from '@/platform/storage'
import type { RoutePath } from '@/routes'
import type { Entry, PayoutBinding } from './withdrawal'

/** A bank with this code takes only corporate accounts. */
const CORPORATE_ONLY = 1058

const allBanks = () => $post('Hoteladmin/BankList')

async function personalBanks() {
  const outcome = await allBanks()
  return outcome.ok
    ? { ...outcome, data: rowsOf(outcome.data).filter(bank => !isOneOf(bank.BankCode, CORPORATE_ONLY)) }
    : outcome
}

const bank = { key: 'bank', label: '提现银行', placeholder: '请选择提现的银行' } as const
const number = { key: 'number', label: '提现卡号', digits: true } as const

/** Some type the number here, too: it says 银行账户. */
const isHolder = (name: string) => name.length >= 2 && /\p{L}/u.test(name)

type Form<Key extends string> = Omit<PayoutBinding<Key>, 'send'>

export const cardForm: Form<'name' | 'bank' | 'number'> = {
  fields: [
    { key: 'name', label: '银行账户', placeholder: '请填写银行账户名', kind: 'name' },
    { ...bank, banks: personalBanks },
    { ...number, maxlength: 21, placeholder: '请填写提现卡号' },
  ],
  checks: values => [
    [isHolder(values.name), '银行账户名输入有误', 'name'],
    [values.bank, '请选择银行卡', 'bank'],
    [values.number, '请填写银行卡号', 'number'],
  ],
  indicator: '提交中',
  leave: backOrHub,
}

export const corporateForm: Form<'name' | 'bank' | 'branch' | 'number'> = {
  fields: [
    { ...bank, banks: allBanks },
    { key: 'branch', label: '开户行', placeholder: '请填写开户行' },
    { key: 'name', label: '银行账户', placeholder: '请填写银行对公账户' },
    // Some banks' have 27.
    { ...number, maxlength: 32, placeholder: '请填写银行对公卡号' },
  ],
  checks: values => [
    [isHolder(values.name), '银行账户名输入有误', 'name'],
    [values.branch, '请填写开户支行', 'branch'],
    [values.bank, '请选择银行卡', 'bank'],
    [values.number, '请填写银行卡号', 'number'],
  ],
  indicator: '提交中',
  leave: backOrHub,
}

export const BANK_NOTE = '银行提现 T+1 工作日到账'

/** How an office withdraws to its WeChat wallet, which it need not bind here. */
export const wechatWithdrawal = {
  channel: 'wechat',
  button: '申请提现至微信钱包',
  loadsOnce: true,
  unfocused: true,
  loadFailed: refusedAndOut,
} as const

export const wechatHeading = (nickname: string | undefined) => `提现到微信${nickname ? `（账号：${nickname}）` : ''}`

/** For a form that cannot do without its balance. */
export async function refusedAndBack(failure: Failure) {
  const form = currentPage()
  await showRefusal(failure)
  // Who looked for a connection meanwhile is told a second time, but must not be taken back twice.
  if (currentPage() === form) backOrHub()
}

/** The same for a form that ends the visit to its office then. */
export async function refusedAndOut(failure: Failure) {
  await showRefusal(failure)
  storage.remove('ManageToken', 'SubToken')
  toHub()
}

/** The band of a form whose account `binding` changes; `bound` is missing while there is none. */
export const accountBand = (
  binding: RoutePath,
  none: string,
  bound: false | '' | undefined | { title: string; detail: string; note?: string },
  title = '绑定银行卡',
) => ({
  ...(bound || { title, detail: none }),
  open: () => navigateTo(binding),
})

export const reachesMinimum = ({ amount }: Entry, unit = ''): Check => [amount >= 2, `提现金额必须大于 2 ${unit}`]

/** Whether the balance covers the amount is left to the service. */
export const wechatLimits = (entry: Entry, unit?: '元'): Check[] => [
  reachesMinimum(entry, unit),
  [entry.amount <= 20000, '提现金额最多 20000 元'],
]
