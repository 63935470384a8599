// How a hotel withdraws its room fees, always whole, and the deposits that it keeps.
import { failedWith } from '@/common/calls/reply'
import { $get, $post } from '@/common/calls/request'
import type { Check } from '@/common/page/forms'
import { afterMessage } from '@/common/page/messages'
import { enterRole, HOTEL_RECORD, hotelRole } from '@/common/session/backOffice'
import { EXPIRED } from '@/common/session/sessionEnd'
import { text } from '@/common/values/text'
import { backOrHub } from '@/components/office/office'
import { bindAlipayBy } from '@/components/withdraw/alipay'
import {
  accountBand,
  BANK_NOTE,
  cardForm,
  corporateForm,
  reachesMinimum,
  refusedAndBack,
  wechatHeading,
} from '@/components/withdraw/bindings'
import { type Entry, type PayoutBinding, type Withdrawal } from '@/components/withdraw/withdrawal'
import { redirectTo } from '@/host'
import { storage } from '@/platform/storage'
import type {
  DepositBalances,
  DepositChannel,
  HotelAlipayAccount,
  HotelCorporatePurse,
  HotelInfo,
  HotelPurse,
} from '@/services/hotelOffice/money'

/**
 * Without a stored record this is an empty object, so a field can be read without a check, though
 * it may be undefined.
 */
export const storedHotel = () => storage.get<Partial<HotelInfo>>(HOTEL_RECORD) ?? {}

const WHOLE_ONLY = '(部分提现或按单提现请在PC端操作)'
/**
 * An amount of 0 fails, and so does NaN, since no comparison with NaN holds.
 */
const hasMoney = ({ amount }: Entry) => amount > 0

/**
 * What the four ways to withdraw fees share. Each spreads it first, so a key that is set later in
 * the same object wins.
 */
const fees = {
  wholeBalance: true,
  loadFailed: refusedAndBack,
  done: afterMessage(() => redirectTo('/pages/merchantEnter/hotel/manage-finance', { type: 2 })),
}
/**
 * One endpoint does several jobs, told apart by `Active`: 0 here reads the purse, 1 in
 * `hotelCardBinding` stores a card, and 2 in the `send` methods withdraws. A wrong number would
 * therefore start another action, not fail as an unknown address.
 */
const loadPurse = () => $post('Hoteladmin/bank', { Active: 0 })
/**
 * Tests the amount, then the minimum, then the account. `account` is the stored account number
 * itself, so a missing or empty one fails with the `unbound` text.
 */
const checksFor = (entry: Entry, account: unknown, unbound = '请先绑定银行卡！'): Check[] => [
  [hasMoney(entry), ''],
  reachesMinimum(entry),
  [account, unbound],
]

/**
 * Needs no bound account: there is no account band, no account check, and `send` passes the amount
 * alone. `Mode` tells the service where fees go: 1 here, 2 for a card, 3 for a corporate account
 * and 4 for Alipay.
 */
export const feesToWechat: Withdrawal<HotelPurse> = {
  ...fees,
  channel: 'wechat',
  route: '/pages/merchantEnter/hotel/withdrawal-wechat',
  button: '申请提现至微信钱包',
  load: loadPurse,
  loadsOnce: true,
  // `info` may be undefined, in which case the balance is undefined too and the heading is made
  // without a nickname.
  purse: info => ({ balance: info?.Money, texts: { heading: wechatHeading(info?.NickName), note: WHOLE_ONLY } }),
  checks: ({ amount }) => [[amount >= 2, '提现金额必须大于 2 元']],
  send: Money => $post('Hoteladmin/bank', { Active: 2, Money, Mode: 1 }),
}

export const feesToCard: Withdrawal<HotelPurse> = {
  ...fees,
  channel: 'card',
  route: '/pages/merchantEnter/hotel/withdrawal-bank',
  button: '提现至银行卡',
  load: loadPurse,
  active: hasMoney,
  // The band gets its details only when there is an account number. Otherwise that argument is
  // falsy, and what remains is the page for adding a card and the text for having none.
  purse: info => ({
    balance: info?.Money,
    texts: { note: WHOLE_ONLY },
    account: accountBand(
      '/pages/merchantEnter/hotel/bank-card-add',
      '暂无银行卡',
      info?.AccountNumber && {
        title: info.Name,
        detail: text`(${info.UserName} ${info.AccountNumber})`,
        note: BANK_NOTE,
      },
    ),
  }),
  checks: (entry, info) => checksFor(entry, info?.AccountNumber),
  // The `info!` relies on `checks` having passed: without a loaded purse there is no account
  // number, and the check above fails. Call `send` only after that.
  send: (Money, info) =>
    $post('Hoteladmin/bank', {
      Active: 2,
      UserName: info!.UserName,
      AccountNumber: info!.AccountNumber,
      Name: info!.Name,
      Money,
      Mode: 2,
    }),
}

export const feesToCorporate: Withdrawal<HotelCorporatePurse> = {
  ...fees,
  channel: 'corporate',
  route: '/pages/merchantEnter/hotel-withdrawals/public-account',
  button: '提现到银行对公账户',
  // This purse has an endpoint and field names of its own, such as `bankno` and `username`. `send`
  // below renames them to what the withdrawal expects.
  load: () => $post('HotelAdmin/bankWithdrawalShow'),
  active: hasMoney,
  purse: info => ({
    balance: info?.Money,
    texts: { note: `${WHOLE_ONLY}\n${BANK_NOTE}` },
    account: accountBand(
      '/pages/merchantEnter/hotel-withdrawals/public-add',
      '暂无绑定银行卡',
      info?.bankno && { title: text`${info.bankname} ${info.bankno}`, detail: info.username },
    ),
  }),
  checks: (entry, info) => checksFor(entry, info?.bankno),
  // As with the card, `info!` holds only once `checks` has found a `bankno`.
  send: (Money, info) =>
    $post('HotelAdmin/Bank', {
      Active: 2,
      UserName: info!.username,
      AccountNumber: info!.bankno,
      Name: info!.bankname,
      Money,
      Mode: 3,
    }),
}

export const feesToAlipay: Withdrawal<HotelAlipayAccount & Pick<HotelPurse, 'Money'>> = {
  ...fees,
  channel: 'alipay',
  route: '/pages/merchantEnter/hotel/withdrawal-alipay',
  button: '提现到支付宝',
  // The balance and the account come from two endpoints, which are asked at the same time. Both
  // must succeed: a failed purse is returned first, then a failed account. `Money` comes after the
  // spread, so the purse's balance wins over a field of that name in the account's reply.
  async load() {
    const [purse, account] = await Promise.all([loadPurse(), $get('HotelAdmin/GetAlipayAccount')])
    if (!purse.ok) return purse
    return account.ok ? { ok: true, data: { ...account.data, Money: purse.data.Money } } : account
  },
  active: hasMoney,
  purse: info => ({
    balance: info?.Money,
    texts: { note: WHOLE_ONLY },
    account: accountBand(
      '/pages/merchantEnter/hotel/alipay-add',
      '暂无绑定支付宝账号',
      info?.vAlipayAccount && { title: '支付宝绑定信息', detail: text`${info.vAlipayUserName} ${info.vAlipayAccount}` },
      '绑定支付宝账号',
    ),
  }),
  checks: (entry, info) => checksFor(entry, info?.vAlipayAccount, '请先绑定支付宝账号！'),
  // Only the amount goes out. The account is shown and checked on this side but not sent, unlike
  // for a card or a corporate account.
  send: Money => $post('HotelAdmin/Bank', { Active: 2, Money, Mode: 4 }),
}

export const hotelCardBinding: PayoutBinding<'name' | 'bank' | 'number'> = {
  ...cardForm,
  // Mind the names: `Name` is the bank's, while the holder's goes as `UserName`. `send` of
  // `feesToCard` uses the two in the same way.
  send: ({ name, bank, number }) =>
    $post('Hoteladmin/bank', { Active: 1, Name: bank, UserName: name, AccountNumber: number }),
}

export const hotelCorporateBinding: PayoutBinding<'name' | 'bank' | 'branch' | 'number'> = {
  ...corporateForm,
  // `bankname` carries the branch that was typed in, and the bank itself goes only as its code.
  // The `bank!` needs a bank to have been picked before this runs.
  send: ({ name, branch, number }, bank) =>
    $post('HotelAdmin/AddbankWithdrawal', {
      Active: 1,
      username: name,
      bankname: branch,
      bankCode: bank!.BankCode,
      bankno: number,
    }),
}

/**
 * The form's two Alipay fields are renamed to the general account fields of the endpoint. Entering
 * the hotel role has to come before the request; if that fails, nothing is sent and the caller
 * gets the failure for an expired session.
 */
export const hotelAlipayBinding = {
  ...bindAlipayBy(({ AlipayUserName: vAccountName, AlipayAccount: vAccountNumber }) => {
    // Its endpoint refuses no office: it binds to the one that was entered last.
    if (!enterRole(hotelRole)) return Promise.resolve(failedWith(EXPIRED))
    return $post('base/AddBWithdrawalBankCard', { vAccountName, vAccountNumber, iBankCardType: 2, iClientType: 2 })
  }, '请填写姓名'),
  leave: backOrHub,
}

export const loadDeposits = () => $post('HotelAdmin/GetHotelWithdrawalBalance')

/**
 * Builds what the three deposit channels share; each adds its channel, route and button. The
 * number names the channel to the service: 0 for WeChat, 1 for a card, 2 for a corporate account.
 * These are not the `Mode` numbers of the fees, which begin at 1 in the same order.
 */
const deposits = (
  HotelWithdrawalBalanceType: DepositChannel,
): Omit<Withdrawal<DepositBalances>, 'channel' | 'route' | 'button'> => ({
  load: loadDeposits,
  loadFailed: refusedAndBack,
  active: hasMoney,
  purse: info => ({
    balance: info?.iHotelWithdrawalBalanceAmount,
    texts: { heading: '提现押金', balance: balance => `可提现押金 ￥${balance} 元`, overBalance: '' },
  }),
  // Only the amount is checked here. No account is loaded, shown or sent for deposits, so there is
  // none to test.
  checks: entry => [[hasMoney(entry), '']],
  send: iWithdrawalBalanceAmount =>
    $post('HotelAdmin/HotelDepositWithdrawal', { iWithdrawalBalanceAmount, HotelWithdrawalBalanceType }),
  done: afterMessage(backOrHub),
})

export const depositsToWechat: Withdrawal<DepositBalances> = {
  ...deposits(0),
  channel: 'wechat',
  route: '/pages/merchantEnter/hotel/cash-pledge/withdrawal-wechat',
  button: '押金提现至微信钱包',
}

export const depositsToCard: Withdrawal<DepositBalances> = {
  ...deposits(1),
  channel: 'card',
  route: '/pages/merchantEnter/hotel/cash-pledge/withdrawal-bank',
  button: '押金提现至银行卡',
}

export const depositsToCorporate: Withdrawal<DepositBalances> = {
  ...deposits(2),
  channel: 'corporate',
  route: '/pages/merchantEnter/hotel/cash-pledge/withdrawal-public',
  button: '押金提现至对公账号',
}
