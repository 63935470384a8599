import { computed, reactive, ref } from 'vue'
import { NOT_LOADED } from '@/common/calls/reply'
import { useLoad } from '@/common/page/useLoad'
import { isSignedIn } from '@/common/session/session'
import { onShow } from '@/host'
import { useUserStore } from '@/store/user'

/** The traveller, asked for on every show. The record lies in the store, which drops it when they sign out. */
export function useMember() {
  const user = useUserStore()
  const hasToken = ref(isSignedIn())
  const load = useLoad(() => user.getMemberInfo({ reset: true }), { lazy: true })

  onShow(() => {
    hasToken.value = isSignedIn()
    if (hasToken.value) void load.reload()
  })

  return reactive({
    /**
     * A token counts, whether or not its owner's record has come. The silent sign-in of a start may also bring the record
     * after the page was shown.
     */
    signedIn: computed(() => hasToken.value || !!user.memberInfo),
    /** Outlasts a failed request. */
    info: computed(() => user.memberInfo),
    failed: computed(() => load.failed),
    failure: computed(() => load.refusal || NOT_LOADED),
    reload: load.reload,
  })
}
