/*
 * Shows the manager of a venue what it has earned and takes requests to pay it out. The totals,
 * the list of income and the limit for a payout rest on booksOf, which works them out from the
 * venue's orders on each call, so a redemption or a refund shows at the next request. Payouts and
 * bank details are looked up by the manager's account instead of the venue.
 */
import { shops } from '../../data/shops'
import { pageOf, refuse, totalAmount, yuan, type Call, type Handlers } from '../../endpoint'
import { manager } from '../../offices'
import { incomeOf } from '../../orders'
import { addPastPayouts, askPayout, payoutAccount, payoutBalance, payoutsOf } from '../../payouts'
import type { Purchase } from '../../purchase'
import { timeText } from '../../time'
import { seed } from '../../world'
import { bindSentAccount } from '../office/banks'
import { PAYOUT_STATES } from '../office/shared'
import { periodCardOrder } from '../recreation/periodCardOrders'
import { presellOrder, reservationOrder } from '../recreation/presellOrders'
import { venueOrder } from '../recreation/venueOrders'
import { ordersAtVenue } from './counter'
import { myVenue } from './profile'

/**
 * Splits the venue's orders of four kinds into settled and waiting ones. The settled orders are
 * returned as a list besides their sum, because Fun/FunRecord turns them into rows. The type
 * argument names the one detail that the kinds must share here.
 */
function booksOf(call: Call) {
  const sales = ordersAtVenue<Pick<Purchase, 'shop'>>(call, venueOrder, presellOrder, reservationOrder, periodCardOrder)
  const { waiting, settled } = incomeOf(call.world, sales)
  return {
    account: manager(call, 'recreation'),
    settled,
    earned: totalAmount(settled),
    waiting: totalAmount(waiting),
  }
}

export const moneyHandlers: Handlers = {
  'Fun/GetFunMember': (_, call) => {
    const { id, name, pictures } = myVenue(call)
    const { account, earned, waiting } = booksOf(call)
    const card = payoutAccount(call.world, account, 'card')
    const company = payoutAccount(call.world, account, 'corporate')
    // SettledAmount goes through payoutBalance, while CashAmount is the plain income: 500 settled
    // and 200 waiting show as 700, whatever was paid out before.
    return {
      pk_id: id,
      PoiName: name,
      headimgurl: pictures[0] ?? '',
      SettledAmount: payoutBalance(call.world, account, earned),
      CashAmount: yuan(earned + waiting),
      UnsettledAmount: waiting,
      NickName: '店长',
      account_bank_code: card.bankCode,
      account_name: card.name,
      account: card.number,
      account_bank_name: card.bank,
      vCorporateAccountBankCode: company.bankCode,
      vCorporateBankName: company.bank,
      vCorporateAccountBankName: company.branch,
      vCorporateAccount: company.number,
      vCorporateAccountName: company.name,
    }
  },

  'Fun/FunRecord': ({ Key, Page, PageSize }, call) => {
    const { account, settled } = booksOf(call)
    // Key '2' lists the payouts and another Key the settled orders; waiting orders are in neither
    // list. Both branches build rows of one shape, so that they can share the paging below.
    const rows =
      Key === '2'
        ? payoutsOf(call.world, account).map(({ created, id, state, amount }) => ({
            confirm_time: timeText(created),
            order_no: `TX${id}`,
            product: '',
            status: PAYOUT_STATES[state],
            amount,
          }))
        : settled.map(order => ({
            confirm_time: timeText(order.created),
            order_no: order.number,
            product: order.kind.title(order),
            status: '已结算',
            amount: order.amount,
          }))
    return { MallOrderList: pageOf(rows, Page, PageSize) }
  },

  'Fun/CheckFunBankCard': (_, call) => {
    manager(call, 'recreation')
    return { Wechat: 1, PersonBankCard: 1, CorporateBankCard: 1 }
  },

  'Fun/FunCashUser': ({ CashAmount, Type }, call) => {
    const { account, earned } = booksOf(call)
    // An unknown Type is refused before a payout is asked for. The sum handed on is `earned`, the
    // settled part, so waiting income does not count towards what may be withdrawn.
    const channel = ({ 1: 'wechat', 6: 'card', 5: 'corporate' } as const)[Type] ?? refuse('提现方式不正确')
    return askPayout(call.world, account, channel, CashAmount, earned)
  },

  'Fun/AddbWithdrawalBankCard': (fields, call) => bindSentAccount(call.world, manager(call, 'recreation'), fields),
}

// Gives two past payouts, of 500 and 300, to the account that owns the spa, the shop that also
// gets the sample orders in counter.ts.
seed(world => addPastPayouts(world, { role: 'recreation', owns: shops.spa.id }, [500, 300]))
