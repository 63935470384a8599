import { isOneOf } from '@/common/calls/reply'
import { accSub, sumOf } from '@/common/values/money'
import type { PartnerLevel } from '@/services/proceeds'

const looks = [
  { word: '初', icon: 'icon-[ri--medal-fill] text-mark' },
  { word: '中', icon: 'icon-[ri--vip-diamond-fill] text-sky' },
  { word: '高', icon: 'icon-[ri--vip-crown-2-fill] text-star' },
]

export const levelName = (level: number) => `${looks[level - 1]?.word ?? ''}级服务商`

export const levelIcon = (level: number) => looks[level - 1]?.icon ?? 'icon-[ri--medal-line] text-ink-4'

/** The level that was paid for last. The service may hear of it later than the app. */
export const bought = { level: 0 }

export const levelsOnSale = (levels: PartnerLevel[], held: number) =>
  levels.filter(level => level.id > held && isOneOf(level.is_show, 1))

/** The prices of all levels up to the one held are taken off, on sale or not. Nobody gets money back. */
export const priceToPay = (chosen: PartnerLevel, levels: PartnerLevel[], held: number) =>
  Math.max(0, accSub(chosen.price, sumOf(levels.filter(level => held && level.id <= held).map(level => level.price))))
