import type { Area } from '../../endpoint'

export const community: Area = { handlers: [] }
