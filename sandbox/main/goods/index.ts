import type { Area } from '../../endpoint'
import { goodsOrders } from './orders'

export const goods: Area = { handlers: [goodsOrders] }
