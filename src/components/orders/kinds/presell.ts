/*
 * Describes presale orders to the order pages and exports the rules by which others judge their
 * state, payment and reservation. `State` comes first: while it is 0 the order is open and
 * `PayState` decides, and with any other value the order is closed, paid or not. Fetching a list
 * also loads the component for reservations, which `ask` stores in a variable of the module and
 * `extra` hands to the card.
 */
import type { Component } from 'vue'
import { isOneOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { pictureOfHeight, text } from '@/common/values/text'
import { navigateTo, untilLoaded } from '@/host'
import type { PresellOrder } from '@/services/recreation/orders'
import { inModal } from '../actions'
import { PageSize, type OrderKind, type States } from '../kind'

/** Of an order that is no longer open. */
export const closedStates: States = {
  1: '已消费',
  2: '退款申请中',
  3: '已退款',
  4: '拒绝退款',
  5: '已过期',
  6: '已取消',
  7: '超时未支付',
}
/**
 * Read only while `State` is 0. Through `Number`, a `PayState` of `false` finds 未支付 as well.
 */
const openStates: States = { 0: '未支付', 1: '待消费' }

/** While an order is open, its `PayState` tells the state. */
export const presellState = ({ State, PayState }: Pick<PresellOrder, 'State' | 'PayState'>) =>
  isOneOf(State, 0) ? openStates[Number(PayState)] : closedStates[State]

/** With the option that was bought. */
export const voucherName = ({ Product, SetMeal }: Pick<PresellOrder, 'Product' | 'SetMeal'>) =>
  text`${Product}${SetMeal && `(${SetMeal})`}`

type Payable = Pick<PresellOrder, 'State' | 'PayState' | 'Del'>

/**
 * Both must be 0: an order that ran out of time has `PayState` 0 but `State` 7, and can be neither
 * paid nor cancelled.
 */
const isUnpaid = ({ PayState, State }: Payable) => isOneOf(PayState, 0) && isOneOf(State, 0)

/** Holds for an order and for the supplement of a reservation alike. */
export const isPayable = (record: Payable) => isUnpaid(record) && isOneOf(record.Del, 1)

/**
 * Set by the first `ask` that loads it and kept from then on, so later pages do not wait for it
 * again.
 */
let reservations: Component | undefined

export const presellOrders: OrderKind<PresellOrder> = {
  name: '预售订单',
  icon: 'icon-[ri--coupon-3-line]',
  id: row => row.pk_id,
  list: {
    all: '-1',
    // The request starts before the component is awaited, so the two load side by side, and the
    // rows are handed over only when both are there.
    async ask(Page, Status, Name = '') {
      const reply = $post('Presell/Ulist', { Status, Page, PageSize, Name })
      // It comes with the rows, which would grow under a finger otherwise.
      reservations ??= (await untilLoaded(() => import('../PresellReservations.vue'))).default
      return reply
    },
  },
  empty: { type: 'order', title: '没有找到相关的订单' },

  // A paid order shows how many of its vouchers are unused and used, any other the number ordered.
  face: row => ({
    heading: voucherName(row),
    status: presellState(row),
    picture: pictureOfHeight(row.HeadImg, 120),
    lines: [
      text`订单编号：${row.OrderNo}`,
      ...(isOneOf(row.PayState, 1)
        ? [text`待核销：${row.iUnCheckNum}`, text`已核销：${row.iCheckNum}`]
        : [text`数量：${row.Number}`]),
    ],
    notes: [
      text`用\u2003\u2003户：${row.UserName}`,
      text`联系方式：${row.TelPhone}`,
      text`有效时间：${row.ValidStartTime} 到 ${row.ValidEndTime}`,
    ],
    total: { label: '总价：', sign: '', amount: row.Price },
  }),
  open: row => navigateTo('/pages/recreation/presell-order/details', { id: row.pk_id }),
  // `reservations` is still undefined when this object is built, so it must be read anew at each
  // access. Spreading the kind copies the value of that moment.
  get extra() {
    return reservations
  },

  actions: [
    {
      label: '取消订单',
      when: isUnpaid,
      question: '是否取消该订单？',
      indicator: '取消中...',
      // `State` 6 turns the text into 已取消 and makes `isUnpaid` fail, so both buttons go while the
      // row stays in the list.
      send: ({ pk_id }) => $post('presell/CancelPresellorder', { pk_id }),
      effect: { State: 6 },
      tell: inModal,
    },
    {
      label: '去支付',
      main: true,
      when: isPayable,
      open: row => navigateTo('/pages/pay/presell-confirm', { order: row.OrderNo }),
    },
  ],
}

/**
 * With 2 of 3 reserved there is room for one more, with 3 of 3 there is not. A missing count is
 * taken as 0, whereas a missing `Number` gives NaN and the comparison fails.
 */
export const isReservable = (row: PresellOrder) =>
  isOneOf(row.PayState, 1) && isOneOf(row.State, 0) && Number(row.ReservationCount || 0) < Number(row.Number)
