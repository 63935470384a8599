import type { IncomingHttpHeaders } from 'node:http'
import type { FormOf, Path, ReplyOf } from '../src/services'
import type { ResponseEnvelope } from '../src/services/envelope'
import type { World } from './world'

export interface Call {
  world: World
  /** Names in lower case. */
  headers: IncomingHttpHeaders
  /** Where the sandbox is reached, for addresses that must be absolute. */
  origin: string
  files: File[]
}

type FieldNames<Form> = Form extends unknown ? keyof Form : never

/** Fields arrive as text, as they do at a real service; one that was not sent reads as "". */
export type Fields<P extends Path> = Record<FieldNames<FormOf<P>>, string>

/** An endpoint returns its `Data`, or an `Answer` when the envelope itself matters. */
export type Handlers = { [P in Path]?: (fields: Fields<P>, call: Call) => ReplyOf<P> | Answer | Promise<ReplyOf<P>> }

export class Answer {
  constructor(readonly envelope: ResponseEnvelope) {}
}

/** Success with a message for the user. */
export const done = (Message: string, Data: unknown = null) => new Answer({ StatusCode: 0, Data, Message })

/** Ends the call, from any depth, with a refusal or with another status code. */
export function refuse(Message: string, StatusCode = 1, Data: unknown = null): never {
  throw new Answer({ StatusCode, Data, Message })
}

/** A page has ten rows unless its form says otherwise. */
const perPage = (size: string) => +size || 10

/** One page of `rows`; `index` counts from 0. */
export const slice = <Row>(rows: Row[], index: string | number, size = '') =>
  rows.slice(+index * perPage(size), (+index + 1) * perPage(size))

/** One page of `rows`; `page` counts from 1. */
export const pageOf = <Row>(rows: Row[], page: string, size = '') => slice(rows, Math.max(+page || 1, 1) - 1, size)

export const pageCount = (rows: unknown[], size: string) => Math.ceil(rows.length / perPage(size))

/** Rounds to whole fen. */
export const yuan = (amount: number) => Math.round(amount * 100) / 100

export const total = <Row>(rows: Row[], amountOf: (row: Row) => number) =>
  yuan(rows.reduce((sum, row) => sum + amountOf(row), 0))

/** The total of rows that each have an `amount`. */
export const totalAmount = (rows: { amount: number }[]) => total(rows, row => row.amount)

/** The address of a picture in sandbox/pictures. */
export const picture = (name: string) => `/sandbox/pictures/${name}.jpg`

/** What is not an endpoint of a service: a web page, a stored picture, or a part of the phone that the sandbox plays. */
export type Resource = (
  fields: Record<string, string>,
  call: Call,
) => ResourceReply | undefined | Promise<ResourceReply | undefined>

export type ResourceReply = { html: string } | { json: unknown } | { type: string; body: Uint8Array | string }

/**
 * By their path below /sandbox/, or from the root when it begins with "/". They need no grant. A path that ends in "/*"
 * takes any last segment, as the field "*". A JSON body arrives as the field "body".
 */
export type Resources = Record<string, Resource>

/** What one area of a service brings. */
export interface Area {
  handlers: Handlers[]
  resources?: Resources[]
}

export const escapeHtml = (text: unknown) => String(text).replace(/[&<>"']/g, mark => `&#${mark.charCodeAt(0)};`)

/** A plain web page of the sandbox; `body` is HTML. */
export const webPage = (title: string, body: string) => ({
  html: `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${escapeHtml(title)}</title><style>
body{max-width:640px;margin:auto;padding:16px;font:15px/1.6 system-ui,sans-serif;color:#1c2b33;background:#f5f9fc}
h1{font-size:20px}h2{font-size:16px}section{margin:12px 0;padding:16px;border-radius:12px;background:#fff}
button{min-height:44px;padding:0 20px;border:0;border-radius:22px;font:inherit;color:#fff;background:#16be6f}
</style><h1>${escapeHtml(title)}</h1>${body}</html>`,
})
