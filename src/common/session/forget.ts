// Ending a traveller's session. The request layer does it too, so this must not depend on anything that makes calls.
import { forgetPersonalData, resetGlobalData } from '@/common/app/globalData'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import { noteLeaving } from './person'

/** What else the phone keeps of a traveller. A page that stores something personal lists its key here. */
const traces = {
  // These would sign them in again, silently, at the next start.
  device: ['DeviceNumber', 'AppClientId'],
  referral: ['SaleUserId', 'firstAttention'],
  searches: ['searchHistory', 'searchTHistory', 'searchRHistory', 'searchlist'],
  places: ['cityHistory', 'travelHistory', 'recreationHistory', 'circumCityHistory', 'location_now'],
  flights: ['airHistory', 'dpt', 'arr'],
  sales: ['phone', 'commerData', 'hotelData'],
  cards: ['User_memberClose', 'cardorder_no'],
}

const keepers: (() => void)[] = []

/** For a store that holds something of the traveller. Call it once, at the top level of its module. */
export const whenTravellerGoes = (forget: () => void) => void keepers.push(forget)

/** Drops the token and all that would let the next person act in this traveller's name. */
export function forgetTraveller() {
  noteLeaving('LoginUserToken', storage.get<Id>('UserId'))
  storage.remove('LoginUserToken', 'UserId', 'userPhone', 'member_cardInfo', 'COUPON_list', 'COUPON_info')
  // The contacts that order forms start with.
  storage.remove('realName', 'Mobile', 'customerName', 'customerTel', 'integralName', 'integralTel')
  forgetPersonalData()
  for (const forget of keepers) forget()
}

/** By these the service knows the traveller again, on this device. */
export const forgetDevice = () => storage.remove(...traces.device)

/** Leaves nothing of the traveller for the next person on this phone. The back offices' logins are their own, and stay. */
export function forgetAll() {
  forgetTraveller()
  storage.remove(...Object.values(traces).flat())
  resetGlobalData()
}
