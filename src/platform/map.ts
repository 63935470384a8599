import { settings } from '@/settings'
import { absoluteAddress, openInBrowser } from './browser'
import { native, type ChosenPlace } from './native'
import { askSandbox, playInput, tellUnavailable } from './standIn'

/** Shows a place on a map; the coordinates are GCJ-02. Without a name, its address marks it. */
export function openMap(place: Partial<Record<'lat' | 'lng' | 'name' | 'address', number | string>>) {
  const spot = { lat: Number(place.lat), lng: Number(place.lng), name: place.name || place.address || '' }
  if (!spot.lat || !spot.lng) return
  const fill = (_: string, key: keyof typeof spot) => encodeURIComponent(spot[key])
  void openInBrowser(absoluteAddress(settings.mapAddress.replace(/\{(lat|lng|name)\}/g, fill)))
}

/** Lets the user choose a place on a map. Gives nothing when they cancel. */
export async function choosePlace(): Promise<ChosenPlace | undefined> {
  const phone = native()
  if (phone) return phone.call('choosePlace').catch(() => tellUnavailable('地图选点'))
  const known = (await askSandbox<ChosenPlace[]>('places', {})) ?? []
  const address = await playInput(
    '地图选点',
    '选择位置',
    known.map(place => place.address),
  )
  const place = known.find(one => one.address === address) ?? known[0]
  return address && place ? { ...place, address } : undefined
}
