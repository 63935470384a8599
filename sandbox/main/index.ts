import type { Area } from '../endpoint'
import { account } from './account'
import { afterSale } from './afterSale'
import { agent } from './agent'
import { app, appResources } from './app'
import { community } from './community'
import { deal } from './deal'
import { exchange } from './exchange'
import { flight } from './flight'
import { goods } from './goods'
import { hotel } from './hotel'
import { hotelOffice } from './hotelOffice'
import { member } from './member'
import { office } from './office'
import { partnerGoods } from './partnerGoods'
import { payment, paymentResources } from './payment'
import { place, placeResources } from './place'
import { profile } from './profile'
import { promotion } from './promotion'
import { provider } from './provider'
import { recreation } from './recreation'
import { recreationOffice } from './recreationOffice'
import { sales } from './sales'
import { storefront } from './storefront'
import { supplier } from './supplier'
import { ticketPackage } from './ticketPackage'
import { travel } from './travel'
import { upload, uploadResources } from './upload'
import { wallet } from './wallet'

/** The areas that need no more than a file. */
const small: Area = {
  handlers: [account, afterSale, app, member, payment, place, profile, upload, wallet],
  resources: [appResources, paymentResources, placeResources, uploadResources],
}

/** The main service. Its areas have the names that they have in src/services. */
export const mainService: Area[] = [
  small,
  agent,
  community,
  deal,
  exchange,
  flight,
  goods,
  hotel,
  hotelOffice,
  office,
  partnerGoods,
  promotion,
  provider,
  recreation,
  recreationOffice,
  sales,
  storefront,
  supplier,
  ticketPackage,
  travel,
]
