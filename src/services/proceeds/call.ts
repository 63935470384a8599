import type { Id } from '../envelope'

/**
 * An endpoint of the payment-code service, where the app sends what has the `moduleType` 1. `reply` is the whole answer,
 * around `data`.
 */
export interface ProceedsCall<Fields, Data = null> {
  fields: Fields
  form: Fields & { moduleType: 1 }
  reply: { data: Data; Message?: string }
}

export interface OfAccount {
  id: Id
}

export interface OfShop {
  /**
   * The shop's, whoever asks: the shop itself if `mzfToken` is its own, else its partner. That also decides the
   * `user_type` of an ended login.
   */
  id: Id
}

/** 1 a micro shop, 2 a shop with a business licence. */
export type ShopKind = 1 | 2

export interface PaymentCodeDictItem {
  id: Id
  name: string
}
