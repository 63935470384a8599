// What is personal goes from page to page in memory: the browser keeps every address, and shows it to the next person.
import { inject } from 'vue'
import { currentPage, navigateTo, type PageUrl, type QueryValues } from '@/host'
import { PAGE } from '@/host/page'

/** It belongs to the one page that was opened with it, and goes with that page. */
const handed = new WeakMap<object, unknown>()

export function openWith(record: object | undefined, path: PageUrl, query?: QueryValues) {
  if (navigateTo(path, query)) handed.set(currentPage(), record)
}

/** What this page was opened with; nothing after a reload, a sign-in or a step forward in the history. */
export const handedOver = <Handed>() => handed.get(inject(PAGE)!) as Handed | undefined
