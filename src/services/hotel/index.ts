/*
 * Joins the endpoint maps of the hotel area into one, keyed by path.
 */
import type { BookingEndpoints } from './booking'
import type { CatalogueEndpoints } from './catalogue'
import type { HotelOrderEndpoints } from './orders'
import type { PointsEndpoints } from './points'
import type { TeamEndpoints } from './team'
import type { VipEndpoints } from './vip'

/**
 * A path in two maps would get both declarations intersected, not an error here: declare it once.
 */
export type HotelEndpoints = BookingEndpoints &
  CatalogueEndpoints &
  HotelOrderEndpoints &
  PointsEndpoints &
  TeamEndpoints &
  VipEndpoints
