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
  Policyid: Id
  domain: string
  groupid: Id
  cabin: string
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
  tgqPointCharges: { timeText: string; returnFee?: Id; changeFee?: Id }[]
  ChangeText: string
  ReturnText: string
  SignText: string
}

export interface FarePriceCheck {
  extInfo?: { tag: string; ticketPirce: Id; qt: string; clientId: string; cabin: string }
  priceInfo?: { priceTag?: { ADU?: { viewPrice: Id }[]; CHI?: { tag: string }[] } }
  expressInfo?: { invoiceType?: Record<string, string> }
  bookingTag: string
  flightInfo?: { childCabin?: string }[]
}

export interface FlightPassenger {
  passenger_id: Id
  username: string
  /** 0 adult, 1 child. */
  age_type: Id
  card_type: string
  card_no: string
  /** 0 female, 1 male. */
  sex: Id
  birthday: string
}

/** Fields that go back to the service as they came from it. */
type Echo<Names extends string> = Record<Names, Id | boolean | undefined>

export interface FlightBookingEndpoints {
  'Flight/SetHome': { form: { HotelId?: Id }; reply: { SID?: Id; Message?: string } }
  'Flight/Search': {
    form: { dpt: string; arr: string; date: string; sort?: string }
    reply: { flightInfos?: FlightSummary[] }
  }
  'Flight/PriceList': { form: { dpt: string; arr: string; date: string; flightNum: string }; reply: FlightFareList }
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
  'Flight/Passenger': { form: { Act: string } & Partial<FlightPassenger>; reply: FlightPassenger[] }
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
  /** `flightInfo` and `passengers` are JSON texts. */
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
