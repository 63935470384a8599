/*
 * Holds the addresses of the hotel walks and their two ways in: openOffice opens an office page
 * with the hotel's login, while signInHotel goes through the login form.
 */
import { App, HOTEL } from '../app'

export const OFFICE = '/pages/merchantEnter/hotel'
export const HOME = `${OFFICE}/hotel-manage`
export const HUB = '/pages/tabBar/enter/index'

export const openOffice = (app: App, page = 'hotel-manage') => app.open(`${OFFICE}/${page}`, { as: HOTEL })

/** From the hub. */
export async function signInHotel(app: App, mobile: string, password = 'vennor888') {
  await app.tap('酒店管理')
  await app.at('/pages/login/manage-login', { type: '0' })
  await app.fillAll({ 请输入手机号: mobile, 请输入密码: password })
  await app.tap('立即登录')
  await app.at(HOME)
}
