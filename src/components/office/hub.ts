// The ways into the four back offices.
import { hotelRole, providerRole, recreationRole, supplierRole, type ManageRole } from '@/common/session/backOffice'
import type { Tile } from '@/components/layout/IconTiles.vue'
import { navigateTo, pageUrl } from '@/host'

/** It opens the role's home at once when the phone keeps its login. */
export const officeLogin = (role: ManageRole) =>
  pageUrl('/pages/login/manage-login', { url: role.home, type: role.type })

/** Each role with the way to its application and to its back office. */
export const hubTiles: Tile[] = (
  [
    [hotelRole, '酒店', '/pages/merchantEnter/hotel/index', 'icon-[ri--hotel-line]', 'icon-[ri--hotel-fill]'],
    [
      providerRole,
      '服务商',
      '/pages/merchantEnter/service/index',
      'icon-[ri--shake-hands-line]',
      'icon-[ri--shake-hands-fill]',
    ],
    [supplierRole, '供应商', '/pages/merchantEnter/supplier/index', 'icon-[ri--truck-line]', 'icon-[ri--truck-fill]'],
    [
      recreationRole,
      '餐饮娱乐',
      '/pages/merchantEnter/recreation/index',
      'icon-[ri--goblet-line]',
      'icon-[ri--goblet-fill]',
    ],
  ] as const
).flatMap(([role, name, intro, outlined, filled]) => [
  { label: `${name}入驻`, icon: outlined, open: () => navigateTo(intro) },
  {
    label: `${name}管理`,
    icon: filled,
    open: () => navigateTo(officeLogin(role)),
  },
])
