// The status codes that take the user elsewhere instead of answering the page.
import { messageOf } from '@/common/calls/reply'
import { $_showModal } from '@/common/page/messages'
import { currentPage, navigateBack, navigateTo, redirectTo, type QueryValues } from '@/host'
import type { Page } from '@/host/stack'
import { storage } from '@/platform/storage'
import { LOGIN_PAGE, type RoutePath } from '@/routes'
import type { ResponseEnvelope } from '@/services/envelope'
import { agency, forgetRole, manageRoles } from './backOffice'
import { forgetAll, forgetTraveller } from './forget'
import { forgetProceedsLogin, proceedsRoles, type ProceedsRole } from './proceedsRoles'

/** How a call signs a traveller in. The silent sign-in of a start belongs to no page. */
export type SignsIn = 'silently' | 'byHand' | undefined

interface Call {
  carried: Record<string, string>
  /** The page that was on top when the call was made. */
  asker: Page
  proceeds?: boolean
  signsIn?: SignsIn
}

interface Ending {
  /** The token whose session it ends. */
  token?: string
  /** Removes that login. */
  drop?(): void
  /** A modal that comes before `after`. */
  message?: string
  after(): void
}

export const EXPIRED = '凭证失效，请重新登录！'
const DISABLED = '该用户已禁用'

/** Pages whose users sign in elsewhere than travellers do. */
const ownLogins: Partial<Record<RoutePath, RoutePath>> = {
  '/pages/merchant/list': '/pages/merchant/login',
  '/pages/merchant/manage': '/pages/merchant/login',
  '/pages/merchant/getAward': '/pages/merchant/login',
  '/pages/agent/index': '/pages/agent/login',
}

function leaveFor(path: RoutePath, query?: QueryValues) {
  if (currentPage().route.path !== path) redirectTo(path, query)
}

function proceedsEnding({ Message, user_type }: ResponseEnvelope, { asker }: Call): Ending {
  // Where the service doesn't say whose login it was, a home tells by itself: without the sign-in nobody could leave it.
  const role = (Object.keys(proceedsRoles) as ProceedsRole[]).find(name =>
    Number(user_type)
      ? proceedsRoles[name].user_type === Number(user_type)
      : proceedsRoles[name].home === asker.route.path,
  )
  return {
    token: role && proceedsRoles[role].token,
    drop: () => role && forgetProceedsLogin(role),
    message: Message || EXPIRED,
    after: () => role && leaveFor(proceedsRoles[role].login),
  }
}

const travellerEnding: Ending = {
  token: 'LoginUserToken',
  drop: forgetTraveller,
  after() {
    const { route, url } = currentPage()
    if (!Object.values(ownLogins).includes(route.path)) leaveFor(ownLogins[route.path] ?? LOGIN_PAGE, { url })
  },
}

/** An account that is being deleted gets no answer but the key for `delete-detail`: its owner goes on as a visitor. */
function deletionEnding({ Data }: ResponseEnvelope, { signsIn }: Call): Ending {
  return {
    token: 'LoginUserToken',
    after() {
      // At a sign-in the account was only named, and is not that of whoever is signed in.
      if (signsIn !== 'byHand') forgetAll()
      // The tab stays below. A redirect would put the home tab there.
      const open = currentPage().route.isTabBar ? navigateTo : leaveFor
      open('/pages/login/delete-detail', { key: String(Data ?? '') })
    },
  }
}

function endingOf(envelope: ResponseEnvelope, call: Call): Ending | undefined {
  const { StatusCode, Message, Messages } = envelope

  if (StatusCode === 9) return call.proceeds ? proceedsEnding(envelope, call) : travellerEnding
  if (StatusCode === agency.expiryCode) {
    const drop = () => storage.remove('ManageToken', 'SubToken')
    return { token: 'ManageToken', drop, after: () => leaveFor('/pages/agent/login') }
  }
  if (StatusCode === 12) return deletionEnding(envelope, call)
  if (StatusCode === -1) {
    const stay = Message === DISABLED || Messages?.[0] === DISABLED
    return {
      message: messageOf({ data: envelope }),
      after: () => stay || currentPage() !== call.asker || navigateBack(),
    }
  }

  const role = manageRoles.find(one => one.expiryCode === StatusCode)
  return (
    role && {
      token: 'ManageToken',
      drop: () => forgetRole(role),
      message: Message || EXPIRED,
      after() {
        const query = { url: currentPage().url, type: role.type, hotelId: storage.text('hotelId') }
        leaveFor('/pages/login/manage-login', query)
      },
    }
  )
}

/** Several calls of a page end at once; the user is told once. */
let telling = false

async function carryOut({ token, message, after }: Ending, { asker }: Call) {
  if (message) {
    telling = true
    await $_showModal({ content: message })
    telling = false
  }
  // Whoever has gone on from the page that needs the login is not asked for one somewhere else.
  if (!token || asker === currentPage()) after()
}

/** Acts on the envelope when its code is one of these, and gives whether it was. */
export function endsSession(envelope: ResponseEnvelope, call: Call) {
  const ending = endingOf(envelope, call)
  if (!ending) return false
  const { token, drop } = ending
  const stored = token && storage.text(token)
  // A late reply to a former login says nothing about the present one.
  if (stored && stored !== call.carried[token]) return true
  if (stored) drop?.()
  if (!telling && (!token || call.asker === currentPage())) void carryOut(ending, call)
  return true
}
