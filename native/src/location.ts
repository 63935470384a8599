import { Capacitor } from '@capacitor/core'
import { Geolocation } from '@capacitor/geolocation'
import { NativeGeocoder, type Address } from '@capgo/nativegeocoder'
import gcoord from 'gcoord'
import type { Fix } from '@/platform/native'
import { giveReason } from './reasons'
import { unavailable } from './refusal'

const TIMED_OUT = 'OS-PLUG-GLOC-0010'

/** Android's plugin itself asks only for a rough position. Whoever has chosen that one isn't asked again. */
async function askForPrecise() {
  // With the phone's location switched off this fails, and the plugin offers to switch it on.
  const before = await Geolocation.checkPermissions().catch(() => undefined)
  if (!before || before.coarseLocation === 'granted') return
  const { coarseLocation } = await Geolocation.requestPermissions({ permissions: ['location'] })
  // The plugin would put its question a second time.
  if (coarseLocation !== 'granted') unavailable('The position may not be read')
}

/** Some Android phones have Google's location service, but can't reach it: there the web view finds the position. */
async function findPosition() {
  await giveReason('position')
  const android = Capacitor.getPlatform() === 'android'
  if (android) await askForPrecise()
  try {
    // An iPhone that keeps its precise position to itself takes ten seconds.
    return await Geolocation.getCurrentPosition(android ? undefined : { timeout: 20_000 })
  } catch (error) {
    // An iPhone has the same code, but no other way: it would only put its question twice.
    if (!android || Object(error).code !== TIMED_OUT) throw error
    return new Promise<GeolocationPosition>((found, failed) =>
      navigator.geolocation.getCurrentPosition(found, failed, { enableHighAccuracy: true, timeout: 10_000 }),
    )
  }
}

/** The address comes from the phone's own geocoder, which needs no key. Many phones in China have none. */
export async function locate(): Promise<Fix> {
  const { latitude, longitude } = (await findPosition()).coords
  const asked = { latitude, longitude, useLocale: false, defaultLocale: 'zh-CN' }
  const known = await NativeGeocoder.reverseGeocode(asked).catch(() => undefined)
  const address: Partial<Address> = known?.addresses[0] ?? {}
  const [lng, lat] = gcoord.transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02)
  return {
    lat,
    lng,
    province: address.administrativeArea,
    // A city that is a province of its own may be named only as that.
    city: address.locality || address.administrativeArea,
    district: address.subLocality,
    street: address.thoroughfare,
    streetNum: address.subThoroughfare,
  }
}

/** An approximate position is enough. With the phone's location switched off the question itself fails. */
export const locationDenied = () =>
  Geolocation.checkPermissions().then(
    ({ coarseLocation }) => coarseLocation === 'denied',
    () => true,
  )
