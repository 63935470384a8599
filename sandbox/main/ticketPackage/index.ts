/*
 * Joins the package catalogue and the package orders into one area.
 */
import type { Area } from '../../endpoint'
import { packageCatalogue } from './catalogue'
import { ticketPackageOrders } from './orders'

export const ticketPackage: Area = { handlers: [packageCatalogue, ticketPackageOrders] }
