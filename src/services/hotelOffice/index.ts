/*
 * Merges the hotel office's five endpoint maps into one, so that `Endpoints` can take them in as a
 * single member.
 */
import type { HotelFrontDeskEndpoints } from './frontDesk'
import type { HotelInventoryEndpoints } from './inventory'
import type { HotelMoneyEndpoints } from './money'
import type { HotelPartnerEndpoints } from './partners'
import type { HotelProfileEndpoints } from './profile'

export type HotelOfficeEndpoints = HotelFrontDeskEndpoints &
  HotelInventoryEndpoints &
  HotelMoneyEndpoints &
  HotelPartnerEndpoints &
  HotelProfileEndpoints
