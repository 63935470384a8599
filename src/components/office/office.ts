// What the homes of all back offices share.
import { messageOf, recordOf, wasRefused, type Failure, type Outcome } from '@/common/calls/reply'
import { confirms } from '@/common/page/forms'
import { $_showModal, showRefusal } from '@/common/page/messages'
import { useLoad, type Load } from '@/common/page/useLoad'
import { forgetRole, type ManageRole } from '@/common/session/backOffice'
import { leaveRole } from '@/common/session/officeSignIn'
import { text } from '@/common/values/text'
import { isAlone, navigateBack, onShow, reLaunch } from '@/host'
import { storage } from '@/platform/storage'
import type { HotelRight, VenueRight } from '@/services/account'
import type { Id } from '@/services/envelope'

export const HUB = '/pages/tabBar/enter/index'

export const toHub = () => reLaunch(HUB)

/** For a page that cannot do without its record. */
export const refusedToHub = (failure: Failure, title?: string) =>
  $_showModal({ title, content: messageOf(failure) }, toHub)

/** Back, or to the hub when no page lies below. */
export const backOrHub = () => (isAlone() ? toHub() : navigateBack())

/** Asks, ends the login by `leave`, and leads back to the group's storefront, or to the hub. */
export async function signOutBy(leave: () => void, alwaysToHub = false) {
  if (!(await confirms('是否退出登录'))) return
  leave()
  if (!alwaysToHub && storage.get('groupRegion'))
    reLaunch('/pages/main/supplier/hotel-list', { id: storage.text('groupId') })
  else toHub()
}

interface HomeOptions<Info> {
  /** A field that the record must have. */
  marker: keyof Info
  /** Where the phone keeps the record for other pages. */
  storedAs?: string
  /** A sign-out ends on the hub, also within a supplier's storefront. */
  alwaysToHub?: boolean
}

/** A home's record, loaded on each show; the rights of a sub-account; and the way out. */
export function useOfficeHome<Info extends object>(
  role: ManageRole,
  ask: () => Promise<Outcome<Info>>,
  { marker, storedAs, alwaysToHub }: HomeOptions<Info>,
) {
  const rights =
    role.authorityKey && storage.get(role.authorityKey)
      ? storage.list<HotelRight | VenueRight>(role.authorityKey)
      : undefined

  const load: Load<Info> = useLoad<Info, Info>(ask, {
    lazy: true,
    read: reply => recordOf(reply, marker),
    done: info => storedAs && storage.set(storedAs, info),
    failed(failure) {
      // A lost connection says nothing about the login.
      if (wasRefused(failure)) forgetRole(role)
      else if (load.data) return showRefusal(failure)
      return refusedToHub(failure)
    },
  })
  onShow(load.reload)

  return {
    load,
    isSubAccount: !!rights,
    /** Whether the account has one of these rights. */
    may: (...names: (HotelRight | VenueRight)[]) => !rights || names.some(name => rights.includes(name)),
    signOut: () => signOutBy(() => leaveRole(role), alwaysToHub),
  }
}

/** The lines of a product's `StockRow`. */
export const productLines = (listPrice: Id, price: Id, least: Id, most: Id) => [
  text`原价：${listPrice}`,
  text`销售价：${price}`,
  text`最低购买数：${least}`,
  text`最多购买数：${most}`,
]
