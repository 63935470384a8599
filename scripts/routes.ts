// Lists the routes whose page has not been built yet.
import { existsSync } from 'node:fs'
import { routeTitles } from '../src/routes'

const unbuilt = [...routeTitles].filter(([path]) => !existsSync(`src${path}.vue`))
for (const [path, title] of unbuilt) console.log(`${path.padEnd(64)} ${title}`)
console.log(`\n${routeTitles.size - unbuilt.length} of ${routeTitles.size} pages are built, ${unbuilt.length} are not.`)
