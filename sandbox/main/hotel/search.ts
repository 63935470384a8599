/*
 * Finds the hotels that match a search and have rooms of one kind of sale free for the stay.
 * searchHotels first settles the dates, then narrows the hotels by fits, prices the rooms still on
 * offer, filters by price, sorts and cuts out one page. Each result pairs the hotel with its card,
 * so that callers can add fields of their own.
 */
import type { HotelCardFields, ScreenOption } from '../../../src/services/hotel/catalogue'
import { distance, plainCity } from '../../data/cities'
import { screenConditions, type Hotel, type Sale } from '../../data/hotels'
import { slice } from '../../endpoint'
import type { World } from '../../world'
import { onOffer, roomsOf } from './rooms'
import { hotelsOf, quote, stayOf } from './stay'

export const hotelsIn = (world: World, city: string) =>
  hotelsOf(world).filter(hotel => hotel.city.name === plainCity(city))

export function matchesKeywords({ name, address, landmark, themes }: Hotel, keywords: string) {
  const known = [name, address, landmark, ...themes].join(' ')
  // Every word must occur somewhere, in any order. Empty keywords split into one empty word, which
  // any text includes, so they match every hotel.
  return keywords.split(/\s+/).every(word => known.includes(word))
}

/** The fields of a search as they arrive; what is empty or absent does not narrow it. */
type Search = Record<'city' | 'lng' | 'lat', string> &
  Partial<
    Record<
      | 'keywords'
      | 'CityArea'
      | 'SortValue'
      | 'minPrice'
      | 'maxPrice'
      | 'HotelLevel'
      | 'HotelTheme'
      | 'Facilities'
      | 'StartDate'
      | 'EndDate',
      string
    >
  >

/**
 * Turns "1,3" into the names of options 1 and 3. Ids that match no option are dropped, and an
 * empty string selects nothing.
 */
const chosen = (options: ScreenOption[], ids = '') =>
  options.filter(option => ids.split(',').includes(String(option.pk_id))).map(option => option.name)

function fits(hotel: Hotel, { keywords = '', CityArea, HotelLevel, HotelTheme, Facilities }: Search) {
  // One shared theme is enough, while the facilities must all be there. With none chosen, neither
  // test excludes a hotel.
  const themes = chosen(screenConditions.Theme, HotelTheme)
  return (
    matchesKeywords(hotel, keywords) &&
    (!CityArea || CityArea === hotel.district || plainCity(CityArea) === hotel.city.name) &&
    (!Number(HotelLevel) || hotel.stars === Number(HotelLevel)) &&
    (!themes.length || themes.some(theme => hotel.themes.includes(theme))) &&
    chosen(screenConditions.Facilities, Facilities).every(facility => hotel.facilities.includes(facility))
  )
}

interface Hit {
  hotel: Hotel
  km: number
  price: number
}

/** By the ids of the sort options. */
const sortKeys: Record<string, (hit: Hit) => number> = {
  1: hit => hit.km,
  2: hit => hit.price,
  3: hit => -hit.price,
  4: hit => -hit.hotel.guests,
}

/**
 * 0.456 km becomes "460m", 12.34 km "12.3km" and 150.4 km "150km".
 */
const distanceText = (km: number) => (km < 1 ? `${Math.round(km * 100) * 10}m` : `${km.toFixed(km < 100 ? 1 : 0)}km`)

/** One page, counted from 0, of the hotels that have rooms of that sale free. */
export function searchHotels(
  world: World,
  sale: Sale,
  search: Search,
  page: number,
  among = hotelsIn(world, search.city),
) {
  const stay = stayOf(world, search.StartDate ?? '', search.EndDate ?? '')
  const here = +search.lat && +search.lng ? { lat: +search.lat, lng: +search.lng } : undefined
  // An unknown or absent sort value gives equal keys, and as the sort is stable the hotels keep
  // their order.
  const sortKey = sortKeys[search.SortValue ?? ''] ?? (() => 0)
  const hits = among
    .filter(hotel => fits(hotel, search))
    .flatMap((hotel): Hit[] => {
      const prices = roomsOf(hotel, sale)
        .filter(room => onOffer(world, room, stay) > 0)
        .flatMap(room => room.products.flatMap(product => quote(product, stay).nights.map(night => night.price)))
      // The price is the cheapest single night of any room on offer, not the cost of the stay, and
      // the price limits apply to it. A hotel with nothing on offer yields no hit, which also
      // keeps Math.min from an empty list.
      return prices.length ? [{ hotel, km: distance(here ?? hotel.city, hotel), price: Math.min(...prices) }] : []
    })
    .filter(({ price }) => price >= Number(search.minPrice ?? 0) && price <= (Number(search.maxPrice) || Infinity))
    .sort((a, b) => sortKey(a) - sortKey(b))

  return slice(hits, page).map(({ hotel, km, price }) => {
    const card: HotelCardFields = {
      pk_id: hotel.id,
      name: hotel.name,
      headimgurl: hotel.pictures[0],
      star_level: hotel.stars,
      sumroom: hotel.guests,
      distance_display: distanceText(km),
      address: hotel.address,
      price,
    }
    return { hotel, card }
  })
}
