// The other side of every facility that src/platform asks of the phone.
import { SecureStorage } from '@aparajita/capacitor-secure-storage'
import { AppLauncher } from '@capacitor/app-launcher'
import { Browser } from '@capacitor/browser'
import { ScreenOrientation } from '@capacitor/screen-orientation'
import { AndroidSettings, IOSSettings, NativeSettings } from 'capacitor-native-settings'
import { watchReturn } from '@/platform/app'
import { showModal } from '@/platform/dialogs'
import type { Facilities, NativeSide } from '@/platform/native'
import { tellUnavailable } from '@/platform/standIn'
import { addContact, pictureSource, saveDocument, savePicture } from './files'
import { locate, locationDenied } from './location'
import { giveReason } from './reasons'
import { unavailable, unlessCancelled } from './refusal'
import { authorise, canAuthorise, launchMiniProgram, pay, share } from './weChat'

/**
 * Takes each answer's options and result from `Facilities`, so a facility that has no answer here,
 * or one with other options, fails the type check. Every result is wrapped in a promise.
 */
type Answers = {
  [Name in keyof Facilities]: (...options: Parameters<Facilities[Name]>) => Promise<ReturnType<Facilities[Name]>>
}

async function open(url: string) {
  // An address that no app takes is reported through `completed`. Throwing here turns that into a
  // rejection, which `installUpdate` catches and the other callers pass on.
  if (!(await AppLauncher.openUrl({ url })).completed) unavailable('No app opens this address')
}

/** Whoever comes back by the app's icon closes the browser, too, but then it doesn't say so. */
async function showWebPage({ url }: { url: string }) {
  let stopWatching = () => {}
  // Both signals are set up before the browser opens, so that an early close isn't missed.
  // Whichever comes first settles the promise, and the second then does nothing.
  const back = new Promise<void>(closed => {
    void Browser.addListener('browserFinished', closed)
    stopWatching = watchReturn(closed)
  })
  // If opening fails, `Promise.all` rejects without waiting for `back`, and `finally` still ends
  // the watch.
  await Promise.all([Browser.open({ url }), back]).finally(stopWatching)
  await Browser.removeAllListeners()
}

const INSIST = { title: '发现新版本', content: '请更新后继续使用', confirmText: '立即更新' }

const answers: Answers = {
  lockPortrait: () => ScreenOrientation.lock({ orientation: 'portrait-primary' }),

  /** The system's browser or store downloads and installs. */
  async installUpdate({ url, forced }) {
    // Runs once for an optional update. A forced one comes round again each time the dialog is
    // confirmed, even after a failed opening, which is told to the user and goes no further.
    do await open(url).catch(() => tellUnavailable('更新'))
    while (forced && (await showModal(INSIST)))
  },

  openBrowser: ({ url }) => open(url),
  showWebPage,
  dial: ({ number }) => open(`tel:${number}`),

  locate,
  locationDenied,
  async openPermissionSettings() {
    await NativeSettings.open({ optionAndroid: AndroidSettings.ApplicationDetails, optionIOS: IOSSettings.App })
  },

  async scanCode() {
    await giveReason('camera')
    // It brings a large decoder for browsers along.
    const scanner = await import('@capacitor/barcode-scanner')
    const hint = scanner.CapacitorBarcodeScannerTypeHintALLOption.ALL
    // Backing out of the scan becomes undefined here, and `?.` passes it on as the result. Other
    // errors are thrown again.
    return (await scanner.CapacitorBarcodeScanner.scanBarcode({ hint }).catch(unlessCancelled))?.ScanResult
  },

  pictureSource,
  savePicture,
  saveDocument,
  addContact,

  // Turns null into undefined, but keeps an empty text as it is.
  readPassword: async ({ name }) => (await SecureStorage.getItem(name)) ?? undefined,
  keepPassword: ({ name, password }) => SecureStorage.setItem(name, password),
  removePassword: ({ name }) => SecureStorage.removeItem(name),

  canAuthorise,
  authorise,
  share,
  launchMiniProgram,
  // Being async, it gives the refusal of any other provider as a rejected promise, not as a throw
  // at the call.
  requestPayment: async ({ provider, orderInfo }) =>
    provider === 'wxpay' ? pay(orderInfo) : unavailable('Alipay is paid only by its web page'),
}

export const bridge: NativeSide = { call: (facility, ...options) => answers[facility](...options) }
