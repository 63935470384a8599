import type { Locator } from '@playwright/test'
import { App, expect } from '../app'

export const AREA = '/pages/gatherProceeds'
export const PARTNER_HOME = `${AREA}/partnership/earnings`
export const SHOP_HOME = `${AREA}/commercial/earnings`

/** Answers the next call in the sandbox's place, as the payment-code service does. */
export const replyData = (app: App, path: string, data: unknown) =>
  app.intercept(path, route => route.fulfill({ json: { StatusCode: 0, data } }))

/** Whether nothing lies over its foot. */
export const isInSight = (part: Locator) =>
  part.evaluate(element => {
    const { x, width, bottom } = element.getBoundingClientRect()
    return element.contains(document.elementFromPoint(x + width / 2, bottom - 2))
  })

/** By its role: the row's label reads the same. */
export const slot = (app: App, name: string) => app.top.getByRole('button', { name, exact: true })

export async function fillSlots(app: App, ...names: string[]) {
  for (const name of names) {
    await app.offerPictures(slot(app, name))
    await expect(slot(app, name).locator('img')).toHaveAttribute('src', /^\/proceeds\/uploads\//)
  }
}

/** Fills in the number, its code and the password "secret". */
export async function enterCredentials(app: App, phone: string) {
  await app.fill('请输入手机号码', phone)
  await app.tap('获取验证码')
  await app.sees('s后获取')
  await app.fillAll({ 请输入验证码: '123456', 请输入密码: 'secret', 请再次输入密码: 'secret' })
}

export async function signInWith(app: App, phone: string, password: string) {
  await app.top.getByPlaceholder(/^请输入手机号/).fill(phone)
  await app.fill('请输入密码', password)
  await app.top.getByRole('button', { name: '登录', exact: true }).click()
}

/** Opens the link that the desk lists under this title, as the phone that scans the code would. */
export async function followCode(app: App, title: string) {
  await app.page.goto('/sandbox/desk')
  await app.page.locator('form').filter({ hasText: title }).getByRole('link').click()
}
