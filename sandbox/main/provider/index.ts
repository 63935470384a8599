/*
 * Gathers the account, hotel and income handlers into the single area for providers.
 */
import type { Area } from '../../endpoint'
import { providerAccountHandlers } from './account'
import { providerHotelHandlers } from './hotels'
import { incomeHandlers } from './income'

export const provider: Area = { handlers: [providerAccountHandlers, providerHotelHandlers, incomeHandlers] }
