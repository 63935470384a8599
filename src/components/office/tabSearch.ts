import { computed, ref, watch, type Ref } from 'vue'

/** A search beside a list's tabs. What is `typed` counts once it was sent; `filter` changes then, and with the tab. */
export function useTabSearch(tab: Ref<unknown>) {
  const typed = ref('')
  const search = ref({ text: '' })
  // A search that was emptied, but not sent, ends with its tab.
  watch(tab, () => typed.value || (search.value = { text: '' }))
  return { typed, search, filter: computed(() => [tab.value, search.value]) }
}
