/*
 * Describes lists of money in one common shape: the trades and settlements of a shop, and the
 * withdrawals of either role. Each kind names its role, asks $proceeds for one page of rows, and
 * has card turn a row into a title, a date, a state and labelled lines. The tones and the two
 * final states are shared between the kinds.
 */
import { $proceeds } from '@/common/calls/proceeds'
import type { Outcome } from '@/common/calls/reply'
import type { ProceedsRole } from '@/common/session/proceedsRoles'
import { text } from '@/common/values/text'
import type { Id } from '@/services/envelope'
import type { LedgerPage, ProceedsWithdrawal, SettlementRecord, TradeRecord } from '@/services/proceeds'

interface LedgerCard {
  title: string
  icons?: string[]
  date: string
  /**
   * Missing when a row's status is none of the known codes.
   */
  state?: { name: string; tone?: string }
  /** By label. The last one is the amount that counts. */
  lines: Record<string, string>
}

/** One of the lists of money: where its rows come from, and how each reads. */
export interface LedgerKind<Row> {
  role: ProceedsRole
  ask(form: { id: Id; page: number; pagesize: number }): Promise<Outcome<LedgerPage<Row>>>
  totalLabel?: string
  emptyTitle?: string
  /** What tells a row from the others, where the service gives that. */
  id?: (row: Row) => Id | undefined
  card(row: Row): LedgerCard
}

const [WAITING, GOOD, BAD] = ['text-gold', 'text-brand-deep', 'text-price']
/**
 * Trades and settlements share these two codes, and each adds its own for what is still open: P or
 * I.
 */
const ends = { S: { name: '成功', tone: GOOD }, F: { name: '失败', tone: BAD } }

const payChannels = [
  { marker: 'T_', name: '微信', icon: 'icon-[ri--wechat-pay-fill] text-mark' },
  { marker: 'A_', name: '支付宝', icon: 'icon-[ri--alipay-fill] text-sky' },
  { marker: 'U_', name: '银联', icon: 'icon-[ri--bank-card-fill] text-price' },
]

export const tradeLedger: LedgerKind<TradeRecord> = {
  role: 'shop',
  ask: form => $proceeds('trade/list', form),
  // An empty number counts as no id, since two rows without one would otherwise share the same.
  id: row => row.trade_no || undefined,
  card(row) {
    // One pay_type may hold several markers. With both A_ and T_ in it the card shows two icons,
    // and 微信 is the title because it stands first in payChannels.
    const found = payChannels.filter(({ marker }) => String(row.pay_type).includes(marker))
    return {
      title: found[0]?.name ?? '',
      icons: found.map(channel => channel.icon),
      date: row.date,
      state: { ...ends, P: { name: '未支付', tone: WAITING } }[row.status],
      lines: { 订单编号: row.trade_no, 订单金额: text`${row.amount}元` },
    }
  },
}

export const settlementLedger: LedgerKind<SettlementRecord> = {
  role: 'shop',
  ask: form => $proceeds('bind/settleList', form),
  totalLabel: '已结算金额(元)',
  emptyTitle: '暂无记录',
  card: row => ({
    title: row.settle_cycle,
    date: row.date,
    state: { ...ends, I: { name: '处理中', tone: WAITING } }[row.trans_stat],
    lines: {
      银行户名: row.card_name,
      银行卡号: row.card_no,
      手续费: text`￥${row.fee_amt}`,
      实际到账金额: text`￥${row.trans_amt}`,
    },
  }),
}

/**
 * Withdrawals bring a Chinese status text instead of a code, so a word in it decides: 提现成功
 * contains 成功 and gets GOOD. A text with none of the words is shown without a tone.
 */
const toneOf = (state: string) =>
  Object.entries({ 处理: WAITING, 成功: GOOD, 失败: BAD }).find(([word]) => String(state).includes(word))?.[1]

/**
 * A function, unlike the other kinds, because the role decides which path is asked.
 */
export const withdrawalLedger = (role: ProceedsRole): LedgerKind<ProceedsWithdrawal> => ({
  role,
  ask: form => $proceeds(role === 'shop' ? 'withdraw/list' : 'withdraw/agentList', form),
  totalLabel: '已提现金额(元)',
  card: row => ({
    title: text`${row.typename}提现`,
    date: row.date,
    state: { name: row.statusname, tone: toneOf(row.statusname) },
    lines: { 手续费: text`￥${row.service_fee}`, 实际到账金额: text`￥${row.money}` },
  }),
})
