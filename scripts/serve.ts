// Serves the app and the sandbox behind one address: from the sources, or with --built from dist/.
import { createServer, type RequestListener, type Server } from 'node:http'
import { fileURLToPath } from 'node:url'
import sirv from 'sirv'
import { withSandbox } from '../sandbox/server'

async function sources(server: Server): Promise<RequestListener> {
  const vite = await import('vite')
  // A walk must not be reloaded under its feet by an edit.
  const watch = process.env.WALKING ? null : undefined
  const { middlewares } = await vite.createServer({ server: { middlewareMode: true, hmr: { server }, watch } })
  return middlewares
}

export async function serve(port: number, built: boolean) {
  const server = createServer()
  server.on('request', withSandbox(built ? sirv('dist', { etag: true }) : await sources(server)))
  await new Promise<void>(listening => server.listen(port, process.env.HOST ?? 'localhost', listening))
  return server
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const port = Number(process.env.PORT ?? 5173)
  await serve(port, process.argv.includes('--built'))
  console.log(`Vennora        http://localhost:${port}/\nMerchant desk  http://localhost:${port}/sandbox/desk`)
}
