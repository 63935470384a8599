/** What a form's bottom line says of the amount, and of the button beside it. */
export interface Total {
  /** Before the amount. */
  label?: string
  amount: number | string
  /** Shows struck through. */
  was?: number
  /** The button; "预订" when left out. */
  action?: string
  sign?: string
  busy?: boolean
}
