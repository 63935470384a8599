import type { Id, ResponseEnvelope } from './envelope'

/** How much later than the app the service may hear of a payment. */
export const PAYMENT_LAG = 1000

/** What is being paid for. Travel products and ticket packages share a code. */
export const OrderType = {
  hotel: 0,
  travel: 2,
  ticketPackage: 2,
  flight: 3,
  venue: 4,
  flightChange: 5,
  presell: 7,
  serviceEntry: 8,
  pointsRecharge: 9,
  supplement: 10,
  vipCard: 11,
  goods: 13,
  periodCard: 15,
  deal: 16,
} as const

export type OrderType = (typeof OrderType)[keyof typeof OrderType]

/** "0" WeChat Pay, "1" Alipay. */
export type PayChannel = '0' | '1'

export interface PaymentForm {
  /** For the two orders of a round trip, both numbers joined by ",". */
  OrderNumber: string
  /** The number again, a row's id or nothing: `OrderType` and `OrderNumber` tell the order. */
  OrderId?: Id
  PayChannel: PayChannel
  TradeType: 3
  OrderType: OrderType
}

/** The order information for the phone's payment as the sandbox gives it; the app hands on whatever it gets. */
export interface PreparedPayment {
  prepayid: string
  title: string
  /** Yuan. */
  amount: number
}

/** Nothing is left to pay (`StatusCode` 0), a payment page, or the order information as a record or a text. */
export type PaymentStartReply = ResponseEnvelope | { pay_url: string } | PreparedPayment | string

export interface SignedPayment {
  timeStamp: string
  nonceStr: string
  /** "prepay_id=" and the id of the prepared payment. */
  package: string
  signType: string
  paySign: string
}

interface PaymentStart {
  form: PaymentForm
  reply: PaymentStartReply
}

export interface PaymentEndpoints {
  'Pay/GoPay': PaymentStart
  /** The entry fee of an applicant who has no login yet. */
  'Pay/GoPayNoLogin': PaymentStart
  /** A friend's hotel order. */
  'AgentPay/GoPay': PaymentStart
  'Jutk/FilmOrderPay': { form: { OrderNo: string; TradeType: 3 }; reply: SignedPayment }
}
