// The voucher orders of a venue: how their state reads, and how some of one are redeemed.
import { isOneOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import type { WorkAction } from '@/components/office/work'
import type { States } from '@/components/orders/kind'
import { closedStates } from '@/components/orders/kinds/presell'
import type { ShopVoucherOrder } from '@/services/recreationOffice'
import { localTime, redeemCountPopup, redeemStep } from './redeem'

/**
 * The entry for 1 stands after the spread, so it wins over whatever closedStates holds under that
 * key.
 */
const states: States = { ...closedStates, 1: '已使用' }

/**
 * PayState counts only while State is 0; that state with PayState 1 is also what redeemVouchers
 * asks for.
 */
export const voucherState = ({ State, PayState }: ShopVoucherOrder) =>
  isOneOf(State, 0) ? (isOneOf(PayState, 1) ? '未使用' : '未付款') : states[State]

/**
 * Returns just the fields that change. With Number 5, iUnCheckNum 3 and a count of '2', 1 is left
 * and iCheckNum becomes 4; with '3' nothing is left, so State and ValidTime are set too.
 */
export function afterRedeeming(order: ShopVoucherOrder, count: string): Partial<ShopVoucherOrder> {
  const left = order.iUnCheckNum - +count
  return { iUnCheckNum: left, iCheckNum: order.Number - left, ...(!left && { State: 1, ValidTime: localTime() }) }
}

export const redeemVouchers: WorkAction<ShopVoucherOrder> = {
  ...redeemStep,
  when: order => isOneOf(order.State, 0) && isOneOf(order.PayState, 1),
  prompt: order => redeemCountPopup(order.iUnCheckNum),
  send: ({ pk_id }, iUnCheckNum = '') => $post('Presell/Confirm', { pk_id, iUnCheckNum }),
  change: afterRedeeming,
}
