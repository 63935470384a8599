import type { OrderKind } from '../kind'
import { dealOrders } from './deal'
import { exchangeOrders } from './exchange'
import { flightOrders } from './flight'
import { goodsOrders } from './goods'
import { hotelOrders } from './hotel'
import { periodCardOrders } from './periodCard'
import { presellOrders } from './presell'
import { ticketPackageOrders } from './ticketPackage'
import { travelOrders } from './travel'
import { venueOrders } from './venue'

/** In the order of the centre's picker. A page of one kind imports that kind's file, and so loads no other. */
export const orderKinds: OrderKind[] = [
  hotelOrders,
  presellOrders,
  dealOrders,
  ticketPackageOrders,
  goodsOrders,
  travelOrders,
  flightOrders,
  venueOrders,
  periodCardOrders,
  exchangeOrders,
]
