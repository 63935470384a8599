// Serves the app and the sandbox behind one address: from the sources, or with --built the last build.
import { createServer, type RequestListener, type Server } from 'node:http'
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

export async function serve(port: number, built: boolean) {
  const { build, env } = await resolveConfig({}, 'serve', built ? 'production' : 'development')
  const server = createServer()
  server.on('request', withSandbox(built ? sirv(build.outDir, { etag: true }) : await sources(server)))
  await new Promise<void>(listening => server.listen(port, process.env.HOST ?? 'localhost', listening))
  return { server, env }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const port = Number(process.env.PORT ?? 5173)
  const { env } = await serve(port, process.argv.includes('--built'))
  console.log(`Vennora        http://localhost:${port}/
Merchant desk  http://localhost:${port}/sandbox/desk
${servicesOf(env)}`)
}
