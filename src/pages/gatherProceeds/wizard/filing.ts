import { computed, reactive, ref } from 'vue'
import { $proceeds, filledRecord } from '@/common/calls/proceeds'
import { recordOf, wasRefused, type Outcome } from '@/common/calls/reply'
import { useLoad } from '@/common/page/useLoad'
import { proceedsRoles } from '@/common/session/proceedsRoles'
import { redirectTo, type Query } from '@/host'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import type { FiledRecord, FilingActor } from '@/services/onboarding'
import type { OfAccount, ShopKind } from '@/services/proceeds/call'
import type { Dictionary } from '../dictionary'
import { storedProceedsLogin } from '../session'

/** Who files: a partner for a shop, a shop itself, a shop that a partner invited; or a partner presets an invitation's rates. */
export type FilingFamily = 'partner' | 'self' | 'invited' | 'preset'

type FilingStep = 'rates' | 'data' | 'account'

export const stepsOf: Record<FilingFamily, FilingStep[]> = {
  partner: ['rates', 'data', 'account'],
  self: ['rates', 'data', 'account'],
  invited: ['data', 'account'],
  preset: ['rates'],
}

/** How the query's `delshow` names the steps. */
const stepNumbers: Record<FilingStep, string> = { rates: '0', data: '1', account: '2' }

/** What a step knows of the wizard around it. */
export interface Filing {
  family: FilingFamily
  kind: ShopKind
  shopId: Id
  /** Goes out last with every record, so that nothing that was loaded can take its place. */
  actor: FilingActor
  /** The steps start from what is saved. */
  getid: boolean
  /** The steps that the opener asked for; none when it left that open. */
  named: FilingStep[]
}

/** Nothing when a login or the shop is missing; the page then gives way. */
export function openFiling(family: FilingFamily, kind: ShopKind, query: Query): Filing | undefined {
  const partnerId = storedProceedsLogin('partner')?.id
  const stored = recordOf(storage.get<OfAccount>('newCommercial'), 'id')
  // Another tab may have opened another shop since.
  const shopId = family === 'preset' ? 0 : stored && (query.shop ?? stored.id)
  if (partnerId === undefined && (family === 'partner' || family === 'preset'))
    return void redirectTo(proceedsRoles.partner.login)
  if (shopId === undefined) return void redirectTo('/pages/gatherProceeds/selfHelp/inlet')

  const inviter = family === 'invited' ? query.agentid : undefined
  const id = family === 'self' ? shopId : inviter || (partnerId ?? shopId)
  const edits = family === 'partner' || family === 'self'
  return {
    family,
    kind,
    shopId,
    actor: { id, sid: family === 'partner' || family === 'invited' ? shopId : undefined },
    getid: family !== 'preset' && !!query.getid,
    named: edits ? stepsOf[family].filter(step => query.delshow?.includes(stepNumbers[step])) : [],
  }
}

/**
 * With `getid`: asks for the step's saved record once `list` has come, or has failed. `hint` stands in place of the form
 * until the service has answered once: an empty one would look as if the filing were lost.
 */
export function useSavedRecord(
  filing: Filing,
  path: 'system/getRate' | 'system/getIdentity' | 'system/getAccount',
  list: Dictionary,
  take: (saved: FiledRecord) => void,
) {
  const answered = ref(!filing.getid)

  async function ask(): Promise<Outcome<FiledRecord | null>> {
    await list.arrival()
    const reply = await $proceeds(path, { id: filing.shopId })
    answered.value ||= reply.ok || !reply.failure || wasRefused(reply.failure)
    return reply
  }
  const load = useLoad(ask, { lazy: !filing.getid, read: filledRecord, done: take })
  async function reload() {
    void list.retry()
    await load.reload()
  }
  const hint = computed(() =>
    answered.value ? undefined : { loading: load.loading, failed: true, refusal: '', reload },
  )
  return reactive({ hint, reload })
}
