/*
 * Gathers the handlers for venues, presales and the orders placed for them into the recreation
 * area.
 */
import type { Area } from '../../endpoint'
import { periodCardOrders } from './periodCardOrders'
import { presaleCatalogue } from './presales'
import { presellOrders } from './presellOrders'
import { venueOrders } from './venueOrders'
import { venueCatalogue } from './venues'

export const recreation: Area = {
  handlers: [venueCatalogue, presaleCatalogue, venueOrders, periodCardOrders, presellOrders],
}
