/*
 * Joins the supplier's three endpoint maps into one type.
 */
import type { SupplierOfficeEndpoints } from './office'
import type { HotelSupplyEndpoints } from './supply'
import type { SupplierWalletEndpoints } from './wallet'

/**
 * A path declared in two maps would have to satisfy both.
 */
export type SupplierEndpoints = HotelSupplyEndpoints & SupplierOfficeEndpoints & SupplierWalletEndpoints
