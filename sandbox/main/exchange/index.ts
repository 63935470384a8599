/*
 * Joins the points gifts and the exchange orders into one area.
 */
import type { Area } from '../../endpoint'
import { pointsGifts } from './gifts'
import { exchangeOrders } from './orders'

export const exchange: Area = { handlers: [pointsGifts, exchangeOrders] }
