// The four back offices that share one login, and what the phone keeps of it.
import { storage } from '@/platform/storage'
import type { RoutePath } from '@/routes'
import type { OfficeType } from '@/services/account'
import { noteLeaving } from './person'

export interface ManageRole {
  /** The sign-in sends it, and the address of the login page has it. */
  type: OfficeType
  home: RoutePath
  /** Where the role's own token is kept, so that it can be entered again without a password. */
  tokenKey: string
  /** The status code of its ended login; a password reset names the role by the same number. */
  expiryCode: 5 | 6 | 7 | 8
  /** Where a sub-account's rights are kept. No list means the main account, with every right. */
  authorityKey?: string
}

export const hotelRole: ManageRole = {
  type: '0',
  home: '/pages/merchantEnter/hotel/hotel-manage',
  tokenKey: 'pushHotelToken',
  expiryCode: 6,
  authorityKey: 'hotelAuthoritys',
}
export const providerRole: ManageRole = {
  type: '1',
  home: '/pages/merchantEnter/service/service-manage',
  tokenKey: 'pushServiceToken',
  expiryCode: 8,
}
export const supplierRole: ManageRole = {
  type: '2',
  home: '/pages/merchantEnter/supplier/supplier-manage',
  tokenKey: 'pushGoodsToken',
  expiryCode: 7,
}
export const recreationRole: ManageRole = {
  type: '3',
  home: '/pages/merchantEnter/recreation/manage',
  tokenKey: 'pushPresellToken',
  expiryCode: 5,
  authorityKey: 'presellAuthoritys',
}
export const manageRoles = [hotelRole, providerRole, supplierRole, recreationRole]

type Login = Pick<ManageRole, 'tokenKey'> & { expiryCode: number }

/** The region agent signs in on a page of its own, but shares the active login. */
export const agency: Login = { tokenKey: 'meituanToken', expiryCode: 10 }

/** Kept beside the role's token: without it a sub-account would come back as the main account. */
export const subTokenKey = (role: Login) => `${role.tokenKey}Sub`
/** Outlasts the login, to tell whether the next clerk is another one. */
export const userKey = (role: ManageRole) => `${role.tokenKey}User`

/** Makes the role's kept login the active one; false when none is kept. */
export function enterRole(role: Login) {
  const token = storage.get(role.tokenKey)
  if (!token) return false
  storage.set('ManageToken', token)
  storage.set('SubToken', storage.get(subTokenKey(role)))
  return true
}

/**
 * For a call that an office has refused, since another one was entered last: enters it, when its own login is kept and was
 * not the refused one. A call that carries no office's login would be refused for ever.
 */
export function enterRefusing(code: number | undefined, refused: string | undefined) {
  const role = [...manageRoles, agency].find(one => one.expiryCode === code)
  return !!role && refused !== undefined && storage.text(role.tokenKey) !== refused && enterRole(role)
}

/** Ends the role's login, with what a sub-account may do. What its clerk has left unfinished waits for them. */
export function forgetRole(role: ManageRole) {
  noteLeaving(role.tokenKey, storage.text(userKey(role)))
  storage.remove('ManageToken', 'SubToken', role.tokenKey, subTokenKey(role))
  if (role.authorityKey) storage.remove(role.authorityKey)
}

/** Where the phone keeps the record of a hotel's and a venue's home for other pages, and a voucher that is not filed yet. */
export const HOTEL_RECORD = 'HotelInfo'
export const VENUE_RECORD = 'FunInfo'
export const VOUCHER_DRAFT = 'presell_obj'
