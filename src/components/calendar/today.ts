import { shallowRef, watch } from 'vue'
import { $_getDateStr, $_getManDay } from '@/common/values/dates'
import { onShow } from '@/host'

/** Today's day, for a calendar that lives, and may lie open, for days. `read` says when a day begins. */
export function useToday(open: () => unknown, read = $_getDateStr) {
  const today = shallowRef(read())
  const look = () => $_getManDay(today.value, read()) && (today.value = read())
  watch(open, look)
  onShow(look)
  return today
}
