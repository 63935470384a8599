import type { Area } from '../../endpoint'

export const provider: Area = { handlers: [] }
