// What describes a kind of order. The kinds lie in kinds/.
import type { Component } from 'vue'
import type { Failure, Outcome } from '@/common/calls/reply'
import type { Id } from '@/services/envelope'
import type { OrderAction } from './actions'

/** What a card shows of an order. */
export interface CardFace {
  heading: string
  status: string | undefined
  /** Greys the card of an order that is over, where no state text says so. */
  faded?: boolean
  /** Small print under the heading. */
  facts?: string[]
  /** A number to call. */
  phone?: string
  /** Without one the card has no place for a picture; an empty one shows the placeholder. */
  picture?: string
  errorImage?: 'travel'
  title?: string
  /** What a question calls the order, where the title alone says too little. */
  name?: string
  /** Beside the picture; those that are `false` are left out. */
  lines: (string | false)[]
  /** Below the picture, across the card. */
  notes?: string[]
  /** `sign` stands in place of "￥". */
  total: { label?: string; sign?: string; amount: number | string | undefined; inPoints?: boolean }
  footnote?: string
}

/** A shop may be called 2027, which comes as a number. A label without a value says nothing. */
function told(part: unknown) {
  const words = part ? String(part) : ''
  return /(^|：)无?\s*$/.test(words) ? '' : words
}
const lengthOf = (part: string) => [...part].length
const cut = (part: string, most: number) => (lengthOf(part) > most ? `${[...part].slice(0, most - 1).join('')}…` : part)

/**
 * What its buyer knows an order by, for a question that covers the card: in 40 characters, of which each line may take
 * half, so that the question stays in sight.
 */
export function nameOf({ name, title, heading, lines: [first] }: CardFace) {
  const line = told(first)
  const top = cut([name, title, heading].map(told).find(Boolean) ?? '', Math.max(20, 40 - lengthOf(line)))
  return [top, cut(line, 40 - lengthOf(top))].filter(Boolean).join('\n')
}

/** A list page that differs from the order centre spreads the kind and replaces what differs. */
export interface OrderKind<Row extends object = object, Reply = unknown> {
  name: string
  icon: string
  id(row: Row): Id
  list: {
    /** The filter that asks for every order. */
    all: string
    ask(page: number, filter: string, search?: string): Promise<Outcome<Reply>>
    first?: 0
    rows?(reply: Reply): Row[] | undefined
    isLast?(page: { rows: Row[]; number: number; reply: Reply }): boolean
    keep?(row: Row): boolean
    /** Silent when left out. */
    failed?(failure: Failure): unknown
  }
  empty: { type?: 'order'; title: string }
  face(row: Row): CardFace
  /** Opens the order's own page. */
  open?(row: Row): unknown
  /** Stands in the card above its total, and gets the prop `row`. */
  extra?: Component
  actions: OrderAction<Row>[]
}

export const PageSize = 10

export const NO_ORDERS = '您还没有相关的订单'

/** Texts by status code. */
export type States = Record<number | string, string>
