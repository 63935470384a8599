export type ProviderEndpoints = Record<never, never>
