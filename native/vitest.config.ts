/*
 * Runs the native tests with `@` leading to the main app's sources, as the native modules import
 * them, and with fixed sample settings in the environment, among them two pairs of mini-program
 * accounts.
 */
import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('../src', import.meta.url)) } },
  test: {
    include: ['{src,scripts}/*.test.ts'],
    env: {
      VITE_MAIN_SERVICE: 'https://main.example/',
      VITE_PROCEEDS_SERVICE: 'https://proceeds.example/',
      VITE_APP_ID: 'example.vennora',
      VITE_WECHAT_ID: 'gh_own',
      VITE_WECHAT_APP_ID: 'wx0123',
      VITE_WECHAT_UNIVERSAL_LINK: 'https://links.example/app/',
      VITE_WECHAT_CODE_EXCHANGE: 'https://main.example/wechat/ids',
      VITE_MINI_PROGRAM_ACCOUNTS: 'wx_food:gh_food,wx_film:gh_film',
    },
  },
})
