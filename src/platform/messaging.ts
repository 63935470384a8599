// The messaging app: its sign-in, share cards and mini-programs.
import { showToast } from './dialogs'
import { native } from './native'
import { playApp } from './standIn'

export interface Authorisation {
  openId: string
  unionId: string
}

/** Gives nothing when the user or the phone refuses. */
export async function authorise(): Promise<Authorisation | undefined> {
  const phone = native()
  if (phone) return phone.call<Authorisation>('authorise').catch(() => undefined)
  const agreed = await playApp('微信', { title: 'Vennora 申请使用', content: '你的微信账号登录', confirmText: '允许' })
  return agreed ? { openId: 'sandbox-open-id', unionId: 'sandbox-union-id' } : undefined
}

export interface ShareCard {
  title: string
  /** The page that the card opens, with its query. */
  path: string
  text?: string
  picture?: string
  /** The mini-program that shows the page. */
  id?: string
  /** Opened where mini-programs cannot run. */
  webAddress?: string
}

/** Gives whether the card was sent. */
export async function share(card: ShareCard) {
  const phone = native()
  if (phone)
    return phone.call('share', card).then(
      () => true,
      () => false,
    )
  const sent = await playApp('微信', { title: '发送给朋友', content: card.title, confirmText: '发送' })
  if (sent) showToast({ title: '已发送', icon: 'success', duration: 1500 })
  return sent
}

/** Opens a partner's mini-program by its account id, or by its app id. Nobody is told how that went. */
export function launchMiniProgram(target: { path: string } & ({ account: string } | { appId: string })) {
  const phone = native()
  if (phone) phone.call('launchMiniProgram', { ...target, type: 0 }).catch(console.warn)
  else void playApp('微信', { title: '即将打开合作方小程序', content: target.path, confirmText: '允许' })
}
