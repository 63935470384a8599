// A table need not keep its rows in sequence, nor fill a field that was added later.
import { expect, HOTEL, RECREATION, REGULAR, SUPPLIER, test, VIP, type App } from '../app'

const VOUCHERS = '/pages/recreation/order/presell-list'

/**
 * The method's name ends the title of its test, so it is written as a sentence. `alter` has to
 * come before `open`, or the page would load the rows untouched.
 */
const inAnotherOrder: Record<string, (app: App) => Promise<unknown>> = {
  async 'an edited room keeps its sale period'(app) {
    // `reverse` works in place. `void` drops the array that it returns, which must not be taken
    // for the room.
    await app.alter('HotelAdmin/HotelRoom', room => void (room as { DatePrice: unknown[] }).DatePrice.reverse())
    await app.open('/pages/merchantEnter/hotel/add-standard-room?id=1050', { as: HOTEL })
    // The period runs from the earliest to the latest date, whichever row comes first.
    await app.sees('2027-03-10到2027-06-08')
  },

  async 'the tapped day of a ticket is chosen, and else the earliest'(app) {
    await app.alter('ZIV_Exhibition/ProductMoneyDay', days => days.reverse(), 2)
    await app.open('/pages/travel/around/generate?id=8221&type=1&roomid=8221', { as: VIP })
    // Looks for a pressed button alone, so a day that is merely shown does not count as chosen.
    const chosen = (name: RegExp) => app.top.getByRole('button', { name, pressed: true })
    // Nothing has been tapped yet. Taking the first row of the reversed reply would mark its
    // latest day.
    await expect(chosen(/3-10/)).toBeVisible()
    await app.tap(/更多/)
    await app.tap('2027年3月20日')
    await expect(chosen(/3-20/)).toBeVisible()
  },

  async 'a package of two nights can be bought'(app) {
    await app.alter(
      'ZIV_TouristTicket/GetProductCalendarPrice',
      calendar => {
        // The list is reversed before `days[0]` is read, so the added row copies the former last
        // day. Out of 1, 2, 3 come 3, 2, 1 and a second 3 that has no date.
        for (const days of Object.values(calendar.Data)) days.reverse().push({ ...days[0]!, StockDate: null! })
      },
      2,
    )
    await app.open('/pages/ticketPackage/detail?id=741', { as: VIP })
    await app.tap('预订')
    await app.tap('2027年3月30日')
    await app.tap('多一晚')
    // Both nights have to be found by their dates, the 30th and the one after it, which in the
    // reversed rows stands before it and not behind.
    await expect(app.top.locator('[data-total]')).toHaveText('¥1398.00')
  },

  async 'of equal coupons, the one that ends first is spent first'(app) {
    // Makes two coupons out of one, alike but for number and end: 0 ends in 2029 and 1 in 2028.
    // The later end stands first on purpose.
    await app.alter('VIPCard/GetUserVipCashCouponsAsync', ([coupon]) =>
      ['2029-01-01', '2028-01-01'].map((dModifyTime, Id) => ({ ...coupon!, Id, dModifyTime })),
    )
    await app.open('/pages/member/coupon/select?type=present', { as: VIP })
    // The two are shown as one card that counts both and names the nearer end, though that was in
    // the second row.
    await expect(app.cards.first()).toContainText('至2028-01-01现金券X2张')
  },
}

for (const [what, road] of Object.entries(inAnotherOrder))
  test(`with rows in another order, ${what}`, ({ app }) => road(app))

const withoutAField: Record<string, (app: App) => Promise<unknown>> = {
  // A missing end comes in two forms, the year 1 in one list and null in the other. Both must read
  // as 至长期.
  async 'a coupon without an end lasts'(app) {
    await app.alter('VIPCard/GetUserVipCashCouponsAsync', ([coupon]) => [
      { ...coupon!, dModifyTime: '0001-01-01T00:00:00' },
    ])
    await app.alter('Activity/GetActivityCouponsAsync', ([coupon]) => [{ ...coupon!, dValidEndDate: null! }])
    await app.open('/pages/member/coupon/select?type=present', { as: REGULAR })
    // Given as an array, the texts also fix the number of cards: two, one from each list. A coupon
    // taken for expired would be missing here.
    await expect(app.cards).toHaveText([/至长期/, /至长期/])
  },

  // With null for the way of delivery, the sheet must still ask for a courier's number.
  async 'goods are shipped by courier'(app) {
    await app.alter('Supplier/PorderListWaiting', orders => orders.map(one => ({ ...one, iDeliveryType: null! })))
    await app.open('/pages/merchantEnter/supplier/goods-earnings', { as: SUPPLIER })
    await app.tap('发货', app.card('速冻虾饺'))
    await expect(app.sheet).toContainText('快递单号')
  },

  // Null must not be read as a no: the button for booking has to be there and lead on.
  async 'a voucher can be booked online'(app) {
    await app.alter('Presell/Ulist', orders => orders.map(one => ({ ...one, bReservation: null! })))
    await app.open(VOUCHERS, { as: REGULAR })
    await app.tap('线上预约')
    await app.at('/pages/recreation/order/online-booking')
  },

  async 'an order can be invoiced'(app) {
    await app.alter('ManageUser/ManageUserList', orders => orders.map(one => ({ ...one, invoiced: null! })))
    await app.open('/pages/user/order/hotel-order-list', { as: REGULAR })
    await app.tap('开发票')
    await app.at('/pages/user/order/make-invoice')
  },

  async 'a venue can withdraw every way'(app) {
    // All three answers are null, and still each way has to be offered. One expression covers
    // them, so their order counts too.
    await app.reply('Fun/CheckFunBankCard', { Wechat: null, PersonBankCard: null, CorporateBankCard: null })
    await app.open('/pages/merchantEnter/recreation/withdrawal-list', { as: RECREATION })
    await app.sees(/微信.*个人账户.*对公账户/)
  },

  async 'a voucher without an end is not ended by its next save'(app) {
    await app.alter('Presell/PmInfo', ([voucher]) => [{ ...voucher!, SaleEndTime: '0001-01-01T00:00:00' }])
    await app.open('/pages/merchantEnter/recreation/presell-upload?id=1', { as: RECREATION })
    // The year 1 must count as no date at all. Publishing then asks for the sale period and does
    // not send that year back as the end.
    await app.tapFor('发布', '请选择预售时间')
  },
}

for (const [what, road] of Object.entries(withoutAField))
  test(`in rows that lack a field, ${what}`, ({ app }) => road(app))
