import { globalData } from '@/common/app/globalData'
import { $_showModal } from '@/common/page/messages'
import { locationDenied, openPermissionSettings } from '@/platform/location'
import { $getNewLocation, type LocationRecord } from './getLocation'

const openSettings = () =>
  openPermissionSettings() || $_showModal({ content: '请在浏览器的网站设置中，允许本站获取位置' })

/** The tap on "当前位置": a new fix takes the place of the chosen city. */
export async function locateAnew(found: (fix: LocationRecord) => unknown) {
  const content = '未开启定位授权，前往应用权限管理，开启定位授权？'
  void locationDenied().then(denied => denied && $_showModal({ content, showCancel: true }, openSettings))
  const chosen = globalData.location.now?.city
  const fix = await $getNewLocation()
  // A slow fix must not replace a city that was chosen meanwhile.
  if (!fix || globalData.location.now?.city !== chosen) return
  globalData.location.now = undefined
  found(fix)
}
