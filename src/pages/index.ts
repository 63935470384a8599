import type { Component } from 'vue'
import type { PageLoader } from '@/host/page'
import { HOME_TAB } from '@/routes'
import HomeTab from './tabBar/home/index.vue'

type Area = Record<string, () => Promise<{ default: Component }>>

// Each area lists its own pages, and that list loads with its first page: one for all would slow every start.
const areas = import.meta.glob<Area>('./*/pages.ts', { import: 'default' })

export const loadPage: PageLoader = async path => {
  // Nearly every start ends there, so it comes with the app's own script and spares two round trips.
  if (path === HOME_TAB) return HomeTab
  const [, , area, ...rest] = path.split('/')
  const pages = await areas[`./${area}/pages.ts`]?.()
  return (await pages?.[`./${rest.join('/')}.vue`]?.())?.default
}
