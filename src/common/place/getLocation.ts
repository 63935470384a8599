import { shallowRef, watch } from 'vue'
import type { LocationRecord } from '@/common/app/choices'
import { globalData } from '@/common/app/globalData'
import { recordOf } from '@/common/calls/reply'
import { $_showToast } from '@/common/page/messages'
import type { PagedList } from '@/common/page/usePagedList'
import { text } from '@/common/values/text'
import { locate } from '@/platform/location'
import { storage } from '@/platform/storage'
import { askIpPlace } from './ipPlace'

export type { LocationRecord }

export const DEFAULT_CITY: LocationRecord = {
  lat: '23.129782',
  lng: '113.263562',
  district: '天河区',
  province: '广东省',
  city: '广州',
  address: '广州市',
}

/**
 * What to list when the network's address lies in no city: where the phone was last found, else the default city. It is
 * remembered nowhere, so that the phone itself is still asked.
 */
export const guessPlace = (): LocationRecord =>
  globalData.location.old ?? recordOf(storage.get<LocationRecord>('location_now'), 'city') ?? DEFAULT_CITY

/** The coordinates for a city that is chosen by hand. Nobody is known to be in the default one: what comes later counts. */
export const pointOf = ({ lat, lng }: Partial<LocationRecord> = {}) =>
  lat === DEFAULT_CITY.lat && lng === DEFAULT_CITY.lng ? {} : { lat, lng }

const late = (ms: number) => new Promise<undefined>(over => setTimeout(over, ms))

const NETWORK_WAIT = 2000

/** Point and city from one source: those of two might not fit. */
async function askNetwork() {
  const reply = await Promise.race([askIpPlace(), late(NETWORK_WAIT)])
  return reply?.ok ? (globalData.location.old = reply.data) : undefined
}

/** `unnamed` stands in where nobody names the city of a position: a browser can't, nor can many phones. */
async function askDevice(unnamed?: typeof askNetwork): Promise<LocationRecord | undefined> {
  const fix = await locate()
  if (!fix) return
  if (!fix.city) return unnamed?.()
  const { lat, lng, city = '', district = '', province = '', street = '', streetNum = '' } = fix
  const place = { lat, lng, city, district, province, address: province + city + district + street + streetNum }
  storage.set('location_now', place)
  globalData.location.old = place
  $_showToast('位置更新')
  return place
}

/** How long pages wait for a phone that stays silent, or whose question is still being read. */
const LONGEST_WAIT = 10_000

const lateFix = shallowRef<LocationRecord>()

/** Runs when the phone answers after all, once pages have gone on without its position. */
export const onLateFix = (found: (fix: LocationRecord) => unknown) => watch(lateFix, fix => fix && found(fix))

async function findPhone(): Promise<LocationRecord> {
  const answer = askDevice(askNetwork)
  const place = await Promise.race([answer, late(LONGEST_WAIT)])
  if (place) return place
  void answer.then(fix => (lateFix.value = fix))
  // The phone's network address may have told it meanwhile.
  if (globalData.location.old) return globalData.location.old
  globalData.location.old = { ...DEFAULT_CITY }
  storage.remove('location_now')
  $_showToast('未能获取到您的位置信息，已为您获取广州数据')
  return globalData.location.old
}

let underWay: Promise<LocationRecord> | undefined

/** Always gives a place: the remembered one, a new fix, or the default city. Whoever asks meanwhile shares the wait. */
export async function $getLocation() {
  return globalData.location.old ?? (underWay ??= findPhone().finally(() => (underWay = undefined)))
}

/** Asks the device, whatever is remembered. Gives nothing, and changes nothing, when it cannot tell. */
export async function $getNewLocation() {
  const place = await askDevice()
  if (!place) $_showToast('位置更新失败')
  return place
}

/** A phone says "广州市" where the network says "广州". */
export const plainCity = (name: unknown) => text`${name}`.replace(/市$/, '')
export const sameCity = (a?: LocationRecord, b?: LocationRecord) => plainCity(a?.city) === plainCity(b?.city)

export const samePlace = (a?: LocationRecord, b?: LocationRecord) =>
  sameCity(a, b) && a?.lat === b?.lat && a?.lng === b?.lng

/** In another city a list starts anew. A position that comes late takes no row from under a reader. */
export function followPlace(
  list: Pick<PagedList<never>, 'restart' | 'refresh'>,
  next: LocationRecord,
  before?: LocationRecord,
) {
  if (!sameCity(next, before)) void list.restart()
  else if (!samePlace(next, before)) void list.refresh()
}

/** As the hotel lists take it. */
export const placeForm = ({ lng, lat, city, district = '', province = '' }: LocationRecord) => ({
  lng,
  lat,
  city,
  district,
  province,
})
