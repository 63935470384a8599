// Prints the gzipped script and style of the start and of each page, and fails when one is over its budget.
import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import type { Manifest } from 'vite'
import { routeTitles } from '../src/routes'
import { onPhone } from './phone'

const BUILT = 'test-results/app'
const START_BUDGET = 100
const PAGE_BUDGET = 22

/** The heavy libraries, by the part that brings each. A page fetches them after it has shown, or on a tap. */
const libraries = {
  RichText: 'dompurify',
  AreaColumns: '@vant/area-data',
  CropperStage: 'cropperjs',
  RichEditor: 'squire-rte',
  signing: 'crypto-es',
}

const weigh = (files: Iterable<string>) =>
  [...files].reduce((sum, file) => sum + gzipSync(readFileSync(`${BUILT}/${file}`)).length, 0) / 1000

function report(name: string, files: Set<string>, budget: number, later: string[] = []) {
  const size = weigh(files)
  if (size > budget) process.exitCode = 1
  const heavy = Object.entries(libraries).flatMap(([part, library]) =>
    later.some(file => file.includes(part)) ? library : [],
  )
  const notes = [
    size > budget && `OVER ${budget} KB`,
    later.length && `and ${weigh(later).toFixed(1)} KB on demand`,
    heavy.length && `with ${heavy.join(', ')}`,
  ]
  console.log(`${size.toFixed(1).padStart(6)} KB  ${name}  ${notes.filter(Boolean).join(' ')}`)
}

// The start is taken from a real one, so that what a page fetches at once by `import()` counts too.
const start = new Set<string>()
await onPhone(async page => {
  page.on(
    'request',
    request => /\.(js|css)$/.test(request.url()) && start.add(new URL(request.url()).pathname.slice(1)),
  )
  await page.goto('/')
  await page.locator('article').first().waitFor()
})

const manifest: Manifest = JSON.parse(readFileSync(`${BUILT}/.vite/manifest.json`, 'utf8'))
for (const part of Object.keys(libraries))
  if (!Object.values(manifest).some(({ file }) => file.includes(part))) throw new Error(`No part is named ${part} now`)

function filesOf(source: string, onDemandToo: boolean, files = new Set<string>()) {
  const { file, css = [], imports = [], dynamicImports = [] } = manifest[source]!
  if (start.has(file) || files.has(file)) return files
  for (const own of [file, ...css]) if (!start.has(own)) files.add(own)
  for (const imported of [...imports, ...(onDemandToo ? dynamicImports : [])]) filesOf(imported, onDemandToo, files)
  return files
}

for (const path of routeTitles.keys()) {
  const page = `src${path}.vue`
  if (!manifest[page]) continue
  const list = [4, 3]
    .map(depth => `src${path.split('/').slice(0, depth).join('/')}/pages.ts`)
    .find(file => manifest[file])!
  const files = filesOf(page, false, filesOf(list, false))
  report(
    path,
    files,
    PAGE_BUDGET,
    [...filesOf(page, true)].filter(file => !files.has(file)),
  )
}
report('the start, until the home tab shows its hotels', start, START_BUDGET)
