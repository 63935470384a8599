// Redeeming some of what an order has left.
import { isOneOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { getFormatDate } from '@/common/values/dates'
import { text } from '@/common/values/text'
import type { Prompt, WorkAction } from '@/components/office/work'
import type { States } from '@/components/orders/kind'
import { closedStates } from '@/components/orders/kinds/presell'
import type { ShopVoucherOrder } from '@/services/recreationOffice'

export const redeemStep = { label: '确认消费', main: true, indicator: '提交中' }

export const redeemCountPopup = (left: number): Prompt => ({
  title: text`可核销数量：${left}`,
  placeholder: '请填写核销数量',
  inputmode: 'numeric',
  maxlength: 20,
  most: { label: '全部核销', value: left },
  checks: count => [
    [count, '请填写核销数量！'],
    [/^\d+$/.test(count) && +count > 0 && +count <= left, '核销数量输入有误！'],
  ],
})

export const localTime = () => getFormatDate(new Date(), 'yyyy-MM-ddThh:mm:ss')

const states: States = { ...closedStates, 1: '已使用' }
export const voucherState = ({ State, PayState }: ShopVoucherOrder) =>
  isOneOf(State, 0) ? (isOneOf(PayState, 1) ? '未使用' : '未付款') : states[State]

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
