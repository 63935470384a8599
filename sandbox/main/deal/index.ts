import type { Area } from '../../endpoint'
import { dealOrders } from './orders'

export const deal: Area = { handlers: [dealOrders] }
