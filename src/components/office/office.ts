// What the homes of all back offices share.
import { messageOf, recordOf, type Failure, type Outcome } from '@/common/calls/reply'
import { confirms } from '@/common/page/forms'
import { $_showModal } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { forgetRole, manageRoles, type ManageRole } from '@/common/session/backOffice'
import { text } from '@/common/values/text'
import type { Tile } from '@/components/layout/IconTiles.vue'
import { isAlone, navigateBack, navigateTo, onShow, pageUrl, reLaunch } from '@/host'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'

export const HUB = '/pages/tabBar/enter/index'

export const toHub = () => reLaunch(HUB)

/** For a page that cannot do without its record. */
export const refusedToHub = (failure: Failure, title?: string) =>
  $_showModal({ title, content: messageOf(failure) }, toHub)

/** Back, or to the hub when no page lies below. */
export const backOrHub = () => (isAlone() ? toHub() : navigateBack())

/** It opens the role's home at once when the phone keeps its login. */
export const officeLogin = (role: ManageRole) =>
  pageUrl('/pages/login/manage-login', { url: role.home, type: manageRoles.indexOf(role) })

/** Each role with the way to its application and to its back office. */
export const hubTiles: Tile[] = (
  [
    ['酒店', '/pages/merchantEnter/hotel/index', 'icon-[ri--hotel-line]', 'icon-[ri--hotel-fill]'],
    ['服务商', '/pages/merchantEnter/service/index', 'icon-[ri--shake-hands-line]', 'icon-[ri--shake-hands-fill]'],
    ['供应商', '/pages/merchantEnter/supplier/index', 'icon-[ri--truck-line]', 'icon-[ri--truck-fill]'],
    ['餐饮娱乐', '/pages/merchantEnter/recreation/index', 'icon-[ri--goblet-line]', 'icon-[ri--goblet-fill]'],
  ] as const
).flatMap(([name, intro, outlined, filled], type) => [
  { label: `${name}入驻`, icon: outlined, open: () => navigateTo(intro) },
  {
    label: `${name}管理`,
    icon: filled,
    open: () => navigateTo(officeLogin(manageRoles[type]!)),
  },
])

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
    role.authorityKey && storage.get(role.authorityKey) ? storage.list<string>(role.authorityKey) : undefined

  function dropLogin() {
    storage.remove('ManageToken', 'SubToken')
    forgetRole(role)
    if (role.authorityKey) storage.remove(role.authorityKey)
  }

  const load = useLoad<Info, Info>(ask, {
    lazy: true,
    read: reply => recordOf(reply, marker),
    done: info => storedAs && storage.set(storedAs, info),
    failed(failure) {
      // A lost connection says nothing about the login.
      if (failure.data.StatusCode) dropLogin()
      return refusedToHub(failure)
    },
  })
  onShow(load.reload)

  return {
    load,
    isSubAccount: !!rights,
    /** Whether the account has one of these rights. */
    may: (...names: string[]) => !rights || names.some(name => rights.includes(name)),
    async signOut() {
      if (!(await confirms('是否退出登录'))) return
      dropLogin()
      if (!alwaysToHub && storage.get('groupRegion'))
        reLaunch('/pages/main/supplier/hotel-list', { id: storage.text('groupId') })
      else toHub()
    },
  }
}

/** The lines of a product's `StockRow`. */
export const productLines = (listPrice: Id, price: Id, least: Id, most: Id) => [
  text`原价：${listPrice}`,
  text`销售价：${price}`,
  text`最低购买数：${least}`,
  text`最多购买数：${most}`,
]
