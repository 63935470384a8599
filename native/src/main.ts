// Runs before the app's own entry, so that the phone is there from its first step.
import { Capacitor } from '@capacitor/core'
import { watchBackKey, watchEdgeSwipe } from './back'
import { bridge } from './bridge'
import { removePhotos } from './files'
import { abortable, limited, secure, type Ask } from './network'
import { recallPayment } from './recall'

window.VennoraNative = bridge
recallPayment()
window.fetch = abortable(secure(window.fetch))
// The phone's `fetch` asks by this.
const phone = Capacitor as typeof Capacitor & { nativePromise: Ask }
phone.nativePromise = limited(phone.nativePromise)
if (Capacitor.getPlatform() === 'android') {
  watchBackKey()
  void removePhotos()
} else watchEdgeSwipe()
