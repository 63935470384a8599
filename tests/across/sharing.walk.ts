// What is shared from a page opens the same page on a friend's phone, and names whoever shared it.
import { expect, REGULAR, SUPPLIER, test, VIP } from '../app'
import { onOtherPhone, stored, VENUE_PAGE } from './steps'

const pages: [url: string, shows: string | RegExp][] = [
  ['/pages/tabBar/home/index', '推荐酒店'],
  ['/pages/tabBar/home/MT_Index', '美团联盟'],
  ['/pages/recreation/home/index', '汤悦温泉水疗'],
  ['/pages/recreation/details/index?id=722', '跃动健身'],
  ['/pages/recreation/presell-details/index?id=5', '高空双人下午茶'],
  ['/pages/airTicket/home/index', 'Vennor机票出行'],
  ['/pages/travelAround/list', '已售'],
  ['/pages/travelAround/detail?id=104', '￥'],
  ['/pages/ticketPackage/detail?id=742', '双月湾听海度假酒店'],
  ['/pages/travel/attractions-tickets/details?id=822&type=1&ProductType=2', '深圳欢乐海岸乐园'],
  ['/pages/user/my-guest/push-details?id=1&type=2', '￥'],
  ['/pages/mall/goods-list/index?id=701', '英德红茶礼盒'],
  ['/pages/aggregationMall/index', '￥'],
  ['/pages/aggregationMall/list?navnum=3&cattype=1', '淘趣 红茶礼盒'],
]

// The same text is looked for on both phones, first to be sure that the page has loaded before it
// is shared, then to see that the friend gets the same thing.
for (const [url, shows] of pages)
  test(`a friend opens what was shared from ${url}`, async ({ app }) => {
    await app.open(url, { as: [VIP, SUPPLIER], stored })
    await app.sees(shows)
    const { path } = await app.share()
    // The parameter must be there under its full name, and the word boundary keeps a longer number
    // such as 10021 from passing.
    expect(path).toMatch(/[?&]fk_user_id=1002\b/)
    // The shared path may come with or without a leading slash. The pattern matches in either
    // case, so exactly one slash stands in front afterwards.
    await onOtherPhone(app, path.replace(/^\/?/, '/'), REGULAR)
    const [page, query] = url.split('?')
    // Built from the first address and not from the shared one, so a parameter lost in sharing is
    // noticed. `id=1&type=2` becomes id '1' and type '2'; an address without a query gives an
    // empty object.
    await app.at(page!, Object.fromEntries(new URLSearchParams(query)))
    await app.sees(shows)
  })

test('a browser hands on the page’s own link, by its sheet or else by the clipboard', async ({
  app,
  context,
  page,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await app.open('/pages/tabBar/home/index', { as: VIP })
  // Anchored at both ends: nothing may stand before the origin or follow the sharer's number.
  const link = new RegExp(`^${new URL(page.url()).origin}/#/pages/tabBar/home/index\\?fk_user_id=1002$`)
  const copied = '链接已复制，可发送给朋友'

  // What the browser's sheet does, as source text for the page, and the message that must follow.
  // A sheet that succeeds, is dismissed or is already open leaves the app silent. One that is
  // forbidden or does not exist makes it copy the link.
  for (const [sheet, says] of [
    ['async card => { shared = card }', undefined],
    ['async () => { throw new DOMException("", "AbortError") }', undefined],
    ['async () => { throw new DOMException("", "InvalidStateError") }', undefined],
    ['async () => { throw new DOMException("", "NotAllowedError") }', copied],
    ['undefined', copied],
  ] as const) {
    // Emptying the clipboard first keeps a link from an earlier round from passing for this one's.
    await page.evaluate(`navigator.clipboard.writeText('').then(() => { navigator.share = ${sheet} })`)
    await app.tap('分享')
    if (says) await app.says(says)
    else expect(await app.toasts()).toEqual([])
    // Checked in the silent rounds too: where no message is due, the clipboard must still be
    // empty.
    expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(says ? link : /^$/)
  }
  // Only the first round's sheet sets `shared`, so its card is still there after the others.
  expect(await page.evaluate('shared')).toEqual({ title: 'Vennor就订 轻松搞定', url: expect.stringMatching(link) })
})

test('goods that have not come are not shared', async ({ app }) => {
  await app.refuse('ManageUser/VipDetail', '商品已下架')
  await app.open('/pages/mall/details/index?id=2', { as: VIP })
  await app.sees('商品已下架')
  // With the product refused there is nothing to hand on, so no card may be made, and a message
  // says so.
  expect(await app.share()).toBeUndefined()
  await app.says('暂时无法分享，请稍后再试')
})

// The two longer queries name another product, which could find its way into the copied link in
// place of the one on screen.
for (const [way, query] of [
  ['by itself', ''],
  ['by the code of another product', '&productId=7212&fk_scan_user_id=1001'],
  ['by a shared link to another product', '&productId=7212&fk_user_id=1001'],
] as const)
  test(`on a venue’s page that was opened ${way}, a link is copied to the product in sight`, async ({
    app,
    context,
    page,
  }) => {
    await context.grantPermissions(['clipboard-read', 'clipboard-write'])
    await app.reply('Activity/GetNotReceiveCouponAsync', [], Infinity)
    await app.open(VENUE_PAGE + query, { as: VIP })
    // Arriving with a product in the address opens something that must be closed before another
    // one can be tapped.
    if (query) await app.tap('关闭')
    await app.tap('夜场温泉门票')
    await app.tap('生成海报')
    await app.tapFor('复制链接', '复制成功')
    const copied = await page.evaluate(() => navigator.clipboard.readText())
    // What follows the hash is the app's own address: from an origin with `#/pages/x?y=1` behind
    // it, `/pages/x?y=1` is left.
    await onOtherPhone(app, copied.split('#')[1]!, REGULAR)
    await expect(app.top.getByRole('dialog', { name: '套餐说明' })).toContainText('夜场温泉门票')
  })

test('a friend is shown the hotel order that they are asked to pay', async ({ app }) => {
  await app.open('/pages/user/my/allOrder', { as: REGULAR })
  await app.tap('去支付', app.card('广州'))
  await app.at('/pages/pay/hotel-confirm')
  // Read before sharing, as the sharer's page knows it. The friend must then see this very number.
  const { OrderNumber } = app.query()
  const { title, path } = await app.share()
  expect(title).toBe('您的好友，请您代付订单')
  await onOtherPhone(app, path)
  await app.sees(OrderNumber!)
  await app.tap('代为支付')
  await app.answer('请在微信里面进行代支付')
})
