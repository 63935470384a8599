/*
 * Holds the contact rows of a provider's business card, builds the link that shares it and reads
 * the card out of a reply. The link loses the route's leading slash: '/pages/a' with id 7 gives
 * 'pages/a?fk_service_id=7'.
 */
import { recordOf } from '@/common/calls/reply'
import type { RoutePath } from '@/routes'
import type { Id } from '@/services/envelope'
import type { ServicerCardInfo } from '@/services/provider'

export const CARD_PAGE = '/pages/merchantEnter/service/share-card'

export const cardLines = [
  { key: 'Mobile', label: '手机：', placeholder: '手机号码', icon: 'icon-[ri--smartphone-line]' },
  { key: 'Wx', label: '微信：', placeholder: '微信号码', icon: 'icon-[ri--wechat-line]' },
  { key: 'Email', label: '邮箱：', placeholder: '邮箱号码', icon: 'icon-[ri--mail-line]' },
  { key: 'Telephone', label: '电话：', placeholder: '服务电话', icon: 'icon-[ri--phone-line]' },
  { key: 'Address', label: '地址：', placeholder: '详细地址', icon: 'icon-[ri--map-pin-line]' },
] as const

/** The path of a share card that names a provider. None before the id is there. */
export const providerPath = (route: RoutePath, id: Id | undefined) =>
  id ? `${route.slice(1)}?fk_service_id=${id}` : ''

/**
 * ServiceId is tried only when the attempt with ServiceName gives null or undefined.
 */
export const readCard = (reply: ServicerCardInfo) => recordOf(reply, 'ServiceName') ?? recordOf(reply, 'ServiceId')
