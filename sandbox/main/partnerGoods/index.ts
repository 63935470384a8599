import type { Area } from '../../endpoint'

export const partnerGoods: Area = { handlers: [] }
