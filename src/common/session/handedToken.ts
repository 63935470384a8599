import { sameId } from '@/common/calls/reply'
import { $_showModal } from '@/common/page/messages'
import { maskMobile } from '@/common/values/text'
import { changeAddress } from '@/host'
import { showIndicator } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import type { MemberInfo } from '@/services/member'
import { signIn, withOwner } from './session'

const NAME_LENGTH = 12

/** The owner chose the nickname, so it comes last and on one short line: it cannot push the number out of sight. */
function whose({ NickName, mobile = '', UserId }: Partial<MemberInfo>) {
  const name = [
    ...String(NickName ?? '')
      .replace(/[\s\p{C}]+/gu, ' ')
      .trim(),
  ]
  const cut = name.slice(0, NAME_LENGTH).join('') + (name.length > NAME_LENGTH ? '…' : '')
  return `${maskMobile(mobile) || `id：${UserId}`}\n${cut}`
}

/**
 * A stranger's link could sign the user into the stranger's account, where they would then book and pay.
 * So the token of another account than theirs is taken only after they have seen whose it is and said yes. Gives whether
 * it was.
 */
export async function takeHandedToken(LoginUserToken: string, isWanted: () => boolean) {
  changeAddress({ LoginUserToken: undefined })
  const owner = await withOwner({ LoginUserToken }).finally(showIndicator('加载中'))
  if (!owner.UserId || !isWanted()) return false

  const isTheirs = sameId(owner.UserId, storage.get('UserId'))
  if (!isTheirs && !(await $_showModal({ content: `是否登录账号\n${whose(owner)}`, showCancel: true }))) return false
  await signIn(owner).finally(showIndicator('登录中'))
  return true
}
