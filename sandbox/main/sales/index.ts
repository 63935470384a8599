import type { Area } from '../../endpoint'

export const sales: Area = { handlers: [] }
