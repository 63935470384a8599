import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import { noteLeaving } from './person'

/** The two logins of the payment-code service: the storage keys of token and account, and the pages of each. */
export const proceedsRoles = {
  shop: {
    user_type: 1,
    token: 'mzfToken',
    account: 'commercialInfo',
    login: '/pages/gatherProceeds/login/commercialLogin',
    home: '/pages/gatherProceeds/commercial/earnings',
  },
  partner: {
    user_type: 2,
    token: 'azfToken',
    account: 'proceedsInfo',
    login: '/pages/gatherProceeds/login/login',
    home: '/pages/gatherProceeds/partnership/earnings',
  },
} as const

export type ProceedsRole = keyof typeof proceedsRoles

export function forgetProceedsLogin(role: ProceedsRole) {
  noteLeaving(role, storage.get<{ id: Id }>(proceedsRoles[role].account)?.id)
  storage.remove(proceedsRoles[role].token, proceedsRoles[role].account)
  if (storage.get('newCommercialBy') === role) storage.remove('newCommercial', 'newCommercialBy')
}
