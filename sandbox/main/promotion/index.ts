import type { Area } from '../../endpoint'

export const promotion: Area = { handlers: [] }
