export type OfficeEndpoints = Record<never, never>
