import type { Area } from '../../endpoint'

export const supplier: Area = { handlers: [] }
