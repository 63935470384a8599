/*
 * Shows a hotel's manager what the hotel has earned and takes requests to pay it out. booksOf
 * collects the sales of rooms, cards and points, splits them into settled and unsettled, and
 * derives the balance from the settled part; the handlers for lists and payouts start from these
 * books. What is kept of deposits forms a second pot with a balance of its own. Accounts for
 * payouts are bound and read per channel.
 */
import type { HotelAmountRow } from '../../../src/services/hotelOffice/money'
import { pageOf, refuse, slice, total, totalAmount, yuan, type Call, type Handlers } from '../../endpoint'
import { manager } from '../../offices'
import { incomeOf, type Order } from '../../orders'
import {
  addPastPayouts,
  askPayout,
  bindPayoutAccount,
  payoutAccount,
  payoutBalance,
  payoutsOf,
  type Payout,
} from '../../payouts'
import { timeText } from '../../time'
import { seed } from '../../world'
import { offerName, rechargeOrder, type RechargeDetails } from '../hotel/points'
import { hotelOrder, type HotelOrderDetails } from '../hotel/roomOrder'
import { cardOrder, type CardOrderDetails } from '../hotel/vip'
import { bindSentAccount } from '../office/banks'
import { everyOrder, PAYOUT_CODES, PAYOUT_STATES } from '../office/shared'
import { depositsOf } from './frontDesk'
import { myHotel } from './profile'

/**
 * The three kinds of details carry no tag. They are told apart by the field they have: offer for
 * points, card for a membership card, otherwise product for a room.
 */
type HotelSale = Order<HotelOrderDetails | CardOrderDetails | RechargeDetails>

/**
 * Tests the fields in the same order as saleLines. A further kind of sale needs a branch in both,
 * or it is taken for a room.
 */
const hotelOf = ({ details }: HotelSale) =>
  ('offer' in details ? details : 'card' in details ? details.card : details.product).hotel

/** The name of what was sold, and what it brings. */
function saleLines({ details }: HotelSale) {
  if ('offer' in details) return { RoomName: offerName(details.offer), remark: '积分充值收入' }
  return 'card' in details
    ? { RoomName: details.card.record.vCardName, remark: '会员卡收入' }
    : { RoomName: details.product.room.name, remark: '房费收入' }
}

/**
 * Sales of other hotels are dropped before incomeOf splits the rest, so each sum here concerns the
 * account's own hotel.
 */
function booksOf(call: Call) {
  const account = manager(call, 'hotel')
  const sales = everyOrder<HotelSale['details']>(call.world, hotelOrder, cardOrder, rechargeOrder)
  const { waiting: unsettled, settled } = incomeOf(
    call.world,
    sales.filter(order => hotelOf(order).id === account.owns),
  )
  // Counts settled sales alone, so unsettled ones do not raise the balance in Money.
  const earned = totalAmount(settled)
  return {
    account,
    settled,
    unsettled,
    earned,
    Money: payoutBalance(call.world, account, earned),
  }
}

/** What the hotel keeps of partly refunded deposits. */
function depositBooks(call: Call) {
  // A copy of the account, so that the account itself does not get a pot and room income stays
  // under the plain one.
  const pot = { ...manager(call, 'hotel'), pot: ' 押金' }
  // Only deposits in state 3 count: 200 with 150 refunded leaves 50, and a full refund adds 0.
  const kept = total(depositsOf(call), one => (one.state === 3 ? one.iTotalAmount - one.iTotalRefundAmount : 0))
  return { pot, kept, balance: payoutBalance(call.world, pot, kept) }
}

/**
 * Income has type 1 and payouts have type 2 in the same row shape, which lets RoomAmountList mix
 * them.
 */
const orderEntry = (order: HotelSale): HotelAmountRow => ({
  ...saleLines(order),
  date_creation: timeText(order.created),
  trade_no: order.number,
  type: 1,
  status: 0,
  amount: order.amount,
})

const payoutEntry = ({ created, id, amount, state }: Payout): HotelAmountRow => ({
  date_creation: timeText(created),
  remark: '房费提现',
  trade_no: `TX${id}`,
  RoomName: '',
  type: 2,
  status: PAYOUT_CODES[state],
  amount,
})

/**
 * The order is part of the protocol, since requests choose a channel by its position.
 */
const CHANNELS = ['wechat', 'card', 'corporate', 'alipay'] as const
/**
 * A position out of range, or one that is not a number, finds nothing and is refused.
 */
const channelAt = (index: number) => CHANNELS[index] ?? refuse('提现方式不正确')

export const hotelMoney: Handlers = {
  'HotelAdmin/Index': (_, call) => {
    const { id, name, pictures } = myHotel(call)
    const { Money, earned, unsettled } = booksOf(call)
    // Goes into TotalAmount together with the settled income. Payouts are not taken off there, so
    // that figure can exceed RoomAmount.
    const UnsettledAmount = totalAmount(unsettled)
    return {
      HotelId: id,
      HotelName: name,
      Logo: pictures[0],
      RoomAmount: Money,
      TotalAmount: yuan(earned + UnsettledAmount),
      UnsettledAmount,
      iWeiXinWithDraw: 1,
      iPersonWithDraw: 1,
      iCorporateWithDraw: 1,
      iAlipayWithDraw: 1,
    }
  },

  'HotelAdmin/IncomeDetail': ({ page }, call) =>
    slice(booksOf(call).settled.map(orderEntry), page).map(
      ({ date_creation: datetime, trade_no: order_no, RoomName: roomname, remark, amount }) => ({
        datetime,
        order_no,
        roomname,
        remark,
        amount,
      }),
    ),

  'HotelAdmin/CashDetail': ({ page }, call) =>
    slice(payoutsOf(call.world, manager(call, 'hotel')), page).map(({ created, state, remark, amount }) => ({
      date_creation: timeText(created),
      statusText: PAYOUT_STATES[state],
      remark,
      amount,
    })),

  'HotelAdmin/RoomAmountList': ({ Page }, call) => {
    const { account, settled } = booksOf(call)
    const entries = [...payoutsOf(call.world, account).map(payoutEntry), ...settled.map(orderEntry)]
    // Sorted before the page is cut, newest first. The times are compared as text, which follows
    // the clock only as long as timeText writes the larger units first and with fixed widths.
    return pageOf(
      entries.sort((a, b) => b.date_creation.localeCompare(a.date_creation)),
      Page,
    )
  },

  'HotelAdmin/TotalAmountList': ({ Page }, call) => {
    const { settled, unsettled } = booksOf(call)
    // Unsettled sales come first as a block; the two groups are not merged by time.
    return pageOf([...unsettled, ...settled], Page).map(orderEntry)
  },

  'HotelAdmin/UnsettleList': ({ Page }, call) => pageOf(booksOf(call).unsettled, Page).map(orderEntry),

  'Hoteladmin/bank': (form, call) => {
    const { account, earned, Money } = booksOf(call)
    // Active 2 asks for a payout, 1 binds a card, and anything else shows the current one. Mode
    // counts from 1, so Mode 2 is position 1, the card. askPayout gets the full earnings, not the
    // balance.
    if (form.Active === '2') return askPayout(call.world, account, channelAt(+form.Mode - 1), form.Money, earned)
    if (form.Active === '1') {
      const card = { name: form.UserName, number: form.AccountNumber, bank: form.Name }
      return bindPayoutAccount(call.world, account, 'card', card)
    }
    const { name, number, bank } = payoutAccount(call.world, account, 'card')
    return { Money, NickName: '云栖前台', Name: bank, UserName: name, AccountNumber: number }
  },

  'HotelAdmin/bankWithdrawalShow': (_, call) => {
    const { account, Money } = booksOf(call)
    // The corporate account shows its branch as the bank name, whereas the card above shows its
    // bank.
    const { name, number, branch } = payoutAccount(call.world, account, 'corporate')
    return { Money, bankname: branch, bankno: number, username: name }
  },

  'HotelAdmin/AddbankWithdrawal': ({ username, bankname, bankCode, bankno }, call) =>
    bindSentAccount(call.world, manager(call, 'hotel'), {
      iBankCardType: '1',
      vAccountName: username,
      vAccountNumber: bankno,
      vAccountBankCode: bankCode,
      vAccountBankName: bankname,
    }),

  'HotelAdmin/GetAlipayAccount': (_, call) => {
    const { name, number } = payoutAccount(call.world, manager(call, 'hotel'), 'alipay')
    return { vAlipayUserName: name, vAlipayAccount: number }
  },

  'HotelAdmin/GetHotelWithdrawalBalance': (_, call) => {
    const { kept, balance } = depositBooks(call)
    // The settled figure is what has already left the pot: 50 kept with a balance of 20 gives 30.
    // Deposits below state 3 are still open and count in full.
    return {
      iHotelWithdrawalBalanceAmount: balance,
      iHotelSettledWithdrawalBalanceAmount: yuan(kept - balance),
      iHotelUnsettledWithdrawalBalanceAmount: total(depositsOf(call), one => (one.state < 3 ? one.iTotalAmount : 0)),
    }
  },

  'HotelAdmin/HotelDepositWithdrawal': ({ iWithdrawalBalanceAmount, HotelWithdrawalBalanceType }, call) => {
    const { pot, kept } = depositBooks(call)
    // This type counts from 0, unlike Mode in the bank handler, so nothing is subtracted: 1 is the
    // card here.
    return askPayout(call.world, pot, channelAt(+HotelWithdrawalBalanceType), iWithdrawalBalanceAmount, kept)
  },
}

// Gives hotel 1 two past payouts, so its payout lists have entries from the start.
seed(world => addPastPayouts(world, { role: 'hotel', owns: 1 }, [1200, 800]))
