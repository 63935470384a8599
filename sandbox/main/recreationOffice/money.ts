import { shops } from '../../data/shops'
import { refuse, total, yuan, type Call, type Handlers } from '../../endpoint'
import { manager } from '../../offices'
import type { Order } from '../../orders'
import { addPastPayouts, askPayout, payoutAccount, payoutBalance, payoutsOf } from '../../payouts'
import { pageOf, type Purchase } from '../../purchase'
import { timeText } from '../../time'
import { seed } from '../../world'
import { bindSentAccount } from '../office/banks'
import { PAYOUT_STATES } from '../office/samples'
import { presellOrder } from '../recreation/presellOrders'
import { venueOrder } from '../recreation/venueOrders'
import { ordersAtVenue } from './counter'
import { myVenue } from './profile'

function booksOf(call: Call) {
  const inStates = (visits: number[], vouchers: number[]): Order<Purchase>[] =>
    [
      ...ordersAtVenue(call, venueOrder).filter(order => visits.includes(order.details.status)),
      ...ordersAtVenue(call, presellOrder).filter(order => order.paid && vouchers.includes(order.details.status)),
    ].sort((a, b) => +b.created - +a.created) as Order<Purchase>[]
  const settled = inStates([3, 9], [1, 5])
  return {
    account: manager(call, 'recreation'),
    settled,
    earned: total(settled, order => order.amount),
    waiting: total(inStates([1, 2, 5, 8], [0]), order => order.amount),
  }
}

export const shopMoney: Handlers = {
  'Fun/GetFunMember': (_, call) => {
    const { id, name, pictures } = myVenue(call)
    const { account, earned, waiting } = booksOf(call)
    const card = payoutAccount(call.world, account, 'card')
    const company = payoutAccount(call.world, account, 'corporate')
    return {
      pk_id: id,
      PoiName: name,
      headimgurl: pictures[0] ?? '',
      SettledAmount: payoutBalance(call.world, account, earned),
      CashAmount: yuan(earned + waiting),
      UnsettledAmount: waiting,
      NickName: '店长',
      account_bank_code: card?.more?.code ?? '',
      account_name: card?.name ?? '',
      account: card?.number ?? '',
      account_bank_name: card?.bank ?? '',
      vCorporateAccountBankCode: company?.more?.code ?? '',
      vCorporateBankName: company?.bank ?? '',
      vCorporateAccountBankName: company?.more?.branch ?? '',
      vCorporateAccount: company?.number ?? '',
      vCorporateAccountName: company?.name ?? '',
    }
  },

  'Fun/FunRecord': ({ Key, Page, PageSize }, call) => {
    const { account, settled } = booksOf(call)
    const rows =
      Key === '2'
        ? payoutsOf(call.world, account).map(({ created, id, state, amount }) => ({
            confirm_time: timeText(created),
            order_no: `TX${id}`,
            product: '',
            status: PAYOUT_STATES[state],
            amount,
          }))
        : settled.map(({ created, number, details, amount }) => ({
            confirm_time: timeText(created),
            order_no: number,
            product: details.product,
            status: '已结算',
            amount,
          }))
    return { MallOrderList: pageOf(rows, Page, PageSize) }
  },

  'Fun/CheckFunBankCard': (_, call) => {
    manager(call, 'recreation')
    return { Wechat: 1, PersonBankCard: 1, CorporateBankCard: 1 }
  },

  'Fun/FunCashUser': ({ CashAmount, Type }, call) => {
    const { account, earned } = booksOf(call)
    const channel = ({ 1: 'wechat', 6: 'card', 5: 'corporate' } as const)[Type] ?? refuse('提现方式不正确')
    return askPayout(call.world, account, channel, CashAmount, earned)
  },

  'Fun/AddbWithdrawalBankCard': (fields, call) => bindSentAccount(call.world, manager(call, 'recreation'), fields),
}

seed(world => addPastPayouts(world, { role: 'recreation', owns: shops.spa.id }, [500, 300]))
