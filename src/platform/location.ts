import { native, type AddressParts, type Fix } from './native'
import { askSandbox } from './standIn'

/** Counts from the user's consent. */
const TIMEOUT = 10_000

async function browserFix(): Promise<Fix> {
  const { coords } = await new Promise<GeolocationPosition>((found, failed) =>
    navigator.geolocation.getCurrentPosition(found, failed, { timeout: TIMEOUT }),
  )
  const { default: gcoord } = await import('gcoord')
  const [lng, lat] = gcoord.transform([coords.longitude, coords.latitude], gcoord.WGS84, gcoord.GCJ02)
  // A browser has no reverse geocoder; the sandbox plays one.
  return { lat, lng, ...(await askSandbox<AddressParts>('geocode', { lat, lng })) }
}

/** Where the phone is, once the user has answered its question. Gives nothing on a refusal. */
export const locate = () => (native()?.call('locate') ?? browserFix()).catch(() => undefined)

export async function locationDenied() {
  try {
    const phone = native()
    if (phone) return await phone.call('locationDenied')
    return (await navigator.permissions.query({ name: 'geolocation' })).state === 'denied'
  } catch {
    return false
  }
}

/** Gives false in a browser, which lets no page open its settings. */
export function openPermissionSettings() {
  native()?.call('openPermissionSettings').catch(console.warn)
  return !!native()
}
