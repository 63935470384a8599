import { expect, REGULAR, test, type App } from '../app'

const HOME = '/pages/tabBar/home/index'
const RESULTS = '/pages/main/hotel/search'
const CITIES = '/pages/main/location/index'
const KEYWORDS = '/pages/main/search/index'
const SPECIAL = '/pages/tabBar/special/index'
const PARTNER_PAGE = '/pages/tabBar/home/MT_Index'

const chosen = (app: App) => app.top.getByRole('button', { pressed: true })
const lastSent = (app: App, path: string) => expect.poll(() => app.sent(path).at(-1))
/** A title of the filter bar, which stays in reach above its drop-down. */
const tapTitle = (app: App, label: string | RegExp) => app.tap(label, app.top.locator('main'))

async function openResults(app: App, as?: string) {
  await app.open(HOME, { as })
  await expect(app.cards).toHaveCount(10)
  await app.tap('搜索酒店')
  await app.at(RESULTS)
  await expect(app.cards).toHaveCount(10)
}

async function chooseCity(app: App, from: string, to: string) {
  await app.tap(from)
  await app.at(CITIES)
  await app.tap(to)
}

async function chooseStay(app: App) {
  await app.pickDays(12, 15)
}

test.describe('hotel results', () => {
  test('start without filters or dates, grow to the first empty page, and stay on return', async ({ app }) => {
    await openResults(app, REGULAR)
    const empty = { SortValue: '', CityArea: '', minPrice: '', maxPrice: '', HotelLevel: '', StartDate: '' }
    expect(app.sent('Hotel/select')).toMatchObject([{ ...empty, city: '广州', province: '广东', page: '0' }])

    for (const count of [20, 24]) {
      await app.scrollToEnd()
      await expect(app.cards).toHaveCount(count)
    }
    await app.scrollToEnd()
    await lastSent(app, 'Hotel/select').toMatchObject({ page: '3' })
    await app.cards.last().click()
    await app.at('/pages/main/hotel/details', { id: '24' })
    await app.back()
    await expect(app.cards.last()).toBeInViewport()
    expect(app.sent('Hotel/select').map(form => form.page)).toEqual(['0', '1', '2', '3'])
  })

  test('search with every filter; another city drops only the area', async ({ app }) => {
    await openResults(app)
    for (const text of ['智能排序', '低价优先', '位置区域', '天河区']) await app.tap(text)
    for (const text of ['综合筛选', '精品设计']) await app.tap(text)
    await app.lookAway()
    for (const text of ['商务出行', '设施服务', '餐厅', '确定']) await app.tap(text)
    for (const text of ['星级价格', '￥200-300', '三星/舒适', '确定', /^住/]) await app.tap(text)
    await chooseStay(app)

    const kept = { SortValue: '2', HotelTheme: '1,4', Facilities: '4', minPrice: '200', maxPrice: '300' }
    const stay = { HotelLevel: '3', StartDate: '2027-03-12', EndDate: '2027-03-15' }
    await lastSent(app, 'Hotel/select').toMatchObject({ ...kept, ...stay, CityArea: '天河区', lng: '113.3245' })
    await expect(app.cards.getByRole('heading')).toHaveText(['广州星桥商务酒店', '广州东站朗悦酒店'])
    const titles = app.top.locator('[aria-expanded]')
    await expect(titles).toHaveText(['低价优先', '天河区', '商务出行,精品设计,餐厅', '￥200-300 三星/舒适'])

    await chooseCity(app, '广州', '深圳')
    await expect(app.cards.getByRole('heading')).toHaveText(['深圳罗湖栖木酒店'])
    expect(app.sent('Hotel/select').at(-1)).toMatchObject({
      ...kept,
      ...stay,
      city: '深圳',
      CityArea: '深圳',
    })
    for (const text of ['位置区域', '南山区']) await app.tap(text)
    await expect(app.top.getByText('未能搜索到酒店')).toBeVisible()
    for (const text of ['南山区', '不限']) await app.tap(text)
    await expect(app.cards).toHaveCount(1)
  })

  test('a closed panel forgets what was not confirmed; a reset applies at once and leaves it open', async ({ app }) => {
    await openResults(app)
    for (const text of ['综合筛选', '亲子酒店', '确定', '亲子酒店', '亲子酒店', '温泉酒店']) await app.tap(text)
    await expect(chosen(app)).toHaveText(['温泉酒店'])
    await tapTitle(app, '星级价格')
    await app.tap('￥600-800')
    await app.back()
    await expect(app.sheet).toBeHidden()
    await app.at(RESULTS)

    await tapTitle(app, '星级价格')
    await expect(app.sheet.getByRole('heading').first()).toHaveText('价格')
    await tapTitle(app, '亲子酒店')
    await expect(chosen(app)).toHaveText(['亲子酒店'])
    await app.tap('重置')
    await lastSent(app, 'Hotel/select').toMatchObject({ HotelTheme: '', minPrice: '0', maxPrice: '999999' })
    await expect(app.sheet).toBeVisible()
    await expect(chosen(app)).toHaveCount(0)
  })

  test('dragging a handle of the price slider takes over from the chip', async ({ app, page }) => {
    await openResults(app)
    for (const text of ['星级价格', '￥300-400']) await app.tap(text)
    const handle = app.sheet.getByRole('slider').last()
    await handle.click()
    const { x, y } = (await handle.boundingBox())!
    const finger = await page.context().newCDPSession(page)
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + 12, y: y + 12 }] })
    for (const to of [x + 60, 389])
      await finger.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: to, y: y + 12 }] })
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })

    await expect(app.sheet.getByText('￥300以上')).toBeVisible()
    await expect(chosen(app)).toHaveCount(0)
    await app.tap('确定')
    await lastSent(app, 'Hotel/select').toMatchObject({ minPrice: '300', maxPrice: '999999' })
  })

  test('late replies bring back neither the former city nor the former filters', async ({ app }) => {
    const late = await Promise.all(['Hotel/select', 'Base/CityArea', 'Hotel/ScreenConditions'].map(app.hold, app))
    await app.open(RESULTS)
    await chooseCity(app, '广州', '北京')
    for (const text of ['位置区域', '朝阳区']) await app.tap(text)
    for (const release of late) await release()

    await app.tap('朝阳区')
    await expect(app.sheet.getByRole('button')).toHaveText(['不限', '东城区', '朝阳区', '西城区', '海淀区'])
    await expect(app.cards.getByRole('heading')).toHaveText(['北京国贸晟庭酒店'])
  })

  test('a double tap on a city opens nothing below, and new hotels start at the top', async ({ app, page }) => {
    await app.keepMotion()
    await page.setViewportSize({ width: 320, height: 568 })
    await openResults(app)
    await app.scrollToEnd()
    await expect(app.cards.nth(19)).toBeAttached()
    await app.tap('广州')
    await app.at(CITIES)
    await chosen(app).first().dblclick({ delay: 30 })
    await chooseCity(app, '广州', '深圳')
    await expect(app.cards.first()).toContainText('深圳')
    await expect(app.cards.first()).toBeInViewport({ ratio: 1 })
  })

  test('a drop-down asks again for options that were refused', async ({ app }) => {
    for (const path of ['Hotel/ScreenConditions', 'Base/CityArea']) await app.refuse(path, '服务繁忙')
    await app.open(RESULTS)
    await expect(app.cards).toHaveCount(10)
    for (const text of ['智能排序', '低价优先', '位置区域', '天河区']) await app.tap(text)
    await lastSent(app, 'Hotel/select').toMatchObject({ SortValue: '2', CityArea: '天河区' })
  })

  test('survive refused and malformed replies', async ({ app }) => {
    await app.refuse('Hotel/select', '服务繁忙')
    await app.reply('Hotel/ScreenConditions', { Sort: 'none', Theme: [null] })
    await app.reply('Base/CityArea', '')
    await app.open(RESULTS)
    await expect(app.top.getByText('服务繁忙')).toBeVisible()
    for (const title of ['智能排序', '位置区域', '综合筛选', '星级价格']) await tapTitle(app, title)
    await expect(app.sheet.getByRole('heading')).toHaveText(['价格'])
    await app.back()

    const odd = { pk_id: 1, name: '甲', source: '0', bShowReward: '0', theme: null }
    await app.reply('Hotel/select', [odd, null, { pk_id: 2, source: 4, bShowReward: 2, callamount: 0 }])
    await app.tap('重新加载')
    await expect(app.cards.first()).toContainText('酒店自营')
    await expect(app.cards.first()).not.toContainText('推荐奖励')
    await expect(app.cards.nth(1)).toContainText('（推荐奖励￥0）')
    await expect(app.cards.first().locator('[src*="/z-0"]')).not.toHaveJSProperty('naturalWidth', 0)
    await expect(app.cards.nth(1).locator('[src*="/z-"]')).toHaveCount(0)
  })
})

test('the home filter narrows the recommended hotels, and not the results', async ({ app }) => {
  await app.open(HOME)
  await app.tap('筛选')
  for (const text of ['温泉酒店', '游泳池', '确定']) await app.tap(text, app.sheet)
  await expect(app.cards.getByRole('heading')).toHaveText(['从化溪谷温泉山庄'])
  await app.tap('搜索酒店')
  await lastSent(app, 'Hotel/select').toMatchObject({ HotelTheme: '', Facilities: '' })
  await app.back()

  await app.tap('筛选')
  await expect(chosen(app)).toHaveText(['温泉酒店', '游泳池'])
  await app.tap('重置')
  await lastSent(app, 'Hotel/NearSale').toMatchObject({ HotelTheme: '', Facilities: '', page: '0' })
  await expect(app.sheet).toBeVisible()
  await expect(chosen(app)).toHaveCount(0)
})

test.describe('city picker', () => {
  const cityHistory = ['上海', '杭州', '成都', '三亚', '桂林', '大理', '丽江', '西安']

  test('keeps eight cities, and the index for good', async ({ app }) => {
    await app.open(HOME, { stored: { cityHistory } })
    await chooseCity(app, '广州', '北京')
    await lastSent(app, 'Hotel/NearSale').toMatchObject({ city: '北京', lat: '23.1291', province: '' })
    await chooseCity(app, '北京', '成都')
    await app.tap('成都')
    await expect(chosen(app)).toHaveText(['成都', '成都', '成都'])
    expect(await app.storage()).toMatchObject({
      cityHistory: ['成都', '北京', '上海', '杭州', '三亚', '桂林', '大理', '丽江'],
      cityKey: expect.arrayContaining(['hot', 'A', 'Z']),
    })
    expect(app.sent('Base/Location')).toHaveLength(1)

    await app.tap('X')
    await expect(app.top.getByText('厦门')).toBeInViewport()
    await app.tap('回到顶部')
    await app.tap('清空历史')
    await expect(app.top.getByText('历史记录')).toBeHidden()
    expect(await app.storage()).not.toHaveProperty('cityHistory')
  })

  test('searches as one types; for a merchant it leaves just the choice', async ({ app }) => {
    await app.open(`${CITIES}?merchant=1`, { stored: { cityHistory } })
    await app.fill('城市关键字', '<b>火星')
    await expect(app.top.getByText('暂无找到<b>火星相关城市')).toBeVisible()
    await app.tap('清除')
    await expect(app.top.getByText('历史记录')).toBeHidden()
    await app.fill('城市关键字', '西双')
    await app.top.getByText('西双版纳').nth(1).click()
    await app.at(HOME)
    expect((await app.storage()).cityHistory).toEqual(['西双版纳'])
  })

  test('opened alone without any place, it goes home', async ({ app }) => {
    await app.open(CITIES)
    await app.at(HOME)
  })

  test('a city can be chosen when no position comes, after a refusal too', async ({ app }) => {
    await app.refuse('Home/GetIP', '定位失败', 1, Infinity)
    await app.refuse('Base/Location', '服务繁忙')
    await app.open(HOME, { stored: { cityList: 'garbled' } })
    await app.tap('定位中...')
    await app.answer('服务繁忙')
    for (const text of ['重新加载', '杭州']) await app.tap(text)
    await app.at(HOME)
    await app.tap('搜索酒店')
    await expect(app.cards.first()).toContainText('杭州西湖烟柳山房')
    expect(app.sent('Hotel/select')[0]).toMatchObject({ city: '杭州', lat: '23.129782' })
  })

  test('a city that was chosen before any position is known gets one as soon as it comes', async ({ app }) => {
    await app.refuse('Home/GetIP', '定位失败')
    await app.open(HOME)
    await app.tap('定位中...')
    const position = await app.hold('Home/GetIP')
    await app.tap('杭州')
    await expect(app.cards.first()).toContainText('杭州')
    const measured = await app.hold('Hotel/NearSale')
    await position()
    await lastSent(app, 'Hotel/NearSale').toMatchObject({ city: '杭州', lat: '23.1291' })
    await expect(app.cards.first()).toBeVisible({ timeout: 1000 })
    await measured()
  })

  test('a city that was chosen in place of the default one is not measured from there', async ({ app }) => {
    await app.open(RESULTS)
    await chooseCity(app, '广州', '杭州')
    await expect(app.cards.first()).toContainText('杭州')
    await app.tap('返回')
    await lastSent(app, 'Hotel/NearSale').toMatchObject({ city: '杭州', lat: '23.1291' })
  })
})

test('distances are measured from the present place, whatever was filtered before', async ({ app, context }) => {
  await openResults(app)
  for (const text of ['智能排序', '低价优先']) await app.tap(text)
  await app.back()
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ latitude: 23.12, longitude: 113.25 })
  await app.tapFor('当前位置', '位置更新')
  await app.tap('搜索酒店')
  await lastSent(app, 'Hotel/select').toMatchObject({ SortValue: '2', lat: expect.stringMatching(/^23\.11/) })
})

test.describe('keyword search', () => {
  const FIELD = '关键字/酒店名称'

  test('suggests once typing pauses, and never for a former text', async ({ app, page }) => {
    await app.open(KEYWORDS)
    await expect(app.field(FIELD)).toBeFocused()
    await expect(app.top.getByRole('heading', { level: 1 })).toHaveText('广州市')
    await page.clock.pauseAt('2027-03-10T15:00:00+08:00')
    const release = await app.hold('Base/HotelKeyWordList')
    for (const [text, pause] of [
      ['温', 299],
      [' 温泉 ', 300],
      ['沙面', 300],
    ] as const) {
      await app.fill(FIELD, text)
      await page.clock.runFor(pause)
    }
    const rows = app.top.getByRole('listitem')
    await expect(rows).toHaveText(['沙面榕光公馆', '沙面'])
    await release()
    await expect(rows).toHaveText(['沙面榕光公馆', '沙面'])

    await app.fill(FIELD, '沙')
    await app.fill(FIELD, '  ')
    await page.clock.runFor(300)
    await expect(rows).toHaveCount(0)
    expect(app.sent('Base/HotelKeyWordList')).toMatchObject([
      { CityArea: '广州', keywords: '温泉' },
      { keywords: '沙面' },
    ])

    await app.fill(FIELD, '沙面')
    await page.keyboard.press('Enter')
    await page.clock.resume()
    await app.at(HOME)
    expect(await app.storage()).not.toHaveProperty('searchHistory')
  })

  test('searches the word that the keyboard is still composing', async ({ app, page }) => {
    await app.open(HOME)
    await app.tap('景点/地点/酒店名称')
    await app.fill(FIELD, '温泉')
    await app.tap('清除')
    await expect(app.field(FIELD)).toBeFocused()
    const keyboard = await page.context().newCDPSession(page)
    await keyboard.send('Input.imeSetComposition', { text: 'inn', selectionStart: 3, selectionEnd: 3 })
    await app.top.getByRole('search').dispatchEvent('submit')
    await lastSent(app, 'Hotel/select').toMatchObject({ keywords: 'inn' })
  })

  test('blanks are no keyword', async ({ app }) => {
    await app.open(HOME)
    await app.tap('景点/地点/酒店名称')
    await app.fill(FIELD, '  ')
    await app.tap('搜索')
    await lastSent(app, 'Hotel/select').toMatchObject({ keywords: '' })
    await app.sees('输入关键字/酒店名')
  })

  test('remembers five searches and hands the keyword to the results', async ({ app }) => {
    const words = ['江景', '亲子', '民宿', '温泉', '机场'].map(name => ({ id: -1, name }))
    const names = async () => ((await app.storage()).searchHistory as typeof words).map(entry => entry.name)
    await app.open(HOME, { as: REGULAR, stored: { searchHistory: words } })
    await app.tap('景点/地点/酒店名称')
    await app.tap('民宿')
    await lastSent(app, 'Hotel/select').toMatchObject({ keywords: '民宿' })
    expect(await names()).toEqual(['江景', '亲子', '民宿', '温泉', '机场'])

    await app.tap('搜索')
    await expect(app.field(FIELD)).toHaveValue('民宿')
    await app.fill(FIELD, '温泉')
    await app.tap('从化溪谷温泉山庄')
    await app.at('/pages/main/hotel/details', { id: '8' })
    await app.back()
    await app.tap('搜索')
    await app.at(RESULTS)
    expect(await names()).toEqual(['温泉', '从化溪谷温泉山庄', '江景', '亲子', '民宿'])

    // The results further down the stack follow the new keyword.
    await app.back()
    await app.back()
    await expect(app.cards.getByRole('heading')).toHaveText(['从化溪谷温泉山庄', '增城白水云舍'])
    await app.back()
    await app.tap('清空历史')
    expect(await app.storage()).not.toHaveProperty('searchHistory')
  })
})

test.describe('at two in the night', () => {
  test.use({ now: '2027-03-10T02:00:00+08:00' })
  const tonight = { StartDate: '2027-03-10', EndDate: '2027-03-11' }

  test('special prices keep two lists; new dates restart one, a new city both', async ({ app }) => {
    const firstPages = (path: string) => app.sent(path).filter(form => form.page === '1')
    await app.open(SPECIAL)
    await expect(app.cards).toHaveCount(10)
    expect(app.sent('Team/SpecialRoom')).toMatchObject([{ ...tonight, city: '广州', page: '1' }])
    await app.tap('1晚')
    await chooseStay(app)
    await lastSent(app, 'Team/SpecialRoom').toMatchObject({ StartDate: '2027-03-12', EndDate: '2027-03-15' })
    await app.cards.first().click()
    await app.at('/pages/main/hotel/special-detail', { id: '1' })
    await app.back()

    await app.tap('今日尾房')
    await app.scrollToEnd()
    await expect(app.cards).toHaveCount(12)
    await app.cards.nth(1).click()
    await app.at('/pages/main/hotel/rear-cubicle', { id: '3' })
    await app.back()
    expect(firstPages('Team/LastRoom')).toHaveLength(1)

    await chooseCity(app, '广州市', '大理')
    await expect(app.top.getByText('今日暂无尾房')).toBeVisible()
    await app.tap('特价房', app.top.getByRole('tablist'))
    await expect(app.top.getByText('暂无特价房')).toBeVisible()
    expect(firstPages('Team/SpecialRoom').map(form => form.city)).toEqual(['广州', '广州', '大理'])
  })

  for (const [kind, path, emptyTitle] of [
    ['team', 'Team/TeamHotel', '未能搜索到团队房'],
    ['meeting', 'Team/MeetingHotel', '未能搜索到会议室'],
  ] as const) {
    test(`the ${kind} list drops the filters of the results and searches with its own`, async ({ app }) => {
      await openResults(app)
      for (const text of ['智能排序', '高价优先']) await app.tap(text)
      await expect(app.sheet).toBeHidden()
      await app.goTo(`/pages/main/team-meeting/${kind}-list`)
      await lastSent(app, path).toMatchObject({ ...tonight, SortValue: '', area: '', minprice: '', Page: '1' })
      await expect(app.cards.first()).toContainText('距您')
      await app.cards.first().click()
      await app.at(`/pages/main/team-meeting/${kind}-hotel-details`, { id: '1' })
      await app.back()
      expect(app.sent(path)).toHaveLength(1)

      for (const text of ['综合筛选', '商务出行', '确定', '星级价格', '￥150以下', '二星/经济', '确定'])
        await app.tap(text)
      await expect(app.top.getByText(emptyTitle)).toBeVisible()
      expect(app.sent(path).at(-1)).toMatchObject({ area: '广州', hoteltheme: '1', maxprice: '150', hotellevel: '2' })
    })
  }
})

for (const [list, path, city, shown] of [
  [SPECIAL, 'Team/SpecialRoom', '广州市', '3.12'],
  ['/pages/main/team-meeting/meeting-list', 'Team/MeetingHotel', '广州', '03.12'],
] as const) {
  test(`two days later, ${list} searches from the new day`, async ({ app, page }) => {
    await app.open(list)
    await lastSent(app, path).toMatchObject({ StartDate: '2027-03-10' })
    await app.tap(city)
    await app.at(CITIES)
    await page.clock.setSystemTime('2027-03-12T09:00:00+08:00')
    await app.back()
    await lastSent(app, path).toMatchObject({ StartDate: '2027-03-12', EndDate: '2027-03-13' })
    await expect(app.top.getByText(shown, { exact: true })).toBeVisible()
  })
}

test('the team and meeting page leads to the meeting list, even without its pictures', async ({ app }) => {
  await app.refuse('Base/JoinCarousel', '服务繁忙')
  await app.open('/pages/tabBar/team-meeting/index')
  await app.tap('会议')
  await app.at('/pages/main/team-meeting/meeting-list')
})

test.describe('partner page', () => {
  for (const [query, sharer, stored] of [
    ['fk_scan_user_id=0&fk_user_id=7', '7', '5'],
    ['fk_scan_user_id=8&fk_user_id=7', '8', '5'],
    ['fk_scan_user_id=8&scene=fk_user_id%253D12', '12', '12'],
    ['scene=%25', undefined, '5'],
  ]) {
    test(`with ${query} the links are made out to ${sharer ?? 'no sharer'}`, async ({ app }) => {
      await app.open(`${PARTNER_PAGE}?${query}`, { as: REGULAR, stored: { SaleUserId: '5' } })
      const Sid = JSON.stringify({ a: sharer, b: 1001 })
      await lastSent(app, 'Meituan/GenerateLink').toMatchObject({ LinkType: '4', Sid, Region: '广东省,广州,天河区' })
      expect((await app.storage()).SaleUserId).toBe(stored)
    })
  }

  test('each picture opens its link in its mini-program', async ({ app, page }) => {
    await app.reply('Meituan/GenerateLink', { WaiMai: { Link: 'w' }, Hotel: { Link: 'h' }, YouXuan: { Link: 'y' } })
    const answered = page.waitForResponse(/GenerateLink/)
    await app.open(PARTNER_PAGE)
    await (await answered).finished()
    await expect(page).toHaveTitle('Vennor·美团')
    const launched: string[] = []
    await page.exposeFunction('launched', (target: string) => launched.push(target))
    await page.evaluate(`window.VennoraNative = { call: (_, to) => launched(to.appId + ' ' + to.path) }`)

    for (const text of ['美团外卖', '美团酒店', '美团优选 生鲜果蔬']) await app.tap(text)
    await app.top.getByRole('button', { name: '酒店/民宿' }).click()
    await expect.poll(() => launched).toEqual(['wx_delivery w', 'wx_delivery h', 'wx_groupbuy y', 'wx_delivery h'])
    await app.tap('自营联盟')
    await app.at(HOME)
  })
})

test('of a long list only the rows around the screen are drawn, and none moves or is skipped', async ({ app }) => {
  const hotels = Array.from({ length: 300 }, (_, n) => ({
    pk_id: n + 1,
    name: `第${n + 1}家`,
    theme: Array(n % 7).fill('江景海景'),
  }))
  await app.reply('Hotel/select', [], Infinity)
  await app.reply('Hotel/select', hotels)
  await app.open('/pages/main/hotel/search')
  await expect(app.top.getByText('第1家')).toBeVisible()

  const slips = await app.top.locator('main').evaluate(async main => {
    const slips = []
    for (let step = 0; step < 40; step++) {
      const row = [...main.querySelectorAll('article')].find(one => one.getBoundingClientRect().top > 600)!
      const before = row.getBoundingClientRect().top
      await new Promise(drawn => {
        main.addEventListener('scroll', () => setTimeout(drawn), { once: true })
        main.scrollTop += 400
      })
      slips.push(Math.abs(before - 400 - row.getBoundingClientRect().top))
    }
    return slips
  })
  expect(Math.max(...slips)).toBeLessThan(2)
  expect(await app.cards.count()).toBeLessThan(25)

  await app.scrollToEnd()
  await app.tap('第300家')
  await app.at('/pages/login/user-login', { url: '/pages/main/hotel/details?id=300' })
  await app.back()
  await expect(app.top.getByText('第300家')).toBeInViewport()
})
