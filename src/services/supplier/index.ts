export type SupplierEndpoints = Record<never, never>
