import { onShare } from '@/host'
import { absoluteAddress } from '@/platform/browser'
import { share } from '@/platform/messaging'
import type { ShareCard } from '@/platform/native'
import { $baseUrl, $weChatId } from '@/settings'

/**
 * Gives the title bar a button that shares the page as a card of our mini-program. A page that draws its own top places
 * the button there, with the function that this gives.
 */
export function useShareButton(card: () => ShareCard) {
  function send() {
    const { picture, ...rest } = card()
    const shown = absoluteAddress(picture || `${$baseUrl}static/images/logo.png`)
    void share({ id: $weChatId, webAddress: absoluteAddress($baseUrl), picture: shown, ...rest })
  }
  onShare(send)
  return send
}
