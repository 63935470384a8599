import type { Area } from '../endpoint'
import { onboarding } from './onboarding'

/** The payment-code service. What a handler returns (`data`, at times `token`) lies in the envelope itself. */
export const proceedsService: Area[] = [onboarding]
