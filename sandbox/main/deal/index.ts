/*
 * Joins the deal catalogue and the deal orders into one area.
 */
import type { Area } from '../../endpoint'
import { dealCatalogue } from './catalogue'
import { dealOrders } from './orders'

export const deal: Area = { handlers: [dealCatalogue, dealOrders] }
