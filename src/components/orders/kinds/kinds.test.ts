// @vitest-environment jsdom
import { describe, expect, it, vi } from 'vitest'
import { orderKinds } from '.'
import { actionsOf, pickActions } from '../actions'
import { nameOf, type OrderKind } from '../kind'

/**
 * The same row as a service would send it in digits: 0 becomes '0', which is truthy, so a
 * condition that tests a code by its truth would show up. Booleans stay, since `Number('false')`
 * would be NaN.
 */
const asTexts = (row: object) =>
  Object.fromEntries(Object.entries(row).map(([key, code]) => [key, typeof code === 'boolean' ? code : String(code)]))

/** The codes of a row, the status that its card shows, and its buttons. */
const cases: Record<string, [row: object, status: string | undefined, buttons: string][]> = {
  酒店订单: [
    [{ status: 1, OrderStatus: 0 }, '待付款', '取消订单 去支付'],
    [{ status: 2, OrderStatus: 1 }, '待确定', '取消订单 催促订单'],
    [{ status: 3, OrderStatus: 99 }, undefined, '取消订单'],
    [{ status: 4, OrderStatus: 3, invoiced: 0 }, '已入住', '开发票 再来一单 去评价 删除订单'],
    [{ status: 4, OrderStatus: 11, invoiced: 2 }, '已评价', '删除订单 开票中'],
    [{ status: 5, OrderStatus: 5, invoiced: 0 }, '退款审核中', ''],
    [{ status: 6, OrderStatus: 8 }, '拒绝退款', '删除订单 联系酒店'],
  ],
  商城订单: [
    [{ status: 0 }, '未支付', '取消订单 支付'],
    [{ status: 2, invoiced: 0 }, '待收货', '确定收货'],
    [{ status: 4, invoiced: 0 }, '已确定', '开发票'],
    [{ status: 4, invoiced: 2 }, '已确定', ''],
  ],
  旅游订单: [
    [{ status: 0 }, '未支付', '取消订单 去支付'],
    [{ status: 1, RefundType: 1 }, '已支付', '取消订单'],
    [{ status: 1, RefundType: 0 }, '已支付', ''],
    [{ status: 5, invoiced: 0, appraiser: 0 }, '已消费', '删除订单 开发票 去评价'],
    [{ status: 5 }, '已消费', '删除订单 开发票 去评价'],
    [{ status: 5, invoiced: 2, appraiser: 1 }, '已消费', '删除订单'],
  ],
  机票订单: [
    [{ status: 0, express_status: 0 }, undefined, '去支付'],
    [{ status: 2, express_status: 2, express_status_message: '出票完成' }, '出票完成', '改签 退票'],
    [{ status: 2, express_status: 5 }, undefined, '退票'],
    [{ status: 11, express_status: 42 }, undefined, '退票'],
  ],
  微商城订单: [
    [{ status: 2, appraiser: 0 }, '已确认', '申请退款'],
    [{ status: 3, appraiser: 0 }, '已消费', '删除订单 去评价'],
    [{ status: 9, appraiser: 1 }, '已收货', '删除订单'],
    [{ status: 5 }, '退款审核中', '退款审核中'],
    [{ status: -2 }, '订单已取消', ''],
  ],
  期卡订单: [
    [{ iState: 0 }, '未付款', '取消订单 删除订单 去支付'],
    [{ iState: 1 }, '已付款', '删除订单'],
  ],
  兑换订单: [
    [{ IsUsed: 1 }, '已使用', ''],
    [{ IsUsed: false }, '未使用', ''],
  ],
  预售订单: [
    [{ PayState: 0, State: 0, Del: 1 }, '未支付', '取消订单 去支付'],
    [{ PayState: 0, State: 0, Del: 0 }, '未支付', '取消订单'],
    [{ PayState: false, State: 0, Del: true }, '未支付', '取消订单 去支付'],
    [{ PayState: 1, State: 0, Del: 1 }, '待消费', ''],
    [{ PayState: 0, State: 7, Del: 1 }, '超时未支付', ''],
    [{ PayState: 1, State: 2, Del: 1 }, '退款申请中', ''],
    [{ PayState: 1, State: 4, Del: 1 }, '拒绝退款', ''],
  ],
  周边游订单: [
    [{ Status: 0 }, '未支付', '删除订单 去支付'],
    [{ Status: 2 }, '已支付', '申请退款'],
    [{ Status: 5 }, '退款申请中', ''],
  ],
  套票订单: [
    [{ Status: 0 }, '未付款', '删除订单 去支付'],
    [{ Status: 1 }, '未使用', '申请退款'],
    [{ Status: 2 }, '退款审核中', ''],
    [{ Status: 6 }, '已发货', '删除订单 申请退款'],
  ],
}

/**
 * Goes through `actionsOf`, so that an action without `when` counts as shown, as it does on a
 * page.
 */
const labels = (kind: OrderKind, row: object) => actionsOf(kind.actions, row).map(action => action.label)

describe.each(orderKinds)('$name', kind => {
  // The kind's `name` is the key into `cases`, so a kind added to `orderKinds` needs an entry
  // there, and renaming one means renaming its key.
  it.each(cases[kind.name]!)('%j, in numbers or in digits', (codes, status, buttons) => {
    // A row with status 4 and `invoiced` 0 runs a second time as '4' and '0', and must give the
    // same card and buttons.
    for (const row of [codes, asTexts(codes)]) {
      expect(kind.face(row).status).toBe(status)
      // Joined into one text, the labels are compared in their order too; an empty text means no
      // buttons.
      expect(labels(kind, row).join(' ')).toBe(buttons)
    }
  })

  it('draws a row without fields, and offers no payment for it', () => {
    // JSON leaves out fields that are undefined, so a missing status passes. What the pattern
    // catches is a gap written into a text, an undefined entry in an array, which becomes null,
    // and a sum that is NaN, which becomes null as well.
    expect(JSON.stringify(kind.face({}))).not.toMatch(/undefined|null|NaN/)
    // A missing code must not be taken for 0, which means unpaid in several kinds.
    expect(labels(kind, {}).join()).not.toContain('支付')
  })
})

const kindNamed = (name: string) => orderKinds.find(kind => kind.name === name)!

/**
 * 13 characters four times over make 52, more than the 40 that a whole name may have.
 */
const cart = '红茶礼盒、羽绒枕、登机箱、'.repeat(4)
const stay = { HotelName: '云栖江畔酒店', enter_date: '2027-03-15' }
const card = { vFunName: '汤悦温泉水疗', vCardName: '温泉 10 次卡', dCreateTime: '2027-02-26T13:30:00' }
/**
 * One room for one night, spread into the package order below, where the stay is the second line
 * of the name.
 */
const dates = { CheckInDate: '2027-03-24', CheckOutDate: '2027-03-25', Quantity: 1, NightQuantity: 1 }

// With 数量 x12 taking 6 characters, the title may have 34: 33 and the ellipsis. Where both lines
// are too long, each gets 20, hence 19 and the ellipsis. The row with null details has only 无 for
// title and dates, so its heading is left. Numbers such as 2027 must come out as text.
it.each([
  ['酒店订单', { Orderdetailes: stay }, '云栖江畔酒店\n入住：2027-03-15'],
  ['酒店订单', { Hoteltype: 2, Orderdetailes: null }, '特价房'],
  ['商城订单', { ProductName: cart, Num: 12 }, `${cart.slice(0, 33)}…\n数量 x12`],
  ['商城订单', { ProductName: 2027, Num: 1 }, '2027\n数量 x1'],
  ['旅游订单', { PoiName: '云溪山', ProductName: '成人票', order_no: 27 }, '云溪山 成人票\n订单编号：27'],
  ['套票订单', { PoiName: '溪谷', ProductName: '大床房', ...dates }, '溪谷\n2027-03-24至2027-03-25（共1间1晚）'],
  ['微商城订单', { FunName: cart, fun_product: cart }, `${cart.slice(0, 19)}…\n${cart.slice(0, 19)}…`],
  ['期卡订单', card, '汤悦温泉水疗 2027-02-26下单\n温泉 10 次卡'],
  ['预售订单', { Product: '下午茶', SetMeal: '双人', OrderNo: 27 }, '下午茶(双人)\n订单编号：27'],
])('%s: a question in the list calls %j by its name, in 40 characters', (kind, row, name) => {
  expect(nameOf(kindNamed(kind).face(row))).toBe(name)
})

// The count may be a digit, and is named in the question only at status 3 with something unused.
// Otherwise `undefined` leaves the action's own `question` in force.
it.each([
  [{ status: 3, UnCheckNum: '2' }, '确定删除该订单？未使用的2份删除后无法再使用'],
  [{ status: 3, UnCheckNum: 0 }, undefined],
  [{ status: '6', UnCheckNum: 2 }, undefined],
])('微商城订单: what the deletion of %j loses', (row, question) => {
  // The case that expects a text also proves that the button exists and has a `questionFor`.
  const deletion = kindNamed('微商城订单').actions.find(action => action.label === '删除订单')
  expect(deletion?.questionFor?.(row)).toBe(question)
})

// The kind has 去支付 first, but the result follows the keys of `picked`. An empty change takes the
// button over as it is, and 再次预订, which the kind lacks, is accepted because it brings its own
// `open`.
it('a page picks its buttons by their labels, wherever they stand, and an unknown one must do something', () => {
  const [pay, cancel] = ['去支付', '取消订单'].map(label => ({ label, send: vi.fn() }))
  const open = vi.fn()
  const picked = { 取消订单: { main: true }, 去支付: {}, 再次预订: { open } }
  expect(pickActions({ actions: [pay!, cancel!] }, picked)).toEqual([
    { ...cancel, main: true },
    pay,
    { label: '再次预订', open },
  ])
  // Here `main` alone gives the unknown button nothing to do, so the error must name its label.
  expect(() => pickActions({ actions: [pay!] }, { 取消订单: { main: true } })).toThrow('取消订单')
})
