// What is shared from a page opens the same page on a friend's phone, and names whoever shared it.
import { expect, REGULAR, SUPPLIER, test, VIP } from '../app'
import { onOtherPhone, stored } from './steps'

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
  ['/pages/user/my-guest/push-details?id=1&type=2', '￥'],
  ['/pages/mall/goods-list/index?id=701', '英德红茶礼盒'],
  ['/pages/aggregationMall/index', '￥'],
  ['/pages/aggregationMall/list?navnum=3&cattype=1', '淘趣 红茶礼盒'],
]

for (const [url, shows] of pages)
  test(`a friend opens what was shared from ${url}`, async ({ app }) => {
    await app.open(url, { as: [VIP, SUPPLIER], stored })
    await app.sees(shows)
    const { path } = await app.share()
    expect(path).toMatch(/[?&]fk_user_id=1002\b/)
    await onOtherPhone(app, path.replace(/^\/?/, '/'), REGULAR)
    await app.at(url.split('?')[0]!)
    await app.sees(shows)
  })

test('a friend is shown the hotel order that they are asked to pay', async ({ app }) => {
  await app.open('/pages/user/my/allOrder', { as: REGULAR })
  await app.tap('去支付', app.card('广州'))
  await app.at('/pages/pay/hotel-confirm')
  const { OrderNumber } = app.query()
  const { title, path } = await app.share()
  expect(title).toBe('您的好友，请您代付订单')
  await onOtherPhone(app, path)
  await app.sees(OrderNumber!)
  await app.tap('代为支付')
  await app.answer('请在微信里面进行代支付')
})
