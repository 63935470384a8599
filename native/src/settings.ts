// What the installed app needs beyond src/settings.ts, given in the same way. None of it is a secret.
import { $baseUrl, $baseUrl1, env, settings } from '@/settings'

const pairs = (text = '') => text.split(',').map(pair => pair.split(':') as [string, string])

export const installed = {
  appId: env.VITE_APP_ID ?? 'com.vennora.app',
  appName: settings.appName,
  versionName: settings.versionName,
  versionCode: settings.versionCode,
  services: { VITE_MAIN_SERVICE: $baseUrl, VITE_PROCEEDS_SERVICE: $baseUrl1 },

  /** Why the app wants what it asks for. An iPhone says so in its own questions; on Android the app does. */
  reasons: {
    position: '用于查找您附近的酒店、景点和商家',
    camera: '用于扫描二维码，以及拍摄要上传的照片',
    contacts: '用于把联系人添加到通讯录',
  },

  weChat: {
    /** The app's id on the messaging app's open platform. Without it there is no sign-in, payment or sharing. */
    appId: env.VITE_WECHAT_APP_ID ?? '',
    /** The https address by which the messaging app returns to ours on iOS. */
    universalLink: env.VITE_WECHAT_UNIVERSAL_LINK ?? '',
    /**
     * A server that holds the secret: it takes the form field `code`, and answers `openid`, `unionid` and `access_token`
     * as JSON.
     */
    codeExchange: env.VITE_WECHAT_CODE_EXCHANGE ?? '',
    /** "wx12:gh_34,…": an app opens a mini-program only by its account, where some pages know just its app id. */
    accounts: new Map(pairs(env.VITE_MINI_PROGRAM_ACCOUNTS)),
  },
}

export type Installed = typeof installed
