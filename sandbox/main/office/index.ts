/*
 * Joins the bank and application handlers into one area.
 */
import type { Area } from '../../endpoint'
import { banking } from './banks'
import { joining } from './joining'

export const office: Area = { handlers: [banking, joining] }
