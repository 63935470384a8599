// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { isAlone, navigateTo, reLaunch } from '@/host'
import { storage } from '@/platform/storage'
import { agency, enterRole, forgetRole, hotelRole, recreationRole } from './backOffice'
import { forgetTraveller } from './forget'
import { keepAgency, keepProceedsLogin, keepRole, leaveRole, renewingToken } from './officeSignIn'
import { timesPassed } from './person'
import { forgetProceedsLogin } from './proceedsRoles'
import { signIn } from './session'

// Two pages are open before each test, so `isAlone()` starts out false and turns true only once
// the others have been closed. Clearing the storage also drops the `…Former` keys, or a person
// from an earlier test would count as the one who left.
beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
  reLaunch('/pages/main/hotel/search')
  navigateTo('/pages/main/hotel/details')
})

test.each([
  {
    who: 'a traveller',
    enter: (UserId: number) => signIn({ LoginUserToken: 'token', UserId, Mobile: '13800138000' }),
    leave: forgetTraveller,
  },
  {
    who: 'a back office',
    enter: (user: number) => keepRole(hotelRole, `1370000000${user}`, { ManageToken: 'token' }),
    leave: () => forgetRole(hotelRole),
  },
  {
    who: 'a partner',
    enter: (id: number) => keepProceedsLogin('partner', { id }, 'token'),
    leave: () => forgetProceedsLogin('partner'),
  },
  {
    who: 'a region agent',
    enter: (user: number) => keepAgency(`1370000000${user}`, 'token'),
    // Nothing is noted here: `keepAgency` itself reads `agentPhone`, which outlasts this removal,
    // and notes it before storing the next number.
    leave: () => storage.remove('ManageToken', agency.tokenKey),
  },
])('$who finds the own pages below after signing in again, and none of a former one', async ({ enter, leave }) => {
  await enter(1)
  leave()
  await enter(1)
  expect(isAlone()).toBe(false)
  leave()
  await enter(2)
  expect(isAlone()).toBe(true)
  // Signed in over a login that is still there, as another tab may bring about.
  navigateTo('/pages/main/hotel/details')
  // No `leave()` comes first, so each sign-in has to note person 2 itself before `beginPerson`
  // compares 2 with 3.
  await enter(3)
  expect(isAlone()).toBe(true)
})

test('whoever takes over an office is another person, and only what was opened after a sign-out leads them on', () => {
  const enter = (UserName: string) => {
    // The count lives in the module and is not reset between tests, so only its growth means
    // something.
    const before = timesPassed()
    const takesOver = keepRole(hotelRole, UserName, { ManageToken: 'token' })
    return { isAnother: timesPassed() > before, takesOver }
  }
  enter('a')
  leaveRole(hotelRole)
  // `leaveRole` has removed the stored user name, hence no takeover, but 'a' is still noted as the
  // one who left and matches.
  expect(enter('a')).toEqual({ isAnother: false, takesOver: false })
  leaveRole(hotelRole)
  expect(enter('b')).toEqual({ isAnother: true, takesOver: false })
  forgetRole(hotelRole)
  // `forgetRole` keeps the user name 'b', so 'c' both differs from the one who left and takes over
  // from them.
  expect(enter('c')).toEqual({ isAnother: true, takesOver: true })
})

test.each([
  { meanwhile: () => {}, holds: 'renewed' },
  { meanwhile: () => leaveRole(hotelRole), holds: '' },
  { meanwhile: () => storage.set('ManageToken', 'another office'), holds: 'another office' },
  // The save was refused at first, and has entered its own office.
  { active: 'another office', meanwhile: () => enterRole(hotelRole), holds: 'renewed' },
])('a save renews only the token that it left with: $holds', async ({ active = 'token', meanwhile, holds }) => {
  keepRole(hotelRole, 'a', { ManageToken: 'token' })
  storage.set('ManageToken', active)
  let answer!: (outcome: { ok: true; data: { ManageToken: string } }) => void
  // `renewingToken` reads the two tokens it may replace before its first await, thus ahead of
  // `meanwhile()`. In the last case these are 'another office' and 'token', and `enterRole` makes
  // 'token' active, which is therefore renewed.
  const save = renewingToken(hotelRole, new Promise<Parameters<typeof answer>[0]>(resolve => (answer = resolve)))
  meanwhile()
  answer({ ok: true, data: { ManageToken: 'renewed' } })
  await save
  expect(storage.text('ManageToken')).toBe(holds)
})

test.each([
  { what: 'an unfinished form', key: 'presell_obj', role: recreationRole },
  { what: 'the record of a venue', key: 'FunInfo', role: recreationRole },
  { what: 'the record of a hotel', key: 'HotelInfo', role: hotelRole },
])('$what waits for its own clerk, until they sign out', ({ key, role }) => {
  const enter = (UserName: string) => keepRole(role, UserName, { ManageToken: 'token' })
  enter('a')
  storage.set(key, { name: '汤悦' })
  forgetRole(role)
  enter('a')
  expect(storage.get(key)).toBeTruthy()
  forgetRole(role)
  // The kept name is still 'a', so `keepRole` goes through `leaveRole`, which removes what was
  // waiting.
  enter('b')
  expect(storage.get(key)).toBeUndefined()
  storage.set(key, { name: '汤悦' })
  leaveRole(role)
  expect(storage.get(key)).toBeUndefined()
})

test('the former pages are gone before the next traveller can go back to them', async () => {
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  await signIn({ LoginUserToken: 'hers', UserId: 1, Mobile: '13800138000' })
  // Without a `Mobile` this sign-in goes on to ask for the member, and the stubbed `fetch` never
  // answers. Awaiting it would hang; the pages must close in the part that runs before the first
  // await.
  void signIn({ LoginUserToken: 'his', UserId: 2 })
  expect(isAlone()).toBe(true)
})
