// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { isAlone, navigateTo, reLaunch } from '@/host'
import { storage } from '@/platform/storage'
import { agency, enterRole, forgetRole, hotelRole, recreationRole } from './backOffice'
import { forgetTraveller } from './forget'
import { keepAgency, keepProceedsLogin, keepRole, leaveRole, renewingToken } from './officeSignIn'
import { forgetProceedsLogin } from './proceedsRoles'
import { signIn } from './session'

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
  await enter(3)
  expect(isAlone()).toBe(true)
})

test('whoever takes over an office after a sign-out is another person, and the same clerk is not', () => {
  const enter = (UserName: string) => keepRole(hotelRole, UserName, { ManageToken: 'token' })
  enter('a')
  leaveRole(hotelRole)
  expect(enter('a')).toBe(false)
  leaveRole(hotelRole)
  expect(enter('b')).toBe(true)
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
  const save = renewingToken(hotelRole, new Promise<Parameters<typeof answer>[0]>(resolve => (answer = resolve)))
  meanwhile()
  answer({ ok: true, data: { ManageToken: 'renewed' } })
  await save
  expect(storage.text('ManageToken')).toBe(holds)
})

test('an unfinished form waits for its own clerk', () => {
  const enter = (UserName: string) => keepRole(recreationRole, UserName, { ManageToken: 'token' })
  enter('a')
  storage.set('presell_obj', { ProductName: '春日汤泉券' })
  forgetRole(recreationRole)
  enter('a')
  expect(storage.get('presell_obj')).toBeTruthy()
  forgetRole(recreationRole)
  enter('b')
  expect(storage.get('presell_obj')).toBeUndefined()
})

test('the former pages are gone before the next traveller can go back to them', async () => {
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  await signIn({ LoginUserToken: 'hers', UserId: 1, Mobile: '13800138000' })
  void signIn({ LoginUserToken: 'his', UserId: 2 })
  expect(isAlone()).toBe(true)
})
