// The records of what a traveller chooses: a place, a stay, a filter. Types alone, so that anything may import them.
import type { DayRecord } from '@/common/values/dates'
import type { Id } from '@/services/envelope'
import type { HotelScreenConditions, ScreenOption } from '@/services/hotel/catalogue'

/** A place. A city that was chosen before any fix has no coordinates. */
export interface LocationRecord {
  lat?: number | string
  lng?: number | string
  city: string
  district?: string
  province?: string
  address: string
}

export interface Stay {
  come: DayRecord
  leave: DayRecord
}

export interface StarPriceChoice {
  StartPrice: number
  EndPrice: number
  /** The id of the chosen star option, or "". */
  starsActive: Id
  starName: string
  /** "150-200", or "". */
  rangeValue: string
  /** The range in words, without "￥". */
  selectPrice: string
  /** The index of the highlighted price chip, or -1. */
  priceActive: number
  starPriceName: string
}

/** The ids of the chosen hotel types and facilities. */
export type HotelPicks = Record<'Theme' | 'Facilities', Id[]>

export interface HotelFilterChoice {
  Sort: ScreenOption
  /** `area` is the city's name while no area is chosen. */
  CityArea: { city: string; area: string; locationName: string }
  filter: HotelPicks & { syntheticName: string }
  radePrice: StarPriceChoice
}

export interface HotelScreenState extends Partial<HotelScreenConditions> {
  /** True once the lists are loaded. */
  open?: boolean
  /** None until the traveller has chosen something. */
  active?: HotelFilterChoice
}
