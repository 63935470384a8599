import type { Handlers, Resources } from '../endpoint'
import { account } from './account'
import { app, appResources } from './app'
import { booking } from './booking'
import { deskResources } from './desk'
import { hotel } from './hotel'
import { member } from './member'
import { purchases } from './orders'
import { payment, paymentResources } from './payment'
import { place, placeResources } from './place'
import { points } from './points'
import { qrResources } from './qr'
import { team } from './team'
import { vip } from './vip'

/** The main service, area by area. */
export const mainService: Handlers[] = [
  account,
  app,
  payment,
  ...purchases,
  booking,
  hotel,
  place,
  points,
  team,
  vip,
  member,
]

export const resources: Resources[] = [appResources, paymentResources, deskResources, placeResources, qrResources]
