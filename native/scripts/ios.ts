import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { build, parse } from 'plist'
import type { Installed } from '../src/settings'
import { edit } from './edit'

const usesOf = ({ position, camera, contacts }: Installed['reasons']) => ({
  NSLocationWhenInUseUsageDescription: position,
  // Never asked for, but the location plugin's library names it.
  NSLocationAlwaysAndWhenInUseUsageDescription: position,
  NSCameraUsageDescription: camera,
  NSPhotoLibraryUsageDescription: '用于选择要上传的照片',
  NSPhotoLibraryAddUsageDescription: '用于把海报和二维码保存到相册',
  NSContactsUsageDescription: contacts,
})

/** What two plugins use without saying so themselves, the file system's and WeChat's, with the store's codes for why. */
const USES = { FileTimestamp: 'C617.1', UserDefaults: 'CA92.1' }

const PRIVACY = {
  NSPrivacyAccessedAPITypes: Object.entries(USES).map(([category, reason]) => ({
    NSPrivacyAccessedAPIType: `NSPrivacyAccessedAPICategory${category}`,
    NSPrivacyAccessedAPITypeReasons: [reason],
  })),
}

/** Capacitor would take calls to the plugins from a page in a frame, too, such as a map. For iOS it comes compiled. */
const OWN_PAGE_ONLY = `class MainFrameOnly: NSObject, WKScriptMessageHandler {
    let bridge: WKScriptMessageHandler

    init(_ bridge: WKScriptMessageHandler) {
        self.bridge = bridge
    }

    func userContentController(_ controller: WKUserContentController, didReceive message: WKScriptMessage) {
        if message.frameInfo.isMainFrame {
            bridge.userContentController(controller, didReceive: message)
        }
    }
}

class AppViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        guard let bridge = webView?.navigationDelegate as? WebViewDelegationHandler else { return }
        bridge.contentController.removeScriptMessageHandler(forName: "bridge")
        bridge.contentController.add(MainFrameOnly(bridge), name: "bridge")
    }
}

`

export function fitIos(project: string, { versionName, versionCode, reasons, weChat }: Installed) {
  const info = join(project, 'App/App/Info.plist')
  const upright = ['UIInterfaceOrientationPortrait']
  writeFileSync(
    info,
    build({
      ...(parse(readFileSync(info, 'utf8')) as object),
      ...usesOf(reasons),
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

  edit(
    join(project, 'App/App/SceneDelegate.swift'),
    ['import Capacitor', '$&\nimport WebKit'],
    ['class SceneDelegate', `${OWN_PAGE_ONLY}$&`],
    ['rootViewController = CAPBridgeViewController()', 'rootViewController = AppViewController()'],
    // The WeChat plugin hears of its answers by a notification that Capacitor doesn't post. After a cold start, which
    // goes another way, nobody waits for one.
    [
      'SceneDelegateProxy.shared.scene(scene, continue: userActivity)',
      `$&
        NotificationCenter.default.post(
            name: Notification.Name("capacitorContinueUserActivity"),
            object: ["userActivity": userActivity]
        )`,
    ],
  )

  const links = weChat.universalLink && [`applinks:${new URL(weChat.universalLink).host}`]
  writeFileSync(
    join(project, 'App/App/App.entitlements'),
    build(links ? { 'com.apple.developer.associated-domains': links } : {}),
  )
  writeFileSync(join(project, 'App/App/PrivacyInfo.xcprivacy'), build(PRIVACY))
  edit(
    join(project, 'App/App.xcodeproj/project.pbxproj'),
    // It belongs wherever config.xml does: both are copied into the app.
    [
      /.*config\.xml.*\n/g,
      line => line + line.replaceAll('config.xml', 'PrivacyInfo.xcprivacy').replaceAll('2FAD', 'A1FD'),
    ],
    // What the build and its styles need.
    [/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, 'IPHONEOS_DEPLOYMENT_TARGET = 16.4;'],
    [/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${versionName};`],
    [/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${versionCode};`],
    [
      /INFOPLIST_FILE = .*;/g,
      // Without -ObjC the linker drops parts of WeChat's library, which then crashes. Xcode would also copy an empty
      // shell of it into the app, which the store refuses.
      `$&
				CODE_SIGN_ENTITLEMENTS = App/App.entitlements;
				OTHER_LDFLAGS = "$(inherited) -ObjC -lc++";
				PACKAGE_SKIP_AUTO_EMBEDDING_STATIC_BINARY_FRAMEWORKS = YES;`,
    ],
  )
}
