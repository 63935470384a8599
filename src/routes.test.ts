import { existsSync } from 'node:fs'
import { expect, test } from 'vitest'
import { findRoute } from './routes'

const pages = Object.keys(import.meta.glob(['./pages/**/*.vue', '!**/components/**'])).map(file => file.slice(1, -4))

test('every page file is a route, in an area that lists its pages', () => {
  expect(pages.length).toBeGreaterThan(0)
  expect(pages.filter(path => !findRoute(path))).toEqual([])
  expect(pages.filter(path => !existsSync(`src/pages/${path.split('/')[2]}/pages.ts`))).toEqual([])
})
