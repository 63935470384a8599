/*
 * Lists orders paid in points: `ask` fetches a page, `rows` unpacks it, and `face` turns a row
 * into a card. The cards have no buttons, and without `open` they lead to no page of their own.
 */
import { $post } from '@/common/calls/request'
import { datePart } from '@/common/values/dates'
import { accMul } from '@/common/values/money'
import { sizedPicture, text } from '@/common/values/text'
import type { PointsExchangeOrder } from '@/services/exchange'
import { NO_ORDERS, PageSize, type OrderKind, type States } from '../kind'

/**
 * `IsUsed` may come as a number, a digit or a boolean; `Number` turns `false` into 0 and so into
 * 未使用.
 */
const states: States = { 0: '未使用', 1: '已使用' }

export const exchangeOrders: OrderKind<PointsExchangeOrder, { Data: PointsExchangeOrder[] }> = {
  name: '兑换订单',
  icon: 'icon-[ri--gift-line]',
  id: row => row.OrderNo,
  list: {
    all: '',
    ask: (PageNumber, iState) => $post('MembershipPointOrder/MembershipPointOrders', { PageNumber, PageSize, iState }),
    rows: reply => reply.Data,
  },
  empty: { type: 'order', title: NO_ORDERS },

  // Price and total are both in points: 300 points for each of 2 make 600.
  face: row => ({
    heading: text`订单编号：${row.OrderNo}`,
    status: states[Number(row.IsUsed)],
    facts: [text`下单时间：${datePart(row.StartDate)}`, text`总数量：${row.Number}`],
    picture: sizedPicture(row.ImageUrl, 220, 288),
    title: row.ShopName,
    lines: [text`${row.ProductName}`, text`单价：${row.Price}积分`],
    notes: [
      text`有效期至：${datePart(row.StartDate)}至${datePart(row.ExpriationDate)}`,
      text`预约电话：${row.ShopTel}`,
      text`姓名：${row.UserName}`,
      text`手机号码：${row.LinkTel}`,
    ],
    total: { label: '总价：', amount: accMul(row.Price, row.Number), inPoints: true },
  }),

  actions: [],
}
