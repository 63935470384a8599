import { computed, ref, watch } from 'vue'
import type { Outcome } from '@/common/calls/reply'
import { usePagedList } from '@/common/page/usePagedList'
import { usePage } from '@/host'
import type { Id } from '@/services/envelope'

interface ListTab<Row> {
  label: string
  emptyTitle: string
  ask: (page: number) => Promise<Outcome<Row[]>>
}

/** Lists under tabs, with pages from 0. All load at once, and each keeps its rows while another shows. */
export function useTabLists<Row extends object>(tabs: ListTab<Row>[], id?: (row: Row) => Id) {
  const page = usePage()
  const tab = ref(0)
  watch(tab, () => page.scrollTo(0))
  const lists = tabs.map(({ ask }, index) =>
    usePagedList<Row[], Row>(ask, { first: 0, id, active: () => tab.value === index }),
  )

  return {
    tab,
    tabs: tabs.map(({ label }, value) => ({ label, value })),
    lists,
    list: computed(() => lists[tab.value]!),
    emptyTitle: computed(() => tabs[tab.value]!.emptyTitle),
  }
}
