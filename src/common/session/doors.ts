// The doors: the endpoints whose reply changes who is signed in. A late one must not do so over somebody else's head.
import { isRecord, sameId } from '@/common/calls/reply'
import { currentPage } from '@/host'
import { storage } from '@/platform/storage'
import type { Path, ReplyOf } from '@/services'
import { travellersGone } from './forget'

const tokens = ['LoginUserToken', 'ManageToken', 'azfToken', 'mzfToken'] as const
type Token = (typeof tokens)[number]

type FieldsOf<Reply> = Reply extends { data: infer Data }
  ? keyof Reply | FieldsOf<Data>
  : Reply extends object
    ? keyof Reply
    : never
type Handing = { [P in Path]: Extract<FieldsOf<ReplyOf<P>>, Token> extends never ? never : P }[Path]

interface Door {
  token: Token
  /** Somebody signs in, and waits for it on the page. Otherwise the same account gets a new token, or leaves. */
  signsIn?: boolean
}

/** The type asks for every endpoint that hands out a token. */
export const doors: Record<Handing | 'Person/Logout' | 'Person/CancelAccount', Door> = {
  'Person/Login': { token: 'LoginUserToken', signsIn: true },
  'Person/SignIn': { token: 'LoginUserToken', signsIn: true },
  'HotelSalesManage/Login': { token: 'LoginUserToken', signsIn: true },
  'Person/ModifyInfo': { token: 'LoginUserToken' },
  'Person/BindUserMobile': { token: 'LoginUserToken' },
  'ManageUser/PersonalInformationEdit': { token: 'LoginUserToken' },
  'Person/Logout': { token: 'LoginUserToken' },
  'Person/CancelAccount': { token: 'LoginUserToken' },

  'Base/Login': { token: 'ManageToken', signsIn: true },
  'Meituan/AgentLogin': { token: 'ManageToken', signsIn: true },
  'HotelAdmin/SaveChange': { token: 'ManageToken' },
  'Servicer/SaveChange': { token: 'ManageToken' },
  'Supplier/Info': { token: 'ManageToken' },

  'user/login1': { token: 'azfToken', signsIn: true },
  'user/login': { token: 'mzfToken', signsIn: true },
  'user/register': { token: 'mzfToken', signsIn: true },
  'user/register1': { token: 'mzfToken', signsIn: true },
}

/** Who holds the login of this token. It changes with the account; a traveller's new token leaves it. */
export const holderOf = (token: string) => (token === 'LoginUserToken' ? travellersGone() : storage.text(token))

/** Everybody who is signed in, as one text. */
export const presentHolders = () => JSON.stringify(tokens.map(holderOf))

const doorOf = (path: string) => (doors as Partial<Record<string, Door>>)[path]

export type SignsIn = 'silently' | 'byHand' | undefined

/** How a call signs somebody in, if it does. The silent sign-in of a start belongs to no page. */
export function signingIn(path: string, { LoginType }: { LoginType?: unknown }): SignsIn {
  if (doorOf(path)?.signsIn) return LoginType === 0 ? 'silently' : 'byHand'
}

/** The device may stand for somebody else by now, such as after a sign-in that was given up. */
const isOfAnother = (reply: unknown) => {
  const present = storage.get('UserId')
  return !!present && isRecord(reply) && !!reply.UserId && !sameId(reply.UserId, present)
}

/** Taken when a call leaves. Tells whether its reply may still change who is signed in. */
export function watchDoor(path: string, form: { LoginType?: unknown }) {
  const door = doorOf(path)
  if (!door) return () => true
  const [asker, holder] = [currentPage(), holderOf(door.token)]
  const byHand = signingIn(path, form) === 'byHand'
  return (reply: unknown) => {
    if (byHand && asker === currentPage()) return true
    return !(byHand ? asker.closed : isOfAnother(reply)) && holderOf(door.token) === holder
  }
}
