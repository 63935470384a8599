// Where the phone's network address lies: the place of whoever has chosen none.
import type { LocationRecord } from '@/common/app/choices'
import { failedWith, type Failure, type Outcome } from '@/common/calls/reply'
import { $get } from '@/common/calls/request'

/** Too short to notice. */
const LONGEST_WAIT = 200

/** The start's own request, until a page takes it over. */
let ahead: Promise<Outcome<LocationRecord>> | undefined

/** The answer for many a mobile network, whose address lies in no city: asking again would bring no other. */
const NOWHERE = failedWith()
export const isNowhere = (failure?: Failure) => failure === NOWHERE.failure

async function fetchIpPlace(): Promise<Outcome<LocationRecord>> {
  const reply = await $get('Home/GetIP')
  if (!reply.ok) return reply
  const { lon: lng, lat, regionName: province } = reply.data
  const city = String(reply.data.city || '')
  return city ? { ok: true, data: { lng, lat, city, province, address: city } } : NOWHERE
}

export function askIpPlace() {
  const asked = ahead ?? fetchIpPlace()
  ahead = undefined
  return asked
}

/** Sends the next `askIpPlace` now, so that its reply travels while the app's frame and the home tab are being built. */
export const askIpPlaceAhead = () => void (ahead = fetchIpPlace())

/** Settles when that reply is in, or is late. Gives nothing when none is ahead. */
export const ipPlaceMayBeIn = () => ahead && Promise.race([ahead, new Promise(late => setTimeout(late, LONGEST_WAIT))])
