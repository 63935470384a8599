export type PartnerGoodsEndpoints = Record<never, never>
