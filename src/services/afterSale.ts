import type { Acknowledged, Id, NoFields } from './envelope'

/** The kind of order that an invoice is for. These are not the codes of `OrderType`. */
export const InvoiceOrderType = { hotel: 0, goods: 1, travel: 2, venue: 3 } as const

export interface InvoiceFields {
  /** The title: a person's or a company's name. */
  name: string
  /** The company's taxpayer number. */
  number: string
  /** Receives the invoice. */
  email: string
  bank_name: string
  account: string
  address: string
  phone: string
}

/** A title that the service keeps for the traveller. */
export interface InvoiceTitle extends Partial<InvoiceFields> {
  UserInvoiceId: Id
}

/** "1" a person, "2" a company. */
export type InvoiceTitleKind = '1' | '2'

export interface InvoiceRequest extends InvoiceFields {
  subordinate: InvoiceTitleKind
  fk_order_id: Id
  /** The merchant, whatever the kind of order. */
  fk_hotel_id: Id
  /** An `InvoiceOrderType`. */
  orderType: Id
  /** 0 for a new title. */
  UserInvoiceId: Id
}

export interface RoomOrderReview {
  Type: 1
  HotelId: Id
  Orderno: string
  /** 1 to 5 stars. */
  CommentLevel: number
  CommentPic: string[]
  RoomOrderComment: string
  RoomId: Id
}

export interface AfterSaleEndpoints {
  /** `status` 0: the stay may be reviewed. */
  'ManageUser/IsRoomOrderComment': { form: { Orderno: string }; reply: { status?: number | string; Message?: string } }
  'ManageUser/RoomOrderComment': { form: RoomOrderReview; reply: Acknowledged }
  'ManageUser/UserInvoiceList': {
    form: NoFields
    reply: { UserInvoiceList: InvoiceTitle[]; EnterpriseInvoiceList: InvoiceTitle[] }
  }
  /**
   * Succeeds for a merchant who issues invoices itself, and is refused for all others. `pk_id` is the id of a hotel,
   * supplier, sight or venue, and nothing says which.
   */
  'ManageUser/IsSelfOperatedHotel': { form: { pk_id: Id }; reply: Acknowledged }
  'ManageUser/AddInvoiceNew': { form: InvoiceRequest; reply: Acknowledged }
}
