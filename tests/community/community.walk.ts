/*
 * Drives the community tab and the pages around it (publishing, promoting a hotel's products, the
 * customer page, the income ranking) as a visitor or a signed-in member. Each test opens its own
 * start page through the app fixture, acts by the visible texts, then checks the screen, the
 * address or the forms recorded by app.sent. Calls are named by their endpoint. Where a test needs
 * a refused, dropped or delayed reply, it arranges that before the tap that sends the call, and
 * hold hands back the function that lets the reply through.
 */
import { expect, RECREATION, REGULAR, SUPPLIER, test, VIP, type App } from '../app'

const TAB = '/pages/tabBar/community/index'
const THEME = 'HotelCommunityTheme/AddHotelCommunityThemeAsync'
const REPLY = 'HotelCommunityTheme/AddHotelCommunityThemeReplyAsync'

/**
 * Gives back the promise of a retrying check, so a caller has to await it or the test runs on
 * without the result.
 */
const isCurrent = (app: App, tab: string) =>
  expect(app.top.getByRole('tab', { name: tab })).toHaveAttribute('aria-selected', 'true')

test('a visitor signs in, publishes, edits, likes, comments and deletes', async ({ app }) => {
  // Looks like markup on purpose: the card is later found by this very text, which works only if
  // the feed prints it as characters instead of building an image from it.
  const written = '<img src=x onerror=alert(1)>你好'
  await app.open(TAB)
  await app.sees('我的会员（0）')
  await app.tap('我的社区')
  await app.at('/pages/login/user-login')
  await app.back()
  // Whoever would rather not sign in can still read.
  await app.tap('社区')
  await app.sees('我的会员（0）')
  await app.tap('我的社区')
  await app.signIn(REGULAR)
  // The login was asked for by a tap on 我的社区, so signing in has to end on that tab, with the
  // member count gone from 0 to 3.
  await app.at(TAB)
  await app.sees('我的会员（3）')
  await isCurrent(app, '我的社区')

  await app.tap('发布')
  // A space and a newline count as empty.
  await app.fill('这一刻的想法...', ' \n')
  await app.tap('提交')
  await app.answer('内容不能为空')
  await app.fill('这一刻的想法...', written)
  await app.offerPictures('添加图片', ['room-1', 'room-2'])
  await app.sees('2/9')
  // The failure hits the picture upload, before the post itself is sent. The second 提交 must work
  // with the text and pictures still in the form.
  await app.drop('HotelCommunityTheme/UploadAliOss')
  await app.tapFor('提交', '出现错误')
  await app.tapFor('提交', '发布成功')
  await app.at(TAB)

  const post = app.card(written)
  await app.tap('编辑', post)
  await app.tap('删除图片')
  await app.offerPictures('添加图片', ['room-3'])
  await expect(app.sheet).toContainText('2/9')
  await app.tapFor('提交', '发布成功')
  // One call for the new post and one for its edit. The attempt whose upload failed must not have
  // sent a third.
  await expect.poll(() => app.sent(THEME).length).toBe(2)
  // With a and b as the first two pictures, deleting a and adding c must send Images "b,c" and
  // DelImages "a": the kept picture stays in front, and the removed one is named.
  const [first, second] = app.sent(THEME).map(form => form.Images!.split(','))
  expect([second![0], second!.length, app.sent(THEME)[1]!.DelImages]).toEqual([first![1], 2, first![0]])

  const like = post.getByRole('button', { name: '点赞' })
  // Keeps the like under way, so the second half of the double click falls on a button that is
  // still waiting, shown by its opacity of 0.45.
  const release = await app.hold('HotelCommunityTheme/UpdateCommunityThemeAsync')
  await like.dblclick()
  await expect(like).toHaveCSS('opacity', '0.45')
  await release()
  await expect(like).toHaveAttribute('aria-pressed', 'true')
  // Counted here because deleting a post, further down, goes to the same endpoint.
  expect(app.sent('HotelCommunityTheme/UpdateCommunityThemeAsync')).toHaveLength(1)

  await app.tap('评论', post)
  await app.fill('评论', '自己顶一下')
  // The second 发送 follows without typing again, so a refused comment has to stay in the field.
  await app.refuse(REPLY, '评论太频繁')
  await app.tapFor('发送', '评论太频繁')
  await app.tap('发送')
  // Holding the button down for 700 ms makes this a long press, which brings up the question about
  // deleting.
  await post.getByRole('button', { name: '林晓雨：自己顶一下' }).click({ delay: 700 })
  await app.answer('是否删除该评论')
  await expect(post).not.toContainText('自己顶一下')

  await app.tap('删除', post)
  await app.answer('是否确认删除该动态？')
  await expect(post).toHaveCount(0)

  const other = app.card('周末爬山')
  // Unlike a plain failure, this one ends with the post gone: the error is shown, and still the
  // card must leave the feed.
  await app.lose('HotelCommunityTheme/UpdateCommunityThemeAsync')
  await app.tap('删除', other)
  await app.answer('是否确认删除该动态？')
  await app.answer('出现错误')
  await expect(other).toHaveCount(0)
})

test('a visitor signs in before writing, not after, and finds the feed as it was', async ({ app }) => {
  await app.open(TAB)
  await app.tap('发布')
  await app.signIn(REGULAR)
  await app.at('/pages/tabBar/community/publish')
  // A single step back has to reach the feed, so the login page may not remain in the history
  // behind the form.
  await app.back()
  await app.at(TAB)
  await isCurrent(app, '共享社区')
})

test('a swipe leaves the publish page; a pinch does not, nor what an iPhone takes for its own swipe', async ({
  app,
  page,
}) => {
  // Has to be registered before the page opens, since init scripts run ahead of the app's own and
  // the app may read the user agent early.
  await page.addInitScript(() => Object.defineProperty(navigator, 'userAgent', { value: 'iPhone' }))
  await app.open(TAB, { as: REGULAR })
  await app.tap('发布')
  await app.fill('这一刻的想法...', '你好')
  // Playwright's touchscreen can only tap, so drags and two-finger moves go through the DevTools
  // protocol, which ties this test to Chromium.
  const hand = await page.context().newCDPSession(page)
  /** Each finger goes from one x to another. */
  async function move(...fingers: [number, number][]) {
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', places: number[]) =>
      hand.send('Input.dispatchTouchEvent', { type, touchPoints: places.map((x, id) => ({ x, y: 500, id })) })
    // Turns pairs per finger into places per moment: [380, 250] and [20, 200] become from = [380,
    // 20] and to = [250, 200].
    const [from, to] = [fingers.map(([x]) => x), fingers.map(([, x]) => x)]
    // Fingers land one after another, and each event lists all that are down: first [380], then
    // [380, 20].
    for (const index of from.keys()) await touch('touchStart', from.slice(0, index + 1))
    await touch('touchMove', to)
    // The protocol wants an empty list of points here; it lifts all fingers at once.
    await touch('touchEnd', [])
  }
  // The second finger's way from 20 to 200 would pass for a swipe if the first one were ignored.
  await move([380, 250], [20, 200])
  // Starts 10 pixels from the edge, where the iPhone's own back gesture begins. The same move from
  // 60, below, does leave the page.
  await move([10, 300])
  // Checked after both gestures: the draft still being there shows that the page was not left in
  // between.
  await expect(app.field('这一刻的想法...')).toHaveValue('你好')
  await app.at('/pages/tabBar/community/publish')
  await move([60, 300])
  await app.at(TAB)
})

test('the head takes on a profile that was changed above it', async ({ app }) => {
  await app.open(TAB, { as: REGULAR })
  // Not the author of a post, who may show sooner.
  await app.top.getByRole('button', { name: '林晓雨', exact: true }).click()
  await app.tap('昵称')
  await app.fill('请输入昵称', '林小雨')
  await app.tap('确定')
  await app.tapFor('保存信息', '修改成功')
  // Going back instead of opening the tab anew matters: the head has to change on a page that was
  // loaded with the old name.
  await app.back()
  await app.at(TAB)
  await expect(app.top.getByRole('button', { name: '林小雨', exact: true })).toBeVisible()
})

test('a promoted room opens from the feed with its author as referrer', async ({ app }) => {
  await app.open('/pages/tabBar/community/spread', { as: REGULAR, stored: { cityHistory: ['广州'] } })
  await app.tap('广州云栖江畔酒店')
  await app.tap('套餐')
  await app.sees('汤悦温泉水疗')
  await app.tap('客房')
  await app.tap('推广', app.card('亲子家庭房'))
  await app.fill('这一刻的想法...', '带娃首选')
  await app.tapFor('提交', '发布成功')

  await app.open(TAB, { as: VIP })
  await app.tap('共享社区')
  await app.tap(/亲子家庭房/, app.card('带娃首选'))
  // The link carries 1001 for the author who published the promotion, not for the VIP who taps it.
  await app.at('/pages/main/hotel/details', { id: '1', productId: '1040', fk_scan_user_id: '1001' })
})

test('a supplier signs in to publish goods, which a traveller comments on and finds in the mall', async ({ app }) => {
  // The SubToken is planted so that its absence after the supplier's login proves a removal.
  await app.open('/pages/user/my/customer', { as: REGULAR, stored: { SubToken: 'of another office' } })
  await app.tap('发布商品')
  await app.tap('预售商品')
  await app.fillAll({ 请输入手机号码: RECREATION, 请输入密码: 'vennor888' })
  // The login is abandoned while its reply is held. Once released, the late reply must neither
  // leave the mask up nor move the member off the customer page.
  const release = await app.hold('Base/Login')
  await app.tap('登录')
  await app.back()
  await release()
  await expect(app.mask).toBeHidden()
  await app.at('/pages/user/my/customer')

  await app.tap('发布商品')
  await app.tap('商城商品')
  await app.fillAll({ 请输入手机号码: SUPPLIER, 请输入密码: 'vennor888' })
  await app.tap('登录')
  await app.at('/pages/user/my-guest/release')
  expect(await app.storage()).not.toHaveProperty('SubToken')
  await app.offerPictures('点击添加产品主图', ['goods-1'])
  await expect(app.top).not.toContainText('点击添加产品主图')
  await app.offerPictures('添加图片', ['goods-4'])
  await app.sees('1 / 20')
  await app.fillAll({
    请输入产品标题: '陈皮普洱',
    请输入产品原价: '99',
    请输入产品售价: '79',
    请输入产品库存: '5',
    请输入产品描述: '每饼<b 200 克',
  })
  await app.tap('发布推送', app.top.locator('main'))
  await app.answer('请等待审核')
  await expect(app.card('陈皮普洱').getByAltText('审核中')).toBeVisible()

  const desk = await (await app.page.request.get('/sandbox/desk')).text()
  // Cutting the desk's page at the product's name makes the first SP number after it the one of
  // this product, not of an earlier entry.
  await app.desk(/SP\d+/.exec(desk.slice(desk.indexOf('陈皮普洱')))![0], '通过')
  await app.open('/pages/user/my/customer', { as: VIP })
  await app.tap('陈皮普洱')
  // Read as HTML, everything from "<b" on would be an unfinished tag and vanish, so the whole
  // sentence shows that it is printed as text.
  await app.sees('每饼<b 200 克')
  await app.fill('评论一下~', '好喝😀')
  await app.tapFor('发送', '评论成功!')
  await app.sees('好喝😀')
  await app.tap('购买')
  await app.at('/pages/mall/details/index')
  await app.sees('陈皮普洱')
})

test('the income ranking needs its password, and a lost connection is no wrong one', async ({ app }) => {
  await app.keepMotion()
  await app.open('/pages/user/my/ranking', { as: REGULAR })
  await expect(app.top.getByRole('listitem').first()).toBeVisible()
  // The second click comes 40 ms after the first, while the password prompt may still be opening;
  // the field must end up focused all the same.
  await app.top.getByRole('tab', { name: '收益排名' }).dblclick({ delay: 40 })
  await expect(app.field('输入密码')).toBeFocused()
  await app.fill('输入密码', 'guess')
  await app.tapFor('确定', '密码错误')
  await app.fill('输入密码', 'vennor888')
  // The password is right this time, so the message must speak of an error and not of a wrong
  // password, and the next 确定 must succeed without retyping.
  await app.drop('ManageUser/RankPopular')
  await app.tapFor('确定', '出现错误')
  await app.tap('确定')
  await expect(app.top.getByRole('listitem').first()).toContainText(/林晓雨￥[1-9]/)
})

test('a refusal leaves neither the figures of another period nor a switch that the service does not hold', async ({
  app,
}) => {
  await app.open('/pages/user/my/extendDetail', { as: REGULAR })
  await app.sees(/总下单人数：\d+人/)
  await app.refuse('Meituan/MemberCustomerCount', '稍后再试')
  await app.tap('全部')
  // No number at all: the total of the period shown before must not stand under the newly chosen
  // one.
  await app.sees('总下单人数：人')

  await app.open('/pages/user/my/customer', { as: REGULAR })
  const receiving = app.top.getByRole('switch')
  await expect(receiving).toBeChecked()
  await app.refuse('ManageUser/UpdateSendState', '稍后再试')
  await receiving.click()
  await app.answer('稍后再试')
  await expect(receiving).toBeChecked()
})

test('late rooms stay out of the packages, and another city empties the list behind its chooser', async ({ app }) => {
  const hotelData = { pk_id: 1, name: '广州云栖江畔酒店', iFunId: 721 }
  // Both holds precede the opening, so the rooms can be let through first, while the packages
  // still wait for their venue. No card may appear then.
  const rooms = await app.hold('HotelCommunityTheme/GetHotelRoomsAsync')
  const venue = await app.hold('HotelCommunityTheme/FindNeighFun')
  await app.open('/pages/tabBar/community/spread', { as: REGULAR, stored: { cityHistory: ['广州'], hotelData } })
  await app.tap('套餐')
  await rooms()
  await app.sees('切换商户')
  await expect(app.cards).toHaveCount(0)
  await venue()
  await app.sees('江景餐厅双人自助晚餐')

  await app.tap('广州')
  await app.at('/pages/main/location/index')
  await app.tap(/^上海市?$/)
  await expect(app.sheet).toContainText('选择商户')
  await expect(app.cards).toHaveCount(0)
  // Only the first list asked for page 1. Choosing Shanghai must not load products while no
  // merchant of that city is chosen.
  expect(app.sent('HotelCommunityTheme/GetProducts').filter(form => form.PageNumber === '1')).toHaveLength(1)
  await app.back()
  await app.sees('江景餐厅双人自助晚餐')
})

test('a position that comes late leaves the chosen merchant with its products', async ({ app }) => {
  const hotelData = { pk_id: 1, name: '广州云栖江畔酒店', iFunId: 721 }
  // With the first lookup refused, the city is picked by hand; the second lookup is held and stays
  // open while the member goes on to the products.
  await app.refuse('Home/GetIP', '定位失败')
  await app.open('/pages/tabBar/home/index', { as: REGULAR, stored: { hotelData } })
  await app.tap('定位中...')
  const position = await app.hold('Home/GetIP')
  await app.tap('广州')
  await app.at('/pages/tabBar/home/index')
  await app.goTo('/pages/tabBar/community/spread')
  await expect(app.sheet).toContainText('选择酒店')
  await app.back()
  await app.sees('雅致大床房')
  await position()
  // A latitude in the latest call proves that the late position was taken in. Without this wait
  // the sheet could be found hidden merely because nothing had happened yet.
  await expect.poll(() => app.sent('Hotel/NearSale').at(-1)!.lat).toBeTruthy()
  await app.lookAway()
  await expect(app.sheet).toBeHidden()
  await app.sees('雅致大床房')
})

test('a slow edit shows although its sheet was left, and a slow comment spares the next one', async ({ app }) => {
  // Whose posts are the member's own shows without their record.
  await app.drop('ManageUser/GetMember', 9)
  await app.open(TAB, { as: REGULAR })
  await app.tap('编辑', app.card('周末爬山'))
  await app.fill('这一刻的想法...', '改天再爬')
  const edit = await app.hold(THEME)
  await app.tap('提交')
  await app.back()
  await expect(app.sheet).toBeHidden()
  // Let through only after the sheet has closed, so the new text must reach the feed without the
  // form that sent it.
  await edit()

  await app.tap('评论', app.card('改天再爬'))
  await app.fill('评论', '第一条')
  const comment = await app.hold(REPLY)
  await app.tap('发送')
  await app.back()
  await app.at(TAB)
  await app.tap('评论', app.card('改天再爬'))
  // The first comment is still under way, so this tap must send nothing: three taps on 发送 make two
  // calls in the end.
  await app.tap('发送')
  await app.tap('评论', app.card('泡完温泉'))
  await app.fill('评论', '第二条')
  // The reply to the first comment arrives while 第二条 stands in the field, and must not clear it,
  // since the next tap sends it.
  await comment()
  await expect(app.card('改天再爬')).toContainText('第一条')
  await app.tap('发送')
  await expect(app.card('泡完温泉')).toContainText('第二条')
  expect(app.sent(REPLY)).toHaveLength(2)
})

test('beside the open comment bar, a slow click and the title bar’s back do what they say at once', async ({ app }) => {
  await app.keepMotion()
  await app.open(TAB, { as: REGULAR })
  await app.tap('共享社区')
  await app.tap('陈一帆的动态')
  await app.at('/pages/tabBar/community/userIndex')
  const post = app.cards.first()
  const like = post.getByRole('button', { name: '点赞' })
  await app.tap('评论', post)
  await expect(app.field('评论')).toBeFocused()
  // Press and release lie 300 ms apart. A browser clicks a button only if both land on it, so the
  // button must not slip away when the field loses focus.
  await like.click({ delay: 300 })
  await expect(like).toHaveAttribute('aria-pressed', 'true')

  await app.tap('评论', post)
  await expect(app.field('评论')).toBeFocused()
  // One tap has to leave the page, not just close the comment bar.
  await app.tap('返回')
  await app.at(TAB)
})

test('a feed of 500 posts keeps only those around the screen in the document', async ({ app }) => {
  const posts = Array.from({ length: 500 }, (_, Id) => ({ Id: Id + 1, NickName: '旅人', Content: `第${Id + 1}条` }))
  await app.reply('HotelCommunityTheme/GetHotelCommunityThemesAsync', posts)
  await app.open(TAB)
  await app.sees('第1条')
  // Scrolls again on each try, as the list may grow on the way; the short inner timeout keeps a
  // try from waiting long at a place that is not yet the end.
  await expect(async () => {
    await app.scrollToEnd()
    await expect(app.card('第500条')).toBeVisible({ timeout: 500 })
  }).toPass()
  expect(await app.cards.count()).toBeLessThan(40)

  // A refresh brings another post above them all.
  const top = (text: string) => app.card(text).evaluate(post => Math.round(post.getBoundingClientRect().top))
  // Moves up in steps of 300 pixels until post 490 lies more than 300 pixels below the top of the
  // screen.
  await expect(async () => {
    await app.top.locator('main').evaluate(main => main.scrollBy(0, -300))
    expect(await top('第490条')).toBeGreaterThan(300)
  }).toPass({ intervals: [50] })
  const before = await top('第490条')
  // The changed texts tell the refreshed feed from the old one, so the second measurement cannot
  // be taken too early.
  const anew = posts.map(post => ({ ...post, Content: `${post.Content}，改过` }))
  await app.reply('HotelCommunityTheme/GetHotelCommunityThemesAsync', [{ ...posts[0], Id: 501 }, ...anew])
  await app.tap('酒店')
  await app.tap('社区')
  await app.sees('第490条，改过')
  // The added post lengthens the list above, yet the post being read must keep its place to the
  // pixel.
  expect(await top('第490条，改过')).toBe(before)
})

test('a post waits for photos that the phone is still shrinking', async ({ app, page }) => {
  await app.open(TAB, { as: REGULAR })
  await app.tap('编辑', app.card('周末爬山'))
  await app.tap('删除图片')
  await expect(app.sheet).toContainText('0/9')
  // Replaces the browser's image decoding with one that waits for window.shrink. The resolver is
  // put on window because a later evaluate cannot reach this closure.
  await page.evaluate(() => {
    const draw = createImageBitmap
    const shrunk = new Promise(resolve => Object.assign(window, { shrink: resolve }))
    Object.assign(window, { createImageBitmap: (photo: Blob) => shrunk.then(() => draw(photo)) })
  })
  await app.offerPictures('添加图片', ['room-1', 'room-2'])
  await expect(app.mask).toContainText('图片处理中')
  // Not awaited yet: the submission can finish only after the shrinking is released on the next
  // line, so waiting here would block the test.
  const published = app.tapFor('提交', '发布成功')
  await page.evaluate(() => Reflect.get(window, 'shrink')())
  await published
  expect(app.sent(THEME).map(form => form.Images!.split(',').length)).toEqual([2])
})

test('a refused edit does not upload its new picture twice', async ({ app }) => {
  await app.open(TAB, { as: REGULAR })
  let uploads = 0
  app.page.on('request', request => request.url().includes('UploadAliOss') && uploads++)
  await app.tap('编辑', app.card('周末爬山'))
  const tiles = app.sheet.getByRole('button', { name: '查看图片' })
  // count() does not wait, so the form has to be filled before the tiles are counted.
  await expect(app.sheet).toContainText('/9')
  const before = await tiles.count()
  await app.offerPictures('添加图片')
  await expect(tiles).toHaveCount(before + 1)
  await app.refuse(THEME, '内容审核中')
  await app.tapFor('提交', '内容审核中')
  await app.tapFor('提交', '发布成功')
  const [refused, accepted] = app.sent(THEME)
  // Equal forms and a single upload show that the second attempt reused the picture's address from
  // the first.
  expect([accepted, uploads]).toEqual([refused, 1])
})

test('a failed look for the bound venue is offered again, and a sort takes the typed keyword', async ({ app }) => {
  const hotelData = { pk_id: 1, name: '广州云栖江畔酒店', iFunId: 721 }
  await app.open('/pages/tabBar/community/spread', { as: REGULAR, stored: { cityHistory: ['广州'], hotelData } })
  // Arranged after the opening, because the venue is looked up when 套餐 is tapped.
  await app.refuse('HotelCommunityTheme/FindNeighFun', '系统繁忙')
  await app.tap('套餐')
  await app.tap('重新加载')
  await app.sees('江景餐厅双人自助晚餐')
  await app.fill('输入关键词搜索商品', '温泉')
  // The keyword was typed but never submitted, so the sort itself has to carry it along.
  await app.tap('销量')
  await expect
    .poll(() => app.sent('HotelCommunityTheme/GetProducts').at(-1))
    .toMatchObject({ SortType: '2', vSearchValue: '温泉' })
})
