import { fileURLToPath } from 'node:url'
import tailwind from '@tailwindcss/vite'
import vue from '@vitejs/plugin-vue'
import { defineConfig, type Plugin } from 'vitest/config'
import { iconsWithScripts } from './scripts/icons.ts'

/** Vant's styles come without a layer and would so beat every Tailwind utility. */
const layerVant: Plugin = {
  name: 'layer-vant',
  enforce: 'pre',
  transform: (css, id) => (/\/vant\/.+\.css($|\?)/.test(id) ? `@layer vant{${css}}` : undefined),
}

export default defineConfig({
  base: './',
  plugins: [layerVant, vue({ features: { optionsAPI: false } }), tailwind(), iconsWithScripts],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  // Servers that run side by side must not share a cache.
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
  build: { manifest: true },
  test: { include: ['{src,sandbox}/**/*.test.ts'], env: { TZ: 'Asia/Shanghai' } },
})
