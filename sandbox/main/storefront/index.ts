import type { Area } from '../../endpoint'

export const storefront: Area = { handlers: [] }
