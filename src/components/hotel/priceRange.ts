// The price scale of the hotel filters. A range is kept as the text "lo-hi"; an upper end of 0 is no bound.
import { NO_STAR_PRICE, type StarPriceChoice } from '@/common/hotel/hotelFilters'

export const STEP = 50
/** The last step of the scale stands for every price above it. */
export const TOP = 850

export const priceChips = [
  { range: '0-150', label: '￥150以下' },
  { range: '150-200', label: '￥150-200' },
  { range: '200-300', label: '￥200-300' },
  { range: '300-400', label: '￥300-400' },
  { range: '400-600', label: '￥400-600' },
  { range: '600-800', label: '￥600-800' },
  { range: '800-0', label: '￥800以上' },
]

export type Ends = [lo: number, hi: number]

export function endsOf(range: string): Ends {
  const [lo, hi] = range.split('-').map(Number)
  return [lo || 0, hi || TOP]
}

/** The handles stay a step apart: "0-0" would read as no bound at all. */
export function rangeOf([lo, hi]: Ends) {
  const lower = Math.min(lo, TOP - STEP)
  return `${lower}-${Math.max(hi, lower + STEP)}`
}

function priceText([lo, hi]: Ends) {
  if (hi === TOP) return lo ? `${lo}以上` : ''
  return hi <= STEP ? `${STEP}以下` : `${lo}-${hi}`
}

/** Works out the bounds and the labels of what was tapped and dragged. */
export function starPriceOf(
  picked: Pick<StarPriceChoice, 'rangeValue' | 'priceActive' | 'starsActive' | 'starName'>,
): StarPriceChoice {
  const [lo, hi] = endsOf(picked.rangeValue)
  const selectPrice = priceText([lo, hi])
  const label = (selectPrice && `￥${selectPrice} `) + (picked.starName && `${picked.starName} `)
  return {
    ...picked,
    StartPrice: lo,
    EndPrice: hi === TOP ? NO_STAR_PRICE.EndPrice : hi,
    selectPrice,
    starPriceName: label || NO_STAR_PRICE.starPriceName,
  }
}
