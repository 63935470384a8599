import { isOneOf, recordOf } from '@/common/calls/reply'
import { proceedsRoles, type ProceedsRole } from '@/common/session/proceedsRoles'
import { navigateTo, onShow, redirectTo } from '@/host'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import type { ProceedsLogin } from '@/services/proceeds'
import type { ShopKind } from '@/services/proceeds/call'

/** The shop whose papers are being filed. It goes with the login that chose it. */
export function keepFiledShop(by: ProceedsRole, shop: unknown) {
  storage.set('newCommercial', shop)
  storage.set('newCommercialBy', by)
}

export const storedProceedsLogin = (role: ProceedsRole) =>
  recordOf(storage.get<ProceedsLogin>(proceedsRoles[role].account), 'id')

/** For a page of one role: gives who is signed in. Without a login the page gives way to the sign-in. */
export function requireProceedsLogin(role: ProceedsRole): ProceedsLogin {
  const login = storedProceedsLogin(role)
  if (!login) redirectTo(proceedsRoles[role].login)
  if (role === 'shop') {
    restoreShopToken()
    onShow(restoreShopToken)
  }
  return login ?? { id: 0 }
}

/** Registering a shop on this phone leaves that shop's token in place of the signed-in one's. */
function restoreShopToken() {
  const token = storedProceedsLogin('shop')?.mzfToken
  if (token) storage.set('mzfToken', token)
}

export const isMicro = (merchant_type: unknown) => isOneOf(merchant_type, 1)

/** Opens the wizard on what is saved of a shop; `delshow` lists its steps by number ("0,1"), when not all. */
export function editFiling<Shop extends { id: Id; merchant_type?: ShopKind }>(
  by: ProceedsRole,
  shop: Shop,
  delshow?: string,
) {
  keepFiledShop(by, shop)
  navigateTo(wizardRoute(by, shop.merchant_type), { getid: 1, delshow, shop: shop.id })
}

export const wizardRoute = (by: ProceedsRole, merchant_type: unknown) =>
  `/pages/gatherProceeds/${by === 'partner' ? 'partnership' : 'selfHelp'}/${isMicro(merchant_type) ? 'businessTiny' : 'businessCarnet'}` as const
