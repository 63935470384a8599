import { failedWith, type Outcome } from '@/common/calls/reply'
import type { SignInResult } from '@/services/account'
import { forgetDevice } from './forget'
import { isSignedIn, withOwner } from './session'

/** For the `send` of a sign-in page. Nobody is signed in before `done`: who has left the page has given it up. */
export async function askForToken(
  page: { isClosed(): boolean },
  asking: Promise<Outcome<SignInResult>>,
  typedMobile?: string,
): Promise<Outcome<SignInResult>> {
  const reply = await asking
  const session = reply.ok ? await withOwner(reply.data) : undefined
  const isClosed = page.isClosed()
  // By now the service may know the device, and the next start would sign them in.
  if ((isClosed || (!reply.ok && reply.failure?.unanswered)) && !isSignedIn()) forgetDevice()
  if (isClosed) return { ok: false }
  if (!session) return reply
  if (!session.LoginUserToken) return failedWith('登录失败')
  return { ok: true, data: { ...session, Mobile: typedMobile ?? session.Mobile } }
}
