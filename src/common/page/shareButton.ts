import { onShare } from '@/host'
import { absoluteAddress } from '@/platform/browser'
import { share } from '@/platform/messaging'
import type { ShareCard } from '@/platform/native'
import { $baseUrl, $weChatId } from '@/settings'
import { $_showToast } from './messages'

/**
 * Gives the title bar a button that shares the page as a card of our mini-program. A page that draws its own top places
 * the button there, with the function that this gives. A card whose `title` or `path` is still empty goes nowhere: what it
 * names has not come, or is gone; and without the id that it waits for, whoever came by it would be credited to nobody.
 */
export function useShareButton(card: () => ShareCard) {
  function send() {
    const { picture, ...rest } = card()
    if (!rest.title || !rest.path) return $_showToast('暂时无法分享，请稍后再试')
    const shown = absoluteAddress(picture || `${$baseUrl}static/images/logo.png`)
    void share({ id: $weChatId, webAddress: absoluteAddress($baseUrl), picture: shown, ...rest })
  }
  onShare(send)
  return send
}
