/*
 * Plays a seller who earns from what others buy: signing in, choosing a merchant or hotel, showing
 * codes and links, and collecting rewards. The workbench takes its current merchant and hotel from
 * `commerData` and `hotelData` in the storage, so most tests put these there and begin with the
 * choice made. Codes and links carry the seller's id, 1002 for the member used here, and
 * `shownCode` reads them off the screen. Several tests hold a reply back with `app.hold` and go on
 * meanwhile, to see that a late answer changes nothing it shouldn't.
 */
import { App, expect, HOTEL, RECREATION, REGULAR, test, VIP } from '../app'

const WORKBENCH = '/pages/merchant/list'
/**
 * Stored as the chosen merchant, it saves a test from going through the chooser. `iHotelId` names
 * the hotel bound to it.
 */
const SPA = { PoiID: 721, PoiName: '温泉', iHotelId: 1 }

/** What the code on screen carries. */
async function shownCode(app: App) {
  const picture = await app.top.getByRole('img', { name: '二维码' }).getAttribute('src')
  // The picture's address has the content in its `text` parameter, and `URLSearchParams` undoes
  // the encoding.
  return new URLSearchParams(picture!.split('?')[1]).get('text')!
}

test('a member signs in and shows a room code, whose booking credits them', async ({ app }) => {
  await app.open(WORKBENCH, { stored: { AppClientId: 'a-former-traveller' } })
  await app.at('/pages/merchant/login', { url: WORKBENCH })
  await app.fill('请输入手机号', VIP)
  await app.tapFor('获取验证码', '短信发送成功')
  await app.fill('请输入验证码', '123456')
  await app.top.getByRole('button', { name: '登录' }).click()
  await expect(app.sheet.getByRole('radio').first()).toBeVisible()
  const stored = await app.storage()
  expect(stored).toMatchObject({ phone: VIP, UserId: 1002, cityHistory: [expect.any(String)] })
  // What an earlier traveller left in the storage must not stay beside the new login.
  expect(stored).not.toHaveProperty('AppClientId')
  await app.sees('获取位置')

  await app.tap('关闭')
  await app.tap('客房')
  await app.tap('广州云栖江畔酒店')
  await app.tap('1晚')
  await app.pickDays(15, 17)
  await expect(app.card('雅致大床房')).toContainText('299.90（均价）')
  await app.lookAway()
  await expect(app.top).not.toContainText('获取位置')
  await app.tap('当面扫码', app.card('雅致大床房'))
  // From the 15th to the 17th are two nights: the average of 299.90 makes 599.8.
  await expect(app.sheet).toContainText('599.8元')
  const link = await shownCode(app)

  // The guest's own phone, which the service does not know as the member's.
  await app.open(link.split('#')[1]!, { as: REGULAR, stored: { DeviceNumber: 'another-phone' } })
  await app.sees('雅致大床房')
  await app.fill('请填写入住客户姓名', '林晓雨')
  await app.fill('请填写入住客户联系电话', '13512345678')
  await app.tap('预订')
  await app.pay()
  await app.at('/pages/main/hotel/payment-success')
  // Back to the member who showed the code: the booking was made and paid by somebody else, but
  // its reward belongs here.
  await app.open('/pages/merchant/getAward', { as: VIP })
  await app.sees(/未结算金额\s*18元/)
})

test('a city that is chosen for the one in which the user was located offers its merchants', async ({ app }) => {
  await app.open(WORKBENCH, { as: VIP })
  await expect(app.sheet.getByRole('radio').first()).toBeVisible()
  await app.tap('关闭')
  await app.tap('获取位置')
  await app.tap('广州')
  await expect(app.sheet.getByRole('radio').first()).toBeVisible()
  // Exactly two requests, in this order: one before a city was known, one for the city that was
  // chosen.
  expect(app.sent('HotelSalesManage/FindNeighFun').map(form => form.City)).toEqual(['', '广州'])
})

test("a refused or slow request never shows the former product's code or the former hotel's", async ({ app }) => {
  await app.open(WORKBENCH, { as: VIP, stored: { commerData: SPA } })
  await app.tap('当面扫码', app.card('云端双人下午茶'))
  expect(await shownCode(app)).toContain('presell-details/index?id=2&fk_scan_user_id=1002')
  await app.sheet.click()
  await app.refuse('HotelSalesManage/GetProductQRCode', '生成失败')
  await app.tap('当面扫码', app.card('夜场温泉门票'))
  await app.answer('生成失败')
  // Without any dialog, the code of the product shown before cannot be mistaken for the refused
  // one.
  await expect(app.top.getByRole('dialog')).toHaveCount(0)

  // The merchant's bound hotel is chosen without a tap.
  await app.tap('会员卡')
  // The id of 1 is the merchant's `iHotelId`.
  expect(await shownCode(app)).toContain('vipshow=1&id=1&fk_share_id=1002')
  await app.tap('切换酒店')
  // Both requests must be out before the hold is set. Otherwise it could catch one of them instead
  // of the one for the new hotel.
  await expect.poll(() => app.sent('HotelSalesManage/CreateQrCode')).toHaveLength(2)
  const release = await app.hold('HotelSalesManage/CreateQrCode')
  await app.tap('广州榕荫里精品酒店')
  // The old code has to go as soon as another hotel is chosen, not when the new code arrives.
  await expect(app.top.getByRole('img', { name: '二维码' })).toHaveCount(0)
  await release()
  await app.tap('点击分享至好友')
  await app.at('/pages/main/hotel/details', { id: '2', vipshow: '1', fk_share_id: '1002' })
})

test('favourites are kept, and links and card codes carry the member', async ({ app, page, context }) => {
  // Without these permissions the browser would not let the test read the clipboard.
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  const copied = () => page.evaluate(() => navigator.clipboard.readText())
  await app.open(WORKBENCH, { as: VIP, stored: { commerData: SPA } })
  // The first favourite is still on its way when the second succeeds. Its late reply must leave
  // both marked, which the two cards under 收藏 show.
  const release = await app.hold('HotelSalesManage/AddFunProductFavoritesAsync')
  await app.tap('收藏', app.card('云端双人下午茶'))
  await app.tapFor('收藏', '收藏成功~', app.card('夜场温泉门票'))
  await release()
  await expect(app.card('云端双人下午茶').getByRole('button', { name: '收藏', pressed: true })).toBeVisible()
  await app.tap('收藏')
  await expect(app.cards).toHaveCount(2)
  await app.tapFor('收藏', '已取消收藏~', app.card('云端双人下午茶'))
  await expect(app.cards).toHaveCount(1)

  // Only a merchant without favourites shows its other products.
  await app.tap('切换商户')
  await app.tap('跃动健身（天河店）')
  await expect(app.card('私教体验课')).toBeVisible()
  await app.tap('收藏')
  await app.sees('请切换商家进行产品收藏')
  await app.tap('切换商户')
  await app.tap('汤悦温泉水疗')
  await expect(app.cards).toHaveCount(1)

  await app.tapFor('复制链接', '复制成功')
  expect(await copied()).toMatch(
    /^夜场温泉门票http.*\/#\/pages\/recreation\/details\/index\?id=721&productId=7213&fk_scan_user_id=1002$/,
  )
  await app.tap('生成海报')
  // The wait starts before the press, because a download that begins earlier would be missed.
  const download = page.waitForEvent('download')
  // The poster is saved by a long press, hence the delay of 700 milliseconds.
  await app.sheet.getByAltText('二维码').click({ delay: 700 })
  await download
  await app.tap('点击复制文字')
  // Polls because the earlier link is still in the clipboard until the new text replaces it. The
  // seller's id goes by another name here than in the copied link.
  await expect
    .poll(copied)
    .toMatch(/^夜场温泉门票，更多活动产品直达商城购买 http.*id=721&productId=7213&fk_user_id=1002，【.+】官方直营$/)
  await app.back()
  await app.tapFor('收藏', '已取消收藏~', app.card('夜场温泉门票'))
  await app.sees('请切换商家进行产品收藏')
  await app.tap('切换商户')
  await app.tap('汤悦温泉水疗')
  await expect(app.card('夜场温泉门票').getByRole('button', { name: '收藏', pressed: false })).toBeVisible()

  await app.tap('期卡')
  await app.tap('当面扫码', app.card('温泉月卡'))
  await expect(app.sheet).toContainText('699元')
  expect(app.sent('LimitedTimeMembershipCard/GetLimitedTimeMembershipCardQrCode')).toMatchObject([
    { Id: '2', iFunId: '721', iSaleUserId: '1002' },
  ])
})

test("a hotel's codes need its login, and a scanned voucher is redeemed with the venue's", async ({ app }) => {
  await app.open('/pages/merchant/manage', { as: [VIP, RECREATION, HOTEL] })
  await app.tap('二维码管理')
  await app.tapFor('生成二维码', '请选择二维码类型')
  await app.tap('押金二维码生成')
  await app.tapFor('生成二维码', '请先登录商家管理后操作')
  // The hotel's login is already stored, so its back office opens without asking for a password.
  await app.at('/pages/merchantEnter/hotel/hotel-manage')
  await app.sees('广州云栖江畔酒店')
  await app.back()
  await app.tap('生成二维码')
  expect(await shownCode(app)).toContain('/pages/main/hotel/guarantee-money?id=1')
  await app.back()
  await app.tap('链接二维码生成')
  await app.tapFor('生成二维码', '请输入需生成二维码的链接')
  await app.fill('请输入需生成二维码的链接', 'https://example.com/menu')
  await app.tap('生成二维码')
  // A link typed by hand goes into the code as it is, with no seller's id added.
  expect(await shownCode(app)).toBe('https://example.com/menu')
  await app.back()
  await app.tap('关闭')

  const { ManageToken, pushPresellToken } = await app.storage()
  // The check at the end says something only if the two logins differ at this point.
  expect(ManageToken).not.toBe(pushPresellToken)
  await app.tap('扫码核销')
  // Typing into this box takes the place of a scan. The code names another host, and only its
  // route counts.
  await app.modal
    .getByRole('textbox')
    .fill('https://host/#/pages/merchantEnter/recreation/presell-manage-details?id=88')
  await app.modal.getByRole('button').last().click()
  await app.at('/pages/merchantEnter/recreation/presell-manage-details', { id: '88' })
  // The voucher belongs to the venue, so its token has to replace the hotel's. The change may
  // follow the page, hence the poll.
  await expect.poll(() => app.storage()).toMatchObject({ ManageToken: pushPresellToken })
})

test('a seller that was chosen by hand stays on every tab, and the other kind follows it', async ({ app }) => {
  // `iFunId` binds this hotel to merchant 721, the one stored beside it.
  const hotelData = { pk_id: 1, name: '广州云栖江畔酒店', iFunId: 721 }
  await app.open(WORKBENCH, { as: VIP, stored: { commerData: SPA, hotelData } })
  const choose = async (kind: string, name: string) => {
    await app.tap(`切换${kind}`)
    await app.tap(name)
  }
  await app.sees('云端双人下午茶')
  await choose('商户', '跃动健身（天河店）')
  await app.tap('期卡')
  // The merchant chosen by hand stays, although the stored hotel is bound to another.
  await expect(app.card('健身季卡')).toBeVisible()

  await app.tap('客房')
  await choose('酒店', '广州云栖江畔酒店')
  await app.tap('期卡')
  // Choosing the hotel takes the merchant along: its `iFunId` of 721 leads from the gym back to
  // the spa.
  await expect(app.card('温泉月卡')).toBeVisible()

  await app.tap('客房')
  await choose('酒店', '广州榕荫里精品酒店')
  await app.tap('会员卡')
  await expect(app.top.getByRole('img', { name: '二维码' })).toBeVisible()
  // A single request, for the new hotel. None may go out for the former one first.
  expect(app.sent('HotelSalesManage/CreateQrCode')).toMatchObject([{ HotelId: '2' }])
})

test('a reward that was withdrawn is offered no more', async ({ app }) => {
  await app.open('/pages/merchant/getAward', { as: REGULAR })
  // The amount has to begin with a digit other than 0, or the zero at the end would prove nothing.
  await app.sees(/可领取奖励\s*￥[1-9]/)
  await app.top.getByRole('button', { name: '领取奖励' }).click()
  await app.tap('提现到微信')
  await app.tap('全部提现')
  await app.tap('申请提现至微信钱包')
  await app.answer('提现申请已提交')
  await app.back()
  await app.back()
  await app.sees(/可领取奖励\s*￥0/)
})

test('a late list of hotels changes neither the hotel nor the dates that were chosen meanwhile', async ({ app }) => {
  await app.open(WORKBENCH, { as: VIP, stored: { commerData: SPA } })
  await app.tap('客房')
  await app.sees('雅致大床房')
  await app.tap('切换酒店')
  await app.tap('广州榕荫里精品酒店')

  const release = await app.hold('HotelSalesManage/Select')
  await app.tap('切换酒店')
  // They may be those of another city.
  await expect(app.sheet.getByRole('radio')).toHaveCount(0)
  await app.tap('关闭')
  await app.tap('1晚')
  await app.pickDays(15, 17)
  // The average price shows that the rooms for the new dates have arrived, so the requests counted
  // next are complete.
  await app.sees('（均价）')
  const { length } = app.sent('Hotel/RoomList')
  await release()
  // `length` is the index of the first request after the release. It must still name the hotel and
  // the first day that were chosen while the list was late.
  await expect.poll(() => app.sent('Hotel/RoomList')[length]).toMatchObject({ HotelId: '2', StartDate: '2027-03-15' })
})

test('products that fail to load under another page stay silent, and are asked for again on the return', async ({
  app,
}) => {
  const PRODUCTS = 'HotelSalesManage/GetProducts'
  await app.open(WORKBENCH, { as: VIP, stored: { commerData: SPA } })
  await app.sees('云端双人下午茶')
  const { length } = app.sent(PRODUCTS)
  await app.refuse(PRODUCTS, '系统繁忙')
  // The refusal is kept back until another page covers the workbench, where its message would only
  // disturb.
  const release = await app.hold(PRODUCTS)
  await app.tap('收藏')
  await app.tap('领取奖励')
  await release()
  await app.sees('未结算金额')
  await expect(app.modal).toBeHidden()
  await app.back()
  await app.sees('暂无收藏产品')
  await expect(app.modal).toBeHidden()
  // Two more than before: the refused request and the one made on the return.
  expect(app.sent(PRODUCTS)).toHaveLength(length + 2)

  await app.refuse(PRODUCTS, '系统繁忙')
  await app.tap('新品')
  await app.answer('系统繁忙')
  // The tab is open already, but after a failure a second tap on it has to ask again.
  await app.tap('新品')
  await app.sees('云端双人下午茶')
})

test('a token in a link signs in only after a yes, and returns only to a page of the app', async ({ app }) => {
  // Gets a real token from the sandbox, which the link then carries.
  const { LoginUserToken } = await app.sandbox<{ LoginUserToken: string }>('control/sign-in', { mobile: VIP })
  const link = `/pages/merchant/login?${new URLSearchParams({ LoginUserToken, url: 'https://example.com' })}`
  await app.open(link)
  await app.answer('是否登录账号', '取消')
  await app.sees('欢迎再次回来~')
  // Until the question is answered with a yes, the token must not reach the storage.
  expect(await app.storage()).not.toHaveProperty('LoginUserToken')

  await app.open(link)
  await app.answer('是否登录账号')
  // The link asked for an outside address as the next page, and the workbench opens in its place.
  await app.at(WORKBENCH)
  expect(await app.storage()).toMatchObject({ LoginUserToken, UserId: 1002 })
})

test('somebody else who signs in gets the workbench, not what the former one had open', async ({ app }) => {
  // The token is no longer valid, so the page gives way to the login form, which remembers where
  // the member was.
  await app.open('/pages/merchant/getAward', { as: VIP, stored: { LoginUserToken: 'ended' } })
  await app.at('/pages/merchant/login', { url: '/pages/merchant/getAward' })
  await app.fill('请输入手机号', REGULAR)
  await app.tapFor('获取验证码', '短信发送成功')
  await app.fill('请输入验证码', '123456')
  await app.top.getByRole('button', { name: '登录' }).click()
  // The number that signed in is not the member's, so the remembered page is dropped in favour of
  // the workbench.
  await app.at(WORKBENCH)
})
