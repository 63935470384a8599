import type { Area } from '../../endpoint'
import { periodCardOrders } from './periodCardOrders'
import { presellOrders } from './presellOrders'
import { venueOrders } from './venueOrders'

export const recreation: Area = { handlers: [venueOrders, periodCardOrders, presellOrders] }
