import { shallowRef } from 'vue'
import { globalData } from '@/common/app/globalData'
import { onShow, usePage } from '@/host'
import { $getLocation, onLateFix, sameCity, type LocationRecord } from './getLocation'

/** The chosen city, else where the phone is. A city that was chosen before any fix gets its coordinates now. */
async function findPlace(): Promise<LocationRecord> {
  const chosen = globalData.location.now
  if (chosen?.address && chosen.lat) return chosen
  const fix = await $getLocation()
  return chosen?.address ? { ...chosen, lat: fix.lat, lng: fix.lng } : fix
}

/** Runs on each show, and when the position comes late. */
export function onPlace(look: () => unknown) {
  const page = usePage()
  onShow(look)
  onLateFix(() => page.isOnTop() && look())
}

/** The place that a page searches around, read anew on each show. `found` decides whether it is worth a reload. */
export function usePlace(found: (place: LocationRecord, before?: LocationRecord) => unknown) {
  const page = usePage()
  const place = shallowRef<LocationRecord>()
  let newest = 0

  onPlace(async () => {
    const ticket = ++newest
    const next = await findPlace()
    // A slow fix must not replace a city that was chosen meanwhile.
    if (ticket !== newest || page.isClosed()) return
    const before = place.value
    place.value = next
    found(next, before)
  })

  return place
}

/** The same for a list that only another city changes. */
export const useCity = (changed: () => unknown) => usePlace((place, before) => sameCity(place, before) || changed())

/** Where the phone is, whatever city is chosen. */
export function usePhonePlace(changed: () => unknown) {
  const place = shallowRef<LocationRecord>()
  onPlace(async () => {
    const fix = await $getLocation()
    const moved = !sameCity(fix, place.value)
    place.value = fix
    if (moved) changed()
  })
  return place
}
