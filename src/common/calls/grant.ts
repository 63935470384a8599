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

async function fetchGrant() {
  const response = await request('POST', `${$api}token`, { ...settings.grant, grant_type: 'password' })
  const token = isRecord(response?.data) && response.data.access_token
  if (!token || typeof token !== 'string') return void failures++
  failures = 0
  storage.set('auth', token)
  waiting.forEach(goOn => goOn())
  waiting.clear()
}

/** One at a time: a second caller shares the request that is under way. */
export const getCasualToken = () => (underWay ??= fetchGrant().finally(() => (underWay = undefined)))

/** Settles once there is a grant, whoever fetched it. */
export const whenGranted = () => new Promise<void>(goOn => (storage.get('auth') ? goOn() : waiting.add(goOn)))

const pause = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

let attempt: Promise<unknown> | undefined

/** One try for all that wait, and their pause before the next. A single reply that got lost costs none. */
const tryOnce = () =>
  (attempt ??= getCasualToken()
    .then(() => (failures > 1 ? pause(RETRY_AFTER) : undefined))
    .finally(() => (attempt = undefined)))

/** Keeps asking for a grant until there is one; gives false after the network time-out. */
export async function ensureGrant() {
  const deadline = Date.now() + settings.networkTimeout
  while (!storage.get('auth') && Date.now() < deadline)
    await Promise.race([whenGranted(), tryOnce(), pause(deadline - Date.now())])
  return !!storage.get('auth')
}
