// Ending a traveller's session. The request layer does it too, so this must not depend on anything that makes calls.
import { forgetPersonalData } from '@/common/app/globalData'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import { noteFormer } from './former'

const keepers: (() => void)[] = []

/** For a store that holds something of the traveller. Call it once, at the top level of its module. */
export const whenTravellerGoes = (forget: () => void) => void keepers.push(forget)

let gone = 0

/** Counts the travellers who have gone, so that a late reply about one of them is told from the present one's. */
export const travellersGone = () => gone

/** Drops the token and all that would let the next person act in this traveller's name. */
export function forgetTraveller() {
  gone++
  const UserId = storage.get<Id>('UserId')
  if (UserId) noteFormer('LoginUserToken', UserId)
  storage.remove('LoginUserToken', 'UserId', 'userPhone', 'member_cardInfo', 'COUPON_list', 'COUPON_info')
  // The contacts that order forms start with.
  storage.remove('realName', 'Mobile', 'customerName', 'customerTel', 'integralName', 'integralTel')
  forgetPersonalData()
  for (const forget of keepers) forget()
}
