// Builds the app and generates the Android and the iOS project around it, anew each time: npm run generate
import { execFileSync } from 'node:child_process'
import { copyFileSync, mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { CapacitorConfig } from '@capacitor/cli'
import { build, createServer, type Plugin } from 'vite'
import type { Installed } from '../src/settings'
import { fitAndroid } from './android'
import { changed } from './edit'
import { fitIos } from './ios'
import { drawPictures } from './pictures'
import { fitPlugins } from './plugins'

const HERE = fileURLToPath(new URL('..', import.meta.url))
const root = join(HERE, '..')

/** The settings as the build will see them. */
async function loadSettings() {
  const server = await createServer({
    root,
    configFile: false,
    mode: 'production',
    resolve: { alias: { '@': join(root, 'src') } },
    optimizeDeps: { noDiscovery: true },
    server: { middlewareMode: true, ws: false, watch: null },
  })
  const loaded = await server.ssrLoadModule('/native/src/settings.ts').finally(() => server.close())
  return loaded.installed as Installed
}

function checkSettings({ services, weChat }: Installed) {
  // The app runs at an origin of its own, where a relative address would lead back into the package.
  for (const [name, address] of Object.entries(services))
    if (!/^https:\/\/.+\/$/.test(address)) throw new Error(`${name} must be an https address that ends in "/"`)
  // Without it the messaging app's library crashes on iOS.
  if (weChat.appId && !weChat.universalLink.startsWith('https://'))
    throw new Error('VITE_WECHAT_APP_ID needs an https address in VITE_WECHAT_UNIVERSAL_LINK')
}

const BRIDGE = '<script type="module" src="/native/src/main.ts"></script>'
/** The app's own page is a secure one, where a picture with an old http address would stay blank. */
const UPGRADE = '<meta http-equiv="Content-Security-Policy" content="upgrade-insecure-requests" />'

const enterByBridge: Plugin = {
  name: 'enter-by-bridge',
  transformIndexHtml: {
    order: 'pre',
    handler: html => changed(html, ['<head>', `$&${UPGRADE}`], [/<script type="module"/, `${BRIDGE}$&`]),
  },
}

const configOf = ({ appId, appName }: Installed): CapacitorConfig => ({
  appId,
  appName,
  webDir: 'www',
  backgroundColor: '#ffffff',
  zoomEnabled: true,
  plugins: {
    CapacitorHttp: { enabled: true },
    SplashScreen: { launchShowDuration: 0, launchAutoHide: true, showSpinner: false },
    // "LIGHT" names the ground: the symbols are dark.
    SystemBars: { style: 'LIGHT', insetsHandling: 'native', initialViewportFitValueHint: 'cover' },
  },
})

// Loading the settings would otherwise leave the build in development mode.
process.env.NODE_ENV = 'production'
const installed = await loadSettings()
checkSettings(installed)

const folder = join(HERE, 'dist', process.argv.includes('--trial') ? 'trial' : 'app')
rmSync(folder, { recursive: true, force: true })
mkdirSync(folder, { recursive: true })
await build({
  root,
  logLevel: 'warn',
  plugins: [enterByBridge],
  build: { outDir: join(folder, 'www'), manifest: false },
})

// Capacitor finds the plugins in the package.json beside its configuration.
copyFileSync(join(HERE, 'package.json'), join(folder, 'package.json'))
writeFileSync(join(folder, 'capacitor.config.json'), JSON.stringify(configOf(installed), null, 2))
const capacitor = join(HERE, 'node_modules/@capacitor/cli/bin/capacitor')
for (const platform of ['android', 'ios'])
  execFileSync(process.execPath, [capacitor, 'add', platform], { cwd: folder, stdio: 'inherit' })

fitAndroid(join(folder, 'android'), installed)
fitIos(join(folder, 'ios'), installed)
fitPlugins()
await drawPictures(join(folder, 'android/app/src/main/res'))
await drawPictures(join(folder, 'ios/App/App/Assets.xcassets'))
console.log(`The projects are in ${folder}`)
