// The messaging app: its sign-in, share cards and mini-programs.
import { settings } from '@/settings'
import { webLink } from './browser'
import { copyText } from './clipboard'
import { showModal, showToast } from './dialogs'
import { native, type Authorisation, type MiniProgram, type ShareCard } from './native'
import { playApp, tellUnavailable } from './standIn'
import { isInWeChat } from './userAgent'

const APP = '微信'

/** Whether the sign-in can work here at all. */
export const canAuthorise = async () => native()?.call('canAuthorise') ?? settings.sandbox

/** Gives nothing when the user or the phone refuses. */
export async function authorise(): Promise<Authorisation | undefined> {
  const phone = native()
  if (phone) return phone.call('authorise').catch(() => tellUnavailable('微信授权'))
  const agreed = await playApp(APP, { title: 'Vennora 申请使用', content: '你的微信账号登录', confirmText: '允许' })
  return agreed ? { openId: 'sandbox-open-id', unionId: 'sandbox-union-id', accessToken: 'sandbox-access' } : undefined
}

/** A browser has no cards, but can hand on the page's own link. WeChat's own one has only the clipboard. */
async function shareLink({ title, path }: ShareCard) {
  const url = webLink(path)
  try {
    if (!isInWeChat()) return await navigator.share({ title, url })
  } catch (error) {
    // Whoever closes the browser's sheet has changed their mind, and a double tap finds it open.
    if (/^(Abort|InvalidState)Error$/.test((error as Error).name)) return
  }
  if (!(await copyText(url, '链接已复制，可发送给朋友'))) void showModal({ content: url })
}

export async function share(card: ShareCard) {
  const phone = native()
  if (phone) await phone.call('share', card).catch(() => tellUnavailable('微信分享'))
  else if (!card.cardOnly) await shareLink(card)
  else if (await playApp(APP, { title: '发送给朋友', content: card.title, confirmText: '发送' }))
    showToast({ title: '已发送', icon: 'success', duration: 1500 })
}

/** Opens a partner's mini-program by its account id, or by its app id. */
export function launchMiniProgram(target: MiniProgram) {
  const phone = native()
  if (phone) phone.call('launchMiniProgram', target).catch(() => tellUnavailable('小程序'))
  else void playApp(APP, { title: '即将打开合作方小程序', content: target.path, confirmText: '允许' })
}
