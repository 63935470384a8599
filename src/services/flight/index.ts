import type { Acknowledged, Id } from '../envelope'
import type { FlightBookingEndpoints } from './booking'

/** One order for each leg. */
export interface FlightOrder {
  order_no: string
  dept_city: string
  arri_city: string
  dept_time: string
  flight_num: string
  create_datetime: string
  total_amount: number
  /** 0 WeChat Pay, 1 Alipay, 2 UnionPay; none or empty while unpaid. */
  pay_type?: number | string | null
  /** 0 unpaid, 1 paid, 2 ticketed, 7 refunded, 11 refund asked or flight changed, 12 cancelled. */
  status: number | string
  /** The airline's state: 2 ticketed, 12 cancelled, 42 changed. */
  express_status: number | string
  express_status_message: string
}

export interface FlightOrderDetail {
  result: {
    flightInfo: { deptTime: string; dptCity: string; arrCity: string; flightNum: string }[]
    passengers: { name: string; cardNum: string }[]
    /** The first group's `allPrices` is the order's amount. */
    passengerTypes: { allPrices: number }[]
    contacterInfo: { mobile: string }
    /** The rules for refund and change, as HTML. */
    other: { tgqMsg: string }
  }
}

/** One row for each passenger. */
export interface FlightChangeSearchRow {
  id: Id
  changeSearchResult: {
    /** About the ticket, not the day: the order list asks with today. */
    disabled: boolean
    disableReason?: string
    tgqReasons?: { code: Id; changeFlightSegmentList?: ChangeFlightSegment[] }[]
  }
}

export interface ChangeFlightSegment {
  startTime: string
  endTime: string
  startPlace: string
  endPlace: string
  dptTerminal: string
  arrTerminal: string
  cabin: string
  /** The fee for the change, and for the better cabin. */
  gqFee: number
  upgradeFee: number
  uniqKey: string
  flightNo: string
  cabinCode: string
  changeDate: string
}

/** Nobody is refunded unless every row has a `refundSearchResult`; whoever can't be lacks its `refundRuleInfo`. */
export interface FlightRefundSearchRow {
  id: Id
  name: string
  refundSearchResult?: { refundRuleInfo?: { tgqText: string }; reason?: string }
}

export interface FlightEndpoints extends FlightBookingEndpoints {
  'Flight/RefundSearch': { form: { orderNo: string }; reply: FlightRefundSearchRow[] }
  'Flight/ApplyRefund': {
    form: { orderNo: string; refundCauseId: 16; passengerIds: Id[]; refundCause: string }
    reply: Acknowledged
  }
  /** `passengerIds` is one, who alone changes. An unpaid fee bars no new change: close its payment first. */
  'Flight/ApplyChange': {
    form: Pick<
      ChangeFlightSegment,
      'uniqKey' | 'gqFee' | 'upgradeFee' | 'flightNo' | 'cabinCode' | 'startTime' | 'endTime'
    > & { orderNo: string; changeCauseId: Id; passengerIds: Id; applyRemarks: string; startDate: string }
    reply: Acknowledged & { change_order_no?: string }
  }
  /**
   * With a filter ("all", "0" unpaid, "1" paid, "2" ticketed, "11" refunds and changes), `key` is the page, counted
   * from 0: a list of every order starts with "all" and 0. With "order_status" and "delete" it holds order numbers
   * joined by ","; "delete" answers only a `Message`, and cancels an unpaid order.
   */
  'ManageUser/FlightOrderList': {
    form: { Act: 'all' | '0' | '1' | '2' | '11' | 'order_status' | 'delete'; key: number | string }
    reply: FlightOrder[]
  }
  /** `key`: one order number, or two joined by ",". */
  'Flight/OrderDetail': { form: { key: string }; reply: FlightOrderDetail[] }
  'Flight/ChangeSearch': { form: { orderNo: string; changeDate: string }; reply: FlightChangeSearchRow[] }
}
