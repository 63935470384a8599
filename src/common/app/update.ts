/*
 * Offers the user a newer version of the app and installs it once they agree. `checkForUpdate`
 * takes the offer from `getServerNo`, which asks the service and gives nothing unless the version
 * is newer and its address starts with `https:`. A forced update is offered without the cancel
 * button.
 */
import { $get } from '@/common/calls/request'
import { $_showToast } from '@/common/page/messages'
import { installUpdate } from '@/platform/app'
import { safeAddress } from '@/platform/browser'
import { showModal } from '@/platform/dialogs'
import { isAndroid } from '@/platform/userAgent'
import type { AppUpdateInfo } from '@/services/app'
import { settings } from '@/settings'

/** By the numbers between the points: "1.2.10" is newer than "1.2.9". */
export function isNewer(version: string, than: string) {
  const [a, b] = [version, than].map(text => text.split('.').map(Number)) as [number[], number[]]
  // The first part that differs decides, and a part missing from `than` counts as 0. "1.3" against
  // "1.2.9" gives 0 and 1, so it is newer; "1.2" against "1.2.0" gives 0 and 0, so it is not.
  return (a.map((n, index) => n - (b[index] ?? 0)).find(difference => difference !== 0) ?? 0) > 0
}

/** Gives the update that there is to install. `setupPage`: the user asked, and is told when there is none. */
async function getServerNo(setupPage: boolean): Promise<Required<Omit<AppUpdateInfo, 'forceUpdate'>> | undefined> {
  const { versionCode: version, versionName } = settings
  const reply = await $get('home/AppUpdateConfig', { version, versionName, setupPage, type: isAndroid() ? 1101 : 1102 })
  if (!reply.ok) return
  const { versionCode, forceUpdate, updateType } = reply.data
  if (!isNewer(String(versionCode), versionName)) return void (setupPage && $_showToast('暂无新版本'))
  const downloadUrl = safeAddress(reply.data.downloadUrl)
  if (!downloadUrl?.startsWith('https:')) return
  // An `updateType` from the service wins over `forceUpdate`.
  return { versionCode, downloadUrl, updateType: updateType || (forceUpdate ? 'forcibly' : 'solicit') }
}

export async function checkForUpdate(setupPage = false) {
  const update = await getServerNo(setupPage)
  if (!update) return
  const forced = update.updateType === 'forcibly'
  const offer = {
    title: '发现新版本',
    content: `V${update.versionCode}`,
    confirmText: '立即更新',
    cancelText: '暂不更新',
  }
  if (await showModal({ ...offer, showCancel: !forced })) await installUpdate(update.downloadUrl, forced)
}
