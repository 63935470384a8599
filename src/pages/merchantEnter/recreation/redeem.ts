// Redeeming some of what an order has left.
import { getFormatDate } from '@/common/values/dates'
import { text } from '@/common/values/text'
import type { Prompt } from '@/components/office/work'

export const redeemStep = { label: '确认消费', main: true, indicator: '提交中' }

export const redeemCountPopup = (left: number): Prompt => ({
  title: text`可核销数量：${left}`,
  placeholder: '请填写核销数量',
  inputmode: 'numeric',
  maxlength: 20,
  most: { label: '全部核销', value: left },
  // `count` is text, so digits are tested before its value: '1.5', '-1' and '1e2' all fail. With 3
  // left, '3' passes while '0' and '4' do not.
  checks: count => [
    [count, '请填写核销数量！'],
    [/^\d+$/.test(count) && +count > 0 && +count <= left, '核销数量输入有误！'],
  ],
})

/**
 * The text carries no time zone, so its reader has to know which one is meant.
 */
export const localTime = () => getFormatDate(new Date(), 'yyyy-MM-ddThh:mm:ss')
