import type { Area } from '../../endpoint'

export const office: Area = { handlers: [] }
