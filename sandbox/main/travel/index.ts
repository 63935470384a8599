import type { Area } from '../../endpoint'
import { travelOrders } from './orders'

export const travel: Area = { handlers: [travelOrders] }
