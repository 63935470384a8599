export type RecreationOfficeEndpoints = Record<never, never>
