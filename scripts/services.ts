// Says which services a build or a server talks to, so that a misspelt or missing root is noticed, and what a build lacks.
import type { Plugin } from 'vite'

type Env = Record<string, string | undefined>

/** The settings with the services' roots. */
export const roots = { VITE_MAIN_SERVICE: 'Main service ', VITE_PROCEEDS_SERVICE: 'Payment codes' }

/** One that begins with "/" or "." lies beside the app. */
const ROOT = /^(https?:\/\/[^/]+|\.{0,2})\/(.*\/)?$/i
/** Another machine's. Browsers let an https page ask its own over http. */
const PLAIN_ROOT = /^http:\/\/(?!([\w-]+\.)*localhost[:/]|127\.|\[::1\])/i

/** What doesn't work in a build for the real services, by the setting that it lacks. */
const losses = {
  VITE_PROCEEDS_SERVICE: 'payment codes work only where the sandbox runs',
  VITE_MAP_KEY: 'no hotel or venue can join',
  VITE_DEAL_AGREEMENT: 'buyers of local deals tick an agreement that they cannot read',
  VITE_SERVICE_HOTLINE: '客服 in 我的 may dial nothing, and flights show no number',
  VITE_SERVICE_MOBILE: 'Vennor客服 on the order form of a room shows no number',
  VITE_SERVICE_ACCOUNT: '客服 of the local deals names no account',
  VITE_BANNER_SHOP_ID: 'the banner of the home tab leads to an empty shop',
  VITE_GOURMET_LIST: '美食林 does not open',
  VITE_WECHAT_ID: 'installed app: no friend can be asked to pay for a hotel room',
  VITE_TRAVEL_PARTNER_ACCOUNT: 'installed app: 携程联盟 and 旅游门票 do not open',
  VITE_GROUP_BUY_ACCOUNT: 'installed app: 美团优选 does not open',
  VITE_GROUP_BUY_APP_ID: 'installed app: 美团优选 in 美团联盟 does not open',
  VITE_DELIVERY_PARTNER_APP_ID: 'installed app: 外卖 and 酒店 in 美团联盟 do not open',
}

export const servicesOf = (env: Env) =>
  Object.entries(roots)
    .map(([name, service]) => `${service}  ${env[name] ? `${env[name]}  REAL, by ${name}` : 'the sandbox'}`)
    .join('\n')

function lacksOf(env: Env) {
  const plain = Object.keys(roots).filter(name => PLAIN_ROOT.test(env[name] ?? ''))
  const unset = Object.entries(losses).filter(([name]) => env.VITE_MAIN_SERVICE && !env[name])
  return [
    ...plain.map(name => `${name} is not https: an app that is served by https cannot reach it`),
    ...(unset.length ? ['Not set:'] : []),
    ...unset.map(([name, loss]) => `  ${name.padEnd(30)}${loss}`),
  ]
}

export const nameServices: Plugin = {
  name: 'name-services',
  configResolved({ env }) {
    for (const name of Object.keys(roots))
      if (env[name] && !ROOT.test(env[name]))
        throw new Error(`${name} must begin with "https://" or "http://", and end in "/"`)
  },
  // Below the long list of files.
  closeBundle() {
    const { command, env, logger } = this.environment.config
    if (command !== 'build') return
    logger.info(servicesOf(env))
    // The installed app's build tells only its warnings.
    for (const line of lacksOf(env)) logger.warn(line)
  },
}
