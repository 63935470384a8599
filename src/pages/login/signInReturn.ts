// How the sign-in pages take over a token from a link, and where they lead afterwards.
import { recordOf, type Outcome } from '@/common/calls/reply'
import { sendRequest } from '@/common/calls/request'
import { $_showModal } from '@/common/page/messages'
import { signIn } from '@/common/session/session'
import { maskMobile } from '@/common/values/text'
import { redirectTo, reLaunch, switchTab, type PageUrl } from '@/host'
import { showIndicator } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { HOME_TAB } from '@/routes'
import type { MemberInfo } from '@/services/member'

/**
 * A stranger's link could sign the user into the stranger's account, where they would then book and pay.
 * So the token is taken only after the user has seen whose it is and said yes. Gives whether it was.
 */
export async function takeHandedToken(LoginUserToken: string, isWanted: () => boolean) {
  const asking = sendRequest('POST', 'ManageUser/GetMember', {}, LoginUserToken) as Promise<Outcome<MemberInfo>>
  const reply = await asking.finally(showIndicator('加载中'))
  const owner = reply.ok && recordOf(reply.data, 'UserId')
  if (!owner || !isWanted()) return false

  const name = [owner.NickName, maskMobile(owner.mobile)].filter(Boolean).join(' ') || `id：${owner.UserId}`
  if (!(await $_showModal({ content: `是否登录账号\n${name}`, showCancel: true }))) return false
  await signIn({ LoginUserToken, UserId: owner.UserId, Mobile: owner.mobile })
  return true
}

export const withLeadingSlash = (url = '') => url.replace(/^pages/i, '/pages') as PageUrl

/** Replaces the sign-in page with the page or tab at `url`; anything else leads home. */
export const leaveFor = (url: PageUrl) => redirectTo(url) || switchTab(url) || switchTab(HOME_TAB)

export function returnFromSignIn(url?: string) {
  if (storage.get('groupRegion')) reLaunch('/pages/main/supplier/hotel-list', { id: storage.text('groupId') })
  else leaveFor(withLeadingSlash(url))
}
