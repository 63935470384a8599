import type { Area } from '../../endpoint'
import { ticketPackageOrders } from './orders'

export const ticketPackage: Area = { handlers: [ticketPackageOrders] }
