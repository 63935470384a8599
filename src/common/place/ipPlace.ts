// Where the phone's network address lies: the place of whoever has chosen none.
//
// The home tab's hotels depend on it, so a start runs three steps. `launch` asks ahead, the tab's loader waits a moment
// for the reply, and the tab takes what is at hand. The call for the hotels then leaves before the tab's pictures do.
import { failedWith, type Outcome } from '@/common/calls/reply'
import { $get } from '@/common/calls/request'
import type { LocationRecord } from './getLocation'

/** Too short to notice. */
const LONGEST_WAIT = 200

/** The start's own request, until a page takes it over. */
let ahead: { asked: Promise<Outcome<LocationRecord>>; place?: LocationRecord } | undefined

async function fetchIpPlace(): Promise<Outcome<LocationRecord>> {
  const reply = await $get('Home/GetIP')
  if (!reply.ok) return reply
  const { lon: lng, lat, city, regionName: province } = reply.data
  return city ? { ok: true, data: { lng, lat, city, province, address: city } } : failedWith()
}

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

/** Settles when that reply is in, or is late. */
export const ipPlaceMayBeIn = () =>
  ahead && Promise.race([ahead.asked, new Promise(late => setTimeout(late, LONGEST_WAIT))])

/** What that reply said, when it is in. */
export const ipPlaceAtHand = () => ahead?.place
