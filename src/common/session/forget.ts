// Ending a traveller's session. The request layer does it too, so this must not depend on anything that makes calls.
import { forgetPersonalData, resetGlobalData } from '@/common/app/globalData'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import { noteLeaving } from './person'

/** By these the service knows the traveller again, and would sign them in silently at the next start. */
export const DEVICE_IDS = ['DeviceNumber', 'AppClientId']

/** Who has sent them here. */
const REFERRERS = ['SaleUserId', 'firstAttention']

/** What else the phone keeps of a traveller. A page that stores something personal lists its key here. */
const traces = [
  // The contacts that order forms start with.
  'realName',
  'Mobile',
  'customerName',
  'customerTel',
  'integralName',
  'integralTel',
  // What they have searched for, and where.
  'searchHistory',
  'searchTHistory',
  'searchRHistory',
  'searchlist',
  'cityHistory',
  'travelHistory',
  'recreationHistory',
  'circumCityHistory',
  'location_now',
  // Flights.
  'airHistory',
  'dpt',
  'arr',
  // The sales staff's workbench.
  'phone',
  'commerData',
  'hotelData',
  // Whoever applies as a service provider.
  'applicant',
  // Cards.
  'member_cardInfo',
  'User_memberClose',
  'cardorder_no',
]

const keepers: (() => void)[] = []

/** For a store that holds something of the traveller. Call it once, at the top level of its module. */
export const whenTravellerGoes = (forget: () => void) => void keepers.push(forget)

/** Drops the token and all that would let the next person act in this traveller's name. */
export function forgetTraveller() {
  // Nobody could tell this one from the next.
  if (storage.get('LoginUserToken') && !storage.get('UserId')) storage.remove(...traces)
  noteLeaving('LoginUserToken', storage.get<Id>('UserId'))
  storage.remove('LoginUserToken', 'UserId', 'userPhone', 'COUPON_list', 'COUPON_info')
  forgetPersonalData()
  for (const forget of keepers) forget()
}

export const forgetDevice = () => storage.remove(...DEVICE_IDS)

/** What the traveller has looked for, chosen and typed. */
export function forgetTraces() {
  storage.remove(...traces)
  resetGlobalData()
}

/** Leaves nothing of the traveller for the next person on this phone. The back offices' logins are their own, and stay. */
export function forgetAll() {
  forgetTraveller()
  storage.remove(...DEVICE_IDS, ...REFERRERS)
  forgetTraces()
}
