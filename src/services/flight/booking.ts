import type { Id } from '../envelope'

export interface FlightSummary {
  flightNum: string
  carrier: string
  flightTypeFullName: string
  codeShare: boolean
  dptTime: string
  arrTime: string
  dptAirport: string
  dptTerminal: string
  arrAirport: string
  arrTerminal: string
  flightTimes: string
  stop: boolean
  /** That of one of its fares: a round trip books the fare of this price, or else the first. */
  barePrice: number
  discount: number | string
}

export interface FlightFare {
  /** For one passenger, without fees. */
  barePrice: number
  vppr: number
  price: number
  basePrice: number
  prtag: string
  businessExt: string
  policyType: Id
  wrapperId: string
  /** Tells the fare from the others of its cabin, and stays the same while its price does. */
  Policyid: Id
  domain: string
  groupid: Id
  cabin: string
  /** 0 经济舱, 1 头等舱, 2 商务舱, 3 经济舱精选, 4 经济舱y舱, 5 超值头等舱. */
  cabinType: Id
  /** "A" when seats are ample. */
  cabinCount: number | string
  discount: number | string
  luggage?: string
}

export interface FlightFareList {
  carrier: string
  code: string
  shareShowAct?: boolean
  com: string
  date: string
  btime: string
  etime: string
  depCode: string
  arrCode: string
  depairport: string
  arrAirport: string
  depTerminal: string
  arrTerminal: string
  stop?: boolean
  stopAirportFullName?: string
  /** The airport fee and the fuel surcharge, for one passenger. */
  arf: number
  tof: number
  vendors: FlightFare[]
}

export interface FareRuleSet {
  /** A fee of 0 reads "免费"; one of -1, or an empty one, leaves its line out. `changeFee` is within the cabin. */
  tgqPointCharges: { timeText: string; returnFee?: Id; changeFee?: Id }[]
  ChangeText: string
  ReturnText: string
  SignText: string
}

/** No order is made unless `ADU`, `invoiceType` and `flightInfo` each have an entry, and `CHI` when a child flies. */
export interface FarePriceCheck {
  extInfo: { tag: string; ticketPirce: Id; qt: string; clientId: string; cabin: string }
  priceInfo: { priceTag: { ADU: { viewPrice: Id }[]; CHI?: { tag: string }[] } }
  expressInfo: { invoiceType: Record<string, string> }
  bookingTag: string
  flightInfo: { childCabin?: string }[]
}

export interface FlightPassenger {
  passenger_id: Id
  username: string
  /** 0 adult, 1 child. */
  age_type: Id
  /** Identity card, passport, other papers. */
  card_type: 'NI' | 'PP' | 'ID'
  card_no: string
  /** 0 female, 1 male. */
  sex: Id
  birthday: string
}

/** The `flightInfo` of an order. Its times read "0830". */
export interface OrderedFlight {
  flightNum: string
  flightType: 1
  stopInfo: 0
  deptAirportCode: string
  arriAirportCode: string
  deptCity: string
  arriCity: string
  deptDate: string
  deptTime: string
  arriTime: string
  cabin: string
  childCabin: string
}

/** One of an order's `passengers`. */
export interface OrderedPassenger {
  name: string
  ageType: Id
  cardType: FlightPassenger['card_type']
  cardNo: string
  sex: Id
  birthday: string
  /** The fare's `prtag`, but for a child the `tag` of `CHI`. */
  passengerPriceTag: string
  bx: false
  flightDelayBx: false
  tuipiaoBx: false
}

/** Fields that go back to the service as they came from it. */
type Echo<Names extends string> = Record<Names, Id | boolean | undefined>

export interface FlightBookingEndpoints {
  /** `SID` only for a known `HotelId`: it presets a round trip, and `Message` is then the page's title. */
  'Flight/SetHome': { form: { HotelId?: Id }; reply: { SID?: Id; Message?: string } }
  /** The app shows the flights in the order of the reply. */
  'Flight/Search': {
    form: { dpt: string; arr: string; date: string; sort?: 'datetime' | 'price' }
    reply: { flightInfos?: FlightSummary[] }
  }
  'Flight/PriceList': { form: { dpt: string; arr: string; date: string; flightNum: string }; reply: FlightFareList }
  /** Of a code-share, `flightNum` is only the airline's code. */
  'Flight/SearchRefundOrder': {
    form: Echo<
      | 'flightNum'
      | 'cabin'
      | 'dpt'
      | 'arr'
      | 'dptDate'
      | 'dptTime'
      | 'maxSellPrice'
      | 'minSellPrice'
      | 'printPrice'
      | 'tagName'
      | 'translate'
      | 'sfid'
      | 'policyId'
      | 'needPercentTgqText'
      | 'businessExt'
      | 'client'
    >
    reply: FareRuleSet
  }
  'Flight/BaggageRule': {
    form: Echo<'airlineCode' | 'cabin' | 'depCode' | 'arrCode' | 'saleDate' | 'depDate' | 'luggage'>
    reply: { specialRules: string[] }
  }
  /** Only "get" answers the list; the others answer a `Message`. */
  'Flight/Passenger': {
    form: { Act: 'get' | 'add' | 'modify' | 'delete' } & Partial<FlightPassenger>
    reply: FlightPassenger[]
  }
  'Flight/PriceCheck': {
    form: Echo<
      | 'ticketPrice'
      | 'barePrice'
      | 'price'
      | 'basePrice'
      | 'businessExt'
      | 'carrier'
      | 'flightNum'
      | 'cabin'
      | 'tag'
      | 'from'
      | 'to'
      | 'policyType'
      | 'wrapperId'
      | 'startTime'
      | 'client'
      | 'policyId'
      | 'dptTime'
    >
    reply: FarePriceCheck
  }
  /** `flightInfo` is an `OrderedFlight`, and `passengers` a list of `OrderedPassenger`, both as JSON text. */
  'Flight/FlightOrder': {
    form: Echo<
      | 'fuelTax'
      | 'constructionFee'
      | 'productTag'
      | 'flyFund'
      | 'isUseBonus'
      | 'printPrice'
      | 'yPrice'
      | 'contact'
      | 'contactPreNum'
      | 'contactMob'
      | 'invoiceType'
      | 'sjr'
      | 'address'
      | 'xcd'
      | 'xcdMethod'
      | 'bxInvoice'
      | 'bookingTag'
      | 'passengerCount'
      | 'qt'
      | 'clientSite'
      | 'flightInfo'
      | 'passengers'
    >
    reply: { order_no: string }
  }
}
