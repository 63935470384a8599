// How pages call the two services. Only the orders of merchantEnter/supplier/demoClient.ts and the uploads of
// gatherProceeds/pictures.ts go past it.
import { enterRefusing } from '@/common/session/backOffice'
import { timesPassed } from '@/common/session/person'
import { endsSession, type SignsIn } from '@/common/session/sessionEnd'
import { currentPage } from '@/host'
import { request, type HttpResponse, type Method } from '@/platform/http'
import { storage } from '@/platform/storage'
import type { FormOf, GetPath, Path, ReplyOf } from '@/services'
import type { ResponseEnvelope } from '@/services/envelope'
import { $api, proceedsApiBase } from '@/settings'
import { ensureGrant } from './grant'
import { sendOnce } from './once'
import { asRead, failedWith, GENERAL_ERROR, isRecord, type Failure, type Outcome } from './reply'

export type Tokens = Record<string, string>

export const MAIN_TOKENS = ['LoginUserToken', 'ManageToken', 'SubToken']
const PROCEEDS_TOKENS = [...MAIN_TOKENS, 'azfToken', 'mzfToken']

export const storedTokens = (names: string[]): Tokens =>
  Object.fromEntries(names.map(name => [name, storage.text(name)]))

function parseData(text: string): unknown {
  try {
    const value = JSON.parse(text)
    // A long order number would lose its last digits.
    return typeof value === 'number' && String(value) !== text ? text : value
  } catch {
    return text
  }
}

function payloadOf(envelope: ResponseEnvelope) {
  const { Data, Message } = envelope
  const payload = (Data && typeof Data === 'string' ? parseData(Data) : Data || undefined) ?? envelope
  return isRecord(payload) && !payload.Message ? { ...payload, Message } : payload
}

/** The silent sign-in of a start, up to where its token is stored. A call that meets an ended login waits for it. */
export const deviceSignIn: { underWay?: Promise<void> } = {}

/** These only ask, and pass on a partner's reply, which may have no `StatusCode`. */
const PARTNERS_ANSWER = /^(Home\/GetIP$|Jutk\/get|HotelSupply\/(supply|Get|Check|HotelInfoList))/i

const SIGN_INS = new Set<string>([
  'Person/Login',
  'Person/SignIn',
  'HotelSalesManage/Login',
  'Base/Login',
  'Meituan/AgentLogin',
] satisfies Path[])

/**
 * A partner that says no, in a code or by bringing nothing, must not read as "there is none". Where a network's address
 * lies, there need be no city.
 */
const isAnswer = ({ code, data, Data, url, lat, city = lat }: Record<string, unknown>) =>
  !/^[45]\d\d$/.test(String(code)) && (!!(data || Data || url) || city !== undefined)

interface Exchange {
  send(headers: Tokens): Promise<HttpResponse | undefined>
  /** Read at the moment of sending. */
  tokens(): Tokens
  proceeds?: boolean
  /** The tokens are not the user's own, so the reply says nothing about the user's sessions. */
  probe?: boolean
  signsIn?: SignsIn
  /** An ended login is all that it asks for. */
  signsOut?: boolean
  /** A reply without a `StatusCode` is an answer, too, when it brings something. Only for questions and uploads. */
  codeless?: boolean
}

/** What a failure's body says to people. A server on the way answers with a page of its own. */
const wordsIn = (body: unknown) =>
  body && typeof body === 'string' && !body.trimStart().startsWith('<') ? body : undefined

/** The call left the phone, and nobody knows whether it was carried out. */
const unanswered = (Message = GENERAL_ERROR): Outcome<never> => ({
  ok: false,
  failure: { data: { Message }, unanswered: true },
})

/** Sends with the grant, and turns whatever comes back into an outcome. Never rejects. */
export async function exchange(call: Exchange): Promise<Outcome<unknown>> {
  const asker = currentPage()
  const begun = timesPassed()

  for (let again = false; ; again = true) {
    if (!storage.get('auth') && !(await ensureGrant())) return failedWith()
    if (begun !== timesPassed()) return { ok: false }
    const grant = storage.text('auth')
    const carried = call.tokens()
    const response = await call.send({ Authorization: `bearer ${grant}`, ...carried })
    // What somebody has begun ends with them.
    if (begun !== timesPassed()) return { ok: false }
    if (!response) return unanswered()

    const { statusCode, data } = response
    if (statusCode === 401) {
      if (storage.text('auth') === grant) storage.remove('auth')
      // The service did not carry it out, so it is safe to send it once more.
      if (again) return failedWith()
      continue
    }
    if (statusCode >= 500) return unanswered(wordsIn(data))
    if (statusCode !== 200) return failedWith(wordsIn(data))
    if (!isRecord(data)) return unanswered()

    const envelope = data as unknown as ResponseEnvelope
    const isCodeless = call.codeless && envelope.StatusCode == null && isAnswer(data)
    if (envelope.StatusCode === 0 || isCodeless) {
      const payload = payloadOf(envelope)
      // A filing of the payment codes sends back what it was given.
      return { ok: true, data: call.proceeds ? payload : asRead(payload) }
    }
    // The silent sign-in must not wait for itself, nor for its question whose token it is.
    if (envelope.StatusCode === 9 && !call.proceeds && !call.probe && call.signsIn !== 'silently') {
      await deviceSignIn.underWay
      const token = call.tokens().LoginUserToken
      // It left a moment before a new token came.
      if (token && token !== carried.LoginUserToken) continue
      if (call.signsOut) return { ok: true, data: envelope }
    }
    if (!call.proceeds && enterRefusing(envelope.StatusCode, carried.ManageToken)) continue
    if (!call.probe && endsSession(envelope, { ...call, carried, asker })) return { ok: false }
    return { ok: false, failure: { data: envelope } }
  }
}

export async function sendRequest(
  method: Method,
  path: string,
  form: { moduleType?: number; LoginType?: unknown } = {},
  foreignToken?: string,
): Promise<Outcome<unknown>> {
  const proceeds = form.moduleType === 1
  const url = (proceeds ? proceedsApiBase : $api) + path
  const fields = { ...form, moduleType: form.moduleType ?? 0 }
  const call: Exchange = {
    send: (headers: Tokens) => request(method, url, fields, headers),
    tokens: () =>
      foreignToken ? { LoginUserToken: foreignToken } : storedTokens(proceeds ? PROCEEDS_TOKENS : MAIN_TOKENS),
    proceeds,
    probe: !!foreignToken,
    signsIn: SIGN_INS.has(path) ? (form.LoginType === 0 ? 'silently' : 'byHand') : undefined,
    signsOut: path === 'Person/Logout',
    codeless: PARTNERS_ANSWER.test(path),
  }
  return sendOnce(path, form, () => exchange(call))
}

type Callbacks<P extends Path> = [done?: (reply: ReplyOf<P>) => unknown, failed?: (failure: Failure) => unknown]

type Arguments<P extends Path> =
  object extends FormOf<P> ? [form?: FormOf<P>, ...Callbacks<P>] : [form: FormOf<P>, ...Callbacks<P>]

/**
 * Calls back with the payload, with the failure, or not at all when a session has ended. The promise always
 * settles: spinners, masks and busy marks hang on it and on nothing else.
 */
const entry =
  <Own extends Path>(method: Method) =>
  async <P extends Own>(path: P, ...rest: Arguments<P>): Promise<Outcome<ReplyOf<P>>> => {
    const [form, done, failed] = rest as [object?, ...Callbacks<P>]
    const outcome = (await sendRequest(method, path, form)) as Outcome<ReplyOf<P>>
    if (outcome.ok) done?.(outcome.data)
    else if (outcome.failure) failed?.(outcome.failure)
    return outcome
  }

export const $get = entry<GetPath>('GET')
export const $post = entry<Exclude<Path, GetPath>>('POST')
/** @public The services have no endpoint that takes these two. */
export const $put = entry('PUT')
/** @public */
export const $delete = entry('DELETE')
