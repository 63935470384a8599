/*
 * Walks through a supplier's storefront in the browser. A link with an id opens it, and storage
 * then holds the visit as groupId and groupRegion until the home tab or a start elsewhere ends it.
 * The tests drive the page through the app fixture and compare the screen with what was stored,
 * shared or sent to the services.
 */
import { expect, REGULAR, test, VIP } from '../app'

const STOREFRONT = '/pages/main/supplier/hotel-list'

test('a visitor signs in, lands on the storefront again and books; the home tab ends that', async ({ app, page }) => {
  // The link's fk_user_id replaces the stored SaleUserId: 5 becomes the string '1001'.
  await app.open(`${STOREFRONT}?id=701&fk_user_id=1001`, { stored: { SaleUserId: 5 } })
  await expect(app.card('广州云栖江畔酒店')).toContainText('推荐奖励')
  expect(await app.storage()).toMatchObject({ groupRegion: 1, groupId: '701', SaleUserId: '1001' })
  await app.tap('美团外卖')
  await app.at('/pages/login/user-login')
  await app.back()
  await app.tap('我的')
  // A reload clears the page's memory, so the return to storefront 701 after signing in cannot
  // depend on it.
  await page.reload()
  await app.tap('请登录/注册')
  await app.signIn(VIP)
  await app.at(STOREFRONT, { id: '701' })

  await app.tap('广州云栖江畔酒店')
  await app.tap('预订', app.card('雅致大床房'))
  await app.fill('请填写入住客户姓名', '林晓雨')
  await app.fill('请填写入住客户联系电话', '13512345678')
  await app.tap('预订')
  await app.pay()
  await app.at('/pages/main/hotel/payment-success')

  await app.goTo('/pages/tabBar/home/index')
  await app.sees('推荐酒店')
  expect(await app.storage()).not.toHaveProperty('groupRegion')
})

test('a later start elsewhere ends the visit to a storefront', async ({ app }) => {
  await app.open(`${STOREFRONT}?id=701`)
  await expect(app.card('广州云栖江畔酒店')).toBeVisible()
  await app.open('/pages/user/my/promotion-code')
  await app.signIn(VIP)
  await app.at('/pages/user/my/promotion-code')
})

test('a storefront that lay open overnight offers the new day', async ({ app, page }) => {
  await app.open(`${STOREFRONT}?id=701`)
  await app.sees('03月10日')
  // The storefront is not opened again. Only the clock moves on, and after lookAway the stay has
  // to read 11 to 12 March.
  await page.clock.setSystemTime('2027-03-11T09:00:00+08:00')
  await app.lookAway()
  await app.sees(/03月11日.*03月12日/)
})

for (const [path, query] of [
  [STOREFRONT, 'id=701'],
  ['/pages/main/supplier/store', 'hotel=1&id=701'],
] as const)
  test(`${path} is passed on with the name of its sharer`, async ({ app, page }) => {
    const cards: unknown[] = []
    await page.exposeFunction('shared', (facility: string, card: unknown) => facility === 'share' && cards.push(card))
    await app.open(`${path}?${query}`, { as: VIP })
    await page.evaluate('window.VennoraNative = { call: shared }')
    await app.tap('分享')
    // The sharer's id goes in front of the page's own query, which must survive whole:
    // fk_user_id=1002, then id=701.
    await expect.poll(() => cards).toMatchObject([{ id: 'gh_vennora', path: `${path}?fk_user_id=1002&${query}` }])
  })

test("a late position by address does not replace the phone's own", async ({ app }) => {
  const release = await app.hold('Home/GetIP')
  await app.open(`${STOREFRONT}?id=702`, { as: REGULAR })
  await expect(app.cards).toHaveCount(5)
  await release()
  await app.tap('美食林')
  await app.at('/pages/outerLink/filmlink')
  await app.back()
  await expect(app.top).not.toContainText(/定位中|人消费/)
  // A second request for page 0 would mean that the late reply had started the list again.
  expect(app.sent('Hotel/NearUserBySupplierId').filter(form => form.page === '0')).toHaveLength(1)
})

test('a store’s star choice filters the search, not its own list, and the former referrer stays', async ({ app }) => {
  await app.open('/pages/main/supplier/store?id=701&hotel=1&fk_user_id=1002', { stored: { SaleUserId: 5 } })
  await expect(app.cards).toHaveCount(10)
  await app.tap('星级 、价格')
  await app.tap('五星/豪华')
  await app.tap('确定')
  await app.tap('酒店查询')
  await expect.poll(() => app.sent('Hotel/select')[0]).toMatchObject({ HotelLevel: '5' })
  // Still the one request from the opening, so the star choice did not reload the store's own
  // list.
  expect(app.sent('Hotel/NearUser')).toHaveLength(1)
  const stored = await app.storage()
  expect(stored.SaleUserId).toBe(5)
  expect(stored).not.toHaveProperty('groupRegion')
})
