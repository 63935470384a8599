import { onShareCard, onTitleButton } from '@/host'
import { absoluteAddress } from '@/platform/browser'
import { share } from '@/platform/messaging'
import type { ShareCard } from '@/platform/native'
import { $baseUrl, $weChatId } from '@/settings'

/** Shares the page as a card of our mini-program, from the title bar's button and from the system's own menu. */
export function useShareButton(own: () => ShareCard) {
  function card() {
    const { picture, ...rest } = own()
    const shown = absoluteAddress(picture || `${$baseUrl}static/images/logo.png`)
    return { id: $weChatId, webAddress: absoluteAddress($baseUrl), picture: shown, ...rest }
  }
  onShareCard(card)
  onTitleButton(() => share(card()))
}
