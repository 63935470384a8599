import { App, expect, HOTEL } from '../app'

export const OFFICE = '/pages/merchantEnter/hotel'
export const HOME = `${OFFICE}/hotel-manage`
export const HUB = '/pages/tabBar/enter/index'

export const openOffice = (app: App, page = 'hotel-manage') => app.open(`${OFFICE}/${page}`, { as: HOTEL })
export const cards = (app: App) => app.top.locator('.cards > article')
export const field = (app: App, placeholder: string) => app.top.getByPlaceholder(placeholder, { exact: true })
export const doubleTap = (app: App, name: string, within = app.top) =>
  within.getByRole('button', { name, exact: true }).last().dblclick()

/** In the cropper, which is open or about to open. */
export async function cropPicture(app: App) {
  await expect(app.sheet).toContainText('裁剪图片')
  const uploaded = app.page.waitForResponse(/base\/upload/i)
  const chooser = app.page.waitForEvent('filechooser')
  await app.tap('选择图片')
  await (await chooser).setFiles('sandbox/pictures/room-1.jpg')
  await app.tap('确定')
  await uploaded
  await expect(app.mask).toHaveCount(0)
}

/** From the hub. */
export async function signInHotel(app: App, mobile: string, password = 'vennor888') {
  await app.tap('酒店管理')
  await app.at('/pages/login/manage-login', { type: '0' })
  await app.fillAll({ 请输入手机号: mobile, 请输入密码: password })
  await app.tap('立即登录')
  await app.at(HOME)
}
