// Walks one area of tests/areas.ts on the sources: `npm run test:area -- travel`. Further arguments go to Playwright.
import { spawnSync } from 'node:child_process'
import { pagesByArea } from '../tests/areas'
import './install-chromium'

const [area = '', ...rest] = process.argv.slice(2)
const areas = pagesByArea.map(one => one.area)
if (!areas.includes(area)) throw new Error(`Name one of: ${areas.join(', ')}`)

const env = { ...process.env, SOURCES: '1' }
// Without `npx`, which Windows starts only by a shell, and there the pattern would mean something else.
const playwright = 'node_modules/@playwright/test/cli.js'
const words = [playwright, 'test', '--grep', `/(^| )${area}[/\\\\]/`, ...rest]
const run = spawnSync(process.execPath, words, { stdio: 'inherit', env })
process.exitCode = run.status ?? 1
