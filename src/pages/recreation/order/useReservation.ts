import { isOneOf, rowsOf, sameId, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { confirms, submitOnce } from '@/common/page/forms'
import { $_showModal, $_showToast } from '@/common/page/messages'
import { backOr } from '@/common/page/openUrl'
import { useLoad } from '@/common/page/useLoad'
import { usePayment } from '@/common/purchase/payment'
import { $_getManDay, datePart, isPast, unpaddedDay, type DayRecord } from '@/common/values/dates'
import { accMul } from '@/common/values/money'
import { isSupplementPaid } from '@/components/pay/kinds/presell'
import { redirectTo, usePage } from '@/host'
import type { Id } from '@/services/envelope'
import { OrderType, type PayChannel } from '@/services/payment'
import type { PresellReservation } from '@/services/recreation/orders'
import type { PresellReservationDay, PresellReservationRoom } from '@/services/recreation/presell'

const ORDERS = '/pages/recreation/order/presell-list'

/** The one day and room that a reservation is made for. */
export interface ReservationChoice {
  day: DayRecord
  quota: PresellReservationDay
  room?: PresellReservationRoom
}

/** Not yet paid, or free. */
const isOpen = ({ State, PayState, iTotalMakePrice }: PresellReservation) =>
  isOneOf(State, 0) && (isOneOf(PayState, 0) || !Number(iTotalMakePrice))

/** Sends a reservation of the page's voucher order, and takes its supplement. */
export function useReservation(choice: () => ReservationChoice, count: () => number) {
  /** A reservation whose payment failed stands all the same: another try with the same form only pays it. */
  const numbers = new Map<string, Id>()
  const { id } = usePage().query
  /** The voucher's reservations. They are read ahead, so that none has to wait for them. */
  const records = useLoad(() => $post('ManageUser/PreSaleReservationRecords', { iPreOrderId: id! }), {
    lazy: !id,
    read: rowsOf,
  })
  /** The form that was sent last, and got no answer. */
  let lost: string | undefined
  /** The numbers of those that stood before it was sent. */
  let before: string[] = []

  async function send(): Promise<Outcome<Id> | (() => Promise<Outcome<Id>>)> {
    const { day, quota, room } = choice()
    const form = {
      iPreOrderId: id!,
      iReservationId: quota.Id,
      iReservationNum: count(),
      iRoomId: room?.iRoomId ?? 0,
      iMakePrice: quota.iMakePrice,
      dReservationTime: unpaddedDay(day),
    }
    // The supplement may change meanwhile.
    const key = JSON.stringify({ ...form, iMakePrice: undefined })
    const known = numbers.get(key)
    if (known) return { ok: true, data: known }

    if (lost === key) {
      const now = await $post('ManageUser/PreSaleReservationRecords', { iPreOrderId: id! })
      if (!now.ok) return now
      const made = rowsOf(now.data).find(
        one =>
          isOpen(one) &&
          !before.includes(String(one.vOrderNo)) &&
          sameId(one.iReservationNum, form.iReservationNum) &&
          !$_getManDay(datePart(one.dReservationTime), form.dReservationTime),
      )
      if (made) return { ok: true, data: made.vOrderNo }
    }
    before = [...numbers.values(), ...(records.data ?? []).map(one => one.vOrderNo)].map(String)
    return async () => {
      const outcome = await $post('ManageUser/AddPreSaleReservationRecord', form)
      if (outcome.ok) numbers.set(key, outcome.data)
      lost = !outcome.ok && outcome.failure?.unanswered ? key : undefined
      return outcome
    }
  }

  const supplement = () => accMul(choice().quota.iMakePrice, count())
  /** The one that was last agreed to. */
  let agreed = 0

  const leave = () => backOr(ORDERS)

  const payment = usePayment({
    isPaid: ({ OrderNumber }) => isSupplementPaid(id!, OrderNumber),
    done: leave,
    recalls: true,
    // Not merely back: the voucher's own page takes no supplement.
    stillDue: () =>
      $_showToast({ title: '预约已提交，若尚未支付，请在预约明细中支付', duration: 3000 }, () => redirectTo(ORDERS)),
  })

  // The channel is chosen before the reservation has a number, so the sheet opens without an order.
  const pay = submitOnce<Id, [PayChannel]>({
    // After a refusal, or overnight, the sheet is still open: the supplement may be another one, and the day over.
    checks: () => [[supplement() === agreed && !isPast(choice().day), '', confirm]],
    indicator: '提交中',
    send,
    done(OrderId, channel) {
      // Closed by the back key while the reply was under way.
      if (!payment.show) return
      payment.open({ OrderNumber: String(OrderId), OrderId, OrderType: OrderType.supplement })
      return payment.pay(channel)
    },
    again: true,
  })
  const reserveFree = submitOnce({ indicator: '提交中', send, done: () => $_showModal({ content: '提交成功' }, leave) })

  async function confirm() {
    if (isPast(choice().day)) return $_showToast('预约日期已过，请重新选择')
    agreed = supplement()
    if (agreed > 0) payment.show = await confirms({ content: `需补差价￥${agreed}元`, confirmText: '支付' })
    else await reserveFree()
  }

  return { payment, pay, confirm }
}
