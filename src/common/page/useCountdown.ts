import { computed, reactive, ref, watch } from 'vue'
import { twoDigits } from '@/common/values/dates'
import { usePage } from '@/host'

/**
 * The time left `until` a moment (in ms), reckoned from the clock at every tick, since a phone stops timers while the
 * user is away. `ended` is called once when a running count reaches zero. It stops with the page.
 */
export function useCountdown(until: () => number | undefined, ended?: () => unknown) {
  const page = usePage()
  const left = ref(0)

  watch(
    until,
    (moment, _, onCleanup) => {
      const reckon = () => (left.value = Math.max(0, Math.ceil(((moment || 0) - Date.now()) / 1000)))
      if (!reckon()) return
      const stop = page.every(1000, () => {
        if (reckon()) return
        stop()
        ended?.()
      })
      onCleanup(stop)
    },
    { immediate: true },
  )

  const part = (seconds: number, upTo: number) => computed(() => twoDigits(Math.floor(left.value / seconds) % upTo))
  return reactive({
    /** In seconds. */
    left,
    days: computed(() => Math.floor(left.value / 86_400)),
    hours: part(3600, 24),
    minutes: part(60, 60),
    seconds: part(1, 60),
  })
}
