// Which phone and which browser the app runs in.
import { native } from './native'

export const isAndroid = () => /android/i.test(navigator.userAgent)

/** An iPad's browser calls itself a Macintosh, which has no touch screen. */
export const isIos = () =>
  /iphone|ipad/i.test(navigator.userAgent) || (/macintosh/i.test(navigator.userAgent) && navigator.maxTouchPoints > 0)

/** In the browser that the messaging app opens links with. */
export const isInWeChat = () => /micromessenger/i.test(navigator.userAgent)

/** Where nothing but the browser's own menu on a picture puts it in the album. */
export const savesByMenu = () => isInWeChat() || (isIos() && !native())
