/*
 * Describes flight orders to the order pages and decides their buttons from two codes, `status`
 * and `express_status`. Payment and refund merely open a page that gets the order number. A change
 * of flight first asks the service whether it can be had, and `done` then chooses between the page
 * for changes and a modal with the reason against it.
 */
import { isOneOf, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { $_showModal } from '@/common/page/messages'
import { $_formatTime } from '@/common/values/dates'
import { text } from '@/common/values/text'
import { navigateTo } from '@/host'
import type { FormOf } from '@/services'
import type { FlightChangeSearchRow, FlightOrder } from '@/services/flight'
import type { OrderAction } from '../actions'
import type { OrderKind } from '../kind'

type Act = FormOf<'ManageUser/FlightOrderList'>['Act']

/**
 * It asks no question and has a `done`, so `useOrderActions` drops the answer if the user has left
 * the page meanwhile.
 */
const change: OrderAction<FlightOrder, FlightChangeSearchRow[]> = {
  label: '改签',
  when: row => isOneOf(row.status, 2) && isOneOf(row.express_status, 2),
  indicator: '改签查询中...',
  unmasked: true,
  send: row => $post('Flight/ChangeSearch', { orderNo: row.order_no, changeDate: $_formatTime({}) }),
  done(reply, row) {
    const results = rowsOf(reply).map(passenger => passenger.changeSearchResult)
    // One passenger who can change is enough, and a passenger without a result counts as one. Only
    // when there is none does the modal follow, with the reason given for the last passenger.
    if (results.some(result => !result?.disabled))
      return navigateTo('/pages/airTicket/order/rescheduling', { order: row.order_no })
    const last = results.at(-1)
    return $_showModal({ content: last && (last.disableReason || '查询出错了') })
  },
}

export const flightOrders: OrderKind<FlightOrder> = {
  name: '机票订单',
  icon: 'icon-[ri--flight-takeoff-line]',
  id: row => row.order_no,
  // Unlike the other lists: "0" would ask for the unpaid orders only, and page 1 is the second.
  list: { all: 'all', first: 0, ask: (key, Act) => $post('ManageUser/FlightOrderList', { Act: Act as Act, key }) },
  empty: { type: 'order', title: '暂无此类订单' },

  face: row => ({
    heading: text`${row.dept_city} → ${row.arri_city}`,
    status: row.express_status_message,
    title: text`${row.dept_time} 航班：${row.flight_num}`,
    lines: [text`下单时间：${row.create_datetime}`],
    total: { amount: row.total_amount },
  }),
  open: row => navigateTo('/pages/airTicket/order/details', { order: row.order_no }),

  actions: [
    change,
    {
      label: '退票',
      // 42 suffices by itself, whatever `status` says: 11 with 42 still gets the button.
      when: row => isOneOf(row.status, 2) || isOneOf(row.express_status, 42),
      open: row => navigateTo('/pages/airTicket/order/refund-query', { order: row.order_no }),
    },
    {
      label: '去支付',
      main: true,
      when: row => isOneOf(row.status, 0),
      open: row => navigateTo('/pages/airTicket/order/confirm', { order: row.order_no }),
    },
  ],
}
