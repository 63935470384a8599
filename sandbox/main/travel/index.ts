/*
 * Joins the travel catalogue and the travel orders into one area.
 */
import type { Area } from '../../endpoint'
import { travelCatalogue } from './catalogue'
import { travelOrders } from './orders'

export const travel: Area = { handlers: [travelCatalogue, travelOrders] }
