// Generates both projects with the example settings, beside the real ones, and reads what came out.
import { spawnSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { parse, parseOpenStep } from 'plist'
import sharp from 'sharp'
import { beforeAll, expect, test } from 'vitest'
import { version, versionCode } from '../../package.json'
import { dependencies } from '../package.json'
import { fitPlugins } from './plugins'

/**
 * Paths start at `native/dist/trial`, so `../../node_modules` leads to the packages in
 * `native/node_modules`.
 */
const generated = (file: string) => fileURLToPath(new URL(`../dist/trial/${file}`, import.meta.url))
const read = (file: string) => readFileSync(generated(file), 'utf8')

/**
 * The fields these tests need from an entry in the Xcode project. `files` and `fileRef` hold ids
 * of other entries, not paths.
 */
interface XcodeObject {
  isa: string
  files?: string[]
  fileRef?: string
  path?: string
}

/**
 * `env` is laid over the current environment, so a test can change a single setting. A failing
 * command does not throw here; callers check `status`.
 */
const generate = (env = {}) =>
  spawnSync('npm run generate -- --trial', { shell: true, encoding: 'utf8', env: { ...process.env, ...env } })

// One generation serves the tests that read files. `stderr` is passed as the message, so a failure
// shows what the command said.
beforeAll(() => {
  const { status, stderr } = generate()
  expect(status, stderr).toBe(0)
}, 600_000)

test('the Android project has the package settings, and just the permissions that are used', () => {
  const gradle = read('android/app/build.gradle')
  for (const line of ['applicationId "example.vennora"', `versionCode ${versionCode}`, `versionName "${version}"`])
    expect(gradle).toContain(line)
  expect(read('android/app/src/main/res/values/strings.xml')).toContain('"app_name">Vennora<')

  const manifest = read('android/app/src/main/AndroidManifest.xml')
  expect(manifest).toMatch(/\.MainActivity"[^>]*screenOrientation="portrait"/)
  expect(manifest).toMatch(/configChanges="[^"]*\bfontScale\b/)
  expect(manifest).toMatch(/<application[^]*\.wxapi\.WXPayEntryActivity[^]*<\/application>/)
  // Compares the whole list, in order, so an extra permission fails as surely as a lost one.
  // `INTERNET` is not among those `fitAndroid` adds.
  expect(manifest.match(/(?<=android\.permission\.)\w+/g)?.join(' ')).toBe(
    'INTERNET ACCESS_COARSE_LOCATION ACCESS_FINE_LOCATION CAMERA READ_CONTACTS WRITE_CONTACTS',
  )
})

test('Android keeps the logins out of a transfer to another phone, and a dark theme out of the app', () => {
  // The name comes from the manifest, as in `xml/stays_here`, so this also proves that the
  // manifest points to a file that exists.
  const [, rules] = /dataExtractionRules="@(.+?)"/.exec(read('android/app/src/main/AndroidManifest.xml'))!
  // The web view's storage lies in the root.
  expect(read(`android/app/src/main/res/${rules}.xml`)).toMatch(/<device-transfer>[^]*<exclude domain="root" \/>/)
  const styles = read('android/app/src/main/res/values/styles.xml')
  expect(styles).not.toContain('DayNight')
  expect(styles).toMatch(/"AppTheme\.NoActionBar"[^>]*>\s*<item name="android:forceDarkAllowed">false</)
})

test('the iOS project has the package settings, and gives its reasons in Chinese', () => {
  const project = read('ios/App/App.xcodeproj/project.pbxproj')
  // Splitting at a text that occurs twice gives three pieces, so a length of 3 means that both
  // build configurations have the line.
  for (const line of [
    `MARKETING_VERSION = ${version};`,
    `CURRENT_PROJECT_VERSION = ${versionCode};`,
    '= example.vennora;',
    'OTHER_LDFLAGS = "$(inherited) -ObjC -lc++";',
    'PACKAGE_SKIP_AUTO_EMBEDDING_STATIC_BINARY_FRAMEWORKS = YES;',
  ])
    expect(project.split(line), `${line} for debug and release`).toHaveLength(3)
  // The set folds repeated lines into one, so every target has to name the same version.
  expect(new Set(project.match(/IPHONEOS_DEPLOYMENT_TARGET = .*/g))).toEqual(
    new Set(['IPHONEOS_DEPLOYMENT_TARGET = 16.4;']),
  )

  // `toMatchObject` passes over other keys, but arrays must agree in length: any orientation
  // besides portrait would fail.
  const info = parse(read('ios/App/App/Info.plist')) as Record<string, unknown>
  expect(info).toMatchObject({
    CFBundleDisplayName: 'Vennora',
    UISupportedInterfaceOrientations: ['UIInterfaceOrientationPortrait'],
    UIStatusBarStyle: 'UIStatusBarStyleDarkContent',
    CFBundleURLTypes: [{ CFBundleURLSchemes: ['wx0123'] }],
  })
  // Each reason must exist and begin with a Chinese character. A missing key fails as well, since
  // `toMatch` needs a string.
  for (const use of ['LocationWhenInUse', 'Camera', 'PhotoLibraryAdd', 'Contacts'])
    expect(info[`NS${use}UsageDescription`]).toMatch(/^\p{Script=Han}/u)
  expect(read('ios/App/App/App.entitlements')).toContain('applinks:links.example')
})

test('the iOS app brings the list of what its plugins use', () => {
  const project = parseOpenStep(read('ios/App/App.xcodeproj/project.pbxproj'))
  const { objects } = project as unknown as { objects: Record<string, XcodeObject> }
  const { files } = Object.values(objects).find(one => one.isa === 'PBXResourcesBuildPhase')!
  // It takes two steps to reach a path: the build phase lists build files, and each of those
  // refers to the file entry that has the path.
  const copied = files!.map(file => objects[objects[file]!.fileRef!]!.path)
  expect(copied).toContain('PrivacyInfo.xcprivacy')
  expect(parse(read('ios/App/App/PrivacyInfo.xcprivacy'))).toMatchObject({
    NSPrivacyAccessedAPITypes: [
      { NSPrivacyAccessedAPIType: 'NSPrivacyAccessedAPICategoryFileTimestamp' },
      { NSPrivacyAccessedAPIType: 'NSPrivacyAccessedAPICategoryUserDefaults' },
    ],
  })
})

test('the WeChat plugin on iOS is given the answers that come by universal link', () => {
  const sources = '../../node_modules/@capgo/capacitor-wechat/ios/Sources/CapacitorWechatPlugin'
  const plugin = read(`${sources}/CapacitorWechatPlugin.swift`)
  // The notification's name and the key below are read from the plugin's source, so the test fails
  // if an update renames them and the scene delegate still posts the old ones.
  const [, notification] = /name: (Notification\.Name\(".+?"\))/.exec(plugin)!
  const [, field] = /object\[(".+?")\] as\? NSUserActivity/.exec(plugin)!

  // Without white space, the layout of the Swift code does not matter. The post must still come
  // directly after the call that passes the activity on.
  const scene = read('ios/App/App/SceneDelegate.swift').replace(/\s/g, '')
  const posted = `NotificationCenter.default.post(name:${notification},object:[${field}:userActivity])`
  expect(scene).toContain(`.scene(scene,continue:userActivity)${posted}`)
})

test('on iOS, a page in a frame reaches no plugin', () => {
  const capacitor = read('../../node_modules/@capacitor/ios/Capacitor/Capacitor/WebViewDelegationHandler.swift')
  // The name under which pages reach the bridge comes from Capacitor's own source, so a renamed
  // handler is noticed.
  const [, handler] = /handlerName = "(.+?)"/.exec(capacitor)!
  const scene = read('ios/App/App/SceneDelegate.swift')
  const [, controller] = /rootViewController = (\w+)\(\)/.exec(scene)!
  // The class ends at the first closing brace that starts a line, which keeps code of later
  // classes out of the match.
  const [own] = new RegExp(`class ${controller}: CAPBridgeViewController \\{[^]*?\\n\\}`).exec(scene)!
  // The order matters: a second handler cannot be added under a name still in use, so Capacitor's
  // own has to be removed first.
  expect(own).toMatch(new RegExp(`remove.*"${handler}"\\)\\s.*add\\(MainFrameOnly\\(bridge\\), name: "${handler}"\\)`))
  expect(scene).toMatch(
    /class MainFrameOnly[^]* if message\.frameInfo\.isMainFrame \{\s+bridge\.userContentController\(/,
  )
})

test('the plugins are changed where phones need it, and a second generation leaves them so', () => {
  // A function, because the files are read twice: after the generation, and again after
  // `fitPlugins` has run on files already changed.
  const plugins = () =>
    [
      '@capgo/capacitor-wechat/ios/Sources/CapacitorWechatPlugin/CapacitorWechat+Operations.swift',
      '@capgo/nativegeocoder/android/src/main/java/ee/forgr/capacitor_nativegeocoder/NativeGeocoderPlugin.java',
      '@capacitor/android/capacitor/src/main/java/com/getcapacitor/plugin/util/CapacitorHttpUrlConnection.java',
      '@capacitor/android/capacitor/src/main/java/com/getcapacitor/plugin/SystemBars.java',
      '@capacitor/android/capacitor/src/main/java/com/getcapacitor/plugin/CapacitorCookies.java',
      '@capacitor/android/capacitor/src/main/java/com/getcapacitor/WebViewLocalServer.java',
    ].map(file => read(`../../node_modules/${file}`))
  const [weChat, geocoder, http, bars, cookies, server] = plugins()
  expect(weChat).toMatch(/= SendAuthReq\(\)[^{}]*WXApi\.send\(req\) \{ success in/)
  expect(geocoder).toMatch(/^ +new Thread\(\(\) -> implementation\.reverseGeocode\(.+\)\)\.start\(\);$/m)
  // Its length must be known before the connection opens.
  expect(http).toMatch(/writeRequestBody\(String body\).*\n +connection\.setFixedLengthStreamingMode\(.+\);\n +try/)
  expect(bars).toContain('info.versionName.replaceAll("^\\\\D+", "0.").split("\\\\.")')
  // A page in a frame may call these.
  expect(cookies!.match(/(?<=@JavascriptInterface\s+public )\w+ \w+/g)).toEqual(['boolean isEnabled'])
  expect(server).toMatch(/if \(bridge\.getHost\(\)\.equalsIgnoreCase\(loadingUrl\.getHost\(\)\) && .*INTERCEPTOR_START/)

  // Running the changes on their own result must leave each file the same, or every generation
  // would alter the packages further.
  fitPlugins()
  expect(plugins()).toEqual([weChat, geocoder, http, bars, cookies, server])
})

test('both have every plugin, and a build that enters by the bridge', () => {
  // The core and the two platforms are not plugins, so they are left out. Comparing with an empty
  // list makes a failure name the missing plugins.
  const plugins = Object.keys(dependencies).filter(name => !/^@capacitor\/(core|android|ios)$/.test(name))
  for (const list of ['android/capacitor.settings.gradle', 'ios/App/CapApp-SPM/Package.swift'])
    expect(plugins.filter(name => !read(list).includes(`node_modules/${name}`))).toEqual([])

  for (const assets of ['android/app/src/main/assets', 'ios/App/App']) {
    // The script's name is taken from the page, so the check reads the file the app really starts
    // with.
    const [, entry] = /<script[^>]* src="(.+?)"/.exec(read(`${assets}/public/index.html`))!
    expect(read(`${assets}/public/${entry}`)).toMatch(/window\.VennoraNative ?=/)
    expect(JSON.parse(read(`${assets}/capacitor.config.json`)).plugins.CapacitorHttp.enabled).toBe(true)
  }
})

test.each([
  'android/app/src/main/res/mipmap-xxhdpi/ic_launcher_foreground.png',
  'android/app/src/main/res/drawable-port-xhdpi/splash.png',
  'ios/App/App/Assets.xcassets/AppIcon.appiconset/AppIcon-512@2x.png',
  'ios/App/App/Assets.xcassets/Splash.imageset/splash-2732x2732.png',
])('%s shows our green logo', async file => {
  // Compares the averages over the whole picture: green must exceed both red and blue, which a
  // grey or white picture would not manage.
  const [red, green, blue] = (await sharp(generated(file)).stats()).channels.map(channel => channel.mean)
  expect(green).toBeGreaterThan(Math.max(red!, blue!))
})

test.each([
  ['VITE_PROCEEDS_SERVICE', '/proceeds/'],
  ['VITE_WECHAT_UNIVERSAL_LINK', ''],
])(
  'nothing is generated with %s="%s"',
  (name, value) => {
    // Only the one setting differs from the run in `beforeAll`, which succeeded, so the failure
    // comes from its value.
    const { status, stderr } = generate({ [name]: value })
    expect(status).toBe(1)
    // The `m` flag lets the error start on any line, as npm may print lines of its own. The
    // message must name the setting.
    expect(stderr).toMatch(new RegExp(`^Error: .*${name}`, 'm'))
  },
  60_000,
)
