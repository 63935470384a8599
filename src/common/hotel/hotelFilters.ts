// The lists that hotel filters choose from, and what the traveller has chosen.
import type { HotelFilterChoice, HotelPicks, LocationRecord, StarPriceChoice } from '@/common/app/choices'
import { globalData } from '@/common/app/globalData'
import { recordOf, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { plainCity } from '@/common/place/getLocation'
import type { HotelScreenConditions } from '@/services/hotel/catalogue'

export type { HotelFilterChoice, HotelPicks, StarPriceChoice }

/** Fetches the lists into `globalData.hotelScreen`, unless they are there. A choice made meanwhile stays. */
export async function loadHotelFilters() {
  if (globalData.hotelScreen.open) return
  await $post('Hotel/ScreenConditions', {}, lists => {
    const { open, active } = globalData.hotelScreen
    if (recordOf(lists, 'Sort') && !open) globalData.hotelScreen = { ...lists, open: true, active }
  })
}

export const filterOptions = (list: keyof HotelScreenConditions) => rowsOf(globalData.hotelScreen[list])

export const NO_STAR_PRICE: StarPriceChoice = {
  StartPrice: 0,
  EndPrice: 999999,
  starsActive: '',
  starName: '',
  rangeValue: '',
  selectPrice: '',
  priceActive: -1,
  starPriceName: '星级价格',
}

/** The choice that narrows nothing. */
export function defaultChoice(site?: LocationRecord): HotelFilterChoice {
  const city = site?.city ?? ''
  return {
    Sort: { pk_id: 0, name: '智能排序' },
    CityArea: { area: city, city, locationName: '位置区域' },
    filter: { Theme: [], Facilities: [], syntheticName: '综合筛选' },
    radePrice: NO_STAR_PRICE,
  }
}

export const filterChoice = (site?: LocationRecord) => globalData.hotelScreen.active ?? defaultChoice(site)

export function changeChoice(site: LocationRecord | undefined, changes: Partial<HotelFilterChoice>) {
  globalData.hotelScreen.active = { ...filterChoice(site), ...changes }
}

/** An area belongs to its city: another city drops it, and keeps sort, types and price. */
export function followCity(site: LocationRecord) {
  const { city } = filterChoice(site).CityArea
  if (plainCity(city) !== plainCity(site.city)) changeChoice(site, { CityArea: defaultChoice(site).CityArea })
}
