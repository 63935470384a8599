import { Geolocation } from '@capacitor/geolocation'
import { NativeGeocoder } from '@capgo/nativegeocoder'
import gcoord from 'gcoord'
import type { Fix } from '@/platform/native'
import { unavailable } from './refusal'

/** The address comes from the phone's own geocoder, which needs no key. */
export async function locate(): Promise<Fix> {
  const { latitude, longitude } = (await Geolocation.getCurrentPosition()).coords
  const { addresses } = await NativeGeocoder.reverseGeocode({
    latitude,
    longitude,
    useLocale: false,
    defaultLocale: 'zh-CN',
  })
  const address = addresses[0] ?? unavailable('No address is known here')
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
