export type SalesEndpoints = Record<never, never>
