import { fileURLToPath } from 'node:url'
import { edit } from './edit'

const inPackage = (file: string) => fileURLToPath(new URL(`../node_modules/${file}`, import.meta.url))

/**
 * Both projects build the plugins from the installed packages. Those may have been changed by an earlier generation, so
 * each change also finds what it has put.
 */
export function fitPlugins() {
  edit(
    inPackage('@capgo/capacitor-wechat/ios/Sources/CapacitorWechatPlugin/CapacitorWechat+Operations.swift'),
    // The library's own call for a sign-in reports a cancellation while WeChat opens.
    [/(req\.state = .*\s+WXApi\.)send\w*\([^)]*\)/, '$1send(req)'],
  )
  edit(
    inPackage(
      '@capgo/nativegeocoder/android/src/main/java/ee/forgr/capacitor_nativegeocoder/NativeGeocoderPlugin.java',
    ),
    // All plugins share one thread, and the lookup may take a minute.
    [
      /(new Thread\(\(\) -> )?(implementation\.reverseGeocode\([^)]*\))(\)\.start\(\))?;/,
      'new Thread(() -> $2).start();',
    ],
  )
  const capacitor = '@capacitor/android/capacitor/src/main/java/com/getcapacitor'
  edit(
    inPackage(`${capacitor}/plugin/util/CapacitorHttpUrlConnection.java`),
    // When a connection breaks, Android sends a body again, and so an order twice, unless its length was declared.
    [
      /(void writeRequestBody\(.*\n)( +connection\.setFixed.*\n)?/,
      '$1        connection.setFixedLengthStreamingMode(body.getBytes(StandardCharsets.UTF_8).length);\n',
    ],
  )
  edit(
    inPackage(`${capacitor}/plugin/SystemBars.java`),
    // Some web views are of version "Developer Build", which ends the app where a number is read.
    [/(info\.versionName)(\.replaceAll\(.*?\))?\.split/, '$1.replaceAll("^\\\\D+", "0.").split'],
  )
  // The bridge answers only the app's own page, but these two also one in a frame, such as a map.
  edit(
    inPackage(`${capacitor}/plugin/CapacitorCookies.java`),
    // It could set a cookie for any site.
    [/(@JavascriptInterface\s+)?(public void setCookie\(String )/, '$2'],
  )
  edit(
    inPackage(`${capacitor}/WebViewLocalServer.java`),
    // Below its own address it could read any other, for which the phone would ask.
    [
      /(if \()(bridge\.getHost\(\).*? && )?(null != loadingUrl\.getPath\(\) && .*INTERCEPTOR_START)/,
      '$1bridge.getHost().equalsIgnoreCase(loadingUrl.getHost()) && $3',
    ],
  )
}
