/*
 * Joins the hotel handler tables into one `Area`; a new table has to be added to its list.
 */
import type { Area } from '../../endpoint'
import { booking } from './booking'
import { catalogue } from './catalogue'
import { hotelOrders } from './orders'
import { points } from './points'
import { team } from './team'
import { vip } from './vip'

export const hotel: Area = { handlers: [booking, catalogue, hotelOrders, points, team, vip] }
