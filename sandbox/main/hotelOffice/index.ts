/*
 * Joins the five handler maps of the hotel's back office into one area for the main service.
 */
import type { Area } from '../../endpoint'
import { hotelFrontDesk } from './frontDesk'
import { hotelInventory } from './inventory'
import { hotelMoney } from './money'
import { hotelPartners } from './partners'
import { hotelProfile } from './profile'

export const hotelOffice: Area = { handlers: [hotelProfile, hotelInventory, hotelFrontDesk, hotelMoney, hotelPartners] }
