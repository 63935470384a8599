/*
 * Answers city and hotel searches from the sandbox's sample data, and plays the map page and the
 * geocoder that a location picker needs. The handlers search the hotels of the call's world,
 * whereas the two resources read the fixed hotel list directly. Positions are resolved by distance
 * to those hotels, so an address is one of theirs.
 */
import { citiesByLetter, distance, plainCity, sampleCities } from '../data/cities'
import { hotels } from '../data/hotels'
import { escapeHtml, webPage, type Handlers, type Resources } from '../endpoint'
import { hotelsIn, matchesKeywords } from './hotel/search'
import { hotelsOf } from './hotel/stay'

const cities = Object.values(citiesByLetter).flat()

export const place: Handlers = {
  'Base/Location': () => ({
    hotCities: sampleCities.flatMap(({ name }) => cities.filter(city => city.cityName === name)),
    indexCities: citiesByLetter,
  }),

  'Base/SearchCity': ({ keywords }) => {
    const text = plainCity(keywords)
    // A single letter such as 'g' gives the whole group under G; other text is matched inside the
    // names. Empty text is answered separately because every name includes it.
    return text ? (citiesByLetter[text.toUpperCase()] ?? cities.filter(city => city.cityName.includes(text))) : []
  },

  'Base/CityArea': ({ city }, { world }) =>
    hotelsIn(world, city)
      .filter((hotel, index, all) => all.findIndex(other => other.district === hotel.district) === index)
      .map(({ district, lat, lng }) => ({ Name: district, lat, lng })),

  'Base/HotelKeyWordList': ({ CityArea, keywords }, { world }) => {
    if (!keywords.trim()) return []
    // Without a city the search runs over all hotels.
    const found = (CityArea ? hotelsIn(world, CityArea) : hotelsOf(world)).filter(hotel =>
      matchesKeywords(hotel, keywords),
    )
    // At most ten hotels, followed by the typed words under the id -1, so a search that finds no
    // hotel still offers one row.
    return [...found.slice(0, 10).map(({ id, name }) => ({ pk_id: id, name })), { pk_id: -1, name: keywords.trim() }]
  },
}

export const placeResources: Resources = {
  /** Plays the map provider's page, which posts whatever is tapped to the page around it. */
  map: () =>
    webPage(
      '地图',
      hotels
        .slice(1, 4)
        .map(({ name: poiname, address: poiaddress, lat, lng }) => {
          const place = { module: 'locationPicker', latlng: { lat, lng }, poiname, poiaddress }
          // The JSON text serves as a script literal; its quotes are escaped below so that they
          // don't end the onclick attribute.
          const post = `parent.postMessage(${JSON.stringify(place)}, '*')`
          return `<p><button onclick="${escapeHtml(post)}">${escapeHtml(poiaddress)}</button></p>`
        })
        .join(''),
    ),

  /** Plays the phone's geocoder: every position lies at the nearest address that the sandbox knows. */
  geocode: ({ lat, lng }) => {
    const here = { lat: parseFloat(lat ?? ''), lng: parseFloat(lng ?? '') }
    // The sum is NaN as soon as either coordinate is missing or unreadable.
    if (Number.isNaN(here.lat + here.lng)) return undefined
    // On equal distance the earlier hotel stays. Without a starting value, reduce needs at least
    // one hotel.
    const { city, district, street, streetNum } = hotels.reduce((best, hotel) =>
      distance(here, hotel) < distance(here, best) ? hotel : best,
    )
    return { json: { province: city.province, city: city.name, district, street, streetNum } }
  },
}
