/*
 * Walks a browser through the pages that sell hotel rooms and checks that what a page shows is
 * what the form, the cashier and the order request carry. A test opens a page through the app
 * fixture, picks dates and a room, and then compares either the query of the next page or the
 * requests that were sent. Replies that are held, refused, altered or made up have to be arranged
 * before the step that sends the request they concern. The small helpers at the top tie the steps
 * together: one opens hotel 1 with its card offer already dismissed, one sets the stay, and one
 * follows an amount from form to cashier. Later groups repeat this for other clocks, other sales
 * pages and the reviews.
 */
import { expect, REGULAR, test, VIP, type App } from '../app'

const HOTEL_PAGE = '/pages/main/hotel/details'
const FORM = '/pages/main/hotel/generate'
const SPECIAL = '/pages/main/hotel/special-detail'
const LAST_MINUTE = '/pages/main/hotel/rear-cubicle'
const REVIEWS = '/pages/main/hotel/comment'

/**
 * The exact name matters because getByRole otherwise matches parts of a name: 特惠大床房 would also
 * find 今夜特惠大床房.
 */
const room = (app: App, name: string) => app.top.getByRole('article', { name, exact: true })

/** Hotel 1, without its offer of VIP cards. */
const openHotel = (app: App, as = REGULAR, query = '') =>
  app.open(`${HOTEL_PAGE}?id=1${query}`, { as, stored: { User_memberClose: [1] } })

/** Days of March 2027. */
async function chooseDates(app: App, come: number, leave: number) {
  // The calendar is opened from the departure label, and both days are then picked in one go,
  // arrival first.
  await app.tap('离店')
  await app.pickDays(come, leave)
}

/** The form, and then the cashier with the service's own sum, must both ask for `amount`. */
async function orderFor(app: App, amount: string) {
  // Waiting for the form first keeps the amount from being matched on the page that is just being
  // left.
  await app.at(FORM)
  await app.sees(`￥${amount}`)
  await app.fill('请填写入住客户姓名', '林晓雨')
  await app.fill('请填写入住客户联系电话', REGULAR)
  await app.tap('预订')
  await app.at('/pages/pay/hotel-confirm')
  // The form writes two decimals and the cashier drops trailing zeros, so '639.80' is looked for
  // as ￥639.80 on the form and as ￥639.8 here.
  await app.sees(`￥${Number(amount)}`)
}

test.describe('the hotel page', () => {
  test('a scanned code leads through the sign-in to its hotel, and keeps its referrer', async ({ app }) => {
    // Encoded twice, because reading the address takes off one layer. The & inside the scene is
    // then still escaped, and id and fk_share_id stay together as one value instead of becoming
    // parameters of the page.
    const scene = encodeURIComponent(encodeURIComponent('id=3&fk_share_id=7'))
    await app.open(`${HOTEL_PAGE}?id=1&fk_scan_user_id=0&scene=${scene}`)
    await app.at('/pages/login/user-login')
    // Nothing about the hotel may be requested before the sign-in.
    expect(app.sent('Hotel/Info')).toEqual([])
    await app.signIn(REGULAR)
    // This is the name of hotel 3: the id inside the scene wins over the id=1 beside it. In the
    // same way the stored referrer is the scene's 7.
    await expect(app.top.getByRole('heading', { name: '广州星桥商务酒店' })).toBeVisible()
    expect(await app.storage()).toMatchObject({ SaleUserId: '7' })
    // It comes through an agent, and has neither cards nor reviews.
    await app.sees('注：房型信息以代理商')
    await app.sees('还没有人评价过')
    await expect(app.top).not.toContainText(/分享赚钱|购买会员|会员价/)
  })

  test('the price on the room is the price on the form and at the cashier', async ({ app }) => {
    await openHotel(app, REGULAR, '&fk_user_id=8')
    await chooseDates(app, 11, 13)
    // These are prices per night, the member price first. Over two nights they give the totals the
    // form is handed: 2 × 319.90 = 639.8 and 2 × 287.91 = 575.82.
    await expect(room(app, '雅致大床房')).toContainText(/会员价￥287.91\s*￥319.90\(均价\)/)
    await app.tap('预订', room(app, '雅致大床房'))
    // The regular and the member total both travel, with memberIsVip telling that this guest has
    // no card yet. The fk_user_id from the hotel's address has to arrive here as well.
    await app.at(FORM, {
      HotelId: '1',
      RoomId: '1010',
      RatePlanId: '501010',
      StartDate: '2027-03-11',
      EndDate: '2027-03-13',
      count: '2',
      Price: '639.8',
      vipPrice: '575.82',
      memberIsOpen: 'true',
      memberIsVip: 'false',
      SpecsId: '0',
      averageVip: '',
      fk_user_id: '8',
      ServiceUserName: '周经理',
      PInfoDatas: 'plan=501010&channel=app',
    })
    await orderFor(app, '639.80')
  })

  test('a late reply for former dates changes no price', async ({ app }) => {
    await openHotel(app)
    await expect(room(app, '雅致大床房')).toContainText('￥299.90')
    // Holds back the reply for 15 to 16 March, while the later request for 12 to 13 March is
    // answered normally. The two replies therefore arrive in reverse order.
    const release = await app.hold('Hotel/RoomList')
    await chooseDates(app, 15, 16)
    // The rooms of the old dates must go as soon as new ones are chosen, or a price could be
    // booked under dates it does not belong to.
    await expect(room(app, '雅致大床房')).toBeHidden()
    await chooseDates(app, 12, 13)
    await expect(room(app, '雅致大床房')).toContainText('￥339.90')
    await release()
    // Booking after the release shows that the late reply changed neither the start date nor the
    // 339.9 that goes with it.
    await app.tap('预订', room(app, '雅致大床房'))
    await app.at(FORM, { StartDate: '2027-03-12', Price: '339.9' })
  })

  test('a stay that is stretched to the fewest nights pays for each of them', async ({ app }) => {
    await openHotel(app, VIP)
    await chooseDates(app, 11, 12)
    const family = room(app, '亲子家庭房')
    // With one night chosen, the row shows the member price of that night: 449.90 × 0.9 = 404.91.
    await expect(family).toContainText(/2晚起订\s*￥404.91\s*尊享会员/)

    // Booking a room with a minimum of two nights needs prices for a longer stay than the one
    // loaded, so the tap asks for the rooms again. That request is first refused, then answered
    // with no rooms, and each time the page must explain itself and stay usable.
    await app.refuse('Hotel/RoomList', '系统繁忙')
    await app.tap('预订', family)
    await app.answer('系统繁忙')
    await app.reply('Hotel/RoomList', [])
    await app.tap('预订', family)
    await app.answer('该房型需连住2晚')

    await app.tap('预订', family)
    // The second night has its own price. Twice the first night would be 899.80, but the form gets
    // 939.8, of which a member pays 939.8 × 0.9 = 845.82.
    await app.at(FORM, { StartDate: '2027-03-11', EndDate: '2027-3-13', count: '2', Price: '939.8' })
    await orderFor(app, '845.82')
  })

  test('a spec keeps to its rules, and a member pays its member price', async ({ app }) => {
    await openHotel(app, VIP)
    const deluxe = room(app, '豪华江景大床房')
    // A locator is looked up anew at each use, so it can be defined before the row is on the page
    // and still holds after the dates have changed.
    const earlyBird = deluxe.getByRole('listitem').filter({ hasText: '早订连住' })
    // Two taps are needed: the one on the room leads to its price rows, the one on the row picks
    // the early-bird rate.
    async function bookEarlyBird() {
      await app.tap('预订', deluxe)
      await app.tap('预订', earlyBird)
    }
    await bookEarlyBird()
    // The stay still begins today, so a rate that must be booked one day ahead is turned down.
    // Starting on the 11th satisfies it.
    await app.says('该价格需提前1天预订')
    await chooseDates(app, 11, 13)
    await bookEarlyBird()
    // Both averages are sums for the stay as the form receives them, and the member's is 699.8 ×
    // 0.9 = 629.82. The cancellation rule of the rate travels along.
    await app.at(FORM, { SpecsId: '1', Cancel: '不可取消', averageVip: '629.82', average: '699.8' })
    await orderFor(app, '629.82')
  })

  test('a member reads the regular price where there is no other; a sold-out package is not booked', async ({
    app,
  }) => {
    const SetMeal = [{ RoomId: 5, Price: 180, Stock: 0 }]
    // The null entry must be passed over without losing the room after it. That room has no member
    // price, and its own stock of 2 differs from its package's stock of 0.
    await app.reply('Hotel/RoomList', [null, { RoomId: 5, Name: '单人间', Price: 180, RoomStock: 2, SetMeal }])
    await openHotel(app, VIP)
    await expect(app.top.getByText('购买会员')).toBeVisible()
    await expect(room(app, '单人间')).toContainText('￥180.00')
    // A missing member price must not be read as zero, not even for a card holder.
    await expect(room(app, '单人间')).not.toContainText('￥0.00')
    await app.tap('预订', room(app, '单人间'))
    // A room that has packages is not booked from its own button; the guest is sent to choose
    // among them, and the sheet then shows that the single package is sold out.
    await app.says('请在更多价格里面选择')
    await app.tap('单人间')
    await expect(app.sheet).toContainText(/￥180\s*满房/)
  })

  test('the package sheet shows a code and books; back closes one layer at a time', async ({ app }) => {
    await openHotel(app, VIP, '&productId=1020')
    // The code opens in a second dialog above this one, so the room's sheet is picked out by the
    // button it contains.
    const sheet = app.top.getByRole('dialog').filter({ hasText: '当面扫码' })
    await expect(sheet).toContainText(/高级双床房.*￥296.91\s*￥329.9/)
    await app.refuse('HotelAdmin/GetRoomQRCode', '生成失败')
    await app.tap('当面扫码')
    await app.answer('生成失败')
    await app.tap('当面扫码')
    // The code carries the regular 329.9 although the member who shows it would pay 296.91, since
    // it is meant for another buyer.
    await expect(app.sheet).toContainText(/329.9元\s*请出示二维码，供客人购买/)
    // Index 1 is the second request, because the refused one is recorded too. Its dates are today
    // and tomorrow, the stay the page starts with.
    expect(app.sent('HotelAdmin/GetRoomQRCode')[1]).toMatchObject({
      iHotelId: '1',
      fk_room_id: '1020',
      StartTime: '2027-03-10',
      EndTime: '2027-03-11',
      SpecsId: '0',
    })
    await app.back()
    // One dialog has to remain: the back key takes away the code and leaves the room's sheet open
    // for booking.
    await expect(app.top.getByRole('dialog')).toHaveCount(1)
    await app.tap('预订', sheet)
    await app.at(FORM, { RoomId: '1020', vipPrice: '296.91', memberIsVip: 'true' })
  })

  test('the cards are offered until the offer is closed; one that is held is left out', async ({ app }) => {
    // Opened without the stored dismissal that openHotel sets, so the offer of cards comes up by
    // itself.
    await app.open(`${HOTEL_PAGE}?id=1`, { as: REGULAR })
    await expect(app.sheet).toContainText(/银卡.*金卡.*钻石卡/)
    await app.tap('关闭', app.sheet)
    expect(await app.storage()).toMatchObject({ User_memberClose: ['1'] })
    await app.page.reload()
    // Waiting for the button proves that the page has loaded; without it, the check for a hidden
    // sheet could pass before there was anything to show.
    await expect(app.top.getByText('购买会员')).toBeVisible()
    await expect(app.sheet).toBeHidden()

    // vipshow=1 brings the offer up even though the dismissal for this hotel is stored.
    await openHotel(app, VIP, '&vipshow=1')
    await expect(app.sheet).toContainText('钻石卡')
    await expect(app.sheet).not.toContainText('金卡')
    await app.open(`${HOTEL_PAGE}?id=3&vipshow=1`)
    await app.says('该酒店暂未开通会员卡优惠')
  })

  test('after a card is bought, the rooms for the chosen dates are loaded anew', async ({ app }) => {
    await openHotel(app)
    await chooseDates(app, 12, 13)
    await expect(room(app, '雅致大床房')).toContainText('￥339.90')
    await app.tap('购买会员')
    await app.tap('银卡', app.sheet)
    await app.at('/pages/member/buy/detail')
    await app.tap(/购买使用/)
    await app.at('/pages/member/buy/paySuccess')
    await app.tap('立即领取', app.sheet)
    // Held before the return, so that the moment between coming back and the new reply can be
    // looked at. The chosen 12 March must be kept, while the rooms with their old prices must be
    // gone.
    const release = await app.hold('Hotel/RoomList')
    await app.tap('返回酒店')
    await app.sees(/入住\s*03.12/)
    await expect(room(app, '雅致大床房')).toBeHidden()
    await release()
    // The card bought on the way now counts: 339.90 × 0.9 = 305.91.
    await expect(room(app, '雅致大床房')).toContainText(/￥305.91\s*尊享会员/)
    await expect(app.sheet).toBeHidden()
  })

  /** The pages of a voucher and of a venue offer their coupons, and the first back key closes those. */
  async function backPastCoupons(app: App) {
    // The sheet must be there before the first back key. If the key came too early, it would leave
    // the page, and the second would go past the hotel.
    await expect(app.sheet).toBeVisible()
    await app.back()
    await expect(app.sheet).toBeHidden()
    await app.back()
    await app.at(HOTEL_PAGE)
  }

  test('what is folded unfolds, and each block leads on', async ({ app }) => {
    // One whose merchant has set the reward in percent.
    await app.alter('Hotel/HotelFunList', ([voucher]) => {
      // With the reward in percent, 4 percent of ￥199 gives the ￥7.96 expected below.
      Object.assign(voucher!, { Type: 2, FirstPrice: 4 })
    })
    await openHotel(app, REGULAR, '&hintshow=1')
    // hintshow=1 brings up the sharing hint, which is clicked away before the rest of the page is
    // used.
    await app.top.getByAltText('点击右上角，分享给好友').click()
    await expect(room(app, '云顶复式套房')).toContainText('满房')
    await expect(room(app, '商务双床房')).toBeHidden()
    await app.tap('查看更多')
    await expect(room(app, '商务双床房')).toBeVisible()
    await app.sees(/双人自助晚餐\s*￥199\s*推荐奖￥7.96/)
    await app.tap('展开')
    await expect(app.top.getByText('展开')).toBeHidden()
    await app.tap('查看更多')

    await app.tap('江景套房两晚通兑券')
    await app.at('/pages/recreation/presell-details/index', { id: '4' })
    await backPastCoupons(app)
    await app.tap('游玩超低价')
    await app.at('/pages/recreation/details/index', { id: '721' })
    await backPastCoupons(app)

    const links = [
      ['23条评价', REVIEWS, { id: '1' }],
      ['积分商城', '/pages/mall/integral/list', { id: '1' }],
      ['我的订单', '/pages/main/supplier/my/index', {}],
    ] as const
    // Each round ends back on the hotel page, so a link can be added or moved without disturbing
    // the others.
    for (const [text, path, query] of links) {
      await app.tap(text)
      await app.at(path, query)
      await app.back()
      await app.at(HOTEL_PAGE)
    }
    await app.tap('预订', room(app, '今夜特惠大床房'))
    await app.at(FORM, { RoomId: '1080', Price: '209.9', memberIsOpen: 'true' })
    await app.back()
    await app.tap('设施/详情 >')
    await expect(app.top.getByRole('listitem')).toHaveCount(10)
  })

  test('the keyboard opens a room, a sold-out voucher, the reviews and a further price', async ({ app }) => {
    // Pressing Enter focuses the link and follows it without a pointer, so this fails for an
    // element that merely reacts to clicks.
    const follow = (name: RegExp) => app.top.getByRole('link', { name }).first().press('Enter')
    await openHotel(app)
    await follow(/^高级双床房/)
    await expect(app.sheet).toContainText('当面扫码')
    await app.back()
    await follow(/已售罄/)
    await app.at('/pages/recreation/presell-details/index')
    await backPastCoupons(app)
    await follow(/爱吃肠粉的猫/)
    await app.at(REVIEWS, { id: '1' })

    await app.open(`${SPECIAL}?id=1`)
    await app.tap('更多价格')
    await follow(/含双早/)
    await expect(app.sheet).toContainText('含双早')
  })

  test('the poster is asked for until there is one; the share card names the sharer', async ({ app, page }) => {
    await openHotel(app)
    // A reply that succeeds but has an empty picture address counts as a failure and must not be
    // kept as the poster.
    await app.reply('ManageUser/HotelPosterQRCode', { HotelImgUrl: '' })
    await app.tap('分享赚钱')
    await app.answer('服务器出错！')
    await app.tap('分享赚钱')
    await expect(app.sheet).toBeVisible()
    await app.back()
    await app.tap('分享赚钱')
    await expect(app.sheet).toBeVisible()
    // Three openings, two requests: the first brought no picture, the second did, and the third
    // shows the one already fetched.
    expect(app.sent('ManageUser/HotelPosterQRCode')).toHaveLength(2)
    await app.back()

    const cards: unknown[] = []
    await page.exposeFunction('shared', (_: string, card: unknown) => cards.push(card))
    // Stands in for the native shell that receives the share card. It has to be in place before
    // the tap, and the card is then polled for because the call reaches the test asynchronously.
    await page.evaluate('window.VennoraNative = { call: shared }')
    await app.tap('分享')
    await expect
      .poll(() => cards)
      .toMatchObject([{ title: '广州云栖江畔酒店', path: `${HOTEL_PAGE}?id=1&fk_share_id=1001` }])
  })

  test('after a refused order the rooms have their new prices, and the page is as it was left', async ({ app }) => {
    // productId opens the sheet of that room on arrival. It is closed here and must stay closed
    // after the return, although the address still asks for it.
    await openHotel(app, REGULAR, '&productId=1010')
    await expect(app.sheet).toContainText('雅致大床房')
    await app.tap('关闭')
    await app.top.getByRole('button', { name: '查看更多' }).first().click()
    await app.tap('预订', room(app, '雅致大床房'))
    await app.at(FORM)
    // Altered once the form is open, so ￥333.30 can appear on the hotel page only if the rooms are
    // requested again. The replacement works on the whole reply as text and catches the price in
    // whichever field it stands.
    await app.alter('Hotel/RoomList', rooms => JSON.parse(JSON.stringify(rooms).replaceAll('299.9', '333.3')))
    await app.refuse('Order/HotelCreate', '房价已变动，请重新预订')
    await app.tap('预订')
    await app.answer('请重新预订')
    await app.back()
    await expect(room(app, '雅致大床房')).toContainText('￥333.30')
    // This room is behind the fold, so seeing it shows that the list is still unfolded.
    await expect(room(app, '商务双床房')).toBeVisible()
    await expect(app.sheet).toBeHidden()
  })

  test('refusals leave a page that can try again', async ({ app }) => {
    for (const path of ['Info', 'RoomList', 'CommentList', 'HotelFunList']) await app.refuse(`Hotel/${path}`, '繁忙')
    await openHotel(app)
    await expect(app.top.getByRole('heading', { name: '无', exact: true })).toBeVisible()
    await expect(app.top.getByText('繁忙')).toHaveCount(2)
    // The last-minute offers are not asked for when the hotel itself could not be loaded.
    expect(app.sent('Team/LastDetail')).toEqual([])
    // The hotel and its rooms recover separately: the first tap brings back the name, the second
    // the rooms.
    await app.tap('重新加载')
    await expect(app.top.getByRole('heading', { name: '广州云栖江畔酒店' })).toBeVisible()
    await app.tap('重新加载')
    await expect(room(app, '雅致大床房')).toBeVisible()
  })
})

test.describe('at three in the night', () => {
  // At 03:00 on 1 March the hotel page still counts the night before, so its stay runs from 28
  // February to 1 March, across the end of a month.
  test.use({ now: '2027-03-01T03:00:00+08:00' })

  test('the hotel page starts yesterday, the last-minute page today', async ({ app }) => {
    await openHotel(app)
    await app.sees('今晨6点前入住，请选择2月28日入住')
    await app.tap('预订', room(app, '雅致大床房'))
    await app.at(FORM, { StartDate: '2027-02-28', EndDate: '2027-03-01' })

    await app.back()
    await app.tap('今夜特惠大床房')
    await app.tap('当面扫码')
    // The last-minute room follows the page it is shown on: here its code is for 28 February,
    // while on the last-minute page the same room is booked from 1 March.
    await expect.poll(() => app.sent('HotelAdmin/GetRoomQRCode')).toMatchObject([{ StartTime: '2027-02-28' }])

    await app.open(`${LAST_MINUTE}?id=1`)
    await app.tap('预订', room(app, '今夜特惠大床房'))
    await app.at(FORM, { StartDate: '2027-03-01', EndDate: '2027-03-02' })
  })
})

test('a last-minute room is sold only within its window, and only to a traveller', async ({ app }) => {
  // Opened without a user. Rooms and their sale times can be read like this; it is the booking
  // that asks for a sign-in.
  await app.open(`${LAST_MINUTE}?id=1`)
  await expect(room(app, '限时甩卖双床房')).toContainText(/可售时间：20:00-23:00.*未开售/)
  await app.tap('限时甩卖双床房')
  await expect(app.sheet).toContainText('满房')
  await app.tap('关闭', app.sheet)
  await app.tap('预订', room(app, '今夜特惠大床房'))
  await app.signIn(VIP)
  // The sign-in returns to the list and not to the form, so the room has to be chosen again.
  await app.at(LAST_MINUTE)
  await app.tap('今夜特惠大床房')
  await app.tap('预订', app.sheet)
  // A card holder pays the full 209.90 here, with no member price taken off.
  await orderFor(app, '209.90')
})

test('last night’s last-minute price does not go under today’s date', async ({ app, page }) => {
  await app.open(`${LAST_MINUTE}?id=1`, { as: REGULAR })
  await expect(room(app, '今夜特惠大床房')).toBeVisible()
  await page.clock.setSystemTime('2027-03-11T09:00:00+08:00')
  // The phone and the service keep separate clocks, so both are moved. The service goes forward by
  // 19 × 3,600,000 = 68,400,000 ms.
  await app.sandbox('control/advance-clock', { ms: 19 * 3_600_000 })
  await app.tap('预订', room(app, '今夜特惠大床房'))
  // The price on the screen was loaded yesterday and is booked under yesterday's date. After the
  // return the rooms are fresh, and both the stay and its Prices speak of the 11th.
  await app.at(FORM, { StartDate: '2027-03-10' })

  await app.back()
  await app.tap('预订', room(app, '今夜特惠大床房'))
  await app.at(FORM, { StartDate: '2027-03-11' })
  expect(app.query().Prices).toContain('2027-03-11')
})

test('a special-price package is booked at its own price, also by a member', async ({ app }) => {
  await app.open(`${SPECIAL}?id=1`, { as: VIP })
  await chooseDates(app, 11, 14)
  const special = room(app, '特惠大床房')
  await expect(special).toContainText('￥266.57（ 均价 ）')
  await app.tap('更多价格', special)
  // The room's own booking button comes first and the buttons of its packages follow, so the last
  // one belongs to a package.
  await special.getByRole('button', { name: '预订' }).last().click()
  await app.at(FORM, { RatePlanName: '含双早' })
  await app.back()
  await app.tap('含双早', special)
  // This is the sum for all three nights, about 306.57 a night.
  await expect(app.sheet).toContainText('￥919.7')
  await app.tap('预订', app.sheet)
  await app.at(FORM, { RoomId: '1101', count: '3', RatePlanName: '含双早' })
  // The offer, its stay and whom to call: no member’s price goes along.
  expect(Object.keys(app.query())).toHaveLength(17)
  // The member's tenth is not taken off: 919.70 is asked for, not 827.73.
  await orderFor(app, '919.70')
})

test.describe('a room whose plain rate is not the one that is shown is sold as it was shown', () => {
  // Each of these helpers takes a room and gives back a function that books it through one door,
  // so the table below can pair any door with a page and a price.
  const inSheet = (name: string) => async (app: App) => {
    await app.tap(name)
    await app.tap('预订', app.sheet)
  }
  const inRow = (name: string) => (app: App) => app.tap('预订', room(app, name))
  const inPrices = (name: string, price: string) => async (app: App) => {
    await app.tap('更多价格', room(app, name))
    await app.tap('预订', room(app, name).getByRole('listitem').filter({ hasText: price }))
  }
  const inCode = (name: string) => async (app: App) => {
    await app.tap(name)
    await app.tap('当面扫码')
    // The picture's address carries the encoded link in its text parameter, so the link can be
    // read without scanning the image. What follows the # is the path inside the app.
    const picture = await app.top.locator('img[src*="/sandbox/qr"]').getAttribute('src')
    await app.open(new URLSearchParams(picture!.split('?')[1]).get('text')!.split('#')[1]!)
  }

  // The last two columns belong together: the amount first shown must be paid, and the order must
  // name the rate it came from. The same room gives 359.90 with SpecsId 3 and 419.90 with SpecsId
  // 1.
  const cases: [door: string, page: string, book: (app: App) => Promise<unknown>, shown: string, SpecsId: string][] = [
    ['in the sheet of the hotel page', HOTEL_PAGE, inSheet('星空影音房'), '359.90', '3'],
    ['among its prices', HOTEL_PAGE, inPrices('星空影音房', '419.90'), '419.90', '1'],
    ['by its code', HOTEL_PAGE, inCode('星空影音房'), '359.90', '3'],
    ['tonight, on the hotel page', HOTEL_PAGE, inRow('今夜直降大床房'), '269.90', '3'],
    ['tonight', LAST_MINUTE, inRow('今夜直降大床房'), '269.90', '3'],
    ['at a special price', SPECIAL, inRow('特惠影音房'), '299.90', '2'],
    ['as a further package', SPECIAL, inPrices('特惠影音房', '339.90'), '339.90', '2'],
    ['at a special price, by its code', SPECIAL, inCode('特惠影音房'), '299.90', '2'],
  ]
  for (const [door, page, book, shown, SpecsId] of cases) {
    test(door, async ({ app }) => {
      await app.open(`${page}?id=1`, { as: REGULAR, stored: { User_memberClose: [1] } })
      // On the hotel page these rooms are behind the fold; the other two pages need no unfolding.
      if (page === HOTEL_PAGE) await app.top.getByRole('button', { name: '查看更多' }).first().click()
      await book(app)
      await orderFor(app, shown)
      // Matching against an array checks its length too, so this also proves that exactly one
      // order was sent.
      expect(app.sent('Order/HotelCreate')).toMatchObject([{ SpecsId }])
    })
  }

  for (const who of ['a member', 'who becomes one on the form']) {
    test(`to ${who}, at a price that only the last night has`, async ({ app }) => {
      const isMember = who === 'a member'
      await openHotel(app, isMember ? VIP : REGULAR)
      await chooseDates(app, 13, 15)
      await app.tap('查看更多')
      await app.tap('更多价格', room(app, '星空影音房'))
      const line = room(app, '星空影音房').getByRole('listitem').filter({ hasText: '限时直降' })
      // The member's average is rounded: 683.81 / 2 = 341.905 is shown as 341.91.
      await expect(line).toContainText(isMember ? '￥341.91起（均价） ￥359.90起' : '￥359.90起（均价）')
      await app.tap('预订', line)
      // The guest without a card buys one from the form. Despite the wording of the last button,
      // the way back ends on the form, where the sum must now be the member's.
      if (!isMember) {
        await app.tap('购买会员卡享更多优惠')
        await app.tap('银卡')
        await app.tap('买卡')
        await app.at('/pages/member/buy/paySuccess')
        await app.tap('立即领取')
        await app.tap('返回酒店')
      }
      // One night at 359.90 and one at 323.91, a tenth less, make 683.81. Doubling the rounded
      // average would give 683.82, a cent too much.
      await orderFor(app, '683.81')
    })
  }
})

test.describe('reviews', () => {
  test('they come page by page, and their pictures open', async ({ app }) => {
    await app.open(`${REVIEWS}?id=1`)
    await expect(app.cards).toHaveCount(10)
    await expect(app.cards.first()).toContainText(/酒店回复：\s*感谢您的认可/)
    // Buttons are counted from zero, so this opens the second of three pictures, and the viewer
    // must start there.
    await app.cards.first().getByRole('button').nth(1).click()
    await app.sees('2 / 3')
    await app.back()
    await expect(app.sheet).toBeHidden()
    await app.cards.first().getByRole('button').first().click()
    await app.sheet.tap()
    await expect(app.sheet).toBeHidden()

    await app.scrollToEnd()
    await expect(app.cards).toHaveCount(20)
    // Set after the second page has arrived, so the empty reply goes to the filtered list.
    await app.reply('Hotel/CommentList', [])
    await app.tap('晒图')
    await app.sees('暂无图片评论')
    // The filter starts over at page 0, although further pages of the full list had been loaded.
    expect(app.sent('Hotel/CommentList').at(-1)).toMatchObject({ HotelId: '1', HasImage: '1', Page: '0', Item: '10' })
  })

  test('a stranger’s markup covers nothing and loads nothing', async ({ app }) => {
    // Left as written, this white block of 3000px would spread far beyond its review and hide what
    // lies around it.
    const huge = '<span style="font-size:3000px;line-height:0;background-color:#fff;color:#fff">█</span>'
    await app.reply('Hotel/CommentList', [{ basenickname: '路人', content: `${huge}<img src="/favicon.svg">` }])
    await app.open(`${REVIEWS}?id=1`)
    const review = app.top.locator('.rich-text').first()
    await expect(review.getByText('█')).toHaveCSS('font-size', '14px')
    // Paint containment clips whatever a review draws to its own box, as a second barrier beside
    // the fixed font size.
    await expect(review).toHaveCSS('contain', 'paint')
    await expect(review.locator('img')).toHaveCount(0)
  })

  test('a stranger’s markup dresses the text and does nothing else', async ({ app }) => {
    // Bold text and the character reference must survive as 很好😀, while the handler on the image
    // must not reach the page.
    const content = '<b>很好</b>&#128512;<img src="x" onerror="throw new Error(\'ran\')">'
    await app.reply('Hotel/CommentList', [{ basenickname: '路人', content }])
    await app.open(`${REVIEWS}?id=0`)
    await expect(app.cards).toContainText('很好😀')
    await expect(app.top.locator('[onerror]')).toHaveCount(0)
  })
})

test('the sample room leads to the form', async ({ app }) => {
  await app.open('/pages/main/hotel/room', { as: REGULAR })
  await app.sees('浦江楼豪华大床房')
  await app.tap('预订')
  await app.at(FORM)
})

test('a long bed name leaves the booking button free', async ({ app }) => {
  await app.alter('Team/SpecialDetail', ([room]) => {
    // Changes the reply in place and returns nothing, unlike the price change above, which hands
    // back a new list.
    room!.BedType = 'KingBed2.0m*2.0m/TwinBed1.2m*2.0m'
  })
  await app.open('/pages/main/hotel/special-detail?id=1')
  const bed = await app.top.getByText('KingBed').boundingBox()
  const button = await app.top.getByRole('button', { name: /^预订/ }).first().boundingBox()
  // Both boxes are measured from the same corner, so the text stays clear as long as its right
  // edge, x plus width, does not pass the button's left edge.
  expect(bed!.x + bed!.width).toBeLessThanOrEqual(button!.x)
})
