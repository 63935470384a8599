import { fileURLToPath } from 'node:url'
import tailwind from '@tailwindcss/vite'
import vue from '@vitejs/plugin-vue'
import { defineConfig, type Plugin } from 'vitest/config'
import { iconsWithScripts } from './scripts/icons.ts'
import { ownText } from './scripts/ownText.ts'
import { nameServices, roots } from './scripts/services.ts'

/** Vant's styles come without a layer and would so beat every Tailwind utility. */
const layerVant: Plugin = {
  name: 'layer-vant',
  enforce: 'pre',
  transform: (css, id) => (/\/vant\/.+\.css($|\?)/.test(id) ? `@layer vant{${css}}` : undefined),
}

/** Most of the start's script runs at once. This first line has Chromium compile it while it arrives, off the main thread. */
const compileAhead: Plugin = {
  name: 'compile-ahead',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle))
        if (file.type === 'chunk' && file.isEntry) file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
    },
  },
}

/**
 * What walks the app by itself orders rooms and has SMS sent. It sets `WALKING`, and so gets only the sandbox, and a
 * build of its own beside the one that goes online.
 */
const walking = !!process.env.WALKING
const exported = Object.keys(roots).filter(name => process.env[name])
if (walking && exported.length) throw new Error(`Only the sandbox may be walked: unset ${exported.join(' and ')}.`)

export default defineConfig({
  base: './',
  envDir: walking || process.env.VITEST ? false : undefined,
  plugins: [
    nameServices,
    layerVant,
    vue({ features: { optionsAPI: false }, template: { compilerOptions: { nodeTransforms: [ownText] } } }),
    tailwind(),
    iconsWithScripts,
    compileAhead,
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  // Walks that run side by side have a `PORT` each, and must not share a cache.
  cacheDir: `node_modules/.vite/${process.env.PORT ?? 'default'}`,
  optimizeDeps: {
    noDiscovery: true,
    include: [
      'vue',
      'pinia',
      'big.js',
      'dompurify',
      'gcoord',
      '@vant/area-data',
      'cropperjs',
      'squire-rte',
      'uqr',
      'crypto-es',
    ],
  },
  build: {
    // Only `scripts/size.ts` reads it, and it lists the source's paths.
    manifest: walking,
    outDir: walking ? 'test-results/app' : 'dist',
    // An older phone's web view reads no `@media (width < …)`. Safari stands beside it for its prefixes.
    cssTarget: ['chrome103', 'safari16.4'],
    // A browser too old to load ahead loads when it is time.
    modulePreload: { polyfill: false },
  },
  test: {
    include: ['{src,sandbox}/**/*.test.ts'],
    env: { TZ: 'Asia/Shanghai' },
    // A busy machine is slow, not wrong.
    testTimeout: 30_000,
    // A newer Node.js has a `localStorage` of its own, which would keep out the one that the tests bring.
    execArgv: ['--no-experimental-webstorage'].filter(flag => process.allowedNodeEnvironmentFlags.has(flag)),
  },
})
