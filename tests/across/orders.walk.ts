/*
 * Follows an order of each listed kind from the order centre to its details and back. The mark
 * that tells the order apart is not written down here but taken from the reply that fills the
 * list, so listening and opening the centre run side by side. The mark must then appear on the
 * page that the first card leads to, or on the card itself where a kind has no details. On the way
 * back, the centre must still show the kind that was chosen.
 */
import { expect, REGULAR, test, type App } from '../app'

const CENTRE = '/pages/user/my/allOrder'

/** `list` is the endpoint of the kind's orders, `field` what tells one from another. Without `details`, the card tells all. */
const kinds: [name: string, list: string, field: string, details?: string][] = [
  ['酒店订单', 'ManageUser/ManageUserList', 'order_no', '/pages/user/order/hotel-order-details'],
  ['预售订单', 'Presell/Ulist', 'OrderNo', '/pages/recreation/presell-order/details'],
  ['周边游订单', 'jutk/LLYOrderList', 'OrderNumber'],
  // Its details show no number.
  ['套票订单', 'ZIV_TouristTicket/HotelOrderPage', 'ProductName', '/pages/ticketPackage/orderDetail'],
  ['商城订单', 'ManageUser/MallOrderList', 'OrderNo', '/pages/user/order/store-order-details'],
  ['旅游订单', 'ZIV_Exhibition/SelectOrder', 'order_no', '/pages/travel/order/order-details'],
  ['机票订单', 'ManageUser/FlightOrderList', 'order_no', '/pages/airTicket/order/details'],
  ['微商城订单', 'Fun/FunOrderList', 'order_no', '/pages/recreation/order/order-details'],
  [
    '期卡订单',
    'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrdersAsync',
    'vOrderNo',
    '/pages/recreation/card-order/order-details',
  ],
  ['兑换订单', 'MembershipPointOrder/MembershipPointOrders', 'OrderNo'],
]

/**
 * Matches the picker only while it is closed, which is how it must be both before the choice and
 * after the return.
 */
const picker = (app: App) => app.top.getByRole('button', { name: /订单/, expanded: false })

/** A field of the first order in the list's next reply, however that reply wraps its rows. */
async function ofFirstOrder(app: App, list: string, field: string) {
  // Without a limit of its own, the wait ends with the test's.
  const reply = await app.page.waitForResponse(response => response.url().includes(`/api/${list}`), { timeout: 0 })
  // Searches the raw text, so nesting does not matter. The first filled string wins:
  // `"order_no":"A1"` gives A1, while null, a bare number and an empty string are passed over.
  const value = new RegExp(`"${field}":"([^"]+)"`).exec(await reply.text())?.[1]
  if (!value) throw new Error(`${list} gave no order`)
  return value
}

async function openCentre(app: App, kind: string) {
  await app.open(CENTRE, { as: REGULAR })
  // The centre opens with this kind, so there is nothing to choose.
  if (kind === '酒店订单') return
  await picker(app).click()
  await app.tap(kind, app.top.getByRole('group'))
}

for (const [name, list, field, details] of kinds)
  test(`${name}: the centre leads to the order, and keeps its kind`, async ({ app }) => {
    const [mark] = await Promise.all([ofFirstOrder(app, list, field), openCentre(app, name)])
    const card = app.cards.first()
    if (!details) {
      await expect(card).toContainText(mark)
      // A card that tells all must not offer a link either.
      return expect(card.getByRole('link')).toHaveCount(0)
    }

    await card.getByRole('link').first().click()
    await app.at(details)
    await app.sees(mark)

    await app.back()
    await app.at(CENTRE)
    await expect(picker(app)).toHaveText(name)
    await expect(card).toBeVisible()
  })
