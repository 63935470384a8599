import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { build, parse } from 'plist'
import type { Installed } from '../src/settings'
import { edit } from './edit'

const POSITION = '用于查找您附近的酒店、景点和商家'

const REASONS = {
  NSLocationWhenInUseUsageDescription: POSITION,
  // Never asked for, but the location plugin's library names it.
  NSLocationAlwaysAndWhenInUseUsageDescription: POSITION,
  NSCameraUsageDescription: '用于扫描二维码，以及拍摄要上传的照片',
  NSPhotoLibraryUsageDescription: '用于选择要上传的照片',
  NSPhotoLibraryAddUsageDescription: '用于把海报和二维码保存到相册',
  NSContactsUsageDescription: '用于把联系人添加到通讯录',
}

export function fitIos(project: string, { versionName, versionCode, weChat }: Installed) {
  const info = join(project, 'App/App/Info.plist')
  const upright = ['UIInterfaceOrientationPortrait']
  writeFileSync(
    info,
    build({
      ...(parse(readFileSync(info, 'utf8')) as object),
      ...REASONS,
      CFBundleDevelopmentRegion: 'zh_CN',
      UISupportedInterfaceOrientations: upright,
      'UISupportedInterfaceOrientations~ipad': upright,
      UIRequiresFullScreen: true,
      UIStatusBarStyle: 'UIStatusBarStyleDarkContent',
      UIUserInterfaceStyle: 'Light',
      LSApplicationQueriesSchemes: ['weixin', 'weixinULAPI', 'weixinURLParamsAPI'],
      CFBundleURLTypes: weChat.appId ? [{ CFBundleURLName: 'weixin', CFBundleURLSchemes: [weChat.appId] }] : [],
    }),
  )

  // The WeChat plugin hears of its answers by a notification that Capacitor doesn't post. After a cold start, which goes
  // another way, nobody waits for one.
  edit(join(project, 'App/App/SceneDelegate.swift'), [
    'SceneDelegateProxy.shared.scene(scene, continue: userActivity)',
    `$&
        NotificationCenter.default.post(
            name: Notification.Name("capacitorContinueUserActivity"),
            object: ["userActivity": userActivity]
        )`,
  ])

  const links = weChat.universalLink && [`applinks:${new URL(weChat.universalLink).host}`]
  writeFileSync(
    join(project, 'App/App/App.entitlements'),
    build(links ? { 'com.apple.developer.associated-domains': links } : {}),
  )
  edit(
    join(project, 'App/App.xcodeproj/project.pbxproj'),
    [/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${versionName};`],
    [/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${versionCode};`],
    [/INFOPLIST_FILE = .*;/g, '$&\n\t\t\t\tCODE_SIGN_ENTITLEMENTS = App/App.entitlements;'],
  )
}
