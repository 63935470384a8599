/*
 * Shares one loading flag, not a count: a single hide undoes several shows.
 */
import { defineStore } from 'pinia'

export const useRootStore = defineStore('root', {
  state: () => ({ requestLoading: false }),
  actions: {
    request_show_loading() {
      this.requestLoading = true
    },
    request_hide_loading() {
      this.requestLoading = false
    },
  },
})
