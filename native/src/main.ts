// Runs before the app's own entry, so that the phone is there from its first step.
import { Capacitor } from '@capacitor/core'
import { watchBackKey, watchEdgeSwipe } from './back'
import { bridge } from './bridge'
import { abortable, secure } from './network'

window.VennoraNative = bridge
window.fetch = abortable(secure(window.fetch))
if (Capacitor.getPlatform() === 'android') watchBackKey()
else watchEdgeSwipe()
