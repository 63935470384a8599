// Every role that earns withdraws through the same components. A role brings one `Withdrawal` per channel, one
// `PayoutBinding` per account and one `WithdrawalRecords`; pages/user/withdrawals/traveller.ts is the example.
import type { Failure, Outcome } from '@/common/calls/reply'
import type { Check } from '@/common/page/forms'
import type { RecordView } from '@/components/layout/RecordCard.vue'
import type { PageUrl } from '@/host'
import type { Acknowledged } from '@/services/envelope'
import type { BankOption } from '@/services/wallet'

export const channels = {
  wechat: { label: '提现到微信', icon: 'icon-[ri--wechat-pay-fill]', tint: 'bg-brand-soft text-mark' },
  alipay: { label: '提现到支付宝', icon: 'icon-[ri--alipay-fill]', tint: 'bg-sky-soft text-sky' },
  card: { label: '提现到银行个人账户', icon: 'icon-[ri--bank-card-fill]', tint: 'bg-price-soft text-price' },
  corporate: { label: '提现到银行对公账户', icon: 'icon-[ri--bank-fill]', tint: 'bg-gold-soft text-gold' },
}
export type WithdrawalChannel = keyof typeof channels

/** An estimate for the fee line. It is never sent: the service deducts its own. */
export interface FeeRule {
  /** A fraction of the amount. */
  rate: number | undefined
  /** The least fee of an amount above 0. */
  least?: number
  word: string
  /** In place of `word` until something is typed. */
  firstWord?: string
}

/** What a form shows of the loaded reply. */
export interface Purse {
  balance: number | string | undefined
  /** No fee line when left out. */
  fee?: FeeRule
  /** The band above the amount, which opens the page where the account is changed. */
  account?: { title: string; detail: string; note?: string; open: () => unknown }
  /** In place of the form's usual texts. An empty one is not shown. */
  texts?: Partial<typeof usualTexts>
}

export const usualTexts = {
  heading: '提现金额',
  placeholder: '',
  balance: (balance: string) => `可提现金额 ￥${balance} 元`,
  overBalance: '输入金额超过可提现金额',
  note: '',
}

export interface Entry {
  /** 0 for an empty field, NaN for what is no number. */
  amount: number
  /** Whether it is a number that does not exceed the balance. */
  covered: boolean
}

/** One role's way out through one channel. `info` is what `load` brought; nothing when that failed. */
export interface Withdrawal<Info> {
  channel: WithdrawalChannel
  route: PageUrl
  button: string
  load: () => Promise<Outcome<Info>>
  /** Otherwise it loads on each show, so that an account that was bound meanwhile appears. */
  loadsOnce?: boolean
  loaded?: (info: Info) => unknown
  /** Tells why, and leaves the page. When left out, the form stands without its balance and offers to load again. */
  loadFailed?: (failure: Failure) => unknown
  /** For a form that stands then: what it says in a toast. */
  failureToast?: string
  purse: (info: Info | undefined) => Purse
  /** The amount is the balance and cannot be edited. */
  wholeBalance?: boolean
  /** Otherwise the amount takes the focus when the form opens. */
  unfocused?: boolean
  /** Whether the button is drawn active; always, when left out. A dim one still runs the checks. */
  active?: (entry: Entry) => boolean
  checks: (entry: Entry, info: Info | undefined) => Check[]
  /** "提交中" when left out. */
  indicator?: string
  /** The amount is a text, as it was meant. */
  send: (amount: string, info: Info | undefined) => Promise<Outcome<Acknowledged>>
  done: (reply: Acknowledged) => unknown
}

export interface BindingField<Key extends string> {
  key: Key
  label: string
  placeholder: string
  /** As for a `FormField`. */
  kind?: 'name' | 'mobile'
  digits?: boolean
  maxlength?: number
  /** Makes it a choice among these banks; its value is the bank's name. */
  banks?: () => Promise<Outcome<BankOption[]>>
  /** Puts a keyword field above the banks. */
  searchable?: boolean
}

/** The form that binds an account to a channel. */
export interface PayoutBinding<Key extends string> {
  fields: BindingField<Key>[]
  /** The third of a check names the field to focus, or whose sheet to open, when it fails. */
  checks: (values: Record<Key, string>) => [holds: unknown, complaint: string, field?: NoInfer<Key>][]
  indicator?: string
  send: (values: Record<Key, string>, bank: BankOption | undefined) => Promise<Outcome<Acknowledged>>
  /** After the service's message. */
  leave: () => unknown
}

/** A role's past withdrawals. */
export interface WithdrawalRecords<Reply, Row> {
  ask: (page: number) => Promise<Outcome<Reply>>
  /** Where the rows lie, when the reply is not the list itself. */
  rows?: (reply: Reply) => Row[] | undefined
  /** The number of the first page; 1 when left out. */
  first?: 0
  /** A page with fewer rows ends the list. */
  pageSize?: number
  /** Stands above the rows. */
  total?: (reply: Reply) => { label: string; amount: number | string | undefined }
  endToast?: string
  view: (row: Row) => RecordView
}

export function entryOf(text: string, balance: Purse['balance']): Entry {
  const amount = Number(text)
  return { amount, covered: amount <= Number(balance ?? 0) }
}

export function feeHint({ rate, least = 0, word, firstWord = word }: FeeRule, amount: number, typed: boolean) {
  const fee = amount > 0 ? Math.max(amount * (Number(rate) || 0), least) : 0
  return `额外扣除 ￥${fee.toFixed(2)} 元${typed ? word : firstWord}`
}

export const isWithdrawable = ({ amount, covered }: Entry) => amount > 0 && covered

/** Above the balance there is no toast: the red line has said it. */
export const withinLimits = ({ amount, covered }: Entry, least: number, most: number): Check[] => [
  [!(amount < least), `金额不能低于${least}元`],
  [!(amount > most), `金额不能高于${most}元`],
  [covered, ''],
]
