import { settings } from '@/settings'
import { absoluteAddress, openInBrowser } from './browser'

/** Shows a place on a map; the coordinates are GCJ-02. Without a name, its address marks it. */
export function openMap(place: Partial<Record<'lat' | 'lng' | 'name' | 'address', number | string>>) {
  const spot = { lat: Number(place.lat), lng: Number(place.lng), name: place.name || place.address || '' }
  if (!spot.lat || !spot.lng) return
  const fill = (_: string, key: keyof typeof spot) => encodeURIComponent(spot[key])
  void openInBrowser(absoluteAddress(settings.mapAddress.replace(/\{(lat|lng|name)\}/g, fill)))
}

export interface ChosenPlace {
  address: string
  latitude: number
  longitude: number
}

const PROVIDER = 'https://apis.map.qq.com/tools/locpicker'

/** The address of the map to choose a place on, around `start`. */
export function placePicker(start?: { lat?: unknown; lng?: unknown }) {
  const page = settings.mapKey ? PROVIDER : absoluteAddress('/sandbox/map')
  const around = start?.lat ? `&coord=${start.lat},${start.lng}` : ''
  return `${page}?type=1&search=1&key=${settings.mapKey}&referer=${settings.appName}${around}`
}

/** The place that was tapped there, if that is what its page tells. It posts other messages, too. */
export function placeIn(message: unknown): ChosenPlace | undefined {
  const { module, latlng, poiaddress, poiname } = Object(message)
  const [latitude, longitude] = [Number(latlng?.lat), Number(latlng?.lng)]
  const address = poiaddress || poiname
  return module === 'locationPicker' && latitude && longitude && address
    ? { address: String(address), latitude, longitude }
    : undefined
}
