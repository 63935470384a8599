import type { Locator } from '@playwright/test'
import { expect, RECREATION, type App } from '../app'

export const SHOP_OFFICE = '/pages/merchantEnter/recreation'

export const openShop = (app: App, page: string, stored?: Record<string, unknown>) =>
  app.open(`${SHOP_OFFICE}/${page}`, { as: RECREATION, stored })

export const editorOf = (app: App, name: string) => app.top.getByRole('textbox', { name })

/** The order number on the first card that says `text`. */
export const numberOn = async (app: App, text: string) => /\d{14}/.exec((await app.card(text).textContent())!)![0]

export const addPicture = (app: App, control: string, within?: Locator) =>
  app.uploading(() => app.offerPictures(control, ['food-1'], within))

/** In the calendar that is open, or about to open. The days are of March 2027. */
export async function pickPeriod(app: App, first: number, last: number) {
  await expect(app.sheet).toContainText('选择日期')
  await app.pickDays(first, last)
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
