export type StorefrontEndpoints = Record<never, never>
