// The lists that hotel filters choose from.
import type { HotelScreenConditions } from '@/services/hotel'
import { globalData } from './globalData'
import { recordOf } from './reply'
import { $post } from './request'

export interface HotelScreenState extends Partial<HotelScreenConditions> {
  /** True once the lists are loaded. */
  open?: boolean
}

/** Fetches the lists into `globalData.hotelScreen`, once per run of the app. */
export async function loadHotelScreen() {
  if (globalData.hotelScreen.open) return
  await $post('Hotel/ScreenConditions', {}, lists => {
    if (recordOf(lists, 'Sort') && !globalData.hotelScreen.open) globalData.hotelScreen = { ...lists, open: true }
  })
}
