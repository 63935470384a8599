import { shallowRef } from 'vue'
import { globalData } from '@/common/app/globalData'
import { failedWith, type Outcome } from '@/common/calls/reply'
import { $get } from '@/common/calls/request'
import { onShow, usePage } from '@/host'
import { $getLocation, type LocationRecord } from './getLocation'

/** The chosen city, else where the phone is. A city that was chosen before any fix gets its coordinates now. */
async function findPlace(): Promise<LocationRecord> {
  const chosen = globalData.location.now
  if (chosen?.address && chosen.lat) return chosen
  const fix = await $getLocation()
  return chosen?.address ? { ...chosen, lat: fix.lat, lng: fix.lng } : fix
}

/** The place that a page searches around, read anew on each show. `found` decides whether it is worth a reload. */
export function usePlace(found: (place: LocationRecord, before?: LocationRecord) => unknown) {
  const page = usePage()
  const place = shallowRef<LocationRecord>()
  let newest = 0

  onShow(async () => {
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
export const useCity = (changed: () => unknown) => usePlace((place, before) => place.city !== before?.city && changed())

/** Where the phone is, whatever city is chosen. */
export function usePhonePlace(changed: () => unknown) {
  const place = shallowRef<LocationRecord>()
  onShow(async () => {
    const fix = await $getLocation()
    const moved = fix.city !== place.value?.city
    place.value = fix
    if (moved) changed()
  })
  return place
}

async function fetchIpPlace(): Promise<Outcome<LocationRecord>> {
  const reply = await $get('Home/GetIP')
  if (!reply.ok) return reply
  const { lon: lng, lat, city, regionName: province } = reply.data
  return city ? { ok: true, data: { lng, lat, city, province, address: city } } : failedWith()
}

/** The start's own request for it, until a page takes it over. */
let ahead: { asked: Promise<Outcome<LocationRecord>>; place?: LocationRecord } | undefined

/** Where the phone's network address lies. */
export function askIpPlace() {
  const asked = ahead?.asked ?? fetchIpPlace()
  ahead = undefined
  return asked
}

/** Sends the next `askIpPlace` now, so that its reply travels while the app's frame is being drawn. */
export function askIpPlaceAhead() {
  const own: typeof ahead = { asked: fetchIpPlace() }
  void own.asked.then(reply => reply.ok && (own.place = reply.data))
  ahead = own
}

/** Settles when that reply is in, or after a wait too short to notice. */
export const ipPlaceMayBeIn = () => ahead && Promise.race([ahead.asked, new Promise(late => setTimeout(late, 200))])

/** What that reply said, when it is in. */
export const ipPlaceAtHand = () => ahead?.place
