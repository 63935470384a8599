/*
 * Answers a supplier's wallet calls: the balance, asking for a payout, binding a payout account
 * and listing earlier payouts. A call is first tied to its account through `callingSupplier` or
 * `manager`, then the payouts functions do the work for that account. What may be paid out is
 * judged against `supplierEarned`, which is worked out afresh from goods income whenever it is
 * needed. Loading the module also registers a seed that gives one shop a bound card and past
 * payouts.
 */
import { SupplierAccountKind, SupplierOutChannel } from '../../../src/services/supplier/wallet'
import { shops } from '../../data/shops'
import { refuse, slice, yuan, type Call, type Handlers } from '../../endpoint'
import { manager } from '../../offices'
import {
  addPastPayouts,
  askPayout,
  bindPayoutAccount,
  payoutAccount,
  payoutBalance,
  payoutsOf,
  type PayoutChannel,
} from '../../payouts'
import { timeText } from '../../time'
import { seed } from '../../world'
import { bankCoded } from '../office/banks'
import { callingSupplier } from './accounts'
import { goodsIncome } from './goods'

/**
 * Looked up by `payout.state`, and `destinations` by `payout.channel`, so a new state or channel
 * needs its text here as well.
 */
const stateTexts = { underReview: '审核中', paid: '已到账', refused: '审核失败' }
const destinations = { wechat: '微信钱包', alipay: '支付宝', card: '个人银行卡', corporate: '对公账户' }

/**
 * Turns a code from a form back into a channel by comparing as text, since forms send strings. A
 * channel left out of `codes` cannot match, so it is refused like an unknown code.
 */
const channelOf = (codes: Partial<Record<PayoutChannel, number>>, sent: string) =>
  (Object.keys(codes) as PayoutChannel[]).find(channel => String(codes[channel]) === sent) ?? refuse('不支持该提现方式')

/** All settled income of the calling supplier, before any payout. */
export function supplierEarned(call: Call) {
  const { supplier } = callingSupplier(call)
  return yuan(supplier.carriedOver + goodsIncome(call.world, supplier.id, true))
}

/** The personal card, as the profile and the forms name its fields. */
export function cardFields(call: Call) {
  // These keys are spread unchanged into the `Supplier/Pay` reply, so renaming one changes that
  // reply too.
  const { name, number, bank } = payoutAccount(call.world, manager(call, 'supplier'), 'card')
  return { BankAccount: name, BankAccountNumber: number, BankName: bank }
}

export const supplierWallet: Handlers = {
  'Supplier/Pay': ({ Active, Money, OutChannel }, call) => {
    const { world } = call
    const { account, supplier } = callingSupplier(call)
    // One endpoint does two jobs: this value of `Active` asks for a payout and returns, anything
    // else reads the wallet.
    if (Active === 'supplier') {
      const channel = channelOf(SupplierOutChannel, OutChannel)
      if (channel === 'wechat' && !supplier.wallet) refuse('首次提现需在微信公众号进行！')
      return askPayout(world, account, channel, Money, supplierEarned(call))
    }
    const alipay = payoutAccount(world, account, 'alipay')
    const company = payoutAccount(world, account, 'corporate')
    // `HasOpenid` is 0 when the supplier has a wallet and 1 when there is none.
    return {
      supplierTotal: payoutBalance(world, account, supplierEarned(call)),
      HasOpenid: supplier.wallet ? 0 : 1,
      ...cardFields(call),
      // What is not bound is left out here.
      ...(alipay.number && { AliAccount: alipay.number, AliAccountName: alipay.name }),
      ...(company.number && {
        vCorporateAccountBankCode: company.bankCode,
        vCorporateBankName: company.bank,
        vCorporateAccount: company.number,
        vCorporateAccountName: company.name,
      }),
    }
  },

  'Supplier/AddbWithdrawalBankCard': (fields, call) => {
    const account = manager(call, 'supplier')
    const channel = channelOf(SupplierAccountKind, fields.iBankCardType)
    const { vAccountName: name, vAccountNumber: number, vAccountBankName: bank, vAccountBankCode: bankCode } = fields
    // Alipay accounts skip this test because they can be a phone number or an e-mail address.
    if (channel !== 'alipay' && !/^\d{9,32}$/.test(number)) refuse('银行卡号不正确')
    if (channel === 'corporate') bankCoded(bankCode)
    return bindPayoutAccount(call.world, account, channel, { name, number, bank, bankCode })
  },

  'Supplier/MallTx': ({ Page }, call) =>
    slice(payoutsOf(call.world, manager(call, 'supplier')), Page).map(payout => ({
      date_creation: timeText(payout.created),
      codestatus: stateTexts[payout.state],
      amount: payout.received,
      remark: destinations[payout.channel],
      samount: payout.amount,
    })),
}

seed(world => {
  // `as const` keeps `role` as the literal 'supplier'; without it the type would widen to string.
  const tea = { role: 'supplier', owns: shops.tea.id } as const
  bindPayoutAccount(world, tea, 'card', { name: '梁志远', number: '6222023602001234567', bank: '中国工商银行' })
  addPastPayouts(world, tea, [800, 1500, 620, 1000, 450, 1280, 300, 960, 500, 720, 200, 350])
})
