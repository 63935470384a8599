import type { Area } from '../endpoint'
import { codeEquipment } from './equipment'
import { codeMoney } from './money'
import { onboarding } from './onboarding'
import { codeUsers } from './users'

/** The payment-code service. What a handler returns (`data`, at times `token`) lies in the envelope itself. */
export const proceedsService: Area[] = [{ handlers: [codeUsers, codeMoney, codeEquipment] }, onboarding]
