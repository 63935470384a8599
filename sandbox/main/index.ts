import type { Handlers, Resources } from '../endpoint'
import { account } from './account'
import { afterSale } from './afterSale'
import { app, appResources } from './app'
import { booking } from './booking'
import { deskResources } from './desk'
import { hotel } from './hotel'
import { member } from './member'
import { purchases } from './orders'
import { hotelOrders } from './orders/hotel'
import { payment, paymentResources } from './payment'
import { place, placeResources } from './place'
import { points } from './points'
import { profile } from './profile'
import { qrResources } from './qr'
import { team } from './team'
import { upload, uploadResources } from './upload'
import { vip } from './vip'
import { wallet } from './wallet'

/** The main service, area by area. */
export const mainService: Handlers[] = [
  account,
  afterSale,
  app,
  profile,
  upload,
  payment,
  ...purchases,
  booking,
  hotelOrders,
  hotel,
  place,
  points,
  team,
  vip,
  wallet,
  member,
]

export const resources: Resources[] = [
  appResources,
  paymentResources,
  deskResources,
  placeResources,
  qrResources,
  uploadResources,
]
