import type { RoutePath } from '@/routes'

/** A route with its query, encoded. Made by `pageUrl`; an address from outside is cast, and checked when opened. */
export type PageUrl = RoutePath | (string & { readonly encoded: true })

export type QueryValues = Record<string, string | number | boolean | null | undefined>

/** What a page receives: each value decoded once, so pages never decode. */
export type Query = Readonly<Record<string, string | undefined>>

/** Encodes every value, so callers never do. Absent values are left out. */
export function pageUrl(path: PageUrl, query: QueryValues = {}) {
  const pairs = Object.entries(query).flatMap(([key, value]) =>
    value == null ? [] : `${key}=${encodeURIComponent(value)}`,
  )
  const joint = path.includes('?') ? '&' : '?'
  return (pairs.length ? path + joint + pairs.join('&') : path) as PageUrl
}

/** A text with a stray "%" stays as it is. */
export function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

function cut(text: string, mark: string) {
  const at = text.indexOf(mark)
  return at < 0 ? ([text, ''] as const) : ([text.slice(0, at), text.slice(at + 1)] as const)
}

export function parseUrl(url: string): { path: string; query: Query } {
  const [path, search] = cut(url, '?')
  const pairs = search
    .split('&')
    .filter(Boolean)
    .map(pair => cut(pair, '='))
  return { path, query: Object.fromEntries(pairs.map(([key, value]) => [key, decode(value)])) }
}
