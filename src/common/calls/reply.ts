// What a call comes to, and how to read a reply without trusting its shape.
import type { PageUrl } from '@/host'
import type { ResponseEnvelope } from '@/services/envelope'

/** A refusal, or a call that went wrong. */
export interface Failure {
  data: Partial<ResponseEnvelope>
  /** The service may have done what it was asked: the call left the phone, and no answer came back. */
  unanswered?: boolean
}

/** What is known of a call that must not happen twice. */
export interface Once {
  /** Where it shows once it is done. Otherwise the page that asked looks anew. */
  shownAt?: PageUrl
  /** Told to whoever has left the page by then. */
  done: string
  /** Told after no answer, in place of the general words. */
  unsure?: string
  /** The title of the modal that tells how it ended, when that may be taken for the end of a newer one. */
  title?: string
}

/** Without a `failure` there is nothing to tell: the request layer took the user elsewhere, or they cancelled. */
export type Outcome<Data> = ({ ok: true; data: Data } | { ok: false; failure?: Failure }) & { once?: Once }

export const GENERAL_ERROR = '出现错误'

export const failedWith = (Message = GENERAL_ERROR) => ({ ok: false, failure: { data: { Message } } }) as const

/** The service's own words for a failure. */
export function messageOf({ data }: Failure, fallback = GENERAL_ERROR) {
  return [data.Message, data.Messages?.[0]].find(text => typeof text === 'string' && text.trim()) ?? fallback
}

/** The service itself said no, and not only something on the way to it. */
export const wasRefused = (failure: Failure) => failure.data.StatusCode != null

export const NOT_LOADED = '数据加载失败'

/** What the service says where it refuses, and nothing after any other failure. Some say "there is none" that way. */
export const refusalIn = (failure?: Failure) => (failure && wasRefused(failure) ? messageOf(failure, NOT_LOADED) : '')

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Where there is no time yet, databases write the first day that they know. */
const NO_TIME = /^(0001[-/]0?1[-/]0?1([T ][\d:.+Z-]*)?|1900[-/]0?1[-/]0?1([T ][0:.]+(Z|[+-][\d:]+)?)?)$/

/** A reply's values as people would read them: no time as nothing, and 59.699999999999996 as 59.7. */
export function asRead(value: unknown): unknown {
  if (typeof value === 'string') return NO_TIME.test(value) ? '' : value
  // No amount has more digits, and no place more decimals. What stands behind is left of a sum.
  if (typeof value === 'number')
    return Number.isInteger(value) ? value : Number(Number(value.toPrecision(15)).toFixed(8))
  if (typeof value === 'object' && value)
    for (const [key, inner] of Object.entries(value)) Reflect.set(value, key, asRead(inner))
  return value
}

/** The records of a list. An empty reply arrives as the envelope, and one bad row must not blank the others. */
export const rowsOf = <Row extends object>(list: Row[] | null | undefined) =>
  Array.isArray(list) ? list.filter(row => isRecord(row)) : []

/** The texts of a list, such as tags or picture addresses. */
export const textsOf = (list: unknown): string[] =>
  Array.isArray(list) ? list.filter(text => text && typeof text === 'string') : []

/** The reply when it is the record that was asked for, told by a field that every such record has. */
export const recordOf = <Data extends object>(reply: Data | null | undefined, marker: keyof Data) =>
  isRecord(reply) && reply[marker] != null ? (reply as Data) : undefined

/** The same where the field may be empty, such as the reward of somebody who has none yet. */
export const recordWith = <Data extends object>(reply: Data | null | undefined, marker: keyof Data) =>
  isRecord(reply) && marker in reply ? (reply as Data) : undefined

/** One text for one record: on iPhones, the keys come in another order with each reply. */
export const wholeText = (reply: unknown) =>
  JSON.stringify(reply, (_, value: unknown) =>
    isRecord(value) ? Object.fromEntries(Object.entries(value).sort()) : value,
  )

export const sameId = (a: unknown, b: unknown) => a != null && String(a) === String(b)

/** A code may arrive as a number or as its digits, and a flag as true or false. */
export const isOneOf = (code: unknown, ...codes: number[]) =>
  codes.some(one => sameId(typeof code === 'boolean' ? Number(code) : code, one))

/** 0, or missing: old rows lack what was added later. */
export const isUnset = (code: unknown) => isOneOf(code || 0, 0)

/** A record that travelled as JSON text, such as in a query; nothing when it cannot be read. */
export function parseRecord<Data extends object>(json: string | undefined, marker: keyof Data) {
  try {
    return recordOf<Data>(JSON.parse(json ?? ''), marker)
  } catch {
    return undefined
  }
}
