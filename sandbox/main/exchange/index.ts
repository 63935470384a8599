import type { Area } from '../../endpoint'
import { exchangeOrders } from './orders'

export const exchange: Area = { handlers: [exchangeOrders] }
