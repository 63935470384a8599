import { globalData } from '@/common/app/globalData'
import { textsOf, type Outcome } from '@/common/calls/reply'
import { loadHotelScreen, screenOptions } from '@/common/hotel/hotelScreen'
import type { Id } from '@/services/envelope'

/** Asks for a record only once the option lists that its form needs are there. */
export async function withConditions<Reply>(ask: () => Promise<Outcome<Reply>>): Promise<Outcome<Reply>> {
  await loadHotelScreen()
  return globalData.hotelScreen.open ? ask() : { ok: false }
}

/** The ids of the facilities that a record names, in a list or in one text. */
export function facilityIds(named: string[] | string | undefined) {
  const names = textsOf(named)
  const text = typeof named === 'string' ? named : ''
  // A name may hold a "、" itself, so the text is not cut there.
  const mark = text.includes(',') ? ',' : '、'
  return screenOptions('Facilities')
    .filter(({ name }) => names.includes(name) || `${mark}${text}${mark}`.includes(`${mark}${name}${mark}`))
    .map((one): Id => one.pk_id)
}
