// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { forgetRole, hotelRole } from '@/common/session/backOffice'
import { forgetTraveller } from '@/common/session/forget'
import { keepProceedsLogin, keepRole, leaveRole } from '@/common/session/officeSignIn'
import { forgetProceedsLogin } from '@/common/session/proceedsRoles'
import { signIn } from '@/common/session/session'
import { signOut } from '@/common/session/signOut'
import { currentPage, navigateBack, navigateTo, reLaunch, type PageUrl } from '@/host'
import { modals } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { useUserStore } from '@/store/user'
import { $proceeds } from './proceeds'
import { $get, $post, deviceSignIn, sendRequest } from './request'
import { uploadFiles } from './upload'

/**
 * An `Error` makes the stubbed `fetch` reject, and a promise keeps the call in flight until the
 * test resolves it.
 */
type Reply = Response | Promise<Response> | Error
/**
 * One queue serves whatever is fetched, requests for a grant included, so replies must be pushed
 * in the order in which the requests leave.
 */
const replies: Reply[] = []
const sent: { url: string; headers: Record<string, string>; body: unknown }[] = []

/**
 * JSON leaves out an undefined `StatusCode`, so `envelope()` without a code stands for a reply
 * that has none.
 */
const envelope = (StatusCode?: number, rest: object = {}) => Response.json({ StatusCode, ...rest })
const ask = () => $post('base/AppCheck')
/**
 * `unanswered` is added only when true. `toEqual` then fails in both directions: when the mark is
 * missing, and when a plain refusal carries it.
 */
const failure = (Message: string, unanswered = false) => ({
  ok: false,
  failure: { data: expect.objectContaining({ Message }), ...(unanswered && { unanswered }) },
})

/**
 * Agrees to the oldest modal. Advancing the clock by 0 ms lets the steps that wait for the answer
 * run before the test looks at their result.
 */
async function closeModal() {
  const { content, answer } = modals[0]!
  answer(true)
  await vi.advanceTimersByTimeAsync(0)
  return content
}

beforeEach(() => {
  // Only these are faked; the promises between them run as usual, which is why the tests advance
  // the clock with the async variants.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  setActivePinia(createPinia())
  localStorage.clear()
  // Emptied in place, because the constants are shared with the `fetch` stub.
  replies.length = sent.length = 0
  // With a grant in storage a call leaves at once; tests of the grant remove it first.
  storage.set('auth', 'grant')
  // Two pages are opened so that there is one to go back to: the details on top, the search below.
  reLaunch('/pages/main/hotel/search')
  navigateTo('/pages/main/hotel/details', { id: 7 })
  vi.stubGlobal('fetch', (url: string, { headers, body, signal }: RequestInit) => {
    sent.push({ url, headers: headers as Record<string, string>, body })
    // An empty queue acts like a lost connection, which the tests of repeated requests rely on.
    const reply = replies.shift() ?? new Error('down')
    // A real `fetch` rejects when its signal aborts. Without this race a reply that never comes
    // would outlast the time-out.
    const aborted = new Promise((_, reject) => signal!.addEventListener('abort', reject))
    return reply instanceof Error ? Promise.reject(reply) : Promise.race([reply, aborted])
  })
})
afterEach(async () => {
  // Whoever still waits for a grant would keep the next test waiting.
  await vi.runAllTimersAsync()
  // Only after the waiting timers have run, since they belong to the faked clock.
  vi.useRealTimers()
})

test('a call carries its form, the grant and the tokens of its service', async () => {
  for (const key of ['LoginUserToken', 'azfToken']) storage.set(key, `${key}!`)
  // A list is joined by commas, an empty one is sent as an empty text, and an undefined field is
  // left out, while `false` is kept.
  await sendRequest('POST', 'a/b', { ids: [1, 2], none: [], absent: undefined, flag: false, text: 'a&b' } as object)
  await sendRequest('POST', 'user/info', { moduleType: 1 })
  await $get('Person/ResumeAccount', { key: 'a+b=' })

  expect(sent[0]).toMatchObject({ url: '/api/a/b', body: 'ids=1%2C2&none=&flag=false&text=a%26b&moduleType=0' })
  // `azfToken` is in storage too, yet `toEqual` would fail if it went along to this service.
  // Tokens that are not stored go as empty texts.
  expect(sent[0]!.headers).toEqual({
    'Content-Type': 'application/x-www-form-urlencoded',
    Authorization: 'bearer grant',
    LoginUserToken: 'LoginUserToken!',
    ManageToken: '',
    SubToken: '',
  })
  // `moduleType: 1` picks the other service, with its own address and its own tokens.
  expect(sent[1]).toMatchObject({ url: '/proceeds/api/user/info', headers: { azfToken: 'azfToken!', mzfToken: '' } })
  expect(sent[2]!.url).toBe('/api/Person/ResumeAccount?key=a%2Bb%3D&moduleType=0')
})

// Left is `Data` as sent, right what the page gets. A record without a `Message` takes the
// envelope's, and an empty `Data` gives the envelope itself. JSON text is parsed, but a long row
// of digits stays text, as a number would lose its last digits. 7396.400000000073 becomes
// 7396.40000000007 at 15 digits, and 7396.4 at eight decimals.
test.each([
  ['{"a":1}', { a: 1, Message: 'ok' }],
  [{ Message: 'own' }, { Message: 'own' }],
  [[1], [1]],
  [
    ['0001-01-01T00:00:00', '1900-01-01 00:00:00', '1900-01-01 08:00:00', '2027-03-09T00:00:00'],
    ['', '', '1900-01-01 08:00:00', '2027-03-09T00:00:00'],
  ],
  [[{ price: 59.699999999999996, id: 9007199254740991 }], [{ price: 59.7, id: 9007199254740991 }]],
  [{ total: 7396.400000000073 }, { total: 7396.4, Message: 'ok' }],
  ['plain', 'plain'],
  ['0', 0],
  ['20270310140000123456', '20270310140000123456'],
  [0, { StatusCode: 0, Data: 0, Message: 'ok' }],
  [null, { StatusCode: 0, Data: null, Message: 'ok' }],
])('Data %j reaches the page as %j', async (Data, data) => {
  replies.push(envelope(0, { Data, Message: 'ok' }))
  expect(await ask()).toEqual({ ok: true, data })
})

test('a record of the payment codes stays as it came, since a filing sends it back', async () => {
  // `asRead` would turn these into an empty text and 0.3, so either change would show.
  const data = { since: '0001-01-01T00:00:00', rate: 0.30000000000000004 }
  // Two layers: the envelope's `Data` holds the service's own reply, and `$proceeds` takes `data`
  // out of that.
  replies.push(envelope(0, { Data: { data } }))
  expect(await $proceeds('userinfo/getRealNameAuth', { id: 1 })).toEqual({ ok: true, data })
})

// The last column tells whether the work may have been done all the same. A code or HTTP 400 is a
// clear no; a broken connection, an unreadable body or a 5xx is not. A plain text is shown to the
// user, but a page of HTML gives way to the general words, even after a line break.
test.each([
  ['a refusal', () => envelope(1, { Message: '满房' }), '满房', false],
  ['an unknown code', () => envelope(77, { Message: '维护中' }), '维护中', false],
  ['HTTP 400', () => new Response('入住日期已过销售时间', { status: 400 }), '入住日期已过销售时间', false],
  ['no connection', () => new Error(), '出现错误', true],
  ['an empty body', () => new Response(''), '出现错误', true],
  ['a body that is no envelope', () => new Response('<html>'), '出现错误', true],
  ['HTTP 500 with a text', () => new Response('坏了', { status: 500 }), '坏了', true],
  ['HTTP 502 with a page', () => new Response('\n<html>502 Bad Gateway', { status: 502 }), '出现错误', true],
  ['HTTP 500 with JSON', () => Response.json({ a: 1 }, { status: 500 }), '出现错误', true],
])('%s is a failure', async (_, reply, Message, unanswered) => {
  const [done, failed] = [vi.fn(), vi.fn()]
  replies.push(reply())
  expect(await $post('base/AppCheck', {}, done, failed)).toEqual(failure(Message, unanswered))
  // The outcome is both returned and handed to the callbacks, so the failure callback must run
  // exactly once and the other not at all.
  expect([done.mock.calls.length, failed.mock.calls.length]).toEqual([0, 1])
})

// The path matters as much as the body: `{}` is an answer from `Jutk/GetProductInfo` but not from
// `HotelSupply/OrderPayNotify`, and code 200 does not help `Jutk/FilmOrderPay`.
test.each([
  ['Jutk/GetProductInfo', {}, true],
  ['Jutk/getCityId', { code: 200 }, true],
  ['HotelSupply/supplyWxPayLink', { code: 0 }, true],
  ['HotelSupply/CheckRoomPrice', { code: '10000' }, true],
  ['Home/GetIP', { data: null, city: '广州' }, true],
  ['Home/GetIP', { data: null, lat: 35 }, true],
  ['Jutk/GetProductPriceList', { code: 500, msg: '系统繁忙' }, false],
  ['Jutk/GetProductPriceList', { code: 1, data: null }, false],
  ['HotelSupply/OrderPayNotify', {}, false],
  ['Jutk/FilmOrderPay', { code: 200 }, false],
  ['Fun/GetFunMember', {}, false],
])('a partner’s reply to %s, without our own code but with %j, is an answer: %s', async (path, rest, ok) => {
  // `rest` comes last, so that a row can replace the empty list with null.
  const reply = { data: [], ...rest }
  replies.push(Response.json(reply))
  expect(await sendRequest('POST', path)).toMatchObject(ok ? { ok, data: reply } : { ok })
})

test('a silent service fails after a minute', async () => {
  replies.push(new Promise(() => {}))
  const settled = vi.fn()
  void ask().then(settled)
  // One millisecond short of the 60,000, then the last one: this pins the limit from both sides.
  await vi.advanceTimersByTimeAsync(59_999)
  expect(settled).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(settled).toHaveBeenCalledWith(failure('出现错误', true))
})

describe('the grant', () => {
  // The reply to a request for a grant has no envelope, just the token.
  const grant = () => Response.json({ access_token: 'fresh' })
  const unauthorised = () => new Response('', { status: 401 })

  test('is fetched once for all who wait', async () => {
    storage.remove('auth')
    replies.push(grant(), envelope(0), envelope(0))
    await Promise.all([ask(), ask()])
    // The first request is the one for the grant, so it has no `Authorization` yet. A second one
    // of its kind would add an entry and take a reply meant for a call.
    expect(sent.map(call => call.headers.Authorization)).toEqual([undefined, 'bearer fresh', 'bearer fresh'])
  })

  test('is renewed on 401 and the call sent once more, but only once', async () => {
    replies.push(unauthorised(), grant(), envelope(0, { Data: [1] }))
    expect(await ask()).toEqual({ ok: true, data: [1] })
    // The last reply would let a third attempt succeed, so a failure shows that there was none.
    replies.push(unauthorised(), grant(), unauthorised(), grant(), envelope(0))
    expect(await ask()).toEqual(failure('出现错误'))
  })

  test('is asked for again at once, and then every two seconds for all who wait', async () => {
    // A grant that arrives sets the count of failures in `grant.ts` back to 0. That count outlasts
    // a test, and with a higher one the first failure below would already cause a pause.
    replies.push(unauthorised(), grant(), envelope(0))
    await ask()
    storage.remove('auth')
    sent.length = 0
    for (let calls = 0; calls < 5; calls++) {
      void ask()
      await vi.advanceTimersByTimeAsync(300)
      // The first request fails without a pause and the second follows at once, then the rest of
      // two seconds begins. Later calls share it, so the number stays at 2 through all 1,500 ms.
      expect(sent).toHaveLength(2)
    }
    // 1,500 and 8,600 ms make 10,100, so further requests leave at 2, 4, 6, 8 and 10 seconds: 2 +
    // 5 = 7.
    await vi.advanceTimersByTimeAsync(8600)
    expect(sent).toHaveLength(7)
  })

  test('that never comes ends the wait after a minute, with nothing stored', async () => {
    storage.remove('auth')
    // An answer without `access_token` counts as a failure to get a grant.
    replies.push(Response.json({ error: 'no' }))
    const settled = vi.fn()
    void ask().then(settled)
    // Failures of the former test may still count, and then the second request comes after a rest
    // of two seconds. The time-out leaves room for that.
    await vi.waitFor(() => expect(sent.length).toBeGreaterThan(1), { interval: 500, timeout: 9000 })
    await vi.advanceTimersByTimeAsync(60_000)
    // Not marked as unanswered, because the call itself never left.
    expect(settled).toHaveBeenCalledWith(failure('出现错误'))
    expect(storage.get('auth')).toBeUndefined()
  })
})

describe('an ended session', () => {
  // Their order matters: `filter` keeps it, so the `dropped` lists below must follow it.
  const tokens =
    'LoginUserToken ManageToken pushHotelToken pushServiceToken pushGoodsToken pushPresellToken azfToken mzfToken proceedsInfo commercialInfo'.split(
      ' ',
    )
  const here = encodeURIComponent('/pages/main/hotel/details?id=7')
  const manageLogin = (type: number) => `/pages/login/manage-login?url=${here}&type=${type}&hotelId=`
  const expired = '凭证失效，请重新登录！'

  // With one value for all, the kept login of an office equals the one that was refused, so there
  // is no other login to try.
  beforeEach(() => tokens.forEach(key => storage.set(key, 'old')))

  // Code 9 means the traveller, or with a `user_type` one of the two payment-code logins. Codes 5
  // to 8 each end one office and name it by `type`. Where a login page is already open it stays as
  // it is. Code -1 goes back one page, except for a disabled user, who stays.
  test.each([
    { code: 9, dropped: ['LoginUserToken'], leadsTo: `/pages/login/user-login?url=${here}` },
    {
      code: 9,
      from: '/pages/merchant/list',
      dropped: ['LoginUserToken'],
      leadsTo: '/pages/merchant/login?url=%2Fpages%2Fmerchant%2Flist',
    },
    {
      code: 9,
      from: '/pages/agent/index',
      dropped: ['LoginUserToken'],
      leadsTo: '/pages/agent/login?url=%2Fpages%2Fagent%2Findex',
    },
    {
      code: 9,
      from: '/pages/login/user-login?url=x',
      dropped: ['LoginUserToken'],
      leadsTo: '/pages/login/user-login?url=x',
    },
    { code: 6, modal: expired, dropped: ['ManageToken', 'pushHotelToken'], leadsTo: manageLogin(0) },
    { code: 8, modal: expired, dropped: ['ManageToken', 'pushServiceToken'], leadsTo: manageLogin(1) },
    { code: 7, modal: expired, dropped: ['ManageToken', 'pushGoodsToken'], leadsTo: manageLogin(2) },
    { code: 5, modal: expired, dropped: ['ManageToken', 'pushPresellToken'], leadsTo: manageLogin(3) },
    { code: 10, dropped: ['ManageToken'], leadsTo: '/pages/agent/login' },
    {
      code: 9,
      user_type: 1,
      modal: expired,
      dropped: ['mzfToken', 'commercialInfo'],
      leadsTo: '/pages/gatherProceeds/login/commercialLogin',
    },
    {
      code: 9,
      user_type: 2,
      modal: expired,
      dropped: ['azfToken', 'proceedsInfo'],
      leadsTo: '/pages/gatherProceeds/login/login',
    },
    { code: 12, Data: 'a+b&c', dropped: ['LoginUserToken'], leadsTo: '/pages/login/delete-detail?key=a%2Bb%26c' },
    {
      code: 12,
      path: 'Pay/GoPayNoLogin',
      Data: 'k',
      dropped: ['LoginUserToken'],
      leadsTo: '/pages/login/delete-detail?key=k',
    },
    { code: 12, path: 'HotelSalesManage/Login', Data: 'k', dropped: [], leadsTo: '/pages/login/delete-detail?key=k' },
    { code: -1, Message: '已售完', modal: '已售完', dropped: [], leadsTo: '/pages/main/hotel/search' },
    {
      code: -1,
      Message: '该用户已禁用',
      modal: '该用户已禁用',
      dropped: [],
      leadsTo: '/pages/main/hotel/details?id=7',
    },
  ])(
    '$code leads to $leadsTo, once for two calls',
    async ({ code, path = 'any', from, modal, dropped, leadsTo, ...rest }) => {
      if (from) navigateTo(from as PageUrl)
      replies.push(envelope(code, rest), envelope(code, rest))
      // Rows with a `user_type` belong to the payment-code service.
      const call = () => sendRequest('POST', path, { moduleType: rest.user_type ? 1 : 0 })

      // No `failure` is given, so the page has nothing to tell on top of the modal or the login
      // page.
      expect(await Promise.all([call(), call()])).toEqual([{ ok: false }, { ok: false }])
      if (modal) expect(await closeModal()).toBe(modal)
      // Closing one modal must leave none: the second call may not have opened its own.
      expect(modals).toHaveLength(0)
      expect(currentPage().url).toBe(leadsTo)
      expect(tokens.filter(key => !storage.get(key))).toEqual(dropped)
    },
  )

  test('does not undo a sign-in made since the call left', async () => {
    let answer!: (reply: Response) => void
    replies.push(new Promise(resolve => (answer = resolve)))
    // A traveller's call would be sent again first.
    const call = sendRequest('POST', 'any', { moduleType: 1 })
    // The login changes while the call is in flight. The refusal then speaks of the old token and
    // must not remove the new one.
    storage.set('mzfToken', 'new')
    answer(envelope(9, { user_type: 1 }))
    await call
    expect([storage.get('mzfToken'), currentPage().route.path]).toEqual(['new', '/pages/main/hotel/details'])
  })

  // Traveller 1 asks. If the same one signs in again, the call is repeated with the new token; for
  // traveller 2 it must not be, since it would act in another's name.
  test.each([
    { signedInNext: 1, tokensSent: ['old', 'new'] },
    { signedInNext: 2, tokensSent: ['old'] },
  ])('is sent again with a newer token only for the same traveller', async ({ signedInNext, tokensSent }) => {
    storage.set('UserId', 1)
    replies.push(envelope(9), envelope(0))
    const call = ask()
    await signIn({ LoginUserToken: 'new', UserId: signedInNext, Mobile: '13800138000' })
    await call
    expect(sent.map(({ headers }) => headers.LoginUserToken)).toEqual(tokensSent)
  })

  test.each([
    { code: 9, signedIn: false, dropped: [] },
    { code: 9, signedIn: true, dropped: ['LoginUserToken'] },
    { code: 6, signedIn: true, dropped: ['ManageToken', 'pushHotelToken'] },
  ])('$code does not follow whoever has left the page that asked', async ({ code, signedIn, dropped }) => {
    if (!signedIn) tokens.forEach(key => storage.remove(key))
    const before = tokens.filter(key => storage.get(key))
    replies.push(envelope(code))
    const call = ask()
    // The page is left before the refusal is dealt with.
    navigateBack()
    await call
    expect([currentPage().url, modals]).toEqual(['/pages/main/hotel/search', []])
    // The ended login is dropped all the same; only the modal and the change of page are spared.
    expect(before.filter(key => !storage.get(key))).toEqual(dropped)
  })

  test('leaves alone the page that was opened while its modal was up', async () => {
    replies.push(envelope(6))
    await ask()
    navigateTo('/pages/main/hotel/comment')
    // Agreeing would otherwise lead to the login page, and close what the user has opened since.
    await closeModal()
    expect(currentPage().url).toBe('/pages/main/hotel/comment')
  })
})

const done = { ok: true, data: 'done' }
// The office entered last has the token "hotel". A refusal that names another office tries the
// login kept under `key`, unless it is the very token that was refused. An upload carries no
// `ManageToken` and is not repeated.
test.each([
  { code: 5, key: 'pushPresellToken', kept: 'spa', tokensSent: ['hotel', 'spa'], outcome: done },
  { code: 10, key: 'meituanToken', kept: 'agent', tokensSent: ['hotel', 'agent'], outcome: done },
  { code: 5, key: 'pushPresellToken', kept: 'hotel', tokensSent: ['hotel'], outcome: { ok: false } },
  {
    code: 5,
    key: 'pushPresellToken',
    kept: 'spa',
    call: () => uploadFiles([], 'Base/Upload'),
    tokensSent: [undefined],
    outcome: { ok: false },
  },
])(
  'an office that was not entered last is entered with its kept login: $kept, $tokensSent',
  async ({ code, key, kept, call = ask, tokensSent, outcome }) => {
    storage.set('ManageToken', 'hotel')
    storage.set(key, kept)
    replies.push(envelope(code), envelope(0, { Data: 'done' }))
    expect(await call()).toEqual(outcome)
    expect(sent.map(({ headers }) => headers.ManageToken)).toEqual(tokensSent)
    // A refused row leaves its modal open, and `beforeEach` does not empty this shared list.
    modals.splice(0)
  },
)

describe('what somebody has begun', () => {
  const asTraveller = (UserId: number) => signIn({ LoginUserToken: `of ${UserId}`, UserId, Mobile: '13800138000' })
  // Each pair gives who is there when the calls leave, and what puts an end to that.
  const passes: Record<string, [before: () => unknown, then: () => unknown]> = {
    'another traveller signs in': [() => asTraveller(1), () => asTraveller(2)],
    'the traveller signs out': [() => asTraveller(1), signOut],
    'another clerk signs in': [
      () => keepRole(hotelRole, 'a', { ManageToken: 'a' }),
      () => {
        forgetRole(hotelRole)
        keepRole(hotelRole, 'b', { ManageToken: 'b' })
      },
    ],
    'another partner signs in': [
      () => keepProceedsLogin('partner', { id: 1 }, 'a'),
      () => {
        forgetProceedsLogin('partner')
        keepProceedsLogin('partner', { id: 2 }, 'b')
      },
    ],
  }

  test.each(Object.entries(passes))('ends once %s', async (_, [before, then]) => {
    await before()
    const answers: ((reply: Response) => void)[] = []
    // The resolver is stored as the promise is made, so `answers` has the order of the queue: two
    // calls, then the upload.
    const later = () => new Promise<Response>(resolve => answers.push(resolve))
    replies.push(later(), later(), later())
    const calls = [ask(), ask(), uploadFiles([], 'Base/Upload')]
    await then()
    answers[0]!(envelope(0, { Data: 'hers' }))
    // For the same person this would fetch a grant and send the call again.
    answers[1]!(new Response('', { status: 401 }))
    answers[2]!(envelope(0, { Data: '/hers.jpg' }))
    // Even good replies are withheld, and without a `failure`, so that the next person is told
    // nothing of it.
    expect(await Promise.all(calls)).toEqual([{ ok: false }, { ok: false }, { ok: false }])
    // The one that lacked a grant is not sent again in another name.
    expect(sent.filter(call => call.url.endsWith('AppCheck'))).toHaveLength(2)
  })

  // The counterpart of the cases above: the person stays the same, so the late reply is still
  // theirs.
  const stays: Record<string, () => unknown> = {
    'their login ends and they come back': () => {
      // Only the login is lost here. Signing in again with the same `UserId` continues what was
      // begun, unlike `signOut`.
      forgetTraveller()
      return asTraveller(1)
    },
    'they sign out of an office': () => leaveRole(hotelRole),
  }

  test.each(Object.entries(stays))('goes on when %s', async (_, then) => {
    await asTraveller(1)
    keepRole(hotelRole, 'a', { ManageToken: 'a' })
    let answer!: (reply: Response) => void
    replies.push(new Promise(resolve => (answer = resolve)))
    const call = ask()
    await then()
    answer(envelope(0, { Data: 'hers' }))
    expect(await call).toEqual({ ok: true, data: 'hers' })
  })
})

test('the silent sign-in of a start does not wait for itself', async () => {
  replies.push(new Response('', { status: 401 }), Response.json({ access_token: 'fresh' }), envelope(9))
  const signingIn = $post('Person/Login', { LoginType: 0, SaleUserId: 0 })
  // A call refused with code 9 waits for this promise, as the next test shows. Here the promise
  // itself waits for the call, so without an exception for the sign-in neither would end.
  deviceSignIn.underWay = signingIn.then(() => {})
  expect(await signingIn).toEqual({ ok: false })
  // The object belongs to the module and would keep later tests waiting.
  deviceSignIn.underWay = undefined
})

test.each([
  { ended: 'login', first: () => [] },
  {
    ended: 'grant and login',
    first: () => [new Response('', { status: 401 }), Response.json({ access_token: 'fresh' })],
  },
])('the silent sign-in of a start helps a call that had left before it with an ended $ended', async ({ first }) => {
  storage.set('LoginUserToken', 'old')
  replies.push(...first(), envelope(9), envelope(0))
  const call = ask()
  // The new token comes after 500 ms. The refused call must wait for it, as giving up at once
  // would return a failure and leave the last reply unused.
  deviceSignIn.underWay = new Promise<void>(resolve => setTimeout(resolve, 500)).then(() =>
    storage.set('LoginUserToken', 'new'),
  )
  await vi.advanceTimersByTimeAsync(500)
  expect(await call).toMatchObject({ ok: true })
  deviceSignIn.underWay = undefined
})

test('another traveller inherits nothing of the former one, not even a late reply', async () => {
  await signIn({ LoginUserToken: 'a', UserId: 1, Mobile: '13800138000' })
  const contacts = ['realName', 'customerName', 'customerTel', 'integralName', 'integralTel']
  contacts.forEach(key => storage.set(key, 'hers'))
  let answer!: (reply: Response) => void
  // The first reply is held back for `getMemberInfo` of traveller 1. The second serves the next
  // sign-in, which names no `UserId` and has to ask for it.
  replies.push(
    new Promise(resolve => (answer = resolve)),
    envelope(0, { Data: { UserId: 2, mobile: '', VIPLevel: 0 } }),
  )
  const late = useUserStore().getMemberInfo()

  await signIn({ LoginUserToken: 'b' })
  // The old reply arrives last, when it could overwrite the record of traveller 2.
  answer(envelope(0, { Data: { UserId: 1, VIPLevel: 3 } }))
  await late

  expect(storage.get('UserId')).toBe(2)
  expect(['userPhone', ...contacts].filter(key => storage.get(key))).toEqual([])
  // The late reply had level 3; `memberIsVip` would be true if it had been taken.
  expect(useUserStore()).toMatchObject({ memberInfo: { UserId: 2 }, memberIsVip: false })
})

// The address may come as JSON text or plain, and both reach the caller as a record with `url`.
// Success without an address counts as a failure, while an address without any code is accepted.
// Code 9 gives no `failure`, as with other calls.
test.each([
  [0, '{"url":"/a.jpg"}', { ok: true, data: { url: '/a.jpg' } }],
  [0, '/b.jpg', { ok: true, data: { url: '/b.jpg' } }],
  [0, null, failure('出现错误')],
  [9, null, { ok: false }],
  [undefined, '/c.jpg', { ok: true, data: { url: '/c.jpg' } }],
])('an upload answered %s with %j succeeds only with an address', async (code, Data, outcome) => {
  replies.push(envelope(code, { Data }))
  expect(await uploadFiles([{ name: 'file', file: new File(['x'], 'x.jpg') }], 'Base/Upload')).toEqual(outcome)
})
