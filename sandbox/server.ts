import { randomUUID } from 'node:crypto'
import type { IncomingMessage, RequestListener, ServerResponse } from 'node:http'
import { buffer } from 'node:stream/consumers'
import { fileURLToPath } from 'node:url'
import sirv from 'sirv'
import { Answer, type Call, type Resource, type ResourceReply } from './endpoint'
import { mainService, resources } from './main'
import { proceedsService } from './proceeds'
import { issueToken, addUser, users } from './users'
import { table, World } from './world'

type Fields = Record<string, string>
type Handler = (fields: Fields, call: Call) => unknown

/** The main service does not mind the case of a path. */
const endpoints = new Map(
  mainService.flatMap(area => Object.entries(area)).map(([path, handler]) => [path.toLowerCase(), handler as Handler]),
)

const grants = table(() => new Set<string>())

function issueGrant(world: World) {
  const grant = randomUUID()
  grants(world).add(grant)
  return grant
}

/** Switches for tests and for trying things out, such as /sandbox/control/end-sessions. */
const controls: Record<string, Resource> = {
  'control/forget-grants': (_, { world }) => ({ json: grants(world).clear() }),
  'control/end-sessions': (_, { world }) => ({ json: users(world).forEach(user => user.tokens.clear()) }),
  'control/advance-clock': ({ ms }, { world }) => ({ json: world.advance(Number(ms) || 0) }),
  /** What a phone has stored after this traveller has signed in on it. */
  'control/sign-in': ({ mobile = '' }, { world }) => {
    const user = users(world).find(one => one.mobile === mobile) ?? addUser(world, { mobile, nickname: '旅行者' })
    return { json: { auth: issueGrant(world), LoginUserToken: issueToken(user), UserId: user.id, userPhone: mobile } }
  },
}

const otherPaths = new Map<string, Resource>([...resources, controls].flatMap(area => Object.entries(area)))

const worlds = new Map<string, World>()

/** The cookie `world` is "<name>@<start of its clock in ms>"; without it everyone is in the same world. */
function worldOf({ headers }: IncomingMessage) {
  const name = /(?:^|; )world=([^;]+)/.exec(headers.cookie ?? '')?.[1] ?? ''
  if (!worlds.has(name)) worlds.set(name, new World(Number(name.split('@')[1])))
  return worlds.get(name)!
}

async function read(request: IncomingMessage, url: URL) {
  const fields: Fields = Object.fromEntries(url.searchParams)
  const files: File[] = []
  const type = request.headers['content-type'] ?? ''
  if (request.method !== 'GET' && type.includes('form')) {
    const body = new Response(new Uint8Array(await buffer(request)), { headers: { 'content-type': type } })
    for (const [name, value] of await body.formData()) {
      if (typeof value === 'string') fields[name] = value
      else files.push(value)
    }
  }
  return { fields, call: { world: worldOf(request), headers: request.headers, origin: url.origin, files } }
}

/** Runs an endpoint and wraps what it answers, or refuses, in the envelope. */
async function envelopeOf(handler: Handler, fields: Fields, call: Call) {
  try {
    const reply = await handler(new Proxy(fields, { get: (sent, name: string) => sent[name] ?? '' }), call)
    return reply instanceof Answer ? reply.envelope : { StatusCode: 0, Data: reply, Message: '' }
  } catch (thrown) {
    if (thrown instanceof Answer) return thrown.envelope
    throw thrown
  }
}

/** A reply, or the HTTP status that stands in its place. */
async function answer(path: string, fields: Fields, call: Call): Promise<ResourceReply | number> {
  if (path.startsWith('/sandbox/')) return (await otherPaths.get(path.slice('/sandbox/'.length))?.(fields, call)) ?? 404
  if (path === '/api/token') return fields.username ? { json: { access_token: issueGrant(call.world) } } : 400
  if (!grants(call.world).has(call.headers.authorization?.replace('bearer ', '') ?? '')) return 401
  if (path.startsWith('/proceeds/')) return { json: proceedsService(call).envelope }
  const handler = endpoints.get(path.slice('/api/'.length).toLowerCase())
  return handler ? { json: await envelopeOf(handler, fields, call) } : 404
}

function send(response: ServerResponse, reply: ResourceReply | number) {
  const write = (type: string, body: string | Uint8Array) =>
    response.writeHead(200, { 'content-type': type, 'cache-control': 'no-store' }).end(body)
  if (typeof reply === 'number') response.writeHead(reply).end()
  else if ('json' in reply) write('application/json', JSON.stringify(reply.json ?? null))
  else if ('html' in reply) write('text/html; charset=utf-8', reply.html)
  else write(reply.type, reply.body)
}

const pictures = sirv(fileURLToPath(new URL('pictures', import.meta.url)), { maxAge: 3600 })

/** Answers what is meant for the sandbox and leaves the rest to `app`. */
export function withSandbox(app: RequestListener): RequestListener {
  return async (request, response) => {
    if (request.url?.startsWith('/sandbox/pictures/')) {
      request.url = request.url.slice('/sandbox/pictures'.length)
      return pictures(request, response)
    }
    if (!/^\/(api|proceeds\/api|sandbox)\//.test(request.url ?? '')) return app(request, response)
    try {
      const url = new URL(request.url!, `http://${request.headers.host}`)
      const { fields, call } = await read(request, url)
      send(response, await answer(url.pathname, fields, call))
    } catch (error) {
      console.error(error)
      send(response, 500)
    }
  }
}
