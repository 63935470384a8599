// The anonymous grant, without which neither service answers.
import { request } from '@/platform/http'
import { storage } from '@/platform/storage'
import { $api, settings } from '@/settings'
import { isRecord } from './reply'

const RETRY_AFTER = 2000

let underWay: Promise<void> | undefined
const waiting = new Set<() => void>()
/** In a row. */
let failures = 0

const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

/** After a failure it rests, for all that wait. A single reply that got lost costs no pause. */
async function fetchGrant() {
  const response = await request('POST', `${$api}token`, { ...settings.grant, grant_type: 'password' })
  const token = isRecord(response?.data) && response.data.access_token
  if (!token || typeof token !== 'string') {
    if (failures++) await pause(RETRY_AFTER)
    return
  }
  failures = 0
  storage.set('auth', token)
  waiting.forEach(goOn => goOn())
  waiting.clear()
}

/** One at a time: a second caller shares the request that is under way. */
export const getCasualToken = () => (underWay ??= fetchGrant().finally(() => (underWay = undefined)))

/** Settles once there is a grant, whoever fetched it. */
export const whenGranted = () => new Promise<void>(goOn => (storage.get('auth') ? goOn() : waiting.add(goOn)))

/** Keeps asking for a grant until there is one; gives false after the network time-out. */
export async function ensureGrant() {
  const deadline = Date.now() + settings.networkTimeout
  while (!storage.get('auth') && Date.now() < deadline)
    await Promise.race([whenGranted(), getCasualToken(), pause(deadline - Date.now())])
  return !!storage.get('auth')
}
