import type { Component } from 'vue'
import { expectOnline } from '@/host/onDemand'
import type { PageLoader } from '@/host/page'
import { HOME_TAB } from '@/routes'
import HomeTab from './tabBar/home/index.vue'

type Area = Record<string, () => Promise<{ default: Component }>>

// Each area lists its own pages, and that list loads with its first page: one for all would slow every start.
const areas = import.meta.glob<Area>('./**/pages.ts', { import: 'default' })

const READING_TIME = 2500

export const loadPage: PageLoader = async path => {
  // Nearly every start ends there, so it comes with the app's own script and spares two round trips.
  if (path === HOME_TAB) {
    // Most go on to a hotel: its page is fetched while they read.
    setTimeout(() => loadPage('/pages/main/hotel/details').catch(() => {}), READING_TIME)
    return HomeTab
  }
  await expectOnline()
  const folders = path.split('/').slice(2)
  // Some large folders have lists of their own.
  const depth = `./${folders[0]}/${folders[1]}/pages.ts` in areas ? 2 : 1
  const pages = await areas[`./${folders.slice(0, depth).join('/')}/pages.ts`]!()
  return (await pages[`./${folders.slice(depth).join('/')}.vue`]!()).default
}
