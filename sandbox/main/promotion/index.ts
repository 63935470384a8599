/*
 * Joins the referral and push handlers into one area.
 */
import type { Area } from '../../endpoint'
import { pushes } from './pushes'
import { referrals } from './referrals'

export const promotion: Area = { handlers: [referrals, pushes] }
