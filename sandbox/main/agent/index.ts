import type { Area } from '../../endpoint'

export const agent: Area = { handlers: [] }
