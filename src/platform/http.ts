import { settings } from '@/settings'

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'

export interface HttpResponse<Body = unknown> {
  statusCode: number
  /** The body, parsed when it is JSON. */
  data: Body
}

/** Lists travel joined by ","; absent values are left out. */
function encodeForm(form: object) {
  const present = Object.entries(form).filter(([, value]) => value != null)
  return new URLSearchParams(present.map(([name, value]) => [name, String(value)])).toString()
}

/** As `AbortSignal.timeout`, which web views lack before 103. */
export function endAfter(ms: number) {
  const abort = new AbortController()
  setTimeout(() => abort.abort(), ms)
  return abort.signal
}

async function send(url: string, init: RequestInit): Promise<HttpResponse | undefined> {
  const abort = new AbortController()
  const timer = setTimeout(() => abort.abort(), settings.networkTimeout)
  try {
    const response = await fetch(url, { ...init, signal: abort.signal })
    const text = await response.text()
    try {
      return { statusCode: response.status, data: JSON.parse(text) }
    } catch {
      return { statusCode: response.status, data: text }
    }
  } catch {
    return undefined
  } finally {
    clearTimeout(timer)
  }
}

/** Sends a form. Gives nothing when no reply comes, or none in time. */
export function request(method: Method, url: string, form: object, headers: Record<string, string> = {}) {
  const init = { method, headers: { 'Content-Type': 'application/x-www-form-urlencoded', ...headers } }
  const fields = encodeForm(form)
  if (method !== 'GET') return send(url, { ...init, body: fields })
  return send(`${url}${url.includes('?') ? '&' : '?'}${fields}`, init)
}

export interface NamedFile {
  /** The form field. */
  name: string
  file: File
}

export function upload(url: string, files: NamedFile[], headers: Record<string, string>) {
  const body = new FormData()
  // The installed app writes other letters into the header as they come, and breaks it.
  for (const { name, file } of files) body.append(name, file, file.name.replace(/[^\w.-]/g, '_'))
  return send(url, { method: 'POST', headers, body })
}

export const postJson = (url: string, body: object, headers: Record<string, string> = {}) =>
  send(url, { method: 'POST', headers: { 'Content-Type': 'application/json', ...headers }, body: JSON.stringify(body) })
