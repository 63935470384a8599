import { expect, type App } from '../app'

export const HOTEL_PAGE = '/pages/main/hotel/details?id=1'
export const VENUE_PAGE = '/pages/recreation/details/index?id=721'

/** Keeps the hotel's offer of a VIP card out of the way. */
export const stored = { User_memberClose: [1] }

/** Opens a page on a phone that has nothing of the person before. */
export async function onOtherPhone(app: App, url: string, as?: string | string[]) {
  await app.leave()
  await app.page.evaluate(() => localStorage.clear())
  await app.open(url, { as, stored })
}

/** Pays the sample traveller's open order at the spa, and gives its number. */
export async function payAtSpa(app: App) {
  await app.tap('去支付', app.card('汤悦温泉水疗'))
  await app.pay()
  await app.sees('订单支付完成')
  return /\d{14}/.exec(await app.top.innerText())![0]
}

/** Answers the question for a mobile number, which an order has just asked. */
export async function bindNumber(app: App, mobile: string) {
  await app.answer('请先绑定手机号后操作')
  await app.fill('请输入手机号', mobile)
  await app.tap('获取验证码')
  await expect(app.sheet).toContainText('s后获取')
  await app.fill('请输入验证码', '123456')
  await app.tap('绑定')
}
