import { settings } from '@/settings'
import { absoluteAddress, openInBrowser } from './browser'
import { native } from './native'

/** Shows a place on a map; the coordinates are GCJ-02. */
export function openMap(place: { lat: number | string; lng: number | string; name: string; address: string }) {
  const spot = { ...place, lat: Number(place.lat), lng: Number(place.lng) }
  if (!spot.lat || !spot.lng) return
  const phone = native()
  if (phone) return void phone.call('openMap', spot).catch(console.warn)
  const fill = (_: string, key: keyof typeof spot) => encodeURIComponent(spot[key])
  void openInBrowser(absoluteAddress(settings.mapAddress.replace(/\{(lat|lng|name)\}/g, fill)))
}
