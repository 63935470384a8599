/*
 * Holds the route table and the page files against each other, both ways.
 */
import { existsSync } from 'node:fs'
import { expect, test } from 'vitest'
import { findRoute, routeTitles } from './routes'

/**
 * './pages/a/b.vue' becomes '/pages/a/b', the form that route paths have.
 */
const pages = Object.keys(import.meta.glob(['./pages/**/*.vue', '!**/components/**'])).map(file => file.slice(1, -4))

test('every route has its page file and every page file its route, in an area that lists its pages', () => {
  expect([...routeTitles.keys()].filter(path => !pages.includes(path))).toEqual([])
  expect(pages.filter(path => !findRoute(path))).toEqual([])
  // Splitting '/pages/a/b' puts the area, 'a', at index 2, after an empty first part.
  expect(pages.filter(path => !existsSync(`src/pages/${path.split('/')[2]}/pages.ts`))).toEqual([])
})
