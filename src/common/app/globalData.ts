import { reactive } from 'vue'
import type { HotelScreenState } from '@/common/hotel/hotelScreen'
import type { Stay } from '@/common/hotel/stay'
import type { LocationRecord } from '@/common/place/getLocation'

export interface LocationState {
  /** The place that the user chose; none while the area follows the fix. */
  now?: LocationRecord
  /** The last fix. */
  old?: LocationRecord
}

interface AppGlobalData {
  location: LocationState
  /** The keyword of the hotel lists. */
  hotelSearch: string
  /** Read it with `stayDates`, write it with `chooseStay`. */
  hotelTime: Partial<Stay> & { open?: boolean }
  hotelScreen: HotelScreenState
}

const blank = (): AppGlobalData => ({ location: {}, hotelSearch: '', hotelTime: {}, hotelScreen: {} })

/** What pages hand one another during one run of the app. Never saved. An area adds its fields with its first page. */
export const globalData = reactive<AppGlobalData>(blank())

export function resetGlobalData() {
  for (const field of Object.keys(globalData)) Reflect.deleteProperty(globalData, field)
  Object.assign(globalData, blank())
}
