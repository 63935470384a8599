import type { Area } from '../../endpoint'

export const hotelOffice: Area = { handlers: [] }
