import type { Locator } from '@playwright/test'
import { expect, RECREATION, type App } from '../app'

export const SHOP = '/pages/merchantEnter/recreation'

export const openShop = (app: App, page: string, stored?: Record<string, unknown>) =>
  app.open(`${SHOP}/${page}`, { as: RECREATION, stored })

export const editorOf = (app: App, name: string) => app.top.getByRole('textbox', { name })

/** The order number on the first card that says `text`. */
export const numberOn = async (app: App, text: string) => /YL\d+/.exec((await app.card(text).textContent())!)![0]

async function offerFile(app: App, control: string, within?: Locator) {
  const chooser = app.page.waitForEvent('filechooser')
  await app.tap(control, within)
  await (await chooser).setFiles('sandbox/pictures/food-1.jpg')
}

async function uploading(app: App, steps: () => Promise<void>) {
  const uploaded = app.page.waitForResponse(/base\/upload/i)
  await steps()
  await (await uploaded).finished()
  await expect(app.mask).toHaveCount(0)
}

export const addPicture = (app: App, control: string, within?: Locator) =>
  uploading(app, () => offerFile(app, control, within))

/** In the cropper that is open, or about to open. */
export async function cropPicture(app: App) {
  await expect(app.sheet).toContainText('裁剪图片')
  await offerFile(app, '选择图片')
  await uploading(app, () => app.tap('确定'))
}

/** In the calendar that is open, or about to open. The days are of March 2027. */
export async function pickPeriod(app: App, first: number, last: number) {
  await expect(app.sheet).toContainText('选择日期')
  for (const text of [`2027年3月${first}日`, `2027年3月${last}日`, '完成']) await app.tap(text)
}

/** Approves the newest product of a list on the desk, and gives its id. */
export async function approveNewest(app: App, list: 'Presell/PList' | 'Fun/FunProuctList') {
  const loaded = app.page.waitForResponse(response => response.url().endsWith(list))
  await openShop(app, `product-control?current=${list === 'Presell/PList' ? 2 : 1}`)
  const [{ pk_id, fun_product_id }] = (await (await loaded).json()).Data
  await expect(app.card(/./)).toContainText('审核中')
  await app.desk(pk_id ? `YP${pk_id}` : `CP${fun_product_id}`, '通过')
  return String(pk_id ?? fun_product_id)
}
