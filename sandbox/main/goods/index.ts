/*
 * Joins the mall, cart and goods order handlers into one area.
 */
import type { Area } from '../../endpoint'
import { cart } from './cart'
import { mall } from './mall'
import { goodsOrders } from './orders'

export const goods: Area = { handlers: [mall, cart, goodsOrders] }
