/*
 * Remembers what the payment-code service has answered, so that screens need not ask twice.
 * Dictionaries and provinces share one map, keyed by the call's name; the account has a single
 * slot, tagged with its role and id. A failed or unusable answer is reported but not stored, so
 * the next call asks again.
 */
import { defineStore } from 'pinia'
import { $proceeds, filledRecord } from '@/common/calls/proceeds'
import { failedWith, type Outcome } from '@/common/calls/reply'
import type { ProceedsRole } from '@/common/session/proceedsRoles'
import { $_isEmpty } from '@/common/values/text'
import type { Id } from '@/services/envelope'
import type { FilingDictionary } from '@/services/onboarding'
import type { PaymentCodeAccountInfo } from '@/services/proceeds'
import type { PaymentCodeDictItem } from '@/services/proceeds/call'

export type DictionaryName = FilingDictionary | 'getDeviceType'

/** The account that was loaded last, and the dictionaries, which are asked for once in a run of the app. */
export const useProceedsStore = defineStore('proceeds', () => {
  const lists = new Map<string, unknown>()
  // One slot only: loading a second account replaces the first.
  let userInfo: { owner: string; data: PaymentCodeAccountInfo } | undefined

  async function cached<Data>(name: string, ask: () => Promise<Outcome<Data>>): Promise<Outcome<Data>> {
    if (lists.has(name)) return { ok: true, data: lists.get(name) as Data }
    const outcome = await ask()
    if (!outcome.ok) return outcome
    // From an empty list nobody can choose.
    if (typeof outcome.data !== 'object' || $_isEmpty(outcome.data)) return failedWith()
    lists.set(name, outcome.data)
    return outcome
  }

  return {
    // The name is both the cache key and the end of the path.
    getDictionary: (name: DictionaryName) => cached<PaymentCodeDictItem[]>(name, () => $proceeds(`system/${name}`, {})),

    getProvinceData: () => cached('getProvinceData', () => $proceeds('system/getProvinceData', {})),

    async getUserinfo(role: ProceedsRole, id: Id, { compel = false } = {}): Promise<Outcome<PaymentCodeAccountInfo>> {
      // The role is part of the key, so the same id under another role is loaded anew.
      const owner = `${role} ${id}`
      // `compel` skips the stored account, yet the fresh answer still replaces it.
      if (!compel && userInfo?.owner === owner) return { ok: true, data: userInfo.data }
      const outcome = await $proceeds('userinfo/info', { id })
      if (!outcome.ok) return outcome
      if (!filledRecord(outcome.data)) return failedWith()
      userInfo = { owner, data: outcome.data }
      return outcome
    },
  }
})
