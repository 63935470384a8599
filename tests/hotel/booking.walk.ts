/*
 * Walks a traveller through the hotel booking form, the scan-to-book page and the coupon page, and
 * compares the price shown with what the cashier asks and with the order that was sent. The form
 * is reached in two ways: `code` gives just room, hotel and dates, so the page must fetch the
 * room, while `handOver` reads the room list first and puts the prices into the query. `order`
 * finishes most bookings. Replies are altered, held or refused before the tap that asks for them.
 * Plain prices recur: 299.9 and 339.9 for the two nights make 639.8, and a member pays 575.82.
 */
import type { RoomRatePlan } from '../../src/services/hotel/catalogue'
import { bindNumber } from '../across/steps'
import { expect, REGULAR, test, VIP, type App } from '../app'

const FORM = '/pages/main/hotel/generate'
const SCAN = '/pages/main/present-scan/hotel'
const COUPONS = '/pages/member/coupon/select'
const VOUCHER = '/pages/recreation/presell-generate/index?id=1'
const CASHIER = '/pages/pay/hotel-confirm'
const HOTEL_PAGE = '/pages/main/hotel/details'
const CREATE = 'Order/HotelCreate'
const NAME = '请填写入住客户姓名'
const MOBILE = '请填写入住客户联系电话'
/**
 * Put into the app's storage on opening, in the same keys that the form writes after an order.
 * With it the form has its guest and need not ask Person/Info; tests about loading the guest leave
 * it out.
 */
const stored = { realName: '王小明', Mobile: '13512345678' }

/**
 * Only the values are encoded, so keys must be plain words. An undefined value would be written
 * out as the word itself.
 */
const url = (path: string, query: object) =>
  `${path}?${Object.entries(query)
    .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
    .join('&')}`

/** Thursday and Friday night, unless `more` says otherwise. */
const code = (path: string, fk_room_id: number, more: object = {}) =>
  url(path, { fk_room_id, iHotelId: 1, StartTime: '2027-03-11', EndTime: '2027-03-13', ...more })

/** The form's address for the same nights, as the hotel page writes it for a traveller without a card. */
async function handOver(app: App, RoomId: number, more: object = {}) {
  const stay = { HotelId: 1, StartDate: '2027-03-11', EndDate: '2027-03-13' }
  // This request comes from the test and not from the page, so it needs a token of its own.
  const grant = await app.page.request.post('/api/token', {
    form: { username: 'walk', password: 'walk', grant_type: 'password' },
  })
  const headers = { Authorization: `bearer ${(await grant.json()).access_token}` }
  const { Data } = await (await app.page.request.post('/api/Hotel/RoomList', { form: stay, headers })).json()
  // The service's `Data` may be JSON text or already an object; both are accepted.
  const rows: RoomRatePlan[] = typeof Data === 'string' ? JSON.parse(Data) : Data
  const { Name: RoomName, MaxRoomCount, PInfoDatas, SetMeal } = rows.find(row => row.RoomId === RoomId)!
  // Takes the first rate plan only. Two fields are renamed because the query spells them with a
  // small first letter. A room that is not in the list, or has no plan, makes the test fail here.
  const {
    RatePlanId,
    RatePlanName,
    Price,
    Prices,
    Stock,
    Cancel,
    VIPPrice: vipPrice,
    OldPrice: oldPrice,
  } = SetMeal![0]!
  const room = {
    RoomId,
    RoomName,
    RatePlanId,
    RatePlanName,
    Price,
    Prices,
    vipPrice,
    oldPrice,
    Stock,
    Cancel,
    PInfoDatas,
  }
  const rest = { count: 2, MinRoomCount: 1, MaxRoomCount, minBuyNum: 1, type: 0, SpecsId: 0, memberIsOpen: true }
  // `more` is spread last, so a test can replace anything above it, such as the end date or the
  // least number of rooms.
  return url(FORM, { ...stay, ...room, ...rest, ...more })
}

const total = (app: App) => app.top.locator('main [data-total]')
const ticket = (app: App, text: string) => app.cards.filter({ hasText: text })

/** Orders, and expects the cashier to ask what the form showed. */
async function order(app: App, shown: string) {
  await expect(total(app)).toHaveText(`￥${shown}`)
  // Listening starts before the tap, as the cashier may have its reply before the test gets to
  // wait for it.
  const detail = app.page.waitForResponse(/Order\/Detail/)
  await app.tap('预订')
  await app.at(CASHIER)
  const { Data } = await (await detail).json()
  // Compared as numbers, so 699.80 on the form equals 699.8 in the reply.
  expect((typeof Data === 'string' ? JSON.parse(Data) : Data).OrderPrice).toBe(Number(shown))
}

/**
 * Needs a form that offers at least one coupon. The tap on the ticket leads back to the form,
 * where the coupon has been taken off the total; a ticket whose threshold is not met would stay on
 * the coupon page.
 */
async function chooseCoupon(app: App, threshold: number) {
  await app.tap(/^\s*\d+张可用\s*$/)
  await app.at(COUPONS, { classnum: '0' })
  await ticket(app, `满${threshold}即可用`).click()
}

test.describe('the booking form', () => {
  test('checks the guest, orders once, and remembers the guest', async ({ app }) => {
    // The end date lacks its leading zero, and must still be shown and ordered as 2027-03-13. The
    // minimum of two rooms makes the default of one fail later on.
    const form = await handOver(app, 1010, { fk_user_id: 88, EndDate: '2027-3-13', minBuyNum: 2 })
    await app.open(form, { as: REGULAR })
    await expect(app.field(NAME)).toHaveValue('林晓雨')
    await app.sees(/2027-03-11 至 2027-03-13\s*2晚\s*不含早餐\s*剩余8间房/)

    await app.fill(NAME, 'Tom')
    await app.fill(MOBILE, '135')
    // The details lie open over the form when the check fails. They have to close, so that the
    // field with the fault can be seen as well as focused.
    await app.tap('明细')
    await app.tap('预订')
    await app.says('请输入合法的中文姓名')
    await expect(app.field(NAME)).toBeFocused()
    await app.fill(NAME, stored.realName)
    await expect(app.sheet).toBeHidden()
    // Each attempt mends one fault, which shows the order of the checks: name, number, then the
    // count of rooms.
    await app.tap('预订')
    await expect(app.field(MOBILE)).toBeFocused()
    await app.fill(MOBILE, stored.Mobile)
    await app.tap('预订')
    await app.answer('最少2间起订')

    await app.tap('增加')
    await app.fill('无特殊要求', '高层 & 安静')
    // Two rooms for both nights: 2 × (299.9 + 339.9) = 1279.60.
    await expect(total(app)).toHaveText('￥1279.60')
    const release = await app.hold(CREATE)
    // Both clicks happen in one go, before the page can redraw and disable the button. The guard
    // against a second order must therefore take effect at once.
    await app.top
      .getByRole('button', { name: '预订' })
      .evaluate((button: HTMLElement) => [button.click(), button.click()])
    await release()
    await app.at(CASHIER)
    // An exact comparison, so a field too many or too few fails as well. The sharer in the query
    // goes into `iWechatShareUserId`, while `iShareUserId` stays '0'.
    expect(app.sent(CREATE)).toEqual([
      {
        HotelId: '1',
        RoomId: '1010',
        RatePlanId: '501010',
        RoomName: '雅致大床房',
        StartDate: '2027-03-11',
        EndDate: '2027-03-13',
        BookNumber: '2',
        OrderPrice: '1279.6',
        GuestName: stored.realName,
        GuestMobile: stored.Mobile,
        Remark: '高层 & 安静',
        OldPrice: '768',
        iShareUserId: '0',
        iWechatShareUserId: '88',
        iCashCoupons: '',
        SpecsId: '0',
        PInfoDatas: 'plan=501010&channel=app',
        moduleType: '0',
      },
    ])
    expect(await app.storage()).toMatchObject({ ...stored, SaleUserId: '88' })
  })

  test('a member pays the member price less coupons of this hotel, also after a sign-in on the way', async ({
    app,
  }) => {
    await app.open(await handOver(app, 1010), { as: VIP, stored })
    await app.sees('575.82')
    // What the form still asks for would open the sign-in by itself.
    await app.page.waitForLoadState('networkidle')
    // The session ends behind the page's back, so the tap on the coupons is the first thing to
    // notice. After the sign-in the coupon page must still know the price it was opened with.
    await app.sandbox('control/end-sessions')
    await app.tap('5张可用')
    await app.signIn(VIP)
    await app.at(COUPONS, { price: '575.82' })
    await ticket(app, '满800即可用').click()
    // 575.82 does not reach 800, so the ticket gives its reason and the page stays.
    await app.says('不可用原因：满800可用或该优惠券不支持该商品')
    await expect(app.cards).toHaveCount(3)
    await ticket(app, '满200即可用').click()
    await app.tap('多用一张')
    // The first tap raises the number to two, the limit of this coupon; the second must be turned
    // down.
    await app.tap('多用一张')
    await app.says('该优惠券单次可用2张')

    await app.tap('明细')
    await expect(app.sheet).toContainText(/2027-03-12\s*1x￥339.9\s*1x ￥305.91\(会员价\)\s*优惠券：\s*-￥50x2/)
    // One room at the member price less both coupons: 575.82 − 2 × 50 = 475.82.
    await order(app, '475.82')
    expect(app.sent('Person/Info')).toEqual([])
  })

  test('a coupon goes when fewer rooms no longer reach its threshold', async ({ app }) => {
    await app.open(code(FORM, 1010, { fk_share_id: 77 }), { as: VIP, stored })
    await app.tap('增加')
    await expect(total(app)).toHaveText('￥1151.64')
    await chooseCoupon(app, 800)
    // Two rooms cost 1151.64, above the threshold of 800, and the coupon takes off 100. Back at
    // one room, 575.82 falls short and the coupon has to go.
    await expect(total(app)).toHaveText('￥1051.64')
    await app.tap('减少')
    await app.says('订单信息更新，请重新选择优惠券')
    await chooseCoupon(app, 100)
    await order(app, '555.82')
    // The order carries the plain 639.8, although the cashier asks 555.82: member price and coupon
    // are not deducted in `OrderPrice`. A form opened by a code has no old price to send.
    expect(app.sent(CREATE)).toMatchObject([{ OrderPrice: '639.8', iShareUserId: '77', OldPrice: '' }])
  })

  test('the price is the cashier’s, whatever the query believes of the traveller', async ({ app }) => {
    // Both cases contradict the account. The member's query claims no saving and still costs 2 ×
    // 314.91 = 629.82; the other claims membership and still costs 2 × 349.9 = 699.80.
    const spec = { SpecsId: 1, Price: 349.9, vipPrice: 314.91 }
    await app.open(await handOver(app, 1030, { ...spec, averageVip: 699.8 }), { as: VIP, stored })
    await order(app, '629.82')
    await app.open(await handOver(app, 1030, { ...spec, averageVip: 629.82, memberIsVip: true }), {
      as: REGULAR,
      stored,
    })
    await order(app, '699.80')
  })

  test('a special-price room has no member price, and coupons with a threshold offer no choice', async ({ app }) => {
    await app.open(code(FORM, 1100), { as: VIP, stored })
    await app.tap('购买会员卡享更多优惠')
    await expect(app.top.getByRole('checkbox')).toHaveText([/银卡/, /钻石卡/])
    await app.tap('无可用优惠券')
    // The plain price is charged although the account is a member's.
    await order(app, '519.80')
  })

  test('a card bought on the way lowers the price and leaves the order as it was', async ({ app }) => {
    await app.open(await handOver(app, 1010), { as: REGULAR, stored })
    // Chosen before the card is bought; the order at the end must still be for two rooms.
    await app.tap('增加')
    // The room's own record names no rate plan, and may have the prices of another.
    await app.alter('ManageUser/GetRoomDetail', room => ({
      ...room,
      iTotalrice: 999,
      iVipTotalrice: 999,
      Prices: room.Prices!.map(night => ({ ...night, iPrice: 999, iVipPrice: 999 })),
    }))
    await app.tap('购买会员卡享更多优惠')
    await app.tap('金卡')
    // With a card ticked the bar shows the price of the card alone, as it is paid for separately
    // from the room.
    await expect(total(app)).toHaveText('￥99')
    await app.tap('买卡')
    await app.tap('下一步')
    await app.answer('99.00', '确认支付')
    await app.at('/pages/member/buy/paySuccess')
    await app.tap('立即领取')
    await expect(app.sheet).toBeHidden()
    await app.tap('返回酒店')
    // 1279.60 less a tenth is 1151.64, worked out from the prices in the query. Had the form taken
    // them from the room's record, the 999 set above would show.
    await expect(total(app)).toHaveText('￥1151.64')
    await chooseCoupon(app, 800)
    await order(app, '1051.64')
    expect(app.sent(CREATE)).toMatchObject([{ BookNumber: '2', PInfoDatas: 'plan=501010&channel=app' }])
  })

  test('a room sold out meanwhile leaves the reason and a live button', async ({ app }) => {
    await app.open(await handOver(app, 1050), { as: REGULAR, stored })
    await app.refuse(CREATE, '该房型已满房')
    await app.tap('预订')
    await app.answer('该房型已满房')
    // The refusal applies once. `order` taps the same button again without a reload, so the button
    // must not have stayed disabled.
    await order(app, '1359.80')
  })

  test('who leaves a slow order can send no other until it has been told of', async ({ app }) => {
    const form = await handOver(app, 1010)
    // Lies beneath the form, so that leaving the form has somewhere to go and the form can be
    // entered again while the first order is still unanswered.
    await app.open(COUPONS + '?type=present', { as: REGULAR, stored })
    await app.at(COUPONS)
    const enter = async () => {
      await app.goTo(form)
      await app.at(FORM)
    }
    await enter()
    const release = await app.hold(CREATE)
    await app.tap('预订')
    await app.tap('返回')
    await app.at(COUPONS)
    await enter()
    await app.tap('预订')
    await app.answer('上一次提交还在处理中，这一次没有提交')
    await release()
    await app.answer(/^上一次提交\s*订单已提交，可在订单中查看/)
    // The second tap was turned away and must not be sent afterwards either.
    expect(app.sent(CREATE)).toHaveLength(1)
  })

  for (const path of [FORM, SCAN])
    test(`a stay that has passed while ${path} lay open is not ordered, but another can be chosen`, async ({ app }) => {
      await app.open(code(path, 1010), { as: REGULAR, stored })
      await expect(total(app)).toBeVisible()
      // Moved on only when the form stands, so the page was opened on a day when the stay could be
      // booked. The stay begins on the 11th, and on the morning of the 12th it is too late.
      await app.page.clock.setSystemTime('2027-03-12T06:01:00+08:00')
      await app.tap('预订')
      await app.answer('入住日期已过')
      await app.at(HOTEL_PAGE, { id: '1' })
      expect(app.sent(CREATE)).toEqual([])
    })

  test('after a lost order, a code’s form shows the new price, without the coupon that was spent', async ({ app }) => {
    await app.open(code(FORM, 1010), { as: VIP, stored })
    await app.tap('增加')
    await chooseCoupon(app, 800)
    await expect(total(app)).toHaveText('￥1051.64')
    // Set before the submit, so that the form meets the new price when it reads the room again
    // after the lost reply.
    await app.alter('ManageUser/GetRoomDetail', room => ({ ...room, iVipTotalrice: 600 }))
    await app.lose(CREATE)
    await app.tap('预订')
    await app.says('订单信息更新，请重新选择优惠券')
    await app.answer('请先核对', '去核对')
    await app.at('/pages/user/order/hotel-order-list')
    await app.back()
    // Two rooms at the new member price of 600. The earlier order may have used the coupon, so it
    // must not be deducted again.
    await expect(total(app)).toHaveText('￥1200.00')
  })

  test('an account without a number binds one first', async ({ app }) => {
    await app.reply('ManageUser/GetMember', { UserId: 1001, mobile: '' })
    // The number is blank in the storage as well as in the service's record, so the app cannot
    // find one in either place.
    await app.open(await handOver(app, 1010), { as: REGULAR, stored: { ...stored, userPhone: '' } })
    await app.answer('请先绑定手机号后操作')
    await app.tap('取消')
    await app.tap('预订')
    await bindNumber(app, '13611112222')
    // The number just bound replaces the stored guest's number in the field.
    await expect(app.field(MOBILE)).toHaveValue('13611112222')
    await expect(app.sheet).toBeHidden()
    await order(app, '639.80')
  })

  test('a visitor who scans a code signs in and comes back', async ({ app }) => {
    await app.open(code(FORM, 1010))
    await app.signIn(VIP)
    // The room has to survive the detour, or the form would have nothing to show after the
    // sign-in.
    await app.at(FORM, { fk_room_id: '1010' })
    await expect(total(app)).toHaveText('￥575.82')
  })

  test('a reply without a room can be asked again, and a late guest overwrites nothing', async ({ app }) => {
    await app.reply('ManageUser/GetRoomDetail', null)
    // Holds the guest back until a name has been typed. The late answer may then fill the number,
    // which is empty, but not the name.
    const release = await app.hold('Person/Info')
    await app.open(code(FORM, 1010), { as: REGULAR })
    await app.says('网络异常，请稍后再试')
    await app.tap('重新加载')
    await app.fill(NAME, '张三')
    await release()
    await expect(app.field(MOBILE)).toHaveValue(REGULAR)
    await expect(app.field(NAME)).toHaveValue('张三')
  })
})

test('the bottom bar, which the keyboard lifts, does not cover the field that one goes on to', async ({
  app,
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 300 })
  await app.open(code(FORM, 1010), { as: REGULAR, stored })
  await app.field(NAME).focus()
  await page.keyboard.press('Tab')
  await expect(app.field(MOBILE)).toBeFocused()
  // Asks what lies on top at the middle of the field. A visibility check would not do, since a
  // field under the bar still counts as visible.
  const isInSight = await app.field(MOBILE).evaluate(field => {
    const { x, y, width, height } = field.getBoundingClientRect()
    return document.elementFromPoint(x + width / 2, y + height / 2) === field
  })
  expect(isInSight).toBe(true)
})

test.describe('on a slow line', () => {
  test('the form shows without the guest, who leaves alone the field that somebody is in', async ({ app }) => {
    const release = await app.hold('Person/Info')
    await app.open(await handOver(app, 1010), { as: REGULAR })
    await app.tap('预订')
    await app.says('请输入合法的中文姓名')
    await expect(app.field(NAME)).toBeFocused()
    await release()
    await expect(app.field(MOBILE)).toHaveValue(REGULAR)
    // Empty, but with the cursor in it: text appearing now would get in the way of somebody about
    // to type. The number, which nobody is in, is filled.
    await expect(app.field(NAME)).toHaveValue('')
  })

  test('a code’s form asks for cards and coupons along with its room', async ({ app }) => {
    const release = await app.hold('ManageUser/GetRoomDetail')
    await app.open(code(FORM, 1010), { as: VIP, stored })
    const asked = () => ['GetHotelVIPCardsAsync', 'GetUserVipCashCouponsAsync'].map(one => app.sent(`VIPCard/${one}`))
    const once = [expect.objectContaining({ iHotelId: '1' })]
    // Checked while the room is still held, so it fails if the form asks for cards and coupons
    // only after the room has come.
    await expect.poll(asked).toEqual([once, once])
    await release()
    await expect(total(app)).toHaveText('￥575.82')
    await app.sees('5张可用')
    // The room's arrival must not cause the same questions to be asked again.
    expect(asked()).toEqual([once, once])
  })

  test('a code’s form shows without the cards, and offers coupons once they have set the price', async ({ app }) => {
    const release = await app.hold('VIPCard/GetHotelVIPCardOrdersAsync')
    await app.open(code(FORM, 1010), { as: VIP, stored })
    await expect(total(app)).toHaveText('￥639.80')
    // Which coupons can be used depends on the price, and that is not settled until the member's
    // cards are known. The plain price may show before then, but no count of coupons.
    await app.sees('加载中...')
    await release()
    await expect(total(app)).toHaveText('￥575.82')
    await app.sees('5张可用')
  })
})

test.describe('a coupon that the form’s list lacks', () => {
  /** The hotel that it is of, and how many of the lists differ from the service's. */
  const cases: [which: string, iHotelId: number, times: number][] = [
    ['counts when it came meanwhile', 1, 1],
    ['counts when it is of no hotel, and so in no hotel’s list', 0, Infinity],
  ]
  for (const [which, iHotelId, times] of cases) {
    test(which, async ({ app }) => {
      await app.alter(
        'VIPCard/GetUserVipCashCouponsAsync',
        (rows, call) => {
          // Only the form names a hotel when it asks, which tells its call from that of the coupon
          // page. The coupon with the threshold of 100 is removed from the form's list, and given
          // `iHotelId` in the other.
          const isForm = call.postData()!.includes('iHotelId')
          return rows.flatMap(row => (row.iFullCanUser !== 100 ? row : isForm ? [] : { ...row, iHotelId }))
        },
        times,
      )
      await app.open(code(FORM, 1010), { as: VIP, stored })
      await chooseCoupon(app, 100)
      // The member's 575.82 less 20. The form must accept what was chosen on the coupon page even
      // though its own list does not have it.
      await order(app, '555.82')
    })
  }

  test('counts on a voucher’s form too', async ({ app }) => {
    await app.reply('Activity/GetActivityCouponsAsync', [])
    await app.open(VOUCHER, { as: REGULAR, stored })
    // The form believes there are no coupons, but the way to the coupon page must stay open.
    await app.tap('无可用优惠券')
    await app.tap('自助晚餐立减券')
    await app.sees('已选：优惠30元')
    await app.tap('预订')
    await app.at('/pages/pay/presell-confirm')
    expect(app.sent('Presell/AddOrder')[0]).toHaveProperty('vBuyOrderNo')
  })
})

/** Each form with coupons, the call for them, who has some, and what it says then. */
const couponForms: [form: string, coupons: string, as: string, some: string][] = [
  [code(FORM, 1010), 'VIPCard/GetUserVipCashCouponsAsync', VIP, '5张可用'],
  [VOUCHER, 'Activity/GetActivityCouponsAsync', REGULAR, '请选择优惠券'],
]

for (const [form, coupons, as, some] of couponForms) {
  test(`${coupons} is asked again after a lost reply`, async ({ app }) => {
    await app.lose(coupons)
    await app.open(form, { as, stored })
    await app.sees('点击重试')
    const release = await app.hold(coupons)
    // The answer is held, so the second tap falls into the time when the form is already loading.
    await app.doubleTap(app.top.getByText('点击重试'))
    await app.sees('加载中...')
    await release()
    await app.sees(some)
  })
}

for (const path of [FORM, SCAN]) {
  test(`${path} without a room to book`, async ({ app }) => {
    // `%7B` is a lone opening brace and so not valid JSON, and the date is none either. The page
    // must show that nothing was found instead of breaking.
    await app.open(`${path}?Prices=%7B&StartDate=x`, { as: REGULAR })
    await app.sees('未能找到相关数据')
    await app.open(code(path, 1060), { as: REGULAR })
    await app.answer('该房型已满房')
    await app.at(HOTEL_PAGE, { id: '1' })
    // A room that exists, but has no price and no nights for these dates. It is told apart from
    // one that is full, and both lead to the hotel.
    await app.alter('ManageUser/GetRoomDetail', room => ({ ...room, iTotalrice: 0, Prices: [] }))
    await app.open(code(path, 1010))
    await app.answer('所选日期暂无房间')
    await app.at(HOTEL_PAGE, { id: '1' })
  })
}

test.describe('scan to book', () => {
  test('books at the plain price, also for a member', async ({ app }) => {
    await app.open(code(SCAN, 1010, { fk_scan_user_id: 0, fk_user_id: 88 }), { as: VIP, stored })
    await app.tap('增加')
    await app.tap('增加')
    await app.tap('明细')
    await expect(app.sheet).toContainText(/2027-03-11\s*3x￥299.9\s*2027-03-12\s*3x￥339.9\s*2晚（3间）/)
    // 3 × 639.8 = 1919.4, with no member price although the account has one.
    await order(app, '1919.4')
    // The query's 88 is kept in the storage as the seller and does not become the sharer of the
    // order.
    expect(app.sent(CREATE)).toMatchObject([{ iShareUserId: '0', BookNumber: '3' }])
    expect(await app.storage()).toMatchObject({ SaleUserId: '88' })
  })

  test('a code without dates is for tonight; a refused order leads to the hotel', async ({ app }) => {
    await app.open(url(SCAN, { fk_room_id: 1010, iHotelId: 1 }), { as: REGULAR, stored })
    await app.refuse(CREATE, '房价已变动')
    await app.tap('预订')
    await app.answer('房价已变动')
    // Unlike the booking form, which stays for another try, this page gives up after a refusal and
    // leads to the hotel.
    await app.at(HOTEL_PAGE, { id: '1' })
    expect(app.sent(CREATE)).toMatchObject([{ StartDate: '2027-03-10', EndDate: '2027-03-11' }])
  })
})

test.describe('the coupon page', () => {
  test('a coupon is handed on by its code, and claimed once', async ({ app }) => {
    await app.open(`${COUPONS}?type=present`, { as: VIP })
    await ticket(app, '满800即可用').click()
    await expect(app.sheet).toContainText('100元优惠券')
    const picture = await app.sheet.getByAltText('二维码').getAttribute('src')
    await app.back()
    await ticket(app, '满800即可用').click()
    await expect(app.sheet).toBeVisible()
    // Opening the same coupon a second time must use the code already fetched.
    expect(app.sent('VIPCard/GetCashCouponQRCode')).toHaveLength(1)

    // Signs the giver out, so that the link is opened by a stranger who has to sign in first.
    await app.page.evaluate(() => localStorage.clear())
    // The picture's address carries the link in `text`, encoded, so splitting at the question mark
    // leaves it whole. Once decoded, the part after # is the path within the app.
    const link = new URLSearchParams(picture!.split('?')[1]).get('text')!.split('#')[1]!
    await app.open(link)
    await app.signIn(REGULAR)
    await expect(app.cards).toHaveText(/^￥100仅\S+可用现金券X1张领取优惠券$/)
    await app.tap('已过期')
    await app.refuse('VIPCard/HandselVipCashCouponAsync', '请稍后再试')
    await app.tap('领取优惠券')
    await app.says('请稍后再试')
    await app.tap('领取优惠券')
    await app.tap('已领取')
    await app.open(`${COUPONS}?type=present`)
    await expect(ticket(app, '满800即可用')).toContainText('现金券X1张')
    // One refused claim and one that succeeded. The tap on 已领取 must not send a third.
    expect(app.sent('VIPCard/HandselVipCashCouponAsync')).toHaveLength(2)
  })

  test('expired coupons have their own tab, and take no tap', async ({ app }) => {
    await app.open(`${COUPONS}?type=present`, { as: VIP })
    await expect(app.cards).toHaveCount(4)
    await app.refuse('VIPCard/GetUserVipCashCouponsAsync', '忙')
    await app.tap('已过期')
    await app.says('网络异常，请稍后再试')
    // The tab is filled from two calls. One is refused here, and the coupon from the other has to
    // show all the same.
    await expect(app.cards).toHaveText([/￥10/])
    await app.tap('分享优惠券')
    expect(app.sent('VIPCard/GetCashCouponQRCode')).toEqual([])

    // Tapping the tab that is already open asks again, which is the way out after a failure. The
    // states sent are '0' for the first tab and '1' for each tap on this one.
    await app.tap('已过期')
    await expect
      .poll(() => app.sent('Activity/GetActivityCouponsAsync').map(form => form.iState))
      .toEqual(['0', '1', '1'])
  })

  test('gift coupons lead to their products, and are chosen for one of them', async ({ app }) => {
    await app.open(`${COUPONS}?type=present`, { as: REGULAR })
    await app.tap('下午茶尝鲜券')
    await app.says('该赠券不能分享')
    await app.tap('点击查看指定使用产品')
    await app.tap(/云端双人下午茶/)
    await app.at('/pages/recreation/presell-details/index', { id: '2' })

    await app.open(`${COUPONS}?classnum=1&price=150&proid=1`)
    await app.tap('下午茶尝鲜券')
    // The price of 150 does reach 100, so the obstacle is the product: this coupon belongs to
    // product 2, and the page was opened for product 1.
    await app.says(/不可用原因：满100可用/)
    await expect(app.top.getByText('酒店优惠券')).toBeHidden()
    await app.tap('自助晚餐立减券')
    // The choice is handed over through the storage, with the amount of one coupon and how many
    // are used.
    expect(await app.storage()).toMatchObject({ COUPON_info: { iGiftAmount: 30, partnum: 1 } })
  })
})
