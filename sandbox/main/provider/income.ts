// What providers earn and take out. Income is sample data: it stays as it is when a hotel changes hands.
import { ProviderChannel } from '../../../src/services/provider'
import { cycle, products } from '../../data/hotels'
import { reviewers } from '../../data/reviews'
import { pageOf, picture, refuse, slice, totalAmount, yuan, type Call, type Handlers } from '../../endpoint'
import { manager } from '../../offices'
import { addPastPayouts, askPayout, bindPayoutAccount, payoutsOf } from '../../payouts'
import { DAY, dayText, timeText } from '../../time'
import { seed, table, World } from '../../world'
import { PAYOUT_CODES } from '../office/shared'
import {
  callingProvider,
  governedBy,
  providerById,
  providers,
  recruitsOf,
  servedBy,
  type ProviderHotel,
} from './providers'

/**
 * A flat sum for each direct recruit, counted as settled from the start.
 */
const RECRUIT_REWARD = 100
/** Income of the last days still waits for its guests to leave. */
const UNSETTLED_DAYS = 3

/** A provider's share of `count` stays at these hotels, one a day. */
function shares(world: World, at: ProviderHotel[], count: number, rate: number) {
  // Entry 0 is the most recent. Entries 0, 1 and 2 are unsettled, and from 3 on they are settled.
  // With a count of 0 no hotel is looked up, so an empty list does no harm then.
  return Array.from({ length: count }, (_, days) => {
    const hotel = cycle(at, days)
    // The hotel's first product supplies room and price. Every hotel passed in must have one.
    const product = products.find(one => one.hotel.id === hotel.id)!
    // Each entry lies a day and a further 17 minutes 17 seconds before the previous one. Even the
    // first is in the past, and the times of day vary.
    const created = new Date(+world.now() - days * DAY - (days + 1) * 1_037_000)
    // The date without dashes, then 7000 plus the hotel's id: hotel 3 gives a number ending in
    // 7003.
    const number = `${dayText(created).replaceAll('-', '')}${7000 + hotel.id}`
    return {
      hotel,
      room: product.room.name,
      created,
      number,
      amount: yuan(product.price * rate),
      settled: days >= UNSETTLED_DAYS,
    }
  })
}

type Share = ReturnType<typeof shares>[number]

/**
 * Keyed by provider id and filled once by the seed below: own for hotels served, agent for hotels
 * in governed regions, fees for hotels of recruits.
 */
const books = table(() => new Map<number, Record<'own' | 'agent' | 'fees', Share[]>>())
/**
 * A provider without books gets empty lists, so newcomers see zeros and empty pages.
 */
const booksOf = (world: World, id: number) => books(world).get(id) ?? { own: [], agent: [], fees: [] }

seed(world => {
  // Having a wallet selects who gets sample income, so this must agree with the sample providers.
  for (const one of providers(world).filter(({ hasWallet }) => hasWallet)) {
    // Hotels without orders are left out, as there would be no stays to earn from.
    const trading = (list: ProviderHotel[]) => list.filter(hotel => hotel.orders)
    // Reaches down all three steps of recruits, unlike the reward, which counts the first step
    // only.
    const ofRecruits = recruitsOf(world, one.id).flatMap(({ recruit }) => servedBy(world, recruit.id))
    books(world).set(one.id, {
      own: shares(world, trading(servedBy(world, one.id)), 26, 0.05),
      agent: shares(world, trading(governedBy(world, one)), one.regions.length * 18, 0.02),
      fees: shares(world, trading(ofRecruits), 14, 0.01),
    })
    addPastPayouts(world, { role: 'provider', owns: one.id }, [80, 50, 120])
  }
})

/**
 * First step only. recruitsOf goes deeper.
 */
const directRecruits = (world: World, id: number) => providers(world).filter(one => one.inviter === id)

export function providerIncome(world: World, id: number) {
  // Adds up all three books. The rewards are already part of settled, so a caller must not add
  // them again. A provider with eleven direct recruits has 1100 in settled before any stay is
  // counted.
  const all = Object.values(booksOf(world, id)).flat()
  const rewards = directRecruits(world, id).length * RECRUIT_REWARD
  return {
    rewards,
    settled: yuan(totalAmount(all.filter(one => one.settled)) + rewards),
    waiting: totalAmount(all.filter(one => !one.settled)),
  }
}

/**
 * Builds the handler for one book, so both income pages share the same paging and row format.
 */
const incomeList =
  (kind: 'own' | 'agent') =>
  ({ page }: { page: string }, call: Call) =>
    slice(booksOf(call.world, callingProvider(call).id)[kind], page).map(share => ({
      date_creation: timeText(share.created),
      order_no: share.number,
      fk_hotel_name: share.hotel.name,
      Pro_Name: share.room,
      remark: share.settled ? '' : '客人离店后结算',
      amount: share.amount,
    }))

export const incomeHandlers: Handlers = {
  'Servicer/IncomeServicer': incomeList('own'),
  'Servicer/IncomeAgent': incomeList('agent'),

  'Servicer/Sindex': (_, call) => {
    const { world } = call
    // SNumber counts recruits over three steps, but SFee pays for direct ones only, so the two
    // need not match at 100 each. ServiceIcome includes fees that are still waiting.
    const { id, name, avatar, inviter } = callingProvider(call)
    return [
      {
        ID: id,
        Name: name,
        HeadImgurl: avatar,
        SNumber: recruitsOf(world, id).length,
        SFee: providerIncome(world, id).rewards,
        Wating: 0,
        Number: servedBy(world, id).length,
        ServiceIcome: totalAmount(booksOf(world, id).fees),
        Fname: providerById(world, inviter)?.name ?? '',
      },
    ]
  },

  'Servicer/ServiceSon': ({ Page }, call) =>
    pageOf(recruitsOf(call.world, callingProvider(call).id), Page).map(({ recruit, depth }) => ({
      pk_id: recruit.id,
      name: recruit.name,
      headimgurl: recruit.avatar,
      HotelCount: servedBy(call.world, recruit.id).length,
      L: depth,
    })),

  'Servicer/ServiceFeeList': ({ Page }, call) =>
    pageOf(directRecruits(call.world, callingProvider(call).id), Page).map(({ id, name, avatar }) => ({
      id,
      name,
      headimgurl: avatar,
      amount: RECRUIT_REWARD,
      level: '普通服务商',
    })),

  'Servicer/ServiceSonInfo': ({ Page }, call) =>
    pageOf(booksOf(call.world, callingProvider(call).id).fees, Page).map(
      ({ hotel, created, number, amount }, index) => ({
        UserHead: picture(`avatar-${(index % 6) + 1}`),
        UserName: cycle(reviewers, index),
        amount,
        HotelName: hotel.name,
        Fname: providerById(call.world, hotel.provider)!.name,
        date_creation: timeText(created),
        trade_no: number,
      }),
    ),

  'Servicer/AddWithdrawalAccount': ({ vAccountName: name, vAccountNumber: number }, call) =>
    bindPayoutAccount(call.world, manager(call, 'provider'), 'alipay', { name, number }),

  'Servicer/Pay': ({ Money, OutChannel }, call) => {
    const { id, hasWallet } = callingProvider(call)
    // Any channel other than Alipay is treated as WeChat, and so needs the wallet checked next.
    const channel = +OutChannel === ProviderChannel.alipay ? 'alipay' : 'wechat'
    if (channel === 'wechat' && !hasWallet) refuse('该账号未绑定微信')
    // Passes on settled income alone, the same figure from which Index works out the balance.
    // Waiting income cannot be drawn on.
    return askPayout(call.world, manager(call, 'provider'), channel, Money, providerIncome(call.world, id).settled)
  },

  'Servicer/CashDetail': ({ Page }, call) =>
    slice(payoutsOf(call.world, manager(call, 'provider')), Page).map(
      ({ created, received, decided, remark, amount, state }) => ({
        date_creation: timeText(created),
        cash_pay: received,
        pay_date: state === 'paid' ? timeText(decided!) : '',
        remark,
        amount,
        status: PAYOUT_CODES[state],
      }),
    ),
}
