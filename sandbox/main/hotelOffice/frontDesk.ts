/*
 * Runs a hotel's front desk: its room orders, deposits, reviews and invoices. Each handler starts
 * from the hotel that myHotel gives for the caller and looks up ids only among that hotel's
 * records, so another hotel's order is refused like a missing one. Orders move between states
 * through the STEPS table, and deposits by their state number. The changes are written straight
 * onto the records found. A seed fills the desk with sample orders in several states.
 */
import { done, pageOf, refuse, slice, yuan, type Call, type Handlers } from '../../endpoint'
import { addSampleOrder, ordersOf } from '../../orders'
import { addDays, timeText } from '../../time'
import { seed, table } from '../../world'
import { invoicesFor, requestInvoice, settleInvoice } from '../afterSale'
import { reviewsOf } from '../hotel/catalogue'
import { roomName } from '../hotel/orders'
import { hotelOrder, HotelStatus, staysMade } from '../hotel/roomOrder'
import { productById, quote, stayFrom } from '../hotel/stay'
import { aboveZero, GUEST, guestAt } from '../office/shared'
import { myHotel } from './profile'

const { unpaid, paid, confirmed, stayed, rejected, refunding, refunded, refundRefused } = HotelStatus

/**
 * A status without an entry here stands for itself alone. Orders whose refund was refused appear
 * under two filters: with the finished refunds, and with the confirmed ones, since the guest can
 * still check in.
 */
const FILTERS: Record<string, number[]> = {
  [stayed]: staysMade,
  99: [refunded, refundRefused],
  [confirmed]: [confirmed, refundRefused],
}

/** By the `Status` of a step: where it leads from each state. */
const STEPS: Record<string, Partial<Record<HotelStatus, HotelStatus>>> = {
  2: { [paid]: confirmed },
  3: { [confirmed]: stayed, [refundRefused]: stayed },
  6: { [paid]: rejected, [refunding]: refunded },
  8: { [refunding]: refundRefused },
}

export function roomOrdersOf(call: Call) {
  const { id } = myHotel(call)
  return ordersOf(call.world, hotelOrder).filter(order => order.details.product.hotel.id === id)
}

/** `state`: 1 to confirm, 2 to refund, 3 partly refunded, 4 refunded. */
const deposits = table(world =>
  [1, 1, 2, 2, 3, 4].map((state, index) => {
    // On the hour, since the number is made of it, and a walk names a deposit by its number.
    const dCreateTime = `${timeText(addDays(world.now(), -1 - index)).slice(0, 13)}:00:00`
    // Each deposit falls on a day of its own, which keeps the numbers apart. The refund is picked
    // by state: the fifth sample, in state 3, has 120 of 200 returned, and the last, in state 4,
    // all of its 300.
    return {
      hotelId: 1,
      state,
      vOrderNo: `${dCreateTime.slice(2).replace(/\D/g, '')}09`,
      dCreateTime,
      vNickName: guestAt(index).name,
      iTotalAmount: 200 + (index % 2) * 100,
      iTotalRefundAmount: [0, 0, 0, 120, 300][state]!,
      vRoomNum: state > 1 ? String(801 + index) : '',
    }
  }),
)

export function depositsOf(call: Call) {
  const { id } = myHotel(call)
  return deposits(call.world).filter(one => one.hotelId === id)
}

/**
 * Asking for the state along with the number makes each step happen once: after the change the
 * same call finds nothing and is refused.
 */
const depositIn = (call: Call, number: string, state: number) =>
  depositsOf(call).find(one => one.vOrderNo === number && one.state === state) ?? refuse('当前押金状态无法操作')

seed(world => {
  // Indexes 0 to 5 cover the other states, and the twelve stayed orders take 6 to 17.
  const states = [paid, paid, confirmed, unpaid, refunding, refunded, ...Array<HotelStatus>(12).fill(stayed)]
  states.forEach((status, index) => {
    // Stayed orders begin as many days ago as their index, so number 6 arrived six days ago and
    // left four days ago. Their creation date lies two days before arrival.
    const product = productById(index % 2 ? 1020 : 1010)
    // Far ahead, so that they take nothing from the nights that a visitor tries first.
    const stayOn = (today: Date) => stayFrom(addDays(today, status === stayed ? -index : 200 + index), 2)
    const amount = quote(product, stayOn(world.now())).price
    const order = addSampleOrder(world, hotelOrder, today => {
      const stay = stayOn(today)
      const created = addDays(today, status === stayed ? -index - 2 : -1)
      return {
        owner: GUEST,
        amount,
        created,
        paid: status === unpaid ? undefined : { at: created, channel: '微信支付' },
        details: {
          status,
          product,
          variant: product.variants[0],
          stay,
          rooms: 1,
          guest: guestAt(index),
          remark: '',
          couponIds: [],
          roomNumber: status === stayed ? String(600 + index) : undefined,
        },
      }
    })
    // Index 6 is the first stayed order, so the invoice list starts with one request.
    if (index === 6) requestInvoice(world, order, '广州远帆贸易有限公司', 'finance@example.com', order.created)
  })
})

export const hotelFrontDesk: Handlers = {
  'HotelAdmin/Order': ({ Status, KeyWord, Page }, call) => {
    const found = roomOrdersOf(call).filter(
      ({ number, details }) =>
        (FILTERS[Status] ?? [+Status]).includes(details.status) &&
        [number, details.guest.name, details.guest.mobile].some(one => one.includes(KeyWord.trim())),
    )
    // Three nights in two rooms give a pro_number of 6; a booking by slot counts its rooms only
    // and shows 0 days.
    return slice(found, Page).map(
      ({ id, number, amount, created, hidden, details: { product, stay, slot, rooms, guest, roomNumber } }) => ({
        orderId: id,
        order_no: number,
        total_amount: amount,
        CreateDateTime: timeText(created),
        img: product.room.pictures[0],
        name: roomName({ product, slot }),
        enter_date: stay.start,
        leave_date: stay.end,
        pro_number: rooms * (slot ? 1 : stay.nights.length),
        EnterDay: slot ? 0 : stay.nights.length,
        contact_name: guest.name,
        contact_mobile: guest.mobile,
        room_number: roomNumber,
        del: hidden ? 1 : 0,
      }),
    )
  },

  'HotelAdmin/OrderHandle': ({ OrderId, Status, KeyWord }, call) => {
    const order = roomOrdersOf(call).find(one => one.id === +OrderId) ?? refuse('订单不存在')
    const { details } = order
    // From 98 up the state stays as it is: 98 sends a reminder, and anything higher sets a new
    // amount, both for unpaid orders only. KeyWord holds that amount here, but the reason when a
    // refund is refused and the room number at check-in.
    if (+Status >= 98) {
      if (details.status !== unpaid) refuse('当前订单状态无法操作')
      if (Status === '98') return done('提醒已发送')
      order.amount = aboveZero(KeyWord)
      return done('修改成功')
    }
    if (Status === '8' && !KeyWord.trim()) refuse('请填写拒绝理由')
    // Step 6 turns a paid order into a rejected one, but a refunding order into a refunded one. A
    // step that does not lead on from the present state is refused before anything is assigned.
    details.status = STEPS[Status]?.[details.status] ?? refuse('当前订单状态无法操作')
    if (details.status === stayed) details.roomNumber = KeyWord
    return done('操作成功')
  },

  'HotelAdmin/GetUserDeposits': ({ iState, vSearchValue, PageNumber, PageSize }, call) => ({
    Data: pageOf(
      depositsOf(call).filter(
        one =>
          one.state === +iState &&
          [one.vOrderNo, one.vNickName, one.vRoomNum].some(text => text.includes(vSearchValue.trim())),
      ),
      PageNumber,
      PageSize,
    ),
  }),

  'HotelAdmin/SetRoomNum': ({ vOrderNo, vRoomNum }, call) => {
    Object.assign(depositIn(call, vOrderNo, 1), { state: 2, vRoomNum })
    return done('确认成功')
  },

  'HotelAdmin/RefundUserDeposit': ({ vSourceOrderNo, iTotalAmount }, call) => {
    const deposit = depositIn(call, vSourceOrderNo, 2)
    // With 0 the hotel keeps it whole.
    if (!iTotalAmount.trim() || !(+iTotalAmount >= 0)) refuse('退款金额不正确')
    // The limit is tested on the same value that is stored. Of a deposit of 300, returning 120 or
    // 0 leads to state 3, and the full 300 to state 4.
    const amount = yuan(+iTotalAmount)
    if (amount > deposit.iTotalAmount) refuse('退款金额不能高于押金')
    Object.assign(deposit, { iTotalRefundAmount: amount, state: amount < deposit.iTotalAmount ? 3 : 4 })
    return done('退款成功')
  },

  'HotelAdmin/Comment': ({ Action, Page, IsReply, ID, ReplyContent }, call) => {
    const own = reviewsOf(call.world, myHotel(call).id)
    if (Action === '0')
      return slice(
        own.filter(one => !!one.reply_content === (IsReply === '1')),
        Page,
      ).map(one => ({ ...one, pk_id: one.id, CreateDateTime: one.create }))
    // Only a review without a reply can be found, so an answer already given cannot be
    // overwritten.
    const review = own.find(one => one.id === +ID && !one.reply_content) ?? refuse('该评论已回复')
    review.reply_content = ReplyContent
    return done('回复成功')
  },

  'HotelAdmin/Invoice': ({ invoiceId }, call) => {
    // Starting from this hotel's orders limits both branches: the list, and the settling of the
    // one invoice that an id names.
    const own = invoicesFor(call.world, roomOrdersOf(call))
    return invoiceId
      ? settleInvoice(call.world, own, invoiceId)
      : own.map(({ id, name, email, at }) => ({ pk_id: id, name, email, date_creation: timeText(at) }))
  },
}
