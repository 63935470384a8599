import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Installed } from '../src/settings'
import { edit } from './edit'

/**
 * Android words its questions itself; `giveReason` comes before them. The album needs no permission, and a call only opens
 * the dialler.
 */
const PERMISSIONS = ['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION', 'CAMERA', 'READ_CONTACTS', 'WRITE_CONTACTS']

const NEEDS = `${PERMISSIONS.map(name => `    <uses-permission android:name="android.permission.${name}" />`).join('\n')}
    <uses-feature android:name="android.hardware.camera" android:required="false" />

    <queries>
        <package android:name="com.tencent.mm" />
        <intent><action android:name="android.media.action.IMAGE_CAPTURE" /></intent>
    </queries>
`

const ANSWERED = 'ee.forgr.plugin.capacitor_wechat.WechatResponseActivity'

/** The messaging app answers to two fixed names in our package. As aliases they need no Java of our own. */
const WECHAT_ANSWERS = `
        <activity android:name="${ANSWERED}" android:exported="false" android:launchMode="singleTask"
            android:theme="@android:style/Theme.Translucent.NoTitleBar" />
        <activity-alias android:name=".wxapi.WXEntryActivity" android:targetActivity="${ANSWERED}" android:exported="true" />
        <activity-alias android:name=".wxapi.WXPayEntryActivity" android:targetActivity="${ANSWERED}" android:exported="true" />
    `

/** Since Android 12, `allowBackup` alone keeps nothing out of a transfer from phone to phone. */
const STAYS_HERE = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
    <device-transfer>
${['root', 'file', 'database', 'sharedpref', 'external'].map(domain => `        <exclude domain="${domain}" />`).join('\n')}
    </device-transfer>
</data-extraction-rules>
`

export function fitAndroid(project: string, { versionName, versionCode }: Installed) {
  // The scanner runs from Android 8 on.
  edit(join(project, 'variables.gradle'), [/minSdkVersion = \d+/, 'minSdkVersion = 26'])
  edit(
    join(project, 'app/build.gradle'),
    [/versionCode \d+/, `versionCode ${versionCode}`],
    [/versionName ".*"/, `versionName "${versionName}"`],
  )
  // Otherwise a phone in dark mode shows dark symbols on a dark strip. Some phones darken a light theme, too.
  edit(
    join(project, 'app/src/main/res/values/styles.xml'),
    ['AppCompat.DayNight', 'AppCompat.Light'],
    [/<style name="AppTheme\.NoActionBar".*>/, '$&\n        <item name="android:forceDarkAllowed">false</item>'],
  )
  writeFileSync(join(project, 'app/src/main/res/xml/stays_here.xml'), STAYS_HERE)
  edit(
    join(project, 'app/src/main/AndroidManifest.xml'),
    // A backup would carry the logins to another phone.
    [
      'android:allowBackup="true"',
      'android:allowBackup="false"\n        android:dataExtractionRules="@xml/stays_here"',
    ],
    // A change that is not listed starts the app anew.
    ['android:configChanges="', '$&fontScale|'],
    ['android:name=".MainActivity"', '$&\n            android:screenOrientation="portrait"'],
    ['</application>', `${WECHAT_ANSWERS}$&`],
    ['</manifest>', `${NEEDS}$&`],
  )
}
