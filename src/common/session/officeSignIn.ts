import { failedWith, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import type { Id } from '@/services/envelope'
import { enterRole, keepRole, manageRoles } from './backOffice'

/**
 * Asks for a sign-in to the back office of this `ManageRoleType`. The step that it brings makes that office the active
 * one, and gives whether another person had it before. It belongs in `done`: who has left the page has given it up.
 */
export async function signInOffice(
  type: Id,
  { UserName, PassWord }: { UserName: string; PassWord: string },
): Promise<Outcome<() => boolean>> {
  const role = manageRoles[+type]!
  const reply = await $post('Base/Login', { UserName, PassWord, LoginType: String(type) })
  if (!reply.ok) return reply
  if (!reply.data.ManageToken) return failedWith('获取凭证失败！请重新登录')
  return {
    ok: true,
    data() {
      const isAnother = keepRole(role, UserName, reply.data)
      enterRole(role)
      return isAnother
    },
  }
}
