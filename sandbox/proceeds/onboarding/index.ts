import type { Area } from '../../endpoint'

export const onboarding: Area = { handlers: [] }
