import { failedWith, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import type { BackOfficeSignIn } from '@/services/account'
import type { Id } from '@/services/envelope'
import { enterRole, keepRole, manageRoles } from './backOffice'

/** Signs in to the back office of this `ManageRoleType`, and makes it the active one. */
export async function signInOffice(
  type: Id,
  { UserName, PassWord }: { UserName: string; PassWord: string },
): Promise<Outcome<BackOfficeSignIn>> {
  const role = manageRoles[+type]!
  const reply = await $post('Base/Login', { UserName, PassWord, LoginType: String(type) })
  if (!reply.ok) return reply
  if (!reply.data.ManageToken) return failedWith('获取凭证失败！请重新登录')
  keepRole(role, UserName, reply.data)
  enterRole(role)
  return reply
}
