import { defineConfig } from '@playwright/test'
import { chromiumPath } from './scripts/chromium'

const PORT = process.env.PORT ?? '4173'

export default defineConfig({
  testDir: 'tests',
  testMatch: '**/*.walk.ts',
  outputDir: `test-results/${PORT}`,
  fullyParallel: true,
  workers: '75%',
  forbidOnly: !!process.env.CI,
  timeout: 60_000,
  expect: { timeout: 10_000 },
  reporter: 'dot',
  use: {
    baseURL: `http://localhost:${PORT}`,
    launchOptions: {
      executablePath: chromiumPath(),
      slowMo: Number(process.env.SLOW ?? 0),
      // A walk never leaves the machine, whatever build it meets on its port.
      args: ['--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE localhost'],
    },
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    actionTimeout: 15_000,
    screenshot: 'only-on-failure',
  },
  webServer: {
    // SOURCES=1 walks the sources instead of a build, and so also catches Vue's warnings.
    command: process.env.SOURCES ? 'npm start' : 'npm run preview',
    env: { PORT, WALKING: '1', TZ: 'Asia/Shanghai' },
    port: Number(PORT),
    timeout: 120_000,
  },
})
