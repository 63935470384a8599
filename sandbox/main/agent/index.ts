/*
 * Answers for an agent's office: sign-in, sums, lists of rebates and customers, bank details and
 * withdrawals. Rebates and customers are sample tables of each world, whose dates are worked out
 * from the world's today so that periods keep their content as the clock moves. Apart from the
 * sign-in, each handler first finds the agent through `manager`. Payouts are kept by a shared
 * module, which is given the account and the sum earned so far on each request, so no balance is
 * stored here.
 */
import { AgentBankType, Joined } from '../../../src/services/agent'
import { Period } from '../../../src/services/wallet'
import { partnerOrders } from '../../data/earnings'
import { cycle } from '../../data/hotels'
import { pageCount, pageOf, picture, refuse, total, totalAmount, type Area, type Handlers } from '../../endpoint'
import { manager, officeAccounts, signInOffice } from '../../offices'
import {
  addPastPayouts,
  askPayout,
  bindPayoutAccount,
  payoutAccount,
  payoutBalance,
  payoutsOf,
  type PayoutChannel,
} from '../../payouts'
import { addDays, dayText, earlierOn, newestFirst, timeText } from '../../time'
import { seed, table, type World } from '../../world'
import { bankCoded } from '../office/banks'
import { inPeriod, REBATE_DAYS, rebatePage, type Rebate } from '../wallet'

/** Settled before the sandbox's books begin. */
const CARRIED_OVER = 2600

const SURNAMES = [...'王李张刘陈杨黄赵吴周徐孙马']
const GIVEN_NAMES = '子涵 宇轩 欣怡 浩然 雨桐 俊杰 思琪'.split(' ')

/**
 * The sample orders are used twice, the second round four days older, so an order three days old
 * also appears as one of seven. Age stays fixed while the date moves with today, which is why
 * `settled` can be decided once. The number is made from the date and index: index 3 on 2027-03-06
 * gives 66202703061003.
 */
const rebates = table<Rebate[]>(world =>
  [...partnerOrders, ...partnerOrders]
    .map(([days, platform, title, price, amount, , image], index) => {
      const age = days + (index < partnerOrders.length ? 0 : 4)
      const bought = { platform, title, price, amount, picture: image ? picture(image) : '' }
      return world.keepFresh(
        { id: index, owner: 1, ...bought, level: 1 as const, settled: age >= REBATE_DAYS },
        today => {
          const created = earlierOn(addDays(today, -age), (index + 1) * 617_000)
          return { created, number: `66${dayText(created).replaceAll('-', '')}${1000 + index}` }
        },
      )
    })
    .sort(newestFirst),
)

const customers = table(world =>
  Array.from({ length: 36 }, (_, index) => {
    const customer = {
      Id: 2360 - index,
      Name: cycle(SURNAMES, index) + cycle(GIVEN_NAMES, index),
      Imgurl: picture(`avatar-${1 + (index % 6)}`),
      Mobile: String(13_620_250_000 + index * 1_370_213),
    }
    // The gaps widen with the square of the index: the customers joined 0, 0.9, 3.6 and 8.1 hours
    // before the given time, and the last, with index 35, 1102.5 hours or about 46 days before. So
    // the short periods have rows as well as the long ones.
    return world.keepFresh(customer, today => ({ created: new Date(+today - index ** 2 * 0.9 * 3_600_000) }))
  }),
)

function joinedIn(world: World, period: number) {
  // Compares calendar days and not spans of 24 hours, so someone who joined shortly before
  // midnight counts as yesterday's a few minutes later.
  const onDay =
    (ago: number) =>
    ({ created }: { created: Date }) =>
      dayText(created) === dayText(addDays(world.now(), -ago))
  const filters: Record<number, ReturnType<typeof onDay>> = {
    [Joined.today]: onDay(0),
    [Joined.yesterday]: onDay(1),
    [Joined.thisMonth]: inPeriod(world, Period.thisMonth),
  }
  // A period without a filter, including a field that was not sent or is no number, lists all
  // customers.
  return customers(world).filter(filters[period] ?? (() => true))
}

const amountOf = (rows: Rebate[], settled: boolean) => total(rows, row => (row.settled === settled ? row.amount : 0))
/**
 * All that was ever settled, before any withdrawal is taken off. The balance shown and the check
 * of a new withdrawal both start from this sum, so they must go on sharing it.
 */
const earned = (world: World) => CARRIED_OVER + amountOf(rebates(world), true)

const channels: Record<string, PayoutChannel> = {
  [AgentBankType.card]: 'card',
  [AgentBankType.corporate]: 'corporate',
  [AgentBankType.wechat]: 'wechat',
}
/**
 * Runs while the arguments are gathered, so an unknown type is refused before an account is bound
 * or a payout asked for.
 */
const channelOf = (BankType: string) => channels[BankType] ?? refuse('暂不支持该提现方式')

const states = {
  underReview: { State: '审核中', StateCode: 0 },
  paid: { State: '已到账', StateCode: 1 },
  refused: { State: '已拒绝', StateCode: 2 },
}

// Together 1600, which the 2600 carried over covers before a single rebate is counted.
seed(world => addPastPayouts(world, { role: 'agent', owns: 1 }, [500, 300, 800]))

const handlers: Handlers = {
  'Meituan/AgentLogin': ({ UserName, PassWord }, { world }) => {
    // The role is part of the search, so an office account of another role with the same number
    // cannot sign in here.
    const account = officeAccounts(world).find(one => one.role === 'agent' && one.mobile === UserName)
    if (account?.password !== PassWord) refuse('账号或密码错误')
    return signInOffice(world, account)
  },

  'Meituan/AgentInfo': (_, call) => {
    const { world } = call
    const account = manager(call, 'agent')
    // The balance, the rebates still waiting and the payouts received are three separate sums.
    // Credit counts only payouts in the state `paid`, so one under review or refused is not in it.
    return {
      ImgUrl: picture('avatar-1'),
      Name: '许志远',
      LevelName: '广州市区域代理',
      TotalCustomer: customers(world).length,
      HasRebates: payoutBalance(world, account, earned(world)),
      WaitRebates: amountOf(rebates(world), false),
      Credit: totalAmount(payoutsOf(world, account).filter(payout => payout.state === 'paid')),
      HasOpenId: 1,
    }
  },

  'Meituan/AgentRebateInfo': ({ queryDate }, call) => {
    manager(call, 'agent')
    const isMeant = inPeriod(call.world, +queryDate)
    const rows = rebates(call.world).filter(isMeant)
    // What is settled this week was earned in the week before last.
    const settled =
      +queryDate === Period.thisWeek
        ? rebates(call.world).filter(({ created }) => isMeant({ created: addDays(created, 14) }))
        : rows
    // The count and the waiting sum belong to the chosen period, but for this week the settled sum
    // comes from rows 14 days older: one created on 24 February counts on 10 March. For other
    // periods both sums come from the same rows.
    return { Count: rows.length, WaitRebate: amountOf(rows, false), hasRebate: amountOf(settled, true) }
  },

  'Meituan/AgentOrders': (fields, call) => {
    manager(call, 'agent')
    return rebatePage(rebates(call.world).filter(inPeriod(call.world, +fields.queryDate)), fields)
  },

  'Meituan/AgentCustomerInfo': ({ queryDate, PageNumber, PageSize }, call) => {
    manager(call, 'agent')
    // Count and Pages are taken from all matching rows, before the page is cut out.
    const rows = joinedIn(call.world, +queryDate)
    return { Count: rows.length, Pages: pageCount(rows, PageSize), Data: pageOf(rows, PageNumber, PageSize) }
  },

  'Meituan/AgentBankInfo': ({ BankType }, call) => {
    const { number, bank, name } = payoutAccount(call.world, manager(call, 'agent'), channelOf(BankType))
    return { Account: number, BankName: bank, AccountName: name }
  },

  'Meituan/AgentModifyBankInfo': ({ BankType, AccountName, Account, BankCode }, call) =>
    bindPayoutAccount(call.world, manager(call, 'agent'), channelOf(BankType), {
      name: AccountName,
      number: Account,
      bank: bankCoded(BankCode).BankName,
    }),

  'Meituan/AgentWithdraw': ({ Amount, BankType }, call) =>
    askPayout(call.world, manager(call, 'agent'), channelOf(BankType), Amount, earned(call.world)),

  'Meituan/AgentWithdrawRecords': ({ PageNumber, PageSize }, call) => {
    // A refused payout can have a date of decision too, so ArriveTime is filled only for one that
    // was paid. State and StateCode are spread in from `states`, which needs an entry for each
    // state a payout can have.
    const rows = payoutsOf(call.world, manager(call, 'agent'))
    return {
      Pages: pageCount(rows, PageSize),
      Data: pageOf(rows, PageNumber, PageSize).map(({ created, amount, received, state, decided, remark }) => ({
        Time: timeText(created),
        Amount: amount,
        Credit: received,
        ArriveTime: state === 'paid' && decided ? timeText(decided) : '',
        Note: remark,
        ...states[state],
      })),
    }
  },
}

export const agent: Area = { handlers: [handlers] }
