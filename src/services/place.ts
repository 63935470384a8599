import type { Id, NoFields } from './envelope'

export interface CityEntry {
  id: Id
  cityName: string
}

export interface CityIndex {
  hotCities: CityEntry[]
  /** By index letter. */
  indexCities: Record<string, CityEntry[]>
}

export interface CityAreaRow {
  Name: string
  lat: number
  lng: number
}

export interface KeywordSuggestion {
  /** A hotel's id, or -1 for a plain keyword. */
  pk_id: number
  name: string
}

export interface PlaceEndpoints {
  'Base/Location': { form: NoFields; reply: CityIndex }
  'Base/SearchCity': { form: { keywords: string }; reply: CityEntry[] }
  'Base/CityArea': { form: { city: string }; reply: CityAreaRow[] }
  /** `CityArea` is the name of the city. */
  'Base/HotelKeyWordList': { form: { CityArea: string; keywords: string }; reply: KeywordSuggestion[] }
}
