/*
 * Puts the sandbox in front of the app's own request handler. `route` sends pictures to a static
 * server and unrelated paths to the app; for the rest, `read` gathers fields and files, `answer`
 * picks a resource or service, and `send` writes the result. Data is kept per world, and a cookie
 * chooses the world, so separate visitors or tests can work side by side. Service calls need a
 * grant from `/api/token` first, while resources are answered before that check.
 */
import { randomUUID } from 'node:crypto'
import type { IncomingMessage, RequestListener, ServerResponse } from 'node:http'
import { buffer } from 'node:stream/consumers'
import { fileURLToPath } from 'node:url'
import sirv from 'sirv'
import { deskResources } from './desk'
import type { Call, Resource, ResourceReply } from './endpoint'
import { storedLogin } from './logins'
import { mainService } from './main'
import { officeTokens } from './offices'
import { proceedsService } from './proceeds'
import { qrResources } from './qr'
import { askMain, askProceeds } from './services'
import { users } from './users'
import { table, World } from './world'

type Fields = Record<string, string>

const grants = table(() => new Set<string>())

function issueGrant(world: World) {
  const grant = randomUUID()
  grants(world).add(grant)
  return grant
}

/** Switches for tests and for trying things out, such as /sandbox/control/end-sessions. */
const controls: Record<string, Resource> = {
  'control/forget-grants': (_, { world }) => ({ json: grants(world).clear() }),
  'control/end-sessions': (_, { world }) => {
    // Ends the sessions of travellers and offices but leaves the grants, so a call still gets past
    // the 401 check and is then judged by its own login.
    for (const user of users(world)) user.tokens.clear()
    return { json: officeTokens(world).clear() }
  },
  'control/advance-clock': ({ ms }, { world }) => ({ json: world.advance(Number(ms) || 0) }),
  /** What a phone has stored after these accounts, joined by ",", have signed in on it. */
  'control/sign-in': ({ mobile = '' }, { world }) => ({
    json: Object.assign({ auth: issueGrant(world) }, ...mobile.split(',').map(one => storedLogin(world, one))),
  }),
}

/**
 * One table for all resources. A path that starts with "/" is kept as it is and any other goes
 * under "/sandbox/", so "qr" is served at "/sandbox/qr". If two areas had the same path, the later
 * one would answer.
 */
const resources = new Map<string, Resource>(
  [...mainService, ...proceedsService]
    .flatMap(area => area.resources ?? [])
    .concat(deskResources, qrResources, controls)
    .flatMap(area => Object.entries(area))
    .map(([path, resource]) => [path.startsWith('/') ? path : `/sandbox/${path}`, resource]),
)

/**
 * Worlds stay here until the process ends, so a returning cookie finds its data as it was left.
 */
const worlds = new Map<string, World>()

/** The cookie `world` is "<name>@<start of its clock in ms>"; without it everyone is in the same world. */
function worldOf({ headers }: IncomingMessage) {
  const name = /(?:^|; )world=([^;]+)/.exec(headers.cookie ?? '')?.[1] ?? ''
  // The whole text is the key: with "a@1000" the clock starts at 1000, and "a@2000" is a different
  // world. The number counts only when the world is first made.
  if (!worlds.has(name)) worlds.set(name, new World(Number(name.split('@')[1])))
  return worlds.get(name)!
}

async function read(request: IncomingMessage, url: URL) {
  const fields: Fields = Object.fromEntries(url.searchParams)
  const files: File[] = []
  const type = request.headers['content-type'] ?? ''
  if (request.method !== 'GET' && type.includes('form')) {
    // Node's request has no form parser, so the body is wrapped in a `Response`. The original
    // content type must go with it, because it holds the boundary between the parts.
    const body = new Response(new Uint8Array(await buffer(request)), { headers: { 'content-type': type } })
    for (const [name, value] of await body.formData()) {
      // A form field replaces a query parameter of the same name, and of repeated fields the last
      // one stays. A file leaves its name here and its content in `files`; a JSON body is passed
      // on as unparsed text in `body`.
      fields[name] = typeof value === 'string' ? value : value.name
      if (typeof value !== 'string') files.push(value)
    }
  } else if (type.includes('json')) fields.body = (await buffer(request)).toString()
  return { fields, call: { world: worldOf(request), headers: request.headers, origin: url.origin, files } }
}

/** A reply, or the HTTP status that stands in its place. */
async function answer(path: string, fields: Fields, call: Call): Promise<ResourceReply | number> {
  const cut = path.lastIndexOf('/') + 1
  const resource = resources.get(path) ?? resources.get(`${path.slice(0, cut)}*`)
  if (resource) return (await resource({ ...fields, '*': path.slice(cut) }, call)) ?? 404
  if (path === '/api/token') return fields.username ? { json: { access_token: issueGrant(call.world) } } : 400

  // "/proceeds/api/user/login" gives the endpoint "user/login" for the proceeds service; without
  // the prefix the main service is asked.
  const [, proceeds, endpoint] = /^(\/proceeds)?\/api\/(.+)/.exec(path) ?? []
  if (!endpoint) return 404
  // The grant must come from the same world, and "bearer" must be in lower case. A missing header
  // becomes "", which is no grant. An unknown endpoint without a grant therefore gets 401 and not
  // 404.
  if (!grants(call.world).has(call.headers.authorization?.replace('bearer ', '') ?? '')) return 401
  const envelope = await (proceeds ? askProceeds : askMain)(endpoint, fields, call)
  return envelope ? { json: envelope } : 404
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

async function route(app: RequestListener, ...[request, response]: Parameters<RequestListener>) {
  if (request.url?.startsWith('/sandbox/pictures/')) {
    // The static server looks up the address inside its own folder, so
    // "/sandbox/pictures/room-1.jpg" must become "/room-1.jpg".
    request.url = request.url.slice('/sandbox/pictures'.length)
    return pictures(request, response)
  }
  // The app gets its requests before their body is read, since a body can be read only once.
  if (!/^\/(api|proceeds|sandbox)\//.test(request.url ?? '')) return app(request, response)
  const url = new URL(request.url!, `http://${request.headers.host}`)
  const { fields, call } = await read(request, url)
  send(response, await answer(url.pathname, fields, call))
}

/** Answers what is meant for the sandbox and leaves the rest to `app`. No request can end the server. */
export const withSandbox =
  (app: RequestListener): RequestListener =>
  (request, response) =>
    route(app, request, response).catch(error => {
      console.error(error)
      // Once the headers are out the status can't be changed, so the connection is cut and the
      // client sees a failure instead of a reply that looks complete.
      if (response.headersSent) response.destroy()
      else send(response, 500)
    })
