/*
 * Joins the office's four tables of handlers into the one Area that it exports.
 */
import type { Area } from '../../endpoint'
import { counterHandlers } from './counter'
import { moneyHandlers } from './money'
import { productHandlers } from './products'
import { profileHandlers } from './profile'

export const recreationOffice: Area = { handlers: [profileHandlers, productHandlers, counterHandlers, moneyHandlers] }
