// Serves the app and the sandbox behind one address: from the sources, or with --built the last build.
import { once } from 'node:events'
import { createServer, type RequestListener, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'
import sirv from 'sirv'
import { createServer as createVite, resolveConfig } from 'vite'
import { withSandbox } from '../sandbox/server'
import { servicesOf } from './services'

async function sources(server: Server): Promise<RequestListener> {
  // A walk must not be reloaded under its feet by an edit.
  const watch = process.env.WALKING ? null : undefined
  const { middlewares } = await createVite({ server: { middlewareMode: true, hmr: { server }, watch } })
  return middlewares
}

/** Without a `port` it takes the first free one from 5173 on. */
export async function serve(port: number | undefined, built: boolean) {
  const { build, env } = await resolveConfig({}, 'serve', built ? 'production' : 'development')
  const server = createServer()
  // `dev` reads what is there now: a new build may have taken the place of this one.
  server.on('request', withSandbox(built ? sirv(build.outDir, { etag: true, dev: true }) : await sources(server)))
  for (let next = port ?? 5173; !server.listening; next++)
    try {
      await once(server.listen(next, process.env.HOST ?? 'localhost'), 'listening')
    } catch (error) {
      const { code } = error as NodeJS.ErrnoException
      // EACCES is Windows' answer for a port that it keeps for itself.
      if (port === undefined && (code === 'EADDRINUSE' || code === 'EACCES')) continue
      if (code !== 'EADDRINUSE') throw error
      console.error(`Port ${port} is taken.`)
      process.exit(1)
    }
  return { server, env }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const asked = process.env.PORT
  const { server, env } = await serve(asked ? Number(asked) : undefined, process.argv.includes('--built'))
  const { port } = server.address() as AddressInfo
  console.log(`Vennora        http://localhost:${port}/
Merchant desk  http://localhost:${port}/sandbox/desk
${servicesOf(env)}`)
}
