// Decimal-exact arithmetic. What is not a number counts as 0.
import Big from 'big.js'

type Amount = number | string | null | undefined

const big = (amount: Amount) => Big(Number.isFinite(Number(amount)) ? Number(amount) : 0)

export const accAdd = (a: Amount, b: Amount) => big(a).plus(big(b)).toNumber()
export const accSub = (a: Amount, b: Amount) => big(a).minus(big(b)).toNumber()
export const accMul = (a: Amount, b: Amount) => big(a).times(big(b)).toNumber()

/** Dividing by 0 gives 0. */
export const accDiv = (a: Amount, b: Amount) => (Number(b) ? big(a).div(big(b)).toNumber() : 0)

export const sumOf = (amounts: Amount[]) => amounts.reduce<number>(accAdd, 0)

/** Rounded to two decimals: "12.50". */
export const formatMoney = (amount: Amount) => big(amount).toFixed(2)

/** Cut, not rounded, to `digits` decimals. */
export const $_formatDecimal = (value: Amount, digits: number) => big(value).toFixed(digits, Big.roundDown)
