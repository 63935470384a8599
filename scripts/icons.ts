// An icon travels with the script that names it. In the one style sheet, every page's icons would slow every start.
import { icons } from '@iconify-json/ri'
import type { Plugin } from 'vite'

function drawingOf(name: string) {
  const body = icons.icons[icons.aliases?.[name]?.parent ?? name]?.body
  if (!body) throw new Error(`There is no icon "${name}"`)
  return body.replaceAll(' fill="currentColor"', '').replaceAll('"', "'")
}

export const iconsWithScripts: Plugin = {
  name: 'icons-with-scripts',
  enforce: 'post',
  transform(code, id) {
    if (!/\/src\/.+\.(vue|ts)($|\?)/.test(id) || id.includes('node_modules') || process.env.VITEST) return
    const names = new Set([...code.matchAll(/icon-\[ri--([\w-]+)\]/g)].map(([, name]) => name!))
    if (!names.size) return
    const drawings = JSON.stringify(Object.fromEntries([...names].map(name => [name, drawingOf(name)])))
    return { code: `${code}\nimport { addIcons as _addIcons } from '@/host/icons'\n_addIcons(${drawings})`, map: null }
  },
}
