import type { Handlers } from '../../endpoint'
import { deal } from './deal'
import { exchange } from './exchange'
import { flight } from './flight'
import { goods } from './goods'
import { periodCard } from './periodCard'
import { presell } from './presell'
import { ticketPackage } from './ticketPackage'
import { travel } from './travel'
import { venue } from './venue'

/** The order kinds other than hotel rooms. */
export const purchases: Handlers[] = [goods, travel, flight, venue, periodCard, exchange, presell, deal, ticketPackage]
