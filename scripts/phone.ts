import type { AddressInfo } from 'node:net'
import { chromium, type Page } from '@playwright/test'
import { build } from 'vite'
import { chromiumPath } from './chromium'
import './install-chromium'
import { serve } from './serve'

/** Builds the app, serves it with the sandbox, and hands `measure` a phone-sized page of a traveller past the guide, who also runs a hotel. */
export async function onPhone(measure: (page: Page) => Promise<void>) {
  process.env.WALKING = '1'
  await build({ logLevel: 'warn' })
  const { server } = await serve(0, true)
  const browser = await chromium.launch({ executablePath: chromiumPath() })
  try {
    const baseURL = `http://localhost:${(server.address() as AddressInfo).port}`
    const page = await browser.newPage({
      baseURL,
      viewport: { width: 390, height: 844 },
      isMobile: true,
      hasTouch: true,
    })
    const session = await (await page.request.get('/sandbox/control/sign-in?mobile=13800138000,13700000000')).json()
    await page.goto('/favicon.svg')
    await page.evaluate(
      stored => Object.entries(stored).forEach(([key, value]) => localStorage.setItem(key, JSON.stringify(value))),
      { ...session, 'first-open': '开启' },
    )
    await measure(page)
  } finally {
    await browser.close()
    server.close()
  }
}
