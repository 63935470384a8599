/*
 * Joins the flight booking and flight order handlers into one area.
 */
import type { Area } from '../../endpoint'
import { flightBooking } from './booking'
import { flightOrders } from './orders'

export const flight: Area = { handlers: [flightBooking, flightOrders] }
