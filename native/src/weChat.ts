import { CapacitorWechat, type WechatPaymentOptions } from '@capgo/capacitor-wechat'
import { watchReturn } from '@/platform/app'
import { webLink } from '@/platform/browser'
import { dataUrlOf } from '@/platform/files'
import { endAfter, request } from '@/platform/http'
import type { Authorisation, MiniProgram, ShareCard } from '@/platform/native'
import { redraw } from '@/platform/pictures'
import { $baseUrl, $weChatId } from '@/settings'
import { unavailable, unlessCancelled } from './refusal'
import { installed } from './settings'

const { appId, universalLink, codeExchange, accounts } = installed.weChat

const TO_A_CHAT = 0
const RELEASED = 0

let registered = false

async function register() {
  if (!appId) unavailable('VITE_WECHAT_APP_ID is not set')
  if (!registered) await CapacitorWechat.initialize({ appId, universalLink })
  registered = true
  if (!(await CapacitorWechat.isInstalled()).installed) unavailable('The messaging app is not installed')
}

export const canAuthorise = async () =>
  !!codeExchange &&
  register().then(
    () => true,
    () => false,
  )

/** How long an answer may take once the user is back. */
const ANSWER_TIME = 5000

/** Whoever comes back by the phone's own switcher brings no answer, and must not be left waiting for one. */
function answered<Answer>(question: Promise<Answer>) {
  let stopWatching: () => void
  return new Promise<Answer>((resolve, reject) => {
    const giveUp = () => document.hidden || reject(new Error('The messaging app gave no answer'))
    stopWatching = watchReturn(() => setTimeout(giveUp, ANSWER_TIME))
    question.then(resolve, reject)
  }).finally(() => stopWatching())
}

export async function authorise(): Promise<Authorisation | undefined> {
  if (!codeExchange) unavailable('VITE_WECHAT_CODE_EXCHANGE is not set')
  await register()
  const state = crypto.getRandomValues(new Uint32Array(4)).join('')
  const granted = await answered(CapacitorWechat.auth({ scope: 'snsapi_userinfo', state })).catch(unlessCancelled)
  if (!granted) return undefined
  // Any app on the phone can send an answer, with a code for an account of its own.
  if (granted.state !== state) unavailable('The answer is not to our question')

  const reply = await request('POST', codeExchange, { code: granted.code })
  const { openid, unionid, access_token = '' } = Object(reply?.data) as Record<string, string | undefined>
  if (!openid || !unionid) unavailable('The code was not exchanged')
  return { openId: openid, unionId: unionid, accessToken: access_token }
}

/** The messaging app takes no picture above 64 KB. The plugin encodes it anew, at a quality of 0.9 or less. */
async function thumbnail(address: string) {
  const picture = await (await fetch(address, { signal: endAfter(5000) })).blob()
  for (let side = 400; ; side *= 0.8) {
    const small = await redraw(picture, side, 0.9)
    if (small.size < 60_000) return dataUrlOf(small)
  }
}

const LOGO = 'static/images/logo.png'

/** Without a mini-program of our own, a link to the page goes out in the card's place. */
export async function share({
  title,
  text,
  path,
  picture,
  cardOnly,
  id = $weChatId,
  webAddress = $baseUrl,
}: ShareCard) {
  if (!id && cardOnly) unavailable('VITE_WECHAT_ID is not set')
  await register()
  const shown = await thumbnail(picture || LOGO).catch(() => thumbnail(LOGO))
  await CapacitorWechat.share({
    scene: TO_A_CHAT,
    type: id ? 'miniprogram' : 'link',
    title,
    description: text,
    // Each type takes it by another name.
    imageUrl: shown,
    thumbUrl: shown,
    link: webLink(path),
    miniProgramUsername: id,
    miniProgramPath: path,
    miniProgramType: RELEASED,
    miniProgramWebPageUrl: webAddress,
  }).catch(unlessCancelled)
}

export async function launchMiniProgram(target: MiniProgram) {
  const username = 'account' in target ? target.account : accounts.get(target.appId)
  if (!username) unavailable('No setting names the account of this mini-program')
  await register()
  await CapacitorWechat.openMiniProgram({ username, path: target.path, type: RELEASED }).catch(unlessCancelled)
}

/** The service signs a record or its JSON, with names in either case. The plugin takes only texts, by its own names. */
function paymentOf(orderInfo: unknown): WechatPaymentOptions {
  const given = Object.entries(Object(typeof orderInfo === 'string' ? JSON.parse(orderInfo) : orderInfo))
  const field = (name: string) =>
    String(given.find(([key]) => key.toLowerCase() === name)?.[1] || unavailable(`The order information lacks ${name}`))
  return {
    partnerId: field('partnerid'),
    prepayId: field('prepayid'),
    nonceStr: field('noncestr'),
    timeStamp: field('timestamp'),
    package: field('package'),
    sign: field('sign'),
  }
}

export async function pay(orderInfo: unknown) {
  const payment = paymentOf(orderInfo)
  await register()
  return !!(await CapacitorWechat.sendPaymentRequest(payment).then(() => true, unlessCancelled))
}
