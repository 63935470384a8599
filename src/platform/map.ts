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

/** The map's page to choose a place on, around `start`. */
export const placePicker = (start?: { lat?: unknown; lng?: unknown }) =>
  absoluteAddress(settings.placePicker + (start?.lat ? `&coord=${start.lat},${start.lng}` : ''))

/** The place that was tapped there, if that is what its page tells. It posts other messages, too. */
export function placeIn(message: unknown): ChosenPlace | undefined {
  const { module, latlng, poiaddress, poiname } = Object(message)
  const [latitude, longitude] = [Number(latlng?.lat), Number(latlng?.lng)]
  const address = poiaddress || poiname
  return module === 'locationPicker' && latitude && longitude && address
    ? { address: String(address), latitude, longitude }
    : undefined
}
