import type { Area } from '../../endpoint'
import { flightOrders } from './orders'

export const flight: Area = { handlers: [flightOrders] }
