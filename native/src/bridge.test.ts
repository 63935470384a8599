// @vitest-environment jsdom
// From the app's own device layer, through the bridge, to plugins that are replaced.
import { Capacitor } from '@capacitor/core'
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { currentPage, navigateTo, reLaunch } from '@/host/stack'
import { installUpdate } from '@/platform/app'
import { modals, showModal, showToast } from '@/platform/dialogs'
import { addContact } from '@/platform/files'
import { upload } from '@/platform/http'
import { locate, locationDenied } from '@/platform/location'
import { authorise, canAuthorise, launchMiniProgram, share } from '@/platform/messaging'
import { requestPayment } from '@/platform/payment'
import { choosePicture, choosePictures } from '@/platform/pictures'
import { scanCode } from '@/platform/scanner'
import { storage } from '@/platform/storage'
import { HOME_TAB, LOGIN_PAGE } from '@/routes'
import { watchBackKey, watchEdgeSwipe } from './back'
import { bridge } from './bridge'
import { abortable, limited, secure } from './network'
import { recallPayment } from './recall'

/**
 * Calls to the app's device functions run through the real bridge and end at this one object,
 * which takes the place of each replaced plugin. It is hoisted because vitest moves the vi.mock
 * factories below ahead of the imports, where an ordinary constant would not exist yet. Tests set
 * what a plugin answers and then read its recorded calls, the toasts and the open modals. As the
 * plugins share the object, a name that two of them use, such as addListener, is one mock with one
 * list of calls.
 */
const phone = vi.hoisted(() => ({
  initialize: vi.fn(),
  isInstalled: vi.fn(async () => ({ installed: true })),
  auth: vi.fn(async ({ state }) => ({ code: 'one-time', state })),
  share: vi.fn(async () => {}),
  openMiniProgram: vi.fn(async () => ({})),
  sendPaymentRequest: vi.fn(async () => {}),
  getCurrentPosition: vi.fn(),
  checkPermissions: vi.fn(async () => ({ coarseLocation: 'granted' })),
  reverseGeocode: vi.fn(),
  scanBarcode: vi.fn(),
  requestPermissions: vi.fn(),
  createContact: vi.fn(),
  writeFile: vi.fn(async () => ({ uri: 'file:///cache/a.pdf' })),
  openDocumentFromLocalPath: vi.fn(),
  openUrl: vi.fn(async () => ({ completed: true })),
  open: vi.fn(),
  removeAllListeners: vi.fn(),
  addListener: vi.fn(),
  minimizeApp: vi.fn(),
}))
vi.mock('@capgo/capacitor-wechat', () => ({ CapacitorWechat: phone }))
vi.mock('@capgo/nativegeocoder', () => ({ NativeGeocoder: phone }))
vi.mock('@capacitor/geolocation', () => ({ Geolocation: phone }))
vi.mock('@capacitor/app', () => ({ App: phone }))
vi.mock('@capacitor/browser', () => ({ Browser: phone }))
vi.mock('@capacitor/app-launcher', () => ({ AppLauncher: phone }))
vi.mock('@capacitor/file-viewer', () => ({ FileViewer: phone }))
// Directory is empty, so a folder read from it is undefined; the test of saved documents therefore
// compares only path and data.
vi.mock('@capacitor/filesystem', () => ({ Filesystem: phone, Directory: {} }))
vi.mock('@capacitor-community/contacts', () => ({ Contacts: phone, PhoneType: {} }))
vi.mock('@aparajita/capacitor-secure-storage', () => ({ SecureStorage: phone }))
vi.mock('@capacitor/barcode-scanner', () => ({
  CapacitorBarcodeScanner: phone,
  CapacitorBarcodeScannerTypeHintALLOption: {},
}))
// Only the toast is replaced. The modals stay real, so a test can find an open one in the list and
// answer it as a user would.
vi.mock('@/platform/dialogs', async original => ({ ...(await original<object>()), showToast: vi.fn() }))

// The imports have run by now, so code that looked for the bridge while loading would not find the
// one set here.
window.VennoraNative = bridge
// A reset forgets calls and the answers that a test has set, and brings back the functions given
// to vi.fn above; the payment tests rely on that for an installed WeChat. It doesn't undo
// vi.stubGlobal. The void keeps the result from vitest, which would run a returned function as
// clean-up.
beforeEach(() => void vi.resetAllMocks())

/** Its pictures have a byte for each point. */
class HeavyCanvas {
  constructor(
    readonly width: number,
    readonly height: number,
  ) {}
  getContext = () => ({ fillRect() {}, drawImage() {} })
  /**
   * The size depends on nothing but the points, so a lower quality can't help: 4000 by 3000 would
   * give 12,000,000 bytes. Only a smaller canvas gets below the limit that the sharing test sets.
   */
  convertToBlob = async ({ type }: { type: string }) => new Blob(['.'.repeat(this.width * this.height)], { type })
}

/**
 * The titles come in the order of the toasts since the last reset, so an empty list proves that
 * the user was told nothing.
 */
const told = () => vi.mocked(showToast).mock.calls.map(([toast]) => toast.title)

describe('a payment', () => {
  // The names are in small letters and two values are numbers, while the plugin is to get camel
  // case and strings, as in the next constant. The "+" and "=" in the signature would show any
  // encoding on the way.
  const order = { partnerid: 19, prepayid: 'wx1', noncestr: 'n', timestamp: 1800, package: 'Sign=WXPay', sign: 'a+B=' }
  const sent = {
    partnerId: '19',
    prepayId: 'wx1',
    nonceStr: 'n',
    timeStamp: '1800',
    package: 'Sign=WXPay',
    sign: 'a+B=',
  }

  // The same order comes as an object, as JSON text and with the plugin's own names; all three
  // must end in the same call.
  test.each([order, JSON.stringify(order), sent])('gets the order information %j field for field', async info => {
    expect(await requestPayment('wxpay', info)).toBe(true)
    expect(phone.sendPaymentRequest.mock.calls).toEqual([[sent]])
  })

  // The result is false in each case, but only an error that isn't a cancellation or a superseded
  // request brings a toast.
  test.each([
    ['User cancelled', []],
    ['User cancelled the WeChat operation.', []],
    ['Request superseded by new request', []],
    ['WeChat error (-1)', ['暂时无法使用微信支付']],
  ])('that ends with "%s" has failed', async (message, toasts) => {
    phone.sendPaymentRequest.mockRejectedValue(new Error(message))
    expect(await requestPayment('wxpay', order)).toBe(false)
    expect(told()).toEqual(toasts)
  })

  test('that cannot be made is told, and asks for no money', async () => {
    expect(await requestPayment('alipay', order)).toBe(false)
    expect(await requestPayment('wxpay', { ...order, sign: '' })).toBe(false)
    // Set only now, so that the call before it, with WeChat still installed, fails by its empty
    // signature alone.
    phone.isInstalled.mockResolvedValue({ installed: false })
    expect(await requestPayment('wxpay', order)).toBe(false)
    expect(told()).toEqual(['暂时无法使用支付宝', '暂时无法使用微信支付', '暂时无法使用微信支付'])
    expect(phone.sendPaymentRequest).not.toHaveBeenCalled()
  })
})

describe('the messaging app', () => {
  // A new Response is made for each call, since a body can be read only once. Calling this again
  // in a test replaces the earlier reply.
  const exchange = (reply: object) => vi.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json(reply))

  test('gives what the server answers for its code', async () => {
    const server = exchange({ openid: 'o', unionid: 'u', access_token: 'a' })
    expect(await authorise()).toEqual({ openId: 'o', unionId: 'u', accessToken: 'a' })
    // The code is the one that the replaced auth gives by default, along with the state that it
    // was sent.
    expect(server.mock.calls).toMatchObject([['https://main.example/wechat/ids', { body: 'code=one-time' }]])
  })

  test('signs nobody in without ids, or on an answer that was not asked for', async () => {
    exchange({ errcode: 40029 })
    expect(await authorise()).toBeUndefined()
    exchange({ openid: 'o', unionid: 'u' })
    // The server would give ids this time, so it is the state, different from the one sent, that
    // must stop the sign-in.
    phone.auth.mockResolvedValue({ code: 'planted', state: 'other' })
    expect(await authorise()).toBeUndefined()
    expect(told()).toEqual(['暂时无法使用微信授权', '暂时无法使用微信授权'])
  })

  test.each([true, false])('signs in only where it is installed (%j)', async installed => {
    phone.isInstalled.mockResolvedValue({ installed })
    expect(await canAuthorise()).toBe(installed)
  })

  test('is not waited for when the user has come back without an answer', async () => {
    vi.useFakeTimers()
    onTestFinished(() => void vi.useRealTimers())
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(false)
    // This promise never settles, so only the app's own waiting can end the call.
    phone.auth.mockReturnValue(new Promise(() => {}))
    const asking = authorise()
    await vi.advanceTimersByTimeAsync(60_000)
    // A whole minute without the focus event ends nothing: the user may still be busy in WeChat.
    // The wait is cut short only after the focus has come back, within the next five seconds.
    expect(told()).toEqual([])
    dispatchEvent(new Event('focus'))
    await vi.advanceTimersByTimeAsync(5000)
    expect([await asking, told()]).toEqual([undefined, ['暂时无法使用微信授权']])
  })

  test.each([
    ['https://pictures.example/a.png', [4000, 3000], 'https://pictures.example/a.png'],
    ['https://pictures.example/lost.png', [80, 80], 'static/images/logo.png'],
    [undefined, [80, 80], 'static/images/logo.png'],
  ])('gets, for the shared picture %s of %j points, a small copy of %s', async (picture, [width, height], shown) => {
    const loaded = vi.spyOn(globalThis, 'fetch').mockImplementation(async address => {
      if (String(address).includes('lost')) throw new TypeError('Failed to fetch')
      return new Response('a picture')
    })
    // The size comes from the table whatever was loaded, as jsdom decodes no pictures.
    vi.stubGlobal('createImageBitmap', async () => ({ width, height, close() {} }))
    vi.stubGlobal('OffscreenCanvas', HeavyCanvas)
    await share({ title: '江景房', path: '/pages/a?id=1', picture })
    // The last call counts: for the lost picture the first one fails, and the logo is fetched
    // after it.
    expect(loaded.mock.lastCall![0]).toBe(shown)
    const [[{ imageUrl, miniProgramPath }]] = phone.share.mock.calls as unknown as [[Record<string, string>]]
    expect(miniProgramPath).toBe('/pages/a?id=1')
    expect(imageUrl).toMatch(/^data:image\/jpeg;base64,./)
    // The base64 text is longer than the picture, so it is decoded first to count the real bytes,
    // which must stay below 65,536.
    expect(atob(imageUrl!.split(',')[1]!).length).toBeLessThan(64 * 1024)
  })

  test('gets a link where we have no mini-program, but none to a page that only that can serve', async () => {
    vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('a picture'))
    vi.stubGlobal('createImageBitmap', async () => ({ width: 80, height: 80, close() {} }))
    vi.stubGlobal('OffscreenCanvas', HeavyCanvas)
    const title = '江景房'
    await share({ title, path: '/pages/a' })
    // An empty id means that there is no mini-program, whereas the call above leaves the id out
    // and gets our own. The paths differ in their leading slash, yet both links must have exactly
    // one after the "#".
    for (const path of ['/pages/a?id=1', 'pages/a?id=2']) await share({ title, path, id: '' })
    // With neither a mini-program nor a link allowed, nothing is sent: the third share is missing
    // from the calls below, and a toast takes its place.
    await share({ title, path: '/pages/a?id=3', id: '', cardOnly: true })
    expect(phone.share.mock.calls).toMatchObject([
      [{ type: 'miniprogram', title, miniProgramUsername: 'gh_own' }],
      [{ type: 'link', title, link: 'https://main.example/#/pages/a?id=1' }],
      [{ type: 'link', title, link: 'https://main.example/#/pages/a?id=2' }],
    ])
    expect(told()).toEqual(['暂时无法使用微信分享'])
  })

  test('opens a mini-program by the account of its app id, and tells when there is none', async () => {
    launchMiniProgram({ appId: 'wx_film', path: 'a' })
    launchMiniProgram({ appId: 'wx_unknown', path: 'b' })
    // Launching isn't awaited, so the call is polled for. The list must hold one entry only, which
    // also shows that the unknown app id opened nothing.
    await vi.waitFor(() => expect(phone.openMiniProgram.mock.calls).toMatchObject([[{ username: 'gh_film' }]]))
    expect(told()).toEqual(['暂时无法使用小程序'])
  })
})

test('a position comes in the coordinates of Chinese maps, with its city', async () => {
  phone.getCurrentPosition.mockResolvedValue({ coords: { latitude: 39.9, longitude: 116.4 } })
  // The city is Chinese only if the language asked for is Chinese. Intl.Locale throws on a
  // malformed tag, so one such as "zh_CN" would lose the city as well.
  phone.reverseGeocode.mockImplementation(async ({ defaultLocale }) => ({
    addresses: [{ administrativeArea: new Intl.Locale(defaultLocale).language === 'zh' ? '北京市' : 'Beijing' }],
  }))
  // The phone's 39.9 and 116.4 must come out shifted by about 0.0014 and 0.0062 degrees. Four
  // digits let the result differ by less than 0.00005, so an unshifted position fails.
  expect(await locate()).toMatchObject({
    lat: expect.closeTo(39.9014, 4),
    lng: expect.closeTo(116.4062, 4),
    city: '北京市',
  })
  // A failed lookup costs only the city; the position is still given.
  phone.reverseGeocode.mockRejectedValue(new Error('Service not available'))
  expect(await locate()).toMatchObject({ lat: expect.closeTo(39.9014, 4), city: undefined })
})

test.each([
  ['android', { lat: expect.closeTo(39.9014, 4) }],
  // It would put its question a second time.
  ['ios', undefined],
])('on %s, a location service out of reach leaves the position %j to the web view', async (platform, fix) => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform)
  // Our reason counts as already read, so no modal holds up the call.
  storage.set('reason-position', 1)
  phone.getCurrentPosition.mockRejectedValue({ code: 'OS-PLUG-GLOC-0010' })
  phone.reverseGeocode.mockResolvedValue({ addresses: [{ locality: '北京市' }] })
  const getCurrentPosition = (found: PositionCallback) =>
    found({ coords: { latitude: 39.9, longitude: 116.4 } } as GeolocationPosition)
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } })
  // The reset before each test leaves stubbed globals alone, and later tests need the real
  // navigator.
  onTestFinished(() => void vi.unstubAllGlobals())
  expect(await locate()).toEqual(fix && expect.objectContaining(fix))
})

test.each([
  ['prompt', 'granted', [[{ permissions: ['location'] }]], 1],
  // The plugin would put its question a second time.
  ['prompt', 'denied', [[{ permissions: ['location'] }]], 0],
  // It may be the rough one, by choice.
  ['granted', 'granted', [], 1],
])('Android’s precise position, %s before and %s after, is asked for by %j', async (before, after, asked, looks) => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android')
  storage.set('reason-position', 1)
  phone.checkPermissions.mockResolvedValue({ coarseLocation: before })
  phone.requestPermissions.mockResolvedValue({ coarseLocation: after })
  await locate()
  // The result of locate isn't looked at, only the questions and the readings: a refusal must end
  // before the position is read, and a permission already given must not be asked for again.
  expect([phone.requestPermissions.mock.calls, phone.getCurrentPosition.mock.calls.length]).toEqual([asked, looks])
})

test('Android’s own question comes after our reason for it, which everybody waits for, and is read once', async () => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android')
  phone.requestPermissions.mockResolvedValue({ contacts: 'granted' })
  const add = () => bridge.call('addContact', { name: '林晓雨', remark: '', mobile: '13800138000', weChat: '' })
  // Two calls at once must share one modal. The third, made after the answer, must not open
  // another, or Promise.all would wait for it in vain. All three still create their contact.
  const both = [add(), add()]
  await vi.waitFor(() => expect(modals).toMatchObject([{ content: '用于把联系人添加到通讯录' }]))
  expect(phone.requestPermissions).not.toHaveBeenCalled()
  modals[0]!.answer(true)
  await Promise.all([...both, add()])
  expect([phone.createContact.mock.calls.length, modals.length]).toEqual([3, 0])
})

test('an iPhone’s contact has no note, for which Apple wants an entitlement', async () => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('ios')
  phone.requestPermissions.mockResolvedValue({ contacts: 'granted' })
  await bridge.call('addContact', { name: '林晓雨', remark: '经理', mobile: '13800138000', weChat: 'lin' })
  expect(phone.createContact.mock.lastCall![0].contact.note).toBeUndefined()
})

test('a refused permission is told; backing out is not', async () => {
  phone.getCurrentPosition.mockRejectedValue(new Error('Location permission request was denied.'))
  phone.checkPermissions.mockResolvedValue({ coarseLocation: 'denied' })
  expect([await locate(), await locationDenied()]).toEqual([undefined, true])

  // Both scans give undefined, but the list of toasts below has only one for scanning, so one of
  // the two codes must stay silent.
  phone.scanBarcode
    .mockRejectedValueOnce({ code: 'OS-PLUG-BARC-0006' })
    .mockRejectedValue({ code: 'OS-PLUG-BARC-0007' })
  expect([await scanCode(), await scanCode()]).toEqual([undefined, undefined])

  phone.requestPermissions.mockResolvedValue({ contacts: 'denied' })
  addContact({ name: '林晓雨', remark: '', mobile: '13800138000', weChat: '' })
  await vi.waitFor(() => expect(told()).toEqual(['暂时无法使用扫码', '暂时无法使用通讯录']))
  expect(phone.createContact).not.toHaveBeenCalled()
})

test('Android’s web view opens what the user asks for: the camera, or the album', async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android')
  const opened: unknown[] = []
  // No file dialog exists here. The click notes what would have opened and reports a change at
  // once, so that the choice ends. It is a plain function because it needs the input as its
  // "this".
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
    opened.push([this.hasAttribute('capture') ? 'camera' : 'album', this.multiple])
    this.dispatchEvent(new Event('change'))
  })
  // The undefined round dismisses the modal with false and must open nothing: of the three entries
  // expected below, two come from this loop and the last from albumOnly, which nobody has to
  // answer.
  for (const choice of ['拍照', '从相册选择', undefined]) {
    const choosing = choosePictures(9)
    await vi.waitFor(() => expect(modals).toHaveLength(1))
    if (choice) modals[0]!.choices![choice]!()
    modals[0]!.answer(!!choice)
    await choosing
  }
  await choosePicture({ albumOnly: true })
  expect(opened).toEqual([
    ['camera', true],
    ['album', true],
    ['album', false],
  ])
})

test('a file goes out under plain letters: the phone writes its name into the header as it is', async () => {
  const server = vi.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({}))
  await upload('https://main.example/', [{ name: 'file', file: new File([], '我"家".png') }], {})
  // Without further flags \w matches only ASCII letters, digits and the underscore, so neither the
  // Chinese characters nor the quotation marks, which would end the name early in a header, can
  // pass.
  expect((server.mock.lastCall![1]!.body as FormData).get('file')).toMatchObject({
    name: expect.stringMatching(/^\w+\.png$/),
  })
})

test('a document stays in its folder, whatever its name', async () => {
  await bridge.call('saveDocument', { name: '../../a.pdf', dataUrl: 'data:application/pdf;base64,JVBE' })
  // The leading dots and each slash become an underscore. The dots left in the middle lead nowhere
  // without a slash. Of the data address only what follows the comma is written.
  expect(phone.writeFile.mock.calls).toMatchObject([[{ path: '__.._a.pdf', data: 'JVBE' }]])
})

test.each([
  ['by its button', () => phone.addListener.mock.lastCall![1]()],
  ['by the app’s icon', () => dispatchEvent(new Event('focus'))],
])('an outside page lies over the app until it is closed %s', async (_, close) => {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(false)
  const closed = vi.fn()
  const showing = bridge.call('showWebPage', { url: 'https://outside.example/' }).then(closed)
  // A timer runs after the promises that are already due, so the page has been opened by then and
  // a call that didn't wait would have ended.
  await new Promise(opened => setTimeout(opened))
  expect(phone.open.mock.calls).toEqual([[{ url: 'https://outside.example/' }]])
  expect(closed).not.toHaveBeenCalled()
  close()
  await showing
})

test('only a forced update stays on screen', async () => {
  // It is awaited with nobody to answer a modal, so an update that isn't forced must end by
  // itself.
  await installUpdate('https://main.example/app', false)
  const forced = installUpdate('https://main.example/app', true)
  // While no modal is open, reading its answer throws, and waitFor tries again until one is there.
  // After the answer true the forced update must show a modal once more.
  await vi.waitFor(() => modals[0]!.answer(true))
  await vi.waitFor(() => expect(modals).toHaveLength(1))
  expect(phone.openUrl).toHaveBeenCalledTimes(3)
  // No button gives this answer.
  modals[0]!.answer(false)
  await forced
})

test('a request that the phone never answers can be given up', async () => {
  const send = abortable(() => new Promise(() => {}))
  await expect(send('https://main.example/', { signal: AbortSignal.timeout(1) })).rejects.toThrow()
})

test.each([
  ['android', { url: 'a', readTimeout: 60_000, connectTimeout: 20_000 }],
  // It would take the time for connecting as that for the whole call.
  ['ios', { url: 'a', readTimeout: 60_000 }],
])('on %s, a request ends when the app gives it up, and no other call does', (platform, options) => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform)
  const ask = vi.fn()
  void limited(ask)('CapacitorHttp', 'request', { url: 'a' })
  void limited(ask)('Geolocation', 'getCurrentPosition', { timeout: 1 })
  // The read limit is added to HTTP requests alone; the position call keeps its own timeout of 1
  // and gains nothing.
  expect(ask.mock.calls).toEqual([
    ['CapacitorHttp', 'request', options],
    ['Geolocation', 'getCurrentPosition', { timeout: 1 }],
  ])
})

test('a picture with an old http address is asked for by https, which is all that the phone allows', async () => {
  const send = vi.fn()
  await secure(send)('http://main.example/a.jpg')
  expect(send.mock.lastCall![0]).toBe('https://main.example/a.jpg')
})

test('the back key closes a modal, then the page, and then leaves the app', () => {
  watchBackKey()
  const press = phone.addListener.mock.calls[0]![1]
  reLaunch(HOME_TAB)
  navigateTo(LOGIN_PAGE)
  void showModal({ content: '确定吗', showCancel: true })
  // Each press is followed by a look at the open modals, the page and the number of times the app
  // was left. The third press finds a tab page alone on the stack, so goBack gives false and the
  // app is minimised.
  const after = () => (press(), [modals.length, currentPage().route.path, phone.minimizeApp.mock.calls.length])
  expect([after(), after(), after()]).toEqual([
    [0, LOGIN_PAGE, 0],
    [0, HOME_TAB, 0],
    [0, HOME_TAB, 1],
  ])
})

// The marker in the address decides, together with the time: 59 minutes still count, 61 don't, and
// without the marker not even an immediate restart finds the page.
test.each([
  ['while a payment is under way', true, '#/pages/pay/hotel-confirm?OrderNumber=1&paying=1%202%200', 59],
  ['more than an hour ago', false, '#/pages/pay/hotel-confirm?OrderNumber=1&paying=1%202%200', 61],
  ['elsewhere', false, '#/pages/pay/hotel-confirm?OrderNumber=1', 0],
])('an app that the phone has ended %s finds back to its payment: %s', (_, finds, hash, minutes) => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const hidden = vi.spyOn(document, 'hidden', 'get')
  // This plays a new start of the app: a bare address without history state, then the recall, and
  // what that has put back.
  const start = (isHidden = false) => {
    hidden.mockReturnValue(isHidden)
    history.replaceState(null, '', '/')
    recallPayment()
    return [location.hash, history.state]
  }
  start()
  history.replaceState({ depth: 2 }, '', hash)
  hidden.mockReturnValue(true)
  document.dispatchEvent(new Event('visibilitychange'))
  vi.advanceTimersByTime(minutes * 60_000)
  // A start in the background restores the page without using up what was kept, so the visible
  // start after it finds the page too. Only then is it gone, as the next line checks.
  for (const isHidden of [true, false]) expect(start(isHidden)).toEqual(finds ? [hash, { depth: 2 }] : ['', null])
  expect(start(), 'once').toEqual(['', null])

  // Whoever has come back may go on to other pages, or sign out.
  history.replaceState(null, '', hash)
  // Going away keeps the payment page, and coming back while the app still runs drops it again.
  for (const away of [true, false]) {
    hidden.mockReturnValue(away)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  expect(start()).toEqual(['', null])
})

test('only a swipe across from the left edge closes the page', () => {
  watchEdgeSwipe()
  reLaunch(HOME_TAB)
  navigateTo(LOGIN_PAGE)
  function swipe(from: number, clientX: number, clientY: number, role = '') {
    const touched = document.createElement('div')
    touched.setAttribute('role', role)
    document.body.append(touched)
    // The event doesn't bubble, and reaches the listener on the window only because that one
    // listens in the capture phase. It is sent from an element so that its role can be looked up.
    touched.dispatchEvent(Object.assign(new Event('touchstart'), { touches: [{ clientX: from, clientY: 0 }] }))
    dispatchEvent(Object.assign(new Event('touchend'), { changedTouches: [{ clientX, clientY }] }))
    return currentPage().route.path
  }
  // This stroke goes 195 across from the edge and would close the page, but it began on a slider.
  expect(swipe(5, 200, 20, 'slider')).toBe(LOGIN_PAGE)
  // The first starts at 60, beyond the edge of 20. The second goes 115 across but 300 down, where
  // across must be more than twice down. The third goes 195 across and 20 down, and closes the
  // page.
  expect([swipe(60, 300, 0), swipe(5, 120, 300), swipe(5, 200, 20)]).toEqual([LOGIN_PAGE, LOGIN_PAGE, HOME_TAB])
})
