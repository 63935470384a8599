import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import { beginPerson, noteLeaving } from './person'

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

/** The shop whose papers are being filed. It goes with the login that chose it. */
export function keepFiledShop(by: ProceedsRole, shop: unknown) {
  storage.set('newCommercial', shop)
  storage.set('newCommercialBy', by)
}

export function keepProceedsLogin(role: ProceedsRole, account: { id: Id }, token: string) {
  storage.set(proceedsRoles[role].account, account)
  storage.set(proceedsRoles[role].token, token)
  beginPerson(role, account.id)
}

export function forgetProceedsLogin(role: ProceedsRole) {
  noteLeaving(role, storage.get<{ id: Id }>(proceedsRoles[role].account)?.id)
  storage.remove(proceedsRoles[role].token, proceedsRoles[role].account)
  if (storage.get('newCommercialBy') === role) storage.remove('newCommercial', 'newCommercialBy')
}
