/*
 * Asks for an agent's rebate summary, renames its fields to the totals that the partner figures
 * take, and words which week the settled amount covers for either of two periods.
 */
import { $post } from '@/common/calls/request'
import type { RebateTotals } from '@/components/partners/RebateFigures.vue'
import type { AgentRebateSummary } from '@/services/agent'
import { Period } from '@/services/wallet'

export const askAgentRebates = (queryDate: number) => $post('Meituan/AgentRebateInfo', { queryDate })

export const agentTotals = ({ Count, WaitRebate, hasRebate }: AgentRebateSummary): RebateTotals => ({
  count: Count,
  waiting: WaitRebate,
  settled: hasRebate,
})

/** Which week the settled figure is of. */
export const settledNotes: Record<number, string> = {
  [Period.lastWeek]: '已结算收益：为上周收益统计',
  [Period.thisWeek]: '已结算收益：为上上周收益统计',
}
