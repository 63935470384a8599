import { computed, reactive, shallowRef } from 'vue'
import { failedWith, messageOf, recordOf, rowsOf, type Failure } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import type { Check } from '@/common/page/forms'
import { $_showModal } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { $_getManDay, getFormatDate, inDayOrder, unpaddedDay, type DayRecord } from '@/common/values/dates'
import type { Acknowledged } from '@/services/envelope'
import type { TravelDayPrice } from '@/services/travel/catalogue'

/** The day that is ordered, the days beside it, and the terms that hold on it. */
export function useTravelDay(ProductID: string, type: string) {
  const chosen = shallowRef<TravelDayPrice>()
  /** The day that the shown terms were loaded for. */
  let termsFor: TravelDayPrice | undefined
  let refusal: Failure | undefined
  let date = getFormatDate()

  const tell = (failure: Failure) => $_showModal({ content: messageOf(failure, '出现错误！') })

  const terms = useLoad(
    () => $post('ZIV_Exhibition/productDetails', { ProductID, CheckInDate: unpaddedDay(chosen.value!) }),
    {
      lazy: true,
      read: reply => recordOf(reply, 'ProductName'),
      done: () => (termsFor = chosen.value),
      failed: failure => tell((refusal = failure)),
    },
  )

  function choose(day: TravelDayPrice) {
    chosen.value = day
    refusal = undefined
    void terms.reload()
  }

  async function askDays() {
    const reply = await $post('ZIV_Exhibition/ProductMoneyDay', { ProductID, date, type })
    return reply.ok && !rowsOf(reply.data).length ? failedWith((reply.data as Acknowledged).Message || '') : reply
  }
  const days = useLoad(askDays, {
    read: reply => inDayOrder(rowsOf(reply), day => day),
    indicator: '加载中',
    done: sold => choose(sold.find(day => $_getManDay(date, day) === 0) ?? sold[0]!),
    failed(failure) {
      // The next reading must bring the days that still show.
      const [first] = days.data ?? []
      if (first) date = unpaddedDay(first)
      return tell(failure)
    },
  })
  /** Its price may have changed since it was chosen, and it may be on sale no more. */
  const present = computed(() => days.data?.find(day => chosen.value && $_getManDay(day, chosen.value) === 0))

  return reactive({
    chosen: present,
    choose,
    days,
    terms,
    startAt(day: DayRecord) {
      date = unpaddedDay(day)
      void days.reload()
    },
    /** Another day's terms must not be ordered. */
    check: (): Check => [
      termsFor === chosen.value && !days.loading,
      refusal ? { modal: messageOf(refusal) } : '加载中',
      () => refusal && choose(chosen.value!),
    ],
  })
}
