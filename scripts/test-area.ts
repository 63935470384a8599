// Walks one area of tests/areas.ts on the sources: `npm run test:area -- travel`. Further arguments go to Playwright.
import { spawnSync } from 'node:child_process'
import { pagesByArea } from '../tests/areas'
import './install-chromium'

const [area = '', ...rest] = process.argv.slice(2)
const areas = pagesByArea.map(one => one.area)
if (!areas.includes(area)) throw new Error(`Name one of: ${areas.join(', ')}`)

const env = { ...process.env, SOURCES: '1' }
const run = spawnSync('npx', ['playwright', 'test', '--grep', `/(^| )${area}//`, ...rest], { stdio: 'inherit', env })
process.exitCode = run.status ?? 1
