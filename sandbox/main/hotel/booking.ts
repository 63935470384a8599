/*
 * Answers the calls that preview, place and read hotel and meeting-room orders, and seeds one
 * traveller's sample bookings. A create call resolves product, variant and stay first, then
 * `checkedPrice` tests the stay, the room count and the free stock, and compares its own price
 * with the one sent. Orders are added only after these checks, which rely on `refuse` throwing:
 * the code after it counts on the rule having held. No stock counter is updated, because
 * `roomsLeft` subtracts the standing bookings each time it is asked.
 */
import type { MeetingSlot } from '../../../src/services/hotel/booking'
import { Sale, type Hotel, type Product, type Variant } from '../../data/hotels'
import { done, refuse, total, yuan, type Handlers } from '../../endpoint'
import { addOrder, addSampleOrder, myOrder, ordersOf, type Order } from '../../orders'
import { addDays, daysBetween, dayText, isWithin, timeText } from '../../time'
import { traveller, travellers } from '../../users'
import { seed, type World } from '../../world'
import { pointsAt } from './points'
import { hotelOrder, HotelStatus, partsOfDay, roomsLeft, WHOLE_DAY, type HotelOrderDetails } from './roomOrder'
import { rewardOf } from './rooms'
import { productById, quote, stayFrom, stayOf, tonight, variantOf, type Stay } from './stay'
import { couponsOf, hasExpired, isMember } from './vip'

/** Refuses a stay for which the room is not sold. */
function checkStay(world: World, { room }: Product, variant: Variant, stay: Stay) {
  // Room and variant may both set a minimum and the stricter one wins: a room asking 2 nights with
  // a variant asking 3 needs 3.
  const minNights = Math.max(room.minNights ?? 1, variant.minNights ?? 1)
  if (stay.nights.length < minNights) refuse(`该房型需连住${minNights}晚`)
  // Counted from `tonight`, not from the calendar date of `now`. With `daysAhead` 3, a stay that
  // starts 2 days after tonight is refused.
  if (daysBetween(tonight(world), stay.start) < (variant.daysAhead ?? 0))
    refuse(`该价格需提前${variant.daysAhead}天预订`)
  // The rules below concern only rooms sold within a daily time window.
  if (!room.window) return
  const now = world.now()
  if (stay.nights.length > 1 || stay.start > dayText(now)) refuse('尾房仅限今晚入住，且只能预订一晚')
  // The window is asked for by the current hour, so its bounds may differ through the day. They
  // are compared with the clock as hour and minute text.
  const hours = room.window(now.getHours())
  if (!isWithin(hours, timeText(now).slice(11, 16))) refuse(`该尾房的可售时间为${hours.join('-')}`)
}

/**
 * The part of an order's details that decides stock and price. Spreading it into the details later
 * keeps what is booked identical to what was checked.
 */
type Wish = Pick<HotelOrderDetails, 'product' | 'variant' | 'stay' | 'rooms' | 'slot'>

/** Refuses what cannot be booked, or not at the price that the traveller saw; else gives that plain price. */
function checkedPrice(world: World, { product, variant, stay, rooms, slot }: Wish, seen: string) {
  const { room } = product
  checkStay(world, product, variant, stay)
  const minRooms = Math.max(room.minRooms, variant.minRooms ?? 1)
  // The integer test also catches a missing or non-numeric count, which arrives here as NaN and
  // would slip through both comparisons.
  if (!Number.isInteger(rooms) || rooms < minRooms) refuse(`最少${minRooms}间起订`)
  if (rooms > room.maxRooms) refuse(`一单最多预订${room.maxRooms}间`)
  // Depends on the stay and, for a meeting, on the slot, so it can be lower than the room's own
  // maximum per order.
  const left = roomsLeft(world, room, stay, slot)
  if (rooms > left) refuse(slot ? '该时段已被预订' : left ? `房间不足，仅剩${left}间` : '该房型已满房')
  // A whole day is charged as its three parts: a hall at 500 booked twice for the whole day costs
  // 500 * 3 * 2 = 3000.
  const price = yuan(quote(product, stay, variant).price * (slot === WHOLE_DAY ? 3 : 1) * rooms)
  // Compared as numbers, so "3000.00" matches 3000. A missing price becomes NaN, which equals
  // nothing, and is refused too.
  if (+seen !== price) refuse('房价已变动，请重新预订')
  return price
}

function guestOf(name: string, mobile: string) {
  if (!name.trim()) refuse('请填写入住人姓名')
  // Eleven digits starting with 13 to 19. The number is not trimmed first, so a stray space is
  // refused, while the name may have spaces around it.
  if (!/^1[3-9]\d{9}$/.test(mobile)) refuse('联系电话不正确')
  return { name: name.trim(), mobile }
}

/** What the coupons take off `price`. */
function discountOf(world: World, userId: number, hotel: Hotel, ids: number[], price: number) {
  const own = couponsOf(world, userId).filter(coupon => ids.includes(coupon.id))
  // Comparing the counts catches an id that is not among the traveller's coupons, and also one
  // sent twice: ids 7,7 find a single coupon. No ids at all pass and give a discount of 0.
  if (own.length !== ids.length) refuse('优惠券不存在或已使用')
  for (const coupon of own) {
    if (coupon.hotel.id !== hotel.id) refuse('该优惠券不适用于本酒店')
    if (hasExpired(world, coupon)) refuse('优惠券已过期')
    // The price has to exceed the threshold: at a threshold of 200, a price of 200 is refused.
    // Each coupon is judged on the full price, not on what other coupons leave of it.
    if (price <= coupon.kind.threshold) refuse(`订单金额需高于${coupon.kind.threshold}元才能使用该优惠券`)
    // The limit is held against all coupons on the order, whatever their kind, so one coupon with
    // a limit of 1 cannot be combined with another.
    if (own.length > coupon.kind.perOrder) refuse(`该优惠券单次可用${coupon.kind.perOrder}张`)
  }
  const discount = total(own, coupon => coupon.kind.amount)
  // A discount equal to the price is allowed and brings the amount down to 0.
  return discount > price ? refuse('优惠金额不能高于订单金额') : discount
}

function productAt(world: World, hotelId: string, roomId: string, ratePlanId?: string) {
  const product = productById(roomId, world)
  if (product.hotel.id !== +hotelId) refuse('房型不存在或已下架')
  // The special-price page sends the row's rate plan with any of its packages, so `RoomId` names what is booked.
  const isKnown = !ratePlanId || product.room.products.some(one => one.ratePlanId === +ratePlanId)
  return isKnown ? product : refuse('该价格已下架')
}

/**
 * Shared by `Order/Detail` and `AgentPay/Info`, so renaming a field here changes both answers.
 */
const orderLines = ({ number, amount, created, details }: Order<HotelOrderDetails>) => ({
  HotelName: details.product.hotel.name,
  RoomName: details.product.room.name,
  RoomNumber: details.rooms,
  CreateDate: timeText(created),
  OrderNumber: number,
  StartDate: details.stay.start,
  EndDate: details.stay.end,
  GuestName: details.guest.name,
  GuestMobile: details.guest.mobile,
  Remark: details.remark,
  OrderPrice: amount,
})

const payTypes = { 微信支付: 1, 支付宝: 2, 无需支付: undefined }

// Gives the regular traveller one order in each of five states. Dates are offsets from today, so
// the samples keep their place relative to the present: the refunded one was ordered 40 days ago
// for a check-in 33 days ago.
seed(world => {
  const { id: owner, nickname, mobile } = travellers.regular
  // status, product, days since it was ordered, days until the check-in, nights
  const samples = [
    [HotelStatus.refunded, 25010, 40, -33, 1],
    [HotelStatus.stayed, 1020, 16, -12, 2],
    [HotelStatus.confirmed, 37030, 4, 20, 2],
    [HotelStatus.paid, 2010, 1, 9, 1],
    [HotelStatus.unpaid, 1010, 0, 5, 1],
  ] as const
  for (const [status, productId, age, ahead, nights] of samples) {
    const product = productById(productId)
    const guest = { name: nickname, mobile }
    // Used twice: for the amount with the world's present time, and for the stay with the day that
    // `addSampleOrder` passes to its callback.
    const stayOn = (today: Date) => stayFrom(addDays(today, ahead), nights)
    const amount = quote(product, stayOn(world.now())).price
    addSampleOrder(world, hotelOrder, today => {
      const stay = stayOn(today)
      // Ten minutes earlier than the day offset alone, so the order with age 0 also lies in the
      // past.
      const created = new Date(+addDays(today, -age) - 600_000)
      return {
        owner,
        amount,
        created,
        paid: status === HotelStatus.unpaid ? undefined : { at: created, channel: '微信支付' },
        details: { status, product, variant: product.variants[0], stay, rooms: 1, guest, remark: '', couponIds: [] },
      }
    })
  }
})

export const booking: Handlers = {
  'Person/Info': (_, call) => {
    const user = traveller(call)
    // Prefills the form with the guest of the first order found for this traveller. Without one,
    // the name stays empty and the mobile comes from the account.
    const guest = ordersOf(call.world, hotelOrder).find(order => order.owner === user.id)?.details.guest
    return { RealName: guest?.name ?? '', Mobile: guest?.mobile ?? user.mobile }
  },

  'ManageUser/GetRoomDetail': ({ fk_room_id, SpecsId, StartTime, EndTime }, { world }) => {
    const product = productById(fk_room_id, world)
    const { hotel, room } = product
    if (room.sale === Sale.meeting) refuse('会议室请在“团队会议”中预订')
    const variant = variantOf(product, SpecsId)
    const stay = stayOf(world, StartTime, EndTime)
    checkStay(world, product, variant, stay)
    const fewest = Math.max(room.minRooms, variant.minRooms ?? 1)
    const left = roomsLeft(world, room, stay)
    // Fewer free rooms than the smallest order allowed counts as full: with 1 left and a minimum
    // of 2, nobody could book.
    if (left < fewest) refuse('该房型已满房')
    const { nights, price, vipPrice } = quote(product, stay, variant)
    return {
      fk_hotel_id: hotel.id,
      fk_room_id: product.id,
      vRoomName: room.name,
      RatePlanId: product.ratePlanId,
      breakfast: variant.id ? variant.name : product.breakfast,
      Cancel: variant.cancel,
      iStockMinNum: fewest,
      iStockMaxNum: Math.min(left, room.maxRooms),
      iTotalrice: price,
      iVipTotalrice: vipPrice,
      hotel_tel: hotel.telephone,
      CustomerServiceName: hotel.manager.name,
      CustomerServicePhone: hotel.manager.mobile,
      Prices: nights.map(night => ({ sale_date: night.day, iPrice: night.price, iVipPrice: night.vipPrice })),
    }
  },

  'Order/HotelCreate': (fields, call) => {
    const { world } = call
    const owner = traveller(call).id
    const product = productAt(world, fields.HotelId, fields.RoomId, fields.RatePlanId)
    if (product.room.sale === Sale.meeting) refuse('会议室请在“团队会议”中预订')
    const variant = variantOf(product, fields.SpecsId)
    const stay = stayOf(world, fields.StartDate, fields.EndDate)
    const wish = { product, variant, stay, rooms: +fields.BookNumber }
    const guest = guestOf(fields.GuestName, fields.GuestMobile)
    // The price sent is checked against the plain price for members too. Their own price is put in
    // its place only afterwards.
    const plain = checkedPrice(world, wish, fields.OrderPrice)

    // Only the full booking form sends a spec, and only it shows member prices.
    const { vipPrice } = quote(product, stay, variant)
    const asMember = vipPrice && fields.SpecsId !== '' && isMember(world, owner, product.hotel)
    // `vipPrice` covers the whole stay for one room, so only the room count is multiplied in: 360
    // for 2 rooms gives 720.
    const price = asMember ? yuan(vipPrice * wish.rooms) : plain
    // "12,15" becomes [12, 15]. Splitting an empty field yields one empty piece, which would turn
    // into id 0 if it were not filtered out.
    const couponIds = fields.iCashCoupons.split(',').filter(Boolean).map(Number)
    // Coupon thresholds are tested against the price this traveller really pays, which for a
    // member is the lower one.
    const amount = yuan(price - discountOf(world, owner, product.hotel, couponIds, price))

    // Whose link it was goes before whoever shared something with this phone earlier.
    const sharer = +fields.iWechatShareUserId || +fields.iShareUserId
    const reward = rewardOf(amount, product.hotel)
    const details = { ...wish, status: HotelStatus.unpaid, guest, remark: fields.Remark, couponIds }
    const order = addOrder(world, hotelOrder, { owner, amount, sharer, reward, details })
    return { OrderNumber: order.number, OrderId: order.id }
  },

  'Order/MettingOrder': (fields, call) => {
    const { world } = call
    const owner = traveller(call).id
    const hall = productAt(world, fields.HotelId, fields.RoomId)
    if (hall.room.sale !== Sale.meeting) refuse('会议室不存在或已下架')
    const slots: MeetingSlot[] = [WHOLE_DAY, ...partsOfDay]
    // Only an exact match with a known slot passes, which also narrows the free text to
    // `MeetingSlot`.
    const slot = slots.find(one => one === fields.Time) ?? refuse('请选择会议时间')
    const guest = guestOf(fields.GuestName, fields.GuestMobile)
    const days = stayOf(world, fields.StartDate, fields.EndDate)
    // A meeting lasts one day whatever end date is sent: 15 to 16 March becomes a stay with start,
    // end and only night on the 15th, so one day is priced.
    const stay = { ...days, end: days.start, nights: [days.start] }
    const wishes: [Wish, string][] = [
      [{ product: hall, variant: hall.variants[0], stay, rooms: +fields.BookNumber, slot }, fields.OrderPrice],
    ]
    // A missing, empty or zero id means that the hall is booked alone.
    if (+fields.MergeId) {
      const product = productAt(world, fields.HotelId, fields.MergeId, fields.RatePlanId)
      if (product.room.sale !== Sale.regular) refuse('该房型不能与会议室一同预订')
      const nights = stayOf(world, fields.MergeStartDate, fields.MergeEndDate)
      const wish = { product, variant: product.variants[0], stay: nights, rooms: +fields.MergeNumber }
      wishes.push([wish, fields.MergePrice])
    }
    // Both are checked before either is booked.
    const priced = wishes.map(([wish, seen]) => ({ wish, amount: checkedPrice(world, wish, seen) }))
    // Hall and room become two separate orders, each with its own amount, reward and status, so
    // they are paid and cancelled independently.
    for (const { wish, amount } of priced) {
      const details = { ...wish, status: HotelStatus.unpaid, guest, remark: fields.Remark, couponIds: [] }
      addOrder(world, hotelOrder, { owner, amount, reward: rewardOf(amount, wish.product.hotel), details })
    }
    return done('订单提交成功')
  },

  'Order/Detail': ({ OrderNumber, OrderId }, call) => {
    const order = myOrder(call, hotelOrder, { id: OrderId, number: OrderNumber })
    const { hotel, room } = order.details.product
    return {
      ...orderLines(order),
      OrderId: order.id,
      OrderType: room.sale,
      iHotelId: hotel.id,
      iBalanceAmount: pointsAt(call.world, order.owner, hotel),
      HotelTelephone: hotel.telephone,
      PayType: order.paid && payTypes[order.paid.channel],
    }
  },

  'AgentPay/Info': ({ OrderNumber, OrderId }, { world }) => {
    // Looks through the orders of all travellers, unlike `Order/Detail`, since the payer need not
    // be the owner. The number must match; an id, when sent, must match as well.
    const order =
      ordersOf(world, hotelOrder).find(one => one.number === OrderNumber && (!OrderId || one.id === +OrderId)) ??
      refuse('订单不存在')
    if (!hotelOrder.payable(order, world)) refuse('该订单已支付或已取消')
    const lines = orderLines(order)
    return {
      ...lines,
      Hotel: lines.HotelName,
      Number: lines.RoomNumber,
      CreateDateTime: lines.CreateDate,
      EnterDate: lines.StartDate,
      LeaveDate: lines.EndDate,
      ContactName: lines.GuestName,
      ContactMobile: lines.GuestMobile,
      Remarks: lines.Remark,
      Price: lines.OrderPrice,
    }
  },
}
