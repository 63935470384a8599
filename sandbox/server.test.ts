/*
 * Checks the sandbox as a whole: that its areas together cover each endpoint of the app without
 * overlap, that office tokens hold for one role, that the server outlives a bad request, and how
 * the build is configured for an automatic walk. The first two tests compare lists of paths, one
 * of them taken from the source text of the app's services. The server test is the one that opens
 * a real port.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { resolveConfig } from 'vite'
import { expect, onTestFinished, test, vi } from 'vitest'
import type { Call } from './endpoint'
import { storedLogin } from './logins'
import { mainService } from './main'
import { manager } from './offices'
import { proceedsService } from './proceeds'
import { withSandbox } from './server'
import { handlersOf } from './services'
import { testWorld } from './testing'

test('no two areas answer the same path', () => {
  const paths = handlersOf([...mainService, ...proceedsService]).map(([path]) => path.toLowerCase())
  // Keeps the paths that already occurred earlier, so a failure names the duplicates. Lower case
  // makes paths that differ only in case count as the same.
  expect(paths.filter((path, index) => paths.indexOf(path) < index)).toEqual([])
})

test('every endpoint that the app declares is answered', () => {
  const answered = handlersOf([...mainService, ...proceedsService]).map(([path]) => path.toLowerCase())
  // Endpoints are found by their layout: a quoted key with a slash, indented by exactly two
  // spaces. One that is written differently is not checked.
  const declared = readdirSync('src/services', { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts'))
    .flatMap(file => readFileSync(`src/services/${file}`, 'utf8').match(/(?<=^ {2}')\w+\/[^']+(?=':)/gm) ?? [])
  // Guards the check below, which would pass with nothing to compare if the pattern stopped
  // matching.
  expect(declared.length).toBeGreaterThan(400)
  expect(declared.filter(path => !answered.includes(path.toLowerCase()))).toEqual([])
})

test('a back office knows its own token, and answers that of another role with its expiry code', () => {
  const { world } = testWorld()
  const call = { world, headers: { managetoken: storedLogin(world, '13700000000').ManageToken } } as unknown as Call
  expect(manager(call, 'hotel').owns).toBe(1)
  // The token is valid but was issued for another role, and the refusal must carry that role's
  // code, here 7.
  expect(() => manager(call, 'supplier')).toThrow(
    expect.objectContaining({ envelope: expect.objectContaining({ StatusCode: 7 }) }),
  )
})

test('a malformed range does not end the server', async () => {
  // The server may log the error it catches, which would clutter the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const server = createServer(withSandbox((_, response) => response.end()))
  await new Promise<void>(listening => server.listen(0, listening))
  onTestFinished(() => void server.close())
  const address = `http://localhost:${(server.address() as AddressInfo).port}/sandbox/pictures/room-1.jpg`
  // The range ends before it starts. How this request itself ends does not matter, so a failure is
  // ignored; the next request shows that the server still runs.
  await fetch(address, { headers: { Range: 'bytes=9-1' } }).catch(() => {})
  expect((await fetch(address, { method: 'HEAD' })).status).toBe(200)
})

test('what walks the app by itself reads no file of settings, and refuses to start with the root of a real service', async () => {
  onTestFinished(() => void vi.unstubAllEnvs())
  // Vitest sets this variable itself. It is emptied so that the configuration resolves as it would
  // outside a test run.
  vi.stubEnv('VITEST', '')
  vi.stubEnv('WALKING', '1')
  expect(await resolveConfig({}, 'build')).toMatchObject({ envDir: false })
  vi.stubEnv('VITE_PROCEEDS_SERVICE', 'https://proceeds.example/')
  await expect(resolveConfig({}, 'build')).rejects.toThrow('unset VITE_PROCEEDS_SERVICE')
})
