// Prints the gzipped script of the start and of each page, and fails when one is over its budget.
import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import type { Manifest } from 'vite'
import { routeTitles } from '../src/routes'
import { onPhone } from './phone'

const START_BUDGET = 80
const PAGE_BUDGET = 20

/** Pages that may weigh more, with the library that they cannot do without. */
const heavy: Record<string, string> = {}

function report(name: string, files: Iterable<string>, budget: number) {
  const size = [...files].reduce((sum, file) => sum + gzipSync(readFileSync(`dist/${file}`)).length, 0) / 1000
  const over = size > budget && !heavy[name]
  if (over) process.exitCode = 1
  console.log(`${size.toFixed(1).padStart(6)} KB  ${name}  ${over ? `OVER ${budget} KB` : (heavy[name] ?? '')}`)
}

// The start is taken from a real one, so that what a page fetches at once by `import()` counts too.
const start = new Set<string>()
await onPhone(async page => {
  page.on('request', request => request.url().endsWith('.js') && start.add(new URL(request.url()).pathname.slice(1)))
  await page.goto('/')
  await page.locator('article').first().waitFor()
})

const manifest: Manifest = JSON.parse(readFileSync('dist/.vite/manifest.json', 'utf8'))

function filesOf(source: string, files = new Set<string>()) {
  const { file, imports = [] } = manifest[source]!
  if (start.has(file) || files.has(file)) return files
  files.add(file)
  for (const imported of imports) filesOf(imported, files)
  return files
}

for (const path of routeTitles.keys()) {
  const area = `src/pages/${path.split('/')[2]}/pages.ts`
  if (manifest[`src${path}.vue`]) report(path, filesOf(`src${path}.vue`, filesOf(area)), PAGE_BUDGET)
}
report('the start, until the home tab shows its hotels', start, START_BUDGET)
