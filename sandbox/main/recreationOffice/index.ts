import type { Area } from '../../endpoint'

export const recreationOffice: Area = { handlers: [] }
