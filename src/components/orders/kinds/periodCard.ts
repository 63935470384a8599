/*
 * Describes orders of time-limited membership cards to the order pages, and supplies the texts for
 * a card's type and its uses. Cancelling and deleting go through one service call and differ only
 * in the fields they send; both then remove the row from the list. Cancelling and paying depend on
 * the unpaid state, whereas deletion has no condition.
 */
import { isOneOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_timeAdjust, datePart } from '@/common/values/dates'
import { sizedPicture, text } from '@/common/values/text'
import { navigateTo } from '@/host'
import type { PeriodCardOrder } from '@/services/recreation/orders'
import { inSuccessToast } from '../actions'
import { NO_ORDERS, PageSize, type OrderKind, type States } from '../kind'

export const PeriodCardOrderState: States = { 0: '未付款', 1: '已付款', 9: '已取消' }

const LIST = 'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrdersAsync'
const CANCEL = 'LimitedTimeMembershipCard/CancelLimitedTimeMembershipCardOrderAsync'

const isUnpaid = (row: PeriodCardOrder) => isOneOf(row.iState, 0)

export const periodCardOrders: OrderKind<PeriodCardOrder> = {
  name: '期卡订单',
  icon: 'icon-[ri--bank-card-line]',
  id: row => row.Id,
  list: { all: '', ask: (PageNumber, iState) => $post(LIST, { PageNumber, PageSize, iState }) },
  empty: { type: 'order', title: NO_ORDERS },

  // An empty picture would draw the placeholder; `|| undefined` turns it into none, so the card
  // keeps no place for it.
  face: row => ({
    heading: text`订单编号：${row.vOrderNo}`,
    status: PeriodCardOrderState[row.iState],
    facts: [text`下单时间：${$_timeAdjust(row.dCreateTime)}`, text`总数量：${row.iNum}`],
    picture: sizedPicture(row.CardImages?.[0]?.url, 160, 160) || undefined,
    title: row.vFunName,
    // A used-up card and the one that replaces it differ in nothing else.
    name: text`${row.vFunName} ${datePart(row.dCreateTime)}下单`,
    lines: [text`${row.vCardName}`, text`姓名：${row.vContactPerson}`, text`手机号码：${row.vContactPhone}`],
    total: { amount: row.iTotalPrice },
  }),
  open: row => navigateTo('/pages/recreation/card-order/order-details', { orderid: row.Id }),

  actions: [
    {
      label: '取消订单',
      when: isUnpaid,
      question: '是否取消订单？',
      // 9 is the code of 已取消. Here `bDelete` stays empty, while the deletion below leaves `iState`
      // empty and sets `bDelete`.
      send: ({ Id }) => $post(CANCEL, { Id, iState: 9, bDelete: '' }),
      effect: 'remove',
      tell: inSuccessToast('取消成功'),
    },
    {
      label: '删除订单',
      // Also of one that reads unpaid: it may have been paid elsewhere meanwhile.
      question: '确定删除该订单？已付款的期卡删除后无法再使用',
      send: ({ Id }) => $post(CANCEL, { Id, iState: '', bDelete: true }),
      effect: 'remove',
      tell: inSuccessToast('删除成功'),
    },
    {
      label: '去支付',
      main: true,
      when: isUnpaid,
      open: row => navigateTo('/pages/pay/card-confirm', { orderid: row.Id }),
    },
  ],
}

export const PeriodCardType: States = { 1: '次卡', 2: '月卡', 3: '季度卡', 4: '半年卡', 5: '年卡' }

/**
 * Type 1 counts its uses, as in 已使用3次  剩余7次 for 3 used and 7 left; the other types read 无限次.
 */
export const useCountText = (card: PeriodCardOrder) =>
  isOneOf(card.iUseTimeType, 1) ? text`已使用${card.iUsedTimes}次  剩余${card.iUnUsedTimes}次` : '无限次'
