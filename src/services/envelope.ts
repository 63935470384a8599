/** What both services wrap nearly all their replies in. */
export interface ResponseEnvelope {
  StatusCode: number
  Data?: unknown
  Message?: string
  Messages?: string[]
  /** On an ended payment-code login: 1 a shop's, 2 a partner's. */
  user_type?: number
  /** The payload of the payment-code service. */
  data?: unknown
}

/** The reply of an endpoint that only says that it is done. */
export interface Acknowledged {
  Message?: string
}

/** Ids arrive as numbers from the services and as texts from a query: compare them with `sameId`. */
export type Id = number | string

export type NoFields = Record<never, never>
