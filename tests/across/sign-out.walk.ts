/*
 * Checks what one traveller's use of the app leaves for the next. The first test fills the storage
 * in one long run, makes sure that personal entries are there, signs out and expects none but the
 * impersonal ones to remain. The other two let a login run out, by a token that is no longer good
 * and by ending the sessions at the service. Somebody else then signs in, in the same tab or in a
 * second one, and must find nothing of the former.
 */
import { App, expect, REGULAR, test, VIP } from '../app'

/** What may outlast a traveller: caches of the service's own lists, and marks of the phone and the storefront. */
const IMPERSONAL = `auth first-open buyload Hotel_facility tencentId groupRegion groupId cityKey cityList
  circumCityKey circumCityList hotCityList`.split(/\s+/)

/** Moves on within the same run of the app. */
async function goTo(app: App, url: string) {
  await app.goTo(`/pages/${url}`)
  // Waits for the arrival, so that the next tap does not hit the page that is being left. The
  // query is cut off, as only the path is compared.
  await app.at(`/pages/${url.split('?')[0]}`)
}

/**
 * Types the keyword but does not submit it. The caller does so, by a tap on a result or on 搜索.
 */
async function search(app: App, page: string, placeholder: string, keyword: string) {
  await goTo(app, page)
  await app.fill(placeholder, keyword)
}

test('after a day in every area, a sign-out leaves nothing of the traveller', async ({ app }) => {
  // Triples the time limit, which the long way through the areas needs.
  test.slow()
  await app.open('/pages/login/user-login')
  await app.signIn(VIP)
  await app.sees('推荐酒店')

  await app.tap('周边美食')
  await app.tap('广州')
  await app.top.getByRole('button', { name: '深圳' }).first().click()
  await app.tap('汤悦温泉水疗 单人温泉票')
  await app.tap('立即抢购')
  await app.fillAll({ 请输入姓名: '陈一帆', 请输入联系电话: VIP })
  await app.top.getByRole('checkbox').click()
  await app.tap('提交订单')
  await app.pay()
  await app.sees('返回订单列表')

  await goTo(app, 'tabBar/home/index')
  await app.tap('去哪儿机票')
  await app.tap('北京')
  await app.tap('成都')
  await app.tap('搜索')
  await app.sees('18:15')

  await goTo(app, 'tabBar/home/index')
  // The sequence matters: the first round leaves the city at 深圳, and the second expects to find it
  // there before turning it back.
  for (const [area, from, to] of [
    ['travel', '广州', '深圳'],
    ['recreation', '深圳', '广州'],
  ] as const) {
    await goTo(app, `${area}/home/index`)
    await app.tap(from)
    await app.tap(to)
    await app.at(`/pages/${area}/home/index`)
  }
  await search(app, 'travel/search/index', '关键字/旅游景点', '观景塔')
  await app.tap('珠江观景塔')
  await search(app, 'recreation/search/index', '关键字', '汤悦')
  await app.tap('汤悦温泉水疗')

  await goTo(app, 'tabBar/home/index')
  await search(app, 'aggregationMall/search', '输入商品关键字', '枕头')
  await app.tap('搜索')
  await goTo(app, 'merchant/list')
  await app.tap('汤悦温泉水疗')
  await goTo(app, 'main/supplier/hotel-list?id=701&fk_user_id=1001')
  await app.tap('广州云栖江畔酒店')
  await app.tap('预订', app.card('雅致大床房'))
  await app.fillAll({ 请填写入住客户姓名: '陈一帆', 请填写入住客户联系电话: VIP })
  await app.tap('预订')
  await app.at('/pages/pay/hotel-confirm')

  await goTo(app, 'tabBar/my/index')
  // Reads the storage anew at each call. A key that is not on the list counts as personal, so a
  // newly added entry fails the test until it is cleared or listed.
  const personal = async () => Object.keys(await app.storage()).filter(key => !IMPERSONAL.includes(key))
  // Without this, the empty list at the end would prove nothing, as the walk might have left no
  // traces. Further keys may be there as well.
  expect(await personal()).toEqual(
    expect.arrayContaining([
      'customerTel',
      'dpt',
      'searchTHistory',
      'searchRHistory',
      'searchlist',
      'travelHistory',
      'commerData',
      'realName',
    ]),
  )
  await app.tap('设置')
  await app.tap('退出登录')
  await app.answer('是否退出登录')
  await app.sees('请登录/注册')
  expect(await personal()).toEqual([])
})

test('whoever signs in after a login has run out is offered none of the former contacts', async ({ app }) => {
  // Contacts under two sets of keys, both of which the next sign-in has to clear.
  const former = { customerName: '林晓雨', customerTel: REGULAR, integralName: '林晓雨', integralTel: REGULAR }
  await app.open('/pages/user/my/address', { stored: { LoginUserToken: 'run out', UserId: 1001, ...former } })
  await app.signIn(VIP)
  // Not where the former one was.
  await app.at('/pages/tabBar/home/index')
  // Searches the whole storage as one text, so the name and number are found under whatever key
  // they might survive.
  expect(JSON.stringify(await app.storage())).not.toMatch(new RegExp(`林晓雨|${REGULAR}`))
})

test('whoever signs in on another tab of the browser finds nothing of the one whose login ran out on the first', async ({
  app,
  page,
}) => {
  await app.open('/pages/mall/order/generate?id=1&cartnum=1', { as: REGULAR })
  await app.sees('收货人：林晓雨')
  // A second tab of the same context shares the storage with the first but has its own memory,
  // which still holds the former traveller's address page.
  const other = new App(await page.context().newPage())
  await other.goTo('/pages/user/my/address')
  await other.sees('林晓雨')
  // Ends the login at the service alone. The first tab learns of it from its next request and goes
  // to the login page.
  await app.sandbox('control/end-sessions')
  await app.goTo('/pages/user/my/allOrder')
  await app.at('/pages/login/user-login')

  await goTo(other, 'login/user-login')
  await other.signIn(VIP)
  await other.at('/pages/tabBar/home/index')
  // One page is left in the document, so the address page with the former name is gone and cannot
  // be returned to.
  await expect(other.page.locator('[data-page]')).toHaveCount(1)
  // Nothing was done in this tab since it asked for a login. It has to follow the sign-in on the
  // other one by itself.
  await app.at('/pages/tabBar/home/index')
})
