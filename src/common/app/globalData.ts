import { reactive } from 'vue'
import type { Id } from '@/services/envelope'
import type { HotelScreenState, LocationRecord, Stay } from './choices'

export interface LocationState {
  /** The place that the user chose; none while the area follows the phone. */
  now?: LocationRecord
  /** Where the phone was last found, by its own fix or its network address; else the default city. */
  old?: LocationRecord
}

/** An address that was chosen, added or edited for an order form. */
export interface DeliveryAddressChoice {
  /** While the form that it was chosen for has not taken it. */
  open: boolean
  AddressId: Id
  name: string
  mobile: string
  /** Province, city and district, joined by ",". */
  area: string
  address: string
}

/** A place with the deal partner's site that serves it. */
export type SitePlace = LocationRecord & { id?: Id }

interface AppGlobalData {
  /** The site that the user picked, and the one that the deal pages found. */
  circumLocation: { now?: SitePlace; old?: SitePlace }
  /** Read it with `useConsignee`. */
  deliveryAddress?: DeliveryAddressChoice
  /** The keyword of the partner platforms' goods. */
  aggSearch: string
  location: LocationState
  /** The keyword of the hotel lists. */
  hotelSearch: string
  /** Read it with `stayDates`, write it with `chooseStay`. */
  hotelTime: Partial<Stay> & { open?: boolean }
  hotelScreen: HotelScreenState
}

const blank = (): AppGlobalData => ({
  location: {},
  circumLocation: {},
  aggSearch: '',
  hotelSearch: '',
  hotelTime: {},
  hotelScreen: {},
})

/** What pages hand one another during one run of the app. Only the history keeps any of it. */
export const globalData = reactive<AppGlobalData>(blank())

export function resetGlobalData() {
  for (const field of Object.keys(globalData)) Reflect.deleteProperty(globalData, field)
  Object.assign(globalData, blank())
}

/** The place and the stay remain: a visitor who signs in goes on with them. */
export function forgetPersonalData() {
  Object.assign(globalData, { deliveryAddress: undefined, aggSearch: '' })
}
