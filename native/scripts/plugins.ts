import { fileURLToPath } from 'node:url'
import { edit } from './edit'

const inPackage = (file: string) => fileURLToPath(new URL(`../node_modules/@capgo/${file}`, import.meta.url))

/**
 * Both projects build the plugins from the installed packages. Those may have been changed by an earlier generation, so
 * each change also finds what it has put.
 */
export function fitPlugins() {
  edit(
    inPackage('capacitor-wechat/ios/Sources/CapacitorWechatPlugin/CapacitorWechat+Operations.swift'),
    // The library's own call for a sign-in reports a cancellation while WeChat opens.
    [/(req\.state = .*\s+WXApi\.)send\w*\([^)]*\)/, '$1send(req)'],
  )
  edit(
    inPackage('nativegeocoder/android/src/main/java/ee/forgr/capacitor_nativegeocoder/NativeGeocoderPlugin.java'),
    // All plugins share one thread, and the lookup may take a minute.
    [
      /(new Thread\(\(\) -> )?(implementation\.reverseGeocode\([^)]*\))(\)\.start\(\))?;/,
      'new Thread(() -> $2).start();',
    ],
  )
}
