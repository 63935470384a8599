/*
 * Gives the withdrawal pages of partner and shop their limits, the purse they show, and the steps
 * before and after a withdrawal. Both roles load their account through the same store.
 */
import { proceedsRoles, type ProceedsRole } from '@/common/session/proceedsRoles'
import { accDiv } from '@/common/values/money'
import { withinLimits, type Entry, type Purse } from '@/components/withdraw/withdrawal'
import { redirectTo } from '@/host'
import type { Id } from '@/services/envelope'
import type { PaymentCodeAccountInfo } from '@/services/proceeds'
import { useProceedsStore } from '@/store/proceeds'
import { fourDecimals } from './home'

/**
 * The placeholder in proceedsPurse names the lower limit too, so the two must change together.
 */
export const proceedsLimits = (entry: Entry) => withinLimits(entry, 100, 20000)

/**
 * A percent of 0.6 becomes a rate of 0.006. An undefined percent leaves the fee unknown, while 0
 * gives a rate of 0.
 */
export const proceedsPurse = (info: PaymentCodeAccountInfo | undefined, percent: number | undefined): Purse => ({
  balance: fourDecimals(info?.money),
  fee: percent === undefined ? undefined : { rate: accDiv(percent, 100), word: '手续费' },
  texts: { placeholder: '最低提现金额为100元', balance: balance => `可提现余额${balance}元` },
})

/** What the withdrawals of partner and shop have in common. */
export function proceedsWithdrawal(role: ProceedsRole, id: Id) {
  const store = useProceedsStore()
  const load = () => store.getUserinfo(role, id, { compel: true })
  return {
    load,
    failureToast: '获取用户信息失败',
    // The account is asked for again because the money has changed, but the record page opens
    // without waiting for it.
    done() {
      void load()
      redirectTo('/pages/gatherProceeds/commercial/withdrawalRecord', { user_type: proceedsRoles[role].user_type })
    },
  }
}
