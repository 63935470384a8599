export type PromotionEndpoints = Record<never, never>
